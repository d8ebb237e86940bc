/*
 * Shows how far the body is trained and carries out the tries to train it further. Setup works out
 * from the user's record which step is wanted, keeps its chart row in bodyData and draws
 * everything from that. A press checks the price against this row, lets InGameEnhanceManager try
 * its luck, pays, plays the effect and calls Setup again, which may move on to another row.
 * Payments mark the data as changed, and the release of the button saves it.
 */
#include "lampwright/ui/growth/BodyPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameBodySlotCard, Component, stepText, statNameText, statValueText, statEffect, enforceEffect)
DESCRIBE(CUIInGameCharacterPopup_BodyPanel, CUIPanelBase, nameText, gaugeText, statNameText, statValueText,
         percentText, gaugeImage, enhanceButton, evolutionButton, enhanceButtonCtrl, evolutionButtonCtrl,
         heroFigure, evolutionEffect, bodySlotCards)

static int StepOf(int slotNum) {
    const auto entry = UserBodyData()->GetUserBodyDetailData(slotNum);
    // A slot without an entry in the record counts as step 0.
    return entry ? entry->Step : 0;
}

static void ShowStat(int slotNum, int bodyLevel, const Ref<Text>& name, const Ref<Text>& value) {
    const CBodyData* row = Charts().GetBodyData(bodyLevel, StepOf(slotNum));
    // Slots count from 1, the chart's lists from 0, so slot 3 reads place 2. Slot 0 would wrap to
    // a huge number and fail the size checks below. Without a row, place or stat both texts are
    // emptied, so nothing of an earlier step stays on screen.
    const size_t place = slotNum - 1;
    const bool hasStat = row && place < row->Slot_Ids.size() && place < row->Slot_Values.size();
    const CStatData* stat = hasStat ? Charts().GetStatData(row->Slot_Ids[place]) : nullptr;
    name->text = stat ? Localized(stat->TextCode_Name) : "";
    value->text = stat ? StatText(*stat, row->Slot_Values[place]) : "";
}

void UIInGameBodySlotCard::Setup(int slotNum, const CBodyData& row) {
    stepText->text = Localized("Name_Step", {ToText(StepOf(slotNum))});
    ShowStat(slotNum, row.Body_Id, statNameText, statValueText);
}

void UIInGameBodySlotCard::ShowEnhanceEffect(bool isSuccess) {
    statEffect->Play(isSuccess ? "enhance_stat" : "fail");
    if (isSuccess) enforceEffect->Play("bodyup_enforce");
}

void CUIInGameCharacterPopup_BodyPanel::Created() {
    using Panel = CUIInGameCharacterPopup_BodyPanel;
    enhanceButtonCtrl->OnPointerDownCallback = {this, &Panel::HandlePointerDownEnhanceButton};
    enhanceButtonCtrl->OnPointerUpCallback = {this, &Panel::HandlePointerUpCallback};
    evolutionButtonCtrl->OnPointerDownCallback = {this, &Panel::HandlePointerDownEvolutionButton};
    evolutionButtonCtrl->OnPointerUpCallback = {this, &Panel::HandlePointerUpCallback};
}

void CUIInGameCharacterPopup_BodyPanel::Setup() {
    DressHero(*heroFigure, *UserProfileData());
    if (BodyDataList().empty()) return;
    const int lastLevel = BodyDataList().back()->Body_Id;
    // A level outside the chart is pulled back to its nearest end: a recorded 0 is shown as level
    // 1.
    const int level = std::clamp(UserBodyData()->BodyLevel, 1, lastLevel), evolved = StepOf(evolutionSlot);
    // The wanted step is one past the last evolution, but not past lastStep: evolved 0 trains for
    // step 1.
    const int wanted = std::clamp(evolved + 1, 1, CBodyData::lastStep);
    bodyData = Charts().GetBodyData(level, wanted);
    // bodyData is null here, so CanPay turns down later presses.
    if (!bodyData) return;

    int done = 0;
    // The evolution slot is counted too. Below the last step it is itself short of wanted, so the
    // gauge can't count it until the body has evolved.
    for (int slot = 1; slot <= evolutionSlot; ++slot) done += StepOf(slot) >= wanted;
    const bool isComplete = level == lastLevel && evolved >= CBodyData::lastStep;
    // With seven ids and three slots done the gauge stands at 3 / 7, about 0.43. An empty list
    // gives 0 instead of dividing by zero.
    const float part = bodyData->Slot_Ids.empty()
                           ? 0
                           : static_cast<float>(done) / static_cast<float>(bodyData->Slot_Ids.size());
    nameText->text =
        Format("<color=#ffffff>{0}</color> <size=36>{1}</size>", Localized("Name_Body_" + ToText(level)),
               Localized("Name_Step", {ToText(evolved)}));
    gaugeImage->fill = part;
    gaugeText->text = Number(part * 100, "0") + "%";
    const float chance = InGameEnhanceManager::BodyChance(*bodyData, done);
    percentText->text = part < 1 ? Format("{0} {1}%", Localized("Name_SuccessRate"), Number(chance, "0.00#"))
                                 : std::string("-");
    ShowStat(evolutionSlot, level, statNameText, statValueText);

    const CItemDataBase* goods = Items().GetItemData(bodyData->Upgrade_Goods_Id);
    enhanceButton->ShowPrice(goods, Localized("Name_Enhance"), bodyData->Upgrade_Goods_Value);
    evolutionButton->ShowPrice(goods, Localized("Name_Evolution"), bodyData->Upgrade_Goods_Value);
    // At most one of the two buttons is visible: enhancing until trainedSlots slots are done, then
    // evolving, and neither once the last level has reached its last step.
    enhanceButton->Object().SetActive(!isComplete && done < trainedSlots);
    evolutionButton->Object().SetActive(!isComplete && done >= trainedSlots);
    for (size_t i = 0; i < bodySlotCards.size(); ++i)
        bodySlotCards[i]->Setup(static_cast<int>(i) + 1, *bodyData);
}

