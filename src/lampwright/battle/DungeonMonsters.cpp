/*
 * Gives each kind of dungeon monster what sets it apart from MonsterBase: how it moves, which
 * attack it plays, what it wears and how it takes a hit. Where a kind needs states of its own, its
 * Init runs the base Init first and then installs them. The states work on the monster they were
 * made for, reading its target, step and sheet, and pass control on through ChangeState. Some
 * kinds also replace the way damage reaches them, up to one that counts hits alone.
 */
#include "lampwright/battle/DungeonMonsters.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/MonsterStates.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

// These differ in nothing but their looks and their controller.
struct Monster_Orc_Dungeon : DungeonMonster {};
struct Monster_Partner_Dungeon : MonsterBase {};
struct Monster_Wave_Dungeon : MonsterBase {};

DESCRIBE(DungeonMonster, MonsterBase)
DESCRIBE(Monster_Bird_Dungeon, DungeonMonster)
DESCRIBE(Monster_Body_Dungeon, DungeonMonster)
DESCRIBE(Monster_Orc_Dungeon, DungeonMonster)
DESCRIBE(Monster_Rune_Dungeon, DungeonMonster)
DESCRIBE(Monster_Suit_Dungeon, DungeonMonster)
DESCRIBE(Monster_Partner_Dungeon, MonsterBase)
DESCRIBE(Monster_Wave_Dungeon, MonsterBase)
DESCRIBE(Monster_Skill_Dungeon, MonsterBase)
DESCRIBE(Monster_Weapon_Dungeon, MonsterBase)
DESCRIBE(Monster_Creator_Dungeon, MonsterBase)
DESCRIBE(Monster_Golem_Dungeon, MonsterBase)
DESCRIBE(Monster_UnderWorld_Dungeon, MonsterBase)
DESCRIBE(Monster_Universe_Dungeon, MonsterBase)
DESCRIBE(Character_Orlevan, MonsterBase)

namespace {

std::string AnyAttack(int kinds) {
    // The second bound is one past the last kind, so 3 kinds mean attack_1 to attack_3.
    return Format("attack_{0}", random.Integer(1, kinds + 1));
}

// The faster it is, the faster it flaps or tramples.
void PlayHurried(MonsterBase& monster) {
    monster.SA->Play("move", true);
    // Half the speed is the pace: a move speed of 4 plays the animation twice as fast.
    monster.SA->timeScale = static_cast<float>(monster.CharacterStatus->TotalMoveSpeed() * 0.5);
}

struct Monster_Bird_Dungeon_Move : Monster_Move {
    explicit Monster_Bird_Dungeon_Move(Monster_Bird_Dungeon& bird) : Monster_Move(bird), Bird(bird) {}
    void Enter() override {
        PlayHurried(Bird);
        Update();
    }
    void Update() override {
        // The bird heads for its MovePosition and not for its target. It takes no step within one
        // unit of it, so it does not keep overshooting the spot.
        if (Distance(Bird.Position(), Bird.MovePosition) >= 1)
            Step(Direction(Bird.Position(), Bird.MovePosition));
    }
    Monster_Bird_Dungeon& Bird;
};

struct Monster_Body_Dungeon_Move : Monster_Move {
    explicit Monster_Body_Dungeon_Move(Monster_Body_Dungeon& body) : Monster_Move(body), Body(body) {}
    void Enter() override {
        PlayHurried(Body);
        Update();
    }
    void Update() override {
        if (!Body.MonsterData || !Body.Target) return;
        // Any type but the normal one chases in every step. A normal one chases in step 1, flees
        // in step 2 and stands still in the others.
        const bool isNormal = Body.MonsterData->Monster_Type == MonsterType::NormalMonster;
        if (!isNormal || Body.curStep == 1) return Chase();
        if (Body.curStep == 2) Flee();
    }
    Monster_Body_Dungeon& Body;
};

struct Monster_Body_Dungeon_Attack : Monster_Attack {
    explicit Monster_Body_Dungeon_Attack(Monster_Body_Dungeon& body) : Monster_Attack(body), Body(body) {}
    void Enter() override {
        Monster_Attack::Enter();
        // This comes after the base Enter, so that nothing set there can undo the pace.
        if (Body.curStep >= 3) Body.SA->timeScale = 10;
    }
    Monster_Body_Dungeon& Body;
};

struct Monster_Suit_Dungeon_Dead : Monster_Dead {
    using Monster_Dead::Monster_Dead;
    void Enter() override {
        Monster_Dead::Enter();
        // The base Enter may already have moved on to another state, whose animation must not be
        // hurried.
        if (Monster.CurFSM == this) Monster.SA->timeScale = 4;
    }
};

// Takes no steps: the golem stands until its target comes within attack range, the edge included,
// and then attacks.
struct Monster_Golem_Dungeon_Move : MonsterState {
    using MonsterState::MonsterState;
    void Enter() override {
        StandIdle();
        Update();
    }
    void Update() override {
        if (Monster.MonsterData && Monster.Target &&
            Monster.TargetDistance() <= Monster.CharacterStatus->NormalAttackRange)
            Monster.ChangeState(State::Attack);
    }
};

// Planets float.
struct Monster_Universe_Dungeon_Move : Monster_Move {
    using Monster_Move::Monster_Move;
    // Only the look changes; Update is still the one of Monster_Move.
    void Enter() override {
        StandIdle();
        Update();
    }
};

}  // namespace

