/*
 * Plays the guild screens against a local backend, from founding through raids, ranks and missions
 * to leaving. Results are checked in the widgets, in the client's records in memory and in what
 * the backend holds. Other players have a backend object of their own over the same store, so
 * their deeds reach the client only when it reads again. Many tests start with Found(), which
 * leaves the hall open and five jewels in hand. Pass() must run between an action on the screen
 * and the check of its effect, while SkipWallTime() moves the clock alone.
 */
#include "battle/EndingTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/MissionList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameOverlays.h"
#include "lampwright/ui/guild/CUIInGameGuildCreatePopup.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildInfoPanel.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup_GuildMemberPanel.h"
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"
#include "lampwright/ui/guild/GuildContestPanel.h"
#include "lampwright/ui/guild/GuildMemberPopups.h"
#include "lampwright/ui/guild/GuildPieces.h"
#include "lampwright/ui/guild/GuildRaidPanel.h"
#include "lampwright/ui/guild/GuildRankPanel.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "services/GuildBoards.h"
#include "services/Mail.h"
#include "services/local/SampleWorld.h"

namespace lamp {
namespace {

// Somebody who plays at another machine, in the same world.
class OtherPlayer {
 public:
    // Sign-up and log-in go out with a caller that is still empty; SetNickname is the first
    // request to carry the new session, so the order matters. A key that the log-in answer lacks
    // becomes an empty string.
    OtherPlayer(const std::shared_ptr<Store>& store, const std::string& name)
        : server(store, assets.GameData()) {
        Ask(SignUp(name, "secret"));
        const Json session = Ask(LogIn(name, "secret")).body;
        self = {session.value("inDate", ""), session.value("session", "")};
        Ask(SetNickname(name));
    }
    // The answer comes back directly, so it can be checked without a Pass().
    BackendAnswer Ask(const BackendRequest& request) { return server.Carry(request, self); }
    const std::string& Id() const { return self.account; }

 private:
    LocalBackend server;
    BackendCaller self;
};

struct GuildScreenTest : EndingTest {
    // Goes through the input at the widget's centre instead of calling its handler, so the widget
    // must really be shown. The assertion leaves only this helper: the test that called it runs on
    // after a failure.
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        ASSERT_TRUE(widget->Object().IsShown());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.6);
    }
    // The name finds the popup and the type only shapes the handle. An empty result means that no
    // such popup is open, which several tests rely on.
    template <class Popup>
    static Ref<Popup> Opened(const char* name) {
        return Popups()->GetOpenedPopupByName<Popup>(name);
    }
    // Looked up anew at each call, so it turns empty as soon as the hall has closed.
    static Ref<CUIInGameGuildPopup> Hall() { return Opened<CUIInGameGuildPopup>("UIInGameGuildPopup"); }
    static double Jewels() { return Items().GetItemCount(Items().GetItemData(DataId::Jewel)); }
    // Leads to the hall for a member and to the guild search for somebody without a guild; tests
    // use it for both.
    static void OpenGuildMenu() {
        UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel->OnClickExpandMenuButtons(
            MenuId::Guild);
        Pass(1);
    }
    // Searches the whole list of alerts for the localized text, so other messages may stand beside
    // it.
    static bool HasRead(const char* key) {
        return std::ranges::any_of(
            UIInGameManager::Instance()->InGameAlertMessagePanel->UIInGameAlertMessageList,
            [key](const auto& shown) { return shown->MsgText->text == Localized(key); });
    }
    // Founds "Lamps" by way of the search popup, as a player would. A failed assertion returns
    // from here only, so tests that need the hall check for it themselves.
    static void Found() {
        const double cost = Tunables().Guild_Found_Cost;
        // Adds the difference, so the stock is exact whatever was held: with a cost of 100 and 30
        // in hand it adds 75, and 5 of the 105 are left after paying.
        Items().AddItem(DataId::Jewel, cost + 5 - Jewels());
        Records().SaveUserDatasImmediately(SaveDataType::All);
        UserProfileData()->Level = Tunables().GuildCreateLockLevel;
        OpenGuildMenu();
        const auto search = Opened<CUIInGameGuildSearchPopup>("UIInGameGuildSearchPopup");
        ASSERT_TRUE(search);
        Tap(search->createGuildButton);
        const auto founding = Opened<CUIInGameGuildCreatePopup>("UIInGameGuildCreatePopup");
        ASSERT_TRUE(founding);
        founding->inputField_guildName->SetText("Lamps");
        Tap(founding->createGuildButton);
        Pass(2);
    }
};

