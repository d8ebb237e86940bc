#include "lampwright/ui/framework/SavingPanel.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

void SavingPanel::SaveInGameData(float fDelayTime) {
    if (fDelayTime <= 0) {
        ServerClock().onStopTimeEventListener(timer);
        if (bChangedData) Save();
        return;
    }
    const auto save = [self = Ref<SavingPanel>(this)] {
        if (self && self->bChangedData) self->Save();
        // The screen has gone with its scene: what was paid and won there is still to be written.
        if (!self) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    };
    ServerClock().addTimeEventListener(TIMEER_TYPE::REMOVE, fDelayTime, {}, timer, save);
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
