#pragma once
#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"

namespace lamp {

struct CUserPartnerDetailData;

// A partner, and the player's entry for it: none while he doesn't own it.
struct CInGamePartnerData {
    const CPartnerData* PartnerData = nullptr;
    std::shared_ptr<CUserPartnerDetailData> UserPartnerDetailData;

    int Id() const;
};
using InGamePartnerDataPtr = std::shared_ptr<CInGamePartnerData>;

// The owner of the companions in the battle scene: which the player has, which each preset takes along, and
// the one door through which they are gained, raised, awakened and merged. Slots and presets are numbered
// from 1. What is false, or an empty result, has changed nothing.
class InGamePartnerManager : public Component {
 public:
    static Ref<InGamePartnerManager> Instance() { return instance; }
    using Partners = std::vector<InGamePartnerDataPtr>;
    using Selection = std::vector<std::pair<InGamePartnerDataPtr, double>>;  // so many copies of each

    Partners HavePartnerDataList, NoneHavePartnerDataList;  // the best grade first
    Partners EquipPartnerDataList;                          // in any preset
    std::map<int, Partners> DicEquipPartnerSlot;            // by preset; none for an empty slot
    int CurPresetNum = 1;   // in use, which a content may have brought: the record keeps the player's own
    int PrevPresetNum = 1;  // in use before the last change
    int maxSlotCount = 3, maxPresetNum = 3;

    Event<const CPartnerData*, double> OnAddPartner;
    Event<int, const CPartnerData*> OnEquipPartner;  // the slot
    Event<int> OnUnequipPartner;
    Event<InGamePartnerDataPtr, int> OnEnhancePartner;  // by how many levels
    Event<const CPartnerData*, int> OnAwakenPartner;
    Event<> OnChangePreset;  // others come along now

    void Setup();

    InGamePartnerDataPtr GetHaveInGamePartnerData(int partnerId) const;
    InGamePartnerDataPtr GetHaveInGamePartnerData(const CPartnerData* partner) const;
    InGamePartnerDataPtr GetNoneHaveInGamePartnerData(const CPartnerData* partner) const;
    Partners& GetEquipInGamePartnerDatas(int presetNum);  // always `maxSlotCount` slots
    InGamePartnerDataPtr GetEquipInGamePartnerData(int presetNum, int slotNum);
    bool CheckAlreadyEquipPartnerInPreset(int presetNum, const CPartnerData* partner);

    // Into a slot, out of which goes whoever is there. Within a preset a partner moves.
    bool EquipPartner(int presetNum, int slotNum, const CPartnerData* partner, bool savesData = true);
    bool UnequipPartner(int presetNum, int slotNum);
    bool UnequipPartner(int presetNum, const CPartnerData* partner);
    bool ChangePresetNum(int presetNum);  // keeps it nowhere

    void AddPartner(const CPartnerData* partner, double count, bool sorts = true, bool savesData = true);
    void AddPartners(std::span<const CRewardDataBase> rewards);  // passes over the rest
    void SortHavePartnerDataList();
    void SortNoneHavePartnerDataList();

    // These tell the player why not. Whoever calls applies the partner's buff.
    bool EnhancePartner(const InGamePartnerDataPtr& partner, int addLevel);
    // The row is that of its awakening level.
    bool AwakenPartner(const InGamePartnerDataPtr& partner, const CPartnerLevelData* level);
    // Of each grade as many groups of five as there are; what is taken leaves the selection. They give
    // fragments and these boxes. Returns all that was gained.
    Rewards MergePartners(Selection& materials, std::span<const CDropItemData> boxes);

    void Created() override { instance = this; }

 private:
    void Own(const CPartnerData* partner, const std::shared_ptr<CUserPartnerDetailData>& entry);
    static void SetupBuff(const InGamePartnerDataPtr& partner, bool showsCombatPower);

    inline static Ref<InGamePartnerManager> instance;
};

}  // namespace lamp
