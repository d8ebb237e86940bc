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
    void SetActiveOnImage(bool isActive) { onImage->Object().SetActive(isActive); }
    virtual void SetActiveSelectImage(bool isActive) { selectedImage->Object().SetActive(isActive); }

 private:
    const CDungeonDataBase* dungeonDataBase = nullptr;
};

}  // namespace lamp
