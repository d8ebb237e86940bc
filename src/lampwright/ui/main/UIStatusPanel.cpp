/*
 * Draws the hero's health and mana as bars with figures beside them. The player's events only
 * raise flags, and LateFrame turns these into redraws. Setup finds the player, follows him and
 * draws both values at once, without waiting for a change.
 */
#include "lampwright/ui/main/UIStatusPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/core/CGameUtils.h"

namespace lamp {

DESCRIBE(UIStatusPanel, Component, hpBarImage, mpBarImage, hpText, mpText)

void UIStatusPanel::Created() {
    hpBarImage->fill = mpBarImage->fill = 1;
    hpText->text.clear();
    mpText->text.clear();
}

void UIStatusPanel::Setup() {
    // While there is no player yet, a later Setup tries again; once he is found, further calls
    // only redraw.
    if (!Player) {
        Player = InGameCharacterManager::Instance()->Player;
        Follow(true);
    }
    if (!Player) return;
    ShowHp();
    ShowMana();
}

void UIStatusPanel::Follow(bool on) {
    if (!Player) return;
    if (on) {
        Player->OnChangeHp.Add(this, &UIStatusPanel::HandleChangedHP);
        Player->OnChangeMana.Add(this, &UIStatusPanel::HandleChangedMP);
    } else {
        Player->OnChangeHp.Remove(this, &UIStatusPanel::HandleChangedHP);
        Player->OnChangeMana.Remove(this, &UIStatusPanel::HandleChangedMP);
    }
}

void UIStatusPanel::LateFrame() {
    if (!Player || clock.FrameCount() % 2 != 0) return;
    // Reading a flag also clears it. A change on an odd frame keeps its flag until the next even
    // one.
    if (std::exchange(hasChangedHp, false)) ShowHp();
    if (std::exchange(hasChangedMp, false)) ShowMana();
}

// A total of 0 gives an empty bar instead of a division by zero. With a total of 250, a current
// 42.3 is written as 43; with a total of 80 it is not rounded.
static void Show(Image& bar, Text& text, double current, double total) {
    bar.fill = total > 0 ? static_cast<float>(current / total) : 0.f;
    // Whole beside a whole number: from 100 on they are written so.
    const double shown = total >= 100 && current < 100 ? std::ceil(current) : current;
    text.text = Format("{0}/{1}", CGameUtils::ToCurrencyString(shown), CGameUtils::ToCurrencyString(total));
}

void UIStatusPanel::ShowHp() {
    // Never shown below zero, even if a blow takes curHP further down.
    shownHP = std::max(Player->curHP, 0.0);
    Show(*hpBarImage, *hpText, shownHP, Player->CharacterStatus->TotalHp());
}

void UIStatusPanel::ShowMana() {
    shownMana = std::max(Player->curMana, 0.0);
    Show(*mpBarImage, *mpText, shownMana, Player->CharacterStatus->TotalMana());
}

}  // namespace lamp
