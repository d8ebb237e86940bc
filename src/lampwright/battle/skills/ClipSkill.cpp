/*
 * Plays the clips chosen by awakening level one after another and turns their hit events into
 * strikes, sounds and shakes. Begin splits the names, finds the place and starts the first clip;
 * each completed clip starts the next, and the last one releases the skill. LateFrame keeps
 * drawing order, facing and screen cover in step with caster and camera.
 */
#include "lampwright/battle/skills/ClipSkill.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "lampwright/battle/Ally.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

DESCRIBE(ClipSkill, CSkillBase, SA)
OPTIONAL_FIELDS(ClipSkill, UpperSA, ReachSA, clips, upperClips, sounds, hitSounds, soundClip, stands,
                isScaledByRange, isBehindCaster, facing, shakes, bigRange, screenScale)

static std::string At(const std::vector<std::string>& values, size_t at) {
    // Three values serve level 5 with the third. The check for an empty list also keeps size() - 1
    // from wrapping round.
    return values.empty() ? "" : values[std::min(at, values.size() - 1)];
}

void ClipSkill::Created() {
    for (const Ref<Figure>& figure : {SA, UpperSA})
        if (figure) figure->OnEvent.Add(this, &ClipSkill::HandleEvent);
    // Only the main figure's clips move the skill on, while hit events count from both figures.
    SA->OnComplete.Add(this, &ClipSkill::HandleComplete);
}

void ClipSkill::Begin() {
    const auto level = static_cast<size_t>(AwakenLevel());
    sequence = Split(At(clips, level), " ");
    upperSequence = Split(At(upperClips, level), " ");
    clip = 0;
    StandInPlace();
    BeginClip();
    LateFrame();
}

void ClipSkill::StandInPlace() {
    if (stands == SkillPlace::Follow) FollowCaster();
    if (stands == SkillPlace::Near) Object().SetPosition(Position() + Vector3(random.InsideCircle(2)));
    if (stands == SkillPlace::Target)
        if (const auto* ally = dynamic_cast<Ally*>(eventInstigator.Get()); ally && ally->TargetMonster)
            Object().SetPosition(ally->TargetMonster->Position());
    if (stands == SkillPlace::Screen) {
        // Too far from a real camera size to pass for unchanged, so the next CoverScreen measures
        // anew.
        coveredSize = -1;
        Object().SetParent(Ref<SceneObject>(&Camera::Main()->Object()));
    }
    const float range = SkillData()->Skill_Range, scale = isScaledByRange ? range : 1;
    SA->Object().SetLocalScale({scale, scale, 1});
    if (ReachSA) {
        ReachSA->Object().SetLocalScale({range, range, 1});
        ReachSA->Play("animation", true);
    }
    if (facing) SA->scaleX = eventInstigator->SA->scaleX * static_cast<float>(facing);
}

void ClipSkill::BeginClip() {
    // A negative soundClip turns into a huge number here and so plays nothing.
    if (clip == static_cast<size_t>(soundClip))
        CSoundManager::Instance()->PlaySkillEffectSound(At(sounds, static_cast<size_t>(AwakenLevel())));
    SA->Play(sequence[clip], false);
    if (!UpperSA) return;
    const bool isSeen = clip < upperSequence.size() && upperSequence[clip] != "-";
    UpperSA->Object().SetActive(isSeen);
    if (isSeen) UpperSA->Play(upperSequence[clip], false);
}

void ClipSkill::HandleComplete(const FigureEntry& entry) {
    // The end of a clip other than the current one must not move the sequence on.
    if (clip >= sequence.size() || entry.name != sequence[clip]) return;
    if (++clip == sequence.size()) return Release();
    BeginClip();
}

void ClipSkill::HandleEvent(const FigureEntry&, const std::string& name) {
    SkillDamageType kind;
    if (!ReadHit(name, kind)) return;
    Hit(kind);
    // Kinds are counted from 1 and the lists from 0, so a big hit, kind 3, takes the third sound
    // and the third intensity.
    const auto number = static_cast<size_t>(kind) - 1;
    if (!hitSounds.empty()) CSoundManager::Instance()->PlaySkillEffectSound(At(hitSounds, number));
    constexpr float intensities[] = {0.6f, 0.3f, 1};
    if (shakes) ShakeCamera(intensities[number], kind == SkillDamageType::DotDamage ? 1 : 2);
}

CSkillBase::Targets ClipSkill::ReachedBy(SkillDamageType kind) const {
    // The big reach is measured from the caster, not from the skill's own place, which may be
    // elsewhere.
    if (kind == SkillDamageType::BigDamage && bigRange > 0)
        return FindTargets(eventInstigator->Position(), bigRange);
    return FindTargets();
}

void ClipSkill::LateFrame() {
    if (stands == SkillPlace::Screen) CoverScreen();
    if (!eventInstigator) return;
    if (isBehindCaster) SA->order = eventInstigator->SA->order - 1;
    if (facing && stands == SkillPlace::Follow)
        SA->scaleX = eventInstigator->SA->scaleX * static_cast<float>(facing);
}

// Made for a view of six units up and down, 16 to 9. A small zoom does not change it.
void ClipSkill::CoverScreen() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || std::abs(camera->size - coveredSize) < 1) return;
    coveredSize = camera->size;
    // This is 1 at 16 to 9. At 4 to 3 it is 0.75, whose inverse 1.33 is the larger, so a camera
    // size of 9 gives 1.5 * 1.33, or 2, times screenScale.
    const float shape = static_cast<float>(screen.Width()) / static_cast<float>(screen.Height()) * 9 / 16;
    const float scale = coveredSize / 6 * screenScale * std::max(shape, 1 / shape);
    Object().SetLocalPosition({0, 0, -camera->Object().Position().z});
    Object().SetLocalScale({scale, scale, 1});
}

}  // namespace lamp
