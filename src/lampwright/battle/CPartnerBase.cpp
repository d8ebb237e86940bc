/*
 * Drives a hero's partner, which fights monsters near him and otherwise returns to its place.
 * Setup installs the states, takes the data and the hero and lets the partner appear; SetupStatus
 * then builds its stats from the hero's. Idle, Move and Attack extend the common fighter states,
 * and share the target that FindOpponent sets. Frame renews stale stats before it runs the states.
 */
#include "lampwright/battle/CPartnerBase.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/battle/FighterStates.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/StatusDefaultData.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserPartnerData.h"

namespace lamp {

DESCRIBE(CPartnerBase, Ally)

namespace {

constexpr float strayed = 2.5f;    // from its place
constexpr float fightsWithin = 9;  // of the hero: what he sees

class Partner_Idle : public Fighter_Idle {
 public:
    explicit Partner_Idle(CPartnerBase& partner) : Fighter_Idle(partner), Partner(partner) {}
    void Update() override {
        Fighter_Idle::Update();
        // The state is asked again because the common Update may have changed it. Walking begins
        // beyond 2.5 but ends close to the place, and this gap keeps the partner from wavering
        // between Idle and Move.
        if (Partner.state == State::Idle && !Partner.HasTarget() &&
            Distance(Partner.Position(), Partner.Place()) > strayed)
            Partner.ChangeState(State::Move);
    }

 private:
    CPartnerBase& Partner;
};

// To a monster, else back to the hero.
class Partner_Move : public Fighter_Move {
 public:
    explicit Partner_Move(CPartnerBase& partner) : Fighter_Move(partner), Partner(partner) {}

 protected:
    void Step() override {
        // Searched for during the walk back as well, so a monster that comes near interrupts the
        // return.
        if (!Partner.HasTarget() && Partner.isAutoSearchTarget) Partner.FindOpponent();
        if (Partner.HasTarget()) return Fighter_Move::Step();
        const Vector3 place = Partner.Place();
        // The length of one step decides what counts as arrived: speed 5 and a frame of 0.1
        // seconds give 0.5, which then replaces the 0.2.
        const float step = static_cast<float>(Partner.CharacterStatus->TotalMoveSpeed()) * clock.FrameTime();
        // In long frames he would run past it, and back, for ever.
        if (Distance(Partner.Position(), place) < std::max(0.2f, step))
            return Partner.ChangeState(State::Idle);
        Walk(Direction(Partner.Position(), place));
    }

 private:
    CPartnerBase& Partner;
};

// Finishes every swing, and leaves the noise to the hero.
class Partner_Attack : public Fighter_Attack {
 public:
    using Fighter_Attack::Fighter_Attack;
    void Update() override {}

 protected:
    void Swing() override {
        Fighter.Face(Fighter.Opponent()->Position());
        PlaySwing();
    }
};

// What is a partner's own: how fast it is, how far it reaches, and what only the hero does.
bool IsOwn(StatusType kind) {
    // Kinds named here keep the partner's default value, since SetupStatus does not copy them from
    // the hero.
    const int number = static_cast<int>(kind);
    if ((number >= 201 && number <= 205) || (number >= 401 && number <= 406)) return true;
    using enum StatusType;
    return kind == AttackSpeed || kind == MoveSpeed || kind == NormalAttackRange ||
           kind == NormalAttackRange_Per || kind == NormalAttackAngle || kind == TargetNumber;
}

}  // namespace

void CPartnerBase::Init() {
    if (isInitialized) return;
    Install<Partner_Idle>(State::Idle, *this);
    Install<Partner_Move>(State::Move, *this);
    Install<Partner_Attack>(State::Attack, *this);
    // Sets isInitialized, so a partner that is set up again keeps its states.
    CCharacterBase::Init();
}

void CPartnerBase::Setup(const std::shared_ptr<CInGamePartnerData>& partner, const Ref<lamp::Player>& player,
                         bool autoSearchTarget) {
    // The states must be there before Appear changes to Idle.
    Init();
    inGamePartnerData = partner;
    Player = player;
    Setup(autoSearchTarget);
}

void CPartnerBase::Setup(bool autoSearchTarget) {
    if (!PartnerData() || !Player) return;
    isAutoSearchTarget = autoSearchTarget;
    Appear();
}

void CPartnerBase::SetupStatus(bool) {
    if (!PartnerData() || !Player) return;
    const auto& owned = inGamePartnerData->UserPartnerDetailData;
    isStatusStale = false;
    // The share grows with the level: 0.3 and 0.02 a level give 0.5 at level 10. A partner without
    // owned details counts as level 0.
    attackRate = PartnerData()->Partner_StatCopy_Value +
                 (owned ? owned->Level : 0) * PartnerData()->Partner_StatCopy_Upgrade_Value;
    // Defaults come first, and the loop writes the hero's values over all but the partner's own.
    CharacterStatus->SetDefaultStatData(DefaultStats());
    constexpr int lastWhole = 501;  // beyond it only a share is copied
    for (const auto& [id, row] : DicStatData()) {
        const StatusType kind = row->Status_Type;
        if (IsOwn(kind)) continue;
        const double value = Player->CharacterStatus->GetStatusValue(kind);
        CharacterStatus->SetupStatusValue(kind,
                                          static_cast<int>(kind) > lastWhole ? value * attackRate : value);
    }
    curHP = CharacterStatus->Hp;
}

void CPartnerBase::SetupCharacterSkeleton() {
    const std::string& name = PartnerData()->SkinName;
    if (name.empty()) return;
    SA->SetSkin(SA->Data().Skin(name));
    SA->ResetSlots();
}

Vector3 CPartnerBase::Place() const {
    const auto& partners = InGameCharacterManager::Instance()->Partners;
    // The position in the list decides the place beside the hero. A partner not in the list would
    // get the index after the last one.
    const auto own = std::ranges::find(partners, this, [](const auto& partner) { return partner.Get(); });
    return Spawner::Instance()->CalcMapMaxVector(
        InGameCharacterManager::Instance()->GetPartnerPosition(static_cast<int>(own - partners.begin())));
}

void CPartnerBase::FindOpponent() {
    TargetMonster = InGameCharacterManager::Instance()->FindNearestAliveMonsterToPartner(*this);
    // The monster nearest to the partner is the only one weighed, but by its distance from the
    // hero: at 9.5 from him it is dropped, however close to the partner it stands.
    if (TargetMonster && Distance(Player->Position(), TargetMonster->Position()) > fightsWithin)
        TargetMonster = {};
    if (TargetMonster) Face(TargetMonster->Position());
}

bool CPartnerBase::IsTargetMonsterInAttackRange() const {
    // The range is one of the partner's own values, so the hero's longer reach does not help it. A
    // monster at exactly this distance is still out of reach.
    return TargetMonster &&
           Distance(Position(), TargetMonster->Position()) < CharacterStatus->NormalAttackRange;
}

void CPartnerBase::Strike() {
    // The target is asked for again at the blow itself; without one the swing hits nothing.
    if (HasTarget()) TargetMonster->TakeDamage({.amount = CharacterStatus->TotalDamage()}, *this);
}

void CPartnerBase::Frame() {
    // However often the stats went stale since the last frame, they are built once, and before the
    // states act on them.
    if (isStatusStale) SetupStatus(false);
    Ally::Frame();
    KeepApart();
}

}  // namespace lamp
