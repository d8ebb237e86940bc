#pragma once
#include <vector>

#include "engine/Event.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

struct CAccStatData;
struct CDungeonAccData;
struct CMonsterData;
struct CStatData;

// What the player picks before each wave of the accessory dungeon: who comes, and which line the piece that
// he fights for gets.
struct AccOption {
    const CMonsterData* monsterData = nullptr;
    const CAccStatData* accStatData = nullptr;
    const CStatData* statData = nullptr;
    GradeType statGrade = GradeType::Grade_D;
    double statValue = 0;
};

// So many, each of another stat.
std::vector<AccOption> DrawAccOptions(const CDungeonAccData& row, int count);

// The screen that offers them ("UIInGameAccDungeonSelectPopup"), as the battle knows it. It tells the pick
// once, and closes itself.
class AccOptionScreen {
 public:
    Action<const AccOption&> OnSelectOption;

    virtual ~AccOptionScreen() = default;
    virtual void Setup(const CDungeonAccData* row, AccItemType kind, int remainCount, int step) = 0;
};

}  // namespace lamp
