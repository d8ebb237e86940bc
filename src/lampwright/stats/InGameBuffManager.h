/*
 * Turns changes in what the hero owns, wears or has reached into changes of his stats. Most
 * operations are one line: they hand Change a flag for showing combat power, the PlayerStatus
 * method that does the work, and that method's arguments. Several have no such parameter and fix
 * the flag themselves, and two inline ones go straight to CharacterStatus. Methods with a
 * `previous` StatusType replace one awakened stat with another, so the caller must remember the
 * old type before it changes the record. Enabled and Disabled switch the following of the
 * equipment on and off.
 */
#pragma once
#include <memory>
#include <vector>

#include "lampwright/stats/TimedBuffs.h"

namespace lamp {

// Declaring these two is enough, because the header reaches them only through Ref and shared_ptr;
// a source that looks inside them needs their own headers.
class CItemManager;
struct CInGameEquipItemData;

// The owner of the hero's stats in the battle scene. Whatever makes him grow calls the operation of its
// source here as soon as the records have changed, so that the stats always follow them. Calling it again is
// harmless; arguments that are none do nothing. With `showsCombatPower` the player sees what the change was
// worth.
class InGameBuffManager : public TimedBuffs {
 public:
    // Returns what the static reference holds and creates nothing, so a caller that comes before
    // it has been set gets none.
    static Ref<InGameBuffManager> Instance() { return instance; }

    // The current numbers start at 1 and the previous ones at 0, so the two differ until a preset
    // has been changed.
    int curAwakenPresetNum = 1, PrevAwakenPresetNum = 0;
    int curSuperAwakenPresetNum = 1, PrevSuperAwakenPresetNum = 0;

    void Setup();  // after the managers that hold what the hero owns

