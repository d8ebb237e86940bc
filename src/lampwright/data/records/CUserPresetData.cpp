/*
 * Keeps the loadouts, the loadout chosen for each world, and the preset in use of each kind.
 * Describe reads and writes in separate branches for worlds and loadouts, because reading needs
 * the chart and fixed numbers to know which columns to look for, while writing goes by what the
 * record holds. Each loadout is one cell, packed by ToCell and unpacked by FromCell.
 */
#include "lampwright/data/records/CUserPresetData.h"

#include <algorithm>

#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

static constexpr int loadouts = 6, highestPreset = 5;

// FromCell takes these texts by position, so the order here and in its list of numbers must stay
// the same. PresetNum is left out, as the column name carries it.
Json ToCell(const CUserPresetDetailData& loadout) {
    return Json::array({loadout.Name, ToText(loadout.Preset_Awaken), ToText(loadout.Preset_Skill),
                        ToText(loadout.Preset_Acc), ToText(loadout.Preset_Partner),
                        ToText(loadout.Preset_SuperAwaken)});
}

void FromCell(const Json& cell, CUserPresetDetailData& loadout) {
    std::vector<std::string> texts;
    FromCell(cell, texts);
    // Pads a short list with empty texts, so that the indexes 0 to 5 below exist, and drops what
    // is beyond six.
    texts.resize(6);
    loadout.Name = texts[0];
    int* const numbers[] = {&loadout.Preset_Awaken, &loadout.Preset_Skill, &loadout.Preset_Acc,
                            &loadout.Preset_Partner, &loadout.Preset_SuperAwaken};
    for (int i = 0; i < std::ssize(numbers); ++i) {
        // A number outside 1 to 5 falls back to preset 1: "4" stays 4, "7" becomes 1.
        const int number = TryParse<int>(texts[i + 1]);
        *numbers[i] = number >= 1 && number <= highestPreset ? number : 1;
    }
}

void CUserPresetData::Describe(RecordColumns& columns) {
    if (columns.IsReading()) {
        std::vector<int> contents;
        for (const auto& [id, world] : RecordColumns::Walked(DicWorldData()))
            if (world->World_Type != WorldType::StageWorld) contents.push_back(id);
        columns.Family("World_", contents, WorldPresets);
        // Loadouts count from 1, so a 0 becomes 1, the same answer GetPresetNum gives for a world
        // without an entry.
        for (auto& [world, loadout] : WorldPresets) loadout = std::max(loadout, 1);

        for (int number = 1; number <= loadouts; ++number) {
            const std::string name = "Preset_" + ToText(number);
            if (!columns.Has(name)) continue;
            columns.Read(name, PresetDataList.emplace_back());
            // Has to follow the read, since the new list element is a null pointer until Read
            // fills it.
            PresetDataList.back()->PresetNum = number;
        }
    } else {
        for (const auto& [world, loadout] : WorldPresets) columns.Write("World_" + ToText(world), loadout);
        for (const Entry& loadout : PresetDataList)
            columns.Write("Preset_" + ToText(loadout->PresetNum), loadout);
    }
    COLUMNS_IF_PRESENT(Awaken, Skill, Partner, Acc, SuperAwaken)
}

int CUserPresetData::GetPresetNum(int world) const {
    const auto found = WorldPresets.find(world);
    return found == WorldPresets.end() ? 1 : found->second;
}

CUserPresetData::Entry CUserPresetData::GetUserPresetDetailData(int loadout) const {
    const auto found =
        std::ranges::find(PresetDataList, loadout, [](const Entry& each) { return each->PresetNum; });
    return found == PresetDataList.end() ? nullptr : *found;
}

CUserPresetData::Entry CUserPresetData::CreateUserPresetDetailData(int loadout, const std::string& name,
                                                                   int awaken, int skill, int acc,
                                                                   int partner, int superAwaken) {
    return PresetDataList.emplace_back(std::make_shared<CUserPresetDetailData>(
        CUserPresetDetailData{name, loadout, awaken, skill, acc, partner, superAwaken}));
}

}  // namespace lamp
