#pragma once
#include <algorithm>
#include <array>

#include "lampwright/battle/modes/TimedContent.h"

namespace lamp {

// Whoever falls of the first group calls a second one; when all of these have fallen, the last one comes.
class ThreeWaveDungeon : public TimedContent {
 public:
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;

 protected:
    struct Habits {
        std::array<float, 3> spread;     // how far the groups stand from their middle
        bool comesWhereOneFell = false;  // the second group; or else in the middle of the map
    };
    explicit ThreeWaveDungeon(Habits habits)
        : TimedContent({.music = BGMType::Dungeon_Wing}), habits(habits) {}

    struct Group {
        int monsterId = 0, count = 0;
        double attack = 0, hp = 0;
    };
    std::array<Group, 3> groups;
    template <class Row>
    void Read(const Row* row) {
        groups = {};
        if (!row) return;
        const size_t known = std::min({groups.size(), row->Monster_Ids.size(), row->Monster_Respawns.size(),
                                       row->Monster_Attacks.size(), row->Monster_Hps.size()});
        for (size_t i = 0; i < known; ++i)
            groups[i] = {row->Monster_Ids[i], row->Monster_Respawns[i], row->Monster_Attacks[i],
                         row->Monster_Hps[i]};
    }

    void Prepare() override;
    void BringFoes() override { SpawnMonsters(0, HeroPlace()); }
    void HandleKill(MonsterBase& fallen) override;

 private:
    void SpawnMonsters(size_t idx, Vector2 pivotPosition);
    Habits habits;
    bool hasBroughtLast = false;
};

// The pass: boars of which the young run away, and their huge chief.
class InGameDungeonBodyManager : public ThreeWaveDungeon {
 public:
    InGameDungeonBodyManager() : ThreeWaveDungeon({.spread = {10, 2, 0}, .comesWhereOneFell = true}) {}

 protected:
    const CDungeonDataBase* FindStep() override;
};

// The standing stones.
class InGameDungeonRuneManager : public ThreeWaveDungeon {
 public:
    InGameDungeonRuneManager() : ThreeWaveDungeon({.spread = {5, 10, 5}}) {}

 protected:
    const CDungeonDataBase* FindStep() override;
};

}  // namespace lamp
