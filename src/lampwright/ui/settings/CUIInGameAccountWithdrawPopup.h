#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// Deletes the account for good, once the player has ticked that he knows what that means.
class CUIInGameAccountWithdrawPopup : public CBasicPopup {
 public:
    Ref<Toggle> toggle;
    Ref<Button> confirmButton;

    void OnChangeToggle(bool on);
    void OnClickConfirmButton();

    void Created() override;
    void Setup() override;
};

}  // namespace lamp
