#include "items/ItemTest.h"
#include "lampwright/store/CIAPManager.h"
#include "lampwright/store/OneStoreIAP.h"
#include "lampwright/store/SettlingRoad.h"
#include "services/PaymentModule.h"

namespace lamp {

// It sells at once, and has sold something before.
struct StandInModule : PaymentModule {
    void Connect() override { connected.Raise(); }
    void AskDetails(const std::vector<std::string>& ids) override { details.Raise({{ids.at(0), "inapp"}}); }
    void QueryPurchases(const std::string& type) override {
        queried += type + " ";
        // The list is emptied before the event is raised, so the old order is handed over by the
        // first query alone and a later one finds nothing.
        if (type == "inapp") purchased.Raise(std::exchange(unconsumed, {}));
    }
    void Buy(const std::string& id, const std::string& type) override {
        if (type.empty()) return failed.Raise();
        purchased.Raise({{id, "new order", "token"}});
    }
    void Consume(const ModulePurchase& purchase) override {
        orders += purchase.orderId + ", ";
        consumed.Raise(purchase);
    }

    std::vector<ModulePurchase> unconsumed{{"lamp", "old order", "token"}};
    std::string queried, orders;
};

struct PaymentModuleTest : ItemTest {};

TEST_F(PaymentModuleTest, WhateverItHasSoldIsConsumedAndToldToWhoAsked) {
    const Ref<CIAPManager> front = CIAPManager::Instance();
    const Ref<OneStoreIAP> payments = OneStoreIAP::Instance();
    StandInModule module;
    payments->StartConnection(module);
    EXPECT_EQ(module.queried, "") << "another store's build";
    front->storeType = StoreType::OneStore;
    payments->StartConnection(module);
    std::string told;
    const Action<bool, std::string> tell{
        this, [&told](bool isPaid, const std::string& order) { told += isPaid ? order : "refused "; }};
    payments->RequestPayment("unknown", tell);
    payments->RequestPayment(CashProducts().at(0), tell);
    EXPECT_EQ(told, "refused new order");
    EXPECT_EQ(module.orders, "old order, new order, ");
    module.acknowledged.Raise({});
    EXPECT_EQ(module.queried, "inapp auto inapp auto ");
    front->storeType = StoreType::None;
}

TEST_F(PaymentModuleTest, PointsAreNeverOverdrawn) {
    OneStoreIAP::AddPoint(10);
    // The refused 11 must leave the 10 points untouched, since the next line spends exactly those;
    // after that not even 1 can be spent.
    EXPECT_FALSE(OneStoreIAP::UsePoint(11));
    EXPECT_TRUE(OneStoreIAP::UsePoint(10));
    EXPECT_FALSE(OneStoreIAP::UsePoint(1));
}

}  // namespace lamp
