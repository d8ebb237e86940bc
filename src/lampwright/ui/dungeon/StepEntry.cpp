/*
 * Checks that the player can pay for a step, then hands over to EnterContent. EnterStep gets the
 * ticket from TicketOf and stops with an alert when none is held. A step whose row is a
 * CDungeonAccData goes through BeginPiece first, which reads the kind of piece from
 * InGameMapManager, so that kind must be set before the call. Other steps only have their ticket
 * counted here.
 */
#include "lampwright/ui/dungeon/StepEntry.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

const CItemDataBase* TicketOf(const CDungeonDataBase& step, bool isFreeEntrance) {
    if (step.DungeonType == DungeonType::GuildRaid)
        return Items().GetItemData(isFreeEntrance ? DataId::GuildRaidDailyEntry : DataId::GuildRaidTicket);
    const CWorldData* world = Charts().GetWorldData(step.World_Id);
    // Null stands for free entry: callers then neither count nor take anything. An unknown world
    // and an Entry_Goods_Id of 0 or less both end here.
    return world && world->Entry_Goods_Id > 0 ? Items().GetItemData(world->Entry_Goods_Id) : nullptr;
}

bool HasRoomForPiece() {
    const auto& pieces = Items().InGameAccItemDataList;
    const auto kind = pieces.find(InGameMapManager::Instance()->AccDungeonItemType);
    // A kind without a list has no pieces yet, so there is room. The limit itself is full: with a
    // limit of 100, 99 pieces pass and 100 do not.
    return kind == pieces.end() || std::ssize(kind->second) < Tunables().Acc_MaxItem_Count;
}

static bool Refuse(const char* reason) {
    AlertText(reason);
    return false;
}

// The piece is made first: without one nothing is paid.
static bool BeginPiece(const CDungeonAccData& row, const CItemDataBase* ticket) {
    if (!HasRoomForPiece()) return Refuse("Msg_AccInventoryIsFull");
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.CreateAndReset_DungeonLog();
    // The count has to be logged before AddItem lowers it below.
    log.AddLog_Dungeon_BeforeGoods(ticket, Items().GetItemCount(ticket));
    log.AddLog_Dungeon_Name(DungeonType::Acc);
    if (!AccCraft::Begin(InGameMapManager::Instance()->AccDungeonItemType, &row)) return false;
    if (ticket) Items().AddItem(ticket, -1);
    // Saved after the piece is begun and the ticket taken; any earlier, and this save would miss
    // the payment.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    log.AddLog_Dungeon_AfterGoods(ticket);
    log.InsertLog_Dungeon();
    return true;
}

bool EnterStep(const CDungeonDataBase* step, EntryChoice choice) {
    if (!step || !MayEnterContent()) return false;
    const CItemDataBase* ticket = TicketOf(*step, choice.isFreeEntrance);
    if (ticket && Items().GetItemCount(ticket) < 1) return Refuse("Msg_NotEnoughMaterial");
    const auto* maze = dynamic_cast<const CDungeonAccData*>(step);
    // The order matters: a refused piece ends the expression, so EnterContent is not called. Rows
    // of other types skip BeginPiece.
    return (!maze || BeginPiece(*maze, ticket)) && EnterContent(step, choice);
}

}  // namespace lamp
