/*
 * Registers samples of the walk popup and the preset popup. They first give the player what the
 * popup shows, such as shoes, skills and partners, and then drive it through its own handlers.
 */
#include "engine/MainLoop.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/growth/CUIInGamePresetPopup.h"
#include "lampwright/ui/growth/CUIInGameTakeWalkPopup.h"

namespace lamp {

SAMPLE(UIInGameTakeWalkPopup, [](Ref<CUIInGameTakeWalkPopup> popup) {
    Items().AddItem(DataId::Shoes, 3);
    popup->Setup();
})
static void WalkHome(const Ref<CUIInGameTakeWalkPopup>& popup) {
    Items().AddItem(DataId::Shoes, 3);
    popup->Setup();
    // The shoes are added before the walk starts, and time is then moved on by hand so that
    // callers find the walk finished.
    popup->OnClickTakeWalkButton();
    mainLoop.Advance(2);  // the reels stand
}

SAMPLE(UIInGameTakeWalkPopup.Walked, [](Ref<CUIInGameTakeWalkPopup> popup) { WalkHome(popup); })
SAMPLE(UIInGameTakeWalkPopup.Blessed, [](Ref<CUIInGameTakeWalkPopup> popup) {
    WalkHome(popup);
    popup->OnClickApplyButton();
})

SAMPLE(UIInGamePresetPopup,
       [](Ref<CUIInGamePresetPopup> popup) { popup->Setup(Charts().GetWorldData(1001)); })
SAMPLE(UIInGamePresetPopup.Full, [](Ref<CUIInGamePresetPopup> popup) {
    for (int slot = 1; slot <= 5; ++slot) {
        const CSkillData* skill = Charts().GetSkillData(20000 + slot, 0);
        // Each skill is summoned before it is equipped; the ids run from 20001 to 20005, one for
        // each slot.
        InGameSkillManager::Instance()->SummonSkill(skill, 1, true);
        InGameSkillManager::Instance()->EquipSkill(1, slot, skill, true);
    }
    for (int slot = 1; slot <= 3; ++slot) {
        // Takes the partners at places 5, 10 and 15, so the list needs at least 16 entries.
        const CPartnerData* partner = PartnerDataList()[slot * 5];
        InGamePartnerManager::Instance()->AddPartner(partner, 1);
        InGamePartnerManager::Instance()->EquipPartner(1, slot, partner);
    }
    while (UserStatEnhanceData()->StatPoint2Level < 7) UserStatEnhanceData()->AddStatPoint2LevelCount(1e9);
    // Setup comes last, when everything to be shown is in place.
    popup->Setup(Charts().GetWorldData(1001));
})

}  // namespace lamp