TEST_F(GuildScreenTest, WhatTheMembersReachIsTheGuildsAndPays) {
    CBackendRankingManager::Instance()->SetRankTableListData({});
    Hero().CharacterStatus->SetupStatusValue(StatusType::Attack, 4e6);
    Found();
    const Ref<CUIInGameGuildPopup> hall = Hall();
    ASSERT_TRUE(hall);
    // The test has saved nothing since the attack was set, so the founding itself must have
    // brought the value into the stored row.
    EXPECT_EQ(Row("UserStatData")["Attack"], 4e6) << "others may raid with him before he does";
    const CPersonalDPSData& third = *PersonalDPSDataList().at(2);
    Map().SetGuildDPS(third.PersonalDPS_Damage);
    Pass(0.5);
    EXPECT_EQ(backend.Wait(ReadMyRows("UserGuildBossRaidData")).Rows()[0]["GuildDPS"].get<double>(),
              third.PersonalDPS_Damage)
        << "as the guild's score, which is their sum";
    const CGuildRaidDataBase* raid = GuildRaidDataList().at(0);
    Map().SetGuildBossRaidClearLevel(raid, 100);
    Pass(0.5);
    // He is the only member, so the guild's totals must equal what he alone has reached.
    const int best = UserGuildBossRaidData()->RabbitBestScore;
    EXPECT_EQ(Guilds().myGuildData->dpsScore, third.Score);
    EXPECT_EQ(Guilds().dicMyGuildGoodsData[GuildGoods::RaidScore].totalGoodsAmount, best);

    // Returns whatever panel is open after the switch; the caller casts it to the type that
    // belongs to the tab.
    const auto show = [&](int tab) {
        hall->OnClickMenuButtons(tab);
        Pass(0.5);
        return hall->CurOpenedPanel;
    };
    const auto contest = show(CUIInGameGuildPopup::GuildDPS).As<CUIInGameGuildPopup_GuildDPSPanel>();
    Tap(contest->receiveAllButton);
    // The damage of row 2 also covers rows 0 and 1, so one tap collects three steps and the index
    // goes from 0 to 3.
    EXPECT_EQ(UserGuildBossRaidData()->ReceivedGuildPersonalDPSIdx, 3);
    EXPECT_GT(contest->listPanelContent->anchoredPosition.y, 0) << "the steps before it are still in view";
    Popups()->ClosePopup("UIRewardPopup");
    const auto ranks = show(CUIInGameGuildPopup::GuildRank).As<CUIInGameGuildPopup_GuildRankPanel>();
    EXPECT_EQ(ranks->inGameGuildRankingMarks[0]->nameText->text, "<Lamps>");
    EXPECT_TRUE(ranks->myInGameRankCard->Object().IsActive());
    const auto ladder = show(CUIInGameGuildPopup::GuildBossRaid).As<CUIInGameGuildPopup_GuildBossRaidPanel>();
    // Clearing row 0 stores level 1, and the panel shows the step that comes next, 1 + 1 = 2.
    EXPECT_EQ(NumberOf(*ladder->step), 2);
    EXPECT_EQ(Row("UserGuildBossRaidData")["RabbitClearLevel"], 1);

    UserStatData()->SetData(CUserStatData().GetParam().Columns());  // as it is read before his first raid
    // The stored row still has 4e6 from the founding, so 5e6 can be found there only if entering
    // the raid writes the stats again.
    Hero().CharacterStatus->SetupStatusValue(StatusType::Attack, 5e6);
    Items().AddItem(DataId::GuildRaidTicket, 1);
    ladder->OnClickEntranceButton();
    const Json likeness = backend.Wait(ReadMyRows(UserStatData()->tableName)).Rows();
    EXPECT_EQ(likeness[0]["Attack"], 5e6) << "the others see him as strong as he is";

    // One week, 604800 seconds, closes the ranking: a single reward is posted and the guild's raid
    // total starts again at 0. The limit of 10 leaves room for a second post to show up.
    clock.SkipWallTime(7 * 86400.0);
    EXPECT_EQ(backend.Wait(Posts(PostKind::Rank, 10)).body["postList"].size(), 1u) << "for the guild's place";
    EXPECT_EQ(backend.Wait(MyGoods()).body["goods"]["totalGoods2Amount"], 0);
}

