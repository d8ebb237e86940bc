#pragma once
#include "engine/Component.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/SpriteRenderer.h"

namespace lamp {

class Shape;

// The battle's camera: follows its target smoothly inside the area of the present background, shakes, and
// pulses in and out when something heavy hits.
class CCameraManager : public Component {
 public:
    Ref<SceneObject> target;
    Vector3 offset{0, 0, -10}, shakeOffset;
    float smoothTime = 0.25f;
    Vector3 currentVelocity;
    Ref<Camera> mainCamera;
    Ref<SpriteRenderer> areaRenderer;
    float cameraOrthographicSize = 6;
    Vector2 cameraMovePosX, cameraMovePosY;  // (lowest, highest) and (highest, lowest)
    float shakeTime = 0.3f, shakeDelay = 0.1f, shakeIntensity = 3;
    Vector2 shakeDir{0, 1};
    bool isShaking = false;
    float focusTime = 0.3f, focusIntensity = 3;
    int focusCount = 1;
    bool isFocusing = false;
    RoutineHandle FocusCameraCoroutine;

    void SetupCameraArea(const Ref<SpriteRenderer>& renderer);
    void SetupCameraArea(const Bounds& area);
    void ChangeOrthographicSize(float orthographicSize);
    void JumpToTarget();  // without the way there
    void FocusCamera(float intensity, float time, int count);
    void ShakeCamera(float intensity, float delay, float time);
    bool IsObjectVisible(const Ref<Camera>& camera, Vector3 position) const;
    bool IsObjectVisible(const Ref<Camera>& camera, const Bounds& bounds) const;

    void LateFrame() override;

 private:
    Routine Focus();
    Routine Shake();
    Vector3 Follow(Vector3 from, Vector3 to);
};

// Widens the view on screens wider than 16:9.
class CMainCamera : public Component {
 public:
    void Started() override;
};

// Scales the log-in canvas by the screen's shape.
class CLoginCanvas : public Component {
 public:
    void Started() override;
};

// Keeps a panel inside the part of the screen that nothing covers.
class SafeArea : public Component {
 public:
    bool matchesWidth = true, matchesHeight = true;
    void Created() override;  // before anybody measures what is in it
};

// A background in such a panel: its sides that lie along the panel's edge go on to the edge of the screen.
class ReachesEdge : public Component {
 public:
    void Created() override;
};

// Turns the picture round when the phone is turned.
class AutoRotation : public Component {
 public:
    void LateFrame() override;
};

}  // namespace lamp
