#include "lampwright/social/CBackendGuildManager.h"

#include "lampwright/core/GameState.h"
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

void CBackendGuildManager::GetPvPRandomDataTableList(Action<> result) {
    backend.Send(
        RandomTables(),
        [this, result](const BackendAnswer& answer) {
            const std::string wanted = Game().isDevelopBuild ? "PvP_Dev" : "PvP_KR";
            if (answer.success) curPvPRandomInfoTable = nullptr;
            for (const Json& row : answer.Rows())
                if (TryParse<std::string>("title", row) == wanted)
                    curPvPRandomInfoTable = std::make_shared<CRandomInfoTable>(
                        CRandomInfoTable{wanted, TryParse<std::string>("uuid", row)});
            result();
        },
        this);
}

void CBackendGuildManager::GetRandomPvPData(const std::string& uuid, int pivot, int gap, int count,
                                            Drawn result) {
    backend.Send(
        DrawRandom(RandomKind::Players, uuid, pivot, gap, count),
        [result](const BackendAnswer& answer) {
            std::vector<CRandomInformation> drawn;
            for (const Json& row : answer.Rows())
                drawn.push_back({TryParse<std::string>("gamerInDate", row), TryParse<int>("score", row)});
            result(answer, drawn);
        },
        this);
}

}  // namespace lamp
