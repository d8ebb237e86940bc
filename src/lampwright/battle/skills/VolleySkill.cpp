/*
 * Sends out a series of blades and waits until they are done. Once the opening sign is over, or at
 * once without one, VolleySkill::Frame throws a blade per interval, and each blade finds its place
 * through its own Aim. The "damage" event of a blade's figure leads to Hit, which strikes through
 * the skill that threw it. A blade ends by switching its object off, and that one flag both frees
 * it for another throw and tells Frame when the volley is over.
 */
#include "lampwright/battle/skills/VolleySkill.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/ChildTriggerEvent.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

DESCRIBE(SkillBlade, Component, SA)
OPTIONAL_FIELDS(SkillBlade, sound, hitSound)
DESCRIBE(VolleySkill, CSkillBase, blade)
OPTIONAL_FIELDS(VolleySkill, SA, interval)
DESCRIBE(SeekingBlade, SkillBlade)
DESCRIBE(WaveBlade, SkillBlade, touch)
DESCRIBE(RainBlade, SkillBlade)
DESCRIBE(FallingBlade, SkillBlade)

// Volley

void VolleySkill::Created() {
    if (SA) SA->OnComplete.Add(this, &VolleySkill::HandleSign);
}

void VolleySkill::Begin() {
    // The blades are kept from cast to cast, so any still flying from an earlier one must be
    // switched off, or they would go on and hold up the end of this one.
    for (const Ref<SkillBlade>& each : blades) each->Object().SetActive(false);
    thrown = 0;
    waited = 0;
    isThrowing = !SA;
    if (SA) SA->Play("start", false);
}

void VolleySkill::Frame() {
    if (!isThrowing) return;
    waited += clock.FrameTime() * clock.TimeScale();
    if (thrown < SkillData()->Skill_Hits) {
        // The first blade waits for an interval too: 3 hits at 0.05 s come at about 0.05, 0.10 and
        // 0.15. At most one is thrown per frame, so longer frames stretch the volley.
        if (waited >= interval) Throw();
        return;
    }
    const auto isFlying = [](const Ref<SkillBlade>& each) { return each->Object().IsActive(); };
    if (std::ranges::none_of(blades, isFlying)) Release();
}

void VolleySkill::Throw() {
    waited = 0;
    const Ref<SkillBlade> next = FreeBlade();
    next->Object().SetActive(true);
    // The number goes up even if there is nothing to aim at. A volley of 5 with no foe in reach
    // therefore makes 5 vain attempts and then ends, instead of waiting for prey.
    if (!next->Attack(*this, thrown++)) next->Object().SetActive(false);
}

// Copies the template only when all blades are in the air, so the list grows no longer than the
// most that ever flew together.
Ref<SkillBlade> VolleySkill::FreeBlade() {
    const auto isFree = [](const Ref<SkillBlade>& each) { return !each->Object().IsActive(); };
    const auto free = std::ranges::find_if(blades, isFree);
    if (free != blades.end()) return *free;
    blades.push_back(SceneObject::Copy(blade, Ref<SceneObject>(&Object())));
    blades.back()->SA->visible = blade->SA->visible;
    return blades.back();
}

// Blades

void SkillBlade::Created() {
    SA->OnEvent.Add(this, &SkillBlade::HandleEvent);
    // HandleComplete is virtual, so a blade with its own version gets the call here as well; the
    // others end with their first completed clip.
    SA->OnComplete.Add(this, &SkillBlade::HandleComplete);
}

bool SkillBlade::Attack(VolleySkill& from, int number) {
    // Must be set before Aim, which reads range and caster from it.
    skill = &from;
    if (!Aim(number)) return false;
    CSoundManager::Instance()->PlaySkillEffectSound(sound);
    return true;
}

void SkillBlade::HandleEvent(const FigureEntry&, const std::string& name) {
    if (name != "damage") return;
    Hit();
    CSoundManager::Instance()->PlaySkillEffectSound(hitSound);
}

void SkillBlade::StrikeFrom(const Ref<MonsterBase>& target) {
    skill->Strike(target, SkillDamageType::Damage);
}

static Vector3 Scattered(Vector3 middle, float radius) {
    return middle + Vector3(random.InsideCircle(radius));
}

