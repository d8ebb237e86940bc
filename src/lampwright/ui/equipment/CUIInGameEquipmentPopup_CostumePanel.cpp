/*
 * Lists the costumes of one grade and lets the player buy or enhance them. A menu click sets the
 * grade and runs Setup, which filters the chart, fills the cards and connects their buttons. Both
 * buttons of a card lead to one handler, which decides by ownership whether to enhance or to buy,
 * checks the price, makes the change, saves at once, redraws and writes the log. The cards keep
 * nothing but their row and look up the owned item anew each time they are set up.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_CostumePanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

using EquipmentCostumePanel = CUIInGameEquipmentPopup_CostumePanel;

DESCRIBE(UIInGameCostumeCard, Component, gradeImage, nameText, levelText, inGameItemCards, SG,
         inGameStatChangeCards, enhanceButton, purchaseButton, lockPanel)
DESCRIBE(CUIInGameEquipmentPopup_CostumePanel, CUIPanelBase, menuButtons, uiInGameCostumeCardList)

static double EnhanceCost(const CCostumeItemData& row, int level) {
    // Grows by a fixed amount with each level: with a base of 100 and an increase of 20, going
    // from level 3 to 4 costs 100 + 20 * 3 = 160.
    return row.LevelUp_Item_Value + row.LevelUp_Item_Increase_Value * level;
}

void UIInGameCostumeCard::Setup(const CCostumeItemData* row) {
    const InGameEquipItemDataPtr owned = Items().GetInGameCostumeItemData(row);
    // Stays null for a costume that is not owned; the helpers below take that as the sign of a
    // locked one.
    const auto* entry = owned ? owned->UserItemDetailData.get() : nullptr;
    // Stores the new row and tells in one step whether it differs from the last. It has to happen
    // before SetupButtons and SetupStats, which read the row from the field. The hero figure is
    // dressed only on a difference, so a redraw after an enhancement leaves it as it is.
    const bool isOther = std::exchange(costumeItemData, row) != row;
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(row->Grade));
    nameText->text = Localized(row->TextCode_Name);
    levelText->text = Format("Lv.{0}/{1}", ToText(entry ? entry->Level : 0), ToText(row->Max_Level));
    for (size_t i = 0; i < inGameItemCards.size(); ++i) {
        const bool isPiece = i < row->Costume_Ids.size();
        // There may be more slots than pieces; the surplus ones are hidden, as they may still show
        // a costume that had this card before.
        inGameItemCards[i]->Object().SetActive(isPiece);
        if (isPiece) inGameItemCards[i]->Setup(Items().GetItemData(row->Costume_Ids[i]));
    }
    SetupButtons(entry);
    SetupStats(entry);
    if (isOther) DressHero(*SG, row->Costume_Ids);
}

void UIInGameCostumeCard::SetupButtons(const CUserEquipItemDetailData* entry) {
    const CCostumeItemData& row = *costumeItemData;
    lockPanel->Object().SetActive(!entry);
    purchaseButton->Object().SetActive(row.Acquired_Goods > 0);
    purchaseButton->ShowPrice(Items().GetItemData(row.Acquired_Goods_Id), Localized("Name_Buy"),
                              row.Acquired_Goods);
    // A cost of zero stands for nothing to enhance, either because the costume is not owned or
    // because its row asks no price. Past the return below, entry is therefore known to be set.
    const double cost = entry ? EnhanceCost(row, entry->Level) : 0;
    enhanceButton->Object().SetActive(cost > 0);
    if (cost <= 0) return;
    if (entry->Level >= row.Max_Level) return enhanceButton->ShowTopLevel(Localized("Name_Enhance"));
    const CItemDataBase* goods = Items().GetItemData(row.LevelUp_Item_Id);
    enhanceButton->ShowPrice(goods, Localized("Name_Enhance"), cost);
    // When the price is itself a costume item, the text shows the owned count against the cost,
    // such as 3 / 5.
    if (goods && goods->ItemType == ItemType::CostumeItem)
        enhanceButton->SetCountText(Format("{0} / {1}",
                                           CGameUtils::ToCurrencyString(Items().GetItemCount(goods)),
                                           CGameUtils::ToCurrencyString(cost)));
}

// They grow with the square of the level.
void UIInGameCostumeCard::SetupStats(const CUserEquipItemDetailData* entry) {
    const CCostumeItemData& row = *costumeItemData;
    for (size_t i = 0; i < inGameStatChangeCards.size(); ++i) {
        const auto& card = inGameStatChangeCards[i];
        // Cards beyond the row's stats get a null stat and are hidden. The value lists are read at
        // the same index, so they must be at least as long as the list of ids.
        const CStatData* stat =
            i < row.HaveStat_Ids.size() ? Charts().GetStatData(row.HaveStat_Ids[i]) : nullptr;
        card->Object().SetActive(stat != nullptr);
        if (!stat) continue;
        // With a value of 10 and an upgrade of 2, level 3 gives 10 + 2 * 9 = 28 and level 4 gives
        // 10 + 2 * 16 = 42.
        const auto valueAt = [&](double level) {
            return row.HaveStat_Values[i] + row.HaveStat_Upgrade_Values[i] * level * level;
        };
        // An unowned costume shows the step from 0 to its value at level 0, an owned one the step
        // to the next level, and one at the top a single value, as no next level exists.
        if (!entry)
            card->Setup(stat, 0, valueAt(0), false);
        else if (entry->Level < row.Max_Level)
            card->Setup(stat, valueAt(entry->Level), valueAt(entry->Level + 1), false);
        else
            card->Setup(stat, valueAt(row.Max_Level), false);
    }
}

void EquipmentCostumePanel::Created() {
    ListenToEach(menuButtons, this, &EquipmentCostumePanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
}

void EquipmentCostumePanel::Setup() {
    std::vector<const CCostumeItemData*> rows;
    std::ranges::copy_if(CostumeItemDataList(), std::back_inserter(rows),
                         [this](const CCostumeItemData* row) { return row->Grade == gradeType; });
    FillCards(uiInGameCostumeCardList, rows,
              [](UIInGameCostumeCard& card, const CCostumeItemData* row) { card.Setup(row); });
    std::vector<Ref<Button>> buttons;
    // Buttons are gathered in the order of the cards, so the index that the handler receives is
    // also the index of the card.
    for (const auto& card : uiInGameCostumeCardList) buttons.push_back(card->enhanceButton->Button());
    ListenToEach(buttons, this, &EquipmentCostumePanel::OnClickUIInGameCostumeCardButton);
    buttons.clear();
    for (const auto& card : uiInGameCostumeCardList) buttons.push_back(card->purchaseButton->Button());
    ListenToEach(buttons, this, &EquipmentCostumePanel::OnClickUIInGameCostumeCardButton);
}

void EquipmentCostumePanel::OnClickMenuButtons(int idx) {
    if (idx < 0 || idx >= static_cast<int>(menuButtons.size())) return;
    menuIdx = idx;
    // Tab 0 is grade A and each further tab the next value of the enum, so tab 2 gives the value
    // of Grade_A plus 2.
    gradeType = static_cast<GradeType>(idx + static_cast<int>(GradeType::Grade_A));
    ShowChoice(menuButtons, menuIdx);
    Setup();
}

void EquipmentCostumePanel::OnClickUIInGameCostumeCardButton(int card) {
    const CCostumeItemData* row = uiInGameCostumeCardList.at(card)->CostumeItemData();
    const bool isOwned = Items().GetInGameCostumeItemData(row) != nullptr;
    // Read before anything changes, because both the price and the log entry further down depend
    // on the old level.
    const int level = isOwned ? Items().GetInGameCostumeItemData(row)->UserItemDetailData->Level : 0;
    const double price = isOwned ? EnhanceCost(*row, level) : row->Acquired_Goods;
    const CItemDataBase* goods = Items().GetItemData(isOwned ? row->LevelUp_Item_Id : row->Acquired_Goods_Id);
    if (!goods) return;
    if (Items().GetItemCount(goods) < price) return AlertText("Msg_NotEnoughMaterial");

    const auto logs = CBackendLogManager::Instance();
    logs->CreateAndResetCostumeParam();
    // The goods have to be noted before they are spent; the matching call for afterwards follows
    // the change. PowerChange is likewise created before the change and shown after it, so that it
    // spans the difference.
    logs->AddLog_Costume_BeforeGoods();
    const PowerChange power;
    if (isOwned ? !Enhance(*row) : !Buy(*row)) return;
    power.Show();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
    // Logs the level reached, so an enhancement from 4 is logged as 5, while a purchase is logged
    // as 0.
    logs->AddLog_Costume(row, isOwned ? level + 1 : 0, price);
    logs->AddLog_Costume_AfterGoods();
    logs->InsertLog_Costume();
}

bool EquipmentCostumePanel::Enhance(const CCostumeItemData& row) {
    const InGameEquipItemDataPtr costume = Items().GetInGameCostumeItemData(&row);
    if (!EnhanceCostumeItem(costume, 1)) return false;
    // The buff is set only after the level was raised, so that it is worked out from the new
    // level.
    InGameBuffManager::Instance()->SetCostumeItemBuff(costume);
    return true;
}

// Its pieces come along.
bool EquipmentCostumePanel::Buy(const CCostumeItemData& row) {
    // Paying is adding a negative count. Nothing is checked here: the click handler has already
    // made sure that the goods suffice.
    Items().AddItem(row.Acquired_Goods_Id, -row.Acquired_Goods);
    Items().AddItem(&row, 1);
    return true;
}

}  // namespace lamp
