#pragma once
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/ItemGains.h"

namespace lamp {

// What fights, sweeps and absences bring. `Get...` works out a reward and gives nothing, `Drop...` grants it
// and tells what it was. Each item stands in a reward once; without a row there is none.
class ContentRewards : public ItemGains {
 public:
    using Drops = std::vector<CDropItemData>;

    // The road: a monster, whose drops the hero's gains raise, and a boss.
    Rewards DropStageItems(const CStageData* stage);
    void DropStageItems(const CStageBossData* boss);

    Drops GetTowerRewardItems(const CTowerData* row) const;
    Drops GetWorldBossRewardItems(const CWorldBossData* cleared) const;
    Drops GetDungeonUnderWorldRewardItems(const CUnderWorldData* row) const;
    Drops GetDungeonUniverseRewardItems(const CDungeonUniverseData* row) const;
    Drops GetAtlasRewardItems(const CAtlasData* cleared) const;
    Drops DropContentsItems(const CDungeonDataBase* row);  // one of these five

    // Draws for each wave of each run; the preview tells what a draw of each kind gives.
    Drops GetDungeonWaveRewardItems(const CStageData* stage, const CDungeonWaveData* wave, double dCount,
                                    bool bCheckPercent) const;
    Drops DropDungeonCreatorItems(const CStageData* stage, const CDungeonWaveData* wave, double dCount);

    Drops GetDungeonWeaponRewardItems(const CDungeonWeaponData* row) const;
    Drops GetDungeonSuitRewardItems(const CDungeonSuitData* row) const;
    Drops GetDungeonWingRewardItems(const CDungeonWingData* row) const;
    Drops GetDungeonSkillRewardItems(const CDungeonSkillData* row) const;  // more on the element's day
    Drops GetGuildBossRaidRewardItems(const CGuildRaidDataBase* row) const;
    Drops GetDungeonBodyRewardItems(const CDungeonBodyData* row) const;
    Drops GetDungeonRuneRewardItems(const CDungeonRuneData* row) const;
    Drops GetDungeonOrcRewardItems(const CDungeonOrcData* row) const;      // these two depend on whether
    Drops GetDungeonPenetRewardItems(const CDungeonPenetData* row) const;  // the stage was cleared before
    Drops GetDungeonPartnerRewardItems(const CDungeonPartnerData* row, double dCount) const;
    Drops GetDungeonAccSweepRewardItems(AccItemType accItemType, const CDungeonAccData* row,
                                        double dCount) const;

    Drops DropDungeonWeaponRewardItems(const CDungeonWeaponData* row) {
        return Grant(GetDungeonWeaponRewardItems(row));
    }
    Drops DropDungeonSuitRewardItems(const CDungeonSuitData* row) {
        return Grant(GetDungeonSuitRewardItems(row));
    }
    Drops DropDungeonWingRewardItems(const CDungeonWingData* row) {
        return Grant(GetDungeonWingRewardItems(row));
    }
    Drops DropDungeonSkillRewardItems(const CDungeonSkillData* row) {
        return Grant(GetDungeonSkillRewardItems(row));
    }
    Drops DropGuildBossRaidRabbitRewardItems(const CGuildRaidDataBase* row) {
        return Grant(GetGuildBossRaidRewardItems(row));
    }
    Drops DropDungeonBodyRewardItems(const CDungeonBodyData* row) {
        return Grant(GetDungeonBodyRewardItems(row));
    }
    Drops DropDungeonRuneRewardItems(const CDungeonRuneData* row) {
        return Grant(GetDungeonRuneRewardItems(row));
    }
    Drops DropDungeonOrcRewardItems(const CDungeonOrcData* row) {
        return Grant(GetDungeonOrcRewardItems(row));
    }
    Drops DropDungeonPenetRewardItems(const CDungeonPenetData* row) {
        return Grant(GetDungeonPenetRewardItems(row));
    }

    // Gold and experience for an absence of ten minutes to twelve hours; a longer one is cut to that.
    Drops GetOfflineRewardItems(float& offlineTime, int maxStageLevel) const;

 private:
    Drops Grant(Drops drops);
    Drops Listed(const std::vector<int>& ids, const std::vector<double>& values, double least = 1) const;
    Drops FirstOf(const CDungeonDataBase* row) const;
    Drops One(int id, double count) const;
    template <class Row>
    Drops OfTier(const std::vector<const Row*>& chart, const Row* cleared) const;
};

}  // namespace lamp
