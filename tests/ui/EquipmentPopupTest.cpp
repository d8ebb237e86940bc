/*
 * Plays the equipment popup through taps and holds, then checks the widgets, the item counts and
 * the rows that were saved. The fixture opens the popup before each test; a test then picks a tab,
 * puts goods straight into the item manager and presses the panel's buttons. Goods that are added
 * this way do not come through the popup, so some tests call Refresh before they go on. Game time
 * is moved on with Pass after the input, and the checks rely on that time having run.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/equipment/CUIInGameAccDecompAllPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AccPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_CostumePanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WingPanel.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

// What a player does with taps.
struct EquipmentPopupTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        Charts().maxLoadCount = Charts().curLoadCount = 1;  // with all texts
        popup = Open<CUIInGameEquipmentPopup>();
        Pass(0.5);
    }
    // The tap goes through the input at the centre of the widget's rectangle, not to a click
    // handler, so the widget has to be on screen and laid out. The 0.3 seconds let the tap take
    // effect before the next check.
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.3);
    }
    // Press and Release enclose the wait, so a button that repeats while it is held does so for
    // the given seconds. The short wait at the end lets the release be handled.
    template <class Widget>
    static void Hold(const Ref<Widget>& widget, double seconds) {
        input.Press(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(seconds);
        input.Release();
        Pass(0.1);
    }
    // The panel is returned whether or not the tap has opened it, because it is taken from the
    // popup's list by index. A test for a tab that can be locked must check the panel itself.
    template <class Panel>
    Ref<Panel> OpenTab(int tab) {
        Tap(popup->menuButtons[tab]);
        return popup->panels[tab].As<Panel>();
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // A column exists in the row once the item has been written, so this tells a saved item from
    // one that is so far only in memory.
    static bool IsSaved(const char* table, const std::string& column) { return Row(table).contains(column); }
    template <class T>
    static Ref<T> Opened() {
        return Popups()->GetOpenedPopupByName<T>();
    }

    Ref<CUIInGameEquipmentPopup> popup;
};

TEST_F(EquipmentPopupTest, ATabIsOpenedFinishedAndKept) {
    using Tab = CUIInGameEquipmentPopup;
    Tap(popup->menuButtons[Tab::Acc]);
    EXPECT_EQ(popup->menuIdx, Tab::Weapon) << "locked for a beginner";
    Tap(popup->menuButtons[Tab::Costume]);
    EXPECT_EQ(popup->menuIdx, Tab::Costume);
    Tap(popup->closeButton);
    EXPECT_FALSE(popup->isOpened());
    // The popup reference from SetUp is still used after this second opening, so the test also
    // counts on the same popup being shown again.
    Open<CUIInGameEquipmentPopup>();
    EXPECT_TRUE(popup->panels[Tab::Costume]->Object().IsShown()) << "where it was left";
    // Both calls go past the buttons: one names another tab, the other an index far outside the
    // list. Neither may change the tab or break the popup.
    popup->OnClickMenuButtons(EquipItemType::Aura);
    popup->OnClickMenuButtons(99);
    EXPECT_EQ(popup->menuIdx, Tab::Costume);

    const auto weapons = OpenTab<CUIInGameEquipmentPopup_WeaponArmorPanel>(Tab::Weapon);
    // These copies are the material for the merge. The row is looked at right after it and must
    // not hold the new weapon yet, which shows that the write is put off until something finishes
    // it.
    Items().AddItem(1001, 9);
    popup->Refresh();
    Tap(weapons->mergeButton);
    EXPECT_FALSE(IsSaved("UserWeaponData", "Weapon_1002"));
    Tap(popup->menuButtons[Tab::Weapon]);
    EXPECT_TRUE(IsSaved("UserWeaponData", "Weapon_1002")) << "a second tap finishes what is pending";
    EXPECT_TRUE(weapons->Object().IsShown());
    // The third card of the equipped row stands for the suit, so tapping it leads from the weapon
    // tab to the suit tab.
    Tap(weapons->equippedRow->arrUIInGameEquipItemCards[2]);
    EXPECT_EQ(popup->menuIdx, Tab::Suit);
    Tap(popup->menuButtons[Tab::Weapon]);
}

TEST_F(EquipmentPopupTest, AWeaponIsEnhancedMergedWornAndAwakened) {
    const auto panel = popup->panels[0].As<CUIInGameEquipmentPopup_WeaponArmorPanel>();
    // The card is looked up again at each use, so a check reads the list as it stands then.
    const auto card = [&](int place) {
        return panel->uiInGameEquipItemListCardList[0]->arrUIInGameEquipItemDetailCards[place];
    };
    EXPECT_EQ(panel->curSelectedEquipItemDetailCard, card(0)) << "the worn one";
    const auto level = [&] { return card(0)->Owned()->UserItemDetailData->Level; };
    // Taking off what is already there leaves exactly 3 + 3.06 = 6.06 stones, whatever the player
    // began with. The button is held longer than those stones last, so the level must stop at 2
    // and not run on.
    Items().AddItem(DataId::WeaponArmorStone, 3 + 3.06 - Count(DataId::WeaponArmorStone));
    Hold(panel->enhanceButton, 2);
    EXPECT_EQ(level(), 2) << "as far as the stones last";
    EXPECT_EQ(panel->levelText->text, "Lv.2/100");

    Items().AddItem(1001, 30);
    popup->Refresh();
    EXPECT_TRUE(card(0)->redDot->Object().IsShown());
    EXPECT_TRUE(card(1)->lockPanel->Object().IsShown());
    Tap(panel->mergeButton);
    EXPECT_EQ(Count(1002), 1);
    EXPECT_FALSE(card(1)->lockPanel->Object().IsShown());
    // Awakening keeps the level that was reached and raises its limit: the text goes from Lv.2/100
    // to Lv.2/150.
    Tap(panel->awakenButton);
    EXPECT_EQ(card(0)->Owned()->UserItemDetailData->AwakenLevel, 1);
    EXPECT_EQ(panel->levelText->text, "Lv.2/150");

    Tap(panel->awakenEffectButton);
    Pass(0.3);  // it slides in
    const auto slots = panel->inGameEquipAwakeningEffectPanel;
    // The first awakening has opened the first effect slot, which is why it must be free here.
    EXPECT_TRUE(slots->uiInGameStatAwakenSlotList[0]->IsFree());
    Tap(slots->returnButton);

    Tap(card(1));
    Tap(panel->equipButton);
    EXPECT_TRUE(card(1)->equippedPanel->Object().IsShown());
    EXPECT_FALSE(card(0)->equippedPanel->Object().IsShown());
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::Weapon), 1002);

    // The seventh weapon was never given to the player. Both buttons are tapped with it selected,
    // and the worn weapon must stay 1002.
    Tap(card(6));
    Tap(panel->equipButton);
    Tap(panel->enhanceButton);
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::Weapon), 1002) << "it is not owned";
    // Merging everything asks first, so nothing is checked before the question is confirmed. It
    // works up the chain: the 1001s turn into 1002s and those into one 1003, with fewer than five
    // left of each lower kind.
    Tap(panel->mergeAllButton);
    Tap(Opened<CUIConfirmPopup>()->confirmButton);
    EXPECT_LT(Count(1001), 5);
    EXPECT_LT(Count(1002), 5);
    EXPECT_EQ(Count(1003), 1);
}

TEST_F(EquipmentPopupTest, ACostumeIsBoughtAndEnhanced) {
    const auto panel = OpenTab<CUIInGameEquipmentPopup_CostumePanel>(CUIInGameEquipmentPopup::Costume);
    const auto card = panel->uiInGameCostumeCardList[0];
    const CCostumeItemData& row = *card->CostumeItemData();
    Tap(card->purchaseButton);
    EXPECT_FALSE(Items().GetInGameCostumeItemData(&row)) << "too poor";
    // This is the price of the costume plus one level, both paid in the same goods. The purchase
    // leaves LevelUp_Item_Value, the first tap on enhance spends it and the second finds nothing,
    // hence level 1 and a count of 0. The sum comes out only if the player starts with none of
    // these goods.
    Items().AddItem(row.Acquired_Goods_Id, row.Acquired_Goods + row.LevelUp_Item_Value);
    Tap(card->purchaseButton);
    ASSERT_TRUE(Items().GetInGameCostumeItemData(&row));
    EXPECT_FALSE(card->purchaseButton->Object().IsShown());
    Tap(card->enhanceButton);
    Tap(card->enhanceButton);
    EXPECT_EQ(card->levelText->text, "Lv.1/" + ToText(row.Max_Level));
    EXPECT_EQ(Count(row.Acquired_Goods_Id), 0);
    EXPECT_TRUE(IsSaved("UserCostumeData", "Costume_" + ToText(row.Data_Id)));
    // The same card object is filled with another costume when the grade changes, so it is asked
    // for its data again; row still refers to the first costume.
    Tap(panel->menuButtons[2]);
    EXPECT_EQ(card->CostumeItemData()->Grade, GradeType::Grade_SS);
}

TEST_F(EquipmentPopupTest, WingsOpenOnTheRoadAndRiseByChance) {
    const auto panel = OpenTab<CUIInGameEquipmentPopup_WingPanel>(CUIInGameEquipmentPopup::Wing);
    const auto card = panel->uiInGameWingItemCardList[0];
    const CWingItemData& row = *card->WingItemData();
    EXPECT_TRUE(card->IsLock());
    // The stage is reached by hand. The record is set before the event is raised, so whoever
    // listens finds the new stage already in it.
    Road().MaxStage = row.Gain_Stage_Id;
    Map().OnAddStage.Raise(Charts().GetStageData(row.Gain_Stage_Id));
    EXPECT_FALSE(card->IsLock());
    EXPECT_EQ(Count(row.Data_Id), 1);

    Items().AddItem(row.LevelUp_Item_Id, 100);
    Hold(card->enhanceButton, 2);
    // The level is read from the wing's own kind of record, so the general one has to be cast
    // first.
    const auto wing = std::dynamic_pointer_cast<CUserWingItemDetailData>(
        Items().GetInGameEquipItemData(&row)->UserItemDetailData);
    EXPECT_GT(wing->Level, 0);
    // Chance decides how many levels the 100 items bring, so no fixed level is expected. What must
    // hold is that the button went on until the rest no longer paid for the next attempt.
    EXPECT_LT(Count(row.LevelUp_Item_Id), Charts().GetEquipItemEnhanceCost(row, wing->Level, 1));
    EXPECT_EQ(card->enhanceText->text, "Lv." + ToText(wing->Level));
    Tap(panel->infoButton);
    const auto info = Opened<CUIInGameWingBuffInfoPopup>();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->inGameWingBuffInfoCardList.size(), size_t(row.Max_Level / row.LevelStat_LevelCap));
}

TEST_F(EquipmentPopupTest, AccessoriesAreWornLockedAndTakenApart) {
    UserProfileData()->AddLevel(Tunables().Acc_Open_Level);
    const auto panel = OpenTab<CUIInGameEquipmentPopup_AccPanel>(CUIInGameEquipmentPopup::Acc);
    ASSERT_TRUE(panel->Object().IsShown());
    EXPECT_TRUE(panel->emptyInfoPanel->Object().IsShown());
    const CAccItemData* row = AccItemDataList()[0];
    const auto piece = std::make_shared<CUserAccDetailData>();
    // The eight entries share one stat record, since assign copies the pointer. That is enough
    // here, as the test counts the lines and does not change a value.
    piece->StatDataList.assign(8, std::make_shared<CUserStatDetailData>(
                                      CUserStatDetailData{row->Grade, AccStatDataList()[0]->Stat_Id, 0.12}));
    const auto made = std::make_shared<CInGameItemDataBase>(row, piece);
    // The same object is handed over four times, yet one piece is worn and another locked further
    // down, so the test counts on four separate pieces.
    for (int i = 0; i < 4; ++i) AddAccItem(made);
    popup->Refresh();
    EXPECT_EQ(panel->equipGrantedStatInfoCards.size(), 8) << "a line for each wave of the maze";

    Tap(panel->equipButton);
    EXPECT_TRUE(panel->inGameAccItemDetailCards[0]->equippedPanel->Object().IsShown());
    // The worn piece is still the selected one, so this tap must not take it apart. The count is
    // checked once the locked piece has been tried as well.
    Tap(panel->decompositionButton);
    Tap(panel->inGameAccItemDetailCards[1]);
    // Everything is written before the lock is tapped, so the lock found in the row after the
    // second save comes from that tap.
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Tap(panel->lockButton);
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Pass(0.1);
    EXPECT_NE(WriteJson(Row("UserRingData")).find(R"("Lock":true)"), std::string::npos) << "it stays locked";
    Tap(panel->decompositionButton);
    EXPECT_EQ(panel->invenCountText->text, "( 4 / 40 )") << "neither the worn nor the locked one goes";

    // Buttons count from 0 and presets from 1, so button 2 gives preset 3. The piece worn in the
    // first preset is now marked as worn in another.
    Tap(panel->presetButtons[2]);
    EXPECT_TRUE(panel->inGameAccItemDetailCards[0]->anotherEquippedPanel->Object().IsShown());
    EXPECT_EQ(UserPresetData()->Acc, 3);

    Tap(panel->decompositionAllButton);
    const auto all = Opened<CUIInGameAccDecompAllPopup>();
    ASSERT_TRUE(all);
    Tap(all->awakenGradeSelectCards[0]);
    EXPECT_TRUE(all->materialCards[1]->Object().IsShown());
    Tap(all->decompositionButton);
    // Of four pieces one is worn in another preset and one is locked, so two go. Each brings
    // row->Decomposition stones, and 2 of 40 places stay taken.
    EXPECT_EQ(Count(DataId::AccStone), 2 * row->Decomposition);
    EXPECT_EQ(panel->invenCountText->text, "( 2 / 40 )");
    EXPECT_TRUE(Opened<CUIRewardPopup>());
}

TEST_F(EquipmentPopupTest, AnotherKindOfAccessoriesBeginsAtItsTop) {
    UserProfileData()->AddLevel(Tunables().Acc_Open_Level);
    // Two pieces of each row make the list long enough to scroll. The check after the wheel proves
    // that it has moved; without it the final check could pass on a list that never left its top.
    for (const CAccItemData* row : AccItemDataList())
        for (int i = 0; i < 2; ++i)
            AddAccItem(std::make_shared<CInGameItemDataBase>(row, std::make_shared<CUserAccDetailData>()));
    const auto panel = OpenTab<CUIInGameEquipmentPopup_AccPanel>(CUIInGameEquipmentPopup::Acc);
    const Ref<ScrollView> list = panel->GetBelow<ScrollView>();
    list->Wheel(-5);
    EXPECT_GT(list->content->anchoredPosition.y, 0);
    Tap(panel->menuButtons[1]);
    EXPECT_EQ(list->content->anchoredPosition.y, 0);
}

}  // namespace lamp
