/*
 * Sorts collection progress into a list for each kind and stores it under columns named by
 * collection id alone. Writing walks the lists, while reading walks the chart, because the chart
 * row tells which list an entry belongs to.
 */
#include "lampwright/data/records/CUserCollectionData.h"

#include "lampwright/data/charts/GrowthRows.h"

namespace lamp {

// Writing goes through this array, so a kind left out here would not be stored.
static constexpr CollectionType kinds[] = {CollectionType::Weapon, CollectionType::Armor,
                                           CollectionType::Skill, CollectionType::Partner,
                                           CollectionType::Ending};

static std::string CollectionColumn(int id) {
    return "Collection_" + ToText(id);
}

CUserCollectionData::List* CUserCollectionData::ListOf(CollectionType kind) {
    return ListOfKind<List>(kind,
                            {&WeaponCollectionDataList, &ArmorCollectionDataList, &SkillCollectionDataList,
                             &PartnerCollectionDataList, &EndingCollectionDataList});
}

void CUserCollectionData::Describe(RecordColumns& columns) {
    if (!columns.IsReading()) {
        for (const CollectionType kind : kinds)
            for (const Entry& entry : *ListOf(kind)) columns.Write(CollectionColumn(entry->Id), entry);
        return;
    }
    for (const CCollectionData* row : RecordColumns::Walked(CollectionDataList())) {
        if (!columns.Has(CollectionColumn(row->Collection_Id))) continue;
        // The new entry is already in its list; the read below fills it through the shared
        // pointer.
        const Entry entry = CreateUserCollectionDetailData(row, 0);
        columns.Read(CollectionColumn(row->Collection_Id), *entry);
        // The chart's id replaces whatever was read, since lookups and column names depend on it.
        entry->Id = row->Collection_Id;
    }
}

CUserCollectionData::Entry CUserCollectionData::GetUserCollectionDetailData(
    const CCollectionData* collection) {
    const List* list = collection ? ListOf(collection->Collection_Type) : nullptr;
    return list ? FindEntry(*list, collection->Collection_Id) : nullptr;
}

CUserCollectionData::Entry CUserCollectionData::CreateUserCollectionDetailData(
    const CCollectionData* collection, int level) {
    // The row must not be null, unlike in the lookup above.
    const auto entry = std::make_shared<CUserCollectionDetailData>(
        CUserCollectionDetailData{collection->Collection_Id, level, 0});
    // For a kind without a list the entry is still returned, but it is neither found nor written
    // later.
    if (List* list = ListOf(collection->Collection_Type)) list->push_back(entry);
    return entry;
}

ColumnBag CUserCollectionData::GetParam(const CCollectionData* collection) {
    const Entry entry = GetUserCollectionDetailData(collection);
    return entry ? ColumnBag().Add(CollectionColumn(entry->Id), entry) : ColumnBag();
}

}  // namespace lamp
