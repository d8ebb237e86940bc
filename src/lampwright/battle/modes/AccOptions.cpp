/*
 * Draws the choices for a wave of the accessory dungeon by combining a random stat line, grade and
 * monster. DrawAccOptions picks the lines without repeats, and DrawOption completes each from the
 * dungeon row. The monsters are drawn independently, so options may share one.
 */
#include "lampwright/battle/modes/AccOptions.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

template <class List>
static auto AnyOf(const List& list) {
    // The list must not be empty, and the index is valid only because the upper bound is left out
    // of the draw.
    return list[static_cast<size_t>(CGameUtils::GetRandomRange(0, static_cast<int>(list.size())))];
}

static const CMonsterData* DrawMonster(const CDungeonAccData& row) {
    const auto& kinds = CGameUtils::GetRandomRange(0, 2) == 1 ? row.Normal_Monster_Ids : row.Boss_Monster_Ids;
    return kinds.empty() ? nullptr : Charts().GetMonsterData(AnyOf(kinds));
}

static AccOption DrawOption(const CDungeonAccData& row, const CAccStatData& line) {
    std::vector<float> chances;
    for (const float part : row.Grade_Percents) chances.push_back(part * 100);
    // The grade is held to the values the line has; with none it stays 0 and the option's value is
    // 0.
    const int grade = std::clamp(CGameUtils::GetRandomIdx(chances), 0,
                                 std::max(static_cast<int>(line.EquipStat_Values.size()) - 1, 0));
    // Values grow with the stage: Stage_Id 40 gives half of the listed value, 80 all of it.
    const float strength = static_cast<float>(row.Stage_Id) / 80;
    return {DrawMonster(row), &line, Charts().GetStatData(line.Stat_Id), static_cast<GradeType>(grade + 1),
            line.EquipStat_Values.empty() ? 0 : line.EquipStat_Values[static_cast<size_t>(grade)] * strength};
}

std::vector<AccOption> DrawAccOptions(const CDungeonAccData& row, int count) {
    auto lines = AccStatDataList();
    std::vector<AccOption> options;
    // Ends early when the lines run out, so the result can be shorter than count.
    while (!lines.empty() && static_cast<int>(options.size()) < count) {
        const CAccStatData* line = AnyOf(lines);
        std::erase(lines, line);
        options.push_back(DrawOption(row, *line));
    }
    return options;
}

}  // namespace lamp
