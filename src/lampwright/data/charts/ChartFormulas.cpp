/*
 * Turns a fighter's stats and chart rows into combat power, upgrade prices and random awakening
 * draws. The prices take three forms: a linear price for one step, the sum of an arithmetic series
 * that recurses into the next band, and differences between running totals in the level-cap chart.
 * The methods keep nothing between calls and read the charts through Table and inherited look-ups,
 * so the charts have to be loaded first. The draws turn rates into percents, and map the position
 * that GetRandomIdx picks back to a grade or a stat.
 */
#include "lampwright/data/charts/ChartFormulas.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/Status.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

// Everything ends in one product, so a single factor of 0 makes the whole attack power 0. The
// factors in the list below are multiplied as they are, which makes 1 their neutral value, while
// the critical rates get 1 added first.
double ChartFormulas::GetAtkCombatPower(const Status* sheet) const {
    if (!sheet) return 0;
    const Status& s = *sheet;
    const float critical = s.CurCritical() * (s.CriticalRate_Per() + 1);
    const float second = s.VorqriticalRate_Per + 1, third = s.ZelriticalRate_Per + 1;

    const double hit = s.TotalDamage() * ((s.CriticalDamage_Per * critical) * 0.5) *
                       (s.VorqriticalDamage_Per * (Table(Tunables).Vorqritical_Multiple * second)) *
                       (s.ZelriticalDamage_Per * third);
    const double monsters = (s.NormalMonsterDamage_Per + s.BossMonsterDamage_Per) * 0.5;
    const double normalAttack = s.NormalAttackDamage_Per + s.AgainNormalAttackDamage_Per;
    const double skills = (s.SkillAttackDamage_Per * s.DecoSkill_Per) *
                          ((s.FireSkillDamage_Per + s.WaterSkillDamage_Per + s.HolySkillDamage_Per +
                            s.DarkSkillDamage_Per + s.NoneTypeSkillDamage_Per + s.PartnerSkillDamage_Per) /
                           6);
    // The average of 1 plus each of the three values: 0, 0 and 0 give 1, while 0.3, 0 and 0 give
    // 1.1.
    const double cooldowns = (s.ActiveSkillCR_Per + 3 + s.PassiveSkillCR_Per + s.PartnerSkillCR_Per) / 3;
    // Damps passive damage to a tenth of its effect: 1 stays 1, and 2 gives only 1.1.
    const double passives = s.PassiveDamage_Per * 0.1 + 0.9;

    double multipliers = 1;
    for (const double factor : {s.DamageIncrease_Per,
                                s.AgainDamageIncrease_Per,
                                s.BodyDamageIncrease_Per,
                                s.EvolutionDamageIncrease_Per,
                                s.RuneDamage_Per,
                                s.DecoDamage_Per,
                                s.AtlasDamage_Per,
                                s.JewelAttack_Per,
                                s.CloverAttack_Per,
                                s.PenetAttack_Per,
                                s.AuraAttack_Per,
                                s.FlameEssenceAttack_Per,
                                s.WindEssenceAttack_Per,
                                s.DawnEssenceAttack_Per,
                                s.EarthenEssenceAttack_Per,
                                s.VegetationEssenceAttack_Per,
                                s.OrcDamage_Per,
                                s.SuperAwakenDamage_Per,
                                s.PenetDamage_Per,
                                s.PvPDamage_Per,
                                s.AuraDamage_Per})
        multipliers *= factor;

    return (s.AttackSpeed_Per * 0.34) * hit * monsters * normalAttack * skills * cooldowns * passives *
           multipliers * 0.1;
}

double ChartFormulas::GetDefCombatPower(const Status* sheet) const {
    if (!sheet) return 0;
    const Status& s = *sheet;
    const double defence = (s.Defence + 1) * s.Defence_Per * s.BodyDefence_Per * s.AuraDefence_Per;
    // Half the sum plus 1, so that 0 and 0 leave the product unchanged; 0.2 and 0.4 give 1.3.
    const double ignored = (s.NormalMonsterDamaged_Per + s.BossMonsterDamaged_Per) * 0.5 + 1;
    return (s.DamageReduce_Per + 1) *
           (s.TotalHp() * ((s.TotalHPRecovery() + s.TotalHpDrain()) + defence) * ignored);
}

