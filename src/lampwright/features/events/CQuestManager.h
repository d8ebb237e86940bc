#pragma once
#include <memory>

#include "engine/Component.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CQuestBaseData;
struct CUserQuestDetailData;

// A running quest: its row and how far the player is.
struct InGameQuestData {
    const CQuestBaseData* questBaseData = nullptr;
    std::shared_ptr<CUserQuestDetailData> userQuestDetailData;
};
using InGameQuestDataPtr = std::shared_ptr<InGameQuestData>;

// Guide quests and missions.
class CQuestManager : public Component {
 public:
    bool bInitialized = false;
    Event<> OnInitialized;  // once
    InGameQuestDataPtr curGuideQuest;
    Event<InGameQuestDataPtr> OnChangeQuest;        // progress, a reward taken, or the next guide quest
    Event<InGameQuestDataPtr> OnClearedGuideQuest;  // before the next one follows

    void Init();
    void CheckAndAddQuest(ProgressType, int /*progressId*/, double /*value*/) {}  // the quests are to come
    void Release();
};

CQuestManager& Quests();

}  // namespace lamp
