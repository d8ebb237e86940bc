/*
 * Shows a guild's damage contest and pays the player the rewards of his own damage steps. Damage
 * is turned into score through the chart of personal steps, while the guild's total score picks
 * the stat that its members gain. Setup redraws both sides: the left from the player's own raid
 * record, the right from the guild service's guild data and member records. A claim moves one
 * stored step index, and the received marks, the red dots and the grey button are worked out from
 * that index and the damage.
 */
#include "lampwright/ui/guild/GuildContestPanel.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using GuildDPSPanel = CUIInGameGuildPopup_GuildDPSPanel;

DESCRIBE(UIInGameGuildDPSRewardCard, Component, dpsText, scoreText, rewardCard)
DESCRIBE(UIInGameGuildMemberDPSCard, Component, rankIconImage, rankText, nicknameText, dpsText)
DESCRIBE(CUIInGameGuildPopup_GuildDPSPanel, DungeonTab, myDPSText, receiveAllButton, listPanelScrollRect,
         listPanelContent, inGameGuildDPSRewardCardList, guildMarkIconImage, guildNameText, guildDPSText,
         guildDPSBuffInfoButton, guildDPSStatCard, inGameGuildMemberDPSCards, emptyPanel)
DESCRIBE(UIInGameGuildDPSBuffInfoCard, Component, dpsText, statInfoCard, reachedMark)
DESCRIBE(CUIInGameGuildDPSBuffInfoPopup, CBasicPopup, listPanelContent, inGameGuildDPSBuffInfoCardList)

static CUserGuildBossRaidData& Own() {
    return *UserGuildBossRaidData();
}

static std::string ScoreText(int score) {
    return Localized("Name_Score", {ToText(score)});
}

// Damage below the first step finds no row and counts as a score of 0.
static std::string ScoreOf(double damage) {
    const CPersonalDPSData* reached = Charts().GetPersonalDPSData(damage);
    return ScoreText(reached ? reached->Score : 0);
}

// A single index stands for every claimed step: with 3 stored, the steps with ids 1 to 3 are
// received and 4 is not. This holds only while the ids rise along with the damage they ask for.
static bool IsReceived(const CPersonalDPSData& step) {
    return step.PersonalDPS_Id <= Own().ReceivedGuildPersonalDPSIdx;
}
// Damage that exactly equals the step's demand is enough. The cards, the grey button and the claim
// itself share this test, so they agree on what can be taken.
static bool IsDue(const CPersonalDPSData& step) {
    return !IsReceived(step) && step.PersonalDPS_Damage <= Own().GuildDPS;
}

void UIInGameGuildDPSRewardCard::Setup(const CPersonalDPSData& step) {
    dpsText->text = CGameUtils::ToCurrencyString(step.PersonalDPS_Damage);
    scoreText->text = ScoreText(step.Score);
    rewardCard->Setup(Items().GetItemData(step.Reward_Ids), step.Reward_Values);
    rewardCard->SetActiveReceivedPanel(IsReceived(step));
    rewardCard->SetActiveRedDot(IsDue(step));
}

// The raid records carry only the account, so the name is looked up in the member list. An account
// that is not in it gets an empty name.
static std::string NicknameOf(const std::string& account) {
    for (const CGuildMemberDataPtr& member : CBackendGuildManager::Instance()->GuildMemberDataList)
        if (member->gamerInDate == account) return member->nickname;
    return "";
}

void UIInGameGuildMemberDPSCard::Setup(int rank, const CUserGuildBossRaidData& record) {
    ShowPicture(rankIconImage, AtlasType::IconAtlas, CDataManager::GetRankIcon(rank));
    rankText->text = CDataManager::ConvertRankToString(rank, true);
    nicknameText->text = NicknameOf(record.gamerInDate);
    // The card shows the score that the damage is worth, not the damage itself.
    dpsText->text = ScoreOf(record.GuildDPS);
}

void GuildDPSPanel::Created() {
    DungeonTab::Created();
    receiveAllButton->onClick.Add(this, &GuildDPSPanel::OnClickReceiveAllButton);
    guildDPSBuffInfoButton->onClick.Add(this, &GuildDPSPanel::OnClickGuildDPSInfoButton);
}

void GuildDPSPanel::Setup() {
    // Must be read before the base Setup is handed the world's data. Only the first Setup scrolls
    // to the last received step; a later Refresh leaves the list where the player has scrolled it.
    const bool isNew = !worldData;
    DungeonTab::Setup(Charts().GetWorldData(worldId));
    if (isNew) ShowLastReceived();
}

void GuildDPSPanel::ShowStep() {
    SetupLeftPanel();
    SetupRightPanel();
}

void GuildDPSPanel::SetupLeftPanel() {
    myDPSText->text = ScoreOf(Own().GuildDPS);
    const auto& steps = PersonalDPSDataList();
    FillCards(inGameGuildDPSRewardCardList, steps,
              [](UIInGameGuildDPSRewardCard& card, const CPersonalDPSData* step) { card.Setup(*step); });
    // A tap on one reward does the same as the button for all: it takes everything that is due.
    for (const auto& card : inGameGuildDPSRewardCardList)
        card->Button()->onClick.Add(this, &GuildDPSPanel::OnClickReceiveAllButton);
    SetGrey(receiveAllButton, std::ranges::none_of(steps, [](const auto* step) { return IsDue(*step); }));
}

