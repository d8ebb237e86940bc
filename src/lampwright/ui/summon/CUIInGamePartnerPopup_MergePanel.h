#pragma once
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/summon/PartnerCards.h"

namespace lamp {

struct CGotchaItemData;

// Copies of companions become eggs: five of one grade for each.
class CUIInGamePartnerPopup_MergePanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGamePartnerMergeCard>> partnerCardList, materialItemList;
    std::vector<Ref<UIRewardCard>> resultItemList;
    Ref<Button> resetButton, mergeButton, registButton, infoButton;
    Ref<Text> hintText;  // while nothing is chosen

    void Created() override;
    void Setup() override;
    void OnClickMergeButton();
    void OnClickRegisterButton();
    void OnClickInfoButton();
    void HandleOnClickBulkRegister(int gradeType);  // all copies of a grade; 6: of every grade

 private:
    struct Copies {
        InGamePartnerDataPtr partner;
        double left = 0, taken = 0;
    };
    void Move(int place, double count);  // into the selection; below 0: back
    void TakeBack(const UIInGamePartnerMergeCard& card, int place);
    void Show();
    std::vector<CDropItemData> Results() const;
    std::vector<Copies> copies;  // of all companions that can be merged
};

// Chooses whole grades.
class CUIInGamePartnerRegistPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameMenuButton>> registButtons;  // D to S, and all
    Ref<Button> confirmButton;
    Action<int> OnRegister;

    void Created() override;
    void Setup() override;
    void OnClickRegisterButtons(int idx);
};

// What the egg of a grade can hold.
class UIInGamePartnerMergeInfoCard : public Component {
 public:
    Ref<Image> targetGradeImage;
    std::vector<Ref<Image>> gradeImages;
    std::vector<Ref<Text>> percentTexts;

    void Setup(const CGotchaItemData& egg, int gradeType);
};

class CUIInGamePartnerMergeInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGamePartnerMergeInfoCard>> inGamePartnerMergeInfoCards;
    void Setup() override;
};

}  // namespace lamp
