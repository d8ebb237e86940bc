/*
 * Carries a content with a time limit from its set-up to its result, while derived modes fill in
 * the foes and the rules. Setup finds the step and fills the gauge, StartBattle shows a banner,
 * and the banner's callback brings the foes. Kills are counted when a monster begins to fall, but
 * winning or losing waits until the fall is complete. A win passes through Book, which pays, saves
 * and reports; hasEnded lets only the first ending through.
 */
#include "lampwright/battle/modes/TimedContent.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"

namespace lamp {

void TimedContent::Setup() {
    CGameController::Setup();
    ClearField();
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    map->SetupBackground();
    worldData = map->WorldData();
    // The order matters: Prepare and TimeLimit build on the step, and Prepare may replace the goal
    // of one kill that is set just before it.
    step = FindStep();
    hasEnded = false;
    SetKillCount(0, 1);
    Prepare();
    inGameTimeLength = curInGameTime = TimeLimit();
    PlaceHero(HeroPlace());
    if (const Ref<Player> hero = InGameCharacterManager::Instance()->Player) {
        // Nine tenths of the cool time: 54 for a cool time of 60.
        hero->FeverTime = 0.9f * hero->FeverCoolTime();
        hero->SetActiveFeverMode(false);
    }
    hasStartedInGame = false;
    ShowGauge();  // before the light is back
}

double TimedContent::Level() const {
    // A level of 0 also keeps TellQuests from reporting a clear.
    return step ? step->Stage_Id : 0;
}

float TimedContent::TimeLimit() const {
    return step ? step->Limit_Time : 0;
}

Vector2 TimedContent::HeroPlace() const {
    return Spawner::Instance()->CenterPos();
}

void TimedContent::StartBattle(InGameType inGameType) {
    CGameController::StartBattle(inGameType);
    CSoundManager::Instance()->PlayBgm(traits.music);
    // The foes do not come until the banner calls back, so the player can read it first.
    UIInGameManager::Instance()->ShowEnterWorldInfoPanel(BannerTitle(), BannerText(),
                                                         InThisVisit([this] { BeginFight(); }));
}

std::string TimedContent::BannerTitle() const {
    return worldData ? Localized(worldData->TextCode_Name) : "";
}

std::string TimedContent::BannerText() const {
    return Charts().GetDungeonLocalizeText(step, static_cast<int>(Level()));
}

// The score comes after the set-up, which puts the world's name there.
void TimedContent::ShowGauge() {
    StageGauge()->SetupDungeonInfo(worldData, step);
    StageGauge()->SetTimePanel(curInGameTime, inGameTimeLength);
    ShowScore();
}

void TimedContent::ShowScore() {
    // With several foes the bar shows the kills. A single foe gets a full bar, which stands until
    // its health is shown.
    if (maxKillCount > 1) return ShowKills();
    if (traits.countsDuel) ShowKillCount();
    StageGauge()->SetHpBarPanel(1, 1);
}

void TimedContent::ShowKills() {
    ShowKillCount();
    StageGauge()->SetHpBarPanel(curKillCount, maxKillCount);
}

void TimedContent::ShowKillCount() const {
    StageGauge()->SetInfoText(Format("{0}/{1}", curKillCount, maxKillCount));
}

void TimedContent::BeginFight() {
    // Comes before the foes: with a single foe ShowGauge sets the bar to 1 of 1, which would wipe
    // out the health that BringDuellist shows.
    ShowGauge();
    BringFoes();
    GoLive();
}

void TimedContent::BringDuellist(int monsterId, double attack, double hp, float height) {
    const Ref<MonsterBase> foe =
        Spawner::Instance()->SpawnMonster(Charts().GetMonsterData(monsterId), attack, hp);
    if (!foe) return;
    const float reach = foe->CharacterStatus->NormalAttackRange;
    // Two less than the foe's own attack range: a range of 5 puts it 3 from the middle along x, so
    // at height 0 a hero who stands there is within its reach.
    foe->SetPosition(Vector3(Spawner::Instance()->CenterPos() + Vector2(reach - 2, height)));
    foe->SetFlip(-1);
    ShowHealth(*foe);
}

void TimedContent::ShowHealth(const MonsterBase& monster) {
    StageGauge()->SetHpBarPanel(monster.curHP, monster.CharacterStatus->TotalHp());
}

void TimedContent::ShowOwnBar(const MonsterBase& monster) {
    if (!monster.UIHPBar) return;
    monster.UIHPBar->SetActive(true);
    monster.UIHPBar->SetHPBarGauge(monster.curHP, monster.CharacterStatus->TotalHp(), 0.3f);
}

void TimedContent::StrikeHero(MonsterBase& falling) {
    // The blow is as strong as the falling monster's total damage.
    if (const Ref<Player> hero = InGameCharacterManager::Instance()->Player)
        hero->TakeDamage({.amount = falling.CharacterStatus->TotalDamage()}, falling);
}

void TimedContent::StopPartners() {
    for (const Ref<CPartnerBase>& partner : InGameCharacterManager::Instance()->Partners) {
        // The search goes off first, so that a partner does not pick a new target once the old one
        // is taken away.
        partner->SetActiveSearchTarget(false);
        partner->TargetMonster = {};
        partner->ChangeState(State::Idle);
    }
}

void TimedContent::LookAt(const Ref<SceneObject>& target, float size) {
    InGameSceneManager::Instance()->LookAt(target, size);
}

void TimedContent::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    // The battle pauses while the hero falls; Lose follows in HandleCharacterDeadComplete.
    if (character->CharacterType == CharacterType::Player) return PauseBattle();
    auto* monster = dynamic_cast<MonsterBase*>(character.Get());
    if (!monster || character->CharacterType != CharacterType::Monster) return;
    AddKillCount();
    if (maxKillCount > 1)
        ShowKills();
    else if (traits.countsDuel)
        ShowKillCount();
    // Runs after the kill is counted and before the goal is checked, so a mode can answer each
    // death first, as ThreeWaveDungeon does by calling its second group.
    HandleKill(*monster);
    if (curKillCount >= maxKillCount) PauseBattle();
}

