/*
 * Plays chat from both ends at once. The client under test runs with its real windows, while a
 * second LocalBackend on the same store carries requests for another account, so whatever one side
 * writes the other can read. The second side answers at once through Carry; the client learns of
 * things as time passes, which is why a Pass stands between an act and the look at its result. The
 * tests then compare three places: the manager's lists of recent lines, the cards and the strip
 * that show them, and the room as the backend tells it.
 */
#include <set>

#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/social/BlockPopups.h"
#include "lampwright/ui/social/CUIInGameChatPopup.h"
#include "services/Chat.h"
#include "services/Operations.h"
#include "services/local/SampleWorld.h"

namespace lamp {

// The player and somebody else, who plays in another process, talk with each other.
struct ChatTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        // Built on the store the player's backend uses; with a store of its own the two would not
        // meet in any room.
        other = std::make_unique<LocalBackend>(store, assets.GameData());
        otherCaller = Enter("other");
        other->Carry(SetNickname("Wick"), otherCaller);
        backend.Wait(SetNickname("Ember"));
        // The nickname was set by a direct request, so the client's own record is given the same
        // one here. A later test expects "Ember" on the card of the player's own line.
        Records().UserInfo.nickname = "Ember";
        Pass(0.1);
    }
    // The answer to the sign-up is not looked at, so the same name can be entered again: the
    // log-in then gives a new session of the same account. Tests rely on this both to report twice
    // as one reader and to end an earlier session.
    BackendCaller Enter(const std::string& name) {
        other->Carry(SignUp(name, "secret"), {});
        const BackendAnswer session = other->Carry(LogIn(name, "secret"), {});
        return {session.body["inDate"], session.body["session"]};
    }
    // The line is one text of eleven fields, and their order matters: 0 is the account, 1 the
    // rank, 3 the guild, 4 the weapon, 7 what was said and 10 the mark of a newcomer. The writer
    // need not have joined the room first; several tests call this without a join and the sending
    // is still expected to succeed.
    void OtherSays(const std::string& text, const char* newbie = "0") {
        const std::string line = CChatItem::Compose({otherCaller.account, "4", "3-7", "Wolves", "1001",
                                                     "2001", "0", text, "0", "1772672523", newbie});
        EXPECT_TRUE(other->Carry(SendChatLine("server-kr", "server-1", line), otherCaller).success);
    }
    // Goes through the input at the widget's place on the screen rather than calling its handler,
    // so a window lying in front gets the tap instead. Close such a window before tapping what is
    // behind it.
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    static UIInGameChatPanel& Strip() { return *UIInGameManager::Instance()->InGamePanel->inGameChatPanel; }

    std::unique_ptr<LocalBackend> other;
    BackendCaller otherCaller;
};

TEST_F(ChatTest, WhatOneSaysTheOtherReadsWithinASecond) {
    ClearField();
    OtherSays("good <color=#FF0000>evening</color>", "1");
    Pass(1);
    EXPECT_TRUE(Strip().chatText->text.ends_with("Wick : good <color=#FF0000>evening</color>"));
    // Other people's text is shown as plain characters. If the strip read markup, the colour tags
    // in this line would take effect instead of standing there as written.
    EXPECT_FALSE(Strip().chatText->isRich);
    Tap(*Strip().button);
    const auto talk = Popups()->GetOpenedPopupByName<CUIInGameChatPopup>();
    ASSERT_TRUE(talk);
    const UIInGameChatMsgCard& card = *talk->uiInGameChatMsgCardList[0];
    EXPECT_EQ(card.nickNameText->text, "Wick");
    EXPECT_EQ(card.guildNameText->text, "< Wolves >");
    EXPECT_TRUE(card.newbieImage->Object().IsActive());

    // Gives the player a place on the newcomers' board. Since his account is from today, the line
    // he sends must carry this rank, 12, in field 1.
    CBackendRankingManager::Instance()->Board(RankType::Newbie).myRankItem = CRankItem{.rank = "12"};
    talk->inputField->TakeKeyboard();
    // The field drops '|', '<' and '>' from what is typed, so "a|b <c>" becomes "ab c". A bar let
    // through could be taken for part of the "||" between fields.
    input.Type("a|b <c>");
    // Opens the list of blocked users over the chat. Enter must not send while that window is in
    // front, so the text has to be still in the field afterwards.
    Tap(*talk->blockUserButton);
    input.Enter();
    Pass(1);
    EXPECT_EQ(talk->inputField->GetText(), "ab c") << "another window is in front";
    Popups()->ClosePopup<CUIInGameBlockUserListPopup>();
    Pass(0.5);
    // The field needs the keyboard again once the other window has been closed; then the same key
    // sends the text that was kept.
    talk->inputField->TakeKeyboard();
    input.Enter();
    Pass(1);
    EXPECT_EQ(talk->uiInGameChatMsgCardList[1]->msgText->text, "ab c");
    EXPECT_EQ(talk->uiInGameChatMsgCardList[1]->nickNameText->text, "Ember");
    const Json lines = other->Carry(JoinChat("server-kr", "server-1"), otherCaller).body["lines"];
    const std::vector<std::string> fields = Split(lines[1]["text"].get<std::string>(), "||");
    ASSERT_EQ(fields.size(), 11u);
    EXPECT_EQ(fields[0], backend.Session().inDate);
    EXPECT_EQ(fields[1], "12") << "among the newcomers";
    EXPECT_EQ(fields[4], ToText(UserProfileData()->GetEquipItemId(EquipItemType::Weapon)));
    EXPECT_EQ(fields[10], "1") << "an account of today";

    // A sent line leaves the field empty, so text that is still there was refused. One case is
    // refused for its slash, the other for its length of 512 characters.
    for (const std::string& refused : {std::string("a/b"), std::string(512, 'a')}) {
        talk->inputField->SetText(refused);
        talk->OnClickSendButton();
        EXPECT_EQ(talk->inputField->GetText(), refused);
    }
}

