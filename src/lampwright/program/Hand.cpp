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
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// What a new player answers, the first that he can see.
constexpr std::array<std::string_view, 9> answers{"receiveButton",    "confirmButton", "createButton",
                                                  "skipButton",       "yesButton",     "closeButton",
                                                  "GuestLoginButton", "touchPanel",    "TouchPanel"};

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
            if (button->interactable && button->Object().Name() == answer) {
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

// A boss that waits is called, what the guide has promised is taken.
static void UseMainScreen() {
    const Ref<UIInGameManager> interface = UIInGameManager::Instance();
    if (!interface) return;
    const Ref<UIGuideQuestPanel> guide = interface->InGamePanel->guideQuestPanel;
    const Ref<UIInGameGaugeBarPanel> gauge = interface->InGamePanel->InGameGaugeBarPanel;
    if (guide->IsClearGuideQuest() && guide->Object().IsShown())
        input.Tap(Ref<SceneObject>(&guide->Button()->Object()));
    else if (gauge->bossCallPanel->IsShown())
        input.Tap(Ref<SceneObject>(&gauge->Button()->Object()));
}

static float LevelOf(const CCharacterEnhanceDataBase& row) {
    const auto entry = Records().UserStatEnhanceData->GetUserStatEnahanceDetailData(&row);
    return entry ? entry->Level : 0;
}

// As many levels as the goods allow, of the first row that has some left.
static void Raise(const auto& rows) {
    CUserStatEnhanceData& grown = *Records().UserStatEnhanceData;
    for (const CCharacterEnhanceDataBase* row : rows) {
        auto entry = grown.GetUserStatEnahanceDetailData(row);
        if (!entry)
            entry = grown.CreateUserStatEnahanceDetailData(row, static_cast<float>(row->Default_Level));
        const float left = row->Max_Level - entry->Level;
        if (left <= 0) continue;
        const CItemDataBase* goods = Items().GetItemData(row->Upgrade_Goods_Id);
        for (const float levels : {std::min(left, 100.f), std::min(left, 10.f), 1.f}) {
            const double price = Charts().GetCharacterEnhanceCost(row, nullptr, entry->Level, levels);
            if (price < 1 || Items().GetItemCount(goods) < price) continue;
            if (InGameEnhanceManager::Instance()->Enhance(row, nullptr, entry, levels))
                Items().AddItem(goods, -price);
            return;
        }
        return;
    }
}

// Gold goes into attack, points by turns into attack and health.
static void Grow() {
    if (!InGameEnhanceManager::Instance()) return;
    Raise(Charts().AttackDataList);
    if (const auto& points = Charts().StatPointDataList; points.size() > 1)
        Raise(std::array{LevelOf(*points[1]) < LevelOf(*points[0]) ? points[1] : points[0]});
}

void Hand::Act() {
    WatchBattle();
    Grow();
    const std::vector<Canvas*>& canvases = Canvas::All();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if ((*canvas)->visible && !(*canvas)->isInWorld && AnswerIn((*canvas)->Object())) return;
    UseMainScreen();
}

std::string Hand::State() const {
    const Ref<InGameSceneManager> battle = InGameSceneManager::Instance();
    if (!battle) return fmt::format("scene={}", mainLoop.SceneName());
    const CUserManager& records = Records();
    const Status& sheet = *InGameBuffManager::Instance()->CharacterStatus.Status;
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    return fmt::format("stage={} kills={} deaths={} level={} attack={:.3g} power={:.3g} health={:.0f}%",
                       records.UserStageData->CurStage, kills, deaths, records.UserProfileData->Level,
                       sheet.TotalDamage(), Charts().GetCombatPower(&sheet),
                       hero ? 100 * hero->curHP / sheet.TotalHp() : 0);
}

}  // namespace lamp
