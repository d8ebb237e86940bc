#pragma once
#include <memory>
#include <span>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

struct CUserPartnerDetailData;

// A partner, and the player's entry for it: none while he doesn't own it.
struct CInGamePartnerData {
    const CPartnerData* PartnerData = nullptr;
    std::shared_ptr<CUserPartnerDetailData> UserPartnerDetailData;
};

// The companions, in the battle scene. So far they only join.
class InGamePartnerManager : public Component {
 public:
    static Ref<InGamePartnerManager> Instance() { return instance; }

    int CurPresetNum = 1;
    Event<int, const CPartnerData*> OnEquipPartner;  // the slot
    Event<int> OnUnEquipPartner;
    Event<std::shared_ptr<CInGamePartnerData>, int> OnEnhancePartner;
    Event<> OnChangePreset;  // others come along now

    std::shared_ptr<CInGamePartnerData> GetHaveInGamePartnerData(const CPartnerData* partner) const;
    void AddPartners(std::span<const CRewardDataBase> rewards);  // passes over the rest

    void Created() override { instance = this; }

 private:
    inline static Ref<InGamePartnerManager> instance;
};

}  // namespace lamp
