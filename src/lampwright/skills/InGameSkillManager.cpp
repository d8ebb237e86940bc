/*
 * Builds the battle states of the player's skills from the saved record and the charts, then keeps
 * them in step as skills are equipped, granted, levelled and awakened. Setup comes first: it picks
 * the preset, fills the list of active skills and only then equips them, since equipping looks
 * skills up in that list. Equipping and unequipping change the record first, then the slots here,
 * then raise an event. The states are shared pointers, so a skill held in several presets has a
 * single rest time. The awakening stats of equipped skills are applied for the current preset
 * only.
 */
#include "lampwright/skills/InGameSkillManager.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(InGameSkillManager, Component)

namespace {

constexpr const char* autoSkillKey = "AutoSkill";
constexpr const char* autoDashKey = "AutoDash";
constexpr const char* formerPresetKey = "CurSkillPresetNum";

CUserSkillData& Owned() {
    return *UserSkillData();
}

void Save(const ColumnBag& columns) {
    Records().AddSaveUserData(Owned(), columns);
}

// Skills that come with a thing need no entry of their own.
std::shared_ptr<CUserSkillDetailData> EntryOfGift(const CSkillData& row) {
    // An entry made here is not added to the record. It only gives the battle state something to
    // read when the player has no saved entry for the skill.
    const auto owned = Owned().GetUserSkillDetailData(&row);
    return owned ? owned : std::make_shared<CUserSkillDetailData>(row.Data_Id, 1);
}

bool OwnsItem(int id) {
    return Items().GetUserItemDetailData(Items().GetItemData(id)) != nullptr;
}

bool OwnsPartner(int id) {
    const auto& partners = PartnerDataList();
    const auto row = std::ranges::find(partners, id, &CPartnerData::Data_Id);
    return row != partners.end() && UserPartnerData()->GetUserPartnerDetailData(*row);
}

// Gives an empty pointer when no skill has the id, so callers test the result. The list itself
// must hold no empty pointers, because each one is followed to read its id.
template <class List>
auto FindSkill(const List& skills, int id) {
    const auto found = std::ranges::find(skills, id, [](const auto& skill) { return skill->Id(); });
    return found == skills.end() ? typename List::value_type() : *found;
}

// Matches a skill to a partner through the row's Open_Item_Id. A null partner or an id below 1
// matches nothing.
template <class List>
auto FindOpenedBy(const List& skills, const CPartnerData* partner) {
    const auto found = std::ranges::find_if(skills, [&](const auto& skill) {
        return partner && partner->Data_Id > 0 && skill->SkillData->Open_Item_Id == partner->Data_Id;
    });
    return found == skills.end() ? typename List::value_type() : *found;
}

// The first row in chart order wins, and its Skill_Type is not looked at.
const CSkillData* RowOpenedBy(int id) {
    const auto& rows = SkillDataList();
    const auto row = std::ranges::find(rows, id, &CSkillData::Open_Item_Id);
    return row == rows.end() ? nullptr : *row;
}

// Every skill of a kind that comes with a thing which the player owns.
template <class Skill>
std::vector<std::shared_ptr<Skill>> GiftsOf(SkillType kind, bool (*owns)(int)) {
    std::vector<std::shared_ptr<Skill>> gifts;
    for (const CSkillData* row : SkillDataList()) {
        // The dash skill is left out because SetupDashSkill keeps it apart in InGameDashData.
        if (row->Skill_Type != kind || row->Data_Id <= 0 || row->Data_Id == DataId::DashSkill) continue;
        if (row->Open_Item_Id <= 0 || !owns(row->Open_Item_Id)) continue;
        gifts.push_back(std::make_shared<Skill>(row, EntryOfGift(*row)));
        gifts.back()->ResetCooltime();
    }
    return gifts;
}

// Gives the slot counted from 1, so that 0 can mean "not in this preset"; a skill at index 2 gives
// 3. Ids are compared rather than row pointers, because AwakenSkill gives a state another row with
// the same id.
int SlotOf(const InGameSkillManager::Slots& slots, const CSkillData* skillData) {
    for (int i = 0; skillData && i < InGameSkillManager::maxSlotCount; ++i)
        if (slots[i] && slots[i]->Id() == skillData->Data_Id) return i + 1;
    return 0;
}

}  // namespace

