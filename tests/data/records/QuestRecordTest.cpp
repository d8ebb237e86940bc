/*
 * Checks how progress gets into the quest record in two ways. Missions are read from stored cells
 * and held against a chart that the test builds itself. A guide quest is created from a chart row
 * and takes its first progress from what other records already hold, so that test fills the
 * profile, stage, buff, stat, relic, dungeon, skill and goods records before it goes through its
 * table of quests.
 */
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

class QuestRecordTest : public RecordTest {
 protected:
    static CUserQuestData& Missions() { return *UserQuestData(); }
};

TEST_F(QuestRecordTest, MissionsOfAPeriodKeepNoMoreThanTheirGoals) {
    Json chart;
    const auto mission = [&](int id, MissionType type) {
        chart.push_back({{"Quest_Id", id},
                         {"Mission_Type", static_cast<int>(type)},
                         {"Progress_Value", "100"},
                         {"Complete_Value", 3}});
    };
    // The goal is 100 times 3, so 300. A stored 500 is cut to that for the daily, weekly and guild
    // missions, while the other two kinds keep all of it.
    const std::pair<MissionType, double> cases[] = {{MissionType::Daily, 300},
                                                    {MissionType::Weekly, 300},
                                                    {MissionType::Guild, 300},
                                                    {MissionType::Repeat, 500},
                                                    {MissionType::Complete, 500}};
    // Id 0 stands for no guide quest, so the stored progress of 7 must be dropped.
    Json row = {{"GuideQuest", {{"Id", 0}, {"ProgressValue", 7}}}};
    for (const auto& [type, kept] : cases) {
        const int id = 1000 + static_cast<int>(type);
        mission(id, type);
        row["Mission_" + ToText(id)] = {{"Id", id}, {"ProgressValue", 500}, {"CompleteCount", 1}};
    }
    // The chart knows this mission, but its cell has Id 0. It must not become an entry, so the
    // list stays as long as the cases.
    mission(2000, MissionType::Daily);
    row["Mission_2000"] = {{"Id", 0}};
    // The goals come from the chart, so it has to be in place before the row is read. A row that
    // the chart reader complains about fails the test.
    Charts().ReadChart("MissionQuestChart", chart,
                       [](const std::string&, const std::string& fault) { FAIL() << fault; });
    ASSERT_TRUE(Missions().SetData(row));
    EXPECT_EQ(Missions().GuideQuest->ProgressValue, 0) << "there is no guide quest";
    ASSERT_EQ(Missions().MissionDataList.size(), std::size(cases));
    for (size_t i = 0; i < std::size(cases); ++i)
        EXPECT_EQ(Missions().MissionDataList[i]->ProgressValue, cases[i].second) << i;
}

TEST_F(QuestRecordTest, AGuideQuestBeginsWithWhatIsDoneAlready) {
    UserProfileData()->Level = 70;
    // The quest for cleared stages expects 11, one less than the highest stage.
    UserStageData()->MaxStage = 12;
    UserAdBuffData()->FreeAdExp = 0;
    const CAttackData* attack = AttackDataList().front();
    // Only the first attack row gets a level. The quest for the Id after it must fall back to the
    // default.
    UserStatEnhanceData()->CreateUserStatEnhanceDetailData(attack, 33);
    // The quest for these points adds up all rows, so it expects 4 for each row in the chart.
    for (const CStatPointData* row : StatPointDataList())
        UserStatEnhanceData()->CreateUserStatEnhanceDetailData(row, 4);
    const CComputerData* relic = ComputerDataList().back();
    UserComputerData()->CreateComputerData(relic);
    UserComputerData()->ComputerDataList.back()->Level = 9;
    CUserDungeonData& dungeons = *UserDungeonData();
    // The levels all differ, so a quest that read its neighbour's would show it. PartnerClearLevel
    // is 9, yet the quest with Id 9 expects the default and must not pick it up.
    dungeons.TowerClearLevel = 1;
    dungeons.WaveClearLevel = 3;
    dungeons.SkillClearLevels[3] = 7;
    dungeons.UnderWorldClearLevel = 8;
    dungeons.PartnerClearLevel = 9;
    const CSkillData* skill = Charts().GetSkillData(20009, 0);
    UserSkillData()->AddUserSkillDetailData(skill, 1)->AwakenLevel = 2;
    const auto stones = Items().GetItemData(DataId::SkillStone);
    // Stones are the only goods added. A quest for gold or stones begins with 40, one for gold
    // alone with the default.
    Items().AddItem(stones, 40);

    // No number set above is a fraction, so a result of 0.5 can only be the quest's own default.
    const double usual = 0.5;
    const struct {
        ProgressType type;
        int id;
        double progress;
        std::vector<double> items;
    } cases[] = {{ProgressType::Etc, 3, 2},
                 {ProgressType::Etc, 4, usual},
                 {ProgressType::LevelUp, 1, 70},
                 {ProgressType::UpgradeStat, attack->Data_Id, 33},
                 {ProgressType::UpgradeStat, attack->Data_Id + 1, usual},
                 {ProgressType::StageClear, 1, 11},
                 {ProgressType::AdBuff, 1, 1},
                 {ProgressType::ClearContents, 1, 1},
                 {ProgressType::ClearContents, 2, usual},
                 {ProgressType::ClearContents, 3, 3},
                 {ProgressType::ClearContents, 7, 7},
                 {ProgressType::ClearContents, 8, 8},
                 {ProgressType::ClearContents, 9, usual},
                 {ProgressType::GainItem, 1, 40, {DataId::Gold, DataId::SkillStone}},
                 {ProgressType::GainItem, 1, usual, {DataId::Gold}},
                 {ProgressType::UpgradeStat2, 1, 4. * StatPointDataList().size()},
                 {ProgressType::UpgradeStat2, 2, usual},
                 {ProgressType::UpgradeStat2, 3, 9},
                 {ProgressType::KillMonster, 1, usual}};
    for (const auto& [type, id, progress, items] : cases) {
        CGuideQuestData quest;
        // Not 0, which would mean that there is no guide quest.
        quest.Quest_Id = 5;
        quest.Progress_Type = type;
        quest.Progress_Id = id;
        quest.Progress_Values = items;
        quest.Progress_Default = usual;
        EXPECT_EQ(Missions().CreateGuideQuest(quest, false)->ProgressValue, progress)
            << static_cast<int>(type) << " " << id;
    }
    // With AdSkip every buff of the chart counts as done; without it the same kind of quest began
    // with 1 above.
    UserAdBuffData()->AdSkip = true;
    CGuideQuestData buffs;
    buffs.Progress_Type = ProgressType::AdBuff;
    EXPECT_EQ(Missions().GetDefaultProgressValue(buffs), AdBuffDataList().size());
}

}  // namespace lamp
