#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"
#include "lampwright/ui/events/EventMissionTab.h"
#include "lampwright/ui/events/TwoTrackPanel.h"
#include "lampwright/ui/events/UIEventLock.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/store/ShopTab.h"

namespace lamp {

// The anniversary event, a tab for each thing there is to do.
class CUIInGameAnniversaryEventPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<Image> eventBgPanel;  // behind the draw
    Ref<Text> expirationText;
    Ref<UIEventLock> lockPanel;

    // Closes it unless the event is on; by itself it stays open, and says why it is closed.
    static void CheckOpenedPopupAndShowAnniversaryEventPopup();

    void Created() override;
    void Setup() override;
    void HandleChangeCanReceiveReward() { SetupMenuButtons(); }

 protected:
    std::vector<int> GoodsOfTab() const override { return {DataId::Spring, DataId::Jewel}; }
    bool HasRedDot(int tab) const override;
};

// One ticket, one prize; when all are drawn, the board can be laid out again.
class CUIInGameAnniversaryEventPopup_EventPanel : public SavingPanel {
 public:
    std::vector<Ref<UIRewardItemCard>> anniversaryEventCards;
    Ref<Button> infoButton, resetButton;
    Ref<UIInGameItemButton> summonButton;

    CUIInGameAnniversaryEventPopup_EventPanel() : SavingPanel("SaveInGameData_SpringReward") {}
    void Created() override;
    void Setup() override;
    void OnClickInfoButton();
    void OnClickSummonButton();
    void OnClickResetButton();

 private:
    void Save() override;
};

// The gifts for each day. A tap on one that is due takes all that are.
class CUIInGameAnniversaryEventPopup_AttendancePanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameAttendanceCard>> attendanceCardList;
    Ref<Button> infoButton;

    void Created() override;
    void Setup() override;
    void OnClickInfoButton();
    void OnClickAttendanceCard(int card);
};

class CUIInGameAnniversaryEventPopup_MissionPanel : public EventMissionTab {
 protected:
    EventWithMissions& OfEvent() const override;
};

class CUIInGameAnniversaryEventPopup_PassPanel : public TwoTrackPanel {
 public:
    Ref<Text> progressText;  // how many days he has come

    void Setup() override;

 protected:
    std::vector<TwoTrackStep> Steps() const override;
    const CShopItemData* Pass() const override;
    Rewards Receive(std::initializer_list<PassTrack> tracks) override;
    bool OpenNext() override;
};

// A costume for everybody, on the hero's figure.
class CUIInGameAnniversaryEventPopup_CostumePanel : public CUIPanelBase {
 public:
    Ref<Text> costumeNameText;
    Ref<UiFigure> costumeFigure;
    Ref<Rect> receivedPanel;
    Ref<Button> receiveButton;

    void Created() override;
    void Setup() override;
    void OnClickReceiveButton();
};

class CUIInGameAnniversaryEventPopup_PackagePanel : public ShopTab {
 protected:
    Rows RowsOnSale() const override;
};

}  // namespace lamp
