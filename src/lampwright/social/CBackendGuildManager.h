#pragma once
#include "lampwright/core/Singleton.h"
#include "services/BackendClient.h"

namespace lamp {

// The player's guild.
class CBackendGuildManager : public Singleton<CBackendGuildManager> {
 public:
    void Init() {}
    void Release() {}

    // The profile shows the name that the guild has now. Only the answer that he is in none clears it.
    void RefreshGuildName();

 private:
    void HandleMyGuild(const BackendAnswer& answer);
};

}  // namespace lamp
