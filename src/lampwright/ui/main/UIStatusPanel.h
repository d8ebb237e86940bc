#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

namespace lamp {

class CCharacterBase;
class Player;

// The hero's health and mana. However often they change, they are drawn at most every other frame.
class UIStatusPanel : public Component {
 public:
    Ref<Image> hpBarImage, mpBarImage;
    Ref<Text> hpText, mpText;
    Ref<lamp::Player> Player;
    double shownHP = 0, shownMana = 0;  // as shown
    bool hasChangedHp = false, hasChangedMp = false;

    void Setup();
    void HandleChangedHP(Ref<CCharacterBase>, double) { hasChangedHp = true; }
    void HandleChangedMP(Ref<CCharacterBase>, double) { hasChangedMp = true; }

    void Created() override;
    void Enabled() override { Follow(true); }
    void Disabled() override { Follow(false); }
    void LateFrame() override;

 private:
    void Follow(bool on);
    void ShowHp();
    void ShowMana();
};

}  // namespace lamp
