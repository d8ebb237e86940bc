#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "engine/ui/Layout.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// Shows what the player has just been given: one card after the other, while the fanfare plays. A tap ends
// the fanfare, the next one shows all the rest, the last one closes.
//
//     Open<CUIRewardPopup>()->ShowRewards(granted);
class CUIRewardPopup : public CBasicPopup {
 public:
    Ref<Text> titleText;
    Ref<UiFigure> sg;
    Ref<Rect> itemListPanel;
    Ref<ScrollView> itemListPanelScrollRect;
    Ref<Image> itemListPanelViewportImage;
    Ref<Rect> itemListPanelContent;
    Ref<Row> itemListPanelContentHLG;
    Ref<UIRewardCard> prefObj;
    Ref<Rect> noticePanel;
    std::vector<Ref<UIRewardCard>> uiRewardCardList;
    Seconds delay{0.05f};
    int curShowCardIdx = 0, showCardPerCount = 1;
    bool isShowingPopup = false, isShowingItems = false, isScrollable = false;

    // Nothing happens without items, or without skills; the other two may be empty and then show just the
    // end.
    void ShowRewardItems(const std::vector<CDropItemData>& dropItemDatas);
    void ShowRewardSkills(const std::vector<CDropSkillData>& dropSkillDatas);
    void ShowRewards(const std::vector<CDropItemData>& dropItemDatas,
                     const std::vector<CDropSkillData>& dropSkillDatas);
    void ShowRewards(const std::vector<CRewardDataBase>& rewardDatas);

    void OnClickTouchPanel() override;
    void Created() override;
    void Release() override;
    void ClosePopup() override;
    void OnClickBackButton() override;

 private:
    void LayOut(int count);
    Routine Reveal(std::vector<CRewardDataBase> rewards);
    void EndFanfare();
    void HandleComplete(const FigureEntry& entry);
    void TakeCard(const Ref<UIRewardCard>& card);
    void HideCards();
};

}  // namespace lamp
