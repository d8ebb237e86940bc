/*
 * Adds the bonuses for progress and the temporary ones on top of the stats from possessions and
 * growth. Each method builds a keyed bonus from chart data and the player's state, then hands it
 * to Set or Remove, which sum the stat again. The SetAll methods for grades, collections and
 * universe dungeons walk their lists and leave the conditions to the single-entry code or the
 * chart lookup. Nothing here watches the clock: a timed buff ends when its Set method is called
 * after its time, or when it is released.
 */
#include "lampwright/stats/PlayerStatus.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/stats/InGameBuffs.h"

namespace lamp {

// What the hero has reached

void PlayerStatus::SetAllCharAdvanceBuff() {
    for (const auto& [grade, step] : UserProfileData()->CharGradeLevels)
        if (const CCharGradeData* row = Charts().GetReachedCharGradeData(grade, step))
            SetCharAdvanceBuff(*row);
}
void PlayerStatus::SetCharAdvanceBuff(const CCharGradeData& row) {
    // The grade's id is in the key, so the bonuses of several grades add up, while setting one
    // grade again overwrites its own.
    Set(CharGradeStatData,
        ListedBonuses("CharGrade_" + ToText(row.CharGrade_Id) + "_", row.HaveStat_Ids, row.HaveStat_Values));
}

void PlayerStatus::SetAllCollectionBuff() {
    const auto book = InGameCollectionManager::Instance();
    if (!book) return;
    for (const auto* list :
         {&book->WeaponCollectionDataList, &book->ArmorCollectionDataList, &book->SkillCollectionDataList,
          &book->PartnerCollectionDataList, &book->SpecialCollectionDataList})
        for (const auto& collection : *list) SetCollectionBuff(*collection);
}
void PlayerStatus::SetCollectionBuff(const InGameCollectionData& collection) {
    const int level = collection.CollectionLevel();
    // A negative level earns nothing. Level 0 does count and gives the plain HaveStat_1_Value.
    if (level < 0) return;
    const CCollectionData& row = *collection.CollectionData;
    Set(CollectionStatData, {row.HaveStat_1_Id, "Collection_" + ToText(row.Collection_Id),
                             row.HaveStat_1_Value + row.HaveStat_1_Upgrade_Value * level});

    // The rewards for the total level are checked with each collection that is set. Their keys are
    // fixed, so repeating this does not stack them.
    const auto totals = ListedBonuses("TotalCollection_", Tunables().Total_Collection_Stat_Ids,
                                      Tunables().Total_Collection_Stat_Values, {}, 0, 1);
    const auto& caps = Tunables().Total_Collection_Reward_Cap;
    // Each cap goes with the bonus at the same place, and the shorter list ends the loop. With
    // caps of 10, 30 and 60, a total level of 35 sets the first two bonuses, and both count.
    for (size_t i = 0; i < std::min(totals.size(), caps.size()); ++i)
        if (InGameCollectionManager::Instance()->TotalCollectionLevel >= caps[i])
            Set(CollectionStatData, totals[i]);
}

static StatBonus BonusOf(const InGameStarData& star) {
    const CStarData& row = *star.starData;
    return {row.Stat_Id, "Star_" + ToText(row.Star_Id),
            row.Stat_Value + row.Stat_Upgrade_Value * star.userStarDetailData->Level};
}
void PlayerStatus::SetStarBuff(const InGameStarData& star) {
    // An inactive star is skipped, not removed; switching one off takes ReleaseStarBuff.
    if (star.userStarDetailData && star.userStarDetailData->Active) Set(StarStatData, BonusOf(star));
}
void PlayerStatus::ReleaseStarBuff(const InGameStarData& star) {
    // Removal has no use for the level, but BonusOf reads it from the record, so the record must
    // exist.
    if (star.userStarDetailData) Remove(StarStatData, BonusOf(star));
}

template <class Row>
static StatBonus FirstBonus(const Row& row, const std::string& key, int level = 0) {
    // The releases below leave the level at 0, since stat and key alone find the entry.
    return {row.HaveStat_1_Id, key, row.HaveStat_1_Value + row.HaveStat_1_Upgrade_Value * level};
}
void PlayerStatus::SetComputerBuffData(const CComputerData& row, const CUserComputerDetailData& relic) {
    Set(ComputerStatData, FirstBonus(row, "ComputerBuff_" + ToText(row.Computer_Id), relic.Level));
}
void PlayerStatus::ReleaseComputerBuffData(const CComputerData& row) {
    Remove(ComputerStatData, FirstBonus(row, "ComputerBuff_" + ToText(row.Computer_Id)));
}
void PlayerStatus::SetAtlasStatBuffData(const CAtlasStatData& row, const CUserAtlasStatDetailData& atlas) {
    Set(AtlasStatData, FirstBonus(row, "Atlas_" + ToText(row.Data_Id), atlas.Level));
}
void PlayerStatus::ReleaseAtlasStatBuffData(const CAtlasStatData& row) {
    Remove(AtlasStatData, FirstBonus(row, "Atlas_" + ToText(row.Data_Id)));
}

void PlayerStatus::SetAllUniverseDungeonBuff() {
    for (const CDungeonUniverseData* row : DungeonUniverseDataList()) SetUniverseDungeonBuff(*row);
}
void PlayerStatus::SetUniverseDungeonBuff(const CDungeonUniverseData& row) {
    const int planet = static_cast<int>(row.Universe_Type);
    // Rows without a positive reward are passed over before the clear level is looked up. Planet
    // and stage are both in the key, so cleared stages add up: a clear level of 3 earns the
    // rewards of stages 1, 2 and 3, but not of 4.
    if (row.Reward_Stat_Value <= 0 ||
        UserDungeonData()->GetUniverseDungeonClearLevel(planet) < row.Stage_Level)
        return;
    Set(UniverseDungeonStatData,
        {row.Reward_Stat_Id, "Uni_" + ToText(planet) + "_" + ToText(row.Stage_Level), row.Reward_Stat_Value});
}

// Buffs that end

static StatBonus BonusOf(const CInGameAdBuffData& buff) {
    return {buff.adBuffData->Stat_Id, "AdBuff_" + ToText(buff.adBuffData->Adbuff_Id),
            buff.adBuffData->Stat_Value};
}
void PlayerStatus::SetAdBuffData(const CInGameAdBuffData& buff) {
    // With AdSkip the remaining time does not matter and the buff is set even at 0. Otherwise a
    // buff that has run out is removed, so calling this again is enough to end it.
    if (!UserAdBuffData()->AdSkip && buff.RemainBuffTime() <= 0) return ReleaseAdBuffData(buff);
    Set(AdBuffData, BonusOf(buff));
}
void PlayerStatus::ReleaseAdBuffData(const CInGameAdBuffData& buff) {
    Remove(AdBuffData, BonusOf(buff));
}

// The value comes from the caller and not from the row; a release leaves it at 0.
static StatBonus BonusOf(const CInGameWalkBuffData& buff, double value = 0) {
    return {buff.walkBuffData->Stat_Id, "WalkBuff_" + ToText(buff.walkBuffData->TakeWalk_Id), value};
}
void PlayerStatus::SetWalkBuffData(const CInGameWalkBuffData& buff, double value) {
    if (buff.RemainBuffTime() <= 0) return ReleaseWalkBuffData(buff);
    Set(WalkBuffData, BonusOf(buff, value));
}
void PlayerStatus::ReleaseWalkBuffData(const CInGameWalkBuffData& buff) {
    Remove(WalkBuffData, BonusOf(buff));
}

static StatBonuses BonusesOf(const CGuildBuffData& row) {
    // The keys hold only the place in the list, from guildBuff_1 on, and not the row. Before
    // changing to a row with other stats, release the old one, or its entries remain.
    return ListedBonuses("guildBuff_", row.HaveStat_Ids, row.HaveStat_Values, {}, 0, 1);
}
void PlayerStatus::SetAllGuildBuffStatData(const CGuildBuffData& row) {
    Set(GuildBuffStatData, BonusesOf(row));
}
void PlayerStatus::ReleaseGuildBuffStatData(const CGuildBuffData& row) {
    Remove(GuildBuffStatData, BonusesOf(row));
}
void PlayerStatus::SetAllGuildDPSBuffStatData(const CGuildDPSData& row) {
    // Shares the source with the guild buff above; its own key lets both count for the same stat.
    Set(GuildBuffStatData, {row.Reward_Stat_Id, "guildDPSBuff", row.Reward_Stat_Value});
}
void PlayerStatus::ReleaseGuildDPSBuffStatData(const CGuildDPSData& row) {
    Remove(GuildBuffStatData, {row.Reward_Stat_Id, "guildDPSBuff"});
}

static StatBonuses HotTimeBonuses() {
    auto bonuses = ListedBonuses("", Tunables().HotTime_Stat_Ids, Tunables().HotTime_Stat_Values);
    // Replaces the keys by place with keys by stat, so stat 7 gets HotTime_7 wherever it stands.
    // If a stat is listed twice, the later value overwrites the earlier one.
    for (StatBonus& bonus : bonuses) bonus.key = "HotTime_" + ToText(static_cast<int>(bonus.kind));
    return bonuses;
}
void PlayerStatus::SetAllHotTimeBuff() {
    Set(HotTimeStatData, HotTimeBonuses());
}
void PlayerStatus::ReleaseAllHotTimeBuff() {
    Remove(HotTimeStatData, HotTimeBonuses());
}

}  // namespace lamp
