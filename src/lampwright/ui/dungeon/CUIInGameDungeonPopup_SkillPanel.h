#pragma once
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/dungeon/UIInGameSkillDungeonMenuButton.h"

namespace lamp {

// The four hearths, one for each element, with steps of their own. On its days a hearth pays more.
class CUIInGameDungeonPopup_SkillPanel : public ArrowTab {
 public:
    std::vector<Ref<UIInGameSkillDungeonMenuButton>> menubuttons;  // Fire, Water, Holy, Dark
    Ref<Image> bonusImage;
    Ref<Text> noticeText;
    int menuIdx = 0;

    void Created() override;
    void OnClickMenuButtons(int idx);

 protected:
    const CDungeonDataBase* StepToShow() const override;
    void ShowStep() override;
    void HandleSwept() override { ShowStep(); }
    std::string TaskOf(const CDungeonDataBase& shown) const override;

 private:
    void SetupMenuPanel();
    void SetupNotice();
};

}  // namespace lamp
