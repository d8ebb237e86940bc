/*
 * Fits two awakening tabs to the shared rolling of the preset panels, and runs the tab that
 * switches between the hero's slots and the planets'. Each of the two fills its cards from its own
 * chart for the preset in curPresetNum, sets its price, hands slots to InGameBuffManager and
 * queues the matching record for saving. The super awakening adds a second button with its own
 * dice, price and draw, which goes through the same RollFreeSlots as the ordinary roll. The
 * switching panel keeps one child panel open at a time and tells the popup above whether the hero
 * may stand beside it.
 */
#include "lampwright/ui/growth/AwakeningTabs.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"

namespace lamp {

DESCRIBE(CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel, PresetAwakeningPanel)
DESCRIBE(CUIInGameCharacterPopup_StatPoint2AwakenPanel, CUIPanelBase, menuButtons, panels, contentsLockPanel)
DESCRIBE(CUIInGameCharacterPopup_SuperAwakenPanel, PresetAwakeningPanel, valueRandomAwakenButton,
         valueRandomAwakenButtonCtrl)

void CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::SetupCards() {
    FillCards(uiInGameStatAwakenSlotList, StatPoint2LevelDataList(),
              [this](UIInGameStatAwakenSlot& card, const CStatPoint2LevelData* row) {
                  card.Setup(curPresetNum, row);
              });
}

double CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::Price(int lockedSlots) const {
    // Locked slots add to the price in a straight line: with a base of 10 and a lock cost of 5,
    // two locked slots make a press cost 10 + 5 * 2 = 20.
    return Tunables().Awakening_Cost + Tunables().Awakening_Lock_Cost * lockedSlots;
}

void CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::QueueSlots() {
    // Takes the slots of curPresetNum alone; which preset is in use is kept in another record,
    // written by ChangePreset.
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    Records().AddSaveUserData(record, record.GetAwakenDataParam(curPresetNum));
}

void CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::Apply(StatusType previous, const Slot& slot) {
    InGameBuffManager::Instance()->SetStatEnhanceAwakenBuff(previous, slot);
}

void CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::OnClickInfoButton() {
    Open<CUIInGameAwakenPercentInfoPopup>();
}

int CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::UsedPreset() const {
    return InGameBuffManager::Instance()->curAwakenPresetNum;
}

bool CUIInGameCharacterPopup_StatPoint2Awaken_AwakenPanel::ChangePreset(int preset) {
    // The buffs have to change first: if the manager refuses, the record keeps the old preset,
    // nothing is queued, and the caller learns of it by false.
    if (!InGameBuffManager::Instance()->ChangeStatAwakenBuff(preset, true)) return false;
    CUserPresetData& presets = *UserPresetData();
    presets.Awaken = preset;
    Records().AddSaveUserData(presets, presets.GetAwakenPresetParam());
    return true;
}

void CUIInGameCharacterPopup_StatPoint2AwakenPanel::Created() {
    ListenToEach(menuButtons, this, &CUIInGameCharacterPopup_StatPoint2AwakenPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
    // All children start hidden, so that Setup alone decides which one is opened.
    for (const auto& panel : panels) panel->Object().SetActive(false);
    contentsLockPanel->SetLevelLock(Tunables().Universe_Open_Level);
    contentsLockPanel->Setup();
}

void CUIInGameCharacterPopup_StatPoint2AwakenPanel::Setup() {
    // The popup leaves this tab's overview alone in its own Setup, so it is decided here: the hero
    // stands beside the first menu and gives way to the second.
    if (const auto popup = GetAbove<CUIInGameCharacterPopup>()) popup->ShowOverview(menuIdx == 0);
    const Ref<CUIPanelBase> panel = panels.at(menuIdx);
    // A panel that is already open is only refreshed. Otherwise the old one is closed before the
    // new one is shown, so two are not open together.
    if (panel == curOpenedPanel) return panel->Refresh();
    if (curOpenedPanel) curOpenedPanel->ClosePanel();
    curOpenedPanel = panel;
    panel->ShowPanel();
}

void CUIInGameCharacterPopup_StatPoint2AwakenPanel::OnClickMenuButtons(int idx) {
    menuIdx = idx;
    ShowChoice(menuButtons, idx);
    Setup();
}

void CUIInGameCharacterPopup_StatPoint2AwakenPanel::ClosePanel() {
    // The reference is emptied as the child closes. If it stayed, the next Setup would take the
    // child for open and refresh it instead of showing it.
    if (const auto panel = std::exchange(curOpenedPanel, {})) panel->ClosePanel();
    CUIPanelBase::ClosePanel();
}

void CUIInGameCharacterPopup_SuperAwakenPanel::Created() {
    // The second button has a press of its own but shares the release with the ordinary one.
    valueRandomAwakenButtonCtrl->OnPointerDownCallback = {
        this, &CUIInGameCharacterPopup_SuperAwakenPanel::HandlePointerDownCallback2};
    valueRandomAwakenButtonCtrl->OnPointerUpCallback = {
        this, &CUIInGameCharacterPopup_SuperAwakenPanel::HandlePointerUpCallback};
    PresetAwakeningPanel::Created();
}

void CUIInGameCharacterPopup_SuperAwakenPanel::SetupCards() {
    FillCards(uiInGameStatAwakenSlotList, SuperPointDataList(),
              [this](UIInGameStatAwakenSlot& card, const CSuperAwakenLevelData* row) {
                  // The list is typed for the plain slot, while this row needs the Setup of the
                  // super slot. The cast is not checked at run time, so the template must put only
                  // UIInGameStatSuperAwakenSlot cards into this list.
                  static_cast<UIInGameStatSuperAwakenSlot&>(card).Setup(curPresetNum, row);
              });
}

void CUIInGameCharacterPopup_SuperAwakenPanel::SetupButtonPanel() {
    PresetAwakeningPanel::SetupButtonPanel();
    // Follows cost, so that with nothing to roll the black dice are priced 0 as well, which greys
    // the button and stops its press. Otherwise, with a default of 5 and an increase of 2, three
    // locked slots give 5 + 2 * 3 = 11.
    blackDiceCost =
        cost <= 0 ? 0
                  : Tunables().SuperAwaken_Slot_Unlock_Default_Goods_71_Cost +
                        Tunables().SuperAwaken_Slot_Unlock_Increase_Goods_71_Cost * lockedAwakenSlotCount;
    valueRandomAwakenButton->ShowPrice(Items().GetItemData(DataId::SuperAwakenBlackDice),
                                       Localized("Name_RollBlackDice"), blackDiceCost);
    SetGrey(valueRandomAwakenButton->Button(), blackDiceCost <= 0);
}

double CUIInGameCharacterPopup_SuperAwakenPanel::Price(int lockedSlots) const {
    // The base price is the same tunable as in the other awakening; only the increase for each
    // locked slot is its own.
    return Tunables().Awakening_Cost +
           Tunables().SuperAwaken_Slot_Unlock_Increase_Goods_70_Cost * lockedSlots;
}

void CUIInGameCharacterPopup_SuperAwakenPanel::QueueSlots() {
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    Records().AddSaveUserData(record, record.GetSuperAwakenDataParam(curPresetNum));
}

void CUIInGameCharacterPopup_SuperAwakenPanel::Apply(StatusType previous, const Slot& slot) {
    InGameBuffManager::Instance()->SetStatEnhanceSuperAwakenBuff(previous, slot);
}

void CUIInGameCharacterPopup_SuperAwakenPanel::OnClickInfoButton() {
    Open<CUIInGameSuperAwakenPercentInfoPopup>();
}

void CUIInGameCharacterPopup_SuperAwakenPanel::OnClickAwakenStatOpenButton() {
    // The popup starts from the present stop condition and hands the chosen one back through
    // OnApply, in the same order: grade, then stat.
    if (const auto popup = Open<CUIInGameSuperAwakenStatPopup>(stopGradeType, stopStatusType))
        popup->OnApply = {this, [this](int grade, int stat) { SetStopCondition(grade, stat); }};
}

const CItemDataBase* CUIInGameCharacterPopup_SuperAwakenPanel::Dice() const {
    return Items().GetItemData(DataId::SuperAwakenDice);
}

std::optional<AwakeningPanel::Roll> CUIInGameCharacterPopup_SuperAwakenPanel::RollOf(
    const UIInGameStatAwakenSlot& slot, int grade, int stat) {
    const auto* row =
        Charts().GetSuperAwakeningStatData(slot.limitedGrade, static_cast<GradeType>(grade), stat);
    // No row for this limit, grade and stat means no roll. A range of exactly two values becomes
    // lowest and highest, so {1.5, 3} allows 1.5 to 3; with any other length both bounds are 0.
    if (!row) return {};
    const std::vector<float>& range = SuperAwakenRange(*row, grade);
    return range.size() == 2 ? Roll{grade, stat, range[0], range[1]} : Roll{grade, stat, 0, 0};
}

std::optional<AwakeningPanel::Roll> CUIInGameCharacterPopup_SuperAwakenPanel::DrawStat(
    const UIInGameStatAwakenSlot& slot) const {
    // Grade and stat are drawn together under the slot's limit, then RollOf looks up the bounds of
    // the value. The ones stand if the draw leaves them untouched.
    int grade = 1, stat = 1;
    Charts().GetRandomSuperAwaken(grade, stat, static_cast<int>(slot.limitedGrade));
    return RollOf(slot, grade, stat);
}

void CUIInGameCharacterPopup_SuperAwakenPanel::HandlePointerDownCallback2() {
    const CItemDataBase* dice = Items().GetItemData(DataId::SuperAwakenBlackDice);
    if (!dice || blackDiceCost <= 0 || Items().GetItemCount(dice) < blackDiceCost) return;
    // The flag is cleared before asking, and the question gets this same method as its action. On
    // the second entry the flag is false, so the press goes on to the roll, after the dice have
    // been counted again.
    if (std::exchange(checksGradeAlert, false))
        return AskBeforeRoll(Localized("Desc_Dice_SuperAwaken"), valueRandomAwakenButtonCtrl,
                             {this, &CUIInGameCharacterPopup_SuperAwakenPanel::HandlePointerDownCallback2});
    // Grade and stat are read back from the slot instead of drawn, so only the value can come out
    // different.
    RollFreeSlots(dice, blackDiceCost, valueRandomAwakenButtonCtrl, [](const UIInGameStatAwakenSlot& slot) {
        return RollOf(slot, slot.userStatAwakenDetailData->Grade, slot.userStatAwakenDetailData->StatId);
    });
}

int CUIInGameCharacterPopup_SuperAwakenPanel::UsedPreset() const {
    return InGameBuffManager::Instance()->curSuperAwakenPresetNum;
}

bool CUIInGameCharacterPopup_SuperAwakenPanel::ChangePreset(int preset) {
    if (!InGameBuffManager::Instance()->ChangeStatSuperAwakenBuff(preset, true)) return false;
    CUserPresetData& presets = *UserPresetData();
    presets.SuperAwaken = preset;
    Records().AddSaveUserData(presets, presets.GetSuperAwakenPresetParam());
    return true;
}

}  // namespace lamp
