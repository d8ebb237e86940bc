/*
 * Works out where a quest starts from what the player has already done, and keeps the guide quest
 * and the missions in their row. Describe runs over the same columns in both directions and mends
 * what it has read. The starting progress goes through GetDefaultProgressValue to ProgressSoFar,
 * which picks a source by the quest's kind of progress. The small helpers behind it read the other
 * records of the player, so the answer depends on what those hold at that moment. An empty answer,
 * unlike 0, hands the choice back to the chart.
 */
#include "lampwright/data/records/CUserQuestData.h"

#include <algorithm>
#include <optional>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SavedCharts.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void CUserQuestData::Describe(RecordColumns& columns) {
    COLUMNS(GuideQuest)
    const auto& chart = MissionQuestDataList();
    columns.Entries("Mission_", chart, MissionDataList, &CMissionQuestData::Quest_Id);
    if (!columns.IsReading()) return;
    // An id below 1 means that no quest is on, so progress or a reward flag stored with it is
    // dropped for a fresh entry.
    if (GuideQuest->Id < 1) GuideQuest = std::make_shared<CUserQuestDetailData>();
    for (const CMissionQuestData* row : chart) {
        const auto mission = FindEntry(MissionDataList, row->Quest_Id);
        // Only these three kinds are cut back after reading; the progress of other missions is
        // kept as stored, even past the goal.
        const bool isCapped = row->Mission_Type == MissionType::Daily ||
                              row->Mission_Type == MissionType::Weekly ||
                              row->Mission_Type == MissionType::Guild;
        // The bound is the product of both values: with a Progress_Value of 10 and a
        // Complete_Value of 3, a stored 45 becomes 30 while 12 stays.
        if (mission && isCapped)
            mission->ProgressValue =
                std::min(mission->ProgressValue, row->Progress_Value * row->Complete_Value);
    }
}

// The entry is replaced, not changed: whoever still holds the old pointer keeps the former quest
// and sees nothing of the new one.
CUserQuestData::Entry CUserQuestData::CreateGuideQuest(int questId, double progress, bool isRewardReceived) {
    return GuideQuest = std::make_shared<CUserQuestDetailData>(questId, progress, isRewardReceived);
}

CUserQuestData::Entry CUserQuestData::CreateGuideQuest(const CQuestBaseData& quest, bool isRewardReceived) {
    return CreateGuideQuest(quest.Quest_Id, GetDefaultProgressValue(quest), isRewardReceived);
}

CUserQuestData::Entry CUserQuestData::CreateUserQuestDetailData(const CQuestBaseData* quest, double progress,
                                                                int completeCount, bool isRewardReceived) {
    if (!quest) return nullptr;
    // A guide quest keeps no count of completions, so completeCount goes unused on this path.
    if (quest->QuestType == QuestType::Guide)
        return CreateGuideQuest(quest->Quest_Id, progress, isRewardReceived);
    // No entry with the same id is looked for, so a second call for one mission leaves two entries
    // in the list.
    return MissionDataList.emplace_back(
        std::make_shared<CUserMissionDetailData>(quest->Quest_Id, progress, completeCount, isRewardReceived));
}

// Each of these answers one kind of progress, and none when the player has nothing that counts.
using Progress = std::optional<double>;

// Empty for a content that is not found, and for one whose quests count anew: there an earlier
// record must not fill the new quest.
static Progress ClearedLevel(const CUserDungeonData& dungeons, int content) {
    const Content* found = FindContent(static_cast<DungeonType>(content));
    if (!found || found->questsCountAnew) return {};
    return dungeons.HighestLevel(found->type);
}

// Gives the count of the first wanted item that the player has, not the sum: with 7 and 9 wanted,
// none of 7 and four of 9, the answer is 4. Without a list, the single Progress_Value is the
// item's id.
static Progress OwnedItems(const CQuestBaseData& quest) {
    const CItemManager& items = Items();
    const auto wanted =
        quest.Progress_Values.empty() ? std::vector{quest.Progress_Value} : quest.Progress_Values;
    for (const double id : wanted)
        if (const double count = items.GetItemCount(items.GetItemData(ToInt(id))); count >= 1) return count;
    return {};
}

