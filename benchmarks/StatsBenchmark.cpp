/*
 * Times how the hero's stats are worked out: the whole sum, one raised attack stat and one
 * enhanced weapon. FullHero builds on the full player: it loads the records, sets up the items,
 * then the collection and star managers, and last the buff manager, which the benchmarks call
 * directly.
 */
#include "FullPlayer.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

class FullHero : public FullPlayer {
 public:
    void SetUp(benchmark::State& state) override {
        FullPlayer::SetUp(state);
        // The setups below find the player's rows only after this load.
        Load();
        Items().Setup();
        const auto scene = SceneObject::Create("Managers");
        scene->Add<InGameCollectionManager>()->Setup();
        scene->Add<InGameStarManager>()->Setup();
        buffs = scene->Add<InGameBuffManager>();
        buffs->Setup();
    }

    Ref<InGameBuffManager> buffs;
};

BENCHMARK_F(FullHero, IsSummedUpAtSceneStart)(benchmark::State& state) {
    for ([[maybe_unused]] auto _ : state) buffs->Setup();
}

// What a held button does many times a second.
BENCHMARK_F(FullHero, RaisesHisAttack)(benchmark::State& state) {
    const auto* row = AttackDataList().front();
    // An entry made for this benchmark alone, tied to the chart row by its Id; its level starts
    // from the default and grows with each round.
    const auto entry = std::make_shared<CUserStatEnhanceDetailDataBase>();
    entry->Id = row->Data_Id;
    for ([[maybe_unused]] auto _ : state) {
        ++entry->Level;
        buffs->SetStatEnhanceBuff(row, entry);
    }
}

BENCHMARK_F(FullHero, EnhancesHisWeapon)(benchmark::State& state) {
    const auto weapon = Items().InGameWeaponItemList.front();
    for ([[maybe_unused]] auto _ : state) {
        // The level is raised in the item itself, so each call meets a new value and not the one
        // already reckoned with.
        ++weapon->UserItemDetailData->Level;
        buffs->SetEquipItemBuff(weapon);
    }
}

}  // namespace lamp
