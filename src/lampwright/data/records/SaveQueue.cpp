/*
 * Gathers changed columns by row and sends them as numbered transactions, each of which also
 * carries earlier values that are still unanswered, as far as they fit. Add stamps every column
 * with a change number; comparing it with the number noted at sending tells whether a sent value
 * is still the newest. Success removes the stamps of such values, failure puts the values back in
 * the queue. Answers are matched to the oldest unanswered transaction, so they have to come in the
 * order of sending.
 */
#include "lampwright/data/records/SaveQueue.h"

#include <algorithm>
#include <ranges>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/records/CUserDataBase.h"
#include "lampwright/data/records/FileFaultText.h"
#include "services/Operations.h"

namespace lamp {

static std::string ColumnKey(const CUserSaveData& row, const std::string& column) {
    // The line breaks keep the parts apart, so that "ab" with "c" and "a" with "bc" give different
    // keys.
    return row.tableName + '\n' + row.inDate + '\n' + column;
}

static void Merge(std::vector<CUserSaveData>& rows, const CUserSaveData& changed) {
    const auto row = std::ranges::find_if(rows, [&](const CUserSaveData& each) {
        return each.tableName == changed.tableName && each.inDate == changed.inDate;
    });
    if (row == rows.end()) return rows.push_back(changed);
    // Only Auto gives way to the type of the newer change; a row that already has another type
    // keeps it.
    if (row->saveDataType == SaveDataType::Auto) row->saveDataType = changed.saveDataType;
    for (const ColumnBag::Column& column : changed.Param) row->Param.Put(column);
}

void SaveQueue::Add(const CUserDataBase& record, const ColumnBag& bag, SaveDataType type) {
    if (record.tableName.empty() || record.inDate.empty() || bag.IsEmpty()) return;
    const CUserSaveData changed{record.tableName, record.inDate, type, bag};
    Merge(UserSaveDataList, changed);
    ++changes;
    // All columns of one call share a number, and a column that changes again gets a higher one,
    // which outdates the copies already sent.
    for (const ColumnBag::Column& column : bag) changedAt[ColumnKey(changed, column.name)] = changes;
    isSaveDue |= UserSaveDataList.size() >= maxRows;
}

void SaveQueue::SaveWhenDue() {
    // The flag is cleared before saving. Rows of other types stay queued, even when their number
    // made the save due.
    if (std::exchange(isSaveDue, false)) Save(SaveDataType::Immediately, {});
}

bool SaveQueue::Save(SaveDataType type, Done done) {
    const int first = sent + 1;
    while (Send(type)) {
    }
    // With nothing sent and nothing on its way, done is dropped without being called; the result
    // tells the caller so.
    if (unanswered.empty()) return false;
    // What is still on its way from before may fail and come back, so that All waits for it too.
    const bool isOne = type != SaveDataType::All && sent >= first;
    // With 4 and 5 unanswered, All that sends 6 and 7 waits for 4 to 7. Another type that sends 6
    // waits for 6 alone, and one that sends nothing waits for 4 and 5.
    if (done)
        waiting.push_back({isOne ? first : unanswered.front().number, isOne ? first : sent, std::move(done)});
    return true;
}

bool SaveQueue::Send(SaveDataType type) {
    Updates updates = Take(type);
    if (updates.empty()) return false;
    // The new rows are kept apart from the merged ones, so that a later transaction with too
    // little room for everything can still carry these. Earlier rows must be added before this
    // transaction joins the unanswered ones.
    Updates own = updates;
    const bool holdsEarlier = AddUnanswered(updates);
    std::vector<BackendRequest> actions;
    for (const CUserSaveData& row : updates)
        actions.push_back(UpdateRow(row.tableName, row.inDate, backend.Session().inDate, row.Param));
    unanswered.push_back({++sent, changes, holdsEarlier, std::move(own), std::move(updates)});
    const auto reply = [this, number = sent](const BackendAnswer& answer) { HandleReply(number, answer); };
    backend.Queue(lamp::Transaction(actions), reply, &owner);
    return true;
}

static int CountColumns(const std::vector<CUserSaveData>& rows) {
    int count = 0;
    for (const CUserSaveData& row : rows) count += row.Param.Count();
    return count;
}

static bool MergeIfTheyFit(std::vector<CUserSaveData>& rows, const std::vector<CUserSaveData>& more) {
    // Merging happens in a copy, so rows stay as they were when a limit is passed. Rows that both
    // lists hold count once.
    std::vector<CUserSaveData> all = rows;
    for (const CUserSaveData& row : more) Merge(all, row);
    if (all.size() > SaveQueue::maxRows || CountColumns(all) > SaveQueue::maxColumns) return false;
    rows = std::move(all);
    return true;
}

// As many transactions as still fit in, the newest first; of the first that does not, at least what was new
// in it. Tells whether that was all.
bool SaveQueue::AddUnanswered(Updates& updates) const {
    for (const Sent& earlier : unanswered | std::views::reverse) {
        if (!MergeIfTheyFit(updates, Latest(earlier.rows, earlier.at))) {
            MergeIfTheyFit(updates, Latest(earlier.own, earlier.at));
            return false;
        }
        // That transaction already carries everything unanswered before it, so going further back
        // would add nothing.
        if (earlier.holdsEarlier) break;
    }
    return true;
}

// What has not changed since it was sent, and that no answer has confirmed.
SaveQueue::Updates SaveQueue::Latest(Updates sentRows, int64_t at) const {
    Updates latest;
    for (CUserSaveData& row : sentRows) {
        const ColumnBag sentColumns = std::exchange(row.Param, {});
        for (const ColumnBag::Column& column : sentColumns) {
            const auto changed = changedAt.find(ColumnKey(row, column.name));
            // A value sent at 7 and changed again at 9 is dropped, since 9 > 7. A missing stamp
            // means that the value was confirmed, so it is dropped too.
            if (changed != changedAt.end() && changed->second <= at) row.Param.Put(column);
        }
        if (!row.Param.IsEmpty()) latest.push_back(std::move(row));
    }
    return latest;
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
        // A row that is too large goes out alone, and its remainder stays queued for the next
        // Take. When it comes after other rows, the break below leaves it until it is first.
        if (columns == 0 && row->Param.Count() > maxColumns) return {TakePart(*row)};
        columns += row->Param.Count();
        if (columns > maxColumns) break;
        updates.push_back(std::move(*row));
        row = UserSaveDataList.erase(row);
    }
    return updates;
}

