#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CDropItemData;
struct CDropSkillData;
struct CGuideQuestData;
struct CQuestBaseData;
struct CUserQuestDetailData;

// A running quest: its row and how far the player is.
struct InGameQuestData {
    const CQuestBaseData* questBaseData = nullptr;
    std::shared_ptr<CUserQuestDetailData> userQuestDetailData;
};
using InGameQuestDataPtr = std::shared_ptr<InGameQuestData>;

// Turns what the player does into the progress of his guide quest: one chain, of which one step is current.
// Whoever lets him do something reports it here. The missions are to come.
class CQuestManager : public Component {
 public:
    bool bInitialized = false;
    Event<> OnInitialized;                          // once
    InGameQuestDataPtr curGuideQuest;               // none when the whole chain is done
    Event<InGameQuestDataPtr> OnChangeQuest;        // progress, a reward taken, or the next guide quest
    Event<InGameQuestDataPtr> OnClearedGuideQuest;  // before the next one follows

    void Init();
    void Setup();  // with each battle scene
    void CheckAndAddQuest(ProgressType type, int progressId, double value);
    // Grants the current quest's reward, whose parts are added to the lists, and goes on to the next quest.
    void ClearGuideQuest(const InGameQuestDataPtr& quest, std::vector<CDropItemData>& items,
                         std::vector<CDropSkillData>& skills);
    void Release();

 private:
    void SetupGuideQuest();
    void Advance();
    void SaveGuideQuestData(bool bSaveData);
};

CQuestManager& Quests();

}  // namespace lamp
