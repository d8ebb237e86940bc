#pragma once
#include "lampwright/battle/MonsterBase.h"

namespace lamp {

struct CDungeonSkillData;

// The creatures of the dungeons. Each differs from those of the road in little: how it moves, how it bears a
// hit, what it wears. The dungeon's controller numbers its waves and says where they belong.
class DungeonMonster : public MonsterBase {
 public:
    int curSectionIdx = 0;  // quarter of the map
    int curStep = 1;        // wave; the last ones are fiercer or more afraid
};

// Flies to and fro, and turns on nobody. After a new `MovePosition` it has to be sent off by `State::Move`.
class Monster_Bird_Dungeon : public DungeonMonster {
 public:
    Vector3 MovePosition;
    void Init() override;
};

// The second wave flees; the last boss strikes ten times as fast.
class Monster_Body_Dungeon : public DungeonMonster {
 public:
    void Init() override;
    void SetupCharacterSkeleton() override;
    std::string ChooseAttack() const override;
};

class Monster_Rune_Dungeon : public DungeonMonster {
 public:
    void SetupCharacterSkeleton() override;
};

// Weak against the skills of one element, by the stage of its row.
class Monster_Skill_Dungeon : public MonsterBase {
 public:
    const CDungeonSkillData* DungeonSkillData = nullptr;

    std::string ChooseAttack() const override;
    using MonsterBase::CalcDamageAmount;
    double CalcDamageAmount(const Hit& hit, const Status& status, Critical& critical) const override;
};

// The second wave is thrown out of the first.
class Monster_Suit_Dungeon : public DungeonMonster {
 public:
    bool IsThrowing = false;

    void DoThrow(Vector3 movePosition);
    void StopThrowing() { IsThrowing = false; }

    void Init() override;
    void ChangeState(State to) override;
    void Frame() override;
    void Release() override;

 private:
    Vector3 endThrowPosition;
    float curThrowTime = 0;
};

// A hit stuns it while it stands still.
class Monster_Weapon_Dungeon : public MonsterBase {
 public:
    void Init() override;

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;
};

// Shows how it is hurt but never falls.
class Monster_Creator_Dungeon : public MonsterBase {
 protected:
    void Suffer(double damage, const Ref<CCharacterBase>& attacker) override;
};

// Never leaves its place.
class Monster_Golem_Dungeon : public MonsterBase {
 public:
    void Init() override;
};

class Monster_UnderWorld_Dungeon : public MonsterBase {
 public:
    void SetupCharacterSkeleton() override {}
    std::string ChooseAttack() const override;
};

class Monster_Universe_Dungeon : public MonsterBase {
 public:
    void Init() override;
    void SetupCharacterSkeleton() override;
    std::string ChooseAttack() const override;
};

// Old Orlevan, whom the hero escorts: stands in his place and bears ten hits, however hard they are.
class Character_Orlevan : public MonsterBase {
 public:
    void Init() override;
    void SetupStatus(bool refills) override;
    void SetupCharacterSkeleton() override {}
    void TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) override;
    void TakeDamage(const Hit& hit, const Status& status) override;

 private:
    void LoseHeart();
};

}  // namespace lamp
