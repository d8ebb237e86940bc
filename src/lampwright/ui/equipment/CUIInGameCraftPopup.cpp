/*
 * Lets the player pick a recipe of one kind and make it several times in one go. The popup turns
 * the tab into a craft type and has the panel list its recipes; the panel's Setup then fills the
 * cards and the bench and works out canCraftCount. Every change of the number, typed or by button,
 * goes through ShowCount, which keeps it within that limit. Crafting reads curCraftCount, shows
 * what was made and runs Setup again with the material that is left.
 */
#include "lampwright/ui/equipment/CUIInGameCraftPopup.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemCrafting.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameCraftMaterialCard, Component, inGameIconCard, resultImage, countText, selectPanel)
DESCRIBE(UIInGameCraftResultCard, Component, iconCard, nameText, countText, selectPanel)
DESCRIBE(CUIInGameCraftPopup_CraftPanel, CUIPanelBase, materialCards, materialCard, resultCard, materialText,
         materialCountText, nameText, descText, resultCountText, inputFiled, inputFiledText, minButton,
         maxButton, craftButton, minusButton, plusButton)
DESCRIBE(CUIInGameCraftPopup, CTabbedPopup, craftPanel)

static std::string Amount(double count) {
    return CGameUtils::ToCurrencyString(count);
}

void UIInGameCraftMaterialCard::Setup(const CCraftData& recipe) {
    const CraftMaterial material(recipe);
    material.With([this](const auto* row) { inGameIconCard->Setup(row); });
    countText->text = Amount(material.OwnedCount());
    if (const CItemDataBase* result = Items().GetItemData(recipe.Result_Id))
        ShowPicture(resultImage, AtlasType::IconAtlas, result->Icon);
}

// For a count of 10 and a Result_Value of 5 the text joins 2 and 5: made twice, five each time.
void UIInGameCraftResultCard::Setup(const CCraftData& recipe, double count) {
    const CItemDataBase* result = Items().GetItemData(recipe.Result_Id);
    if (!result) return;
    iconCard->Setup(result);
    nameText->text = Localized(result->TextCode_Name);
    countText->text = Amount(count / recipe.Result_Value) + "/" + Amount(recipe.Result_Value);
}

void CUIInGameCraftPopup::Setup() {
    // Tab 0 is CraftType 1. The recipes are picked before the base sets up, since the panel draws
    // craftDatas and GoodsOfTab reads craftData.
    craftPanel->ShowRecipes(static_cast<CraftType>(menuIdx + 1));
    CTabbedPopup::Setup();
}

// Skill books are opened as soon as they are made: nobody owns any.
std::vector<int> CUIInGameCraftPopup::GoodsOfTab() const {
    const CCraftData* recipe = craftPanel->craftData;
    if (!recipe || recipe->Craft_Type == CraftType::Skill) return {};
    return {recipe->Result_Id};
}

void CUIInGameCraftPopup_CraftPanel::Created() {
    using Panel = CUIInGameCraftPopup_CraftPanel;
    minButton->onClick.Add(this, &Panel::OnClickMinButton);
    maxButton->onClick.Add(this, &Panel::OnClickMaxButton);
    craftButton->onClick.Add(this, &Panel::OnClickCraftButton);
    minusButton->OnPointerDownCallback = {this, &Panel::OnClickMinusButton};
    plusButton->OnPointerDownCallback = {this, &Panel::OnClickPlusButton};
    inputFiled->OnEndEdit.Add(this, &Panel::OnEndEdit);
}

// What it needs or makes may have been taken out.
static bool CanBeMade(const CCraftData& recipe) {
    const CraftMaterial material(recipe);
    return (material.item || material.skill) && Items().GetItemData(recipe.Result_Id);
}

// The first one is chosen.
void CUIInGameCraftPopup_CraftPanel::ShowRecipes(CraftType kind) {
    craftDatas.clear();
    std::ranges::copy_if(CraftDataList(), std::back_inserter(craftDatas), [=](const CCraftData* recipe) {
        return recipe->Craft_Type == kind && CanBeMade(*recipe);
    });
    // A choice that is still listed stays, so a refresh after a click doesn't jump back to the
    // first recipe. An empty list leaves null, which Setup, ShowCount and GoodsOfTab check for.
    if (std::ranges::count(craftDatas, craftData) == 0)
        craftData = craftDatas.empty() ? nullptr : craftDatas[0];
}

