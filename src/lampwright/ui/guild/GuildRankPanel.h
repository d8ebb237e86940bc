#pragma once
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/ranking/UIInGameRankCard.h"

namespace lamp {

// One of the first guilds, with its banner. On the raid's board it also tells whose raid that was.
class UIInGameGuildRankingMark : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> nameText, nicknameText, scoreText;

    void Setup(const CRankItem& rankItem, RankType rankType);

 private:
    void LoadGuildGoods();
    std::string guildInDate;
};

// The guilds' leaderboards: the raid, and the damage contest. While the week is being counted they are
// closed.
class CUIInGameGuildPopup_GuildRankPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    std::vector<Ref<UIInGameGuildRankingMark>> inGameGuildRankingMarks;
    std::vector<Ref<UIInGameRankCard>> inGameRankCards;
    Ref<UIInGameRankCard> myInGameRankCard;
    Ref<UIEmptyPanel> emptyPanel;
    Ref<Button> rankRewardButton;
    Ref<SceneObject> infoPanel;
    int menuIdx = 0;

    void OnClickMenuButtons(int idx);
    void OnClickRankRewardButton();

    void Created() override;
    void Setup() override;

 private:
    RankType Kind() const { return menuIdx == 0 ? RankType::GuildBoss : RankType::GuildDPS; }
    void Reload();
    void ReadMyPlace();
    void ShowBoard();
};

}  // namespace lamp
