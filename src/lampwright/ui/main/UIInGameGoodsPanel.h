#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class CItemManager;
struct CItemDataBase;

// Counts one kind of goods: its icon and how many the player has, kept current while it is shown.
class UIInGameGoodsPanel : public Component {
 public:
    Ref<Text> CountText;
    Ref<Image> IconImage;

    void Setup(const CItemDataBase* _itemDataBase);
    void SetActiveIconImage(bool bActive) { IconImage->Object().SetActive(bActive); }
    void HandleAddItem(const CItemDataBase* _itemDataBase, double _count);

    void Enabled() override;
    void Disabled() override;

 private:
    void ShowCount();
    const CItemDataBase* itemDataBase = nullptr;
    double count = 0;
};

}  // namespace lamp
