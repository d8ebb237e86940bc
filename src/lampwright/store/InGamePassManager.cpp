/*
 * Raises OnInitialized on the first Init alone, and OnChangePass after it with every Setup.
 */
#include "lampwright/store/InGamePassManager.h"

#include <utility>

namespace lamp {

DESCRIBE(InGamePassManager, Component)

void InGamePassManager::Init() {
    if (std::exchange(isInitialized, true)) return;
    OnInitialized.RaiseOnce();
}

void InGamePassManager::Setup() {
    Init();
    OnChangePass.Raise();
}

}  // namespace lamp
