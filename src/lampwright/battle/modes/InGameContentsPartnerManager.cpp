/*
 * Sends up to four growing waves of monsters, the next one as soon as enough kills are counted or
 * its time has come. HandleKill and UpdateController both lead to BringNextWave, which raises the
 * wave and the kill mark before it spawns.
 */
#include "lampwright/battle/modes/InGameContentsPartnerManager.h"

#include "lampwright/battle/modes/Packs.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

constexpr int lastWave = 4, secondsPerWave = 5;

void InGameContentsPartnerManager::Prepare() {
    checkKillCount = 4;
    curWave = 1;
    if (row) maxKillCount = row->Wave_Killcount;
}

std::string InGameContentsPartnerManager::BannerText() const {
    return Localized("Name_Step", {ToText(static_cast<int>(Level()))});
}

// The second kind leads a wave now and then.
void InGameContentsPartnerManager::SpawnMonsters() {
    if (!row || row->Monster_Ids.empty()) return;
    const bool hasLeader = row->Monster_Ids.size() > 1 && row->Monster_Respawn_Rates.size() > 1 &&
                           CGameUtils::GetRandomResult(row->Monster_Respawn_Rates[1] * 100);
    // Wave 3 with 4 respawns brings 12 monsters; a leader takes the place of the first and is not
    // an extra one.
    for (int i = 0; i < row->Monster_Respawns * curWave; ++i)
        for (const auto& monster : BringPack(
                 {row->Monster_Ids[hasLeader && i == 0 ? 1 : 0], row->Monster_Attacks, row->Monster_Hps}, 1,
                 [i](int) { return NearQuarter(i % quarters, 3); }))
            monster->SetFlip(i % 2 == 0 ? 1 : -1);
}

void InGameContentsPartnerManager::BringNextWave() {
    if (!row || curWave >= lastWave) return;
    ++curWave;
    // The mark is a running total: with 4 respawns it goes 4, 12, 24, 40.
    checkKillCount += curWave * row->Monster_Respawns;
    SpawnMonsters();
}

void InGameContentsPartnerManager::UpdateController() {
    if (!checksInGameTime) return;
    ContentOf::UpdateController();
    const int elapsed = static_cast<int>(inGameTimeLength - curInGameTime);
    // The clock is checked again because the base update may have stopped it. After 5 seconds 5 /
    // 5 + 1 gives 2, so the second wave is due even if foes are left.
    if (checksInGameTime && curWave < elapsed / secondsPerWave + 1) BringNextWave();
}

void InGameContentsPartnerManager::HandleKill(MonsterBase&) {
    if (curKillCount >= checkKillCount) BringNextWave();
}

}  // namespace lamp
