#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/title/CUINicknamePopup.h"
#include "lampwright/ui/title/CUIPrivacyServicePopup.h"
#include "lampwright/ui/title/UITitleServerPanel.h"

namespace lamp {

SAMPLE(UINicknamePopup, [](Ref<CUINicknamePopup> popup) { popup->Setup(true, {}); })

SAMPLE(UIPrivacyServicePopup, [](Ref<CUIPrivacyServicePopup> popup) { popup->Setup(); })

SAMPLE(UITitleServerButton, [](Ref<UITitleServerButton> button) { button->Setup(ServerType::GLOBAL, true); })

}  // namespace lamp
