#include "lampwright/ranking/CBackendRankingManager.h"

#include <algorithm>
#include <cmath>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendRankingManager, Component)

static constexpr const char* combatPower = "CP";

// The makers' own accounts stay off the players' boards.
static bool IsUnranked() {
    return Game().isWhiteList && !Game().isDevelopBuild;
}

static CUserRankingData& Record() {
    return *Records().UserRankingData;
}

CRankItem CRankItem::From(const Json& row) {
    const auto text = [&row](const char* name) { return TryParse<std::string>(name, row); };
    return {text("gamerInDate"), text("nickname"), text("score"), text("index"), text("rank")};
}

void CBackendRankingManager::Init() {
    if (std::exchange(bInitialized, true)) return;
    RankTableItemList.clear();
}

void CBackendRankingManager::SetRankTableListData(Action<> complete) {
    RankTableItemList.clear();
    backend.Send(
        UserBoards(),
        [this, complete](const BackendAnswer& answer) {
            for (const Json& row : answer.Rows()) {
                const auto text = [&row](const char* name) { return TryParse<std::string>(name, row); };
                RankTableItemList.push_back({text("rankType"), text("date"), text("uuid"), text("title"),
                                             text("table"), text("column")});
            }
            complete();
        },
        this);
}

// The three servers beyond Korea share one board; a development build has its own.
const CRankTableItem* CBackendRankingManager::Board(const std::string& kind) const {
    const int server = Records().UserProfileData->Server;
    const char* place = Game().isDevelopBuild ? "_Dev"
                        : server == 1         ? "_KR"
                        : server == 2         ? "_KR2"
                                              : "_Global";
    const auto found = std::ranges::find(RankTableItemList, kind + place, &CRankTableItem::title);
    return found == RankTableItemList.end() ? nullptr : &*found;
}

void CBackendRankingManager::GetRankItemList_CombatPower(Action<> complete, int limit) {
    const CRankTableItem* board = Board(combatPower);
    if (!board) return complete();
    backend.Queue(
        TopRanks(board->uuid, limit),
        [this, complete](const BackendAnswer& answer) {
            RankItemList_CombatPower.clear();
            for (const Json& row : answer.Rows()) RankItemList_CombatPower.push_back(CRankItem::From(row));
            complete();
        },
        this);
}

void CBackendRankingManager::GetMyRankItem_CombatPower(Action<bool> complete) {
    const CRankTableItem* board = Board(combatPower);
    if (!board) return complete(false);
    backend.Queue(
        MyRank(board->uuid),
        [this, complete](const BackendAnswer& answer) {
            const Json rows = answer.Rows();
            MyRankItem_CombatPower = rows.empty() ? CRankItem() : CRankItem::From(rows[0]);
            OnGetMyCPRankItem.Raise(rows.empty() ? nullptr : &MyRankItem_CombatPower);
            complete(answer.success);
        },
        this);
}

void CBackendRankingManager::UpdateStageRank(int stage, Action<bool> complete) {
    if (IsUnranked()) return complete(true);
    const CRankTableItem* board = Board("S");
    if (!board) return complete(false);
    const int before = std::exchange(Record().MaxStage, stage);
    SendScore(*board, Record().GetMaxStageParam(), complete,
              {this, [before] { Record().MaxStage = before; }});
}

void CBackendRankingManager::UpdateCombatPowerRank(double calcCombatPower, Action<bool> complete) {
    if (IsUnranked()) return complete(true);
    const CRankTableItem* board = Board(combatPower);
    if (!board) return complete(false);
    if (calcCombatPower < Record().CombatPower) return complete(true);
    const double before = std::exchange(Record().CombatPower, calcCombatPower);
    SendScore(*board, Record().GetCombatPowerParam(),
              {this,
               [this, complete](bool isSent) {
                   if (isSent) OnUpdateCombatPowerRank.Raise();
                   complete(isSent);
               }},
              {this, [before] { Record().CombatPower = before; }});
}

static bool IsSundayEvening(const DateTime& now) {
    return now.DayOfWeek() == 0 && now.Hour() >= 18;
}

// Weeks end on Sunday evening; the first one of the calendar was the 4th of January 1970.
static int64_t WeekOf(const DateTime& now) {
    constexpr int64_t hour = 3600, day = 24 * hour, firstEnd = 3 * day + 18 * hour;
    return (now.UnixSeconds() - firstEnd) / (7 * day);
}

void CBackendRankingManager::UpdateWorldBossRank(double dps, Action<bool> complete, bool bCheckDPS) {
    const CRankTableItem* board = IsUnranked() ? nullptr : Board("WB");
    if (!board) return complete(true);
    const DateTime now = ServerClock().GetCurrentDateTime();
    const bool isResting = IsSundayEvening(now);
    if (!isResting && checkedWorldBossWeek != WeekOf(now)) return CheckMyWorldBossRank(*board, dps, complete);
    const double reached = std::trunc(dps), best = std::trunc(Record().DPS);
    if (reached < best && (bCheckDPS || isResting)) return complete(true);
    const double before = Record().DPS;
    if (reached > best) Record().DPS = reached;
    if (!isResting)
        return SendScore(*board, Record().GetDPSParam(), complete,
                         {this, [before] { Record().DPS = before; }});
    backend.Queue(
        UpdateRow("UserRankingData", Record().inDate, Records().UserInfo.inDate, Record().GetDPSParam()),
        [complete](const BackendAnswer& answer) { complete(answer.success); }, this);
}

// Who is not on the new week's board yet enters it with his best.
void CBackendRankingManager::CheckMyWorldBossRank(const CRankTableItem& board, double dps,
                                                  Action<bool> complete) {
    backend.Queue(
        MyRank(board.uuid),
        [this, dps, complete](const BackendAnswer& answer) {
            const bool isMissing = answer.statusCode == "404";
            if (!answer.success && !isMissing) return;
            checkedWorldBossWeek = WeekOf(ServerClock().GetCurrentDateTime());
            UpdateWorldBossRank(dps, complete, !isMissing);
        },
        this);
}

void CBackendRankingManager::SendScore(const CRankTableItem& board, const ColumnBag& score,
                                       Action<bool> complete, Action<> takeBack) {
    backend.Queue(
        SetScore(board.uuid, board.table, Record().inDate, score),
        [complete, takeBack](const BackendAnswer& answer) {
            if (!answer.success) takeBack();
            complete(answer.success);
        },
        this);
}

}  // namespace lamp
