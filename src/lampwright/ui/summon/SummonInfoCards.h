#pragma once
#include <vector>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/items/SummonDraws.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// Cards that tell of summons one thing at a time, and a tab of them. No screen holds them yet.

// A piece of equipment with its tier and chance.
class UIInGameSummonProbabiltyCard : public Component {
 public:
    Ref<Image> bgImage, frameImage;
    Ref<Text> infoText;

    void Setup(const CEquipItemData& equipItemData, const CProbabilityItem& probabilityItem);
};

// A grade.
class UIInGameSummonInfoCard : public Component {
 public:
    Ref<Text> titleText;

    void Setup(GradeType gradeType);
};

// The chance of one tier of equipment, or of one element of skills.
class UIInGameSummonTierRateCard : public Component {
 public:
    Ref<Text> tierText, percentText;

    void Setup(const CSummonRateData& summonRateData, int idx);
};

// The reward of a summon level, and whether it is taken or can be.
class UIInGameSummonLevelRewardCard : public Component {
 public:
    Ref<Text> levelText;
    Ref<UIRewardItemCard> uiRewardItemCard;
    bool hasReceivedReward = false, canReceiveReward = false;

    void Setup(const CSummonData& summonData);
};

// A card for each grade, level by level.
class CUIInGameSummonPopup_SummonInfoPanel : public CUIPanelBase {
 public:
    Ref<Text> titleText;
    Ref<Button> leftButton, rightButton;
    std::vector<Ref<UIInGameSummonInfoCard>> uiInGameSummonInfoCardList;
    const CSummonData* summonData = nullptr;

    void OnClickLeftButton() { Step(-1); }
    void OnClickRightButton() { Step(1); }

    void Created() override;
    using CUIPanelBase::Setup;
    void Setup(const CSummonData* summon);

 private:
    void Step(int by);
};

}  // namespace lamp
