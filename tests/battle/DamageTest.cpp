/*
 * Checks CalcDamageAmount against tables of hits whose result can be worked out by hand. The
 * fixture makes one hero and one monster from their assets, without entering a battle. Plain
 * supplies a neutral sheet of stats for both sides; a case then changes the few values it is
 * about, so a wrong result points to the stat named in its message.
 */
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/Player.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "support/GameTest.h"

namespace lamp {
namespace {

// All multipliers at 1, no chances, no defence.
Status Plain() {
    // The order matters: the loop sets every kind to 1, and the lines after it put back to 0 what
    // would otherwise add a chance, a reduction or a bonus. With this sheet a hit of 100 does 100.
    Status sheet;
    for (int kind = 1; kind < static_cast<int>(StatusType::Max); ++kind)
        sheet.SetupStatusValue(static_cast<StatusType>(kind), 1);
    for (int tier = 501; tier <= 511; ++tier) sheet.SetupStatusValue(static_cast<StatusType>(tier), 0);
    sheet.VorqriticalRate_Per = sheet.ZelriticalRate_Per = 0;
    sheet.VorqriticalDamage_Per = sheet.Defence = sheet.CurseDebuff_Per = 0;
    sheet.NormalMonsterDamaged_Per = sheet.BossMonsterDamaged_Per = sheet.DamageReduce_Per = 0;
    return sheet;
}

// The monster keeps a pointer to row, so a test can turn it into a boss or a creature without a
// type by changing row alone.
struct DamageTest : GameTest {
    void SetUp() override {
        GameTest::SetUp();
        hero = Make<Player>("Player");
        monster = Make<MonsterBase>("Monster_Gloom");
        monster->Init();
        row.Monster_Type = MonsterType::NormalMonster;
        monster->MonsterData = &row;
    }
    // Copies the asset, so that a test changes its own object, and returns the wanted component of
    // the copy.
    template <class T>
    static Ref<T> Make(const char* key) {
        return SceneObject::Copy(CAssetBundleManager::Instance()->GetResource(ResourceType::Character, key))
            ->Get<T>();
    }

