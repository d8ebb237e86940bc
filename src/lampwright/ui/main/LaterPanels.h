#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"

namespace lamp {

// What the main screen asks of features that are still to come: each panel holds its place and does the
// least. A feature that arrives brings a class of its own under the same name and takes this one away; when
// the last one has, this file goes.

// Opens a popup and sets it up. Where there is none of that name yet, the player is told so.
Ref<CBasicPopup> OpenScreen(const Ref<SceneObject>& layer, const std::string& popupName);

class UIInGameAdBuffPanel : public Component {
 public:
    void Setup() {}
};

class UIInGameChatPanel : public Component {
 public:
    void Setup() {}
};

// Of its entries those for saving, the settings and crafting work already.
class UIInGameExpandMenuPanel : public Component {
 public:
    Ref<Button> saveButton, settingButton, craftButton;
    Ref<UIInGameContentsLockPanel> craftLockPanel;

    void Init();
    void Setup();
    void SetExpandPanelPosition() {}

 private:
    void OnClickSave();
    void OnClickSettings();
    void OnClickCraft();
};

class UIGuideQuestPanel : public Component {
 public:
    Ref<lamp::Button> button;
    InGameQuestDataPtr inGameGuideQuestData;
    bool bIsCleared = false;
    Event<> OnChangeContent;

    const Ref<lamp::Button>& Button() const { return button; }
    const InGameQuestDataPtr& InGameGuideQuestData() const { return inGameGuideQuestData; }
    bool IsClearGuideQuest() const { return bIsCleared; }
    void Init() { Object().SetActive(false); }
    void Setup() {}
};

class UIInGameEventPanel : public Component {
 public:
    Event<> OnChangeContent;

    void Init() {}
    void Setup() {}
    bool IsActiveContent() const { return false; }
};

}  // namespace lamp
