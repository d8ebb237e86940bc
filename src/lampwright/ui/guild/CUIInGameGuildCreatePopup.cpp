/*
 * Lets the player choose one of forty marks, type a name and an introduction, and found a guild
 * for jewels. Created builds the cards and sets the limits once; Setup puts the form back to its
 * starting state, apart from the chosen mark. A click on the button checks the input and sends the
 * request, and the answer passes through two handlers: the first stops at plain refusals, the
 * second asks which guild the player is in and decides from both answers what to show.
 */
#include "lampwright/ui/guild/CUIInGameGuildCreatePopup.h"

#include "engine/base/Strings.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/guild/CUIInGameGuildPopup.h"
#include "lampwright/ui/guild/CUIInGameGuildSearchPopup.h"

namespace lamp {

using GuildCreatePopup = CUIInGameGuildCreatePopup;

DESCRIBE(UIInGameGuildIconCard, Component, button, onImage, selectedPanel)
DESCRIBE(CUIInGameGuildCreatePopup, CBasicPopup, uiInGameGuildIconCards, inputField_guildName,
         inputField_guildIntro, createGuildButton)

constexpr int longestName = 8, longestIntro = 100;

static double Cost() {
    return Tunables().Guild_Found_Cost;
}

void GuildCreatePopup::Created() {
    // The copies go beside the first card, so the list must hold at least one card; on an empty
    // one at(0) throws.
    const Ref<SceneObject> holder = uiInGameGuildIconCards.at(0)->Object().Parent();
    constexpr size_t marks = 40;
    while (uiInGameGuildIconCards.size() < marks)
        uiInGameGuildIconCards.push_back(SceneObject::Copy(uiInGameGuildIconCards[0], holder));
    // Marks count from 1 and cards from 0: card 0 shows mark 1, card 39 mark 40.
    for (size_t i = 0; i < marks; ++i)
        uiInGameGuildIconCards[i]->onImage->SetPictureByName(
            CDataManager::GetGuildMarkIconName(static_cast<int>(i) + 1));
    // Comes after the copying, so that the copied cards are listened to as well.
    ListenToEach(uiInGameGuildIconCards, this, &GuildCreatePopup::OnClickInGameGuildIconCards);
    createGuildButton->Button()->onClick.Add(this, &GuildCreatePopup::OnClickCreateGuildButton);
    inputField_guildName->limit = longestName;
    inputField_guildIntro->limit = longestIntro;
    CBasicPopup::Created();
}

void GuildCreatePopup::Setup() {
    inGameTitlePanel->ShowGoods({DataId::Jewel});
    // The mark chosen last is kept: a curMark of 5 selects card 4 again. Refresh runs through here
    // too and so empties both fields.
    OnClickInGameGuildIconCards(curMark - 1);
    inputField_guildName->SetText("");
    inputField_guildIntro->SetText("");
    createGuildButton->ShowPrice(Items().GetItemData(DataId::Jewel), Localized("Name_GuildCreate"), Cost());
}

void GuildCreatePopup::OnClickInGameGuildIconCards(int card) {
    curMark = card + 1;
    for (int i = 0; i < static_cast<int>(uiInGameGuildIconCards.size()); ++i)
        uiInGameGuildIconCards[i]->selectedPanel->Object().SetActive(i == card);
}

void GuildCreatePopup::OnClickCreateGuildButton() {
    const std::string name = inputField_guildName->GetText(), intro = inputField_guildIntro->GetText();
    // Length counts in UTF-16 units, so a character outside the basic plane, such as most emoji,
    // takes two of the eight.
    if (name.empty() || Utf16Length(name) > longestName) return;
    if (CGameUtils::CheckNumberAndSpecialChar(name)) return Game().ShowMsg(Localized("Msg_NotSpecialChar"));
    const auto& table = Guilds().curRandomInfoTable;
    // A cost below 1 ends the attempt without a message, as does a missing table.
    if (Utf16Length(intro) > longestIntro || !table || Cost() < 1) return;
    // Having exactly the cost is enough: at a cost of 300, 300 jewels pass and 299 bring the
    // message.
    if (Items().GetItemCount(Items().GetItemData(DataId::Jewel)) < Cost())
        return AlertText("Msg_NotEnoughMaterial");
    if (UserProfileData()->Level < Tunables().GuildCreateLockLevel)
        return AlertText("Msg_NotEnoughGuildCreateLevel");
    Guilds().CreateGuild(
        name, curMark, intro, CGameUtils::StrCountryCodeToCountryCode(Records().UserInfo.countryCode), table,
        WhileLoading(this, [this](const BackendAnswer& answer) { HandleCreateGuildComplete(answer); }));
}

// The guild may stand though the answer was lost. Then, or when somebody has taken the player in meanwhile,
// he is in one.
void GuildCreatePopup::HandleCreateGuildComplete(const BackendAnswer& answer) {
    constexpr const char* failed = "Msg_FailedGuildCreate";
    const std::string& status = answer.statusCode;
    // These three answers end here. Every other one, failed or not, goes on to ask for the
    // player's guild.
    if (status == "400" || status == "403" || status == "409") return AlertText(failed);
    // The success flag is copied into the callback, since the answer is only a reference and need
    // not live until the second request returns.
    Guilds().GetMyGuildInfoV3(
        WhileLoading(this, [this, isFounded = answer.success](const BackendAnswer& guild) {
            HandleGetMyGuildInfoComplete(isFounded, guild);
        }));
}

void GuildCreatePopup::HandleGetMyGuildInfoComplete(bool isFounded, const BackendAnswer& answer) {
    // Only when both requests failed does the popup stay open for another try. If the founding
    // succeeded but the guild can't be read, the popups close and the hall is not opened.
    if (!isFounded && !answer.success) return AlertText("Msg_TryAgain");
    CPopupManager::Instance()->ClosePopup<CUIInGameGuildSearchPopup>();
    OnClickCloseButton();
    if (answer.success) Open<CUIInGameGuildPopup>();
}

}  // namespace lamp
