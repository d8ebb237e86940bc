#pragma once
#include "lampwright/core/Singleton.h"

namespace lamp {

struct CItemDataBase;

// The server log: what was done with goods, before and after.
class CBackendLogManager : public Singleton<CBackendLogManager> {
 public:
    void CreateAndReset_DailyResetLog() {}
    void AddLog_DailyReset_BeforeGoods() {}
    void AddLog_DailyReset_AfterGoods() {}
    void InsertLog_DailyReset() {}
    void AddLog_User_Lv(int) {}
    void AddLog_Excavation_BeforeGoods(const CItemDataBase*) {}
    void AddLog_User_Stage(int) {}
    double summonUsingJewel = 0;  // spent on summons whose log is not sent yet
};

}  // namespace lamp
