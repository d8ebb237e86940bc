#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

struct GuideQuestTest : BattleTest {
    static Ref<InGamePanel> Hud() { return UIInGameManager::Instance()->InGamePanel; }
    static void Tap(const Ref<Component>& widget) {
        input.Tap(&widget->Object());
        Pass(0.5);
    }
    static double Jewels() { return Items().GetItemCount(Items().GetItemData(DataId::Jewel)); }
};

TEST_F(GuideQuestTest, AStepIsDoneClaimedAndOpensTheNextMenu) {
    ClearField();
    const auto panel = Hud()->guideQuestPanel;
    const auto character = Hud()->ArrUIInGameMainButtons[0];
    ASSERT_EQ(Quests().curGuideQuest->questBaseData->Quest_Id, 1);
    Tap(character);
    EXPECT_FALSE(Popups()->IsOpenPopup()) << "it opens with the second quest";

    const double before = Jewels();
    const CQuestBaseData quest = *Quests().curGuideQuest->questBaseData;
    for (int i = 0; i < quest.Progress_Value; ++i)
        Quests().CheckAndAddQuest(quest.Progress_Type, quest.Progress_Id, 1);
    EXPECT_TRUE(panel->clearedPanel->Object().IsShown());
    Tap(panel);
    EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
    EXPECT_EQ(Jewels(), before + quest.Reward_Values[0]);
    EXPECT_FALSE(panel->clearedPanel->Object().IsShown());
    EXPECT_FALSE(character->inGameContentsLockPanel->Object().IsShown());

    ASSERT_TRUE(Load());
    EnterBattle();
    EXPECT_EQ(Quests().curGuideQuest->questBaseData->Quest_Id, 2) << "saved at once";
}

TEST_F(GuideQuestTest, EachKindOfWorkCountsInItsWay) {
    const struct {
        ProgressType type;
        int id;
        double goal;
        std::vector<double> goals;
        double before, reported, after;
    } cases[] = {
        {ProgressType::KillMonster, 1, 10, {}, 9, 5, 10},
        {ProgressType::StageClear, 1, 60, {}, 55, 40, 55},
        {ProgressType::Etc, 3, 6, {}, 5, 2, 2},
        {ProgressType::Etc, 4, 60, {}, 5, 2, 7},
        {ProgressType::UpgradeStat2, 3, 60, {}, 5, 2, 5},
        {ProgressType::GainItem, 8, 9, {101, 101, 205}, 0, 101, 2},
        {ProgressType::GainItem, 8, 9, {101, 101, 205}, 0, 300, 0},
        {ProgressType::UseItem, 1, 7, {}, 0, 7, 1},
    };
    for (const auto& each : cases) {
        CGuideQuestData row;
        row.Quest_Id = 5;
        row.Progress_Type = each.type;
        row.Progress_Id = each.id;
        row.Progress_Value = each.goal;
        row.Progress_Values = each.goals;
        const auto entry = Records().UserQuestData->CreateGuideQuest(5, each.before, false);
        Quests().curGuideQuest = std::make_shared<InGameQuestData>(InGameQuestData{&row, entry});
        Quests().CheckAndAddQuest(each.type, each.id, each.reported);
        EXPECT_EQ(entry->ProgressValue, each.after) << static_cast<int>(each.type) << " " << each.id;
        Quests().CheckAndAddQuest(each.type, each.id + 1, 1);
        EXPECT_EQ(entry->ProgressValue, each.after) << "other work";
        Quests().curGuideQuest = nullptr;
    }
}

}  // namespace lamp
