/*
 * Drives the dungeon doors as a player would: a fixture makes the hero strong enough, opens the
 * hall, enters a content and hands back the tab that came up, and the tests then tap its buttons.
 * Results are read from the widgets and from the shared user records, item counts and chart rows.
 * Progress is written into the records before the tab is entered, or Refresh is called afterwards,
 * so that the tab shows the new state. Expected rewards are computed from the same chart rows the
 * game uses, so a change of balance in the charts does not break them.
 */
#include "battle/BattleTest.h"
#include "engine/Assets.h"
#include "engine/Input.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_CreatorPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_OrcPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_PenetPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_SkillPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_TowerPanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_UniversePanel.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/DamageRaceTab.h"
#include "lampwright/ui/dungeon/UIInGameSkillDungeonCard.h"
#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

// Each content's own ways, by a player for whom every door is open.
struct ContentDoorsTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        ClearField();
        // Both values are set before a test opens the hall, since doors are barred by stage as
        // well as by hero level.
        Road().MaxStage = 5000;
        UserProfileData()->Level = 20000;
    }
    // Taps the middle of the widget's rectangle on the screen, so the whole input path is
    // exercised rather than a handler. The pause lets popups and animations settle before the next
    // tap. A failed ASSERT here leaves only this helper; the calling test goes on.
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        ASSERT_TRUE(widget->Object().IsShown());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.6);
    }
    static CUserDungeonData& Climbed() { return *UserDungeonData(); }
    static double Count(int item) { return Items().GetItemCount(Items().GetItemData(item)); }
    // Sets the count to an exact number by adding the difference, which may be negative: with 3
    // owned and 1 wanted it adds -2.
    static void Have(int item, double count) { Items().AddItem(item, count - Count(item)); }
    // Opens the hall anew and picks the content's card. The result is an empty Ref when no dungeon
    // popup came up, so callers that are not sure of the door assert on it before use.
    template <class Tab>
    static Ref<Tab> Enter(DungeonType content) {
        const auto hall = Open<CUIInGameDungeonSelectPopup>();
        Pass(0.5);
        hall->OnClickUIInGameDungeonCards(content);
        Pass(0.6);
        const auto door = Popups()->GetOpenedPopupByName<CUIInGameDungeonPopup>();
        return door ? door->curOpenedPanel.template As<Tab>() : Ref<Tab>();
    }
    // Spends all entry tickets at once through the calculator: the max button fills in the number,
    // the confirm button pays out. The tickets must be in the bag beforehand. The reward popup is
    // closed at the end so that the caller finds the tab in front again.
    static void SweepAll(const Ref<DungeonTab>& tab) {
        Tap(tab->sweepButton);
        const auto calculator = Popups()->GetOpenedPopupByName<CUIInGameCalculatorPopup>();
        ASSERT_TRUE(calculator);
        Tap(calculator->maxButton);
        Tap(calculator->confirmButton);
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
    }
};

// Walks through the doors one after another in a single game session. Each round has to end back
// on the normal stage, because the next one opens the hall from there.
TEST_F(ContentDoorsTest, EachDoorLeadsIntoItsFight) {
    const std::pair<DungeonType, InGameType> doors[] = {
        {DungeonType::Tower, InGameType::Contents_Tower},
        {DungeonType::WorldBoss, InGameType::Contents_WorldBoss},
        {DungeonType::UnderWorld, InGameType::Contents_UnderWorld},
        {DungeonType::Universe, InGameType::Contents_Universe},
        {DungeonType::Wave, InGameType::Dungeon_Creator},
        {DungeonType::Skill, InGameType::Dungeon_Skill},
        {DungeonType::Atlas, InGameType::Dungeon_Atlas},
        {DungeonType::Orc, InGameType::Dungeon_Orc},
        {DungeonType::Penet, InGameType::Dungeon_Penet},
    };
    for (const auto& [content, mode] : doors) {
        SCOPED_TRACE(static_cast<int>(content));
        const auto tab = Enter<DungeonTab>(content);
        ASSERT_TRUE(tab && tab->step);
        // A content without an entry price has no positive goods id, so a ticket is handed out
        // just where one is asked for.
        if (tab->worldData->Entry_Goods_Id > 0) Have(tab->worldData->Entry_Goods_Id, 1);
        Tap(tab->entranceButton);
        // The structured binding is copied into the lambda by an init-capture.
        EXPECT_TRUE(Until([mode = mode] { return Battle().CurInGameType == mode; }));
        // The mode changes before the map has finished loading, so both are awaited; retreating in
        // the middle of a change would test something else.
        EXPECT_TRUE(Until([] { return !Map().isChangingMap; }));
        Map().RetreatBoss();
        // These two are ASSERTs because a fight that is not left would spoil all the rounds that
        // follow.
        ASSERT_TRUE(Until([] { return Battle().CurInGameType == InGameType::Stage_Normal; }));
        ASSERT_TRUE(Until([] { return !Map().isChangingMap; }));
        Pass(1);
    }
}

