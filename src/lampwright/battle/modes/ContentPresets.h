#pragma once
#include "lampwright/data/records/CUserPresetData.h"

namespace lamp {

enum class InGameType;

// A content may be played with a loadout of its own. Entering it from the road switches to those presets;
// back on the road the hero has again what was replaced, and nothing else has changed.
class ContentPresets {
 public:
    using Loadout = CUserPresetDetailData;
    static constexpr int Loadout::*kinds[] = {&Loadout::Preset_Awaken, &Loadout::Preset_Skill,
                                              &Loadout::Preset_Acc, &Loadout::Preset_Partner};

    static Loadout InUse();
    void Follow(InGameType previous, InGameType next);

 private:
    static void Use(const Loadout& wanted);  // but for numbers below 1

    inline static const Loadout none{"", 0, 0, 0, 0, 0, 0};
    Loadout replaced = none;
};

}  // namespace lamp
