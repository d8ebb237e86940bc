#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/social/CChatItem.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// The last thing said in the world, on the main screen. A tap opens the talk.
class UIInGameChatPanel : public FollowingScreen<Component> {
 public:
    Ref<lamp::Button> button;
    Ref<Text> chatText;
    Ref<Image> newbieImage;
    Ref<SceneObject> lineFade;  // where the line is longer than its card

    void Setup();
    void HandleChat(const CChatItem& item);
    void OnClickButton();
    void Created() override;

 private:
    void Show(const std::string& text, bool isNewbie = false);
};

}  // namespace lamp
