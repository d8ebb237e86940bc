/*
 * Holds what all fighters share: the switching of states, health and mana, and the reckoning of
 * damage. Frame updates the present state, while events of the figure go to all installed ones. A
 * blow passes through CalcDamageAmount and Lose to SetCurHp, which tells the listeners of
 * OnChangeHp.
 */
#include "lampwright/battle/CCharacterBase.h"

#include <algorithm>

#include "lampwright/battle/MonsterBase.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(CCharacterBase, Component, SA)
OPTIONAL_FIELDS(CCharacterBase, CharacterTransform, ShadowRenderer)

float Distance(Vector3 from, Vector3 to) {
    // Depth is dropped: only the distance in the plane counts.
    return (Vector2(to) - Vector2(from)).Length();
}

Vector2 Direction(Vector3 from, Vector3 to) {
    const Vector2 way = Vector2(to) - Vector2(from);
    const float length = way.Length();
    return length <= 1e-5f ? Vector2{} : way * (1 / length);
}

void CCharacterBase::Created() {
    SA->OnEvent.Add(this, &CCharacterBase::HandleAnimationEvent);
    SA->OnComplete.Add(this, &CCharacterBase::HandleAnimationComplete);
}

void CCharacterBase::HandleAnimationEvent(const FigureEntry& entry, const std::string& name) {
    for (const auto& each : FSMMain)
        if (each) each->OnAnimationEvent(entry, name);
}

void CCharacterBase::HandleAnimationComplete(const FigureEntry& entry) {
    for (const auto& each : FSMMain)
        if (each) each->OnAnimationComplete(entry);
}

void CCharacterBase::Init() {
    isInitialized = true;
}

void CCharacterBase::Frame() {
    if (CurFSM) CurFSM->Update();
}

void CCharacterBase::StopCurState() {
    if (CurFSM) CurFSM->Exit();
}

// An Enter may change the state again; that change is complete when the outer one returns.
void CCharacterBase::ChangeState(State to) {
    state = to;
    // The old state's Exit already sees the new value in state. An empty slot leaves CurFSM null,
    // and Frame then does nothing until the next change.
    if (CurFSM) CurFSM->Exit();
    CurFSM = FSMMain[static_cast<size_t>(state)].get();
    if (CurFSM) CurFSM->Enter();
}

void CCharacterBase::Appear() {
    SetupStatus(true);
    SetScale(1);
    SetupCharacterSkeleton();
    // Comes last, because Enter may act at once and needs the stats and looks to be ready.
    ChangeState(State::Idle);
}

void CCharacterBase::SetPosition(Vector3 place) {
    Object().SetPosition(place);
    UpdateFigureSortingOrder();
}

void CCharacterBase::SetActiveMeshRenderer(bool on) {
    if (SA) SA->visible = on;
    if (ShadowRenderer) ShadowRenderer->visible = on;
}

void CCharacterBase::UpdateFigureSortingOrder() {
    // A hundred steps to a unit: y = -1.5 gives 150 and y = 2 gives -200, so the lower one is
    // drawn over the other.
    SA->order = -static_cast<int>(100 * Position().y);
}

void CCharacterBase::TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) {
    Critical critical;
    Lose(CalcDamageAmount(hit, eventInstigator, critical));
}

void CCharacterBase::TakeDamage(const Hit& hit, const Status& status) {
    Critical critical;
    Lose(CalcDamageAmount(hit, status, critical));
}

void CCharacterBase::Lose(double damage) {
    // Whoever has no health left is not hurt or reported again. Otherwise listeners hear of the
    // whole blow before the clamp: 25 against 10 health is told as -25, and then curHP becomes 0.
    if (curHP <= 0) return;
    AddCurHp(-damage);
    curHP = std::max(curHP, 0.0);
}

// What would have been taken is told, and nothing is.
void CCharacterBase::FakeTakeDamage(const Hit& hit, CCharacterBase& eventInstigator) {
    Critical critical;
    const double damage = CalcDamageAmount(hit, eventInstigator, critical);
    if (curHP > 0) OnChangeHp.Raise(this, damage);
    curHP = std::max(curHP, 0.0);
}

