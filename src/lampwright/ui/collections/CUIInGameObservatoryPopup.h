#pragma once
#include <vector>

#include "lampwright/types/SkillTypes.h"
#include "lampwright/ui/collections/ConstellationPanel.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

class UIInGameObservaryCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> iconImage;
    Ref<Text> nameText, percentText;
    Ref<Rect> lockPanel;
    StarType starType = StarType::Fire_1;

    const Ref<lamp::Button>& Button() const { return button; }
    bool Setup(StarType constellation);  // whether a star of it shines
};

// The four constellations of an element, joined by a line as far as they have been reached.
class UIInGameObservaryListCard : public Component {
 public:
    Ref<Image> lineImage;
    std::vector<Ref<UIInGameObservaryCard>> inGameObservaryCards;

    void Setup(SkillLabType element);
};

class CUIInGameObservatoryPopup_ObservatoryPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameObservaryListCard>> inGameObservaryListCards;
    Ref<Button> resetButton;

    void Created() override;
    void Setup() override;
    void OnClickInGameObservaryCard(int card);
    void OnClickResetButton();

 private:
    void HandleReset();
};

// All constellations; and, behind each, its board.
class CUIInGameObservatoryPopup : public CBasicPopup {
 public:
    Ref<CUIInGameObservatoryPopup_ObservatoryPanel> observatoryPanel;
    Ref<CUIInGameObservatoryPopup_ConstellationPanel> constellationPanel;

    void Created() override;
    void Setup() override;
    void ClosePopup() override;
    void OnClickCloseButton() override;  // from the board back to the list
    void ShowConstellation(StarType constellation);
};

}  // namespace lamp
