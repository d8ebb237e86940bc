/*
 * Tests what is laid over the battle: fades, the world banner, effects, alerts and the running
 * news. Each widget is built from a piece of markup and then watched as time passes in chosen
 * portions, just before and just after a change is due. Callbacks write names into a shared list,
 * which shows both that they ran and in what order.
 */
#include <fstream>

#include "engine/Template.h"
#include "engine/ui/Layout.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameOverlays.h"
#include "lampwright/ui/main/UIInGameNotificationPanel.h"
#include "support/GameTest.h"

namespace lamp {

// What passes over the battle, and what waits for its end.
struct OverlayTest : GameTest {
    template <class T>
    Ref<T> Show(const std::string& xml) {
        // Templates are loaded from files, so the markup goes through one. The stream is a
        // temporary and closes at the end of its statement, so the file is complete before it is
        // read. The short pass afterwards gives the new widget its first frame.
        const auto file = Folder() / "Shown.xml";
        std::ofstream(file) << xml;
        const auto made =
            SceneObject::Copy(Template::Load(file)->Make(0, mainLoop.TemplateRoot()), SystemCanvas());
        Pass(0.02);
        return made->GetBelow<T>();
    }
    // Notes the name of what has happened.
    Action<> Note(const std::string& name) {
        return {&told, [this, name] { told.push_back(name); }};
    }
    // Hands over the names and leaves the list empty, so each check sees just what happened since
    // the one before.
    std::vector<std::string> Told() { return std::exchange(told, {}); }