void InGameSkillManager::Setup() {
    CUserPresetData& presets = *UserPresetData();
    // A number below 1 means that the record holds no preset yet, so the one kept in the local
    // settings is carried over. It is clamped on the way: a stored 7 becomes 4, and no setting at
    // all gives 1. The setting is removed only after the value has been handed over for saving.
    if (presets.Skill < 1) {
        presets.Skill = std::clamp(settings.GetInt(formerPresetKey, 1), 1, maxPresetCount);
        Records().AddSaveUserData(presets, presets.GetSkillPresetParam());
        settings.Remove(formerPresetKey);
    }
    // This has to be set before the skills are equipped, because EquipSkill applies awakening
    // stats only when its preset is the current one.
    CurPresetNum = std::clamp(presets.Skill, 1, maxPresetCount);
    SetupAllActiveSkill();
    SetupAllPassiveSkillData();
    SetupAllPartnerSkillData();
    SetupDashSkill();
}

void InGameSkillManager::SetupAllActiveSkill() {
    InGameActiveSkillDataList.clear();
    for (const auto& entry : Owned().SkillDataList) {
        // The row is looked up by awakening level as well as by id, so a skill awakened earlier
        // starts with the values of its present level.
        const CSkillData* row = Charts().GetSkillData(entry->Id, entry->AwakenLevel);
        if (!row || row->Data_Id <= 0 || row->Skill_Type != SkillType::Active) continue;
        InGameActiveSkillDataList.push_back(std::make_shared<InGameActiveSkillData>(row, entry));
        InGameActiveSkillDataList.back()->ResetCooltime();
    }
    // The second pass needs the full list from the first. Position 0 in the saved ids is slot 1,
    // and ids without an active skill behind them are passed over, leaving that slot alone.
    // Nothing is saved for the equipping itself, as the ids came from the record.
    for (int preset = 1; preset <= maxPresetCount; ++preset) {
        const std::vector<int> ids = Owned().GetEquipSkillIDs(preset);
        for (size_t i = 0; i < ids.size(); ++i)
            if (const auto skill = GetInGameActiveSkillData(ids[i]))
                EquipSkill(preset, static_cast<int>(i) + 1, skill->SkillData, false);
    }
}

void InGameSkillManager::SetupAllPassiveSkillData() {
    InGamePassiveSkillDataList = GiftsOf<InGamePassiveSkillData>(SkillType::Passive, OwnsItem);
}

void InGameSkillManager::SetupAllPartnerSkillData() {
    InGamePartnerSkillDataList = GiftsOf<InGamePartnerSkillData>(SkillType::PartnerSkill, OwnsPartner);
}

void InGameSkillManager::SetupDashSkill() {
    // May be called again once the dash has been learnt: without an entry it stops before the
    // quest and the event, and a state that exists already is kept with its running rest time.
    if (!InGameDashData) {
        const CSkillData* row = Charts().GetSkillData(DataId::DashSkill, 0);
        const auto entry = Owned().GetUserSkillDetailData(row);
        if (!entry) return;
        // The type needs its namespace here, since the member of the same name hides it inside the
        // class.
        InGameDashData = std::make_shared<lamp::InGameDashData>(row, entry);
        InGameDashData->DashRange = Tunables().Dash_Range;
        InGameDashData->ResetCooltime();
    }
    Quests().CheckAndAddQuest(ProgressType::UseAuto, 1, 1);
    OnSetupDashSkill.Raise();
}

bool InGameSkillManager::IsAutoDash() const {
    // Stored as 1 or 0. The default of 1 means that it is on until the player turns it off.
    return settings.GetInt(autoDashKey, 1) == 1;
}
void InGameSkillManager::SetAutoDash(bool on) {
    settings.SetInt(autoDashKey, on);
}
bool InGameSkillManager::IsAutoSkill() const {
    return settings.GetInt(autoSkillKey, 1) == 1;
}
void InGameSkillManager::SetAutoSkill(bool on) {
    settings.SetInt(autoSkillKey, on);
}

