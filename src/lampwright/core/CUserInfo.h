#pragma once
#include <string>

#include "engine/Event.h"
#include "engine/base/Json.h"
#include "lampwright/types/Regions.h"

namespace lamp {

// The signed-in account.
class CUserInfo {
 public:
    std::string gamerId, countryCode = "KR", nickname;
    std::string inDate;  // the account's id
    std::string emailForFindPassword, subscriptionType, federationId;
    bool isFirstLogin = false;
    Event<> OnChangeNickname;

    void Load(const Json& row);
    void ChangeNickname(const std::string& to);
    ServerType ServerOr(int chosen) const;  // below 1 he has chosen none, and plays on that of his country
    std::string ToString() const;
};

}  // namespace lamp
