#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "lampwright/social/GuildData.h"
#include "services/BackendClient.h"

namespace lamp {

class CUserGuildBossRaidData;
class CUserProfileData;
class CUserStatData;
enum class Country;

// The player's guild, its members with their records, and whom he may meet. The hero has the buffs of the
// guild that is known here. Every operation asks the backend and returns at once; `result` hears the answer
// after it was taken in, whether it succeeded or not. What is missing an argument does nothing and calls
// nobody back. Who was sent away learns it with the first answer: his guild is forgotten, which
// OnChangedGuildData tells.
class CBackendGuildManager : public Singleton<CBackendGuildManager> {
 public:
    using Result = Action<const BackendAnswer&>;
    using Found = Action<const BackendAnswer&, CGuildDataPtr>;  // none: it failed
    using Drawn = Action<const BackendAnswer&, std::vector<CRandomInformation>>;
    template <class T>
    using ListOf = std::vector<std::shared_ptr<T>>;

    CGuildDataPtr myGuildData;              // none: he is in none, or it is not known yet
    CGuildMemberDataPtr myGuildMemberData;  // he himself among the members
    ListOf<CGuildMemberData> GuildMemberDataList;
    GoodsByKind dicMyGuildGoodsData;
    std::vector<CGuildApplicantsData> GuildApplicantsDataList;
    ListOf<CGuildData> GuildDataList, RecommendGuildDataList;

    // As their records say, in the order of the members; empty where somebody has none yet. Look them up by
    // their accounts: the members may have changed since.
    ListOf<CUserProfileData> GuildMemberUserInfoDataList, GuildApplicantsUserInfoDataList;
    ListOf<CUserGuildBossRaidData> GuildBossRaidDataList;
    ListOf<CUserStatData> GuildMemberStatDataList;  // likenesses of them fight in the guild's raid

    std::vector<CRandomInfoTable> RandomInfoTableList;
    std::shared_ptr<CRandomInfoTable> curRandomInfoTable,
        curPvPRandomInfoTable;  // guilds to join, the arena's

    bool hasChangedGuildData = true;       // to be loaded again before guild screens show it
    int64_t loadedTimestamp = 0;           // when they have last loaded it whole
    bool refreshesRandomInfoTable = true;  // other guilds may be recommended
    bool refreshesUserStatData = true;     // the members' likenesses are old
    bool canReceiveDPSReward = false;      // for damage to the colossus
    Event<> OnChangedCanReceiveReward, OnChangedGuildData, OnGetMyGuildData, OnGetGuildMemberData;
    Event<> OnInitialized;  // once
    bool isInitialized = false;

    void Init();
    void Setup();  // with each battle scene
    void LoadForBattle();
    void Release();         // the account has left
    void Frame() override;  // on Sunday evening the contest's buff ends

    void GetMyGuildInfoV3(Result result);
    void CheckMembership();  // for who looks at what was loaded before
    void GetGuildInfoV3ByGuildName(const std::string& guildName, Found result);
    void GetGuildInfoV3ByGuildIndate(const std::string& guildIndate, Found result);
    void GetGuildListV3(Result result, int limit);  // the next page of all guilds
    // The founder pays once his game knows that the guild stands, be it by a later answer. The table is only
    // asked for: without one a guild could not be recommended to anybody.
    void CreateGuild(const std::string& guildName, int mark, const std::string& intro, Country countryCode,
                     const std::shared_ptr<CRandomInfoTable>& randomInfoTable, Result result);

    void RequestGuildJoinByInDate(const std::string& guildInDate, Result result);
    void GetApplicantsV3(int limit, int offset, Result result);
    void ApproveApplicantV3(const std::string& gamerIndate, Result result);
    void RejectApplicantV3(const std::string& gamerIndate, Result result);
    void AcceptGuildJoinRequest(int index);  // waits for the backend
    void SetRegistrationValueV3();           // applicants wait to be approved; waits for the backend
    void WithdrawGuildV3(Result result);

