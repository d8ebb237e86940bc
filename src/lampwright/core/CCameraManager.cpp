/*
 * Keeps the battle camera on its target and holds the zoom and shake pulses, with small components
 * that fit camera, canvas and panels to the screen's shape. Each late frame the camera moves
 * towards the target plus offset, by a spring or directly while a shake runs, and is then clamped
 * to the limits from SetupCameraArea. Focus and Shake are routines that run beside this: Focus
 * writes the camera's size itself, while Shake only sets shakeOffset for LateFrame to read.
 */
#include "lampwright/core/CCameraManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Random.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/Canvas.h"

namespace lamp {

DESCRIBE(CCameraManager, Component)
OPTIONAL_FIELDS(CCameraManager, mainCamera, smoothTime, cameraOrthographicSize)
DESCRIBE(CMainCamera, Component)
DESCRIBE(CLoginCanvas, Component)
DESCRIBE(AutoRotation, Component)
DESCRIBE(SafeArea, Component)
OPTIONAL_FIELDS(SafeArea, matchesWidth, matchesHeight)
DESCRIBE(ReachesEdge, Component)

void CCameraManager::SetupCameraArea(const Ref<SpriteRenderer>& renderer) {
    areaRenderer = renderer;
    SetupCameraArea(renderer->GetBounds());
}

// The limits are for the camera's centre, so half the view comes off each side. With size 6 on
// 1920x1080 halfView is about 10.67, and an area 30 wide allows x from -4.33 to 4.33. X is taken
// symmetric round 0, while Y follows the area's centre.
void CCameraManager::SetupCameraArea(const Bounds& area) {
    const float halfView = cameraOrthographicSize * screen.Width() / screen.Height();
    const float halfWidth = area.Size().x / 2, halfHeight = area.Size().y / 2, middle = area.Centre().y;
    cameraMovePosX = {halfView - halfWidth, halfWidth - halfView};
    cameraMovePosY = {middle + halfHeight - cameraOrthographicSize,
                      middle - halfHeight + cameraOrthographicSize};
}

void CCameraManager::ChangeOrthographicSize(float orthographicSize) {
    cameraOrthographicSize = orthographicSize;
    // During a pulse only the stored size changes; Focus reads it each frame on the way back and
    // ends on it.
    if (!isFocusing) mainCamera->size = orthographicSize;
}

void CCameraManager::JumpToTarget() {
    if (target) mainCamera->Object().SetPosition(target->Position() + offset);
    // Without this the spring would carry the speed of the old chase into the new place.
    currentVelocity = {};
}

// One step of a critically damped spring, which never passes its goal.
static float Damped(float from, float to, float& speed, float smoothTime, float seconds) {
    if (seconds <= 0) return from;
    // smoothTime divides here and must be above 0; 0.25 gives an omega of 8.
    const float omega = 2 / smoothTime, x = omega * seconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float change = from - to, drift = (speed + omega * change) * seconds;
    speed = (speed - omega * drift) * decay;
    const float reached = to + (change + drift) * decay;
    // True while the goal is not yet reached. A step from 0 towards 10 that lands on 10.2 falls
    // through, so it ends on 10 with no speed left.
    if ((to > from) != (reached > to)) return reached;
    speed = 0;
    return to;
}

// Each axis keeps its own speed in currentVelocity, which Damped updates by reference and needs
// again next frame.
Vector3 CCameraManager::Follow(Vector3 from, Vector3 to) {
    const float seconds = clock.FrameTime();
    return {Damped(from.x, to.x, currentVelocity.x, smoothTime, seconds),
            Damped(from.y, to.y, currentVelocity.y, smoothTime, seconds),
            Damped(from.z, to.z, currentVelocity.z, smoothTime, seconds)};
}

void CCameraManager::LateFrame() {
    Vector3 place = mainCamera->Object().Position();
    if (target) {
        const Vector3 goal = target->Position() + offset + shakeOffset;
        // A shake skips the spring, which would smooth the jolts away. The clamp below still
        // applies, so a shake cannot push the view past the limits.
        place = isShaking ? goal : Follow(place, goal);
    }
    // In an area smaller than the view the bounds cross: the second one counts.
    place.x = std::min(std::max(place.x, cameraMovePosX.x), cameraMovePosX.y);
    // cameraMovePosY holds the highest value first, hence min before max: when the bounds cross, y
    // ends on its lowest value and x on its highest.
    place.y = std::max(std::min(place.y, cameraMovePosY.x), cameraMovePosY.y);
    mainCamera->Object().SetPosition(place);
}

void CCameraManager::FocusCamera(float intensity, float time, int count) {
    focusTime = time;
    // Intensity is taken off the present size: size 6 and intensity 3 zoom in to 3.
    focusIntensity = mainCamera->size - intensity;
    focusCount = count;
    // The old pulse has to stop first, or two routines would write the camera's size in the same
    // frame.
    Stop(FocusCameraCoroutine);
    FocusCameraCoroutine = Start(Focus());
}

Routine CCameraManager::Focus() {
    isFocusing = true;
    float length = 0.6f * focusTime;
    // Share of the stretch that has passed, clamped because the last frame takes left below 0. A
    // length of 0 never gets here, as the loops are skipped.
    const auto part = [&length](float left) { return std::clamp((length - left) / length, 0.f, 1.f); };
    for (; focusCount >= 1; --focusCount) {
        for (float left = length; left > 0;) {
            left -= clock.FrameTime() * clock.TimeScale();
            // Moves by a share of what is still missing, so the steps build on each other; the
            // line after the loop sets the exact end value.
            mainCamera->size += (focusIntensity - mainCamera->size) * part(left);
            co_await NextFrame();
        }
        mainCamera->size = focusIntensity;
        length = 0.4f * focusTime;
        for (float left = length; left > 0;) {
            left -= clock.FrameTime() * clock.TimeScale();
            mainCamera->size = focusIntensity + part(left) * (cameraOrthographicSize - focusIntensity);
            co_await NextFrame();
        }
        mainCamera->size = cameraOrthographicSize;
    }
    isFocusing = false;
    co_await NextFrame();
}

void CCameraManager::ShakeCamera(float intensity, float delay, float time) {
    shakeIntensity = intensity;
    shakeDelay = delay;
    shakeTime = time;
    // A call during a shake starts no second routine: the running one reads the new intensity and
    // time on its next frame.
    if (!isShaking) Start(Shake());
}

Routine CCameraManager::Shake() {
    isShaking = true;
    shakeOffset = {};
    // A direction and its opposite count as the same axis. The default shakeDir (0, 1) therefore
    // shakes only up and down, and a slanting one leaves both axes free.
    const auto isAlong = [this](Vector2 direction) {
        return (shakeDir - direction).Length() < 1e-5f || (shakeDir + direction).Length() < 1e-5f;
    };
    while (shakeTime > 0) {
        shakeTime -= clock.FrameTime() * clock.TimeScale();
        const Vector3 displaced = random.InsideSphere(shakeIntensity);
        shakeOffset = {displaced.x, displaced.y};
        if (isAlong({0, 1}))
            shakeOffset.x = 0;
        else if (isAlong({1, 0}))
            shakeOffset.y = 0;
        co_await NextFrame();
    }
    isShaking = false;
    shakeOffset = {};
    co_await NextFrame();
}

bool CCameraManager::IsObjectVisible(const Ref<Camera>&, Vector3 position) const {
    // The main camera decides, whichever camera is passed. The viewport runs from 0 to 1 on both
    // axes, edges included.
    const Vector2 place = mainCamera->ToViewport(position);
    return place.x >= 0 && place.x <= 1 && place.y >= 0 && place.y <= 1;
}

bool CCameraManager::IsObjectVisible(const Ref<Camera>& camera, const Bounds& bounds) const {
    return camera->Sees(bounds);
}

constexpr float usualShape = 1.7777778f;

// 2400x1080 gives 2.222 * 10 / 1.778 = 12.5, which is set as the size; at 16:9 or narrower the
// camera keeps its own.
void CMainCamera::Started() {
    const float size = static_cast<float>(screen.Width()) / screen.Height() * 10 / usualShape;
    if (size > 10 && Camera::Main()) Camera::Main()->size = size;
}

void CLoginCanvas::Started() {
    const Ref<Canvas> canvas = Get<Canvas>();
    // Height over width here, so upright shapes score high: 1080x2400 gives 12.5 and Expand,
    // 1920x1080 about 3.2 and Match.
    const float shape = static_cast<float>(screen.Height()) / screen.Width() * 10 / usualShape;
    canvas->fit = shape >= 10 ? Canvas::Fit::Expand : Canvas::Fit::Match;
    if (canvas->fit == Canvas::Fit::Match) canvas->match = 1;
}

void SafeArea::Created() {
    const Ref<Rect> rect = Get<Rect>();
    const Bounds area = screen.SafeArea();
    if (matchesWidth) {
        // Anchors are shares of the screen: a free area from pixel 120 to 2280 of 2400 gives 0.05
        // and 0.95.
        rect->anchorMin.x = area.min.x / screen.Width();
        rect->anchorMax.x = area.max.x / screen.Width();
    }
    if (matchesHeight) {
        rect->anchorMin.y = area.min.y / screen.Height();
        rect->anchorMax.y = area.max.y / screen.Height();
    }
}

void ReachesEdge::Created() {
    constexpr float rounding = 0.5f;
    const Ref<Canvas> canvas = GetAbove<Canvas>();
    if (!canvas) return;
    const float unit = canvas->Size().x / screen.Width();  // of a pixel
    const Ref<Rect> rect = Get<Rect>();
    const Bounds own = rect->InWorld(), area = screen.SafeArea();
    Insets insets = rect->GetInsets();
    // Only a side within half a pixel of the free area's edge, or beyond it, is moved. Less inset
    // pushes it outwards: a canvas 1200 wide on 2400 pixels has a unit of 0.5, so 120 covered
    // pixels take off 60.
    if (own.min.x <= area.min.x + rounding) insets.left -= screen.covered.left * unit;
    if (own.max.x >= area.max.x - rounding) insets.right -= screen.covered.right * unit;
    if (own.max.y >= area.max.y - rounding) insets.top -= screen.covered.top * unit;
    if (own.min.y <= area.min.y + rounding) insets.bottom -= screen.covered.bottom * unit;
    rect->SetInsets(insets);
}

void AutoRotation::LateFrame() {
    if (device.acceleration.y <= 0.5f) return;
    device.orientation = device.orientation == Orientation::LandscapeRight ? Orientation::LandscapeLeft
                                                                           : Orientation::LandscapeRight;
}

}  // namespace lamp
