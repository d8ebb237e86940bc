/*
 * Passes requests from the battle scene to the panels that carry them out, and sorts popups into
 * two layers. Started parks the popups that lie ready in the scene with CPopupManager, so that
 * they can be opened by name later. Setup has to run once before combat power is followed: it
 * fetches inGameBuffManager, and until then Enabled and Disabled change nothing. After that,
 * combat power changes arrive through HandleChangeStatus and end in the alert panel, while an ad
 * skip sets up InGamePanel again.
 */
#include "lampwright/ui/framework/UIInGameManager.h"

#include "engine/base/Settings.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameOverlays.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

DESCRIBE(UIInGameManager, Component, InGameCanvas, MainPopupPanel, SubPopupPanel, InGameSubPanel,
         InGameAlertMessagePanel, InGameFadeInOutPanel, InGameEnterWorldInfoPanel, InGameFadeInOutSubPanel,
         InGameLoadingPanel, InGameEffectPanel)
OPTIONAL_FIELDS(UIInGameManager, InGamePanel)

// Popups that stand in the scene in advance are found by their objects' names, like any other. One that has a
// name already was opened by the start of the battle, and stays.
void UIInGameManager::Started() {
    const Ref<CPopupManager> popups = CPopupManager::Instance();
    for (const Ref<SceneObject>& layer : {MainPopupPanel, SubPopupPanel})
        for (const Ref<CBasicPopup>& popup : layer->AllBelow<CBasicPopup>(true)) {
            if (!popup->PopupName.empty()) continue;
            popups->ClosedPopupList.push_back(popup);
            // The name also marks the popup as registered: a later pass over it stops at the check
            // above and does not list it twice.
            popup->PopupName = popup->Object().Name();
            popup->Object().SetActive(false);
        }
}

// May be called again: the empty inGameBuffManager lets the subscriptions through on the first
// call only, and later calls just set up InGamePanel again. FollowCombatPower is called here
// because an Enabled that came before found no manager and did nothing.
void UIInGameManager::Setup() {
    if (!inGameBuffManager) {
        inGameBuffManager = InGameBuffManager::Instance();
        Items().OnAdSkip.Add(this, &UIInGameManager::HandleAdSkip);
        FollowCombatPower(true);
    }
    SetupInGamePanel();
}

// Pairs with Enabled and Disabled, so that a disabled interface shows no combat power messages.
void UIInGameManager::FollowCombatPower(bool on) {
    if (!inGameBuffManager) return;
    auto& changed = inGameBuffManager->OnChangeCombatPower;
    if (on)
        changed.Add(this, &UIInGameManager::HandleChangeStatus);
    else
        changed.Remove(this, &UIInGameManager::HandleChangeStatus);
}

// The buff popup is refreshed only if it is open.
void UIInGameManager::HandleAdSkip() {
    SetupInGamePanel();
    if (const auto popup =
            CPopupManager::Instance()->GetOpenedPopupByName<CBasicPopup>("UIInGameAdBuffPopup"))
        popup->Refresh();
}

// InGamePanel is an optional field, so a scene without one passes through here unharmed.
void UIInGameManager::SetupInGamePanel() {
    if (InGamePanel) InGamePanel->Setup();
}

void UIInGameManager::ShowAlertMsg(const std::string& text) {
    InGameAlertMessagePanel->ShowMsg(text);
}

void AlertText(const std::string& key) {
    Game().ShowAlertMsg(Localized(key));
}

// A missing "PopupCP" setting counts as 1, which shows the message; other values suppress it.
// HandleChangeStatus supplies the difference: from 1000 to 1200 it passes 1200 and 200.
void UIInGameManager::ShowCombatPowerMsg(double curValue, double changedValue) {
    if (settings.GetInt("PopupCP", 1) == 1)
        InGameAlertMessagePanel->ShowCombatPowerMsg(curValue, changedValue);
}

// One open popup directly under SubPopupPanel is enough to send the next one there; with none,
// MainPopupPanel is used. Empty entries in the list are skipped.
Ref<SceneObject> UIInGameManager::PopupLayer() const {
    const auto& opened = CPopupManager::Instance()->OpenedPopupList;
    const auto isAbove = [&](const Ref<CBasicPopup>& popup) {
        return popup && popup->Object().Parent() == SubPopupPanel;
    };
    return std::any_of(opened.begin(), opened.end(), isAbove) ? SubPopupPanel : MainPopupPanel;
}

void UIInGameManager::FadeInOut(Action<> fadeOutAction, Action<> fadeInAction) {
    InGameFadeInOutPanel->FadeInOut(std::move(fadeOutAction), std::move(fadeInAction));
}

void UIInGameManager::FadeInOutSubPanel(Action<> fadeOutAction, Action<> fadeInAction) {
    InGameFadeInOutSubPanel->FadeInOut(std::move(fadeOutAction), std::move(fadeInAction));
}

// Needs a matching CloseLoadingPanel, which hides the panel and lets go of the back key.
void UIInGameManager::ShowLoadingPanel() {
    InGameLoadingPanel->ShowPanel();
    Game().HoldBackKey(true);
}

void UIInGameManager::CloseLoadingPanel() {
    InGameLoadingPanel->ClosePanel();
    Game().HoldBackKey(false);
}

void UIInGameManager::ShowBossAppearEffect(Action<> OnComplete) {
    InGameEffectPanel->ShowBossAppearEffect(std::move(OnComplete));
}

void UIInGameManager::ShowEnterWorldInfoPanel(const std::string& worldName, const std::string& worldInfo,
                                              Action<> OnComplete) {
    InGameEnterWorldInfoPanel->ShowEnterWorldInfoPanel(worldName, worldInfo, std::move(OnComplete));
}

void UIInGameManager::ShowLevelUpEffectPanel() {
    InGameEffectPanel->ShowLevelUpEffectPanel();
}
void UIInGameManager::ShowTransformEffectPanel() {
    InGameEffectPanel->ShowTransformEffectPanel();
}
void UIInGameManager::CloseTransformEffectPanel() {
    InGameEffectPanel->CloseTransformEffectPanel();
}

}  // namespace lamp