// Covers the boundary between the two difficulties, which lies after step 120. With 119 cleared
// the tab offers 120, still among the first set; with 120 cleared it offers 121, the first of the
// Hard ones.
TEST_F(ContentDoorsTest, TheTowerIsClimbedOnceAndBeginsAnewAbove) {
    Climbed().TowerClearLevel = 119;
    auto tab = Enter<CUIInGameDungeonPopup_TowerPanel>(DungeonType::Tower);
    ASSERT_TRUE(tab);
    EXPECT_EQ(NumberOf(*tab->step), 120);
    // The card is looked up by its step number, so the test does not depend on the order of the
    // list. Step 7 lies below the 119 cleared ones: it can be looked at, but its reward is marked
    // as received and there is no way in.
    for (size_t i = 0; i < tab->difficultCardList.size(); ++i)
        if (NumberOf(*tab->difficultCardList[i]->DungeonDataBase()) == 7)
            tab->OnClickDifficultCard(static_cast<int>(i));
    EXPECT_EQ(NumberOf(*tab->step), 7);
    EXPECT_FALSE(tab->entranceButton->Object().IsShown()) << "its beacon burns already";
    EXPECT_TRUE(tab->uiRewardItemCards[0]->receivedPanel->Object().IsShown());

    Climbed().TowerClearLevel = 120;
    // Refresh drops the hand-picked step 7 and goes to the next uncleared one.
    tab->Refresh();
    EXPECT_EQ(NumberOf(*tab->step), 121);
    EXPECT_EQ(tab->difficultTypeText->text, "Hard");
    EXPECT_FALSE(tab->uiRewardItemCards[0]->receivedPanel->Object().IsShown());
    Tap(tab->autoChallengeButton);
    EXPECT_TRUE(Map().IsDungeonAutoChallenge);
}

// The score equals the damage named in row 0, and the sweep is expected to pay by row 1: reaching
// a row's damage exactly already counts as passing it. Three tickets then bring three times that
// row's reward.
TEST_F(ContentDoorsTest, TheBestDamageDecidesWhatASweepOfTheGiantBrings) {
    const CAtlasData& tier = *AtlasDataList().at(1);
    Climbed().AtlasClearScore = AtlasDataList()[0]->Atlas_Damage;  // has reached the next one
    const auto tab = Enter<DungeonTab>(DungeonType::Atlas);
    Have(tab->worldData->Entry_Goods_Id, 3);
    // Read before the sweep, as the bag may already hold some of this item.
    const double before = Count(tier.Reward_Id);
    SweepAll(tab);
    EXPECT_EQ(Count(tier.Reward_Id), before + 3 * tier.Reward_Value);
    EXPECT_EQ(Count(tab->worldData->Entry_Goods_Id), 0);
}

// Checks the layout with the record at the highest row, where the reward cards are the most likely
// to crowd the text. No card may reach below the upper edge of the description.
TEST_F(ContentDoorsTest, WhatTheStrongestWinFromTheSnufferCoversNothing) {
    UserRankingData()->DPS = WorldBossDataList().back()->WorldBoss_Damage;
    const auto tab = Enter<DamageRaceTab>(DungeonType::WorldBoss);
    // Without this, an empty or short list would let the loop pass while checking little or
    // nothing.
    ASSERT_GE(tab->uiRewardItemCards.size(), 7u);
    for (const auto& card : tab->uiRewardItemCards)
        EXPECT_GE(card->Get<Rect>()->InWorld().min.y, tab->descText->Get<Rect>()->InWorld().max.y);
}

// Rewards are random, so the test counts draws instead of items. One draw of a card's item adds
// that card's Count, hence gain divided by Count gives the draws of that item. Twelve waves times
// two tickets make 24 draws over all cards.
TEST_F(ContentDoorsTest, TheWagonDrawsForEachWaveOfEachSweep) {
    Climbed().WaveClearLevel = 12;
    const auto tab = Enter<CUIInGameDungeonPopup_CreatorPanel>(DungeonType::Wave);
    EXPECT_EQ(tab->highRecordText->text, "12");
    std::map<int, double> before;
    for (const auto& card : tab->rewardItemCardList)
        before[card->ItemData()->Data_Id] = Count(card->ItemData()->Data_Id);
    Have(tab->worldData->Entry_Goods_Id, 2);
    // The ticket may itself be among the rewards. Two are given and both are spent by the sweep,
    // so whatever is left afterwards was won and the baseline is 0, not the count noted above.
    before[tab->worldData->Entry_Goods_Id] = 0;
    SweepAll(tab);
    double draws = 0;
    for (const auto& card : tab->rewardItemCardList) {
        const int item = card->ItemData()->Data_Id;
        draws += (Count(item) - before[item]) / card->Count();
    }
    // Compared with a tolerance because the sum is built from divisions in floating point.
    EXPECT_NEAR(draws, 24, 1e-3);
}

