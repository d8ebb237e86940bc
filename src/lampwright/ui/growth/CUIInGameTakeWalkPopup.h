#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/stats/InGameBuffs.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/growth/SlotTextSpinner.h"

namespace lamp {

// The blessing of a walk: what it raises, by how much, and for how long still.
class UIInGameWalkBuffCard : public Component {
 public:
    Ref<Image> image;
    Ref<Text> nameText, remainBuffTimeText;

    void Setup(const InGameWalkBuffDataPtr& buff);  // a running one
    void Setup(const CTakeWalkData* walk);          // a preview
    void LateFrame() override;

 private:
    void ShowStat(int stat, const std::string& gain);
    InGameWalkBuffDataPtr inGameWalkBuffData;
};

// For a pair of shoes the hero takes a walk, and reels tell of the blessing that he may bring home. Another
// way is free once, for an advertisement, and then costs shoes again. While a blessing lasts he stays.
class CUIInGameTakeWalkPopup : public CBasicPopup {
 public:
    Ref<UiFigure> SG;
    Ref<Image> bgImage;
    Ref<UIInGameItemButton> takeWalkButton, resistanceButton;
    Ref<UILabelButton> applyButton;
    Ref<Button> infoButton;
    Ref<UIInGameWalkBuffCard> buffcard;
    Ref<SlotTextSpinner> slotTextSpinner;
    Ref<Text> hintText;
    double cost = 1;
    const CTakeWalkData* PendingData = nullptr;  // seen, and not taken home yet
    double slotStatValue = 0;                    // of that
    bool CanAdResistance = false;

    void OnClickTakeWalkButton();
    void OnClickResistanceButton();
    void OnClickApplyButton();
    void OpenInfoPanel();

    void Created() override;
    void Setup() override;

 private:
    bool Pay();
    void Walk();
    void WalkAgain();
    void WalkAgainForAd();
    InGameWalkBuffDataPtr RunningBuff() const;
};

// Offers the next walk when a blessing ends, wherever the hero fights.
class WalkReminder : public Component {
 public:
    void Offer();
    void Started() override;
};

}  // namespace lamp
