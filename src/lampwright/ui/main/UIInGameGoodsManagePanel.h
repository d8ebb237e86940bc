#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

namespace lamp {

struct CGoodsData;

// The main screen's strip of goods. Its button shows all goods in a popup; the area for them in the strip
// itself is filled, but stays closed.
class UIInGameGoodsManagePanel : public Component {
 public:
    Ref<Button> goodsExpandButton;
    Ref<Rect> expandGoodsPanel;
    std::vector<Ref<UIInGameGoodsPanel>> uiInGameGoodsPanelList;
    Ref<UIInGameGoodsPanel> prefObj;
    std::vector<const CGoodsData*> goodsDatas;
    bool isGoodsPanelExpanded = false;

    void Setup();
    void OnClickGoodsExpandButton();

    void Created() override;
    void Started() override { Setup(); }
};

}  // namespace lamp
