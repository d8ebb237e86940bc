#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"

#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(CUIInGameEquipmentPopup, CTabbedPopup, gogoContentsLockPanel, ringContentsLockPanel,
         auraContentsLockPanel)

void CUIInGameEquipmentPopup::Started() {
    const SystemScriptableData& tunables = Charts().SystemScriptableData;
    const auto lock = [](const Ref<UIInGameContentsLockPanel>& panel, int level) {
        panel->SetLevelLock(level);
        panel->Setup();
    };
    lock(gogoContentsLockPanel, tunables.Gogo_Open_Level);
    lock(ringContentsLockPanel, tunables.Acc_Open_Level);
    lock(auraContentsLockPanel, tunables.Aura_Open_Level);
}

// A tab that is already open is shown afresh: it first finishes what it has begun, such as paid draws.
void CUIInGameEquipmentPopup::Setup() {
    if (const Ref<CUIPanelBase> panel = std::exchange(CurOpenedPanel, {})) panel->ClosePanel();
    CTabbedPopup::Setup();
}

std::vector<int> CUIInGameEquipmentPopup::GoodsOfTab() const {
    switch (iMenuIdx) {
        case Weapon:
        case Armor:
            return {DataId::WeaponArmorStone};
        case Suit:
            return {DataId::SuitStone};
        case Wing:
            return {DataId::WingStone};
        case Costume:
            return {DataId::CostumeFrag, DataId::GoldenCostumeFrag};
        case Gogo:
            return {DataId::Gogo};
        case Acc:
            return {DataId::AccStone};
        case Decoration:
            return {DataId::Jewel};
        default:
            return {DataId::DestructionFragment, DataId::VitalityFragment, DataId::DefendFragment,
                    DataId::SealedFragment};
    }
}

void CUIInGameEquipmentPopup::OnClickMenuButtons(EquipItemType equipItemType) {
    switch (equipItemType) {
        case EquipItemType::Weapon:
            return OnClickMenuButtons(Weapon);
        case EquipItemType::Armor:
            return OnClickMenuButtons(Armor);
        case EquipItemType::SuitSet:
            return OnClickMenuButtons(Suit);
        case EquipItemType::Wing:
            return OnClickMenuButtons(Wing);
        default:
            return;
    }
}

}  // namespace lamp