bool InGameSkillManager::EquipSkill(int presetNum, int slotNum, const CSkillData* skillData, bool savesData) {
    // The cast lets only active skills through. A null row, a passive skill, the dash or a skill
    // the player does not have ends up as an empty pointer and is refused.
    const auto skill = std::dynamic_pointer_cast<InGameActiveSkillData>(GetInGameSkillData(skillData));
    if (!skill || slotNum < 1 || slotNum > maxSlotCount) return false;
    // The map makes five empty slots the first time a preset is asked for. The reference stays
    // valid during the unequipping below, since a std::map does not move its elements.
    Slots& slots = DicEquipActiveSkillSlot[presetNum];
    // A skill sits in at most one slot of a preset, so it leaves its old slot before it takes the
    // new one. Moving a skill from slot 2 to an occupied slot 4 empties slot 2, then unequips what
    // was in slot 4, then writes place 3 of the record, which counts from 0.
    if (SlotOf(slots, skillData) && !UnequipSkill(presetNum, skillData)) return false;
    if (slots[slotNum - 1] && !UnequipSkill(presetNum, slotNum)) return false;
    if (!Owned().EquipActiveSkill(presetNum, slotNum - 1, skillData)) return false;
    Quests().CheckAndAddQuest(ProgressType::EquipSkill, 1, 1);
    Quests().CheckAndAddQuest(ProgressType::EquipSkill, 2, skillData->Data_Id);
    if (savesData) Save(Owned().GetEquipSkillParam(presetNum));
    slots[slotNum - 1] = skill;
    skill->ResetCooltime();
    // A skill in several presets is listed once; a second entry would make its rest run down twice
    // as fast.
    if (std::ranges::find(EquipActiveSkillList, skill) == EquipActiveSkillList.end())
        EquipActiveSkillList.push_back(skill);
    OnEquipSkill.Raise(slotNum, skillData);
    // For another preset the stats wait until ChangePresetNum makes it the current one.
    if (presetNum == CurPresetNum)
        InGameBuffManager::Instance()->SetActiveSkillEquipAwakenStatData(skill->UserSkillData, true);
    return true;
}

bool InGameSkillManager::UnequipSkill(int presetNum, int slotNum) {
    // A slot out of range is moved to the nearest one, so 0 works on slot 1 and 9 on slot 5.
    // EquipSkill refuses such numbers instead.
    const int place = std::clamp(slotNum, 1, maxSlotCount) - 1;
    if (!Owned().UnequipActiveSkill(presetNum, place)) return false;
    Save(Owned().GetEquipSkillParam(presetNum));
    // The slot must be empty before the presets are searched, or this one would still count as
    // holding the skill. A skill in presets 1 and 3 that leaves preset 1 stays in
    // EquipActiveSkillList; it is dropped from there when it leaves preset 3 too.
    const InGameActiveSkillDataPtr old = std::exchange(DicEquipActiveSkillSlot[presetNum][place], nullptr);
    const auto holdsIt = [&](const auto& preset) { return SlotOf(preset.second, old->SkillData) > 0; };
    if (old && std::ranges::none_of(DicEquipActiveSkillSlot, holdsIt)) std::erase(EquipActiveSkillList, old);
    OnUnequipSkill.Raise(slotNum);
    if (old && presetNum == CurPresetNum)
        InGameBuffManager::Instance()->ReleaseActiveSkillEquipAwakenStatData(old->UserSkillData, true);
    return true;
}

bool InGameSkillManager::UnequipSkill(int presetNum, const CSkillData* skillData) {
    const int slotNum = SlotOf(DicEquipActiveSkillSlot[presetNum], skillData);
    // Slot 0 means that the preset does not hold the skill, and then nothing is touched.
    return slotNum && UnequipSkill(presetNum, slotNum);
}

bool InGameSkillManager::IsEquipInGameActiveSkillData(int presetNum, const CSkillData* skillData) {
    return SlotOf(DicEquipActiveSkillSlot[presetNum], skillData) > 0;
}

InGameActiveSkillDataPtr InGameSkillManager::GetEquipInGameActiveSkillData(int presetNum, int slotNum) {
    const bool isSlot = slotNum >= 1 && slotNum <= maxSlotCount;
    return isSlot ? DicEquipActiveSkillSlot[presetNum][slotNum - 1] : nullptr;
}

