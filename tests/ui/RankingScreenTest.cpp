/*
 * Plays the ranking boards and the arena against a backend filled with sample players. Each test
 * opens a pop-up, moves the wall clock or the player's own records and compares the cards with
 * what the backend would say. Time decides much of it: how long a board counts as fresh, when it
 * is being counted and when it rests. Skipped time adds up within a test, so the steps depend on
 * their order.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/ranking/CUIInGameArenaPopup.h"
#include "lampwright/ui/ranking/CUIInGameRankPopup.h"
#include "services/local/SampleWorld.h"

namespace lamp {

// Behind a hundred others on the first server. It is Thursday, shortly after one o'clock.
struct RankingScreenTest : BattleTest {
    // The order matters: the base class sets up the store and the clock, the players are put in,
    // time passes for them, and the list of boards is asked for once the server is chosen.
    void SetUp() override {
        BattleTest::SetUp();
        PopulatePlayers(*store, assets.GameData());
        clock.SkipWallTime(300);  // by then they have played
        UserProfileData()->Server = 1;
        CBackendRankingManager::Instance()->SetRankTableListData({});
        Pass(0.1);
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        // A failed ASSERT leaves just this helper: a hidden widget is reported and the test goes
        // on without the tap.
        ASSERT_TRUE(widget->Object().IsShown());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        // Leaves the backend time to answer what the tap has asked for.
        Pass(2);
    }
    static Ref<CUIInGameRankPopup> Boards() { return Popups()->GetOpenedPopupByName<CUIInGameRankPopup>(); }
    // The rank is text, and empty as long as the board holds no row for the player.
    static std::string MyRank(RankBoardId board) {
        const auto& mine = CBackendRankingManager::Instance()->Board(board).myRankItem;
        return mine ? mine->rank : "";
    }
};

TEST_F(RankingScreenTest, WhatIsShownIsReadAnewByTheButton) {
    const auto popup = Open<CUIInGameRankPopup>();
    Pass(2);
    const auto& panel = *popup->commonPanel;
    ASSERT_EQ(panel.uiInGameRankCards.size(), 100u);
    const auto& leader = *panel.uiInGameRankCards[0];
    // The name is taken from the backend's own answer, so the test does not depend on who leads
    // the sample players.
    const std::string first = backend.Wait(TopRanks("board-S_KR", 1)).Rows()[0]["nickname"];
    EXPECT_EQ(leader.nameText->text, first);
    EXPECT_TRUE(leader.levelText->text.starts_with("Lv."));
    EXPECT_EQ(panel.podium->rankingCharacters[0]->nicknameText->text, first);
    EXPECT_TRUE(panel.podium->rankingCharacters[0]->Object().IsShown());
    EXPECT_TRUE(panel.uiInGameMyRankCard->Object().IsShown());
    // A hundred others stand before him.
    EXPECT_EQ(MyRank(RankType::Stage), "101");

    // Enough to pass all the others, but a plain Refresh keeps to what was read a moment ago.
    Road().MaxStage = 1001;
    popup->Refresh();
    Pass(1);
    EXPECT_EQ(MyRank(RankType::Stage), "101") << "it is fresh enough";
    Tap(panel.refreshButton);
    EXPECT_EQ(MyRank(RankType::Stage), "1");
    // This should put him back to 101, yet the second tap comes within the minute and the board
    // keeps its 1.
    Road().MaxStage = 1;
    Tap(panel.refreshButton);
    EXPECT_EQ(MyRank(RankType::Stage), "1") << "once a minute";
    // After ten minutes and a second the board is old enough for Refresh to read it without the
    // button.
    clock.SkipWallTime(601);
    popup->Refresh();
    Pass(2);
    EXPECT_EQ(MyRank(RankType::Stage), "101");
}

TEST_F(RankingScreenTest, ABoardThatWasReadBeforeTheFirstScoreShowsThePlayersPlace) {
    const auto popup = Open<CUIInGameRankPopup>();
    const auto showsMine = [&popup] {
        popup->OnClickMenuButtons(3);
        Pass(2);
        // Shows that the board itself has been read; without that, a missing card of one's own
        // would prove nothing.
        EXPECT_TRUE(popup->commonPanel->uiInGameRankCards[0]->Object().IsShown());
        return popup->commonPanel->uiInGameMyRankCard->Object().IsShown();
    };
    EXPECT_FALSE(showsMine());
    // The board has been read already and without him, so the new score has to bring his card into
    // it.
    CBackendRankingManager::Instance()->UpdateWorldBossRank(1000);
    Pass(0.5);
    EXPECT_TRUE(showsMine());
}

TEST_F(RankingScreenTest, WhileTheBackendCountsTheBoardSaysSo) {
    const auto popup = Open<CUIInGameRankPopup>();
    // The hours add up: the three calls look 18, 18.8 and 18.9 hours after the start. The list
    // comes back as a copy, which the loop below keeps alive while it runs.
    const auto openAfter = [&](double hours) {
        clock.SkipWallTime(hours * 3600);
        popup->Refresh();
        Pass(2);
        return popup->commonPanel->uiInGameRankCards;
    };
    const auto& empty = *popup->commonPanel->emptyPanel;
    for (const auto& card : openAfter(18)) EXPECT_FALSE(card->Object().IsShown());
    EXPECT_EQ(empty.infoText->text, Localized("Info_RankCounting"));
    // Still being counted; the places come out within the next tenth of an hour.
    openAfter(0.8);
    EXPECT_TRUE(empty.Object().IsShown());
    EXPECT_TRUE(openAfter(0.1).at(0)->Object().IsShown()) << "the places are out";
}

TEST_F(RankingScreenTest, TheNewcomersButtonLeadsToTheirBoard) {
    Records().UserInfo.inDate = backend.Session().inDate;
    UserQuestData()->CreateGuideQuest(100, 0, false);  // all menus are open
    EnterBattle();
    Tap(UIInGameManager::Instance()->InGamePanel->inGameEventPanel->inGameNewbieRankButton->button);
    ASSERT_TRUE(Boards());
    EXPECT_EQ(Boards()->menuIdx, 4);
    // Forty newcomers stand before him, where the board of stages has a hundred others.
    EXPECT_EQ(MyRank(RankType::Newbie), "41") << "behind the newcomers of both Korean servers";
}

TEST_F(RankingScreenTest, SomeBoardsRestInTheEvening) {
    struct Case {
        double later;
        int tab;
        bool isResting;
    };
    constexpr double hour = 3600;
    const auto popup = Open<CUIInGameRankPopup>();
    // The clock runs on from row to row, so their order counts. Tab 4 is open at first and rests
    // 17 hours later; tab 3 is still open then and rests after 72 hours more, together with 2 and
    // 4, while tab 1 stays open.
    for (const auto& [later, tab, isResting] :
         {Case{0, 4, false}, Case{17 * hour, 4, true}, Case{0, 3, false}, Case{72 * hour, 3, true},
          Case{0, 2, true}, Case{0, 4, true}, Case{0, 1, false}}) {
        clock.SkipWallTime(later);
        popup->OnClickMenuButtons(tab);
        Pass(1);
        EXPECT_EQ(popup->infoPanel->Object().IsShown(), isResting) << tab;
    }
}

TEST_F(RankingScreenTest, TheDayPaysForTheStageReached) {
    Road().MaxStage = 101;  // the first of its hundred
    Road().ResetDailyRewardStage();
    const auto popup = Open<CUIInGameRankPopup>();
    Pass(2);
    // Counted before the first tap, so that a second payment would show in the sum.
    const double jewels = Items().GetItemCount(Items().GetItemData(DataId::Jewel));
    const auto& card = popup->commonPanel->dailyRewardCard;
    EXPECT_TRUE(popup->menuButtons[0]->uiRedDot->Object().IsShown());
    Tap(card);
    // The reward is shown in a pop-up of its own, which has to go before the card is tapped again.
    Popups()->ClosePopup("UIRewardPopup");
    Pass(1);
    // The day has been paid for: this tap must add nothing, and the sum below holds one reward.
    Tap(card);
    EXPECT_EQ(Items().GetItemCount(Items().GetItemData(DataId::Jewel)), jewels + card->Count());
    EXPECT_FALSE(popup->menuButtons[0]->uiRedDot->Object().IsShown());
}

TEST_F(RankingScreenTest, GrowthIsShownForTheBandOfThePlayersLevelFirst) {
    // The upper end of its band, which still belongs to it: 5000 is shown under 3001 ~ 5000.
    UserProfileData()->Level = 5000;
    // The level was changed after the start, so the manager is set up again before the screen
    // opens.
    CBackendRankingManager::Instance()->Setup();
    const auto popup = Open<CUIInGameRankPopup>();
    popup->OnClickMenuButtons(2);
    Pass(2);
    const auto& panel = *popup->cpRisePanel;
    EXPECT_EQ(panel.rankSubLevelText->text, "Lv.3001 ~ 5000");
    EXPECT_GE(panel.uiInGameRankCards.size(), 10u);
    Tap(panel.leftButton);
    EXPECT_EQ(panel.rankSubLevelText->text, "Lv.1500 ~ 3000");
    // This is the lowest band, so there is no way further to the left.
    EXPECT_FALSE(panel.leftButton->Object().IsShown());
}

TEST_F(RankingScreenTest, TheArenaTakesATicket) {
    const CItemDataBase* ticket = Items().GetItemData(DataId::PvPTicket);
    // Takes away as many as he has, whatever he began with.
    Items().AddItem(ticket, -Items().GetItemCount(ticket));
    const auto popup = Open<CUIInGameArenaPopup>();
    Pass(2);
    Tap(popup->entranceButton);
    EXPECT_EQ(Battle().CurInGameType, InGameType::Stage_Normal);
    Items().AddItem(ticket, 1);
    Hero().CharacterStatus->SetupStatusValue(StatusType::Attack, 5e6);
    Tap(popup->entranceButton);
    EXPECT_EQ(Battle().CurInGameType, InGameType::PvPContents_Arena);
    EXPECT_EQ(Row("UserStatData")["Attack"], 5e6) << "there others meet him as strong as he is";

    // The first entry has saved 5e6. A weaker 3e6 leaves that value standing, a stronger 7e6
    // replaces it; the rows build on each other and on the entry above.
    for (const auto& [attack, lent] : {std::pair{3e6, 5e6}, {7e6, 7e6}}) {
        // He has to be back from the arena before he can enter it anew, and each entry needs
        // another ticket.
        Map().RetreatBoss();
        Pass(3);
        Items().AddItem(ticket, 1);
        Hero().CharacterStatus->SetupStatusValue(StatusType::Attack, attack);
        Open<CUIInGameArenaPopup>()->OnClickEntranceButton();
        Pass(2);
        EXPECT_EQ(Battle().CurInGameType, InGameType::PvPContents_Arena);
        EXPECT_EQ(Row("UserStatData")["Attack"], lent) << "what he has lent his guild is not lessened";
    }
}

}  // namespace lamp
