/*
 * Carries an enemy from spawn back to the pool. Setup fills the status sheet from a chart row and
 * enters Idle, after which the state objects installed in Init drive it. Both ways of taking
 * damage work out the amount, show it and then hand it to Suffer, which a subclass can override to
 * change what a hit costs. A skill hit also tints the figure and starts a routine that fades the
 * tint. Release has to undo what one life left behind, because the same object is set up again.
 */
#include "lampwright/battle/MonsterBase.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/MonsterStates.h"
#include "lampwright/battle/Player.h"
#include "lampwright/battle/UIHPBar.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(MonsterBase, CCharacterBase)
OPTIONAL_FIELDS(MonsterBase, UIHPBar)

// The plain monsters of the stages: a template decides which of them it is, and they differ in their looks
// only.
struct Monster_Bird : MonsterBase {};
struct Monster_Cow : MonsterBase {};
struct Monster_Skeleton : MonsterBase {};
struct Monster_Slime : MonsterBase {};
struct Monster_Snail : MonsterBase {};
DESCRIBE(Monster_Bird, MonsterBase)
DESCRIBE(Monster_Cow, MonsterBase)
DESCRIBE(Monster_Skeleton, MonsterBase)
DESCRIBE(Monster_Slime, MonsterBase)
DESCRIBE(Monster_Snail, MonsterBase)

constexpr Colour plainTint{0, 0, 0, 1};

void MonsterBase::Init() {
    if (isInitialized) return;
    Install<Monster_Idle>(State::Idle, *this);
    Install<Monster_Move>(State::Move, *this);
    Install<Monster_Attack>(State::Attack, *this);
    Install<Monster_Dead>(State::Dead, *this);
    if (!UIHPBar)
        if (const Ref<SceneObject> bar = Object().Find("HPBar")) UIHPBar = bar->Get<lamp::UIHPBar>();
    CharacterType = lamp::CharacterType::Monster;
    CCharacterBase::Init();
}

// A null row ends it after Init, with stats, looks and state left as they were.
void MonsterBase::Setup(const CMonsterData* monster, double attack, double hp) {
    Init();
    MonsterData = monster;
    if (!MonsterData) return;
    Status& sheet = *CharacterStatus;
    sheet.SetDefaultStatData(DefaultStats());
    sheet.Attack = attack;
    sheet.Hp = curHP = hp;
    sheet.AttackSpeed_Per = 3;
    sheet.MoveSpeed = MonsterData->Monster_Move_Speed;
    Object().SetActive(true);
    SetScale(MonsterData->Monster_Scale);
    // Drawn anew at each spawn, so monsters of one row stop at different distances: at scale 2 the
    // range lies between 3.6 and 5.
    sheet.NormalAttackRange = random.Real(1.8f, 2.5f) * MonsterData->Monster_Scale;
    SetupCharacterSkeleton();
    // Last, because Idle may go straight on to Move, which uses the speed and range set above.
    ChangeState(State::Idle);
}

// Who fights a large one a little behind its feet stays in sight.
void MonsterBase::UpdateFigureSortingOrder() {
    // A scale of 1.5 lowers the order by 50; up to scale 1 it stays as the base set it.
    CCharacterBase::UpdateFigureSortingOrder();
    if (MonsterData && MonsterData->Monster_Scale > 1)
        SA->order -= static_cast<int>(100 * (MonsterData->Monster_Scale - 1));
}

void MonsterBase::Wear(const std::vector<std::string>& skins) {
    auto look = std::make_shared<FigureSkin>("base-character");
    for (const std::string& name : skins) look->Add(SA->Data().Skin(name));
    SA->SetSkin(look);
    SA->ResetSlots();
}

// Only bosses wear the crown, which stands last.
void MonsterBase::SetupCharacterSkeleton() {
    if (!MonsterData) return;
    const auto& names = MonsterData->SkinNames;
    const bool isBoss = MonsterData->Monster_Type == MonsterType::BossMonster;
    Wear({names.begin(), isBoss ? names.end() : names.end() - 1});
}

void MonsterBase::SetHitEffectColors(const std::array<Colour, 4>& colors,
                                     const std::array<Colour, 4>& tints) {
    hitColors = colors;
    hitTintColors = tints;
}

// The hero is struck where his own blows begin.
Vector3 MonsterBase::TargetPoint() const {
    // The cast gives null for a target that is no Player, and then the target's own position
    // counts. Target must be set; the range checks below test it first.
    const auto* player = dynamic_cast<const Player*>(Target.Get());
    return player ? player->cAttackRange->Object().Position() : Target->Position();
}

bool MonsterBase::IsTargetDetected() const {
    return Target && TargetDistance() < MonsterData->Monster_Detection_Area;
}

// A Tracking monster keeps its target at whatever distance; other kinds lose it at the edge of
// their detection area.
bool MonsterBase::IsTargetInTrackingRange() const {
    return Target &&
           (MonsterData->Monster_Detection_Type == MonsterDetectionType::Tracking || IsTargetDetected());
}

