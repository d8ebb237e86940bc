#pragma once
#include <vector>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"
#include "lampwright/ui/framework/UIInGameSummonButton.h"
#include "lampwright/ui/summon/UISummonRewardCard.h"

namespace lamp {

struct CSummonData;

// Shows what a summon has brought, card by card, then how far the summon level has come. It never summons
// itself: its buttons, and the switch that goes on by itself, ask the screen that has opened it.
class CUIInGameSummonResultPopup : public FollowingScreen<CBasicPopup> {
 public:
    static constexpr const char *skipSetting = "bIsSkip", *continuousSetting = "bIsContinuosSummon";

    Ref<Rect> contentRect, itemListPanelContentRect;
    Ref<UISummonRewardCard> prefObj;
    Ref<UIInGameGoodsPanel> goodsPanel;
    Ref<Button> confirmButton;
    std::vector<Ref<UIInGameSummonButton>> arrUIInGameSummonButtons;
    Ref<Toggle> skipButton, continuousButton;
    Ref<Rect> summonLevelPanel;
    Ref<Text> summonLevelText, summonLevelGaugeText;
    Ref<Image> summonLevelGaugeImage;

    std::vector<Ref<UISummonRewardCard>> summonRewardItemCardList;
    const CSummonData* summonData = nullptr;  // the level before the summon
    CSummonRewardData summonRewardData;
    const CGoodsData* goodsData = nullptr;
    bool isShowingResult = false;
    bool bIsSkip = false, isContinuousSummon = false;
    int summonItemPerCount = 1, maxCardCount = 1, shownSummonCount = 0;
    double startExp = 0;
    Seconds delay{0.015f};

    Event<> OnResultComplete;                              // the last card is shown
    Event<Ref<UIInGameSummonButton>> OnSummonButtonClick;  // once more, please

    void ShowResult(const CSummonData* summon, double exp, const CGoodsData* goods,
                    const CSummonRewardData& reward, int totalSummonCount);
    void OnClickUIGameSummonButton(int position);
    void OnClickConfirmButton();
    void OnClickSkipButton(bool isOn);
    void OnClickContinuousButton(bool isOn);
    void CompleteShowing() { summonItemPerCount = std::max(maxCardCount, 2); }

    void Created() override;
    void Release() override;
    void ShowPopup() override;
    void ClosePopup() override;
    void OnClickTouchPanel() override;
    void OnClickBackButton() override;

 private:
    bool IsAtRest() const { return isOpened() && !isAnimating(); }
    bool IsHurried() const { return summonItemPerCount > 1; }
    void HandleOnAddItem(const CItemDataBase* item, double count);
    void LayOut();
    void SetupButtons();
    void SetGaugePanel(int level, double cur, double max);
    void StopContinuous();
    void SummonAgain();
    void CloseCards();
    Routine Reveal();
    Routine TurnCards();
    Routine FillGauge();
};

}  // namespace lamp
