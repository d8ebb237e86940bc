/*
 * Drives pop-ups by taps, the back key and calls to the manager, then lets some time pass and
 * looks at what is open. The tests share the state behind Popups(): a pop-up stands in
 * OpenedPopupList until it is closed and in ClosedPopupList while its closing animation runs. One
 * object serves again and again, so much of what is checked is that an earlier showing leaves
 * nothing behind in the next. The last tests turn to the object pool and its idle objects.
 */
#include "engine/Input.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/ui/framework/CPopupAnimator.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "support/GameTest.h"

namespace lamp {

struct PopupTest : GameTest {
    Ref<CUIConfirmPopup> Ask(const std::string& message, std::function<void()> onConfirm = {}) {
        const auto popup = CUIConfirmPopup::Ask(message);
        popup->SetConfirm("OK", {popup, std::move(onConfirm)});
        return popup;
    }
    void Tap(const Ref<Button>& button) {
        input.Tap(Ref<SceneObject>(&button->Object()));
        Pass(0.05);
    }
    // Opens and closes with an animation.
    Ref<CToastPopup> Toast() { return Popups()->ShowPopup<CToastPopup>(SystemCanvas()); }
};

TEST_F(PopupTest, EveryTemplateLoadsWithAllItsFields) {
    for (const std::string& path : assets.TemplatePaths()) {
        // A template can load and still log errors, so the count is compared around each one,
        // which also puts the blame on the right path.
        const int before = log.Errors();
        EXPECT_TRUE(assets.Template(path)) << path;
        EXPECT_EQ(log.Errors(), before) << path;
    }
}

TEST_F(PopupTest, TheFirstQuestionHasItsWords) {
    // With nothing open the back key asks a question of its own, so the words seen here come from
    // the game and not from a test.
    input.Back();
    Pass(0.05);
    const auto asked = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
    ASSERT_TRUE(asked);
    for (const auto& text : {asked->titleText, asked->contextText, asked->confirmText, asked->cancelText})
        EXPECT_NE(text->text, "");
}

TEST_F(PopupTest, AQuestionIsAnsweredOnceAndMayAskTheNext) {
    int confirmed = 0, answered = 0;
    const auto popup = Ask("first?", [&] {
        ++confirmed;
        // Asked from within the answer to the first question, while that one is still being dealt
        // with.
        Ask("second?", [&] { ++answered; });
    });
    // Both questions are shown by the same object, so this one button answers them in turn.
    const Ref<Button> confirm = popup->confirmButton;
    Tap(confirm);
    // Closing after the first answer must not hide the question which that answer has just asked.
    EXPECT_TRUE(popup->isOpened());
    EXPECT_EQ(popup->contextText->text, "second?");
    Tap(confirm);
    // A second tap that still ran the first action would make this 2 and ask once more.
    EXPECT_EQ(confirmed, 1);
    EXPECT_EQ(answered, 1);
    EXPECT_FALSE(Popups()->IsOpenPopup());
    EXPECT_FALSE(popup->Object().IsActive());
}

TEST_F(PopupTest, OnlyAQuestionWithACancelButtonListensToTheBackKeyAndTheBackground) {
    const auto popup = Ask("quit");
    input.Back();
    // A spot near the corner, meant to meet the background and not the window.
    input.Tap(Vector2{20, 20});
    Pass(0.1);
    EXPECT_TRUE(popup->isOpened());
    int cancelled = 0;
    // From here on a tap on the same spot counts as a refusal: it closes the question and runs
    // this action once.
    popup->SetClose("", {popup, [&] { ++cancelled; }});
    input.Tap(Vector2{20, 20});
    Pass(0.1);
    EXPECT_FALSE(popup->isOpened());
    EXPECT_EQ(cancelled, 1);
}

TEST_F(PopupTest, ALongMessageScrollsAndAShortOneFillsItsArea) {
    const auto popup = Ask("short");
    EXPECT_FALSE(popup->TextPanelScrollRect->vertical);
    // A short text is stretched to the height of its panel, so the two are equal and there is
    // nothing to scroll.
    EXPECT_FLOAT_EQ(popup->contextText->GetRect()->Height(), popup->TextPanel->Height());
    std::string lines;
    for (int i = 0; i < 40; ++i) lines += "a long line\n";
    // Set on the pop-up that is already open, so the height and the scrolling have to be worked
    // out again.
    popup->Setup("", lines);
    EXPECT_TRUE(popup->TextPanelScrollRect->vertical);
    EXPECT_GT(popup->contextText->GetRect()->Height(), popup->TextPanel->Height());
}

TEST_F(PopupTest, AnAnimatedPopupOpensAndClosesInRealTimeAndIsUsedAgain) {
    // Game time stands still from here on; an animation that counted in it would stay at its first
    // step.
    clock.SetTimeScale(0);
    const auto toast = Toast();
    EXPECT_EQ(toast->animator->popupState, PopupState::Opening);
    // Asked for while it opens, the toast is handed out again and not entered in the list a second
    // time.
    EXPECT_EQ(Toast(), toast);
    EXPECT_EQ(Popups()->OpenedPopupList.size(), 1u);
    Pass(0.3);
    EXPECT_EQ(toast->animator->popupState, PopupState::Open);
    int closed = 0;
    toast->OnClosePopup = {toast, [&] { ++closed; }};
    Popups()->ClosePopup(toast);
    // The second call comes while the toast is closing. It must add no entry to ClosedPopupList
    // and must not lead to a second run of the action.
    Popups()->ClosePopup(toast);
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(Popups()->ClosedPopupList.size(), 1u);
    // The action runs once the animation has ended, not when the closing is asked for.
    Pass(0.2);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(toast->Object().IsActive());
    EXPECT_EQ(Toast(), toast);
    Popups()->ReleaseAllPopup();
    EXPECT_TRUE(toast.IsDestroyed());
}

TEST_F(PopupTest, OneAskedForWhileItClosesOpensAgain) {
    const auto toast = Toast();
    Pass(0.3);
    Popups()->ClosePopup(toast);
    // Long enough for the closing to begin and too short for it to end.
    Pass(0.05);
    EXPECT_EQ(Toast(), toast);
    // Longer than the closing would have taken, so one that had not been called off would have
    // hidden the toast by now.
    Pass(0.5);
    EXPECT_TRUE(toast->isOpened());
    EXPECT_EQ(Popups()->OpenedPopupList.size(), 1u);
    EXPECT_TRUE(Popups()->ClosedPopupList.empty());
    // Asked for again by what runs when it is hidden.
    toast->OnClosePopup = {toast, [&] { Toast()->OnClosePopup = {toast, [] {}}; }};
    // The action opens the toast again and puts an empty action in its own place, so the next
    // closing does not start another round.
    Popups()->ClosePopup(toast);
    Pass(0.5);
    EXPECT_TRUE(toast->isOpened());
    // Clearing the action after it has run would wipe out the one it has just set.
    EXPECT_TRUE(toast->OnClosePopup);
}

TEST_F(PopupTest, BattleSoundsAreSilentWhileAnyPopupIsOpen) {
    const auto& channels = CSoundManager::Instance()->isEffectVolumeActive;
    const auto question = Ask("?");
    const auto toast = Toast();
    // One of two pop-ups is gone, but the toast still keeps the sounds silent.
    Popups()->ClosePopup(question);
    EXPECT_FALSE(channels[0]);
    toast->setMessage("gone in two seconds", {});
    // Covers the two seconds of the message and the closing animation after them.
    Pass(2.5);
    EXPECT_TRUE(channels[0]);
    EXPECT_TRUE(channels[1]);
    EXPECT_FALSE(Popups()->IsOpenPopup());
}

TEST_F(PopupTest, TheBackKeyAsksWhetherToQuitAndALostConnectionLeavesNoOtherWay) {
    input.Back();
    Pass(0.1);
    const auto question = Popups()->GetOpenedPopupByName<CUIConfirmPopup>();
    ASSERT_TRUE(question);
    Tap(question->cancelButton);
    backend.Faults().isCut = true;
    Pass(0.1);
    ASSERT_TRUE(Popups()->IsOpenPopup());
    // The lost connection uses the object of the cancelled question again, now without its second
    // button.
    EXPECT_FALSE(question->cancelButton->Object().IsActive());
    EXPECT_FALSE(application.HasToQuit());
    Tap(question->confirmButton);
    EXPECT_TRUE(application.HasToQuit());
}

TEST_F(PopupTest, APooledObjectIsIdleOnce) {
    const Ref<CObjectPoolManager> pool = &ObjectPool();
    const Ref<SceneObject> object = pool->GetObject(ResourceType::Popup, "ToastPopup");
    ASSERT_TRUE(object);
    EXPECT_TRUE(object->IsActive());
    pool->ReturnObject("ToastPopup", object);
    // If the second return counted, the pool would hold the object twice and give it to two users
    // at once; the two different objects taken below rule that out.
    pool->ReturnObject("ToastPopup", object);
    EXPECT_FALSE(object->IsActive());
    EXPECT_EQ(pool->GetObject(ResourceType::Popup, "ToastPopup"), object);
    EXPECT_FALSE(object->IsBelow(mainLoop.SurvivingRoot())) << "taken again, it ends with its scene";
    EXPECT_NE(pool->GetObject(ResourceType::Popup, "ToastPopup"), object);
    EXPECT_FALSE(pool->GetObject(ResourceType::Popup, "Nothing"));
}

TEST_F(PopupTest, WhatAFightNeedsByTheDozenWaitsForIt) {
    // The stock is not complete at the start; these seconds give the pool time to fill it.
    Pass(5);
    for (const char* key : {"HitEffect", "AttackTrailEffect", "UIDamageText"})
        EXPECT_EQ(ObjectPool().DicPoolingObjectList[key].size(), 20u) << key;
}

}  // namespace lamp
