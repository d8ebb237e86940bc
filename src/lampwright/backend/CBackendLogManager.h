#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

// The server log: what was done with goods, before and after.
class CBackendLogManager : public Singleton<CBackendLogManager> {
 public:
    double summonUsingJewel = 0;  // spent on summons whose log is not sent yet
};

}  // namespace lamp
