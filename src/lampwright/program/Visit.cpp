#include "lampwright/program/Visit.h"

#include <algorithm>

#include "engine/Input.h"
#include "engine/base/Random.h"
#include "engine/drawing/Pictures.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/collections/CUIInGameObservatoryPopup.h"
#include "lampwright/ui/dungeon/WorldCards.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AccPanel.h"
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/summon/SkillCards.h"

namespace lamp {

using Choice = Lesson::Choice;

namespace {

bool IsTooDear(const Button& button) {
    const auto price = button.Get<UIInGameItemButton>();
    return price && price->countText->colour.g < 0.6f;
}

bool IsGrey(const Button& button) {
    static const Picture* grey = pictures.Find("ButtonOff");
    return button.Image() && button.Image()->picture == grey;
}

// A slot that holds a skill, or what he wears.
bool IsInUse(const Button& button) {
    const auto slot = button.Object().GetAbove<UIInGameSkillSlotButton>();
    const auto label = button.Get<UILabelButton>();
    return (slot && slot->skillData) || (label && label->label->text == Localized("Name_Undress"));
}

std::vector<Ref<Button>> Named(const SceneObject& screen, std::string_view name) {
    std::vector<Ref<Button>> found = screen.AllBelow<Button>();
    std::erase_if(found,
                  [&](const Ref<Button>& button) { return !IsNamed(*button, name) || IsInUse(*button); });
    return found;
}

std::vector<Ref<Button>> OwnedSkills(const SceneObject& screen) {
    std::vector<Ref<Button>> found;
    for (const Ref<InGameSkillDetailCard>& card : screen.AllBelow<InGameSkillDetailCard>())
        if (card->userSkillDetailData) found.push_back(card->Button());
    return found;
}

// What he wears, then the others from the best on.
std::vector<Ref<Button>> OwnedPieces(const SceneObject& screen) {
    std::vector<Ref<UIInGameEquipItemDetailCard>> owned = screen.AllBelow<UIInGameEquipItemDetailCard>();
    std::erase_if(owned, [](const auto& card) { return !card->Owned(); });
    std::ranges::reverse(owned);
    std::ranges::stable_partition(owned, [](const auto& card) { return card->IsEquipped(); });
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameEquipItemDetailCard>& card : owned) found.push_back(card->Button());
    return found;
}

std::vector<Ref<Button>> OwnedJewellery(const SceneObject& screen) {
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameAccItemDetailCard>& card : screen.AllBelow<UIInGameAccItemDetailCard>())
        if (card->Object().IsShown()) found.push_back(card->Button());
    return found;
}

void OpenConstellation(const SceneObject& screen) {
    std::vector<Ref<UIInGameObservaryCard>> open = screen.AllBelow<UIInGameObservaryCard>();
    std::erase_if(open, [](const auto& card) {
        return !card->Object().IsShown() || card->lockPanel->Object().IsActive();
    });
    if (!open.empty()) open[random.Integer(0, static_cast<int>(open.size()))]->Button()->Click();
}

// Of one constellation those that shine or can be lit.
std::vector<Ref<Button>> Stars(const SceneObject& screen) {
    OpenConstellation(screen);
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameConstellationSlot>& star : screen.AllBelow<UIInGameConstellationSlot>())
        if (star->Object().IsShown() && !star->IsLockSlot()) found.push_back(star->Button());
    return found;
}

std::vector<Ref<Button>> CardsFor(Choice choice, const SceneObject& screen) {
    switch (choice) {
        case Choice::None:
            return {};
        case Choice::EachSkill:
            return OwnedSkills(screen);
        case Choice::Piece:
            return OwnedPieces(screen);
        case Choice::Jewellery:
            return OwnedJewellery(screen);
        case Choice::Star:
            return Stars(screen);
    }
    return {};
}

}  // namespace

void Tap(const Ref<Component>& widget) {
    input.Tap(Ref<SceneObject>(&widget->Object()));
}

