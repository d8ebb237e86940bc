#pragma once
#include <memory>
#include <vector>

#include "lampwright/stats/TimedBuffs.h"

namespace lamp {

class CItemManager;
struct CInGameEquipItemData;

// The owner of the hero's stats in the battle scene. Whatever makes him grow calls the operation of its
// source here as soon as the records have changed, so that the stats always follow them. Calling it again is
// harmless; arguments that are none do nothing. With `bShowCPMsg` the player sees what the change was worth.
class InGameBuffManager : public TimedBuffs {
 public:
    static Ref<InGameBuffManager> Instance() { return instance; }

    int curAwakenPresetNum = 1, PrevAwakenPresetNum = 0;
    int curSuperAwakenPresetNum = 1, PrevSuperAwakenPresetNum = 0;

    void Setup();  // after the managers that hold what the hero owns

    // Equipment
    using EquipItem = std::shared_ptr<CInGameEquipItemData>;
    using Piece = std::shared_ptr<CUserEquipItemDetailData>;
    using Slot = std::shared_ptr<CUserStatAwakenDetailData>;
    void HandleEquipItem(EquipItem item) { SetEquipItemBuff(item); }
    void HandleUnEquipItem(EquipItem item) { ReleaseEquipItemEquipStatBuff(item); }
    void SetEquipItemBuff(const EquipItem& item);
    void ReleaseEquipItemEquipStatBuff(const EquipItem& item);
    void SetEquipItemAwakenBuff(const EquipItem& item);
    void SetEquipItemAwakenBuff(StatusType previous, const CEquipItemData* row, const Piece& piece,
                                const Slot& slot, bool bIsEquipped) {
        Change(true, &PlayerStatus::ReplaceEquipItemAwakenStatData, previous, row, piece, slot, bIsEquipped);
    }
    void ReleaseEquipItemAwakenBuff(const EquipItem& item);
    void SetCostumeItemBuff(const EquipItem& item);
    void SetupAccBuff(const CAccItemData* row, const std::shared_ptr<CUserAccDetailData>& item,
                      bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetAccBuff, row, item);
    }
    void ReleaseAccBuff(const CAccItemData* row, const std::shared_ptr<CUserAccDetailData>& item,
                        bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::ReleaseAccBuff, row, item);
    }
    void SetupAllAccBuff(bool bShowCPMsg);
    void SetupGogoBuff(const CGogoItemData* row, const std::shared_ptr<CUserGogoDetailData>& item,
                       bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetGogoBuff, row, item);
    }
    void SetupAllGogoBuff(bool bShowCPMsg);
    void SetupDecoBuff(const CDecoItemData* row, const std::shared_ptr<CUserDecoDetailData>& item,
                       bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetDecoBuff, row, item);
    }
    void SetupAllDecoBuff(bool bShowCPMsg);

    // Skills and partners
    using Skill = std::shared_ptr<CUserSkillDetailData>;
    using Partner = std::shared_ptr<CUserPartnerDetailData>;
    void SetActiveSkillStatData(const CSkillData* row, const Skill& skill, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetActiveSkillData, row, skill);
    }
    void SetActiveSkillEquipAwakenStatData(const Skill& skill, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetActiveSkillEquipAwakenStatData, skill);
    }
    void SetActiveSkillEquipAwakenStatData(StatusType previous, const Skill& skill, const Slot& slot) {
        Change(true, &PlayerStatus::ReplaceActiveSkillEquipAwakenStatData, previous, skill, slot);
    }
    void ReleaseActiveSkillEquipAwakenStatData(const Skill& skill, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::ReleaseActiveSkillEquipAwakenStatData, skill);
    }
    void SetPassiveSkillHaveStatBuffData(const CSkillData* row) {
        if (row) CharacterStatus.SetPassiveSkillStatData(*row);
    }
    void SetupPartnerBuff(const CPartnerData* row, const Partner& partner, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetPartnerBuff, row, partner, IsEquipped(row));
    }
    void SetupPartnerBuff(StatusType previous, const CPartnerData* row, const Partner& partner,
                          const Slot& slot, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::ReplacePartnerBuff, previous, row, partner, slot, IsEquipped(row));
    }
    void SetupAllPartnerBuff(bool bShowCPMsg);  // the partners themselves do not hear of it
    void ReleasePartnerBuff(const CPartnerData* row, const Partner& partner) {
        if (row && partner) CharacterStatus.ReleasePartnerBuff(*row, *partner);
    }

    // What the hero has raised
    void SetStatEnhanceBuff(const CCharacterEnhanceDataBase* row,
                            const std::shared_ptr<CUserStatEnahanceDetailDataBase>& entry) {
        Change(false, &PlayerStatus::SetCharacterEnhanceStatData, row, entry);
    }
    // False when there is no such preset.
    bool ChangeStatAwakenBuff(int presetNum, bool bShowCPMsg);
    bool ChangeStatSuperAwakenBuff(int presetNum, bool bShowCPMsg);
    void SetStatEnhanceAwakenBuff(StatusType previous, const Slot& slot) {
        Change(true, &PlayerStatus::SetCharacterSP2AwakenStatData, previous, slot);
    }
    void SetStatEnhanceSuperAwakenBuff(StatusType previous, const Slot& slot) {
        Change(true, &PlayerStatus::SetCharacterSuperAwakenStatData, previous, slot);
    }
    void SetCharPowerAwakenBuff(const std::shared_ptr<CUserPowerAwakenDetailData>& slot, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetCharPowerAwakenBuff, slot);
    }
    void SetAllCharPowerAwakenBuff() { Change(false, &PlayerStatus::SetAllCharPowerAwakenBuff); }
    void ReleaseCharPowerAwakenBuffs(const std::vector<std::shared_ptr<CUserPowerAwakenDetailData>>& slots,
                                     bool bShowCPMsg);
    void SetBodyBuff(const std::shared_ptr<CUserBodyDetailData>& slot, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetBodyBuff, slot);
    }
    void SetAllBodyBuff() { Change(false, &PlayerStatus::SetAllBodyBuff); }
    void SetRuneBuff(const std::shared_ptr<CUserRuneDetailData>& rune, bool setColorBuff, bool setLevelBuff,
                     bool bShowCPMsg);
    void ReleaseRuneBuff(const std::shared_ptr<CUserRuneDetailData>& rune, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::ReleaseRuneBuff, rune);
    }
    void SetAllRuneBuff() { Change(false, &PlayerStatus::SetAllRuneBuff); }

    // What he has reached
    void SetCharAdvanceBuff(const CCharGradeData* row, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetCharAdvanceBuff, row);
    }
    void SetAllCharAdvanceBuff() { Change(false, &PlayerStatus::SetAllCharAdvanceBuff); }
    void SetCollectionBuff(const std::shared_ptr<InGameCollectionData>& collection, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetCollectionBuff, collection);
    }
    void SetAllCollectionBuff(bool bShowCPMsg) { Change(bShowCPMsg, &PlayerStatus::SetAllCollectionBuff); }
    void SetupStarBuff(const std::shared_ptr<InGameStarData>& star, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetStarBuff, star);
    }
    void ReleaseStarBuffs(const std::vector<std::shared_ptr<InGameStarData>>& stars, bool bShowCPMsg);
    void SetupAllStarBuff(bool bShowCPMsg);
    void SetComputerBuff(const CComputerData* row, const std::shared_ptr<CUserComputerDetailData>& relic) {
        Change(true, &PlayerStatus::SetComputerBuffData, row, relic);
    }
    void SetAtlasStatBuff(const CAtlasStatData* row, const std::shared_ptr<CUserAtlasStatDetailData>& atlas) {
        Change(true, &PlayerStatus::SetAtlasStatBuffData, row, atlas);
    }
    void SetAllAtlasStatBuff();
    void SetUniverseDungeonBuff(const CDungeonUniverseData* row, bool bShowCPMsg) {
        Change(bShowCPMsg, &PlayerStatus::SetUniverseDungeonBuff, row);
    }
    void SetAllUniverseDungeonBuff() { Change(false, &PlayerStatus::SetAllUniverseDungeonBuff); }

    void Created() override;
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
    inline static Ref<InGameBuffManager> instance;
};

}  // namespace lamp
