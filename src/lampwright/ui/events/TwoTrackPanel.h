#pragma once
#include <initializer_list>
#include <vector>

#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/PassTrack.h"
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
    Ref<ScrollView> listPanel;
    std::vector<Ref<UITwoTrackCard>> cards;
    Ref<UITwoTrackCard> lastCard;
    Ref<Image> premiumPassIconImage;
    Ref<Button> purchaseButton, receiveAllButton;
    Ref<Text> premiumCostText;

    void ShowPanel() override;  // with what is due in view
    void Setup() override;
    void OnClickReceiveFreeRewardButton() { Show(Receive({PassTrack::Free})); }
    void OnClickReceivePremiumRewardButton() { Show(Receive({PassTrack::Premium})); }
    void OnClickReceiveAllButton() { Show(Receive({PassTrack::Free, PassTrack::Premium})); }
    void OnClickOpenNextButton();
    void OnClickPurchaseButton();

 protected:
    virtual std::vector<TwoTrackStep> Steps() const = 0;
    virtual const CShopItemData* Pass() const = 0;
    // Has paid and queued; empty: nothing was due.
    virtual Rewards Receive(std::initializer_list<PassTrack> tracks) = 0;
    virtual bool OpenNext() = 0;  // queues it; the price is paid here, unless it stays shut

 private:
    void Show(const Rewards& rewards);
    bool HasPass() const;
};

}  // namespace lamp
