#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// The game's one dialog: a title, a message that scrolls when it is long, a confirm button, and a cancel
// button when there is a choice. Without the latter the back key and taps beside it do nothing.
//
//     if (auto popup = CUIConfirmPopup::Ask(Localized("Msg_GameOff")))
//         popup->SetConfirm("", {this, &CInputManager::QuitAtOnce})->SetClose("", {});
class CUIConfirmPopup : public CBasicPopup {
 public:
    Ref<Text> titleText;
    Ref<Rect> TextPanel;
    Ref<ScrollView> TextPanelScrollRect;
    Ref<Text> contextText;
    Ref<SizeFitter> contextTextCSF;
    Ref<Button> confirmButton;
    Ref<Text> confirmText;
    Ref<Button> cancelButton;
    Ref<Text> cancelText;
    Action<> OnConfirm, OnCancel;

    // Opens it above everything with the usual title; none when it cannot be opened.
    static Ref<CUIConfirmPopup> Ask(const std::string& message);
    // The connection has failed for good: all that is left is to start again. Asks once at a time.
    static void AskToReconnect();

    Ref<CUIConfirmPopup> Setup(const std::string& title, const std::string& context);
    Ref<CUIConfirmPopup> SetConfirm(const std::string& confirm, Action<> onConfirm);
    Ref<CUIConfirmPopup> SetClose(const std::string& cancel, Action<> onCancel);
    void OnClickConfirmButton() { Finish(OnConfirm); }
    void OnClickCloseButton() override { Finish(OnCancel); }
    void OnClickCancelButton() { Finish(OnCancel); }

    using CBasicPopup::Setup;
    void Created() override;
    void Release() override;
    void OnClickBackButton() override;

 private:
    void Finish(Action<>& action);
    void FitMessage();
    int timesSetUp = 0;
};

// A message that closes itself after two seconds.
class CToastPopup : public CBasicPopup {
 public:
    Ref<Text> contentText;
    Action<> callback;

    void setMessage(const std::string& message, Action<> callback);
    void onClosePopup();

 private:
    Routine CloseLater();
};

// A title and a text.
class CUIInfoPopup : public CBasicPopup {
 public:
    Ref<Text> titleText, contextText;

    void Setup(const std::string& title, const std::string& context);

    using CBasicPopup::Setup;
    void Created() override;
};

}  // namespace lamp