template <class Row>
static double LevelUpCost(const Row& row, int level, int addedLevels) {
    // Below level 0 there is no step to pay for. With a value of 10 and an increase of 0.25, one
    // level from level 3 comes to 10.75 and costs 10; ten levels come to 10 + 0.75 + 2.25 = 13,
    // the price of the last step and not a sum of ten.
    if (level < 0) return 0;
    // Each level adds a part of a piece, and only whole ones are paid.
    return std::trunc(row.LevelUp_Item_Value + row.LevelUp_Item_Increase_Value * level +
                      row.LevelUp_Item_Increase_Value * (addedLevels - 1));
}

double ChartFormulas::GetEquipItemEnhanceCost(const CEquipItemData& row, int level, int addedLevels) const {
    return LevelUpCost(row, level, addedLevels);
}
double ChartFormulas::GetAccItemEnhanceCost(const CAccItemData& row, int level, int addedLevels) const {
    return LevelUpCost(row, level, addedLevels);
}
double ChartFormulas::GetPartnerEnhanceCost(const CPartnerData& row, int level, int addedLevels) const {
    return LevelUpCost(row, level, addedLevels);
}

// The sum of the prices of some levels in a row, the first of which lies `start` levels into its band.
static double SeriesCost(const CCharacterEnhanceDataBase& row, double start, double levels) {
    // Half the count times first plus last, as for any arithmetic series. With a value of 100, an
    // increase of 10, a start of 5 and 3 levels: first is 150, last is 170, and the sum is 480.
    const double first = row.Upgrade_Value + row.Upgrade_Increase_Value * start;
    const double last = row.Upgrade_Value + row.Upgrade_Increase_Value * (start + levels - 1);
    return levels * 0.5 * (first + last);
}

double ChartFormulas::GetCharacterEnhanceCost(const CCharacterEnhanceDataBase* row,
                                              const CCharacterEnhanceDataBase* next, float level,
                                              float addedLevels) const {
    // The row is needed for its type even where the price does not depend on its other fields.
    if (!row || level < 0) return 0;
    switch (row->EnhanceType) {
        case EnhanceType::Attack:
        case EnhanceType::Critical:
        case EnhanceType::CriticalDamage:
        case EnhanceType::Vorqritical:
        case EnhanceType::VorqriticalDamage: {
            const double start = level - row->Default_Level;
            // Max_Level itself still belongs to this band, so a purchase that ends exactly on it
            // does not need `next`.
            if (level + addedLevels <= row->Max_Level) return SeriesCost(*row, start, addedLevels);
            if (!next) return 0;
            const float left = row->Max_Level - level;
            // The levels that do not fit are priced from the start of the next band, which may
            // pass the remainder on in turn. From level 95 of a band that ends at 100, 10 levels
            // split into 5 here and 5 there. The row after `next` is looked up as Data_Id + 1, so
            // the bands of one type need consecutive ids.
            const double rest = GetCharacterEnhanceCost(
                next, GetCharacterStatEnhanceData(next->EnhanceType, next->Data_Id + 1),
                static_cast<float>(next->Default_Level), addedLevels - left);
            // A rest of 0 means that the bands ran out, and then the whole purchase has no price,
            // not just the part beyond the end.
            return rest > 0 ? SeriesCost(*row, start, left) + rest : 0;
        }
        case EnhanceType::StatPoint:
            return addedLevels;
        case EnhanceType::StatPoint2:
            return StatPoint2Cost(level, addedLevels);
        case EnhanceType::JewelStat:
        case EnhanceType::CloverStat:
        case EnhanceType::OrcStat:
        case EnhanceType::EssenceStat:
            // A flat price per level: neither the current level nor Upgrade_Value plays a part.
            return row->Upgrade_Increase_Value * addedLevels;
        default:
            return 0;
    }
}

