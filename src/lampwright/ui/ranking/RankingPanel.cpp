/*
 * Shows one leaderboard, picked by boardId, from what the ranking manager keeps. Setup clears the
 * view, then goes on with a fresh board or reloads it; both paths meet in ReadMyPlace, which leads
 * to the profiles and at last to ShowBoard. The steps are callbacks that hand on the id they began
 * with, so an answer that comes after the panel has turned to another board is not drawn.
 */
#include "lampwright/ui/ranking/RankingPanel.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(RankingPanel, CUIPanelBase, podium, uiInGameRankCards, uiInGameMyRankCard, emptyPanel, refreshButton)

static CBackendRankingManager& Ranking() {
    return *CBackendRankingManager::Instance();
}

void RankingPanel::Created() {
    refreshButton->onClick.Add(this, &RankingPanel::OnClickRefreshButton);
}

void RankingPanel::Setup() {
    SetEmpty();
    Ranking().IsFresh(boardId) ? ReadMyPlace(boardId) : Reload();
}

void RankingPanel::SetEmpty() {
    podium->SetEmpty();
    for (const auto& card : uiInGameRankCards) card->Object().SetActive(false);
    uiInGameMyRankCard->Object().SetActive(false);
    emptyPanel->Show(false);
}

void RankingPanel::Reload() {
    UIInGameManager::Instance()->ShowLoadingPanel();
    // The old list and place are dropped here, and the board's age counts from the request, not
    // from the answer.
    Ranking().Board(boardId) = {.LastResetTimestamp = ServerClock().GetCurrentTimeStamp()};
    const Action<> readMyPlace{this, [this, id = boardId] { ReadMyPlace(id); }};
    // The score goes first, so that the list read afterwards can already hold it. Whether sending
    // it worked is not asked: the list is read either way.
    Ranking().UpdateMyRank(boardId.rankType, {this, [id = boardId, readMyPlace](bool) {
                                                  Ranking().GetRankItemList(id, 100, readMyPlace);
                                              }});
}

// Who has none may have won it since the board was read.
void RankingPanel::ReadMyPlace(RankBoardId id) {
    const Action<> loadProfiles{this, [this, id] { LoadUserProfiles(id); }};
    if (Ranking().Board(id).myRankItem) return loadProfiles();
    Ranking().GetMyRankItem(id, loadProfiles);
}

void RankingPanel::LoadUserProfiles(RankBoardId id) {
    Ranking().LoadUserProfiles(Ranking().Board(id).RankItemList,
                               {this, [this, id] {
                                    UIInGameManager::Instance()->CloseLoadingPanel();
                                    if (id == boardId && IsRunning()) ShowBoard();
                                }});
}

void RankingPanel::ShowBoard() {
    const CRankBoard& board = Ranking().Board(boardId);
    podium->Show(board.RankItemList, boardId.rankType);
    FillCards(uiInGameRankCards, board.RankItemList, [this](UIInGameRankCard& card, const CRankItem& item) {
        card.Setup(item, boardId.rankType, Ranking().GetUserProfile(item.gamerInDate).get());
    });
    ShowIfNobody(*emptyPanel, board);
    uiInGameMyRankCard->Object().SetActive(board.myRankItem.has_value());
    if (board.myRankItem)
        uiInGameMyRankCard->Setup(*board.myRankItem, boardId.rankType, UserProfileData().get());
}

void RankingPanel::OnClickRefreshButton() {
    constexpr int64_t pause = 60;
    const int64_t now = ServerClock().GetCurrentTimeStamp();
    // The pause is kept in the manager, not in this panel. After a refresh at 1000, a click at
    // 1045 is told 15 and one at 1060 is still told 0; one at 1061 goes through.
    const int64_t secondsLeft = Ranking().RefreshResetTimestamp + pause - now;
    if (secondsLeft >= 0)
        return UIInGameManager::Instance()->ShowAlertMsg(
            Localized("Msg_RankRefresh", {Number(static_cast<double>(secondsLeft), "0.0")}));
    Ranking().RefreshResetTimestamp = now;
    // A reset time of 0 makes the board look long outdated, so that Setup takes the way through
    // Reload.
    Ranking().Board(boardId).LastResetTimestamp = 0;
    Setup();
}

}  // namespace lamp
