#pragma once
#include <memory>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "services/BackendClient.h"

namespace lamp {

class CUserProfileData;
class CUserStatData;

// The player's guild.
class CBackendGuildManager : public Singleton<CBackendGuildManager> {
 public:
    // The members as their records say; some may be missing. Likenesses of them fight in the guild's raid.
    std::vector<std::shared_ptr<CUserProfileData>> GuildMemberUserInfoDataList;
    std::vector<std::shared_ptr<CUserStatData>> GuildMemberStatDataList;

    void Init() {}
    void Release() {}

    // The profile shows the name that the guild has now. Only the answer that he is in none clears it.
    void RefreshGuildName();

 private:
    void HandleMyGuild(const BackendAnswer& answer);
};

}  // namespace lamp
