#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// The three consents of a new player, with the documents behind two of them.
class CUIPrivacyServicePopup : public CBasicPopup {
 public:
    Ref<Button> ServiceCheckButton, ServiceMoveButton;
    Ref<Image> ServiceCheckImage;
    Ref<Button> PrivacyCheckButton, PrivacyMoveButton;
    Ref<Image> PrivacyCheckImage;
    Ref<Button> PushButton;
    Ref<Image> PushCheckImage;
    Ref<Button> AllCheckButton;
    Ref<Image> AllCheckImage;
    Ref<Button> ConfirmButton;
    Ref<Image> ConfirmActiveImage;
    Action<> OnConfirm;
    bool isServiceChecked = true, isPolicyChecked = true, isPushChecked = true;

    void OnClickServiceMoveButton();
    void OnClickPrivacyMoveButton();
    void OnClickServiceCheckButton();
    void OnClickPrivacyCheckButton();
    void OnClickPushButton();
    void OnClickAllCheckButton();
    void OnClickConfirmButton();
    void OnClickCloseButton() override { OnClickConfirmButton(); }
    void OnClickBackButton() override;  // a consent is given by a tap

    void Created() override;
    void Setup() override;

 private:
    void OpenPage(const char* name);
};

}  // namespace lamp
