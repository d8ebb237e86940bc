/*
 * Checks the chain of guide quests, from the counting of single pieces of work to a walk through
 * the whole chart. Quests() holds the current quest with its saved entry, reported work raises the
 * counter, and a tap on the quest panel claims the reward and moves on to the next. The guided
 * player taps real widgets to see that the way to his work is open, then mostly reports the work
 * as done instead of playing it. Popups must be closed again before the panel is tapped.
 */
#include <algorithm>
#include <set>

#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/dungeon/WorldCards.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/CharGradePanel.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/QuestShortcuts.h"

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
    // A copy, because claiming moves curGuideQuest on to the next quest while the reward of this
    // one is still to be compared.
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

TEST_F(GuideQuestTest, TheNextOneFollowsWhereSomeWereTakenOut) {
    auto& chart = GuideQuestDataList();
    std::erase_if(chart, [](const auto* quest) { return quest->Quest_Id % 2 == 0; });
    // The record stands at quest 12, which is gone, and 15 now comes before 13 in the chart. The
    // next quest is therefore the one with the lowest number above the old, not the next row.
    std::swap(chart.at(6), chart.at(7));  // nor need they stand in their order
    UserQuestData()->CreateGuideQuest(12, 2, false);
    EnterBattle();
    for (const int quest : {13, 15}) {
        ASSERT_TRUE(Quests().curGuideQuest);
        EXPECT_EQ(Quests().curGuideQuest->questBaseData->Quest_Id, quest);
        Drops items;
        SkillDrops skills;
        Quests().ClearGuideQuest(Quests().curGuideQuest, items, skills);
    }
}

TEST_F(GuideQuestTest, EachKindOfWorkCountsInItsWay) {
    const struct {
        ProgressType type;
        int id;
        double goal;
        std::vector<double> goals;
        // Kills add up and stop at the goal: 9 + 5 gives 10. Stages and the stat keep the higher
        // value, so 40 after 55 changes nothing. Etc 3 takes the last value reported, Etc 4 adds.
        // With a list of goals, 101 counts for both places where it stands and 300 for none. For
        // UseItem the goal names what is used, so 7 counts as one use.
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
        const auto entry = UserQuestData()->CreateGuideQuest(5, each.before, false);
        // The quest points to row, which lives for one round of the loop, so curGuideQuest is
        // cleared at the end of the round.
        Quests().curGuideQuest = std::make_shared<InGameQuestData>(InGameQuestData{&row, entry});
        Quests().CheckAndAddQuest(each.type, each.id, each.reported);
        EXPECT_EQ(entry->ProgressValue, each.after) << static_cast<int>(each.type) << " " << each.id;
        Quests().CheckAndAddQuest(each.type, each.id + 1, 1);
        EXPECT_EQ(entry->ProgressValue, each.after) << "other work";
        Quests().curGuideQuest = nullptr;
    }
}

TEST_F(GuideQuestTest, TheCounterStopsAtItsGoal) {
    const auto begin = [](ProgressType type) {
        const auto& chart = GuideQuestDataList();
        const CGuideQuestData& quest = **std::ranges::find(chart, type, &CGuideQuestData::Progress_Type);
        // The record starts at 0 and the battle is entered afterwards, so the progress he already
        // has must be found on entering.
        UserQuestData()->CreateGuideQuest(quest.Quest_Id, 0, false);
        EnterBattle();
        return quest.Progress_Value;
    };
    const auto counter = [] { return Hud()->guideQuestPanel->progressValueText->text; };
    Road().MaxStage = 100;
    const std::string stages = ToText(begin(ProgressType::StageClear));
    EXPECT_EQ(counter(), "( " + stages + " / " + stages + " )") << "he has come farther already";
    const double item = begin(ProgressType::UseItem);
    // Progress_Value is here the item to use and not an amount, so the counter must read 1 / 1,
    // even after a second use.
    for (int times = 0; times < 2; ++times) Quests().CheckAndAddQuest(ProgressType::UseItem, 1, item);
    EXPECT_TRUE(counter().ends_with("( 1 / 1 )")) << counter();
}

