#pragma once
#include <span>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

// The companions, in the battle scene. So far they only join.
class InGamePartnerManager : public Component {
 public:
    static Ref<InGamePartnerManager> Instance() { return instance; }

    void AddPartners(std::span<const CRewardDataBase> rewards);  // passes over the rest

    void Created() override { instance = this; }

 private:
    inline static Ref<InGamePartnerManager> instance;
};

}  // namespace lamp
