/*
 * Runs a damage race in which the dealt damage climbs a list of steps. Prepare starts at the first
 * step, each counted loss of the colossus is added up and may call Climb, and the score, the gauge
 * and the colossus' scale follow from the two step pointers. The run ends when the last step is
 * passed, or otherwise as in DamageRace, and Win reports the damage to the map manager.
 */
#include "lampwright/battle/modes/InGameContentsGuildDPSManager.h"

#include <algorithm>

#include "lampwright/battle/Bosses.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/features/events/CQuestManager.h"

namespace lamp {

const CDungeonDataBase* InGameContentsGuildDPSManager::TierOf(double) const {
    return InGameMapManager::Instance()->GuildDPSData();
}

int InGameContentsGuildDPSManager::FoeId() const {
    const CGuildDPSData* contest = InGameMapManager::Instance()->GuildDPSData();
    return contest ? contest->Monster_Id : 0;
}

void InGameContentsGuildDPSManager::Setup() {
    DamageRace::Setup();
    constexpr float wideView = 10;
    LookAt({}, wideView);
}

void InGameContentsGuildDPSManager::Prepare() {
    DamageRace::Prepare();
    const auto& steps = PersonalDPSDataList();
    prevPersonalDPSData = nullptr;
    nextPersonalDPSData = steps.empty() ? nullptr : steps.front();
    colossus = {};
    hasPassedAll = false;
}

int InGameContentsGuildDPSManager::Score() const {
    // Climb leaves the pointers alone when the last step is passed, so from then on the score is
    // read from next instead of prev. Before the first step is passed prev is null and the score
    // is 0.
    const CPersonalDPSData* reached = hasPassedAll ? nextPersonalDPSData : prevPersonalDPSData;
    return reached ? reached->Score : 0;
}

// The gauge shows the way up the present step.
void InGameContentsGuildDPSManager::ShowScore() {
    StageGauge()->SetInfoText(CGameUtils::ToCurrencyString(totalDamageAmount) + " - " +
                              Localized("Name_Score", {ToText(Score())}));
    if (hasPassedAll || !nextPersonalDPSData) return StageGauge()->SetHpBarPanel(1, 1);
    const double top = nextPersonalDPSData->PersonalDPS_Damage;
    if (prevPersonalDPSData)
        StageGauge()->SetHpBarPanel(top - totalDamageAmount, top - prevPersonalDPSData->PersonalDPS_Damage);
    else
        StageGauge()->SetHpBarPanel(totalDamageAmount, top);
}

void InGameContentsGuildDPSManager::BringFoes() {
    colossus = BringRival().As<Monster_GuildDPS_Dungeon>();
    if (colossus && nextPersonalDPSData) colossus->ChangeEarthScale(nextPersonalDPSData->PersonalDPS_Id);
}

void InGameContentsGuildDPSManager::PauseBattle() {
    DamageRace::PauseBattle();
    StopPartners();
}

void InGameContentsGuildDPSManager::HandleCharacterDeadEnter(Ref<CCharacterBase>) {
    PauseBattle();
}

void InGameContentsGuildDPSManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) {
    if (!checksInGameTime || !hasStartedInGame || !colossus || character != colossus || changedHp > 0) return;
    totalDamageAmount -= changedHp;
    // Reaching the threshold is not enough: a step at 100 is still being climbed at exactly 100.
    if (nextPersonalDPSData && totalDamageAmount > nextPersonalDPSData->PersonalDPS_Damage) Climb();
    ShowScore();
    if (!hasPassedAll) return;
    PauseBattle();
    // The hero's death state closes a finished climb, so it ends through the same handlers as a
    // defeat.
    InGameCharacterManager::Instance()->Player->ChangeState(State::Dead);
}

// A blow may carry over several steps; the last one is passed by a blow of its own.
void InGameContentsGuildDPSManager::Climb() {
    const auto& steps = PersonalDPSDataList();
    if (nextPersonalDPSData == steps.back()) {
        hasPassedAll = true;
        // Damage beyond the last step is cut off: 1200 against a last threshold of 1000 is
        // reported as 1000.
        totalDamageAmount = nextPersonalDPSData->PersonalDPS_Damage;
    } else {
        nextPersonalDPSData = Charts().GetNextPersonalDPSData(totalDamageAmount);
        // Takes the neighbour before the found step as the passed one, which needs the list in
        // rising order. With steps at 100, 300 and 600 a total of 350 gives 600 as next and 300 as
        // prev.
        prevPersonalDPSData = *std::prev(std::ranges::find(steps, nextPersonalDPSData));
    }
    colossus->ChangeEarthScale(nextPersonalDPSData->PersonalDPS_Id);
}

void InGameContentsGuildDPSManager::Win() {
    if (!EndOnce()) return;
    // A run without damage reports nothing, yet still counts for the quest.
    if (totalDamageAmount > 0) InGameMapManager::Instance()->SetGuildDPS(totalDamageAmount);
    Quests().CheckAndAddQuest(ProgressType::EnterContents, static_cast<int>(DungeonType::GuildDPS), 1);
    OpenResult(step, true,
               CGameUtils::ToCurrencyString(totalDamageAmount) + "\n<size=80><color=#FFA400>" +
                   Localized("Name_Score", {ToText(Score())}) + "</size></color>");
}

}  // namespace lamp
