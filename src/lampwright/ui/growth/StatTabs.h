#pragma once
#include "engine/ui/Controls.h"
#include "lampwright/ui/growth/GrowthListPanel.h"

namespace lamp {

// The tabs of the character screen on which stats are bought level by level.

// With gold.
class CUIInGameCharacterPopup_EnhancePanel : public GrowthListPanel {
 public:
    CUIInGameCharacterPopup_EnhancePanel() : GrowthListPanel("SaveInGameData_Character") {}

 protected:
    Rows GetRows() const override;
    bool Raise(GrowthCard& card) override;
};

// Those that share the chart of stat points.
class StatPointTab : public GrowthListPanel {
 protected:
    using Card = UIInGameCharacterStatPointCard;
    using GrowthListPanel::GrowthListPanel;

    bool Raise(GrowthCard& card) override;
    virtual void Refuse(const Card&) const {
    }  // says why nothing happened; most tabs only show the price in red
    virtual void OnRaised(float /*levels*/) {}
    static bool IsForSale(const Card& card);
    static void Buy(Card& card, const CItemDataBase* goods, double price, float levels);
};

// With the points that levels give; for jewels they can all be taken back.
class CUIInGameCharacterPopup_StatPointPanel : public StatPointTab {
 public:
    Ref<UIInGameItemButton> statPointResetButton;

    CUIInGameCharacterPopup_StatPointPanel() : StatPointTab("SaveInGameData_StatPoint") {}
    void Created() override;
    void Setup() override;
    void OnClickStatPointResetButton();
    void HandleStatPointResetComplete();

 protected:
    Rows GetRows() const override;
    void OnRaised(float levels) override;
};

// With flare points. What is spent also fills the level that opens awakening slots.
class CUIInGameCharacterPopup_StatPoint2Panel : public StatPointTab {
 public:
    Ref<Text> StatLevelInfoText, StatLevelGaugeText;
    Ref<Image> StatLevelGaugeImage;

    CUIInGameCharacterPopup_StatPoint2Panel() : StatPointTab("SaveAndInsertLog_AwakeningBell") {}
    void Setup() override;
    void SetupStatLevelPanel();

 protected:
    Rows GetRows() const override;
    bool Raise(GrowthCard& card) override;
    void Save() override;

 private:
    static void ApplyOpenedSlots(int previousLevel);
};

class CUIInGameCharacterPopup_JewelStatPanel : public StatPointTab {
 public:
    CUIInGameCharacterPopup_JewelStatPanel() : StatPointTab("SaveInGameData_JewelStat") {}

 protected:
    Rows GetRows() const override;
};

class CUIInGameCharacterPopup_CloverStatPanel : public StatPointTab {
 public:
    CUIInGameCharacterPopup_CloverStatPanel() : StatPointTab("SaveInGameData_CloverStat") {}

 protected:
    Rows GetRows() const override;
};

// Each stat takes an essence of its own; one button spends all that there is.
class CUIInGameCharacterPopup_EssencePanel : public StatPointTab {
 public:
    Ref<Text> GuideText;
    Ref<UIButtonCtrl> EnhanceAllButtonCtrl;

    CUIInGameCharacterPopup_EssencePanel() : StatPointTab("SaveInGameData_EssenceStat") {}
    void Created() override;
    void Setup() override;
    void EnhanceAllEssenceCards();

 protected:
    Rows GetRows() const override;
    void Refuse(const Card& card) const override;

 private:
    enum class Result { Raised, AtTop, TooPoor, NoRow };
    Result EnhanceAllEssence(Card& card);
};

// One button for all: chance decides which stat it raises.
class CUIInGameCharacterPopup_OrcPanel : public StatPointTab {
 public:
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    int NeedUpgradeValue = 1;

    CUIInGameCharacterPopup_OrcPanel() : StatPointTab("SaveInGameData_Orc") {}
    void Created() override;
    void Setup() override;

 protected:
    Rows GetRows() const override;
    bool Raise(GrowthCard& card) override;

 private:
    void HandlePointerDownEnhanceButton();
    std::vector<Ref<GrowthCard>> BelowTop() const;
    void ShowPrice();
};

}  // namespace lamp