void SaveQueue::HandleReply(int number, const BackendAnswer& answer) {
    Updates latest;  // none of an account that has left
    // After Clear a late answer finds no transaction with its number, so nothing is confirmed or
    // put back for it.
    if (!unanswered.empty() && unanswered.front().number == number) {
        const Sent& answered = unanswered.front();
        // This has to come before pop_front, which destroys what `answered` refers to.
        latest = Latest(answered.rows, answered.at);
        unanswered.pop_front();
    }
    if (answer.success) {
        failedCount = 0;
        // Later transactions may carry the same values; without their stamps, these are not put
        // back if such a transaction fails.
        for (const CUserSaveData& row : latest)
            for (const ColumnBag::Column& column : row.Param) changedAt.erase(ColumnKey(row, column.name));
        CGameUtils::Debug_Log("Transaction_WriteV2 Success" + answer.Text());
    } else {
        // PutBack tests the failures before this one, and TellOfFailure counts this one too, so
        // the increment stands between them.
        PutBack(std::move(latest));
        ++failedCount;
        TellOfFailure(answer);
        CGameUtils::Debug_Log("에러가 발생하였습니다. 다시 시도해주세요!" + answer.Text());
    }
    Tell(number, answer.success);
}

void SaveQueue::PutBack(Updates updates) {
    for (CUserSaveData& row : updates) {
        row.saveDataType = SaveDataType::Immediately;
        // Latest has already left out what changed since sending, so an old value cannot replace a
        // newer one that is queued.
        Merge(UserSaveDataList, row);
    }
    // A backend that keeps refusing is not asked in every frame.
    isSaveDue |= UserSaveDataList.size() >= maxRows && failedCount < maxFailedCount;
}

// What the player can mend is said at once; a connection may come back by itself.
void SaveQueue::TellOfFailure(const BackendAnswer& answer) const {
    // File faults are told at every failure; others only once maxFailedCount failures have come
    // without a success between them.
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
    // Finished waits leave the list before their callbacks run, because a callback that saves adds
    // to it. If 5 fails in a wait for 4 to 7, the callback comes at 7 with false.
    std::erase_if(waiting, [&](const Waiting& each) { return each.last == number; });
    for (const Waiting& each : told) each.done(each.isGood);  // may save again
}

// The waiting callbacks stay, and later answers still reach them. The transaction number is not
// reset either, so an old answer cannot match a new transaction.
void SaveQueue::Clear() {
    UserSaveDataList.clear();
    unanswered.clear();
    changedAt.clear();
    isSaveDue = false;
}

}  // namespace lamp
