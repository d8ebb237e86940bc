#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/social/CBackendPostManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// A letter with its things. It vanishes when its time is up.
class UIInGamePostCard : public Component {
 public:
    Ref<Image> iconImage;  // of who writes
    Ref<Text> titleText, contentText, timeText;
    Ref<lamp::Button> receiveButton;
    Ref<ScrollView> rewardScrollRect;
    Ref<Image> rewardViewport;
    Ref<Rect> rewardContent;
    std::vector<Ref<UIRewardItemCard>> rewardCards;

    const Ref<lamp::Button>& Button() const { return receiveButton; }
    const PostItemPtr& PostItem() const { return postItem; }
    void Setup(const PostItemPtr& post);

    void LateFrame() override;

 private:
    void SetRewardCards();
    PostItemPtr postItem;
};

// The mailbox: letters of the operators, of the leaderboards and for coupons, taken one by one or together.
class CUIInGamePostPopup : public FollowingScreen<CBasicPopup> {
 public:
    Ref<UIEmptyPanel> emptyPanel;
    std::vector<Ref<UIInGamePostCard>> inGamePostCardList;
    Ref<Button> receiveAllButton;
    int postCount = 0;  // when it was last filled

    void OnClickInGamePostCard(int card);
    void OnClickAllReceiveButton();
    void HandleChangePostItem() { Setup(); }
    void HandleDeletedPost();

    void Created() override;
    void Setup() override;
    void LateFrame() override;

 private:
    void HandleReceived(const PostItemPtr& post);
    void HandleReceiveAllComplete();
    void ShowGranted();

    std::vector<CDropItemData> rewardItemDatas;  // of the letters that are being received
    std::vector<CRewardDataBase> granted;        // what has come of them
};

}  // namespace lamp
