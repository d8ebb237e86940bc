#pragma once
#include <array>
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/UIEffectFigure.h"
#include "lampwright/ui/main/JoystickController.h"
#include "lampwright/ui/main/UIGuideQuestPanel.h"
#include "lampwright/ui/main/UIInGameAdBuffPanel.h"
#include "lampwright/ui/main/UIInGameChatPanel.h"
#include "lampwright/ui/main/UIInGameDPSPanel.h"
#include "lampwright/ui/main/UIInGameEventPanel.h"
#include "lampwright/ui/main/UIInGameExpandMenuPanel.h"
#include "lampwright/ui/main/UIInGameFeverPanel.h"
#include "lampwright/ui/main/UIInGameGaugeBarPanel.h"
#include "lampwright/ui/main/UIInGameMainButton.h"
#include "lampwright/ui/main/UIInGameMinimapPanel.h"
#include "lampwright/ui/main/UIInGameProfilePanel.h"
#include "lampwright/ui/main/UIInGameSkillPanel.h"

namespace lamp {

class Canvas;

// The root of the battle's heads-up display: whoever needs one of its panels reaches it here. It opens the
// hero's screens, leads a guide quest to its place, and can clear the view.
class InGamePanel : public Component {
 public:
    static constexpr std::array menuIds{MenuId::Character, MenuId::Skill,   MenuId::Equipment,
                                        MenuId::Summon,    MenuId::Dungeon, MenuId::Partner};

    Ref<lamp::Canvas> Canvas;
    Ref<lamp::JoystickController> JoystickController;
    Ref<Rect> bottomLeftPanel, bottomRightPanel;
    std::vector<Ref<UIInGameMainButton>> ArrUIInGameMainButtons;
    Ref<lamp::UIInGameSkillPanel> UIInGameSkillPanel;
    Ref<UIInGameFeverPanel> uiInGameFeverPanel;
    Ref<Rect> leftTopPanel;
    Ref<UIInGameProfilePanel> inGameProfilePanel;
    Ref<UIInGameMinimapPanel> inGameMiniMapPanel;
    Ref<UIInGameAdBuffPanel> inGameAdBuffPanel;
    Ref<UIInGameDPSPanel> inGameDPSPanel;
    Ref<UIInGameChatPanel> inGameChatPanel;
    Ref<Rect> rightTopPanel;
    Ref<UIInGameExpandMenuPanel> inGameExpandMenuPanel;
    Ref<UIGuideQuestPanel> guideQuestPanel;
    Ref<UIInGameEventPanel> inGameEventPanel;
    Ref<Rect> centerPanel;
    Ref<Button> uiOnOffButton;
    Ref<Text> uiOnOffText;
    Ref<UIInGameGaugeBarPanel> InGameGaugeBarPanel;
    Ref<Button> cameraButton;
    Ref<Text> cameraIndexText;
    Ref<UIEffectFigure> glint;
    int cameraIdx = 1;
    bool isUIShown = true;
    Ref<CBasicPopup> CurOpenedPopup;

    void Created() override;
    void Setup();  // may run again whenever everything is to be drawn anew
    void SetupInGameMainButtons();
    void SetupChatPanel();
    void ShowInGameMainPopup(int idx);
    void CloseCurOpenedPopup();
    void OnClickUIOnOffButton();
    void OnClickCameraButton();
    void OnClickGuideQuestButton();
    void OnClickShortCutButton(const InGameQuestDataPtr& inGameQuestData);
    void SetActiveMinimapPanel(bool isActive);
    void SetActiveDPSPanel(bool isActive);
    void HandleChangeEventPanel();
    // What does the work of a guide quest on this very screen; none: the fight does it, or another screen.
    Ref<Component> ButtonFor(const CQuestBaseData& quest) const;
    void GlintOn(const Component& widget);  // draws the eye to it

 private:
    template <size_t idx>
    void ShowMainPopup() {
        ShowInGameMainPopup(idx);
    }
    template <size_t... idx>
    void ListenToMainButtons(std::index_sequence<idx...>) {
        (ArrUIInGameMainButtons.at(idx)->Button->onClick.Add(this, &InGamePanel::ShowMainPopup<idx>), ...);
    }
    void SlideCorners();
    void ClaimGuideQuest(const InGameQuestDataPtr& quest);
};

}  // namespace lamp
