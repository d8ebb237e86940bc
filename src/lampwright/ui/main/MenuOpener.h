#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "lampwright/types/MenuId.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

struct CGuideQuestData;

// None: the menu is open from the beginning.
const CGuideQuestData* QuestThatOpens(MenuId menu);

// What all buttons of the main screen that stand for a menu have in common: a picture and a name, a lock
// until the guide quest that opens the menu, and a red dot. What a tap does is up to whoever holds the
// button.
class MenuOpener : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> nameText;
    Ref<UIRedDot> redDot;
    Ref<lamp::UIInGameContentsLockPanel> inGameContentsLockPanel;
    MenuId menuId = MenuId::Character;
    std::string look;  // its picture and its label go by this name

    const Ref<lamp::UIInGameContentsLockPanel>& UIInGameContentsLockPanel() const {
        return inGameContentsLockPanel;
    }
    virtual void Setup(MenuId menu);
    virtual void SetActiveRedDot(bool isActive);

    void Created() override;
};

}  // namespace lamp
