/*
 * Turns a touch into a steering direction. A press puts the stick under the finger and then takes
 * the same path as a drag, which writes InputDirection and raises isActive. While isActive holds,
 * Frame sends onDrag, so listeners can go on steering with a finger that rests. Letting go, or
 * being disabled while held, clears the direction and sends onDragEnd.
 */
#include "lampwright/ui/main/JoystickController.h"

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/GameState.h"

namespace lamp {

DESCRIBE(JoystickController, Component)
OPTIONAL_FIELDS(JoystickController, rect, joystickBgImage, joystickImage)

void JoystickController::Created() {
    if (!rect) rect = Get<Rect>();
    if (!joystickBgImage) joystickBgImage = Object().Find("background")->Get<Image>();
    if (!joystickImage) joystickImage = Object().Find("background/stick")->Get<Image>();
    ShowStick(false);
    joystickImage->GetRect()->anchoredPosition = {};
}

void JoystickController::ShowStick(bool on) {
    joystickBgImage->Object().SetActive(on);
    joystickImage->Object().SetActive(on);
}

void JoystickController::PointerDown(const PointerEvent& event) {
    ShowStick(true);
    joystickBgImage->Object().SetLocalPosition(rect->LocalPoint(event.position));
    // The background has to be moved first, because the drag measures the finger from where the
    // background stands.
    PointerDrag(event);
}

void JoystickController::PointerDrag(const PointerEvent& event) {
    Drag(joystickBgImage->GetRect()->LocalPoint(event.position));
}

// Between two battles nobody walks.
static bool IsBattleStill() {
    if (Game().gameType != GameType::InGame) return false;
    const auto& controller = InGameSceneManager::Instance()->curController;
    return !controller || !controller->hasStartedInGame;
}

void JoystickController::Drag(Vector2 position) {
    if (IsBattleStill()) {
        // With the flag down Frame stops sending onDrag; the first drag after the battle has
        // started raises it again.
        isActive = false;
        return;
    }
    const Vector2 half = joystickBgImage->GetRect()->Size() * 0.5f;
    Vector2 direction{position.x / half.x, position.y / half.y};
    // With a half size of 100 by 100, a finger at (300, 400) gives (3, 4), length 5, cut to (0.6,
    // 0.8); the stick then stands at (60, 80), on the rim.
    if (const float length = direction.Length(); length > 1) direction = direction * (1 / length);
    joystickImage->GetRect()->anchoredPosition = direction * half;
    InputDirection = direction;
    isActive = true;
}

void JoystickController::Frame() {
    if (isActive) onDrag.Raise();
}

void JoystickController::Disabled() {
    if (isActive) PointerUp({});
}

void JoystickController::PointerUp(const PointerEvent&) {
    ShowStick(false);
    InputDirection = {};
    joystickImage->GetRect()->anchoredPosition = {};
    isActive = false;
    onDragEnd.Raise();
}

}  // namespace lamp
