#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

namespace lamp {

// The head of a popup: a title, a close button, and counters of the goods that matter in it.
class UIInGameTitlePanel : public Component {
 public:
    Ref<Image> titleIconImage;
    Ref<Text> titleText;
    Ref<Rect> goodsPanel;
    std::vector<Ref<UIInGameGoodsPanel>> inGameGoods;
    Ref<Button> closeButton;
    bool bInitialized = false;

    const Ref<Button>& CloseButton() const { return closeButton; }
    void Init();
    void Setup() { Init(); }
    void SetActiveGoodsPanel(int idx, bool bActive);
    void SetInGameGoodsPanel(int idx, const CItemDataBase* itemData, bool bActiveGoodsPanel = true);
    Ref<UIInGameGoodsPanel> GetUIInGameGoodsPanel(int idx) const;

    void Started() override { Setup(); }
};

}  // namespace lamp
