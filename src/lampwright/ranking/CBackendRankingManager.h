#pragma once
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "services/BackendClient.h"

namespace lamp {

// One of the backend's leaderboards.
struct CRankTableItem {
    std::string rankType, date, uuid, title, table, column;
};

// One row of a leaderboard.
struct CRankItem {
    std::string gamerInDate, nickname, score, index, rank;
    static CRankItem From(const Json& row);
};

// The leaderboards of the player's server: the boards there are, who leads them, and where the player stands.
class CBackendRankingManager : public Singleton<CBackendRankingManager> {
 public:
    std::vector<CRankTableItem> RankTableItemList;
    std::vector<CRankItem> RankItemList_CombatPower;
    CRankItem MyRankItem_CombatPower;
    Event<const CRankItem*> OnGetMyCPRankItem;  // none: he has no rank yet
    Event<> OnUpdateCombatPowerRank;            // a higher combat power has arrived
    bool bInitialized = false;

    void Init();
    // Without an answer `complete` hears nothing, except that an empty list is one too.
    void SetRankTableListData(Action<> complete);
    void GetRankItemList_CombatPower(Action<> complete, int limit);
    void GetMyRankItem_CombatPower(Action<bool> complete);

    // Scores go into the player's ranking record and onto his server's board, or into neither. `complete`
    // hears true also where there is nothing to send: his best is higher, or his account is not ranked.
    void UpdateStageRank(int stage, Action<bool> complete);
    void UpdateCombatPowerRank(double calcCombatPower, Action<bool> complete);
    // The damage to the world's boss, in whole numbers. On Sunday evening the board rests, and the player's
    // own row keeps it. With the check, less than his best is not sent.
    void UpdateWorldBossRank(double dps, Action<bool> complete, bool bCheckDPS);

 private:
    const CRankTableItem* Board(const std::string& kind) const;
    void CheckMyWorldBossRank(const CRankTableItem& board, double dps, Action<bool> complete);
    int64_t checkedWorldBossWeek = -1;  // the board begins anew with each week
    // A score that was refused does not count as sent.
    void SendScore(const CRankTableItem& board, const ColumnBag& score, Action<bool> complete,
                   Action<> takeBack = {});
};

}  // namespace lamp
