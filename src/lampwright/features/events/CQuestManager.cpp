/*
 * Counts what the player does and pays for the quests that this fulfils. CheckAndAddQuest is the
 * way in: it hands a count to the guide quest, the four boards of missions and the two event
 * managers. Count writes progress into the player's record and keeps the receivable lists in step
 * through CheckReceivable. Rewards are gathered by CollectRewards, handed out by Grant and
 * followed by a save. The boards share their entries with the record; until Setup has built them,
 * a count finds no quest here to move.
 */
#include "lampwright/features/events/CQuestManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <limits>
#include <utility>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CAnalyticsManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/features/events/CAnniversaryEventManager.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/QuestProgress.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/types/DataKind.h"

namespace lamp {

// The base keeps row and entry under their base types. Only mission types come in here, which
// makes the casts below valid; whoever sets these fields later must keep to that.
InGameMissionQuestData::InGameMissionQuestData(const CMissionQuestData* row,
                                               const std::shared_ptr<CUserMissionDetailData>& entry)
    : InGameQuestData{row, entry} {}

const CMissionQuestData& InGameMissionQuestData::MissionQuestData() const {
    return static_cast<const CMissionQuestData&>(*questBaseData);
}

CUserMissionDetailData& InGameMissionQuestData::UserMissionDetailData() const {
    return static_cast<CUserMissionDetailData&>(*userQuestDetailData);
}

// One without a goal would pay without end.
bool InGameMissionQuestData::CanReceiveReward() const {
    // A repeat mission is never over, whatever its mark says.
    const bool isOver =
        userQuestDetailData->IsReceivedReward && MissionQuestData().Mission_Type != MissionType::Repeat;
    // The goal above 0 also keeps Take from dividing by 0.
    return !isOver && questBaseData->Progress_Value > 0 &&
           userQuestDetailData->ProgressValue >= questBaseData->Progress_Value;
}

void CQuestManager::Init() {
    // Release clears the flag, so that a later Setup announces itself again.
    if (isInitialized) return;
    isInitialized = true;
    OnInitialized.RaiseOnce();
}

void CQuestManager::Setup() {
    Init();
    curGuideQuest = nullptr;
    if (!GuideQuestDataList().empty()) SetupGuideQuest();
    SetupMissions();
    // Setup may run more than once; without the stop, a second routine would count play time
    // double.
    StopAllRoutines();
    Start(PlayGameTimeRoutine());
}

// The one of that number, or where it was taken out, the next.
static const CGuideQuestData* GuideQuestFrom(int questId) {
    // Searches the whole chart, whatever its order. With quests 10 and 12, number 11 gives 12 and
    // number 13 gives null.
    const CGuideQuestData* next = nullptr;
    for (const CGuideQuestData* row : GuideQuestDataList())
        if (row->Quest_Id >= questId && (!next || row->Quest_Id < next->Quest_Id)) next = row;
    return next;
}

// Quests may have been added to the chain since it was finished, or taken away.
void CQuestManager::SetupGuideQuest() {
    const auto& chart = GuideQuestDataList();
    CUserQuestData& record = *UserQuestData();
    // An id below 1 marks a player who has no guide quest yet. He gets the first of the chart,
    // saved at once.
    if (record.GuideQuest->Id < 1) {
        record.CreateGuideQuest(*chart.front(), false);
        SaveGuideQuestData(true);
    }
    CUserQuestDetailData& entry = *record.GuideQuest;
    const int last = chart.back()->Quest_Id;
    // The received mark stands for the end of the chain, so it holds only on the chart's last
    // quest. If the chart has grown from 50 to 60, an entry at 50 loses it; if it has shrunk to
    // 40, the entry moves to 40 and keeps it.
    if (entry.Id < last) entry.IsReceivedReward = false;
    entry.Id = std::min(entry.Id, last);
    const CGuideQuestData* row = GuideQuestFrom(entry.Id);
    if (entry.IsReceivedReward || !row) return;
    // The entry's own quest is gone, so one is begun for the next. The lines below read the record
    // again, since this call may have replaced the entry.
    if (row->Quest_Id != entry.Id) record.CreateGuideQuest(*row, false);
    curGuideQuest = std::make_shared<InGameQuestData>(InGameQuestData{row, record.GuideQuest});
    double& progress = record.GuideQuest->ProgressValue;
    // Raises the progress to the record's default for this quest, and never lowers it.
    progress = std::max(progress, record.GetDefaultProgressValue(*row));
}

const CQuestManager::Board& CQuestManager::BoardOf(MissionType kind) {
    using M = CQuestManager;
    // The order follows the numbers of MissionType, which begin at 1 with Daily. For a kind
    // without a board at() throws, so SetupMissions sorts such rows out before it asks.
    static constexpr std::array<Board, 4> boards{{
        {&M::inGameDailyMissionDataList, &M::CanReceiveRewardDailyMissionDataList},
        {&M::inGameWeeklyMissionDataList, &M::CanReceiveRewardWeeklyMissionDataList},
        {&M::inGameRepeatMissionDataList, &M::CanReceiveRewardRepeatMissionDataList},
        {&M::inGameGuildMissionDataList, &M::CanReceiveRewardGuildMissionDataList},
    }};
    return boards.at(static_cast<int>(kind) - 1);
}

constexpr MissionType missionKinds[] = {MissionType::Daily, MissionType::Weekly, MissionType::Repeat,
                                        MissionType::Guild};

static void Queue(const InGameMissionQuestData& mission, SaveDataType type) {
    CUserQuestData& record = *UserQuestData();
    Records().AddSaveUserData(record, record.GetMissionParam(mission.questBaseData->Quest_Id), type);
}
static void QueueAllMissions() {
    CUserQuestData& record = *UserQuestData();
    Records().AddSaveUserData(record, record.GetMissionParam());
}

void CQuestManager::ForgetMissions() {
    for (const MissionType kind : missionKinds) {
        (this->*BoardOf(kind).all).clear();
        (this->*BoardOf(kind).receivable).clear();
    }
}

void CQuestManager::SetupMissions() {
    ForgetMissions();
    CUserQuestData& record = *UserQuestData();
    // The size tells afterwards whether entries were added, and so whether there is something to
    // save.
    const size_t known = record.MissionDataList.size();
    for (const CMissionQuestData* row : MissionQuestDataList()) {
        if (!FindEntry(record.MissionDataList, row->Quest_Id))
            record.CreateUserQuestDetailData(row, row->Progress_Default, 0, false);
        // Rows of other kinds keep their entry in the record but get no board.
        if (std::ranges::find(missionKinds, row->Mission_Type) == std::end(missionKinds)) continue;
        const auto mission =
            std::make_shared<InGameMissionQuestData>(row, FindEntry(record.MissionDataList, row->Quest_Id));
        (this->*BoardOf(row->Mission_Type).all).push_back(mission);
        CheckReceivable(mission);
    }
    if (record.MissionDataList.size() == known) return;
    QueueAllMissions();
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

Routine CQuestManager::PlayGameTimeRoutine() {
    constexpr int today = 1, thisWeek = 2;
    while (true) {
        // The second argument tells the day's play time from the week's, so each second is counted
        // once for either. Counting comes before the wait, so the first count falls at the start.
        CheckAndAddQuest(ProgressType::PlayTime, today, 1);
        CheckAndAddQuest(ProgressType::PlayTime, thisWeek, 1);
        co_await RealSeconds(1);
    }
}

void CQuestManager::CheckAndAddQuest(ProgressType type, int progressId, double value) {
    CountGuideQuest(type, progressId, value);
    for (const MissionType kind : missionKinds) CountMissions(kind, type, progressId, value);
    CSpecialEventManager::Instance()->CheckAndAddQuest(type, progressId, value);
    CAnniversaryEventManager::Instance()->CheckAndAddQuest(type, progressId, value);
}

void CQuestManager::CountGuideQuest(ProgressType type, int progressId, double value) {
    if (!curGuideQuest || !CountsFor(*curGuideQuest->questBaseData, type, progressId)) return;
    const CQuestBaseData& quest = *curGuideQuest->questBaseData;
    double& progress = curGuideQuest->userQuestDetailData->ProgressValue;
    // An entry below the row's default is lifted first, so that counting starts from there.
    progress = std::max(progress, quest.Progress_Default);
    // At the goal the progress rests and nothing is queued, but listeners are told all the same.
    if (progress < quest.Progress_Value) {
        progress = std::min(ProgressAfter(quest, progress, value), quest.Progress_Value);
        SaveGuideQuestData(false);
    }
    OnChangeQuest.Raise(curGuideQuest);
}

// Of the missions that begin anew only the first of a kind moves, and it stops at its goal. Those of the
// guild run on, up to what they can still pay; those without end, for ever.
void CQuestManager::CountMissions(MissionType kind, ProgressType type, int progressId, double value) {
    if (kind == MissionType::Guild && !CBackendGuildManager::Instance()->myGuildData) return;
    for (const auto& mission : this->*BoardOf(kind).all) {
        if (!CountsFor(*mission->questBaseData, type, progressId)) continue;
        // All repeat missions that match move, so the loop goes on.
        if (kind == MissionType::Repeat) {
            Count(mission, value);
            continue;
        }
        const CUserQuestDetailData& entry = *mission->userQuestDetailData;
        const bool isDone =
            kind != MissionType::Guild && entry.ProgressValue >= mission->questBaseData->Progress_Value;
        if (!entry.IsReceivedReward && !isDone) Count(mission, value);
        // Leaves after the first match even if that was not counted, so what a finished mission no
        // longer takes does not pass to the next one.
        return;
    }
}

static double MostProgress(const InGameMissionQuestData& mission) {
    const CMissionQuestData& row = mission.MissionQuestData();
    switch (row.Mission_Type) {
        case MissionType::Repeat:
            // Makes the limit in Count without effect.
            return std::numeric_limits<double>::infinity();
        case MissionType::Guild:
            // With a goal of 10, 3 completions allowed and 1 taken, up to 20 can still be
            // gathered.
            return row.Progress_Value * (row.Complete_Value - mission.UserMissionDetailData().CompleteCount);
        default:
            return row.Progress_Value;
    }
}

void CQuestManager::Count(const InGameMissionQuestDataPtr& mission, double value) {
    const ProgressType type = mission->questBaseData->Progress_Type;
    double& progress = mission->userQuestDetailData->ProgressValue;
    progress = std::min(ProgressAfter(*mission->questBaseData, progress, value), MostProgress(*mission));
    // The list is brought up to date before the event, so that listeners who look at it see this
    // count.
    CheckReceivable(mission);
    // Entering or clearing contents is queued as Immediately; other counts, such as play time with
    // its count each second, are queued as Auto.
    const bool isRare = type == ProgressType::EnterContents || type == ProgressType::ClearContents;
    Queue(*mission, isRare ? SaveDataType::Immediately : SaveDataType::Auto);
    OnChangeQuest.Raise(mission);
}

void CQuestManager::CheckReceivable(const InGameMissionQuestDataPtr& mission) {
    Missions& receivable = this->*BoardOf(mission->MissionQuestData().Mission_Type).receivable;
    // Taken out first, so that a mission stands in the list at most once. One that stays
    // receivable moves to the end.
    std::erase(receivable, mission);
    if (mission->CanReceiveReward()) receivable.push_back(mission);
}

// Guide quests give boxes too, missions none; neither gives what is beyond them.
static void CollectRewards(const CQuestBaseData& quest, int times, int endOfIds, Drops& items,
                           SkillDrops& skills) {
    // The shorter list sets the end, so an id without a value gives nothing.
    for (size_t i = 0; i < std::min(quest.Reward_Ids.size(), quest.Reward_Values.size()); ++i) {
        const int id = quest.Reward_Ids[i];
        const double count = quest.Reward_Values[i] * times;
        if (id >= endOfIds) continue;
        if (KindOf(id) == DataKind::Skill)
            AddTo(skills, Charts().GetSkillData(id, 0), count);
        else
            AddTo(items, Items().GetItemData(id), count);
    }
}

// Boxes give way to what was in them.
static void Grant(Drops& items, const SkillDrops& skills) {
    Rewards gained;
    // The list is emptied as it is handed over and then filled with what was gained, for the
    // caller to show. Whatever he had in items or skills before is granted as well, so both should
    // come in empty.
    Items().AddItems(std::exchange(items, {}), &gained);
    for (const CRewardDataBase& reward : gained) AddTo(items, reward.itemData, reward.Count);
    if (!skills.empty()) InGameSkillManager::Instance()->SummonSkills(skills);
}

void CQuestManager::ClearGuideQuest(const InGameQuestDataPtr& quest, Drops& items, SkillDrops& skills) {
    if (!quest || quest != curGuideQuest || quest->userQuestDetailData->IsReceivedReward) return;
    const int questId = quest->questBaseData->Quest_Id;
    CollectRewards(*quest->questBaseData, 1, DataId::ItemMax2, items, skills);
    Grant(items, skills);
    // The number has at least three digits: quest 7 is logged as quest_007.
    const std::string event = fmt::format("quest_{:03}", questId);
    CAnalyticsManager::Instance()->LogEvent(event);
    attribution.Log(event, {{event, event}});
    // Changes the current quest in place, so quest, being the same object, shows the next one
    // after this call.
    Advance();
    OnChangeQuest.Raise(curGuideQuest);
    SaveGuideQuestData(true);
}

void CQuestManager::Advance() {
    const CGuideQuestData* next = GuideQuestFrom(curGuideQuest->questBaseData->Quest_Id + 1);
    if (!next) curGuideQuest->userQuestDetailData->IsReceivedReward = true;
    // Raised before the swap, so that listeners still find the cleared quest in it.
    OnClearedGuideQuest.Raise(curGuideQuest);
    if (!next) return;
    curGuideQuest->questBaseData = next;
    curGuideQuest->userQuestDetailData = UserQuestData()->CreateGuideQuest(*next, false);
}

void CQuestManager::SaveGuideQuestData(bool savesData) {
    CUserQuestData& record = *UserQuestData();
    Records().AddSaveUserData(record, record.GetGuideQuestParam());
    if (savesData) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void CQuestManager::ReceiveReward(const InGameMissionQuestDataPtr& mission, Drops& items,
                                  SkillDrops& skills) {
    if (mission && mission->CanReceiveReward()) ReceiveAllReward({mission}, items, skills);
}

// Takes the list by value: a caller may hand in a receivable list itself, and Take changes that
// one through CheckReceivable while the loop runs.
void CQuestManager::ReceiveAllReward(Missions missions, Drops& items, SkillDrops& skills) {
    if (missions.empty()) return;
    const auto log = CBackendLogManager::Instance();
    log->CreateAndReset_QuestLog();
    log->AddLog_Quest_BeforeGoods();
    std::vector<int> taken, times;
    for (const auto& mission : missions) {
        // Asked at each turn and not once before, since a daily or weekly mission taken earlier in
        // the loop counts as ClearMission and may have fulfilled this one.
        if (!mission->CanReceiveReward()) continue;
        taken.push_back(mission->questBaseData->Quest_Id);
        times.push_back(Take(mission, items, skills));
    }
    Grant(items, skills);
    // One save, after the grant, serves all the missions that Take has queued.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    log->AddLog_Quest_QuestId(taken, times);
    log->AddLog_Quest_GainItems(items, skills);
    log->AddLog_Quest_AfterGoods();
    log->InsertLog_Quest();
}

// How often its goal was reached. What is beyond stays for the next time.
int CQuestManager::Take(const InGameMissionQuestDataPtr& mission, Drops& items, SkillDrops& skills) {
    const CMissionQuestData& row = mission->MissionQuestData();
    CUserMissionDetailData& entry = mission->UserMissionDetailData();
    // With a goal of 10, a progress of 23 pays twice, and a repeat or guild mission goes on from
    // 3. Daily and weekly ones keep their progress until BeginAnew.
    const int times = ToInt(entry.ProgressValue / row.Progress_Value);
    CollectRewards(row, times, DataId::SkillMax, items, skills);
    const MissionType kind = row.Mission_Type;
    if (kind == MissionType::Repeat || kind == MissionType::Guild)
        entry.ProgressValue -= row.Progress_Value * times;
    if (kind != MissionType::Repeat) entry.CompleteCount += times;
    // With 3 completions allowed, a mission closes at the third. Repeat missions do not close.
    entry.IsReceivedReward = kind != MissionType::Repeat && entry.CompleteCount >= row.Complete_Value;
    CheckReceivable(mission);
    // Clearing a mission is itself counted, under the number of its kind. The entry is settled
    // before, so this count meets it with its new marks.
    if (kind == MissionType::Daily || kind == MissionType::Weekly)
        CheckAndAddQuest(ProgressType::ClearMission, static_cast<int>(kind), 1);
    Queue(*mission, SaveDataType::Immediately);
    OnChangeQuest.Raise(mission);
    return times;
}

// Whose blessings never go out has none to light.
static bool IsDoneFromTheStart(const CQuestBaseData& quest) {
    return quest.Progress_Type == ProgressType::AdBuff && UserAdBuffData()->AdSkip;
}

void CQuestManager::BeginAnew(MissionType kind) {
    for (const auto& mission : this->*BoardOf(kind).all) {
        const CQuestBaseData& quest = *mission->questBaseData;
        CUserMissionDetailData& entry = mission->UserMissionDetailData();
        entry.IsReceivedReward = false;
        entry.CompleteCount = 0;
        // A quest that is done from the start gets its goal as progress, and the check below can
        // then list it as receivable at once.
        entry.ProgressValue = IsDoneFromTheStart(quest) ? quest.Progress_Value : quest.Progress_Default;
        CheckReceivable(mission);
    }
    // Queued but not saved at once, and no listener is told.
    QueueAllMissions();
}

void CQuestManager::Release() {
    StopAllRoutines();
    // Listeners are dropped along with the state and must add themselves again.
    OnChangeQuest.Clear();
    OnClearedGuideQuest.Clear();
    curGuideQuest = nullptr;
    ForgetMissions();
    isInitialized = false;
}

}  // namespace lamp
