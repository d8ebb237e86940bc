/*
 * Holds the growth tabs together: for the open tab it decides whether the hero is shown beside it
 * and which goods are listed, and for each tab whether it has a red dot. The dots rest on flags
 * kept by InGameEnhanceManager, whose change event makes the popup set up its menu buttons again.
 */
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"

#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

DESCRIBE(CUIInGameCharacterPopup, CTabbedPopup, CharacterPanel)

void CUIInGameCharacterPopup::Created() {
    CharacterPanel->Object().SetActive(false);
    Follow(*InGameEnhanceManager::Instance(), &InGameEnhanceManager::OnChangedCanEnhanceData,
           &CUIInGameCharacterPopup::HandleChangedCanEnhanceData);
    CTabbedPopup::Created();
}

void CUIInGameCharacterPopup::Setup() {
    // Awaken is left out because its panel calls ShowOverview itself, depending on its inner menu;
    // a choice made here could contradict it. The tabs named below hide the hero, and the rest
    // show him.
    if (menuIdx != Awaken)
        ShowOverview(menuIdx != Relic && menuIdx != CharGrade && menuIdx != Body && menuIdx != Atlas &&
                     menuIdx != Orc);
    CTabbedPopup::Setup();
}

void CUIInGameCharacterPopup::ShowOverview(bool isShown) {
    isShown ? CharacterPanel->ShowPanel() : CharacterPanel->ClosePanel();
}

std::vector<int> CUIInGameCharacterPopup::GoodsOfTab() const {
    switch (menuIdx) {
        case StatPoint:
            return {DataId::StatPoint, DataId::Jewel};
        case StatPoint2:
            return {DataId::VorqPoint};
        case Awaken:
            return {DataId::AwakeningDice, DataId::GoldenDice};
        case Relic:
            return {DataId::ComputerFrag};
        case CharGrade:
        case JewelStat:
            return {DataId::Jewel};
        case Body:
            return {DataId::BodyFrag};
        case Atlas:
            return {DataId::AtlasSweat};
        case CloverStat:
            return {DataId::Clover};
        case Orc:
            return {DataId::OrcSoul};
        case SuperAwaken:
            return {DataId::SuperAwakenDice, DataId::SuperAwakenBlackDice};
        case Essence:
            return {DataId::FlameEssence, DataId::WindEssence, DataId::DawnEssence, DataId::EarthenEssence,
                    DataId::VegetationEssence};
        // Only Enhance ends up here; a new tab would also show gold until it gets a case.
        default:
            return {DataId::Gold};
    }
}

bool CUIInGameCharacterPopup::HasRedDot(int tab) const {
    const InGameEnhanceManager& growth = *InGameEnhanceManager::Instance();
    // A tab without a term here gives false, whatever could be bought in it.
    return (tab == StatPoint && growth.CanStatPointEnhance) ||
           (tab == StatPoint2 && growth.CanVorqPointEnhance) || (tab == Relic && growth.CanComputerEnhance) ||
           (tab == CharGrade && growth.CanCharGradeAdvance) || (tab == Body && growth.CanBodyEnhance);
}

}  // namespace lamp
