/*
 * Owns the records of the player and takes them from creation through loading and saving to
 * release. Init makes the records and lists them; loading then fetches the probability cards and
 * hands the list to a handler, whose answers Frame draws in. When all is loaded, missing tower
 * rewards are made up for and queued. From then on changes wait in the save queue until a save by
 * type, at once or after a delay, sends them. Release puts everything back so that another account
 * can start over.
 */
#include "lampwright/data/records/CUserManager.h"

#include <algorithm>

#include "engine/Pace.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/data/records/CUserAccData.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserCollectionData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserEventBingoData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserEventMissionData.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserMarbleData.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPassData.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserQuestData.h"
#include "lampwright/data/records/CUserRankingData.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStarData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/data/records/ShopRecords.h"
#include "lampwright/data/records/UserDataHandler.h"
#include "services/Operations.h"

namespace lamp {

// Setting and stopping the timer both go by this name, so there is at most one delayed save to
// call off.
static constexpr const char* delayedSave = "SaveUserDatasOnDelayTime";

// Worn pieces beside the armor are neither loaded nor saved.
#define IN_MEMORY RECORD(UserCapData) RECORD(UserGloveData) RECORD(UserShoesData)

#define RECORD(Name) std::shared_ptr<C##Name> Name = std::make_shared<C##Name>();
// One pointer for each record, named like its accessor. The list of names is expanded several
// times, with RECORD defined anew for each use.
struct CUserManager::Named {
#include "lampwright/data/records/Records.inc"
    IN_MEMORY
};
#undef RECORD

// Returns a reference to the pointer itself, so a call after Init finds the new record, while a
// copy of the pointer taken earlier still holds the old one.
#define RECORD(Name)                         \
    const std::shared_ptr<C##Name>& Name() { \
        return Records().ByName->Name;       \
    }
#include "lampwright/data/records/Records.inc"
IN_MEMORY
#undef RECORD

void CUserManager::Created() {
    // Init stores the new records in ByName, which therefore has to exist first.
    ByName = std::make_shared<Named>();
    Init();
}

void CUserManager::Init() {
    // A second call does nothing until Release has cleared the flag, so loaded records are not
    // replaced by new ones.
    if (std::exchange(isInitialized, true)) return;
    UserDataList.clear();
#define RECORD(Name) UserDataList.push_back(ByName->Name = std::make_shared<C##Name>());
#include "lampwright/data/records/Records.inc"
#undef RECORD
    // Construction alone leaves tableName empty; Init sets it. This runs after the loop above,
    // when all listed records exist and can be reached by name.
    for (const auto& record : UserDataList) record->Init();
    loadCount = 0;
}

// What is still queued belongs to the account that has left.
void CUserManager::Release() {
    // ByName goes on holding these records, so they are emptied here and not merely dropped from
    // the list.
    for (const auto& record : UserDataList) record->Init();
    UserDataList.clear();
    UserInfo = {};
    saves.Clear();
    // Without a handler, Frame stops asking for answers.
    userDataHandler = nullptr;
    isInitialized = false;
}

void CUserManager::LoadAllGameDatas(std::function<void()> stepDone) {
    Init();
    // Columns follow the charts: those of a missing one would be gone from the next row. The profile cannot
    // insist on its chart, because it is read once before.
    const CDataManager& charts = Charts();
    if (!charts.IsWhole() || CharGradeDataList().empty()) {
        log.Error("no record is loaded before the charts are there");
        return Game().AskToReconnect();
    }
    // The parameter hides the member of the same name, hence this.
    this->stepDone = std::move(stepDone);
    loadCount = 0;
    // The cards are fetched beside the records and count as a step of their own in OnStepLoaded.
    SetProbabilityCardData(UserDataHandler::maxRepeatCount);
    userDataHandler = std::make_shared<UserDataHandler>();
    userDataHandler->onStopped = [this] {
        // A fault in the file ends in quitting; any other stop offers to reconnect.
        const std::string& fault = userDataHandler->fileFault;
        fault.empty() ? Game().AskToReconnect() : Game().AskToQuit(fault, "");
    };
    userDataHandler->loadComplete = [this] { HandleLoadAllGameDatasComplete(); };
    userDataHandler->StartPlayerDataLoad(UserDataList, [this] { OnStepLoaded(); });
}

// Each answer leads to the next request. At one a frame, the first load of a day would take two seconds.
void CUserManager::Frame() {
    constexpr int mostAnswers = 50;
    // Goes on until 50 answers are in, loading is over, the frame has no time left or a poll
    // brings nothing. The handler is checked on each turn because an answer may lead to Release.
    for (int i = 0; i < mostAnswers && userDataHandler && userDataHandler->IsLoading(); ++i)
        if (!pace.HasTimeLeft() || !backend.PollNext(0.002)) return;
}

void CUserManager::OnStepLoaded() {
    ++loadCount;
    // The copy keeps the function alive while it runs, even if it leads to stepDone being
    // replaced.
    if (const auto told = stepDone) told();
}

