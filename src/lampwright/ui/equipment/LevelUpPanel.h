#pragma once
#include <optional>
#include <vector>

#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/summon/SummoningPanel.h"

namespace lamp {

// How far a find or an ornament has come, and what its next level asks for.
struct LevelUpStep {
    int level = 0;
    double cost = 0;              // of its own material
    std::optional<float> chance;  // of those that can fail
};

// What it gives now and on the next level, and the button that raises it.
class LevelUpCard : public Component {
 public:
    Ref<Image> bgImage, iconImage, frameImage;
    Ref<Text> nameText, levelText, descText, percentText, countText;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> buttonCtrl;
    const CLevelUpItemData* row = nullptr;
    Action<LevelUpCard&> OnRaise;  // each time that the held button asks for it

    void Setup(const CLevelUpItemData* itemRow, const LevelUpStep& step);

    void Created() override;

 protected:
    virtual void ShowGrade(GradeType grade);

 private:
    void HandlePointerDown() { OnRaise(*this); }
};

// Things that are summoned and raised with their own copies: a tab for each grade, which opens when all of
// the grade before have their highest level.
class LevelUpPanel : public SummoningPanel {
 public:
    std::vector<Ref<UIInGameMenuButton_Grade>> menuButtons;
    std::vector<Ref<LevelUpCard>> cards;
    Ref<Button> enhanceAllButton;
    int menuIdx = 0;

    void OnClickMenuButtons(int idx);
    void HandlePointerDownEnhanceButton(LevelUpCard& card);
    void OnClickEnhanceAllButton();

    void Created() override;
    void Setup() override;

 protected:
    using Rows = std::vector<const CLevelUpItemData*>;
    explicit LevelUpPanel(SummonType kind) : SummoningPanel(kind) {}

    virtual Rows AllRows() const = 0;
    virtual std::string GradeName(GradeType grade) const = 0;
    virtual std::string LockReason(const std::string& gradeBefore) const = 0;
    virtual LevelUpStep StepOf(const CLevelUpItemData& row) const = 0;
    virtual bool Raise(const CLevelUpItemData& row, bool& isRaised) = 0;  // false: it was not paid
    virtual void Log(const CLevelUpItemData& row, int from, int to, double cost) const = 0;
    virtual void Apply(const CLevelUpItemData& row) const = 0;  // to the hero's stats
    void HandleTooPoor() override;

    static GradeType GradeOf(int tab) {
        return static_cast<GradeType>(static_cast<int>(GradeType::Grade_D) + tab);
    }
    Rows RowsOf(int tab) const;
    bool IsOpen(int tab) const;

 private:
    void ShowTabs();
    bool RaiseAndLog(const CLevelUpItemData& row, bool& isRaised);
    bool CanPay(const CLevelUpItemData& row) const;
    bool RaiseAsOftenAsPaid(const CLevelUpItemData& row);
};

}  // namespace lamp
