/*
 * Registers samples for three popups during static initialisation; their localized texts are
 * looked up only when a sample's function runs, not when it is registered.
 */
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIConfirmPopup, [](Ref<CUIConfirmPopup> popup) {
    popup->Setup("", Localized("Msg_GameOff"));
    popup->SetConfirm("", {});
    popup->SetClose("", {});
})

SAMPLE(ToastPopup, [](Ref<CToastPopup> popup) { popup->setMessage(Localized("Msg_NetworkDisconnect"), {}); })

SAMPLE(UIInfoPopup, [](Ref<CUIInfoPopup> popup) { popup->Setup("", Localized("Msg_Maintenance")); })

}  // namespace lamp
