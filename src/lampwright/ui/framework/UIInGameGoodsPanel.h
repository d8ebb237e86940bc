#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

class CItemManager;
struct CItemDataBase;

// Counts one kind of item: its icon and how many the player has, kept current while it is shown. A template
// names the item, or whoever owns the panel binds it.
class UIInGameGoodsPanel : public Component {
 public:
    Ref<Text> CountText;
    Ref<Image> IconImage;
    int itemId = 0;  // below 1: the goods decide
    GoodsItemType goodsItemType = GoodsItemType::Gold;
    Ref<CItemManager> itemManager;
    const CItemDataBase* itemDataBase = nullptr;
    double count = 0;
    bool isInitialized = false;

    void Init();
    void Setup(const CItemDataBase* item);  // none clears it
    void Setup(int id);
    void SetActiveIconImage(bool isActive) { IconImage->Object().SetActive(isActive); }
    void HandleAddItem(const CItemDataBase* item, double quantity);

    void Enabled() override;
    void Started() override;
    void Disabled() override;

 private:
    void ShowCount();
};

}  // namespace lamp
