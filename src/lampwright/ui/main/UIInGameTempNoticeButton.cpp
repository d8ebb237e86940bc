/*
 * Asks the server for a notice, picks the part in the player's language and runs it as moving text
 * through a strip that slides open and shut. CheckTempNotice passes each answer to ShowMsg or
 * Hide, and both keep isUse, which lets LateFrame move the text and a change of language replace
 * it. The text last shown doubles as memory: an empty one means that no notice is up.
 */
#include "lampwright/ui/main/UIInGameTempNoticeButton.h"

#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/ui/Layout.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "services/BackendClient.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(UIInGameTempNoticeButton, Component, noticeButton, closeButton, uiRedDot, msgPanel, msgRect, msgText)

constexpr Vector2 open{535, 60}, folded{0, 60};

// Both buttons call the same toggle. Hide comes before the first request, so nothing is seen until
// an answer brings a notice.
void UIInGameTempNoticeButton::Setup() {
    noticeButton->onClick.Add(this, &UIInGameTempNoticeButton::OnClickNoticeButton);
    closeButton->onClick.Add(this, &UIInGameTempNoticeButton::OnClickNoticeButton);
    Texts().OnChangeLanguage.Add(this, &UIInGameTempNoticeButton::HandleChangedLanguage);
    Hide();
    CheckTempNotice();
}

// Clearing the text matters: ShowMsg takes an empty one as the sign of a first notice and then
// opens the strip by itself.
void UIInGameTempNoticeButton::Hide() {
    isUse = false;
    noticeButton->Object().SetActive(false);
    msgPanel->Object().SetActive(false);
    msgText->text.clear();
}

void UIInGameTempNoticeButton::CheckTempNotice() {
    constexpr float refreshTime = 600;
    backend.Send(
        TempNotice(),
        [this](const BackendAnswer& answer) {
            // A failed request counts as no notice and hides one that is showing.
            isUse = answer.success && answer.body.value("isUse", false);
            if (isUse)
                ShowMsg(answer.body.value("contents", ""));
            else
                Hide();
        },
        this);
    // Armed as the request is sent, not when its answer comes, so a failed request does not end
    // the asking.
    ServerClock().addRealTimeEventListener(TIMER_TYPE::REMOVE_REAL_TIME, refreshTime, {}, "CheckTempNotice",
                                           [self = Ref<UIInGameTempNoticeButton>(this)] {
                                               if (self) self->CheckTempNotice();
                                           });
}

// The order in which the parts stand in the notice, as the values index localizeMsgs. Of
// "a||b||c||d", an English player reads b.
enum NoticePart : size_t { KoreanPart, EnglishPart, IndonesianPart, JapanesePart, ChinesePart };

static NoticePart PartIn(int language) {
    switch (language) {
        case CStringManager::Korean:
            return KoreanPart;
        case CStringManager::Indonesian:
            return IndonesianPart;
        case CStringManager::Japanese:
            return JapanesePart;
        case CStringManager::Chinese:
        case CStringManager::ChineseSimplified:
        case CStringManager::ChineseTraditional:
            return ChinesePart;
        default:
            return EnglishPart;
    }
}

// Notices with four parts have none in Chinese: English, then.
void UIInGameTempNoticeButton::PickLanguage() {
    size_t place = PartIn(Texts().GetLanguageType());
    if (place == ChinesePart && place >= localizeMsgs.size()) place = EnglishPart;
    // A place past the last part gives an empty text instead of a read out of bounds.
    msg = place < localizeMsgs.size() ? localizeMsgs[place] : "";
}

void UIInGameTempNoticeButton::ShowMsg(const std::string& contents) {
    localizeMsgs = Split(contents, "||");
    PickLanguage();
    // Compared before the text is replaced. The same notice coming again leaves the scrolling
    // where it is.
    const bool isFirst = msgText->text.empty(), isNew = isFirst || msgText->text != msg;
    if (isFirst) SetActiveMsgPanel(true);
    msgText->text = msg;
    if (isNew) {
        Rebuild(msgRect);
        msgRect->anchoredPosition.x = open.x;
    }
    // A first notice has just opened the panel above, so it gets no dot; only a folded strip does.
    if (!msgPanel->Object().IsActive()) uiRedDot->SetActive(isNew);
    noticeButton->Object().SetActive(true);
}

void UIInGameTempNoticeButton::SetActiveMsgPanel(bool isActive) {
    if (isActive) uiRedDot->SetActive(false);
    // A slide still running is ended first, so that two never drive the size at once.
    sliding.Kill();
    msgPanel->SetSize(isActive ? folded : open);
    msgPanel->Object().SetActive(true);
    sliding = Tween(msgPanel, Property::Size, isActive ? open : folded, 0.2f);
    // Switched off only once the slide is over, or the folding would not be seen.
    if (!isActive) sliding.OnComplete({this, [this] { msgPanel->Object().SetActive(false); }});
}

// The parts of the last notice are kept, so the new language needs no request. As msgText changes
// too, the next check does not take the same notice for a new one.
void UIInGameTempNoticeButton::HandleChangedLanguage() {
    if (!isUse) return;
    PickLanguage();
    msgText->text = msg;
}

void UIInGameTempNoticeButton::LateFrame() {
    if (!isUse || !msgPanel->Object().IsActive()) return;
    float& x = msgRect->anchoredPosition.x;
    x -= clock.FrameTime() * clock.TimeScale() * moveSpeed;
    // Once the whole text has passed, it starts over: one 300 wide runs from 535 to just beyond
    // -300.
    if (x < -msgRect->Width()) x = open.x;
}

}  // namespace lamp
