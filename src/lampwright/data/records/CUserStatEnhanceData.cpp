/*
 * Moves the hero's enhancement levels and awakening slots between the stored columns and the lists
 * in memory, and changes them in play. One table ties a kind of enhancement to its column prefix
 * and its list; reading, writing, lookup and the bags to save go through it. SetEnhanceData finds
 * or makes an entry and sets its level; for StatPoint2 it also counts the usage, which can raise
 * the awakening level and open a slot in every preset. Reading needs the charts and the hero's
 * level in the profile record, so both must be there first.
 */
#include "lampwright/data/records/CUserStatEnhanceData.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

namespace {

using Record = CUserStatEnhanceData;

// Ties a kind to its columns and, by a pointer to member, to its list in whichever record is at
// hand. A column is named by the prefix and the id of the chart row: "Attack_" and 7 give
// "Attack_7".
struct Family {
    EnhanceType kind;
    const char* prefix;
    Record::EntryList Record::*list;
    bool keepsToItsBand = false;  // a stored level outside the chart's band is moved into it
};

// In the order in which they are read and written.
constexpr Family families[] = {
    {EnhanceType::Attack, "Attack_", &Record::AttackEnhanceDataList, true},
    {EnhanceType::Critical, "Critical_", &Record::CriticalEnhanceDataList, true},
    {EnhanceType::CriticalDamage, "CriticalDamage_", &Record::CriticalDamageEnhanceDataList, true},
    {EnhanceType::Vorqritical, "Vorqritical_", &Record::VorqriticalEnhanceDataList, true},
    {EnhanceType::VorqriticalDamage, "VorqriticalDamage_", &Record::VorqriticalDamageEnhanceDataList, true},
    {EnhanceType::StatPoint, "StatPoint_", &Record::StatPointEnhanceDataList},
    {EnhanceType::StatPoint2, "StatPoint2_", &Record::StatPoint2EnhanceDataList},
    {EnhanceType::JewelStat, "JewelStat_", &Record::JewelStatEnhanceDataList},
    {EnhanceType::CloverStat, "CloverStat_", &Record::CloverStatEnhanceDataList},
    {EnhanceType::OrcStat, "OrcStat_", &Record::OrcStatEnhanceDataList, true},
    {EnhanceType::EssenceStat, "EssenceStat_", &Record::EssenceStatEnhanceDataList},
    {EnhanceType::PenetStat, "PenetStat_", &Record::PenetStatEnhanceDataList, true},
    {EnhanceType::PvPStat, "PvPStat_", &Record::PvPStatEnhanceDataList, true}};

// Null for a kind that has no row in the table; callers turn that into no list or an empty bag.
const Family* FamilyOf(EnhanceType kind) {
    const auto* found = std::ranges::find(families, kind, &Family::kind);
    return found == std::end(families) ? nullptr : found;
}

// Walks the chart, not the stored columns, so the list comes out in chart order.
// GetCurrentUserStatEnhanceDetailData relies on that order.
void ReadFamily(RecordColumns& columns, const CDataManager& charts, const Family& family,
                Record::EntryList& list) {
    const auto rowAt = [&](int i) { return charts.GetCharacterStatEnhanceDataToIndex(family.kind, i); };
    // With an empty chart the loop below would end at once and leave the list empty, as if the
    // player had raised nothing.
    if (!rowAt(0)) throw std::runtime_error("the chart of " + std::string(family.prefix) + " is empty");
    for (int i = 0; const CCharacterEnhanceDataBase* row = rowAt(i); ++i) {
        const std::string name = family.prefix + ToText(row->Data_Id);
        // A row without a stored column gets no entry, which is how a row not yet begun is told
        // from one at a low level. An id that the chart repeats is read once.
        if (row->Data_Id < 1 || FindEntry(list, row->Data_Id) || !columns.Has(name)) continue;
        float level = 0;
        columns.Read(name, level);
        // Must come before the band is applied, which would lift a negative level to the default
        // and so make an entry of it.
        if (level < 0) continue;
        // With a default of 1 and a maximum of 100, a stored 0 becomes 1 and a stored 150 becomes
        // 100. Other families keep the stored number.
        if (family.keepsToItsBand)
            level = std::min(std::max(level, static_cast<float>(row->Default_Level)), row->Max_Level);
        // Only the level is stored; whether it is the highest is worked out again from the chart
        // as it is now.
        list.push_back(std::make_shared<CUserStatEnhanceDetailDataBase>(
            CUserStatEnhanceDetailDataBase{row->Data_Id, level, level >= row->Max_Level, family.kind}));
    }
}

}  // namespace

