#pragma once
#include "lampwright/battle/Ally.h"
#include "lampwright/items/InGamePartnerManager.h"

namespace lamp {

class Player;

// A companion of the hero. It shares most of his stats, strikes one monster at a time, and nobody strikes it.
// It fights near the hero; with nothing to fight it keeps to its place beside him.
class CPartnerBase : public Ally {
 public:
    Ref<lamp::Player> Player;
    std::shared_ptr<CInGamePartnerData> inGamePartnerData;
    double attackRate = 1;       // of the hero's higher criticals and skill damage
    bool isStatusStale = false;  // the hero has changed since

    const CPartnerData* PartnerData() const {
        return inGamePartnerData ? inGamePartnerData->PartnerData : nullptr;
    }
    void Setup(const std::shared_ptr<CInGamePartnerData>& partner, const Ref<lamp::Player>& player,
               bool autoSearchTarget);
    void Setup(bool autoSearchTarget);
    Vector3 Place() const;  // beside the hero, inside the map

    void Init() override;
    void SetupStatus(bool refills) override;
    void SetupCharacterSkeleton() override;
    void FindOpponent() override;
    bool IsTargetMonsterInAttackRange() const override;
    void Strike() override;
    void Frame() override;
};

}  // namespace lamp
