/*
 * Fills cards, buttons and popups with chart rows and made-up numbers, so that each can be looked
 * at without playing. Goods and At fetch rows, and Own puts goods into the same item manager that
 * prices and counts are read from. A gallery looks up the sample for each object standing in it by
 * the object's name, and writes that name below the cards.
 */
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIInGameCalculatorPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIInGameSummonButton.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

// Find yields a pointer to the stored row pointer, hence the second step. An id that isn't in the
// chart gives null.
static const CGoodsData* Goods(int id) {
    const auto* row = DicGoodsData().Find(id);
    return row ? *row : nullptr;
}

// Call it before the Setup that reads the count, as the calculator sample does.
static void Own(int goodsId, double count) {
    Items().AddItem(Goods(goodsId), count);
}

// The one at that part of the list, 0 to 1.
template <class Row>
static const Row* At(const std::vector<const Row*>& rows, double part) {
    // Scaling by the size less one keeps part 1 on the last row. The fraction is cut off: with 8
    // rows, 0.5 gives 3.5 and so row 3. An empty list gives null.
    return rows.empty() ? nullptr : rows[static_cast<size_t>(part * static_cast<double>(rows.size() - 1))];
}

SAMPLE(UIInGameIconCard, [](Ref<UIInGameIconCard> card) {
    const CSkillData* skill = At(SkillDataList(), 0.1);
    // The icon card shows a level and stars only for skills of type Active, so the row picked
    // above decides whether these two appear.
    card->Setup(skill, std::make_shared<CUserSkillDetailData>(0, 3, 128, 2));
})

SAMPLE(UIInGameItemCard, [](Ref<UIInGameItemCard> card) {
    card->Setup(At(WeaponItemDataList(), 0.9), std::make_shared<CUserEquipItemDetailData>(0, 1, 245, 3));
})

SAMPLE(UIInGameSkillCard, [](Ref<UIInGameSkillCard> card) {
    const CSkillData* skill = At(SkillDataList(), 0.3);
    card->Setup(skill, std::make_shared<CUserSkillDetailData>(0, 3, 9999, 4));
})

SAMPLE(UIInGameItemButton, [](Ref<UIInGameItemButton> button) {
    // 3000 are given against a price of 1250, so the price keeps its normal colour.
    Own(DataId::WeaponArmorStone, 3000);
    button->ShowPrice(Goods(DataId::WeaponArmorStone), Localized("Name_Enhance"), 1250);
})
SAMPLE(UIInGameItemButton.Poor, [](Ref<UIInGameItemButton> button) {
    // Nothing is given here, so that the price is beyond what is held and turns reddish.
    button->ShowPrice(Goods(DataId::Clover), Localized("Name_Enhance"), 98765432100);
})
SAMPLE(UIInGameItemButton.Top,
       [](Ref<UIInGameItemButton> button) { button->ShowTopLevel(Localized("Name_Enhance")); })

SAMPLE(UIInGameSummonButton, [](Ref<UIInGameSummonButton> button) {
    Own(DataId::Gogo, 11);
    button->Setup(SummonType::Gogo, 1);
})

SAMPLE(UIListRow, [](Ref<UIListRow> row) { row->Setup(Localized("Name_Nickname"), "등불지기"); })
SAMPLE(UIListRow.Growth, [](Ref<UIListRow> row) {
    // The row is read directly, so the chart has to contain this stat. The same goes for
    // Goods(DataId::Gogo) in the title panel below.
    row->Setup(Localized(Charts().GetStatData(StatusType::CriticalDamage_Per)->TextCode_Name),
               GrowthText("120%", "125%"));
})

SAMPLE(UIEmptyPanel, [](Ref<UIEmptyPanel> panel) {
    panel->infoText->text = Localized("Info_EmptyList");
    panel->SetWay(Localized("Menu_Summon"), {});
})

SAMPLE(UISwitch, [](Ref<UISwitch> button) { button->Get<Toggle>()->Set(true); })

