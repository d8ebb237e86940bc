/*
 * Turns chart rows and the player's records into keyed stat bonuses and writes them to the sources
 * inherited from StatSources, which sums the touched stats again. The public methods share one
 * path: a helper builds the bonuses from row and record, then Set, Replace or Remove applies them.
 * Setting and releasing must arrive at the same stat and key, so both go through the same helpers.
 * Removal ignores the value, which is why several release methods leave the level out. Awakened
 * equipment and partners first get an Awakening that says where their bonuses go.
 */
#include "lampwright/stats/OwnedStats.h"

#include "engine/base/Numbers.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/AwakenedEntry.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"

namespace lamp {

// The bonus for owning a thing grows with its level.
template <class Row>
static StatBonus HaveBonus(const Row& row, const std::string& key, int level = 0) {
    // Level 0 leaves the plain HaveStat_Value. With a value of 10 and an upgrade of 2, level 5
    // gives 10 + 2 * 5 = 20.
    return {row.HaveStat_Id, key, row.HaveStat_Value + row.HaveStat_Upgrade_Value * level};
}
template <class Row>
static StatBonuses HaveBonuses(const Row& row, const std::string& key, double steps) {
    // The steps need not be the level itself: suits pass the level, costumes its square.
    return ListedBonuses(key, row.HaveStat_Ids, row.HaveStat_Values, row.HaveStat_Upgrade_Values, steps);
}
// The level changes the values but not the keys, so a release can leave it out and still name the
// same entries, such as 12_equip_0 and 12_equip_1 for row 12.
template <class Row>
static StatBonuses EquipBonuses(const Row& row, int level = 0) {
    return ListedBonuses(ToText(row.Data_Id) + "_equip_", row.EquipStat_Ids, row.EquipStat_Values,
                         row.EquipStat_Upgrade_Values, level);
}

// Equipment

struct EquipSources {
    // Pointers to members, not to objects, so one constant table serves every instance; the
    // callers bind it with this->*.
    CStatManagedData StatSources::*have, StatSources::*equip = nullptr;  // wings give nothing more when worn
};
static const EquipSources* SourcesOf(EquipItemType slot) {
    using Sources = StatSources;
    static constexpr EquipSources weapon{&Sources::WeaponHaveStatData, &Sources::WeaponEquipStatData},
        armour{&Sources::ArmorHaveStatData, &Sources::ArmorEquipStatData}, wing{&Sources::WingHaveStatData},
        suit{&Sources::SuitSetHaveStatData, &Sources::SuitSetEquipStatData},
        aura{&Sources::AuraHaveStatData, &Sources::AuraEquipStatData};
    switch (slot) {
        case EquipItemType::Weapon:
            return &weapon;
        case EquipItemType::Armor:
            return &armour;
        case EquipItemType::Wing:
            return &wing;
        case EquipItemType::SuitSet:
            return &suit;
        case EquipItemType::Aura:
            return &aura;
        // Other slots have no source here, and the callers then do nothing.
        default:
            return nullptr;
    }
}

// Picks the bonuses by the row's real type. A suit brings lists, the others a single bonus, and a
// wing may add a second one for its level.
static StatBonuses HaveBonuses(const CEquipItemData& row, int level) {
    const std::string id = ToText(row.Data_Id);
    if (const auto* suit = dynamic_cast<const CSuitSetData*>(&row))
        return HaveBonuses(*suit, id + "_have_", level);
    // The key suffix differs for auras. Whatever sets or removes these entries must spell it the
    // same way, or a second entry would stand beside the first.
    StatBonuses bonuses{
        HaveBonus(row, id + (row.EquipItemType == EquipItemType::Aura ? "_have_" : "_have"), level)};
    const auto* wing = dynamic_cast<const CWingItemData*>(&row);
    // The extra wing bonus starts at the level cap and grows with each full multiple of it: with a
    // cap of 10, level 9 gives none, level 10 counts one step and level 25 two. A cap of 0 or less
    // counts no steps, which also avoids a division by zero, and leaves the plain LevelStat_Value.
    if (wing && level >= wing->LevelStat_LevelCap) {
        const int steps = wing->LevelStat_LevelCap > 0 ? level / wing->LevelStat_LevelCap : 0;
        bonuses.emplace_back(wing->LevelStat_Id, id + "_levelCapHave",
                             wing->LevelStat_Value + wing->LevelStat_Increase_Value * steps);
    }
    return bonuses;
}

void OwnedStats::SetEquipItemStatData(const CEquipItemData& row, const CUserEquipItemDetailData& item,
                                      bool isEquipped) {
    const EquipSources* sources = SourcesOf(row.EquipItemType);
    if (!sources) return;
    // The bonus for owning is set whether or not the item is worn. A false isEquipped only skips
    // the worn bonuses; taking off earlier ones is up to ReleaseEquipItemEquipStatData.
    Set(this->*sources->have, HaveBonuses(row, item.Level));
    if (isEquipped && sources->equip) Set(this->*sources->equip, EquipBonuses(row, item.Level));
}

void OwnedStats::ReleaseEquipItemEquipStatData(const CEquipItemData& row) {
    const EquipSources* sources = SourcesOf(row.EquipItemType);
    if (sources && sources->equip) Remove(this->*sources->equip, EquipBonuses(row));
}

void OwnedStats::SetCostumeItemStatData(const CCostumeItemData& row, const CUserEquipItemDetailData& item) {
    // Costumes grow with the square of the level, so level 3 adds nine upgrade steps. The cast
    // comes first so that the product is formed as a double and cannot overflow an int.
    const double steps = static_cast<double>(item.Level) * item.Level;
    Set(CostumeHaveStatData, HaveBonuses(row, ToText(row.Data_Id) + "_", steps));
}

// Awakening

template <class Row>
static StatBonus LevelBonus(const Row& row, const std::string& key, int level, int maxLevel) {
    const auto& values = row.Awakening_HaveStat_2_Values;
    // Levels count from 1 and the list from 0, so level 3 reads values[2]. Level 0, a level above
    // maxLevel or one past the end of the list gives 0, which SetAwakening does not enter.
    const bool isGiven = 0 < level && level <= maxLevel && level <= std::ssize(values);
    return {row.Awakening_HaveStat_2_Id, key, isGiven ? values[level - 1] : 0};
}

// Gathers all that the shared awakening code needs: the two sources, the keys, and how many top
// slots earn the grade bonus. The result refers to this object's own sources, so it must not
// outlive it. Rows that are not CCombinableItemData give an empty optional, and the callers then
// do nothing.
std::optional<StatSources::Awakening> OwnedStats::EquipAwakening(const CEquipItemData& row,
                                                                 const CUserEquipItemDetailData& item) {
    const auto* awakened = dynamic_cast<const CCombinableItemData*>(&row);
    if (!awakened) return {};
    // Whatever is not a weapon counts as armour from here on.
    const bool isWeapon = row.EquipItemType == EquipItemType::Weapon;
    const int slots = isWeapon ? Tunables().Weapon_Max_Awakening : Tunables().Armor_Max_Awakening;
    const std::string id = ToText(row.Data_Id);
    return Awakening{isWeapon ? WeaponAwakenEquipStatData : ArmorAwakenEquipStatData,
                     isWeapon ? WeaponAwakenHaveStatData : ArmorAwakenHaveStatData,
                     id + "_",
                     LevelBonus(*awakened, "AwakenHaveStat_" + id, item.AwakenLevel, slots),
                     {awakened->Awakening_HaveStat_Id, id, awakened->Awakening_HaveStat_Value},
                     slots};
}

void OwnedStats::SetEquipItemAwakenStatData(const CEquipItemData& row, const CUserEquipItemDetailData& item,
                                            bool isEquipped) {
    if (const auto awakening = EquipAwakening(row, item)) SetAwakening(*awakening, item, isEquipped);
}

void OwnedStats::ReplaceEquipItemAwakenStatData(StatusType previous, const CEquipItemData& row,
                                                const CUserEquipItemDetailData& item, const Slot& slot,
                                                bool isEquipped) {
    // The item's list is counted again for the grade bonus, so it should already hold the newly
    // drawn slot.
    if (const auto awakening = EquipAwakening(row, item))
        ReplaceAwakenedSlot(*awakening, item, previous, slot, isEquipped);
}

void OwnedStats::ReleaseEquipItemAwakenEquipStat(const CEquipItemData& row,
                                                 const CUserEquipItemDetailData& item) {
    // Only the slot bonuses go. Those for awakening level and grade belong to owning the item and
    // stay.
    if (const auto awakening = EquipAwakening(row, item))
        Remove(awakening->slots, SlotBonuses(awakening->slotKey, item));
}

// Accessories

static std::string NameOf(AccItemType slot) {
    switch (slot) {
        case AccItemType::Ring:
            return "Ring";
        case AccItemType::Necklace:
            return "Necklace";
        case AccItemType::Earring:
            return "Earring";
        default:
            return "None";
    }
}

// The keys carry the slot's name and not the item's id, for example Acc_Ring_1 for a listed stat
// and AccAwaken_Ring_1 for a rolled one. Rolled stats are numbered by their place in the list, so
// the order must be the same when they are released.
static StatBonuses AccBonuses(const CAccItemData& row, const CUserAccDetailData& item) {
    const std::string slot = NameOf(row.Acc_Type);
    StatBonuses bonuses = ListedBonuses("Acc_" + slot + "_", row.EquipStats, row.EquipStat_Value,
                                        row.EquipStat_Upgrade_Value, item.Level, 1);
    int number = 0;
    for (const auto& rolled : item.StatDataList)
        bonuses.emplace_back(rolled->Id, "AccAwaken_" + slot + "_" + ToText(++number), rolled->Value);
    return bonuses;
}

void OwnedStats::SetAccBuff(const CAccItemData& row, const CUserAccDetailData& item) {
    Set(AccStatData, AccBonuses(row, item));
}
void OwnedStats::ReleaseAccBuff(const CAccItemData& row, const CUserAccDetailData& item) {
    // Pass the accessory that is coming off, not its successor: stats are part of what is removed,
    // and the new one may list others.
    Remove(AccStatData, AccBonuses(row, item));
}

// Finds and decorations

void OwnedStats::SetGogoBuff(const CGogoItemData& row, const CUserGogoDetailData& item) {
    Set(GogoStatData, HaveBonus(row, "Gogo_" + ToText(row.Data_Id), item.Level));
}
void OwnedStats::ReleaseGogoBuff(const CGogoItemData& row) {
    Remove(GogoStatData, HaveBonus(row, "Gogo_" + ToText(row.Data_Id)));
}
void OwnedStats::SetDecoBuff(const CDecoItemData& row, const CUserDecoDetailData& item) {
    // Decorations share the source with the finds; the prefixes keep a find and a decoration with
    // equal ids apart.
    Set(GogoStatData, HaveBonus(row, "Deco_" + ToText(row.Data_Id), item.Level));
}

// Skills

static std::string SlotKey(const CUserSkillDetailData& skill) {
    // Built from the record's id, as the methods for awakened skill slots get no chart row, apart
    // from the slot itself.
    return ToText(skill.Id) + "_";
}

void OwnedStats::SetActiveSkillData(const CSkillData& row, const CUserSkillDetailData& skill) {
    Set(ActiveSkillStatData, HaveBonus(row, ToText(row.Data_Id) + "_HaveStat", skill.Level));
}
void OwnedStats::ReleaseActiveSkillData(const CSkillData& row) {
    Remove(ActiveSkillStatData, HaveBonus(row, ToText(row.Data_Id) + "_HaveStat"));
}
void OwnedStats::SetActiveSkillEquipAwakenStatData(const CUserSkillDetailData& skill) {
    Set(ActiveSkillAwakenEquipStatData, SlotBonuses(SlotKey(skill), skill));
}
void OwnedStats::ReplaceActiveSkillEquipAwakenStatData(StatusType previous, const CUserSkillDetailData& skill,
                                                       const Slot& slot) {
    // The slot already holds its new stat, so the old one has to come in as previous for its entry
    // to be found.
    Replace(ActiveSkillAwakenEquipStatData, previous, SlotBonus(SlotKey(skill), slot));
}
void OwnedStats::ReleaseActiveSkillEquipAwakenStatData(const CUserSkillDetailData& skill) {
    Remove(ActiveSkillAwakenEquipStatData, SlotBonuses(SlotKey(skill), skill));
}
void OwnedStats::SetPassiveSkillStatData(const CSkillData& row) {
    // No level is passed, so a passive skill gives its plain HaveStat_Value.
    Set(PassiveSkillStatData, HaveBonus(row, ToText(row.Data_Id)));
}

// Partners

StatSources::Awakening OwnedStats::PartnerAwakening(const CPartnerData& row,
                                                    const CUserPartnerDetailData& partner) {
    const std::string id = ToText(row.Data_Id);
    const int slots = Tunables().Partner_Max_Awakening;
    // Slots and owned bonuses go to the same source here, so the keys alone keep them apart:
    // _awakenEquip_ with the slot's number, _awakenHave2 for the level and _awakenHave for the
    // grade.
    return {PartnerStatData,
            PartnerStatData,
            id + "_awakenEquip_",
            LevelBonus(row, id + "_awakenHave2", partner.AwakenLevel, slots),
            {row.Awakening_HaveStat_Id, id + "_awakenHave", row.Awakening_HaveStat_Value},
            slots};
}

void OwnedStats::SetPartnerBuff(const CPartnerData& row, const CUserPartnerDetailData& partner,
                                bool isEquipped) {
    Set(PartnerStatData, HaveBonus(row, ToText(row.Data_Id) + "_have", partner.Level));
    SetAwakening(PartnerAwakening(row, partner), partner, isEquipped);
    if (isEquipped) Set(PartnerStatData, EquipBonuses(row, partner.Level));
}

void OwnedStats::ReplacePartnerBuff(StatusType previous, const CPartnerData& row,
                                    const CUserPartnerDetailData& partner, const Slot& slot,
                                    bool isEquipped) {
    ReplaceAwakenedSlot(PartnerAwakening(row, partner), partner, previous, slot, isEquipped);
}

// Takes away what depends on the partner being equipped: slot and equip bonuses. The bonuses for
// owning, awakening level and grade remain in PartnerStatData.
void OwnedStats::ReleasePartnerBuff(const CPartnerData& row, const CUserPartnerDetailData& partner) {
    Remove(PartnerStatData, SlotBonuses(PartnerAwakening(row, partner).slotKey, partner));
    Remove(PartnerStatData, EquipBonuses(row));
}

}  // namespace lamp
