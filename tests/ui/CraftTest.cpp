/*
 * Follows crafting through the interface, from the locked menu entry to the reward popup and the
 * delayed save, and checks a result card on its own. The amount field is tested against its limits
 * first, and the craft then uses the amount left in it, so the steps of the long test depend on
 * their order.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/equipment/CUIInGameCraftPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// By taps from the main screen.
struct CraftTest : BattleTest {
    // Does not require the widget to be shown or unlocked; a tap on the locked entry is part of
    // the test.
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.5);
    }
    static Ref<CUIInGameCraftPopup> Popup() { return Popups()->GetOpenedPopupByName<CUIInGameCraftPopup>(); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
};

TEST_F(CraftTest, FromTheMainScreenToTheReward) {
    ClearField();  // each kill has something to save
    const auto menu = UIInGameManager::Instance()->InGamePanel->inGameExpandMenuPanel;
    const auto entry = menu->ButtonOf(MenuId::Craft);
    Tap(menu->expandButton);
    Tap(entry);
    EXPECT_FALSE(Popup()) << "locked for a beginner";
    // Adds the whole required level on top of the present one, so the lock is passed whatever
    // level the hero starts with.
    UserProfileData()->AddLevel(Tunables().CraftJoinLockLevel);
    Tap(entry);
    ASSERT_TRUE(Popup());

    const auto panel = Popup()->craftPanel;
    EXPECT_EQ(panel->inputFiledText->text, "0");
    const CCraftData& recipe = *panel->craftData;
    // Enough material for 2.9 crafts, so the most that can be made is 2.
    Items().AddItem(recipe.Material_Ids, 2.9 * recipe.Material_Value - Count(recipe.Material_Ids));
    Tap(panel->materialCards[0]);
    // Input is brought into the range from 1 to what can be made: 7 falls to 2, while text and
    // negative numbers become 1.
    const struct {
        const char* typed;
        const char* shown;
    } entries[] = {{"7", "2"}, {"some", "1"}, {"-3", "1"}};
    for (const auto& entry : entries) {
        panel->OnEndEdit(entry.typed);
        EXPECT_EQ(panel->inputFiledText->text, entry.shown) << entry.typed;
    }
    // Starts from the 1 left by the last entry; three presses would give 4 but stop at 2.
    for (int i = 0; i < 3; ++i) Tap(panel->plusButton);
    EXPECT_EQ(panel->inputFiledText->text, "2");

    const double made = Count(recipe.Result_Id);
    // Held by reference, so the comparison after the craft reads the label's new text.
    const auto& owned = Popup()->inGameTitlePanel->inGameGoods[0]->CountText->text;
    EXPECT_EQ(owned, ToText(made));
    Tap(panel->craftButton);
    EXPECT_EQ(owned, ToText(made + 2 * recipe.Result_Value));
    EXPECT_EQ(Count(recipe.Result_Id), made + 2 * recipe.Result_Value);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
    EXPECT_TRUE(Records().HasPendingSaves(SaveDataType::Immediately));
    Pass(2);
    EXPECT_FALSE(Records().HasPendingSaves(SaveDataType::Immediately)) << "two seconds after the last one";
    // Material for 0.9 of a craft is left, so the amount falls back to 0.
    EXPECT_EQ(panel->inputFiledText->text, "0");
}

TEST_F(CraftTest, AResultTellsHowOftenItIsMadeForSoMany) {
    const auto card = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameCraftResultCard"), SystemCanvas())
                          ->Get<UIInGameCraftResultCard>();
    // A copy, so that changing the yield leaves the chart untouched. For 57 pieces at 3 per craft
    // the card shows 57 / 3 = 19 crafts, then the yield.
    CCraftData recipe = *CraftDataList()[0];
    recipe.Result_Value = 3;
    card->Setup(recipe, 57);
    EXPECT_EQ(card->countText->text, "19/3");
}

}  // namespace lamp
