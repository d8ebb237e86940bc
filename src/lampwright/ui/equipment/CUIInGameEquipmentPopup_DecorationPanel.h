#pragma once
#include <map>

#include "lampwright/ui/equipment/LevelUpPanel.h"

namespace lamp {

class UIInGameDecorationCard : public LevelUpCard {
 protected:
    void ShowGrade(GradeType grade) override;
};

// Ornaments, which always rise when they are paid for. Once all of the first grade are complete, copies of
// them can be turned into copies of the next, and better ones are summoned.
class CUIInGameEquipmentPopup_DecorationPanel : public LevelUpPanel {
 public:
    Ref<Button> convertAllButton;
    float convertTimeLength = 30;  // between two conversions
    int previousSummonLevel = 0;
    std::map<int, std::vector<SummonDraws::Draws>> decoItemLists;  // by size

    CUIInGameEquipmentPopup_DecorationPanel() : LevelUpPanel(SummonType::Decoration) {}

    void OnClickConvertAllButton();

    void Created() override;
    void Setup() override;

 protected:
    Rows AllRows() const override;
    std::string GradeName(GradeType grade) const override;
    std::string LockReason(const std::string& gradeBefore) const override;
    LevelUpStep StepOf(const CLevelUpItemData& row) const override;
    bool Raise(const CLevelUpItemData& row, bool& isRaised) override;
    void Log(const CLevelUpItemData& row, int from, int to, double cost) const override;
    void Apply(const CLevelUpItemData& row) const override;
    void Save() override;
    SummonDraws::Draws Draw(int count) override;

 private:
    bool IsLastTabOpen() const { return IsOpen(static_cast<int>(menuButtons.size()) - 1); }
    double convertsAgainAt = 0;
};

}  // namespace lamp
