/*
 * Does what the dungeon tabs have in common: it picks the step to show, fills the foot, enters the
 * step and sweeps a cleared one. Setup chooses the step and then calls the hooks of the derived
 * tab; Refresh goes through Setup again. A sweep runs from its button to the calculator popup and
 * comes back to Sweep on confirmation. The calculator is kept in between, because Sweep reads the
 * count and the rewards from it.
 */
#include "lampwright/ui/dungeon/DungeonTab.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/modes/ContentPresets.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/CUIInGamePresetPopup.h"

namespace lamp {

DESCRIBE(DungeonTab, CUIPanelBase, presetButton, sweepButton, entranceButton, placeImages)
OPTIONAL_FIELDS(DungeonTab, worldId, sweepIsAClear)

void DungeonTab::Created() {
    presetButton->Get<Button>()->onClick.Add(this, &DungeonTab::ClickPresetButton);
    entranceButton->Button()->onClick.Add(this, &DungeonTab::OnClickEntranceButton);
    sweepButton->Button()->onClick.Add(this, &DungeonTab::OnClickSweepButton);
}

void DungeonTab::Setup(const CWorldData* world) {
    worldData = world;
    if (world) ShowPlace(placeImages, *world);
    // A world that is not open gets no step, and then ShowAgain draws neither the foot nor the
    // step.
    step = world && world->Open == OpenType::Open ? StepToShow() : nullptr;
    ShowAgain();
    // Done here and not in ShowAgain, so redrawing for a step that was tapped leaves the lists
    // where they are.
    if (step) MoveToStep();
}

void DungeonTab::ShowAgain() {
    if (!step) return;
    ShowFoot();
    ShowStep();
}

const CDungeonDataBase* DungeonTab::StepToShow() const {
    return NextToClear(StepsOf(worldData->DungeonType));
}

const CItemDataBase* DungeonTab::Ticket() const {
    return worldData ? Items().GetItemData(worldData->Entry_Goods_Id) : nullptr;
}

std::vector<int> DungeonTab::GoodsOfTab() const {
    return Ticket() ? std::vector{worldData->Entry_Goods_Id} : std::vector<int>();
}

// The world's loadout. One that was never stored holds what the hero has on now.
static std::string LoadoutName(int world) {
    CUserPresetData& record = *UserPresetData();
    const int number = record.GetPresetNum(world);
    auto loadout = record.GetUserPresetDetailData(number);
    // Showing a tab can therefore write to the records: a missing loadout is created from what is
    // in use and saved at once. Its name is stored empty, so the label is built from its number
    // each time, and number 3 gets the standard name with a 3 in it.
    if (!loadout) {
        const CUserPresetDetailData now = ContentPresets::InUse();
        loadout =
            record.CreateUserPresetDetailData(number, "", now.Preset_Awaken, now.Preset_Skill, now.Preset_Acc,
                                              now.Preset_Partner, now.Preset_SuperAwaken);
        Records().AddSaveUserData(record, record.GetParam(number));
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    }
    return loadout->Name.empty() ? Localized("Name_Preset_001", {ToText(number)}) : loadout->Name;
}

void DungeonTab::ShowFoot() {
    presetButton->SetText(LoadoutName(worldData->World_Id));
    const CItemDataBase* ticket = Ticket();
    sweepButton->Object().SetActive(ticket != nullptr);
    // Without a ticket there is no price to count a sweep by, so its button is hidden and entering
    // is labelled free.
    if (!ticket) return entranceButton->Setup(ticket, Localized("Name_Enter"), Localized("Name_Free"));
    entranceButton->ShowPrice(ticket, Localized("Name_Enter"), 1);
    sweepButton->ShowPrice(ticket, Localized("Name_Sweep"), 1);
}

void DungeonTab::ClickPresetButton() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const auto popup = root->ShowPopup<CUIInGamePresetPopup>(root->SubPopupPanel);
    if (!popup) return;
    // The refresh shows a newly chosen loadout on the button. It also takes the tab back to the
    // step that StepToShow picks.
    popup->OnClosePopup = {this, &DungeonTab::Refresh};
    popup->Setup(worldData);
}

