/*
 * Plays the screens of skills and companions by tapping their buttons, from raising and awakening
 * to rolling stats and merging. A test gives the hero what it needs, opens a tab, taps, and then
 * compares the live record, the goods spent and often the saved row. The panels keep a selection
 * and modes such as choosing a slot, so the taps build on each other. Goods are counted before and
 * after to show that a refused step costs nothing.
 */
#include "engine/Assets.h"
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup_MergePanel.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup_PartnerPanel.h"
#include "lampwright/ui/summon/CUIInGameSkillPopup.h"
#include "lampwright/ui/summon/UIInGameSkillAwakenSlot.h"
#include "skills/SkillTest.h"

namespace lamp {

struct SkillScreenTest : SkillTest {
    // Taps the spot without asking whether the widget is shown, so a tap on a covered button may
    // reach something else.
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.2);
    }
    // Opens the pop-up, chooses the tab and returns the panel that this has opened. The reference
    // holds no share in the panel, so it is good only as long as the pop-up lives.
    template <class Panel, class Popup>
    static Panel& Tab(int tab) {
        const auto popup = Open<Popup>();
        popup->OnClickMenuButtons(tab);
        Pass(0.5);
        return *popup->CurOpenedPanel.template As<Panel>();
    }
    // What the next start finds.
    static Json SavedSkill() {
        // Saves at once instead of waiting for the next regular save. A test that asks whether
        // something has been saved by itself must read the row without this helper.
        Records().SaveUserDatasImmediately(SaveDataType::All);
        Pass(0.1);
        return RecordTest::Row("UserSkillData").at("Skill_20001");
    }
    // Adds to what he has; it does not set the number.
    static void Own(int goods, double count) { Items().AddItem(goods, count); }
    // The newest message stands at the end of the list. There must have been one before this is
    // called.
    static std::string Alert() {
        const auto& alerts = *UIInGameManager::Instance()->InGameAlertMessagePanel;
        return alerts.UIInGameAlertMessageList.back()->MsgText->text;
    }
};

TEST_F(SkillScreenTest, AHealingIsNotRaisedByWhatRaisesBlows) {
    // The bonus for blows would change the 20.0 if it were applied to the healing as well.
    Hero().CharacterStatus->SkillAttackDamage_Per = 50;
    EXPECT_NE(SkillText(*Row(20303), 0).find("20.0"), std::string::npos) << SkillText(*Row(20303), 0);
}

TEST_F(SkillScreenTest, AnAwakeningIsWorthAPlainNumber) {
    Hero().CharacterStatus->SkillAttackDamage_Per = 50;
    // The same bonus is set here, and it must not find its way into the number for an awakening.
    const std::string text = PlainSkillText(*Row(20012), 300);
    EXPECT_NE(text.find("9240.0%"), std::string::npos) << text;
}

TEST_F(SkillScreenTest, ASkillIsEquippedRaisedAwakenedAndItsCopiesTakenApart) {
    Skills().SummonSkill(Row(20001), 500, true);
    auto& tab = Tab<CUIInGameSkillPopup_ActiveSkillPanel, CUIInGameSkillPopup>(0);
    const auto card = tab.curSelectedUIInGameSkillCard;
    ASSERT_EQ(card->skillData->Data_Id, 20001);
    // Equipping takes two taps: the button begins the choice of a slot and the slot ends it. The
    // lock panel is gone again afterwards.
    Tap(*tab.equipButton);
    Tap(*tab.arrUIInGameSkillSlotButtons[0]->button);
    const auto& skills = *tab.UIInGameActiveSkillListPanelList[0];
    EXPECT_EQ(skills.GetCurEquippedInGameSkillDetailCard(), card);
    EXPECT_EQ(skills.GetInGameSkillDetailCardToIndex(0), card);
    EXPECT_TRUE(Skills().IsEquipInGameActiveSkillData(1, Row(20001)));
    EXPECT_FALSE(tab.lockPanel->Object().IsActive());

    // The live record that the buttons change, so it is read again after each tap without being
    // fetched anew.
    const auto entry = card->userSkillDetailData;
    // Nothing to pay with: neither the record nor the saved row may move.
    Tap(*tab.enhanceButtonCtrl);
    EXPECT_EQ(entry->Level, 0) << "without stones";
    EXPECT_EQ(SavedSkill().at("Level"), 0);
    Own(card->skillData->LevelUp_Item_Id, 1e6);
    Tap(*tab.enhanceButtonCtrl);
    EXPECT_EQ(entry->Level, 1);
    EXPECT_EQ(SavedSkill().at("Level"), 1);

    // Both ways of taking copies apart leave them alone and say why until the fourth awakening is
    // reached.
    for (const auto& button : {tab.decompButton, tab.decompositionAllButton}) {
        Tap(*button);
        EXPECT_EQ(entry->Count, 500) << "only what is fully awakened";
        EXPECT_EQ(Alert(), Localized("Msg_MaxAwakening"));
    }
    double used = 0;
    for (int level = 0; level < 4; ++level) {
        // Asked before each awakening, because the price belongs to the step that comes next.
        used += card->NeededCopies();
        Tap(*tab.awakenButton);
    }
    EXPECT_EQ(entry->AwakenLevel, 4);
    EXPECT_EQ(SavedSkill().at("AwakenLevel"), 4);
    EXPECT_EQ(entry->Count, 500 - used);
    // Four awakenings open four slots, the last of them at index 3.
    EXPECT_FALSE(tab.uiInGameStatAwakenSlotList[3]->IsLockSlot());
    // The skill is fully awakened now, so the same button that refused before takes all the copies
    // that are left.
    Tap(*tab.decompButton);
    EXPECT_EQ(entry->Count, 0);
    EXPECT_EQ(SavedSkill().at("Count"), 0);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
}

