/*
 * Turns a row of a shop into a card. ShopCard::Setup keeps the row and fills in name, limit, lock
 * and price; both kinds of card call it first, because they read the kept row afterwards. Then one
 * adds a list of the contents and the other chooses between the reward itself and the product's
 * picture.
 */
#include "lampwright/ui/store/ShopCards.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopPurchases.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/store/ShopSale.h"

namespace lamp {

DESCRIBE(ShopCard, Component, nameText, purchaseLimitText, productIconImage, purchaseButton, priceText,
         priceIconImage, adIconImage, uiRedDot, lockPanel)
DESCRIBE(UIInGameShopPackageItemCard, ShopCard, itemListPanelScrollRect, rewardItemCardList)
DESCRIBE(UIInGameShopSingleItemCard, ShopCard, purchaseLimitPanel, productRewardCard)

static std::string LimitText(const CShopItemData& row) {
    // Indexed by the value of PurchaseLimitType, so the order here must follow that enum. The
    // empty first entry only fills the place of None, which returns before it is read.
    const char* periods[] = {"", "Name_DailyLimit", "Name_WeeklyLimit", "Name_MonthlyLimit",
                             "Name_AccountLimit"};
    if (row.Purchase_Limit_Type == PurchaseLimitType::None) return "";
    // The first number is what is left: a limit of 5 with 3 bought reads 2/5.
    return Format("{0} {1}/{2}", Localized(periods[static_cast<int>(row.Purchase_Limit_Type)]),
                  RemainingPurchases(row), row.Purchase_Limit_Value);
}

void ShopCard::Setup(const CShopItemData* shopItem) {
    shopItemData = shopItem;
    const CShopItemData& row = *shopItemData;
    ShowPicture(productIconImage, AtlasType::IconAtlas, row.Icon);
    nameText->text = Localized(row.TextCode_Name);
    purchaseLimitText->text = LimitText(row);
    purchaseLimitText->Object().SetActive(!purchaseLimitText->text.empty());
    isLocked = IsUsedUp(row);
    lockPanel->Object().SetActive(isLocked);
    // A row paid by advertisement counts as free for a player who skips them. Once it is used up
    // it is no gift any more, so it loses the red dot and the green button.
    const bool isFree =
        row.Price_Type == PriceType::Free || (row.Price_Type == PriceType::AD && UserAdBuffData()->AdSkip);
    const bool isGift = isFree && !isLocked;
    uiRedDot->SetActive(isGift);
    purchaseButton->Image()->SetPictureByName(isGift ? "ButtonGreen" : "ButtonPlain");
    ShowPrice();
}

void ShopCard::ShowPrice() {
    const CShopItemData& row = *shopItemData;
    // Both icons are switched on or off every time, so a card that is given another row keeps no
    // icon of the last one.
    priceIconImage->Object().SetActive(row.Price_Type == PriceType::Goods);
    adIconImage->Object().SetActive(row.Price_Type == PriceType::AD);
    switch (row.Price_Type) {
        case PriceType::Cash:
            // A price in money comes from the store front under the product's name, not from the
            // row's Price_Value.
            priceText->text = CIAPManager::Instance()->GetPrice(row.Product_Name);
            break;
        case PriceType::Goods:
            if (const CItemDataBase* goods = Items().GetItemData(row.Price_Type_Id))
                ShowPicture(priceIconImage, AtlasType::IconAtlas, goods->Icon);
            priceText->text = CGameUtils::ToCurrencyString(row.Price_Value);
            break;
        case PriceType::AD:
            priceText->text = "AD";
            break;
        case PriceType::Free:
            priceText->text = "FREE";
            break;
    }
}

void UIInGameShopPackageItemCard::Setup(const CShopItemData* shopItem) {
    ShopCard::Setup(shopItem);
    // The cards here show items, so a reward without itemData is left out and does not count
    // towards the scrolling either.
    std::vector<CDropItemData> items;
    for (const CRewardDataBase& reward : ContentsOf(*shopItemData, 1))
        if (reward.itemData) items.push_back({reward.itemData, reward.Count});
    const int count = FillCards(rewardItemCardList, items,
                                [](UIRewardItemCard& card, const CDropItemData& item) { card.Setup(&item); });
    constexpr int inView = 6;
    // Six items stand still; from the seventh on the list can be dragged.
    itemListPanelScrollRect->horizontal = count > inView;
}

void UIInGameShopSingleItemCard::Setup(const CShopItemData* shopItem) {
    ShopCard::Setup(shopItem);
    purchaseLimitPanel->Object().SetActive(shopItemData->Purchase_Limit_Type != PurchaseLimitType::None);
    const auto contents = ContentsOf(*shopItemData, 1);
    // The row must name one reward and also unpack to exactly one. One id that unpacks to three
    // rewards shows the product's picture, and so does a single costume.
    const bool isThing = shopItemData->Reward_Item_Ids.size() == 1 && contents.size() == 1 &&
                         !(contents[0].itemData && contents[0].itemData->ItemType == ItemType::CostumeItem);
    // Exactly one of the two is visible.
    productRewardCard->Object().SetActive(isThing);
    productIconImage->Object().SetActive(!isThing);
    if (isThing) productRewardCard->Setup(&contents[0]);
}

}  // namespace lamp