TEST_F(GuildScreenTest, WhoHasJoinedBeginsTheRaidAnewJustOnce) {
    clock.SkipWallTime(3600);  // a clock that is ahead, and set right
    // Made while the clock runs an hour ahead, so "Lamps" is founded at an earlier time than a
    // guild that already stands.
    OtherPlayer(store, "Wickham").Ask(CreateGuild("Wicks", 10, {}, Country::Japan));
    clock.SkipWallTime(-3600);
    CUserGuildBossRaidData& raid = *UserGuildBossRaidData();
    raid.RabbitClearLevel = 8;
    Found();
    // Joining lowers the level from 8 to 4, and clearing row 4 then raises it to 5. Were the raid
    // begun anew a second time, the 5 checked at the end would not survive.
    EXPECT_EQ(raid.RabbitClearLevel, 4);
    Map().SetGuildBossRaidClearLevel(GuildRaidDataList().at(4), 100);
    clock.SkipWallTime(700);
    const CItemDataBase* ticket = Items().GetItemData(DataId::GuildRaidTicket);
    // With one ticket taken away, a second grant on the same day would show in the count.
    Items().AddItem(ticket, -1);
    const double tickets = Items().GetItemCount(ticket);
    // Marks the guild data as out of date, so that Setup loads it again instead of showing what it
    // has.
    Guilds().hasChangedGuildData = true;
    Hall()->Setup();
    Pass(1);
    EXPECT_EQ(Items().GetItemCount(ticket), tickets) << "a day's are given once";
    EXPECT_EQ(raid.RabbitClearLevel, 5);
    EXPECT_GT(raid.RabbitBestScore, 0);
}

TEST_F(GuildScreenTest, AMissionSaysHowOftenItIsDone) {
    Found();
    Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildMission);
    const auto& missions = Quests().GetInGameMissionQuestDataList(MissionType::Guild);
    const auto& cards = Hall()->panels[5].As<MissionList>()->uiInGameMissionCardList;
    for (size_t i = 0; i < missions.size(); ++i) {
        const CMissionQuestData& row = missions[i]->MissionQuestData();
        const UIInGameMissionCard& card = *cards.at(i);
        // Builds the counter as the card writes it: with a Complete_Value of 5 it reads "0/5"
        // before and "5/5" after.
        const auto done = [&](int times) { return ToText(times) + "/" + ToText(row.Complete_Value); };
        EXPECT_EQ(card.shortCutButton->Object().IsActive(), row.Progress_Type == ProgressType::Summon);
        EXPECT_NE(card.descText->text.find(done(0)), std::string::npos);
        // Enough progress for all completions at once: 3 per completion and 5 completions make 15.
        // A single receive must then fill the counter.
        Quests().CheckAndAddQuest(row.Progress_Type, row.Progress_Id,
                                  row.Progress_Value * row.Complete_Value);
        // Cards stand in the order of the mission list, so the same index serves for both. The
        // card is updated in place, which keeps the reference above valid.
        Hall()->panels[5].As<MissionList>()->OnClickReceiveButton(static_cast<int>(i));
        EXPECT_NE(card.descText->text.find(done(row.Complete_Value)), std::string::npos);
        EXPECT_TRUE(card.completePanel->Object().IsActive());
    }
}

