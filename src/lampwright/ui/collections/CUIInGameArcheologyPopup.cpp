/*
 * Shows how long the dig has run since the last receipt and which boxes wait, one slot for each
 * grade. Setup lets InGameRelicManager add what is due and then draws everything; LateFrame
 * repeats this at each new minute and moves the gauge in between. Receiving takes the boxes from
 * the manager, draws the popup anew and opens the reward list. The boxes belong to the manager,
 * and only the minutes and the current clip are kept here.
 */
#include "lampwright/ui/collections/CUIInGameArcheologyPopup.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/features/collections/InGameRelicManager.h"
#include "lampwright/ui/equipment/CUIInGameGogoRateInfoPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(CUIInGameArcheologyPopup, CBasicPopup, infoButton, receiveButton, sg, countText, gaugeImage,
         rewardItemButtonIconImages, rewardItemCountTexts)

static int64_t SecondsDug() {
    return ServerClock().GetCurrentTimeStamp() - UserGogoData()->ReceiveTimestamp;
}

void CUIInGameArcheologyPopup::Created() {
    infoButton->onClick.Add(this, &CUIInGameArcheologyPopup::OnClickInfoButton);
    receiveButton->onClick.Add(this, &CUIInGameArcheologyPopup::OnClickReceiveButton);
    CBasicPopup::Created();
}

void CUIInGameArcheologyPopup::Setup() {
    InGameRelicManager::Instance()->CheckAndAddReceiveItems(true);
    // The setting is in hours: 10 gives 600 minutes.
    maxMinutes = Tunables().Gogo_MaxTime * 60;
    ShowTime();
}

void CUIInGameArcheologyPopup::ShowTime() {
    // Time beyond the limit is cut off, so a full dig stays at the maximum.
    curMinutes = std::min(SecondsDug() / 60, maxMinutes);
    countText->text = Format("{0}/{1}", curMinutes, maxMinutes);
    const float part = static_cast<float>(curMinutes) / static_cast<float>(maxMinutes);
    // 150 of 600 minutes is 0.25 and plays "30per_state"; 360 is 0.6 and already plays
    // "60per_state".
    const char* clip = part < 0.2f   ? "0per_state"
                       : part < 0.6f ? "30per_state"
                       : part < 1    ? "60per_state"
                                     : "Full_state";
    // Played only when the clip changes, so that the redraw at each minute does not start it over.
    if (std::exchange(animName, clip) != clip) sg->Play(clip, true);
    SetupRewardPanel();
}

void CUIInGameArcheologyPopup::SetupRewardPanel() {
    constexpr Colour white{1, 1, 1}, dark{0.5f, 0.5f, 0.55f};
    const auto& boxes = InGameRelicManager::Instance()->CanReceiveItems;
    SetGrey(receiveButton, boxes.empty());
    for (size_t i = 0; i < rewardItemCountTexts.size(); ++i) {
        // Slot 0 shows grade 1, slot 1 grade 2, and so on; both lists of widgets must have the
        // same length and order.
        const auto box = std::ranges::find(boxes, static_cast<GradeType>(i + 1),
                                           [](const CDropItemData& each) { return each.ItemData->Grade; });
        const bool isThere = box != boxes.end();
        rewardItemCountTexts[i]->text = isThere ? CGameUtils::ToCurrencyString(box->Count) : "0";
        rewardItemButtonIconImages[i]->colour = isThere ? white : dark;
    }
}

// New boxes wait for the next write: the minute is drawn again if that never comes.
void CUIInGameArcheologyPopup::LateFrame() {
    const int64_t seconds = SecondsDug();
    // ShowTime updates curMinutes, so this holds once a minute, and no more when the dig is full.
    if (curMinutes < maxMinutes && seconds / 60 != curMinutes) {
        InGameRelicManager::Instance()->CheckAndAddReceiveItems(false);
        ShowTime();
    }
    // The gauge fills once a minute: 90 seconds give 30 / 60, half full.
    gaugeImage->fill = curMinutes >= maxMinutes ? 1 : static_cast<float>(seconds % 60) / 60;
}

void CUIInGameArcheologyPopup::OnClickReceiveButton() {
    const std::vector<CRewardDataBase> rewards = InGameRelicManager::Instance()->ReceiveGogoItemList();
    if (rewards.empty()) return AlertText("Msg_NothingDugUp");
    // The boxes have been taken, so the slots and the time are drawn again before the rewards
    // cover them.
    Setup();
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(rewards);
}

void CUIInGameArcheologyPopup::OnClickInfoButton() {
    Open<CUIInGameGogoRateInfoPopup>();
}

}  // namespace lamp
