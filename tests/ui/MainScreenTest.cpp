/*
 * Loads the battle scene, then works the widgets of its HUD and compares the texts, fills,
 * positions and popups that result. The fixture keeps the UI root and the HUD for the tests, which
 * put game state straight into shared singletons such as the user records and the scene manager.
 * Events are often raised by hand and frames stepped by hand, so a widget is seen reacting to one
 * known change. The chart tables hold plain pointers to rows that the fixture or a test owns, so
 * they must be emptied when the test ends.
 */
#include "engine/Input.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/CGameController.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"
#include "lampwright/ui/main/QuestShortcuts.h"
#include "lampwright/ui/main/UIInGameExpPanel.h"
#include "lampwright/ui/main/UIInGameTempNoticeButton.h"
#include "services/StandInPanel.h"
#include "support/GameTest.h"

namespace lamp {

// The battle scene as it stands before its first frame: nothing fights yet.
struct MainScreenTest : GameTest {
    // The refusal text is in the string table before the scene loads, so it is there for whatever
    // asks during loading. The UI root is fetched after the load and one frame; root and hud may
    // be used from then on.
    void SetUp() override {
        GameTest::SetUp();
        Quests().Init();
        // Both languages carry the same words, so comparing with refused.Kr holds whichever of the
        // two is shown.
        refused.Kr = refused.Eng = "finish this fight first";
        DicLocalStringData()["Msg_DoNotEnter"] = &refused;
        LoadScene("InGameScene");
        mainLoop.RunFrame(0.02);
        root = UIInGameManager::Instance();
        hud = root->InGamePanel;
        hud->Setup();
    }
    void TearDown() override {
        DicLocalStringData().Clear();  // its rows end with the test
        // These two tables can point at locals of a test body that has already returned, so they
        // are emptied before the base class tears down the game.
        DicGoodsData().Clear();
        CharLevelDataList().clear();
        GameTest::TearDown();
    }
    static InGameSceneManager& Battle() { return *InGameSceneManager::Instance(); }
    static CUserStageData& Road() { return *UserStageData(); }
    static bool IsShown(const Ref<Image>& image) { return image->Object().IsActive(); }
    // Takes the last entry of the list for the newest alert. The list must not be empty, since
    // back() has no answer for that.
    std::string LastAlert() const {
        return root->InGameAlertMessagePanel->UIInGameAlertMessageList.back()->MsgText->text;
    }
    // A popup of that name, as if its screen were there.
    void Prepare(const std::string& name) {
        // Adds the base popup class alone, inactive, and puts it among the closed popups, where
        // opening by name can find it. The name must be the very one that the button asks for.
        const auto popup = SceneObject::Create(name, root->MainPopupPanel)->Add<CBasicPopup>();
        popup->PopupName = name;
        popup->Object().SetActive(false);
        Popups()->ClosedPopupList.push_back(popup);
    }

