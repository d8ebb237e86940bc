/*
 * Plays through two popups over a running battle: the walk that draws a timed blessing, and the
 * loadouts that can be saved and given to a content. Taps go through the input at the centre of
 * each widget, so the buttons are reached as a player reaches them. Results are read from the item
 * counts, the live buff list and the player's preset record. Each test builds on its own earlier
 * taps, so their order matters.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/CUIInGamePresetPopup.h"
#include "lampwright/ui/growth/CUIInGameTakeWalkPopup.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// The type of the widget depends on the template, hence the extra keyword before Get. A failed
// assertion leaves only this helper, and the test goes on after it.
struct LoadoutScreensTest : BattleTest {
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        ASSERT_TRUE(widget->Object().IsActive());
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    static double Shoes() { return Items().GetItemCount(Items().GetItemData(DataId::Shoes)); }
};

TEST_F(LoadoutScreensTest, AWalkBringsABlessingUntilTheNextOne) {
    const auto popup = Open<CUIInGameTakeWalkPopup>();
    Pass(0.5);
    // AddItem takes a difference, so this ends at two pairs whatever the player began with: from 5
    // it would add -3.
    Items().AddItem(DataId::Shoes, 2 - Shoes());
    Items().AddItem(DataId::AdSkip, 1);
    Tap(popup->takeWalkButton);
    ASSERT_TRUE(popup->PendingData);
    EXPECT_EQ(Shoes(), 1);
    EXPECT_TRUE(popup->slotTextSpinner->IsSpinning());
    Pass(1.2);
    EXPECT_FALSE(popup->slotTextSpinner->IsSpinning());
    // The reels come to rest on a diagonal: reel 0 on its text 0, reel 1 on its text 1, and so on,
    // each with that text at height 0.
    int line = 0;
    for (const auto& reel : popup->slotTextSpinner->reelParents)
        EXPECT_EQ(reel->texts[line++]->Get<Rect>()->anchoredPosition.y, 0);

    // One pair is left after the walk. The first new draw is free, the second takes the last pair,
    // and the third must leave the pending row as it was.
    Tap(popup->resistanceButton);
    EXPECT_EQ(Shoes(), 1) << "free once";
    Tap(popup->resistanceButton);
    EXPECT_EQ(Shoes(), 0);
    const CTakeWalkData* walk = popup->PendingData;
    Tap(popup->resistanceButton);
    EXPECT_EQ(popup->PendingData, walk) << "nothing to pay with";
    EXPECT_GE(popup->slotStatValue, static_cast<float>(walk->Min_Stat_Value));
    EXPECT_LE(popup->slotStatValue, static_cast<float>(walk->Max_Stat_Value));

    // A reference to the manager's own list, so the checks below see the buff come and go without
    // asking again.
    const auto& buffs = InGameBuffManager::Instance()->InGameWalkBuffDataList;
    Tap(popup->applyButton);
    ASSERT_EQ(buffs.size(), 1u);
    // One second of tolerance covers the half second that the tap itself lets pass.
    EXPECT_NEAR(buffs[0]->RemainBuffTime(), walk->Duration_Time, 1);
    EXPECT_FALSE(popup->takeWalkButton->Object().IsActive());
    EXPECT_TRUE(popup->buffcard->Object().IsActive());
    EXPECT_TRUE(popup->hintText->Object().IsActive()) << "when the next walk begins";
    Popups()->ClosePopup(popup);
    Pass(0.5);

    // The end is moved to one second from now instead of waiting out the whole duration. When the
    // buff runs out, the closed popup must open by itself, with the walk button back.
    buffs[0]->userWalkBuffDetailData->EndTimestamp = ServerClock().GetCurrentTimeStamp() + 1;
    Pass(3);
    EXPECT_TRUE(buffs.empty());
    EXPECT_TRUE(popup->isOpened()) << "time for the next one";
    EXPECT_TRUE(popup->takeWalkButton->Object().IsActive());
}

TEST_F(LoadoutScreensTest, TheLoadoutsAreATapAwayFromTheSkills) {
    // Opened from the skill panel the popup gets no world, whereas the next test passes one.
    Tap(UIInGameManager::Instance()->InGamePanel->UIInGameSkillPanel->loadoutButton);
    const auto popup = Popups()->GetOpenedPopupByName<CUIInGamePresetPopup>();
    ASSERT_TRUE(popup);
    EXPECT_FALSE(popup->applyButton->Object().IsActive()) << "there is no content to give it to";
}

TEST_F(LoadoutScreensTest, ALoadoutIsSavedThenGivenToAContent) {
    const CWorldData* tower = Charts().GetWorldData(1001);
    const CUserPresetData& record = *UserPresetData();
    // The skill preset is changed before the popup opens, because opening it records what is worn
    // as loadout 1; that is where the 2 below comes from.
    InGameSkillManager::Instance()->ChangePresetNum(2, false, false);
    const auto popup = Open<CUIInGamePresetPopup>(tower);
    Pass(0.5);
    ASSERT_TRUE(record.GetUserPresetDetailData(1)) << "what he has on";
    EXPECT_EQ(record.GetUserPresetDetailData(1)->Preset_Skill, 2);

    Tap(popup->menuButtons[1]);
    EXPECT_FALSE(popup->applyButton->Object().IsActive()) << "nothing is saved there yet";
    // Buttons count from 0 and presets from 1, so button 3 stores partner preset 4, just as menu
    // button 1 stands for loadout 2.
    Tap(popup->partnerPresetButtons[3]);
    Tap(popup->saveButton);
    ASSERT_TRUE(record.GetUserPresetDetailData(2));
    EXPECT_EQ(record.GetUserPresetDetailData(2)->Preset_Partner, 4);
    // This choice differs from what was saved, so applying must leave the world on loadout 1.
    // Button 0 brings the saved choice back, and then applying gives the world loadout 2.
    Tap(popup->accPresetButtons[2]);
    Tap(popup->applyButton);
    EXPECT_EQ(record.GetPresetNum(tower->World_Id), 1) << "not before it is saved";
    Tap(popup->accPresetButtons[0]);
    Tap(popup->applyButton);
    EXPECT_EQ(record.GetPresetNum(tower->World_Id), 2);
    Popups()->ClosePopup(popup);
    Pass(0.5);
    // The choice must also have reached the stored row, under a column named after the world's id,
    // while the skill preset in use stays the one set at the start.
    EXPECT_EQ(Row("UserPresetData").at("World_1001"), 2);
    EXPECT_EQ(InGameSkillManager::Instance()->CurPresetNum, 2) << "nothing was put on";
}

}  // namespace lamp