TEST_F(ChatTest, TheStripAndTheOpenWindowFollowWhatPeopleSay) {
    PopulatePlayers(*store, assets.GameData());
    const auto talk = Open<CUIInGameChatPopup>();
    std::set<std::string> said;
    for (int time = 0; time < 6; ++time) {
        // The wall clock jumps ten minutes while the game itself runs for one second, so the other
        // players get time to talk without the test playing through it.
        clock.SkipWallTime(600);
        Pass(1);
        const auto& lines = CBackendChatManager::Instance()->recentPublicChatItemList;
        ASSERT_FALSE(lines.empty());
        EXPECT_EQ(Strip().chatText->text, lines.back()->InShort());
        // Cards stand in the order of the list, so the newest line, at size - 1, is on the card
        // with the same index.
        EXPECT_EQ(talk->uiInGameChatMsgCardList.at(lines.size() - 1)->msgText->text, lines.back()->msg);
        said.insert(Strip().chatText->text);
    }
    // Six rounds need five different texts, which leaves room for one repetition but fails if the
    // strip stands still.
    EXPECT_GE(said.size(), 5u);
}

TEST_F(ChatTest, WhatTheGuildSaysStaysInTheGuild) {
    using Item = ChatItemPtr;
    const auto talk = Open<CUIInGameChatPopup>();
    const int guildTab = static_cast<int>(CUIInGameChatPopup::ChatType::Guild);
    talk->OnClickMenuButtons(guildTab);
    EXPECT_EQ(talk->menuIdx, 0) << "he has none";

    const ColumnBag meta = ColumnBag().Add("server", UserProfileData()->Server);
    other->Carry(CreateGuild("Wolves", 10, meta, Country::Japan), otherCaller);
    // With this the application below makes the player a member at once, without anyone having to
    // accept him. It must be set before he applies.
    other->Carry(SetImmediateRegistration(true), otherCaller);
    const std::string guild = backend.Wait(GuildByName("Wolves")).body.value("guildInDate", "");
    ASSERT_TRUE(backend.Wait(Apply(guild)).success);
    // The application went straight to the backend, so the client has to ask for its guild before
    // the guild tab will open.
    CBackendGuildManager::Instance()->GetMyGuildInfoV3({});
    Pass(0.5);
    talk->OnClickMenuButtons(guildTab);
    Pass(0.5);
    talk->inputField->SetText("howl");
    Tap(*talk->sendButton);

    // The guild's room has the same word for its group and its name. Holding exactly one line
    // shows that the message was sent once and to this room.
    const Json heard = other->Carry(JoinChat(guildChat, guildChat), otherCaller).body["lines"];
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_EQ(Split(heard[0]["text"].get<std::string>(), "||")[7], "howl");
    // Eight fields are enough here, as the text is field 7 and those after it may be left out.
    const std::string answer = CChatItem::Compose({otherCaller.account, "", "", "", "", "", "", "awoo"});
    other->Carry(SendChatLine(guildChat, guildChat, answer), otherCaller);
    Pass(1);
    const CBackendChatManager& chat = *CBackendChatManager::Instance();
    EXPECT_EQ(talk->uiInGameChatMsgCardList[1]->msgText->text, "awoo");
    // The list of all lines takes in guild lines too. Counting exactly one catches a line that is
    // added twice, while the public list below has to stay empty.
    EXPECT_EQ(
        std::ranges::count(chat.recentAllChatItemList, "awoo", [](const Item& line) { return line->msg; }),
        1);
    EXPECT_TRUE(chat.recentPublicChatItemList.empty());

    // Leaving is again a request made past the client's managers. The client has to notice by
    // itself, drop the connection and empty the guild's lines, or the talk of a guild he has left
    // would stay on his screen.
    ASSERT_TRUE(backend.Wait(Leave()).success);
    Pass(1);
    EXPECT_FALSE(chat.IsChatConnect(ChatKind::Guild));
    EXPECT_TRUE(chat.recentGuildChatItemList.empty());
}

