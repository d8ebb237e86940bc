#pragma once
#include <array>
#include <memory>

#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "engine/motion/Ease.h"

namespace lamp {

class Motion;

// What a tween can change. One axis leaves the others alone. Colour and Opacity belong to an image, a text, a
// group or something drawn in the world: that component itself, or the first such one on the object.
enum class Property {
    Scale,
    ScaleX,
    ScaleY,
    Place,  // the anchored position of a rectangle
    PlaceX,
    PlaceY,
    LocalPosition,
    Position,
    X,
    Y,
    Size,  // of a rectangle
    Turn,  // about z
    Colour,
    Opacity,
};

struct TweenValue {
    TweenValue(float all) : numbers{all, all, all, all} {}
    TweenValue(Vector2 v) : numbers{v.x, v.y, 0, 0} {}
    TweenValue(Vector3 v) : numbers{v.x, v.y, v.z, 0} {}
    TweenValue(Colour c) : numbers{c.r, c.g, c.b, c.a} {}
    std::array<float, 4> numbers;
};

// What tweens and sequences have in common. Copies stand for the same motion. It is kept for as long as
// somebody holds it, and can be used again; one that nobody holds plays to its end.
class Playable {
 public:
    void Play();  // begins, goes on after a pause, or begins again after the end
    void Pause();
    void Restart();   // from the beginning, delays included
    void Complete();  // end values, calls still due and completion, now; nothing when it has ended
    void Kill();      // stays where it is, without completion
    bool IsPlaying() const;
    float Length() const;  // with delays and loops; an endless one counts once
    explicit operator bool() const { return motion != nullptr; }

 protected:
    friend class Sequence;
    std::shared_ptr<Motion> motion;
};

// Moves one property of one thing to a value, from whatever it is when the motion begins:
//
//     Tween(panel, Property::Scale, 1.2f, 0.25f).SetEase(Ease::OutBack).SetDelay(0.1f);
//
// It begins by itself unless it is put into a sequence. A hidden target goes on; with a destroyed one it
// ends.
class Tween : public Playable {
 public:
    Tween() = default;
    Tween(const Ref<SceneObject>& target, Property property, TweenValue to, float seconds);
    Tween(const Ref<Component>& target, Property property, TweenValue to, float seconds);

    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease);
    Tween& SetRealTime();        // not slowed, hurried or stopped by the time scale
    Tween& SetLoops(int count);  // each from the same start; -1: for ever
    Tween& OnComplete(Action<> action);
};

// Several tweens and calls on one line of time. It waits for Play.
class Sequence : public Playable {
 public:
    Sequence& Append(const Tween& tween);  // after all that is in it
    Sequence& Join(const Tween& tween);    // together with the last appended
    Sequence& Insert(float time, const Tween& tween);
    Sequence& Call(Action<> action);    // after all that is in it
    Sequence& SetDelay(float seconds);  // before each run; the last one set counts
    Sequence& SetLoops(int count);
    Sequence& OnComplete(Action<> action);  // replaces the one before, also while it runs

 private:
    Motion& Made();
    float lastAppended = 0;
};

}  // namespace lamp
