#include "data/records/RecordTest.h"
#include "engine/Input.h"
#include "engine/base/Device.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameOverlays.h"
#include "lampwright/ui/settings/CUIInGameAccountWithdrawPopup.h"
#include "lampwright/ui/settings/CUIInGameLanguageSelectPopup.h"
#include "lampwright/ui/settings/CUIInGameSettingPopup.h"
#include "services/BackendFaults.h"
#include "services/ServiceSettings.h"
#include "services/StandInPanel.h"

namespace lamp {

// The settings in the battle scene, with the player's records loaded.
struct SettingsTest : RecordTest {
    // The order counts: the records are loaded before the scene that shows them, and the popup
    // needs the scene's UIInGameManager for its parent panel. A failed Load ends the set-up there,
    // so no test runs on half a scene.
    void SetUp() override {
        RecordTest::SetUp();
        Charts().curLoadCount = Charts().maxLoadCount = 1;
        Records().UserInfo.subscriptionType = "Guest";
        ASSERT_TRUE(Load());
        Game().LoadScene(GameType::InGame);
        Pass(0.5);
        popup = UIInGameManager::Instance()->ShowPopup<CUIInGameSettingPopup>(
            UIInGameManager::Instance()->MainPopupPanel);
        popup->Setup();
        Pass(0.5);
    }
    // Undoes what single tests change in shared objects, before the base class takes its own part
    // down. Without it a test on Android with a ready sign-in answer would pass both on to its
    // successor.
    void TearDown() override {
        StandInPanel::answerOfTest.reset();
        serviceSettings.Forget();
        device.SetPlatform(Platform::Desktop);
        RecordTest::TearDown();
    }
    // Goes through the input instead of calling the button's handler, then runs half a second so
    // that popups and panels the tap sets off are there for the caller.
    static void Tap(const Ref<Button>& button) {
        input.Tap(Ref<SceneObject>(&button->Object()));
        Pass(0.5);
    }
    template <class T>
    static Ref<T> Open(const char* name) {
        return Popups()->GetOpenedPopupByName<T>(name);
    }
    CUIInGameSettingPopup_GameSettingPanel& GamePanel() { return *popup->gameSettingPanel; }
    // May tap by itself: the first call moves to tab 1, later ones find menuIdx at 1 and just
    // return the panel. So it works inside an expression, also when something has gone back to
    // another tab in between.
    CUIInGameSettingPopup_AccountSettingPanel& AccountPanel() {
        if (popup->menuIdx != 1) Tap(popup->menuButtons[1]->Button());
        return *popup->accountSettingPanel;
    }
    static bool IsBlocked() { return UIInGameManager::Instance()->InGameLoadingPanel->Object().IsActive(); }

