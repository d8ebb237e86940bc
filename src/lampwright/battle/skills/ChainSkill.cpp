/*
 * Opens magic circles that send out lightning, each at the pace of its own clips. When a round of
 * its clip ends, a circle looks for a chain of foes and launches one bolt for each, and the bolt
 * strikes through the skill when its own clip says so. Circles and bolts are switched off for
 * reuse, and the skill releases itself once no circle is active.
 */
#include "lampwright/battle/skills/ChainSkill.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/SkillRows.h"

namespace lamp {

DESCRIBE(ChainBolt, Component, SA)
DESCRIBE(MagicCircle, Component, SA, bolt)
DESCRIBE(ChainSkill, CSkillBase, circles)

// Bolts

void ChainBolt::Created() {
    SA->OnEvent.Add(this, &ChainBolt::HandleEvent);
    SA->OnComplete.Add(this, &ChainBolt::HandleComplete);
}

void ChainBolt::Attack(const ChainSkill& from, const Ref<MonsterBase>& target) {
    skill = &from;
    targetMonster = target;
    Object().SetActive(true);
    SA->Play("attack", false);
}

void ChainBolt::HandleEvent(const FigureEntry&, const std::string& name) {
    if (name == "damage") skill->Strike(targetMonster, SkillDamageType::Damage);
}

Vector3 ChainBolt::Span(const Vector3& from) {
    // Without a foe the start is handed back, so the next bolt begins where this one would have.
    if (!targetMonster) return from;
    constexpr float pictured = 3.1f;  // its length at scale 1
    const Vector3 to = targetMonster->Position() + Vector3(0, 0.5f);
    Object().SetPosition(from);
    const float angle = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
    Object().SetRotation({0, 0, angle});
    // Only the length is stretched: over a distance of 6.2 the scale is 2.
    Object().SetLocalScale({Distance(from, to) / pictured, 1, 1});
    return to;
}

// Circles

void MagicCircle::Created() {
    SA->OnComplete.Add(this, &MagicCircle::HandleComplete);
}

void MagicCircle::Begin(const ChainSkill& from) {
    skill = &from;
    attackCount = 0;
    drifted = 0;
    turnsAfter = random.Real(0.8f, 2);
    for (const Ref<ChainBolt>& each : bolts) each->Object().SetActive(false);  // of a cast that was cut short
    Object().SetActive(true);
    Play("start");
}

void MagicCircle::Play(const std::string& clip) {
    const int level = skill->AwakenLevel();
    // Level 2 plays "start" as it is, level 3 plays "start_awakening_4".
    SA->Play(level < 3 ? clip : Format("{0}_awakening_{1}", clip, level + 1), false);
}

void MagicCircle::HandleComplete(const FigureEntry& entry) {
    constexpr int attacks = 3;
    // Prefixes are compared because awakened clips carry a suffix. The end of "start" brings no
    // attack; the first three rounds of "animation" bring one each as they end, and the fourth
    // leads to "end".
    if (entry.name.starts_with("end")) return Object().SetActive(false);
    const bool isOpen = entry.name.starts_with("animation");
    if (isOpen && attackCount >= attacks) return Play("end");
    Play("animation");
    if (isOpen) Attack();
}

// Each from the one before, in the order of the field.
CSkillBase::Targets MagicCircle::FindChain() const {
    const CSkillData& row = *skill->SkillData();
    CSkillBase::Targets chain;
    Vector3 from = Object().Position();
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters) {
        if (static_cast<int>(chain.size()) >= row.Max_Hits) break;
        // A foe out of reach is passed for good. With a range of 5 and foes listed at 4, 12 and 8
        // along a line from 0, the chain goes to 4 and then 8, and does not return to 12.
        if (!monster || !monster->IsAlive() || Distance(from, monster->Position()) > row.Skill_Range)
            continue;
        chain.push_back(monster);
        from = monster->Position();
    }
    return chain;
}

void MagicCircle::Attack() {
    ++attackCount;
    const CSkillBase::Targets chain = FindChain();
    while (bolts.size() < chain.size()) {
        bolts.push_back(SceneObject::Copy(bolt, Ref<SceneObject>(&Object())));
        bolts.back()->SA->visible = bolt->SA->visible;
    }
    for (size_t i = 0; i < chain.size(); ++i) bolts[i]->Attack(*skill, chain[i]);
    // Placed at once, so that no bolt shows where it last lay.
    SpanBolts();
    CSoundManager::Instance()->PlaySkillEffectSound("Dark_1");
}

void MagicCircle::SpanBolts() {
    Vector3 from = SA->Object().Position();
    for (const Ref<ChainBolt>& each : bolts)
        if (each->Object().IsActive()) from = each->Span(from);
}

void MagicCircle::LateFrame() {
    drifted += clock.FrameTime() * clock.TimeScale();
    // Swings evenly about 0: with turnsAfter at 1 the height is 0.5 at first, -0.5 after one
    // second and 0.5 again after two.
    const float height = std::abs(std::fmod(drifted, 2 * turnsAfter) - turnsAfter) - turnsAfter / 2;
    SA->Object().SetLocalPosition({0, height, 0});
    SpanBolts();
}

// The skill

void ChainSkill::Begin() {
    FollowCaster();
    for (const Ref<MagicCircle>& circle : circles) circle->Object().SetActive(false);
    const size_t count = std::clamp<size_t>(SkillData()->Skill_Hits, 1, circles.size());
    // A count of two uses circles 1 and 2 and leaves 0 out; other counts start at 0. The clamp
    // above needs at least one circle in the template.
    const size_t first = count == 2 ? 1 : 0;  // two stand at either side
    for (size_t i = first; i < first + count; ++i) circles[i]->Begin(*this);
}

void ChainSkill::Frame() {
    const auto isOpen = [](const Ref<MagicCircle>& circle) { return circle->Object().IsActive(); };
    if (std::ranges::none_of(circles, isOpen)) Release();
}

}  // namespace lamp
