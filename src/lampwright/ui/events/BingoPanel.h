#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// A cell: its cover, golden where the line runs, or the gift that was under it.
class UIInGameBingoCard : public Component {
 public:
    Ref<Image> coveredImage, rewardPanel, iconImage;
    Ref<Text> countText;

    void Setup(int cell);

 private:
    bool wasCovered = false;
};

// The bingo of the special event: a lantern is lit for each level.
class CUIInGameSpecialEventPopup_BingoPanel : public SavingPanel {
 public:
    std::vector<Ref<Image>> wordImages;
    std::vector<Ref<UIInGameBingoCard>> bingoCards;
    Ref<Text> missionText;
    std::vector<Ref<UIRewardCard>> rewardCards, remainRewardCards;  // of the line; still under covers
    Ref<UILabelButton> nextButton;
    Ref<Button> receiveButton;
    Ref<UIInGameItemButton> stampButton;

    CUIInGameSpecialEventPopup_BingoPanel() : SavingPanel("SaveInGameData_Bingo") {}
    void Created() override;
    void Setup() override;
    void OnClickStampButton();
    void OnClickReceiveButton();
    void OnClickNextButton();

 protected:
    void Save() override;

 private:
    void Changed(float saveAfter);
    void MoveOn();
    Routine ShowStamp(std::vector<CRewardDataBase> rewards);
    RoutineHandle showing;
};

}  // namespace lamp
