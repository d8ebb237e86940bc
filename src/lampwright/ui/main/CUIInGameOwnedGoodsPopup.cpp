/*
 * Lists the goods as cards and shows the details of the chosen one. Setup ends by calling the
 * click handler with the remembered index, so opening and clicking take the same path.
 */
#include "lampwright/ui/main/CUIInGameOwnedGoodsPopup.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(CUIInGameOwnedGoodsPopup, CBasicPopup, inGameOwnedGoodsCards, iconImage, countText, nameText,
         descText, desc2Text)

void CUIInGameOwnedGoodsPopup::Setup() {
    // Goods whose Sort is 0 are left out; the others keep the order of GoodsDataList.
    std::vector<const CGoodsData*> listed;
    for (const CGoodsData* goods : GoodsDataList())
        if (goods->Sort != 0) listed.push_back(goods);
    FillCards(inGameOwnedGoodsCards, listed,
              [](UIInGameOwnedGoodsCard& card, const CGoodsData* goods) { card.Setup(goods); });
    // Comes after FillCards, so that the cards it has filled are the ones listened to.
    ListenToEach(inGameOwnedGoodsCards, this, &CUIInGameOwnedGoodsPopup::OnClickInGameOwnedGoodsCards);
    OnClickInGameOwnedGoodsCards(chosen);
}

void CUIInGameOwnedGoodsPopup::OnClickInGameOwnedGoodsCards(int idx) {
    // The old card is unmarked while chosen still points to it. Choosing the same card again
    // leaves it marked.
    inGameOwnedGoodsCards[chosen]->SetActiveSelectPanel(false);
    chosen = idx;
    inGameOwnedGoodsCards[chosen]->SetActiveSelectPanel(true);
    // A card without goods leaves the details as they were.
    if (const CGoodsData* goods = inGameOwnedGoodsCards[chosen]->GoodsData()) ShowGoods(*goods);
}

void CUIInGameOwnedGoodsPopup::ShowGoods(const CGoodsData& goods) {
    ShowPicture(iconImage, AtlasType::IconAtlas, goods.Icon);
    countText->text = CGameUtils::ToCurrencyString(Items().GetItemCount(&goods));
    nameText->text = Localized(goods.TextCode_Name);
    descText->text = Localized(goods.TextCode_Desc);
    desc2Text->text = Localized(goods.TextCode_Desc_2);
}

}  // namespace lamp
