/*
 * Rolls new stats for the slots of a panel and pays with dice. A press goes through
 * HandlePointerDownCallback, which checks the dice, may first warn about a good stat, and then
 * lets RollFreeSlots draw, lock what was wanted, pay and queue the slots; the release saves. Three
 * flags link these steps: checksGradeAlert makes the next press check before it rolls,
 * hasOnlyLooked tells the release that nothing was rolled, and hasChangedData that there is
 * something to save. PresetAwakeningPanel adds a choice of preset on top.
 */
#include "lampwright/ui/growth/AwakeningPanel.h"

#include "engine/base/Random.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"

namespace lamp {

DESCRIBE(AwakeningPanel, CUIPanelBase, uiInGameStatAwakenSlotList, infoButton, awakenStatOpenButton,
         prevButton, nextButton, stopGradeImage, stopStatText, randomAwakenButton, randomAwakenButtonCtrl)
DESCRIBE(PresetAwakeningPanel, AwakeningPanel, arrUIInGamePresetButtons)

constexpr int bestGrade = static_cast<int>(GradeType::Grade_SS);

void AwakeningPanel::Created() {
    infoButton->onClick.Add(this, &AwakeningPanel::OnClickInfoButton);
    awakenStatOpenButton->onClick.Add(this, &AwakeningPanel::OnClickAwakenStatOpenButton);
    prevButton->onClick.Add(this, &AwakeningPanel::OnClickPrevButton);
    nextButton->onClick.Add(this, &AwakeningPanel::OnClickNextButton);
    // The dice button works by press and release, not by click: the press rolls and the release
    // saves.
    randomAwakenButtonCtrl->OnPointerDownCallback = {this, &AwakeningPanel::HandlePointerDownCallback};
    randomAwakenButtonCtrl->OnPointerUpCallback = {this, &AwakeningPanel::HandlePointerUpCallback};
}

void AwakeningPanel::ShowPanel() {
    checksGradeAlert = true;
    SavingPanel::ShowPanel();
}

// The slots may be another's now.
void AwakeningPanel::Setup() {
    // Comes first, since the alert, the lock buttons and the price all depend on the slots it sets
    // up.
    SetupCards();
    // Only ever switches the alert on: one that is already due stays due, even if no slot is good
    // now.
    checksGradeAlert |= HasGoodSlot();
    ListenToEach(uiInGameStatAwakenSlotList, this, &AwakeningPanel::OnClickSlotAwakenLockButton);
    SetupButtonPanel();
}

bool AwakeningPanel::HasFreeSlot() const {
    return std::ranges::any_of(uiInGameStatAwakenSlotList, [](const auto& slot) { return slot->IsFree(); });
}

void AwakeningPanel::SetupButtonPanel() {
    lockedAwakenSlotCount = static_cast<int>(std::ranges::count_if(
        uiInGameStatAwakenSlotList, [](const auto& slot) { return slot->IsAwakenLock(); }));
    // The price depends on how many slots are locked. With none free it is 0, which greys the
    // button and makes a press return at once.
    cost = HasFreeSlot() ? Price(lockedAwakenSlotCount) : 0;
    randomAwakenButton->ShowPrice(Dice(), Localized("Name_RollDice"), cost);
    SetGrey(randomAwakenButton->Button(), cost <= 0);
    const CStatData* stat = Charts().GetStatData(stopStatusType);
    ShowPicture(stopGradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(stopGradeType));
    stopStatText->text = Localized(stat ? stat->TextCode_Name : "Awaken_No_Choose");
}

const CItemDataBase* AwakeningPanel::Dice() const {
    return Items().GetItemData(DataId::AwakeningDice);
}

void AwakeningPanel::SetStopCondition(int grade, int stat) {
    stopGradeType = std::clamp(grade, 1, bestGrade);
    stopStatusType = stat;
    // A stat that was fair game under the old condition may be worth keeping under the new one, so
    // the next press checks again.
    checksGradeAlert = true;
    SetupButtonPanel();
}

void AwakeningPanel::OnClickAwakenStatOpenButton() {
    if (const auto popup = Open<CUIInGameAwakenStatPopup>(stopGradeType, stopStatusType))
        popup->OnApply = {this, [this](int grade, int stat) { SetStopCondition(grade, stat); }};
}

void AwakeningPanel::OnClickSlotAwakenLockButton(int slot) {
    const auto& card = uiInGameStatAwakenSlotList[slot];
    const Slot& record = card->userStatAwakenDetailData;
    if (!record) return;
    record->IsLock = !record->IsLock;
    // The stat just unlocked can now be rolled away. Locking needs no such check.
    if (!record->IsLock) checksGradeAlert = true;
    card->Refresh();
    SetupButtonPanel();
    QueueSlots();
}

void AwakeningPanel::HandlePointerDownCallback() {
    const CItemDataBase* dice = Dice();
    if (!dice || cost <= 0) return;
    if (Items().GetItemCount(dice) < cost) return OnTooFewDice();
    // The call that finds the alert due never rolls. It asks if a free slot holds a good stat;
    // otherwise it only sets hasOnlyLooked, and the release shows Msg_DiceSafe. The flag is
    // cleared here, so the next call, including the one made by confirming the question, goes on
    // to roll.
    if (std::exchange(checksGradeAlert, false)) {
        hasOnlyLooked = !HasGoodSlot();
        if (!hasOnlyLooked)
            AskBeforeRoll(Localized("Msg_DiceReal"), randomAwakenButtonCtrl,
                          {this, &AwakeningPanel::HandlePointerDownCallback});
        return;
    }
    hasOnlyLooked = false;
    RollFreeSlots(dice, cost, randomAwakenButtonCtrl,
                  [this](const UIInGameStatAwakenSlot& slot) { return DrawStat(slot); });
}

bool AwakeningPanel::HasGoodSlot() const {
    return std::ranges::any_of(uiInGameStatAwakenSlotList, [this](const auto& slot) {
        // Looks at the grade alone and not at the chosen stat, so it warns more readily than
        // RollFreeSlots locks. With a stop grade of 4, a free slot of grade 4, 5 or 6 counts.
        return slot->IsFree() && (slot->userStatAwakenDetailData->Grade >= bestGrade ||
                                  slot->userStatAwakenDetailData->Grade >= stopGradeType);
    });
}

// The button was released before the answer: what is rolled then is saved as after a release.
void AwakeningPanel::AskBeforeRoll(const std::string& question, const Ref<UIButtonCtrl>& button,
                                   Action<> roll) {
    // Ends the press before the question appears, so that a held button doesn't go on behind the
    // popup.
    button->StopPointerDown();
    // Confirming runs the roll and then the release step, which saves. Closing makes the alert due
    // again, so the next press asks once more.
    if (const auto popup = CUIConfirmPopup::Ask(question))
        popup->SetConfirm("", {this, [this, roll] { roll(), HandlePointerUpCallback(); }})
            ->SetClose("", {this, [this] { checksGradeAlert = true; }});
}

// The chances are the same for all slots; the slot's grade says what a stat is worth in it.
std::optional<AwakeningPanel::Roll> AwakeningPanel::DrawStat(const UIInGameStatAwakenSlot& slot) const {
    int grade = 1, stat = 1;
    // Fills in both grade and stat. If the chart has no row for them at the slot's grade, the
    // result is empty and the caller leaves that slot as it is.
    Charts().GetRandomAwaken(grade, stat);
    const auto* row = Charts().GetAwakeningStatData(slot.limitedGrade, static_cast<GradeType>(grade), stat);
    if (!row) return {};
    return Roll{grade, stat, row->Min_Value, row->Max_Value};
}

// The slots are queued together with their price.
void AwakeningPanel::RollFreeSlots(const CItemDataBase* dice, double price, const Ref<UIButtonCtrl>& button,
                                   const Draw& draw) {
    bool hasLocked = false;
    for (const auto& card : uiInGameStatAwakenSlotList) {
        if (!card->IsFree()) continue;
        const std::optional<Roll> roll = draw(*card);
        if (!roll) {
            button->StopPointerDown();
            continue;
        }
        const Slot& record = card->userStatAwakenDetailData;
        // Must be read before SetData overwrites the record, because Apply is told which stat was
        // replaced.
        const auto previous = static_cast<StatusType>(record->StatId);
        // The last argument of SetData locks the slot on a hit. With stop grade 5 and stat 0,
        // grades 5 and 6 lock whatever the stat; with stat 3, a grade 6 of another stat stays
        // free.
        const bool isWanted =
            roll->grade >= stopGradeType && (stopStatusType == 0 || stopStatusType == roll->stat);
        record->SetData(record->SlotId, roll->grade, roll->stat, random.Real(roll->lowest, roll->highest),
                        isWanted);
        hasLocked |= isWanted;
        card->Refresh();
        Apply(previous, record);
    }
    Items().AddItem(dice, -price);
    QueueSlots();
    // Has to follow the rolls: slots locked by them change the price, and the next roll pays the
    // new cost.
    SetupButtonPanel();
    // Stops a held button once this round has locked the last free slot. While one is still free,
    // rolling can go on.
    if (hasLocked && !HasFreeSlot()) button->StopPointerDown();
    hasChangedData = true;
    OnEnhance.Raise();
}

void AwakeningPanel::HandlePointerUpCallback() {
    if (std::exchange(hasOnlyLooked, false)) AlertText("Msg_DiceSafe");
    // Saving waits for the release, so a long press with many rolls doesn't save after each.
    if (hasChangedData) SaveInGameData(2);
}

void PresetAwakeningPanel::Created() {
    ListenToEach(arrUIInGamePresetButtons, this, &PresetAwakeningPanel::OnClickPresetNumButton);
    for (size_t i = 0; i < arrUIInGamePresetButtons.size(); ++i)
        arrUIInGamePresetButtons[i]->Setup(static_cast<int>(i) + 1);
    AwakeningPanel::Created();
}

void PresetAwakeningPanel::Setup() {
    // A negative number means that no preset has been picked yet, so the one in use is shown.
    // Later calls keep the player's choice.
    if (curPresetNum < 0) curPresetNum = UsedPreset();
    ShowPreset();
    AwakeningPanel::Setup();
}

void PresetAwakeningPanel::ShowPreset() {
    for (const auto& button : arrUIInGamePresetButtons)
        button->SetActiveOnImage(button->presetNum == curPresetNum);
}

void PresetAwakeningPanel::OnClickPresetNumButton(int button) {
    const int preset = button + 1;
    // The preset already shown and those above the configured maximum are ignored. Button 0 stands
    // for preset 1.
    if (preset == curPresetNum || preset > Tunables().Awaken_Max_Preset) return;
    curPresetNum = preset;
    if (ChangePreset(preset)) hasChangedData = true;
    Setup();
    // Setup makes the alert due only if it finds a good slot. Here it is due regardless, so the
    // first press on another preset checks before it rolls.
    checksGradeAlert = true;
}

}  // namespace lamp
