#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/figures/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class CUserProfileData;

// Goes to black, does what nobody should see, and clears again.
class UIInGameFadeInOutPanel : public Component {
 public:
    Ref<Image> FadeInOutImage;
    Sequence sequence;

    void FadeInOut(Action<> fadeOutAction, Action<> fadeInAction);
};

// Names the world and the step when a content begins.
class InGameEnterWorldInfoPanel : public Component {
 public:
    Ref<Image> EnterWorldInfoPanel;
    Ref<Text> WorldNameText, WorldInfoText;
    Colour nameColor{1, 150 / 255.f, 2 / 255.f, 1}, infoColor{1, 1, 1, 1};
    Sequence sequence;

    void ShowEnterWorldInfoPanel(const std::string& worldName, const std::string& worldInfo,
                                 Action<> onComplete);
};

// The fanfares of a boss, each tenth level and the fever.
class UIInGameEffectPanel : public Component {
 public:
    Ref<UiFigure> bossAppearEffectSG, levelUpEffectSG, transformEffectSG;
    Ref<Rect> canvasRect;
    std::shared_ptr<CUserProfileData> userProfileData;
    std::vector<Action<>> OnBossAppearEffectComplete;

    void ShowBossAppearEffect(Action<> onComplete);
    void ShowLevelUpEffectPanel();
    void ShowTransformEffectPanel();
    void CloseTransformEffectPanel();
    void HandleAddLevel(int gained);

    void Started() override;
    void LateFrame() override;

 private:
    void HandleBossAppearEnd();
    void HandleLevelUpEnd();
    void HandleTransformEnd(const FigureEntry& entry);
};

// Shown while the backend is asked for something.
class UIInGameLoadingPanel : public Component {
 public:
    Ref<SceneObject> loadingImage;

    void ShowPanel() { Object().SetActive(true); }
    void ClosePanel() { Object().SetActive(false); }
    void LateFrame() override;
};

}  // namespace lamp
