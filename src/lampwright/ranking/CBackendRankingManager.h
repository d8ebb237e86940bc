#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// Leaderboards.
class CBackendRankingManager : public Singleton<CBackendRankingManager> {
 public:
    void Init() {}
};

}  // namespace lamp
