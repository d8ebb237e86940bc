/*
 * Lets the player look for a guild, among recommendations or by name, and ask to join it. Setup
 * shows the list kept in the guild manager at once; if a draw is due, the backend gives random
 * rows, each row's guild is fetched on its own, and the last answer stores the list and runs Setup
 * again. A search by name shows its result without storing it. A successful request to join is
 * followed by a look at the player's own guild, which decides whether the hall opens.
 */
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"

#include "engine/base/Random.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/Cells.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildCreatePopup.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"
#include "lampwright/ui/guild/GuildRaidPanel.h"

namespace lamp {

using GuildSearchPopup = CUIInGameGuildSearchPopup;

DESCRIBE(UIInGameGuildListCard, Component, button, guildJoinButton, selectedPanel, guildNameText,
         guildMasterText, guildMemberText, guildMarkIcon, gradeBadge)
DESCRIBE(CUIInGameGuildSearchPopup, CBasicPopup, guildInfoPanel, emptyPanel, guildNameText, guildMasterText,
         guildMemberText, guildIntroText, guildIconImage, gradeBadge, createGuildButton, refreshButton,
         searchGuildButton, inputField_searchGuildName, uiInGameGuildListCards)

static bool IsAlone() {
    return !Guilds().myGuildData;
}

void UIInGameGuildListCard::Setup(const CGuildDataPtr& guild) {
    // Kept because the info panel and the join button read the guild from the card.
    guildItemData = guild;
    guildNameText->text = guild->guildName;
    guildMasterText->text = guild->masterNickname;
    guildMemberText->text = Format("{0}/{1}", guild->memberCount, 20);
    guildMarkIcon->SetPictureByName(CDataManager::GetGuildMarkIconName(guild->mark));
    gradeBadge->Setup(guild->grade);
    guildJoinButton->Object().SetActive(IsAlone());
}

void GuildSearchPopup::Created() {
    createGuildButton->onClick.Add(this, &GuildSearchPopup::OnClickCreateGuildButton);
    searchGuildButton->onClick.Add(this, &GuildSearchPopup::OnClickSearchGuildButton);
    inputField_searchGuildName->OnEnter.Add(this, &GuildSearchPopup::OnClickSearchGuildButton);
    refreshButton->onClick.Add(this, &GuildSearchPopup::OnClickRefreshButton);
    // The cards are fixed and only shown or hidden, so their buttons are bound once, and a card's
    // place is the index the handlers get.
    ListenToEach(uiInGameGuildListCards, this, &GuildSearchPopup::OnClickUIInGameGuildListCard);
    std::vector<Ref<Button>> joining;
    for (const auto& card : uiInGameGuildListCards) joining.push_back(card->guildJoinButton);
    ListenToEach(joining, this, &GuildSearchPopup::OnClickJoinGuildButton);
    CBasicPopup::Created();
}

void GuildSearchPopup::Setup() {
    if (IsAlone()) SendLikenessIfStronger();  // those with whom he will raid have it before his first raid
    Show(Guilds().RecommendGuildDataList);
    if (Guilds().curRandomInfoTable) {
        // The flag keeps this from going round for ever: a draw whose guilds could not be read
        // ends in Setup with the list still empty, and only the lowered flag stops the next draw.
        if (Guilds().RecommendGuildDataList.empty() && Guilds().refreshesRandomInfoTable) DrawRecommended();
        return;
    }
    // Without a table nothing can be drawn, as its uuid is part of the request; so it is fetched
    // first and the draw follows from the answer.
    Guilds().GetRandomDataTableList(WhileLoading(this, [this](const BackendAnswer& answer) {
        if (answer.success && Guilds().curRandomInfoTable) DrawRecommended();
    }));
}

void GuildSearchPopup::Show(const std::vector<CGuildDataPtr>& guilds) {
    for (size_t i = 0; i < uiInGameGuildListCards.size(); ++i) {
        uiInGameGuildListCards[i]->Object().SetActive(i < guilds.size());
        if (i < guilds.size()) uiInGameGuildListCards[i]->Setup(guilds[i]);
    }
    // Asked after the loop, which has just hidden the cards without a guild. The choice is a
    // place, not a guild: with the third card chosen, a list of 5 keeps the third card and its new
    // guild, while a list of 2 falls back to the first.
    const bool keepsChoice =
        curSelectedInGameGuildListCard && curSelectedInGameGuildListCard->Object().IsActive();
    Select(guilds.empty() ? Ref<UIInGameGuildListCard>()
           : keepsChoice  ? curSelectedInGameGuildListCard
                          : uiInGameGuildListCards[0]);
    createGuildButton->Object().SetActive(IsAlone());
}

void GuildSearchPopup::Select(const Ref<UIInGameGuildListCard>& card) {
    curSelectedInGameGuildListCard = card;
    // A null card matches none, so an empty list leaves nothing marked and hides the info panel.
    for (const auto& each : uiInGameGuildListCards) each->selectedPanel->Object().SetActive(each == card);
    SetupInfoPanel();
}

void GuildSearchPopup::SetupInfoPanel() {
    const CGuildDataPtr guild =
        curSelectedInGameGuildListCard ? curSelectedInGameGuildListCard->guildItemData : nullptr;
    guildInfoPanel->Object().SetActive(guild != nullptr);
    emptyPanel->Show(!guild);
    if (!guild) return;
    gradeBadge->Setup(guild->grade);
    guildIconImage->SetPictureByName(CDataManager::GetGuildMarkIconName(guild->mark));
    guildNameText->text = guild->guildName;
    guildMasterText->text = guild->masterNickname;
    guildMemberText->text = ToText(guild->memberCount);
    guildIntroText->text = guild->intro;
}

void GuildSearchPopup::OnClickUIInGameGuildListCard(int card) {
    Select(uiInGameGuildListCards.at(card));
}

// Recommendations

void GuildSearchPopup::OnClickRefreshButton() {
    if (!Guilds().curRandomInfoTable) return;
    // When no draw is due, the button brings back the stored list, for instance after a search by
    // name.
    if (Guilds().refreshesRandomInfoTable)
        DrawRecommended();
    else
        Setup();
}

// All guilds carry the same value, so any of them may come.
void GuildSearchPopup::DrawRecommended() {
    const int pivot = random.Integer(-1000000000, 1000000000);
    Guilds().GetRandomData(Guilds().curRandomInfoTable->uuid, pivot, 10, 10,
                           WhileLoading(this, [this](const BackendAnswer& answer) { HandleDrawn(answer); }));
}

void GuildSearchPopup::HandleDrawn(const BackendAnswer& answer) {
    Guilds().refreshesRandomInfoTable = false;
    if (!answer.success) return;
    const Json rows = answer.Rows();
    Guilds().RecommendGuildDataList.clear();
    // Both are shared among the answers, which may come in after this method has returned. An
    // answer without a guild counts down too, or the list would not be stored: of 3 rows with one
    // unreadable, the third answer stores 2 guilds, in the order in which they came.
    const auto found = std::make_shared<std::vector<CGuildDataPtr>>();
    const auto missing = std::make_shared<size_t>(rows.size());
    for (const Json& row : rows)
        Guilds().GetGuildInfoV3ByGuildIndate(
            TryParse<std::string>("guildInDate", row),
            {this, [this, found, missing](const BackendAnswer&, const CGuildDataPtr& guild) {
                 if (guild) found->push_back(guild);
                 if (--*missing > 0) return;
                 Guilds().RecommendGuildDataList = *found;
                 Setup();
             }});
}

// By name. Guilds of other servers, and those of the other kind of build, do not exist for the player.
void GuildSearchPopup::OnClickSearchGuildButton() {
    const std::string& name = inputField_searchGuildName->GetText();
    if (name.empty()) return Setup();
    Guilds().GetGuildInfoV3ByGuildName(name, {this, [this](const BackendAnswer&, const CGuildDataPtr& guild) {
                                                  // Equal means the wrong kind: a live guild in a
                                                  // develop build, or one that is not live in any
                                                  // other build. Such a guild and one of another
                                                  // server get the same message as an unknown name.
                                                  if (!guild || guild->isLive == Game().isDevelopBuild ||
                                                      guild->server != UserProfileData()->Server)
                                                      return AlertText("Msg_NoResult");
                                                  Show({guild});
                                              }});
}

void GuildSearchPopup::OnClickJoinGuildButton(int card) {
    const CGuildDataPtr guild = uiInGameGuildListCards.at(card)->guildItemData;
    if (!guild) return;
    // The count dates from when the guild was fetched, so the backend can still answer 429 for a
    // guild that has filled up since.
    if (guild->memberCount >= Tunables().GuildMember_Max_Count) return AlertText("Msg_AlreadyMaxGuildMember");
    if (guild->server != UserProfileData()->Server) return;
    Guilds().RequestGuildJoinByInDate(guild->inDate, WhileLoading(this, [this](const BackendAnswer& answer) {
                                          AlertRefusal(answer, {{"409", "Msg_AlreadyGuildJoin"},
                                                                {"412", "Msg_AlreadyHaveGuild"},
                                                                {"429", "Msg_AlreadyMaxGuildMember"}});
                                          if (answer.success) EnterIfTaken();
                                      }));
}

// Many guilds take everybody in at once; others decide later.
void GuildSearchPopup::EnterIfTaken() {
    Guilds().GetMyGuildInfoV3(WhileLoading(this, [this](const BackendAnswer& answer) {
        // Success means he is in a guild already; failure is taken as an application still
        // waiting.
        if (!answer.success) return AlertText("Msg_GuildApplied");
        OnClickCloseButton();
        Open<CUIInGameGuildPopup>();
    }));
}

void GuildSearchPopup::OnClickCreateGuildButton() {
    Open<CUIInGameGuildCreatePopup>();
}

}  // namespace lamp
