#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "engine/ui/Pointer.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A dark screen for while nobody looks. The battle goes on unseen and unheard; what it brings is listed here.
// Held for two seconds anywhere, the screen brightens again.
class CUIInGamePowerSaveModePopup : public FollowingScreen<CBasicPopup>, public PointerListener {
 public:
    Ref<Text> worldNameText, timeText;
    std::vector<Ref<UIRewardCard>> rewardCardList;
    Ref<Image> darkness;
    Ref<Image> closeImage, openImage;  // the lamp: dark, and its light as it rises
    Ref<UiFigure> SG;
    int64_t curTimestamp = 0;
    float curTouchTime = 0, touchTimeLength = 2;
    bool isTouched = false;
    std::vector<CDropItemData> rewardItemDatas;

    void Created() override;
    void Setup() override;
    void HandleAddItem(const CItemDataBase* item, double count);

    void PointerDown(const PointerEvent&) override;
    void PointerUp(const PointerEvent&) override;
    void Frame() override;
    void LateFrame() override;

 private:
    void ShowStageAndTime();
    void ShowGauge(float part);
    void PlayOnce(const char* clip);
    bool IsStill() const;
    Routine Hide();
    Routine Wake();
    bool isListOld = false;
};

}  // namespace lamp
