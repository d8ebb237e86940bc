/*
 * Declares the record of collection progress, split into a list for each kind. Callers pass a
 * chart row, whose type selects the list and whose id selects the entry. Entries are shared, so
 * levels are raised through the returned pointer.
 */
#pragma once
#include <memory>

#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/types/CollectionTypes.h"

namespace lamp {

struct CCollectionData;

struct CUserCollectionDetailData {
    int Id = 0;
    int Level = 0, AwakenLevel = 0;

    void Describe(RecordColumns& columns) { COLUMNS(Id, Level, AwakenLevel) }
};

// The collections that the player has begun, by kind. Nothing here queues a save.
class CUserCollectionData : public UserRecord<CUserCollectionData> {
 public:
    using Entry = std::shared_ptr<CUserCollectionDetailData>;
    using List = SharedList<CUserCollectionDetailData>;

    List WeaponCollectionDataList, ArmorCollectionDataList, SkillCollectionDataList,
        PartnerCollectionDataList, EndingCollectionDataList;

    Entry GetUserCollectionDetailData(const CCollectionData* collection);
    // Appends without looking for an existing entry, so call it once GetUserCollectionDetailData
    // has returned null.
    Entry CreateUserCollectionDetailData(const CCollectionData* collection, int level);

    using UserRecord::GetParam;
    ColumnBag GetParam(const CCollectionData* collection);

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    List* ListOf(CollectionType kind);
};
const std::shared_ptr<CUserCollectionData>& UserCollectionData();

}  // namespace lamp
