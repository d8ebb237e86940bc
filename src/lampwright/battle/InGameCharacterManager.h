#pragma once
#include <array>
#include <vector>

#include "engine/Component.h"
#include "engine/base/Geometry.h"
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Player.h"

namespace lamp {

// Knows everybody on the field. Actors come from the pool and go back to it; whoever listens here hears of
// the deaths and the health of all of them. A dead monster is already back in the pool when its end is told.
class InGameCharacterManager : public Component {
 public:
    static Ref<InGameCharacterManager> Instance() { return instance; }

    Ref<lamp::Player> Player;
    std::vector<Ref<CCharacterBase>> Characters;  // other allies
    std::vector<Ref<MonsterBase>> Monsters;
    Event<Ref<CCharacterBase>> OnCharacterDeadEnter, OnCharacterDeadComplete;
    Event<Ref<CCharacterBase>, double> OnCharacterHpChange;
    std::array<Colour, 4> hitColors, hitTintColors;  // by element

    void Setup();

    Ref<MonsterBase> GetUnActiveMonster(const CMonsterData* row);
    void SpawnMonster(const Ref<MonsterBase>& monster, const CMonsterData* row, double atk, double hp);
    int CountAliveMonsters(int monsterID) const;
    std::vector<Ref<MonsterBase>> GetCurAliveMonsters() const;
    Ref<MonsterBase> FindNearestAliveMonster(Vector3 from) const;

    void Release(const Ref<MonsterBase>& monster);
    void Release(const Ref<CCharacterBase>& ally);
    void ReleaseAllMonters();
    void ReleaseAllCharacters();

    void Created() override;

 private:
    void Listen(CCharacterBase& actor);
    void HandleCharacterDeadEnter(Ref<CCharacterBase> actor);
    void HandleCharacterDeadComplete(Ref<CCharacterBase> actor);
    void HandleCharacterChangeHP(Ref<CCharacterBase> actor, double change) {
        OnCharacterHpChange.Raise(actor, change);
    }
    inline static Ref<InGameCharacterManager> instance;
};

}  // namespace lamp
