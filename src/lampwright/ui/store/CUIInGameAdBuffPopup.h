#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

struct CAdBuffData;

// A blessing: what it raises, how long it still lasts, and how to light it.
class UIInGameAdBuffCard : public Component {
 public:
    Ref<UiFigure> SG;
    Ref<Image> lineImage;  // lit with the blessing
    Ref<Text> nameText, statText, remainBuffTimeText;
    Ref<UILabelButton> lightButton;
    Ref<Text> noticeText;  // instead of that: it comes by itself
    const CAdBuffData* adBuffData = nullptr;
    bool isBuffActive = false;

    Ref<lamp::Button> Button() const { return lightButton->Get<lamp::Button>(); }
    void Setup(const CAdBuffData* buff);
    void LateFrame() override;
};

// Blessings for a while, each for an advertisement; one of each kind is free. Whoever owns the skip item has
// them all for good.
class CUIInGameAdBuffPopup : public CBasicPopup {
 public:
    Ref<Text> infoText;
    std::vector<Ref<UIInGameAdBuffCard>> uiInGameAdBuffCards;
    Ref<UILabelButton> adSkipPurchaseButton;

    void OnClickLightButton(int card);
    void OnClickAdSkipPurchaseButton();

    void Created() override;
    void Setup() override;
    void Refresh() override { Setup(); }

 private:
    void HandleUserEarnedReward(const CAdBuffData* blessing);
};

}  // namespace lamp
