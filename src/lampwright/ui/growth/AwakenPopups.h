#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

struct CSuperAwakenStatData;
struct CUserStatAwakenDetailData;

// A grade, and a stat, to choose from.
class UIInGameAwakenGradeSelectCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> gradeIconImage, gradeFrameImage;
    Ref<Rect> selectedPanel;
    int gradeType = 1;

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(int grade);
    void SetActiveSelectedPanel(bool isSelected) { selectedPanel->Object().SetActive(isSelected); }
    bool IsSelected() const { return selectedPanel->Object().IsActive(); }
};

class UIInGameAwakenStatSelectCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Text> awakenStatText;
    Ref<Rect> selectedPanel;
    int statusType = 0;  // 0: any

    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(int stat);
    void SetActiveSelectedPanel(bool isSelected) { selectedPanel->Object().SetActive(isSelected); }
};

// A slot of awakening in short: what was rolled for it, or the level that opens it.
class UIInGameAwakenCard : public Component {
 public:
    Ref<Rect> infoPanel, lockPanel;
    Ref<Text> nameText, valueText, gradeText, lockText;

    void Setup(const CUserStatAwakenDetailData* slot, int openingLevel);  // no slot: not open yet
    void SetEmpty();                                                      // open, and nothing rolled
};

// At which grade, and stat, awakening stops by itself. It changes nothing: who opened it hears what was
// chosen.
class CUIInGameAwakenStatPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameAwakenGradeSelectCard>> awakenGradeSelectCards;
    std::vector<Ref<UIInGameAwakenStatSelectCard>> awakenStatSelectCards;
    Ref<Button> applyButton;
    int gradeType = 1, statusType = 0;
    Action<int, int> OnApply;

    using CBasicPopup::Setup;
    void Created() override;
    void Setup(int grade, int stat);
    void OnClickInGameAwakenGradeSelectCards(int card);
    void OnClickInGameAwakenStatSelectCards(int card);
    void OnClickApplyButton();

 protected:
    virtual std::vector<int> Stats() const;  // that a roll can give

 private:
    void ShowChosen();
};

class CUIInGameSuperAwakenStatPopup : public CUIInGameAwakenStatPopup {
 protected:
    std::vector<int> Stats() const override;
};

// What a stat can be worth at a grade, and, where stats differ in that, how often it comes.
struct AwakenChance {
    const CStatData* stat;
    float lowest, highest;
    double chance = 0;
};

class UIInGameAwakenInfoCard : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> statProbabilityText;
    Ref<UIInGameStatInfoCard> uiInGameStatInfoCard;

    void Setup(const AwakenChance& chance);
};

// A grade with its chance, and the stats that it gives.
class UIInGameAwakenInfoListPanel : public Component {
 public:
    Ref<Image> gradeImage, lineImage;
    Ref<Text> percentText;
    std::vector<Ref<UIInGameAwakenInfoCard>> inGameAwakenInfoCardList;

    void Setup(int grade, float rate, const std::vector<AwakenChance>& chances);
};

// The chances of awakening, by the grade of the slot.
class CUIInGameAwakenPercentInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    std::vector<Ref<UIInGameAwakenInfoListPanel>> inGameAwakenInfoListPanelList;
    int limitedGrade = 1;

    void Created() override;
    void Setup() override { Setup(limitedGrade); }
    void Refresh() override { Setup(); }
    void Setup(int leastGrade);
    void OnClickMenubuttons(int tab) { Setup(tab + 1); }

 protected:
    struct GradeChance {
        int grade;
        float rate;
        std::vector<AwakenChance> stats;
    };
    virtual std::vector<GradeChance> Chances() const;
};

class CUIInGameSuperAwakenPercentInfoPopup : public CUIInGameAwakenPercentInfoPopup {
 protected:
    std::vector<GradeChance> Chances() const override;
};

// Lowest and highest value of a grade; the list of a grade that the row does not have is empty.
const std::vector<float>& SuperAwakenRange(const CSuperAwakenStatData& row, int grade);

}  // namespace lamp