bool MonsterBase::IsTargetInFightRange() const {
    return Target && TargetDistance() < CharacterStatus->NormalAttackRange;
}

void MonsterBase::TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) {
    Critical critical;
    const double damage = CalcDamageAmount(hit, eventInstigator, critical);
    // Shown before it is suffered: a death may lead listeners to release the monster, and a dead
    // one gets no tint.
    ShowHit(damage, critical, hit);
    Suffer(damage, &eventInstigator);
}

void MonsterBase::TakeDamage(const Hit& hit, const Status& status) {
    Critical critical;
    const double damage = CalcDamageAmount(hit, status, critical);
    ShowHit(damage, critical, hit);
    // A bare status sheet names no attacker, so the hero is credited.
    Suffer(damage, InGameCharacterManager::Instance()->Player);
}

void MonsterBase::ShowHit(double damage, const Critical& critical, const Hit& hit) {
    damageTexts.ShowDamageText(Position(), damage, false, critical);
    ShowHitEffect(hit.damageType, hit.skillData);
}

void MonsterBase::Suffer(double damage, const Ref<CCharacterBase>&) {
    // The dead take no more hits, so a second blow cannot enter Dead again.
    if (curHP <= 0 || IsDead()) return;
    AddCurHp(-damage);
    // Less than 1 counts as dead: a remainder of 0.5 becomes 0.
    if (curHP >= 1) return;
    curHP = 0;
    ChangeState(State::Dead);
}

void MonsterBase::Endure(double damage) {
    AddCurHp(-damage);
    curHP = std::max(curHP, 0.0);
}

static SkillLabType ElementOf(const CSkillData* skillData) {
    return skillData ? skillData->Skill_Lab_Type : SkillLabType::Fire;
}

// Of many blows in one moment one is seen, or nothing would be but light.
void MonsterBase::ShowSpark(DamageType damageType, const CSkillData* skillData) {
    // A spark at time 5.0 bars others until 5.1. The setting counts as on when nothing is stored
    // for it.
    if (clock.GameTime() < nextSpark || settings.GetInt("HitEffect", 1) != 1) return;
    nextSpark = clock.GameTime() + 0.1;
    const float breadth = MonsterData ? std::max(MonsterData->Monster_Scale - 1, 0.f) : 0;
    if (const auto spark = ObjectPool().GetObject<HitEffect>(ResourceType::Effect, "HitEffect"))
        spark->Show(HitPoint() + Vector3(random.InsideCircle(breadth)), damageType, ElementOf(skillData));
}

void MonsterBase::ShowHitEffect(DamageType damageType, const CSkillData* skillData) {
    ShowSpark(damageType, skillData);
    if (damageType != DamageType::SkillAttack || IsDead() || !skillData) return;
    // Element values 1 to 4 pick colours 0 to 3; for others the last colours stay.
    if (const int place = static_cast<int>(ElementOf(skillData)) - 1; place >= 0 && place < 4) {
        SetMaterialColor(materialColor = hitColors[place]);
        SetMaterialTintColor(materialTintColor = hitTintColors[place]);
    }
    // The running routine reads this field, so setting it to 0 restarts the fade; a second routine
    // would advance it twice as fast.
    hitEffectTime = 0;
    if (!hitEffect.IsRunning() && IsRunning()) hitEffect = Start(HitEffectRoutine());
}

static Colour Between(Colour from, Colour to, float part) {
    return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
            from.a + (to.a - from.a) * part};
}

void MonsterBase::ShowFlash(float part) {
    SetMaterialColor(Between(materialColor, Colour(), part));
    SetMaterialTintColor(Between(materialTintColor, plainTint, part));
}

// Fades in two seconds; a further hit begins it again from its own colours.
Routine MonsterBase::HitEffectRoutine() {
    constexpr float length = 2, step = 0.1f;
    while (hitEffectTime < length) {
        const float part = hitEffectTime / length;
        // Squared, the fade starts slowly: after 1 second part is 0.5, but only 0.25 of the way is
        // done.
        ShowFlash(part * part);
        hitEffectTime += step;
        co_await Seconds(step);
    }
    // The loop ends before part reaches 1, so the plain colours are set outright.
    materialColor = {};
    materialTintColor = plainTint;
    ShowFlash(1);
}

void MonsterBase::Release() {
    if (!isInitialized) return;
    CCharacterBase::Release();
    // A fade cut short here would leave its tint on the next life, hence the colours are reset by
    // hand below.
    StopAllRoutines();
    hitEffect = {};
    SetMaterialColor({});
    SetMaterialTintColor(plainTint);
    if (ShadowRenderer) ShadowRenderer->colour = {};
    Target = {};
    // Suffer ignores a monster in this state, and the null CurFSM tells Monster_Dead::Enter that
    // it was released during the death event.
    state = State::Dead;
    CurFSM = nullptr;
    if (UIHPBar) UIHPBar->Object().SetActive(false);
    Object().SetActive(false);
}

}  // namespace lamp
