#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/records/CUserCollectionData.h"

namespace lamp {

// A collection of the book, beside the player's entry for it.
struct InGameCollectionData {
    const CCollectionData* CollectionData = nullptr;
    std::shared_ptr<CUserCollectionDetailData> UserCollectionDetailData;  // none until it is activated

    int CollectionLevel() const {
        return UserCollectionDetailData
                   ? UserCollectionDetailData->Level + UserCollectionDetailData->AwakenLevel
                   : -1;
    }
};
using InGameCollectionDataPtr = std::shared_ptr<InGameCollectionData>;

// The book of collections, in the battle scene. So far it is only read.
class InGameCollectionManager : public Component {
 public:
    using List = std::vector<InGameCollectionDataPtr>;
    static Ref<InGameCollectionManager> Instance() { return instance; }

    int TotalCollectionLevel = 0;
    List WeaponCollectionDataList, ArmorCollectionDataList, SkillCollectionDataList,
        PartnerCollectionDataList, SpecialCollectionDataList;

    void Setup();

    void Created() override { instance = this; }

 private:
    List* ListOf(CollectionType kind);

    inline static Ref<InGameCollectionManager> instance;
};

}  // namespace lamp
