/*
 * Declares the coupon popup, whose private steps follow a confirmed code in order: HandleAnswer
 * reads the backend's answer, and Grant follows only if it held at least one known reward.
 */
#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "services/BackendClient.h"

namespace lamp {

// Turns a code into things.
class CUIInGameCouponPopup : public CBasicPopup {
 public:
    Ref<TextEntry> inputField;
    Ref<Button> confirmButton;

    void OnClickConfirmButton();

    void Created() override;
    void Setup() override;

 private:
    void HandleAnswer(const std::string& code, const BackendAnswer& answer);
    void Grant(const std::string& code, const std::vector<CDropItemData>& items,
               const std::vector<CDropSkillData>& skills);
};

}  // namespace lamp
