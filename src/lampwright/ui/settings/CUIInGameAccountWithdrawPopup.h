#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// Deletes the account for good, once the player has ticked that he knows what that means.
class CUIInGameAccountWithdrawPopup : public CBasicPopup {
 public:
    Ref<Button> touchPanel, closeButton;
    Ref<Image> bgImage;
    Ref<Toggle> toggle;
    Ref<Button> confirmButton;

    void OnChangeToggle(bool on);
    void OnClickConfirmButton();
    void OnClickCloseButton();

    void Init() override;
    void Setup() override;
    void OnClickBackButton() override { OnClickCloseButton(); }
};

}  // namespace lamp
