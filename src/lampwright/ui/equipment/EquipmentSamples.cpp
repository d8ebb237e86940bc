#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameEquipmentPopup, [](Ref<CUIInGameEquipmentPopup> popup) { popup->Setup(); })

}  // namespace lamp
