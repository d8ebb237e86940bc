#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/guild/GuildPieces.h"

namespace lamp {

// A mark for the guild's banner.
class UIInGameGuildIconCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> onImage;
    Ref<Rect> selectedPanel;

    const Ref<lamp::Button>& Button() const { return button; }
};

// Founds a guild: a mark, a name and some words, for jewels.
class CUIInGameGuildCreatePopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameGuildIconCard>> uiInGameGuildIconCards;  // the first one is mark 1
    Ref<TextEntry> inputField_guildName, inputField_guildIntro;
    Ref<UIInGameItemButton> createGuildButton;
    int curMark = 1;

    void Created() override;
    void Setup() override;
    void Refresh() override { Setup(); }
    void OnClickCreateGuildButton();
    void OnClickInGameGuildIconCards(int card);

 private:
    void HandleCreateGuildComplete(const BackendAnswer& answer);
    void HandleGetMyGuildInfoComplete(bool isFounded, const BackendAnswer& answer);
};

}  // namespace lamp
