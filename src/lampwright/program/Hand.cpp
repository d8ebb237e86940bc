/*
 * Plays the game through simulated input, one action for each call of Act. The lamp of the power
 * save popup comes first, then the canvases from the last to the first, where the top popup is
 * worked on by the pupil or answered by pressing a known button. If nothing there wants an answer,
 * the pupil uses the main screen. Counters kept between calls notice when the same popup stays on
 * top too long and send the back key. Deaths reported by the battle are counted for the line that
 * State returns.
 */
#include "lampwright/program/Hand.h"

#include <fmt/core.h>

#include <array>
#include <string_view>
#include <utility>

#include "engine/Input.h"
#include "engine/MainLoop.h"
#include "engine/base/Random.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

// What a new player answers, the first that he can see.
constexpr std::array<std::string_view, 13> answers{
    "receiveAllButton", "receiveButton", "confirmButton", "createButton",   "returnButton",
    "skipButton",       "yesButton",     "equipButton",   "accSelectCards", "closeButton",
    "GuestLoginButton", "touchPanel",    "TouchPanel"};

static std::string MakeName() {
    std::string name;
    for (int i = 0; i < 8; ++i) name += static_cast<char>((i == 0 ? 'A' : 'a') + random.Integer(0, 26));
    return name;
}

// In the middle; of a background beside what stands on it.
static Vector2 FreePlace(const Rect& rect) {
    const Bounds place = rect.InWorld();
    // On a screen 1080 high, whatever is taller than 864 counts as background. One of 1920 by 1080
    // at the origin is tapped at about (115, 324) instead of its centre.
    const bool isBackground = place.Size().y > 0.8f * screen.Height();
    return isBackground ? place.min + place.Size() * Vector2{0.06f, 0.3f} : place.Centre();
}

// Does one thing at most and tells whether it did. An empty text field goes before any button, so
// a name is there before the form is confirmed.
bool Hand::AnswerIn(const SceneObject& canvas) {
    for (const Ref<TextEntry>& entry : canvas.AllBelow<TextEntry>())
        if (entry->GetText().empty()) {
            input.Tap(Ref<SceneObject>(&entry->Object()));
            input.Type(MakeName());
            return true;
        }
    const std::vector<Ref<Button>> buttons = canvas.AllBelow<Button>();
    // The names are the outer loop, so their order in the list decides, not the order of the
    // buttons on the canvas.
    for (const std::string_view answer : answers)
        for (const Ref<Button>& button : buttons)
            if (IsNamed(*button, answer) && CanPress(button)) {
                input.Tap(FreePlace(*button->Object().GetRect()));
                return true;
            }
    return false;
}

Hand::~Hand() {
    // The event holds a pointer to this Hand, so the handler has to go before the Hand does. The
    // manager may already be gone.
    if (const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance())
        actors->OnCharacterDeadEnter.Remove(this, &Hand::HandleDeath);
}

void Hand::WatchBattle() {
    if (const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance())
        actors->OnCharacterDeadEnter.Add(this, &Hand::HandleDeath);
}

void Hand::HandleDeath(Ref<CCharacterBase> actor) {
    if (actor->CharacterType == CharacterType::Monster) ++kills;
    if (actor->CharacterType == CharacterType::Player) ++deaths;
}

// Turned low, the lamp is bright again after two seconds.
bool Hand::HoldLamp() {
    const bool isLow = CPopupManager::Instance()->isOpened(CPopupManager::powerSavePopup);
    // Nothing has changed: while the lamp is low the finger stays down and Act does nothing else,
    // otherwise Act goes on. A change presses or releases once and uses up that call too.
    if (isLow == isHolding) return isLow;
    isHolding = isLow;
    isLow ? input.Press(screen.Size() * 0.5f) : input.Release();
    return true;
}

// One that has nothing to answer is left as it can be left.
void Hand::UsePopup(const Ref<CBasicPopup>& popup) {
    constexpr int patience = 8;
    if (pupil.WorkOn(*popup)) return;
    // After seven tries on the same popup the eighth (count 7, then 15, 23 and so on) is the back
    // key, even if there is a button to press. The pupil's own work comes before this.
    if (answersThere % patience == patience - 1 || !AnswerIn(popup->Object())) input.Back();
}

// Whatever is in front comes first.
void Hand::Act() {
    constexpr int moreThanPatient = 20;
    WatchBattle();
    if (HoldLamp()) return;
    const bool isInBattle = static_cast<bool>(UIInGameManager::Instance());
    const auto& popups = CPopupManager::Instance()->OpenedPopupList;
    const Ref<CBasicPopup> popup = isInBattle && !popups.empty() ? popups.back() : Ref<CBasicPopup>();
    // Zero on the first sight of a popup, then one more for each Act that finds the same one on
    // top.
    answersThere = popup && popup == answered ? answersThere + 1 : 0;
    answered = popup;
    // With a patience of 40 this comes at a count of 60. Forgetting the popup lets the count start
    // again from zero if it is still there.
    if (answersThere == pupil.Patience() + moreThanPatient) {  // what he taps on lies behind another
        answered = {};
        return input.Back();
    }
    const std::vector<Canvas*>& canvases = Canvas::All();
    // Runs backwards, so that canvases later in the list answer first. One that lies after the
    // popup's own canvas can therefore be answered before the popup, and one without an answer
    // lets the search go on.
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        if (!(*canvas)->visible || (*canvas)->isInWorld) continue;
        if (popup && popup->Object().IsBelow((*canvas)->Object())) return UsePopup(popup);
        if (AnswerIn((*canvas)->Object())) return;
    }
    if (isInBattle) pupil.UseMainScreen();
}

std::string Hand::State() const {
    const Ref<InGameSceneManager> battle = InGameSceneManager::Instance();
    // The managers below are used unchecked, so without a battle only the scene's name is given.
    // The hero himself may be missing, which shows as a health of 0.
    if (!battle) return fmt::format("scene={}", mainLoop.SceneName());
    const Status& sheet = *InGameBuffManager::Instance()->CharacterStatus.Status;
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    return fmt::format(
        "quest={} stage={} kills={} deaths={} level={} attack={:.3g} power={:.3g} health={:.0f}%",
        Quests().curGuideQuest ? Quests().curGuideQuest->questBaseData->Quest_Id : 0,
        UserStageData()->CurStage, kills, deaths, UserProfileData()->Level, sheet.TotalDamage(),
        Charts().GetCombatPower(&sheet), hero ? 100 * hero->curHP / sheet.TotalHp() : 0);
}

}  // namespace lamp
