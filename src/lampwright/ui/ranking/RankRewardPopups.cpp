/*
 * Fills two popups that list rewards: one for the places on a given leaderboard, one for the daily
 * reward by stage. Both work alike: the popup gathers rows from the game's tables, and FillCards
 * hands each to a card, whose Setup writes it out. The rows are read anew with each Setup.
 */
#include "lampwright/ui/ranking/RankRewardPopups.h"

#include <array>
#include <ranges>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameRankRewardCard, Component, rankImage, rankText, rewardCards)
DESCRIBE(CUIInGameRankRewardInfoPopup, CBasicPopup, titleText, noticeText, inGameRankRewardCardList)
DESCRIBE(UIInGameDailyRankRewardCard, Component, stageText, rewardCard)
DESCRIBE(CUIInGameDailyRewardInfoPopup, CBasicPopup, inGameDailyRankRewardCards)

void UIInGameRankRewardCard::Setup(const CRankingRewardData* rankingRewardData) {
    // The row is used unchecked, so it must not be null.
    const CRankingRewardData& row = *rankingRewardData;
    ShowPicture(rankImage, AtlasType::IconAtlas, CDataManager::GetRankIcon(row.Rank));
    rankText->text = Localized(row.TextCode_Name);
    // Ids and values are parallel lists: entry i of one belongs to entry i of the other, so there
    // must be a value for each id.
    FillCards(rewardCards, std::views::iota(size_t(0), row.Reward_Ids.size()),
              [&row](UIRewardCard& card, size_t i) {
                  card.Setup(Items().GetItemData(row.Reward_Ids[i]), row.Reward_Values[i]);
              });
}

void CUIInGameRankRewardInfoPopup::Setup(RankBoardId boardId) {
    struct Keys {
        const char *title, *notice;
    };
    // Ordered by the value of RankType, starting at 1: value 1 takes "Name_RankStage", value 7
    // "Name_RankRiseRate". A new type needs its entry at the matching place.
    static constexpr std::array keys{Keys{"Name_RankStage", "Msg_RankStage"},
                                     Keys{"Name_RankCP", "Msg_RankCP"},
                                     Keys{"Name_RankWB", "Msg_RankWB"},
                                     Keys{"Name_RankRewardWeekly", "Msg_GuildRankReward"},
                                     Keys{"", ""},
                                     Keys{"Name_NBRank", "Msg_NBRank"},
                                     Keys{"Name_RankRiseRate", "Msg_RiseRate"}};
    // A type of 0 wraps round to a huge index, and at() throws for it as for one past the end.
    const Keys& shown = keys.at(static_cast<size_t>(boardId.rankType) - 1);
    titleText->text = Localized(shown.title);
    noticeText->text = Localized(shown.notice);
    std::vector<const CRankingRewardData*> rows;
    // Type and sub are compared together, so a popup opened from band 3 of the CPRise board lists
    // the rows of that band. They keep the order of the table.
    for (const CRankingRewardData* row : RankingRewardDataList())
        if (RankBoardId(row->Rank_Type, row->Rank_Sub) == boardId) rows.push_back(row);
    FillCards(inGameRankRewardCardList, rows,
              [](UIInGameRankRewardCard& card, const CRankingRewardData* row) { card.Setup(row); });
}

void UIInGameDailyRankRewardCard::Setup(const CDailyRankRewardData& dailyRankRewardData) {
    const auto stage = [](int number) { return Charts().ConvertStageToStringFormat(number); };
    // Both stages named belong to the range, as they do when the rank popup looks for the player's
    // row.
    stageText->text =
        stage(dailyRankRewardData.StageLevel_Min) + " ~ " + stage(dailyRankRewardData.StageLevel_Max);
    rewardCard->Setup(Items().GetItemData(dailyRankRewardData.Reward_Id), dailyRankRewardData.Reward_Value);
}

void CUIInGameDailyRewardInfoPopup::Setup() {
    // The same list in which the rank popup finds the player's own reward, here shown whole and in
    // its order.
    FillCards(inGameDailyRankRewardCards, Tunables().DailyRankRewardDataList,
              [](UIInGameDailyRankRewardCard& card, const CDailyRankRewardData& row) { card.Setup(row); });
}

}  // namespace lamp
