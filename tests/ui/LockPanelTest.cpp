/*
 * Tests the panel that lies over a feature until a level, a grade or a guide quest opens it, and
 * that highlights its host when a target quest is current. A test first names the conditions, then
 * calls Setup, and from then on changes the hero or the quest and expects the panel to follow. The
 * fixture copies the panel from its prefab and plays the part of quest progress by putting a quest
 * into the manager and raising its event.
 */
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "support/GameTest.h"

namespace lamp {

struct LockPanelTest : GameTest {
    void SetUp() override {
        GameTest::SetUp();
        // The quests must be ready before Setup is called on a panel, since it shows no lock until
        // they are.
        Quests().Init();
        panel = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameContentsLockPanel"), SystemCanvas())
                    ->Get<UIInGameContentsLockPanel>();
    }
    CUserProfileData& Hero() { return *UserProfileData(); }
    // Makes this the current guide quest, with a goal of 10. The manager's pointer is replaced
    // before the event is raised, so a listener that asks the manager sees the new quest. The
    // single quest row is reused, so entries made earlier change their id too.
    void Quest(int id, double progress = 0) {
        quest.Quest_Id = id;
        quest.Progress_Value = 10;
        auto entry = std::make_shared<CUserQuestDetailData>();
        entry->ProgressValue = progress;
        const auto quests = &Quests();
        quests->curGuideQuest = std::make_shared<InGameQuestData>(InGameQuestData{&quest, entry});
        quests->OnChangeQuest.Raise(quests->curGuideQuest);
    }
    // The panel can be active with neither lock nor highlight, as when it waits for a later target
    // quest.
    bool IsShown() const { return panel->Object().IsActive(); }
    bool IsLocked() const { return panel->lockPanel->Object().IsShown(); }
    bool IsHighlit() const { return panel->scaleObj->Object().IsShown(); }

    CGuideQuestData quest;
    Ref<UIInGameContentsLockPanel> panel;
};

TEST_F(LockPanelTest, ALevelOpensIt) {
    Hero().Level = 29;
    panel->SetLevelLock(30);
    panel->Setup();
    EXPECT_TRUE(IsLocked());
    EXPECT_EQ(panel->lockText->text, "Lv.30");
    // From 29 to 30 reaches the limit exactly, which is enough. The panel must then give up its
    // listener, having nothing left to wait for.
    Hero().AddLevel(1);
    EXPECT_FALSE(IsShown());
    EXPECT_FALSE(Hero().OnAddLevel.HasListeners());
}

TEST_F(LockPanelTest, AGradeOpensIt) {
    // A grade at -1 keeps the lock; level 0 already opens it.
    Hero().CharGradeLevels[2] = -1;
    panel->SetCharGradeLock(2);
    panel->Setup();
    EXPECT_TRUE(IsLocked());
    Hero().SetCharGradeLevel(2, 0);
    EXPECT_FALSE(IsShown());
}

TEST_F(LockPanelTest, TheGuideQuestOpensItAndPointsAtItsHost) {
    // The lock for 7 opens as soon as 7 is current, not when it is done. Of the targets, 5 is
    // already past and 8 still to come, so the panel stays without its lock, lights up at 8, and
    // goes dark again when the progress reaches 10 of 10.
    Quest(6);
    panel->SetQuestLock(7);
    panel->AddTargetQuest(5);
    panel->AddTargetQuest(8);
    panel->Setup();
    EXPECT_TRUE(IsLocked());
    Quest(7);
    EXPECT_FALSE(IsLocked());
    EXPECT_TRUE(IsShown()) << "it waits for quest 8";
    EXPECT_FALSE(IsHighlit());
    Quest(8);
    EXPECT_TRUE(IsHighlit());
    EXPECT_FALSE(panel->button->Object().IsShown()) << "the host must stay in reach";
    Quest(8, 10);
    EXPECT_FALSE(IsHighlit());
    // Past the lock and both targets nothing is left to show, so a new Setup hides the panel.
    Quest(9);
    panel->Setup();
    EXPECT_FALSE(IsShown());
}

TEST_F(LockPanelTest, WhatOpensItIsToldInTheLanguageChosen) {
    CStringData guide;
    guide.Kr = "길잡이 {0}";
    guide.Eng = "Guide {0}";
    // The dictionary keeps the address of a local row, so it must be cleared before this test
    // returns.
    DicLocalStringData()["GuideQuest_Name"] = &guide;
    Quest(6);
    panel->SetQuestLock(7);
    panel->Setup();
    // The text is made anew on each change of language without another Setup. It names quest 6,
    // the one before the 7 that opens the lock.
    Texts().ChangeLanguage(CStringManager::Korean);
    EXPECT_EQ(panel->lockText->text, "길잡이 6");
    Texts().ChangeLanguage(CStringManager::English);
    EXPECT_EQ(panel->lockText->text, "Guide 6");
    DicLocalStringData().Clear();
}

TEST_F(LockPanelTest, NothingIsSaidBeforeTheQuestsAreKnown) {
    Quests().Release();
    panel->SetLevelLock(30);
    panel->Setup();
    EXPECT_FALSE(IsLocked());
    // The late Init must bring out the lock on its own; Setup is not called a second time.
    Quests().Init();
    EXPECT_TRUE(IsLocked());
}

TEST_F(LockPanelTest, InTheBattleATapSaysWhyAndOtherModesHideTheHighlight) {
    CStringData why;
    why.Kr = why.Eng = "quest {0} first";
    DicLocalStringData()["MenuLock_Alert"] = &why;
    Game().LoadScene(GameType::InGame);
    Pass(0.1);
    const auto battle = SceneObject::Create("battle")->Add<InGameSceneManager>();
    // This copy takes the place of the fixture's panel and hangs below the battle's own popup
    // panel.
    panel = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameContentsLockPanel"),
                              UIInGameManager::Instance()->MainPopupPanel)
                ->Get<UIInGameContentsLockPanel>();
    Quest(11);
    panel->SetQuestLock(12);
    // With a quest and a level both demanded, the tap must answer with the quest.
    panel->SetLevelLock(30);
    panel->AddTargetQuest(12);
    panel->Setup();
    panel->button->Click();
    EXPECT_EQ(FindFirst<UIInGameAlertMessage>()->MsgText->text, "quest 11 first");
    Quest(12);
    EXPECT_TRUE(IsHighlit());
    // Only the event is raised and no controller changes: the panel must go by the mode it is
    // told, hiding the highlight for the boss and bringing it back for the normal stage.
    battle->OnChangeController.Raise(InGameType::Stage_Boss);
    EXPECT_FALSE(IsHighlit());
    battle->OnChangeController.Raise(InGameType::Stage_Normal);
    EXPECT_TRUE(IsHighlit());
    DicLocalStringData().Clear();
}

}  // namespace lamp
