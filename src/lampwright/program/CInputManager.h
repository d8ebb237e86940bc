#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

class UITouchEffect;

// Every tap clicks, shows its mark and wakes the game from idleness; the back key goes to the top popup, to
// what is unfolded on the screen, to the battle's mode, or asks whether to quit.
class CInputManager : public Singleton<CInputManager> {
 public:
    bool isCloseForbidden = false;  // while the loading panel is shown
    Ref<UITouchEffect> touchEffect;

    void Started() override { isCloseForbidden = false; }
    void Frame() override;

 private:
    void HandleTap();
    void HandleBack();
    void AskToQuit(void (CInputManager::*onConfirm)());
    void QuitAtOnce();
    void SaveAndQuit();
};

// Tells the player when the connection is lost; the only way on is to quit.
class CNetworkManager : public Component {
 public:
    bool isNetwork = true;
    void Started() override { isNetwork = true; }
    void Frame() override;
};

// A spinner that turns in steps.
class LoadingScript : public Component {
 public:
    Ref<SceneObject> image;
    float timeStep = 0.1f, oneStepAngle = -30;
    double startTime = 0;
    void Started() override;
    void Frame() override;
};

// The mark of a touch.
class UITouchEffect : public Component {
 public:
    Ref<class UiFigure> SG;
    void ShowEffect(Vector2 mousePosition);
};

}  // namespace lamp
