/*
 * Fills the accessory maze's tab: the menu picks the kind of piece, and the chosen step gives
 * grades, foes and the advised stage. The kind isn't stored by itself but derived from menuIdx, so
 * rewards, sweeps and the entrance all follow the same button. A sweep is logged in two halves,
 * one before it and one after, which share the log manager's current dungeon entry.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_AccPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

using DungeonAccPanel = CUIInGameDungeonPopup_AccPanel;

DESCRIBE(CUIInGameDungeonPopup_AccPanel, ArrowTab, menuButtons, percentTexts)

static const CDungeonAccData& AccRow(const CDungeonDataBase& step) {
    // The cast is to a reference, so a row of another type throws std::bad_cast instead of giving
    // null.
    return dynamic_cast<const CDungeonAccData&>(step);
}

void DungeonAccPanel::Created() {
    ArrowTab::Created();
    ListenToEach(menuButtons, this, &DungeonAccPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
}

void DungeonAccPanel::OnClickMenuButtons(int idx) {
    menuIdx = idx;
    ShowChoice(menuButtons, menuIdx);
    // The kind decides which pieces are listed as rewards, so the whole tab is drawn again.
    Refresh();
}

void DungeonAccPanel::ShowStep() {
    ArrowTab::ShowStep();
    difficultTypeText->Object().SetActive(false);
    const auto& chances = AccRow(*step).Grade_Percents;
    // Chances are stored as fractions: 0.25 is handed on as 25. The shorter of the two lists sets
    // the end, so texts beyond the chances keep what they had.
    for (size_t i = 0; i < std::min(percentTexts.size(), chances.size()); ++i)
        percentTexts[i]->text = CGameUtils::ToCurrencyString(chances[i] * 100, StatusValueType::Percent);
}

void DungeonAccPanel::OnClickEntranceButton() {
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    // A second tap during a change of map does nothing. Otherwise the kind is stored before
    // EnterStep, and each run entered here starts with automatic choice off.
    if (map->isChangingMap) return;
    map->AccDungeonItemType = Kind();
    map->IsAccDungeonAutoSelect = false;
    EnterStep(step);
}

// Lists each piece of the chosen kind that has the step's ring grade, one of each, as the possible
// results and not as a sum.
Drops DungeonAccPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    Drops pieces;
    for (const CAccItemData* piece : AccItemDataList())
        if (piece->Acc_Type == Kind() && piece->Grade == AccRow(cleared).Default_Ring_Grade)
            pieces.push_back({piece, 1});
    return pieces;
}

Drops DungeonAccPanel::SweepRewards(const CDungeonDataBase& cleared) const {
    return GetDungeonAccSweepRewardItems(Kind(), &AccRow(cleared), 1);
}

// Has to run before the sweep takes its tickets, because the count noted here is the one before.
// The entry is reset first, so nothing from an earlier run is mixed in.
void DungeonAccPanel::BeginSweepLog() const {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.CreateAndReset_DungeonLog();
    log.AddLog_Dungeon_BeforeGoods(Ticket(), Items().GetItemCount(Ticket()));
    log.AddLog_Dungeon_Name(DungeonType::Acc);
}

void DungeonAccPanel::SendSweepLog(double times, const Drops& gained) const {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.AddLog_Dungeon_GainAccItems(gained);
    log.AddLog_Dungeon_SkipCount(times);
    log.AddLog_Dungeon_AfterGoods(Ticket());
    log.InsertLog_Dungeon();
}

std::vector<int> DungeonAccPanel::FoesOf(const CDungeonDataBase& shown) const {
    const CDungeonAccData& row = AccRow(shown);
    std::vector<int> foes;
    // The first id of each list stands for all of it, normal foes before bosses; an empty list
    // adds nothing.
    for (const auto& kind : {row.Normal_Monster_Ids, row.Boss_Monster_Ids})
        if (!kind.empty()) foes.push_back(kind[0]);
    return foes;
}

// The last stage whose boss is no stronger than the last one here.
static int StageOfStrength(double health) {
    // All bosses are looked at, so their order doesn't matter. With healths 100, 200 and 400 for
    // stages 1 to 3, a health of 250 gives stage 2, and one below 100 still gives stage 1.
    int stage = 1;
    for (const auto& [id, boss] : DicStageBossData())
        if (boss->Boss_Hp <= health) stage = std::max(stage, id);
    return stage;
}

std::string DungeonAccPanel::TaskOf(const CDungeonDataBase& shown) const {
    const auto& waves = Tunables().AccDungeon_Step_Hp;
    // The last wave's factor is applied to the boss's health: 1000 with factors 1, 2 and 5 is
    // compared as 5000. Without factors the plain health counts.
    const int stage = StageOfStrength(AccRow(shown).Boss_Monster_Hp * (waves.empty() ? 1 : waves.back()));
    std::string text = Charts().ConvertStageToStringFormat(stage);
    // Marked as bad only while the player's highest stage is below the advised one; reaching it
    // exactly is enough.
    if (UserStageData()->MaxStage < stage) text = BadText(text);
    return Localized("Name_RecommandStage", {text});
}

}  // namespace lamp
