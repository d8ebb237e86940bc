#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "services/BackendClient.h"

namespace lamp {

class CUserDataBase;

// How a queued column is written, and what a save takes.
enum class SaveDataType {
    Auto = 0,         // housekeeping: only a save of All takes it
    Immediately = 1,  // an action of the player's
    All = 2           // a save that takes everything
};

struct CUserSaveData {
    std::string tableName, inDate;
    SaveDataType saveDataType = SaveDataType::All;
    ColumnBag Param;
};

// The queue of changed record columns. Changes to one row merge until they are sent, in whole transactions; a
// failed one puts back only what has not changed since. Until a transaction is answered, the next ones hold
// its columns too: had it been refused when the process ends, newer goods would stand there without their
// price.
class SaveQueue {
 public:
    using Done = std::function<void(bool success)>;
    static constexpr int maxRows = 10, maxColumns = 200;  // of a transaction
    static constexpr int maxFailedCount = 3;              // in a row, until the player is told

    explicit SaveQueue(Component& owner) : owner(owner) {}

    std::vector<CUserSaveData> UserSaveDataList;  // in the order in which the rows were first queued
    int failedCount = 0;

    // A record without a row of its own is not saved. The tenth row makes a save due, which waits for the end
    // of the frame: an action that has paid may not have got its goods yet.
    void Add(const CUserDataBase& record, const ColumnBag& bag, SaveDataType type);

    // Sends everything of that type. `done` hears how the first transaction went, or for All whether nothing
    // is left unsaved. False when there is nothing to hear of: all was saved before.
    bool Save(SaveDataType type, Done done);

    void SaveWhenDue();

    // Forgets what is queued, and lets nothing come back that is on its way.
    void Clear();

 private:
    using Updates = std::vector<CUserSaveData>;
    struct Sent {
        int number;
        int64_t at;  // how many changes there had been
        bool holdsEarlier;
        Updates own, rows;  // what was new in it, and all that it holds
    };
    struct Waiting {
        int first, last;  // the transactions that it waits for
        Done done;
        bool isGood = true;
    };

    Updates Take(SaveDataType type);
    bool Send(SaveDataType type);
    bool AddUnanswered(Updates& updates) const;
    Updates Latest(Updates sentRows, int64_t at) const;
    void HandleReply(int number, const BackendAnswer& answer);
    void PutBack(Updates updates);
    void TellOfFailure(const BackendAnswer& answer) const;
    void Tell(int number, bool success);

    Component& owner;
    bool isSaveDue = false;
    int sent = 0;  // transactions
    std::deque<Sent> unanswered;
    int64_t changes = 0;
    std::unordered_map<std::string, int64_t> changedAt;  // of the columns that no answer has confirmed
    std::vector<Waiting> waiting;
};

}  // namespace lamp
