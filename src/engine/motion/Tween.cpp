/*
 * Builds the motions behind tweens and sequences and passes control on to them. A Tween makes a
 * motion of a single part and starts it at once; a Sequence makes its motion when first needed,
 * copies the parts of tweens into it and kills their own motions. A tween without a target has no
 * motion, and its methods then do nothing.
 */
#include "engine/motion/Tween.h"

#include <algorithm>

#include "engine/drawing/SpriteRenderer.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace lamp {
namespace {

// The colour or opacity of a component, when it has one.
bool FindColour(Component& component, Motion::Part& part) {
    if (auto* graphic = dynamic_cast<Graphic*>(&component)) part.colour = &graphic->colour;
    if (auto* drawn = dynamic_cast<WorldGraphic*>(&component)) part.colour = &drawn->colour;
    // Opacity is the alpha of that same colour, so tweens of both on one component write to the
    // same number.
    if (part.colour) part.opacity = &part.colour->a;
    if (auto* group = dynamic_cast<GroupOpacity*>(&component)) part.opacity = &group->opacity;
    if (!part.opacity) return false;
    // The pointers lead into the component, so its life replaces that of the object: the part
    // stops when the component goes, even if the object stays.
    part.life = LifeHolder(component.GetLife());
    return true;
}

std::shared_ptr<Motion> Begin(Motion::Part part, Property property, TweenValue to, float seconds) {
    part.property = property;
    part.to = to.numbers;
    part.length = std::max(seconds, 0.0f);
    auto motion = std::make_shared<Motion>();
    motion->Add(std::move(part));
    // This just enters it in the list. Values change in RunFrame, so setters chained to the
    // constructor still come in time.
    motion->Play();
    return motion;
}

Motion::Part PartOn(SceneObject& object) {
    return {.object = Ref<SceneObject>(&object), .life = LifeHolder(object.GetLife())};
}

}  // namespace

void Playable::Play() {
    if (motion) motion->Play();
}

void Playable::Pause() {
    if (motion) motion->Pause();
}

void Playable::Restart() {
    if (motion) motion->Restart();
}

void Playable::Complete() {
    if (motion) motion->Complete();
}

void Playable::Kill() {
    if (motion) motion->Kill();
}

bool Playable::IsPlaying() const {
    return motion && motion->IsPlaying();
}

float Playable::Length() const {
    // The delay counts once: 0.1 with a length of 0.25 and 3 loops makes 0.85.
    return motion ? motion->delay + motion->PartsLength() * static_cast<float>(std::max(1, motion->loops))
                  : 0;
}

Tween::Tween(const Ref<SceneObject>& target, Property property, TweenValue to, float seconds) {
    if (!target) return;
    Motion::Part part = PartOn(*target);
    if (property == Property::Colour || property == Property::Opacity) {
        for (const Ref<Component>& component : target->Components()) {
            if (FindColour(*component, part)) break;
        }
    }
    motion = Begin(std::move(part), property, to, seconds);
}

Tween::Tween(const Ref<Component>& target, Property property, TweenValue to, float seconds) {
    if (!target) return;
    Motion::Part part = PartOn(target->Object());
    // For a component without colour or opacity the part stays bound to the object and its life.
    FindColour(*target, part);
    motion = Begin(std::move(part), property, to, seconds);
}

Tween& Tween::SetDelay(float seconds) {
    if (motion) motion->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::SetEase(Ease ease) {
    // A tween's motion has exactly one part, put there by Begin.
    if (motion) motion->parts.front().ease = ease;
    return *this;
}

Tween& Tween::SetRealTime() {
    if (motion) motion->isRealTime = true;
    return *this;
}

Tween& Tween::SetLoops(int count) {
    if (motion) motion->loops = count;
    return *this;
}

Tween& Tween::OnComplete(Action<> action) {
    if (motion) motion->onComplete = std::move(action);
    return *this;
}

Motion& Sequence::Made() {
    if (!motion) motion = std::make_shared<Motion>();
    return *motion;
}

Sequence& Sequence::Append(const Tween& tween) {
    // Kept for Join: after appending 0.5 and then 0.3 seconds, a joined tween starts at 0.5 as
    // well, plus its own delay.
    lastAppended = Made().PartsLength();
    return Insert(lastAppended, tween);
}

Sequence& Sequence::Join(const Tween& tween) {
    return Insert(lastAppended, tween);
}

Sequence& Sequence::Insert(float time, const Tween& tween) {
    if (!tween.motion) return *this;
    // It has been playing since it was made and would otherwise move the property alongside the
    // sequence.
    tween.motion->Kill();
    Motion::Part part = tween.motion->parts.front();
    // Delay and loops move from the motion to the part: inserted at 1 with delay 0.2, length 0.5
    // and 2 loops, it runs from 1.2 to 2.2. An endless tween runs once here.
    part.start = time + tween.motion->delay;
    part.loops = std::max(1, tween.motion->loops);
    const float end = part.End();
    Made().Add(std::move(part));
    // Completion becomes a call at the part's end, where PassTo has already written the end value.
    if (tween.motion->onComplete) Made().Add({.call = tween.motion->onComplete, .start = end});
    return *this;
}

Sequence& Sequence::Call(Action<> action) {
    // A call has no length, so several in a row share one moment and run in the order added.
    Made().Add({.call = std::move(action), .start = Made().PartsLength()});
    return *this;
}

Sequence& Sequence::SetDelay(float seconds) {
    Made().delay = std::max(seconds, 0.0f);
    return *this;
}

Sequence& Sequence::SetLoops(int count) {
    Made().loops = count;
    return *this;
}

Sequence& Sequence::OnComplete(Action<> action) {
    Made().onComplete = std::move(action);
    return *this;
}

}  // namespace lamp
