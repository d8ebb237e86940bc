/*
 * Fills a store of boxes by elapsed time instead of a timer. Setup and the callers of
 * CheckAndAddReceiveItems compare the minutes since ReceiveTimestamp with the boxes already in
 * ReceiveItemList and draw the difference. ShowBoxes copies that list into CanReceiveItems, so the
 * record is the source and the member a view of it. Receiving the boxes clears the list and moves
 * the timestamp together; one without the other would spoil the count.
 */
#include "lampwright/features/collections/InGameRelicManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(InGameRelicManager, Component)

static CUserGogoData& Excavation() {
    return *UserGogoData();
}

static void BeginAnew() {
    Excavation().ReceiveTimestamp = ServerClock().GetCurrentTimeStamp();
    Records().AddSaveUserData(Excavation(), Excavation().GetReceiveTimestampParam());
}

void InGameRelicManager::Setup() {
    CUserProfileData& profile = *UserProfileData();
    if (profile.Level < Tunables().Gogo_Open_Level)
        profile.OnAddLevel.Add(this, &InGameRelicManager::HandleAddLevel);
    // A timestamp of 0 means that the excavation was never begun. It starts now, and while no
    // minute has passed the check below returns false, so the new start is saved here.
    const bool isFirst = Excavation().ReceiveTimestamp == 0;
    if (isFirst) BeginAnew();
    if (!CheckAndAddReceiveItems(true) && isFirst)
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void InGameRelicManager::HandleAddLevel() {
    CUserProfileData& profile = *UserProfileData();
    if (profile.Level < Tunables().Gogo_Open_Level) return;
    // Setup adds this handler only below the opening level, so once removed here it is not added
    // again.
    profile.OnAddLevel.Remove(this, &InGameRelicManager::HandleAddLevel);
    Setup();
}

bool InGameRelicManager::CheckAndAddReceiveItems(bool savesData) {
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    if (Excavation().ReceiveTimestamp > now) BeginAnew();  // a clock was ahead
    const int64_t minutes = (now - Excavation().ReceiveTimestamp) / 60;
    const int64_t most = Tunables().Gogo_MaxTime * 60;
    double waiting = 0;
    for (const auto& box : Excavation().ReceiveItemList) waiting += std::max(box->Count, 0.0);
    // Boxes drawn earlier are taken off, since the timestamp stays put until the boxes are
    // received. With a limit of 480 minutes, 130 minutes gone and 100 boxes waiting, 30 are due;
    // after 600 minutes it would be 380.
    const int due = ToInt(static_cast<double>(std::min(minutes, most)) - waiting);
    if (due >= 1 && DrawBoxes(due) && savesData)
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    ShowBoxes();
    OnChangeReceiveItem.Raise();
    return minutes >= 1;
}

// The farther the player has come, the better they are. What is not drawn now is due again the next time.
bool InGameRelicManager::DrawBoxes(int count) {
    const auto& tunables = Tunables();
    // Rates are kept by hundreds of stages, under the upper end of the band: stages 1 to 100 give
    // 100, stage 101 gives 200.
    const int band = (UserStageData()->MaxStage - 1) / 100 * 100 + 100;
    const std::vector<float>* rates = tunables.GogoReward_Rates.Find(band);
    if (!rates) return false;
    std::vector<float> percentages;
    for (const float rate : *rates) percentages.push_back(rate * 100);

    auto& boxes = Excavation().ReceiveItemList;
    bool anyDrawn = false;
    for (int i = 0; i < count; ++i) {
        const int drawn = CGameUtils::GetRandomIdx(percentages);
        if (drawn < 0 || drawn >= std::ssize(tunables.GogoReward_Ids)) continue;
        const int id = tunables.GogoReward_Ids[drawn];
        if (const auto known = FindEntry(boxes, id))
            ++known->Count;
        else
            boxes.push_back(std::make_shared<CUserItemDetailData>(id, 1));
        anyDrawn = true;
    }
    if (anyDrawn) Records().AddSaveUserData(Excavation(), Excavation().GetReceiveItemListParam());
    return anyDrawn;
}

void InGameRelicManager::ShowBoxes() {
    CanReceiveItems.clear();
    for (const auto& box : Excavation().ReceiveItemList)
        AddTo(CanReceiveItems, Items().GetItemData(box->Id), box->Count);
}

std::vector<CRewardDataBase> InGameRelicManager::ReceiveGogoItemList() {
    CheckAndAddReceiveItems(true);
    if (CanReceiveItems.empty()) return {};
    const auto logs = CBackendLogManager::Instance();
    logs->CreateAndResetLog_Excavation();
    for (const CDropItemData& box : CanReceiveItems)
        logs->AddLog_Excavation_BoxItems(box.ItemData, box.Count);
    std::vector<CRewardDataBase> rewards;
    Items().AddItems(CanReceiveItems, &rewards);
    // When nothing was granted, the boxes stay in the record and can be received later.
    if (rewards.empty()) return rewards;

    Excavation().ReceiveItemList.clear();
    Records().AddSaveUserData(Excavation(), Excavation().GetReceiveItemListParam());
    // Without a new timestamp the same minutes would be due again for the emptied list. A minute
    // that has begun but is not full is lost.
    BeginAnew();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    for (const CRewardDataBase& reward : rewards) logs->AddLog_Excavation_AfterGoods(reward.itemData);
    logs->InsertLog_Excavation();
    ShowBoxes();
    OnChangeReceiveItem.Raise();
    return rewards;
}

}  // namespace lamp
