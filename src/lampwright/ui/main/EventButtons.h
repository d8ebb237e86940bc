#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/UIRedDot.h"
#include "lampwright/ui/main/EventButton.h"

namespace lamp {

struct CEventData;
struct CInGameSuddenShopItemData;

// Hours of the day with a blessing on gold and experience; young accounts of some servers have it always.
class UIInGameHotTimeButton : public EventButton {
 public:
    Ref<UiFigure> SG;
    Ref<Text> timeText;
    int64_t startTimestamp = 0, endTimestamp = 0;  // of the present or the next hours
    bool bIsActiveBuff = false, bInfiniteHotTimeBuff = false;

    void Setup() override;
    void SetActiveContent(bool bActive) override;  // it never goes: it sleeps
    void OnClickButton() override;
    void HandleAddLevel();

 protected:
    void FollowSources() override;
    void CheckTime() override;
};

// Packages that are on offer for a while; the one that runs out first counts down.
class UIInGameSuddenPackageButton : public EventButton {
 public:
    Ref<Text> countText, timeText;

    void Setup() override { HandleChangeSuddenShopItem(); }
    void OnClickButton() override;
    void HandleChangeSuddenShopItem();

 protected:
    void FollowSources() override;
    void CheckTime() override;
};

// The special event, from its first to its last day.
class UIInGameSpecialEventButton : public EventButton {
 public:
    Ref<UiFigure> skeleton;
    Ref<Text> eventNameLocalizeText;
    Ref<UIRedDot> uiRedDot;

    void Setup() override;
    void OnClickButton() override;
    void HandleChangeCanReceiveReward();

 protected:
    void FollowSources() override;
    void CheckTime() override;
};

// The ranking of newcomers, for the first two weeks of an account. It opens with the quest that opens the
// rankings.
class UIInGameNewbieRankButton : public EventButton {
 public:
    Ref<Rect> lockPanel;
    int64_t endTimestamp = 0;

    void Setup() override;
    void OnClickButton() override;

 protected:
    void FollowSources() override;
    void CheckTime() override;
};

}  // namespace lamp