void Monster_Bird_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Bird_Dungeon_Move>(State::Move, *this);
}

void Monster_Body_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Body_Dungeon_Move>(State::Move, *this);
    Install<Monster_Body_Dungeon_Attack>(State::Attack, *this);
}

void Monster_Body_Dungeon::SetupCharacterSkeleton() {
    if (!MonsterData) return;
    const bool isBoss = MonsterData->Monster_Type == MonsterType::BossMonster;
    // A boss with number 3 wears Monster_Boss_3, and any other type with that number
    // Monster_Normal_3.
    Wear({Format(isBoss ? "Monster_Boss_{0}" : "Monster_Normal_{0}", MonsterData->Monster_Number)});
}

std::string Monster_Body_Dungeon::ChooseAttack() const {
    return AnyAttack(3);
}

void Monster_Rune_Dungeon::SetupCharacterSkeleton() {
    if (!MonsterData) return;
    std::vector<std::string> worn{Format("Monster_{0}", MonsterData->Monster_Number)};
    if (MonsterData->Monster_Type == MonsterType::BossMonster) worn.push_back("Monster_Crown");
    Wear(worn);
}

std::string Monster_Skill_Dungeon::ChooseAttack() const {
    return AnyAttack(3);
}

// The four stages form a ring: Fire yields to Water, Water to Dark, Dark to Holy and Holy to Fire.
static SkillLabType WeaknessOf(SkillDungeonStageType stage) {
    switch (stage) {
        case SkillDungeonStageType::Fire:
            return SkillLabType::Water;
        case SkillDungeonStageType::Water:
            return SkillLabType::Dark;
        case SkillDungeonStageType::Holy:
            return SkillLabType::Fire;
        case SkillDungeonStageType::Dark:
            return SkillLabType::Holy;
    }
    return {};
}

// Both forms of an attack come through here.
double Monster_Skill_Dungeon::CalcDamageAmount(const Hit& hit, const Status& status,
                                               Critical& critical) const {
    const double damage = MonsterBase::CalcDamageAmount(hit, status, critical);
    // Only a skill of the matching element gains, so 100 damage becomes about 130. A normal hit,
    // or a monster without its DungeonSkillData, keeps the base result.
    const bool isWeak = hit.damageType == DamageType::SkillAttack && hit.skillData && DungeonSkillData &&
                        hit.skillData->Skill_Lab_Type == WeaknessOf(DungeonSkillData->Stage_Type);
    return isWeak ? damage * 1.3f : damage;
}

void Monster_Suit_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Suit_Dungeon_Dead>(State::Dead, *this);
}

void Monster_Suit_Dungeon::DoThrow(Vector3 movePosition) {
    // A throw during a flight is ignored, and the first landing place stands.
    if (std::exchange(IsThrowing, true)) return;
    endThrowPosition = movePosition;
    curThrowTime = 0;
}

void Monster_Suit_Dungeon::ChangeState(State to) {
    // The flight ends before the base changes the state, so Frame no longer drags a dead monster
    // along.
    if (to == State::Dead) StopThrowing();
    MonsterBase::ChangeState(to);
}

