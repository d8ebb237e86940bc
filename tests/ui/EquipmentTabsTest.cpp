/*
 * Checks the remaining equipment tabs and the dressing room: what a tap costs, what it gives, how
 * it changes the hero and what survives a restart. Each test starts from a cleared field and a
 * high level, opens a panel, sets the goods it needs to an exact number and compares the counts
 * after the taps. For saving, CloseAndOpen starts the game anew and the records are read again.
 * Panels reuse their cards for another grade, so tests note an item's id before they switch.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/equipment/CUIInGameDressroomPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AuraPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_DecorationPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_GogoPanel.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_SuitPanel.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/summon/CUIInGameSummonResultPopup.h"

namespace lamp {

struct EquipmentTabsTest : BattleTest {
    using Equipment = CUIInGameEquipmentPopup;

    void SetUp() override {
        BattleTest::SetUp();
        ClearField();                     // nothing is won meanwhile
        UserProfileData()->Level = 2000;  // all tabs are open
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        Pass(0.4);
    }
    // The tab is chosen by a direct call and not by a tap, and the half second lets it open before
    // the panel is handed out.
    template <class Panel>
    static Ref<Panel> Show(Equipment::Tab tab) {
        const auto popup = Open<Equipment>();
        popup->OnClickMenuButtons(tab);
        Pass(0.5);
        return popup->panels[tab]->Get<Panel>();
    }
    // What has not been written is lost.
    void CloseAndOpen() {
        // Records have to be fetched again after this, as the game has loaded them anew. ASSERT
        // needs a function that returns void, so this helper cannot give back a result.
        Start();
        SignIn();
        ASSERT_TRUE(Load());
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // Adds the difference, which may be negative, so the count ends at the wanted number whatever
    // was there: with 100 in hand, Have(id, 5) adds -95.
    static void Have(int id, double count) { Items().AddItem(id, count - Count(id)); }
    // This is the damage after the buffs have been worked in, so a change here shows that an item
    // has reached the hero's stats and not just his bag.
    static double Attack() { return InGameBuffManager::Instance()->CharacterStatus.Status->TotalDamage(); }
};

TEST_F(EquipmentTabsTest, FindsRiseTillTheNextGradeOpens) {
    const auto panel = Show<CUIInGameEquipmentPopup_GogoPanel>(Equipment::Gogo);
    // The id is kept because the first card shows another find once the next grade is opened.
    const int bell = panel->cards[0]->row->Data_Id;
    Tap(panel->cards[0]->enhanceButton);
    EXPECT_EQ(panel->cards[0]->levelText->text, "Lv.0/50") << "there are no copies";
    Tap(panel->menuButtons[1]);
    EXPECT_EQ(panel->menuIdx, 0) << "locked";

    // One copy pays for the attempt and one is left, which proves that a single tap takes a single
    // copy.
    Have(bell, 2);
    const double attack = Attack();
    Tap(panel->cards[0]->enhanceButton);  // a first attempt cannot fail
    EXPECT_EQ(panel->cards[0]->levelText->text, "Lv.1/50");
    EXPECT_EQ(Count(bell), 1);
    EXPECT_GT(Attack(), attack);

    // The attempts after the first may fail, so no exact need can be given; a million copies of
    // each find are plenty to bring the whole grade to its top. That is what opens the second
    // grade, which was locked before.
    for (const auto& card : panel->cards) Have(card->row->Data_Id, 1e6);
    panel->Setup();
    Tap(panel->enhanceAllButton);
    EXPECT_EQ(panel->cards[0]->levelText->text, "Lv.Max");
    Tap(panel->menuButtons[1]);
    EXPECT_EQ(panel->cards[0]->row->Grade, GradeType::Grade_C);
    CloseAndOpen();
    // The level comes from the records that were loaded after the restart, not from the panel, so
    // it proves what was saved.
    const auto entry = UserGogoData()->GetUserItemDetailData(Items().GetItemData(bell));
    ASSERT_TRUE(entry);
    EXPECT_EQ(entry->Level, 50) << "written at once";
}

TEST_F(EquipmentTabsTest, OrnamentsTurnIntoBetterOnesAndAreSummoned) {
    const auto panel = Show<CUIInGameEquipmentPopup_DecorationPanel>(Equipment::Decoration);
    const int golden = panel->cards[0]->row->Data_Id;
    EXPECT_FALSE(panel->convertAllButton->Object().IsActive());
    // With 300 copies and one spent for each level, 100 left over means 200 levels. Those spare
    // copies are what the conversion then uses up.
    for (const auto& card : panel->cards) Have(card->row->Data_Id, 300);
    panel->Setup();
    Tap(panel->enhanceAllButton);
    EXPECT_EQ(Count(golden), 100) << "a copy a level";

    Tap(panel->convertAllButton);
    EXPECT_EQ(Count(golden), 0);
    const Ref<ScrollView> list = panel->GetBelow<ScrollView>();
    list->Wheel(-5);
    Tap(panel->menuButtons[1]);
    EXPECT_EQ(list->content->anchoredPosition.y, 0) << "another grade begins at its top";
    const int ancient = panel->cards[0]->row->Data_Id;
    // The 100 golden ornaments have become 100 ancient ones, one for one.
    EXPECT_EQ(Count(ancient), 100);
    // The second conversion comes too soon after the first and must leave the five untouched.
    // After 30 seconds the same tap works, and 100 + 5 gives 105.
    Have(golden, 5);
    Tap(panel->convertAllButton);
    EXPECT_EQ(Count(golden), 5) << "only twice a minute";
    Pass(30);
    Tap(panel->convertAllButton);
    EXPECT_EQ(Count(ancient), 105);

    // One jewel short must change nothing, and the exact price must leave 0 and open the result.
    const auto& summon = panel->arrUIInGameSummonButtons[0];
    Have(DataId::Jewel, summon->Cost() - 1);
    Tap(summon);
    EXPECT_EQ(Count(DataId::Jewel), summon->Cost() - 1);
    Have(DataId::Jewel, summon->Cost());
    Tap(summon);
    EXPECT_EQ(Count(DataId::Jewel), 0);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIInGameSummonResultPopup>());
    // The equipment is opened again over the result popup, which makes the tab write the payment
    // that is still pending. Without this step the restart could bring the jewels back.
    Open<Equipment>();
    Pass(0.1);
    CloseAndOpen();
    EXPECT_EQ(Count(DataId::Jewel), 0) << "a tab that is shown again first finishes what is paid";
}

TEST_F(EquipmentTabsTest, BestGearPutsOnTheSuitThatHasBecomeTheBest) {
    const auto& suits = SuitSetDataList();
    // Both suits are owned, and the first call to AutoEquip puts on the better one as they are at
    // level 0.
    for (const CSuitSetData* suit : {suits[0], suits[1]}) Items().AddItem(suit, 1);
    Items().AutoEquip();
    const auto panel = Show<CUIInGameEquipmentPopup_SuitPanel>(Equipment::Suit);
    const auto card = panel->uiInGameSuitCardList[0];
    const auto& worn = panel->equippedRow->arrUIInGameEquipItemCards[2];
    Have(DataId::SuitStone, 1e6);
    // All levels but the last are given directly. The test rests on the charts letting the first
    // suit overtake the worn one with exactly its last level: the red dot must be off before the
    // tap and on after it. Other stat values in the charts can move that point.
    ASSERT_TRUE(EnhanceSuitSetItem(card->inGameEquipItemData, suits[0]->Max_Level - 1));
    EXPECT_FALSE(worn->redDot->Object().IsActive());
    Tap(card->enhanceButton);
    EXPECT_TRUE(worn->redDot->Object().IsActive());
    Items().AutoEquip();
    EXPECT_EQ(UserProfileData()->GetEquipItemId(EquipItemType::SuitSet), suits[0]->Data_Id);
}

TEST_F(EquipmentTabsTest, ASuitIsWonBoughtRaisedAndWorn) {
    const auto panel = Show<CUIInGameEquipmentPopup_SuitPanel>(Equipment::Suit);
    const auto card = panel->uiInGameSuitCardList[0];
    // The card holds its row as the general type. The cast is unchecked and valid because this
    // panel lists suits.
    const auto& suit = static_cast<const CSuitSetData&>(*card->row);
    EXPECT_TRUE(card->lockPanel->Object().IsActive());
    const std::string floor = Localized("Name_Floor", {ToText(suit.Acquired_Tower)});
    EXPECT_NE(card->infoText->text.find(floor), std::string::npos) << card->infoText->text;

    // Clearing the tower floor lifts the lock but does not pay the price. With one stone too few
    // the suit must stay unbought, which keeps the two conditions apart.
    UserDungeonData()->TowerClearLevel = suit.Acquired_Tower;
    Have(DataId::SuitStone, suit.Acquired_Goods - 1);
    panel->Setup();
    Tap(card->acquireButton);
    EXPECT_FALSE(card->inGameEquipItemData);
    Have(DataId::SuitStone, suit.Acquired_Goods);
    // Attack is measured before the purchase and after it, while the suit is not yet worn, so the
    // gain comes from owning it.
    const double attack = Attack();
    Tap(card->acquireButton);
    ASSERT_TRUE(card->inGameEquipItemData);
    const double owned = Attack();
    EXPECT_GT(owned, attack);
    // The purchase has used up its stones, so this is the price of one level and the count must
    // end at 0.
    Items().AddItem(DataId::SuitStone, suit.LevelUp_Item_Value);
    Tap(card->enhanceButton);
    EXPECT_EQ(card->levelText->text, Format("Lv.1/{0}", suit.Max_Level));
    EXPECT_EQ(Count(DataId::SuitStone), 0);
    // Joins the pictures of all parts of the hero's skin, an empty one for a part without a
    // picture. Comparing the text before and after shows a change of clothes without naming a
    // picture here.
    const auto clothes = [] {
        std::string pictures;
        for (const auto& look : Hero().SA->Skin()->Looks()) pictures += look.picture.value_or("") + " ";
        return pictures;
    };
    const std::string before = clothes();
    Tap(card->equipButton);
    EXPECT_NE(clothes(), before) << "it is seen on him";
    EXPECT_TRUE(card->progressButton->Object().IsActive());
    EXPECT_GT(Attack(), owned);
}

TEST_F(EquipmentTabsTest, PiecesOfAurasAreTurnedIntoOthers) {
    const auto panel = Show<CUIInGameEquipmentPopup_AuraPanel>(Equipment::Aura);
    // Card i may show effect i and no other, so the inner loop checks both that its own is on and
    // that the rest are off.
    for (size_t i = 0; i < panel->uiInGameAuraCardList.size(); ++i) {
        const auto& card = *panel->uiInGameAuraCardList[i];
        EXPECT_TRUE(card.inGameEquipItemData);
        for (size_t j = 0; j < card.AuraEffectUI.size(); ++j)
            EXPECT_EQ(card.AuraEffectUI[j]->Object().IsActive(), i == j) << "each has its own";
    }
    Tap(panel->uiInGameAuraCardList[1]->equipButton);
    EXPECT_TRUE(Hero().Auras[1]->IsActive());
    // The toggle hides the aura on the hero and does not take it off, so the card still shows it
    // as worn.
    Tap(panel->costumeToggle);
    EXPECT_FALSE(Hero().Auras[1]->IsActive()) << "worn, but hidden";
    EXPECT_TRUE(panel->uiInGameAuraCardList[1]->progressButton->Object().IsActive());

    Tap(panel->convertButton);
    const auto bench = panel->convertPanel;
    const int given = bench->selectAuraItemData->LevelUp_Item_Id,
              gained = bench->targetAuraItemData->LevelUp_Item_Id;
    // Two pieces give one, so 7 allow 7 / 2 = 3 conversions. They take 6, leave 1 and bring 3 of
    // the other kind.
    Have(given, 7);
    bench->Setup();
    Tap(bench->maxButton);
    EXPECT_EQ(bench->countText->text, "3") << "two for one";
    Tap(bench->pieceConvertButton);
    EXPECT_EQ(Count(given), 1);
    EXPECT_EQ(Count(gained), 3);
    EXPECT_EQ(bench->targetedPiecePanel->countText->text, "3");

    // Choosing a target must never leave the bench turning an aura's pieces into themselves.
    Tap(bench->targetPiecePanels[1]->itemCard);
    EXPECT_NE(bench->selectAuraItemData, bench->targetAuraItemData);
    // An aura without a chart row stands in as the target, and the handler is called directly
    // because no card offers it. The 2 + 2 pieces must still be 4 afterwards.
    CAuraItemData withoutPieces;
    bench->targetAuraItemData = &withoutPieces;
    Have(given, 2);
    Have(gained, 2);
    bench->curCount = 1;
    bench->OnClickConvertTargetPieceButton();
    EXPECT_EQ(Count(given) + Count(gained), 4) << "nothing is taken where nothing is given";
    // The bench outlives this local row, so its pointer has to be cleared before the function
    // ends.
    bench->targetAuraItemData = nullptr;
}

TEST_F(EquipmentTabsTest, TheWardrobeShowsAChoiceBeforeItIsKept) {
    // The player now has two weapons. The list starts with the newer one, so card 0 is 1002 and
    // card 2 is one he does not own.
    Items().AddItem(1002, 1);
    const auto popup = Open<CUIInGameDressroomPopup>();
    Pass(0.5);
    const auto isChosen = [&](int card) {
        return popup->uiInGameDressroomItemCardList[card]->selectedPanel->Object().IsActive();
    };
    const CUserProfileData& profile = *UserProfileData();
    Tap(popup->uiInGameDressroomItemCardList[2]->uiInGameItemCard);
    EXPECT_FALSE(isChosen(2)) << "not owned";
    Tap(popup->uiInGameDressroomItemCardList[0]->uiInGameItemCard);
    EXPECT_TRUE(isChosen(0)) << "the newest of the two";
    Tap(popup->menuButtons[1]);
    Tap(popup->menuButtons[0]);
    EXPECT_TRUE(isChosen(0)) << "kept while other places are looked at";
    // The choice lives in the popup until it is applied; the profile still says 0, which is no
    // chosen look.
    EXPECT_EQ(profile.GetViewItemId(EquipItemType::Weapon), 0);

    Tap(popup->applyButton);
    EXPECT_EQ(profile.GetViewItemId(EquipItemType::Weapon), 1002);
    // Undressing changes the choice alone. As it is not applied, reset brings back the look that
    // was kept, and that look is also what the restart finds.
    Tap(popup->arrUIInGameDressroomEquippedCards[0]->undressButton);
    EXPECT_FALSE(isChosen(0));
    Tap(popup->resetButton);
    EXPECT_TRUE(isChosen(0));
    popup->OnClickCloseButton();
    Pass(0.1);
    CloseAndOpen();
    EXPECT_EQ(UserProfileData()->GetViewItemId(EquipItemType::Weapon), 1002);
}

}  // namespace lamp
