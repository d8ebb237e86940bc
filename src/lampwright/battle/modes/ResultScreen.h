#pragma once
#include <memory>
#include <string>
#include <vector>

#include "lampwright/data/charts/Rewards.h"

namespace lamp {

struct CUserAccDetailData;
struct CDungeonDataBase;
struct CPvPGradeData;
struct CSuddenShopData;
struct CWorldData;

// The screen that ends a content ("UIInGameDungeonResultPopup"), as the battle knows it: it shows how it went
// and leads on to the next step, to the same again, or back to the road.
class ResultScreen {
 public:
    virtual ~ResultScreen() = default;
    virtual void Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
                       const std::string& desc) = 0;
    virtual void Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
                       const std::vector<CDropItemData>& rewards, const std::string& desc) = 0;
    virtual void Setup(const CWorldData* world, const CDungeonDataBase* step,
                       const std::shared_ptr<CUserAccDetailData>& accessory, bool isChanged,
                       bool isClear) = 0;
    virtual void Setup(const CWorldData* world, const CPvPGradeData* grade, int battleScore, int upScore,
                       bool isClear, const std::string& desc) = 0;
};

// The hall from which contents are entered ("UIInGameDungeonSelectPopup").
class EntryHall {
 public:
    virtual ~EntryHall() = default;
    virtual void OnClickUIInGameDungeonCards(const CWorldData* world) = 0;  // selects its card
};

// The screen of a package that is on offer for a short time ("UIInGameSuddenPackagePopup").
class PackageScreen {
 public:
    virtual ~PackageScreen() = default;
    virtual void Setup(const CSuddenShopData* package) = 0;
};

}  // namespace lamp
