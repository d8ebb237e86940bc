/*
 * Declares two samples that set up a nickname popup and a server button with fixed arguments, the
 * button for GLOBAL.
 */
#include "lampwright/backend/CUINicknamePopup.h"
#include "lampwright/backend/UITitleServerPanel.h"
#include "lampwright/program/Samples.h"

namespace lamp {

SAMPLE(UINicknamePopup, [](Ref<CUINicknamePopup> popup) { popup->Setup(true, {}); })

SAMPLE(UITitleServerButton, [](Ref<UITitleServerButton> button) { button->Setup(ServerType::GLOBAL, true); })

}  // namespace lamp
