/*
 * Turns input reports into presses, drags, releases and clicks for the listeners under the finger,
 * and passes typed text to the entry that has the keyboard. A press fixes what was hit and who
 * listens; moves go to those listeners until a scroll view takes the finger over; the release ends
 * the scroll or gives the click. One touch is followed at a time, and isHeld, hit, pressed and
 * scroll describe it together, so they are set and cleared as one.
 */
#include "engine/ui/Touches.h"

#include "engine/MainLoop.h"
#include "engine/base/Clock.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/CanvasView.h"
#include "engine/ui/Controls.h"

namespace lamp {

Touches touches;

// How far a finger wanders while it only taps, for a screen of 1080 lines.
static float TapWander() {
    // On 1080 lines this is 14, on 2160 it is 28, so a tap may wander equally far on a dense
    // screen.
    return 14 * static_cast<float>(screen.Height()) / 1080;
}

// To the next entry on the same canvas.
static void PassKeyboard(TextEntry& from) {
    // The remainder leads from the last entry back to the first: of three, index 2 goes on to 0. A
    // lone entry takes the keyboard again. The entry must stand below a canvas.
    const auto entries = from.GetAbove<Canvas>()->Object().AllBelow<TextEntry>();
    for (size_t i = 0; i < entries.size(); ++i)
        if (entries[i] == &from) return entries[(i + 1) % entries.size()]->TakeKeyboard();
}

void Touches::Take(const Input::Report& report) {
    using Kind = Input::Report::Kind;
    const Ref<TextEntry> entry = TextEntry::WithKeyboard();
    switch (report.kind) {
        case Kind::Press:
            return Press(report.place);
        case Kind::Move:
            return Move(report.place);
        case Kind::Release:
            return Release();
        case Kind::Cancel:
            // The listeners hear that the finger is up, but as pressed is emptied before Release,
            // no click follows. Release still ends a scroll.
            DropHidden();
            Tell(&PointerListener::PointerUp);
            pressed.clear();
            return Release();
        case Kind::Wheel:
            return Wheel(report.amount);
        case Kind::Text:
            if (entry) entry->Type(report.text);
            return;
        case Kind::Compose:
            if (entry) entry->Compose(report.text);
            return;
        case Kind::Erase:
            if (entry) entry->Erase(ToInt(report.amount));
            return;
        case Kind::Step:
            if (entry) entry->MoveCursor(ToInt(report.amount));
            return;
        case Kind::Enter:
            // The keyboard goes first, so that a handler of OnEnter can give it to an entry
            // without losing it again. The second test covers an entry that is gone by then.
            if (entry) entry->LoseKeyboard();
            if (entry) entry->OnEnter.Raise();
            return;
        case Kind::Tab:
            if (entry) PassKeyboard(*entry);
            return;
        case Kind::Back:
            return;
    }
}

Ref<SceneObject> Touches::HitAt(Vector2 at) const {
    CanvasView view;
    view.AddScreen();
    const auto& items = view.Items();
    // Walked from the back, where the frontmost items are. One that refuses the touch lets it
    // through to what lies behind.
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        // A negative clip means that nothing cuts the item off. Clips are tested with the screen
        // place, the rectangle below with the local one.
        if (item->clip >= 0 && !view.Clips()[item->clip].Contains(at)) continue;
        const Vector2 local = item->toScreen.Inverse() * at;
        SceneObject& object = item->graphic->Object();
        if (object.GetRect()->Local().Contains(local) && item->takesTouches &&
            item->graphic->TakesTouchAt(local))
            return Ref<SceneObject>(&object);
    }
    return {};
}

static std::vector<Ref<Component>> ListenersOn(const SceneObject& object) {
    std::vector<Ref<Component>> found;
    object.ForEachComponent([&](Component& component) {
        if (component.IsRunning() && dynamic_cast<PointerListener*>(&component))
            found.emplace_back(&component);
    });
    return found;
}

// The second half of a double click: nobody answers so fast to what the first one has opened or uncovered.
bool Touches::IsLeftOver(Vector2 at, const Ref<SceneObject>& under) const {
    constexpr double doubleClick = 0.2;  // from letting go to the next press
    // That came since the frame before, which lasted long if the first one had much to open.
    const double between = clock.RealTime() - clock.RealFrameTime() - releaseTime;
    // Released at 10.0 and pressed at 10.55 after a frame of 0.5, between is 0.05 and the press is
    // dropped. One inside the released object still counts, so a button can be tapped fast.
    return released && between < doubleClick && (at - pressPlace).Length() < TapWander() &&
           !(under && under->IsBelow(*released));
}