    Ref<Player> hero;
    Ref<MonsterBase> monster;
    CMonsterData row;
};

// Above zero, because a rate of 0 means that the tier is not unlocked at all, and small enough
// that a roll will practically never succeed.
constexpr float never = 1e-9f;  // unlocked, but out of luck

// A tier that misses falls back to the one below: x8 becomes 4, and x2 becomes 1, a plain hit.
TEST_F(DamageTest, CriticalHitsClimbFromTierToTier) {
    using enum CriticalDamageType;
    const struct {
        const char* what;
        // Points to the one tier that the case unlocks; the others stay at 0.
        float Status::*tier;
        // A rate of 1 always succeeds and 0 never does. The later two count only on top of what
        // comes before: the plain hit ignores both, and a sure zelritical does nothing without a
        // vorqritical.
        float tierRate, vorqriticalRate, zelriticalRate;
        // Written as the product of its factors. Beyond critical, 100 * 8 * 2 * (1.5 + 0.5) makes
        // 3200: the two damage bonuses are added before they multiply. The next case multiplies
        // that by 3 * 1.25 to 12000.
        double damage, multiple;
        // Tells whether the unlocked tier itself succeeded, not whether damage was multiplied: a
        // missed x8 does 600 and still reports false.
        bool isCritical;
        CriticalDamageType kind;
    } cases[] = {
        {"nothing unlocked", &Status::Critical_x2, 0, 1, 1, 100, 1, false, NormalCritical},
        {"the first tier", &Status::Critical_x2, 1, 0, 1, 100 * 2 * 1.5, 2, true, NormalCritical},
        {"the first tier missed", &Status::Critical_x2, never, 1, 1, 100, 1, false, NormalCritical},
        {"a miss falls one tier", &Status::Critical_x8, never, 0, 0, 100 * 4 * 1.5, 4, false, NormalCritical},
        {"beyond critical", &Status::Critical_x8, 1, 1, 0, 100 * 8 * 2 * (1.5 + 0.5), 8, true, Vorqritical},
        {"beyond that", &Status::Critical_x8, 1, 1, 1, 100 * 8 * 2 * (1.5 + 0.5) * 3 * 1.25, 8, true,
         Zelritical},
        {"beyond from below", &Status::Critical_x8, never, 1, 0, 100 * 4 * 2 * 2, 4, false, Vorqritical},
    };
    for (const auto& c : cases) {
        Status attacker = Plain();
        attacker.*c.tier = c.tierRate;
        attacker.VorqriticalRate_Per = c.vorqriticalRate;
        attacker.ZelriticalRate_Per = c.zelriticalRate;
        attacker.CriticalDamage_Per = 1.5;
        attacker.VorqriticalDamage_Per = 0.5;
        attacker.ZelriticalDamage_Per = 1.25;
        *monster->CharacterStatus = Plain();
        // Filled in by CalcDamageAmount, and new for each case so that nothing is carried over.
        Critical critical;
        EXPECT_DOUBLE_EQ(monster->CalcDamageAmount({.amount = 100}, attacker, critical), c.damage) << c.what;
        EXPECT_EQ(critical.multiple, c.multiple) << c.what;
        EXPECT_EQ(critical.isCritical, c.isCritical) << c.what;
        EXPECT_EQ(critical.kind, c.kind) << c.what;
    }
}

// The cast does 250 where no stat touches it: 100 times the skill's 2 plus one increase of 0.5.
// The cases that use it are measured against that number.
TEST_F(DamageTest, EachKindOfHitIsRaisedByItsOwnStats) {
    CSkillData skill;
    // The id links the cast to its own stat: WaterDragon_Per doubles 250 to 500, while
    // WaterNet_Per changes nothing.
    skill.Data_Id = 20006;
    skill.Skill_Type = SkillType::Active;
    skill.Skill_Lab_Type = SkillLabType::Water;
    skill.SkillDamage_1_Value = 2;
    // Added once per level: level 4 gives 2 + 4 * 0.5 = 4 and so 400, while level -1 adds nothing
    // and gives 200.
    skill.SkillDamage_1_Increase_Value = 0.5f;
    // Used instead of the first value for lasting damage, which makes 1000; the third serves big
    // damage and makes 2000.
    skill.SkillDamage_2_Value = 10;
    skill.SkillDamage_3_Value = 20;
    // The same skill and element, yet a partner's cast is raised by PartnerSkillDamage_Per and not
    // by the water stat.
    CSkillData partners = skill;
    partners.Skill_Type = SkillType::PartnerSkill;
    const Hit cast{.amount = 100, .damageType = DamageType::SkillAttack, .skillData = &skill};
    // Returns a copy of the cast with one field changed; the type of the field follows from the
    // pointer to member.
    const auto with = [&cast](auto Hit::*field, auto value) {
        Hit hit = cast;
        hit.*field = value;
        return hit;
    };
    const struct {
        const char* what;
        // Null leaves that side's sheet plain; a case sets a stat of the attacker, of the target,
        // or of neither.
        double Status::*attackers;
        double Status::*targets;
        // Mostly a plain factor, but a defence of 100 halves the hit, and a curse counts only
        // above zero: 1.5 makes 150, while -1 leaves 100.
        double value;
        Hit hit;
        double damage;
    } cases[] = {
        {"plain", nullptr, nullptr, 0, {.amount = 100}, 100},
        {"monster", &Status::NormalMonsterDamage_Per, nullptr, 3, {.amount = 100}, 300},
        {"no boss", &Status::BossMonsterDamage_Per, nullptr, 3, {.amount = 100}, 100},
        {"blow", &Status::NormalAttackDamage_Per, nullptr, 3, {.amount = 100}, 300},
        {"no blow", &Status::NormalAttackDamage_Per, nullptr, 3, cast, 250},
        {"fever", &Status::FeverAttackDamage_Per, nullptr, 3, {100, DamageType::FeverAttack}, 300},
        {"aura", &Status::AuraDamage_Per, nullptr, 3, cast, 750},
        {"guilds only", &Status::GuildContentDamage_Per, nullptr, 3, {.amount = 100}, 100},
        {"defence", nullptr, &Status::Defence, 100, {.amount = 100}, 50},
        {"curse", nullptr, &Status::CurseDebuff_Per, 1.5, {.amount = 100}, 150},
        {"lifted curse", nullptr, &Status::CurseDebuff_Per, -1, {.amount = 100}, 100},
        {"level", nullptr, nullptr, 0, with(&Hit::skillLevel, 4), 400},
        {"no level", nullptr, nullptr, 0, with(&Hit::skillLevel, -1), 200},
        {"lasting", nullptr, nullptr, 0, with(&Hit::skillDamageType, SkillDamageType::DotDamage), 1000},
        {"big", nullptr, nullptr, 0, with(&Hit::skillDamageType, SkillDamageType::BigDamage), 2000},
        {"water", &Status::WaterSkillDamage_Per, nullptr, 2, cast, 500},
        {"not fire", &Status::FireSkillDamage_Per, nullptr, 2, cast, 250},
        {"this skill", &Status::WaterDragon_Per, nullptr, 2, cast, 500},
        {"another skill", &Status::WaterNet_Per, nullptr, 2, cast, 250},
        {"partner", &Status::PartnerSkillDamage_Per, nullptr, 2, with(&Hit::skillData, &partners), 500},
        {"no element", &Status::WaterSkillDamage_Per, nullptr, 2, with(&Hit::skillData, &partners), 250},
    };
    for (const auto& c : cases) {
        Status attacker = Plain();
        *monster->CharacterStatus = Plain();
        if (c.attackers) attacker.*c.attackers = c.value;
        if (c.targets) (*monster->CharacterStatus).*c.targets = c.value;
        Critical critical;
        EXPECT_DOUBLE_EQ(monster->CalcDamageAmount(c.hit, attacker, critical), c.damage) << c.what;
    }
}

// Reductions multiply one after the other: a normal monster's 100 becomes 100 * 0.8 * 0.9 = 72, a
// boss's 100 * 0.5 * 0.9 = 45.
TEST_F(DamageTest, TheHeroIsHardenedAgainstAMonstersBlowOnly) {
    *monster->CharacterStatus = *hero->CharacterStatus = Plain();
    hero->CharacterStatus->NormalMonsterDamaged_Per = 0.2;
    hero->CharacterStatus->BossMonsterDamaged_Per = 0.5;
    hero->CharacterStatus->DamageReduce_Per = 0.1;
    Critical critical;
    const Hit hit{.amount = 100};
    EXPECT_DOUBLE_EQ(hero->CalcDamageAmount(hit, *monster, critical), 72);
    row.Monster_Type = MonsterType::BossMonster;
    EXPECT_DOUBLE_EQ(hero->CalcDamageAmount(hit, *monster, critical), 45);
    // Without a type even DamageReduce_Per is left out, so the full 100 arrives.
    row.Monster_Type = MonsterType::None;
    EXPECT_DOUBLE_EQ(hero->CalcDamageAmount(hit, *monster, critical), 100);
    // Passing a bare sheet gives no monster to harden against, and nothing is taken off.
    EXPECT_DOUBLE_EQ(hero->CalcDamageAmount(hit, *monster->CharacterStatus, critical), 100);
}

}  // namespace
}  // namespace lamp
