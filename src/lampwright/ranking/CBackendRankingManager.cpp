#include "lampwright/ranking/CBackendRankingManager.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendRankingManager, Component)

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
const CRankTableItem* CBackendRankingManager::CombatPowerBoard() const {
    const Ref<CGameManager> game = CGameManager::Instance();
    const int server = game->UserManager()->UserProfileData->Server;
    const char* title = game->isDevelopBuild ? "CP_Dev"
                        : server == 1        ? "CP_KR"
                        : server == 2        ? "CP_KR2"
                                             : "CP_Global";
    for (const CRankTableItem& board : RankTableItemList)
        if (board.title == title) return &board;
    return nullptr;
}

void CBackendRankingManager::GetRankItemList_CombatPower(Action<> complete, int limit) {
    const CRankTableItem* board = CombatPowerBoard();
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
    const CRankTableItem* board = CombatPowerBoard();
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

}  // namespace lamp
