#pragma once
#include <memory>
#include <vector>

#include "engine/motion/Tween.h"

namespace lamp {

// The state behind a tween or a sequence: parts on a line of time. Its memory is that of its parts; running
// it again takes none.
class Motion : public std::enable_shared_from_this<Motion> {
 public:
    // A property on its way to a value or, without a target, a call.
    struct Part {
        Ref<SceneObject> object;
        LifeHolder life;           // of the object or component that is changed
        Colour* colour = nullptr;  // in that component
        float* opacity = nullptr;
        Property property = Property::Scale;
        std::array<float, 4> from{}, to{};
        Ease ease = Ease::Unset;
        Action<> call;

        float start = 0, length = 0;
        int loops = 1;
        bool hasBegun = false;  // in this loop of the motion
        bool hasEnded = false;
        bool knowsStart = false;  // further loops begin from the same value

        bool IsCall() const { return !life.IsSet(); }
        float End() const { return start + length * static_cast<float>(loops); }
        void MoveTo(float time);

     private:
        std::array<float, 4> Read() const;
        void Write(const std::array<float, 4>& value) const;
    };

    void Add(Part part);  // kept in the order of their starts
    float PartsLength() const;

    void Play();
    void Pause();
    void Restart();
    void Complete();
    void Kill();
    void Advance(float seconds);
    bool IsPlaying() const { return isPlaying; }

    std::vector<Part> parts;
    float delay = 0;
    int loops = 1;
    bool isRealTime = false;
    Action<> onComplete;

 private:
    friend class Motions;
    void Rewind(bool forgetStarts);
    bool PassTo(float moment);
    void MoveParts(float to);
    bool IsAnyTargetLeft() const;
    void End();

    float time = 0;  // since the beginning of the delay, or as if the running loop were the first
    int loopsDone = 0;
    int changes = 0;  // tells a call that has restarted, stopped or ended the motion from one that has not
    bool isPlaying = false;
    bool hasEnded = false;
    int slot = -1;  // among those that play
};

// All motions that play, in the order in which they were started: of two on one property the later one wins.
class Motions {
 public:
    void RunFrame();  // after the figures, before the late frame

 private:
    friend class Motion;
    void Join(Motion& motion);
    std::vector<std::shared_ptr<Motion>> playing;
};

extern Motions motions;

}  // namespace lamp