void CCharacterBase::SetCurHp(double hp) {
    // Limited only from above; Lose sees to the lower end. The change told is the real one: from
    // 90 of 100, setting 120 tells 10.
    const double before = std::exchange(curHP, std::min(hp, CharacterStatus->TotalHp()));
    OnChangeHp.Raise(this, curHP - before);
}

void CCharacterBase::SetCurMana(double mana) {
    const double before = std::exchange(curMana, std::min(mana, CharacterStatus->TotalMana()));
    OnChangeMana.Raise(this, curMana - before);
}

void CCharacterBase::AddCurMana(double change) {
    // Held within what is missing and what is there: at 90 of 100 a gain of 30 becomes 10, and a
    // cost of 95 becomes 90.
    const double limited = std::max(std::min(change, CharacterStatus->TotalMana() - curMana), -curMana);
    curMana += limited;
    OnChangeMana.Raise(this, limited);
}

void CCharacterBase::SetFlip(int value) {
    SA->scaleX = static_cast<float>(value);
}

void CCharacterBase::SetScale(float scale) {
    (CharacterTransform ? *CharacterTransform : Object()).SetLocalScale({scale, scale, scale});
}

static MonsterType KindOf(const CCharacterBase& actor) {
    const auto* monster = dynamic_cast<const MonsterBase*>(&actor);
    // Without its data a monster counts as no kind, so neither bonus against monsters applies to
    // it.
    if (actor.CharacterType != CharacterType::Monster || !monster || !monster->MonsterData)
        return MonsterType::None;
    return monster->MonsterData->Monster_Type;
}

double CCharacterBase::CalcDamageAmount(const Hit& hit, const Status& attacker, Critical& critical) const {
    double damage = RollCritical(hit.amount, attacker, critical);
    const MonsterType kind = KindOf(*this);
    if (kind == MonsterType::NormalMonster) damage *= attacker.NormalMonsterDamage_Per;
    if (kind == MonsterType::BossMonster) damage *= attacker.BossMonsterDamage_Per;
    damage = Increased(damage, attacker, hit);
    // Defence divides and so never brings the damage to nothing: 100 halves it, 300 leaves a
    // quarter.
    damage /= 1 + static_cast<float>(CharacterStatus->TotalDefence()) / 100;
    damage *= SkillMultiple(attacker, hit);
    // A curse of 0 means that there is none; multiplying by it would wipe out the blow.
    return CharacterStatus->CurseDebuff_Per > 0 ? damage * CharacterStatus->CurseDebuff_Per : damage;
}

// A monster's blow is softened by what the hero has against its kind.
double CCharacterBase::CalcDamageAmount(const Hit& hit, const CCharacterBase& eventInstigator,
                                        Critical& critical) const {
    // This goes to the virtual overload, so an actor with his own way of being hurt is respected
    // here too.
    const double damage = CalcDamageAmount(hit, *eventInstigator.CharacterStatus, critical);
    const MonsterType kind = KindOf(eventInstigator);
    if (CharacterType != lamp::CharacterType::Player || kind == MonsterType::None) return damage;
    // Every kind but NormalMonster is met with the value against bosses. The two reductions
    // multiply: 0.2 and 0.1 leave 100 * 0.8 * 0.9 = 72.
    const double softened = kind == MonsterType::NormalMonster ? CharacterStatus->NormalMonsterDamaged_Per
                                                               : CharacterStatus->BossMonsterDamaged_Per;
    return damage * (1 - softened) * (1 - CharacterStatus->DamageReduce_Per);
}

void CCharacterBase::Release() {
    if (SA) SA->order = 0;
    // Listeners are dropped here, so whoever wants to hear of this actor after a Release must
    // subscribe again.
    OnDeadEnter.Clear();
    OnDeadComplete.Clear();
    OnChangeHp.Clear();
    OnChangeMana.Clear();
}

}  // namespace lamp
