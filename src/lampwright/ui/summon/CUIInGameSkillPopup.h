#pragma once
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/types/SkillTypes.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/growth/OwnedAwakeningPanel.h"
#include "lampwright/ui/summon/SkillCards.h"

namespace lamp {

// The awakening of a skill: its slots, and what its text says at each awakening level.
class UIInGameSkillAwakeningEffectPanel : public OwnedAwakeningPanel {
 public:
    Ref<Button> descPrevButton, descNextButton;
    Ref<Text> descTitleText, descText;
    const CSkillData* skillData = nullptr;  // of the level that the text is shown for
    std::shared_ptr<CUserSkillDetailData> userSkillDetailData;

    UIInGameSkillAwakeningEffectPanel() : OwnedAwakeningPanel("SaveInGameData_SkillAwaken") {}
    using AwakeningPanel::Setup;
    void Setup(const CSkillData* skill, const std::shared_ptr<CUserSkillDetailData>& entry);
    void Created() override;

 protected:
    GradeType Grade() const override { return skillData->Skill_Grade; }
    void SetupCards() override;
    void QueueSlots() override;
    void Apply(StatusType previous, const Slot& slot) override;

 private:
    void SetupInfoPanel();
    void ShowLevel(int level);
    void OnClickDescPrevButton() { ShowLevel(skillData->Awakening_Level - 1); }
    void OnClickDescNextButton() { ShowLevel(skillData->Awakening_Level + 1); }
};

// What both tabs of the skill screen show of the chosen skill.
class SkillTab : public SavingPanel {
 public:
    std::vector<Ref<UIInGameActiveSkillListPanel>> UIInGameActiveSkillListPanelList;
    Ref<UIInGameSkillCard> uiInGameSkillCard;
    Ref<Text> nameText, cooltimeText, skillDescTitleText, skillDescText;
    Ref<UIInGameStatInfoCard> inGameStatInfoCard;
    Ref<InGameSkillDetailCard> curSelectedUIInGameSkillCard;

    void Setup() override;
    virtual void HandleOnClickSkillDetailCard(Ref<InGameSkillDetailCard> card);

 protected:
    using SavingPanel::SavingPanel;
    void SetupListPanel(SkillType kind, std::initializer_list<GradeType> grades);
    virtual void SetupList() = 0;
    virtual void SetupInfoPanel();
};

// Skills to learn: equip them in presets, raise, awaken and take apart what is left over.
class CUIInGameSkillPopup_ActiveSkillPanel : public SkillTab {
 public:
    std::vector<Ref<UIInGamePresetButton>> presetButtonList;
    std::vector<Ref<UIInGameSkillSlotButton>> arrUIInGameSkillSlotButtons;
    Ref<Text> levelText, manaCostText;
    std::vector<Ref<UIInGameStatAwakenSlot>> uiInGameStatAwakenSlotList;
    Ref<Button> awakenInfoButton, equipButton, decompButton, decompositionAllButton, awakenEffectButton,
        lockPanel;
    Ref<UIInGameItemButton> enhanceButton, awakenButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<Rect> detailPanel;  // makes room for the awakening
    Ref<UIInGameSkillAwakeningEffectPanel> awakeningEffectPanel;
    int curPresetNum = -1;  // that is edited here; the battle may use another

    CUIInGameSkillPopup_ActiveSkillPanel() : SkillTab("SaveInGameData_Skill") {}
    void Created() override;
    void Setup() override;
    void ShowPanel() override;
    void ClosePanel() override;
    void HandleOnClickSkillDetailCard(Ref<InGameSkillDetailCard> card) override;
    std::vector<int> Goods() const;  // that the chosen skill is raised with

    void OnClickPresetButton(int preset);
    void OnClickSkillSlotButton(int slot);
    void OnClickEquipButton();
    void OnClickLockPanel() { SetEquipMode(false); }
    void HandleEnhanceButtonPointerDown();
    void HandleEnhanceButtonPointerUp();
    void OnClickAwakenButton();
    void OnClickDecompButton();
    void OnClickDecompositionAllButton();
    void OnClickAwakenEffectButton();
    void OnClickReturnButton();
    void OnClickAwakenInfoButton();

 protected:
    void SetupList() override;
    void SetupInfoPanel() override;

 private:
    InGameSkillDetailCard& Chosen() const { return *curSelectedUIInGameSkillCard; }
    void SetEquipMode(bool on);
    void SetupSlotPanel();
    void HandleAwakenComplete();
    void TakeApart(const std::vector<std::shared_ptr<CUserSkillDetailData>>& skills, const char* refusal);
    Ref<InGameSkillDetailCard> CardOf(const CSkillData* skill) const;
    bool isEquippingSkill = false;
    SlideIn detailSlide;
};

// Skills that come with a weapon or an armour.
class CUIInGameSkillPopup_PassiveSkillPanel : public SkillTab {
 public:
    Ref<UIInGameItemCard> conditionItemCard;
    Ref<Text> conditionText;

    CUIInGameSkillPopup_PassiveSkillPanel() : SkillTab("SaveInGameData_Skill") {}

 protected:
    void SetupList() override;
    void SetupInfoPanel() override;
};

class CUIInGameSkillPopup : public CTabbedPopup {
 public:
    void ShowGoods() { inGameTitlePanel->ShowGoods(GoodsOfTab()); }  // another skill is raised with others

 protected:
    std::vector<int> GoodsOfTab() const override;
};

}  // namespace lamp
