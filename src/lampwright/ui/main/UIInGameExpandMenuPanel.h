#pragma once
#include <array>
#include <vector>

#include "engine/motion/Tween.h"
#include "lampwright/ui/framework/Foldable.h"
#include "lampwright/ui/main/UIInGameExpandMenuButton.h"

namespace lamp {

// The menu that slides in from the right: a button for each screen that the main buttons don't open. A new
// screen under one of the names in the .cpp is reached from here by itself.
class UIInGameExpandMenuPanel : public Component, public Foldable {
 public:
    static constexpr std::array menuIds{
        MenuId::Shop,        MenuId::Event,    MenuId::Mission,    MenuId::Post,          MenuId::Pass,
        MenuId::Ranking,     MenuId::Stage,    MenuId::Attendance, MenuId::Gift,          MenuId::DressRoom,
        MenuId::Collection,  MenuId::Guild,    MenuId::Save,       MenuId::PowerSaveMode, MenuId::Craft,
        MenuId::Observatory, MenuId::TakeWalk, MenuId::Setting};

    Ref<Rect> mainPanel;  // always in view
    Ref<UIInGameExpandButton> expandButton;
    Ref<Image> expandButtonIconImage;
    Ref<Rect> expandPanel;
    std::vector<Ref<UIInGameExpandMenuButton>> inGameExpandButtons;
    bool isMenuPanelExpanded = false;

    void Created() override;
    bool Fold() override;
    void Setup();
    void SetExpandPanelPosition();  // below whatever else stands at the right
    void OnClickExpandButton();
    void OnClickExpandMenuButtons(MenuId menuId);
    const Ref<UIInGameExpandMenuButton>& ButtonOf(MenuId menuId) const;

 private:
    void CreateSequence();
    void OpenGuild();
    void OnClickButton(int place) { OnClickExpandMenuButtons(menuIds.at(place)); }

    Sequence showSequence, closeSequence;
    Sequence* curSequence = nullptr;  // the one started last
};

}  // namespace lamp
