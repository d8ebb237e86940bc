/*
 * Plays three app stores for the tests, with one shared core that keeps payments and a queue of
 * answers measured in frames. Buying records a payment and schedules its delivery, Step runs the
 * answers that are due, and a confirmation marks the payment as done. Ending the process drops the
 * waiting answers but keeps the payments, so those still unconfirmed are delivered again when the
 * game next asks. Each store only translates between this core and its own client interface, and
 * needs its listener or callback before an answer falls due.
 */
#pragma once
#include <map>
#include <random>

#include "engine/base/Numbers.h"
#include "services/GalaxyStoreClient.h"
#include "services/OneStoreClient.h"
#include "services/StoreService.h"

namespace lamp {

// A phone's store as it is at its worst. It outlives the game's process and knows what was paid.
class Market {
 public:
    // Once arrives after 1 frame, Twice after 1 and 3, Late after 50. Never takes the payment but
    // stays silent until the unconfirmed ones are asked for, and Cancelled records no payment at
    // all.
    enum class Answer { Once, Twice, Late, Never, Cancelled };
    struct Payment {
        std::string productId, id;
        bool isForged = false, isConfirmed = false;
    };

    virtual ~Market() = default;
    virtual void EndProcess() { due.clear(); }

    // Lets time pass for the answers that are on their way.
    void Step(int frames = 1) {
        // The time moves on first, so an answer scheduled by a running one is due at least a frame
        // later and waits for the next Step.
        now += frames;
        while (!due.empty() && due.begin()->first <= now) {
            // Taken out of the queue before it runs, because the answer may add to the queue or
            // clear it.
            const auto tell = due.extract(due.begin());
            tell.mapped()();
        }
    }

    // Both settings stay in force for later purchases until a test changes them.
    Answer next = Answer::Once;
    bool nextIsForged = false;
    std::vector<Payment> payments;

 protected:
    virtual void Deliver(const Payment& payment) = 0;
    virtual void Fail(const std::string& productId) = 0;

    void Pay(const std::string& productId) {
        if (next == Answer::Cancelled) return Schedule(1, [=, this] { Fail(productId); });
        const size_t number = payments.size();
        payments.push_back({productId, ToText(series) + "-" + ToText(number), nextIsForged});
        // Keeps the index and not a reference, as the vector may move its payments when it grows.
        const auto deliver = [=, this] { Deliver(payments[number]); };
        if (next != Answer::Never) Schedule(next == Answer::Late ? 50 : 1, deliver);
        if (next == Answer::Twice) Schedule(3, deliver);
    }
    // Looks from the newest back, and an unknown id changes nothing.
    void ConfirmPayment(const std::string& id) {
        for (size_t i = payments.size(); i-- > 0;)
            if (payments[i].id == id) return void(payments[i].isConfirmed = true);
    }
    void DeliverUnconfirmed() {
        // Skips the confirmed payments at the front for good, since a confirmation is not undone.
        // With done, open, done, open it starts at the second and delivers the second and fourth.
        for (; firstOpen < payments.size() && payments[firstOpen].isConfirmed; ++firstOpen) {
        }
        for (size_t i = firstOpen; i < payments.size(); ++i)
            if (!payments[i].isConfirmed) Schedule(1, [=, this] { Deliver(payments[i]); });
    }
    // One word, a space and the id. The stores cut the id out after the first space: "forged 1-0"
    // gives "1-0".
    static std::string ReceiptOf(const Payment& payment) {
        return (payment.isForged ? "forged " : "stand-in ") + payment.id;
    }

 private:
    void Schedule(int frames, std::function<void()> tell) { due.emplace(now + frames, std::move(tell)); }

