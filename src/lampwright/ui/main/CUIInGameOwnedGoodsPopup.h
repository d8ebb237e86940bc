#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"

namespace lamp {

// All goods there are, with how many the player owns, what they are for and where to get them. It opens on
// the one that was looked at last.
class CUIInGameOwnedGoodsPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameOwnedGoodsCard>> inGameOwnedGoodsCards;
    Ref<Image> iconImage;
    Ref<Text> countText, nameText, descText, desc2Text;

    void Setup() override;
    void OnClickInGameOwnedGoodsCards(int idx);

 private:
    void ShowGoods(const CGoodsData& goods);
    int chosen = 0;
};

}  // namespace lamp
