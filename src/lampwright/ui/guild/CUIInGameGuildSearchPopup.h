#pragma once
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

// A guild in the list of those to join.
class UIInGameGuildListCard : public Component {
 public:
    Ref<lamp::Button> button, guildJoinButton;
    Ref<Rect> selectedPanel;
    Ref<Text> guildNameText, guildMasterText, guildMemberText;
    Ref<Image> guildMarkIcon;
    Ref<UIGuildGradeBadge> gradeBadge;
    CGuildDataPtr guildItemData;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(const CGuildDataPtr& guild);
};

// Guilds of the player's server: some that are recommended, or one by its name. Who is in none applies here,
// or founds his own.
class CUIInGameGuildSearchPopup : public CBasicPopup {
 public:
    Ref<Rect> guildInfoPanel;
    Ref<UIEmptyPanel> emptyPanel;
    Ref<Text> guildNameText, guildMasterText, guildMemberText, guildIntroText;
    Ref<Image> guildIconImage;
    Ref<UIGuildGradeBadge> gradeBadge;
    Ref<Button> createGuildButton, refreshButton, searchGuildButton;
    Ref<TextEntry> inputField_searchGuildName;
    std::vector<Ref<UIInGameGuildListCard>> uiInGameGuildListCards;
    Ref<UIInGameGuildListCard> curSelectedInGameGuildListCard;

    void Created() override;
    void Setup() override;
    void Refresh() override { Setup(); }
    void OnClickSearchGuildButton();
    void OnClickRefreshButton();
    void OnClickCreateGuildButton();
    void OnClickUIInGameGuildListCard(int card);
    void OnClickJoinGuildButton(int card);

 private:
    void Show(const std::vector<CGuildDataPtr>& guilds);
    void Select(const Ref<UIInGameGuildListCard>& card);
    void SetupInfoPanel();
    void DrawRecommended();
    void EnterIfTaken();
    void HandleDrawn(const BackendAnswer& answer);
};

}  // namespace lamp