TEST_F(ChatTest, WhoIsBlockedIsNotHeardUntilHeIsLetIn) {
    OtherSays("first");
    Pass(1);
    const auto talk = Open<CUIInGameChatPopup>();
    talk->OnClickUIInGameChatMsgCards(0);
    const auto question = Popups()->GetOpenedPopupByName<CUIInGameBlockAndReportPopup>();
    ASSERT_TRUE(question);
    Pass(0.5);
    Tap(*question->blockButton);
    // Blocking hides the card but keeps it and its line. That is why the same card, index 0, can
    // come back below without anything being said again.
    EXPECT_FALSE(talk->uiInGameChatMsgCardList[0]->Object().IsActive());
    EXPECT_TRUE(question->unblockButton->Object().IsActive());
    // The question lies over the chat and would take the next tap, so it is closed and given time
    // to go.
    Popups()->ClosePopup(question);
    Pass(0.5);
    Tap(*talk->blockUserButton);
    const auto list = Popups()->GetOpenedPopupByName<CUIInGameBlockUserListPopup>();
    ASSERT_TRUE(list);
    Tap(*list->uiInGameBlockUserCardList[0]->unblockButton);
    EXPECT_TRUE(talk->uiInGameChatMsgCardList[0]->Object().IsActive());
    // The one blocked user has been let in, so the list shows its empty state in the same step
    // that brings his line back.
    EXPECT_TRUE(list->emptyPanel->Object().IsActive());
}

TEST_F(ChatTest, AnUnkindLineStaysWithItsWriter) {
    const auto talk = Open<CUIInGameChatPopup>();
    // Returns what is left in the field after sending: an empty text means the line went out, the
    // same text means it was refused and the writer can still change it.
    const auto send = [&](const char* text) {
        talk->inputField->SetText(text);
        Tap(*talk->sendButton);
        return talk->inputField->GetText();
    };
    const auto alert = [] {
        return UIInGameManager::Instance()
            ->InGameAlertMessagePanel->UIInGameAlertMessageList.back()
            ->MsgText->text;
    };
    Pass(0.5);
    EXPECT_EQ(send("Idiot!"), "Idiot!");
    // The alert names the word as "idiot" although "Idiot!" was written, so neither the capital
    // nor the mark after it hides the word from the check.
    EXPECT_EQ(alert(), Localized("Msg_UnkindWord", {"idiot"}));
    EXPECT_EQ(send("Come closer"), "");
    // One line in the room, from two attempts: the unkind one did not reach it.
    EXPECT_EQ(other->Carry(JoinChat("server-kr", "server-1"), otherCaller).body["lines"].size(), 1u);

    // Cuts the connection. The text must stay in the field, so that nothing is lost, and the alert
    // must name this cause and not the word check.
    backend.Faults().isCut = true;
    EXPECT_EQ(send("Hello?"), "Hello?");
    EXPECT_EQ(alert(), Localized("Msg_ChatDisconnect"));
}

