#pragma once
#include "lampwright/battle/skills/CSkillBase.h"

namespace lamp {

enum class SkillPlace {
    Cast,    // where its caster stood
    Follow,  // with its caster
    Screen,  // over the whole view, whatever the camera does
    Near,    // somewhere around its caster
    Target   // where the caster's opponent stood
};

template <>
struct FieldText<SkillPlace> {
    static bool Parse(std::string_view text, SkillPlace& value) {
        return ParseName(text, {"cast", "follow", "screen", "near", "target"}, value);
    }
};

// A skill whose own figures strike: clip after clip, each hit event reaches whoever stands near. Everything
// that sets one apart from another is said in its template; lists hold a value for each awakening level, and
// the last one stands for all further levels.
class ClipSkill : public CSkillBase {
 public:
    Ref<Figure> SA, UpperSA;              // the second one plays along
    Ref<Figure> ReachSA;                  // shows how far it strikes
    std::vector<std::string> clips;       // the names of a level one after another, with blanks between them
    std::vector<std::string> upperClips;  // the same; "-" for a clip in which it is not seen
    std::vector<std::string> sounds;      // by awakening level
    std::vector<std::string> hitSounds;   // by kind of hit
    int soundClip = 0;                    // with which of the clips the sound is heard
    SkillPlace stands = SkillPlace::Cast;
    bool isScaledByRange = false;
    bool isBehindCaster = false;
    int facing = 0;         // 1: as the caster; -1: towards him
    bool shakes = false;    // the camera, with each hit
    float bigRange = 0;     // of its big hit; 0: as the others
    float screenScale = 1;  // of what covers the view

    void Created() override;
    void LateFrame() override;

 protected:
    void Begin() override;
    virtual void BeginClip();
    virtual Targets ReachedBy(SkillDamageType kind) const;
    virtual void Hit(SkillDamageType kind) { Strike(ReachedBy(kind), kind); }
    virtual void HandleEvent(const FigureEntry& entry, const std::string& name);
    size_t ClipNumber() const { return clip; }

 private:
    void HandleComplete(const FigureEntry& entry);
    void StandInPlace();
    void CoverScreen();
    std::vector<std::string> sequence, upperSequence;
    size_t clip = 0;
    float coveredSize = -1;
};

}  // namespace lamp
