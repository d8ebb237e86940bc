#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

namespace lamp {

// The header of a full screen: a title, a close button, and counters of the goods that matter in it.
//     <UIInGameTitlePanel id="inGameTitlePanel" icon="Gear" localizeKey="Title_Foo"/>
class UIInGameTitlePanel : public Component {
 public:
    Ref<Image> titleIconImage;
    Ref<Text> titleText;
    Ref<Rect> goodsPanel;
    std::vector<Ref<UIInGameGoodsPanel>> inGameGoods;
    Ref<Button> closeButton;
    std::string icon;

    const Ref<Button>& CloseButton() const { return closeButton; }
    void ShowGoods(const std::vector<int>& itemIds);  // these and no others
    void SetActiveGoodsPanel(int idx, bool isActive);
    void SetInGameGoodsPanel(int idx, const CItemDataBase* itemData, bool isGoodsPanelActive = true);
    Ref<UIInGameGoodsPanel> GetUIInGameGoodsPanel(int idx) const;

    void Created() override;
};

}  // namespace lamp
