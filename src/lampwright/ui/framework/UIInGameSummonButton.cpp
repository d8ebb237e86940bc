/*
 * Sets up a summon button from the tunables: the kind and size of a draw give its count and cost,
 * the kind alone gives the goods that pay for it.
 */
#include "lampwright/ui/framework/UIInGameSummonButton.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(UIInGameSummonButton, UIInGameItemButton)

static int GoodsFor(SummonType kind) {
    switch (kind) {
        case SummonType::Partner:
            return DataId::PartnerSummon;
        case SummonType::Gogo:
            return DataId::Gogo;
        case SummonType::AuraPiece:
            return DataId::SealedFragment;
        default:
            return DataId::Jewel;
    }
}

// Where every tenth is a gift, the label says so: 10+1.
static std::string CountLabel(SummonType kind, int count) {
    const bool hasGifts = kind == SummonType::Gogo || kind == SummonType::AuraPiece;
    // The last digit is the gift: 33 reads "30+3", while 10 leaves 0 and stays "10". The lower
    // bound keeps a single draw from reading "0+1".
    const int gifts = hasGifts && count >= 2 ? count % 10 : 0;
    return gifts ? Format("{0}+{1}", count - gifts, gifts) : ToText(count);
}

void UIInGameSummonButton::Setup(SummonType type, int idx) {
    const SystemScriptableData& tunables = Tunables();
    summonType = type;
    summonCount = tunables.GetSummonCount(summonType, idx);
    cost = tunables.GetSummonCost(summonType, idx);
    // Null if the row found is not a CGoodsData.
    goodsData = dynamic_cast<const CGoodsData*>(Items().GetItemData(GoodsFor(summonType)));
    ShowPrice(goodsData, Localized("Name_Summon", {CountLabel(summonType, summonCount)}), cost);
    // Has to follow ShowPrice, so that this text is the one that stays.
    SetCountText(ToText(cost));  // as a whole, without groups or units
}

}  // namespace lamp
