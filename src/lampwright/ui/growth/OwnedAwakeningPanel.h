#pragma once
#include "engine/motion/Tween.h"
#include "lampwright/ui/growth/AwakeningPanel.h"

namespace lamp {

// A panel that takes the place of another slides to it from so far to the right, below 0 from the left.
class SlideIn {
 public:
    void Play(const Ref<Rect>& panel, float from);

 private:
    Tween motion;
};

// The awakening of one thing that the player owns. Its grade sets the price and the chances.
class OwnedAwakeningPanel : public AwakeningPanel {
 public:
    Ref<Button> returnButton;  // for the tab to hear

    const Ref<Button>& ReturnButton() const { return returnButton; }
    void ShowPanel() override;

 protected:
    using AwakeningPanel::AwakeningPanel;
    virtual GradeType Grade() const = 0;
    double Price(int lockedSlots) const override;
    void OnClickInfoButton() override;
    void OnTooFewDice() override;

 private:
    SlideIn opening;
};

// One that also gives a bonus, once four of its slots are of the best grade.
class BonusAwakeningPanel : public OwnedAwakeningPanel {
 public:
    Ref<Rect> activeText, notActiveText;
    Ref<UIInGameStatInfoCard> uiInGameStatInfoCard;

 protected:
    struct Bonus {
        int stat;
        double value;
    };
    using OwnedAwakeningPanel::OwnedAwakeningPanel;
    virtual Bonus GetBonus() const = 0;
    virtual const AwakenedEntry* Entry() const = 0;  // none: not owned
    void SetupButtonPanel() override;
};

}  // namespace lamp
