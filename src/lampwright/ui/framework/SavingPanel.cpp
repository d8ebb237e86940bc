#include "lampwright/ui/framework/SavingPanel.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

void SavingPanel::SaveInGameData(float fDelayTime) {
    if (fDelayTime <= 0) return;
    ServerClock().addTimeEventListener(TIMEER_TYPE::REMOVE, fDelayTime, {}, timer,
                                       [self = Ref<SavingPanel>(this)] {
                                           if (self && self->bChangedData) self->Save();
                                       });
}

void SavingPanel::Save() {
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void SavingPanel::ClosePanel() {
    if (bChangedData) {
        ServerClock().onStopTimeEventListener(timer);
        Save();
    }
    CUIPanelBase::ClosePanel();
}

}  // namespace lamp