TEST_F(SkillScreenTest, OnlyAFullyAwakenedSkillIsSaidToBeAtItsHighestLevel) {
    Skills().SummonSkill(Row(20001), 500, true);
    auto& tab = Tab<CUIInGameSkillPopup_ActiveSkillPanel, CUIInGameSkillPopup>(0);
    const auto entry = tab.curSelectedUIInGameSkillCard->userSkillDetailData;
    // The highest level without an awakening; the message points to the awakening and does not
    // speak of the end.
    entry->Level = 100;
    Tap(*tab.enhanceButtonCtrl);
    EXPECT_EQ(Alert(), Localized("Msg_AwakenToRaise"));
    // Exactly the price, to show that the last copy counts and none has to be left over.
    entry->Count = tab.curSelectedUIInGameSkillCard->NeededCopies();
    Tap(*tab.awakenButton);
    EXPECT_EQ(entry->AwakenLevel, 1) << "with just enough copies";
    // Sets the final state directly, so that both limits are reached and the other message is due.
    entry->AwakenLevel = 4;
    entry->Level = 300;
    Tap(*tab.enhanceButtonCtrl);
    EXPECT_EQ(Alert(), Localized("Msg_AlreadyMaxLevel"));
}

TEST_F(SkillScreenTest, ARollOfTheAwakeningCostsItsPriceWhateverItLocks) {
    Skills().SummonSkill(Row(20001), 500, true);
    auto& tab = Tab<CUIInGameSkillPopup_ActiveSkillPanel, CUIInGameSkillPopup>(0);
    // Opens the four stats that the roll below works on.
    for (int level = 0; level < 4; ++level) Tap(*tab.awakenButton);
    Own(DataId::AwakeningDice, 1000);
    Tap(*tab.awakenEffectButton);
    UIInGameSkillAwakeningEffectPanel& panel = *tab.awakeningEffectPanel;
    // Kept before the roll, as the cost falls to 0 once the stats are locked.
    const double price = panel.cost;
    panel.stopGradeType = 1;  // whatever comes is kept
    // Without this a question could come between the tap and the roll.
    panel.checksGradeAlert = false;
    Tap(*panel.randomAwakenButtonCtrl);
    EXPECT_EQ(panel.cost, 0) << "all are locked";
    EXPECT_EQ(Items().GetItemCount(Items().GetItemData(DataId::AwakeningDice)), 1000 - price);
    Tap(*panel.returnButton);
    EXPECT_TRUE(tab.detailPanel->Object().IsActive());
}

