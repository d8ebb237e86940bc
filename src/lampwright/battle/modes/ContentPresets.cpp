/*
 * Switches awaken, skill, accessory and partner presets when the hero goes from a normal stage
 * into a content, and puts the replaced ones back on the road. Follow picks the direction, InUse
 * reads the current numbers from their managers, and Use applies only those that differ. What must
 * come back waits in replaced between the two calls.
 */
#include "lampwright/battle/modes/ContentPresets.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

ContentPresets::Loadout ContentPresets::InUse() {
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    return {"",
            0,
            buffs->curAwakenPresetNum,
            InGameSkillManager::Instance()->CurPresetNum,
            Items().CurPresetNum(),
            InGamePartnerManager::Instance()->CurPresetNum,
            buffs->curSuperAwakenPresetNum};
}

void ContentPresets::Follow(InGameType previous, InGameType next) {
    if (IsOnTheRoad(next)) {
        // Emptying replaced in the same step means that a second arrival on the road restores
        // nothing.
        Use(std::exchange(replaced, none));
    } else if (previous == InGameType::Stage_Normal) {
        const CWorldData* world = InGameMapManager::Instance()->WorldData();
        const CUserPresetData& record = *UserPresetData();
        const Loadout before = InUse();
        if (const auto loadout =
                record.GetUserPresetDetailData(world ? record.GetPresetNum(world->World_Id) : 1))
            Use(*loadout);
        // Read again after the switch, so only numbers that really changed are remembered; 0 marks
        // the rest, which Use skips. Awaken going from 1 to 3 while skill stays at 2 leaves 1 and
        // 0.
        const Loadout now = InUse();
        for (const auto kind : kinds) replaced.*kind = now.*kind == before.*kind ? 0 : before.*kind;
    }
}

void ContentPresets::Use(const Loadout& wanted) {
    const Loadout now = InUse();
    const auto isNew = [&](int Loadout::*kind) { return wanted.*kind >= 1 && wanted.*kind != now.*kind; };
    if (isNew(&Loadout::Preset_Awaken))
        InGameBuffManager::Instance()->ChangeStatAwakenBuff(wanted.Preset_Awaken, false);
    if (isNew(&Loadout::Preset_Skill))
        InGameSkillManager::Instance()->ChangePresetNum(wanted.Preset_Skill, false, false);
    if (isNew(&Loadout::Preset_Acc)) ChangeAccPresetNum(wanted.Preset_Acc);
    if (isNew(&Loadout::Preset_Partner))
        InGamePartnerManager::Instance()->ChangePresetNum(wanted.Preset_Partner);
}

}  // namespace lamp
