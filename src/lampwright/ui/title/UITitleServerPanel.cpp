/*
 * Shows the suggested server and, on demand, the list of the others, then saves the choice.
 * Showing, folding and choosing from the list all go through Setup, which sets the current server
 * and redraws the panel from it. A touch on touchPanel writes that server to the profile's row,
 * and only a success hides the panel and runs OnTouchCallback.
 */
#include "lampwright/ui/title/UITitleServerPanel.h"

#include "engine/base/Clock.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(UITitleServerButton, Component, Button, iconImage, nameText, changeText, noticePanel)
DESCRIBE(UITitleServerPanel, Component, touchPanel, touchText, serverListPanel, listServerButtons,
         currentServerButton)

void UITitleServerButton::Setup(lamp::ServerType serverType, bool isCurrentServer) {
    ServerType = serverType;
    const char* icon = serverType == lamp::ServerType::JP       ? "JP_icon"
                       : serverType == lamp::ServerType::TW     ? "TW_icon"
                       : serverType == lamp::ServerType::GLOBAL ? "GLOBAL_icon"
                                                                : "KR_icon";
    iconImage->picture = CAssetBundleManager::Instance()->GetSprite(AtlasType::TitleSceneAtlas, icon);
    nameText->text = Localized(Format("Server_{0}", static_cast<int>(serverType)));
    changeText->text = isCurrentServer ? Localized("Name_ChangeServer") : "";
    noticePanel->SetActive(serverType == lamp::ServerType::KR || serverType == lamp::ServerType::GLOBAL);
}

void UITitleServerPanel::Created() {
    touchPanel->onClick.Add(this, &UITitleServerPanel::OnClickTouchPanel);
    serverListPanel->onClick.Add(this, &UITitleServerPanel::OnClickServerListPanel);
    currentServerButton->Button->onClick.Add(this, &UITitleServerPanel::OnClickCurrentServerButton);
    // A click handler gets no index, so each list button has an instance of the template that
    // carries its own. There are four; a fifth button would get no handler.
    constexpr void (UITitleServerPanel::*handlers[])() = {
        &UITitleServerPanel::OnClickListServer<0>, &UITitleServerPanel::OnClickListServer<1>,
        &UITitleServerPanel::OnClickListServer<2>, &UITitleServerPanel::OnClickListServer<3>};
    for (size_t i = 0; i < std::min(listServerButtons.size(), std::size(handlers)); ++i)
        listServerButtons[i]->Button->onClick.Add(this, handlers[i]);
}

void UITitleServerPanel::Setup(int serverId, bool showsList) {
    server = serverId;
    isListPanelShown = showsList;
    curServerType = Records().UserInfo.ServerOr(serverId);
    serverListPanel->Object().SetActive(isListPanelShown);
    if (isListPanelShown) ShowList();
    currentServerButton->Setup(curServerType, !isListPanelShown);
}

void UITitleServerPanel::ShowList() {
    const auto& servers = ServerDataList();
    size_t place = 0;
    // Of the five server numbers the current one is left out, which leaves four entries: with 2 as
    // the current server the buttons stand for 1, 3, 4 and 5.
    for (int number = 1; number <= 5 && place < listServerButtons.size(); ++number) {
        if (number == static_cast<int>(curServerType)) continue;
        const Ref<UITitleServerButton> entry = listServerButtons[place++];
        entry->Setup(static_cast<ServerType>(number), false);
        const bool isOpen = std::any_of(servers.begin(), servers.end(), [number](const CServerData* row) {
            return static_cast<int>(row->Server) == number && static_cast<int>(row->Open) == 1;
        });
        // A server that is not open keeps its button, merely hidden, so the places of the others
        // do not depend on it.
        entry->Object().SetActive(isOpen);
    }
}

void UITitleServerPanel::OnClickServerListPanel() {
    Setup(static_cast<int>(curServerType), !isListPanelShown);
}

// True only when there was a list to close; a second call changes nothing and returns false.
bool UITitleServerPanel::Fold() {
    const bool isOpen = isListPanelShown;
    if (isOpen) OnClickServerListPanel();
    return isOpen;
}

void UITitleServerPanel::OnClickListServerButtons(int idx) {
    // The button holds the type that ShowList gave it. The list is open when its buttons are
    // clicked, so turning the flag over closes it.
    Setup(static_cast<int>(listServerButtons[idx]->ServerType), !isListPanelShown);
}

void UITitleServerPanel::OnClickTouchPanel() {
    CUserProfileData& profile = *UserProfileData();
    // The profile takes the new server before its parameters are built; the old one is kept for a
    // refusal.
    const int before = std::exchange(profile.Server, static_cast<int>(curServerType));
    const BackendAnswer answer = backend.Wait(
        UpdateRow(profile.tableName, profile.inDate, backend.Session().inDate, profile.GetServerParam()));
    if (!answer.success) {
        // The choice is not made: the panel stays for another touch.
        profile.Server = before;
        Game().ShowMsg(Localized("Msg_TryAgain"));
        return;
    }
    Object().SetActive(false);
    OnTouchCallback.Take()();
}

void UITitleServerPanel::LateFrame() {
    curTime += clock.FrameTime();
    const float part = curTime / timeLength;
    // The alpha falls from 1 to 0.5 and climbs back: 0.75 at a quarter of the time, 0.5 at half,
    // 0.75 at three quarters.
    color.a = part < 0.5f ? 1 - part : part;
    touchText->colour = color;
    if (curTime >= timeLength) curTime = 0;
}

}  // namespace lamp