void CUIInGameCraftPopup_CraftPanel::Setup() {
    FillCards(materialCards, craftDatas, [this](UIInGameCraftMaterialCard& card, const CCraftData* recipe) {
        card.Setup(*recipe);
        card.SetActiveSelectPanel(recipe == craftData);
    });
    ListenToEach(materialCards, this, &CUIInGameCraftPopup_CraftPanel::OnClickMaterialCards);
    const CItemDataBase* result = craftData ? Items().GetItemData(craftData->Result_Id) : nullptr;
    if (!result) return;
    const CraftMaterial material(*craftData);
    material.With([this](const auto* row) {
        materialCard->Setup(row);
        materialText->text = Localized(row->TextCode_Name);
    });
    resultCard->Setup(result);
    nameText->text = Localized(result->TextCode_Name);
    descText->text = Localized(result->TextCode_Desc);
    if (material.IsNeededToAwaken()) descText->text += "\n" + BadText(Localized("Info_CraftAwakening"));
    // With 15 owned and a Material_Value of 5 this is 3. It has to be known before ShowCount,
    // which clamps to it.
    canCraftCount = ToInt(material.OwnedCount() / craftData->Material_Value);
    ShowCount(1);
}

// At least once, if that is possible.
void CUIInGameCraftPopup_CraftPanel::ShowCount(double count) {
    if (!craftData) return;
    // The lower bound is 1, or 0 when nothing can be made. With a canCraftCount of 5, 0 becomes 1
    // and 9 becomes 5; with a canCraftCount of 0 the result is 0 whatever was asked.
    curCraftCount = ToInt(std::clamp(count, std::min(1.0, 1.0 * canCraftCount), 1.0 * canCraftCount));
    const bool canCraft = canCraftCount > 0;
    inputFiled->SetText(ToText(curCraftCount));
    inputFiledText->colour = canCraft ? Colour{1, 1, 1} : badTone;
    // The price of one is shown even at a count of 0, so the player sees what is lacking.
    materialCountText->text = Amount(CraftMaterial(*craftData).OwnedCount()) + "/" +
                              GoodText(Amount(craftData->Material_Value * std::max(curCraftCount, 1)));
    resultCountText->text = "×" + Amount(craftData->Result_Value * std::max(curCraftCount, 1));
    SetGrey(craftButton, !canCraft);
}

void CUIInGameCraftPopup_CraftPanel::OnClickMaterialCards(int card) {
    craftData = craftDatas[card];
    // The whole popup is refreshed and not just the panel, because GoodsOfTab depends on the
    // chosen recipe.
    GetAbove<CUIInGameCraftPopup>()->Refresh();
}

void CUIInGameCraftPopup_CraftPanel::OnEndEdit(std::string text) {
    // Text that is no number counts as 0, which ShowCount lifts to 1 if the material allows it.
    ShowCount(static_cast<double>(ParseInteger(text).value_or(0)));
}

void CUIInGameCraftPopup_CraftPanel::OnClickCraftButton() {
    // An empty result means that nothing was made, so nothing is marked as changed or saved.
    const auto made = CraftItem(craftData, curCraftCount);
    if (made.empty()) return AlertText("Msg_NotEnoughMaterial");
    hasChangedData = true;
    SaveInGameData(2);
    const auto popup =
        CPopupManager::Instance()->ShowPopup<CUIRewardPopup>(UIInGameManager::Instance()->SubPopupPanel);
    if (popup) popup->ShowRewards(made);
    // Counts the material anew and puts the number back to 1.
    Setup();
}

void CUIInGameCraftPopup_CraftPanel::Save() {
    CBackendLogManager::Instance()->InsertLog_Craft();
    SavingPanel::Save();
}

}  // namespace lamp
