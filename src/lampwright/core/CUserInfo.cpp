/*
 * One table of names and members drives both Load and ToString, so a string field added to it is
 * read and printed alike. isFirstLogin stands outside it and is not touched by Load.
 */
#include "lampwright/core/CUserInfo.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/Cells.h"

namespace lamp {

static constexpr std::pair<const char*, std::string CUserInfo::*> members[] = {
    {"gamerId", &CUserInfo::gamerId},
    {"countryCode", &CUserInfo::countryCode},
    {"nickname", &CUserInfo::nickname},
    {"inDate", &CUserInfo::inDate},
    {"emailForFindPassword", &CUserInfo::emailForFindPassword},
    {"subscriptionType", &CUserInfo::subscriptionType},
    {"federationId", &CUserInfo::federationId}};

void CUserInfo::Load(const Json& row) {
    // Anything but an object leaves the account as it was; otherwise every listed member is
    // assigned.
    if (!row.is_object()) return;
    for (const auto& [name, member] : members) this->*member = TryParse<std::string>(name, row);
}

void CUserInfo::ChangeNickname(const std::string& to) {
    if (to.empty()) return;
    // Set before the event is raised, so that listeners find the new name.
    nickname = to;
    OnChangeNickname.Raise();
}

ServerType CUserInfo::ServerOr(int chosen) const {
    // A choice of 3 gives JP, while 0 falls through to the country.
    if (chosen >= 1) return static_cast<ServerType>(chosen);
    return CGameUtils::CountryCodeToServerType(CGameUtils::StrCountryCodeToCountryCode(countryCode));
}

std::string CUserInfo::ToString() const {
    std::string text;
    for (const auto& [name, member] : members) text += std::string(name) + ": " + this->*member + '\n';
    return text + "isFirstLogin: " + (isFirstLogin ? "True" : "False") + '\n';
}

}  // namespace lamp
