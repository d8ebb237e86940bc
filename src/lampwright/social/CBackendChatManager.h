#pragma once
#include <string>

#include "lampwright/core/Singleton.h"

namespace lamp {

// The chat service.
class CBackendChatManager : public Singleton<CBackendChatManager> {
 public:
    bool bInitialzed = false;
    Event<> OnInitialized;                           // once
    Event<std::string, std::string> OnNotification;  // subject and message, from the operators
};

}  // namespace lamp