    inline static int markets = 0;
    const int series = ++markets;  // no two purchases have the same id
    int now = 0;
    std::multimap<int, std::function<void()>> due;
    size_t firstOpen = 0;
};

// Reports to a listener, whose reply decides whether a delivery is confirmed at once or stays open
// until Confirm is called.
class LargeMarket : public Market, public StoreService {
 public:
    void RegisterConsumable(const std::string& productId, const std::vector<std::string>&) override {
        products[productId] = {productId, "$1", true};
    }
    void Initialise(StoreListener& to) override {
        listener = &to;
        DeliverUnconfirmed();
    }
    // The pointer stays valid while further products are registered, as a map does not move its
    // entries.
    const StoreProduct* Product(const std::string& productId) const override {
        const auto found = products.find(productId);
        return found == products.end() ? nullptr : &found->second;
    }
    void Buy(const std::string& productId) override { Pay(productId); }
    void Confirm(const std::string&, const std::string& receipt) override {
        ConfirmPayment(receipt.substr(receipt.find(' ') + 1));
    }
    // Reads only the id behind the space, so a forged receipt yields the same fields as a real
    // one.
    std::vector<StoreReceipt> Validate(const std::string& receipt) const override {
        const std::string order = receipt.substr(receipt.find(' ') + 1);
        return {{.transactionId = order, .google = StoreReceipt::Google{order, "token", order}}};
    }

 private:
    void Deliver(const Payment& payment) override {
        if (listener->PurchaseDelivered(payment.productId, ReceiptOf(payment)) ==
            StoreListener::Processing::Complete)
            ConfirmPayment(payment.id);
    }
    void Fail(const std::string& productId) override { listener->PurchaseFailed(productId, "cancelled"); }

    std::map<std::string, StoreProduct> products;
    StoreListener* listener = nullptr;
};

// Answers sign-in, update and details within the call itself; purchases go through the queue. A
// delivery stays open until the game consumes it.
class KoreanMarket : public Market, public OneStoreClient {
 public:
    void SignIn(Done done) override { done(true, 0, ""); }
    void UpdateOrInstall(Done done) override { done(true, 0, ""); }
    void Start(OneStoreListener& to) override { listener = &to; }
    void AskDetails(const std::vector<std::string>& productIds, const std::string& type) override {
        std::vector<OneStoreProduct> details;
        for (const std::string& id : productIds) details.push_back({id, type, "1"});
        listener->DetailsSucceeded(details);
    }
    void Buy(const OneStoreProduct& product, const std::string&, int) override { Pay(product.id); }
    void QueryPurchases(const std::string&) override { DeliverUnconfirmed(); }
    void Consume(const OneStorePurchase& purchase) override {
        ConfirmPayment(purchase.token.substr(purchase.token.find(' ') + 1));
    }

 private:
    void Deliver(const Payment& payment) override {
        // The receipt serves as the token, from which Consume later gets the id.
        listener->PurchaseSucceeded({{payment.productId, ReceiptOf(payment)}});
    }
    void Fail(const std::string&) override { listener->PurchaseFailed(1, "cancelled"); }

    OneStoreListener* listener = nullptr;
};

// Has one callback in place of a listener, so a waiting answer goes to whichever was set last.
class GalaxyMarket : public Market, public GalaxyStoreClient {
 public:
    void UseProduction() override {}
    void AskProducts(std::function<void(const std::vector<GalaxyProduct>&)> done) override { done({}); }
    void AskOwned(std::function<void(int, const std::vector<GalaxyPurchase>&)> done) override {
        // Called once for each open payment with a list of one, and not at all when none is open.
        answer = [done](int error, const GalaxyPurchase& owned) { done(error, {owned}); };
        DeliverUnconfirmed();
    }
    void Pay(const std::string& productId, std::function<void(int, const GalaxyPurchase&)> done) override {
        answer = std::move(done);
        // Named in full because the method of the same name here hides the shared one.
        Market::Pay(productId);
    }
    void Consume(const std::string& purchaseId) override { ConfirmPayment(purchaseId); }

 private:
    void Deliver(const Payment& payment) override { answer(0, {payment.productId, payment.id}); }
    void Fail(const std::string& productId) override { answer(1, {productId}); }

    std::function<void(int, const GalaxyPurchase&)> answer;
};

}  // namespace lamp
