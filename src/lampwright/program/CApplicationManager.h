#pragma once
#include "engine/Component.h"

namespace lamp {

class Text;

// Shows a banner once the connection is lost, and stamps the moment at which the process is paused.
class CApplicationManager : public Component {
 public:
    Ref<SceneObject> wifiObj;
    Ref<Text> wifiText;
    bool isPaused = false;

    void onPushInit() {}

    void Created() override;
    void Frame() override;
    void Paused(bool on) override;
};

}  // namespace lamp
