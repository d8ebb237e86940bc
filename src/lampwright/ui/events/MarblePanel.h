#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/features/events/EventMarble.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A tile of the ring with its gift, which bobs until it is taken.
class UIInGameMarbleTile : public Component {
 public:
    Ref<Image> tileImage, iconImage, flagImage;
    Ref<Rect> giftPanel;
    Ref<Text> countText;

    void Setup(const CMarbleData& tile);
    void HideReward() { giftPanel->Object().SetActive(false); }

 private:
    bool bobs = false;
};

// A gift for so many laps.
class UIInGameMarbleCompletedRewardCard : public Component {
 public:
    Ref<UIRewardCard> rewardCard;
    Ref<Rect> lockPanel;
    Ref<Text> progressText;

    const Ref<lamp::Button>& Button() const { return rewardCard->Button(); }
    void Setup(const CMarbleData& lapReward);
};

// The marble board of the special event. The hero is the piece, and the board moves so that he stays in
// view. What a run of throws has brought is shown at its end.
class CUIInGameSpecialEventPopup_MarblePanel : public CUIPanelBase {
 public:
    Ref<Rect> viewPanel, gamePanel;
    std::vector<Ref<UIInGameMarbleTile>> tiles;
    Ref<UiFigure> sg;
    Ref<Text> completedCountText;
    std::vector<Ref<UIInGameMarbleCompletedRewardCard>> marbleCompletedRewardCardList;
    Ref<Toggle> autoButton;
    Ref<UIInGameItemButton> diceButton;
    Ref<Rect> diceEffectPanel;
    std::vector<Ref<UiFigure>> diceFigures;
    Ref<UiFigure> doubleEffect;

    bool IsMovingCharacter() const { return walk.IsRunning(); }
    void Init() override;
    void Setup() override;
    void ClosePanel() override;
    void OnClickDiceButton();
    void OnClickMarbleCompletedRewardCard(int card);

 private:
    using Tiles = std::vector<const CMarbleData*>;
    void SetupBoardPanel(const Tiles& rows);
    void SetupBottomPanel();
    Vector2 PlaceOf(int tile) const;
    float MovePiece(int tile, float seconds);
    void FaceNext();
    Routine CoMove();
    Routine RollDice(EventMarble::Throw thrown);
    Routine Walk(int steps);
    Routine Dash();

    RoutineHandle walk;
    int curTileIdx = 0;
    bool isDoubleChance = false;  // the next throw is free
    std::vector<CRewardDataBase> tileMoveRewards;
};

}  // namespace lamp