// triesLeft includes the present try: with 3, two failures ask again with 2 and then 1, and a
// third asks to reconnect.
void CUserManager::SetProbabilityCardData(int triesLeft) {
    ProbabilityCardList.clear();
    const auto read = [this, triesLeft](const BackendAnswer& answer) {
        if (!answer.success)
            return triesLeft > 1 ? SetProbabilityCardData(triesLeft - 1) : Game().AskToReconnect();
        for (const Json& row : answer.Rows()) {
            const auto text = [&](const char* name) { return TryParse<std::string>(name, row); };
            // Text that is not a number leaves fileId empty; the card is still listed, with false
            // as its first field and 0 as its file id.
            const auto fileId = ParseInteger(text("selectedProbabilityFileId"));
            ProbabilityCardList.push_back({fileId.has_value(), text("probabilityName"),
                                           text("probabilityExplain"), static_cast<int>(fileId.value_or(0)),
                                           text("old")});
        }
        OnStepLoaded();
    };
    backend.Queue(ProbabilityCards(), read, this);
}

// Tower floors open enhancements; those of floors that were cleared before are made up for.
void CUserManager::HandleLoadAllGameDatasComplete() {
    const CDataManager& charts = Charts();
    CUserStatEnhanceData& stats = *UserStatEnhanceData();
    for (const auto& [id, floor] : DicTowerData()) {
        // Relies on the floors coming in ascending order. At level 12 the floors up to 12 are gone
        // through and 13 ends the loop.
        if (floor->Tower_Id > UserDungeonData()->TowerClearLevel) break;
        for (const int reward : floor->Reward_Critical) {
            const CCharacterEnhanceDataBase* row = charts.GetCharacterStatEnhanceData(reward);
            // Enhancements that the player has are left alone, so running this at each load does
            // not set a raised level back to the default.
            if (!row || stats.GetUserStatEnhanceDetailData(row)) continue;
            stats.CreateUserStatEnhanceDetailData(row, static_cast<float>(row->Default_Level));
            AddSaveUserData(stats, stats.GetEnhanceDataParamToUseEnhanceData(row));
        }
    }
    SaveUserDatasImmediately(SaveDataType::Immediately);
}

// Skill at Summon_Level 3 looks for Gotcha_Skill_3. The result points into ProbabilityCardList and
// is no longer valid once the cards are fetched again; it is null when no card has the name.
const CProbabilityCard* CUserManager::GetProbabilityCard(const CSummonData& summon) const {
    const auto ofLevel = [&](const char* name) {
        return "Gotcha_" + std::string(name) + "_" + ToText(summon.Summon_Level);
    };
    const auto key = [&]() -> std::string {
        switch (summon.Summon_Type) {
            case SummonType::Armor:
                return ofLevel("Armor");
            case SummonType::Skill:
                return ofLevel("Skill");
            case SummonType::Decoration:
                return ofLevel("Deco");
            case SummonType::Partner:
                return Game().isDevelopBuild ? "Gotcha_Partner_Dev" : "Gotcha_Partner";
            case SummonType::Gogo:
                return "Gotcha_Gogo";
            case SummonType::AuraPiece:
                return "Gotcha_AuraPiece";
            // Weapons and all types not named above share the weapon cards.
            default:
                return ofLevel("Weapon");
        }
    }();
    const auto found = std::ranges::find(ProbabilityCardList, key, &CProbabilityCard::probabilityName);
    return found == ProbabilityCardList.end() ? nullptr : &*found;
}

// All matches whatever is queued; another type matches only rows queued under it.
bool CUserManager::HasPendingSaves(SaveDataType type) const {
    return std::ranges::any_of(saves.UserSaveDataList, [type](const CUserSaveData& row) {
        return type == SaveDataType::All || row.saveDataType == type;
    });
}

void CUserManager::SaveUserDatasImmediately(SaveDataType type, SaveQueue::Done OnComplete) {
    if (type == SaveDataType::All) {  // what is counted all the time is queued only now
        AddSaveUserData(*UserGoodsData(), UserGoodsData()->GetWaveTicketKillCountParam());
        AddSaveUserData(*UserEventData(), UserEventData()->GetEventPlayTimeParam());
    }
    // Rows that wait may have a delayed save set for them, which is called off before this save.
    if (HasPendingSaves()) ServerClock().onStopTimeEventListener(delayedSave);
    // When Save returns false, the callback is still answered, with true and a frame later, so it
    // does not run inside the caller's own call.
    if (!saves.Save(type, OnComplete) && OnComplete) Start(AnswerNextFrame(std::move(OnComplete)));
}

// The first call with an id gives and returns true; a repeated one returns false and changes
// nothing.
bool CUserManager::GiveOnce(const std::string& id, const std::function<void()>& give) {
    if (UserShopData()->IsSettled(id)) return false;
    SaveUserDatasImmediately(SaveDataType::All);  // what was changed before goes out on its own
    // Marked before giving, so a call with the same id from within give is turned away.
    UserShopData()->AddSettled(id);
    give();
    return true;
}

// done is taken by value because the coroutine outlives the call that started it.
Routine CUserManager::AnswerNextFrame(SaveQueue::Done done) {
    co_await NextFrame();
    done(true);
}

// A record without a row of its own is not queued.
void CUserManager::StopSaving() {
    // Emptying the queue alone would not do, since later changes would fill it again.
    for (const auto& record : UserDataList) record->inDate.clear();
    saves.Clear();
}

void CUserManager::SaveUserDatasAfterDelay(float seconds) {
    if (!HasPendingSaves()) return;
    // The timer may outlast the manager, so it holds a Ref and checks it. Only rows of type
    // Immediately go out then; the running counters are left for a save of All.
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, seconds, {}, delayedSave,
                                       [self = Ref<CUserManager>(this)] {
                                           if (self)
                                               self->SaveUserDatasImmediately(SaveDataType::Immediately);
                                       });
}

}  // namespace lamp