    Ref<UIInGameManager> root;
    Ref<InGamePanel> hud;
    // The string table keeps a pointer to this row, so it is a member and not a local of SetUp.
    CStringData refused;
};

// The share is current over maximum. Below zero it stops at 0, but above the maximum it is not
// capped: 30 of 10 reads 300% with a fill of 3. A maximum of 0 would divide by zero, so 0 of 0
// counts as empty and 7 of 0 as full.
TEST_F(MainScreenTest, GaugesShowSharesOfWhateverTheyAreGiven) {
    const auto& bar = *hud->InGameGaugeBarPanel;
    const struct {
        double current, maximum;
        const char* text;
        float fill;
    } cases[] = {{-5, 10, "0%", 0}, {30, 10, "300%", 3}, {1, 3, "33%", 1 / 3.f},
                 {0, 0, "0%", 0},   {7, 0, "100%", 1},   {5, 10, "50%", 0.5f}};
    for (const auto& each : cases) {
        hud->InGameGaugeBarPanel->SetHpBarPanel(each.current, each.maximum);
        EXPECT_EQ(bar.hpGaugeText->text, each.text);
        EXPECT_FLOAT_EQ(bar.hpGaugeImage->fill, each.fill);
    }
    // The quotient, 1e47, is far beyond a 64-bit integer, so this also covers the way to the text:
    // a number with a large unit is expected, not an overflow.
    hud->InGameGaugeBarPanel->SetHpBarPanel(1e54, 1e7);
    EXPECT_EQ(bar.hpGaugeText->text, "1구 0000%") << "one who owns all against a beginner";
    // Seconds are rounded to one decimal and never turned into minutes here: 59.96 becomes 60.0s,
    // and 0.04 becomes 0.0s.
    for (const auto& [seconds, text] : {std::pair(0.04, "0.0s"), {59.96, "60.0s"}, {12.34, "12.3s"}}) {
        hud->InGameGaugeBarPanel->SetTimePanel(seconds, 60);
        EXPECT_EQ(bar.timeGaugeText->text, text);
    }
}

// The boss can be called when the current stage is the farthest one and the kills have reached
// maxKillCount. With 10 needed, 9 kills at stage 5 of 5 show nothing and 10 show the call. At
// stage 4 of 5 the same 10 kills show the loop sign instead. At the last stage of all, neither
// appears and the automatic challenge cannot be switched either.
TEST_F(MainScreenTest, TheBossCanBeChallengedAtTheFarthestStageOnceEnoughHaveFallen) {
    const auto fight = Battle().curController = std::make_shared<CGameController>();
    fight->maxKillCount = 10;
    CWorldData world;
    CStageData stage;
    stage.World_Id = 3;
    stage.Stage_Number = 7;
    const int last = Tunables().Max_Stage;
    const struct {
        int stage, farthest, kills;
        bool boss, loop, toggle;
    } cases[] = {{5, 5, 9, false, false, true},
                 {5, 5, 10, true, false, true},
                 {4, 5, 10, false, true, true},
                 {last, last, 10, false, false, false}};
    const auto& bar = hud->InGameGaugeBarPanel;
    bar->Setup();
    for (const auto& each : cases) {
        Road().CurStage = each.stage;
        Road().MaxStage = each.farthest;
        fight->curKillCount = each.kills;
        world.World_Type = WorldType::StageWorld;
        bar->SetupStageInfo(&world, &stage);
        EXPECT_EQ(IsShown(bar->buttonIconImage), each.boss) << each.stage << " " << each.kills;
        EXPECT_EQ(bar->bossCallPanel->IsActive(), each.boss);
        EXPECT_EQ(IsShown(bar->loopImage), each.loop);
        EXPECT_EQ(bar->autoChallengePanel->IsActive(), each.toggle);
    }
    // The numbers come from World_Id and Stage_Number of the rows passed in, not from CurStage,
    // which holds the last stage by now.
    EXPECT_EQ(bar->infoText->text, "STAGE 3-7");
    EXPECT_FALSE(bar->timePanel->IsActive());

    // In a lower stage both buttons ask whether to return to the farthest one.
    Road().CurStage = 4;
    Road().MaxStage = 5;
    for (const Ref<Button>& button : {bar->button, bar->autoChallengeButton}) {
        // The popup is closed after each click, so the second button has to open it by itself.
        button->Click();
        EXPECT_TRUE(Popups()->isOpened("UIConfirmPopup"));
        Popups()->ClosePopup("UIConfirmPopup");
    }
    Road().CurStage = 5;
    // At the farthest stage the button that has just asked a question becomes a plain switch: one
    // click turns the automatic challenge on, the next turns it off.
    bar->autoChallengeButton->Click();
    EXPECT_TRUE(InGameMapManager::Instance()->isStageAutoChallenge);
    EXPECT_TRUE(IsShown(bar->autoChallengeCheckImage));
    InGameMapManager::Instance()->isChangingMap = true;
    bar->autoChallengeButton->Click();
    EXPECT_FALSE(InGameMapManager::Instance()->isStageAutoChallenge) << "also while the next boss comes";

    Battle().CurInGameType = InGameType::Contents_Tower;
    // Both rows may be null here. The bar still changes from the stage layout to that of timed
    // contents, with the clock shown and the boss call hidden.
    bar->SetupDungeonInfo(nullptr, nullptr);
    EXPECT_TRUE(IsShown(bar->buttonIconImage));  // the way out, to which nothing calls
    EXPECT_FALSE(bar->bossCallPanel->IsActive());
    EXPECT_TRUE(bar->timePanel->IsActive());
}

TEST_F(MainScreenTest, HealthIsDrawnEveryOtherFrameAndNeverBelowZero) {
    Pass(0.1);  // he comes with the battle
    // The Setup in the fixture ran before there was a hero, so it is repeated for the bars to find
    // him.
    hud->Setup();
    const Ref<Player> hero = InGameCharacterManager::Instance()->Player;
    const Ref<UIStatusPanel> bars = hud->inGameProfilePanel->uiStatusPanel;
    Status& sheet = *hero->CharacterStatus;
    // A fresh sheet removes whatever the hero brought along. With 200 as base and the four factors
    // at 1, the maximum is the plain 200 that the texts show.
    sheet = Status();
    sheet.Hp = 200;
    sheet.Hp_Per = sheet.AgainHp_Per = sheet.BodyHp_Per = sheet.AuraHp_Per = 1;
    // Writes the health directly and raises the event by hand, which lets a test set values such
    // as -30. The amount passed is a dummy and need not match the loss.
    const auto suffer = [&](double left) {
        hero->curHP = left;
        hero->OnChangeHp.Raise(hero, -1);
    };
    while (clock.FrameCount() % 2 == 0) clock.BeginFrame(0.01);
    // The loop has left an odd frame count. LateFrame draws nothing on it, so the text is still
    // 0/0; the next frame is even and brings 100/200.
    suffer(100);
    bars->LateFrame();
    EXPECT_EQ(bars->hpText->text, "0/0");
    clock.BeginFrame(0.01);
    bars->LateFrame();
    EXPECT_EQ(bars->hpText->text, "100/200");
    EXPECT_FLOAT_EQ(bars->hpBarImage->fill, 0.5f);
    suffer(-30);
    // Two frames lead from one even count to the next. After a single one the bars would skip
    // their turn and still show 100/200.
    clock.BeginFrame(0.01);
    clock.BeginFrame(0.01);
    bars->LateFrame();
    EXPECT_EQ(bars->hpText->text, "0/200");
}

// Pressing the button of an open screen closes it, and pressing another closes the first before
// its own opens. Both popups must be prepared beforehand, as the buttons open them by name.
TEST_F(MainScreenTest, AMainButtonOpensItsScreenClosesItAndGivesWayToAnother) {
    Prepare("UIInGameSkillPopup");
    Prepare("UIInGameEquipmentPopup");
    const auto press = [&](int idx) { hud->ArrUIInGameMainButtons.at(idx)->Button->Click(); };
    const auto isOpen = [](const char* name) { return Popups()->isOpened(name); };
    press(1);
    EXPECT_TRUE(isOpen("UIInGameSkillPopup"));
    press(2);
    EXPECT_FALSE(isOpen("UIInGameSkillPopup"));
    EXPECT_TRUE(isOpen("UIInGameEquipmentPopup"));
    press(2);
    EXPECT_FALSE(isOpen("UIInGameEquipmentPopup"));

    // In the tower the press opens nothing and leaves the refusal text as the last alert.
    Battle().CurInGameType = InGameType::Contents_Tower;
    press(1);
    EXPECT_FALSE(isOpen("UIInGameSkillPopup"));
    EXPECT_EQ(LastAlert(), refused.Kr);
}

// Uses taps and the back key instead of direct clicks, so the route through the input code is
// covered too. Back goes to the topmost thing: the first press answers the question with no, the
// second closes the settings. The pauses give each step time to finish.
TEST_F(MainScreenTest, TheSettingsAreATapAway) {
    const Ref<UIInGameExpandMenuPanel> menu = hud->inGameExpandMenuPanel;
    input.Tap(&menu->expandButton->Object());
    Pass(0.5);
    input.Tap(&menu->ButtonOf(MenuId::Setting)->Object());
    Pass(0.5);
    // An optional keeps "not answered yet" apart from "no": without an answer it would not equal
    // false.
    std::optional<bool> answer;
    StandInPanel::Ask({}, [&](bool yes) { answer = yes; });
    input.Back();
    Pass(0.5);
    EXPECT_EQ(answer, false);
    EXPECT_TRUE(Popups()->isOpened("UIInGameSettingPopup")) << "it lies behind the question";
    input.Back();
    Pass(0.5);
    EXPECT_FALSE(Popups()->isOpened("UIInGameSettingPopup"));
}

TEST_F(MainScreenTest, TheViewCanBeClearedAndWidened) {
    hud->uiOnOffButton->Click();
    Pass(0.3);
    // Each panel leaves by its own size, so it is gone whatever its dimensions: the top left one
    // goes left and up, the bottom right one right and down.
    EXPECT_EQ(hud->leftTopPanel->anchoredPosition, hud->leftTopPanel->Size() * Vector2(-1, 1));
    EXPECT_EQ(hud->bottomRightPanel->anchoredPosition, hud->bottomRightPanel->Size() * Vector2(1, -1));
    EXPECT_EQ(hud->uiOnOffText->text, "UI OFF");
    hud->uiOnOffButton->Click();
    Pass(0.3);
    EXPECT_EQ(hud->leftTopPanel->anchoredPosition, Vector2());

    // The camera begins at 1 and goes round 2, 3 and back to 1. Each step is stored in the
    // settings and shown on the button.
    for (const int expected : {2, 3, 1}) {
        hud->cameraButton->Click();
        EXPECT_EQ(settings.GetInt("InGameCamera", 0), expected);
        EXPECT_EQ(hud->cameraIndexText->text, ToText(expected));
    }
    // The round has ended at 1, so a click that still counted during the world boss would give 2.
    Battle().CurInGameType = InGameType::Contents_WorldBoss;
    hud->cameraButton->Click();
    EXPECT_EQ(hud->cameraIdx, 1);
}

// Two widgets listen to the same event but use it differently. The goods counter takes it as a
// signal and reads the owned amount, while the experience gauge adds up the amounts it is told.
TEST_F(MainScreenTest, GoodsAndExperienceFollowWhatThePlayerGains) {
    CGoodsData experience, gold;
    experience.Data_Id = 3;
    gold.Data_Id = 1;
    gold.ItemType = experience.ItemType = ItemType::GoodsItem;
    DicGoodsData()[3] = &experience;
    CCharLevelData levels[2];
    levels[0].Level_Id = 1;
    levels[0].Exp = 100;
    levels[1].Level_Id = 2;
    levels[1].Exp = 1000;
    // Exp is what a level asks for, and so the maximum of the gauge: 100 at level 1, 1000 at level
    // 2.
    CharLevelDataList() = {&levels[0], &levels[1]};
    const Ref<CItemManager> items = &Items();
    CUserGoodsData& owned = *UserGoodsData();

    const auto counter = hud->GetBelow<UIInGameGoodsPanel>(true);
    counter->Setup(&gold);
    // Gold is already owned here, yet the counter stays at 0: an amount of 0.0005 is too small to
    // count and the other event concerns another item. The next event, of 1, makes it show the 250
    // owned, not 1 or 251.
    owned.AddItem(&gold, 250);
    items->OnAddItem.Raise(&gold, 0.0005);
    items->OnAddItem.Raise(&experience, 5);
    EXPECT_EQ(counter->CountText->text, "0");
    items->OnAddItem.Raise(&gold, 1);
    EXPECT_EQ(counter->CountText->text, "250");

    const auto gauge = hud->GetBelow<UIInGameExpPanel>(true);
    gauge->Setup();
    items->OnAddItem.Raise(&experience, 40);
    EXPECT_FLOAT_EQ(gauge->gaugeImage->fill, 0.4f);
    // A loss does not lower the gauge: it stays at 40 of 100.
    items->OnAddItem.Raise(&experience, -30);
    EXPECT_FLOAT_EQ(gauge->gaugeImage->fill, 0.4f);
    // When the level has changed, the gauge takes the new maximum and starts empty. The 70 that
    // came with the event are not carried in, or the fill would be 0.07.
    UserProfileData()->Level = 2;
    items->OnAddItem.Raise(&experience, 70);
    EXPECT_FLOAT_EQ(gauge->gaugeImage->fill, 0);
    EXPECT_EQ(gauge->MaxExp, 1000);
}

// The parts are split at the double bars and picked by position: Chinese is the fifth, English the
// second. With four parts there is no fifth, so the second is used.
TEST_F(MainScreenTest, WhoeverHasNoNoticeInChineseReadsItInEnglish) {
    const auto notice = hud->GetBelow<UIInGameTempNoticeButton>(true);
    Texts().ChangeLanguage(CStringManager::Chinese);
    notice->ShowMsg("ko||en||id||ja||zh");
    EXPECT_EQ(notice->msg, "zh");
    notice->ShowMsg("ko||en||id||ja");
    EXPECT_EQ(notice->msg, "en");
}

TEST_F(MainScreenTest, TheStickPointsWhereTheFingerPulls) {
    struct Walker {
        int steps = 0, stops = 0;
        void Step() { ++steps; }
        void Stop() { ++stops; }
    } walker;
    const Ref<JoystickController> stick = hud->JoystickController;
    stick->onDrag.Add(&walker, &Walker::Step);
    stick->onDragEnd.Add(&walker, &Walker::Stop);
    // Half the size of the background is the full reach of the stick, so the drags below are
    // measured in it.
    const Vector2 start{400, 300}, half = stick->joystickBgImage->GetRect()->Size() * 0.5f;

    // The stick comes to the finger: its background is centred where the press began, and later
    // drags count from there.
    stick->PointerDown({start});
    EXPECT_TRUE(IsShown(stick->joystickImage));
    EXPECT_NEAR(stick->joystickBgImage->GetRect()->InWorld().Centre().x, start.x, 0.01f);
    // The direction is the pull divided by the reach, held to a length of 1. Half the reach gives
    // 0.5; twice the reach still gives 1, with the knob stopped at the rim.
    stick->PointerDrag({start + Vector2(half.x / 2, 0)});
    EXPECT_EQ(stick->InputDirection, Vector3(0.5f, 0, 0));
    stick->PointerDrag({start + Vector2(0, half.y * 2)});
    EXPECT_EQ(stick->InputDirection, Vector3(0, 1, 0));
    EXPECT_EQ(stick->joystickImage->GetRect()->anchoredPosition, Vector2(0, half.y));
    // Steps are raised by Frame and not by the drags, so a finger held still goes on steering. Two
    // drags and two frames make two steps.
    stick->Frame();
    stick->Frame();  // held still
    EXPECT_EQ(walker.steps, 2);

    stick->PointerUp({start});
    stick->Frame();
    EXPECT_EQ(stick->InputDirection, Vector3());
    EXPECT_EQ(walker.steps, 2);
    EXPECT_EQ(walker.stops, 1);
    EXPECT_FALSE(IsShown(stick->joystickBgImage));

    // Hiding a held stick must end the drag as a release does. Otherwise the listener would never
    // hear the stop, and the count would stay at 1.
    stick->PointerDown({start});
    stick->SetActive(false);
    EXPECT_EQ(walker.stops, 2) << "nobody steers with a hidden one";
    stick->SetActive(true);

    // Between two battles nobody walks.
    Game().gameType = GameType::InGame;
    stick->PointerDown({start});
    stick->PointerDrag({start + half});
    EXPECT_EQ(stick->InputDirection, Vector3());
    EXPECT_FALSE(stick->isActive);
}

// Type, id and value together choose the popup and its tab. For UpgradeStat2 the id decides: 2
// leads to tab 2, 3 to tab 4, and 4 to no particular tab. For UseItem the id stays at 1 and the
// value decides: 7 leads to the character, 101 to the equipment, 8 nowhere.
TEST_F(MainScreenTest, AGuideQuestKnowsWhereItsWorkIsDone) {
    const struct {
        ProgressType type;
        int id;
        double value;
        std::string popup;
        int tab;
    } cases[] = {
        {ProgressType::Etc, 4, 1, "UIInGameSkillPopup", 0},
        {ProgressType::Etc, 6, 1, "", QuestShortcut::noTab},
        {ProgressType::UpgradeStat2, 2, 1, "UIInGameCharacterPopup", 2},
        {ProgressType::UpgradeStat2, 3, 1, "UIInGameCharacterPopup", 4},
        {ProgressType::UpgradeStat2, 4, 1, "UIInGameCharacterPopup", QuestShortcut::noTab},
        {ProgressType::Merge, 5, 1, "UIInGameEquipmentPopup", 4},
        {ProgressType::Summon, 6, 1, "UIInGamePartnerPopup", 0},
        {ProgressType::Summon, 9, 1, "UIInGameSummonPopup", QuestShortcut::noTab},
        {ProgressType::EnterContents, 1, 1, "UIInGameDungeonSelectPopup",
         static_cast<int>(DungeonType::Tower)},
        {ProgressType::UseItem, 1, 7, "UIInGameCharacterPopup", 3},
        {ProgressType::UseItem, 1, 8, "", QuestShortcut::noTab},
        {ProgressType::UseItem, 1, 101, "UIInGameEquipmentPopup", 4},
    };
    for (const auto& each : cases) {
        CGuideQuestData quest;
        quest.Progress_Type = each.type;
        quest.Progress_Id = each.id;
        quest.Progress_Value = each.value;
        const QuestShortcut way = QuestShortcut::Of(quest);
        // A quest that leads nowhere has a null popup. It is turned into an empty text first,
        // because a string must not be made from null.
        EXPECT_EQ(way.popup ? way.popup : "", each.popup);
        EXPECT_EQ(way.tab, each.tab) << each.popup;
    }
}

}  // namespace lamp
