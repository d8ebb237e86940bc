/*
 * Keeps the player's guild attendance, tops up raid tickets and tracks his best raid and damage
 * results. The raid setters change only fields and return whether to bother saving, and the caller
 * then queues the matching bag. For a raid other than the rabbit's, the setter refuses and the bag
 * is empty.
 */
#include "lampwright/data/records/GuildRecords.h"

#include <algorithm>
#include <cmath>

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void CUserGuildData::Describe(RecordColumns& columns) {
    COLUMNS(AttendanceTimestamp, LastResetTimestamp)
}

void CUserGuildData::Attendance(const DateTime& now) {
    // The stamp is set before the event is raised, so listeners already see the new one.
    AttendanceTimestamp = ServerClock().DateTimeToTimeStamp(now);
    OnAttendance.Raise();
}

bool CUserGuildData::RechargeTicketItems() {
    CItemManager& items = Items();
    for (const CWorldData* world : WorldDataList()) {
        if (world->World_Type != WorldType::GuildBossRaid) continue;
        const CItemDataBase* ticket = items.GetItemData(world->Entry_Goods_Id);
        if (!ticket) continue;
        const double limit = world->Daily_Charge_Limit;
        // With a limit the stock is topped up to it: 1 held of 3 adds 2, while 5 held gives -2 and
        // adds nothing. Without one, the daily charge is added whatever is held.
        const double missing = limit > 0 ? limit - items.GetItemCount(ticket) : world->Daily_Charge;
        if (missing >= 1) items.AddItem(ticket, missing);
    }
    return true;
}

void CUserGuildBossRaidData::Describe(RecordColumns& columns) {
    COLUMNS(LastResetTimestamp, RabbitClearLevel, RabbitClearTime, RabbitBestScore, GuildDPS,
            ReceivedGuildPersonalDPSIdx)
}

bool CUserGuildBossRaidData::IsRabbit(const CGuildRaidDataBase* raid) {
    return raid && raid->GuildRaidType == GuildRaidType::Rabbit;
}

// Boards compare these scores, so they are rounded at each step as they have always been.
int CUserGuildBossRaidData::RaidScore(int level, float clearTime) {
    static constexpr float timeLimit = 180;
    const float left = timeLimit - clearTime;
    // The negated test also gives 0 for NaN. Level 3 cleared in 80 seconds leaves 100, whose log10
    // is 2, so the score is 2 * 3000 = 6000.
    if (!(left > 0)) return 0;
    const float worth = static_cast<float>(std::log10(static_cast<double>(left)));
    return ToInt(RoundEven(worth * static_cast<float>(level * 1000)));
}

bool CUserGuildBossRaidData::SetGuildBossRaidClearLevel(const CGuildRaidDataBase* raid, float clearTime) {
    if (!IsRabbit(raid)) return false;
    // Level and score improve separately: after 6000 points at level 3, level 5 in 170 seconds
    // scores 5000, so the level rises while score and time stay.
    const bool isHigher = RabbitClearLevel < raid->GuildRaid_Id;
    if (isHigher) RabbitClearLevel = raid->GuildRaid_Id;
    const int score = RaidScore(raid->GuildRaid_Id, clearTime);
    if (score <= RabbitBestScore) return isHigher;
    RabbitBestScore = score;
    RabbitClearTime = clearTime;
    return true;
}

bool CUserGuildBossRaidData::SetGuildDPS(double dps) {
    if (!(dps > GuildDPS)) return false;
    GuildDPS = dps;
    return true;
}

bool CUserGuildBossRaidData::ResetBossRaidBestScore() {
    RabbitClearTime = 0;
    RabbitBestScore = 0;
    return true;
}

bool CUserGuildBossRaidData::ResetBossRaidAllData() {
    if (RabbitClearLevel < 1 && RabbitClearTime <= 0 && RabbitBestScore < 1) return false;
    // Halving rounds up: 5 becomes 3, and 1 stays 1. The damage fields are left alone.
    RabbitClearLevel = (RabbitClearLevel + 1) / 2;
    return ResetBossRaidBestScore();
}

ColumnBag CUserGuildBossRaidData::GetClearLevelParam(const CGuildRaidDataBase* raid) {
    if (!IsRabbit(raid)) return {};
    return GetParam({"RabbitClearLevel", "RabbitClearTime", "RabbitBestScore"});
}

}  // namespace lamp