// Who has been there already may have no ticket left today, who has raised his wings no feather. Thread may
// have gone into a new suit: then a key leads to more.
TEST_F(GuideQuestTest, WhatAQuestTakesIsPaidByTheOneBefore) {
    const auto needed = [](const CQuestBaseData& quest) -> std::vector<int> {
        const int suitKey = WorldOf(DungeonType::Suit)->Entry_Goods_Id;
        const std::vector<int> gear[] = {{DataId::WeaponArmorStone},
                                         {DataId::WeaponArmorStone},
                                         {DataId::SuitStone, suitKey},
                                         {DataId::WingStone}};
        // Progress_Id counts the kinds of gear from 1 to 4, in the order of the list above.
        if (quest.Progress_Type == ProgressType::GearUpgrade) return gear[quest.Progress_Id - 1];
        if (quest.Progress_Type != ProgressType::EnterContents) return {};
        const int ticket = WorldOf(static_cast<DungeonType>(quest.Progress_Id))->Entry_Goods_Id;
        return ticket > 0 ? std::vector{ticket} : std::vector<int>();
    };
    const CGuideQuestData* before = nullptr;
    for (const CGuideQuestData* quest : GuideQuestDataList()) {
        // The first quest has none before it, so it must not need any goods; for the others, the
        // goods must be among the rewards of the row just before.
        for (const int goods : needed(*quest))
            EXPECT_TRUE(std::ranges::count(before->Reward_Ids, goods)) << quest->Quest_Id;
        before = quest;
    }
}

