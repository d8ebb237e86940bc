/*
 * Runs the fight against a stage's single boss, from his entrance to the way onward or back.
 * StartBattle fills the gauge and shows the entrance, whose callback spawns the boss and starts
 * the clock. A death then arrives in two steps: HandleCharacterDeadEnter stops the fight and, if
 * the hero still stands, books the win; HandleCharacterDeadComplete moves the player on or back.
 * stageBossData guards the win: Setup fills it and Win empties it, so a boss is paid for once per
 * set-up.
 */
#include "lampwright/battle/modes/InGameStageBossManager.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/RoadLamps.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

void InGameStageBossManager::Setup() {
    StageController::Setup();
    stageBossData = InGameMapManager::Instance()->StageBossData();
    // Both times start equal, so the time panel begins full. Without a boss row the limit is 0.
    inGameTimeLength = curInGameTime = stageBossData ? stageBossData->Limit_Time : 0;
}

void InGameStageBossManager::StartBattle(InGameType inGameType) {
    CGameController::StartBattle(inGameType);
    CSoundManager::Instance()->PlayBgm(BGMType::Stage);
    StageGauge()->SetupStageBossInfo(worldData, stageData);
    StageGauge()->SetHpBarPanel(1, 1);
    StageGauge()->SetTimePanel(curInGameTime, inGameTimeLength);
    // BringBoss waits for the effect's callback, so the entrance takes nothing off the clock.
    UIInGameManager::Instance()->ShowBossAppearEffect(InThisVisit([this] { BringBoss(); }));
}

// Without a boss the clock runs all the same, and ends the fight.
void InGameStageBossManager::BringBoss() {
    maxKillCount = 1;
    if (const Ref<MonsterBase> boss = Spawner::Instance()->SpawnBossMonster()) {
        boss->Target = InGameCharacterManager::Instance()->Player;
        // Halfway between the two, which needs the Target set above: a boss at x 10 and a hero at
        // x 4 put the lamps at 7.
        if (const auto lamps = RoadLamps::Instance())
            lamps->StandNear((boss->Position().x + boss->Target->Position().x) / 2);
        StageGauge()->SetHpBarPanel(boss->curHP, boss->CharacterStatus->Hp);
    }
    StageGauge()->SetupStageBossInfo(worldData, stageData);
    StageGauge()->SetupAutoChallengePanel();
    checksInGameTime = hasStartedInGame = true;
}

static bool HasHeroFallen() {
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    return hero && hero->IsDead();
}

// Whoever fell before the boss has not won yet: his companions may have come too late.
void InGameStageBossManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    if (const auto* monster = dynamic_cast<MonsterBase*>(character.Get())) {
        AddKillCount();
        StageGauge()->SetHpBarPanel(monster->curHP, monster->CharacterStatus->TotalHp());
        StopBattle();
        // If the hero is already dead, nothing is booked here, and the call in
        // HandleCharacterDeadComplete decides.
        if (!HasHeroFallen()) Win();
    } else if (character->CharacterType == CharacterType::Player) {
        // A hero who dies with no time left is told that the clock ran out, not that he was
        // beaten.
        EndWithFall(curInGameTime > 0 ? "Msg_HeroFell" : "Msg_BossTimeOver");
    }
}

void InGameStageBossManager::LightLamp() {
    if (const auto lamps = RoadLamps::Instance()) lamps->LightUp();
    if (stageData)
        UIInGameManager::Instance()->ShowAlertMsg(
            Localized("Msg_LampLit", {ToText(stageData->World_Id), ToText(stageData->Stage_Number)}));
}

void InGameStageBossManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character) return;
    if (character->CharacterType == CharacterType::Player) {
        StageGauge()->SetActiveBossChallenge(false);
        InGameMapManager::Instance()->RetreatBoss();
    } else if (dynamic_cast<MonsterBase*>(character.Get())) {
        // Does nothing if the win was booked when the boss began to fall. Advance waits until the
        // fall is over.
        Win();
        Advance();
    }
}

// Once, as soon as the boss begins to fall: who travels on or closes the game meanwhile has won, too.
void InGameStageBossManager::Win() {
    // Emptied before anything is paid, so a second call, or a stage without a boss row, ends at
    // the next line.
    const CStageBossData* beaten = std::exchange(stageBossData, nullptr);
    if (!beaten) return;
    LightLamp();
    DropStageItems(beaten);
    InGameMapManager::Instance()->AddStageLevel();
    Quests().CheckAndAddQuest(ProgressType::KillBoss, 1, 1);
    // Last, so that the save comes after the drops, the stage level and the quest.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void InGameStageBossManager::Advance() {
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    const int stage = UserStageData()->CurStage;
    // At the last stage the automatic challenge ends: with Max_Stage 500 and CurStage 500 the flag
    // drops, and MoveInGameStage(500) runs instead of another boss fight.
    if (stage >= Tunables().Max_Stage) map->isStageAutoChallenge = false;
    if (map->isStageAutoChallenge)
        InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Boss);
    else
        map->MoveInGameStage(stage);
}

void InGameStageBossManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double) {
    if (const auto* monster = dynamic_cast<MonsterBase*>(character.Get()))
        StageGauge()->SetHpBarPanel(monster->curHP, monster->CharacterStatus->TotalHp());
}

}  // namespace lamp
