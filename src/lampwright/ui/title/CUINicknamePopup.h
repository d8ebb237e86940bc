#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "services/BackendClient.h"

namespace lamp {

// Chooses a nickname: the first one, which cannot be put off, or another for a price.
class CUINicknamePopup : public CBasicPopup {
 public:
    Ref<Text> titleText;
    Ref<TextEntry> inputField;
    Ref<Button> createButton;
    Ref<UIInGameItemButton> changeButton;
    Action<> callback;  // each time the popup closes
    std::string nickname;
    bool canClose = true;
    const CItemDataBase* changeItemData = nullptr;
    double cost = 1000;

    void Setup(bool isCreateNickname, Action<> callback);
    void SetActiveCloseButton(bool active);
    void OnClickCloseButton() override;
    void OnClickCreateButton();
    void OnClickChangeButton();

    using CBasicPopup::Setup;
    void Created() override;
    void ClosePopup() override;

 private:
    bool CheckNickname();
    void Send(bool isPaid);
    void TakeNickname(const std::string& sent, bool isPaid);
    void TellWhyNot(const BackendAnswer& answer);
    void FilterInput(std::string text);
    void HandleEnter();
    int timesSetUp = 0;
};

}  // namespace lamp
