#include "lampwright/ui/framework/SavingPanel.h"

#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

void SavingPanel::SaveInGameData(float delayTime) {
    if (delayTime <= 0) {
        ServerClock().onStopTimeEventListener(timer);
        if (hasChangedData) Save();
        return;
    }
    const auto save = [self = Ref<SavingPanel>(this)] {
        if (self && self->hasChangedData) self->Save();
        // The screen has gone with its scene: what was paid and won there is still to be written.
        if (!self) Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    };
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, delayTime, {}, timer, save);
}

void SavingPanel::Save() {
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
}

void SavingPanel::ClosePanel() {
    if (hasChangedData) {
        ServerClock().onStopTimeEventListener(timer);
        Save();
    }
    CUIPanelBase::ClosePanel();
}

}  // namespace lamp
