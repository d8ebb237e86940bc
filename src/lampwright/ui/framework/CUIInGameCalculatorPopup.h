#pragma once
#include "lampwright/ui/framework/CountPopup.h"

namespace lamp {

// Asks how many times to repeat something that costs an item each time, and shows what one time yields. The
// confirm action reads curCount and resultRewardItemDatas, pays and grants.
class CUIInGameCalculatorPopup : public CountPopup {
 public:
    Ref<Text> titleText;
    Ref<Button> confirmButton;
    Ref<Text> confirmButtonText;
    const CItemDataBase* materialItemData = nullptr;
    std::vector<CDropItemData> originalRewardItemDatas, resultRewardItemDatas;  // of one time, and of all
    Action<> OnConfirm;

    // As often as the player can pay, and at most createMaxCount times.
    Ref<CUIInGameCalculatorPopup> Setup(const std::string& title, const std::string& confirm,
                                        const CItemDataBase* material,
                                        const std::vector<CDropItemData>& rewardItemDatas);
    Ref<CUIInGameCalculatorPopup> Setup(const std::string& title, const std::string& confirm,
                                        const CItemDataBase* material,
                                        const std::vector<CDropItemData>& rewardItemDatas,
                                        double createMaxCount);
    Ref<CUIInGameCalculatorPopup> SetTitleText(const std::string& msg);
    Ref<CUIInGameCalculatorPopup> SetConfirmButtonText(const std::string& msg);

    void OnClickConfirmButton();

    using CBasicPopup::Setup;
    void Created() override;
    void Release() override;

 private:
    void Prepare(const std::string& title, const std::string& confirm, const CItemDataBase* material,
                 const std::vector<CDropItemData>& rewards, double highest);
    void ShowCount(double count) override;
};

}  // namespace lamp