TEST_F(GuildScreenTest, AGuildIsFoundedAndPaidForWhateverItsRegistrationSays) {
    // This refusal must neither stop the founding nor spare the player its price: of cost + 5
    // jewels, 5 remain.
    backend.Faults().On("SetRandomValue", {.refuseWith = "503"});
    Found();
    EXPECT_EQ(Jewels(), 5);
    EXPECT_EQ(UserProfileData()->GuildName, "Lamps");
    ASSERT_TRUE(Hall());
    EXPECT_FALSE(Opened<CUIInGameGuildSearchPopup>("UIInGameGuildSearchPopup"));
    EXPECT_FALSE(Hall()->lockPanel->Object().IsActive()) << "its doors are open";
    const auto info = Hall()->panels[0].As<CUIInGameGuildPopup_GuildInfoPanel>();
    EXPECT_EQ(info->memberCountText->text, "1/20");
}

TEST_F(GuildScreenTest, AGuildWhoseFoundingGotNoAnswerIsEnteredAndPaidFor) {
    // Without the answer the client can't tell from the request whether the guild stands. It gets
    // ten more seconds to find out, and must then have the hall open and the price taken.
    backend.Faults().On("CreateGuild", {.losesAnswer = true});
    Found();
    Pass(10);
    EXPECT_TRUE(Hall());
    EXPECT_EQ(Jewels(), 5);
}

TEST_F(GuildScreenTest, WhereverTheProcessEndsAGuildThatStandsIsPaidForOnce) {
    // The broken-off runs are expected to log errors, so the log is silenced for the loop and its
    // errors are dropped afterwards.
    log.quiet = true;
    int founded = 0;
    bool hasEnded = true;
    // Allows the founding 0 requests, then 1, then 2 and so on, until a run gets through uncut.
    // That way the process ends once at every point between two requests.
    for (int requests = 0; hasEnded; ++requests) {
        // A fresh player for each round, whose name also serves as the guild's, keeps earlier
        // rounds from affecting the jewels or taking the name.
        const std::string player = "player" + ToText(requests);
        StartAgain(player);
        backend.Wait(SetNickname(player));
        OpenGuildMenu();
        const double cost = Tunables().Guild_Found_Cost;
        // Exactly the cost, so that afterwards only 0 or the full cost can be right.
        Items().AddItem(DataId::Jewel, cost - Jewels());
        Records().SaveUserDatasImmediately(SaveDataType::All);
        Pass(0.5);
        // Set only after the preparing requests have had time to finish, so the allowance is spent
        // on the founding alone.
        requestsLeft = requests;
        Guilds().CreateGuild(player, 1, "", Country::Japan, std::make_shared<CRandomInfoTable>(), {});
        Pass(0.5);
        // Below zero, the founding wanted more requests than it was given. Otherwise it ran to its
        // end and this round is the last.
        hasEnded = requestsLeft < 0;
        // The first start may settle what was broken off; the second must not charge or refund
        // again.
        for (int starts = 0; starts < 2; ++starts) {
            StartAgain(player);
            Pass(0.5);
            EXPECT_EQ(Jewels(), Guilds().myGuildData ? 0 : cost) << "it ended after " << requests;
        }
        founded += Guilds().myGuildData != nullptr;
    }
    // The uncut run accounts for one guild at most, so this proves that some cuts fell after the
    // guild already stood.
    EXPECT_GT(founded, 2);
    log.quiet = false;
    log.ForgetErrors();
}

TEST_F(GuildScreenTest, WhoWasSentAwayLearnsItWithHisNextTap) {
    OtherPlayer master(store, "Wickham");
    master.Ask(CreateGuild("Wicks", 10, {}, Country::Japan));
    master.Ask(SetImmediateRegistration(true));
    // Immediate registration makes him a member at once. The request goes past the client's guild
    // code, which learns of the guild when the menu opens.
    backend.Wait(Apply(master.Ask(MyGuild()).body["guild"]["inDate"]));
    OpenGuildMenu();
    ASSERT_TRUE(Hall());
    Pass(1);
    // Nothing tells the client about this. The tap on the member tab has to discover it, close the
    // hall, show the message and clear the guild's name.
    master.Ask(Expel(backend.Session().inDate));
    Tap(Hall()->menuButtons[CUIInGameGuildPopup::GuildMember]->button);
    EXPECT_FALSE(Hall());
    EXPECT_TRUE(HasRead("Msg_GuildLost"));
    EXPECT_EQ(UserProfileData()->GuildName, "");
    OpenGuildMenu();
    EXPECT_TRUE(Opened<CUIInGameGuildSearchPopup>("UIInGameGuildSearchPopup"));
}

