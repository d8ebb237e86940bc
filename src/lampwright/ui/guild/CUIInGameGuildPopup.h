#pragma once
#include "engine/motion/Tween.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// The hall of the player's guild. When the guild may have changed it is loaded anew before a tab is shown:
// the guild, its members and their profiles, its goods, who applies, and how everybody fought; the first time
// behind two doors that then open. It also gives the day's tickets for the guild's contents, and begins a new
// week of the raid. It closes for who is no longer in the guild.
class CUIInGameGuildPopup : public FollowingScreen<CTabbedPopup> {
 public:
    enum Tab { GuildInfo, GuildMember, GuildBossRaid, GuildDPS, GuildRank, GuildMission, GuildShop };

    Ref<Rect> lockPanel, lockTopPanel, lockBottomPanel;
    Sequence sequence;  // the doors, once they have been opened

    void Created() override;
    void Setup() override;
    void ClosePopup() override;  // it opens on the first tab again
    void Frame() override;

 protected:
    bool HasRedDot(int tab) const override;
    std::vector<int> GoodsOfTab() const override;

 private:
    void CloseIfGuildIsLost();
    void ShowContent();
    void LoadMyGuildData();
    void HandleMyGuildData(const BackendAnswer& answer);
    void HandleMemberDatas(const BackendAnswer& answer);
    void CheckMemberInfos();
    void LoadGuildGoodsDatas();
    void LoadGuildApplicantsDatas();
    void LoadGuildApplicantsUserInfoDatas();
    void LoadUserGuildBossRaidDatas();
    void CheckGuildScore();
    void FinishLoading();
    void OpenDoors();
    void CheckAndRechargeTickets();
    void CheckAndResetBossRaidData();

    bool isEveryRecordRead = true;
    int64_t rechargeTimestamp = 0;  // the next day, also for the week
};

}  // namespace lamp