// Only checks and takes nothing. The alert is for too few goods; a missing row or item is refused
// silently.
bool CUIInGameCharacterPopup_BodyPanel::CanPay() {
    if (!bodyData) return false;
    const CItemDataBase* goods = Items().GetItemData(bodyData->Upgrade_Goods_Id);
    if (!goods) return false;
    const bool isEnough = Items().GetItemCount(goods) >= bodyData->Upgrade_Goods_Value;
    if (!isEnough) AlertText("Msg_NotEnoughMaterial");
    return isEnough;
}

void CUIInGameCharacterPopup_BodyPanel::Pay(bool isLogged) {
    // Relies on CanPay having found the row and goods, and has to run before Setup, which may put
    // the next step's price into bodyData. The two log calls stand on either side of AddItem to
    // catch the goods before and after payment.
    const CItemDataBase* goods = Items().GetItemData(bodyData->Upgrade_Goods_Id);
    if (isLogged) CBackendLogManager::Instance()->AddLog_Body_BeforeGoods(goods);
    Items().AddItem(goods, -bodyData->Upgrade_Goods_Value);
    if (isLogged) CBackendLogManager::Instance()->AddLog_Body_AfterGoods(goods);
    hasChangedData = true;
}

void CUIInGameCharacterPopup_BodyPanel::HandlePointerDownEnhanceButton() {
    bool isSuccess = false;
    InGameEnhanceManager::BodySlot slot;
    // False from EnhanceBody means that no try took place, and nothing is paid. A try that failed
    // by chance returns true with isSuccess false, and costs as much as a successful one.
    if (!CanPay() || !InGameEnhanceManager::Instance()->EnhanceBody(bodyData, isSuccess, slot)) return;
    Pay(true);
    // The manager names the slot it tried. Without one, or with a number beyond the cards, no card
    // plays an effect, but the payment stands.
    if (slot && slot->SlotNum <= static_cast<int>(bodySlotCards.size()))
        bodySlotCards[slot->SlotNum - 1]->ShowEnhanceEffect(isSuccess);
    if (isSuccess) InGameBuffManager::Instance()->SetBodyBuff(slot, true);
    Setup();
}

void CUIInGameCharacterPopup_BodyPanel::HandlePointerDownEvolutionButton() {
    bool isSuccess = false;
    InGameEnhanceManager::BodySlot slot;
    // Same order as for a part: check, try, pay, show. The effect belongs to the whole body here,
    // and the goods are not logged.
    if (!CanPay() || !InGameEnhanceManager::Instance()->EvolutionBody(bodyData, isSuccess, slot)) return;
    Pay(false);
    evolutionEffect->Play(isSuccess ? "animation" : "fail");
    if (isSuccess) InGameBuffManager::Instance()->SetBodyBuff(slot, true);
    Setup();
}

void CUIInGameCharacterPopup_BodyPanel::HandlePointerUpCallback() {
    // However many tries were paid before the release, one call covers them; a release after
    // refused presses saves nothing.
    if (hasChangedData) SaveInGameData(2);
}

void CUIInGameCharacterPopup_BodyPanel::Save() {
    CBackendLogManager::Instance()->InsertLog_Body();
    SavingPanel::Save();
}

}  // namespace lamp
