#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserProfileData.h"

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
    std::shared_ptr<CUserProfileData> UserProfileData = std::make_shared<CUserProfileData>();
    std::shared_ptr<CUserGoodsData> UserGoodsData = std::make_shared<CUserGoodsData>();

    bool HasPendingSaves() const { return false; }
    void SaveUserDatasImmediately(SaveDataType, std::function<void(bool)> OnComplete = {}) {
        if (OnComplete) OnComplete(true);
    }
    void Release() {
        UserInfo = {};
        UserProfileData = std::make_shared<CUserProfileData>();
        UserGoodsData = std::make_shared<CUserGoodsData>();
    }
};

}  // namespace lamp
