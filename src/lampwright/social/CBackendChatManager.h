#pragma once
#include <string>

#include "lampwright/core/Singleton.h"

namespace lamp {

struct CChartDataBase;

// The chat service.
class CBackendChatManager : public Singleton<CBackendChatManager> {
 public:
    bool bInitialzed = false;
    Event<> OnInitialized;                           // once
    Event<std::string, std::string> OnNotification;  // subject and message, from the operators

    void SendSystemMsgToWorldChat(const std::string&) {}  // the channels are to come
    // Tells the world of something of the best grade, in the language of the player's country.
    void AnnounceGain(const CChartDataBase& thing);
};

}  // namespace lamp
