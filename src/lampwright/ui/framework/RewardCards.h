/*
 * Declares the cards that show a reward with its count. A shared base holds the count and the two
 * marks, and each card adds the inner card that draws the picture. A list calls Setup first, then
 * switches the marks, and can later ask the card what it shows.
 */
#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/UIInGameSkillCard.h"
#include "lampwright/ui/framework/UIRedDot.h"

namespace lamp {

// What the cards of rewards have in common: a count, a red dot, and a shade in the card's own outline for
// what has been received. Both are for the list that holds the card to switch.
class RewardFace : public Component {
 public:
    Ref<lamp::Button> button;  // the inner card's
    Ref<Text> countText;
    Ref<UIRedDot> redDot;
    Ref<Image> receivedPanel;
    // The number as it was given; the text may show it shortened or formatted, so calculations
    // should use Count().
    double amount = 0;

    Ref<Rect> RectTransform() const { return Get<Rect>(); }
    const Ref<lamp::Button>& Button() const { return button; }
    double Count() const { return amount; }
    void SetActiveReceivedPanel(bool isActive);
    void SetActiveRedDot(bool isActive);

 protected:
    // Sets the number and its text together, so that Count() and the label agree.
    void ShowCount(double count);
};

// Any reward.
class UIRewardCard : public RewardFace {
 public:
    Ref<UIInGameIconCard> inGameIconCard;

    void Setup(const CRewardDataBase* reward);
    void Setup(const CItemDataBase* item, double quantity);
    void Setup(const CDropItemData* drop);
    void Setup(const CSkillData* skill, double quantity);
    void Setup(const CDropSkillData& drop);
    void Setup(const CPartnerData* partner, double quantity);

    const Ref<UIInGameIconCard>& InGameIconCard() const { return inGameIconCard; }
    // Points into the card's own copy, so it holds only until the next Setup with a reward; null
    // if there is none.
    const CRewardDataBase* RewardDataBase() const { return rewardDataBase ? &*rewardDataBase : nullptr; }
    const CItemDataBase* ItemData() const { return itemDataBase; }
    const CSkillData* SkillData() const { return skillData; }
    const CPartnerData* PartnerData() const { return partnerData; }

 private:
    template <class Row>
    void Show(const Row*& shown, const Row* row, double count);
    // Held by value, so the caller's reward need not outlive the call. The rows below are plain
    // pointers that the card doesn't own, and they must stay valid as long as its getters are
    // used.
    std::optional<CRewardDataBase> rewardDataBase;
    const CItemDataBase* itemDataBase = nullptr;
    const CSkillData* skillData = nullptr;
    const CPartnerData* partnerData = nullptr;
};

class UIRewardItemCard : public RewardFace {
 public:
    Ref<UIInGameItemCard> uiInGameItemCard;

    void Setup(const CItemDataBase* item, double quantity);
    void Setup(const CDropItemData* drop);
    const CItemDataBase* ItemData() const { return itemDataBase; }

 private:
    const CItemDataBase* itemDataBase = nullptr;
};

// Keeps only the quantity: the skill's row is handed to the inner card and can't be asked for
// here.
class UIRewardSkillCard : public RewardFace {
 public:
    Ref<UIInGameSkillCard> inGameSkillCard;

    void Setup(const CSkillData* skill, double quantity);
    void Setup(const CDropSkillData& drop);
};

}  // namespace lamp