void Touches::Press(Vector2 at) {
    // A press while another is held ends that one first. HitAt comes after it and so sees what the
    // release has changed.
    if (isHeld) Release();
    const Ref<SceneObject> under = HitAt(at);
    if (IsLeftOver(at, under)) return;
    isHeld = true;
    pressPlace = place = at;
    hit = under;
    // Touching anything outside the entry takes the keyboard from it, and so does touching
    // nothing.
    if (const Ref<TextEntry> entry = TextEntry::WithKeyboard();
        entry && (!hit || !hit->IsBelow(entry->Object())))
        entry->LoseKeyboard();
    // The loop goes on after the first Halt that answers true, so that all lists around the finger
    // are halted. pressed then stays empty and no click can come, while hit still lets Move begin
    // a scroll.
    bool isCaught = false;
    for (Ref<SceneObject> above = hit; above; above = above->Parent())
        if (const Ref<ScrollView> view = above->Get<ScrollView>(); view && view->Halt()) isCaught = true;
    if (isCaught) return;  // where the finger goes then says which list follows it
    for (Ref<SceneObject> above = hit; above && pressed.empty(); above = above->Parent())
        pressed = ListenersOn(*above);
    Tell(&PointerListener::PointerDown);
}

void Touches::Tell(Listener callback) {
    const PointerEvent event{place};
    // Goes through a copy, because a callback may change pressed. Each listener is tested just
    // before its turn, as the one before may have removed or disabled it.
    for (const Ref<Component>& each : std::vector(pressed)) {
        if (!each || !each->IsRunning()) continue;
        // Caught for each listener on its own, so that the others still hear of the event.
        try {
            (dynamic_cast<PointerListener&>(*each).*callback)(event);
        } catch (const std::exception& error) {
            LogCallbackError(each.Get(), error.what());
        }
    }
}

void Touches::DropHidden() {
    std::erase_if(pressed, [](const Ref<Component>& each) { return !each || !each->IsRunning(); });
}

void Touches::Move(Vector2 to) {
    // Without a finger down the place is still kept, since Wheel looks there.
    if (!isHeld || to == place) {
        place = to;
        return;
    }
    DropHidden();
    place = to;
    if (scroll) return scroll->Drag(to);
    // Measured from the press and not from the last place, so a slow finger gets there too. If no
    // list can go that way, the listeners are told of the drag.
    if ((to - pressPlace).Length() > TapWander() && BeginScroll(to - pressPlace)) return;
    Tell(&PointerListener::PointerDrag);
}

// The nearest one around the finger that can go that way.
bool Touches::BeginScroll(Vector2 by) {
    for (const Ref<Component>& each : pressed)
        if (each && dynamic_cast<PointerListener&>(*each).KeepsDrag()) return false;
    // An exact diagonal counts as upright. A sideways pull inside an upright list passes it by and
    // reaches a sideways one around it.
    const bool isSideways = std::abs(by.x) > std::abs(by.y);
    for (Ref<SceneObject> above = hit; above; above = above->Parent()) {
        const Ref<ScrollView> view = above->Get<ScrollView>();
        if (!view || !view->IsRunning() || !(isSideways ? view->horizontal : view->vertical)) continue;
        // Those pressed are let go before the list takes over, so Release finds nobody to click.
        Tell(&PointerListener::PointerUp);
        pressed.clear();
        scroll = view;
        scroll->BeginDrag(place);
        return true;
    }
    return false;
}

void Touches::Release() {
    if (!std::exchange(isHeld, false)) return;
    if (scroll) scroll->EndDrag();
    scroll = nullptr;
    DropHidden();
    Tell(&PointerListener::PointerUp);
    // Repeated, because PointerUp may have hidden a listener, which then must not get the click.
    DropHidden();
    if (!pressed.empty()) {
        released = Ref<SceneObject>(&pressed[0]->Object());
        releaseTime = clock.RealTime();
        // Looked up after PointerUp. The click comes only if the finger is still over the pressed
        // object or something in it.
        const Ref<SceneObject> below = HitAt(place);
        if (below && below->IsBelow(*released)) Tell(&PointerListener::PointerClick);
    }
    pressed.clear();
    hit = nullptr;
}

// Than its viewport shows.
static bool HasMore(const ScrollView& view) {
    // Taken into the parent's space, so that the content's own scale counts. Half a unit is
    // forgiven: 600.3 in a viewport of 600 is nothing more to show.
    const Bounds own = view.content->Object().ToParent() * view.content->Local();
    const Vector2 longer = own.Size() - view.viewport->Size();
    return (view.vertical ? longer.y : longer.x) > 0.5f;
}

// The nearest list around the pointer that has more to show; one that goes sideways only where no other is.
void Touches::Wheel(float notches) {
    Ref<ScrollView> turned;
    // The comparison of the two flags is true only for an upright list against a sideways one, so
    // the nearest upright list stays once found.
    for (Ref<SceneObject> above = HitAt(place); above; above = above->Parent())
        if (const Ref<ScrollView> view = above->Get<ScrollView>();
            view && view->IsRunning() && HasMore(*view) && (!turned || view->vertical > turned->vertical))
            turned = view;
    if (turned) turned->Wheel(notches);
}

}  // namespace lamp
