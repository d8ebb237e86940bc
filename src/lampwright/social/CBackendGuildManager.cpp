#include "lampwright/social/CBackendGuildManager.h"

#include "lampwright/data/Cells.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendGuildManager, Component)

void CBackendGuildManager::RefreshGuildName() {
    backend.Send(
        MyGuild(), [this](const BackendAnswer& answer) { HandleMyGuild(answer); }, this);
}

void CBackendGuildManager::HandleMyGuild(const BackendAnswer& answer) {
    if (!answer.success && answer.statusCode != "412") return;
    myGuildData = nullptr;
    if (answer.success) {
        const Json guild = answer.body.value("guild", Json::object());
        myGuildData =
            std::make_shared<CGuildData>(TryParse<std::string>("guildName", guild),
                                         TryParse<int>("grade", guild), TryParse<int>("dpsScore", guild));
    }
    ApplyBuffs();
    const std::string name = myGuildData ? myGuildData->guildName : "";
    if (name == Records().UserProfileData->GuildName) return;
    Records().UserProfileData->ChangeGuildName(name);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CBackendGuildManager::ApplyBuffs() const {
    const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance();
    if (!buffs) return;
    if (myGuildData) {
        buffs->SetupAllGuildBuff();
        buffs->SetupAllGuildDPSBuff(false);
    } else {
        buffs->ReleaseAllGuildBuff();
        buffs->ReleaseAllGuildDPSBuff();
    }
}

}  // namespace lamp
