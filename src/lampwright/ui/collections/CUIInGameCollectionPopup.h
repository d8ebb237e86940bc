#pragma once
#include "lampwright/features/collections/InGameCollectionManager.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

// Something that a collection needs; shaded until it is owned.
class UIInGameCollectionRequiredCard : public Component {
 public:
    Ref<UIInGameIconCard> inGameIconCard;
    Ref<Rect> lockPanel;

    bool Setup(int id);  // false: nothing has this id
};

// A collection: what it needs and gives, how far it is, and the button that takes the next step.
class UIInGameCollectionCard : public Component {
 public:
    Ref<Text> nameText, totalLevelText, levelGaugeText, totalAwakenLevelText, awakenGaugeText;
    Ref<UIInGameStatCard> uiInGameStatCard;
    std::vector<Ref<UIInGameCollectionRequiredCard>> inGameCollectionRequiredCards;
    Ref<UIRewardCard> rewardCard;
    Ref<Image> levelGaugeImage, awakenGaugeImage, lockPanel;
    Ref<lamp::Button> levelUpButton, activeButton;
    InGameCollectionDataPtr inGameCollectionData;
    bool canEnhance = false;

    void Setup(const InGameCollectionDataPtr& collection);
    bool IsActivated() const { return inGameCollectionData && inGameCollectionData->CollectionLevel() >= 0; }

 private:
    void ShowGauges();
    void ShowButtons();
};

// What all collections together give.
class CollectionStats : public Component {
 public:
    std::vector<Ref<UIInGameStatCard>> uiInGameStatCards;
    Ref<UIEmptyPanel> emptyPanel;

    void Setup();
};

// The collections of one kind.
class CUIInGameCollectionPopup_CollectPanel : public CUIPanelBase {
 public:
    CollectionType collectionType = CollectionType::Weapon;
    std::vector<Ref<UIInGameCollectionCard>> uiInGameCollectionCards;
    Ref<CollectionStats> collectionStats;
    Ref<Button> levelUpAllButton;

    void Created() override;
    void Setup() override;
    void OnClickStepButton(int card);
    void OnClickLevelUpAllButton();

 private:
    using Changed = std::vector<InGameCollectionDataPtr>;
    void Finish(const Changed& changed, const std::vector<CDropItemData>& rewards);
};

// How far one kind is.
class UIInGameTotalCollectCard : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> percentText, progressText, nameText;
    float Setup(CollectionType kind);  // the sum of its levels
};

class CUIInGameCollectionPopup_TotalPanel : public CUIPanelBase {
 public:
    std::vector<Ref<UIInGameTotalCollectCard>> inGameTotalCollectCards;
    Ref<Text> totalProgressText, totalPercentText;
    Ref<Image> gaugeImage;
    std::vector<Ref<Text>> statInfoTexts;  // the bonuses on the way
    Ref<CollectionStats> collectionStats;

    void Setup() override;
};

class CUIInGameCollectionPopup : public FollowingScreen<CTabbedPopup> {
 public:
    Ref<CUIInGameCollectionPopup_TotalPanel> totalPanel;
    Ref<CUIInGameCollectionPopup_CollectPanel> collectPanel;

    void Created() override;
    void Setup() override;

 protected:
    Ref<CUIPanelBase> GetPanel() const override;
    bool HasRedDot(int tab) const override;

 private:
    void HandleChangeReceiveReward(CollectionType) { SetupMenuButtons(); }
};

}  // namespace lamp