SAMPLE(UIInGameMonsterCard,
       [](Ref<UIInGameMonsterCard> card) { card->Setup(*DicMonsterData().begin()->second); })

SAMPLE(UIInGameOwnedGoodsCard, [](Ref<UIInGameOwnedGoodsCard> card) {
    card->Setup(Goods(DataId::Jewel));
    // selectPanel is optional in the template; where it is absent, this call changes nothing.
    card->SetActiveSelectPanel(true);
})

SAMPLE(UIInGameGradeStatInfoCard, [](Ref<UIInGameGradeStatInfoCard> card) {
    card->Setup(GradeType::Grade_S, Charts().GetStatData(StatusType::CriticalDamage_Per), 12.345);
})

SAMPLE(UIInGameStatCard, [](Ref<UIInGameStatCard> card) {
    card->Setup(Charts().GetStatData(StatusType::CriticalDamage_Per), 12.345);
})

SAMPLE(UIInGameStatChangeCard, [](Ref<UIInGameStatChangeCard> card) {
    card->Setup(Charts().GetStatData(StatusType::CriticalDamage_Per), 1.2, 1.25, true);
})

SAMPLE(UIRewardCard, [](Ref<UIRewardCard> card) {
    card->Setup(Goods(DataId::Gold), 1234567890);
    card->SetActiveRedDot(true);
})

SAMPLE(UIRewardItemCard, [](Ref<UIRewardItemCard> card) {
    card->Setup(At(ArmorItemDataList(), 0.5), 3);
    card->SetActiveReceivedPanel(true);
})

SAMPLE(UIRewardSkillCard, [](Ref<UIRewardSkillCard> card) { card->Setup(At(SkillDataList(), 0.6), 12); })

SAMPLE(UIInGamePopupItemPanel, [](Ref<UIInGamePopupItemPanel> panel) {
    panel->Setup(Goods(DataId::Jewel));
    panel->SetMaxCount(2500000);
})

SAMPLE(UIInGameGoodsPanel, [](Ref<UIInGameGoodsPanel> panel) {
    Own(DataId::Gold, 98765432100);
    panel->Setup(Goods(DataId::Gold));
})

SAMPLE(UIInGameTitlePanel, [](Ref<UIInGameTitlePanel> panel) {
    panel->titleText->text = Localized("Title_Summon");
    ShowPicture(panel->titleIconImage, AtlasType::IconAtlas, Goods(DataId::Gogo)->Icon);
    const int shown[] = {DataId::Gold, DataId::Jewel, DataId::StarPoint};
    // The place in the list is also the index of the goods panel: Gold goes to 0, Jewel to 1 and
    // StarPoint to 2.
    for (int i = 0; i < 3; ++i) {
        Own(shown[i], 123456789);
        panel->SetInGameGoodsPanel(i, Goods(shown[i]));
    }
})

static void Label(UIInGameMenuButton& button, const char* key) {
    // Turns on both the selected look and the red dot, so that one picture shows the button with
    // all its marks.
    button.SetText(Localized(key));
    button.SetActiveOnImage(true);
    button.SetActiveRedDot(true);
}

SAMPLE(UIInGameMenuButton, [](Ref<UIInGameMenuButton> button) { Label(*button, "Menu_Summon"); })

SAMPLE(UIInGameMenuButton_Dungeon, [](Ref<UIInGameMenuButton_Dungeon> button) {
    Label(*button, "Name_Sweep");
    ShowPicture(button->iconImage, AtlasType::IconAtlas, Goods(DataId::DungeonWeaponTicket)->Icon);
})

SAMPLE(UIInGameMenuButton_Grade, [](Ref<UIInGameMenuButton_Grade> button) {
    button->SetText("SS");
    button->SetActiveLockPanel(true);
})