void CUserStatEnhanceData::Describe(RecordColumns& columns) {
    if (columns.IsReading()) {
        for (const Family& family : families) ReadFamily(columns, Charts(), family, this->*family.list);
    } else {
        // Ids below 1 are left out here as they are in reading. The awakening slots are written in
        // this branch but read last, by ReadOpenSlots.
        for (const Family& family : families)
            for (const Entry& entry : this->*family.list)
                if (entry->Id > 0) columns.Write(family.prefix + ToText(entry->Id), entry->Level);
        DicStatPoint2AwakenDataList.Write(columns);
        DicSuperAwakenDataList.Write(columns);
    }
    // Must stand before ReadOpenSlots, which opens slots up to StatPoint2Level: with the initial 1
    // still in place, the slots of higher levels would be passed over.
    COLUMNS(StatPoint2Level, StatPoint2LevelCount, JewelStatLevel, JewelStatLevelCount)
    if (columns.IsReading()) ReadOpenSlots(columns);
}

// Works out from charts and levels which slots are open, and reads the presets against that list.
// At StatPoint2Level 3 the rows of awakening levels 1, 2 and 3 count as open, each with the grade
// of its row.
void CUserStatEnhanceData::ReadOpenSlots(RecordColumns& columns) {
    std::vector<AwakenPresets::OpenSlot> open;
    for (const auto* row : RecordColumns::Walked(StatPoint2LevelDataList()))
        if (row->StatPoint2_Awakening_Level >= 1 && row->StatPoint2_Awakening_Level <= StatPoint2Level)
            open.push_back({row->Awakening_Slot, row->Grade});
    DicStatPoint2AwakenDataList.Read(columns, open);

    // The list is used again; slots left in it from the first set would count as open in the
    // second. These depend on the hero's level instead of StatPoint2Level.
    open.clear();
    const int heroLevel = UserProfileData()->Level;
    for (const auto* row : RecordColumns::Walked(SuperPointDataList()))
        if (row->SuperAwaken_Id >= 1 && row->Unlock_Level <= heroLevel)
            open.push_back({row->SuperAwaken_Id, row->Grade});
    DicSuperAwakenDataList.Read(columns, open);
}

// The const overload calls this one through a const_cast, so nothing may be changed here.
CUserStatEnhanceData::EntryList* CUserStatEnhanceData::ListOf(EnhanceType kind) {
    const Family* family = FamilyOf(kind);
    return family ? &(this->*family->list) : nullptr;
}

CUserStatEnhanceData::Entry CUserStatEnhanceData::GetUserStatEnhanceDetailData(
    const CCharacterEnhanceDataBase* row) const {
    const EntryList* list = row ? ListOf(row->EnhanceType) : nullptr;
    return list ? FindEntry(*list, row->Data_Id) : nullptr;
}

