/*
 * Adds to the awakening panel what depends on the owned thing: the price by its grade, the list of
 * chances and the slide into view. The bonus panel draws the common buttons first and then shows
 * whether its extra stat counts.
 */
#include "lampwright/ui/growth/OwnedAwakeningPanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/growth/AwakenPopups.h"

namespace lamp {

DESCRIBE(OwnedAwakeningPanel, AwakeningPanel, returnButton)
DESCRIBE(BonusAwakeningPanel, OwnedAwakeningPanel, activeText, notActiveText, uiInGameStatInfoCard)

void SlideIn::Play(const Ref<Rect>& panel, float from) {
    // A slide that still runs is finished first; otherwise a place halfway would be taken for the
    // resting place, and the panel would drift with each quick opening.
    motion.Complete();
    const float place = panel->anchoredPosition.x;
    panel->anchoredPosition.x += from;
    motion = Tween(panel, Property::PlaceX, place, 0.2f);
}

void OwnedAwakeningPanel::ShowPanel() {
    AwakeningPanel::ShowPanel();
    opening.Play(Get<Rect>(), Get<Rect>()->Width());
}

double OwnedAwakeningPanel::Price(int lockedSlots) const {
    const SystemScriptableData& tunables = Tunables();
    // Each locked slot adds its own charge: a base of 10 and 5 per lock make 20 with two locks.
    return tunables.GetAwakeningCost(Grade()) + tunables.GetAwakeningLockCost(Grade()) * lockedSlots;
}

void OwnedAwakeningPanel::OnClickInfoButton() {
    Open<CUIInGameAwakenPercentInfoPopup>(static_cast<int>(Grade()));
}

void OwnedAwakeningPanel::OnTooFewDice() {
    randomAwakenButtonCtrl->StopPointerDown();
    AlertText("Msg_NotEnoughMaterial");
}

void BonusAwakeningPanel::SetupButtonPanel() {
    OwnedAwakeningPanel::SetupButtonPanel();
    const Bonus bonus = GetBonus();
    const CStatData* stat = Charts().GetStatData(bonus.stat);
    uiInGameStatInfoCard->Object().SetActive(stat != nullptr);
    uiInGameStatInfoCard->Setup(stat, bonus.value);
    // Slots above grade 5 count, and without an entry the count is 0. The bonus is shown either
    // way, but dimmed below four.
    const auto best = Entry() ? std::ranges::count_if(Entry()->AwakenDataList,
                                                      [](const auto& slot) { return slot->Grade > 5; })
                              : 0;
    const bool isActive = best >= 4;
    activeText->Object().SetActive(isActive);
    notActiveText->Object().SetActive(!isActive);
    uiInGameStatInfoCard->SetNameColor(isActive ? Colour{1, 1, 1} : dimTone);
    uiInGameStatInfoCard->SetValueColor(isActive ? goodTone : dimTone);
}

}  // namespace lamp
