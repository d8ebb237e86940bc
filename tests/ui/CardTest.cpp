/*
 * Checks what the cards, counters and tabs of the interface show for given data. Make copies a
 * widget's template into the system canvas, Item fills in a minimal row, and a test passes both to
 * Setup and reads the resulting texts, colours and visible parts. Cards are often set up several
 * times in a row, which shows whether anything of the previous content is left behind. The rows
 * are local variables passed by address, so they have to live as long as the card uses them, and
 * shared tables that point to them are emptied before the test ends.
 */
#include "engine/Input.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/UIInGamePopupItemPanel.h"
#include "lampwright/ui/framework/UIInGameSummonButton.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"
#include "lampwright/ui/summon/PartnerCards.h"
#include "support/GameTest.h"

namespace lamp {

struct CardTest : GameTest {
    // A copy of the card's template in front of the player.
    template <class T>
    static Ref<T> Make() {
        // The template is found by the class name, so the two have to match for any widget made
        // this way.
        const auto made =
            SceneObject::Copy(assets.Template("Prefabs/UI/" + ClassOf<T>().name), SystemCanvas());
        Pass(0.02);
        return made->template Get<T>();
    }
    template <class Row>
    static Row Item(ItemType type, int id = 1) {
        Row row;
        row.ItemType = type;
        row.Data_Id = id;
        row.Grade = GradeType::Grade_B;
        return row;
    }
    static int Stars(const CardFace& card) {
        // A hidden panel gives -1, which keeps it apart from a visible panel with no star lit,
        // which gives 0.
        if (!card.awakenPanel->Object().IsActive()) return -1;
        int lit = 0;
        for (const auto& star : card.awakenImages) lit += star->Object().IsActive();
        return lit;
    }
};

TEST_F(CardTest, LevelsFollowTheRulesOfTheFamily) {
    const auto equipment = [](int level) {
        // The last argument is what the stars show: a weapon with 2 here has two lit, while a wing
        // with the same entry has no star panel.
        return std::make_shared<CUserEquipItemDetailData>(1, 1, level, 2);
    };
    const auto accessory = [](int level) {
        auto entry = std::make_shared<CUserAccDetailData>();
        entry->Level = level;
        return entry;
    };
    const auto weapon = Item<CWeaponItemData>(ItemType::WeaponItem);
    const auto wing = Item<CWingItemData>(ItemType::WingItem);
    const auto shoes = Item<CSuitItemData>(ItemType::ShoesItem);
    auto ring = Item<CAccItemData>(ItemType::AccItem);
    ring.Max_Level = 20;
    // At first a weapon ends at 300, so 299 is written out and 300 becomes Max. The ring takes its
    // limit from its own row, 20. The wing shows even 9999 as a number, the shoes show no level at
    // all, and a weapon without an entry stands at level 0 with its stars hidden.
    const struct {
        const CItemDataBase* row;
        ItemEntry entry;
        const char* level;
        int stars;  // -1: no panel
    } cases[] = {
        {&weapon, equipment(299), "Lv.299", 2}, {&weapon, equipment(300), "Lv.Max", 2},
        {&weapon, nullptr, "Lv.0", -1},         {&wing, equipment(9999), "Lv.9999", -1},
        {&shoes, equipment(5), "", -1},         {&ring, accessory(19), "Lv.19", -1},
        {&ring, accessory(20), "Lv.Max", -1},
    };
    const auto card = Make<UIInGameItemCard>();
    for (const auto& [row, entry, level, stars] : cases) {
        card->Setup(row, entry);
        EXPECT_EQ(card->levelText->text, level);
        EXPECT_EQ(Stars(*card), stars) << level;
    }
    // What full awakening allows counts, not what the item's own awakening does.
    CWeaponLevelData full;
    // With a limit of 500 in the table, level 300 is an ordinary number again, although the entry
    // itself is still awakened only to 2.
    full.Weapon_Awakening_Level = 4;
    full.Weapon_Max_Level = 500;
    WeaponLevelDataList() = {&full};
    card->Setup(&weapon, equipment(300));
    EXPECT_EQ(card->levelText->text, "Lv.300");
    // The list holds the address of a local variable, so it must not outlast this test.
    WeaponLevelDataList().clear();
}

TEST_F(CardTest, OneIconCardShowsItemsSkillsAndPartners) {
    const auto card = Make<UIInGameIconCard>();
    const auto armour = Item<CArmorItemData>(ItemType::ArmorItem);
    // An entry without a level or awakening gives level 0 and a visible panel with no star, unlike
    // the missing entry of a weapon above.
    card->Setup(&armour, std::make_shared<CUserItemDetailData>(1, 1));
    EXPECT_EQ(card->levelText->text, "Lv.0");
    EXPECT_EQ(Stars(*card), 0);

    CSkillData skill;
    skill.Skill_Grade = GradeType::Grade_SS;
    const auto learned = std::make_shared<CUserSkillDetailData>(1, 1, 7, 1);
    skill.Skill_Type = SkillType::Active;
    card->Setup(&skill, learned);
    EXPECT_EQ(card->levelText->text, "Lv.7");
    EXPECT_EQ(Stars(*card), 1);
    EXPECT_EQ(card->gradeImage->picture->Name(), "Grade_6");
    const auto goods = Item<CGoodsData>(ItemType::GoodsItem);
    // Goods hide the grade image of the card that just showed a skill. The armour set up next has
    // to bring it back, or one use of the card would spoil the following ones.
    card->Setup(&goods);
    EXPECT_FALSE(card->gradeImage->visible) << "goods have no letter";
    card->Setup(&armour);
    EXPECT_TRUE(card->gradeImage->visible);
    // The same skill with the same entry loses its level and stars once it is passive, so the type
    // decides and not the entry.
    skill.Skill_Type = SkillType::Passive;
    card->Setup(&skill, learned);
    EXPECT_EQ(card->levelText->text, "");
    EXPECT_EQ(Stars(*card), -1);

    const CPartnerData partner;
    card->Setup(&partner, PartnerEntry());
    EXPECT_EQ(card->levelText->text, "Lv.0");
    EXPECT_EQ(Stars(*card), -1);
    const auto equipped = Make<UIInGameEquipPartnerCard>();
    // This card leaves out the level 9 but keeps the two stars, the reverse of what the icon card
    // does for a partner.
    equipped->Setup(&partner, std::make_shared<CUserPartnerDetailData>(1, 1, 9, 2));
    EXPECT_EQ(equipped->levelText->text, "");
    EXPECT_EQ(Stars(*equipped), 2);
    const CRewardDataBase nothing;
    // Setup leaves the card as it was, so the text is still the one of the partner before.
    card->Setup(&nothing);
    EXPECT_EQ(card->levelText->text, "Lv.0") << "a reward of nothing draws nothing";
}

TEST_F(CardTest, ADrawSaysHowManyItGivesAndWhetherItCanBePaid) {
    SystemScriptableData& tunables = Tunables();
    // Counts and costs belong together by index. Where a Gogo draw gives more than it costs, the
    // surplus is written apart: 11 for 10 reads 10+1, and 55 for 50 reads 50+5. The weapon draw
    // shows its 11 undivided.
    tunables.GogoSummonCount = {1, 11, 55};
    tunables.GogoSummonCost = {1, 10, 50};
    tunables.WeaponSummonCount = {11};
    tunables.WeaponSummonCost = {12500};
    CGoodsData pieces = Item<CGoodsData>(ItemType::GoodsItem, DataId::Gogo);
    CGoodsData jewels = Item<CGoodsData>(ItemType::GoodsItem, DataId::Jewel);
    DicGoodsData()[DataId::Gogo] = &pieces;
    DicGoodsData()[DataId::Jewel] = &jewels;
    // With 10 pieces the costs of 1 and 10 can be paid and 50 cannot. No jewels are added, so the
    // weapon draw is out of reach as well. The default text colour marks what can be paid.
    Items().AddItem(&pieces, 10);
    const auto button = Make<UIInGameSummonButton>();
    const struct {
        SummonType kind;
        int idx;
        const char *draws, *cost;
        bool canPay;
    } cases[] = {{SummonType::Gogo, 0, "1", "1", true},
                 {SummonType::Gogo, 1, "10+1", "10", true},
                 {SummonType::Gogo, 2, "50+5", "50", false},
                 {SummonType::Weapon, 0, "11", "12500", false}};
    for (const auto& [kind, idx, draws, cost, canPay] : cases) {
        button->Setup(kind, idx);
        EXPECT_EQ(button->nameText->text, Localized("Name_Summon", {draws}));
        EXPECT_EQ(button->countText->text, cost);
        EXPECT_EQ(button->countText->colour == Colour(), canPay) << draws;
    }
    // The table points to the two local rows above and is emptied before they go out of scope.
    DicGoodsData() = {};
}

TEST_F(CardTest, RewardsKeepTheOutlineOfTheirCardWhenReceived) {
    const auto card = Make<UIRewardCard>();
    const auto gold = Item<CGoodsData>(ItemType::GoodsItem);
    const CSkillData skill;
    card->Setup(&skill, 1);
    // The card is used again for gold, yet SkillData still returns the earlier skill. The count is
    // split at ten thousand: 12345 is one 만 and 2345.
    card->Setup(&gold, 12345);
    EXPECT_EQ(card->countText->text, "1만 2345");
    EXPECT_EQ(card->SkillData(), &skill);
    EXPECT_FALSE(card->receivedPanel->Object().IsActive());
    card->SetActiveReceivedPanel(true);
    EXPECT_EQ(card->receivedPanel->picture->Name(), "Ui_Grade_003");

    const auto skillCard = Make<UIRewardSkillCard>();
    skillCard->Setup(&skill, 1.5);
    EXPECT_EQ(skillCard->countText->text, "x1.5");
}

TEST_F(CardTest, OwnedCountsFollowWhatIsGained) {
    const auto jewels = Item<CGoodsData>(ItemType::GoodsItem, 2),
               gold = Item<CGoodsData>(ItemType::GoodsItem, 1);
    const auto items = &Items();
    items->AddItem(&jewels, 3);
    const auto panel = Make<UIInGamePopupItemPanel>();
    panel->Setup(&jewels);
    EXPECT_EQ(panel->countText->text, "3");
    panel->SetMaxCount(10);
    // Gold is not what this panel counts, so the 3 stays; the jewels that follow take it to 8.
    items->AddItem(&gold, 5);
    EXPECT_EQ(panel->countText->text, "3/10");
    items->AddItem(&jewels, 5);
    EXPECT_EQ(panel->countText->text, "8/10");
    // While hidden the panel misses the ninth jewel and keeps its old text. Showing it again reads
    // the count anew.
    panel->Object().SetActive(false);
    items->AddItem(&jewels, 1);
    EXPECT_EQ(panel->countText->text, "8/10");
    panel->Object().SetActive(true);
    EXPECT_EQ(panel->countText->text, "9/10");
}

TEST_F(CardTest, AHeadShowsTheCountersThatItsPopupAsksFor) {
    const auto head = Make<UIInGameTitlePanel>();
    const auto gold = Item<CGoodsData>(ItemType::GoodsItem, 1);
    const auto isShown = [&](int at) { return head->GetUIInGameGoodsPanel(at)->Object().IsActive(); };
    EXPECT_FALSE(isShown(0));
    head->SetInGameGoodsPanel(0, &gold);
    // With false the counter is filled in, as its text of 0 shows below, but stays hidden.
    head->SetInGameGoodsPanel(1, &gold, false);
    // Positions outside the row, 99 here and -1 below, are ignored, and asking for such a panel
    // gives null.
    head->SetInGameGoodsPanel(99, &gold);
    head->SetActiveGoodsPanel(-1, true);
    EXPECT_TRUE(isShown(0));
    EXPECT_FALSE(isShown(1));
    EXPECT_EQ(head->GetUIInGameGoodsPanel(1)->CountText->text, "0");
    EXPECT_FALSE(head->GetUIInGameGoodsPanel(99));
}

TEST_F(CardTest, AStatLineMayLeaveOutWhatEverybodyHas) {
    const auto line = Make<UIInGameGradeStatInfoCard>();
    CStatData stat;
    stat.Value_Type = StatusValueType::Percent;
    stat.Stat_Default_Value = 1;
    // The default value of 1 stands for 100 percent. With the last argument true it is taken off,
    // so 1.25 reads 25%; without it the full 125% is shown.
    line->Setup(GradeType::Grade_A, &stat, 1.25, true);
    EXPECT_EQ(line->valueText->text, "25%");
    line->Setup(GradeType::Grade_A, &stat, 1.25);
    EXPECT_EQ(line->valueText->text, "125%");
    line->Setup(GradeType::Grade_A, nullptr, 1);
    EXPECT_EQ(line->valueText->text, "");
}

TEST_F(CardTest, ATabPulsesOnceWhenItIsChosen) {
    const auto tab = Make<UIInGameMenuButton_PowerAwaken>();
    const auto scale = [](const auto& part) { return part->Object().LocalScale().x; };
    tab->SetActiveOnImage(true);
    Pass(0.05);
    EXPECT_NE(scale(tab->text), 1);
    // Choosing the tab again in the middle of its pulse must not leave it at a wrong size: half a
    // second later the scale is 1.
    tab->SetActiveOnImage(true);
    Pass(0.5);
    EXPECT_FLOAT_EQ(scale(tab->text), 1);
    EXPECT_EQ(tab->text->colour, Colour());
    // The lock wins over the choice for the text colour only; the image of the chosen tab is still
    // shown.
    tab->SetActiveLockPanel(true);
    tab->SetActiveOnImage(true);
    EXPECT_TRUE(tab->onImage->Object().IsActive());
    EXPECT_EQ(tab->text->colour, tab->textOffColor) << "a locked tab never looks chosen";
}

TEST_F(CardTest, TheRedDotFadesOncePerSecond) {
    const auto dot = Make<UIRedDot>();
    // Make has already let 0.02 seconds pass. A steady fade from 1 to 0 would then stand near 0.48
    // here, and near 0.93 after the next wait, early in the second round.
    Pass(0.5);
    EXPECT_NEAR(dot->targetObj->colour.a, 0.5f, 0.05f);
    Pass(0.55);
    EXPECT_GT(dot->targetObj->colour.a, 0.9f);
}

}  // namespace lamp
