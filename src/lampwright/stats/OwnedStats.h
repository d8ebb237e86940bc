/*
 * Declares the layer of the stats that is fed by single possessions. Callers pass the chart row,
 * which names the stats and their growth, together with the player's record, which holds level and
 * awakened slots. Set methods may be called again after a change, since equal stats and keys are
 * overwritten. When a stat itself changes, the Replace methods need the previous one, or its entry
 * would stay behind.
 */
#pragma once
#include <optional>

#include "lampwright/stats/StatSources.h"

namespace lamp {

// Declarations are enough here, as the rows and records are taken by reference only.
struct CAccItemData;
struct CCostumeItemData;
struct CDecoItemData;
struct CEquipItemData;
struct CGogoItemData;
struct CPartnerData;
struct CSkillData;
struct CUserAccDetailData;
struct CUserDecoDetailData;
struct CUserEquipItemDetailData;
struct CUserGogoDetailData;
struct CUserPartnerDetailData;
struct CUserSkillDetailData;

// What the hero gains from things that he owns, wears or takes along: equipment, accessories, finds, skills
// and partners. Nearly all of them give one bonus for being owned and others while they are equipped.
class OwnedStats : public StatSources {
 public:
    using Slot = CUserStatAwakenDetailData;

    // Call it again after a level change. It adds worn bonuses when isEquipped is true but removes
    // none when it is false.
    void SetEquipItemStatData(const CEquipItemData& row, const CUserEquipItemDetailData& item,
                              bool isEquipped);
    void ReleaseEquipItemEquipStatData(const CEquipItemData& row);
    void SetEquipItemAwakenStatData(const CEquipItemData& row, const CUserEquipItemDetailData& item,
                                    bool isEquipped);
    // For one slot whose stat was drawn anew; previous is the stat it gave before.
    void ReplaceEquipItemAwakenStatData(StatusType previous, const CEquipItemData& row,
                                        const CUserEquipItemDetailData& item, const Slot& slot,
                                        bool isEquipped);
    void ReleaseEquipItemAwakenEquipStat(const CEquipItemData& row, const CUserEquipItemDetailData& item);
    void SetCostumeItemStatData(const CCostumeItemData& row, const CUserEquipItemDetailData& item);

    // The slot decides: another ring replaces the first one's bonuses, once those are released.
    void SetAccBuff(const CAccItemData& row, const CUserAccDetailData& item);
    // Needs the record too, because the rolled stats to remove are listed there.
    void ReleaseAccBuff(const CAccItemData& row, const CUserAccDetailData& item);

    void SetGogoBuff(const CGogoItemData& row, const CUserGogoDetailData& item);
    void ReleaseGogoBuff(const CGogoItemData& row);
    void SetDecoBuff(const CDecoItemData& row, const CUserDecoDetailData& item);

    void SetActiveSkillData(const CSkillData& row, const CUserSkillDetailData& skill);
    void ReleaseActiveSkillData(const CSkillData& row);
    // Covers all awakened slots of the skill, while the Replace method below touches just one.
    void SetActiveSkillEquipAwakenStatData(const CUserSkillDetailData& skill);
    void ReplaceActiveSkillEquipAwakenStatData(StatusType previous, const CUserSkillDetailData& skill,
                                               const Slot& slot);
    void ReleaseActiveSkillEquipAwakenStatData(const CUserSkillDetailData& skill);
    void SetPassiveSkillStatData(const CSkillData& row);

    void SetPartnerBuff(const CPartnerData& row, const CUserPartnerDetailData& partner, bool isEquipped);
    void ReplacePartnerBuff(StatusType previous, const CPartnerData& row,
                            const CUserPartnerDetailData& partner, const Slot& slot, bool isEquipped);
    // Leaves the bonuses for owning the partner in place.
    void ReleasePartnerBuff(const CPartnerData& row, const CUserPartnerDetailData& partner);

 private:
    // Empty for equipment that cannot be awakened.
    std::optional<Awakening> EquipAwakening(const CEquipItemData& row, const CUserEquipItemDetailData& item);
    Awakening PartnerAwakening(const CPartnerData& row, const CUserPartnerDetailData& partner);
};

}  // namespace lamp
