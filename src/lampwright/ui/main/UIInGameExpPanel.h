/*
 * Declares a gauge that keeps its own copy of level and experience, so a gain can be drawn without
 * reading the records again.
 */
#pragma once
#include "engine/ui/Graphic.h"

namespace lamp {

class CItemManager;
struct CCharLevelData;
struct CItemDataBase;

// How far the hero is to his next level.
class UIInGameExpPanel : public Component {
 public:
    Ref<Image> gaugeImage;
    double CurExp = 0;
    // Stands in until a level row is found, so an early gain barely moves the bar.
    double MaxExp = 1e8;
    int CurLevel = 1;
    const CCharLevelData* CharLevelData = nullptr;
    Ref<CItemManager> ItemManager;
    const CItemDataBase* expItemData = nullptr;

    void Setup();
    void HandleAddExp(const CItemDataBase* item, double value);

    void Enabled() override;
    void Started() override { Setup(); }
    void Disabled() override;

 private:
    void ShowGauge();
};

}  // namespace lamp
