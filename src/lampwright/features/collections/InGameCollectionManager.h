#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/CUserCollectionData.h"

namespace lamp {

class CItemManager;
struct CInGameEquipItemData;

// A collection of the book, beside the player's entry for it and what he owns of it.
struct InGameCollectionData {
    const CCollectionData* CollectionData = nullptr;
    std::shared_ptr<CUserCollectionDetailData> UserCollectionDetailData;  // none until it is activated
    int CurTotalNeedLevel = 0, CurTotalNeedAwakenLevel = 0;               // of the needed things
    std::vector<int> ActiveNeedList;                                      // those that are owned

    int Level() const { return UserCollectionDetailData ? UserCollectionDetailData->Level : 0; }
    int AwakenLevel() const { return UserCollectionDetailData ? UserCollectionDetailData->AwakenLevel : 0; }
    int CollectionLevel() const { return UserCollectionDetailData ? Level() + AwakenLevel() : -1; }
};
using InGameCollectionDataPtr = std::shared_ptr<InGameCollectionData>;

// The book of collections, in the battle scene. A collection is activated once all that it needs is owned,
// and rises with the levels and awakenings of these things. Each step has a reward, which the caller grants.
class InGameCollectionManager : public Component {
 public:
    using List = std::vector<InGameCollectionDataPtr>;
    static Ref<InGameCollectionManager> Instance() { return instance; }

    int TotalCollectionLevel = 0;
    List WeaponCollectionDataList, ArmorCollectionDataList, SkillCollectionDataList,
        PartnerCollectionDataList, SpecialCollectionDataList;
    Event<CollectionType> OnChangedReceiveReward;  // whether there is a step to take

    void Setup();
    bool CanReceiveReward() const;
    bool CanReceiveReward(CollectionType kind) const;
    InGameCollectionDataPtr GetInGameCollectionData(const CCollectionData* row);

    // Counts anew what the player owns. Whoever raises skills, partners or equipment calls it when he is
    // done; the screen of the book, when it opens.
    void CheckCanEnhanceCollection(CollectionType kind);

    static bool CanEnhance(const InGameCollectionData& collection);  // as it was last counted
    // One step, or all. False: there is none.
    bool EnhanceCollectionLevel(const InGameCollectionDataPtr& collection, Drops& resultItems);
    bool EnhanceAllCollectionLevel(const InGameCollectionDataPtr& collection, Drops& resultItems);
    void CheckCollectionOverLevel(const InGameCollectionData& collection);  // brings it down to its end

    void HandleAddItem(const CItemDataBase* item, double count);
    void HandleAwakenEquipItem(std::shared_ptr<CInGameEquipItemData> item, int addAwakenLevel);
    void HandleSkill() { CheckWithSpecial(CollectionType::Skill); }
    void HandlePartner() { CheckWithSpecial(CollectionType::Partner); }

    void Created() override { instance = this; }
    void Disabled() override { FollowItems(false); }
    void Enabled() override { FollowItems(true); }

 private:
    List* ListOf(CollectionType kind);
    void FollowItems(bool on);
    void FollowSkillsAndPartners();
    void CheckEquipment(const CItemDataBase& item);
    void CheckWithSpecial(CollectionType kind);  // special ones need things of all kinds
    bool TakeStep(InGameCollectionData& collection, Drops& rewards);
    void Finish(const InGameCollectionData& collection);

    Ref<CItemManager> itemManager;
    std::map<CollectionType, bool> canReceive;
    inline static Ref<InGameCollectionManager> instance;
};

}  // namespace lamp
