#include "lampwright/social/CBackendChatManager.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ChartRow.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

static int LanguageOf(const std::string& country) {
    if (country == "KR") return Languages::Korean;
    if (country == "JP") return Languages::Japanese;
    return country == "CH" ? Languages::Chinese : Languages::English;
}

void CBackendChatManager::AnnounceGain(const CChartDataBase& thing) {
    const CUserInfo& player = Records().UserInfo;
    const int language = LanguageOf(player.countryCode);
    SendSystemMsgToWorldChat(
        Texts().GetLocalizeText("Msg_Chat_Gain_SS", language,
                                {player.nickname, Texts().GetLocalizeText(thing.TextCode_Name, language)}));
}

}  // namespace lamp
