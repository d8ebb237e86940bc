#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/UIRedDot.h"
#include "lampwright/ui/main/EventButton.h"

namespace lamp {

class EventWithMissions;
struct CInGameSuddenShopItemData;

// Hours of the day with a blessing on gold and experience; young accounts of some servers have it always.
class UIInGameHotTimeButton : public EventButton {
 public:
    Ref<UiFigure> SG;
    Ref<Text> timeText;

    void Setup() override;
    void SetActiveContent(bool isActive) override;  // it never goes: it sleeps
    void OnClickButton() override;
    void HandleAddLevel();
    void Created() override;

 protected:
    void CheckTime() override;
};

// Packages that are on offer for a while; the one that runs out first counts down.
class UIInGameSuddenPackageButton : public EventButton {
 public:
    Ref<Text> countText, timeText;

    void Setup() override { HandleChangeSuddenShopItem(); }
    void OnClickButton() override;
    void HandleChangeSuddenShopItem();
    void Created() override;

 protected:
    void CheckTime() override;
};

// An event with a screen of its own, from its first to its last day.
class EventScreenButton : public EventButton {
 public:
    Ref<Text> eventNameLocalizeText;
    Ref<UIRedDot> uiRedDot;

    void Setup() override;
    void OnClickButton() override;
    void HandleChangeCanReceiveReward();
    void Created() override;

 protected:
    explicit EventScreenButton(const char* popup) : popup(popup) {}
    virtual Ref<EventWithMissions> Owner() const = 0;
    void CheckTime() override;

 private:
    const char* popup;
};

class UIInGameSpecialEventButton : public EventScreenButton {
 public:
    Ref<UiFigure> skeleton;

    UIInGameSpecialEventButton() : EventScreenButton("UIInGameSpecialEventPopup") {}
    void Setup() override;

 protected:
    Ref<EventWithMissions> Owner() const override;
};

class UIInGameAnniversaryEventButton : public EventScreenButton {
 public:
    UIInGameAnniversaryEventButton() : EventScreenButton("UIInGameAnniversaryEventPopup") {}

 protected:
    Ref<EventWithMissions> Owner() const override;
};

// The ranking of newcomers, for the first two weeks of an account. It opens with the quest that opens the
// rankings.
class UIInGameNewbieRankButton : public EventButton {
 public:
    Ref<Rect> lockPanel;
    int64_t endTimestamp = 0;

    void Created() override;
    void Setup() override;
    void OnClickButton() override;

 protected:
    void CheckTime() override;
};

}  // namespace lamp