static Progress RaisedStat(const CUserStatEnhanceData& stats, int row) {
    const auto* chart = Charts().GetCharacterStatEnhanceData(row);
    const auto stat = stats.GetUserStatEnhanceDetailData(chart);
    return stat ? Progress(stat->Level) : Progress();
}

// The kind decides what is measured: 1 adds up levels, 2 adds up what the levels cost, 3 takes the
// level of the last relic in the chart, and 5 the highest grade level. Any other kind is empty,
// and so are 1 and 2 while their list has no entries.
static Progress GrownSoFar(int kind) {
    double sum = 0;
    if (kind == 1) {
        const auto& stats = UserStatEnhanceData()->StatPointEnhanceDataList;
        for (const auto& stat : stats) sum += stat->Level;
        return stats.empty() ? Progress() : sum;
    }
    if (kind == 2) {
        const auto& stats = UserStatEnhanceData()->StatPoint2EnhanceDataList;
        for (const auto& stat : stats) sum += Charts().GetStatPoint2UsageCost(stat->Level);
        return stats.empty() ? Progress() : sum;
    }
    if (kind == 5) return UserProfileData()->GetCharMaxGradeLevel();
    const auto& relics = UserComputerData()->ComputerDataList;
    // The chart is tested as well because back() on an empty list is undefined.
    if (kind != 3 || relics.empty() || ComputerDataList().empty()) return {};
    const auto last = FindEntry(relics, ComputerDataList().back()->Computer_Id);
    // Owning some relic but not the last one counts as 0, whereas owning none was already answered
    // as empty.
    return last ? last->Level : 0;
}

// With AdSkip every buff in the chart counts as used. Otherwise each of the three values below 1
// adds one: 0, 2 and 0 give 2.
static Progress UsedAdBuffs(const CUserAdBuffData& buffs) {
    if (buffs.AdSkip) return AdBuffDataList().size();
    return (buffs.FreeAdGold < 1) + (buffs.FreeAdExp < 1) + (buffs.FreeAdDash < 1);
}

static Progress AwakenedSkill(const CUserSkillData& skills) {
    const auto skill = skills.GetUserSkillDetailData(20009);
    return skill ? Progress(skill->AwakenLevel) : Progress();
}

static Progress ProgressSoFar(const CQuestBaseData& quest) {
    static constexpr int awakenSkill = 3;
    switch (quest.Progress_Type) {
        case ProgressType::Etc:
            return quest.Progress_Id == awakenSkill ? AwakenedSkill(*UserSkillData()) : Progress();
        case ProgressType::LevelUp:
            return UserProfileData()->Level;
        case ProgressType::UpgradeStat:
            return RaisedStat(*UserStatEnhanceData(), quest.Progress_Id);
        case ProgressType::StageClear:
            // MaxStage begins at 1, so a new player has cleared 0 stages, and one at stage 12 has
            // cleared 11.
            return UserStageData()->MaxStage - 1;
        case ProgressType::AdBuff:
            return UsedAdBuffs(*UserAdBuffData());
        case ProgressType::ClearContents:
            return ClearedLevel(*UserDungeonData(), quest.Progress_Id);
        case ProgressType::GainItem:
            return OwnedItems(quest);
        case ProgressType::UpgradeStat2:
            return GrownSoFar(quest.Progress_Id);
        default:
            return {};
    }
}

// A found 0 stands as progress; only an empty answer takes Progress_Default.
double CUserQuestData::GetDefaultProgressValue(const CQuestBaseData& quest) const {
    return ProgressSoFar(quest).value_or(quest.Progress_Default);
}

}  // namespace lamp
