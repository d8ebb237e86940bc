/*
 * Fills the game's small dialogs and handles their answers. A question is built in steps: Setup
 * writes the texts and hides all buttons, then SetConfirm and SetClose each store an action and
 * show what triggers it, so Setup has to come first. The buttons end in Finish, which runs the
 * stored action and closes the dialog unless timesSetUp shows that it was set up anew. The toast
 * closes itself by a routine instead.
 */
#include "lampwright/ui/framework/CUIConfirmPopup.h"

#include "engine/base/Device.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

DESCRIBE(CUIConfirmPopup, CBasicPopup, titleText, TextPanel, TextPanelScrollRect, contextText, contextTextCSF,
         confirmButton, confirmText, cancelButton, cancelText)
DESCRIBE(CToastPopup, CBasicPopup, contentText)
DESCRIBE(CUIInfoPopup, CBasicPopup, titleText, contextText)

Ref<CUIConfirmPopup> CUIConfirmPopup::Ask(const std::string& message) {
    const Ref<Canvas> canvas = Game().SystemCanvas;
    if (!canvas) return {};
    const auto popup = CPopupManager::Instance()->ShowPopup<CUIConfirmPopup>(&canvas->Object());
    return popup ? popup->Setup("", message) : popup;
}

void CUIConfirmPopup::AskToReconnect() {
    static Ref<CUIConfirmPopup> asking;
    static int timesAsked = 0;  // the popup may meanwhile ask something else
    // If this question was set up as number 3 and another has since used the dialog as number 4,
    // the counts differ and it is asked again.
    if (asking && asking->isOpened() && asking->timesSetUp == timesAsked) return;
    // Built in: it may be needed before any text is there.
    asking = Ask(device.Language() == CStringManager::Korean
                     ? "서버 통신이 원활하지 않으니 재접속 부탁드립니다."
                     : "Server communication is not smooth, so please reconnect.");
    if (!asking) return;
    timesAsked = asking->timesSetUp;
    // No SetClose follows, so the cancel button and the X stay hidden and confirming, which quits,
    // is the only answer.
    asking->SetConfirm("", {&Game(), &GameState::Quit});
}

void CUIConfirmPopup::Created() {
    confirmButton->onClick.Add(this, &CUIConfirmPopup::OnClickConfirmButton);
    cancelButton->onClick.Add(this, &CUIConfirmPopup::OnClickCancelButton);
    titleText->text.clear();
    contextText->text.clear();
    // Used in place of the base class's Created, which would add an animator; without one the
    // dialog opens and closes at once.
    WireClosing();
}

static void SetShown(std::initializer_list<Ref<Button>> buttons, bool shown) {
    for (const Ref<Button>& button : buttons) button->Object().SetActive(shown);
}

static std::string OrLocalized(const std::string& text, const char* key) {
    return text.empty() ? Localized(key) : text;
}

Ref<CUIConfirmPopup> CUIConfirmPopup::Setup(const std::string& title, const std::string& context) {
    ++timesSetUp;
    titleText->text = OrLocalized(title, "Name_Alert");
    contextText->text = context;
    FitMessage();
    SetShown({confirmButton, cancelButton, closeButton}, false);
    return this;
}

// Measures the message at its natural height and scrolls only if it is too tall. In a panel 300
// high, a message of 180 is stretched to 300 and stays put, while one of 450 keeps its height and
// scrolls.
void CUIConfirmPopup::FitMessage() {
    const Ref<Rect> message = contextText->GetRect();
    contextTextCSF->SetEnabled(true);
    // The height is read right after this, so the layout must be brought up to date for the new
    // text now.
    Rebuild(message);
    const bool isLong = message->Height() > TextPanel->Height();
    if (!isLong) message->SetHeight(TextPanel->Height());
    TextPanelScrollRect->vertical = isLong;
    // The fitter has done its measuring; left on, it could undo the height set above.
    contextTextCSF->SetEnabled(false);
    // Back to the start, in case the previous message was scrolled.
    message->anchoredPosition = {};
}

Ref<CUIConfirmPopup> CUIConfirmPopup::SetConfirm(const std::string& confirm, Action<> onConfirm) {
    OnConfirm = std::move(onConfirm);
    confirmText->text = OrLocalized(confirm, "Name_Confirm");
    SetShown({confirmButton}, true);
    return this;
}

Ref<CUIConfirmPopup> CUIConfirmPopup::SetClose(const std::string& cancel, Action<> onCancel) {
    OnCancel = std::move(onCancel);
    cancelText->text = OrLocalized(cancel, "Name_Cancle");
    // The X comes and goes with the cancel button, as both run OnCancel.
    SetShown({cancelButton, closeButton}, true);
    return this;
}

// The action runs once, however often the button is tapped. One that asks the next question does so in this
// very dialog, which then stays.
void CUIConfirmPopup::Finish(Action<>& action) {
    // A tap that arrives when the dialog has already closed is ignored.
    if (!isOpened()) return;
    // If the count is 5 and the action asks anew, Ask finds this dialog still open and Setup makes
    // it 6, so it is not closed. If it is still 5, the question is done.
    const int before = timesSetUp;
    action.Take()();
    if (timesSetUp == before) CPopupManager::Instance()->ClosePopup(this);
}

void CUIConfirmPopup::OnClickBackButton() {
    // The cancel button shows whether there is a choice; with only a confirm button, going back
    // must not pass for an answer.
    if (cancelButton->Object().IsActive()) OnClickCloseButton();
}

void CUIConfirmPopup::Release() {
    OnConfirm = OnCancel = {};
    SetShown({confirmButton, cancelButton, closeButton}, false);
}

void CToastPopup::setMessage(const std::string& message, Action<> onClosed) {
    callback = std::move(onClosed);
    contentText->text = message;
    Start(CloseLater());
}

Routine CToastPopup::CloseLater() {
    co_await Seconds(2);
    onClosePopup();
}

void CToastPopup::onClosePopup() {
    // Taken before it is called, so it runs once, and it runs while the toast is still listed as
    // open.
    callback.Take()();
    CPopupManager::Instance()->ClosePopup(this);
}

// Like the confirm dialog, it wires its closing controls without adding an animator.
void CUIInfoPopup::Created() {
    titleText->text.clear();
    contextText->text.clear();
    WireClosing();
}

void CUIInfoPopup::Setup(const std::string& title, const std::string& context) {
    titleText->text = OrLocalized(title, "Name_Alert");
    contextText->text = context;
}

}  // namespace lamp