// The first blades take a foe each; those that are left over choose any.
Ref<MonsterBase> SeekingBlade::FindPrey() const {
    const auto prey = skill->FindTargets(skill->Caster().Position(), skill->SkillData()->Skill_Range);
    if (prey.empty()) return {};
    const int count = static_cast<int>(prey.size());
    // With 3 foes, blades 0, 1 and 2 take one each, and blade 3 draws an index from 0 to 2.
    return prey[static_cast<size_t>(number < count ? number : random.Integer(0, count))];
}

bool SeekingBlade::Aim(int launch) {
    // Stored before the search, because FindPrey picks by it, now and again if the prey dies on
    // the way.
    number = launch;
    target = FindPrey();
    if (!target) return false;
    start = Scattered(skill->Caster().Position(), 1);
    offset = Vector3(random.InsideCircle(0.5f));
    flown = 0;
    Object().SetPosition(start);
    SA->Play("start", false);
    return true;
}

void SeekingBlade::LateFrame() {
    const EntryRef playing = SA->Current();
    // Until the "start" clip is completed the blade hovers where Aim put it.
    if (!playing || (playing->name == "start" && !playing->isCompleted)) return;
    if (!target || !target->IsAlive()) target = FindPrey();
    if (!target) return End();
    constexpr float flight = 1;
    flown = std::min(flown + clock.FrameTime() * clock.TimeScale() / flight, 1.f);
    // The square makes it start slowly: after half the time it has gone a quarter of the way. The
    // goal is read anew each frame, so it follows a foe that moves.
    Object().SetPosition(start + (target->Position() + offset - start) * (flown * flown));
    if (flown >= 1 && playing->name == "start") SA->Play("end", false);
}

void SeekingBlade::HandleComplete(const FigureEntry& entry) {
    // The end of "start" has to be ignored, since the flight only begins then.
    if (entry.name == "end") End();
}

void WaveBlade::Created() {
    SkillBlade::Created();
    touch->OnEnter.Add(this, &WaveBlade::HandleTriggerEvent2D);
    touch->OnExit.Add(this, &WaveBlade::HandleTriggerExit2D);
}

bool WaveBlade::Aim(int) {
    touched.clear();
    const float range = skill->SkillData()->Skill_Range;
    touch->size = {range, 2};
    // The box begins at the caster and reaches ahead: range 6 gives a width of 6 around a middle
    // at 3, and the picture is drawn at scale 2. The caster's scaleX below turns both to the side
    // he faces.
    touch->offset = {range / 2, 0};
    constexpr float pictured = 3;  // its reach at scale 1
    SA->Object().SetLocalScale({range / pictured, range / pictured, 1});
    const CCharacterBase& caster = skill->Caster();
    Object().SetPosition(caster.Position());
    Object().SetLocalScale({caster.SA->scaleX, 1, 1});
    const int look = random.Integer(1, 4);
    SA->Play(look == 1 ? "animation" : "animation" + ToText(look), false);
    return true;
}

void WaveBlade::HandleTriggerEvent2D(Ref<MonsterBase> monster) {
    // A foe who enters when the list is full is not noted, and does not move up when another
    // leaves.
    if (static_cast<int>(touched.size()) < skill->SkillData()->Max_Hits) touched.push_back(monster);
}

void WaveBlade::Hit() {
    skill->Strike(CSkillBase::Targets(touched), SkillDamageType::Damage);
}

// Needs no foe to aim at, so it never fails; who is struck is decided in Hit, by who stands within
// 3 of it at that moment.
bool RainBlade::Aim(int) {
    Object().SetPosition(Scattered(skill->Caster().Position(), skill->SkillData()->Skill_Range));
    SA->Play("animation", false);
    return true;
}

void RainBlade::Hit() {
    constexpr float splash = 3;
    skill->Strike(skill->FindTargets(Object().Position(), splash), SkillDamageType::Damage);
    skill->ShakeCamera(0.3f, 1);
}

bool FallingBlade::Aim(int number) {
    const auto prey = skill->FindTargets(skill->Caster().Position(), skill->SkillData()->Skill_Range);
    if (prey.empty()) return false;
    target = prey.front();
    Object().SetPosition(Scattered(target->Position(), 1));
    // The three clips take turns: blade 0 plays animation_1, blade 2 animation_3 and blade 3
    // animation_1 again.
    SA->Play(Format("animation_{0}", number % 3 + 1), false);
    return true;
}

}  // namespace lamp
