#pragma once
#include "lampwright/battle/CAttackRange.h"
#include "lampwright/battle/Fighter.h"
#include "lampwright/battle/MonsterBase.h"

namespace lamp {

class CUserProfileData;
class CUserStatData;

// Another player's hero, against whom the arena is fought. Neither can fall: his blows are only told, and
// what hits him is only counted.
class Monster_Arena : public MonsterBase, public Fighter {
 public:
    Ref<CAttackRange> cAttackRange;
    Ref<Figure> WeaponAuraSA;
    std::shared_ptr<CUserProfileData> userProfileData;
    std::shared_ptr<CUserStatData> userStatData;

    using MonsterBase::Setup;
    void Setup(const std::shared_ptr<CUserProfileData>& profile, const std::shared_ptr<CUserStatData>& stats);

    void Init() override;
    void SetupStatus(bool refills) override;
    void SetupCharacterSkeleton() override;
    void UpdateFigureSortingOrder() override;

    CCharacterBase& Actor() override { return *this; }
    Ref<CCharacterBase> Opponent() const override { return Target; }
    void ForgetOpponent() override {}  // there is no other
    void FindOpponent() override;
    bool IsOpponentInReach() const override { return Target && cAttackRange->getRangePlayer(*Target, 0); }
    Vector3 ReachOrigin() const override { return cAttackRange->Object().Position(); }
    void Strike() override;
    void GoOut() override { WeaponAuraSA->Object().SetActive(false); }
    bool IsStriking() const { return isStriking; }  // what changes his opponent's health now is his blow

 protected:
    void Suffer(double damage, const Ref<CCharacterBase>&) override { Endure(damage); }

 private:
    bool isStriking = false;
};

}  // namespace lamp
