/*
 * The reason from WhyClosed becomes the text, and an empty reason hides the lock.
 */
#include "lampwright/ui/events/UIEventLock.h"

#include "lampwright/features/events/EventCalendar.h"

namespace lamp {

DESCRIBE(UIEventLock, Component, lockText)

void UIEventLock::Show(const CEventData& event) {
    lockText->text = WhyClosed(event);
    Object().SetActive(!lockText->text.empty());
}

}  // namespace lamp