TEST_F(SkillScreenTest, ARollThatHadToBeConfirmedIsSavedSoon) {
    Skills().SummonSkill(Row(20001), 500, true);
    auto& tab = Tab<CUIInGameSkillPopup_ActiveSkillPanel, CUIInGameSkillPopup>(0);
    Tap(*tab.awakenButton);
    Own(DataId::AwakeningDice, 1000);
    Tap(*tab.awakenEffectButton);
    UIInGameSkillAwakeningEffectPanel& panel = *tab.awakeningEffectPanel;
    panel.stopGradeType = 1;  // anything is too good to be lost unasked
    // Taken with a forced save, so the row holds the state before the roll.
    const Json before = SavedSkill();
    Tap(*panel.randomAwakenButtonCtrl);
    Pass(0.5);
    const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
    ASSERT_TRUE(question);
    // Read directly, since SavedSkill would save by itself and hide what is being tested.
    EXPECT_EQ(RecordTest::Row("UserSkillData").at("Skill_20001"), before);
    Tap(*question->confirmButton);
    // Time for the regular save to write what was confirmed.
    Pass(2.5);
    EXPECT_NE(RecordTest::Row("UserSkillData").at("Skill_20001"), before);
}

TEST_F(SkillScreenTest, TheBestStatOfAnotherSkillIsNotRolledAwayUnasked) {
    for (const int id : {20001, 20005}) Skills().SummonSkill(Row(id), 500, true);
    auto& tab = Tab<CUIInGameSkillPopup_ActiveSkillPanel, CUIInGameSkillPopup>(0);
    const auto& cards = tab.UIInGameActiveSkillListPanelList[0]->inGameSkillDetailCardList;
    Own(DataId::AwakeningDice, 1000);
    // The second card comes first, so that the first one is selected when the loop ends.
    for (const int card : {1, 0}) {
        Tap(*cards[card]);
        Tap(*tab.awakenButton);
    }
    // Belongs to the second card, which is not the one selected at this moment.
    const auto& best = cards[1]->userSkillDetailData->AwakenDataList[0];
    // Raised by hand to a grade worth keeping; the first card's stat stays as it came.
    best->Grade = 6;
    Tap(*tab.awakenEffectButton);
    Tap(*tab.awakeningEffectPanel->randomAwakenButtonCtrl);  // looks whether something would be lost
    // What was found out for the first skill must not be carried over: the change of card calls
    // for a new look.
    Tap(*cards[1]);
    Tap(*tab.awakeningEffectPanel->randomAwakenButtonCtrl);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIConfirmPopup>());
    // The roll waits for the answer, so the stat is still there.
    EXPECT_EQ(best->Grade, 6);
}

TEST_F(SkillScreenTest, ASlotByItselfIsPaidForWhatItGives) {
    Equip({20001});
    // The slot is copied from its template and hung below the main panel, with no skill screen
    // around it; it has to do its own counting and paying.
    const auto slot = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameSkillAwakenSlot"),
                                        UIInGameManager::Instance()->MainPopupPanel)
                          ->Get<UIInGameSkillAwakenSlot>();
    CSkillAwakeningData prices;
    prices.Skill_Awakening_Id = 2;
    prices.Open_Goods_Id = prices.Awakening_Goods_Id = DataId::AwakeningDice;
    // Opening costs 30 and a roll 10, so the 50 dice given below become 20 and then 10.
    prices.Open_Cost = 30;
    prices.Awakening_Cost = 10;
    slot->Setup(Row(20001), prices);
    Pass(0.1);
    const auto dice = [] { return Items().GetItemCount(Items().GetItemData(DataId::AwakeningDice)); };
    // Looked up anew on each call, because there is no entry until the slot has been opened and
    // paid for.
    const auto opened = [] { return UserSkillData()->GetStatAwakenDetailData(2, Row(20001)); };
    Tap(*slot->openButton);
    EXPECT_FALSE(opened()) << "it is not paid";
    Own(DataId::AwakeningDice, 50);
    Tap(*slot->openButton);
    ASSERT_TRUE(opened());
    EXPECT_EQ(dice(), 20);

    const auto& lock = slot->uiInGameStatAwakenSlot->lockButton;
    // The lock is a switch: this tap sets it and the next one on it takes it off.
    Tap(*lock);
    Tap(*slot->awakenButton);
    EXPECT_EQ(dice(), 20) << "a locked slot is not rolled";
    Tap(*lock);
    // Keeps the number itself, as the roll changes the entry.
    const double before = opened()->StatValue;
    Tap(*slot->awakenButton);
    EXPECT_EQ(dice(), 10);
    EXPECT_NE(opened()->StatValue, before);
}

