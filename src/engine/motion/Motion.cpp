/*
 * Runs motions frame by frame. Motions::RunFrame gives the frame's time to Motion::Advance, which
 * splits it where loops end. PassTo then makes the calls that are due, with the other parts first
 * moved to the moment of the call, and Part::MoveTo reads, eases and writes the property. Play and
 * Restart enter a motion in the shared list; pausing, killing or ending it just clears isPlaying,
 * and RunFrame drops it from the list after the moves. Since a call may restart or stop its own
 * motion, PassTo compares the counter of changes around it and gives up the rest of the frame.
 */
#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/ui/Rect.h"

namespace lamp {

Motions motions;

namespace {

using Value = std::array<float, 4>;

// Values fill their slots from the first one on and leave the rest 0. Properties of a single
// number use slot 0, in reading and writing alike.
Value ToValue(Vector2 v) {
    return {v.x, v.y, 0, 0};
}
Value ToValue(Vector3 v) {
    return {v.x, v.y, v.z, 0};
}
Vector3 ToPlace(const Value& v) {
    return {v[0], v[1], v[2]};
}
Vector3 WithX(Vector3 place, float x) {
    return {x, place.y, place.z};
}
Vector3 WithY(Vector3 place, float y) {
    return {place.x, y, place.z};
}

Value ReadRect(const Rect& rect, Property property) {
    switch (property) {
        case Property::Place:
            return ToValue(rect.anchoredPosition);
        case Property::PlaceX:
            return {rect.anchoredPosition.x};
        case Property::PlaceY:
            return {rect.anchoredPosition.y};
        case Property::Size:
            return ToValue(rect.Size());
        default:
            return {};
    }
}

void WriteRect(Rect& rect, Property property, const Value& value) {
    switch (property) {
        case Property::Place:
            rect.anchoredPosition = {value[0], value[1]};
            break;
        case Property::PlaceX:
            rect.anchoredPosition.x = value[0];
            break;
        case Property::PlaceY:
            rect.anchoredPosition.y = value[0];
            break;
        case Property::Size:
            rect.SetSize({value[0], value[1]});
            break;
        default:
            break;
    }
}

}  // namespace

Value Motion::Part::Read() const {
    switch (property) {
        case Property::Scale:
            return ToValue(object->LocalScale());
        case Property::ScaleX:
            return {object->LocalScale().x};
        case Property::ScaleY:
            return {object->LocalScale().y};
        case Property::LocalPosition:
            return ToValue(object->LocalPosition());
        case Property::Position:
            return ToValue(object->Position());
        case Property::X:
            return {object->Position().x};
        case Property::Y:
            return {object->Position().y};
        case Property::Turn:
            return {object->Rotation().z};
        case Property::Colour:
            return colour ? Value{colour->r, colour->g, colour->b, colour->a} : Value{};
        case Property::Opacity:
            return {opacity ? *opacity : 0};
        default:
            return object->GetRect() ? ReadRect(*object->GetRect(), property) : Value{};
    }
}

// Single axes take the others from the object at the moment of writing, so parts for X and Y can
// move one object together. Where the colour, opacity or rectangle is missing, nothing is written.
void Motion::Part::Write(const Value& value) const {
    switch (property) {
        case Property::Scale:
            object->SetLocalScale(ToPlace(value));
            break;
        case Property::ScaleX:
            object->SetLocalScale(WithX(object->LocalScale(), value[0]));
            break;
        case Property::ScaleY:
            object->SetLocalScale(WithY(object->LocalScale(), value[0]));
            break;
        case Property::LocalPosition:
            object->SetLocalPosition(ToPlace(value));
            break;
        case Property::Position:
            object->SetPosition(ToPlace(value));
            break;
        case Property::X:
            object->SetPosition(WithX(object->Position(), value[0]));
            break;
        case Property::Y:
            object->SetPosition(WithY(object->Position(), value[0]));
            break;
        case Property::Turn:
            object->SetRotation({object->Rotation().x, object->Rotation().y, value[0]});
            break;
        case Property::Colour:
            if (colour) *colour = {value[0], value[1], value[2], value[3]};
            break;
        case Property::Opacity:
            if (opacity) *opacity = value[0];
            break;
        default:
            if (object->GetRect()) WriteRect(*object->GetRect(), property, value);
    }
}

// The time counts from the end of the motion's delay. A part that has ended writes no more in this
// loop, which leaves the property free for later parts.
void Motion::Part::MoveTo(float time) {
    if (hasEnded || time < start || !life.IsAlive()) return;
    // The start is read when the part is first reached, not when it is added, so a part that
    // follows another on the same property sets out from where that one left it.
    if (!hasBegun && !knowsStart) from = Read();
    hasBegun = knowsStart = true;
    hasEnded = time >= End();
    float done = 1;
    if (!hasEnded) {
        // With start 1, length 0.5 and 3 loops, time 1.8 gives loop 1.6, that is 0.6 of the second
        // run. A length of 0 does not get here, as such a part ends when it starts.
        const float loop = (time - start) / length;
        done = Eased(ease, loop - std::floor(loop));
    }
    // The end is written as given, without rounding from the blend below.
    Value value = to;
    if (done != 1) {
        for (size_t i = 0; i < value.size(); ++i) value[i] = from[i] + (to[i] - from[i]) * done;
    }
    Write(value);
}

void Motion::Add(Part part) {
    // Behind those with the same start, so that equal ones keep the order in which they were
    // added. PassTo relies on the sorting to stop at the first part not yet due.
    const auto place = std::ranges::upper_bound(parts, part.start, {}, &Part::start);
    parts.insert(place, std::move(part));
}

float Motion::PartsLength() const {
    float length = 0;
    for (const Part& part : parts) length = std::max(length, part.End());
    return length;
}

void Motion::Play() {
    if (hasEnded) return Restart();
    // Joining again would move a running motion to the end of the list and change which one wins.
    if (isPlaying) return;
    isPlaying = true;
    motions.Join(*this);
}

void Motion::Pause() {
    isPlaying = false;
    ++changes;
}

void Motion::Restart() {
    // Forgets the starts too: the parts set out from wherever their target stands now.
    Rewind(true);
    time = 0;
    loopsDone = 0;
    hasEnded = false;
    isPlaying = true;
    ++changes;
    motions.Join(*this);
}

void Motion::Complete() {
    if (hasEnded) return;
    const std::shared_ptr<Motion> kept = shared_from_this();  // its completion may drop the last holder
    // Goes to the end of the running loop and skips the loops after it. If a call on the way
    // changes the motion, that change stands and completion is left out.
    if (PassTo(delay + PartsLength())) End();
}

void Motion::Kill() {
    isPlaying = false;
    // Counts as ended, so a later Play begins anew instead of going on.
    hasEnded = true;
    ++changes;
}

void Motion::Advance(float seconds) {
    if (!IsAnyTargetLeft()) return Kill();
    const float length = PartsLength();
    float moment = time + seconds;
    while (true) {
        if (!PassTo(std::min(moment, delay + length))) return;
        if (moment < delay + length) return;
        ++loopsDone;
        if (loops >= 0 && loopsDone >= loops) return End();
        // Without length the surplus would not shrink, and an endless motion would stay in this
        // loop for ever. It counts one loop a frame instead.
        if (length <= 0) return;
        // Carries the surplus into the next loop without repeating the delay: with delay 0.5,
        // length 1 and time 1.4, a frame of 0.25 gives 1.65; the loop ends at 1.5 and the next one
        // stands at 0.65, which is 0.15 after the delay.
        moment -= length;
        Rewind(false);
    }
}

void Motion::Rewind(bool forgetStarts) {
    for (Part& part : parts) {
        part.hasBegun = part.hasEnded = false;
        if (forgetStarts) part.knowsStart = false;
    }
}

// Every call finds the parts where they stand at its moment, however long the frame is.
bool Motion::PassTo(float moment) {
    for (size_t i = 0; i < parts.size() && delay + parts[i].start <= moment; ++i) {
        if (!parts[i].IsCall() || parts[i].hasEnded) continue;
        // Marked before it runs: a call that completes its motion is not made twice, and one that
        // restarts it has the mark cleared by Rewind.
        parts[i].hasEnded = true;
        // A call that pauses the motion leaves it at this moment, from which Play goes on.
        time = delay + parts[i].start;
        MoveParts(parts[i].start);
        const int before = changes;
        parts[i].call();
        // The time may have been set anew by the call, so it must not be overwritten below.
        if (changes != before) return false;
    }
    time = moment;
    MoveParts(moment - delay);
    return true;
}

void Motion::MoveParts(float to) {
    for (Part& part : parts) {
        if (!part.IsCall()) part.MoveTo(to);
    }
}

// Calls alone have owners who look after themselves.
bool Motion::IsAnyTargetLeft() const {
    bool hasTargets = false;
    for (const Part& part : parts) {
        if (part.IsCall()) continue;
        if (part.life.IsAlive()) return true;
        hasTargets = true;
    }
    return !hasTargets;
}

void Motion::End() {
    isPlaying = false;
    hasEnded = true;
    ++changes;
    // Comes last, when the motion already counts as ended, so that the action can start it again.
    onComplete();
}

void Motions::Join(Motion& motion) {
    // The old place is emptied, not erased, because RunFrame may be walking the list and other
    // motions know their slots.
    if (motion.slot >= 0) playing[motion.slot] = nullptr;
    motion.slot = static_cast<int>(playing.size());
    playing.push_back(motion.shared_from_this());
}

// Those that begin meanwhile move from the next frame on.
void Motions::RunFrame() {
    const size_t count = playing.size();
    for (size_t i = 0; i < count; ++i) {
        // A copy, since a call may start motions and make the list move its memory, or empty this
        // very place.
        const std::shared_ptr<Motion> motion = playing[i];
        if (motion && motion->isPlaying)
            motion->Advance(motion->isRealTime ? clock.RealFrameTime() : clock.FrameTime());
    }
    size_t kept = 0;
    for (std::shared_ptr<Motion>& motion : playing) {
        if (!motion) continue;
        // Closes the gaps but keeps the order, which decides who wins. Slot -1 tells Join that
        // there is no old place to empty.
        motion->slot = motion->isPlaying ? static_cast<int>(kept) : -1;
        if (motion->isPlaying) playing[kept++] = std::move(motion);
    }
    playing.resize(kept);
}

}  // namespace lamp