TEST_F(GuildScreenTest, AfterTheMachineHasSleptTheHallShowsHowThingsStand) {
    Found();
    Popups()->CloseAllPopup();
    // Sent straight to the backend, so the client's copy keeps the old notice until it loads the
    // guild again.
    backend.Wait(SetGuildMeta(ColumnBag().Add("notice", "Raid at nine!")));
    // An hour goes by with no frame run in it, as when a machine sleeps.
    clock.SkipWallTime(3600);
    OpenGuildMenu();
    ASSERT_TRUE(Hall());
    EXPECT_EQ(Guilds().myGuildData->notice, "Raid at nine!");
}

TEST_F(GuildScreenTest, WhatAnotherMemberReachesMeanwhileCounts) {
    UserProfileData()->Server = 1;
    backend.Wait(SetNickname("Ember"));
    CBackendRankingManager::Instance()->SetRankTableListData({});
    Found();
    backend.Wait(SetImmediateRegistration(true));
    OtherPlayer other(store, "Wickham");
    other.Ask(Apply(Guilds().myGuildData->inDate));
    // The other member's 500 is in the raid total before the player raids. The total must end at
    // the player's best score and not 500 above it, so his raid may add only the difference.
    EXPECT_EQ(other.Ask(ContributeToBoard("board-GR_KR", 2, 500)).statusCode, "200");
    EXPECT_EQ(other.Ask(SetGuildScore("board-GD_KR", 7)).statusCode, "200");

    Map().SetGuildBossRaidClearLevel(GuildRaidDataList().at(0), 100);
    const CPersonalDPSData& third = *PersonalDPSDataList().at(2);
    Map().SetGuildDPS(third.PersonalDPS_Damage);
    Pass(0.5);
    EXPECT_EQ(other.Ask(MyGoods()).body["goods"]["totalGoods2Amount"],
              UserGuildBossRaidData()->RabbitBestScore);
    // Unlike the raid total, this score is a sum over members: the other's 7 plus the player's
    // own.
    EXPECT_EQ(other.Ask(MyGuild()).body["guild"]["dpsScore"], 7 + third.Score);

    Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildBossRaid);
    const auto raid = Hall()->CurOpenedPanel.As<CUIInGameGuildPopup_GuildBossRaidPanel>();
    EXPECT_EQ(raid->bestScoreNicknameText->text, "Ember");
}

TEST_F(GuildScreenTest, ABoardThatWasReadBeforeTheFirstRaidShowsWhereTheGuildStands) {
    UserProfileData()->Server = 1;
    CBackendRankingManager::Instance()->SetRankTableListData({});
    OtherPlayer rival(store, "Wickham");
    rival.Ask(CreateGuild("Wicks", 10, {}, Country::Japan));
    rival.Ask(ContributeToBoard("board-GR_KR", 2, 500));
    Found();
    // Going to another tab and back sets the ranking panel up anew. Besides telling whether the
    // own card is shown, it checks that the rival stays first.
    const auto showsMine = [] {
        Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildMission);
        Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildRank);
        Pass(0.5);
        const auto ranks = Hall()->CurOpenedPanel.As<CUIInGameGuildPopup_GuildRankPanel>();
        EXPECT_EQ(ranks->inGameGuildRankingMarks[0]->nameText->text, "<Wicks>");
        return ranks->myInGameRankCard->Object().IsActive();
    };
    // The guild has no score yet and so no place. This look also reads the board, which must not
    // keep the card hidden after the raid.
    EXPECT_FALSE(showsMine());
    Map().SetGuildBossRaidClearLevel(GuildRaidDataList().at(0), 178);
    Pass(0.5);
    EXPECT_TRUE(showsMine());
    // Bound by reference to the board's own entry, so the last check sees the new place even if
    // the entry is replaced. The false guild planted here must give way to "Lamps".
    auto& place = CBackendRankingManager::Instance()->Board(RankType::GuildBoss).myRankItem;
    place->gamerInDate = place->nickname = "the guild that he has left";
    EXPECT_TRUE(showsMine());
    EXPECT_EQ(place->nickname, "Lamps");
}

