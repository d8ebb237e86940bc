#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// The player's guild.
class CBackendGuildManager : public Singleton<CBackendGuildManager> {
 public:
    void Init() {}
    void Release() {}
};

}  // namespace lamp
