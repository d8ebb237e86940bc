/*
 * Finds summon levels, tells whether they are filled or taken, and pays out their rewards. A
 * SummonLevelReward works out its parts once, in the constructor, from the player's records;
 * ShowIn and Take then use that same list, so what is marked on the cards is what gets granted.
 * Neither changes the object, so build a new one after a successful Take: the old one still counts
 * its parts as due.
 */
#include "lampwright/ui/summon/SummonLevels.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

const CSummonData* SummonLevelRow(SummonType kind, int level) {
    for (const CSummonData* row : SummonDataList())
        if (row->Summon_Type == kind && row->Summon_Level == level) return row;
    return nullptr;
}

int HighestSummonLevel(SummonType kind) {
    return Tunables().GetMaxSummonLevel(kind);
}

int TakenSummonRewards(const CSummonData& level) {
    // Either record may be absent before a first reward; that counts as none taken.
    const auto rewards = UserSummonData()->GetReceivedRewardData(&level);
    const auto entry = rewards ? rewards->GetReceivedRewardDetailData(level.Summon_Level) : nullptr;
    return entry ? entry->ReceivedCount : 0;
}

bool IsSummonLevelFilled(const CSummonData& level) {
    const auto progress = UserSummonData()->GetSummonDetailData(level.Summon_Type);
    if (!progress || level.Summon_Level > progress->Level) return false;
    // Levels below the player's are filled, while his own needs enough Exp. At level 5 with 80
    // Exp, level 4 is filled, level 5 only if it asks for 80 or less, and level 6 is not.
    return level.Summon_Level < progress->Level || progress->Exp >= level.Exp;
}

const CSummonData* SummonLevelReward::NextRow(const CSummonData& current) {
    for (int level = 1; level < current.Summon_Level; ++level) {
        const CSummonData* row = SummonLevelRow(current.Summon_Type, level);
        if (row && TakenSummonRewards(*row) < 1) return row;
    }
    // Points at the caller's own row, which therefore has to outlive the result.
    return &current;
}

SummonLevelReward::SummonLevelReward(const CSummonData& level)
    : level(level), isFilled(IsSummonLevelFilled(level)) {
    // The level is held by reference, so its row must outlive this object. isFilled is set before
    // the body because the parts are computed from it.
    const int taken = TakenSummonRewards(level);
    if (taken > 0 && level.Summon_Level >= HighestSummonLevel(level.Summon_Type)) {
        AddRepeated(taken);
    } else {
        isTaken = taken > 0;
        AddPart(level.Reward_Id, level.Reward_Value, isFilled && !isTaken);
    }
}

void SummonLevelReward::AddRepeated(int taken) {
    // Taken 4 times, the first time for the ordinary reward, leaves 3 repeats. If 1 repeat is on
    // record, 2 are missed: a filled level then owes the first item once and the others 3 times.
    const int missed = taken - 1 - UserSummonData()->GetReceivedRepeatRewardCount(&level);
    const auto& ids = level.Repeat_Reward_Ids;
    for (size_t i = 0; i < std::min(ids.size(), level.Repeat_Reward_Values.size()); ++i)
        AddPart(ids[i], level.Repeat_Reward_Values[i], isFilled + (i > 0 ? missed : 0));
}

void SummonLevelReward::AddPart(int item, double count, int due) {
    // Items that the chart lacks are dropped. Parts with nothing due stay in, so the cards can
    // still show them.
    if (const CItemDataBase* row = Items().GetItemData(item)) parts.push_back({row, count, due});
}

void SummonLevelReward::ShowIn(const std::vector<Ref<UIRewardCard>>& cards) const {
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Object().SetActive(i < parts.size());
        if (i >= parts.size()) continue;
        cards[i]->Setup(parts[i].item, parts[i].count);
        cards[i]->SetActiveRedDot(parts[i].due > 0);
        cards[i]->SetActiveReceivedPanel(isTaken);
    }
}

bool SummonLevelReward::Take() const {
    std::vector<CRewardDataBase> due, gained;
    for (const Part& part : parts)
        if (part.due > 0) AddTo(due, {part.item, part.count * part.due});
    Items().AddItems(due, &gained);
    // Nothing is counted or saved unless something was really gained.
    if (gained.empty()) return false;

    CUserSummonData& record = *UserSummonData();
    // When just missed repeats were due, no new filling is counted. The count has to change before
    // the save parameters are built from it.
    record.AddReceivedRewardCount(&level, isFilled ? 1 : 0);
    Records().AddSaveUserData(record, record.GetReceivedRewardCountParam());
    Records().SaveUserDatasAfterDelay();
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (const auto popup = root->ShowPopup<CUIRewardPopup>(root->SubPopupPanel)) popup->ShowRewards(gained);
    CBackendLogManager::Instance()->InsertLog_SummonLevelReward(level.Summon_Type, gained);
    return true;
}

}  // namespace lamp
