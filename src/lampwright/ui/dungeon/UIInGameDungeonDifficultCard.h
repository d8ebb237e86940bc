#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

struct CDungeonDataBase;

// A step in a list of steps: whether it can be reached, and whether it is the chosen one, which the list
// says.
class UIInGameDungeonDifficultCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Text> difficultText;
    Ref<Image> onImage, selectedImage;

    const Ref<lamp::Button>& Button() const { return button; }
    const CDungeonDataBase* DungeonDataBase() const { return dungeonDataBase; }
    virtual void Setup(const CDungeonDataBase* row);  // of the guild's raid, too
    void SetActiveOnImage(bool bActive) { onImage->Object().SetActive(bActive); }
    virtual void SetActiveSelectImage(bool bActive) { selectedImage->Object().SetActive(bActive); }

 private:
    const CDungeonDataBase* dungeonDataBase = nullptr;
};

}  // namespace lamp
