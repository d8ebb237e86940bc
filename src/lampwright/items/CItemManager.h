#pragma once
#include <optional>

#include "lampwright/items/ItemCrafting.h"

namespace lamp {

// What the player owns, and every way in which that changes. The manager lives as long as the application;
// its lists are built from the records and the charts each time the battle scene starts, and empty after a
// log-out.
class CItemManager : public ItemCrafting {
 public:
    static constexpr const char* accPresetKey = "accPresetNum";  // where old versions kept the preset

    bool bInitialized = false;
    Event<> OnInitialized;  // once

    void Init();
    void Setup();
    void Release();

    // Levels grant stat points. What is missing is given, what is too much is taken; tells how many.
    double CheckAndAddStatPoint();
    void HandleChangePlayerLevel(int addLevel);
    void RechargeTicketItems();  // for the day

 private:
    void SetupAccPreset();
    template <class Record>
    void SetupOwned(const Record& record);
    template <class Record>
    void SetupWorn(const Record& record, EquipItemType slot);
    void SetupWings();
    void SetupPieces();
    void OwnPieces(const std::vector<int>& ids);
    void SetupAccessories();
    std::optional<Drops> LevelRewards(int oldLevel, int newLevel) const;
};

CItemManager& Items();

}  // namespace lamp
