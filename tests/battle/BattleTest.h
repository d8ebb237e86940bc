#pragma once
#include "data/records/RecordTest.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/features/events/CQuestManager.h"

namespace lamp {

// A player on the first stage of the real road, the battle scene just entered.
class BattleTest : public RecordTest {
 protected:
    void SetUp() override {
        RecordTest::SetUp();
        ASSERT_TRUE(Load());
        EnterBattle();
    }
    static void EnterBattle() {
        Game().LoadScene(GameType::InGame);
        Pass(0.1);
        Hero().isInvincible = true;
        Quests().StopAllRoutines();  // they count the time he plays: there would always be something to save
    }
    static InGameSceneManager& Battle() { return *InGameSceneManager::Instance(); }
    static InGameMapManager& Map() { return *InGameMapManager::Instance(); }
    static InGameCharacterManager& Actors() { return *InGameCharacterManager::Instance(); }
    static Spawner& Supply() { return *Spawner::Instance(); }
    static Player& Hero() { return *Actors().Player; }
    static CUserStageData& Road() { return *UserStageData(); }

    template <class Condition>
    static bool Until(Condition isMet, double seconds = 10) {
        for (double passed = 0; passed < seconds && !isMet(); passed += 0.02) mainLoop.RunFrame(0.02);
        return isMet();
    }
    static void Kill(const Ref<MonsterBase>& monster) { monster->TakeDamage({.amount = 1e30}, Hero()); }
    // Nobody but the hero, who stands in the middle and waits.
    static void ClearField() {
        Supply().StopAutoSpawn();
        Actors().ReleaseAllMonsters();
        Hero().TargetMonster = {};
        Hero().SetPosition(Vector3(Supply().CenterPos()));
        Hero().ChangeState(State::Idle);
    }
    // One that stands so far to the right of where the hero's blows begin.
    Ref<MonsterBase> Put(float distance, MonsterDetectionType kind = MonsterDetectionType::Stop,
                         double hp = 1e9) {
        CMonsterData row = *Charts().GetMonsterData(Charts().GetStageData(1)->Monster_Ids[0]);
        row.Monster_Detection_Type = kind;
        row.Monster_Detection_Area = 5;
        const auto monster =
            Supply().SpawnMonster(Charts().Keep(std::make_unique<CMonsterData>(std::move(row))), 10, hp);
        monster->SetPosition(Hero().cAttackRange->Object().Position() + Vector3(distance, 0));
        return monster;
    }
};

}  // namespace lamp
