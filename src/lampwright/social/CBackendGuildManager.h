#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "services/BackendClient.h"

namespace lamp {

class CUserProfileData;
class CUserStatData;

struct CGuildData {
    std::string guildName;
    int grade = 0;
    int dpsScore = 0;  // of its damage contest
};

// A table of the backend from which players are drawn, and one of them.
struct CRandomInfoTable {
    std::string title, uuid;
};
struct CRandomInformation {
    std::string inDate;  // his account
    int score = 0;
};

// The player's guild, and whom he may meet.
class CBackendGuildManager : public Singleton<CBackendGuildManager> {
 public:
    // The members as their records say; some may be missing. Likenesses of them fight in the guild's raid.
    std::vector<std::shared_ptr<CUserProfileData>> GuildMemberUserInfoDataList;
    std::vector<std::shared_ptr<CUserStatData>> GuildMemberStatDataList;
    std::shared_ptr<CGuildData> myGuildData;  // none: he is in none, or it is not known yet

    std::shared_ptr<CRandomInfoTable> curPvPRandomInfoTable;  // the arena's

    void Init() {}
    void Release() { myGuildData = nullptr; }

    // Asks for the guild: the hero has its buffs, and the profile shows the name that it has now. Only the
    // answer that he is in none clears it.
    void RefreshGuildName();

    void GetPvPRandomDataTableList(Action<> result);
    using Drawn = std::function<void(const BackendAnswer&, const std::vector<CRandomInformation>&)>;
    void GetRandomPvPData(const std::string& uuid, int pivot, int gap, int count, Drawn result);

 private:
    void HandleMyGuild(const BackendAnswer& answer);
    void ApplyBuffs() const;
};

}  // namespace lamp
