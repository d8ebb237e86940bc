#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class CItemManager;
struct CItemDataBase;

// How many of an item the player has, and how many it takes. What he gains meanwhile shows at once; what he
// spends, at the next Setup.
class UIInGamePopupItemPanel : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> countText;

    void Setup(const CItemDataBase* item);
    void SetMaxCount(double limit);

    void Enabled() override;
    void Disabled() override;

 private:
    void HandleAddItem(const CItemDataBase* item, double quantity);
    void ReadCount();
    void ShowCount();

    Ref<CItemManager> itemManager;
    const CItemDataBase* itemDataBase = nullptr;
    double curCount = 0, maxCount = 0;  // 0: nothing is needed
};

}  // namespace lamp
