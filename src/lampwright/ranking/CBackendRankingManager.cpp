#include "lampwright/ranking/CBackendRankingManager.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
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
    SendScore(*board, Record().GetCombatPowerParam(), complete,
              {this, [before] { Record().CombatPower = before; }});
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