    // Equipment
    using EquipItem = std::shared_ptr<CInGameEquipItemData>;
    using Piece = std::shared_ptr<CUserEquipItemDetailData>;
    using Slot = std::shared_ptr<CUserStatAwakenDetailData>;
    // Both handlers take the pointer by value, which keeps the item alive until the call returns
    // even if the sender lets go of it meanwhile.
    void HandleEquipItem(EquipItem item) { SetEquipItemBuff(item); }
    void HandleUnequipItem(EquipItem item) { ReleaseEquipItemEquipStatBuff(item); }
    void SetEquipItemBuff(const EquipItem& item);
    void ReleaseEquipItemEquipStatBuff(const EquipItem& item);
    void SetEquipItemAwakenBuff(const EquipItem& item);
    // For a slot whose stat has just been redrawn. The slot already holds the new type by then, so
    // the old one has to come in as `previous`; without it nobody could tell which stat to take
    // the old value from.
    void SetEquipItemAwakenBuff(StatusType previous, const CEquipItemData* row, const Piece& piece,
                                const Slot& slot, bool isEquipped) {
        Change(true, &PlayerStatus::ReplaceEquipItemAwakenStatData, previous, row, piece, slot, isEquipped);
    }
    void ReleaseEquipItemAwakenBuff(const EquipItem& item);
    void SetCostumeItemBuff(const EquipItem& item);
    void SetupAccBuff(const CAccItemData* row, const std::shared_ptr<CUserAccDetailData>& item,
                      bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetAccBuff, row, item);
    }
    void ReleaseAccBuff(const CAccItemData* row, const std::shared_ptr<CUserAccDetailData>& item,
                        bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::ReleaseAccBuff, row, item);
    }
    void SetupAllAccBuff(bool showsCombatPower);
    void SetupGogoBuff(const CGogoItemData* row, const std::shared_ptr<CUserGogoDetailData>& item,
                       bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetGogoBuff, row, item);
    }
    void SetupAllGogoBuff(bool showsCombatPower);
    void SetupDecoBuff(const CDecoItemData* row, const std::shared_ptr<CUserDecoDetailData>& item,
                       bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetDecoBuff, row, item);
    }
    void SetupAllDecoBuff(bool showsCombatPower);

    // Skills and partners
    using Skill = std::shared_ptr<CUserSkillDetailData>;
    using Partner = std::shared_ptr<CUserPartnerDetailData>;
    void SetActiveSkillStatData(const CSkillData* row, const Skill& skill, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetActiveSkillData, row, skill);
    }
    void SetActiveSkillEquipAwakenStatData(const Skill& skill, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetActiveSkillEquipAwakenStatData, skill);
    }
    // Unlike the overload above, this one concerns a single slot and has its flag fixed to true,
    // so the caller cannot keep the change from being shown.
    void SetActiveSkillEquipAwakenStatData(StatusType previous, const Skill& skill, const Slot& slot) {
        Change(true, &PlayerStatus::ReplaceActiveSkillEquipAwakenStatData, previous, skill, slot);
    }
    void ReleaseActiveSkillEquipAwakenStatData(const Skill& skill, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::ReleaseActiveSkillEquipAwakenStatData, skill);
    }
    // Bypasses Change, so no combat power is shown. The row is dereferenced right here, which is
    // why the method has to test it itself.
    void SetPassiveSkillHaveStatBuffData(const CSkillData* row) {
        if (row) CharacterStatus.SetPassiveSkillStatData(*row);
    }
    // IsEquipped(row) is evaluated before Change gets to see its arguments, so IsEquipped has to
    // cope with a row that is none. Its answer is passed along because the partner's record alone
    // does not settle it.
    void SetupPartnerBuff(const CPartnerData* row, const Partner& partner, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetPartnerBuff, row, partner, IsEquipped(row));
    }
    void SetupPartnerBuff(StatusType previous, const CPartnerData* row, const Partner& partner,
                          const Slot& slot, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::ReplacePartnerBuff, previous, row, partner, slot,
               IsEquipped(row));
    }
    void SetupAllPartnerBuff(bool showsCombatPower);  // the partners themselves do not hear of it
    // Also goes past Change: both pointers are dereferenced here, so both are tested, and the
    // player is shown nothing.
    void ReleasePartnerBuff(const CPartnerData* row, const Partner& partner) {
        if (row && partner) CharacterStatus.ReleasePartnerBuff(*row, *partner);
    }

    // What the hero has raised
    void SetStatEnhanceBuff(const CCharacterEnhanceDataBase* row,
                            const std::shared_ptr<CUserStatEnhanceDetailDataBase>& entry) {
        // The flag is fixed to false. One press in InGameEnhanceManager::Enhance can come here
        // once for every row it passes through, and a reset once for every entry.
        Change(false, &PlayerStatus::SetCharacterEnhanceStatData, row, entry);
    }
    // False when there is no such preset.
    bool ChangeStatAwakenBuff(int presetNum, bool showsCombatPower);
    bool ChangeStatSuperAwakenBuff(int presetNum, bool showsCombatPower);
    void SetStatEnhanceAwakenBuff(StatusType previous, const Slot& slot) {
        Change(true, &PlayerStatus::SetCharacterStatPoint2AwakenStatData, previous, slot);
    }
    void SetStatEnhanceSuperAwakenBuff(StatusType previous, const Slot& slot) {
        Change(true, &PlayerStatus::SetCharacterSuperAwakenStatData, previous, slot);
    }
    void SetCharPowerAwakenBuff(const std::shared_ptr<CUserPowerAwakenDetailData>& slot,
                                bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetCharPowerAwakenBuff, slot);
    }
    // With no slot passed in, PlayerStatus has to find the slots itself, and nothing is shown. The
    // body, rune, grade and universe dungeon counterparts below work the same way.
    void SetAllCharPowerAwakenBuff() { Change(false, &PlayerStatus::SetAllCharPowerAwakenBuff); }
    // Takes the same list type that InGameEnhanceManager::ResetPowerAwaken returns, so the slots
    // it has emptied can be handed on as they are.
    void ReleaseCharPowerAwakenBuffs(const std::vector<std::shared_ptr<CUserPowerAwakenDetailData>>& slots,
                                     bool showsCombatPower);
    void SetBodyBuff(const std::shared_ptr<CUserBodyDetailData>& slot, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetBodyBuff, slot);
    }
    void SetAllBodyBuff() { Change(false, &PlayerStatus::SetAllBodyBuff); }
    void SetRuneBuff(const std::shared_ptr<CUserRuneDetailData>& rune, bool setColorBuff, bool setLevelBuff,
                     bool showsCombatPower);
    void ReleaseRuneBuff(const std::shared_ptr<CUserRuneDetailData>& rune, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::ReleaseRuneBuff, rune);
    }
    void SetAllRuneBuff() { Change(false, &PlayerStatus::SetAllRuneBuff); }

    // What he has reached
    void SetCharAdvanceBuff(const CCharGradeData* row, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetCharAdvanceBuff, row);
    }
    void SetAllCharAdvanceBuff() { Change(false, &PlayerStatus::SetAllCharAdvanceBuff); }
    void SetCollectionBuff(const std::shared_ptr<InGameCollectionData>& collection, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetCollectionBuff, collection);
    }
    void SetAllCollectionBuff(bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetAllCollectionBuff);
    }
    void SetupStarBuff(const std::shared_ptr<InGameStarData>& star, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetStarBuff, star);
    }
    void ReleaseStarBuffs(const std::vector<std::shared_ptr<InGameStarData>>& stars, bool showsCombatPower);
    void SetupAllStarBuff(bool showsCombatPower);
    // Relics and the atlas stats below offer no flag; a change of either is shown every time.
    void SetComputerBuff(const CComputerData* row, const std::shared_ptr<CUserComputerDetailData>& relic) {
        Change(true, &PlayerStatus::SetComputerBuffData, row, relic);
    }
    void SetAtlasStatBuff(const CAtlasStatData* row, const std::shared_ptr<CUserAtlasStatDetailData>& atlas) {
        Change(true, &PlayerStatus::SetAtlasStatBuffData, row, atlas);
    }
    void SetAllAtlasStatBuff();
    void SetUniverseDungeonBuff(const CDungeonUniverseData* row, bool showsCombatPower) {
        Change(showsCombatPower, &PlayerStatus::SetUniverseDungeonBuff, row);
    }
    void SetAllUniverseDungeonBuff() { Change(false, &PlayerStatus::SetAllUniverseDungeonBuff); }

    void Created() override;
    // The two calls must stay a pair: what is switched on here has to be switched off in Disabled,
    // or a disabled component would go on reacting to equipment.
    void Enabled() override { FollowEquipment(true); }
    void Disabled() override { FollowEquipment(false); }

 private:
    void FollowEquipment(bool on);
    void SetupEquipment();
    void SetupEnhancements();
    void SetupAwakening();
    void SetupSuperAwakening();
    void SetupRelics();
    void SetupSkills();
    void KeepCombatPower();
    static bool IsEquipped(const CPartnerData* row);  // in the preset in use

    Ref<CItemManager> itemManager;
    // `inline` lets the header define the reference itself, so all sources that include it share
    // one object.
    inline static Ref<InGameBuffManager> instance;
};

}  // namespace lamp
