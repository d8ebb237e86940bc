/*
 * Compares the server's weekday number with the element's enum value; days outside 1 to 4 match
 * every element.
 */
#include "lampwright/items/ElementDays.h"

#include "lampwright/core/CTimeManager.h"

namespace lamp {

bool IsDayOf(SkillDungeonStageType element) {
    const int day = ServerClock().GetCurrentDateTime().DayOfWeek();
    const bool belongsToOne = day >= 1 && day <= 4;
    return !belongsToOne || day == static_cast<int>(element);
}

}  // namespace lamp
