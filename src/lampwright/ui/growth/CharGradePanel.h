#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

struct CCharGradeData;

// A grade of the hero: what it gives, what the next step asks for, and what that brings.
class UIInGameCharGradeCard : public Component {
 public:
    Ref<Image> frameImage;
    Ref<UiFigure> heroFigure, SG;
    Ref<Text> nameText, levelText, rewardTitleText, lockInfoText;
    std::vector<Ref<UIInGameStatChangeCard>> haveStatCards;
    Ref<Rect> rewardListPanel, iconCardListPanel, awakenPanel, lockPanel;
    std::vector<Ref<UIRewardCard>> rewardCards;
    std::vector<Ref<Image>> awakenImages, needItemLockPanel;
    std::vector<Ref<UIInGameIconCard>> iconCards;  // the weapon and the armour that it asks for
    Ref<Button> awakenButton, advanceButton;       // of a grade that is held, and of one that is not

    const CCharGradeData *curCharGradeData = nullptr,
                         *nextCharGradeData = nullptr;  // the step reached, and the next
    int curGradeLevel = -1;
    bool canAdvance = false;

    void Setup(const CCharGradeData& row);
    std::vector<CDropItemData> RewardItems() const;  // of the next step

 private:
    void ShowConditions();
    void ShowStats();
    void ShowRewards();
    void ShowButtons();
};

// The hero's grades. Steps cost nothing: who meets their conditions takes them.
class CUIInGameCharacterPopup_CharGradePanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameCharGradeCard>> uiInGameCharGradeCard;

    void Setup() override;
    void OnClickButton(int card);

 private:
    void Take(const CCharGradeData& step, const std::vector<CDropItemData>& rewards);
};

}  // namespace lamp
