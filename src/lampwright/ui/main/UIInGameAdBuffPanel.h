#pragma once
#include <string>
#include <vector>

#include "engine/ui/Controls.h"

namespace lamp {

struct CAdBuffData;

// How a blessing stands just now.
struct AdBuffState {
    bool isActive = false;
    std::string timeLeft;  // empty for one that does not run out by itself

    explicit AdBuffState(const CAdBuffData& blessing);
};

// A blessing on the main screen, with the time that it has left.
class UIInGameAdBuffButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> iconImage;
    Ref<Text> timeText;
    const CAdBuffData* adBuffData = nullptr;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(const CAdBuffData* buff);
    void LateFrame() override;
};

// The strip of them. Each leads to the screen where they are lit.
class UIInGameAdBuffPanel : public Component {
 public:
    std::vector<Ref<UIInGameAdBuffButton>> arrUIInGameBuffButtons;

    void Setup();
    void OnClickUIInGameBuffButton(int);
};

}  // namespace lamp
