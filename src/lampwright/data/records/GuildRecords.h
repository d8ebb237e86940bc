#pragma once
#include "engine/Event.h"
#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

struct CGuildRaidDataBase;

// The player's own side of the guild: when he was there, and how he did in its contests.

class CUserGuildData : public UserRecord<CUserGuildData> {
 public:
    int64_t AttendanceTimestamp = 0;
    int64_t LastResetTimestamp = 0;  // of the raid's tickets
    Event<> OnAttendance;

    void Attendance(const DateTime& now);  // queues nothing
    bool RechargeTicketItems();            // the day's tickets, which the item manager saves

    using UserRecord::GetParam;
    ColumnBag GetAttendanceTimestampParam() { return GetParam({"AttendanceTimestamp"}); }
    ColumnBag GetLastResetTimestampParam() { return GetParam({"LastResetTimestamp"}); }

 protected:
    void Describe(RecordColumns& columns) override;
};
const std::shared_ptr<CUserGuildData>& UserGuildData();

// The raid and the damage contest. Also made for other members, to show how they did. Only the rabbit's raid
// counts. Nothing here queues a save.
class CUserGuildBossRaidData : public UserRecord<CUserGuildBossRaidData> {
 public:
    int64_t LastResetTimestamp = 0;
    int RabbitClearLevel = 0;
    float RabbitClearTime = 0;  // seconds; of the run with the best score
    int RabbitBestScore = 0;
    double GuildDPS = 0;                  // the highest damage
    int ReceivedGuildPersonalDPSIdx = 0;  // the last reward taken for it
    std::string gamerInDate;              // of the member, in a copy

    int GetClearLevel(const CGuildRaidDataBase* raid) const { return IsRabbit(raid) ? RabbitClearLevel : 0; }
    float GetClearTime(const CGuildRaidDataBase* raid) const { return IsRabbit(raid) ? RabbitClearTime : 0; }
    int GetBestScore(const CGuildRaidDataBase* raid) const { return IsRabbit(raid) ? RabbitBestScore : 0; }

    static int RaidScore(int level, float clearTime);  // none after three minutes

    // These tell whether anything got better, or was there to be reset.
    bool SetGuildBossRaidClearLevel(const CGuildRaidDataBase* raid, float clearTime);
    bool SetGuildDPS(double dps);
    bool ResetBossRaidBestScore();
    bool ResetBossRaidAllData();  // for a new guild: half of the level stays

    using UserRecord::GetParam;
    ColumnBag GetLastResetTimestampParam() { return GetParam({"LastResetTimestamp"}); }
    ColumnBag GetClearLevelParam(const CGuildRaidDataBase* raid);
    ColumnBag GetGuildDPSParam() { return GetParam({"GuildDPS"}); }
    ColumnBag GetReceivedGuildPersonalDPSParam() { return GetParam({"ReceivedGuildPersonalDPSIdx"}); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    static bool IsRabbit(const CGuildRaidDataBase* raid);
};
const std::shared_ptr<CUserGuildBossRaidData>& UserGuildBossRaidData();

}  // namespace lamp
