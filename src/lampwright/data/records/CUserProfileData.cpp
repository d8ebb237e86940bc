/*
 * Keeps the player's profile: level, combat power, worn and shown equipment, accessories by
 * preset, grades, guild name and atlas level. Describe maps these to columns in both directions,
 * and when reading also brings the level and grades into range. Equipping, combat power and grade
 * changes only alter the record, so saving them is left to the caller; AddLevel, EnhanceAtlasStat
 * and ChangeGuildName queue their own changes. Combat power also sets a flag in the stat record,
 * and level and grade changes raise events.
 */
#include "lampwright/data/records/CUserProfileData.h"

#include <algorithm>
#include <ranges>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserStatData.h"

namespace lamp {

static constexpr int accPresets = 4;

std::map<EquipItemType, int> CUserProfileData::NewSlots(int weapon, int armor) {
    std::map<EquipItemType, int> slots;
    // Stops before Aura, so that slot gets no key here. The loop fills zeros first, and the weapon
    // and armor are put over them.
    for (int slot = 1; slot < static_cast<int>(EquipItemType::Aura); ++slot)
        slots[static_cast<EquipItemType>(slot)] = 0;
    slots[EquipItemType::Weapon] = weapon;
    slots[EquipItemType::Armor] = armor;
    return slots;
}

std::vector<int> CUserProfileData::CharGradeIds() {
    std::vector<int> ids;
    for (const CCharGradeData* grade : CharGradeDataList())
        if (grade->CharGrade_Type == 0) ids.push_back(grade->CharGrade_Id);
    return ids;
}

// Without its grades a new player could be paid for the same step again and again.
void CUserProfileData::Init() {
    UserRecord::Init();
    // SetCharGradeLevel refuses a grade that has no key, so each one must be entered here. The
    // value -1 marks a grade not yet reached.
    for (const int grade : CharGradeIds()) CharGradeLevels[grade] = -1;
}

void CUserProfileData::Describe(RecordColumns& columns) {
    COLUMNS(Level, LastAccessTimestamp, LastResetTimestamp, CombatPower)
    const auto slots = std::views::iota(1, static_cast<int>(EquipItemType::Max));
    columns.Family("Equip_", slots, EquipItemIds);
    columns.Family("View_", slots, ViewItemIds);
    if (columns.IsReading()) {
        const auto& tunables = Tunables();
        // The cap applies on reading only: with a maximum of 100, a stored 120 is loaded as 100.
        Level = std::min(Level, tunables.Char_Max_Level);
        // Read but not written here, as the branch runs only while reading.
        columns.Family("Partner_", std::views::iota(1, tunables.Partner_Max_Slot + 1), EquipPartners);
    }
    columns.Family("CharGrade_", CharGradeIds(), CharGradeLevels, -1);
    if (columns.IsReading())
        for (auto& [grade, level] : CharGradeLevels) level = std::max(level, -1);
    DescribeAccessories(columns);
    COLUMNS(GuildName)
    columns.IfPresent("Server", Server);
    columns.Value("AtlasLevel", AtlasStatData->Level);
}

// Preset 1 has no suffix: kind 2 is "EquipAcc_2" in preset 1 and "EquipAcc_2_P3" in preset 3.
static std::string AccColumn(int preset, AccItemType kind) {
    const std::string name = "EquipAcc_" + ToText(static_cast<int>(kind));
    return preset == 1 ? name : name + "_P" + ToText(preset);
}

// An emptied slot is written as an empty text.
void CUserProfileData::DescribeAccessories(RecordColumns& columns) {
    if (!columns.IsReading()) {
        for (const auto& [preset, slots] : EquipAccItemDatas)
            for (const auto& [kind, entry] : slots) {
                if (entry)
                    columns.Write(AccColumn(preset, kind), entry);
                else
                    columns.Write(AccColumn(preset, kind), "");
            }
        return;
    }
    for (int preset = 1; preset <= accPresets; ++preset)
        for (const AccItemType kind : {AccItemType::Ring, AccItemType::Necklace, AccItemType::Earring}) {
            const std::string name = AccColumn(preset, kind);
            // A column without an entry creates no key, so the getters find nothing for that slot.
            if (columns.HasEntry(name)) columns.Read(name, EquipAccItemDatas[preset][kind]);
        }
}

void CUserProfileData::EquipItem(const CEquipItemData* item, bool alsoShow) {
    if (!item) return;
    EquipItemIds[item->EquipItemType] = item->Data_Id;
    if (alsoShow) ViewItemIds[item->EquipItemType] = item->Data_Id;
}

void CUserProfileData::UnequipItem(const CEquipItemData* item) {
    if (!item) return;
    EquipItemIds[item->EquipItemType] = 0;
    // A suit also empties one slot for each of its items, counted up from Cap: three items clear
    // Cap and the two values after it. This relies on the order of EquipItemType. ViewItemIds is
    // left as it was.
    const auto* suit = dynamic_cast<const CSuitSetData*>(item);
    if (!suit) return;
    const int first = static_cast<int>(EquipItemType::Cap);
    for (int i = 0; i < static_cast<int>(suit->Item_Id.size()); ++i)
        EquipItemIds[static_cast<EquipItemType>(first + i)] = 0;
}

void CUserProfileData::EquipAccItem(int preset, AccItemType kind, const AccEntry& entry) {
    if (entry) EquipAccItemDatas[preset][kind] = entry;
}

void CUserProfileData::UnequipAccItem(int preset, AccItemType kind) {
    // The key stays with a null entry instead of being erased, so that the next write puts an
    // empty text over the stored accessory.
    EquipAccItemDatas[preset][kind] = nullptr;
}

const CUserProfileData::AccSlots* CUserProfileData::GetEquippedAccItems(int preset) const {
    const auto found = EquipAccItemDatas.find(preset);
    return found == EquipAccItemDatas.end() ? nullptr : &found->second;
}

CUserProfileData::AccEntry CUserProfileData::GetEquippedUserAccDetailData(int preset,
                                                                          AccItemType kind) const {
    const AccSlots* slots = GetEquippedAccItems(preset);
    // Without slots the iterator is a mere placeholder; the test of slots below comes first and
    // keeps it from being compared. An entry with Id 0 counts as nothing equipped.
    const auto found = slots ? slots->find(kind) : AccSlots::const_iterator();
    return slots && found != slots->end() && found->second && found->second->Id ? found->second : nullptr;
}

bool CUserProfileData::SetCombatPower(double value) {
    // Combat power never goes down here. An equal value passes, so it sets the flag and returns
    // true as well.
    if (value < CombatPower) return false;
    CombatPower = value;
    UserStatData()->IsChangedCombatPower = true;
    return true;
}

int CUserProfileData::GetCharGradeLevel(int grade) const {
    const auto found = CharGradeLevels.find(grade);
    return found == CharGradeLevels.end() ? -1 : found->second;
}

// Gives the highest grade id, not a level: with grade 1 at 3, grade 2 at 0 and grade 3 at -1 it
// returns 2. Without a reached grade it returns 0.
int CUserProfileData::GetCharMaxGradeLevel() const {
    int highest = 0;
    for (const auto& [grade, level] : CharGradeLevels)
        if (level >= 0) highest = std::max(highest, grade);
    return highest;
}

int CUserProfileData::SetCharGradeLevel(int grade, int level) {
    const auto found = CharGradeLevels.find(grade);
    if (found == CharGradeLevels.end()) return -1;
    found->second = level;
    // Raised after the level is stored, so listeners that ask the record see the new one.
    OnChangeCharGradeId.Raise(grade, level);
    return level;
}

int CUserProfileData::AddLevel(int count) {
    const auto& levels = CharLevelDataList();
    // The last row is taken as the highest level, so the chart must be in ascending order. From
    // there on no event is raised and nothing is queued; an empty chart sets no limit.
    if (!levels.empty() && Level >= levels.back()->Level_Id) return Level;
    Level += count;
    OnAddLevel.Raise(count);
    Queue(GetLevelParam());
    return Level;
}

bool CUserProfileData::EnhanceAtlasStat(const CAtlasStatData* atlas) {
    // The limit comes from the row passed in, so at Max_Level 10 a level of 9 still rises and 10
    // returns false with nothing queued.
    if (!atlas || AtlasStatData->Level >= atlas->Max_Level) return false;
    ++AtlasStatData->Level;
    Queue(GetParam());
    return true;
}

void CUserProfileData::ChangeGuildName(const std::string& name) {
    GuildName = name;
    Queue(GetGuildNameParam());
}

}  // namespace lamp
