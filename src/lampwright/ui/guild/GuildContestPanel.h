#pragma once
#include "lampwright/ui/dungeon/DungeonTab.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

class CUserGuildBossRaidData;
struct CPersonalDPSData;

// A step of one's own damage: what it takes, what it is worth, and its reward.
class UIInGameGuildDPSRewardCard : public Component {
 public:
    Ref<Text> dpsText, scoreText;
    Ref<UIRewardCard> rewardCard;

    const Ref<lamp::Button>& Button() const { return rewardCard->Button(); }
    void Setup(const CPersonalDPSData& step);
};

class UIInGameGuildMemberDPSCard : public Component {
 public:
    Ref<Image> rankIconImage;
    Ref<Text> rankText, nicknameText, dpsText;

    void Setup(int rank, const CUserGuildBossRaidData& record);
};

// The guild's damage contest: at the left the player's own steps with their rewards, at the right the guild,
// what its score gives to all, and who has brought how much of it.
class CUIInGameGuildPopup_GuildDPSPanel : public DungeonTab {
 public:
    Ref<Text> myDPSText;
    Ref<Button> receiveAllButton;
    Ref<ScrollView> listPanelScrollRect;
    Ref<Rect> listPanelContent;
    std::vector<Ref<UIInGameGuildDPSRewardCard>> inGameGuildDPSRewardCardList;
    Ref<Image> guildMarkIconImage;
    Ref<Text> guildNameText, guildDPSText;
    Ref<Button> guildDPSBuffInfoButton;
    Ref<UIInGameStatCard> guildDPSStatCard;
    std::vector<Ref<UIInGameGuildMemberDPSCard>> inGameGuildMemberDPSCards;
    Ref<UIEmptyPanel> emptyPanel;

    void OnClickReceiveAllButton();
    void OnClickGuildDPSInfoButton();

    void Created() override;
    void Setup() override;
    void Refresh() override { Setup(); }

 protected:
    void ShowStep() override;
    Drops RewardsOf(const CDungeonDataBase&) const override { return {}; }

 private:
    void SetupLeftPanel();
    void SetupRightPanel();
    void ShowLastReceived();
};

// What each score of the guild gives to its members.
class UIInGameGuildDPSBuffInfoCard : public Component {
 public:
    Ref<Text> dpsText;
    Ref<UIInGameStatInfoCard> statInfoCard;
    Ref<SceneObject> reachedMark;
};
class CUIInGameGuildDPSBuffInfoPopup : public CBasicPopup {
 public:
    Ref<Rect> listPanelContent;
    std::vector<Ref<UIInGameGuildDPSBuffInfoCard>> inGameGuildDPSBuffInfoCardList;

    void Setup() override;
};

}  // namespace lamp
