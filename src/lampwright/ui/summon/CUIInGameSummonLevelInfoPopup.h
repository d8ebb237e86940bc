#pragma once
#include <vector>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// One thing that a summon can give, and its chance.
class UIInGameSummonRateCard : public Component {
 public:
    Ref<UIInGameIconCard> iconCard;
    Ref<Text> percentText;
    CRewardDataBase thing;
    float percent = 0;

    void Setup(const CRewardDataBase& reward, float rate);
};

// One grade of a summon with its chance. It unfolds to everything that the grade can give.
class UIInGameSummonRateListPanel : public Component {
 public:
    static constexpr float foldedHeight = 80, openHeight = 260;

    Ref<Button> showButton;
    Ref<Image> showButtonArrowImage, gradeImage;
    Ref<Text> percentText;
    Ref<Rect> listPanel;
    std::vector<Ref<UIInGameSummonRateCard>> arrinGameSummonRateCards;
    bool isListPanelShown = false;

    void Setup(const CSummonData& summonData, GradeType grade, float rate);
    void OnClickShowButton() { Unfold(!isListPanelShown); }

    void Created() override;

 private:
    void Unfold(bool isOpen);
};

// A level of one kind of summon, from which the arrows lead to its neighbours: its reward and its chances.
class CUIInGameSummonLevelInfoPopup_PartnerPanel : public CUIPanelBase {
 public:
    Ref<Rect> titlePanel, listPanel;
    Ref<Text> titleText;
    Ref<Button> leftButton, rightButton;
    std::vector<Ref<UIRewardCard>> rewardCards;
    std::vector<Ref<UIInGameSummonRateListPanel>> uiInGameSummonRateListPanels;
    const CSummonData* summonData = nullptr;

    void Setup(const CSummonData* summon);
    void OnClickLeftButton() { Step(-1); }
    void OnClickRightButton() { Step(1); }
    void OnClickReceiveRewardButton(int card);

    void Created() override;
    void Setup() override { Setup(summonData); }

 private:
    void Step(int by);
    void SetupTitle();
    void SetupRates();
};

class CUIInGameSummonLevelInfoPopup : public CBasicPopup {
 public:
    Ref<CUIInGameSummonLevelInfoPopup_PartnerPanel> partnerPanel;

    using CBasicPopup::Setup;
    void Setup(const CSummonData* summon);
};

}  // namespace lamp
