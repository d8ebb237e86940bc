#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

static void ComeBackOften() {
    CUserAttendanceData& record = *Records().UserAttendanceData;
    record.DailyIdx = 12;
    record.ReceivedDailyIdx = 9;
    record.NewbieIdx = 3;
    InGameAttendanceManager::Instance()->Setup();
}

SAMPLE(UIInGameAttendancePopup, [](Ref<CUIInGameAttendancePopup> popup) {
    ComeBackOften();
    popup->Setup();
})

SAMPLE(UIInGameAttendancePopup.Newcomer, [](Ref<CUIInGameAttendancePopup> popup) {
    ComeBackOften();
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

}  // namespace lamp