    Ref<CUIInGameSettingPopup> popup;
};

TEST_F(SettingsTest, VolumesStayWhereThePlayerPutThem) {
    // The slider holds a fraction, and turning a whole volume into a fraction and back can lose
    // one when the rest is cut off. Only trying all 101 values shows that opening the popup leaves
    // the stored number alone.
    for (int volume = 0; volume <= 100; ++volume) {
        settings.SetInt("BGM", volume);
        popup->Setup();
        EXPECT_EQ(GamePanel().bgmVolumeText->text, ToText(volume));
        EXPECT_EQ(settings.GetInt("BGM"), volume);
    }
    // 0.456 of 100 is 45.6, and 45 is expected: a dragged volume is cut off, not rounded, and the
    // text shows the same number as the setting.
    GamePanel().bgmSlider->Set(0.456f);
    EXPECT_EQ(settings.GetInt("BGM"), 45);
    EXPECT_EQ(GamePanel().bgmVolumeText->text, "45");
    // Mute has no state of its own here: it is volume 0, in the setting and on the slider alike.
    Tap(GamePanel().effectSoundMuteButton);
    EXPECT_EQ(settings.GetInt("EffectSound"), 0);
    EXPECT_EQ(GamePanel().effectSoundSlider->Value(), 0);
}

TEST_F(SettingsTest, AChoiceHoldsAtOnceAndAtTheNextStart) {
    const Ref<UIInGameSettingCard> damage = GamePanel().inGameSettingCards[1];
    EXPECT_EQ(damage->buttonText->text, "ON");
    // A stored value outside 0 and 1 reads as off, so the taps take it from 5 to 1 and then to 0.
    // Only 1 counts as on.
    settings.SetInt("DamageText", 5);
    popup->Setup();
    EXPECT_EQ(damage->buttonText->text, "OFF");
    Tap(damage->Button());
    EXPECT_EQ(settings.GetInt("DamageText"), 1);
    Tap(damage->Button());
    EXPECT_EQ(settings.GetInt("DamageText"), 0);

    EXPECT_TRUE(GamePanel().frameButtons[2]->onImage->Object().IsActive());
    Tap(GamePanel().frameButtons[0]->Button());
    EXPECT_FALSE(GamePanel().frameButtons[2]->onImage->Object().IsActive());
    EXPECT_EQ(application.TargetFrameRate(), 30);
    // Overwrites the rate behind the setting's back. The 30 after the scene is loaded can then
    // only come from the stored choice.
    application.SetTargetFrameRate(60);
    Game().LoadScene(GameType::InGame);
    EXPECT_EQ(application.TargetFrameRate(), 30);
}

TEST_F(SettingsTest, ALanguageIsTakenWhenItIsConfirmed) {
    Texts().ChangeLanguage(CStringManager::ChineseTraditional);
    const auto open = [&] {
        Tap(AccountPanel().languageChangeButton);
        return Open<CUIInGameLanguageSelectPopup>("UIInGameLanguageSelectPopup");
    };
    const auto languages = open();
    ASSERT_TRUE(languages);
    // The Chinese button must keep the traditional script when that is the current one, and not
    // fall back to another kind of Chinese.
    Tap(languages->chineseButton);
    EXPECT_EQ(languages->curLanguage, CStringManager::ChineseTraditional);
    Tap(languages->japaneseButton);
    Tap(languages->cancelbutton);
    EXPECT_EQ(settings.GetInt("LanguageType"), CStringManager::ChineseTraditional);
    // Opening again shows the same popup object, so the reference from the first time still
    // serves. The Japanese picked before the cancel must be gone from it.
    open();
    EXPECT_EQ(languages->curLanguage, CStringManager::ChineseTraditional);
    Tap(languages->japaneseButton);
    Tap(languages->confirmbutton);
    EXPECT_EQ(settings.GetInt("LanguageType"), CStringManager::Japanese);
    // Texts already on screen change with the confirmation, without the popup being set up anew.
    EXPECT_EQ(popup->inGameTitlePanel->titleText->text, "設定");
    EXPECT_EQ(popup->menuButtons[1]->GetText(), "アカウント");
    EXPECT_EQ(AccountPanel().languageText->text, "日本語");
}

TEST_F(SettingsTest, SigningOutSavesFirstAndLeavesNothingOfTheAccount) {
    settings.SetText("LOGIN_TYPE", "GUEST");
    UserGoodsData()->AddItem(*DicGoodsData().Find(DataId::Gold), 500);
    // Puts the 500 gold among the saves that wait, so that signing out has something to send.
    Records().AddSaveUserData(*UserGoodsData(), UserGoodsData()->GetParam());

    const auto signOut = [this] {
        Tap(AccountPanel().logOutButton);
        EXPECT_FALSE(application.HasToQuit()) << "he is asked first";
        Tap(Open<CUIConfirmPopup>("UIConfirmPopup")->confirmButton);
    };
    // The save is refused once. Signing out then has to stop halfway: no quit, no loading panel
    // left over the screen, and the login type still there for another try.
    backend.Faults().On("Transaction", {.refuseWith = "500"});
    signOut();
    EXPECT_FALSE(application.HasToQuit());
    EXPECT_FALSE(IsBlocked());
    EXPECT_EQ(settings.GetText("LOGIN_TYPE"), "GUEST");

    signOut();
    EXPECT_TRUE(application.HasToQuit());
    // The settings are looked at after the loop has quit, so that nothing written while closing
    // down can bring the login back unnoticed.
    mainLoop.Quit();
    EXPECT_FALSE(settings.Has("LOGIN_TYPE"));
    EXPECT_FALSE(settings.Has("OFFLINE"));
    SignIn();
    EXPECT_GE(Row("UserGoodsData").at("Gold"), 500) << "the battle goes on behind the settings";
}

TEST_F(SettingsTest, AGuestLinksAGoogleAccountThatIsFree) {
    device.SetPlatform(Platform::Android);
    serviceSettings.Set("googleSignIn", true);
    const auto link = [&](bool signsIn) {
        StandInPanel::answerOfTest = signsIn;
        popup->Setup();
        Tap(AccountPanel().loginButton);
        Pass(0.5);
        EXPECT_FALSE(IsBlocked());
    };
    EXPECT_EQ(AccountPanel().accountText->text, "Guest");
    link(false);
    EXPECT_EQ(AccountPanel().accountText->text, "Guest");
    link(true);
    EXPECT_EQ(AccountPanel().accountText->text, "google");
    EXPECT_FALSE(AccountPanel().loginButton->Object().IsActive());
    EXPECT_FALSE(Popups()->IsOpenPopup() && Open<CUIConfirmPopup>("UIConfirmPopup"));
}

// Taken between the question and the change, the backend signs in whom it belongs to.
TEST_F(SettingsTest, ALinkThatSomebodyElseTookWritesNothingMore) {
    device.SetPlatform(Platform::Android);
    serviceSettings.Set("googleSignIn", true);
    StandInPanel::answerOfTest = true;
    popup->Setup();
    // 409 is the HTTP status for a conflict: the account was free when asked about and is taken
    // when the change is sent.
    backend.Faults().On("ChangeToFederated", {.refuseWith = "409"});
    Tap(AccountPanel().loginButton);
    Pass(0.5);
    const auto message = Open<CUIConfirmPopup>("UIConfirmPopup");
    ASSERT_TRUE(message);
    EXPECT_EQ(message->contextText->text, Localized("Msg_AlreadyConnected"));
    // From here on a save is not even queued, since this player's records would otherwise be
    // written under an account that is not his.
    Records().AddSaveUserData(*UserGoodsData(), UserGoodsData()->GetParam());
    EXPECT_FALSE(Records().HasPendingSaves());
    Tap(message->confirmButton);
    EXPECT_TRUE(application.HasToQuit());
    EXPECT_FALSE(settings.Has("LOGIN_TYPE"));
}

TEST_F(SettingsTest, AnAccountIsDeletedOnlyByWhoAgreed) {
    settings.SetInt("BGM", 20);
    Tap(AccountPanel().withdrawAccountButton);
    const auto question = Open<CUIInGameAccountWithdrawPopup>("UIInGameAccountWithdrawPopup");
    ASSERT_TRUE(question);
    // The box is not ticked yet, so this tap must change nothing and the session stays open.
    Tap(question->confirmButton);
    EXPECT_TRUE(backend.Session().IsOpen());
    question->toggle->Click();
    // A refused deletion leaves the question open and usable: the same button is tapped again
    // below and then succeeds.
    backend.Faults().On("Withdraw", {.refuseWith = "500"});
    Tap(question->confirmButton);
    EXPECT_FALSE(application.HasToQuit());
    EXPECT_FALSE(IsBlocked());
    Tap(question->confirmButton);
    EXPECT_TRUE(application.HasToQuit());
    mainLoop.Quit();
    EXPECT_FALSE(settings.Has("BGM"));
    EXPECT_FALSE(settings.Has("OFFLINE"));
    // The other checks look at the device; this one asks the backend itself, where the login has
    // to fail.
    EXPECT_FALSE(backend.Wait(LogIn("somebody", "secret")).success);
}

}  // namespace lamp
