/*
 * Moves foes about while striking them, in two ways that share IsMovable and Pull. In both skills
 * Hit gathers the foes and strikes them once, and a method that runs each frame then moves the
 * gathered foes bit by bit. The net starts its haul with the second blow, the field pulls anew
 * after each one. The lists and timers outlive a cast, so Begin has to clear what would start a
 * pull too early.
 */
#include "lampwright/battle/skills/PullingSkills.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(NetSkill, ClipSkill)
DESCRIBE(FieldSkill, ClipSkill)

static bool IsMovable(const Ref<MonsterBase>& monster) {
    // A monster without a data row counts as unmovable, like a boss. The test is made again each
    // frame, as a foe may die during the pull.
    return monster && monster->IsAlive() && monster->MonsterData &&
           monster->MonsterData->Monster_Type != MonsterType::BossMonster;
}

// Goes a share of the way that is still left, not of the whole way: from x 0 to a goal at 4, a
// share of 0.5 leads to 2, and the same share again to 3. The clamp keeps it from passing the
// goal.
static void Pull(const Ref<MonsterBase>& monster, Vector3 goal, float share) {
    Vector3 place = monster->Position() + (goal - monster->Position()) * std::clamp(share, 0.f, 1.f);
    place.z = 0;
    monster->SetPosition(place);
}

void NetSkill::Begin() {
    caught.clear();
    blows = 0;
    hauled = 0;
    ClipSkill::Begin();
}

CSkillBase::Targets NetSkill::Caught() const {
    const float range = SkillData()->Skill_Range;
    if (AwakenLevel() >= 4) return FindTargets();
    Targets targets;
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters) {
        if (static_cast<int>(targets.size()) >= std::max(SkillData()->Max_Hits, 1)) break;
        if (!monster || !monster->IsAlive()) continue;
        const Vector3 way = monster->Position() - Position();
        const bool isAhead = way.x * SA->scaleX >= 0;
        // A box, not a circle: with range 4 it reaches 4 to each side, but only 2.6 up and down. A
        // foe at way.x -1 is behind a caster whose scaleX is 1, so only an awakened net takes him.
        if (std::abs(way.x) < range && std::abs(way.y) < range * 0.65f && (isAhead || AwakenLevel() > 0))
            targets.push_back(monster);
    }
    return targets;
}

void NetSkill::Hit(SkillDamageType) {
    caught = Caught();
    ++blows;
    // Strike gets a copy, because LateFrame still needs caught for the haul.
    Strike(Targets(caught), SkillDamageType::Damage);
    ShakeCamera(1, 2);
}

void NetSkill::LateFrame() {
    ClipSkill::LateFrame();
    constexpr float length = 0.5f, ring = 2;
    if (blows < 2 || hauled >= length) return;
    for (const Ref<MonsterBase>& monster : caught) {
        if (!IsMovable(monster)) continue;
        const Vector3 goal = Position() + Vector3(Direction(Position(), monster->Position()) * ring);
        Pull(monster, Spawner::Instance()->CalcMapMaxVector(goal), hauled / length);
    }
    // Only Begin sets hauled back, so one cast hauls for half a second in all. The share grows
    // with it: at 0.25 s it is half of the way left.
    hauled += clock.FrameTime() * clock.TimeScale();
}

void FieldSkill::Begin() {
    // pulled needs no reset here: while drawn is empty Frame does nothing, and Hit starts it from
    // zero.
    drawn.clear();
    stands = AwakenLevel() > 0 ? SkillPlace::Follow : SkillPlace::Cast;
    ClipSkill::Begin();
}

// Everybody, however many. The greatest one reaches further as it opens.
void FieldSkill::Hit(SkillDamageType) {
    const float range = SkillData()->Skill_Range * (SA->Current()->name == "start_awakening_5" ? 1.5f : 1);
    drawn.clear();
    for (const Ref<MonsterBase>& monster : InGameCharacterManager::Instance()->Monsters)
        if (monster && monster->IsAlive() && Distance(Caster().Position(), monster->Position()) <= range)
            drawn.push_back(monster);
    pulled = 0;
    Strike(Targets(drawn), SkillDamageType::Damage);
}

void FieldSkill::Frame() {
    constexpr float length = 0.2f;
    if (drawn.empty() || pulled >= length) return;
    pulled += clock.FrameTime() * clock.TimeScale();
    // The share stays small, about 0.1 when the 0.2 s are over, so a foe comes nearer but is not
    // brought to the middle at once.
    for (const Ref<MonsterBase>& monster : drawn)
        if (IsMovable(monster)) Pull(monster, Position(), pulled / 2);
}

}  // namespace lamp