// The row must not be null. No search is made for an entry that is already there, so a second call
// for the same row adds a second one. A kind without a list still gets its entry back, but the
// record doesn't hold it.
CUserStatEnhanceData::Entry CUserStatEnhanceData::CreateUserStatEnhanceDetailData(
    const CCharacterEnhanceDataBase* row, float level) {
    const auto entry = std::make_shared<CUserStatEnhanceDetailDataBase>(
        CUserStatEnhanceDetailDataBase{row->Data_Id, level, level >= row->Max_Level, row->EnhanceType});
    if (EntryList* list = ListOf(row->EnhanceType)) list->push_back(entry);
    // Usage up to the starting level is counted here, so that SetEnhanceData has to add only the
    // step from there.
    if (row->EnhanceType == EnhanceType::StatPoint2)
        AddStatPoint2LevelCount(Charts().GetStatPoint2UsageCost(level));
    return entry;
}

CUserStatEnhanceData::Entry CUserStatEnhanceData::SetEnhanceData(const CCharacterEnhanceDataBase* row,
                                                                 float level, bool savesData) {
    return SetEnhanceData(row, GetUserStatEnhanceDetailData(row), level, savesData);
}

// A missing entry is first made at the default level and then raised. With a default of 1 and a
// `level` of 5, StatPoint2 counts the usage for 1 on creation and then the cost of 4 more levels
// from 1.
CUserStatEnhanceData::Entry CUserStatEnhanceData::SetEnhanceData(const CCharacterEnhanceDataBase* row,
                                                                 Entry entry, float level, bool savesData) {
    if (!entry) entry = CreateUserStatEnhanceDetailData(row, static_cast<float>(row->Default_Level));
    // The old level is needed below, where the cost is reckoned from it.
    const float before = std::exchange(entry->Level, level);
    if (level >= row->Max_Level) entry->IsMaxLevel = true;
    if (row->EnhanceType == EnhanceType::StatPoint2)
        AddStatPoint2LevelCount(Charts().GetCharacterEnhanceCost(row, nullptr, before, level - before));
    // Comes after the usage is counted, because the bag for StatPoint2 also carries the awakening
    // level and its count.
    if (savesData) Queue(GetEnhanceDataParamToUseEnhanceData(row, entry));
    return entry;
}

// For Attack this is the last entry, even at its highest level; for the next four kinds it is the
// first that is not at its highest, and null once all are. Entries at 100 of 100 and 40 of 100
// give the second.
CUserStatEnhanceData::Entry CUserStatEnhanceData::GetCurrentUserStatEnhanceDetailData(
    EnhanceType kind) const {
    if (kind < EnhanceType::Attack || kind > EnhanceType::VorqriticalDamage) return nullptr;
    // Dereferenced without a check, so every kind that passes the range test above needs its row
    // in the table.
    const EntryList& list = *ListOf(kind);
    if (kind == EnhanceType::Attack) return list.empty() ? nullptr : list.back();
    const auto found = std::ranges::find(list, false, [](const Entry& entry) { return entry->IsMaxLevel; });
    return found == list.end() ? nullptr : *found;
}

// With 100 points to acquire, a count of 90 and a usage of 30 make 120: the level rises and 20
// stay. A usage of 250 makes 340, still one level, and the 240 left are weighed against the next
// row in the next call.
void CUserStatEnhanceData::AddStatPoint2LevelCount(double usage) {
    const auto rowOf = [](int level) -> const CStatPoint2LevelData* {
        const auto& rows = StatPoint2LevelDataList();
        const auto found = std::ranges::find(rows, level, &CStatPoint2LevelData::StatPoint2_Awakening_Level);
        return found == rows.end() ? nullptr : *found;
    };
    const CStatPoint2LevelData* row = rowOf(StatPoint2Level);
    // Without a row for the current level the usage is not counted at all.
    if (!row) return;
    StatPoint2LevelCount += usage;
    // At the highest level the count goes on growing. Nothing is queued on this way out; the bag
    // of SetEnhanceData carries the new count.
    if (StatPoint2Level >= Tunables().StatPoint2_Awakening_MaxLevel ||
        StatPoint2LevelCount < row->Acquire_Points)
        return;
    ++StatPoint2Level;
    StatPoint2LevelCount -= row->Acquire_Points;
    Queue(GetStatPoint2LevelParam());

    // Looked up again, since slot and grade belong to the new level. The slot starts with the
    // least value of the grade's default stat; if the row or that stat is missing, the level stays
    // raised and no slot opens.
    row = rowOf(StatPoint2Level);
    const CAwakeningStatData* roll = row ? Charts().GetAwakeningStatDefaultData(row->Grade) : nullptr;
    if (roll)
        CreateAllStatAwakenDetailData(row->Awakening_Slot, static_cast<int>(roll->Grade), roll->Stat_Type,
                                      roll->Min_Value);
}

