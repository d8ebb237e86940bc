#pragma once
#include <span>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/SaveQueue.h"
#include "lampwright/items/ShopOffers.h"

namespace lamp {

// The one door through which anything is gained, and with a negative count spent: it changes the player's
// record and queues the change, opens boxes, and tells quests and listeners. Fractions of a count are
// dropped. Nothing stops a count from falling below 0: who spends asks first whether there is enough.
class ItemGains : public ShopOffers {
 public:
    using Rewards = std::vector<CRewardDataBase>;

    Event<> OnAdSkip;                               // advertisements are paid off
    Event<const CItemDataBase*, double> OnAddItem;  // after the change; below 0 when it was spent

    // What was gained is added to `results`, for boxes what was in them.
    void AddItem(const CItemDataBase* item, double count, Rewards* results = nullptr,
                 SaveDataType saveDataType = SaveDataType::Immediately);
    void AddItem(int itemID, double count, Rewards* results = nullptr,
                 SaveDataType saveDataType = SaveDataType::Immediately) {
        AddItem(GetItemData(itemID), count, results, saveDataType);
    }
    void AddItem(const CDropItemData& drop, Rewards* results = nullptr) {
        AddItem(drop.ItemData, drop.Count, results);
    }
    // Passes over skills and partners.
    void AddItems(std::span<const CRewardDataBase> rewards, Rewards* results = nullptr,
                  SaveDataType saveDataType = SaveDataType::Immediately);
    void AddItems(std::span<const CDropItemData> drops, Rewards* results = nullptr,
                  SaveDataType saveDataType = SaveDataType::Immediately);

 protected:
    void Save(const CItemDataBase& item, SaveDataType saveDataType = SaveDataType::Immediately);
    CRewardDataBase RewardOf(int id, double count) const;  // of whatever has this id
    void GiveSkillsAndPartners(const Rewards& contents, Rewards* results);

 private:
    bool Keep(const CItemDataBase& item, double count);
    void ShowEquipment(const CEquipItemData& row);
    void ApplyPassiveSkill(const CEquipItemData& row) const;
    void GainPieces(const std::vector<int>& ids);
    void HandleAdSkip();
    void OpenRandomBox(const CGotchaItemData& box, double count, Rewards* results, SaveDataType saveDataType);
    void OpenGoodsBox(const CGoodsBoxData& box, double count, Rewards* results);
};

}  // namespace lamp
