#pragma once
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

struct CDungeonSkillData;
struct CWorldData;

// A step of a hearth by itself, with arrows to those beside it. Whoever shows it hears its two buttons.
class UIInGameSkillDungeonCard : public Component {
 public:
    Ref<Text> titleText, noticeText, difficultText;
    Ref<Image> bonusImage;  // behind the notice on the days that pay more
    Ref<UIDungeonPlace> place;
    Ref<Button> leftButton, rightButton;
    std::vector<Ref<UIRewardItemCard>> uiRewardItemCardList;
    Ref<UIInGameItemButton> entranceButton, sweepButton;

    const Ref<UIInGameItemButton>& EntranceButton() const { return entranceButton; }
    const Ref<UIInGameItemButton>& SweepButton() const { return sweepButton; }
    const CWorldData* WorldData() const { return worldData; }
    const CDungeonSkillData* DungeonSkillData() const { return dungeonSkillData; }
    void Setup(const CWorldData* world, const CDungeonSkillData* step);
    void OnClickLeftButton() { Setup(worldData, Beside(-1)); }
    void OnClickRightButton() { Setup(worldData, Beside(1)); }
    void Created() override;

 private:
    const CDungeonSkillData* Beside(int side) const;  // none that he may enter
    const CWorldData* worldData = nullptr;
    const CDungeonSkillData* dungeonSkillData = nullptr;
};

}  // namespace lamp
