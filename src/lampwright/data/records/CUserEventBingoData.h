#pragma once
#include <map>
#include <memory>
#include <vector>

#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

struct CEventBingoRewardData;
struct CEventData;

// One cell of the board.
struct CUserEventBingoDetailData {
    int Id = 0;                   // the number on it
    bool ReceivedReward = false;  // it was drawn

    void Describe(RecordColumns& columns) { COLUMNS(Id, ReceivedReward) }
};

// The bingo board of the special event. Nothing here queues a save.
class CUserEventBingoData : public UserRecord<CUserEventBingoData> {
 public:
    using Cell = std::shared_ptr<CUserEventBingoDetailData>;
    using RewardRows = std::vector<const CEventBingoRewardData*>;

    int EventId = 0;
    int BingoClearedLevel = 0;
    bool IsReceiveLineReward = false;        // of the present board
    std::map<int, Cell> DicBingoBoardDatas;  // by place, from 1

    Cell GetUserEventBingoDetailData(int place) const;
    static void ReceiveReward(const Cell& cell) {
        if (cell) cell->ReceivedReward = true;
    }
    // Lay out a new board in chance order; the first forgets what was reached in an earlier event. False
    // without an event or without rewards.
    bool ResetAndCreateNewBingoData(const CEventData* event, const RewardRows& rewards);
    bool CreateNewBingoData(const CEventData* event, const RewardRows& rewards);

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserEventBingoData>& UserEventBingoData();

}  // namespace lamp
