/*
 * Plays the rune tab of the summon screen: drawing a rune, setting or refusing it, and taking the
 * reward of a summon level. A draw is paid for at once and shown in a result pop-up, and the rune
 * waits in UserRuneData as NewRune until it is answered. The tests follow it from there into the
 * list of set runes, the hero's stats and the saved row. Some load the records again to see what
 * outlives the program.
 */
#include "battle/BattleTest.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/summon/CUIInGameRunePopups.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup_RunePanel.h"

namespace lamp {

// On the fourth tab of the summon screen, opened by its main button.
struct RuneTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        // A failed ASSERT inside OpenRunes would leave just that method; the wrapper ends SetUp as
        // well.
        ASSERT_NO_FATAL_FAILURE(OpenRunes());
        // Adds the difference, so that he owns exactly 1000 whatever he began with.
        Items().AddItem(DataId::RuneFrag, 1000 - Count(DataId::RuneFrag));
    }
    void OpenRunes() {
        constexpr int summonMenu = 3, runeTab = 3;
        UIInGameManager::Instance()->InGamePanel->ShowInGameMainPopup(summonMenu);
        const auto popup = Popups()->GetOpenedPopupByName<CUIInGameSummonPopup>();
        ASSERT_TRUE(popup);
        popup->OnClickMenuButtons(runeTab);
        // The panel is the one the click has just opened, so it is fetched again each time the
        // screen opens.
        panel = popup->CurOpenedPanel.As<CUIInGameSummonPopup_RunePanel>();
        ASSERT_TRUE(panel);
        Pass(0.5);
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    static Ref<CUIInGameRuneSummonResultPopup> Result() {
        return Popups()->GetOpenedPopupByName<CUIInGameRuneSummonResultPopup>();
    }
    // Reads the one stat that the set runes are expected to raise, RuneDamage_Per.
    static double Attack() {
        return InGameBuffManager::Instance()->CharacterStatus.Status->GetStatusValue(
            StatusType::RuneDamage_Per);
    }

    Ref<CUIInGameSummonPopup_RunePanel> panel;
};

TEST_F(RuneTest, OnlyARuneThatIsSetReplacesTheOldOne) {
    const double before = Attack();
    panel->OnClickSummonButton();
    ASSERT_TRUE(Result());
    Popups()->OnClickBackButton();
    EXPECT_TRUE(Result()) << "the new rune would be lost";
    // A copy, since the pop-up that holds the rune closes with the next click.
    const CUserRuneDetailData first = Result()->newRune;
    Result()->equipButton->Click();
    EXPECT_FALSE(Result());
    const int slot = first.SlotNum;
    const auto own = UserRuneData()->GetUserRuneDetailData(slot);
    ASSERT_TRUE(own);
    EXPECT_EQ(own->StatIds, first.StatIds);
    const double withOne = Attack();
    EXPECT_GT(withOne, before);

    panel->OnClickSummonButton();
    Result()->cancelButton->Click();
    EXPECT_EQ(UserRuneData()->RuneDataList.size(), 1u);
    // Both draws are paid for and counted, the refused one too, while the list keeps its single
    // rune.
    EXPECT_EQ(Count(DataId::RuneFrag), 1000 - 2 * panel->runeSummonData->Need_Goods_Value);
    EXPECT_EQ(UserRuneData()->SummonCount, 2);

    // The same rune in another colour gives as much as before.
    const int color = own->Color % 5 + 1;
    panel->HandleEquipRune({slot, color, own->Level, own->StatIds});
    EXPECT_EQ(own->Color, color);
    // The stats of the old rune have to go when the new one comes; otherwise the same rune would
    // count twice.
    EXPECT_NEAR(Attack(), withOne, 1e-9);
    Pass(2.5);
    EXPECT_EQ(Row("UserRuneData").at("Rune_" + ToText(slot)).at(0), color);
}

TEST_F(RuneTest, ARuneThatWasPaidForIsAskedForUntilItIsAnswered) {
    panel->OnClickSummonButton();
    const CUserRuneDetailData found = Result()->newRune;
    const auto isAskedFor = [&] {
        return Result() && std::tie(Result()->newRune.SlotNum, Result()->newRune.StatIds) ==
                               std::tie(found.SlotNum, found.StatIds);
    };
    // Gives the waiting rune time to be saved, as the records are loaded afresh further down.
    Pass(2.5);
    Popups()->CloseAllPopup();  // as when the hero leaves the road
    Pass(0.5);
    OpenRunes();
    EXPECT_TRUE(isAskedFor());
    ASSERT_TRUE(Load());  // as after the end of the program
    EnterBattle();
    OpenRunes();
    ASSERT_TRUE(isAskedFor());
    // A refusal is an answer too: after it the tab opens without the question.
    Result()->cancelButton->Click();
    Popups()->CloseAllPopup();
    Pass(0.5);
    OpenRunes();
    EXPECT_FALSE(Result());
    // Saves the answer before the records are loaded; the old row would bring the question back.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    ASSERT_TRUE(Load());
    // Slot 0 means that no rune is waiting.
    EXPECT_EQ(UserRuneData()->NewRune.SlotNum, 0);
}

TEST_F(RuneTest, HigherRunesHoldMoreStats) {
    const struct {
        int summonLevel;
        int lowest, highest;
        // The levels drawn reach two below and two above the summon level but not under 1: level 5
        // gives 3 to 7, level 1 gives 1 to 3.
        size_t fewest, most;
    } cases[] = {{1, 1, 3, 1, 1}, {5, 3, 7, 1, 2}, {38, 36, 40, 3, 4}, {90, 88, 92, 5, 5}};
    for (const auto& each : cases) {
        int lowest = 1000, highest = 0;
        size_t fewest = 10, most = 0;
        // The comparison below wants both ends of each range to turn up, which takes this many
        // draws.
        for (int i = 0; i < 300; ++i) {
            const auto rune = DrawRune(each.summonLevel);
            ASSERT_TRUE(rune);
            lowest = std::min(lowest, rune->Level);
            highest = std::max(highest, rune->Level);
            fewest = std::min(fewest, rune->StatIds.size());
            most = std::max(most, rune->StatIds.size());
            // A set drops what is there twice, so equal sizes mean that no stat is repeated.
            EXPECT_EQ(std::set(rune->StatIds.begin(), rune->StatIds.end()).size(), rune->StatIds.size());
        }
        EXPECT_EQ(std::tie(lowest, highest, fewest, most),
                  std::tie(each.lowest, each.highest, each.fewest, each.most))
            << each.summonLevel;
    }
}

TEST_F(RuneTest, ARewardIsDueOnceItsLevelHasBeenPassed) {
    const CRuneSummonData& first = *panel->runeSummonData;
    const double owned = Count(first.Reward_Id);
    // Asked for too early, the reward is not paid.
    panel->OnClickRewardCard();
    EXPECT_EQ(Count(first.Reward_Id), owned);
    // Reaching Exp_End makes the first level's reward due; the panel has to be set up again to
    // notice it.
    UserRuneData()->SummonCount = first.Exp_End;
    panel->Setup();
    EXPECT_TRUE(panel->rewardCard->redDot->Object().IsActive());
    // The second click finds the reward already taken, so it is added once.
    for (int i = 0; i < 2; ++i) panel->OnClickRewardCard();
    EXPECT_EQ(Count(first.Reward_Id), owned + first.Reward_Value);
    Pass(0.1);
    EXPECT_EQ(Row("UserRuneData").at("ReceivedReward"), first.Level);
}

}  // namespace lamp