void TimedContent::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || !hasStartedInGame) return;
    // A win needs a step, since BeginLog and TellQuests read it without asking. Without one, a
    // full count of kills does not end the content here.
    if (character->CharacterType == CharacterType::Player)
        Lose();
    else if (character->CharacterType == CharacterType::Monster && step && curKillCount >= maxKillCount)
        Win();
}

void TimedContent::HandleCharacterHPChange(Ref<CCharacterBase> character, double) {
    const auto* monster = dynamic_cast<MonsterBase*>(character.Get());
    if (!monster || monster->CharacterType != CharacterType::Monster) return;
    // With several foes the bar at the top is taken by the kills, so each foe shows its health on
    // its own bar.
    if (maxKillCount > 1)
        ShowOwnBar(*monster);
    else
        ShowHealth(*monster);
}

bool TimedContent::EndOnce() {
    StopBattle();
    // The exchange returns the old value, so the first call gets true and later ones false until
    // Setup clears the flag. If the hero and the last foe die together, the one whose fall is
    // complete first decides the outcome.
    return !std::exchange(hasEnded, true);
}

void TimedContent::Lose() {
    if (EndOnce()) ShowResult(false);
}

void TimedContent::Win() {
    if (EndOnce()) ShowClear(Book());
}

// The steps depend on their order: the log opens before the rewards and takes its second look at
// the goods after the entry is paid, so both lie in between. The save follows the changes to items
// and progress. Lose does not come through here, so it takes no entry price.
TimedContent::Drops TimedContent::Book() {
    BeginLog();
    const Drops drops = GrantRewards();
    PayEntry();
    KeepProgress();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    SendLog(drops);
    TellQuests();
    HandleBooked();
    return drops;
}

void TimedContent::BeginLog() {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.CreateAndReset_DungeonLog();
    if (traits.logsGoods) log.AddLog_Dungeon_BeforeGoods();
    log.AddLog_Dungeon_Name(step->DungeonType);
}

TimedContent::Drops TimedContent::GrantRewards() {
    return DropContentsItems(step);
}

int TimedContent::EntryGoods() const {
    return worldData ? worldData->Entry_Goods_Id : 0;
}

void TimedContent::PayEntry() {
    // An id of 0 means that the entry costs nothing.
    const CItemDataBase* price = EntryGoods() > 0 ? Items().GetItemData(EntryGoods()) : nullptr;
    // Three of the item become two. With none left the win still counts, and the check keeps the
    // number from dropping below zero.
    if (price && Items().GetItemCount(price) >= 1) Items().AddItem(price, -1);
}

void TimedContent::KeepProgress() {
    InGameMapManager::Instance()->SetDungeonClearLevel(step);
}

void TimedContent::SendLog(const Drops& drops) {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    if (traits.logsGoods) log.AddLog_Dungeon_AfterGoods();
    log.AddLog_Dungeon_GainItems(drops);
    if (traits.logsSkipCount) log.AddLog_Dungeon_SkipCount(0);
    log.InsertLog_Dungeon();
}

void TimedContent::TellQuests() {
    const int content = static_cast<int>(step->DungeonType);
    // At level 7 the clear is reported with 7 and the entry with 1; at level 0 only the entry is
    // reported.
    if (const double level = Level(); level > 0)
        Quests().CheckAndAddQuest(ProgressType::ClearContents, content, level);
    Quests().CheckAndAddQuest(ProgressType::EnterContents, content, 1);
}

ResultScreen* TimedContent::FindResultScreen() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CBasicPopup>(root->SubPopupPanel, "UIInGameDungeonResultPopup");
    // Casts sideways from the popup to an interface it may also implement. The result is null if
    // it does not, so callers have to check.
    return dynamic_cast<ResultScreen*>(popup.Get());
}

void TimedContent::ReturnToRoad() {
    InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Normal);
}

void TimedContent::ReopenHall(const CWorldData* world) {
    const InGameQuestDataPtr& guide = Quests().curGuideQuest;
    // While the guide quest's reward is still uncollected, the hall stays closed and the player
    // remains on the road.
    if (guide && !guide->userQuestDetailData->IsReceivedReward) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const EntryDoor door = DoorOf(world ? world->DungeonType : DungeonType::None);
    const auto popup = root->ShowPopup<CBasicPopup>(root->MainPopupPanel, door.popup);
    if (!popup) return;
    // The popup is set up before a card and a tab are chosen in it. A negative tab means that
    // there is none to choose.
    popup->Setup();
    if (auto* hall = dynamic_cast<EntryHall*>(popup.Get())) hall->OnClickUIInGameDungeonCards(world);
    auto* tabs = dynamic_cast<PopupWithTabs*>(popup.Get());
    if (tabs && door.tab >= 0) tabs->OnClickMenuButtons(door.tab);
}

void TimedContent::ShowRewardsOnRoad(const Drops& rewards) {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    // These callbacks belong to the time after the change of controller, so they hold copies of
    // the rewards and the world instead of this content.
    const Action<> show{root, [root, rewards, world = worldData] {
                            const auto popup =
                                root->ShowPopup<CUIRewardPopup>(root->MainPopupPanel, "UIRewardPopup");
                            popup->ShowRewardItems(rewards);
                            popup->OnClosePopup = {root, [world] { ReopenHall(world); }};
                        }};
    InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Normal, {}, show);
}

}  // namespace lamp