InGameSkillDataPtr InGameSkillManager::GetInGameSkillData(const CSkillData* skillData) const {
    if (!skillData) return nullptr;
    if (skillData->Skill_Type == SkillType::Active) return GetInGameActiveSkillData(skillData->Data_Id);
    if (skillData->Skill_Type != SkillType::Passive) return nullptr;
    // The dash is asked for as a passive skill but is not in the passive list, so it is answered
    // before the search. It is null until SetupDashSkill has made it.
    if (skillData->Data_Id == DataId::DashSkill) return InGameDashData;
    return FindSkill(InGamePassiveSkillDataList, skillData->Data_Id);
}

InGameActiveSkillDataPtr InGameSkillManager::GetInGameActiveSkillData(int skillId) const {
    return FindSkill(InGameActiveSkillDataList, skillId);
}

InGamePartnerSkillDataPtr InGameSkillManager::GetEquipPartnerSkillData(
    const CPartnerData* partnerData) const {
    return FindOpenedBy(EquipPartnerSkillDataList, partnerData);
}

bool InGameSkillManager::EquipPartnerSkill(const Ref<CPartnerBase>& partner,
                                           const CPartnerData* partnerData) {
    const auto skill = FindOpenedBy(InGamePartnerSkillDataList, partnerData);
    // The skill must have been granted already, by setup or by SetPartnerSkillData, and a partner
    // whose skill is on the field cannot bring it in twice.
    if (!partner.IsSet() || !skill || GetEquipPartnerSkillData(partnerData)) return false;
    skill->TargetPartner = partner;
    // The partner arrives with a full rest ahead, so the skill is not cast the moment he appears.
    skill->ResetCooltime();
    EquipPartnerSkillDataList.push_back(skill);
    return true;
}

bool InGameSkillManager::UnequipPartnerSkill(const CPartnerData* partnerData) {
    const auto skill = GetEquipPartnerSkillData(partnerData);
    if (!skill) return false;
    std::erase(EquipPartnerSkillDataList, skill);
    // The same state stays in InGamePartnerSkillDataList, so the reference is cleared to keep it
    // from pointing at a partner who has left.
    skill->TargetPartner = {};
    return true;
}

// What both presets hold goes on resting; what is new cannot fire at once.
bool InGameSkillManager::ChangePresetNum(int presetNum, bool checkTimeLock, bool showsCombatPower) {
    // LockPreset is not even called when the caller does not ask for the time lock.
    if (checkTimeLock && !LockPreset()) return false;
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    // This is a copy, because the old slots are needed for the comparison after the current preset
    // has changed. Their stats are released before the new ones are set, so a skill in both
    // presets does not count double.
    const Slots before = DicEquipActiveSkillSlot[CurPresetNum];
    for (const auto& skill : before)
        if (skill) buffs->ReleaseActiveSkillEquipAwakenStatData(skill->UserSkillData, showsCombatPower);
    PrevPresetNum = CurPresetNum;
    CurPresetNum = std::clamp(presetNum, 1, maxPresetCount);
    for (const auto& skill : DicEquipActiveSkillSlot[CurPresetNum]) {
        if (!skill) continue;
        // A skill that is new to the field and has 0.1 seconds or less left starts a full rest,
        // while one with 3 seconds left keeps its 3. Changing to the preset already in use resets
        // nothing, since each of its skills is found in the copy.
        if (std::ranges::find(before, skill) == before.end() && skill->CoolTime <= 0.1f)
            skill->ResetCooltime();
        buffs->SetActiveSkillEquipAwakenStatData(skill->UserSkillData, showsCombatPower);
    }
    OnChangePreset.Raise();
    return true;
}

void InGameSkillManager::SummonSkills(std::span<const CRewardDataBase> rewards) {
    // Rewards may hold things other than skills, and those are passed over here.
    for (const CRewardDataBase& reward : rewards)
        if (reward.skillData && reward.skillData->Data_Id > 0)
            SummonSkill(reward.skillData, reward.Count, true);
}

void InGameSkillManager::SummonSkills(std::span<const CDropSkillData> skills) {
    for (const CDropSkillData& skill : skills) SummonSkill(skill.SkillData, skill.Count, true);
}