TEST_F(ChatTest, HiddenAndDeletedLinesGoFromEveryScreen) {
    OtherSays("first");
    OtherSays("second");
    Pass(1);
    const auto talk = Open<CUIInGameChatPopup>();
    // Joins the texts of the active cards, each followed by a space. Hidden cards stay in the
    // list, so counting the list would not tell what is on the screen.
    const auto shown = [&] {
        std::string texts;
        for (const auto& card : talk->uiInGameChatMsgCardList)
            if (card->Object().IsActive()) texts += card->msgText->text + " ";
        return texts;
    };
    ASSERT_EQ(shown(), "first second ");
    // Held by its own pointer, because the line is still needed for the player's report after
    // others have reported it. Its index and tag are what tells the backend which line is meant.
    const ChatItemPtr second = CBackendChatManager::Instance()->recentAllChatItemList.back();
    const auto report = [&](const char* name, const char* room) {
        const BackendCaller reader = Enter(name);
        other->Carry(JoinChat("server-kr", room), reader);
        return other->Carry(ReportChatLine(second->index, second->tag, "worse", ""), reader).statusCode;
    };
    // These three join another room than the one where the line was said, so the backend does not
    // find it for them. Their tries must not count towards hiding it.
    for (const char* stranger : {"one", "two", "three"}) EXPECT_EQ(report(stranger, "server-2"), "404");
    // All three reports are accepted, but "reader" is one account reporting twice. That makes two
    // reporters, and the line stays; the player's own report further down is the third and takes
    // it away.
    for (const char* reader : {"reader", "reader", "listener"}) EXPECT_EQ(report(reader, "server-1"), "200");
    // The reporter passed "worse" as the text, yet what is stored is the line as it was said, with
    // "second" in field 7. Otherwise a reporter could put words in somebody's mouth.
    auto kept = store->Ask("SELECT text FROM chatReports");
    ASSERT_TRUE(kept.executeStep());
    EXPECT_EQ(Split(kept.getColumn(0).getString(), "||").at(7), "second") << "whatever he tells of it";
    Pass(1);
    EXPECT_EQ(shown(), "first second ") << "two have reported it";
    CBackendChatManager::Instance()->ReportUser(*second, {});
    Pass(1);
    EXPECT_EQ(shown(), "first ");
    // With its newest line gone, the strip has to fall back to the one before it.
    EXPECT_TRUE(Strip().chatText->text.ends_with("first"));
    EXPECT_EQ(other->Carry(JoinChat("server-kr", "server-1"), otherCaller).body["lines"].size(), 1u);

    // When an account withdraws, its remaining lines go as well. Nothing is left then, and the
    // strip shows its invitation to chat.
    other->Carry(Withdraw(), otherCaller);
    Pass(1);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(Strip().chatText->text, Localized("Msg_PutChatting"));
}

TEST_F(ChatTest, AWhisperIsForOneAlone) {
    struct Listener {
        std::string heard;
        void Hear(const ChatMessage& whisper) { heard += whisper.gamerName + ": " + whisper.text; }
    } listener;
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    // Whispers come through this callback and not through the lists of recent lines, which the
    // test expects to stay empty.
    chat.OnWhisperMessageCallback.Add(&listener, &Listener::Hear);
    EXPECT_TRUE(other->Carry(Whisper("Ember", "psst"), otherCaller).success);
    Pass(1);
    EXPECT_EQ(listener.heard, "Wick: psst");
    EXPECT_TRUE(chat.recentAllChatItemList.empty());
    // Blocking goes by nickname. The second whisper is sent as before, but what the listener has
    // heard must not grow.
    chat.blockUserDataList = {"Wick"};
    other->Carry(Whisper("Ember", "again"), otherCaller);
    Pass(1);
    EXPECT_EQ(listener.heard, "Wick: psst");

    // A whisper reaches only somebody who is in a room. Wick has sent without joining one, so he
    // is not found until he joins below.
    EXPECT_EQ(backend.Wait(Whisper("Wick", "yes?")).statusCode, "404") << "he is in no room";
    other->Carry(JoinChat("server-kr", "server-1"), otherCaller);
    // Now that he can be reached, the refusal is about the text: whispers go through the same
    // check of words as lines in a room.
    EXPECT_EQ(backend.Wait(Whisper("Wick", "you idiot")).errorCode, unkindWord);
    chat.Get<BackendChat>()->SendWhisperMessage("Wick", "yes?");
    Pass(0.1);
    EXPECT_EQ(other->Events(otherCaller).back()["line"]["text"], "yes?");
}

