#pragma once
#include <array>

#include "engine/figures/Figure.h"
#include "engine/ui/Controls.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// The opening story of a new player in four scenes, with a question at its end that can be refused twice.
class CUIProloguePopup : public CBasicPopup {
 public:
    static constexpr std::array<const char*, 4> animNames{"SCENE1", "SCENE2", "SCENE3", "SCENE4"};
    int prologueStepIdx = 0;
    Ref<UiFigure> SG;
    Ref<Text> lineText;
    Ref<Button> nextButton, skipButton, yesButton, noButton;
    Action<> OnYes, OnClose;

    void PlayPrologue(int step);
    void OnClickNextButton();
    void OnClickSkipButton();
    void OnClickYesButton();
    void OnClickNoButton();

    void Created() override;
    void Started() override;
    void ClosePopup() override;

 private:
    void ShowAnswers(bool on);
    void Play(const char* scene, bool loop);
    void HandleStart(const FigureEntry& entry);
    void HandleComplete(const FigureEntry& entry);
};

}  // namespace lamp
