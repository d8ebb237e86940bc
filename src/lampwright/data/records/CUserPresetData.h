#pragma once
#include <map>
#include <string>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"

namespace lamp {

// A loadout: a name, and one preset of each kind.
struct CUserPresetDetailData {
    std::string Name;  // empty: the game's own
    int PresetNum = 0;
    int Preset_Awaken = 1, Preset_Skill = 1, Preset_Acc = 1, Preset_Partner = 1, Preset_SuperAwaken = 1;
};
Json ToCell(const CUserPresetDetailData& loadout);  // a list of texts: the name, then the numbers
void FromCell(const Json& cell, CUserPresetDetailData& loadout);

// The presets in use, the player's loadouts, and which loadout each content is played with. Nothing here
// queues a save.
class CUserPresetData : public UserRecord<CUserPresetData> {
 public:
    using Entry = std::shared_ptr<CUserPresetDetailData>;

    std::map<int, int> WorldPresets;  // loadouts by world; none for the worlds of the road
    SharedList<CUserPresetDetailData> PresetDataList;
    // Below 1: never stored. Who owns the presets then brings the number that the device has kept.
    int Awaken = -1, Skill = -1, Partner = -1, Acc = -1, SuperAwaken = -1;

    int GetPresetNum(int world) const;
    void SetWorldPresetNum(int world, int loadout) { WorldPresets[world] = loadout; }
    Entry GetUserPresetDetailData(int loadout) const;
    Entry CreateUserPresetDetailData(int loadout, const std::string& name, int awaken, int skill, int acc,
                                     int partner, int superAwaken);

    using UserRecord::GetParam;
    ColumnBag GetParam(int loadout) { return GetParam({"Preset_" + ToText(loadout)}); }
    ColumnBag GetWorldPresetParam(int world) { return GetParam({"World_" + ToText(world)}); }
    ColumnBag GetAwakenPresetParam() { return GetParam({"Awaken"}); }
    ColumnBag GetSkillPresetParam() { return GetParam({"Skill"}); }
    ColumnBag GetPartnerPresetParam() { return GetParam({"Partner"}); }
    ColumnBag GetAccPresetParam() { return GetParam({"Acc"}); }
    ColumnBag GetSuperAwakenPresetParam() { return GetParam({"SuperAwaken"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserPresetData>& UserPresetData();

}  // namespace lamp
