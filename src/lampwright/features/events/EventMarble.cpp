/*
 * Moves the piece and pays for it, with the tile's id, the lap count and the claimed lap gifts
 * kept in the player's record. The chart's rows serve as tiles of two boards and also as lap
 * rewards, told apart by their type. A throw finds the landing tile from the present place,
 * gathers the gifts of tile and lap, pays them and then saves the new tile. Gifts for a total of
 * laps are claimed separately through ReceiveLapRewards.
 */
#include "lampwright/features/events/EventMarble.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserMarbleData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

std::vector<const CMarbleData*> EventMarble::Tiles(MarbleType board) {
    std::vector<const CMarbleData*> tiles;
    for (const CMarbleData* row : MarbleDataList())
        if (row->Marble_Type == board) tiles.push_back(row);
    return tiles;
}

// On a tile that the chart no longer has, the piece stands at the start.
std::vector<const CMarbleData*> EventMarble::Tiles() {
    const auto& rows = MarbleDataList();
    const auto here = std::ranges::find(rows, UserMarbleData()->MarbleId, &CMarbleData::Marble_Id);
    return Tiles(here == rows.end() ? MarbleType::NormalBoard : (*here)->Marble_Type);
}

// The place is the position in the chart's order, not the id. An unknown id gives 0, which agrees
// with Tiles() falling back to the normal board.
int EventMarble::Place() {
    const auto tiles = Tiles();
    const auto here = std::ranges::find(tiles, UserMarbleData()->MarbleId, &CMarbleData::Marble_Id);
    return here == tiles.end() ? 0 : static_cast<int>(here - tiles.begin());
}

// A tile of the normal board without a reward id is the way in, so giving such a tile a reward in
// the chart would close it.
bool EventMarble::IsEntrance(const CMarbleData& tile) {
    return tile.Marble_Type == MarbleType::NormalBoard && tile.Reward_Ids == 0;
}

int EventMarble::Laps() {
    return UserMarbleData()->CompletedCount;
}

static void AddReward(Rewards& rewards, const CMarbleData& row) {
    AddTo(rewards, {Items().GetItemData(row.Reward_Ids), row.Reward_Values});
}

// Tests for the die before anything changes, so a refused throw leaves no trace. Both boards need
// at least one tile in the chart, because the first one is taken without a test.
std::optional<EventMarble::Throw> EventMarble::ThrowDice(bool isFree) {
    const auto tiles = Tiles();
    const CItemDataBase* dice = Items().GetItemData(DataId::EventMini);
    if (tiles.empty() || (!isFree && Items().GetItemCount(dice) < 1)) return std::nullopt;
    const auto log = CBackendLogManager::Instance();
    log->AddLog_Marble_BeforeGoods(dice);
    if (!isFree) Items().AddItem(dice, -1);
    log->AddLog_Marble_AfterGoods(dice);

    // The upper bound is exclusive, so each die shows 1 to 6.
    Throw thrown{random.Integer(1, 7), random.Integer(1, 7)};
    const int place = Place(), count = static_cast<int>(tiles.size());
    thrown.steps = thrown.first + thrown.second;
    // From place 20 of 24, a throw of 7 reaches 27: that is a lap, and the piece lands on 27 % 24
    // = 3. Reaching 24 exactly is a lap too and lands on 0.
    const bool isLap = place + thrown.steps >= count;
    const CMarbleData* landing = tiles[(place + thrown.steps) % count];
    if (landing->Marble_Type == MarbleType::GoldenBoard && isLap) {
        // The walk is cut off at the start: from place 20 of 24 a throw of 7 walks only 4 steps.
        // The piece then stands on the first normal tile, whose own gift is not paid.
        thrown.steps = count - place;
        landing = Tiles(MarbleType::NormalBoard).front();
    } else if (IsEntrance(*landing)) {
        landing = Tiles(MarbleType::GoldenBoard).front();
    } else {
        AddReward(thrown.rewards, *landing);
    }
    // Applies to both boards, also when the landing tile itself gave nothing. These rows pay again
    // with each lap.
    if (isLap) {
        ++UserMarbleData()->CompletedCount;
        for (const CMarbleData* lap : Tiles(MarbleType::CompleteRepeatReward))
            AddReward(thrown.rewards, *lap);
    }

    Quests().CheckAndAddQuest(ProgressType::Etc, CSpecialEventManager::playedBoard, 1);
    Items().AddItems(thrown.rewards);
    log->AddLog_Marble_AfterGoods(thrown.rewards);
    log->AddLog_Marble(landing);
    // Written only now because Place() reads it above. The lap count and the new tile then go into
    // the same save.
    UserMarbleData()->MarbleId = landing->Marble_Id;
    Records().AddSaveUserData(*UserMarbleData(), UserMarbleData()->GetParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    return thrown;
}

bool EventMarble::IsReceived(const CMarbleData& lapReward) {
    return std::ranges::count(UserMarbleData()->ReceivedMarbleIds, lapReward.Marble_Id) > 0;
}

bool EventMarble::IsDue(const CMarbleData& lapReward) {
    return Laps() >= lapReward.Complete_Counts && !IsReceived(lapReward);
}

Rewards EventMarble::ReceiveLapRewards() {
    const auto log = CBackendLogManager::Instance();
    Rewards due, granted;
    for (const CMarbleData* row : Tiles(MarbleType::CompleteReward)) {
        const CItemDataBase* item = Items().GetItemData(row->Reward_Ids);
        // A row whose item is unknown is passed over without a mark, so it is not lost and can
        // still be claimed once the item exists.
        if (!item || !IsDue(*row)) continue;
        UserMarbleData()->ReceivedMarbleIds.push_back(row->Marble_Id);
        log->AddLog_Marble_BeforeGoods(item);
        log->AddLog_Marble(row);
        AddReward(due, *row);
    }
    if (due.empty()) return {};
    Records().AddSaveUserData(*UserMarbleData(), UserMarbleData()->GetParam());
    Items().AddItems(due, &granted);
    log->AddLog_Marble_AfterGoods(granted);
    log->InsertLog_Marble();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    return granted;
}

}  // namespace lamp
