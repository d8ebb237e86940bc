/*
 * Shows the suits as cards that can be bought, raised and worn, with a row above them for what is
 * equipped. A card does its own buying and raising and then tells the panel through OnRaise or
 * OnWear. The panel answers by marking the data as changed, asking for a save and redrawing: the
 * equipped row alone after a raise, the cards as well after a change of clothes.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_SuitPanel.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/ui/equipment/HeroClothes.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/main/PowerChange.h"

namespace lamp {

DESCRIBE(UIInGameSuitCard, WearableCard, gradeImage, acquireButton, lockPanel, infoText)
DESCRIBE(CUIInGameEquipmentPopup_SuitPanel, CUIPanelBase, uiInGameSuitCardList, equippedRow)

void UIInGameSuitCard::Created() {
    WearableCard::Created();
    acquireButton->Button()->onClick.Add(this, &UIInGameSuitCard::OnClickAcquireButton);
}

void UIInGameSuitCard::Setup(const CSuitSetData* suitSetData) {
    const CSuitSetData& suit = *suitSetData;
    Show(suit, suit.Max_Level, {suit.HaveStat_Ids, suit.HaveStat_Values, suit.HaveStat_Upgrade_Values},
         {suit.EquipStat_Ids, suit.EquipStat_Values, suit.EquipStat_Upgrade_Values});
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(suit.Grade));
    // An owned suit is never locked. For one that is not owned, Acquired_Tower 10 is locked at
    // TowerClearLevel 9 and open at 10.
    const bool isLocked = !inGameEquipItemData && UserDungeonData()->TowerClearLevel < suit.Acquired_Tower;
    lockPanel->Object().SetActive(isLocked);
    // The button and the lock panel exclude each other, and an owned suit shows neither.
    acquireButton->Object().SetActive(!inGameEquipItemData && !isLocked);
    // An owned suit takes the ShowPrice branch too. Its button is hidden by then, but the branch
    // also empties infoText, which may still hold a lock message.
    isLocked ? ShowLock(suit) : ShowPrice(suit);
}

void UIInGameSuitCard::ShowPrice(const CSuitSetData& suit) {
    infoText->text = "";
    acquireButton->ShowPrice(Items().GetItemData(suit.LevelUp_Item_Id), Localized("Name_Gain"),
                             suit.Acquired_Goods);
}

void UIInGameSuitCard::ShowLock(const CSuitSetData& suit) {
    const auto floors = StepsOf(DungeonType::Tower);
    const auto floor = std::ranges::find(floors, suit.Acquired_Tower, &CDungeonDataBase::Number);
    if (floor == floors.end()) return;
    // A world that is not in the chart leaves its part of the message empty; the floor is still
    // named.
    const auto* world = DicWorldData().Find((*floor)->World_Id);
    infoText->text = Localized("Name_NeedClearDungeon",
                               {world ? Localized((*world)->TextCode_Name) : "",
                                CDataManager::GetDungeonLocalizeText(*floor, suit.Acquired_Tower)});
}

void UIInGameSuitCard::OnClickAcquireButton() {
    const PowerChange power;
    // A refused purchase ends here, before the hero, the card or the panel is touched.
    if (!AcquireSuitSetItem(static_cast<const CSuitSetData*>(row))) return;
    DressFightingHero();
    power.Show();
    ShowAgain();
    // Told last, because the panel's handler saves and fills all the cards again.
    OnWear();
}

bool UIInGameSuitCard::Raise() {
    return EnhanceSuitSetItem(inGameEquipItemData, 1);
}

void CUIInGameEquipmentPopup_SuitPanel::Created() {
    equippedRow->OnAutoEquip.Add(this, &CUIInGameEquipmentPopup_SuitPanel::HandleAutoEquip);
}

void CUIInGameEquipmentPopup_SuitPanel::Setup() {
    FillCards(uiInGameSuitCardList, SuitSetDataList(),
              [this](UIInGameSuitCard& card, const CSuitSetData* suit) {
                  // Both callbacks are set before the card is filled, and again on each fill, so
                  // whichever card holds a suit reports to this panel.
                  card.OnRaise = {this, &CUIInGameEquipmentPopup_SuitPanel::HandleRaise};
                  card.OnWear = {this, &CUIInGameEquipmentPopup_SuitPanel::HandleWear};
                  card.Setup(suit);
              });
    equippedRow->Setup();
}

void CUIInGameEquipmentPopup_SuitPanel::HandleRaise() {
    hasChangedData = true;
    SaveInGameData(2);
    equippedRow->Setup();  // another suit may be the best now
}

void CUIInGameEquipmentPopup_SuitPanel::HandleWear() {
    HandleRaise();
    // Wearing one suit takes off another, so all the cards are drawn again and not just the one
    // that was pressed.
    Setup();
}

void CUIInGameEquipmentPopup_SuitPanel::HandleAutoEquip(bool hasChanged) {
    // The quest below counts the press even when the best was already worn; saving and redrawing
    // happen only after a change.
    if (hasChanged) HandleWear();
    Quests().CheckAndAddQuest(ProgressType::EquipItem, 3, 1);
}

void CUIInGameEquipmentPopup_SuitPanel::Save() {
    SavingPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Suit();
}

}  // namespace lamp
