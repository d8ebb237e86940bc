#include "lampwright/features/events/CQuestManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "lampwright/core/CAnalyticsManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"

namespace lamp {

void CQuestManager::Init() {
    if (bInitialized) return;
    OnChangeQuest.Clear();
    OnClearedGuideQuest.Clear();
    bInitialized = true;
    OnInitialized.RaiseOnce();
}

void CQuestManager::Setup() {
    Init();
    curGuideQuest = nullptr;
    if (!Charts().GuideQuestDataList.empty()) SetupGuideQuest();
}

static const CGuideQuestData* GuideQuestRow(int questId) {
    for (const CGuideQuestData* row : Charts().GuideQuestDataList)
        if (row->Quest_Id == questId) return row;
    return nullptr;
}

// Quests may have been added to the chain since it was finished, or taken away.
void CQuestManager::SetupGuideQuest() {
    const auto& chart = Charts().GuideQuestDataList;
    CUserQuestData& record = *Records().UserQuestData;
    if (record.GuideQuest->Id < 1) {
        record.CreateGuideQuest(*chart.front(), false);
        SaveGuideQuestData(true);
    }
    CUserQuestDetailData& entry = *record.GuideQuest;
    const int last = chart.back()->Quest_Id;
    if (entry.Id < last) entry.IsReceivedReward = false;
    entry.Id = std::min(entry.Id, last);
    const CGuideQuestData* row = GuideQuestRow(entry.Id);
    if (entry.IsReceivedReward || !row) return;
    curGuideQuest = std::make_shared<InGameQuestData>(InGameQuestData{row, record.GuideQuest});
    entry.ProgressValue = std::max(entry.ProgressValue, record.GetDefaultProgressValue(*row));
}

// Gains and uses report which item it was, not how many.
static double CountsAs(const CQuestBaseData& quest, double itemId) {
    const auto isSame = [itemId](double wanted) { return std::trunc(wanted) == std::trunc(itemId); };
    if (quest.Progress_Values.empty()) return isSame(quest.Progress_Value);
    return static_cast<double>(std::ranges::count_if(quest.Progress_Values, isSame));
}

static double ProgressAfter(const CQuestBaseData& quest, double progress, double value) {
    constexpr int awakenedSkill = 3, relic = 3;
    switch (quest.Progress_Type) {
        case ProgressType::Etc:
            return quest.Progress_Id == awakenedSkill ? value : progress + value;
        case ProgressType::UpgradeStat2:
            return quest.Progress_Id == relic ? std::max(progress, value) : progress + value;
        case ProgressType::StageClear:
        case ProgressType::ClearContents:
            return std::max(progress, value);
        case ProgressType::GainItem:
        case ProgressType::UseItem:
            return progress + CountsAs(quest, value);
        default:
            return progress + value;
    }
}

void CQuestManager::CheckAndAddQuest(ProgressType type, int progressId, double value) {
    if (!curGuideQuest) return;
    const CQuestBaseData& quest = *curGuideQuest->questBaseData;
    if (quest.Progress_Type != type || quest.Progress_Id != progressId) return;
    double& progress = curGuideQuest->userQuestDetailData->ProgressValue;
    progress = std::max(progress, quest.Progress_Default);
    if (progress < quest.Progress_Value) {
        progress = std::min(ProgressAfter(quest, progress, value), quest.Progress_Value);
        SaveGuideQuestData(false);
    }
    OnChangeQuest.Raise(curGuideQuest);
}

static void CollectRewards(const CQuestBaseData& quest, std::vector<CDropItemData>& items,
                           std::vector<CDropSkillData>& skills) {
    const size_t count = std::min(quest.Reward_Ids.size(), quest.Reward_Values.size());
    for (size_t i = 0; i < count; ++i) {
        const int id = quest.Reward_Ids[i];
        const double amount = quest.Reward_Values[i];
        const bool isSkill = id >= 20001 && id <= 21000;
        const bool isItem = (id >= 1 && id <= 10000) || (id >= 30001 && id <= 40000);
        if (const CItemDataBase* item = isItem ? Items().GetItemData(id) : nullptr)
            items.push_back({item, amount});
        if (const CSkillData* skill = isSkill ? Charts().GetSkillData(id, 0) : nullptr)
            skills.push_back({skill, amount});
    }
}

void CQuestManager::ClearGuideQuest(const InGameQuestDataPtr& quest, std::vector<CDropItemData>& items,
                                    std::vector<CDropSkillData>& skills) {
    if (!quest || quest != curGuideQuest) return;
    const int questId = quest->questBaseData->Quest_Id;
    CollectRewards(*quest->questBaseData, items, skills);
    if (!items.empty()) Items().AddItems(items);
    if (!skills.empty()) InGameSkillManager::Instance()->SummonSkills(skills);
    CAnalyticsManager::Instance()->LogEvent(fmt::format("quest_{:03}", questId));
    Advance();
    OnChangeQuest.Raise(curGuideQuest);
    SaveGuideQuestData(true);
}

void CQuestManager::Advance() {
    const CGuideQuestData* next = GuideQuestRow(curGuideQuest->questBaseData->Quest_Id + 1);
    if (!next) curGuideQuest->userQuestDetailData->IsReceivedReward = true;
    OnClearedGuideQuest.Raise(curGuideQuest);
    if (!next) return;
    curGuideQuest->questBaseData = next;
    curGuideQuest->userQuestDetailData = Records().UserQuestData->CreateGuideQuest(*next, false);
}

void CQuestManager::SaveGuideQuestData(bool bSaveData) {
    CUserQuestData& record = *Records().UserQuestData;
    Records().AddSaveUserData(record, record.GetGuideQuestParam());
    if (bSaveData) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CQuestManager::Release() {
    StopAllRoutines();
    OnChangeQuest.Clear();
    OnClearedGuideQuest.Clear();
    curGuideQuest = nullptr;
    bInitialized = false;
}

}  // namespace lamp
