#include "lampwright/social/CBackendGuildManager.h"

#include "lampwright/data/Cells.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "services/Operations.h"

namespace lamp {

DESCRIBE(CBackendGuildManager, Component)

void CBackendGuildManager::RefreshGuildName() {
    backend.Send(
        MyGuild(), [this](const BackendAnswer& answer) { HandleMyGuild(answer); }, this);
}

void CBackendGuildManager::HandleMyGuild(const BackendAnswer& answer) {
    if (!answer.success && answer.statusCode != "412") return;
    const std::string name =
        answer.success ? TryParse<std::string>("guildName", answer.body.value("guild", Json::object())) : "";
    if (name == Records().UserProfileData->GuildName) return;
    Records().UserProfileData->ChangeGuildName(name);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

}  // namespace lamp