// Level 5 cleared means the sweep pays by row 4 of the zero-based list. It gives the repeat reward
// twice, for two tickets, and none of the first-clear reward, which has to be got by trading.
TEST_F(ContentDoorsTest, TheCampTradesWhatRepeatedVictoriesBring) {
    Climbed().OrcClearLevel = 5;
    const auto tab = Enter<CUIInGameDungeonPopup_OrcPanel>(DungeonType::Orc);
    const CDungeonOrcData& swept = *DungeonOrcDataList().at(4);
    const int first = swept.Clear_Reward_Ids, repeated = swept.Repeat_Clear_Reward_Ids;
    Have(first, 0);
    Have(repeated, 0);
    Have(tab->worldData->Entry_Goods_Id, 2);
    SweepAll(tab);
    EXPECT_EQ(Count(first), 0);
    EXPECT_EQ(Count(repeated), 2 * swept.Repeat_Clear_Reward_Values);

    // One trade costs 200 repeat rewards, and a single tap makes as many whole trades as can be
    // paid for: 199 buys nothing, 450 buys 2 and leaves 50.
    const struct { double owned, left, gained; } trades[] = {{199, 199, 0}, {200, 0, 1}, {450, 50, 2}};
    for (const auto& trade : trades) {
        SCOPED_TRACE(trade.owned);
        // Both counts are set anew in each round, so no case builds on what the one before it
        // gained.
        Have(first, 0);
        Have(repeated, trade.owned);
        tab->Refresh();
        Tap(tab->tradePanel->tradeRewardCard->Button());
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
        EXPECT_EQ(Count(repeated), trade.left);
        EXPECT_EQ(Count(first), trade.gained);
    }
}

// The price rises with each level, so three levels cost price, price + rise and price + 2 * rise,
// together 3 * price + 3 * rise. With a price of 10 and a rise of 5 that is 10 + 15 + 20 = 45; the
// bag gets 46 and one is left over.
TEST_F(ContentDoorsTest, EmblemsRaiseTheGatesSecondStatUpToItsTop) {
    SystemScriptableData& tunables = Tunables();
    const int goods = tunables.Penet_Dungeon_Stat_Upgrade_Require_Goods_Id;
    const double price = tunables.Penet_Dungeon_Stat_Upgrade_Goods_Value;
    const double rise = tunables.Penet_Dungeon_Stat_Upgrade_Increase_Goods_Value;
    const auto tab = Enter<CUIInGameDungeonPopup_PenetPanel>(DungeonType::Penet);
    Have(goods, 3 * price + 3 * rise + 1);
    // Flushes what is pending before the stored row is noted, so that the later difference comes
    // from the upgrade alone.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Pass(1);
    const std::string before = tab->getAttackStatValueTxt->text;
    const Json stored = Row("UserStatEnhanceData");
    tab->PointerDownUpgradeButton();
    EXPECT_NE(tab->getAttackStatValueTxt->text, before);
    // Together with the press above this makes six presses, of which three can be paid for. The
    // others must take nothing.
    for (int i = 0; i < 5; ++i) tab->PointerDownUpgradeButton();
    EXPECT_EQ(Count(goods), 1) << "three levels, each dearer than the last";
    // Longer than the two seconds for which saving waits after the last press.
    Pass(3);
    EXPECT_NE(Row("UserStatEnhanceData"), stored) << "two seconds after the last press";

    // Three levels have been reached, so a top of 3 makes the stat full. Even with plenty of goods
    // a press must then cost nothing.
    tunables.Penet_Dungeon_Stat_Upgrade_Stat_Max_Level = 3;
    Have(goods, 1e9);
    tab->PointerDownUpgradeButton();
    EXPECT_EQ(Count(goods), 1e9);
}

