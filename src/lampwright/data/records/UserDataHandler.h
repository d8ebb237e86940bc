#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "services/BackendClient.h"

namespace lamp {

class CUserDataBase;

// Loads records one after another. Each table keeps today's row and one older backup; a new player gets his
// first row. It stops for good where going on could lose something: `onStopped` then tells the player.
// Replies to a handler that is gone are dropped.
class UserDataHandler : public std::enable_shared_from_this<UserDataHandler> {
 public:
    using Record = std::shared_ptr<CUserDataBase>;
    using Callback = std::function<void()>;

    static constexpr int maxRepeatCount = 3;     // of one step in a row
    static constexpr int maxSaveTableCount = 2;  // rows of a table

    Callback loadComplete, onStopped;
    std::string fileFault;  // of the last refusal, for the player

    void StartPlayerDataLoad(const std::vector<Record>& records, const Callback& loaded);
    void StartPlayerDataLoad(const Record& record, const Callback& loaded);
    bool IsLoading() const { return !loadGameDataList.empty() && !hasStopped; }

 private:
    using Step = void (UserDataHandler::*)();

    void GetUserData();
    void InitNewData();
    void SetServerDataToLocal();
    void CheckNewInDateNeed();
    void InsertOriginalData();
    void DeleteMyData();
    void HandleDataLoadComplete();

    void StartNextRecord();
    void FinishRecord();
    void GoNextProcess(Step step);
    void RepeatThisProcess();
    void InsertRowAndGo(const char* what, const ColumnBag& row, Step next);
    void Stop(const std::string& why);
    void Ask(const char* what, BackendRequest request, Reply reply);

    std::deque<Record> loadGameDataList;  // the first is in work
    Json curLoadData;                     // its rows, the newest first
    Step loadProcess = nullptr;
    int repeatCount = 0;
    bool hasStopped = false;
    Callback loadSuccess;
};

}  // namespace lamp
