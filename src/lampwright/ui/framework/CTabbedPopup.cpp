/*
 * Switches a popup between tabs by menuIdx, which buttons and shortcuts change through
 * OnClickMenuButtons. A click on an open tab moves the highlight and calls Setup, which swaps or
 * refreshes the panel and then updates the header, red dots and locks. CurOpenedPanel is the panel
 * on show; closing empties it but keeps menuIdx.
 */
#include "lampwright/ui/framework/CTabbedPopup.h"

#include <utility>

#include "engine/ui/Controls.h"
#include "lampwright/core/GameState.h"
#include "lampwright/ui/framework/ButtonList.h"

namespace lamp {

DESCRIBE(CTabbedPopup, CBasicPopup)
OPTIONAL_FIELDS(CTabbedPopup, menuButtons, panels)

void CTabbedPopup::Created() {
    ListenToEach(menuButtons, static_cast<CTabbedPopup*>(this), &CTabbedPopup::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
    for (const auto& panel : panels) panel->Object().SetActive(false);
    CBasicPopup::Created();
}

void CTabbedPopup::Setup() {
    ShowTab();
    if (inGameTitlePanel) inGameTitlePanel->ShowGoods(GoodsOfTab());
    SetupMenuButtons();
}

void CTabbedPopup::ShowTab() {
    const Ref<CUIPanelBase> panel = GetPanel();
    // Buttons that share a panel land here too: it is refreshed in place, not closed and shown
    // again.
    if (panel && panel == CurOpenedPanel) return panel->Refresh();
    if (CurOpenedPanel) CurOpenedPanel->ClosePanel();
    CurOpenedPanel = panel;
    if (panel) panel->ShowPanel();
}

Ref<CUIPanelBase> CTabbedPopup::GetPanel() const {
    // There may be fewer panels than buttons: with two panels, a menuIdx of 3 gives none, and
    // ShowTab then only closes the old one.
    return menuIdx < static_cast<int>(panels.size()) ? panels[menuIdx] : Ref<CUIPanelBase>();
}

void CTabbedPopup::SetupMenuButtons() {
    for (int i = 0; i < static_cast<int>(menuButtons.size()); ++i) {
        menuButtons[i]->SetActiveRedDot(HasRedDot(i));
        menuButtons[i]->SetActiveLockPanel(!LockReason(i).empty());
    }
}

void CTabbedPopup::ScrollBack() {
    const Ref<CUIPanelBase> panel = GetPanel();
    const SceneObject& shared = panel ? panel->Object() : Object();
    for (const Ref<ScrollView>& list : shared.AllBelow<ScrollView>(true)) list->Rewind();
}

void CTabbedPopup::OnClickMenuButtons(int idx) {
    if (idx < 0 || idx >= static_cast<int>(menuButtons.size())) return;
    if (const std::string reason = LockReason(idx); !reason.empty()) return Game().ShowAlertMsg(reason);
    menuButtons[menuIdx]->SetActiveOnImage(false);
    // Going from tab 0 to 2 compares the old 0 with 2 and is a change; tapping 2 again is not, and
    // the lists keep their scroll position.
    const bool isAnother = std::exchange(menuIdx, idx) != idx;
    menuButtons[menuIdx]->SetActiveOnImage(true);
    if (isAnother && panels.size() < menuButtons.size()) ScrollBack();
    Setup();
}

// Shown afresh the next time.
void CTabbedPopup::ClosePopup() {
    // Emptied as well as closed: otherwise the next ShowTab would take the panel for the one on
    // show and only refresh it, still hidden.
    if (const Ref<CUIPanelBase> panel = std::exchange(CurOpenedPanel, {})) panel->ClosePanel();
    CBasicPopup::ClosePopup();
}

}  // namespace lamp