bool DungeonTab::CanPay() const {
    const CItemDataBase* ticket = Ticket();
    // One ticket is enough here; the count for a longer sweep is tested in Sweep.
    if (!ticket || Items().GetItemCount(ticket) >= 1) return true;
    AlertText("Msg_NotEnoughMaterial");
    return false;
}

// A clear takes the ticket, a lost fight costs nothing.
void DungeonTab::OnClickEntranceButton() {
    EnterStep(step);
}

Drops DungeonTab::RewardsOf(const CDungeonDataBase& cleared) const {
    return RewardsOfStep(&cleared);
}

const CDungeonDataBase* DungeonTab::StepToSweep() const {
    // The clear level serves as a step number on the ladder of the shown step. With 5 cleared,
    // step 5 is swept whichever step of that ladder is on show.
    return step ? FindStep(LadderOf(*step), ClearLevelOf(*step)) : nullptr;
}

void DungeonTab::OnClickSweepButton() {
    const CDungeonDataBase* cleared = StepToSweep();
    if (!cleared) return AlertText("Msg_NeedClear");
    // The order matters: CanPay is also true for a content without a ticket, which cannot be
    // swept.
    if (!Ticket() || !CanPay()) return;
    const Drops rewards = SweepRewards(*cleared);
    if (rewards.empty()) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    calculator = root->ShowPopup<CUIInGameCalculatorPopup>(root->SubPopupPanel);
    if (!calculator) return;
    // Sweep takes no arguments and reads the calculator member, so that must be set before the
    // player can confirm.
    calculator->OnConfirm = {this, &DungeonTab::Sweep};
    calculator->Setup(Localized("Name_Sweep"), Localized("Name_Sweep"), Ticket(), rewards);
}

void DungeonTab::BeginSweepLog() const {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    // Starts a fresh log, and the goods are noted while the tickets are still unspent.
    log.CreateAndReset_DungeonLog();
    log.AddLog_Dungeon_BeforeGoods();
    log.AddLog_Dungeon_Name(worldData->DungeonType);
}

void DungeonTab::SendSweepLog(double times, const Drops& gained) const {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.AddLog_Dungeon_GainItems(gained);
    log.AddLog_Dungeon_SkipCount(times);
    // Noted after payment and rewards, so the log holds the goods on both sides of the sweep; the
    // insert comes last, when the log is complete.
    log.AddLog_Dungeon_AfterGoods();
    log.InsertLog_Dungeon();
}

void DungeonTab::Sweep() {
    const double times = calculator->curCount;
    // The tickets are counted again, as the popup may have been open for a while. A count of 4
    // with 3 tickets left does nothing, nor does a count below one.
    if (times < 1 || Items().GetItemCount(Ticket()) < times) return;
    // Settled once, before anything is paid, so that the same drops are given, shown and logged.
    const Drops gained = SweepGains(times, calculator->resultRewardItemDatas);
    BeginSweepLog();
    Items().AddItem(Ticket(), -times);
    Items().AddItems(gained);
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (const auto popup = root->ShowPopup<CUIRewardPopup>(root->InGameSubPanel))
        popup->ShowRewardItems(gained);
    // Told before the save, so that progress made by the sweep is there when the records are
    // written.
    TellQuests(times);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    SendSweepLog(times, gained);
    ShowFoot();
    HandleSwept();
}

void DungeonTab::TellQuests(double times) const {
    const int content = static_cast<int>(worldData->DungeonType);
    // Three runs count as three visits, and as three clears as well where sweepIsAClear is set.
    if (sweepIsAClear) Quests().CheckAndAddQuest(ProgressType::ClearContents, content, times);
    Quests().CheckAndAddQuest(ProgressType::EnterContents, content, times);
}

}  // namespace lamp
