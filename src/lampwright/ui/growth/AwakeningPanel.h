#pragma once
#include <optional>

#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/growth/AwakenSlots.h"

namespace lamp {

// Random awakening, the same for the hero, his equipment, skills and partners. A press rolls every free slot
// anew for one price; held, it repeats until a slot reaches what the player waits for, which locks itself.
// Locked slots make the others dearer. Before good stats are rolled away the first press only asks.
//
// The template brings the slots, <row like="AwakeningFoot"/> with the condition and the dice, and an
// infoButton. What belongs to the owner of the slots a subclass says.
class AwakeningPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameStatAwakenSlot>> uiInGameStatAwakenSlotList;
    Ref<Button> infoButton, awakenStatOpenButton, prevButton, nextButton;
    Ref<Image> stopGradeImage;
    Ref<Text> stopStatText;
    Ref<UIInGameItemButton> randomAwakenButton;
    Ref<UIButtonCtrl> randomAwakenButtonCtrl;
    int stopStatusType = 0;  // 0: any
    int stopGradeType = static_cast<int>(GradeType::Grade_SS);
    double cost = 0;  // of a press; 0: there is nothing to roll
    int lockedAwakenSlotCount = 0;
    bool checksGradeAlert = true;
    Event<> OnEnhance;

    void Created() override;
    void Setup() override;
    void ShowPanel() override;
    void OnClickSlotAwakenLockButton(int slot);
    void HandlePointerDownCallback();

 protected:
    using Slot = UIInGameStatAwakenSlot::Slot;
    struct Roll {
        int grade, stat;
        float lowest, highest;
    };
    using Draw = std::function<std::optional<Roll>(const UIInGameStatAwakenSlot& slot)>;

    using SavingPanel::SavingPanel;
    virtual void SetupCards() = 0;
    virtual double Price(int lockedSlots) const = 0;
    virtual void QueueSlots() = 0;
    virtual void Apply(StatusType previous, const Slot& slot) = 0;  // to the hero's stats
    virtual void OnClickInfoButton() = 0;                           // shows the chances
    virtual void OnClickAwakenStatOpenButton();
    virtual const CItemDataBase* Dice() const;
    virtual std::optional<Roll> DrawStat(const UIInGameStatAwakenSlot& slot) const;
    virtual void OnTooFewDice() {}
    virtual void SetupButtonPanel();

    void RollFreeSlots(const CItemDataBase* dice, double price, const Ref<UIButtonCtrl>& button,
                       const Draw& draw);
    void AskBeforeRoll(const std::string& question, const Ref<UIButtonCtrl>& button, Action<> roll);
    bool HasFreeSlot() const;
    void SetStopCondition(int grade, int stat);
    void HandlePointerUpCallback();

 private:
    bool HasGoodSlot() const;
    bool hasOnlyLooked = false;  // the press that goes on
    void OnClickPrevButton() { SetStopCondition(stopGradeType - 1, stopStatusType); }
    void OnClickNextButton() { SetStopCondition(stopGradeType + 1, stopStatusType); }
};

// The hero's own slots come in presets, of which he uses one.
class PresetAwakeningPanel : public AwakeningPanel {
 public:
    std::vector<Ref<UIInGamePresetButton>> arrUIInGamePresetButtons;
    int curPresetNum = -1;

    void Created() override;
    void Setup() override;
    void OnClickPresetNumButton(int button);

 protected:
    using AwakeningPanel::AwakeningPanel;
    virtual int UsedPreset() const = 0;
    virtual bool ChangePreset(int preset) = 0;

 private:
    void ShowPreset();
};

}  // namespace lamp