    void NominateMasterV3(const std::string& gamerIndate, Result result);
    void NominateViceMasterV3(const std::string& gamerIndate, Result result);
    void ReleaseViceMasterV3(const std::string& gamerIndate, Result result);
    void ExpelMemberV3(const std::string& gamerIndate, Result result);
    void ModifyGuildV3(const ColumnBag& param, Result result);

    void GetGuildMemberListV3(const std::string& guildIndate, Result result);
    // One record of each member; `result` hears of each, and the list is full with the last. A new load
    // empties the list, and what an earlier one still brings is passed over.
    void GetGuildMemberUserInfoDatas(Action<> result);
    void GetUserGuildBossRaidDatas(Result result);
    void GetGuildMemberStatDatas(Action<> result);
    void GetGuildApplicantsUserInfoDatas(Action<> result);                              // of the applicants
    std::shared_ptr<CUserProfileData> ProfileOf(const std::string& gamerIndate) const;  // of either
    std::shared_ptr<CUserGuildBossRaidData> BossRaidDataOf(const std::string& gamerIndate) const;
    void ForgetMember(const std::string& gamerIndate);
    void ForgetApplicant(const std::string& gamerIndate);

    // The player. A leader is the master or a vice master; the backend decides in the end.
    bool IsMaster() const;
    bool IsLeader() const;
    bool HasJoinedToday() const;
    bool CanAttend() const;                                      // once a day, from the day after he joined
    bool CheckAttendance(const std::string& gamerIndate) const;  // any member, today

    void ContributeGoodsV3(GuildGoods goodsType, int amount, Result result);
    void UseGoodsV3(GuildGoods goodsType, int amount, Result result);
    void GetMyGuildGoodsV3(Result result);
    void GetGuildGoodsByIndateV3(const std::string& guildIndate, Result result);  // kept nowhere

    void RefreshGuildData();  // and again every ten minutes: the guild is to be loaded anew then
    void RefreshGuildRandomInfoTable();

    std::string GetRandomInfoTableTitle(int serverType) const;
    std::string GetRandomPvPInfoTableTitle() const;
    void GetRandomDataTableList(Result result);
    void GetPvPRandomDataTableList(Result result);
    void SetRandomData(const std::shared_ptr<CRandomInfoTable>& randomInfoTable, int value, Result result);
    void GetRandomData(const std::string& uuid, int pivot, int gap, int count, Result result);  // guilds
    void GetRandomPvPData(const std::string& uuid, int pivot, int gap, int count, Drawn result);

    void CheckCanReceiveReward();

 private:
    using Taken = std::function<void(const BackendAnswer&)>;
    Reply Handing(Result result, Taken take);
    void Ask(BackendRequest request, Result result, Taken take = {});
    void FindTable(std::shared_ptr<CRandomInfoTable>& place, const std::string& title, Result result);
    struct Person {
        std::string account, nickname;
    };
    std::vector<Person> MembersAsPeople() const;
    template <class Record>
    void LoadRecords(ListOf<Record>& list, const std::vector<Person>& people,
                     void (*stamp)(Record&, const Person&), Result result);
    void LoadProfiles(ListOf<CUserProfileData>& list, const std::vector<Person>& people,
                      const Action<>& result);
    void GiveServer();
    void PayForGuild(const std::string& guildIndate);
    void Recommend();
    void ForgetGuild();
    void HandleNoGuild();
    void HandleMyGuild(const BackendAnswer& answer);
    void HandleReceivedGuildApplicant() { hasChangedGuildData = true; }
    void HandleApprovedGuildJoin() { hasChangedGuildData = true; }

    bool isContestResting = false;
    std::string firstKey;              // of the next page of guilds
    std::map<const void*, int> loads;  // the newest load of each list of records
};

}  // namespace lamp
