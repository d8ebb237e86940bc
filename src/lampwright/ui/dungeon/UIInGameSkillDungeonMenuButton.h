#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

// One of the four hearths, and whether today is its day.
class UIInGameSkillDungeonMenuButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> onImage, bonusImage, selectImage;
    Ref<Text> text;

    const Ref<lamp::Button>& Button() const { return button; }
    void SetActiveOnImage(bool active) { Show(onImage, active); }
    void SetActiveBonusImage(bool active) { Show(bonusImage, active); }
    void SetActiveSelectImage(bool active) { Show(selectImage, active); }

 private:
    static void Show(const Ref<Image>& image, bool active) {
        if (image) image->Object().SetActive(active);
    }
};

}  // namespace lamp
