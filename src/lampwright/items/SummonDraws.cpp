/*
 * Hands out summon results that the backend has drawn, from one queue for each probability card.
 * Both ways of filling a queue go through Append, and draws leave it from the front through Take.
 * GetRandomProbabilityItems waits for the backend, while CheckAndRechargeProbabilityItem queues
 * its requests and handles the answers as they come. Draws left over stay for the next summon.
 */
#include "lampwright/items/SummonDraws.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

SummonDraws& Summons() {
    return *Items().GetOrAdd<SummonDraws>();
}

constexpr int batchSize = 100;  // the most that the backend draws at once

// False stands for a failed answer only. A successful one without elements adds nothing and still
// gives true.
static bool Append(const BackendAnswer& answer, SummonDraws::DrawQueue& queue) {
    if (!answer.success) {
        CGameUtils::Debug_Log(answer.Text());
        return false;
    }
    const Json drawn = answer.Flat();
    for (const Json& element : drawn.value("elements", Json::array()))
        queue.push_back({element.value("Data_Id", ""), element.value("percent", "")});
    return true;
}

// None of them when there are not so many.
static SummonDraws::Draws Take(SummonDraws::DrawQueue& queue, int count) {
    if (count < 1 || std::ssize(queue) < count) return {};
    const auto end = queue.begin() + count;
    SummonDraws::Draws taken(std::make_move_iterator(queue.begin()), std::make_move_iterator(end));
    queue.erase(queue.begin(), end);
    return taken;
}

SummonDraws::Draws SummonDraws::GetRandomProbabilityItems(const std::string& cardFileID, int summonCount) {
    DrawQueue& queue = dicSummonProbabilityItemList[cardFileID];
    // Asks for whole batches and may fetch more than needed: 250 takes 3 batches, and 100 takes 2.
    // If one fails, what earlier batches brought stays in the queue.
    if (std::ssize(queue) < summonCount)
        for (int batches = summonCount / batchSize + 1; batches > 0; --batches)
            if (!Append(backend.Wait(Draw(cardFileID, batchSize)), queue)) return {};
    return Take(queue, summonCount);
}

// The id is taken by value because the routine goes on after its caller has returned, when a
// reference could point to nothing.
Routine SummonDraws::CheckAndRechargeProbabilityItem(std::string cardFileID, int summonCount,
                                                     std::function<void(Draws)> complete) {
    // Runs once for each answer. For 250 on an empty queue, the first two full batches are too
    // few, and the third hands over 250 and leaves 50. Without `complete` the draws just stay in
    // the queue.
    const auto keep = [=, this](const BackendAnswer& answer) {
        DrawQueue& queue = dicSummonProbabilityItemList[cardFileID];
        if (!Append(answer, queue) || !complete) return;
        if (Draws draws = Take(queue, summonCount); !draws.empty()) complete(std::move(draws));
    };
    const int batches = summonCount <= batchSize ? 1 : summonCount / batchSize + 1;
    for (int i = 0; i < batches; ++i) {
        backend.Queue(Draw(cardFileID, std::min(summonCount, batchSize)), keep, this);
        co_await CGameUtils::WaitForSeconds(0.01f);
    }
}

static std::string CardOf(const CSummonData& summon) {
    const CProbabilityCard* card = Records().GetProbabilityCard(summon);
    return card ? ToText(card->selectedProbabilityFileId) : "";
}

void SummonDraws::CreateSummonProbabilityCard(const CSummonData& summon, int summonCount) {
    const std::string card = CardOf(summon);
    if (!card.empty()) Start(CheckAndRechargeProbabilityItem(card, summonCount));
}

// A card that has no queue yet gets an empty one here, so null means that there is no card. The
// pointer stays valid when other cards are added, as a map does not move its entries.
const SummonDraws::DrawQueue* SummonDraws::GetProbabilityItems(const CSummonData& summon) {
    const std::string card = CardOf(summon);
    return card.empty() ? nullptr : &dicSummonProbabilityItemList[card];
}

CSummonRewardData RewardsOf(const SummonDraws::Draws& draws) {
    CSummonRewardData rewards;
    // A Data_Id that cannot be read as a number is looked up as 0.
    for (const CProbabilityItem& drawn : draws)
        AddTo(rewards.RewardDatas,
              Items().RewardOf(ToInt(static_cast<double>(ParseInteger(drawn.Data_Id).value_or(0))), 1));
    return rewards;
}

}  // namespace lamp
