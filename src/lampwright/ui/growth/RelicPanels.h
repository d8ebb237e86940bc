#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIEffectFigure.h"

namespace lamp {

struct CAtlasStatData;
struct CComputerData;

class UIInGameRelicCard : public Component {
 public:
    Ref<Image> iconImage, onImage;
    Ref<Text> levelText;
    Ref<UIEffectFigure> SG;

    void Setup(const CComputerData& relic);
    void SetActiveOnImage(bool isActive) { onImage->Object().SetActive(isActive); }
    void ShowResultEffect(bool isSuccess) { SG->Play(isSuccess ? "success" : "fail"); }
};

// The relics stand in a line and rise in turn: a roll wakes the next one, and with luck some after it.
class CUIInGameCharacterPopup_RelicPanel : public SavingPanel {
 public:
    Ref<Image> lineGroundImage;
    std::vector<Ref<UIInGameRelicCard>> arrUIInGameRelicCards;
    std::vector<Ref<Image>> arrActiveLineImages;
    std::vector<Ref<UIInGameStatCard>> arrUIInGameStatCards;
    std::vector<Ref<Text>> arrProbabiltyTexts;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    const CComputerData* curComputerData = nullptr;  // whose turn it is; none when all are at the top

    CUIInGameCharacterPopup_RelicPanel() : SavingPanel("SaveInGameData_Computer") {}
    void Created() override;
    void Setup() override;
    void HandlePointerDownEnhanceButton();

 private:
    void ShowLine();
    float Price() const;
    void Raise(int count);
    void HandlePointerUpCallback();
};

// One level for all that the giant's strength gives.
class CUIInGameCharacterPopup_AtlasPanel : public SavingPanel {
 public:
    Ref<UIEffectFigure> effectFigure;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    std::vector<Ref<UIInGameStatCard>> arrUIInGameStatCards;
    Ref<Text> levelText;

    CUIInGameCharacterPopup_AtlasPanel() : SavingPanel("SaveInGameData_Atlas") {}
    void Created() override;
    void Setup() override;
    void HandlePointerDownEnhanceButton();
    static double Price(const CAtlasStatData& first, int level);

 private:
    void HandlePointerUpCallback();
};

}  // namespace lamp
