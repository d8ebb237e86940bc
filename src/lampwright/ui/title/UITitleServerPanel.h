#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/types/Regions.h"
#include "lampwright/ui/framework/Foldable.h"

namespace lamp {

class UITitleServerButton : public Component {
 public:
    Ref<lamp::Button> Button;
    Ref<Image> iconImage;
    Ref<Text> nameText, changeText;
    Ref<SceneObject> noticePanel;
    lamp::ServerType ServerType = lamp::ServerType::KR;

    void Setup(lamp::ServerType serverType, bool isCurrentServer);
};

// A new player's choice of his server: the one suggested for his country, or another that is open. A touch
// beside the buttons confirms; the choice is made when the backend has it.
class UITitleServerPanel : public Component, public Foldable {
 public:
    Ref<lamp::Button> touchPanel;
    Ref<Text> touchText;
    Ref<lamp::Button> serverListPanel;
    std::vector<Ref<UITitleServerButton>> listServerButtons;
    Ref<UITitleServerButton> currentServerButton;
    int server = -1;
    bool isListPanelShown = false;
    ServerType curServerType = ServerType::KR;
    Action<> OnTouchCallback;
    Colour color;
    float curTime = 0, timeLength = 1;

    void Setup(int serverId, bool showsList);
    void OnClickTouchPanel();
    void OnClickServerListPanel();
    void OnClickCurrentServerButton() { OnClickServerListPanel(); }
    void OnClickListServerButtons(int idx);

    void Created() override;
    bool Fold() override;  // the list
    void LateFrame() override;

 private:
    template <int idx>
    void OnClickListServer() {
        OnClickListServerButtons(idx);
    }
    void ShowList();
};

}  // namespace lamp
