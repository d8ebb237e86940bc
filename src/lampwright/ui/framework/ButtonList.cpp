/*
 * Passes each click of a button on to one stored action, together with the button's number.
 */
#include "lampwright/ui/framework/ButtonList.h"

namespace lamp {

DESCRIBE(NumberedButton, Component)

void NumberedButton::Listen(int to, Action<int> action) {
    number = to;
    onClick = std::move(action);
    Get<Button>()->onClick.Add(this, &NumberedButton::Tell);
}

}  // namespace lamp