// Covers a growing share of the way that is left, and lands after a second.
void Monster_Suit_Dungeon::Frame() {
    MonsterBase::Frame();
    if (!IsThrowing) return;
    constexpr float length = 1;
    // The flight follows the game's speed. With frames of 0.1 seconds the first covers 10% of the
    // way, the second 20% of the remaining 90%, which makes 28%, and the third brings it to 49.6%.
    curThrowTime += clock.FrameTime() * clock.TimeScale();
    const float part = std::clamp(curThrowTime / length, 0.f, 1.f);
    // In the last frame the part is clamped to 1, which puts the monster exactly on the landing
    // place before the flag falls.
    SetPosition(Position() + (endThrowPosition - Position()) * part);
    IsThrowing = curThrowTime < length;
}

// Taken from the field in its flight, it would end that flight in the next fight.
void Monster_Suit_Dungeon::Release() {
    StopThrowing();
    DungeonMonster::Release();
}

void Monster_Weapon_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Hit>(State::Hit, *this);
}

void Monster_Weapon_Dungeon::Suffer(double damage, const Ref<CCharacterBase>& attacker) {
    MonsterBase::Suffer(damage, attacker);
    // Only an idle monster flinches. A move or an attack goes on, a hit already playing is not
    // restarted, and a monster that the base has just sent to its death stays there.
    if (state == State::Idle) ChangeState(State::Hit);
}

// Does not call the base, so this method starts neither a flinch nor a death when the health runs
// out. The bar is refreshed even for hits that take nothing more.
void Monster_Creator_Dungeon::Suffer(double damage, const Ref<CCharacterBase>&) {
    if (curHP > 0) AddCurHp(-damage);
    if (UIHPBar) UIHPBar->SetHPBarGauge(curHP, CharacterStatus->TotalHp(), 0.3f);
}

void Monster_Golem_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Golem_Dungeon_Move>(State::Move, *this);
}

std::string Monster_UnderWorld_Dungeon::ChooseAttack() const {
    return AnyAttack(2);
}

void Monster_Universe_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Universe_Dungeon_Move>(State::Move, *this);
}

void Monster_Universe_Dungeon::SetupCharacterSkeleton() {
    if (!MonsterData) return;
    // Number 7 with armour 1 wears 7_Type_A; any other armour gives 7_Type_B.
    Wear({Format("{0}_Type_{1}", MonsterData->Monster_Number, MonsterData->Monster_Armor == 1 ? "A" : "B")});
}

std::string Monster_Universe_Dungeon::ChooseAttack() const {
    // Armour 2 has six attacks. Every other armour has four, and so has a monster without data.
    return AnyAttack(MonsterData && MonsterData->Monster_Armor == 2 ? 6 : 4);
}

void Character_Orlevan::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    // Whoever sends it to move or attack only makes it stand idle.
    Install<Monster_Idle>(State::Move, *this);
    Install<Monster_Idle>(State::Attack, *this);
    Install<Monster_Hit>(State::Hit, *this);
}

void Character_Orlevan::SetupStatus(bool refills) {
    constexpr int hits = 10;
    CharacterStatus->SetDefaultStatData(DefaultStats());
    // The health goes in after the defaults, which would otherwise overwrite it, and before the
    // refill below, which reads the total. Since each hit takes exactly 1, this is a count of
    // hits.
    CharacterStatus->Hp = hits;
    CharacterStatus->HpDrain_Per = 1;
    CharacterStatus->MoveSpeed_Per = 0;
    if (!refills) return;
    SetCurHp(CharacterStatus->TotalHp());
    SetCurMana(CharacterStatus->TotalMana());
}

// Both forms ignore the strength of the hit and the attacker, so no sheet can shorten the count.
void Character_Orlevan::TakeDamage(const Hit&, CCharacterBase&) {
    LoseHeart();
}

void Character_Orlevan::TakeDamage(const Hit&, const Status&) {
    LoseHeart();
}

void Character_Orlevan::LoseHeart() {
    // The number is shown even when nothing is left to lose, in the colours of a wounded hero.
    damageTexts.ShowDamageText(Position(), 1, true, {});
    if (curHP <= 0 || IsDead()) return;
    // The flinch comes before the loss, so that the last hit ends in Dead and not in Hit.
    ChangeState(State::Hit);
    AddCurHp(-1);
    // Less than one whole point counts as none: from 1.5 a hit leaves 0.5, which is set to 0 and
    // ends it.
    if (curHP >= 1) return;
    curHP = 0;
    ChangeState(State::Dead);
}

}  // namespace lamp
