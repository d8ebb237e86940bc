/*
 * Turns the hero's fever timer into a bar and a percentage. Setup finds the player and subscribes
 * once; while there is no player yet it may be called again. From then on the player's event
 * drives the drawing.
 */
#include "lampwright/ui/main/UIInGameFeverPanel.h"

#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"

namespace lamp {

DESCRIBE(UIInGameFeverPanel, Component, feverGaugeImage, feverGaugeText)

void UIInGameFeverPanel::Setup() {
    if (player) return;
    player = InGameCharacterManager::Instance()->Player;
    if (player) player->OnChangeFever.Add(this, &UIInGameFeverPanel::HandleChangeFeverGauge);
}

void UIInGameFeverPanel::HandleChangeFeverGauge() {
    if (!player) return;
    const float whole = player->isFeverMode ? player->FeverDuration() : player->FeverCoolTime();
    // After 3 of 12 seconds passed is 0.25: the bar shows 0.25 while recharging and 0.75 during
    // fever. A length of 0 counts as fully passed.
    const float passed = whole > 0 ? player->FeverTime / whole : 1;
    const float shown = player->isFeverMode ? 1 - passed : passed;
    feverGaugeImage->fill = shown;
    feverGaugeText->text = Number(shown, "P0");
}

}  // namespace lamp
