/*
 * Turns a stat kind into its enumerator's name.
 */
#include "lampwright/types/StatTypes.h"

#include "engine/base/Numbers.h"

namespace lamp {

std::string NameOf(StatusType kind) {
    switch (kind) {
        case StatusType::None:
            return "None";
        case StatusType::Max:
            return "Max";
// The list that also makes the enum writes one case per kind, so a new kind needs no line here.
#define KIND(name, number, field, Type) \
    case StatusType::name:              \
        return #name;
#include "lampwright/types/StatusKinds.inc"
#undef KIND
    }
    return ToText(static_cast<int>(kind));
}

}  // namespace lamp