SAMPLE(UIInGameMenuButton_PowerAwaken, [](Ref<UIInGameMenuButton_PowerAwaken> button) {
    button->SetText(Localized("Universe_Name_3"));
    button->SetActiveOnImage(false);
})

SAMPLE(UIInGameMenuButton_Universe, [](Ref<UIInGameMenuButton_Universe> button) {
    button->SetText(Localized("Universe_Name_1"));
    button->SetActiveClearedPanel(true);
})

SAMPLE(UITabButtonBase, [](Ref<UITabButtonBase> button) { button->SetActiveOnImage(true); })

SAMPLE(UIInGamePresetButton, [](Ref<UIInGamePresetButton> button) {
    button->Setup(2);
    button->SetActiveOnImage(true);
})

SAMPLE(UIInGameContentsLockPanel, [](Ref<UIInGameContentsLockPanel> panel) {
    Quests().Init();
    panel->SetLevelLock(9999);
    panel->Setup();
})

static void WriteName(const Ref<SceneObject>& card) {
    // A child of the card, so the label moves with it and is hidden with it.
    const Ref<SceneObject> label = SceneObject::Create("Name", card);
    const Ref<Rect> place = label->GetOrAdd<Rect>();
    // Hung on the bottom edge, so the same offset fits cards of any height.
    place->SetAnchor("bottom");
    place->anchoredPosition = {0, -22};
    place->SetSize({400, 20});
    const Ref<Text> text = label->Add<Text>();
    text->text = card->Name();
    text->fontSize = 15;
}

// Every other card that stands in it, each with its own contents, and its name below.
static void FillGallery(Ref<Rect> gallery) {
    // This list grows during the loop: holders append their children at the end, and the walk goes
    // on level by level until nothing is left. It therefore counts by index and asks for the size
    // each round, since push_back may move the elements.
    std::vector<Ref<SceneObject>> all = gallery->Object().Children();
    for (size_t i = 0; i < all.size(); ++i) {
        const std::string& name = all[i]->Name();
        // Objects without a sample of their own are left as the template has them. The lookup
        // comes before the test of the name, so a holder can have a sample too.
        if (const auto* fill = Samples::Find(name)) (*fill)(all[i]);
        // A name that begins with "UI" marks a card. Its children aren't visited, so the parts
        // inside keep what the card's own sample gave them and get no labels. Anything else counts
        // as a holder.
        if (name.starts_with("UI"))
            WriteName(all[i]);
        else
            for (const auto& child : all[i]->Children()) all.push_back(child);
    }
}
SAMPLE(CardGallery, FillGallery)
SAMPLE(SpareCardGallery, FillGallery)

static std::vector<CDropItemData> SomeDrops(size_t count) {
    // These two are there whatever the count, so fewer than 2 can't be had.
    std::vector<CDropItemData> drops{{Goods(DataId::Gold), 123456789}, {Goods(DataId::Jewel), 500}};
    // Starts behind the two goods. For a count of 7, i runs from 2 to 6 and picks weapons at 2/7
    // to 6/7 of the list, in amounts of 2 to 6. The part stays below 1, as At needs.
    for (size_t i = drops.size(); i < count; ++i)
        drops.push_back({At(WeaponItemDataList(), static_cast<double>(i) / static_cast<double>(count)),
                         static_cast<double>(i)});
    return drops;
}

SAMPLE(UIRewardPopup, [](Ref<CUIRewardPopup> popup) { popup->ShowRewardItems(SomeDrops(7)); })

SAMPLE(UIInGameCalculatorPopup, [](Ref<CUIInGameCalculatorPopup> popup) {
    // Setup takes the highest count from what is held, so the tickets have to be there first. The
    // 4 rewards are few enough to stand in the middle without scrolling.
    Own(DataId::DungeonWeaponTicket, 12);
    popup->Setup(Localized("Name_Sweep"), Localized("Name_Sweep"), Goods(DataId::DungeonWeaponTicket),
                 SomeDrops(4));
})

}  // namespace lamp