// Bands of 50 levels, each with its own price per level. The buttons add 1, 10 or 100.
double ChartFormulas::StatPoint2Cost(float level, float addedLevels) const {
    static constexpr int band = 50;
    const auto& caps = Table(DicStatPoint2LevelCapData);
    if (caps.IsEmpty()) return 0;
    // Takes the last row for the highest cap, so the chart has to be in ascending order.
    const int top = ValuesOf(caps).back()->Level_Cap;
    const int start = static_cast<int>(std::floor(level / band)) * band;

    std::array<double, 4> usage;
    for (int i = 0; i < 4; ++i) {
        // Running totals at the start of the band and at the next three band ends, held at the top
        // cap. At the top itself all four are equal, each step is 0, and so is the price.
        const auto* cap = caps.Find(i == 0 ? start : std::min(start + i * band, top));
        if (!cap) return 0;
        usage[i] = (*cap)->Useage;
    }
    // The rise over one band spread over its 50 levels: totals of 100 and 200 give 2 per level.
    const auto step = [&](int i) { return (usage[i + 1] - usage[i]) * 0.02; };
    // What is left of the current band: from level 120 this is 30, so 100 levels are charged as
    // 30, 50 and 20 in three bands.
    const double left = std::min(start + band, top) - level;
    if (addedLevels == 1) return step(0);
    if (addedLevels == 10) return left >= 10 ? step(0) * 10 : step(0) * left + step(1) * (10 - left);
    if (addedLevels == 100) return step(0) * left + step(1) * band + step(2) * (band - left);
    // Other amounts than 1, 10 and 100 are refused; a new button needs its own case here.
    return 0;
}

double ChartFormulas::GetStatPoint2UsageCost(float level) const {
    const auto caps = ValuesOf(Table(DicStatPoint2LevelCapData));
    for (size_t i = 1; i < caps.size(); ++i) {
        const CStatPoint2LevelCapData &low = *caps[i - 1], &high = *caps[i];
        if (level == static_cast<float>(low.Level_Cap)) return low.Useage;
        if (level == static_cast<float>(high.Level_Cap)) return high.Useage;
        if (level > static_cast<float>(low.Level_Cap) && level < static_cast<float>(high.Level_Cap)) {
            // The price per level is cut to a whole number here, unlike in StatPoint2Cost: a rise
            // of 120 counts as 2 per level. Dividing by 50 relies on rows 50 levels apart. With
            // totals of 100 and 250, a level 10 above the lower cap has used 100 + 10 * 3 = 130.
            const int wholeStep = (high.Useage - low.Useage) / 50;
            return (level - static_cast<float>(low.Level_Cap)) * static_cast<float>(wholeStep) +
                   static_cast<float>(low.Useage);
        }
    }
    // Reached below the first cap, above the last one, or with fewer than two rows.
    return 0;
}

// The position that fractions of 1 draw; -1 when they do not sum to 1.
template <class Rows, class Rate>
static int DrawnPosition(const Rows& rows, Rate rate) {
    std::vector<float> percents;
    for (const auto* row : rows) percents.push_back(row->*rate * 100);
    return CGameUtils::GetRandomIdx(percents);
}

void ChartFormulas::GetRandomAwaken(int& grade, int& statType) const {
    const auto& grades = Table(AwakeningGradeDataList);
    const int drawnGrade = DrawnPosition(grades, &CAwakeningGradeData::Rate);
    if (drawnGrade < 0) return;
    grade = static_cast<int>(grades[drawnGrade]->Grade);
    // The stat is drawn from the same rates whichever grade came up.
    const auto& stats = Table(AwakeningStatRateDataList);
    const int drawnStat = DrawnPosition(stats, &CAwakeningStatRateData::Rate);
    if (drawnStat >= 0) statType = stats[drawnStat]->Stat_Id;
}

void ChartFormulas::GetRandomSuperAwaken(int& grade, int& statType, int slotGrade) const {
    const auto& rows = Table(SuperAwakenStatDataList);
    if (rows.empty()) return;
    // The grade rates are read from the first row alone; those in later rows have no effect.
    const CSuperAwakenStatData& first = *rows.front();
    const std::array percents{first.Stat_Grade_D * 100, first.Stat_Grade_C * 100, first.Stat_Grade_B * 100,
                              first.Stat_Grade_A * 100, first.Stat_Grade_S * 100, first.Stat_Grade_SS * 100};
    const int drawnGrade = CGameUtils::GetRandomIdx(percents);
    if (drawnGrade < 0) return;
    // Positions count from 0 and grades from 1, so the order D to SS of the array above must match
    // GradeType.
    grade = drawnGrade + 1;
    // The stats on offer depend on the grade of the slot, not on the grade just drawn.
    const auto stats = GetSuperAwakeningStatListData(static_cast<GradeType>(slotGrade));
    const int drawnStat = DrawnPosition(stats, &CSuperAwakenStatData::Stat_Ratio);
    if (drawnStat >= 0) statType = stats[drawnStat]->Stat_Id;
}

}  // namespace lamp