CUserStatEnhanceData::Slot CUserStatEnhanceData::GetStatAwakenDetailData(
    int preset, const CStatPoint2LevelData* row) const {
    return row ? GetStatAwakenDetailData(preset, row->Awakening_Slot) : nullptr;
}

CUserStatEnhanceData::Slot CUserStatEnhanceData::GetStatSuperAwakenDetailData(
    int preset, const CSuperAwakenLevelData* row) const {
    return row ? GetStatSuperAwakenDetailData(preset, row->SuperAwaken_Id) : nullptr;
}

// Queues all columns of the preset, not just that of the new slot.
CUserStatEnhanceData::Slot CUserStatEnhanceData::CreateStatAwakenDetailData(int preset, int slotId, int grade,
                                                                            int statId, double value,
                                                                            bool isLock) {
    const Slot slot = DicStatPoint2AwakenDataList.Add(preset, slotId, grade, statId, value, isLock);
    Queue(GetAwakenDataParam(preset));
    return slot;
}

CUserStatEnhanceData::Slot CUserStatEnhanceData::CreateStatSuperAwakenDetailData(int preset, int slotId,
                                                                                 int grade, int statId,
                                                                                 double value, bool isLock) {
    const Slot slot = DicSuperAwakenDataList.Add(preset, slotId, grade, statId, value, isLock);
    Queue(GetSuperAwakenDataParam(preset));
    return slot;
}

// Presets count from 1. Each is queued with the one column of its new slot, which starts unlocked.
void CUserStatEnhanceData::OpenInAllPresets(AwakenPresets& presets, int slotId, int grade, int statId,
                                            double value) {
    for (int preset = 1; preset <= Tunables().Awaken_Max_Preset; ++preset)
        Queue(SlotParam(presets, preset, presets.Add(preset, slotId, grade, statId, value, false)));
}

// A missing slot, or one with an id below 1, gives an empty bag.
ColumnBag CUserStatEnhanceData::SlotParam(const AwakenPresets& presets, int preset, const Slot& slot) {
    ColumnBag bag;
    if (slot && slot->SlotId > 0) bag.Add(presets.Column(preset, slot->SlotId), slot);
    return bag;
}

ColumnBag CUserStatEnhanceData::GetEnhanceDataParamToUseEnhanceData(const CCharacterEnhanceDataBase* row) {
    const Entry entry = GetUserStatEnhanceDetailData(row);
    return entry ? GetEnhanceDataParamToUseEnhanceData(row, entry) : ColumnBag();
}

ColumnBag CUserStatEnhanceData::GetEnhanceDataParamToUseEnhanceData(const CCharacterEnhanceDataBase* row,
                                                                    const Entry& entry) {
    const Family* family = FamilyOf(row->EnhanceType);
    if (!family) return {};
    ColumnBag bag;
    // The level columns must be put in first: these assignments replace the whole bag and would
    // drop an entry added before them.
    if (family->kind == EnhanceType::StatPoint2) bag = GetStatPoint2LevelParam();
    if (family->kind == EnhanceType::JewelStat) bag = GetJewelStatLevelParam();
    return bag.Add(family->prefix + ToText(row->Data_Id), entry->Level);
}

}  // namespace lamp
