#include "lampwright/features/events/CQuestManager.h"

namespace lamp {

void CQuestManager::Init() {
    OnChangeQuest.Clear();
    OnClearedGuideQuest.Clear();
    bInitialized = true;
    OnInitialized.RaiseOnce();
}

void CQuestManager::Release() {
    StopAllRoutines();
    OnChangeQuest.Clear();
    curGuideQuest = nullptr;
    bInitialized = false;
}

}  // namespace lamp
