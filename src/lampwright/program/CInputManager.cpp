/*
 * Polls the input once a frame and hands a press and the back key to separate handlers. A back
 * press goes to the first taker that applies, and the last resort is a popup that asks whether to
 * quit. On the title the confirmed quit is immediate, while from a normal stage the records are
 * saved first and the callback of the save decides whether the game ends. The other components
 * here stand alone: a watcher of the connection, a stepping spinner and the mark shown under a
 * tap.
 */
#include "lampwright/program/CInputManager.h"

#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "engine/figures/Figure.h"
#include "engine/ui/Canvas.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/program/CGameManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/Foldable.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "services/BackendClient.h"
#include "services/StandInPanel.h"

namespace lamp {

DESCRIBE(CInputManager, Component)
OPTIONAL_FIELDS(CInputManager, touchEffect)
DESCRIBE(CNetworkManager, Component)
DESCRIBE(LoadingScript, Component, image)
OPTIONAL_FIELDS(LoadingScript, timeStep, oneStepAngle)
DESCRIBE(UITouchEffect, Component, SG)

void CInputManager::Frame() {
    if (input.PointerDown()) HandleTap();
    if (!input.BackDown()) return;
    // An open question of the panel takes the back key even while isCloseForbidden is set, because
    // it is tested first.
    if (StandInPanel::asking)
        StandInPanel::asking->OnTouchNo();
    else if (!isCloseForbidden)
        HandleBack();
}

void CInputManager::HandleTap() {
    if (touchEffect) touchEffect->ShowEffect(input.PointerPosition());
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Click);
    if (CGameManager::Instance()->gameType != GameType::InGame) return;
    if (const Ref<InGameSceneManager> scene = InGameSceneManager::Instance()) scene->ResetPowerSaveTime();
}

static bool FoldOne() {
    // Stops at the first part whose Fold() reports true, so one back press folds one thing and
    // HandleBack goes no further.
    for (const Canvas* canvas : Canvas::All())
        for (const Ref<Component>& part : canvas->Object().AllBelow<Component>())
            if (auto* foldable = dynamic_cast<Foldable*>(part.Get()); foldable && foldable->Fold())
                return true;
    return false;
}

void CInputManager::HandleBack() {
    const bool isTitle = CGameManager::Instance()->gameType == GameType::Title;
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    // Only the title gets past this line without a scene. The branches below rely on that when
    // they use scene unchecked outside the title.
    if (!isTitle && (!scene || scene->isPowerSaveMode)) return;
    if (const Ref<CPopupManager> popups = CPopupManager::Instance(); popups->IsOpenPopup())
        return popups->OnClickBackButton();
    if (FoldOne()) return;
    if (isTitle)
        AskToQuit(&CInputManager::QuitAtOnce);
    else if (scene->CurInGameType != InGameType::Stage_Normal)
        scene->OnClickBackButton();
    else
        AskToQuit(&CInputManager::SaveAndQuit);
}

void CInputManager::AskToQuit(void (CInputManager::*onConfirm)()) {
    const auto popup = CUIConfirmPopup::Ask(Localized("Msg_GameOff"));
    if (!popup) return;
    popup->SetConfirm(Localized("Name_Quit"), {this, onConfirm});
    popup->SetClose("", {});
}

void CInputManager::QuitAtOnce() {
    CGameManager::Instance()->Quit();
}

void CInputManager::SaveAndQuit() {
    UIInGameManager::Instance()->ShowLoadingPanel();
    // Captures nothing, so it can run after SaveAndQuit has returned. A failed save only closes
    // the loading panel and the game goes on.
    const auto finish = [](bool success) {
        UIInGameManager::Instance()->CloseLoadingPanel();
        if (success) CGameManager::Instance()->Quit();
    };
    Records().SaveUserDatasImmediately(SaveDataType::All, finish);
}

void CNetworkManager::Frame() {
    if (backend.IsReachable()) {
        isNetwork = true;
        return;
    }
    // The exchange clears the flag and yields its old value, so the player is asked on the frame
    // of the loss and not on each one after it. A reachable backend arms it again.
    if (!std::exchange(isNetwork, false)) return;
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_NetworkDisconnect")))
        popup->SetConfirm("", {&Game(), &GameState::Quit});
}

void LoadingScript::Started() {
    startTime = clock.GameTime();
}

void LoadingScript::Frame() {
    if (clock.GameTime() - startTime < timeStep) return;
    // Counts anew from now instead of adding timeStep, so a long frame gives one step and not
    // several. With 0.1 and -30 a full turn takes 12 steps, at least 1.2 seconds.
    startTime = clock.GameTime();
    image->SetRotation(image->Rotation() + Vector3(0, 0, oneStepAngle));
}

void UITouchEffect::ShowEffect(Vector2 mousePosition) {
    Object().SetActive(true);
    Object().SetPosition(mousePosition);
    if (const EntryRef entry = SG->Play("animation", false)) entry->timeScale = 2;
}

}  // namespace lamp