// The records number the planets from 1 while menuIdx and menuButtons count from 0. Clearing all
// steps of planet 1 therefore selects index 1, the second planet, and leaves index 2 locked.
TEST_F(ContentDoorsTest, TheSkyShowsThePlanetThatIsBeingClimbed) {
    // Number of steps a planet has in the chart; a clear level equal to it means that the planet
    // is finished.
    const auto steps = [](int planet) {
        return std::ranges::count(DungeonUniverseDataList(), static_cast<UniverseType>(planet),
                                  &CDungeonUniverseData::Universe_Type);
    };
    Climbed().UniverseClearLevels[1] = static_cast<int>(steps(1));
    const auto tab = Enter<CUIInGameDungeonPopup_UniversePanel>(DungeonType::Universe);
    EXPECT_EQ(tab->menuIdx, 1);
    EXPECT_TRUE(tab->menuButtons[0]->clearedPanel->Object().IsShown());
    EXPECT_FALSE(tab->menuButtons[1]->IsLock());
    EXPECT_TRUE(tab->menuButtons[2]->IsLock());
    const Ref<Rect> planets = tab->planetScroll->content;
    planets->anchoredPosition.y = 400;  // to look at those to come
    // Index 0 is finished and index 12 still locked, so neither may be chosen while a planet is
    // being climbed, and the list stays where the player scrolled it.
    for (const int other : {0, 12}) tab->OnClickMenuButtons(other);
    EXPECT_EQ(tab->menuIdx, 1);
    EXPECT_EQ(planets->anchoredPosition.y, 400) << "a tap moves nothing";
    // Refresh, unlike a tap, scrolls back to the current planet.
    tab->Refresh();
    EXPECT_LT(planets->anchoredPosition.y, 400);

    // Nineteen finished planets make the last one, index 19, current. It lies far down the list,
    // so its button must have been scrolled into view.
    for (int planet = 1; planet < 20; ++planet)
        Climbed().UniverseClearLevels[planet] = static_cast<int>(steps(planet));
    tab->Refresh();
    const Bounds list = tab->planetScroll->Get<Rect>()->InWorld();
    EXPECT_TRUE(list.Contains(tab->menuButtons[19]->Get<Rect>()->InWorld().Centre()));

    // With all twenty finished there is no current planet left to hold the choice, and a tap does
    // select. The chosen planet is done, so there is no entrance.
    for (int planet = 1; planet <= 20; ++planet)
        Climbed().UniverseClearLevels[planet] = static_cast<int>(steps(planet));
    tab->OnClickMenuButtons(4);
    EXPECT_EQ(tab->menuIdx, 4);
    EXPECT_FALSE(tab->entranceButton->Object().IsShown());
}

// Clear levels are kept per element: five steps cleared in the first show step 6 there and step 1
// in the second. The arrows stop at both ends, to the right at the first uncleared step and to the
// left at step 1.
TEST_F(ContentDoorsTest, EachHearthHasItsOwnStepsAndItsDay) {
    Climbed().SkillClearLevels[1] = 5;
    const auto tab = Enter<CUIInGameDungeonPopup_SkillPanel>(DungeonType::Skill);
    EXPECT_EQ(NumberOf(*tab->step), 6);
    EXPECT_FALSE(tab->rightButton->Object().IsShown());
    Tap(tab->leftButton);
    EXPECT_EQ(NumberOf(*tab->step), 5);
    Tap(tab->menubuttons[1]->Button());
    EXPECT_EQ(NumberOf(*tab->step), 1);
    EXPECT_FALSE(tab->leftButton->Object().IsShown());
    // It is Thursday.
    for (size_t i = 0; i < 4; ++i)
        EXPECT_EQ(tab->menubuttons[i]->bonusImage->Object().IsShown(), i == 3) << i;
}

// Builds the card straight from its prefab, without the tab around it, to show that it finds its
// neighbouring steps by itself. One cleared Water step opens steps 1 and 2, so the arrows lead
// from 1 to 2 and back.
TEST_F(ContentDoorsTest, AStepOfAHearthStandsByItself) {
    Climbed().SkillClearLevels[2] = 1;
    const auto card = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameSkillDungeonCard"),
                                        UIInGameManager::Instance()->MainPopupPanel)
                          ->Get<UIInGameSkillDungeonCard>();
    // Used to find the starting row and again after a step to the right, to make sure that the
    // card has stayed within its element.
    const auto isWater = [](const CDungeonSkillData* step) {
        return step->Stage_Type == SkillDungeonStageType::Water;
    };
    card->Setup(Charts().GetWorldData(1008), *std::ranges::find_if(DungeonSkillDataList(), isWater));
    Pass(0.1);
    EXPECT_FALSE(card->leftButton->Object().IsShown());
    Tap(card->rightButton);
    EXPECT_EQ(card->DungeonSkillData()->Stage_Level, 2);
    EXPECT_TRUE(isWater(card->DungeonSkillData()));
    EXPECT_FALSE(card->rightButton->Object().IsShown()) << "the next one is not open yet";
    Tap(card->leftButton);
    EXPECT_EQ(card->DungeonSkillData()->Stage_Level, 1);
}

}  // namespace lamp
