#pragma once
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/store/ShopTab.h"

namespace lamp {

// Packages: a row each with all that is in it. Those of the package shop are parted by how often they come.
class CUIInGameShopPopup_PackageItemPanel : public ShopTab {
 public:
    Ref<Rect> list;
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    Ref<Rect> menuPanel;
    Ref<Button> shortCutButton;  // to the packages of the special event, while it is on
    ShopType shopType = ShopType::Special;
    int menuIdx = 0;

    void OnClickMenuButtons(int idx);
    void OnClickShortCutButton();

    void Created() override;
    void Setup() override;

 protected:
    Rows RowsOnSale() const override;
    Amount HowMany() const override { return Amount::One; }

 private:
    bool HasGift(PurchaseLimitType period) const;
    bool LeadsToEvent() const;
};

// Single things. What advertisements pay for, a player who skips them takes all at once.
class CUIInGameShopPopup_SingleItemPanel : public ShopTab {
 public:
    Ref<Rect> list;
    Ref<Button> receiveAllButton;
    ShopType shopType = ShopType::AD;

    void OnClickReceiveAllButton();

    void Created() override;
    void Setup() override;

 protected:
    Rows RowsOnSale() const override;
};

// The shop, a tab for each of the first kinds of shop.
class CUIInGameShopPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGameShopPopup_PackageItemPanel> packageItemPanel;
    Ref<CUIInGameShopPopup_SingleItemPanel> singleItemPanel;

    void HandleChangeReceiveShopReward() { SetupMenuButtons(); }

    void Created() override;
    void Setup() override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override;
    std::vector<int> GoodsOfTab() const override {
        return {DataId::CostumeFrag, DataId::Jewel, DataId::Mileage, DataId::SkillDecomposition};
    }
    bool HasRedDot(int tab) const override;

 private:
    ShopType CurShopType() const { return static_cast<ShopType>(menuIdx + 1); }
};

}  // namespace lamp
