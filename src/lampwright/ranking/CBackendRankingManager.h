#pragma once
#include <compare>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "lampwright/types/RankTypes.h"
#include "services/BackendClient.h"

namespace lamp {

class CUserProfileData;
class CUserRankingData;

// One of the backend's leaderboards.
struct CRankTableItem {
    std::string rankType, date, uuid, order, title, table, column;
    bool isReset = false;                                              // it begins anew after each period
    std::optional<DateTime> rankStartDateAndTime, rankEndDateAndTime;  // of its period
    std::string extraDataColumn, extraDataType;                        // what it tells beside the score
    static CRankTableItem From(const Json& row);
};

// One row of a leaderboard.
struct CRankItem {
    std::string gamerInDate, nickname, score, index, rank;
    std::string totalCount;  // of all on the board
    static CRankItem From(const Json& row, const std::string& totalCount);
};

// Which leaderboard: the rise rate has one for each band of levels, 1 to 10, every other kind just one.
struct RankBoardId {
    RankType rankType;
    int rankSub = 0;

    RankBoardId(RankType rankType, int rankSub = 0) : rankType(rankType), rankSub(rankSub) {}
    auto operator<=>(const RankBoardId&) const = default;
};

// A leaderboard as it was last read.
struct CRankBoard {
    std::vector<CRankItem> RankItemList;  // from the top
    std::optional<CRankItem> myRankItem;  // none: the player has no place on it
    int64_t LastResetTimestamp = 0;       // when a screen last asked for it
};

// The leaderboards of the player's server: it brings his scores there, and keeps who leads them and where he
// stands.
class CBackendRankingManager : public Singleton<CBackendRankingManager> {
 public:
    std::vector<CRankTableItem> RankTableItemList;
    Event<RankType> OnGetMyRankItem;    // the player's own place has been read
    Event<> OnUpdateCombatPowerRank;    // a higher combat power has arrived
    int64_t RefreshResetTimestamp = 0;  // one cool-down for the refresh buttons of all screens
    bool isInitialized = false;

    void Init();
    void Setup();  // in each battle scene

    static constexpr int64_t lasts = 600;  // what was read is shown for ten minutes

    // An empty list tells that the backend did not answer.
    void SetRankTableListData(Action<> complete);

    // What was read last. While the backend counts, from 19:00 to 20:00, no list is read anew.
    CRankBoard& Board(RankBoardId id) { return boards[id]; }
    bool IsFresh(RankBoardId id);
    static bool IsCounting();
    void GetRankItemList(RankBoardId id, int limit, Action<> complete);
    void GetMyRankItem(RankBoardId id, Action<> complete);

    // The profiles of those on a list, kept for ten minutes. One that can't be read is none.
    void LoadUserProfiles(const std::vector<CRankItem>& items, Action<> complete);
    std::shared_ptr<CUserProfileData> GetUserProfile(const std::string& gamerInDate) const;

    // Scores go into the player's ranking record and onto his server's board, or into neither. `complete`
    // hears true also where there is nothing to send: his best is higher, or his account is not ranked.
    void UpdateStageRank(int stage, Action<bool> complete);
    void UpdatePvPScoreRank(int pvpScore, Action<bool> complete);
    void UpdateCombatPowerRank(double calcCombatPower, Action<bool> complete);
    // By how much combat power has grown since the week began. The base of the next week is taken on Sunday
    // evening, when the boards of the week rest.
    void UpdateRiseRateRank(int rankSub, double calcCombatPower, Action<bool> complete);
    // Accounts younger than two weeks, with the combat power that was sent last; not in the evening.
    void UpdateNewbieRank(Action<bool> complete);
    // The guild's: what lifts the raid's score to the player's best, and by how much the contest's sum
    // changes.
    void ContributeGuildGoods_GB(int value, Action<bool> complete);
    void ContributeGuildGoods_GD(int amount, Action<bool> complete);
    void UpdateWorldBossRank(
        double dps);  // the damage of one fight; while the board rests the record keeps it
    // What he has now, on the board of that kind; or on all of them, whose places are then read anew.
    void UpdateMyRank(RankType rankType, Action<bool> complete);
    void UpdateAllRanks();
    RankBoardId MyBoard(RankType rankType) const;  // that of his level

 private:
    const CRankTableItem* FindTable(RankBoardId id) const;
    template <class Value>
    void SendScore(RankBoardId id, Value CUserRankingData::*column, Value score, Action<bool> complete);
    void HandleChangePlayerLevel();

    std::map<RankBoardId, CRankBoard> boards;
    std::map<std::string, std::shared_ptr<CUserProfileData>> DicUserProfileDatas;
    int64_t UserProfileDataResetTimestamp = 0;
    int curRankSub = 0;  // the band of the player's level
};

bool IsSundayEvening();  // from 18:00: the boards of the week rest until it ends
bool IsEvening();        // from 18:00: those of the day

}  // namespace lamp
