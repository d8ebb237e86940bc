#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/Component.h"

namespace lamp {

enum class SaveDataType { Auto = 0, Immediately = 1, All = 2 };

// The signed-in account.
struct CUserInfo {
    std::string countryCode = "KR";
    std::string nickname;
};

// Owner of the player's records and of the queue that saves them.
class CUserManager : public Component {
 public:
    CUserInfo UserInfo;

    bool HasPendingSaves() const { return false; }
    void SaveUserDatasImmediately(SaveDataType, std::function<void(bool)> OnComplete = {}) {
        if (OnComplete) OnComplete(true);
    }
    void Release() { UserInfo = {}; }
};

}  // namespace lamp