TEST_F(ChatTest, APlayersOwnRoomIsForThoseWhoKnowItsPassword) {
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    // Just the status of what Wick asks for, as this test is mostly about who is let in and who is
    // turned away.
    const auto ask = [&](const BackendRequest& request) {
        return other->Carry(request, otherCaller).statusCode;
    };
    EXPECT_EQ(ask(JoinPrivateChat("friends", 7, "")), "404");
    // The room is number 7 of the group "friends", for two people, with "lamp" as its password.
    // The player who creates it is in it at once, which leaves one place.
    chat.Get<BackendChat>()->SendCreatePrivateChannel("friends", 7, "By the fire", 2, "lamp");
    chat.Get<BackendChat>()->SendJoinPrivateChannel("friends", 7, "lamp");  // he is there
    Pass(0.1);
    // The answers tell the cases apart: 409 for a number already in use, 403 for a wrong password
    // or for going round the password by the ordinary join or by sending without having joined.
    EXPECT_EQ(ask(CreatePrivateChat("friends", 7, "Mine", 2, "")), "409");
    EXPECT_EQ(ask(JoinPrivateChat("friends", 7, "lump")), "403");
    EXPECT_EQ(ask(JoinChat("friends", "7")), "403");
    EXPECT_EQ(ask(SendChatLine("friends", "7", "Let me in!")), "403");
    EXPECT_EQ(ask(JoinPrivateChat("friends", 7, "lamp")), "200");
    // The right password is not enough here: the player and Wick fill both places, so a third
    // account gets 429.
    EXPECT_EQ(other->Carry(JoinPrivateChat("friends", 7, "lamp"), Enter("third")).statusCode, "429");

    // In his own room the player is no longer in the server's, so this line must not appear in his
    // list. What he says with SendMsg goes to room 7 instead, as Wick's last event shows.
    OtherSays("to the world");
    chat.SendMsg("to friends");
    Pass(1);
    ASSERT_EQ(chat.recentPublicChatItemList.size(), 1u);
    EXPECT_EQ(chat.recentPublicChatItemList[0]->msg, "to friends");
    EXPECT_EQ(other->Events(otherCaller).back()["line"]["name"], "7");

    // Leaving his own room brings the player back to the server's without another call, within the
    // six seconds given here. The list is then filled with what was said there meanwhile, in place
    // of the talk among friends.
    chat.LeaveChannel(ChatKind::Public);
    Pass(6);
    ASSERT_EQ(chat.recentPublicChatItemList.size(), 1u);
    EXPECT_EQ(chat.recentPublicChatItemList[0]->msg, "to the world") << "he is back there";
    // Wick is the last one there, since the player has left before. The room ends with him, so
    // even the right password gets 404 afterwards.
    EXPECT_EQ(ask(LeaveChat("friends", "7")), "200");
    EXPECT_EQ(ask(JoinPrivateChat("friends", 7, "lamp")), "404") << "it has closed behind the last one";
}

TEST_F(ChatTest, OneHearsWhenAnotherPlayerComesAndGoes) {
    struct Listener {
        int here = 0;
        void Enter() { ++here; }
        void Leave() { --here; }
    } listener;
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    chat.OnJoinChannelPlayerCallback.Add(&listener, &Listener::Enter);
    chat.OnLeaveChannelPlayerCallback.Add(&listener, &Listener::Leave);
    // Joins the same room twice. The listener must hear of one arrival, not two, or his count
    // would not come back to 0 when the other leaves once.
    for (int time = 0; time < 2; ++time) other->Carry(JoinChat("server-kr", "server-1"), otherCaller);
    Pass(1);
    EXPECT_EQ(listener.here, 1);
    // A new log-in ends the earlier session and with it that session's place in the room. This is
    // how the player hears of the leaving, without any request to leave.
    Enter("other");  // anew, in a window that joins nothing
    Pass(1);
    EXPECT_EQ(listener.here, 0);
}

TEST_F(ChatTest, TheReasonsOfAReportAreReadInOnesLanguage) {
    // A set keeps equal texts once, so four entries prove that four languages gave four different
    // texts. An answer that did not come would leave fewer.
    std::set<std::string> texts;
    for (const int language : {CStringManager::Korean, CStringManager::Japanese,
                               CStringManager::ChineseSimplified, CStringManager::English}) {
        Texts().ChangeLanguage(language);
        CBackendChatManager::Instance()->Get<BackendChat>()->GetReportReasons(
            {&Game(), [&](const BackendChat::Reasons& reasons) { texts.insert(reasons.at("Spam")); }});
        Pass(0.1);
    }
    EXPECT_EQ(texts.size(), 4u);
    EXPECT_FALSE(texts.contains(""));
}

