/*
 * Runs wave after wave against a charge who stands near the hero, until time runs out, one of the
 * two falls or the last wave is cleared. GoToWave picks the row, BringFoes spawns it and resets
 * the kill count, and HandleCharacterDeadEnter counts kills until HandleWaveCleared moves on.
 * These ends meet in InGameComplete, which books the last cleared row.
 */
#include "lampwright/battle/modes/InGameDungeonWaveManager.h"

#include <algorithm>

#include "lampwright/battle/DungeonMonsters.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/Packs.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/ContentRewards.h"

namespace lamp {

constexpr const char* orlevanKey = "Character_Orlevan";

// Above what the interface covers.
static Vector2 AtLeftEdge(float height) {
    const Spawner& field = *Spawner::Instance();
    return {field.MinPos.x + 3, field.CenterPos().y + height};
}

// Veterans skip what is no match for them.
static int FirstWave() {
    constexpr int veteran = 500;
    const int cleared = UserDungeonData()->WaveClearLevel;
    // The product is cut to a whole number: 505 cleared waves give 353.5 and so a start at 353,
    // while 499 still start at 1.
    return cleared >= veteran ? static_cast<int>(cleared * 0.7) : 1;
}

// The hero fights at one end of the place, and his charge stands at the other.
void InGameDungeonWaveManager::Setup() {
    TimedContent::Setup();
    constexpr float wholePlace = 20;
    LookAt({}, wholePlace);
    SpawnOrlevan();
}

const CDungeonDataBase* InGameDungeonWaveManager::FindStep() {
    maxWave = Tunables().DungeonCreator_Max_Step;
    // Reset for each run, since InGameComplete takes a null here to mean that no wave was cleared.
    clearedDungeonWaveData = nullptr;
    GoToWave(FirstWave());
    return dungeonWaveData;
}

// Past the chart's end its last row goes on.
void InGameDungeonWaveManager::GoToWave(int wave) {
    curWave = wave;
    const auto& waves = DungeonWaveDataList();
    const auto found = std::ranges::find(waves, wave, &CDungeonWaveData::Stage_Id);
    // An empty chart gives null, and BringFoes then spawns nothing.
    dungeonWaveData = found != waves.end() ? *found : waves.empty() ? nullptr : waves.back();
}

float InGameDungeonWaveManager::TimeLimit() const {
    return Tunables().DungeonCreator_Limit_Time;
}

Vector2 InGameDungeonWaveManager::HeroPlace() const {
    return AtLeftEdge(-1.75f);
}

void InGameDungeonWaveManager::SpawnOrlevan() {
    orlevan = ObjectPool().GetObject<Character_Orlevan>(ResourceType::Character, orlevanKey);
    if (!orlevan) return;
    // A pooled object may still carry the state of an earlier use, so it is released and then set
    // up from the start.
    orlevan->Release();
    orlevan->Object().SetActive(true);
    orlevan->Init();
    // Being neither Player nor Monster, he passes through HandleCharacterDeadEnter without effect;
    // his fall is noticed in HandleCharacterHPChange instead.
    orlevan->CharacterType = CharacterType::Etc;
    orlevan->SetPosition(Vector3(AtLeftEdge(-1.5f)));
    orlevan->SetupStatus(true);
    orlevan->ChangeState(State::Idle);
    ShowOwnBar(*orlevan);
}

void InGameDungeonWaveManager::StartBattle(InGameType inGameType) {
    TimedContent::StartBattle(inGameType);
    // The loss by his fall depends on this listener.
    if (orlevan) orlevan->OnChangeHp.Add(shared_from_this(), &CGameController::HandleCharacterHPChange);
}

void InGameDungeonWaveManager::Release() {
    TimedContent::Release();
    // The member is emptied before the object goes back, so a second Release cannot return it
    // twice.
    if (const auto returned = std::exchange(orlevan, {}))
        ObjectPool().ReturnObject(orlevanKey, Ref<SceneObject>(&returned->Object()));
}

void InGameDungeonWaveManager::ShowScore() {
    StageGauge()->SetInfoText(Format("{0}/{1}", curWave, maxWave));
    StageGauge()->SetHpBarPanel(curKillCount, maxKillCount);
}

void InGameDungeonWaveManager::BringFoes() {
    // Without a row the goal is 1, not 0.
    SetKillCount(0, dungeonWaveData ? dungeonWaveData->Monster_Respawns : 1);
    if (!dungeonWaveData) return;
    const Spawner& field = *Spawner::Instance();
    const Vector2 edge(field.MaxPos.x, field.CenterPos().y);
    // They may come from beyond the map.
    for (const auto& monster : BringPack({dungeonWaveData->Monster_Id, 1, dungeonWaveData->Monster_Hp},
                                         maxKillCount, [edge](int) { return edge; })) {
        monster->SetPosition(Vector3(Near(edge, 5)));
        monster->Target = orlevan;
    }
    ShowGauge();
}

void InGameDungeonWaveManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    // This only stops the battle; the run is closed when HandleCharacterDeadComplete reports the
    // end of the hero's fall.
    if (character->CharacterType == CharacterType::Player) return StopBattle();
    if (character->CharacterType != CharacterType::Monster || !hasStartedInGame) return;
    AddKillCount();
    if (curKillCount >= maxKillCount)
        HandleWaveCleared();
    else
        ShowGauge();
}

void InGameDungeonWaveManager::HandleWaveCleared() {
    // Kept before the test for the last wave, so that one counts too.
    clearedDungeonWaveData = dungeonWaveData;
    if (curWave >= maxWave) return InGameComplete();
    GoToWave(curWave + 1);
    // The second gained never lifts the clock above its full length: 59.5 of 60 becomes 60, not
    // 60.5.
    curInGameTime = std::min(curInGameTime + 1, inGameTimeLength);
    BringFoes();
}

void InGameDungeonWaveManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (character && character->CharacterType == CharacterType::Player) InGameComplete();
}

// The hero has failed when his charge falls.
void InGameDungeonWaveManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) {
    // Null is ruled out first, because without a spawned charge two nulls would compare equal and
    // the next line would follow one.
    if (!character || character != orlevan)
        return TimedContent::HandleCharacterHPChange(character, changedHp);
    ShowOwnBar(*orlevan);
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    // The loss goes through the hero's own death, so it ends by the same handlers as if he had
    // been struck down himself.
    if (orlevan->curHP <= 0 && hero && !hero->IsDead()) hero->ChangeState(State::Dead);
}

// By the farthest stage, as the door promises, wherever the hero fights just now.
TimedContent::Drops InGameDungeonWaveManager::GrantRewards() {
    return DropDungeonCreatorItems(Charts().GetStageData(UserStageData()->MaxStage), clearedDungeonWaveData,
                                   1);
}

void InGameDungeonWaveManager::InGameComplete() {
    // Time over, the hero's death and the last wave all lead here, and a run must not be booked
    // twice.
    if (!EndOnce()) return;
    if (const Ref<Player> hero = InGameCharacterManager::Instance()->Player; hero && !hero->IsDead()) {
        hero->TargetMonster = {};
        hero->ChangeState(State::Idle);
    }
    // Without a cleared wave there is nothing to book, and the hero just retreats.
    if (!clearedDungeonWaveData) return InGameMapManager::Instance()->RetreatBoss();
    // Must be set before Book, as the wave in progress may be later than the last one cleared.
    step = clearedDungeonWaveData;
    ShowRewardsOnRoad(Book());
}

}  // namespace lamp
