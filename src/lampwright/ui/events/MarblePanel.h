#pragma once
#include <vector>

#include "lampwright/features/events/EventMarble.h"
#include "lampwright/ui/events/WalkedBoard.h"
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

// The marble board of the special event. The hero is the piece. What a run of throws has brought is shown at
// its end.
class CUIInGameSpecialEventPopup_MarblePanel : public WalkedBoard {
 public:
    std::vector<Ref<UIInGameMarbleTile>> tiles;
    Ref<Text> completedCountText;
    std::vector<Ref<UIInGameMarbleCompletedRewardCard>> marbleCompletedRewardCardList;
    Ref<Toggle> autoButton;
    Ref<Button> infoButton;
    Ref<UIInGameItemButton> diceButton;
    Ref<Rect> diceEffectPanel;
    std::vector<Ref<UiFigure>> diceFigures;
    Ref<UiFigure> doubleEffect;

    CUIInGameSpecialEventPopup_MarblePanel() { moveSpeed = 414; }  // three tiles a second
    void Created() override;
    void Setup() override;
    void Refresh() override;  // not while the piece walks
    void ClosePanel() override;
    bool MayLeave();  // not while the piece walks; says so, and lets no further throw follow by itself
    void OnClickDiceButton();
    void OnClickInfoButton();
    void OnClickMarbleCompletedRewardCard(int card);

 private:
    using Tiles = std::vector<const CMarbleData*>;
    void SetupBoardPanel(const Tiles& rows);
    void SetupBottomPanel();
    Vector2 PlaceOf(int tile) const override;
    Vector2 ViewOf(Vector2) const override { return {}; }  // all of it is in view
    using WalkedBoard::MoveRoutine;
    Routine MoveRoutine();  // one throw after another
    Routine RollDice(EventMarble::Throw thrown);
    Routine Dash();

    bool isDoubleChance = false;  // the next throw is free
    std::vector<CRewardDataBase> tileMoveRewards;
};

}  // namespace lamp
