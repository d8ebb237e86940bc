#pragma once
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/summon/CollectedCard.h"

namespace lamp {

struct CPartnerLevelData;

const CPartnerLevelData* PartnerLevelOf(int awakeningLevel);

// A companion in the list.
class UIInGamePartnerDetailCard : public CollectedCard {
 public:
    Ref<UIInGameIconCard> uiInGameIconCard;
    InGamePartnerDataPtr inGamePartnerData;

    const Ref<lamp::Button>& Button() const { return uiInGameIconCard->Button(); }
    void Setup(const InGamePartnerDataPtr& partner, int presetNum);
    const CPartnerData* PartnerData() const {
        return inGamePartnerData ? inGamePartnerData->PartnerData : nullptr;
    }
    std::shared_ptr<CUserPartnerDetailData> Entry() const;
    int Level() const;
    int AwakenLevel() const override;
    double Count() const;
    double NeededCopies() const;
};

// A companion and his stars, without his level.
class UIInGameEquipPartnerCard : public UIInGameIconCard {
 public:
    using UIInGameIconCard::Setup;
    void Setup(const CPartnerData* partner, const PartnerEntry& entry);
};

// A place beside the hero: its number, who walks there, and which of his grades opens it.
class UIInGamePartnerSlotButton : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Text> slotNumText, lockDescText;
    Ref<Image> iconImage;
    Ref<Rect> selectedPanel, lockPanel;
    const CPartnerData* partnerData = nullptr;

    const Ref<lamp::Button>& Button() const { return button; }
    bool IsLock() const { return lockPanel->Object().IsActive(); }
    void Setup(int slotNum, const CPartnerData* partner);
    void SetActiveSelectedPanel(bool isActive) { selectedPanel->Object().SetActive(isActive); }
};

// Copies of a companion that can be merged. Held, it gives one after the other.
class UIInGamePartnerMergeCard : public Component {
 public:
    Ref<UIInGameIconCard> inGameIconCard;
    Ref<Text> countText;
    Ref<Rect> lockPanel;
    Ref<UIButtonCtrl> uiButtonCtrl;

    void Setup(const CInGamePartnerData& partner, double count);
};

}  // namespace lamp
