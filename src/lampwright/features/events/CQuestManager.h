#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

struct CMissionQuestData;
struct CQuestBaseData;
struct CUserMissionDetailData;
struct CUserQuestDetailData;

// A running quest: its row and how far the player is. Both belong to others, the entry to the player's
// record.
struct InGameQuestData {
    const CQuestBaseData* questBaseData = nullptr;
    std::shared_ptr<CUserQuestDetailData> userQuestDetailData;
};
using InGameQuestDataPtr = std::shared_ptr<InGameQuestData>;

struct InGameMissionQuestData : InGameQuestData {
    InGameMissionQuestData(const CMissionQuestData* row,
                           const std::shared_ptr<CUserMissionDetailData>& entry);
    const CMissionQuestData& MissionQuestData() const;
    CUserMissionDetailData& UserMissionDetailData() const;
    bool CanReceiveReward() const;
};
using InGameMissionQuestDataPtr = std::shared_ptr<InGameMissionQuestData>;

// Turns what the player does into progress: of his guide quest, which is one chain with one current step, and
// of the missions of every day, of every week, of his guild, and those that never end. Whoever lets him do
// something reports it here; the events that have missions hear of it, too.
class CQuestManager : public Component {
 public:
    using Missions = std::vector<InGameMissionQuestDataPtr>;

    bool isInitialized = false;
    Event<> OnInitialized;                          // once
    InGameQuestDataPtr curGuideQuest;               // none when the whole chain is done
    Event<InGameQuestDataPtr> OnChangeQuest;        // progress, a reward taken, or the next guide quest
    Event<InGameQuestDataPtr> OnClearedGuideQuest;  // before the next one follows

    Missions inGameDailyMissionDataList, inGameWeeklyMissionDataList, inGameRepeatMissionDataList,
        inGameGuildMissionDataList;
    Missions CanReceiveRewardDailyMissionDataList, CanReceiveRewardWeeklyMissionDataList,
        CanReceiveRewardRepeatMissionDataList, CanReceiveRewardGuildMissionDataList;

    void Init();
    void Setup();  // with each battle scene
    void CheckAndAddQuest(ProgressType type, int progressId, double value);
    const Missions& GetInGameMissionQuestDataList(MissionType kind) const { return this->*BoardOf(kind).all; }
    bool CanReceiveReward(MissionType kind) const { return !(this->*BoardOf(kind).receivable).empty(); }

    // These grant the rewards and add them to the lists. The guide quest goes on to its next step.
    void ClearGuideQuest(const InGameQuestDataPtr& quest, Drops& items, SkillDrops& skills);
    void ReceiveReward(const InGameMissionQuestDataPtr& mission, Drops& items, SkillDrops& skills);
    void ReceiveAllReward(Missions missions, Drops& items, SkillDrops& skills);

    // A new day or week; the caller saves.
    void ResetDailyQuest() { BeginAnew(MissionType::Daily); }
    void ResetWeeklyQuest() { BeginAnew(MissionType::Weekly); }
    void ResetGuildQuest() { BeginAnew(MissionType::Guild); }
    void Release();

 private:
    struct Board {
        Missions CQuestManager::*all;
        Missions CQuestManager::*receivable;
    };
    static const Board& BoardOf(MissionType kind);

    void SetupGuideQuest();
    void SetupMissions();
    void ForgetMissions();
    void CountGuideQuest(ProgressType type, int progressId, double value);
    void CountMissions(MissionType kind, ProgressType type, int progressId, double value);
    void Count(const InGameMissionQuestDataPtr& mission, double value);
    void CheckReceivable(const InGameMissionQuestDataPtr& mission);
    int Take(const InGameMissionQuestDataPtr& mission, Drops& items, SkillDrops& skills);
    void Advance();
    void BeginAnew(MissionType kind);
    void SaveGuideQuestData(bool savesData);
    Routine PlayGameTimeRoutine();
};

CQuestManager& Quests();

}  // namespace lamp
