/*
 * Walks through eight charts and looks up each skin name in the figure that is to wear it, so that
 * a misspelt name fails here and not on a player's screen. The table at the top pairs chart,
 * column and figure; a chart with skins needs a line there to be checked.
 */
#include <gtest/gtest.h>

#include "engine/figures/FigureData.h"
#include "services/Csv.h"

namespace lamp {

// What a row wears by name has to exist, else its owner sees no change.
TEST(ChartSkins, ExistInTheFigureThatWearsThem) {
    constexpr struct {
        const char *chart, *column, *figure;
    } worn[] = {
        {"WeaponChart", "SkinName", "hero"},  {"ArmorChart", "SkinName", "hero"},
        {"SuitChart", "SkinName", "hero"},    {"WingChart", "SkinName", "hero"},
        {"SuitSetChart", "Resource", "hero"}, {"CostumeChart", "Resource", "hero"},
        {"AuraChart", "Resource", "aura"},    {"PartnerChart", "SkinName", "partner"},
    };
    for (const auto& [chart, column, figure] : worn) {
        const Json rows = ReadCsv(std::filesystem::path("gamedata/charts") / (std::string(chart) + ".csv"));
        // A chart without rows would pass the loop below without a single check.
        EXPECT_FALSE(rows.empty()) << chart;
        for (const Json& row : rows) {
            // An absent column reads as an empty name, and an empty name is allowed: such a row
            // wears nothing.
            const std::string name = row.value(column, "");
            EXPECT_TRUE(name.empty() || FigureData::Load(figure)->Skin(name)) << chart << ": " << name;
        }
    }
}

}  // namespace lamp