// Scrolls so that the last received step is at the top, as far as the list allows. With ten cards
// in a height of 1000 and a view of 400, a row is 100 and the longest way 600: index 4 gives 300,
// index 9 gives 800 and is held at 600, index 0 gives -100 and is held at 0.
void GuildDPSPanel::ShowLastReceived() {
    if (inGameGuildDPSRewardCardList.empty()) return;
    // The height is read right below, so the layout must first take in the cards just filled.
    Rebuild(listPanelContent);
    const float height = listPanelContent->Height();
    const float row = height / static_cast<float>(inGameGuildDPSRewardCardList.size());
    const float longest = std::max(0.f, height - listPanelScrollRect->Get<Rect>()->Height());
    listPanelContent->anchoredPosition.y =
        std::clamp(row * static_cast<float>(Own().ReceivedGuildPersonalDPSIdx - 1), 0.f, longest);
}

void GuildDPSPanel::SetupRightPanel() {
    const Ref<CBackendGuildManager> service = CBackendGuildManager::Instance();
    const CGuildDataPtr& guild = service->myGuildData;
    // Without a guild the right side stays as it is.
    if (!guild) return;
    guildMarkIconImage->SetPictureByName(Charts().GetGuildMarkIconName(guild->mark));
    guildNameText->text = guild->guildName;
    guildDPSText->text = ScoreText(guild->dpsScore);
    // Null while the guild's score is below the first step; the stat card is then hidden.
    const CGuildDPSData* reached = Charts().GetGuildDPSDataToScore(guild->dpsScore);
    guildDPSStatCard->Object().SetActive(reached != nullptr);
    if (reached)
        guildDPSStatCard->Setup(Charts().GetStatData(reached->Reward_Stat_Id), reached->Reward_Stat_Value);

    // Sorting works on a list of its own, so the order of the service's records is left alone.
    // Members whose damage has not reached the first step are not listed.
    std::vector<std::shared_ptr<CUserGuildBossRaidData>> fighters;
    for (const auto& record : service->GuildBossRaidDataList)
        if (record && Charts().GetPersonalDPSData(record->GuildDPS)) fighters.push_back(record);
    // Stable, so equal damage keeps the order of the records. Ranks are simply counted up: 500,
    // 900, 500 become rank 1 for the 900, then 2 and 3 for the two others.
    std::ranges::stable_sort(fighters, std::greater(), [](const auto& record) { return record->GuildDPS; });
    int rank = 0;
    FillCards(inGameGuildMemberDPSCards, fighters,
              [&rank](UIInGameGuildMemberDPSCard& card, const auto& record) { card.Setup(++rank, *record); });
    emptyPanel->Show(fighters.empty());
}

// Gathers the rewards of the due steps, moves the index, and saves both. With index 2 and damage
// enough for steps 3 and 4, both rewards are paid and the index becomes 4. The steps have to come
// in rising order of id, since the last one paid sets the index.
void GuildDPSPanel::OnClickReceiveAllButton() {
    std::vector<CRewardDataBase> rewards;
    const int before = Own().ReceivedGuildPersonalDPSIdx;
    int last = before;
    for (const CPersonalDPSData* step : PersonalDPSDataList()) {
        const CItemDataBase* item = IsDue(*step) ? Items().GetItemData(step->Reward_Ids) : nullptr;
        if (!item) continue;
        AddTo(rewards, {item, step->Reward_Values});
        last = step->PersonalDPS_Id;
    }
    // Leaves before a log is begun or anything is saved, so a tap with nothing due has no effect.
    if (rewards.empty()) return;
    CBackendLogManager& log = *CBackendLogManager::Instance();
    log.CreateLog_GuildDPSReward();
    // The goods have to be noted before AddItems changes them, and once more after it, for the log
    // to show the difference.
    log.AddLog_GuildDPSReward_BeforeGoods();
    // The index moves before the immediate save, so that the claim and its goods are saved
    // together and the steps no longer count as due.
    Own().ReceivedGuildPersonalDPSIdx = last;
    Records().AddSaveUserData(Own(), Own().GetReceivedGuildPersonalDPSParam());
    Items().AddItems(rewards);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    log.AddLog_GuildDPSReward_AfterGoods();
    log.AddLog_GuildDPSReward_GainItems(before, last, rewards);
    log.InsertLog_GuildDPSReward();
    CBackendGuildManager::Instance()->CheckCanReceiveReward();
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(rewards);
    // Drawn anew because the received marks, the red dots and the grey button depend on the index
    // that has just moved.
    SetupLeftPanel();
    ShowLastReceived();
}

void GuildDPSPanel::OnClickGuildDPSInfoButton() {
    Open<CUIInGameGuildDPSBuffInfoPopup>();
}

void CUIInGameGuildDPSBuffInfoPopup::Setup() {
    const CGuildDataPtr& guild = CBackendGuildManager::Instance()->myGuildData;
    // Null without a guild or below the first step: no row is marked then and the list starts at
    // its top.
    const CGuildDPSData* reached = guild ? Charts().GetGuildDPSDataToScore(guild->dpsScore) : nullptr;
    FillCards(inGameGuildDPSBuffInfoCardList, GuildDPSDataList(),
              [reached](UIInGameGuildDPSBuffInfoCard& card, const CGuildDPSData* step) {
                  card.dpsText->text = ScoreText(step->Need_Score);
                  card.statInfoCard->Setup(Charts().GetStatData(step->Reward_Stat_Id),
                                           step->Reward_Stat_Value);
                  // Compares addresses, so the list and the lookup must hand out the same rows of
                  // the chart. Only the step now in force is marked, not those below it.
                  card.reachedMark->SetActive(step == reached);
              });
    Rebuild(listPanelContent);
    // Ids are taken to count from 1: with rows 80 high, step 4 puts the list at 240, which brings
    // its row to the top.
    const float rowHeight = listPanelContent->Height() / static_cast<float>(GuildDPSDataList().size());
    listPanelContent->anchoredPosition.y =
        reached ? rowHeight * static_cast<float>(reached->GuildDPS_Id - 1) : 0;
}

}  // namespace lamp