void InGameSkillManager::SummonSkill(const CSkillData* skillData, double count, bool savesData) {
    const auto entry = Owned().AddUserSkillDetailData(skillData, count);
    if (!entry) return;
    const bool isActive = skillData->Skill_Type == SkillType::Active;
    // Only the first copy of an active skill needs a battle state and its stat; later copies just
    // add to the record. The new state starts with the row's unshortened rest, which EquipSkill
    // resets when the skill goes into a slot.
    if (isActive && !GetInGameActiveSkillData(skillData->Data_Id)) {
        InGameActiveSkillDataList.push_back(std::make_shared<InGameActiveSkillData>(skillData, entry));
        if (const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance())
            buffs->SetActiveSkillStatData(skillData, entry, true);
    }
    // Repeats are announced too, not just the first gain.
    if (isActive && skillData->Skill_Grade == GradeType::Grade_SS)
        CBackendChatManager::Instance()->AnnounceGain(*skillData);
    OnAddSkill.Raise(skillData, count);
    if (savesData) Save(Owned().GetSkillDataListParam());
}

void InGameSkillManager::LevelUpSkill(const CSkillData* skillData,
                                      const std::shared_ptr<CUserSkillDetailData>& entry, int addLevelValue) {
    if (!skillData || !entry) return;
    // The entry is changed in place, so a battle state that shares it shows the new level at once.
    // The quest counts levels, not calls: raising by 10 adds 10.
    entry->Level += addLevelValue;
    Quests().CheckAndAddQuest(ProgressType::SkillUpgrade, 1, addLevelValue);
    Save(Owned().GetParam(skillData));
    OnEnhanceActiveSkill.Raise(skillData, addLevelValue);
}

void InGameSkillManager::AwakenSkill(const CSkillData* skillData,
                                     const std::shared_ptr<CUserSkillDetailData>& entry) {
    if (!skillData || !entry || entry->AwakenLevel >= Tunables().Skill_Max_Awakening) return;
    ++entry->AwakenLevel;
    // Each awakening level has a row of its own. Going from 2 to 3 puts the row of level 3 into
    // the battle state, so its next rest uses the new values. If the chart has no such row, the
    // old one stays.
    const CSkillData* row = Charts().GetSkillData(skillData->Data_Id, entry->AwakenLevel);
    if (const auto skill = GetInGameActiveSkillData(skillData->Data_Id); skill && row) skill->SkillData = row;
    constexpr int questSkill = 20009;  // a guide quest waits for its awakening level
    if (skillData->Data_Id == questSkill) Quests().CheckAndAddQuest(ProgressType::Etc, 3, entry->AwakenLevel);
    Quests().CheckAndAddQuest(ProgressType::SkillAwakening, 1, 1);
    Save(Owned().GetParam(skillData));
    OnAwakenActiveSkill.Raise(skillData, 1);
}

InGamePassiveSkillDataPtr InGameSkillManager::SetPassiveSkillData(const CEquipItemData* equipItemData) {
    if (!equipItemData || (equipItemData->EquipItemType != EquipItemType::Weapon &&
                           equipItemData->EquipItemType != EquipItemType::Armor))
        return nullptr;
    const CSkillData* row = RowOpenedBy(equipItemData->Data_Id);
    // The item has to be in the player's record before this is called; otherwise there is nothing
    // to grant.
    if (!row || !OwnsItem(equipItemData->Data_Id)) return nullptr;
    const auto skill = std::make_shared<InGamePassiveSkillData>(row, EntryOfGift(*row));
    skill->ResetCooltime();
    InGamePassiveSkillDataList.push_back(skill);
    OnAddSkill.Raise(row, 1);
    return skill;
}

InGamePartnerSkillDataPtr InGameSkillManager::SetPartnerSkillData(const CPartnerData* partnerData) {
    if (!partnerData || partnerData->Data_Id <= 0) return nullptr;
    const CSkillData* row = RowOpenedBy(partnerData->Data_Id);
    if (!row || !OwnsPartner(partnerData->Data_Id)) return nullptr;
    const auto skill = std::make_shared<InGamePartnerSkillData>(row, EntryOfGift(*row));
    // No rest is set here, because EquipPartnerSkill resets it when the partner takes the field.
    InGamePartnerSkillDataList.push_back(skill);
    return skill;
}

}  // namespace lamp
