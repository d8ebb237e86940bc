#pragma once
#include <string>

#include "lampwright/data/records/RecordColumns.h"

namespace lamp {

class CDataManager;

// One kind of things that the player owns or has reached, kept in a table of its own. A record describes its
// columns once; reading a row, the whole row and partial bags all follow from that. Nothing here writes to
// the backend: changed columns go to the save queue.
class CUserDataBase {
 public:
    std::string tableName;     // the class's name without its leading C
    std::string inDate;        // the id of the current row; empty until it is read or inserted
    std::string owner_inDate;  // only in copies of another player's record, which are never saved

    virtual ~CUserDataBase() = default;

    virtual void Init() = 0;  // as a new player has it
    // False when its chart is at fault, which is logged; a column at fault counts as empty.
    virtual bool SetData(const Json& row);
    RecordColumns::Faults faults;  // of the columns of the row that was read
    virtual ColumnBag GetParam();
    // Whether a column that GetParam leaves out goes on into the next day's row.
    virtual bool KeepsUnknown(const std::string&) const { return true; }

 protected:
    virtual void Describe(RecordColumns& columns) = 0;
    ColumnBag GetParam(RecordColumns::Names names);  // see RecordColumns
    void Queue(const ColumnBag& bag) const;          // to be saved as an action of the player
};

// What a record derives from, with what it has in common with others in between. A new player's record is the
// class as it is constructed.
template <class Record, class Base = CUserDataBase>
class UserRecord : public Base {
 public:
    using Base::Base;

    void Init() override {
        static_cast<Record&>(*this) = Record();
        this->tableName = PlainClassName(typeid(Record).name());
        if (this->tableName.starts_with('C')) this->tableName.erase(0, 1);
    }
};

}  // namespace lamp
