/*
 * Shows the golden hours of weekdays and weekends, and a countdown to their next beginning or end.
 * Setup writes the two fixed rows, then ShowTime fills in what moves; LateFrame repeats ShowTime
 * on every tenth frame.
 */
#include "lampwright/ui/events/CUIInGameHotTimePopup.h"

#include "engine/base/Clock.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/features/events/HotTime.h"

namespace lamp {

DESCRIBE(CUIInGameHotTimePopup, CBasicPopup, SG, timeText, weekdayRow, weekendRow)

// By the player's own clock.
static std::string HoursOf(const DateTime& day) {
    const HotTime hours = HotTime::OfDay(day);
    const auto text = [](int64_t time) {
        return DateText(DateTime::FromUnixSeconds(time).ToLocal(), "HH:mm");
    };
    return text(hours.startTimestamp) + " ~ " + text(hours.endTimestamp);
}

void CUIInGameHotTimePopup::Setup() {
    const DateTime today = ServerClock().GetCurrentDateTime().ToUtc();
    // Steps back to Sunday, day 0: on a Wednesday, day 3, that is 259200 seconds. Monday, one day
    // on, stands for the weekdays.
    const DateTime sunday = today.Plus(-today.DayOfWeek() * 24 * 3600.0);
    weekdayRow->Setup(Localized("Name_HotTimeWeekday"), HoursOf(sunday.Plus(24 * 3600)));
    weekendRow->Setup(Localized("Name_HotTimeWeekend"), HoursOf(sunday));
    ShowTime();
}

void CUIInGameHotTimePopup::LateFrame() {
    if (clock.FrameCount() % 10 == 0) ShowTime();
}

void CUIInGameHotTimePopup::ShowTime() {
    const HotTime hours = HotTime::Next();
    const char* clip = hours.IsOn() ? "animation" : "animation_off";
    // Playing the clip anew on each call would throw it back to its start, so it changes only with
    // the state.
    if (!SG->Current() || SG->Current()->name != clip) SG->Play(clip, true);
    timeText->text = hours.isHotTimeBuffInfinite
                         ? "~Lv.3000"
                         : Localized(hours.IsOn() ? "Name_HotTimeEnds" : "Name_HotTimeBegins",
                                     {CGameUtils::ToClock(double(hours.SecondsLeft()))});
}

}  // namespace lamp