TEST_F(ChatTest, TheRoomsAndOnesPlaceInThemAreRightWhateverHappens) {
    CBackendChatManager& chat = *CBackendChatManager::Instance();
    // The answer comes by callback into a local variable, so time has to pass before the function
    // reads it and returns. Each call asks anew; the count is not taken from an earlier list.
    const auto players = [&] {
        bool success = false;
        chat.GetGroupChannelList("server-kr", {&chat, [&](bool found) { success = found; }});
        Pass(0.1);
        EXPECT_TRUE(success);
        EXPECT_EQ(chat.groupsList.at(0).alias, "server-1");
        return chat.groupsList.at(0).joinedUserCount;
    };
    EXPECT_EQ(players(), 1);
    EXPECT_EQ(chat.groupsList.at(0).maxUserCount, 1000);
    other->Carry(JoinChat("server-kr", "server-1"), otherCaller);
    EXPECT_EQ(players(), 2);
    other->Carry(LeaveChat("server-kr", "server-1"), otherCaller);
    EXPECT_EQ(players(), 1);

    CBackendNotificationManager::Instance()->Connect();
    OtherSays("before");
    Pass(1);
    backend.Faults().isCut = true;
    Pass(0.1);
    EXPECT_FALSE(chat.IsChatConnect(ChatKind::Public));
    EXPECT_EQ(Strip().chatText->text, Localized("Msg_ChatDisconnect"));
    // Said while the player is cut off. After coming back he must be given this line without
    // getting "before" a second time, which is why the list is expected to hold exactly two.
    OtherSays("meanwhile");
    backend.Faults().isCut = false;
    Pass(3);
    EXPECT_TRUE(chat.IsChatConnect(ChatKind::Public));
    EXPECT_TRUE(Strip().chatText->text.ends_with("meanwhile"));
    EXPECT_EQ(chat.recentAllChatItemList.size(), 2u);

    SignIn();  // anew: in no room, until he joins again
    EXPECT_TRUE(backend.Wait(ChatStatus()).Rows().empty());
    // Asking for the status makes the client see that its new session is in no room and join
    // again. The room still counts one player, so the old session has not stayed behind in it.
    chat.GetChatStatus({});
    Pass(0.5);
    EXPECT_EQ(backend.Wait(ChatStatus()).Rows().size(), 1u);
    EXPECT_EQ(players(), 1);
    EXPECT_EQ(chat.recentAllChatItemList.size(), 2u);
}

TEST_F(ChatTest, TheLastThirtyLinesAreKept) {
    // Of the 45 lines the first 15 fall out, so the oldest of the 30 that stay is "16".
    for (int i = 1; i <= 45; ++i) OtherSays(ToText(i));
    Pass(1);
    // A reference to the manager's own list, not a copy. That is how the same name shows it full,
    // emptied by Setup and then filled again from the backend.
    const auto& lines = CBackendChatManager::Instance()->recentPublicChatItemList;
    ASSERT_EQ(lines.size(), 30u);
    EXPECT_EQ(lines.front()->msg, "16");
    CBackendChatManager::Instance()->Setup();
    EXPECT_TRUE(lines.empty());
    Pass(0.1);
    EXPECT_EQ(lines.size(), 30u) << "what was said before one came";
}

TEST_F(ChatTest, LinesWithTooFewFieldsAndOfTheServiceAreRead) {
    // Just two fields: "5" lands in field 1, the rank, and the items, which would come later, are
    // zero instead of failing.
    const CChatItem few({.text = "x||5"}, false);
    EXPECT_EQ(few.rank, "5");
    EXPECT_EQ(few.viewItems, (std::array{0, 0, 0}));
    EXPECT_FALSE(few.isSystemMsg);
    // Seven separators put the text in field 7. Its line break becomes a space, so a player cannot
    // stretch a card with it.
    EXPECT_EQ(CChatItem({.text = "x||||||||||||||a\nb"}, false).msg, "a b")
        << "its card is as high as the text";
    // A line of the service is taken whole. The "||" in it is part of the text and does not divide
    // it into fields.
    const CChatItem service({.type = 0, .text = "a||b"}, true);
    EXPECT_TRUE(service.isSystemMsg);
    EXPECT_EQ(service.msg, "a||b");
}

}  // namespace lamp
