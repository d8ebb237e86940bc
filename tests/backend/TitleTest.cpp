/*
 * Plays the way from the title screen to the battle, as a new and as a returning player, and
 * breaks it at each step to see what the player is left with. Most tests restart the game within
 * one test: backend, assets and main loop are ended and Start builds them again, while the store
 * and the settings stay. Faults are set after Start and before time passes, so they meet the
 * requests of that run. Panel, Message and Alert then tell what is on screen.
 */
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/title/TitleManager.h"

#include <fstream>

#include "engine/Input.h"
#include "engine/base/Device.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/title/CUINicknamePopup.h"
#include "lampwright/ui/title/CUIProloguePopup.h"
#include "lampwright/ui/title/UITitlePanel.h"
#include "lampwright/ui/title/UITitleRankingPanel.h"
#include "lampwright/ui/title/UITitleServerPanel.h"
#include "services/Analytics.h"
#include "services/DamagedRows.h"
#include "services/Operations.h"
#include "services/local/SampleWorld.h"
#include "support/GameTest.h"

namespace lamp {

struct TitleTest : GameTest {
    void SetUp() override {
        GameTest::SetUp();
        device.SetLanguage(10);
    }
    // The platform and the analytics are shared by all tests of the process, so they are put back
    // before the base class ends the game.
    void TearDown() override {
        device.SetPlatform(Platform::Desktop);
        analytics.Reset();
        GameTest::TearDown();
    }
    // Asked for anew each time, because a restart builds another title scene and a kept reference
    // would point into the old one.
    static Ref<UITitlePanel> Panel() { return TitleManager::Instance()->titlePanel(); }
    static void Tap(const Ref<Button>& button) {
        input.Tap(Ref<SceneObject>(&button->Object()));
        Pass(0.2);
    }
    // Taps a free spot of the screen and not a button. Depending on how far the title has come,
    // that confirms the server or starts the battle.
    static void TapBeside() {
        input.Tap(Vector2{100, 300});
        Pass(0.2);
    }
    template <class T>
    static Ref<T> Open(const char* name) {
        return Popups()->GetOpenedPopupByName<T>(name);
    }
    // Gives an empty string when no confirm popup is open, so the tests use it both to read a
    // message and to ask whether there is one.
    static std::string Message() {
        const auto popup = Open<CUIConfirmPopup>("UIConfirmPopup");
        return popup ? popup->contextText->text : "";
    }
    // Reads the text alone and does not ask whether the alert is still shown, so an earlier text
    // can still be found here.
    static std::string Alert() { return CGameManager::Instance()->inGameAlertMessage->MsgText->text; }
    // Until the server is to be chosen.
    static void EnterAsGuest() {
        Pass(1.2);
        Tap(Panel()->GuestLoginButton);
        Pass(0.3);
    }
    // The whole road of a new guest: log in, take the server offered, skip the prologue, wait for
    // its closing question, agree and send a name. It stops there; the caller lets the time pass
    // that the rest of the loading needs.
    void BecomePlayer(const std::string& name) {
        EnterAsGuest();
        TapBeside();
        Tap(Open<CUIProloguePopup>("UIProloguePopup")->skipButton);
        Pass(8);
        Tap(Open<CUIProloguePopup>("UIProloguePopup")->yesButton);
        Open<CUINicknamePopup>("UINicknamePopup")->inputField->SetText(name);
        Tap(Open<CUINicknamePopup>("UINicknamePopup")->createButton);
    }
};

TEST_F(TitleTest, ANewPlayerReachesTheBattleAndTheNextDayOneTouchIsEnough) {
    BecomePlayer("Wick");
    Pass(8);
    ASSERT_TRUE(Panel()->TouchPanel->Object().IsShown());
    TapBeside();
    Pass(4);
    EXPECT_EQ(mainLoop.SceneName(), "InGameScene");
    const std::string account = backend.Session().inDate;

    // Closing and opening the game. The order matters: the old backend, assets and scenes are
    // ended first, and the clock is moved while nothing runs, so the new start sees a day gone by
    // at once (86400 seconds).
    backend.Shutdown();
    assets.Forget();
    mainLoop.EndAll();
    clock.SkipWallTime(86400);
    Start();
    Pass(9);
    EXPECT_EQ(backend.Session().inDate, account);
    EXPECT_EQ(Records().UserInfo.nickname, "Wick");
    // No popup may wait on the second day: the single tap below has to be enough to reach the
    // battle.
    EXPECT_FALSE(Popups()->IsOpenPopup());
    TapBeside();
    Pass(5);
    EXPECT_EQ(mainLoop.SceneName(), "InGameScene");
}

TEST_F(TitleTest, ThePodiumIsShownWhenSomebodyStandsThere) {
    // The other players must be in the store before time is skipped, since the five minutes are
    // what gives them something to be ranked by.
    PopulatePlayers(*store, assets.GameData());
    clock.SkipWallTime(300);  // by then they have played
    BecomePlayer("Wick");
    Pass(12);
    // Podium and logo share the place on the title, so each state is checked as a pair: one shown,
    // the other hidden.
    EXPECT_TRUE(Panel()->RankingPanel->Object().IsShown());
    EXPECT_FALSE(Panel()->titleLogoImage->Object().IsShown());

    backend.Shutdown();
    assets.Forget();
    mainLoop.EndAll();
    clock.SkipWallTime(18 * 3600);  // past seven in the evening the places are counted
    Start();
    Pass(9);
    EXPECT_TRUE(Panel()->TouchPanel->Object().IsShown());
    EXPECT_FALSE(Panel()->RankingPanel->Object().IsShown());
    EXPECT_TRUE(Panel()->titleLogoImage->Object().IsShown());
}

TEST_F(TitleTest, AServerIsChosenOnlyWhenTheBackendHasIt) {
    EnterAsGuest();
    const Ref<UITitleServerPanel> servers = Panel()->ServerPanel;
    EXPECT_EQ(servers->curServerType, ServerType::GLOBAL);
    Tap(servers->currentServerButton->Button);
    // Back closes the innermost thing that is open, here the list of servers. Only with nothing
    // open would it lead to the question about leaving.
    input.Back();
    Pass(0.2);
    EXPECT_FALSE(servers->serverListPanel->Object().IsShown());
    EXPECT_EQ(Message(), "") << "nobody asks whether to leave the game";
    Tap(servers->currentServerButton->Button);
    Tap(servers->listServerButtons[0]->Button);
    EXPECT_EQ(servers->curServerType, ServerType::KR);
    // The choice is written to the backend before the title moves on. When that write is refused
    // the panel must stay, and as the fault counts once, the next tap goes through.
    backend.Faults().On("UpdateRow", {.refuseWith = "503"});
    TapBeside();
    EXPECT_EQ(Alert(), "The server did not answer. Please try again.");
    EXPECT_TRUE(servers->Object().IsShown());
    TapBeside();
    EXPECT_FALSE(servers->Object().IsShown());
    // Read back from the backend and not from the panel: KR is kept in the row as 1.
    EXPECT_EQ(backend.Wait(ReadMyRows("UserProfileData")).Rows()[0]["Server"], 1);
    EXPECT_TRUE(Open<CUIProloguePopup>("UIProloguePopup"));
}

TEST_F(TitleTest, ARefusedLoginLeavesAWayOn) {
    Pass(1.2);
    // Three refusals in a row, each served once. After the first two the button has to come back;
    // the last one is a block, where the only way on is out of the game.
    backend.Faults().On("SignUp", {.refuseWith = "503"});
    Tap(Panel()->GuestLoginButton);
    EXPECT_FALSE(Panel()->LoginLockPanel->IsShown());
    EXPECT_TRUE(Panel()->GuestLoginButton->Object().IsShown());
    backend.Faults().On("LogIn", {.refuseWith = "401"});
    Tap(Panel()->GuestLoginButton);
    EXPECT_TRUE(Panel()->GuestLoginButton->Object().IsShown());
    backend.Faults().On("LogIn", {.refuseWith = "403", .errorCode = "Reason", .message = "blocked"});
    Tap(Panel()->GuestLoginButton);
    // The message shown is put together from two fields of the answer, the text first and the
    // error code on the next line.
    EXPECT_EQ(Message(), "blocked\nReason");
    Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    EXPECT_TRUE(application.HasToQuit());
}

TEST_F(TitleTest, WhereTheRoadCannotGoOnThePlayerReadsIt) {
    // Each of these requests is needed to go on, so failing any one of them must produce a message
    // instead of a title that stands still.
    for (const char* operation : {"SetCountry", "AccountInfo", "ChartList", "ReadRowsOf"}) {
        backend.Shutdown();
        assets.Forget();
        mainLoop.EndAll();
        Start();
        backend.Faults().On(operation, {.refuseWith = "503"});
        // With a remembered login type the game would log in by itself. Removing it brings the
        // guest button back, which EnterAsGuest needs in each round.
        settings.Remove("LOGIN_TYPE");
        EnterAsGuest();
        EXPECT_NE(Message(), "") << operation;
        // A fault that was not used up would otherwise hit the next round's start.
        backend.Faults().Clear();
    }
}

TEST_F(TitleTest, AReturningPlayerIsNeverLockedInWhicheverRequestFails) {
    BecomePlayer("Wick");
    Pass(1);
    for (const char* operation : {"SignUp", "LogIn", "MyCountry", "AccountInfo", "ChartList", "ChartContents",
                                  "ReadRowsOf", "ReadMyRows", "ServerTime", "UserBoards", "TopRanks",
                                  "MyRank", "ProbabilityCards", "Transaction"}) {
        backend.Shutdown();
        assets.Forget();
        mainLoop.EndAll();
        Start();
        // With stays set the operation fails each time it is called, so trying again inside the
        // game cannot hide the failure.
        backend.Faults().On(operation, {.refuseWith = "503", .stays = true});
        Pass(9);
        // A tap beside an open message would be a tap into the popup's scene, so the game is only
        // started when nothing is being asked.
        if (Message().empty()) TapBeside();
        Pass(5);
        const bool isInBattle = mainLoop.SceneName() == "InGameScene";
        // The scene is tested first: in the battle the title panel is not there to be looked at,
        // and the short circuit keeps it from being touched.
        const bool mayTryAgain = !isInBattle && Panel()->GuestLoginButton->Object().IsShown() &&
                                 !Panel()->LoginLockPanel->IsShown();
        // Any one of three ends will do: in the battle, at a login button that is not locked, or
        // in front of a message. Only silence fails.
        EXPECT_TRUE(isInBattle || mayTryAgain || !Message().empty()) << operation;
        backend.Faults().Clear();
    }
    log.ForgetErrors();  // records that could not be read are one
}

TEST_F(TitleTest, WhoMayMissSomethingReadsThatBeforeHeGoesOn) {
    BecomePlayer("Wick");
    Pass(8);
    TapBeside();
    Pass(4);
    backend.Shutdown();
    // Takes the closing brace from the columns of each row, so a text like {"a":1} becomes {"a":1
    // and cannot be read any more. It is done while the backend is down, so no save can put a
    // whole row over the damage.
    store->Do("UPDATE rows SET columns = replace(columns, '}', '')");
    assets.Forget();
    mainLoop.EndAll();
    Start();
    Pass(9);
    TapBeside();
    Pass(3);
    EXPECT_NE(Message().find("A page of your road journal is damaged."), std::string::npos) << Message();
    Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    // The message is a notice and not an end: confirming it leads into the battle, without a
    // second tap on the title.
    Pass(3);
    EXPECT_EQ(mainLoop.SceneName(), "InGameScene");
    EXPECT_FALSE(Popups()->IsOpenPopup());
    // The rows kept as damaged are counted on the backend and compared with the errors logged.
    // Reading a row twice and logging it twice would make the log the longer one.
    EXPECT_EQ(log.Errors(), backend.Wait(ReadMyRows(damagedRows)).Rows().size())
        << "the log names each row once";
    log.ForgetErrors();
}

TEST_F(TitleTest, AGuestIsNeverPutAsideForANewOne) {
    const auto startAgain = [this] {
        backend.Shutdown();
        assets.Forget();
        mainLoop.EndAll();
        // The device keeps its key in memory as well; without forgetting it the changed file would
        // not be read at all.
        device.Forget();
        Start();
        Pass(3);
    };
    // Two files, each enough by itself to find the account again. The test spoils one, then the
    // other, then both.
    const std::filesystem::path key = application.DataFolder() / "device",
                                token = application.DataFolder() / "token";
    BecomePlayer("Wick");
    const std::string account = backend.Session().inDate;
    // The key file can be opened but holds nonsense. The login falls back on the token, and the
    // account takes over a fresh key, which the next step relies on.
    std::ofstream(key) << "damaged";
    startAgain();
    EXPECT_EQ(backend.Session().inDate, account) << "the token opens the account";
    std::filesystem::remove(token);
    startAgain();
    EXPECT_EQ(backend.Session().inDate, account) << "which has taken the new key";

    // With both gone nobody can tell whose device this was. The game must ask and name the folder,
    // where the player might put the files back, before it makes a new guest.
    for (const auto& each : {key, token}) std::filesystem::remove(each);
    startAgain();
    EXPECT_EQ(backend.Session().inDate, "");
    EXPECT_NE(Message().find(application.DataFolder().string()), std::string::npos);
    Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    Pass(1);
    EXPECT_NE(backend.Session().inDate, "") << "but the player may begin anew";
}

TEST_F(TitleTest, AnIdStaysWithItsAccountWhenTheSettingsAreLost) {
    backend.Wait(SignUp("keeper", "right"));
    backend.Wait(LogIn("keeper", "right"));
    const std::string account = backend.Session().inDate;
    // Twice, because the first entry as a guest itself leaves traces on the device, and the second
    // start must come to the same account with those in place.
    for (int start = 0; start < 2; ++start) {
        backend.Shutdown();
        assets.Forget();
        mainLoop.EndAll();
        Start();
        EnterAsGuest();
        EXPECT_EQ(backend.Session().inDate, account) << "he has played here";
    }
    // Entering as a guest must not have replaced the password of the ID.
    EXPECT_TRUE(backend.Wait(LogIn("keeper", "right")).success);
}

TEST_F(TitleTest, AnUnknownKindOfLoginLeavesTheButtons) {
    // A value that no login answers to. The automatic login has to give up and show the buttons
    // instead of waiting.
    settings.SetText("LOGIN_TYPE", "LANTERN");
    Pass(2);
    EXPECT_TRUE(Panel()->GuestLoginButton->Object().IsShown());
}

TEST_F(TitleTest, OnlyANewerVersionOfAForcedUpdateStopsTheRoad) {
    // The first row alone is both newer and forced. The second is newer but of kind 1, the third
    // is forced but older, and the last has one number where the others have three, so the
    // comparison must cope with missing parts.
    const struct {
        const char* version;
        int kind;
        bool stops;
    } rows[] = {{"99.0.0", 2, true}, {"99.0.0", 1, false}, {"0.0.9", 2, false}, {"0", 2, false}};
    device.SetPlatform(Platform::Android);
    for (const auto& row : rows) {
        backend.Shutdown();
        assets.Forget();
        mainLoop.EndAll();
        Start();
        Pass(1.5);
        // Set after the start has made its own check, which is why the check is then called by
        // hand.
        backend.Faults().SetLatestVersion(row.version, row.kind);
        TitleManager::Instance()->GetServerVersion();
        Pass(0.2);
        EXPECT_EQ(!Message().empty(), row.stops) << row.version << " " << row.kind;
        if (!row.stops) continue;
        Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
        EXPECT_FALSE(Message().empty())
            << "who comes back from the store with the old version reads it again";
    }
}

TEST_F(TitleTest, NicknamesAreCheckedBeforeTheyAreSent) {
    // The nickname is sent to the backend, so there has to be a session and a chosen server before
    // the popup is of use.
    EnterAsGuest();
    TapBeside();
    const auto popup = Popups()->ShowPopup<CUINicknamePopup>(SystemCanvas());
    int closed = 0;
    // The callback runs when the popup is done with; counting it shows below that a refused name
    // does not end the popup and an accepted one ends it once.
    popup->Setup(true, {popup, [&] { ++closed; }});
    popup->SetActiveCloseButton(false);
    // Empty, blank, a digit, a sign, and a name that poses as the staff. None may reach the
    // backend, and after each the popup is open with the keyboard still in the field.
    for (const char* wrong : {"", " ", "no1digit", "a#b", "GM운영자"}) {
        popup->inputField->SetText(wrong);
        Tap(popup->createButton);
        input.Back();
        Pass(0.1);
        EXPECT_TRUE(popup->isOpened()) << wrong;
        EXPECT_TRUE(popup->inputField->HasKeyboard()) << wrong;
        EXPECT_EQ(backend.Session().nickname, "");
    }
    popup->inputField->SetText("");
    popup->inputField->TakeKeyboard();
    // Nine letters are typed where eight are allowed, so the last one is dropped while typing and
    // not at sending.
    input.Type("ninechars");
    Pass(0.1);
    EXPECT_EQ(popup->inputField->GetText(), "ninechar") << "no longer than allowed";
    // Four characters, but twelve bytes in UTF-8: a limit counted in bytes would turn this name
    // away.
    popup->inputField->SetText("등불지기");
    backend.Faults().On("SetNickname", {.refuseWith = "503"});
    Tap(popup->createButton);
    EXPECT_EQ(Alert(), "The server did not answer. Please try again.");
    Tap(popup->createButton);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(backend.Session().nickname, "등불지기");
    EXPECT_EQ(Records().UserInfo.nickname, "등불지기");
}

TEST_F(TitleTest, ALateAnswerOfARenameBelongsToTheNameThatWasSent) {
    BecomePlayer("Wick");
    const auto popup = Popups()->ShowPopup<CUINicknamePopup>(SystemCanvas());
    popup->Setup(true, {});
    popup->inputField->SetText("Ember");
    backend.Faults().On("SetNickname", {.delay = 1});
    // Clicked directly, so no time passes and the popup is closed and opened again while the
    // answer is still a second away.
    popup->createButton->Click();
    Popups()->ClosePopup(popup);
    Popups()->ShowPopup<CUINicknamePopup>(SystemCanvas())->Setup(true, {});
    // The popup is one object used twice. An answer that read the field on arrival would store
    // Flint, and one that closed the popup would close the second question.
    popup->inputField->SetText("Flint");
    Pass(2);
    EXPECT_EQ(Records().UserInfo.nickname, "Ember");
    EXPECT_TRUE(popup->isOpened()) << "the second question is still open";
}

TEST_F(TitleTest, TheFormOfAnIdIsFilledByKeys) {
    // Fills the form by keys alone: Tab has to move from the ID to the password and Enter has to
    // send. Both fields are emptied first, as typing adds to what is there.
    const auto fill = [](const char* id, const char* password) {
        Tap(Panel()->CustomLoginButton);
        for (const Ref<TextEntry>& entry :
             {Panel()->UICustomLoginPanel->inputField_id, Panel()->UICustomLoginPanel->inputField_pw})
            entry->SetText("");
        input.Type(id);
        input.Tab();
        input.Type(password);
        input.Enter();
        Pass(0.3);
    };
    Pass(1.2);
    fill("keeper", "right");
    EXPECT_NE(Message().find("keeper"), std::string::npos) << "the id may be mistyped";
    input.Back();
    Pass(0.5);
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(Panel()->UICustomLoginPanel->Object().IsShown());
    // Enter in the form asks the same question again; the account is made only by the confirm
    // button, as the closed session shows.
    input.Enter();
    Pass(0.5);
    EXPECT_FALSE(backend.Session().IsOpen());
    Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    EXPECT_TRUE(backend.Session().IsOpen());
    backend.Shutdown();
    assets.Forget();
    mainLoop.EndAll();
    settings.Remove("LOGIN_TYPE");
    Start();
    Pass(1.2);
    // A known ID with a wrong password gets an alert and keeps the form open. The offer to create
    // an account is for unknown IDs only.
    fill("keeper", "wrong");
    EXPECT_EQ(Alert(), "That ID or password is wrong.");
    EXPECT_TRUE(Panel()->UICustomLoginPanel->Object().IsShown());
    input.Back();
    Pass(0.1);
    EXPECT_FALSE(Panel()->UICustomLoginPanel->Object().IsShown());
    EXPECT_FALSE(Popups()->IsOpenPopup()) << "nobody asks whether to leave the game";
}

TEST_F(TitleTest, WhoHasNotAcceptedTheTermsReadsThat) {
    Pass(1.2);
    // The terms start out accepted, so this first tap takes the consent away and the one further
    // down gives it back.
    Tap(Panel()->privacyButton);
    Tap(Panel()->GuestLoginButton);
    EXPECT_EQ(Alert(), "Please accept the required terms first.");
    EXPECT_FALSE(backend.Session().IsOpen());
    Tap(Panel()->showDetailButton);
    input.Back();
    Pass(0.5);
    EXPECT_FALSE(Popups()->IsOpenPopup());
    EXPECT_FALSE(Panel()->isPrivacyChecked) << "leaving the terms accepts nothing";
    Tap(Panel()->privacyButton);
    Tap(Panel()->GuestLoginButton);
    EXPECT_TRUE(backend.Session().IsOpen());
}

TEST_F(TitleTest, TheBuiltInTableIsReadFieldByField) {
    // A comma between quotes belongs to the field, and the quotes go. The two commas at the end
    // make two empty fields, five in all.
    EXPECT_EQ(TitleManager::SplitCSVFile(R"(k,"x, y",b,,)"),
              (std::vector<std::string>{"k", "x, y", "b", "", ""}));
    // One good row and two bad ones, of which one has an empty key and one too few fields. Only
    // "a" is kept: || becomes a line break, and the carriage return before the line end does not
    // stick to the last field.
    TitleManager::FillLocalStrings("a,가||나,one||two,い,中\r\n,no,key,at,all\nshort,row\n");
    const auto& texts = DicLocalStringData();
    EXPECT_EQ(texts.Count(), 1u);
    EXPECT_EQ((*texts.Find("a"))->Eng, "one\ntwo");
    EXPECT_EQ((*texts.Find("a"))->CN, "中");
}

}  // namespace lamp
