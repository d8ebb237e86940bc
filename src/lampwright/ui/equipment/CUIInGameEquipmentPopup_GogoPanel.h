#pragma once
#include "lampwright/ui/equipment/LevelUpPanel.h"

namespace lamp {

class UIInGameGogoCard : public LevelUpCard {};

// What has been dug up. An attempt to raise a find may fail, which makes the next one likelier.
class CUIInGameEquipmentPopup_GogoPanel : public LevelUpPanel {
 public:
    CUIInGameEquipmentPopup_GogoPanel() : LevelUpPanel(SummonType::Gogo) {}

 protected:
    Rows AllRows() const override;
    std::string GradeName(GradeType grade) const override;
    std::string LockReason(const std::string& gradeBefore) const override;
    LevelUpStep StepOf(const CLevelUpItemData& row) const override;
    bool Raise(const CLevelUpItemData& row, bool& isRaised) override;
    void Log(const CLevelUpItemData& row, int from, int to, double cost) const override;
    void Apply(const CLevelUpItemData& row) const override;
    void Save() override;
};

}  // namespace lamp
