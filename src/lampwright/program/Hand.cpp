#include "lampwright/program/Hand.h"

#include <fmt/core.h>

#include <array>
#include <string_view>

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
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "engine/base/Clock.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

// What a new player answers, the first that he can see.
constexpr std::array<std::string_view, 12> answers{
    "receiveAllButton", "receiveButton", "confirmButton", "createButton",     "returnButton", "skipButton",
    "yesButton",        "accSelectCards", "closeButton",   "GuestLoginButton", "touchPanel",   "TouchPanel"};

static std::string MakeName() {
    std::string name;
    for (int i = 0; i < 8; ++i) name += static_cast<char>((i == 0 ? 'A' : 'a') + random.Integer(0, 26));
    return name;
}

// In the middle; of a background beside what stands on it.
static Vector2 FreePlace(const Rect& rect) {
    const Bounds place = rect.InWorld();
    const bool isBackground = place.Size().y > 0.8f * screen.Height();
    return isBackground ? place.min + place.Size() * Vector2{0.06f, 0.3f} : place.Centre();
}

bool Hand::AnswerIn(const SceneObject& canvas) {
    for (const Ref<TextEntry>& entry : canvas.AllBelow<TextEntry>())
        if (entry->GetText().empty()) {
            input.Tap(Ref<SceneObject>(&entry->Object()));
            input.Type(MakeName());
            return true;
        }
    const std::vector<Ref<Button>> buttons = canvas.AllBelow<Button>();
    for (const std::string_view answer : answers)
        for (const Ref<Button>& button : buttons)
            if (IsNamed(*button, answer) && CanPress(button)) {
                if (getenv("TAPS")) fprintf(stderr, "  answers %s\n", button->Object().Name().c_str());
                input.Tap(FreePlace(*button->Object().GetRect()));
                return true;
            }
    return false;
}

Hand::~Hand() {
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

// The one on top. One that has nothing to answer is left as it can be left.
bool Hand::UsePopup() {
    const auto& popups = CPopupManager::Instance()->OpenedPopupList;
    if (popups.empty()) return answered = {}, false;
    const Ref<CBasicPopup> top = popups.back();
    if (pupil.WorkOn(*top)) return true;
    constexpr int patience = 8;
    answersThere = top == answered ? answersThere + 1 : 0;
    answered = top;
    if (answersThere > patience || !AnswerIn(top->Object())) input.Back();
    return true;
}

void Hand::Act() {
    WatchBattle();
    const Ref<UIInGameManager> interface = UIInGameManager::Instance();
    if (interface && UsePopup()) return;
    const std::vector<Canvas*>& canvases = Canvas::All();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if ((*canvas)->visible && !(*canvas)->isInWorld && AnswerIn((*canvas)->Object())) return;
    if (interface) pupil.UseMainScreen();
}

std::string Hand::State() const {
    const Ref<InGameSceneManager> battle = InGameSceneManager::Instance();
    if (battle && getenv("GOODS") && clock.RealTime() > atof(getenv("GOODS")))
        for (int id = 1; id < 130; ++id)
            if (const auto* goods = Items().GetItemData(id); goods && Items().GetItemCount(goods) > 0)
                fprintf(stderr, "  goods %d %s %.4g\n", id, Localized(goods->TextCode_Name).c_str(), Items().GetItemCount(goods));
    if (!battle) return fmt::format("scene={}", mainLoop.SceneName());
    const CUserManager& records = Records();
    const Status& sheet = *InGameBuffManager::Instance()->CharacterStatus.Status;
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    return fmt::format("quest={} stage={} kills={} deaths={} level={} attack={:.3g} power={:.3g} health={:.0f}%",
                       Quests().curGuideQuest ? Quests().curGuideQuest->questBaseData->Quest_Id : 0,
                       records.UserStageData->CurStage, kills, deaths, records.UserProfileData->Level,
                       sheet.TotalDamage(), Charts().GetCombatPower(&sheet),
                       hero ? 100 * hero->curHP / sheet.TotalHp() : 0);
}

}  // namespace lamp