 private:
    std::vector<std::string> told;
};

using Names = std::vector<std::string>;

// The dark moment falls between 0.6 and 0.72 seconds, the end before 0.92. The first callback runs
// while the image still hides the view, so a scene can be changed behind it.
TEST_F(OverlayTest, AFadeActsInTheDarkAndAgainWhenItHasCleared) {
    const auto fade = Show<UIInGameFadeInOutPanel>(
        R"(<UIInGameFadeInOutPanel anchor="fill"><image id="FadeInOutImage" hidden="true"/></UIInGameFadeInOutPanel>)");
    fade->FadeInOut(Note("dark"), Note("clear"));
    Pass(0.6);
    EXPECT_EQ(Told(), Names());
    Pass(0.12);
    EXPECT_EQ(Told(), Names{"dark"});
    EXPECT_GT(fade->FadeInOutImage->colour.a, 0.8f);
    Pass(0.2);
    EXPECT_EQ(Told(), Names{"clear"});
    EXPECT_FALSE(fade->FadeInOutImage->Object().IsActive());

    // Of two, both darken and the later one clears.
    fade->FadeInOut(Note("dark 1"), Note("clear 1"));
    Pass(0.3);
    fade->FadeInOut(Note("dark 2"), Note("clear 2"));
    // This is 0.95 seconds after the first fade began, when it would have cleared if alone. The
    // image must stay, as the second began 0.3 later; the first one's closing callback is dropped.
    Pass(0.65);
    EXPECT_TRUE(fade->FadeInOutImage->Object().IsActive());
    Pass(0.4);
    EXPECT_EQ(Told(), (Names{"dark 1", "dark 2", "clear 2"}));
    EXPECT_FALSE(fade->FadeInOutImage->Object().IsActive());

    // What waits for the end may begin the next one.
    fade->FadeInOut({}, {fade, [&] { fade->FadeInOut({}, {}); }});
    Pass(1);
    EXPECT_TRUE(fade->FadeInOutImage->Object().IsActive());
}

TEST_F(OverlayTest, TheBannerOfAWorldStandsForOnePointTwoSeconds) {
    const auto banner = Show<InGameEnterWorldInfoPanel>(R"(<InGameEnterWorldInfoPanel anchor="fill">
        <image id="EnterWorldInfoPanel" hidden="true"><text id="WorldNameText"/><text id="WorldInfoText"/></image>
        </InGameEnterWorldInfoPanel>)");
    // The info text may be empty. The callback is still silent at 1.15 seconds and has come by
    // 1.25, together with the hiding of the banner.
    banner->ShowEnterWorldInfoPanel("Tower", "", Note("over"));
    Pass(0.5);
    EXPECT_FLOAT_EQ(banner->EnterWorldInfoPanel->Object().LocalScale().y, 1);
    EXPECT_EQ(banner->WorldNameText->text, "Tower");
    Pass(0.65);
    EXPECT_EQ(Told(), Names());
    Pass(0.1);
    EXPECT_EQ(Told(), Names{"over"});
    EXPECT_FALSE(banner->EnterWorldInfoPanel->Object().IsActive());
}

TEST_F(OverlayTest, ASecondBossTakesThePlaceOfTheFirst) {
    const auto effects = Show<UIInGameEffectPanel>(
        R"(<object><object name="Canvas" size="960 1080"><UIInGameEffectPanel canvasRect="#Canvas">
        <figure id="transformEffectSG" figure="transform"/><figure id="bossAppearEffectSG" figure="boss_appear"/>
        <figure id="levelUpEffectSG" figure="level_up"/></UIInGameEffectPanel></object></object>)");
    const auto isShown = [](const Ref<UiFigure>& effect) { return effect->Object().IsActive(); };
    EXPECT_FALSE(isShown(effects->bossAppearEffectSG));

    // The second call comes while the first effect is still running and replaces its callback, so
    // "first" is never told.
    effects->ShowBossAppearEffect(Note("first"));
    Pass(0.3);
    effects->ShowBossAppearEffect(Note("second"));
    Pass(5);
    EXPECT_EQ(Told(), Names{"second"});
    EXPECT_FALSE(isShown(effects->bossAppearEffectSG));

    effects->ShowTransformEffectPanel();
    // Unlike the boss effect, this one does not end by itself: it stays after five seconds and
    // goes when it is closed.
    Pass(5);
    EXPECT_TRUE(isShown(effects->transformEffectSG));
    EXPECT_EQ(effects->transformEffectSG->Object().LocalScale(), Vector3(0.5f, 1, 1));
    // The figure is scaled by the width of the canvas against 1920: 960 gives 0.5. It follows a
    // later change without being shown again.
    effects->canvasRect->extraSize.x = 1920;
    Pass(0.1);
    EXPECT_EQ(effects->transformEffectSG->Object().LocalScale(), Vector3(1, 1, 1)) << "the window has grown";
    effects->CloseTransformEffectPanel();
    Pass(5);
    EXPECT_FALSE(isShown(effects->transformEffectSG));

    UserProfileData()->AddLevel(1);
    EXPECT_FALSE(isShown(effects->levelUpEffectSG)) << "a fanfare is for each tenth";
    // Ten levels in a row are bound to include a multiple of ten. The first of them was not one,
    // so it lies within these nine.
    UserProfileData()->AddLevel(9);
    EXPECT_TRUE(isShown(effects->levelUpEffectSG));
    Pass(5);
    EXPECT_FALSE(isShown(effects->levelUpEffectSG));
}

struct AlertTest : OverlayTest {
    void SetUp() override {
        OverlayTest::SetUp();
        // Repeated ids fill one list, so the panel has two places for alerts and one for combat
        // power. The tests count on the two: a third alert has to push one out.
        panel = Show<InGameAlertMessagePanel>(R"(<InGameAlertMessagePanel anchor="fill">
            <UIInGameAlertMessage id="UIInGameAlertMessageList"/>
            <UIInGameAlertMessage id="UIInGameAlertMessageList"/>
            <UIInGameCombatPowerAlertMessage id="uiInGameCombatPowerAlertMessageList" with="GroupOpacity">
              <image id="content bgImage"><text id="msgText msgRect"/></image>
            </UIInGameCombatPowerAlertMessage></InGameAlertMessagePanel>)");
    }
    // Of those that are showing, from back to front.
    Names Texts() const {
        Names texts;
        for (const auto& message : panel->Object().AllBelow<UIInGameAlertMessage>())
            texts.push_back(message->MsgText->text);
        return texts;
    }
    // Differs from Texts in asking for opacity: a message that is covered by another stays active
    // but becomes transparent, and is left out here. It needs a GroupOpacity above each text.
    Names Readable() const {
        Names texts;
        for (const auto& text : panel->Object().AllBelow<Text>())
            if (text->GetAbove<GroupOpacity>()->opacity > 0) texts.push_back(text->text);
        return texts;
    }
    Ref<InGameAlertMessagePanel> panel;
};

TEST_F(AlertTest, NoMessageIsWrittenOverAnother) {
    panel->ShowMsg("the boss has won");
    panel->ShowMsg("not enough");
    Pass(0.1);
    EXPECT_EQ(Readable(), Names{"not enough"});
    panel->ShowCombatPowerMsg(50, 1);
    Pass(0.1);
    EXPECT_EQ(Readable().size(), 1);
    EXPECT_NE(Readable(), Names{"not enough"});
    // The power message is over by now, while the alert, about a second old, still has time left
    // and becomes visible again.
    Pass(0.8);
    EXPECT_EQ(Readable(), Names{"not enough"}) << "it has stood behind the new power";
}

TEST_F(AlertTest, AlertsStandThenRiseAndFade) {
    // An empty message takes no place at all.
    panel->ShowMsg("");
    EXPECT_EQ(Texts(), Names());
    panel->ShowMsg("one");
    panel->ShowMsg("two");
    EXPECT_EQ(Texts(), (Names{"one", "two"}));
    panel->ShowMsg("three");  // the oldest gives way
    EXPECT_EQ(Texts(), (Names{"two", "three"}));

    const Ref<UIInGameAlertMessage> last = panel->UIInGameAlertMessageList.back();
    // The alert stands still at 200 until 1.45 seconds, is rising and fading at 1.6, and has gone
    // by 1.8.
    Pass(1.45);
    EXPECT_EQ(last->BGImage->GetRect()->anchoredPosition, Vector2(0, 200));
    Pass(0.15);
    EXPECT_GT(last->BGImage->GetRect()->anchoredPosition.y, 220);
    EXPECT_LT(last->MsgText->colour.a, 0.9f);
    Pass(0.2);
    EXPECT_EQ(Texts(), Names());
}

TEST_F(AlertTest, CombatPowerIsToldWhenItChangesByOneOrMore) {
    const Ref<UIInGameCombatPowerAlertMessage> message = panel->uiInGameCombatPowerAlertMessageList[0];
    // A change of less than one in either direction is not shown, and neither is a power of 0.5,
    // however large its change. Exactly 1 and -1 do count, as the lines below show.
    for (const auto& [power, change] : {std::pair(0.5, 5.0), {50, 0.9}, {50, -0.9}, {50, 0}}) {
        panel->ShowCombatPowerMsg(power, change);
        EXPECT_FALSE(message->Object().IsActive()) << power << " " << change;
    }
    panel->ShowCombatPowerMsg(50, 1);
    EXPECT_EQ(message->msgText->text, "50<color=#8dffa0>▲1</color>");
    panel->ShowCombatPowerMsg(49, -1);
    EXPECT_EQ(message->msgText->text, "49<color=#ff7a7a>▼-1</color>");
    Pass(0.8);
    EXPECT_FALSE(message->Object().IsActive());
}

TEST_F(OverlayTest, NewsRunAcrossTheBarUntilOthersCome) {
    const auto panel = Show<UIInGameNotificationPanel>(R"(<UIInGameNotificationPanel anchor="fill">
        <UIInGameNotificationAlertMessage id="inGameNotificationAlertMessage">
          <image id="bgImage"/><object id="content" size="400 50"><text id="msgText msgRect" with="SizeFitter" fitWidth="true"/></object>
        </UIInGameNotificationAlertMessage></UIInGameNotificationPanel>)");
    const auto& ticker = *panel->inGameNotificationAlertMessage;
    EXPECT_FALSE(ticker.Object().IsActive());

    const auto chat = CBackendChatManager::Instance();  // not ready when the panel began
    // The panel takes no news until the chat has reported that it is ready, so this comes first.
    chat->OnInitialized.RaiseOnce();
    chat->OnNotification.Raise("subject", "the lamps are lit");
    EXPECT_EQ(ticker.msgText->text, "the lamps are lit");
    // The text starts at the right edge of a bar 400 wide and runs left at 200 a second, so it is
    // near 200 after one second. The tolerance allows for the length of a frame.
    EXPECT_EQ(ticker.msgRect->anchoredPosition, Vector2(400, 0));
    Pass(1);
    EXPECT_NEAR(ticker.msgRect->anchoredPosition.x, 200, 8);
    // One second for the 200 still to go, then the time for the text's own width to leave on the
    // left. The last tenth puts it about 20 into its next round.
    Pass(1 + ticker.msgRect->Width() / 200 + 0.1);
    EXPECT_GT(ticker.msgRect->anchoredPosition.x, 300);  // it has begun again
    chat->OnNotification.Raise("", "again");
    // New text does not wait for the old to run out: it starts at the right edge at once.
    EXPECT_EQ(ticker.msgRect->anchoredPosition, Vector2(400, 0));
}

}  // namespace lamp
