/*
 * Shows the guilds' leaderboards, one at a time, as the menu chooses. Setup either leaves the
 * closed notice, has the whole board read anew, or shows the board that CBackendRankingManager
 * holds, asking first for the player's own place if the held one is not his guild's. Both ways of
 * reading end in ShowBoard, which asks for no ranks itself. The marks fetch their banners and
 * raiders on their own, so these may appear after the rest.
 */
#include "lampwright/ui/guild/GuildRankPanel.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/GuildRaidPanel.h"
#include "lampwright/ui/ranking/RankRewardPopups.h"

namespace lamp {

using GuildRankPanel = CUIInGameGuildPopup_GuildRankPanel;

DESCRIBE(UIInGameGuildRankingMark, Component, iconImage, nameText, nicknameText, scoreText)
DESCRIBE(CUIInGameGuildPopup_GuildRankPanel, CUIPanelBase, menuButtons, inGameGuildRankingMarks,
         inGameRankCards, myInGameRankCard, emptyPanel, rankRewardButton, infoPanel)

void UIInGameGuildRankingMark::Setup(const CRankItem& rankItem, RankType rankType) {
    // Kept before the requests go out, because their answers are compared with it.
    guildInDate = rankItem.gamerInDate;
    nameText->text = "<" + rankItem.nickname + ">";
    scoreText->text = RankScoreText(rankItem, rankType);
    nicknameText->text = "";
    CBackendGuildManager::Instance()->GetGuildInfoV3ByGuildIndate(
        guildInDate, {this, [this](const BackendAnswer&, const CGuildDataPtr& guild) {
                          // The mark may have been set up for another guild meanwhile; a late
                          // answer would put the wrong banner on it.
                          if (guild && guild->inDate == guildInDate)
                              iconImage->SetPictureByName(Charts().GetGuildMarkIconName(guild->mark));
                      }});
    // On the contest's board nicknameText stays as empty as it was made above.
    if (rankType == RankType::GuildBoss) LoadGuildGoods();
}

void UIInGameGuildRankingMark::LoadGuildGoods() {
    CBackendGuildManager::Instance()->GetGuildGoodsByIndateV3(
        guildInDate, {this, [this, asked = guildInDate](const BackendAnswer& answer) {
                          // asked is the guild at the time of the request, guildInDate the one
                          // shown now.
                          if (!answer.success || asked != guildInDate) return;
                          nicknameText->text =
                              BestRaiderOf(ReadGuildGoods(answer.Flat())[GuildGoods::RaidScore]);
                      }});
}

void GuildRankPanel::Created() {
    ListenToEach(menuButtons, this, &GuildRankPanel::OnClickMenuButtons);
    ShowChoice(menuButtons, menuIdx);
    rankRewardButton->onClick.Add(this, &GuildRankPanel::OnClickRankRewardButton);
}

void GuildRankPanel::Setup() {
    infoPanel->SetActive(IsSundayEvening());
    if (IsSundayEvening()) return;
    rankRewardButton->Object().SetActive(Kind() == RankType::GuildBoss);
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    // Kind() follows menuIdx, so each board is judged and reloaded separately.
    if (!ranking->IsFresh(Kind())) return Reload();
    const auto& place = ranking->Board(Kind()).myRankItem;  // or that of the guild he was in
    const CGuildDataPtr& guild = CBackendGuildManager::Instance()->myGuildData;
    // Both may be missing, so they are tested before they are compared.
    const bool isKnown = place && guild && place->gamerInDate == guild->inDate;
    isKnown ? ShowBoard() : ReadMyPlace();
}

void GuildRankPanel::Reload() {
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    // Emptied before the request, so that no old guild or place remains beside the new ones.
    ranking->Board(Kind()) = {.LastResetTimestamp = ServerClock().GetCurrentTimeStamp()};
    UIInGameManager::Instance()->ShowLoadingPanel();
    // Asks for 10 guilds; the player's own place is read only after they have answered.
    ranking->GetRankItemList(Kind(), 10, {this, &GuildRankPanel::ReadMyPlace});
}

// A guild without one may have won it since the board was read.
void GuildRankPanel::ReadMyPlace() {
    // Setup can come here without Reload, so the loading panel is asked for here too.
    UIInGameManager::Instance()->ShowLoadingPanel();
    CBackendRankingManager::Instance()->GetMyRankItem(Kind(),
                                                      {this, [this] {
                                                           UIInGameManager::Instance()->CloseLoadingPanel();
                                                           ShowBoard();
                                                       }});
}

void GuildRankPanel::ShowBoard() {
    const CRankBoard& board = CBackendRankingManager::Instance()->Board(Kind());
    const auto& guilds = board.RankItemList;
    // With three marks and two guilds the third mark is hidden, and the list is not read past its
    // end.
    for (size_t i = 0; i < inGameGuildRankingMarks.size(); ++i) {
        inGameGuildRankingMarks[i]->Object().SetActive(i < guilds.size());
        if (i < guilds.size()) inGameGuildRankingMarks[i]->Setup(guilds[i], Kind());
    }
    // The cards get the full list, including the guilds that the marks show already.
    FillCards(inGameRankCards, guilds,
              [this](UIInGameRankCard& card, const CRankItem& guild) { card.Setup(guild, Kind(), nullptr); });
    ShowIfNobody(*emptyPanel, board);
    myInGameRankCard->Object().SetActive(board.myRankItem.has_value());
    if (board.myRankItem) myInGameRankCard->Setup(*board.myRankItem, Kind(), nullptr);
}

void GuildRankPanel::OnClickMenuButtons(int idx) {
    // Must be set before Setup runs, since Kind() reads it there.
    menuIdx = idx;
    ShowChoice(menuButtons, menuIdx);
    Setup();
}

void GuildRankPanel::OnClickRankRewardButton() {
    Open<CUIInGameRankRewardInfoPopup>(RankBoardId(RankType::GuildBoss));
}

}  // namespace lamp
