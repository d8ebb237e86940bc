#pragma once
#include <memory>

#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

struct CUserStatEnhanceDetailDataBase;

// A stat that the player raises: what it is worth, and the button that is held to pay for more.
class GrowthCard : public Component {
 public:
    using Entry = std::shared_ptr<CUserStatEnhanceDetailDataBase>;

    Ref<Image> IconImage;
    Ref<Text> NameText, LevelText, ValueText;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> ButtonCtrl;
    Ref<Rect> LockPanel;
    Ref<Text> lockText;

    Entry curUserEnhanceDetailData;  // none while the stat was never raised
    const CItemDataBase* upgradeGoodsData = nullptr;
    const CStatData* statData = nullptr;
    double cost = 0;     // of the next step
    float addLevel = 1;  // that it gives
    bool isMaxLevel = false;

    // None hides the card. `levels` is what the player wants to add at once.
    virtual void Setup(const CCharacterEnhanceDataBase* row, float levels) = 0;
    virtual const CCharacterEnhanceDataBase* CurEnhanceData() const = 0;
    void SetupButtonPanel();  // the goods have changed
    bool IsLock() const { return LockPanel->Object().IsActive(); }
    void SetActiveLockPanel(bool isActive);
    float Level() const;  // of the entry, or the one that all begin with
    bool IsPaidFor() const;

 protected:
    void ShowRow(const CCharacterEnhanceDataBase& row);
    void ShowLevel(float level);
    void ShowValue(float value);
    void ShowTop();
    void ShowLocked(const std::string& reason);
};

// Attack and criticals, bought with gold: after a finished row comes the next one.
class UIInGameCharacterEnhanceCard : public GrowthCard {
 public:
    const CCharacterEnhanceDataBase *curEnhanceData = nullptr, *nextEnhanceData = nullptr;

    void Setup(const CCharacterEnhanceDataBase* row, float levels) override;
    const CCharacterEnhanceDataBase* CurEnhanceData() const override { return curEnhanceData; }

 private:
    bool EndsHere() const;  // no row follows, or its kind stops here
};

// Stats bought with points, jewels, clovers, souls and essences.
class UIInGameCharacterStatPointCard : public GrowthCard {
 public:
    const CStatPointDataBase* curEnhanceData = nullptr;
    bool canEnhance = false;

    void Setup(const CCharacterEnhanceDataBase* row, float levels) override;
    const CCharacterEnhanceDataBase* CurEnhanceData() const override { return curEnhanceData; }

 private:
    std::string LockReason() const;
    float Value(float level) const;
};

}  // namespace lamp
