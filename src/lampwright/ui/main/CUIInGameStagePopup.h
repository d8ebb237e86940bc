#pragma once
#include <vector>

#include "engine/ui/Layout.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/RewardCards.h"

namespace lamp {

// A stage in the list of its world, marked once it has been reached.
class UIInGameStageMenuButton : public UIInGameMenuButton {
 public:
    Ref<Image> reachedImage;

    void SetReached(bool isReached) { reachedImage->Object().SetActive(isReached); }
};

// The map of the Long Road, one world at a time: what waits at each stage, the way to any that was reached,
// and each world's reward for having come so far.
class CUIInGameStagePopup : public FollowingScreen<CBasicPopup> {
 public:
    Ref<Image> bannerImage;
    Ref<Text> worldNameText, monsterHPInfoText, whereText;
    Ref<Button> leftButton, rightButton, minButton, maxButton, moveButton;
    Ref<UIRedDot> leftButtonRedDot, rightButtonRedDot;
    Ref<UIRewardItemCard> worldReachedRewardItemCard;
    Ref<Rect> menuListPanel, menuPanelContent;  // what is seen of the list, and all of it
    Ref<Column> menuPanelContentVLG;
    std::vector<Ref<UIInGameStageMenuButton>> menuButtons;
    std::vector<Ref<UIInGameMonsterCard>> arrUIInGameMonsterCards;
    std::vector<Ref<UIRewardItemCard>> arrUIRewardItemCards;

    void Created() override;
    void Setup() override;  // the player's own stage
    void Setup(const CWorldData* world);
    void OnClickMenuButtons(int idx);
    void OnClickMinButton() { MoveMenuPanelContent(0); }
    void OnClickMaxButton() { MoveMenuPanelContent(static_cast<int>(stageDataList.size())); }
    void OnClickLeftButton() { ShowWorldBeside(-1); }
    void OnClickRightButton() { ShowWorldBeside(1); }
    void OnClickRewardItemCard();
    void OnClickMoveButton();

 private:
    void SelectStageOfWorld();
    void ShowBanner();
    void ShowWorldReward();
    void ShowStages();
    void ShowStage();
    void MoveMenuPanelContent(int entry);
    void ShowProgress() { Setup(curWorldData); }  // he goes on meanwhile
    void ShowWorldBeside(int step);

    std::vector<const CWorldData*> worldDataList;  // of the road
    std::vector<const CStageData*> stageDataList;  // of the world that is shown
    const CWorldData* curWorldData = nullptr;
    const CStageData* curStageData = nullptr;
    int menuIdx = 0;
};

}  // namespace lamp
