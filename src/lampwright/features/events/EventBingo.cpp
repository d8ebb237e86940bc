/*
 * Works out the bingo from two sources, the player's board record and the reward chart, and keeps
 * no state of its own. The level follows from the number of cleared levels in the record, and the
 * level picks the chart row with the cells to stamp. Stamping a cell and claiming the line both
 * mark the record first and then pass through Grant, which queues the save, pays and logs. Only a
 * claimed line lets the board be replaced for the next level.
 */
#include "lampwright/features/events/EventBingo.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserEventBingoData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/EventCalendar.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

int EventBingo::Level() {
    return UserEventBingoData()->BingoClearedLevel + 1;
}

// Null when the chart has no row for the current level. The callers here test for that, so such a
// level has no line to complete and no line rewards.
const CEventBingoRewardData* EventBingo::Line() {
    const auto& rows = EventBingoDataList();
    const auto found = std::ranges::find(rows, Level(), &CEventBingoRewardData::Bingo_Level);
    return found == rows.end() ? nullptr : *found;
}

bool EventBingo::IsInLine(int cell) {
    return Line() && std::ranges::count(Line()->Need_Bingo_Numbers, cell) > 0;
}

bool EventBingo::IsStamped(int cell) {
    const auto entry = UserEventBingoData()->GetUserEventBingoDetailData(cell);
    return entry && entry->ReceivedReward;
}

// The null test comes first, so a level without a row is not complete. A row with an empty list of
// numbers would be, since all_of holds for nothing.
bool EventBingo::IsLineComplete() {
    return Line() && std::ranges::all_of(Line()->Need_Bingo_Numbers, &EventBingo::IsStamped);
}

bool EventBingo::IsLineReceived() {
    return UserEventBingoData()->IsReceiveLineReward;
}

bool EventBingo::IsLastLevel() {
    return Level() >= Tunables().Bingo_Max_Level;
}

int EventBingo::CellCount() {
    return static_cast<int>(UserEventBingoData()->DicBingoBoardDatas.size());
}

// Cells pay more with each level that is done.
static Rewards RewardsOf(const CEventBingoRewardData& row, int levelsDone) {
    Rewards rewards;
    // Ids and values are paired by position; the shorter list sets the end, so an id without a
    // value pays nothing.
    for (size_t i = 0; i < std::min(row.Reward_Ids.size(), row.Reward_Values.size()); ++i) {
        const double more = i < row.Reward_Increase_Values.size() ? row.Reward_Increase_Values[i] : 0;
        // With a value of 10, an increase of 5 and 2 levels done, the count is 10 + 5 * 2 = 20. A
        // count below 1 is left out.
        const double count = row.Reward_Values[i] + more * levelsDone;
        if (count >= 1) AddTo(rewards, {Items().GetItemData(row.Reward_Ids[i]), count});
    }
    return rewards;
}

Rewards EventBingo::CellRewards(int cell) {
    const auto entry = UserEventBingoData()->GetUserEventBingoDetailData(cell);
    const auto& rows = EventBingoDataList();
    const auto row = std::ranges::find(rows, entry ? entry->Id : 0, &CEventBingoRewardData::Bingo_Id);
    return row == rows.end() ? Rewards() : RewardsOf(**row, UserEventBingoData()->BingoClearedLevel);
}

// Passing 0 levels done leaves the increase out: a line pays just what its row says.
Rewards EventBingo::LineRewards() {
    return Line() ? RewardsOf(*Line(), 0) : Rewards();
}

// The caller must set its received mark before this call, because the record is queued for saving
// in the first step. The goods are logged on both sides of AddItems, so that order matters as
// well.
static Rewards Grant(const Rewards& rewards, int bingoId) {
    Records().AddSaveUserData(*UserEventBingoData(), UserEventBingoData()->GetParam());
    const auto log = CBackendLogManager::Instance();
    log->AddLog_EventBingo_BeforeGoods(rewards);
    Rewards gained;
    Items().AddItems(rewards, &gained);
    log->AddLog_EventBingo_EventId(UserEventBingoData()->EventId, EventBingo::Level(), bingoId);
    log->AddLog_EventBingo_GainItems(gained);
    log->AddLog_EventBingo_AfterGoods(rewards);
    return gained;
}

Rewards EventBingo::ReceiveEventBingoCardReward() {
    std::vector<int> left;
    for (const auto& [cell, entry] : UserEventBingoData()->DicBingoBoardDatas)
        if (!entry->ReceivedReward) left.push_back(cell);
    const auto event = CSpecialEventManager::Instance();
    const CItemDataBase* dice = Items().GetItemData(DataId::EventMini);
    if (left.empty() || !IsOn(event->curEventData) || Items().GetItemCount(dice) < 1) return {};
    // The upper bound is exclusive: with 3 cells left the index is 0, 1 or 2. The guard above
    // keeps the list from being empty here.
    const int cell = left[random.Integer(0, static_cast<int>(left.size()))];
    const auto entry = UserEventBingoData()->GetUserEventBingoDetailData(cell);
    const Rewards rewards = CellRewards(cell);
    entry->ReceivedReward = true;
    const Rewards gained = Grant(rewards, entry->Id);
    Items().AddItem(dice, -1);
    Quests().CheckAndAddQuest(ProgressType::Etc, CSpecialEventManager::playedBoard, 1);
    return gained;
}

Rewards EventBingo::ReceiveEventBingoLineReward() {
    if (!IsLineComplete() || IsLineReceived()) return {};
    const Rewards rewards = LineRewards();
    UserEventBingoData()->IsReceiveLineReward = true;
    // Line() cannot be null here, since IsLineComplete has just held and the level has not
    // changed.
    return Grant(rewards, Line()->Bingo_Id);
}

bool EventBingo::MoveNextBingoLevel() {
    if (!IsLineReceived()) return false;
    const CEventData* event = CSpecialEventManager::Instance()->curEventData;
    // Worked out before the reset and written after it, so the result does not depend on what the
    // reset does to the count. On level 3 of 5 it becomes 3, which makes the level 4; on level 5
    // it becomes 0, which starts again at level 1. If the reset fails, the count stays unwritten
    // and nothing is queued.
    const int levelsDone = IsLastLevel() ? 0 : Level();
    if (!UserEventBingoData()->ResetAndCreateNewBingoData(event, EventBingoDataList())) return false;
    UserEventBingoData()->BingoClearedLevel = levelsDone;
    Records().AddSaveUserData(*UserEventBingoData(), UserEventBingoData()->GetParam());
    return true;
}

}  // namespace lamp