TEST_F(SkillScreenTest, FiveCompanionsOfAGradeBecomeAnEgg) {
    const auto partners = InGamePartnerManager::Instance();
    // Seven copies each of the first companion of the lowest and of a high grade, fourteen in all.
    for (const GradeType grade : {GradeType::Grade_D, GradeType::Grade_SS})
        partners->AddPartner(*std::ranges::find(PartnerDataList(), grade, &CPartnerData::Grade), 7);
    auto& tab = Tab<CUIInGamePartnerPopup_MergePanel, CUIInGamePartnerPopup>(2);
    const auto& first = tab.partnerCardList[0];
    // One short of an egg, so no result may be shown yet.
    for (int copy = 0; copy < 4; ++copy) Tap(*first->uiButtonCtrl);
    EXPECT_FALSE(tab.resultItemList[0]->Object().IsActive());
    Tap(*first->uiButtonCtrl);
    EXPECT_TRUE(tab.resultItemList[0]->Object().IsActive()) << "with just five";
    // Empties what was chosen by hand, so the result seen next comes from the bulk choice alone.
    Tap(*tab.resetButton);
    tab.HandleOnClickBulkRegister(6);
    EXPECT_TRUE(tab.resultItemList[0]->Object().IsActive());
    const double before = Items().GetItemCount(Items().GetItemData(DataId::PartnerFrag));
    Tap(*tab.mergeButton);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
    EXPECT_GT(Items().GetItemCount(Items().GetItemData(DataId::PartnerFrag)), before);
    double left = 0;
    for (const auto& partner : partners->HavePartnerDataList) left += partner->UserPartnerDetailData->Count;
    // Seven less the five merged leaves two; one from the egg and the seven of the high grade make
    // 10. More taken would mean that the bulk choice had reached for the best as well.
    EXPECT_EQ(left, 10) << "two stay, what was in the egg, and the best";
}

TEST_F(SkillScreenTest, ACompanionShowsWhatHisAwakeningsHaveBrought) {
    InGamePartnerManager::Instance()->AddPartner(PartnerDataList()[0], 100);
    auto& tab = Tab<CUIInGamePartnerPopup_PartnerPanel, CUIInGamePartnerPopup>(1);
    const auto& slots = tab.uiInGameStatAwakenSlotList;
    EXPECT_TRUE(slots[0]->IsLockSlot());
    // One awakening opens the first slot and leaves the second locked.
    Tap(*tab.awakenButton);
    EXPECT_FALSE(slots[0]->IsLockSlot());
    EXPECT_TRUE(slots[1]->IsLockSlot());
    // On this tab the lock is not switched; the tap leads to the panel where that is done.
    Tap(*slots[0]->lockButton);
    EXPECT_TRUE(tab.inGamePartnerAwakeningEffectPanel->Object().IsActive()) << "where locks are set";
    Tap(*tab.inGamePartnerAwakeningEffectPanel->returnButton);
    Tap(*tab.awakenInfoButton);
    EXPECT_TRUE(Popups()->isOpened("UIInGameAwakenPercentInfoPopup"));
}

TEST_F(SkillScreenTest, ACompanionTakesHisPlaceWhereItIsOpen) {
    const auto partners = InGamePartnerManager::Instance();
    partners->AddPartner(PartnerDataList()[0], 1);
    auto& tab = Tab<CUIInGamePartnerPopup_PartnerPanel, CUIInGamePartnerPopup>(1);
    Tap(*tab.equipButton);
    // The slot is still closed to him, so the tap must leave it empty.
    Tap(*tab.slotButtons[0]->button);
    EXPECT_FALSE(tab.slotButtons[0]->partnerData) << "no grade yet";
    // Ends the choice of a slot, which the refused tap has left open.
    Tap(*tab.lockPanel);
    UserProfileData()->SetCharGradeLevel(1, 0);
    // The grade was changed behind the panel's back, so it has to read it before the same two taps
    // can succeed.
    tab.Refresh();
    Tap(*tab.equipButton);
    Tap(*tab.slotButtons[0]->button);
    EXPECT_EQ(tab.slotButtons[0]->partnerData, PartnerDataList()[0]);
    EXPECT_TRUE(tab.uiInGamePartnerDetailCardList[0]->IsEquipped());
}

}  // namespace lamp
