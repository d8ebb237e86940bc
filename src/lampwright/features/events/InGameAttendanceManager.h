#pragma once
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/types/EventTypes.h"

namespace lamp {

struct CAttendanceData;

// The two boards of gifts for coming back, in the battle scene: one begins anew, the newcomer's runs once.
// Days that were reached and not taken wait, and are taken together. The caller grants what it gets.
class InGameAttendanceManager : public Component {
 public:
    static Ref<InGameAttendanceManager> Instance() { return instance; }

    bool canReceiveDailyReward = false, canReceiveNewbieReward = false;
    bool isInitialized = false;
    Event<> OnChangeAttendance;
    Event<> OnInitialized;  // once

    bool CanReceiveReward() const { return canReceiveDailyReward || canReceiveNewbieReward; }
    void Init();
    void Setup();
    bool RefreshAttendanceIdx();  // with each new day; true: a board has moved
    void CheckCanReceiveReward(AttendanceType board);
    bool ReceiveAttendanceReward(AttendanceType board, Rewards& rewards);  // false: nothing is due

    static std::vector<const CAttendanceData*> DaysOf(AttendanceType board);
    static bool IsDue(const CAttendanceData& day);

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameAttendanceManager> instance;
};

}  // namespace lamp