bool CanPress(const Ref<Button>& button) {
    return button->interactable && button->Object().IsShown() && !IsGrey(*button) && !IsTooDear(*button);
}

bool IsNamed(const Button& button, std::string_view name) {
    return button.Object().Name() == name || button.Object().Parent()->Name() == name;
}

bool Visit::IsAt(const CBasicPopup& screen) const {
    const bool isBehindTheHall =
        screen.PopupName == "UIInGameDungeonPopup" || screen.PopupName == "UIInGameCalculatorPopup";
    return screen.PopupName == lesson.place.popup || (lesson.content && isBehindTheHall);
}

bool Visit::GoOn(const CBasicPopup& screen) {
    constexpr int enough = 40;
    ++taps;
    if (heldFor > 0) {
        if (--heldFor == 0) input.Release();
        return true;
    }
    if (taps > enough) return false;
    if (lesson.content) return UseContent(screen.Object());
    while (true) {
        if (step == 0 && lesson.choice != Choice::None && !ChooseNextCard(screen.Object())) return false;
        if (PressNext(screen.Object())) return true;
        step = 0;
        if (lesson.choice == Choice::None) return OpenNextTab(screen.Object());
    }
}

bool Visit::UseContent(const SceneObject& screen) {
    constexpr int patience = 12;  // gates take a moment to open
    if (step == lesson.presses.size()) return false;
    if (!PressNext(screen)) {
        step = 0;
        OpenDoor(screen);
    }
    return taps < patience;
}

void Visit::OpenDoor(const SceneObject& hall) const {
    for (const Ref<WorldCard>& door : hall.AllBelow<WorldCard>())
        if (door->WorldData() && static_cast<int>(door->WorldData()->DungeonType) == lesson.content)
            return Tap(door->Button());
    // Behind another tab, perhaps.
    const std::vector<Ref<Button>> tabs = Named(hall, "menuButtons");
    if (!tabs.empty()) Tap(tabs[taps % tabs.size()]);
}

bool Visit::ChooseNextCard(const SceneObject& screen) {
    const std::vector<Ref<Button>> found = CardsFor(lesson.choice, screen);
    const bool isEnough = lesson.choice == Choice::Piece && hasPaid;
    if (isEnough || cards >= std::ssize(found)) return false;
    found[cards++]->Click();
    return true;
}

bool Visit::PressNext(const SceneObject& screen) {
    for (; step < lesson.presses.size(); ++step) {
        const Lesson::Press& press = lesson.presses[step];
        std::vector<Ref<Button>> buttons = Named(screen, press.name);
        if (press.place != Lesson::eachInTurn) {
            const int count = static_cast<int>(buttons.size());
            const int place = press.place < 0 ? count + press.place : press.place;
            if (place < 0 || place >= count || !CanPress(buttons[place])) continue;
            Tap(buttons[place]);
            ++step;
            return true;
        }
        std::erase_if(buttons, [](const Ref<Button>& button) { return !CanPress(button); });
        if (buttons.empty()) continue;
        hasPaid = true;
        Hold(buttons[presses++ % buttons.size()]);
        return true;
    }
    return false;
}

void Visit::Hold(const Ref<Button>& button) {
    constexpr int aWhile = 6;
    if (!button->Get<UIButtonCtrl>()) return Tap(button);
    input.Press(button->Object().GetRect()->InWorld().Centre());
    heldFor = aWhile;
}

// Those with a red dot have something to do, too.
bool Visit::OpenNextTab(const SceneObject& screen) {
    const std::vector<Ref<Button>> tabs = Named(screen, "menuButtons");
    while (++tab < std::ssize(tabs)) {
        const Ref<UIInGameMenuButton> face = tabs[tab]->Object().GetAbove<UIInGameMenuButton>();
        if (!face || !face->uiRedDot || !face->uiRedDot->Object().IsShown()) continue;
        lesson.presses = usual;
        tabs[tab]->Click();
        return true;
    }
    return false;
}

}  // namespace lamp
