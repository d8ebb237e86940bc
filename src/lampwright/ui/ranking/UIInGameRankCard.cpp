/*
 * Fills one row of a leaderboard and turns a raw score into the text its kind of board needs. Rank
 * and score arrive as text and are parsed here. RankScoreText and ShowIfNobody stand apart from
 * the row, because other views of a board use them too.
 */
#include "lampwright/ui/ranking/UIInGameRankCard.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameRankCard, UIListRow, iconImage, rankText, levelText)

std::string RankScoreText(const CRankItem& rankItem, RankType rankType) {
    const double score = TryParse<double>(rankItem.score);
    switch (rankType) {
        case RankType::Stage:
            return Charts().ConvertStageToStringFormat(ToInt(score));
        case RankType::GuildDPS:
            // The score goes in as the backend wrote it, without passing through the parsed
            // number.
            return Localized("Name_Score", {rankItem.score});
        case RankType::CPRise:
            return CGameUtils::ToCurrencyString(score) + "%";
        default:
            return CGameUtils::ToCurrencyString(score);
    }
}

void ShowIfNobody(UIEmptyPanel& panel, const CRankBoard& board) {
    // The reason is chosen at each call, since counting may have begun or ended since the last
    // one.
    panel.Get<UILocalizeText>()->SetStringToUseLocalizeKey(
        CBackendRankingManager::IsCounting() ? "Info_RankCounting" : "Info_NobodyRanked");
    panel.Show(board.RankItemList.empty());
}

void UIInGameRankCard::Setup(const CRankItem& rankItem, RankType rankType,
                             const CUserProfileData* userProfileData) {
    constexpr int lastOfOwnIcon = 8;
    const int rank = TryParse<int>(rankItem.rank);
    // Ranks 1 to 8 have a picture of their own, and any other shares the ninth: rank 3 gives
    // Icon_Rank_003, while 12 and 0 both give Icon_Rank_009.
    const bool hasOwnIcon = 1 <= rank && rank <= lastOfOwnIcon;
    UIListRow::Setup(rankItem.nickname, RankScoreText(rankItem, rankType));
    rankText->text = CDataManager::ConvertRankToString(rank, true);
    levelText->Object().SetActive(userProfileData != nullptr);
    if (userProfileData) levelText->text = Format("Lv.{0}", userProfileData->Level);
    ShowPicture(iconImage, AtlasType::IconAtlas,
                "Icon_Rank_00" + ToText(hasOwnIcon ? rank : lastOfOwnIcon + 1));
}

}  // namespace lamp