TEST_F(GuildScreenTest, TheHallIsLoadedOnceWhenADayBeginsOverIt) {
    Found();
    const DateTime now = ServerClock().GetCurrentDateTime();
    // Stops one second before the daily reset, so the day turns during the Pass below: with the
    // reset at 86400 and the time at 80000 it skips 6399 seconds.
    clock.SkipWallTime(
        static_cast<double>(ServerClock().GetNextDailyResetTimeStamp(now) - now.UnixSeconds() - 1));
    Guilds().hasChangedGuildData = true;
    // Slow answers to all requests keep one load under way while the new day asks for another.
    backend.Faults().OnAny({.delay = 0.2, .stays = true});
    Pass(4);
    // The loading panel must not be left standing, and the cleared flag proves that the data was
    // loaded again.
    EXPECT_FALSE(UIInGameManager::Instance()->InGameLoadingPanel->Object().IsActive());
    EXPECT_FALSE(Guilds().hasChangedGuildData) << "loaded again";
}

TEST_F(GuildScreenTest, MembersAttendOnceADayFromTheDayAfterTheyJoined) {
    Found();
    const auto info = Hall()->panels[0].As<CUIInGameGuildPopup_GuildInfoPanel>();
    const auto experience = [] {
        return Guilds().dicMyGuildGoodsData[GuildGoods::Experience].totalGoodsAmount;
    };
    // On the day of joining attendance earns nothing, so the experience stays at 0.
    Tap(info->attendanceButton);
    EXPECT_EQ(experience(), 0);
    // Moves the joining day far back in the client's copy, so that today counts as a later day.
    Guilds().myGuildMemberData->inDate = "2001-01-01T00:00:00.000Z";
    // Only the reading of the goods is refused; the attendance and its jewels must come through
    // all the same.
    backend.Faults().On("MyGoods", {.refuseWith = "503"});
    const double before = Jewels();
    info->OnClickGuildAttendanceButton();
    Pass(1);
    EXPECT_GT(Jewels(), before);
    backend.Faults().Clear();
    // The second click on the same day must add nothing, so the fresh reading below finds 1 and
    // not 2.
    info->OnClickGuildAttendanceButton();
    Pass(1);
    Guilds().GetMyGuildGoodsV3({});
    Pass(0.5);
    EXPECT_EQ(experience(), 1) << "what is read afterwards may fail";
}

TEST_F(GuildScreenTest, PlayersOfTheServerApplyToANewGuildAndAreSeenThere) {
    PopulatePlayers(*store, assets.GameData());
    clock.SkipWallTime(300);
    Found();
    Tap(Hall()->menuButtons[CUIInGameGuildPopup::GuildMember]->button);
    const auto members = Hall()->panels[1].As<CUIInGameGuildPopup_GuildMemberPanel>();
    // Button 1 lists the applicants, button 0 the members.
    Tap(members->menuButtons[1]->button);
    ASSERT_EQ(Guilds().GuildApplicantsDataList.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        const auto& card = *members->uiInGameGuildApplicantCards[i];
        // Profiles must have been loaded for the applicants too, or there would be no server to
        // compare and no combat power on the card.
        EXPECT_EQ(Guilds().ProfileOf(card.account)->Server, Guilds().myGuildData->server);
        EXPECT_TRUE(card.SG->Object().IsShown());
        EXPECT_NE(card.combatPowerText->text, "-");
    }
}

