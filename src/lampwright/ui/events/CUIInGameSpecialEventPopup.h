#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/ui/events/EventMissionTab.h"
#include "lampwright/ui/events/MarblePanel.h"
#include "lampwright/ui/events/TwoTrackPanel.h"
#include "lampwright/ui/events/UIEventLock.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/store/ShopTab.h"

namespace lamp {

struct CEventChooData;

// The special event. Each time it comes back it has another name, another sky, and the other of its two
// boards.
class CUIInGameSpecialEventPopup : public FollowingScreen<CTabbedPopup> {
 public:
    std::vector<Ref<Image>> bgImages;  // with the bingo, and with the marbles
    Ref<Text> expirationText;
    Ref<UIEventLock> lockPanel;
    Ref<CUIInGameSpecialEventPopup_MarblePanel> marblePanel;

    void Created() override;
    void Setup() override;
    void OnClickMenuButtons(int idx) override;  // it stays where it is while the piece walks,
    void OnClickCloseButton() override;         // and open
    void HandleChangeCanReceiveReward() { SetupMenuButtons(); }

 protected:
    std::vector<int> GoodsOfTab() const override;
    bool HasRedDot(int tab) const override;
};

// A gift for having played so long today.
class UIInGameEventAccessCard : public Component {
 public:
    Ref<UIRewardItemCard> rewardCard;
    Ref<Text> timeText;

    const Ref<lamp::Button>& Button() const { return rewardCard->Button(); }
    void Setup(const CEventChooData& gift);
};

// The hero walks along the gifts as the time goes by.
class CUIInGameSpecialEventPopup_EventPanel : public FollowingScreen<CUIPanelBase> {
 public:
    Ref<Text> processText;
    Ref<Rect> figurePanel;
    Ref<UiFigure> SG;
    Ref<Image> gaugeImage;
    std::vector<Ref<UIInGameEventAccessCard>> uiInGameEventAccessCards;

    void Created() override;
    void Setup() override;
    void OnClickInGameEventAccessCards(int card);
    void HandleChangeAccessTime();
};

class CUIInGameSpecialEventPopup_AttendancePanel : public TwoTrackPanel {
 protected:
    std::vector<TwoTrackStep> Steps() const override;
    const CShopItemData* Pass() const override;
    Rewards Receive(std::initializer_list<PassTrack> tracks) override;
    bool OpenNext() override;
};

class CUIInGameSpecialEventPopup_MissionPanel : public EventMissionTab {
 protected:
    EventWithMissions& OfEvent() const override;
};

// What the event's own goods buy.
class CUIInGameSpecialEventPopup_ShopPanel : public ShopTab {
 protected:
    Rows RowsOnSale() const override;
};

// Packages of the day, of the week, and those that come once.
class CUIInGameSpecialEventPopup_PackagePanel : public ShopTab {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    int menuIdx = 0;

    void Created() override;
    void Setup() override;
    void OnClickMenuButtons(int idx);

 protected:
    Rows RowsOnSale() const override;
    Amount HowMany() const override { return Amount::One; }
};

}  // namespace lamp