// A player who does nothing but what the guide says.
struct GuidedPlayerTest : GuideQuestTest {
    static void Reach(int stage) {
        Road().MaxStage = stage;
        // Stage 1 gives level 1, and stage 61 gives level 601.
        UserProfileData()->Level = 10 * stage - 9;  // as he rises by fighting
    }
    static void CloseScreens() {
        Popups()->CloseAllPopup();
        Pass(0.05);
    }
    static bool IsOpen(const Ref<MenuOpener>& menu) {
        return !menu->inGameContentsLockPanel->lockPanel->Object().IsShown();
    }
    // The main buttons in their order.
    static bool IsMenuOpen(const std::string& popup) {
        // The place in this list is the index of the button, so both must keep the same order. A
        // popup that is not listed has no main button to lock it and counts as open.
        const std::vector<std::string> popups{"UIInGameCharacterPopup",     "UIInGameSkillPopup",
                                              "UIInGameEquipmentPopup",     "UIInGameSummonPopup",
                                              "UIInGameDungeonSelectPopup", "UIInGamePartnerPopup"};
        const auto place = std::ranges::find(popups, popup) - popups.begin();
        return place == std::ssize(popups) || IsOpen(Hud()->ArrUIInGameMainButtons.at(place));
    }
    static void OpenByHand(MenuId menu) {
        const auto button = Hud()->inGameExpandMenuPanel->ButtonOf(menu);
        // For such a quest the panel does not open the menu itself but puts the glint on its
        // button; the player then has to tap that button.
        Tap(Hud()->guideQuestPanel);
        EXPECT_TRUE(Hud()->glint->Object().IsShown() && Hud()->glint->Object().IsBelow(button->Object()));
        ASSERT_TRUE(IsOpen(button));
        Tap(button);
        EXPECT_TRUE(Hud()->guideQuestPanel->IsClearGuideQuest()) << "looking is enough";
    }
    static void FindTheWork(const CGuideQuestData& quest) {
        using enum ProgressType;
        if (quest.Progress_Type == OpenMenu) return OpenByHand(static_cast<MenuId>(quest.Menu_Open));
        // Without a popup the work must be one that is done in battle. Otherwise the menu has to
        // be unlocked, a tap on the panel has to open it, and the right dungeon card or tab has to
        // be in view. A failed ASSERT leaves this helper alone, and the walk goes on.
        const QuestShortcut way = QuestShortcut::Of(quest);
        if (!way.popup) {
            const std::set inBattle{UseAuto, KillMonster, KillBoss, StageClear, LevelUp};
            EXPECT_TRUE(inBattle.contains(quest.Progress_Type)) << "leads nowhere";
            return;
        }
        EXPECT_TRUE(IsMenuOpen(way.popup)) << way.popup;
        Tap(Hud()->guideQuestPanel);
        ASSERT_TRUE(Popups()->isOpened(way.popup)) << way.popup;
        if (quest.Progress_Type == EnterContents || quest.Progress_Type == ClearContents) {
            const auto cards = UIInGameManager::Instance()->MainPopupPanel->AllBelow<WorldCard>();
            const auto card =
                std::ranges::find(cards, static_cast<DungeonType>(quest.Progress_Id),
                                  [](const auto& each) { return each->WorldData()->DungeonType; });
            ASSERT_NE(card, cards.end()) << "on another tab";
            EXPECT_FALSE(WhyClosed(*(*card)->WorldData()));
        } else if (way.tab != QuestShortcut::noTab) {
            EXPECT_EQ(Popups()->GetOpenedPopupByName<CTabbedPopup>(way.popup)->menuIdx, way.tab)
                << way.popup << ": the tab is locked";
        }
    }
    static void TakeRank() {
        // Needs the character popup open with the rank panel in front, as FindTheWork() leaves it,
        // so the screens are closed after the work and not before it.
        const auto screen = Popups()->GetOpenedPopupByName<CTabbedPopup>("UIInGameCharacterPopup");
        const auto ranks = screen->CurOpenedPanel.As<CUIInGameCharacterPopup_CharGradePanel>();
        Tap(ranks->uiInGameCharGradeCard.at(0)->advanceButton);
    }
    static void Work(const CGuideQuestData& quest) {
        constexpr int newRank = 5;
        // Taking a rank is done by a real tap, and the game itself must count it; other work is
        // simply reported with its full amount.
        if (quest.Progress_Type == ProgressType::UpgradeStat2 && quest.Progress_Id == newRank)
            return TakeRank();
        // To have cleared a stage he must stand on the one after it: a goal of 60 puts him on 61,
        // at level 601.
        if (quest.Progress_Type == ProgressType::StageClear) Reach(ToInt(quest.Progress_Value) + 1);
        Quests().CheckAndAddQuest(quest.Progress_Type, quest.Progress_Id, quest.Progress_Value);
    }
};

// What has opened stays open: the way to each kind of work is walked once.
TEST_F(GuidedPlayerTest, HeIsNeverStuckFromTheFirstQuestToTheLast) {
    ClearField();
    const auto panel = Hud()->guideQuestPanel;
    std::set<std::pair<ProgressType, int>> known;
    for (const CGuideQuestData* quest : GuideQuestDataList()) {
        SCOPED_TRACE(quest->Quest_Id);
        ASSERT_EQ(Quests().curGuideQuest->questBaseData, quest);
        // A quest may be fulfilled as soon as it comes, for instance when he has already gone far
        // enough; then there is nothing left to do but claim it.
        if (!panel->IsClearGuideQuest()) {
            // emplace() tells whether this kind of work is new, so a later quest of the same type
            // and id goes straight to the work.
            if (known.emplace(quest->Progress_Type, quest->Progress_Id).second) FindTheWork(*quest);
            Work(*quest);
        }
        CloseScreens();
        ASSERT_TRUE(panel->IsClearGuideQuest());
        input.Tap(&panel->Object());
        Pass(0.05);
        EXPECT_TRUE(Popups()->isOpened("UIRewardPopup"));
        CloseScreens();
    }
    // After the last quest nothing follows: it stays the current one, marked as paid, and the
    // panel disappears.
    EXPECT_TRUE(Quests().curGuideQuest->userQuestDetailData->IsReceivedReward);
    EXPECT_FALSE(panel->Object().IsShown());
}

}  // namespace lamp
