/*
 * Checks how summon levels, the draws left over and the rewards on offer follow from stored counts
 * and from new draws. Small charts of ten draws a level replace the real ones, so that each
 * expected number can be worked out by hand. State turns the record's answers into one line of
 * text, which the tests compare after reading a row or adding draws. The record is shared through
 * UserSummonData(), so a test calls Init before it counts on a clean start.
 */
#include "data/records/RecordTest.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserSummonData.h"

namespace lamp {

// Weapons and excavations have two levels of ten draws each, unless a test says otherwise.
class SummonRecordTest : public RecordTest {
 protected:
    // The levels come after the base SetUp, which reads the real charts and would otherwise
    // replace them.
    void SetUp() override {
        RecordTest::SetUp();
        SetLevels(2);
    }
    // Start_Exp is the sum of the levels before: 0, 10 and 20 for three levels. The tunable
    // maximum has to agree with the number of rows, so both are set here.
    static void SetLevels(int count) {
        Json rows;
        for (const SummonType kind : {SummonType::Weapon, SummonType::Gogo})
            for (int level = 1; level <= count; ++level)
                rows.push_back({{"Summon_Type", static_cast<int>(kind)},
                                {"Summon_Level", level},
                                {"Exp", 10},
                                {"Start_Exp", 10 * (level - 1)},
                                {"Repeat_Reward_Ids", ""},
                                {"Repeat_Reward_Values", ""}});
        auto& charts = Charts();
        charts.ReadChart("SummonChart", rows, [](const std::string& chart, const std::string& fault) {
            ADD_FAILURE() << chart << ": " << fault;
        });
        charts.Table(Tunables).Summon_Weapon_MaxLevel = count;
    }
    static CUserSummonData& Summons() { return *UserSummonData(); }
    // Init clears what the case before has left, since a row may lack columns that the last one
    // had.
    static void Read(const char* row) {
        Summons().Init();
        ASSERT_TRUE(Summons().SetData(Json::parse(row)));
    }
    // Weapon rows are written first in SetLevels, so level - 1 is the index of a weapon level.
    static const CSummonData* LevelRow(int level) { return SummonDataList()[level - 1]; }
    // "level 2, 5 left; can take 1 2"
    static std::string State(SummonType kind) {
        const auto progress = Summons().GetSummonDetailData(kind);
        if (!progress) return "none";
        std::string text = "level " + ToText(progress->Level) + ", " + ToText(progress->Exp) + " left";
        if (!Summons().CanReceiveReward(kind)) return text;
        text += "; can take";
        for (const auto& reward : Summons().CanReceiveRewardList[kind]) text += " " + ToText(reward->Level);
        return text;
    }

    struct Listener {
        int changes = 0;
        void OnChange() { ++changes; }
    } listener;
};

// A reward that was taken uses up the draws of its level. Of 25 draws, level 1 takes 10 and 15 are
// left at level 2, the last; with its reward taken once, 5 are left. Where no rewards are stored
// at all, level 1 counts as taken and only level 2 is on offer.
TEST_F(SummonRecordTest, TheLevelFollowsFromTheDraws) {
    struct {
        const char* row;
        SummonType kind;
        const char* state;
    } const cases[] = {
        {R"({})", SummonType::Weapon, "none"},
        {R"({"WeaponSummonCount": 9, "WeaponReceivedRewardCount": []})", SummonType::Weapon,
         "level 1, 9 left"},
        {R"({"WeaponSummonCount": 25, "WeaponReceivedRewardCount": [0, 0]})", SummonType::Weapon,
         "level 2, 15 left; can take 1 2"},
        {R"({"WeaponSummonCount": 25, "WeaponReceivedRewardCount": [1, 1]})", SummonType::Weapon,
         "level 2, 5 left"},
        {R"({"WeaponSummonCount": 25})", SummonType::Weapon, "level 2, 15 left; can take 2"},
        // Excavations have one level, and nothing was stored about their rewards: the draws must not be lost.
        {R"({"GogoSummonCount": 12})", SummonType::Gogo, "level 1, 12 left"}};
    for (const auto& [row, kind, state] : cases) {
        Read(row);
        EXPECT_EQ(State(kind), state) << row;
    }
    // Even with a chart of one level, which needs ten draws, all 12 draws must be written back.
    SetLevels(1);
    Read(R"({"GogoSummonCount": 12})");
    EXPECT_EQ(Summons().GetSummonCountParam().Text(), R"({"GogoSummonCount":12})");
}

TEST_F(SummonRecordTest, DrawsRaiseLevelsAndOfferTheirRewards) {
    SetLevels(3);
    Summons().Init();
    Summons().OnChangeReceiveReward.Add(&listener, &Listener::OnChange);
    const auto progress = Summons().CreateSummonDetailData(LevelRow(1));
    // The draws add up to 9, 20, 21 and 30. At 20, level 2 is full but its reward waits for draw
    // 21, which opens level 3. Level 3 has no successor, so it is complete as soon as it is full,
    // at 30.
    const struct {
        int draws;
        const char* state;
    } steps[] = {{9, "level 1, 9 left"},
                 {11, "level 2, 10 left; can take 1"},  // complete only with the next draw
                 {1, "level 3, 1 left; can take 1 2"},
                 {9, "level 3, 10 left; can take 1 2 3"}};
    for (const auto& [draws, state] : steps) {
        Summons().AddSummonCount(LevelRow(progress->Level), progress, draws);
        EXPECT_EQ(State(SummonType::Weapon), state);
    }
    // The first step offers no reward; each of the other three adds one, which makes three
    // changes.
    EXPECT_EQ(listener.changes, 3);

    Summons().AddReceivedRewardCount(LevelRow(1), 1);
    EXPECT_FALSE(Summons().CanReceiveReward(LevelRow(1)));
    EXPECT_TRUE(Summons().CanReceiveReward(LevelRow(2)));
    // Level 3 now holds 20 draws. Its first reward uses up 10, and the other 10 are enough for the
    // repeated one.
    Summons().AddSummonCount(LevelRow(3), progress, 10);
    Summons().AddReceivedRewardCount(LevelRow(3), 1);
    EXPECT_EQ(State(SummonType::Weapon), "level 3, 10 left; can take 2 3") << "the repeated reward is due";
    // Taking the repeated reward goes through the progress and uses up the last 10 draws. Level 3
    // then counts two rewards, one of them repeated, while level 2 was not taken and stays 0.
    Summons().AddReceivedRewardCount(LevelRow(3), progress);
    EXPECT_EQ(State(SummonType::Weapon), "level 3, 0 left; can take 2");
    EXPECT_EQ(Summons().GetReceivedRewardCountParam().Text(),
              R"({"WeaponReceivedRewardCount":[1,0,2],"WeaponReceivedRepeatReward":1})");
}

}  // namespace lamp
