/*
 * Takes records from a queue and brings each in step with its table through a chain of steps, each
 * of which picks its follower with GoNextProcess. An empty table gets a first row; otherwise the
 * newest row is read into the record and, on a new day, copied into a new row before old ones are
 * deleted. The steps work on the front of loadGameDataList and on curLoadData, so the front must
 * stay until FinishRecord removes it. The handler has to be owned by a shared_ptr, or Ask drops
 * its replies.
 */
#include "lampwright/data/records/UserDataHandler.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/FileFaultText.h"
#include "services/Operations.h"

namespace lamp {

void UserDataHandler::StartPlayerDataLoad(const std::vector<Record>& records, const Callback& loaded) {
    for (const Record& record : records) StartPlayerDataLoad(record, loaded);
}

// The callback must not be empty, as FinishRecord calls it unchecked. There is one for the whole
// queue: a later call replaces it for the records still waiting too.
void UserDataHandler::StartPlayerDataLoad(const Record& record, const Callback& loaded) {
    if (!record) return log.Error("loadGameData == null");
    loadGameDataList.push_back(record);
    loadSuccess = loaded;
    if (loadGameDataList.size() == 1) StartNextRecord();
}

void UserDataHandler::StartNextRecord() {
    curLoadData = Json::array();
    GoNextProcess(&UserDataHandler::GetUserData);
}

void UserDataHandler::GoNextProcess(Step step) {
    loadProcess = step;
    repeatCount = 0;
    RepeatThisProcess();
}

void UserDataHandler::RepeatThisProcess() {
    // Counted before the run, so with a maximum of 3 a step runs three times and the fourth call
    // stops the load.
    if (++repeatCount > maxRepeatCount) return Stop("게임에 문제가 발생하였습니다.");
    (this->*loadProcess)();
}

void UserDataHandler::Stop(const std::string& why) {
    log.Error(why);
    hasStopped = true;
    if (onStopped) onStopped();
}

void UserDataHandler::Ask(const char* what, BackendRequest request, Reply reply) {
    backend.Queue(std::move(request), [what, reply = std::move(reply),
                                       self = weak_from_this()](const BackendAnswer& answer) {
        // Holding the handler through the reply is what lets the steps capture a plain this.
        const auto handler = self.lock();
        if (!handler) return;
        CGameUtils::Debug_Log(what + handler->loadGameDataList.front()->tableName + answer.Text());
        // Set before the reply runs, since that may end in Stop, whose onStopped can show this
        // text.
        handler->fileFault = FileFaultText(answer);
        reply(answer);
    });
}

void UserDataHandler::GetUserData() {
    Ask("Get", ReadMyRows(loadGameDataList.front()->tableName), [this](const BackendAnswer& answer) {
        if (!answer.success) return RepeatThisProcess();
        curLoadData = answer.Rows();
        GoNextProcess(curLoadData.empty() ? &UserDataHandler::InitNewData
                                          : &UserDataHandler::SetServerDataToLocal);
    });
}

void UserDataHandler::InitNewData() {
    loadGameDataList.front()->Init();
    InsertRowAndGo("Insert_NewData", loadGameDataList.front()->GetParam(), &UserDataHandler::FinishRecord);
}

void UserDataHandler::InsertRowAndGo(const char* what, const ColumnBag& row, Step next) {
    Ask(what, InsertRow(loadGameDataList.front()->tableName, row), [this, next](const BackendAnswer& answer) {
        if (!answer.success) return RepeatThisProcess();
        loadGameDataList.front()->inDate = answer.inDate;
        GoNextProcess(next);
    });
}

void UserDataHandler::SetServerDataToLocal() {
    CUserDataBase& record = *loadGameDataList.front();
    record.Init();
    const Json& newest = curLoadData.front();
    // Stops before anything is inserted or deleted, so the rows on the server stay as they are.
    if (!record.SetData(newest)) return Stop("에러 발생!");
    record.inDate = newest.value("inDate", "");
    GoNextProcess(&UserDataHandler::CheckNewInDateNeed);
}

// By the day of the month alone: a player who comes back after exactly a month keeps his row for that day.
void UserDataHandler::CheckNewInDateNeed() {
    // A date that does not parse counts as another day. Both days are taken in UTC, so a row from
    // 23:50 UTC is replaced from midnight UTC on.
    const auto inserted = ParseDate(loadGameDataList.front()->inDate);
    const DateTime now = ServerClock().GetCurrentDateTime();
    const bool isToday = inserted && inserted->ToUtc().Day() == now.ToUtc().Day();
    GoNextProcess(isToday ? &UserDataHandler::FinishRecord : &UserDataHandler::InsertOriginalData);
}

// Cells that could not be read go on as they are, and so does what today's charts do not know: another
// version may make sense of them. An empty text stands for what was given away, and ends here.
void UserDataHandler::InsertOriginalData() {
    const CUserDataBase& record = *loadGameDataList.front();
    ColumnBag row = loadGameDataList.front()->GetParam();
    for (const auto& [column, cell] : curLoadData.front().items())
        if (record.faults.contains(column) || (!row.Has(column) && cell != "" && record.KeepsUnknown(column)))
            row.Add(column, cell);
    for (const char* ofTheOldRow : {"inDate", "owner_inDate"}) row.Remove(ofTheOldRow);
    InsertRowAndGo("Insert_NewIndate", row, &UserDataHandler::DeleteMyData);
}

// The row that was the newest until now stays as the backup.
void UserDataHandler::DeleteMyData() {
    constexpr size_t mostDeletes = 10;  // in one transaction
    const std::string& table = loadGameDataList.front()->tableName;
    std::vector<BackendRequest> deletes;
    // curLoadData was read before the insert, so index 0 is the backup and deleting starts at 1.
    // Of 15 rows, 1 to 10 go now and the last four wait for a later load.
    for (size_t i = maxSaveTableCount - 1; i < std::min(curLoadData.size(), mostDeletes + 1); ++i)
        deletes.push_back(DeleteRow(table, curLoadData[i].value("inDate", ""), backend.Session().inDate));
    if (deletes.empty()) return GoNextProcess(&UserDataHandler::FinishRecord);

    const bool isOne = deletes.size() == 1;
    Ask(isOne ? "Player_Delete" : "Transaction_Delete", isOne ? deletes.front() : Transaction(deletes),
        [this](const BackendAnswer& answer) {
            if (!answer.success) return Stop("에러가 발생하였습니다. 다시 시도해주세요!" + answer.Text());
            GoNextProcess(&UserDataHandler::FinishRecord);
        });
}

void UserDataHandler::FinishRecord() {
    // Removed before the callback runs, so that IsLoading is already false in the callback for the
    // last record.
    loadGameDataList.pop_front();
    loadSuccess();
    if (loadGameDataList.empty())
        HandleDataLoadComplete();
    else
        StartNextRecord();
}

void UserDataHandler::HandleDataLoadComplete() {
    loadSuccess = {};
    // Emptied before the call, so it runs once and may set a new loadComplete itself.
    if (const Callback complete = std::exchange(loadComplete, {})) complete();
}

}  // namespace lamp
