/*
 * Keeps the road's fight going: StartBattle has the Spawner send monsters, and each monster's
 * death is first counted, then paid. The count rises no further than the stage's
 * BossChallenge_KillCount; once it is there, a kill leads straight to the boss if the automatic
 * challenge is on. No clock runs, so this fight has no time limit.
 */
#include "lampwright/battle/modes/InGameStageNormalManager.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/store/CPassManager.h"

namespace lamp {

void InGameStageNormalManager::Setup() {
    StageController::Setup();
    curInGameTime = inGameTimeLength = 0;
    if (!stageData) return;  // a road without charts has no monsters either
    maxKillCount = stageData->BossChallenge_KillCount;
    StageGauge()->SetupStageInfo(worldData, stageData);  // before the light is back
    StageGauge()->SetHpBarPanel(curKillCount, maxKillCount);
}

void InGameStageNormalManager::StartBattle(InGameType inGameType) {
    CGameController::StartBattle(inGameType);
    CSoundManager::Instance()->PlayBgm(BGMType::Stage);
    if (!stageData) return;
    Spawner::Instance()->StopAndRespawnMonsters();
    checksInGameTime = false;
    hasStartedInGame = true;
}

void InGameStageNormalManager::CountKill() {
    // The count stops at the goal, so the button's icon is set up once: with a goal of 10 the
    // tenth kill does it, and the eleventh leaves the count alone.
    if (curKillCount < maxKillCount) {
        AddKillCount();
        if (curKillCount == maxKillCount) StageGauge()->SetupButtonIcon();
    }
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    // Asked at each kill and not just when the goal is reached, so an automatic challenge switched
    // on later still starts with the next kill.
    if (map->isStageAutoChallenge && curKillCount >= maxKillCount) map->ChallengeBoss();
    StageGauge()->SetHpBarPanel(curKillCount, maxKillCount);
}

void InGameStageNormalManager::PayKill() {
    constexpr int killPass = 9902;
    // The drops come from the stage's row, so they do not depend on which monster fell.
    OnDropStageRewards.Raise(DropStageItems(stageData));
    Quests().CheckAndAddQuest(ProgressType::KillMonster, 1, 1);
    Passes().CheckAndAddPassProcess(killPass, 1);
}

void InGameStageNormalManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    if (character->CharacterType == CharacterType::Player) EndWithFall("Msg_HeroFell");
    if (character->CharacterType == CharacterType::Monster) {
        // A character of the monster type that is no MonsterBase is neither counted nor announced.
        if (!dynamic_cast<MonsterBase*>(character.Get())) return;
        CountKill();
        PayKill();
    }
    OnCharacterDeadEnter.Raise(character);
}

void InGameStageNormalManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || character->CharacterType != CharacterType::Player) return;
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    // The level is lowered before the retreat: a hero who falls at stage 12 is set to 11 first.
    map->SetStageLevel(UserStageData()->CurStage - 1);
    map->RetreatBoss();
}

void InGameStageNormalManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double) {
    const auto* monster = dynamic_cast<MonsterBase*>(character.Get());
    if (!monster || !monster->UIHPBar) return;
    // The bar goes as soon as less than one point is left, so 0.4 already hides it.
    monster->UIHPBar->SetActive(monster->curHP >= 1);
    monster->UIHPBar->SetHPBarGauge(monster->curHP, monster->CharacterStatus->TotalHp(), 0.3f);
}

}  // namespace lamp
