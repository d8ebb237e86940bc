#pragma once
#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

// A recipe to choose: its material with how much the player has, and a small picture of what it makes.
class UIInGameCraftMaterialCard : public Component {
 public:
    Ref<UIInGameIconCard> inGameIconCard;
    Ref<Image> resultImage;
    Ref<Text> countText;
    Ref<Rect> selectPanel;

    const Ref<lamp::Button>& Button() const { return inGameIconCard->Button(); }
    void Setup(const CCraftData& recipe);
    void SetActiveSelectPanel(bool isActive) { selectPanel->Object().SetActive(isActive); }
};

// What a recipe makes, for a list of results: how often it is made for so many, and how many each time gives.
class UIInGameCraftResultCard : public Component {
 public:
    Ref<UIInGameIconCard> iconCard;
    Ref<Text> nameText, countText;
    Ref<Rect> selectPanel;

    void Setup(const CCraftData& recipe, double count);
};

// The recipes of one kind, and the bench on which the chosen one is made as often as the material allows.
class CUIInGameCraftPopup_CraftPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameCraftMaterialCard>> materialCards;
    Ref<UIInGameIconCard> materialCard, resultCard;
    Ref<Text> materialText, materialCountText, nameText, descText, resultCountText;
    Ref<TextEntry> inputFiled;
    Ref<Text> inputFiledText;
    Ref<Button> minButton, maxButton, craftButton;
    Ref<UIButtonCtrl> minusButton, plusButton;
    std::vector<const CCraftData*> craftDatas;
    const CCraftData* craftData = nullptr;  // the chosen one
    int curCraftCount = 1, canCraftCount = 0;

    CUIInGameCraftPopup_CraftPanel() : SavingPanel("SaveInGameData_Craft") {}
    void ShowRecipes(CraftType kind);

    void OnClickMaterialCards(int card);
    void OnClickMinusButton() { ShowCount(curCraftCount - 1); }
    void OnClickPlusButton() { ShowCount(curCraftCount + 1.0); }
    void OnClickMinButton() { ShowCount(1); }
    void OnClickMaxButton() { ShowCount(canCraftCount); }
    void OnEndEdit(std::string text);
    void OnClickCraftButton();

    void Created() override;
    void Setup() override;

 protected:
    void Save() override;

 private:
    void ShowCount(double count);
};

class CUIInGameCraftPopup : public CTabbedPopup {
 public:
    Ref<CUIInGameCraftPopup_CraftPanel> craftPanel;

    void Setup() override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override { return craftPanel; }
    std::vector<int> GoodsOfTab() const override;  // what the chosen recipe makes
};

}  // namespace lamp
