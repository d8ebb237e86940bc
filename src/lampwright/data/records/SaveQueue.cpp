#include "lampwright/data/records/SaveQueue.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/FileFaultText.h"
#include "services/Operations.h"

namespace lamp {

static std::string ColumnKey(const CUserSaveData& row, const std::string& column) {
    return row.tableName + '\n' + row.inDate + '\n' + column;
}

void SaveQueue::Add(const CUserDataBase& record, const ColumnBag& bag, SaveDataType type) {
    if (record.tableName.empty() || record.inDate.empty() || bag.IsEmpty()) return;
    Merge(record.tableName, record.inDate, bag, type);
    isSaveDue |= UserSaveDataList.size() >= maxRows;
}

void SaveQueue::SaveWhenDue() {
    if (std::exchange(isSaveDue, false)) Save(SaveDataType::Immediately, {});
}

void SaveQueue::Merge(const std::string& tableName, const std::string& inDate, const ColumnBag& bag,
                      SaveDataType type) {
    auto entry = std::ranges::find_if(UserSaveDataList, [&](const CUserSaveData& each) {
        return each.tableName == tableName && each.inDate == inDate;
    });
    if (entry == UserSaveDataList.end())
        entry = UserSaveDataList.insert(entry, {tableName, inDate, type, {}});
    else if (entry->saveDataType == SaveDataType::Auto)
        entry->saveDataType = type;
    for (const ColumnBag::Column& column : bag) {
        entry->Param.Put(column);
        changedAt[ColumnKey(*entry, column.name)] = ++changes;
    }
}

bool SaveQueue::Save(SaveDataType type, Done done) {
    const int first = sent + 1;
    while (Send(type)) {
    }
    if (answered == sent) return false;
    // What is still on its way from before may fail and come back, so that All waits for it too.
    const bool isOne = type != SaveDataType::All && sent >= first;
    if (done) waiting.push_back({isOne ? first : answered + 1, isOne ? first : sent, std::move(done)});
    return true;
}

bool SaveQueue::Send(SaveDataType type) {
    Updates updates = Take(type);
    if (updates.empty()) return false;
    std::vector<BackendRequest> actions;
    for (const CUserSaveData& row : updates)
        actions.push_back(UpdateRow(row.tableName, row.inDate, backend.Session().inDate, row.Param));
    const auto reply = [this, number = ++sent, updates = std::move(updates), sentAt = changes](
                           const BackendAnswer& answer) { HandleReply(number, updates, sentAt, answer); };
    backend.Queue(Transaction(actions), reply, &owner);
    return true;
}

// A row with more columns than a transaction takes goes out in several parts.
static CUserSaveData TakePart(CUserSaveData& row) {
    CUserSaveData part = row;
    part.Param.Clear();
    ColumnBag rest;
    for (const ColumnBag::Column& column : row.Param)
        (part.Param.Count() < SaveQueue::maxColumns ? part.Param : rest).Put(column);
    row.Param = std::move(rest);
    return part;
}

SaveQueue::Updates SaveQueue::Take(SaveDataType type) {
    Updates updates;
    int columns = 0;
    for (auto row = UserSaveDataList.begin(); row != UserSaveDataList.end() && updates.size() < maxRows;) {
        if (type != SaveDataType::All && row->saveDataType != type) {
            ++row;
            continue;
        }
        if (columns == 0 && row->Param.Count() > maxColumns) return {TakePart(*row)};
        columns += row->Param.Count();
        if (columns > maxColumns) break;
        updates.push_back(std::move(*row));
        row = UserSaveDataList.erase(row);
    }
    return updates;
}

void SaveQueue::HandleReply(int number, const Updates& updates, int64_t sentAt, const BackendAnswer& answer) {
    answered = std::max(answered, number);
    if (answer.success) {
        failedCount = 0;
        CGameUtils::Debug_Log("Transaction_WriteV2 Success" + answer.Text());
    } else {
        if (number > cleared) PutBack(updates, sentAt);
        ++failedCount;
        TellOfFailure(answer);
        CGameUtils::Debug_Log("에러가 발생하였습니다. 다시 시도해주세요!" + answer.Text());
    }
    if (answered == sent) changedAt.clear();
    Tell(number, answer.success);
}

void SaveQueue::PutBack(const Updates& updates, int64_t sentAt) {
    for (const CUserSaveData& row : updates) {
        ColumnBag unchanged;
        for (const ColumnBag::Column& column : row.Param)
            if (changedAt[ColumnKey(row, column.name)] <= sentAt) unchanged.Put(column);
        if (!unchanged.IsEmpty()) Merge(row.tableName, row.inDate, unchanged, SaveDataType::Immediately);
    }
    // A backend that keeps refusing is not asked in every frame.
    isSaveDue |= UserSaveDataList.size() >= maxRows && failedCount < maxFailedCount;
}

// What the player can mend is said at once; a connection may come back by itself.
void SaveQueue::TellOfFailure(const BackendAnswer& answer) const {
    if (const std::string fault = FileFaultText(answer); !fault.empty())
        Game().AskToSaveAgain(fault);
    else if (failedCount >= maxFailedCount)
        Game().AskToReconnect();
}

void SaveQueue::Tell(int number, bool success) {
    std::vector<Waiting> told;
    for (Waiting& each : waiting) {
        if (number < each.first) continue;
        each.isGood = each.isGood && success;
        if (number == each.last) told.push_back(each);
    }
    std::erase_if(waiting, [&](const Waiting& each) { return each.last == number; });
    for (const Waiting& each : told) each.done(each.isGood);  // may save again
}

void SaveQueue::Clear() {
    UserSaveDataList.clear();
    isSaveDue = false;
    cleared = answered = sent;
}

}  // namespace lamp