TEST_F(GuildScreenTest, OnMondayOnlyWhoIsAwayHasNoRaidOfTheWeek) {
    PopulatePlayers(*store, assets.GameData());
    PopulateGuilds(*store, assets.GameData());
    const std::string guild = backend.Wait(lamp::Guilds(1)).Rows()[0]["inDate"];
    OtherPlayer other(store, "Wickham");
    CUserGuildBossRaidData raid;
    // Dated now, so that the 700 counts for the current week.
    raid.LastResetTimestamp = ServerClock().GetCurrentTimeStamp();
    raid.RabbitBestScore = 700;
    other.Ask(InsertRow("UserGuildBossRaidData", raid.GetParam()));
    for (const BackendAnswer& answer : {other.Ask(Apply(guild)), backend.Wait(Apply(guild))})
        ASSERT_EQ(answer.statusCode, "200");
    OpenGuildMenu();
    // Switching tabs makes the member panel fill its cards again. Inactive cards are left out,
    // since they stand for no current member.
    const auto scores = [] {
        Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildInfo);
        Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildMember);
        std::map<std::string, std::string> shown;
        for (const auto& card :
             Hall()->CurOpenedPanel.As<CUIInGameGuildPopup_GuildMemberPanel>()->uiInGameGuildMemberCards)
            if (card->Object().IsActive()) shown[card->account] = card->bossRaidScoreText->text;
        return shown;
    };
    std::map<std::string, std::string> expected = scores();
    EXPECT_GT(expected.size(), 5u);
    // Checks the old score and sets the expected one in a single step: "700" is compared, and "0"
    // stays in the map for the week after. The other entries must not change.
    EXPECT_EQ(std::exchange(expected[other.Id()], "0"), "700");
    clock.SkipWallTime(7 * 86400.0);
    Guilds().hasChangedGuildData = true;
    Hall()->Setup();
    Pass(2);
    EXPECT_EQ(scores(), expected) << "the others raid each week";
}

TEST_F(GuildScreenTest, TheMasterTakesInPromotesAndSendsAway) {
    Found();
    OtherPlayer other(store, "Wickham");
    EXPECT_EQ(other.Ask(Apply(Guilds().myGuildData->inDate)).statusCode, "200");
    // The application came after the client had loaded the guild, so the flag is needed for the
    // next tab to fetch it.
    Guilds().hasChangedGuildData = true;
    Hall()->OnClickMenuButtons(CUIInGameGuildPopup::GuildMember);
    Pass(1);
    const auto members = Hall()->panels[1].As<CUIInGameGuildPopup_GuildMemberPanel>();
    Tap(members->menuButtons[1]->button);
    ASSERT_EQ(members->uiInGameGuildApplicantCards[0]->account, other.Id());
    Tap(members->uiInGameGuildApplicantCards[0]->approveButton);
    EXPECT_EQ(other.Ask(MyGuild()).statusCode, "200");

    Tap(members->menuButtons[0]->button);
    ASSERT_EQ(Guilds().GuildMemberDataList.size(), 2u);
    Tap(members->uiInGameGuildMemberCards[1]->authorityButton);
    Tap(Opened<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    EXPECT_TRUE(Guilds().myGuildData->viceMasterList.contains(other.Id()));
    // The promotion is checked from his side as well: the backend now answers his request for the
    // applicants.
    EXPECT_EQ(other.Ask(Applicants(1, 0)).statusCode, "200");

    Tap(members->withdrawButton);
    const auto leaving = Opened<CUIInGameGuildWithdrawPopup>("UIInGameGuildWithdrawPopup");
    // The word for leaving has to be typed in before confirming. Even so, the master is kept while
    // there is another member.
    leaving->inputField->SetText(Localized("Name_Withdraw"));
    Tap(leaving->confirmButton);
    EXPECT_TRUE(Guilds().myGuildData) << "a master stays while others remain";
    EXPECT_TRUE(HasRead("Msg_HandOverFirst"));
    leaving->OnClickCloseButton();
    Pass(0.6);

    Tap(members->uiInGameGuildMemberCards[1]->expelButton);
    Tap(Opened<CUIInGameGuildExpelPopup>("UIInGameGuildExpelPopup")->confirmButton);
    // After the expulsion the backend answers 412 where it answered 200 when he was a member.
    EXPECT_EQ(other.Ask(MyGuild()).statusCode, "412");
    EXPECT_EQ(Guilds().GuildMemberDataList.size(), 1u);

    Tap(members->withdrawButton);
    // Uses the handle from the first opening, so it relies on the reopened popup being the same
    // object. As the last member the master may now leave, which closes the hall and clears the
    // name.
    Tap(leaving->confirmButton);
    EXPECT_FALSE(Guilds().myGuildData);
    EXPECT_FALSE(Hall());
    EXPECT_EQ(UserProfileData()->GuildName, "");
}

}  // namespace
}  // namespace lamp
