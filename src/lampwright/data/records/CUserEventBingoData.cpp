/*
 * Lays out a bingo board from the reward chart and keeps its cells by place. The rewards supply
 * the numbers, which are shuffled and then dealt to places from 1 on. Reading a saved board takes
 * the count of places from the same chart.
 */
#include "lampwright/data/records/CUserEventBingoData.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Random.h"
#include "lampwright/data/charts/EventRows.h"

namespace lamp {

// With Bingo_Id 1, 2, 3 and 101 the result is 1, 2, 3; the order of the rows is kept.
static std::vector<int> Numbers(const CUserEventBingoData::RewardRows& rewards) {
    static constexpr int firstLine = 101;  // from there on they are for whole lines
    std::vector<int> numbers;
    for (const CEventBingoRewardData* reward : rewards)
        if (reward->Bingo_Id < firstLine) numbers.push_back(reward->Bingo_Id);
    return numbers;
}

void CUserEventBingoData::Describe(RecordColumns& columns) {
    COLUMNS(EventId, BingoClearedLevel, IsReceiveLineReward)
    int places = 0;
    if (columns.IsReading())
        places = static_cast<int>(Numbers(RecordColumns::Walked(EventBingoDataList())).size());
    // Nine cell numbers in the chart make this Bingo_1 to Bingo_9. While writing, places is 0 and
    // the range is empty.
    columns.Family("Bingo_", std::views::iota(1, places + 1), DicBingoBoardDatas);
    // A cell that remains is there and has a number of at least 1.
    std::erase_if(DicBingoBoardDatas, [](const auto& cell) { return !cell.second || cell.second->Id < 1; });
}

CUserEventBingoData::Cell CUserEventBingoData::GetUserEventBingoDetailData(int place) const {
    const auto found = DicBingoBoardDatas.find(place);
    return found == DicBingoBoardDatas.end() ? nullptr : found->second;
}

bool CUserEventBingoData::ResetAndCreateNewBingoData(const CEventData* event, const RewardRows& rewards) {
    // The counters are touched only after the new board stands, so a refused call leaves the
    // record as it was.
    if (!CreateNewBingoData(event, rewards)) return false;
    EventId = event->Event_Id;
    BingoClearedLevel = 0;
    IsReceiveLineReward = false;
    return true;
}

bool CUserEventBingoData::CreateNewBingoData(const CEventData* event, const RewardRows& rewards) {
    if (!event || rewards.empty()) return false;
    std::vector<int> numbers = Numbers(rewards);
    const int count = static_cast<int>(numbers.size());
    // Both picks serve as indexes, hence no swap without numbers; the board is then left empty.
    for (int swaps = 0; count > 0 && swaps < 100; ++swaps) {
        const int one = random.Integer(0, count), other = random.Integer(0, count);
        std::swap(numbers[one], numbers[other]);
    }
    DicBingoBoardDatas.clear();
    for (int i = 0; i < count; ++i)
        DicBingoBoardDatas[i + 1] =
            std::make_shared<CUserEventBingoDetailData>(CUserEventBingoDetailData{numbers[i]});
    return true;
}

}  // namespace lamp
