#pragma once
#include <array>
#include <map>
#include <span>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/skills/SkillStates.h"

namespace lamp {

enum class InGameType;
class CCharacterBase;
class CPartnerBase;
class CSkillBase;
class Player;

// The owner of all skills in the battle scene. It holds those that the player can use, in presets of five
// slots; counts their rest; casts what is ready by itself when the player wants that; and is the one door
// through which skills are granted, raised and awakened. Slots and presets are numbered from 1.
class InGameSkillManager : public Component {
 public:
    static Ref<InGameSkillManager> Instance() { return instance; }
    static constexpr int maxPresetCount = 4, maxSlotCount = 5;
    using Slots = std::array<InGameActiveSkillDataPtr, maxSlotCount>;

    std::map<int, Slots>
        DicEquipActiveSkillSlot;  // by preset; one that nobody has asked for is not there yet
    std::vector<InGameActiveSkillDataPtr> EquipActiveSkillList;  // in any preset; only these count their rest
    std::vector<InGameActiveSkillDataPtr> InGameActiveSkillDataList;
    std::vector<InGamePassiveSkillDataPtr> InGamePassiveSkillDataList;
    std::vector<InGamePartnerSkillDataPtr> EquipPartnerSkillDataList;  // whose partner is on the field
    std::vector<InGamePartnerSkillDataPtr> InGamePartnerSkillDataList;
    int CurPresetNum = 1, PrevPresetNum = 1;
    InGameDashDataPtr InGameDashData;  // none until the player has learnt it
    Ref<lamp::Player> Player;
    std::vector<Ref<CSkillBase>> ActiveSkillList;  // at work
    float curPresetChangeTime = 0;                 // until the player may change the preset again

    Event<const CSkillData*, double> OnAddSkill;
    Event<int, const CSkillData*> OnEquipSkill;  // the slot
    Event<int> OnUnequipSkill;
    Event<> OnChangePreset;
    Event<> OnSetupDashSkill;
    Event<InGameActiveSkillDataPtr> OnUseActiveSkill;
    Event<const CSkillData*, int> OnEnhanceActiveSkill;  // by how many levels
    Event<const CSkillData*, int> OnAwakenActiveSkill;   // the row from before

    void Setup();
    void SetupAllActiveSkill();
    void SetupAllPassiveSkillData();
    void SetupAllPartnerSkillData();
    void SetupDashSkill();

    bool IsAutoDash() const;
    void SetAutoDash(bool on);
    bool IsAutoSkill() const;
    void SetAutoSkill(bool on);

    // These are false, and have changed nothing, when it cannot be done.
    bool EquipSkill(int presetNum, int slotNum, const CSkillData* skillData, bool savesData);
    bool UnequipSkill(int presetNum, int slotNum);
    bool UnequipSkill(int presetNum, const CSkillData* skillData);
    bool EquipPartnerSkill(const Ref<CPartnerBase>& partner, const CPartnerData* partnerData);
    bool UnequipPartnerSkill(const CPartnerData* partnerData);
    // The player waits a while between two changes; a change of the battle does not.
    bool ChangePresetNum(int presetNum, bool checkTimeLock, bool showsCombatPower);

    bool IsEquipInGameActiveSkillData(int presetNum, const CSkillData* skillData);
    InGameActiveSkillDataPtr GetEquipInGameActiveSkillData(int presetNum, int slotNum);
    Slots& GetEquipInGameActiveSkillData(int presetNum) { return DicEquipActiveSkillSlot[presetNum]; }
    InGameSkillDataPtr GetInGameSkillData(const CSkillData* skillData) const;
    InGameActiveSkillDataPtr GetInGameActiveSkillData(int skillId) const;
    InGamePartnerSkillDataPtr GetEquipPartnerSkillData(const CPartnerData* partnerData) const;

    void SummonSkills(std::span<const CRewardDataBase> rewards);  // passes over the rest
    void SummonSkills(std::span<const CDropSkillData> skills);
    void SummonSkill(const CSkillData* skillData, double count, bool savesData);
    void LevelUpSkill(const CSkillData* skillData, const std::shared_ptr<CUserSkillDetailData>& entry,
                      int addLevelValue);
    void AwakenSkill(const CSkillData* skillData, const std::shared_ptr<CUserSkillDetailData>& entry);
    // What comes along with a weapon, an armour or a partner; none when nothing does.
    InGamePassiveSkillDataPtr SetPassiveSkillData(const CEquipItemData* equipItemData);
    InGamePartnerSkillDataPtr SetPartnerSkillData(const CPartnerData* partnerData);

    // Casting (battle/skills/SkillCasting.cpp). Slots count from 0 here.
    bool UseActiveSkill(int slotIdx);
    bool UsePassiveSkill(const InGamePassiveSkillDataPtr& skill);
    bool UsePartnerSkill(const Ref<CPartnerBase>& partner, const InGamePartnerSkillDataPtr& skill);
    void UseDash();
    bool IsDashComing() const;  // soon enough to wait for it
    void ChangeInGameActiveSkillSlots(InGameType inGameType);
    void Release(const Ref<CSkillBase>& skill);
    void ReleaseAllActiveSkills();
    void SetActiveAllActiveSkillMeshRenderers(bool isActive);

    void Created() override { instance = this; }
    void FixedStep() override;

 private:
    bool LockPreset();
    void CountRest(float seconds);
    void CastByItself();
    void CastReadyActiveSkill();
    bool IsAtWork(const InGameSkillData& skill) const;
    bool Begin(const Ref<CSkillBase>& work, CCharacterBase& caster, const InGameSkillDataPtr& skill);
    inline static Ref<InGameSkillManager> instance;
};

}  // namespace lamp
