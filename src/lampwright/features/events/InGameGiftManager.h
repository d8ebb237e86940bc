#pragma once
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CGiftData;

// Gifts, in the battle scene: commemorative ones, each taken once, and a row of days that the first payment
// opens one after the other. Days that wait are taken together. The caller grants what it gets, and saves.
class InGameGiftManager : public Component {
 public:
    using Gifts = std::vector<const CGiftData*>;
    static Ref<InGameGiftManager> Instance() { return instance; }

    bool canReceiveCommemorativeReward = false, canReceiveFirstPaymentReward = false;
    Event<> OnChangeGift;
    bool CanReceiveReward() const { return canReceiveCommemorativeReward || canReceiveFirstPaymentReward; }

    void Setup();
    bool RefreshFirstPaymentIdx();  // with each new day; true: one more is open
    bool BeginFirstPaymentDays();   // after any purchase; true: that was now

    // False: there is nothing to take.
    bool ReceiveCommemorativeReward(const CGiftData& gift, Drops& rewards);
    bool ReceiveAllCommemorativeReward(Drops& rewards);
    bool ReceiveAllFirstPaymentReward(Drops& rewards);

    static Gifts GiftsOf(GiftType kind);
    static bool IsDue(const CGiftData& gift);
    static bool IsReceived(const CGiftData& gift);
    static bool HasPaid();  // in any shop

    void HandlePurchaseItem(const CItemDataBase* item, double count);
    void Created() override { instance = this; }

 private:
    bool Take(Gifts gifts, double least, Drops& rewards);  // counts below the least are not paid
    void CheckCommemorativeReward();
    void CheckFirstPaymentReward();

    inline static Ref<InGameGiftManager> instance;
};

}  // namespace lamp
