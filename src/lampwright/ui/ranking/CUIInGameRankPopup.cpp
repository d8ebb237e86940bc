/*
 * Runs the popup of leaderboards: the chosen tab gives a RankType, and GetPanel decides which
 * panel stands for it. What a board panel shows hangs on its boardId, which Show, ShowMyBand and
 * Turn change and the panel's Setup then reads. The common panel also hands out the daily stage
 * reward, and a change to that reward refreshes the menu buttons.
 */
#include "lampwright/ui/ranking/CUIInGameRankPopup.h"

#include <algorithm>
#include <array>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/ranking/RankRewardPopups.h"

namespace lamp {

DESCRIBE(CUIInGameRankPopup_CommonPanel, RankingPanel, infoButton, dailyRewardInfoButton, dailyRewardPanel,
         noticePanel, dailyRewardCard)
DESCRIBE(CUIInGameRankPopup_CPRisePanel, RankingPanel, infoButton, leftButton, rightButton, rankSubNameText,
         rankSubLevelText)
DESCRIBE(CUIInGameRankPopup_InfoPanel, CUIPanelBase, emptyPanel)
DESCRIBE(CUIInGameRankPopup, CTabbedPopup, commonPanel, cpRisePanel, infoPanel)

static CUserStageData& Road() {
    return *UserStageData();
}

void CUIInGameRankPopup_CommonPanel::Created() {
    dailyRewardCard->Button()->onClick.Add(this, &CUIInGameRankPopup_CommonPanel::OnClickDailyRewardCard);
    dailyRewardInfoButton->onClick.Add(this, &CUIInGameRankPopup_CommonPanel::OnClickDailyRewardInfoButton);
    infoButton->onClick.Add(this, &CUIInGameRankPopup_CommonPanel::OnClickInfoButton);
    RankingPanel::Created();
}

void CUIInGameRankPopup_CommonPanel::Setup() {
    const RankType rankType = boardId.rankType;
    // One panel serves several boards, so each part is switched off as well as on; otherwise it
    // would linger from the tab before.
    dailyRewardPanel->SetActive(rankType == RankType::Stage);
    infoButton->Object().SetActive(rankType == RankType::WorldBoss || rankType == RankType::Newbie);
    noticePanel->SetActive(rankType == RankType::Newbie);
    if (rankType == RankType::Stage) SetupDailyReward();
    RankingPanel::Setup();
}

void CUIInGameRankPopup_CommonPanel::SetupDailyReward() {
    const auto& rewards = Tunables().DailyRankRewardDataList;
    // Both ends of a range belong to it, and the first row that fits wins. With rows 1 to 100 and
    // 101 to 200, stage 100 takes the first and 101 the second. A stage in no row hides the card.
    const auto found = std::ranges::find_if(rewards, [](const CDailyRankRewardData& reward) {
        return reward.StageLevel_Min <= Road().DailyRewardStage &&
               Road().DailyRewardStage <= reward.StageLevel_Max;
    });
    // Points into the list of tunables itself, so it holds only as long as that list stays
    // unchanged.
    dailyRankRewardData = found == rewards.end() ? nullptr : &*found;
    dailyRewardCard->Object().SetActive(dailyRankRewardData != nullptr);
    if (!dailyRankRewardData) return;
    dailyRewardCard->Setup(Items().GetItemData(found->Reward_Id), found->Reward_Value);
    dailyRewardCard->SetActiveRedDot(!Road().IsReceivedDailyReward);
    dailyRewardCard->SetActiveReceivedPanel(Road().IsReceivedDailyReward);
}

void CUIInGameRankPopup_CommonPanel::OnClickDailyRewardCard() {
    // The claim comes before the item: if ReceiveDailyReward says no, nothing is added.
    if (!dailyRankRewardData || !Road().ReceiveDailyReward()) return;
    std::vector<CRewardDataBase> rewards;
    Items().AddItem(dailyRankRewardData->Reward_Id, dailyRankRewardData->Reward_Value, &rewards);
    Records().AddSaveUserData(Road(), Road().GetDailyRewardStageParam());
    // Saved only when both the claim and the item are in place, and before the popup shows them.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Open<CUIRewardPopup>()->ShowRewards(rewards);
    // Drawn again so that the card loses its red dot and is marked as received.
    SetupDailyReward();
}

void CUIInGameRankPopup_CommonPanel::OnClickDailyRewardInfoButton() {
    Open<CUIInGameDailyRewardInfoPopup>();
}

void CUIInGameRankPopup_CommonPanel::OnClickInfoButton() {
    Open<CUIInGameRankRewardInfoPopup>(boardId);
}

static constexpr std::array levelTexts{"",
                                       "Lv.1500 ~ 3000",
                                       "Lv.3001 ~ 5000",
                                       "Lv.5001 ~ 10000",
                                       "Lv.10001 ~ 15000",
                                       "Lv.15001 ~ 18000",
                                       "Lv.18001 ~ 21000",
                                       "Lv.21001 ~ 24000",
                                       "Lv.24001 ~ 27000",
                                       "Lv.27001 ~ 30000",
                                       "Lv.30001 ~ "};

// Takes back any paging with the arrows by returning to the board the player himself is on.
void CUIInGameRankPopup_CPRisePanel::ShowMyBand() {
    boardId = CBackendRankingManager::Instance()->MyBoard(RankType::CPRise);
}

void CUIInGameRankPopup_CPRisePanel::Created() {
    leftButton->onClick.Add(this, &CUIInGameRankPopup_CPRisePanel::OnClickLeftButton);
    rightButton->onClick.Add(this, &CUIInGameRankPopup_CPRisePanel::OnClickRightButton);
    infoButton->onClick.Add(this, &CUIInGameRankPopup_CPRisePanel::OnClickInfoButton);
    RankingPanel::Created();
}

void CUIInGameRankPopup_CPRisePanel::Setup() {
    // Eleven texts make 10 the last band. A rankSub beyond the table makes at() throw.
    constexpr int minRankSub = 1, maxRankSub = std::ssize(levelTexts) - 1;
    const int rankSub = boardId.rankSub;
    rankSubNameText->text = Localized("Name_RiseRate_" + ToText(rankSub));
    rankSubLevelText->text = levelTexts.at(rankSub);
    leftButton->Object().SetActive(rankSub > minRankSub);
    rightButton->Object().SetActive(rankSub < maxRankSub);
    RankingPanel::Setup();
}

// Checks no bounds itself: Setup hides the left arrow at band 1 and the right one at band 10,
// which keeps the number in range.
void CUIInGameRankPopup_CPRisePanel::Turn(int by) {
    boardId.rankSub += by;
    Setup();
}

void CUIInGameRankPopup_CPRisePanel::OnClickInfoButton() {
    Open<CUIInGameRankRewardInfoPopup>(boardId);
}

// Indexed by menuIdx, so the order must be that of the tabs. Stage has to stay first, as HasRedDot
// ties the daily reward to tab 0.
static constexpr RankType rankTypes[]{RankType::Stage, RankType::CombatPower, RankType::CPRise,
                                      RankType::WorldBoss, RankType::Newbie};

// Newbie can rest on any evening, CPRise and WorldBoss only on a Sunday's. Stage and CombatPower
// never do.
static bool IsResting(RankType rankType) {
    if (rankType == RankType::Newbie) return IsEvening();
    return (rankType == RankType::CPRise || rankType == RankType::WorldBoss) && IsSundayEvening();
}

void CUIInGameRankPopup::Created() {
    commonPanel->Object().SetActive(false);
    cpRisePanel->Object().SetActive(false);
    infoPanel->Object().SetActive(false);
    Follow(UserStageData(), &CUserStageData::OnChangeDailyReward, &CUIInGameRankPopup::SetupMenuButtons);
    FollowingScreen::Created();
}

void CUIInGameRankPopup::Setup() {
    const RankType rankType = rankTypes[menuIdx];
    // Set before the base Setup, because the panel reads its board only in its own. It does no
    // harm when another panel is the one shown.
    commonPanel->Show(rankType);
    infoPanel->emptyPanel->infoText->text =
        Localized(rankType == RankType::Newbie ? "Msg_RankClosedDaily" : "Msg_RankClosed");
    FollowingScreen::Setup();
}

void CUIInGameRankPopup::OnClickMenuButtons(int idx) {
    // Only a change of tab returns to the player's own band; pressing the same tab again keeps the
    // band he has paged to.
    if (idx != menuIdx) cpRisePanel->ShowMyBand();
    FollowingScreen::OnClickMenuButtons(idx);
}

Ref<CUIPanelBase> CUIInGameRankPopup::GetPanel() const {
    const RankType rankType = rankTypes[menuIdx];
    // Tested first, so that a resting CPRise board gives way to the info panel too.
    if (IsResting(rankType)) return infoPanel;
    if (rankType == RankType::CPRise) return cpRisePanel;
    return commonPanel;
}

bool CUIInGameRankPopup::HasRedDot(int tab) const {
    return tab == 0 && !Road().IsReceivedDailyReward;
}

}  // namespace lamp
