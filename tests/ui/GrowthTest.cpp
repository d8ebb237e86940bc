/*
 * Checks the hero's growth: levels bought with goods, awakening rolls, grades, relics and body,
 * and above all that goods and levels stay in step when they are saved. Tab opens the character
 * popup at one tab and hands out its panel; a test sets goods or levels directly, presses buttons
 * or calls handlers and compares the counts. The tests share the live records, reached through
 * Levels, Count and SetCount. Some read the rows the backend holds or start the game again, to see
 * what would be left if it ended there.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/base/Random.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_WeaponArmorPanel.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"
#include "lampwright/ui/growth/AwakeningTabs.h"
#include "lampwright/ui/growth/BodyPanel.h"
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"
#include "lampwright/ui/growth/CharGradePanel.h"
#include "lampwright/ui/growth/PowerAwakening.h"
#include "lampwright/ui/growth/RelicPanels.h"
#include "lampwright/ui/growth/StatTabs.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup_PartnerPanel.h"
#include "lampwright/ui/title/CUINicknamePopup.h"

namespace lamp {

struct GrowthTest : BattleTest {
    using Popup = CUIInGameCharacterPopup;

    // Goes to the tab by a direct call and waits until it stands open, so the panel can be pressed
    // at once.
    static Ref<Popup> OpenAt(int tab) {
        const auto popup = Open<Popup>();
        popup->OnClickMenuButtons(tab);
        Pass(0.5);
        return popup;
    }
    // Panel has to fit the tab, as the cast result is used without a check. A common base works
    // too: several tests ask for StatPointTab and get whichever panel the tab holds.
    template <class Panel>
    static Panel& Tab(int tab) {
        return *OpenAt(tab)->CurOpenedPanel.As<Panel>();
    }
    static Vector2 PlaceOf(const Component& widget) { return widget.Get<Rect>()->InWorld().Centre(); }
    static void Tap(const Component& widget) { input.Tap(PlaceOf(widget)), Pass(0.1); }
    // The button stays down when this returns, so the caller has to call input.Release. This lets
    // a test look at the state during the press or close the popup under the finger.
    static void Hold(const Component& widget, double seconds) {
        input.Press(PlaceOf(widget));
        Pass(seconds);
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // Sets an exact number by adding the difference, so a count that is too high is lowered.
    static void SetCount(int id, double count) { Items().AddItem(id, count - Count(id)); }
    static CUserStatEnhanceData& Levels() { return *UserStatEnhanceData(); }
};

TEST_F(GrowthTest, AHeldButtonRaisesTheHeroAndIsSavedAfterIt) {
    ClearField();  // what he wins meanwhile is saved in its own time
    SetCount(DataId::Gold, 1e6);
    auto& panel = Tab<CUIInGameCharacterPopup_EnhancePanel>(Popup::Enhance);
    // Whatever was pending is written first, so the pending save that is checked below comes from
    // the held button.
    Records().SaveUserDatasImmediately(SaveDataType::All);
    const auto& card = panel.cards[0];
    const std::string value = card->ValueText->text;
    const double damage = InGameBuffManager::Instance()->CharacterStatus.Status->TotalDamage();
    // One second must be enough for more than ten levels, so the button repeats while it is held.
    Hold(*card->ButtonCtrl, 1);
    EXPECT_GT(card->Level(), 10);
    EXPECT_NE(card->ValueText->text, value);
    EXPECT_GT(InGameBuffManager::Instance()->CharacterStatus.Status->TotalDamage(), damage);
    EXPECT_LT(Count(DataId::Gold), 1e6);
    input.Release();
    // One second after the release the save is still waiting; after 1 + 1.5 = 2.5 seconds it has
    // gone out. The two checks enclose the delay of two seconds with room on both sides, so both
    // waits must be changed along with it.
    Pass(1);
    EXPECT_TRUE(Records().HasPendingSaves(SaveDataType::Immediately));
    Pass(1.5);
    EXPECT_FALSE(Records().HasPendingSaves(SaveDataType::Immediately)) << "two seconds after the release";
}

TEST_F(GrowthTest, TheOverviewShowsTheHeroAsHeIsEachTimeItOpens) {
    const auto popup = OpenAt(Popup::Enhance);
    popup->OnClickCloseButton();
    Pass(0.5);
    // The level changes while the popup is closed, so the text can be right only if the overview
    // is filled again on opening.
    UserProfileData()->Level = 321;
    Open<Popup>();
    EXPECT_EQ(popup->CharacterPanel->levelText->text, "Lv.321");
}

TEST_F(GrowthTest, AnotherNameIsPaidFor) {
    Tap(*OpenAt(Popup::Enhance)->CharacterPanel->nicknameChangeButton);
    const auto popup = Popups()->GetOpenedPopupByName<CUINicknamePopup>();
    ASSERT_TRUE(popup);
    popup->inputField->SetText("Wick");
    // One jewel less than the price must leave the name as it was. The exact price then changes it
    // and leaves 0. The name is read from the backend's session, not from the popup.
    SetCount(DataId::Jewel, popup->cost - 1);
    Tap(*popup->changeButton);
    EXPECT_NE(backend.Session().nickname, "Wick");
    SetCount(DataId::Jewel, popup->cost);
    Tap(*popup->changeButton);
    EXPECT_EQ(backend.Session().nickname, "Wick");
    EXPECT_EQ(Count(DataId::Jewel), 0);
}

TEST_F(GrowthTest, WhoIsTooPoorOrAtTheTopChangesNothing) {
    const struct {
        // The first case owns 7 and is asked for 10, the second owns nothing and is asked for 1.
        // In the first the seven points must not buy seven levels: a bundle is bought whole or not
        // at all.
        int tab, goods;
        double owned, price;
    } tabs[] = {{Popup::StatPoint, DataId::StatPoint, 7, 10}, {Popup::JewelStat, DataId::Jewel, 0, 1}};
    for (const auto& each : tabs) {
        auto& panel = Tab<StatPointTab>(each.tab);
        SetCount(each.goods, each.owned);
        // The second button chooses the bundle of ten and the first a single level, so the price
        // in the table decides which is pressed.
        panel.OnClickTabButton(each.price >= 10 ? 1 : 0);
        Tap(*panel.cards[0]->ButtonCtrl);
        EXPECT_EQ(Count(each.goods), each.owned) << each.tab;
        // A price that can be paid is not red; little green in the colour is what tells the two
        // apart here.
        EXPECT_LT(panel.cards[0]->enhanceButton->countText->colour.g, 0.6f) << "the price is red";
    }
}

TEST_F(GrowthTest, ALockedCriticalHitNamesItsFloorAsTheTowerDoes) {
    // Completes the first tiers at level 100 and reads the lock of the one that follows. It can be
    // called again in a failure message, since it sets the same levels once more.
    const auto lockAfter = [](size_t tiers) {
        for (size_t i = 0; i < tiers; ++i) Levels().SetEnhanceData(CriticalDataList()[i], 100, true);
        return Tab<CUIInGameCharacterPopup_EnhancePanel>(Popup::Enhance).cards[1]->lockText->text;
    };
    // After six tiers the next one waits for Floor 115. After seven the normal floors are used up
    // and the text has to change to Hard Floor 13 instead of counting on.
    EXPECT_NE(lockAfter(6).find(">Floor 115<"), std::string::npos) << lockAfter(6);
    EXPECT_NE(lockAfter(7).find(">Hard Floor 13<"), std::string::npos) << lockAfter(7);
}

TEST_F(GrowthTest, TheLastFlareStatOpensAsSoonAsTheOthersAreComplete) {
    const auto& rows = StatPoint2DataList();
    // The last stat is left out of the loop. The comparison (i == 0) counts as 1, so the first
    // stat ends one level short of its maximum and the others are complete.
    for (size_t i = 0; i + 1 < rows.size(); ++i)
        Levels().SetEnhanceData(rows[i], rows[i]->Max_Level - (i == 0), true);
    SetCount(DataId::VorqPoint, 1e6);
    auto& panel = Tab<CUIInGameCharacterPopup_StatPoint2Panel>(Popup::StatPoint2);
    ASSERT_TRUE(panel.cards.back()->IsLock());
    // The price is read before the tap, as the card may show another one afterwards. That single
    // level must open the last stat without the tab being opened again.
    const double price = panel.cards[0]->cost;
    Tap(*panel.cards[0]->ButtonCtrl);
    EXPECT_FALSE(panel.cards.back()->IsLock());
    EXPECT_EQ(Count(DataId::VorqPoint), 1e6 - price);
}

TEST_F(GrowthTest, EssencesBuyWholeLevelsAlsoNearTheTop) {
    const CEssenceStatData& row = *EssenceStatDataList().front();
    // Sixty levels are missing and the goods pay for two and a half. Two whole levels are bought,
    // which leaves Max_Level - 58 and half a price.
    Levels().SetEnhanceData(&row, row.Max_Level - 60, true);
    SetCount(row.Upgrade_Goods_Id, row.Upgrade_Increase_Value * 2.5);
    auto& panel = Tab<CUIInGameCharacterPopup_EssencePanel>(Popup::Essence);
    panel.OnClickTabButton(2);
    Tap(*panel.EnhanceAllButtonCtrl);
    EXPECT_EQ(panel.cards[0]->Level(), row.Max_Level - 58);
    EXPECT_EQ(Count(row.Upgrade_Goods_Id), row.Upgrade_Increase_Value * 0.5);
    // Now goods for 60 levels meet 58 missing ones. The stat ends at its maximum and the price of
    // two levels stays with the player.
    SetCount(row.Upgrade_Goods_Id, row.Upgrade_Increase_Value * 60);
    Tap(*panel.EnhanceAllButtonCtrl);
    EXPECT_EQ(panel.cards[0]->Level(), row.Max_Level);
    EXPECT_EQ(Count(row.Upgrade_Goods_Id), row.Upgrade_Increase_Value * 2) << "only what there was to buy";
}

TEST_F(GrowthTest, FlaresLastLevelIsFull) {
    Levels().StatPoint2Level = Tunables().StatPoint2_Awakening_MaxLevel;
    // The count goes far beyond what a level needs, so a gauge worked out from it alone would show
    // more than 100%.
    Levels().StatPoint2LevelCount = 1e9;  // it goes on counting
    EXPECT_EQ(Tab<CUIInGameCharacterPopup_StatPoint2Panel>(Popup::StatPoint2).StatLevelGaugeText->text,
              "100%");
}

// Whatever the player does, and whenever the game ends: what is saved has its price.
TEST_F(GrowthTest, LevelsAndTheirPriceAreNeverParted) {
    const struct {
        int tab, goods;
    } tabs[] = {{Popup::StatPoint, DataId::StatPoint},
                {Popup::JewelStat, DataId::Jewel},
                {Popup::CloverStat, DataId::Clover},
                {Popup::Orc, DataId::OrcSoul}};
    // Works out from the levels what they have cost. Stat points and orc souls cost one for each
    // level, while jewels and clovers cost the row's Upgrade_Increase_Value. It reads the live
    // record through Levels, which is why the saved one is swapped in further down.
    const auto paid = [&](int tab) {
        double sum = 0;
        const auto add = [&](const auto& rows, bool isPriced) {
            for (const auto* row : rows)
                if (const auto entry = Levels().GetUserStatEnhanceDetailData(row))
                    sum += entry->Level * (isPriced ? row->Upgrade_Increase_Value : 1);
        };
        if (tab == Popup::StatPoint) add(StatPointDataList(), false);
        if (tab == Popup::JewelStat) add(JewelStatDataList(), true);
        if (tab == Popup::CloverStat) add(CloverStatDataList(), true);
        if (tab == Popup::Orc) add(OrcStatDataList(), false);
        return sum;
    };
    ClearField();  // nothing is won meanwhile
    // Goods in hand plus goods spent are brought to 5000 for each tab. From here on the sum must
    // stay the same: three stat points spent leave 4997 and three levels.
    for (const auto& each : tabs) SetCount(each.goods, 5000 - paid(each.tab));
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Pass(0.5);
    for (int round = 0; round < 30; ++round) {
        // The upper bound is not included: Integer(0, 4) picks one of the four tabs, and
        // Integer(0, 3) gives 0, 1 or 2.
        const auto& each = tabs[random.Integer(0, 4)];
        auto& panel = Tab<StatPointTab>(each.tab);
        // The orc tab has one button and no choice of amount, so it must not be sent through the
        // cards that the others use.
        const auto* orc = dynamic_cast<CUIInGameCharacterPopup_OrcPanel*>(&panel);
        if (!orc) panel.OnClickTabButton(random.Integer(0, 3));
        Hold(orc ? *orc->enhanceButtonCtrl : *panel.cards[random.Integer(0, 3)]->ButtonCtrl,
             random.Real(0.05f, 0.6f));
        // In about a third of the rounds the popup closes while the button is still down. Levels
        // bought until then must be saved without the release that would normally follow.
        if (random.Integer(0, 3) == 0) Popups()->ClosePopup();  // no release is heard
        input.Release();
        // The wait ends at a random moment, sometimes before the delayed save and sometimes after
        // it. Both cases must leave matching rows.
        Pass(random.Real(0, 2.5f));
        // The process ends here: what the backend has is what is left.
        const Json goods = Row("UserGoodsData"), levels = Row("UserStatEnhanceData");
        CUserGoodsData savedGoods;
        savedGoods.SetData(goods);
        CUserStatEnhanceData saved;
        saved.SetData(levels);
        // paid reads the live record, so the saved levels take its place for the comparison and go
        // back afterwards. The checks in between must be EXPECT: an ASSERT would leave the test
        // with the saved levels still in place.
        std::swap(*UserStatEnhanceData(), saved);
        for (const auto& tab : tabs)
            EXPECT_EQ(savedGoods.GetUserItemDetailData(tab.goods)->Count + paid(tab.tab), 5000)
                << "tab " << tab.tab << ", round " << round;
        std::swap(*UserStatEnhanceData(), saved);
    }
}

TEST_F(GrowthTest, AwakeningStopsAtWhatIsWantedAndAsksBeforeItRollsThatAway) {
    // Level 3 opens three slots, so slot 2 is free and slot 3 is still locked.
    Levels().StatPoint2Level = 3;
    SetCount(DataId::AwakeningDice, 1e6);
    auto& host = Tab<CUIInGameCharacterPopup_StatPoint2AwakenPanel>(Popup::Awaken);
    auto& panel = *host.panels[0].As<CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel>();
    const auto& slots = panel.uiInGameStatAwakenSlotList;
    EXPECT_FALSE(slots[2]->IsLockSlot());
    EXPECT_TRUE(slots[3]->IsLockSlot());
    EXPECT_EQ(panel.cost, 100);
    Tap(*slots[0]->lockButton);
    // A locked slot makes the roll dearer: 100 with none, 150 with one.
    EXPECT_EQ(panel.cost, 150);
    // This is a copy, because the slot's own record could be overwritten by the rolls that follow.
    const CUserStatAwakenDetailData kept = *slots[0]->userStatAwakenDetailData;

    Tap(*panel.randomAwakenButtonCtrl);
    EXPECT_EQ(Count(DataId::AwakeningDice), 1e6) << "the first press only looks";
    // Rolling is to stop for a slot once it has grade 2 or better. Such a slot locks itself, and
    // when slots 1 and 2 have joined the one locked by hand there is nothing left to roll, so the
    // cost is 0.
    panel.stopGradeType = 2;
    Hold(*panel.randomAwakenButtonCtrl, 3);
    input.Release();
    for (const int slot : {1, 2}) {
        EXPECT_TRUE(slots[slot]->IsAwakenLock());
        EXPECT_GE(slots[slot]->userStatAwakenDetailData->Grade, 2);
    }
    EXPECT_EQ(slots[0]->userStatAwakenDetailData->StatValue, kept.StatValue);
    EXPECT_EQ(panel.cost, 0);

    const double left = Count(DataId::AwakeningDice);
    // Slot 1 is opened again although it holds a wanted grade, so the next roll has to ask before
    // it throws that away. No dice may be gone until the question is confirmed. Two slots are
    // still locked, which makes the price 100 + 2 * 50 = 200.
    Tap(*slots[1]->lockButton);
    Tap(*panel.randomAwakenButtonCtrl);
    const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
    ASSERT_TRUE(question);
    EXPECT_EQ(Count(DataId::AwakeningDice), left);
    Tap(*question->confirmButton);
    EXPECT_EQ(Count(DataId::AwakeningDice), left - 200);
}

TEST_F(GrowthTest, WhatIsRolledCountsAtOnceAndInTheNextGame) {
    // The hero's combat power is the measure, so a roll counts here once it has reached his stats,
    // whatever panel it came from.
    const auto strength = [] {
        return Charts().GetCombatPower(InGameBuffManager::Instance()->CharacterStatus.Status.get());
    };
    // Rolls in one panel until the strength has changed by more than a thousandth, at most 100
    // times after the first press. The change is relative and counts in both directions, since a
    // new roll can also be worse than the one it replaces.
    const auto rollIn = [&](AwakeningPanel& panel) {
        Pass(0.3);                                              // it slides in
        // With all earlier changes written, what the restart later finds of the rolls has to come
        // from saves made after this point.
        Records().SaveUserDatasImmediately(SaveDataType::All);  // what it has opened
        const double before = strength();
        const auto change = [&] { return std::abs(strength() / before - 1); };
        Tap(*panel.randomAwakenButtonCtrl);                         // the first press only looks
        for (int roll = 0; roll < 100 && change() <= 1e-3; ++roll)  // some stats are no strength
            Tap(*panel.randomAwakenButtonCtrl);
        EXPECT_GT(change(), 1e-3) << panel.Object().Name();
    };
    const CWeaponItemData* weapon = WeaponItemDataList()[0];
    const CPartnerData* partner = PartnerDataList()[0];
    const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance();
    UserProfileData()->AddLevel(9000);
    SetCount(DataId::AwakeningDice, 1e6);
    SetCount(DataId::SuperAwakenDice, 1e6);
    // Weapon and partner must be owned and in use before their rolls can add to the strength, and
    // the weapon needs an open slot to roll in.
    Items().AddItem(weapon, 100);
    Items().EquipItem(Items().GetInGameEquipItemData(weapon), true);
    OpenAwakenSlot(Items().GetInGameEquipItemData(weapon), 1);
    partners->AddPartner(partner, 100);
    partners->EquipPartner(1, 1, partner);

    rollIn(Tab<CUIInGameCharacterPopup_SuperAwakenPanel>(Popup::SuperAwaken));
    const auto gear = Open<CUIInGameEquipmentPopup>();
    Pass(0.5);
    const auto weapons = gear->CurOpenedPanel.As<CUIInGameEquipmentPopup_WeaponArmorPanel>();
    Tap(*weapons->awakenEffectButton);
    rollIn(*weapons->inGameEquipAwakeningEffectPanel);
    const auto companions = Open<CUIInGamePartnerPopup>();
    companions->OnClickMenuButtons(1);
    Pass(0.5);
    const auto own = companions->CurOpenedPanel.As<CUIInGamePartnerPopup_PartnerPanel>();
    Tap(*own->awakenButton);
    Tap(*own->awakenEffectButton);
    rollIn(*own->inGamePartnerAwakeningEffectPanel);

    // Closing the popups comes before the strength is noted and the game is started again, so
    // saves that wait for a panel to close get their chance.
    Popups()->CloseAllPopup();
    const double rolled = strength();
    Start();
    SignIn();
    ASSERT_TRUE(Load());
    EnterBattle();
    // Each panel had to move the strength by more than 1e-3, ten times the tolerance here, so a
    // lost roll would normally show.
    EXPECT_NEAR(strength() / rolled, 1, 1e-4);
}

TEST_F(GrowthTest, AGradeIsTakenWhenItsConditionsAreMetAndPaysOnce) {
    const auto popup = OpenAt(Popup::CharGrade);
    auto& panel = *popup->CurOpenedPanel.As<CUIInGameCharacterPopup_CharGradePanel>();
    const SceneObject& redDot = popup->menuButtons[Popup::CharGrade]->uiRedDot->Object();
    const auto& card = panel.uiInGameCharGradeCard[0];
    // Taken before the advance, because the card moves on to a later step and its
    // nextCharGradeData then points elsewhere.
    const CCharGradeData& first = *card->nextCharGradeData;
    EXPECT_FALSE(redDot.IsActive());
    Tap(*card->advanceButton);
    // A grade that has not been taken stands at -1, and its first step is 0. The tap at too low a
    // level must not move it.
    EXPECT_EQ(UserProfileData()->GetCharGradeLevel(first.CharGrade_Id), -1) << "too low a level";
    // The red dot has to come on from the new level alone, before the panel is refreshed.
    UserProfileData()->AddLevel(first.Level);
    EXPECT_TRUE(redDot.IsActive());
    panel.Refresh();
    // The reward is added to what the player already has, so the count is noted first and exactly
    // one reward is expected on top.
    const double before = Count(first.Reward_Ids[0]);
    Tap(*card->advanceButton);
    EXPECT_EQ(UserProfileData()->GetCharGradeLevel(first.CharGrade_Id), 0);
    EXPECT_FALSE(redDot.IsActive());
    EXPECT_EQ(Count(first.Reward_Ids[0]), before + first.Reward_Values[0]);
    EXPECT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
    EXPECT_TRUE(card->awakenButton->Object().IsShown());
    EXPECT_FALSE(panel.uiInGameCharGradeCard[1]->lockPanel->Object().IsActive()) << "the next one is open";
}

TEST_F(GrowthTest, WhoHasComeFartherThanAGradeGoesSeesItsLastStep) {
    // The player stands at step 4 of the first grade and step 2 of the second. The rows are then
    // cut so that neither step exists: the first grade ends at step 1 and the second has a gap at
    // 2.
    UserProfileData()->SetCharGradeLevel(1, 4);
    UserProfileData()->SetCharGradeLevel(2, 2);
    std::erase_if(CharGradeDataList(), [](const auto* step) {
        return step->CharGrade_Id == 1 ? step->CharGrade_Type > 1 : step->CharGrade_Type == 2;
    });
    const auto panel = OpenAt(Popup::CharGrade)->CurOpenedPanel.As<CUIInGameCharacterPopup_CharGradePanel>();
    // For a grade that ends too early the card falls back to its last step. For a gap it goes on
    // to the next step that exists, here 3.
    EXPECT_EQ(panel->uiInGameCharGradeCard[0]->curCharGradeData->CharGrade_Type, 1);
    EXPECT_EQ(panel->uiInGameCharGradeCard[1]->nextCharGradeData->CharGrade_Type, 3) << "the way goes on";
}

TEST_F(GrowthTest, ARollWakesRelicsInTurnAndAFailureCostsNothing) {
    SetCount(DataId::ComputerFrag, 1000);
    auto& panel = Tab<CUIInGameCharacterPopup_RelicPanel>(Popup::Relic);
    const auto sum = [] {
        int levels = 0;
        for (const auto& relic : UserComputerData()->ComputerDataList) levels += relic->Level;
        return levels;
    };
    double chances = 0;
    // stod reads the number at the start of the text and stops at what follows, so a sign behind
    // it does no harm. The shown chances have to add up to exactly 100.
    for (const auto& line : panel.arrProbabiltyTexts) chances += std::stod(line->text);
    EXPECT_EQ(chances, 100) << "it says what every roll can bring";
    int failures = 0;
    for (int roll = 0; roll < 100; ++roll) {
        const int levels = sum();
        const double goods = Count(DataId::ComputerFrag);
        panel.HandlePointerDownEnhanceButton();
        failures += sum() == levels;
        // Both sides must agree for each roll: no new level means no goods spent, and a new level
        // means that some were.
        EXPECT_EQ(sum() == levels, Count(DataId::ComputerFrag) == goods);
    }
    // The result depends on chance, so the bounds are wide: between 2 and 24 failures in 100
    // rolls. A change to the failure chance in the charts may need other bounds.
    EXPECT_GT(failures, 1);
    EXPECT_LT(failures, 25);
    int lowest = 1000, highest = 0;
    for (const auto& relic : UserComputerData()->ComputerDataList) {
        lowest = std::min(lowest, relic->Level);
        highest = std::max(highest, relic->Level);
    }
    // Relics are raised in turn, so no relic may be more than one level ahead of another.
    EXPECT_LE(highest - lowest, 1);
}

TEST_F(GrowthTest, PointsThatAreTakenBackTakeTheirHealthWithThem) {
    SetCount(DataId::Jewel, 1000);
    const CStatPointData* health = StatPointDataList()[1];
    // The level is set in the record and its buff is passed on by hand, since no button does it
    // here. SetupStatus then brings the larger health to the hero before the points are taken
    // back.
    InGameBuffManager::Instance()->SetStatEnhanceBuff(health, Levels().SetEnhanceData(health, 500, true));
    Hero().SetupStatus(true);
    Tab<CUIInGameCharacterPopup_StatPointPanel>(Popup::StatPoint).HandleStatPointResetComplete();
    // After the reset the health in hand must not stay above the new, smaller total.
    EXPECT_EQ(Hero().curHP, Hero().CharacterStatus->TotalHp());
}

TEST_F(GrowthTest, TheBodyIsTrainedAndEvolvesForItsPrice) {
    using Panel = CUIInGameCharacterPopup_BodyPanel;
    const CBodyData& row = *BodyDataList().front();
    const double price = row.Upgrade_Goods_Value;
    // The goods pay for one training and one evolution at the same price. The red dot is on while
    // one can be paid and must go out when nothing is left.
    SetCount(row.Upgrade_Goods_Id, 2 * price);
    const auto popup = OpenAt(Popup::Body);
    auto& panel = *popup->CurOpenedPanel.As<Panel>();
    const SceneObject& redDot = popup->menuButtons[Popup::Body]->uiRedDot->Object();
    EXPECT_TRUE(redDot.IsActive());
    // Each entry pairs a handler with what should be left after it, so the order matters: training
    // leaves one price and the evolution leaves 0.
    for (const auto& [press, left] : {std::pair{&Panel::HandlePointerDownEnhanceButton, price},
                                      {&Panel::HandlePointerDownEvolutionButton, 0}}) {
        (panel.*press)();
        EXPECT_EQ(Count(row.Upgrade_Goods_Id), left);
    }
    EXPECT_FALSE(redDot.IsActive());
}

TEST_F(GrowthTest, ThePlanetsSlotsOpenOneAfterTheOther) {
    UserDungeonData()->UniverseClearLevels[1] = 0;
    auto& tab = Tab<CUIInGameCharacterPopup_StatPoint2AwakenPanel>(Popup::Awaken);
    const auto panel = tab.panels[1].As<CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel>();
    // Fills the panel again and writes one letter for each slot. A covered slot gives x even if
    // its line is lit, because the cover is checked first.
    const auto seen = [&] {
        panel->Setup();
        std::string slots;  // covered, joined to the one before, or neither
        for (const auto& card : panel->inGamePowerAwakenSlotCards)
            slots += card->lockPanel->Object().IsActive()         ? 'x'
                     : card->lineActiveImage->Object().IsActive() ? '-'
                                                                  : 'o';
        return slots;
    };
    EXPECT_EQ(seen(), "xxxxxxx");
    const auto& stages = DungeonUniverseDataList();
    // Finds the stage whose reward is the third slot and clears the universe up to it. Three slots
    // lose their cover, but none is joined yet, as nothing has been awakened.
    const auto third = std::ranges::find(stages, 3, &CDungeonUniverseData::Reward_Slot);
    UserDungeonData()->UniverseClearLevels[1] = (*third)->Stage_Level;
    EXPECT_EQ(seen(), "oooxxxx") << "the second one opens when the first is awakened";
    SetCount(DataId::GoldenDice, 1000);
    panel->HandleAwakenButtonDown();
    // Awakening the first slot lights the line to the second, so only that letter changes from o
    // to a dash.
    EXPECT_EQ(seen(), "o-oxxxx");
}

TEST_F(GrowthTest, WhoLocksNoGradeOfAPlanetIsNotAskedBeforeAReset) {
    UserDungeonData()->UniverseClearLevels[1] = 1000;
    SetCount(DataId::GoldenDice, 1000);
    auto& tab = Tab<CUIInGameCharacterPopup_StatPoint2AwakenPanel>(Popup::Awaken);
    const auto panel = tab.panels[1].As<CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel>();
    panel->resetLockGrades = {4, -1};
    panel->Setup();
    // With no grade chosen to be locked, pressing the lock button must not turn the lock on.
    panel->OnClickResetLockButton();
    EXPECT_FALSE(panel->resetLockGradeImage->Object().IsActive());
    panel->HandleAwakenButtonDown();
    const auto slot = panel->inGamePowerAwakenSlotCards[0]->userPowerAwakenDetailData;
    // The slot gets a high grade and no lock of its own, so there is something a player could
    // regret losing. The reset must still clear it at once, and a StatId of 0 shows that it did.
    slot->Grade = GradeType::Grade_S, slot->IsLock = false;
    panel->OnClickResetButton();
    EXPECT_EQ(slot->StatId, 0);
}

TEST_F(GrowthTest, ASlotInShortSaysWhatWasRolledOrWhatOpensIt) {
    const auto card = SceneObject::Copy(assets.Template("Prefabs/UI/UIInGameAwakenCard"), SystemCanvas())
                          ->Get<UIInGameAwakenCard>();
    // Grade 5 is written as S and the value 0.25 as 25%, because the stat is a percentage.
    CUserStatAwakenDetailData slot(1, 5, static_cast<int>(StatusType::Attack_Per), 0.25, false);
    card->Setup(&slot, 50);
    EXPECT_EQ(card->gradeText->text + " " + card->valueText->text, "S 25%");
    EXPECT_FALSE(card->lockPanel->Object().IsActive());
    // A StatId of 0 means that nothing has been rolled. The card then shows its lock panel in
    // place of the stat.
    slot.StatId = 0;
    card->Setup(&slot, 50);
    EXPECT_TRUE(card->lockPanel->Object().IsActive());
    EXPECT_FALSE(card->infoPanel->Object().IsActive());
    // An empty card differs from a locked one: the lock goes too, and all three texts are blank.
    card->SetEmpty();
    EXPECT_FALSE(card->lockPanel->Object().IsActive());
    EXPECT_EQ(card->nameText->text + card->valueText->text + card->gradeText->text, "");
}

TEST_F(GrowthTest, TheGiantAsksInSteps) {
    // The price starts at 10 and grows by 1 a level, so level 90 asks 10 + 90 = 100 and level 91
    // still asks 100. That holds up to level 10000. The cases then stand on both sides of each
    // jump: 10001 and 12000 ask 200, 12001 asks 300 and 14001 already 500, so the jumps are not
    // all of the same size.
    CAtlasStatData first;
    first.LevelUp_Item_Value = 10;
    first.LevelUp_Item_Increase_Value = 1;
    const std::pair<int, double> prices[] = {{0, 10},      {90, 100},    {91, 100},    {10000, 100},
                                             {10001, 200}, {12000, 200}, {12001, 300}, {14001, 500}};
    for (const auto& [level, price] : prices)
        EXPECT_EQ(CUIInGameCharacterPopup_AtlasPanel::Price(first, level), price) << level;
}

}  // namespace lamp
