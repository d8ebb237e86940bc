/*
 * Shows a floor's number and icon on a button and marks the button when it is selected. A null row
 * leaves it unchanged.
 */
#include "lampwright/ui/dungeon/UIInGameUnderWorldMenuButton.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameUnderWorldMenuButton, Component, button, image, stageText)

void UIInGameUnderWorldMenuButton::Setup(const CUnderWorldData* row) {
    if (!row) return;
    // The picture is set only when the name differs from the one kept in iconName, so a repeated
    // Setup with the same row does not set it again.
    if (iconName.empty() || iconName != row->Icon) {
        iconName = row->Icon;
        ShowPicture(image, AtlasType::UIAtlas, iconName);
    }
    stageText->text = Localized("Name_Floor", {ToText(row->Stage_Level)});
}

void UIInGameUnderWorldMenuButton::SetActiveSelectImage(bool isActive) {
    stageText->colour = isActive ? Colour() : lockColor;
    button->Get<Image>()->SetPictureByName(isActive ? "Ui_Button_002_on" : "Ui_Button_002_off");
}

}  // namespace lamp
