/*
 * Queues what the player does as reports and hands them on together when a frame begins. The
 * reporting calls only append to the list, so the state the game polls stays the same throughout a
 * frame. BeginFrame derives that state from the reports and passes them to touches in the order
 * they came.
 */
#include "engine/Input.h"

#include "engine/base/Log.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Touches.h"

namespace lamp {

Input input;

void Input::Press(Vector2 place) {
    reports.push_back({Report::Kind::Press, place, 0, {}});
}
void Input::Move(Vector2 place) {
    reports.push_back({Report::Kind::Move, place, 0, {}});
}
void Input::Release() {
    reports.push_back({Report::Kind::Release, {}, 0, {}});
}
void Input::Cancel() {
    reports.push_back({Report::Kind::Cancel, {}, 0, {}});
}
void Input::Wheel(float notches) {
    reports.push_back({Report::Kind::Wheel, {}, notches, {}});
}
void Input::Back() {
    reports.push_back({Report::Kind::Back, {}, 0, {}});
}
void Input::Type(std::string text) {
    reports.push_back({Report::Kind::Text, {}, 0, std::move(text)});
}
void Input::Compose(std::string unfinished) {
    reports.push_back({Report::Kind::Compose, {}, 0, std::move(unfinished)});
}
void Input::Enter() {
    reports.push_back({Report::Kind::Enter, {}, 0, {}});
}
void Input::Tab() {
    reports.push_back({Report::Kind::Tab, {}, 0, {}});
}
void Input::Erase(int behind) {
    reports.push_back({Report::Kind::Erase, {}, static_cast<float>(behind), {}});
}
void Input::MoveCursor(int by) {
    reports.push_back({Report::Kind::Step, {}, static_cast<float>(by), {}});
}

// Both reports reach touches in the same BeginFrame, the press first.
void Input::Tap(Vector2 place) {
    Press(place);
    Release();
}

void Input::Tap(const Ref<SceneObject>& object) {
    if (!object || !object->IsShown() || !object->GetRect())
        log.Error("there is nothing to tap on" + (object ? ": " + object->Path() : ""));
    else
        Tap(object->GetRect()->InWorld().Centre());
}

// Both flags last one frame. Of several moves the last gives the position; a release carries no
// place, so the position stays.
void Input::BeginFrame() {
    pointerDown = backDown = false;
    // The list is emptied before the walk, so a report made while touches works waits for the next
    // frame.
    for (const Report& report : std::exchange(reports, {})) {
        if (report.kind == Report::Kind::Press || report.kind == Report::Kind::Move)
            pointerPosition = report.place;
        if (report.kind == Report::Kind::Press) pointerDown = true;
        if (report.kind == Report::Kind::Back) backDown = true;
        touches.Take(report);
    }
}

}  // namespace lamp
