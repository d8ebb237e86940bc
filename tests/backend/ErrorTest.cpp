/*
 * Checks how the game meets errors and pushes that the backend's faults raise: errors that concern
 * the whole game must show their message and end it, while pushes with unknown numbers must pass
 * without harm.
 */
#include "engine/Input.h"
#include "lampwright/backend/CBackendErrorManager.h"
#include "lampwright/backend/CBackendNotificationManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "support/GameTest.h"

namespace lamp {

struct ErrorTest : GameTest {
    // What is read, after which the only button ends the game.
    static std::string LastMessage() {
        Pass(0.2);
        const auto popup = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
        if (!popup) return "";
        // Copied before the tap, which may close the popup.
        const std::string message = popup->contextText->text;
        input.Tap(Ref<SceneObject>(&popup->confirmButton->Object()));
        Pass(0.2);
        // Reopen lets the test go on with the next error after the game has asked to quit.
        EXPECT_TRUE(application.HasToQuit()) << message;
        application.Reopen();
        return message;
    }
};

TEST_F(ErrorTest, WhatConcernsTheWholeGameIsReadAndEndsIt) {
    Pass(1.2);
    for (const auto& [error, text] :
         std::map<std::string, std::string>{{"Maintenance", "Msg_Maintenance"},
                                            {"TooManyRequests", "Msg_TooMuch"},
                                            {"TooManyRequestsHere", "Msg_TooMuch2"}}) {
        backend.Faults().Raise({{"error", error}});
        EXPECT_EQ(LastMessage(), Localized(text)) << error;
    }
    // Refused gets only a status and a message here, so the line for the error code stays empty.
    CBackendErrorManager::Instance()->ShowErrPopup(BackendAnswer::Refused("412", "not now"));
    EXPECT_EQ(LastMessage(), "ErrCode : \nStatusCode : 412\nMsg : not now");
}

TEST_F(ErrorTest, APushWithAnUnknownNumberIsHarmless) {
    Pass(1.2);
    backend.Wait(SignUp("somebody", "secret"));
    backend.Wait(LogIn("somebody", "secret"));
    CBackendNotificationManager::Instance()->Connect();
    Pass(0.2);
    backend.Faults().Raise({{"push", "ServerStatus"}, {"status", 77777}});
    backend.Faults().Raise({{"push", "NewPost"}, {"repeat", 77777}});
    Pass(0.2);
    // Empty means that no push is left waiting, not even one whose number is unknown.
    EXPECT_TRUE(backend.TakeEvents("push").empty());
}

}  // namespace lamp
