#include "lampwright/ui/equipment/UIInGameEquipAwakeningEffectPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"

namespace lamp {

DESCRIBE(UIInGameEquipAwakeningEffectPanel, AwakeningPanel, activeText, notActiveText, uiInGameStatInfoCard,
         returnButton)

void UIInGameEquipAwakeningEffectPanel::Setup(const InGameEquipItemDataPtr& item) {
    if (item) Setup(item->EquipItemData, item->UserItemDetailData);
}

void UIInGameEquipAwakeningEffectPanel::Setup(const CEquipItemData* row,
                                              const std::shared_ptr<CUserEquipItemDetailData>& piece) {
    equipItemData = row;
    userEquipItemDetailData = piece;
    AwakeningPanel::Setup();
}

void UIInGameEquipAwakeningEffectPanel::SetupCards() {
    for (size_t i = 0; i < uiInGameStatAwakenSlotList.size(); ++i)
        uiInGameStatAwakenSlotList[i]->Setup(static_cast<int>(i) + 1, equipItemData, userEquipItemDetailData);
}

void UIInGameEquipAwakeningEffectPanel::SetupButtonPanel() {
    AwakeningPanel::SetupButtonPanel();
    SetupInfoPanel();
}

void UIInGameEquipAwakeningEffectPanel::SetupInfoPanel() {
    int statId = 0;
    double value = 0;
    const auto take = [&](const auto* row) {
        if (row) statId = row->Awakening_HaveStat_Id, value = row->Awakening_HaveStat_Value;
    };
    take(dynamic_cast<const CWeaponItemData*>(equipItemData));
    take(dynamic_cast<const CArmorItemData*>(equipItemData));
    const CStatData* stat = Charts().GetStatData(statId);
    uiInGameStatInfoCard->Object().SetActive(stat != nullptr);
    uiInGameStatInfoCard->Setup(stat, value);
    const auto best = userEquipItemDetailData
                          ? std::ranges::count_if(userEquipItemDetailData->AwakenDataList,
                                                  [](const auto& slot) { return slot->Grade > 5; })
                          : 0;
    const bool isActive = best >= 4;
    const Colour grey{0.5f, 0.5f, 0.5f};
    activeText->Object().SetActive(isActive);
    notActiveText->Object().SetActive(!isActive);
    uiInGameStatInfoCard->SetNameColor(isActive ? Colour{1, 1, 1} : grey);
    uiInGameStatInfoCard->SetValueColor(isActive ? CGameUtils::ConvertHexcodeToColor("2EE708") : grey);
}

double UIInGameEquipAwakeningEffectPanel::Price(int lockedSlots) const {
    const SystemScriptableData& tunables = Charts().SystemScriptableData;
    const GradeType grade = equipItemData ? equipItemData->Grade : GradeType::Grade_D;
    return tunables.GetAwakeningCost(grade) + tunables.GetAwakeningLockCost(grade) * lockedSlots;
}

void UIInGameEquipAwakeningEffectPanel::QueueSlots() {
    if (!equipItemData) return;
    if (equipItemData->EquipItemType == EquipItemType::Armor)
        Records().AddSaveUserData(*Records().UserArmorData, Records().UserArmorData->GetParam(equipItemData));
    else
        Records().AddSaveUserData(*Records().UserWeaponData,
                                  Records().UserWeaponData->GetParam(equipItemData));
}

void UIInGameEquipAwakeningEffectPanel::Apply(StatusType previous, const Slot& slot) {
    const bool isWorn =
        Records().UserProfileData->GetEquipItemId(equipItemData->EquipItemType) == equipItemData->Data_Id;
    InGameBuffManager::Instance()->SetEquipItemAwakenBuff(previous, equipItemData, userEquipItemDetailData,
                                                          slot, isWorn);
}

void UIInGameEquipAwakeningEffectPanel::OnClickInfoButton() {
    if (equipItemData) Open<CUIInGameAwakenPercentInfoPopup>(static_cast<int>(equipItemData->Grade));
}

void UIInGameEquipAwakeningEffectPanel::OnTooFewDice() {
    randomAwakenButtonCtrl->StopPointerDown();
    Game().ShowAlertMsg(Localized("Msg_NotEnoughMaterial"));
}

}  // namespace lamp
