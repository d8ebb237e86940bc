/*
 * Draws experience as a share of what the current level asks for. Setup reads level, amount and
 * maximum from the records; after that HandleAddExp adds gains to its own copy and goes back to
 * Setup once the maximum is passed. Enabled and Disabled pair the subscription, so a hidden panel
 * does no work.
 */
#include "lampwright/ui/main/UIInGameExpPanel.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(UIInGameExpPanel, Component, gaugeImage)

void UIInGameExpPanel::Setup() {
    if (!ItemManager) {
        ItemManager = &Items();
        // Subscribed here because Enabled does nothing while ItemManager is still unset; later
        // enabling takes over from there.
        ItemManager->OnAddItem.Add(this, &UIInGameExpPanel::HandleAddExp);
    }
    if (!expItemData) expItemData = ItemManager->GetItemData(DataId::Exp);
    if (!expItemData) return;
    if (const auto profile = UserProfileData()) CurLevel = profile->Level;
    CurExp = ItemManager->GetItemCount(expItemData);
    // The rows are searched just when the level differs from the row in hand. If no row matches,
    // the former row and its maximum stay.
    if (!CharLevelData || CharLevelData->Level_Id != CurLevel) {
        const auto& rows = CharLevelDataList();
        const auto found = std::find_if(rows.begin(), rows.end(),
                                        [&](const auto* row) { return row->Level_Id == CurLevel; });
        if (found != rows.end()) CharLevelData = *found;
    }
    if (CharLevelData) MaxExp = CharLevelData->Exp;
    ShowGauge();
}

void UIInGameExpPanel::ShowGauge() {
    // 250 of 1000 fills a quarter. A maximum of 0 shows a full bar.
    gaugeImage->fill = MaxExp > 0 ? static_cast<float>(std::min(1.0, CurExp / MaxExp)) : 1.f;
}

void UIInGameExpPanel::HandleAddExp(const CItemDataBase* item, double value) {
    // Written as a negation so that NaN is turned away along with zero and losses.
    if (!(value > 0) || !item || item->Data_Id != DataId::Exp) return;
    CurExp += value;
    // Past the end there is a new level, and everything is read again.
    if (CurExp > MaxExp)
        Setup();
    else
        ShowGauge();
}

void UIInGameExpPanel::Enabled() {
    if (ItemManager) ItemManager->OnAddItem.Add(this, &UIInGameExpPanel::HandleAddExp);
}

void UIInGameExpPanel::Disabled() {
    if (ItemManager) ItemManager->OnAddItem.Remove(this, &UIInGameExpPanel::HandleAddExp);
}

}  // namespace lamp
