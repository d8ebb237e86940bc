#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CShopItemData;

// A step of a board with two tracks: a gift for everybody, and one for who has bought the board's pass.
struct TwoTrackStep {
    struct Gift {
        const CItemDataBase* item = nullptr;
        double count = 0;
        bool isDue = false, isReceived = false;
    };
    std::string name;
    Gift free, premium;
    bool isNext = false;  // for a price it opens now
};

class UITwoTrackCard : public Component {
 public:
    Ref<Text> processText;
    Ref<UIRewardItemCard> freeRewardCard, premiumRewardCard;
    Ref<Rect> premiumLockPanel;
    Ref<UIInGameItemButton> openButton;

    void Setup(const TwoTrackStep& step, bool hasPass);
};

// The board, as a tab; the last step stands apart. A tap on a gift takes all of its track that are due. Its
// template is like="TwoTracks".
class TwoTrackPanel : public CUIPanelBase {
 public:
    using Rewards = std::vector<CRewardDataBase>;

    Ref<ScrollView> listPanel;
    std::vector<Ref<UITwoTrackCard>> cards;
    Ref<UITwoTrackCard> lastCard;
    Ref<Image> premiumPassIconImage;
    Ref<Button> purchaseButton, receiveAllButton;
    Ref<Text> premiumCostText;

    void ShowPanel() override;  // with what is due in view
    void Setup() override;
    void OnClickReceiveFreeRewardButton() { Show(ReceiveFree()); }
    void OnClickReceivePremiumRewardButton() { Show(ReceivePremium()); }
    void OnClickReceiveAllButton() { Show(ReceiveAll()); }
    void OnClickOpenNextButton();
    void OnClickPurchaseButton();

 protected:
    virtual std::vector<TwoTrackStep> Steps() const = 0;
    virtual const CShopItemData* Pass() const = 0;
    virtual Rewards ReceiveFree() = 0;  // these have paid and queued; empty: nothing was due
    virtual Rewards ReceivePremium() = 0;
    virtual Rewards ReceiveAll() = 0;
    virtual void OpenNext() = 0;  // queues it; the price is paid here

 private:
    void Show(const Rewards& rewards);
    bool HasPass() const;
};

}  // namespace lamp
