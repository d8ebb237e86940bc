#pragma once
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/ranking/UIInGameRankCard.h"
#include "lampwright/ui/ranking/UIRankingPodium.h"

namespace lamp {

// A leaderboard: who leads it, the list, and the player's own place. What was read is shown for ten minutes;
// then the player's score goes there first, and all is read anew. Its template is like="RankingPanel".
class RankingPanel : public CUIPanelBase {
 public:
    Ref<UIRankingPodium> podium;
    std::vector<Ref<UIInGameRankCard>> uiInGameRankCards;
    Ref<UIInGameRankCard> uiInGameMyRankCard;
    Ref<UIEmptyPanel> emptyPanel;
    Ref<Button> refreshButton;

    explicit RankingPanel(RankType rankType = RankType::Stage) : boardId(rankType) {}
    void Created() override;
    void Setup() override;
    void OnClickRefreshButton();

 protected:
    RankBoardId boardId;

 private:
    void SetEmpty();
    void Reload();
    void ReadMyPlace(RankBoardId id);
    void LoadUserProfiles(RankBoardId id);
    void ShowBoard();
};

}  // namespace lamp
