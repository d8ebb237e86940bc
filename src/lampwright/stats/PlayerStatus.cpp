#include "lampwright/stats/PlayerStatus.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/stats/InGameBuffs.h"

namespace lamp {

static const CDataManager& Charts() {
    return *CGameManager::Instance()->DataManager();
}
static const SystemScriptableData& Tunables() {
    return Charts().SystemScriptableData;
}
static const CUserManager& Users() {
    return *CGameManager::Instance()->UserManager();
}

template <class Rows, class Fits>
static auto FirstRow(const Rows& rows, Fits fits) -> typename Rows::value_type {
    const auto found = std::ranges::find_if(rows, [&](const auto* row) { return fits(*row); });
    return found == rows.end() ? nullptr : *found;
}

// Enhancements

// A row's stat, so many steps above the level at which the row begins. Rows count in single precision.
using EnhanceValue = double (*)(const CCharacterEnhanceDataBase& row, float steps);

static double Steady(const CCharacterEnhanceDataBase& row, float steps) {
    return row.Default_Value + row.Enhance_Value * steps;
}
static double Exact(const CCharacterEnhanceDataBase& row, float steps) {
    return row.Upgrade_Value * steps + row.Default_Value;
}
// Every five steps are worth ten.
static double DoubledByFives(const CCharacterEnhanceDataBase& row, float steps) {
    return (row.Enhance_Value * 5) * std::trunc(steps / 5) + (row.Enhance_Value * steps + row.Default_Value);
}

using EnhanceKey = std::string (*)(const CCharacterEnhanceDataBase& row);

// Rows that follow each other share one bonus, that of the last one.
static std::string KeyOfStat(const CCharacterEnhanceDataBase& row) {
    return NameOf(row.Stat_Type);
}
static std::string KeyOfRow(const CCharacterEnhanceDataBase& row) {
    return NameOf(row.Stat_Type) + "_" + ToText(row.Data_Id);
}
static std::string KeyOfPoints(const CCharacterEnhanceDataBase& row) {
    return "SP_" + ToText(row.Data_Id);
}

struct EnhanceSource {
    EnhanceType kind;
    CStatManagedData StatSources::*source;
    EnhanceKey key;
    EnhanceValue value;
};
static constexpr EnhanceSource enhanceSources[]{
    {EnhanceType::Attack, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::Critical, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::CriticalDamage, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::Vorqritical, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::VorqriticalDamage, &StatSources::CharacterEnhanceData, KeyOfStat, Steady},
    {EnhanceType::StatPoint, &StatSources::CharacterSPData, KeyOfPoints, Exact},
    {EnhanceType::StatPoint2, &StatSources::CharacterSP2Data, KeyOfRow, Steady},
    {EnhanceType::JewelStat, &StatSources::CharacterJewelStatData, KeyOfRow, Steady},
    {EnhanceType::CloverStat, &StatSources::CharacterCloverStatData, KeyOfRow, Steady},
    {EnhanceType::OrcStat, &StatSources::OrcStatData, KeyOfRow, Steady},
    {EnhanceType::PenetStat, &StatSources::PenetStatData, KeyOfRow, Steady},
    {EnhanceType::PvPStat, &StatSources::PvPStatData, KeyOfRow, DoubledByFives},
    {EnhanceType::EssenceStat, &StatSources::EssenceStatData, KeyOfRow, Steady},
};

void PlayerStatus::SetCharacterEnhanceStatData(const CCharacterEnhanceDataBase& row,
                                               const CUserStatEnahanceDetailDataBase& entry) {
    const auto* source = std::ranges::find(enhanceSources, row.EnhanceType, &EnhanceSource::kind);
    if (source == std::end(enhanceSources) || entry.Level < 0) return;
    const float steps = entry.Level - static_cast<float>(row.Default_Level);
    Set(this->*source->source, {row.Stat_Type, source->key(row), source->value(row, steps)});
}

void PlayerStatus::SetCharacterSP2AwakenStatData(StatusType previous, const Slot& slot) {
    Replace(CharacterSP2AwakenData, previous, SlotBonus("SP2Awaken_", slot));
}
void PlayerStatus::SetCharacterSuperAwakenStatData(StatusType previous, const Slot& slot) {
    Replace(CharSuperAwakenStatData, previous, SlotBonus("SuperAwaken_", slot));
}

// Power awakening

static std::string PlaceOf(int type, int slot) {
    return ToText(type) + "_" + ToText(slot);
}

// For a group whose slots are all of the best grade.
static StatBonus BestGroupBonus(int type) {
    const auto& kinds = Tunables().PowerAwakening_SS_Stat_Ids;
    const auto& values = Tunables().PowerAwakening_SS_Stat_Values;
    const int place = type - 1;
    if (place < 0 || place >= std::ssize(kinds) || place >= std::ssize(values)) return {};
    return {kinds[place], "CharPowerAwakenSS_" + ToText(type), values[place]};
}

static bool IsBestGroup(int type) {
    const auto slots = Users().UserPowerAwakenData->GetUserPowerAwakenDetailDatas(type);
    const auto rows =
        std::ranges::count(Charts().PowerAwakeningDataList, type, &CPowerAwakeningData::PowerAwakening_Type);
    return std::ranges::count(slots, GradeType::Grade_SS, &CUserPowerAwakenDetailData::Grade) >= rows;
}

void PlayerStatus::SetAllCharPowerAwakenBuff() {
    for (const auto& slot : Users().UserPowerAwakenData->PowerAwakenDataList) SetCharPowerAwakenBuff(*slot);
}

void PlayerStatus::SetCharPowerAwakenBuff(const CUserPowerAwakenDetailData& slot) {
    if (slot.StatId == 0) return;
    const int type = slot.PowerAwakenType;
    const std::string place = PlaceOf(type, slot.SlotId);
    Set(CharPowerAwakenStatData, {slot.StatId, "CharPowerAwaken_" + place, slot.StatValue});
    Set(CharPowerAwakenStatData,
        {Tunables().PowerAwakening_Step_Stat_Id, "CharPowerAwakenStep_" + place,
         Tunables().GetPowerAwakeningStepStatValue(static_cast<UniverseType>(type), slot.Grade)});
    if (IsBestGroup(type)) Set(CharPowerAwakenStatData, BestGroupBonus(type));
}

void PlayerStatus::ReleaseCharPowerAwakenBuff(const CPowerAwakeningData& row) {
    const std::string place = PlaceOf(row.PowerAwakening_Type, row.Slot_Id);
    Remove(CharPowerAwakenStatData, {row.Stat_Id, "CharPowerAwaken_" + place});
    Remove(CharPowerAwakenStatData, {Tunables().PowerAwakening_Step_Stat_Id, "CharPowerAwakenStep_" + place});
    Remove(CharPowerAwakenStatData, BestGroupBonus(row.PowerAwakening_Type));
}

// Body

void PlayerStatus::SetAllBodyBuff() {
    for (const auto& slot : Users().UserBodyData->BodyDataList) SetBodyBuff(*slot);
}

void PlayerStatus::SetBodyBuff(const CUserBodyDetailData& slot) {
    int level = Users().UserBodyData->BodyLevel, step = slot.Step;
    // A new level begins with what the last one has reached.
    if (level > 1 && step < 1) {
        --level;
        step = 100;
    }
    const auto* row = FirstRow(Charts().BodyDataList, [=](const CBodyData& body) {
        return body.Body_Id == level && body.Step == step;
    });
    if (!row) return;
    const int place = slot.SlotNum - 1;
    if (place < 0 || place >= std::ssize(row->Slot_Ids) || place >= std::ssize(row->Slot_Values)) {
        log.Message("Body " + PlaceOf(level, step) + " has no slot " + ToText(slot.SlotNum));
        return;
    }
    if (row->Slot_Values[place] > 0)
        Set(BodyStatData, {row->Slot_Ids[place], "Body_" + ToText(slot.SlotNum), row->Slot_Values[place]});
}

// Runes

static StatBonus RuneBonus(const CUserRuneDetailData& rune, int kind, double value = 0) {
    return {kind, "Rune_" + ToText(rune.SlotNum) + "_" + ToText(kind), value};
}

void PlayerStatus::SetAllRuneBuff() {
    for (const auto& rune : Users().UserRuneData->RuneDataList) SetRuneBuff(*rune);
    SetRuneLevelEffectBuff();
    SetRuneColorEffectBuff();
}

void PlayerStatus::SetRuneBuff(const CUserRuneDetailData& rune) {
    const auto* row = FirstRow(Charts().RuneDataList, [&](const CRuneData& each) {
        return each.Slot == rune.SlotNum && each.Color == rune.Color;
    });
    if (!row || rune.Level <= 0) return;
    for (const StatBonus& bonus : ListedBonuses("", row->HaveStat_Ids, row->HaveStat_Values))
        if (const int kind = static_cast<int>(bonus.kind); std::ranges::count(rune.StatIds, kind))
            Set(RuneStatData, RuneBonus(rune, kind, bonus.value * rune.Level));
}

void PlayerStatus::ReleaseRuneBuff(const CUserRuneDetailData& rune) {
    for (const int kind : rune.StatIds) Remove(RuneStatData, RuneBonus(rune, kind));
}

void PlayerStatus::SetRuneLevelEffectBuff() {
    int levels = 0;
    for (const auto& rune : Users().UserRuneData->RuneDataList) levels += rune->Level;
    if (levels > 0)
        Set(RuneStatData, {Tunables().Rune_Level_Id, "Level", Tunables().Rune_Level_Value * levels});
}

void PlayerStatus::SetRuneColorEffectBuff() {
    const auto& counts = Tunables().Rune_Color_Count;
    for (int color = 1; color <= 5; ++color) {
        const auto runes =
            std::ranges::count(Users().UserRuneData->RuneDataList, color, &CUserRuneDetailData::Color);
        StatBonus bonus{Tunables().Rune_Color_Stat_Id, "Color_" + ToText(color)};
        const auto reached = std::ranges::upper_bound(counts, runes) - counts.begin();
        if (runes == 0) Remove(RuneStatData, bonus);
        if (runes == 0 || reached == 0) continue;
        bonus.value = Tunables().Rune_Color_Stat_Values.at(reached - 1);
        Set(RuneStatData, bonus);
    }
}

// What the hero has reached

void PlayerStatus::SetAllCharAdvanceBuff() {
    for (const auto& [grade, level] : Users().UserProfileData->CharGradeLevels) {
        const auto* row = FirstRow(Charts().CharGradeDataList, [&](const CCharGradeData& each) {
            return each.CharGrade_Id == grade && each.CharGrade_Type == level;
        });
        if (row) SetCharAdvanceBuff(*row);
    }
}
void PlayerStatus::SetCharAdvanceBuff(const CCharGradeData& row) {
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
    if (level < 0) return;
    const CCollectionData& row = *collection.CollectionData;
    Set(CollectionStatData, {row.HaveStat_1_Id, "Collection_" + ToText(row.Collection_Id),
                             row.HaveStat_1_Value + row.HaveStat_1_Upgrade_Value * level});

    const auto totals = ListedBonuses("TotalCollection_", Tunables().Total_Collection_Stat_Ids,
                                      Tunables().Total_Collection_Stat_Values, {}, 0, 1);
    const auto& caps = Tunables().Total_Collection_Reward_Cap;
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
    if (star.userStarDetailData && star.userStarDetailData->Active) Set(StarStatData, BonusOf(star));
}
void PlayerStatus::ReleaseStarBuff(const InGameStarData& star) {
    if (star.userStarDetailData) Remove(StarStatData, BonusOf(star));
}

template <class Row>
static StatBonus FirstBonus(const Row& row, const std::string& key, int level = 0) {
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
    for (const CDungeonUniverseData* row : Charts().DungeonUniverseDataList) SetUniverseDungeonBuff(*row);
}
void PlayerStatus::SetUniverseDungeonBuff(const CDungeonUniverseData& row) {
    const int planet = static_cast<int>(row.Universe_Type);
    if (row.Reward_Stat_Value <= 0 ||
        Users().UserDungeonData->GetUniverseDungeonClearLevel(planet) < row.Stage_Level)
        return;
    Set(UniverseDungeonStatData,
        {row.Reward_Stat_Id, "Uni_" + PlaceOf(planet, row.Stage_Level), row.Reward_Stat_Value});
}

// Buffs that end

static StatBonus BonusOf(const CInGameAdBuffData& buff) {
    return {buff.adBuffData->Stat_Id, "AdBuff_" + ToText(buff.adBuffData->Adbuff_Id),
            buff.adBuffData->Stat_Value};
}
void PlayerStatus::SetAdBuffData(const CInGameAdBuffData& buff) {
    if (!Users().UserAdBuffData->AdSkip && buff.RemainBuffTime() <= 0) return ReleaseAdBuffData(buff);
    Set(AdBuffData, BonusOf(buff));
}
void PlayerStatus::ReleaseAdBuffData(const CInGameAdBuffData& buff) {
    Remove(AdBuffData, BonusOf(buff));
}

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
    return ListedBonuses("guildBuff_", row.HaveStat_Ids, row.HaveStat_Values, {}, 0, 1);
}
void PlayerStatus::SetAllGuildBuffStatData(const CGuildBuffData& row) {
    Set(GuildBuffStatData, BonusesOf(row));
}
void PlayerStatus::ReleaseGuildBuffStatData(const CGuildBuffData& row) {
    Remove(GuildBuffStatData, BonusesOf(row));
}
void PlayerStatus::SetAllGuildDPSBuffStatData(const CGuildDPSData& row) {
    Set(GuildBuffStatData, {row.Reward_Stat_Id, "guildDPSBuff", row.Reward_Stat_Value});
}
void PlayerStatus::ReleaseGuildDPSBuffStatData(const CGuildDPSData& row) {
    Remove(GuildBuffStatData, {row.Reward_Stat_Id, "guildDPSBuff"});
}

static StatBonuses HotTimeBonuses() {
    auto bonuses = ListedBonuses("", Tunables().HotTime_Stat_Ids, Tunables().HotTime_Stat_Values);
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
