/*
 * Feeds the hero's stats from the player's records, the charts and the items. At scene start,
 * Setup goes through the sources one after another and ends by storing the combat power that
 * results. Later calls alter a single source, mostly through Change, which gets a flag for showing
 * combat power and either a method of PlayerStatus with its arguments or a function that makes
 * several changes. Setup has to come first, because it sets the item manager and the awakening
 * presets that other methods rely on. Both awakenings are read by the same code at scene start and
 * when the preset changes.
 */
#include "lampwright/stats/InGameBuffManager.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/collections/InGameStarManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"

namespace lamp {

DESCRIBE(InGameBuffManager, Component)

void InGameBuffManager::Created() {
    TimedBuffs::Created();
    instance = this;
}

// Does nothing until Setup has stored the item manager, so it can be turned off even if Setup
// never ran.
void InGameBuffManager::FollowEquipment(bool on) {
    if (!itemManager) return;
    if (on) {
        itemManager->OnEquipItem.Add(this, &InGameBuffManager::HandleEquipItem);
        itemManager->OnUnequipItem.Add(this, &InGameBuffManager::HandleUnequipItem);
    } else {
        itemManager->OnEquipItem.Remove(this, &InGameBuffManager::HandleEquipItem);
        itemManager->OnUnequipItem.Remove(this, &InGameBuffManager::HandleUnequipItem);
    }
}

// Scene start

// The preset in use. Old versions kept it on the device.
static int CurrentPreset(int CUserPresetData::*preset, const char* oldKey, const char* column) {
    CUserPresetData& presets = *UserPresetData();
    // A number below 1 means that the record has none yet. The device's number, or 1, then goes
    // into the record, and the old key is removed, so this happens once. The pointer to member
    // lets both kinds of awakening share the code.
    if (presets.*preset < 1) {
        presets.*preset = settings.GetInt(oldKey, 1);
        Records().AddSaveUserData(presets, presets.GetParam({column}));
        settings.Remove(oldKey);
    }
    return presets.*preset;
}

void InGameBuffManager::Setup() {
    // Both preset numbers must be known before SetupAwakening and SetupSuperAwakening, which look
    // up their slots by them.
    curAwakenPresetNum = CurrentPreset(&CUserPresetData::Awaken, "CurAwakenPresetNum", "Awaken");
    curSuperAwakenPresetNum =
        CurrentPreset(&CUserPresetData::SuperAwaken, "CurSuperAwakenPresetNum", "SuperAwaken");
    // Set before the sources are read, since SetupEquipment and SetupSkills use the pointer
    // without a check.
    itemManager = &Items();
    FollowEquipment(true);

    SetupEquipment();
    SetupEnhancements();
    SetupAwakening();
    SetupSuperAwakening();
    SetAdBuffs();
    SetWalkBuffs();
    SetupRelics();
    SetupSkills();
    SetAllCharAdvanceBuff();
    // `false` here and below: while the sources are still being filled in, the combat power is not
    // to be shown.
    SetAllCollectionBuff(false);
    SetupAllPartnerBuff(false);
    SetupAllStarBuff(false);
    SetupAllGogoBuff(false);
    SetupAllAccBuff(false);
    SetAllUniverseDungeonBuff();
    SetAllCharPowerAwakenBuff();
    SetAllBodyBuff();
    SetAllRuneBuff();
    SetupAllDecoBuff(false);
    SetAllAtlasStatBuff();
    // Comes last, because only now does the combat power contain all the sources above.
    KeepCombatPower();
}

void InGameBuffManager::SetupEquipment() {
    const CItemManager& items = *itemManager;
    for (const auto* list : {&items.InGameWeaponItemList, &items.InGameArmorItemList,
                             &items.InGameWingItemList, &items.InGameSuitItemList, &items.InGameAuraItemList})
        for (const auto& item : *list) {
            // Both calls below dereference the user's record, so an item without one is passed
            // over. One that has a record counts even when it is not worn; IsEquip goes along to
            // tell the two apart.
            if (!item->UserItemDetailData) continue;
            CharacterStatus.SetEquipItemStatData(*item->EquipItemData, *item->UserItemDetailData,
                                                 item->IsEquip);
            CharacterStatus.SetEquipItemAwakenStatData(*item->EquipItemData, *item->UserItemDetailData,
                                                       item->IsEquip);
        }
    for (const auto& item : items.InGameCostumeItemList) SetCostumeItemBuff(item);
}

void InGameBuffManager::SetupEnhancements() {
    using Record = CUserStatEnhanceData;
    const Record& record = *UserStatEnhanceData();
    const auto set = [&](const Record::Entry& entry) {
        // An entry whose row is not in the chart is passed over.
        const auto* row = Charts().GetCharacterStatEnhanceData(entry->EnhanceType, entry->Id);
        if (row) CharacterStatus.SetCharacterEnhanceStatData(*row, *entry);
    };
    // All lists but that of critical damage, which is dealt with below.
    for (const auto list : {&Record::AttackEnhanceDataList, &Record::CriticalEnhanceDataList,
                            &Record::VorqriticalEnhanceDataList, &Record::VorqriticalDamageEnhanceDataList,
                            &Record::StatPointEnhanceDataList, &Record::StatPoint2EnhanceDataList,
                            &Record::JewelStatEnhanceDataList, &Record::CloverStatEnhanceDataList,
                            &Record::OrcStatEnhanceDataList, &Record::EssenceStatEnhanceDataList,
                            &Record::PenetStatEnhanceDataList, &Record::PvPStatEnhanceDataList})
        std::ranges::for_each(record.*list, set);

    // Of critical damage only the row that is being raised counts.
    const auto& rows = record.CriticalDamageEnhanceDataList;
    // The first row that is not at its highest level or, once all are, the last one. If the first
    // two of four rows are full, the third is set. Setting them all, as above, would leave the
    // choice to the order of the list, because rows of one stat share a key.
    const auto current = std::ranges::find(rows, false, &CUserStatEnhanceDetailDataBase::IsMaxLevel);
    if (!rows.empty()) set(current == rows.end() ? rows.back() : *current);
}

// A slot that the hero has opened since the presets were read begins with the default bonus of its grade. A
// preset without any slots has never been used, and stays so.
template <class Row>
static CUserStatEnhanceData::Slot OpenedSlot(
    const AwakenPresets& presets, int preset, const Row& row, int slotId,
    CUserStatEnhanceData::Slot (CUserStatEnhanceData::*create)(int, int, int, int, double, bool)) {
    const auto slot = presets.Find(preset, slotId);
    // `roll` stays null if the slot exists, if the preset has no slots at all, or if the chart has
    // no default for the grade. `slot` is then returned as it was found, and the callers pass over
    // an empty one.
    const auto* roll =
        slot || !presets.Find(preset) ? nullptr : Charts().GetAwakeningStatDefaultData(row.Grade);
    // The new slot gets the default stat at its lowest value. `create` is a parameter because the
    // two kinds of awakening have creators of their own.
    return roll ? ((*UserStatEnhanceData()).*create)(preset, slotId, static_cast<int>(roll->Grade),
                                                     roll->Stat_Type, roll->Min_Value, false)
                : slot;
}

// Slots that the hero has not opened yet stay without effect.
void InGameBuffManager::SetupAwakening() {
    const CUserStatEnhanceData& record = *UserStatEnhanceData();
    for (const CStatPoint2LevelData* row : StatPoint2LevelDataList()) {
        // The loop ends at the first row that is too high, so the chart must be sorted by rising
        // level. With rows at 20, 40 and 60 and a StatPoint2Level of 50, the first two slots are
        // read.
        if (row->StatPoint2_Awakening_Level > record.StatPoint2Level) break;
        if (const auto slot =
                OpenedSlot(record.DicStatPoint2AwakenDataList, curAwakenPresetNum, *row, row->Awakening_Slot,
                           &CUserStatEnhanceData::CreateStatAwakenDetailData))
            CharacterStatus.SetCharacterStatPoint2AwakenStatData(StatusType::None, *slot);
    }
}

void InGameBuffManager::SetupSuperAwakening() {
    const CUserStatEnhanceData& record = *UserStatEnhanceData();
    for (const CSuperAwakenLevelData* row : SuperPointDataList()) {
        // Here the hero's own level opens the slots, not the level of his stat points. These rows
        // must be sorted by rising level too.
        if (row->Unlock_Level > UserProfileData()->Level) break;
        if (const auto slot =
                OpenedSlot(record.DicSuperAwakenDataList, curSuperAwakenPresetNum, *row, row->SuperAwaken_Id,
                           &CUserStatEnhanceData::CreateStatSuperAwakenDetailData))
            CharacterStatus.SetCharacterSuperAwakenStatData(StatusType::None, *slot);
    }
}

// A relic may have several rows in the chart, and each one with its id is set. At level 0 it gives
// nothing.
void InGameBuffManager::SetupRelics() {
    for (const auto& relic : UserComputerData()->ComputerDataList)
        for (const CComputerData* row : ComputerDataList())
            if (row->Computer_Id == relic->Id && relic->Level > 0)
                CharacterStatus.SetComputerBuffData(*row, *relic);
}

void InGameBuffManager::SetupSkills() {
    CUserSkillData& record = *UserSkillData();
    // A preset number below 1 is read as the first preset.
    const auto& equipped = record.GetEquipSkillIDs(std::max(UserPresetData()->Skill, 1));
    for (const auto& skill : record.SkillDataList) {
        // The row depends on the skill's awakening level as well as on its id. This part counts
        // for each skill in the record, the one below only for those equipped in the preset.
        if (const auto* row = Charts().GetSkillData(skill->Id, skill->AwakenLevel))
            CharacterStatus.SetActiveSkillData(*row, *skill);
        if (std::ranges::count(equipped, skill->Id))
            CharacterStatus.SetActiveSkillEquipAwakenStatData(*skill);
    }
    // Passive skills come with the item that opens them.
    for (const CSkillData* row : SkillDataList())
        if (row->Skill_Type == SkillType::Passive && row->Data_Id != DataId::DashSkill &&
            row->Open_Item_Id > 0 &&
            itemManager->GetUserItemDetailData(itemManager->GetItemData(row->Open_Item_Id)))
            CharacterStatus.SetPassiveSkillStatData(*row);
}

void InGameBuffManager::KeepCombatPower() {
    CUserProfileData& profile = *UserProfileData();
    // Saved only if SetCombatPower answers true.
    if (profile.SetCombatPower(CombatPower()))
        Records().AddSaveUserData(profile, profile.GetCombatPowerParam());
}

// Equipment

void InGameBuffManager::SetEquipItemBuff(const EquipItem& item) {
    // An empty item is ignored, here and in the calls for equipment that follow.
    if (item)
        Change(true, &PlayerStatus::SetEquipItemStatData, item->EquipItemData, item->UserItemDetailData,
               item->IsEquip);
}
void InGameBuffManager::ReleaseEquipItemEquipStatBuff(const EquipItem& item) {
    if (item) Change(true, &PlayerStatus::ReleaseEquipItemEquipStatData, item->EquipItemData);
}
void InGameBuffManager::SetEquipItemAwakenBuff(const EquipItem& item) {
    if (item)
        Change(true, &PlayerStatus::SetEquipItemAwakenStatData, item->EquipItemData, item->UserItemDetailData,
               item->IsEquip);
}
void InGameBuffManager::ReleaseEquipItemAwakenBuff(const EquipItem& item) {
    // Passes `false` for the combat power, where the other four calls for a single item pass
    // `true`.
    if (item)
        Change(false, &PlayerStatus::ReleaseEquipItemAwakenEquipStat, item->EquipItemData,
               item->UserItemDetailData);
}
void InGameBuffManager::SetCostumeItemBuff(const EquipItem& item) {
    // The item holds its chart row as the general type, so it is cast down to a costume's row
    // first.
    if (item)
        Change(true, &PlayerStatus::SetCostumeItemStatData,
               dynamic_cast<const CCostumeItemData*>(item->EquipItemData), item->UserItemDetailData);
}

void InGameBuffManager::SetupAllAccBuff(bool showsCombatPower) {
    const CItemManager& items = Items();
    // Only what is worn in the current item preset counts. Without such a set, nothing is changed.
    const auto* worn = UserProfileData()->GetEquippedAccItems(items.curPresetNum);
    if (!worn) return;
    // One Change spans the whole list, so that the items count as one change. Empty slots and
    // items whose row is not that of an accessory are passed over.
    Change(showsCombatPower, [&] {
        for (const auto& [slot, item] : *worn)
            if (const auto* row =
                    item ? dynamic_cast<const CAccItemData*>(items.GetItemData(item->Id)) : nullptr)
                CharacterStatus.SetAccBuff(*row, *item);
    });
}

void InGameBuffManager::SetupAllGogoBuff(bool showsCombatPower) {
    // Goes by the chart and asks the record for each row, so whatever the player has counts, with
    // no check of whether it is in use.
    Change(showsCombatPower, [this] {
        for (const CGogoItemData* row : GogoItemDataList())
            if (const auto item = UserGogoData()->GetUserGogoDetailData(row))
                CharacterStatus.SetGogoBuff(*row, *item);
    });
}
void InGameBuffManager::SetupAllDecoBuff(bool showsCombatPower) {
    // As with the Gogo items, having one is enough.
    Change(showsCombatPower, [this] {
        for (const CDecoItemData* row : DecoItemDataList())
            if (const auto item = UserDecoData()->GetUserDecoDetailData(row))
                CharacterStatus.SetDecoBuff(*row, *item);
    });
}

// Partners

bool InGameBuffManager::IsEquipped(const CPartnerData* row) {
    // Without a partner manager no partner counts as equipped. SetupAllPartnerBuff then still sets
    // those that the player has, as not equipped.
    const auto partners = InGamePartnerManager::Instance();
    return partners && partners->CheckAlreadyEquipPartnerInPreset(partners->CurPresetNum, row);
}

void InGameBuffManager::SetupAllPartnerBuff(bool showsCombatPower) {
    // Must be taken before the loop changes the stats. This method does not use Change, so it
    // raises the event itself, with the new value first and the old one second.
    const double before = CombatPower();
    for (const CPartnerData* row : PartnerDataList())
        if (const auto partner = UserPartnerData()->GetUserPartnerDetailData(row))
            CharacterStatus.SetPartnerBuff(*row, *partner, IsEquipped(row));
    if (showsCombatPower) OnChangeCombatPower.Raise(CombatPower(), before);
}

// What the hero has raised and reached

bool InGameBuffManager::ChangeStatAwakenBuff(int presetNum, bool showsCombatPower) {
    // Presets run from 1 to Awaken_Max_Preset. Any other number is refused before anything has
    // changed.
    if (presetNum < 1 || presetNum > Tunables().Awaken_Max_Preset) return false;
    // Has to precede the change below, as SetupAwakening reads the new number. The number in the
    // preset record is not touched here.
    PrevAwakenPresetNum = std::exchange(curAwakenPresetNum, presetNum);
    Change(showsCombatPower, [this] {
        // The old preset has to be cleared as a whole: the new one may have fewer slots or other
        // stats, and SetupAwakening names no previous stat that could be replaced.
        CharacterStatus.ReleaseAllCharacterStatPoint2AwakenStatData();
        SetupAwakening();
    });
    return true;
}
bool InGameBuffManager::ChangeStatSuperAwakenBuff(int presetNum, bool showsCombatPower) {
    // The same limit holds for both kinds of awakening.
    if (presetNum < 1 || presetNum > Tunables().Awaken_Max_Preset) return false;
    PrevSuperAwakenPresetNum = std::exchange(curSuperAwakenPresetNum, presetNum);
    Change(showsCombatPower, [this] {
        // Cleared first for the same reason as in ChangeStatAwakenBuff.
        CharacterStatus.ReleaseAllCharacterSuperAwakenStatData();
        SetupSuperAwakening();
    });
    return true;
}

void InGameBuffManager::ReleaseCharPowerAwakenBuffs(
    const std::vector<std::shared_ptr<CUserPowerAwakenDetailData>>& slots, bool showsCombatPower) {
    // With nothing to release, Change is not called at all.
    if (slots.empty()) return;
    // The release works on chart rows, so each slot is matched to its row by type and slot number.
    Change(showsCombatPower, [&] {
        for (const CPowerAwakeningData* row : PowerAwakeningDataList())
            for (const auto& slot : slots)
                if (row->PowerAwakening_Type == slot->PowerAwakenType && row->Slot_Id == slot->SlotId)
                    CharacterStatus.ReleaseCharPowerAwakenBuff(*row);
    });
}

void InGameBuffManager::SetRuneBuff(const std::shared_ptr<CUserRuneDetailData>& rune, bool setColorBuff,
                                    bool setLevelBuff, bool showsCombatPower) {
    if (!rune) return;
    Change(showsCombatPower, [&] {
        // The two effects below are totals over all runes in the record. A caller that sets
        // several runes can therefore ask for them with the last one only.
        CharacterStatus.SetRuneBuff(*rune);
        if (setColorBuff) CharacterStatus.SetRuneColorEffectBuff();
        if (setLevelBuff) CharacterStatus.SetRuneLevelEffectBuff();
    });
}

void InGameBuffManager::SetupAllStarBuff(bool showsCombatPower) {
    const auto stars = InGameStarManager::Instance();
    // Without a star manager there are no stars to set, and the stats stay as they are.
    if (!stars) return;
    Change(showsCombatPower, [&] {
        for (const auto& star : stars->StarDataList) CharacterStatus.SetStarBuff(*star);
    });
}
void InGameBuffManager::ReleaseStarBuffs(const std::vector<std::shared_ptr<InGameStarData>>& stars,
                                         bool showsCombatPower) {
    if (stars.empty()) return;
    // All the stars go within one Change, so that the loss counts as a single change.
    Change(showsCombatPower, [&] {
        for (const auto& star : stars) CharacterStatus.ReleaseStarBuff(*star);
    });
}

void InGameBuffManager::SetAllAtlasStatBuff() {
    // Has no flag for the combat power and passes `true`, also when Setup calls it. Each row of
    // the chart is set against the same AtlasStatData of the profile.
    Change(true, [this] {
        for (const CAtlasStatData* row : AtlasStatDataList())
            CharacterStatus.SetAtlasStatBuffData(*row, *UserProfileData()->AtlasStatData);
    });
}

}  // namespace lamp
