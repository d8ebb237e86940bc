/*
 * Works through one lesson on an open screen, one tap or one turn of holding per call of
 * Visit::GoOn, until it returns false. A lesson with a choice clicks a card and then goes through
 * its list of presses, card after card; one without a choice does its presses on the open tab and
 * then looks at further tabs; one with content finds its door in the hall first. Buttons are found
 * by name and judged by what they show. The place in all this is kept between calls in the visit's
 * counters, such as step, cards, tab and heldFor.
 */
#include "lampwright/program/Visit.h"

#include <algorithm>
#include <functional>

#include "engine/Input.h"
#include "engine/base/Random.h"
#include "engine/drawing/Pictures.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/collections/CUIInGameObservatoryPopup.h"
#include "lampwright/ui/dungeon/WorldCards.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_AccPanel.h"
#include "lampwright/ui/equipment/EquipItemCards.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/growth/AwakeningTabs.h"
#include "lampwright/ui/summon/PartnerCards.h"
#include "lampwright/ui/summon/SkillCards.h"

namespace lamp {

using Choice = Lesson::Choice;

namespace {

// Too dear, or at its last level.
bool IsOutOfReach(const Button& button) {
    // Read from what the button shows: a price whose green part is below 0.6, or the word for the
    // maximum in the present language. A button without a price is never out of reach.
    const auto price = button.Get<UIInGameItemButton>();
    return price && (price->countText->colour.g < 0.6f || price->countText->text == Localized("Name_Max"));
}

bool IsGrey(const Button& button) {
    // Looked up once and then compared by address, not by content.
    static const Picture* grey = pictures.Find("ButtonOff");
    return button.Image() && button.Image()->picture == grey;
}

// What he wears.
bool IsInUse(const Button& button) {
    const auto label = button.Get<UILabelButton>();
    return label && label->label->text == Localized("Name_Undress");
}

// Pieces in use are left out, because their button would take them off. The places in a lesson's
// presses count within this list, in the order of the screen.
std::vector<Ref<Button>> Named(const SceneObject& screen, std::string_view name) {
    std::vector<Ref<Button>> found = screen.AllBelow<Button>();
    std::erase_if(found,
                  [&](const Ref<Button>& button) { return !IsNamed(*button, name) || IsInUse(*button); });
    return found;
}

// Of gold there is always more.
std::vector<double> CountGoods() {
    // In the order of the chart, so that two counts can be compared entry by entry. PressNext does
    // that to see whether a press has cost anything; gold would blur it by growing meanwhile.
    std::vector<double> counts;
    for (const CGoodsData* goods : GoodsDataList())
        if (goods->Data_Id != DataId::Gold) counts.push_back(Items().GetItemCount(goods));
    return counts;
}

std::vector<Ref<Button>> OwnedSkills(const SceneObject& screen) {
    std::vector<Ref<Button>> found;
    for (const Ref<InGameSkillDetailCard>& card : screen.AllBelow<InGameSkillDetailCard>())
        if (card->userSkillDetailData) found.push_back(card->Button());
    return found;
}

// How good what stands in a slot is. A locked one has no room for better.
int GradeIn(const Ref<Button>& slot) {
    // Above any grade that a card is expected to have, so a locked slot is never the poorest. An
    // empty one counts 0 and is filled first.
    constexpr int best = 100;
    if (const auto skill = slot->Object().GetAbove<UIInGameSkillSlotButton>()) {
        if (skill->inGameContentsLockPanel->Object().IsActive()) return best;
        return skill->skillData ? static_cast<int>(skill->skillData->Skill_Grade) : 0;
    }
    const auto place = slot->Object().GetAbove<UIInGamePartnerSlotButton>();
    if (!place || place->IsLock()) return best;
    return place->partnerData ? static_cast<int>(place->partnerData->Grade) : 0;
}

// 0 for a card that he does not own; since Better asks for more than the grade in the slot, such a
// card is never taken.
int GradeOf(const InGameSkillDetailCard& card) {
    return card.userSkillDetailData ? static_cast<int>(card.skillData->Skill_Grade) : 0;
}
int GradeOf(const UIInGamePartnerDetailCard& card) {
    return card.Entry() ? static_cast<int>(card.PartnerData()->Grade) : 0;
}

// The best that he does not use, if it is better than the least that he uses.
template <class Card>
std::vector<Ref<Button>> Better(const SceneObject& screen, std::string_view slots) {
    const std::vector<Ref<Button>> places = Named(screen, slots);
    if (places.empty()) return {};
    // Starts from the poorest slot and climbs: with slots of 3, 1 and 4 and free cards of 2, 5 and
    // 5 it goes from 1 to 2 to the first 5. The second 5 is not better, so it changes nothing. If
    // all slots are locked, it starts at 100 and finds none.
    int grade = GradeIn(std::ranges::min(places, {}, GradeIn));
    Ref<Button> better;
    for (const Ref<Card>& card : screen.AllBelow<Card>())
        if (!card->IsEquipped() && GradeOf(*card) > grade) {
            grade = GradeOf(*card);
            better = card->Button();
        }
    return better ? std::vector{better} : std::vector<Ref<Button>>();
}

std::vector<Ref<Button>> OwnedCompanions(const SceneObject& screen) {
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGamePartnerDetailCard>& card : screen.AllBelow<UIInGamePartnerDetailCard>())
        if (card->Entry()) found.push_back(card->Button());
    return found;
}

// What he wears, then the others from the best on.
std::vector<Ref<Button>> OwnedPieces(const SceneObject& screen) {
    std::vector<Ref<UIInGameEquipItemDetailCard>> owned = screen.AllBelow<UIInGameEquipItemDetailCard>();
    std::erase_if(owned, [](const auto& card) { return !card->Owned(); });
    // The screen lists the best last, hence the turn. The stable partition then moves the worn
    // ones to the front and keeps the order otherwise: A B C D with B worn becomes B D C A.
    std::ranges::reverse(owned);
    std::ranges::stable_partition(owned, [](const auto& card) { return card->IsEquipped(); });
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameEquipItemDetailCard>& card : owned) found.push_back(card->Button());
    return found;
}

// Of one kind the best piece, or those that he does not wear.
std::vector<Ref<Button>> Jewellery(const SceneObject& screen, bool isSpare) {
    const auto panel = screen.GetBelow<CUIInGameEquipmentPopup_AccPanel>();
    if (!panel) return {};
    const auto& kinds = panel->menuButtons;
    // The kind is opened before the cards are gathered, because only cards that are shown count.
    kinds[random.Integer(0, static_cast<int>(kinds.size()))]->Button()->Click();
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameAccItemDetailCard>& card : screen.AllBelow<UIInGameAccItemDetailCard>())
        if (card->Object().IsShown() && !(isSpare && card->IsWorn())) found.push_back(card->Button());
    // The first spare piece is kept back: of four cards with one worn three remain, and two are
    // given.
    if (isSpare && !found.empty()) found.erase(found.begin());
    if (!isSpare && found.size() > 1) found.resize(1);
    return found;
}

// One that still has dark stars, if there is any.
void OpenConstellation(const SceneObject& screen) {
    std::vector<Ref<UIInGameObservaryCard>> open = screen.AllBelow<UIInGameObservaryCard>();
    std::erase_if(open, [](const auto& card) {
        return !card->Object().IsShown() || card->lockPanel->Object().IsActive();
    });
    // Moves the unfinished ones to the front; lit is the rest, those at 100%. If lit does not
    // start at the very beginning, there are unfinished ones and the rest is cut off. If all are
    // finished, any of them may be opened.
    const auto lit = std::ranges::stable_partition(
        open, [](const auto& card) { return card->percentText->text != "100%"; });
    if (lit.begin() != open.begin()) open.erase(lit.begin(), open.end());
    if (!open.empty()) open[random.Integer(0, static_cast<int>(open.size()))]->Button()->Click();
}

// Of one constellation those that shine or can be lit.
std::vector<Ref<Button>> Stars(const SceneObject& screen) {
    // Has to come first: which stars are shown depends on the constellation that is open.
    OpenConstellation(screen);
    std::vector<Ref<Button>> found;
    for (const Ref<UIInGameConstellationSlot>& star : screen.AllBelow<UIInGameConstellationSlot>())
        if (star->Object().IsShown() && !star->IsLockSlot()) found.push_back(star->Button());
    std::ranges::reverse(found);
    return found;
}

// Those that are open, on the second half of their tab.
std::vector<Ref<Button>> Planets(const SceneObject& screen) {
    using Panel = CUIInGameCharacterPopup_StatPoint2AwakenPanel;
    const auto panel = screen.GetBelow<Panel>();
    if (!panel) return {};
    // The tab is opened before the planets are looked for. Only one of them is given, by chance,
    // so a visit gets no second card here.
    panel->menuButtons.back()->Button()->Click();
    std::vector<Ref<Button>> found;
    for (const auto& planet : screen.AllBelow<UIInGameMenuButton_PowerAwaken>())
        if (!planet->IsLock()) found.push_back(planet->Button());
    if (found.empty()) return found;
    return {found[random.Integer(0, static_cast<int>(found.size()))]};
}

// Called anew for each card, and some of these choices click a tab on the way. Piece and EachPiece
// share one list; ChooseNextCard makes the difference by ending Piece after the first payment.
std::vector<Ref<Button>> CardsFor(Choice choice, const SceneObject& screen) {
    switch (choice) {
        case Choice::None:
            return {};
        case Choice::EachSkill:
            return OwnedSkills(screen);
        case Choice::EachCompanion:
            return OwnedCompanions(screen);
        case Choice::Piece:
        case Choice::EachPiece:
            return OwnedPieces(screen);
        case Choice::BetterSkill:
            return Better<InGameSkillDetailCard>(screen, "arrUIInGameSkillSlotButtons");
        case Choice::BetterCompanion:
            return Better<UIInGamePartnerDetailCard>(screen, "slotButtons");
        case Choice::Jewellery:
            return Jewellery(screen, false);
        case Choice::SpareJewellery:
            return Jewellery(screen, true);
        case Choice::Planet:
            return Planets(screen);
        case Choice::Star:
            return Stars(screen);
    }
    return {};
}

}  // namespace

// A list moves until it stands in its middle.
static void BringIntoView(const SceneObject& object) {
    const auto list = object.GetAbove<ScrollView>();
    if (!list || !list->content || !list->viewport) return;
    const Vector2 place = object.GetRect()->InWorld().Centre();
    if (list->viewport->InWorld().Contains(place)) return;
    // The way from the widget to the middle, in the viewport's own measure. For a widget at (40,
    // -300) from the middle it is (-40, 300); a list that only scrolls vertically moves its
    // content by (0, 300).
    const Vector2 by =
        list->viewport->LocalPoint(list->viewport->InWorld().Centre()) - list->viewport->LocalPoint(place);
    list->content->anchoredPosition =
        list->content->anchoredPosition + by * Vector2{list->horizontal ? 1.f : 0, list->vertical ? 1.f : 0};
}

void Tap(const Ref<Component>& widget) {
    // What lies outside the viewport of its list could not be hit, so the list is moved before the
    // tap.
    BringIntoView(widget->Object());
    input.Tap(Ref<SceneObject>(&widget->Object()));
}

bool CanPress(const Ref<Button>& button) {
    return button->interactable && button->Object().IsShown() && !IsGrey(*button) && !IsOutOfReach(*button);
}

// The name may be the button's own or its parent's. Further up it counts only if the nearest
// object of that name is a reward card, so that a common name high above does not take in every
// button below it. The button must have a parent unless it bears the name itself.
bool IsNamed(const Button& button, std::string_view name) {
    if (button.Object().Name() == name) return true;
    Ref<SceneObject> above = button.Object().Parent();
    if (above->Name() == name) return true;
    while (above && above->Name() != name) above = above->Parent();
    return above && above->Get<UIRewardItemCard>();
}

// Besides its own popup a visit accepts the hall through which a content is reached, and the
// windows that ask for an amount. On any other screen Pupil::WorkOn leaves the visit alone.
bool Visit::IsAt(const CBasicPopup& screen) const {
    const bool isBehindTheHall = lesson.content && screen.PopupName == "UIInGameDungeonPopup";
    const bool isAskedHowMany =
        screen.PopupName == "UIInGamePurchaseCheckPopup" || screen.PopupName == "UIInGameCalculatorPopup";
    return screen.PopupName == lesson.place.popup || isBehindTheHall || isAskedHowMany;
}

bool Visit::GoOn(const CBasicPopup& screen) {
    ++taps;
    // While a button is held no other is pressed. The finger lifts when the turns are used up or
    // when the button is gone or can no longer be pressed.
    if (heldFor > 0) {
        if (--heldFor == 0 || !held || !CanPress(held)) {
            heldFor = 0;
            input.Release();
        }
        return true;
    }
    // Tested after the holding, so a visit never ends with the finger still down.
    if (taps > lesson.patience) return false;
    if (lesson.content) return UseContent(screen.Object());
    while (true) {
        // Step 0 means that a new round begins, and with a choice that takes a new card. If no
        // press is possible for it, the loop goes on to the next card within the same turn.
        if (step == 0 && lesson.choice != Choice::None && !ChooseNextCard(screen.Object())) return false;
        if (PressNext(screen.Object())) return true;
        step = 0;
        if (lesson.choice == Choice::None) return OpenNextTab(screen.Object());
    }
}

bool Visit::UseContent(const SceneObject& screen) {
    constexpr int patience = 12;  // gates take a moment to open
    // All presses have been made, so the visit is over. Until then a turn without a possible press
    // starts the list again and tries the door.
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
    // GoOn counts taps up before each try, so the tabs take turns: of three tabs the fourth tap
    // opens number 1, counted from 0.
    if (!tabs.empty()) Tap(tabs[taps % tabs.size()]);
}

bool Visit::ChooseNextCard(const SceneObject& screen) {
    const std::vector<Ref<Button>> found = CardsFor(lesson.choice, screen);
    const bool isEnough = lesson.choice == Choice::Piece && hasPaid;
    // What he has put on is no longer among them.
    const bool isReplacing = lesson.choice == Choice::BetterSkill || lesson.choice == Choice::BetterCompanion;
    // Better gives one card at most and is asked anew each time, so its place is always 0.
    // Elsewhere the counter moves on, and the visit ends when it has passed the last card.
    const int place = isReplacing ? 0 : cards++;
    if (isEnough || place >= std::ssize(found)) return false;
    // Clicked directly and not through the input, because GoOn looks for the buttons of this card
    // in the same turn.
    found[place]->Click();
    return true;
}

// Makes one press and returns. Steps that cannot be done now are passed over and not waited for;
// false means that the list has come to its end.
bool Visit::PressNext(const SceneObject& screen) {
    for (; step < lesson.presses.size(); ++step) {
        const Lesson::Press& press = lesson.presses[step];
        std::vector<Ref<Button>> buttons = Named(screen, press.name);
        if (press.place == Lesson::any) {
            // Any one will do, by chance, and CanPress is not asked here.
            if (buttons.empty()) continue;
            Tap(buttons[random.Integer(0, static_cast<int>(buttons.size()))]);
            ++step;
            return true;
        }
        // With a stable order the first of several equally poor slots is taken. It uses the same
        // measure as Better, so the card goes where it was found to be an improvement.
        if (press.place == Lesson::poorest) std::ranges::stable_sort(buttons, {}, GradeIn);
        if (press.place != Lesson::eachInTurn) {
            // A negative place counts from the end: -1 among 5 buttons is number 4. One that falls
            // outside the list skips this step.
            const int count = static_cast<int>(buttons.size());
            const int place = press.place == Lesson::poorest ? 0
                              : press.place < 0              ? count + press.place
                                                             : press.place;
            if (place < 0 || place >= count || !CanPress(buttons[place])) continue;
            Tap(buttons[place]);
            ++step;
            return true;
        }
        // From here on the step stays where it is, so the same press comes again on a later turn,
        // until no button can be pressed or the card refuses.
        std::erase_if(buttons, [](const Ref<Button>& button) { return !CanPress(button); });
        // A card that takes no more is left alone.
        const bool isRefused = lesson.choice != Choice::None && !owned.empty() &&
                               std::ranges::equal(CountGoods(), owned, std::greater_equal<>());
        // Forgotten after each comparison, so that counts from one card do not judge the next.
        owned.clear();
        if (buttons.empty() || isRefused) continue;
        // Noted before the press and compared when this place is reached again. After {50, 8} a
        // count of {50, 7} shows that something was paid, and the presses go on; {50, 8} or more
        // means that the card took nothing.
        owned = CountGoods();
        hasPaid = true;
        // The counter runs on through the whole visit, so the buttons that can be pressed take
        // turns.
        Hold(buttons[presses++ % buttons.size()]);
        return true;
    }
    return false;
}

void Visit::Hold(const Ref<Button>& button) {
    constexpr int aWhile = 6;
    // Only a button with this control is held; others get a plain tap. For a held one GoOn counts
    // the turns down and lifts the finger.
    if (!button->Get<UIButtonCtrl>()) return Tap(button);
    BringIntoView(button->Object());
    input.Press(button->Object().GetRect()->InWorld().Centre());
    held = button;
    heldFor = aWhile;
}

// Those with a red dot have something to do, too.
bool Visit::OpenNextTab(const SceneObject& screen) {
    const std::vector<Ref<Button>> tabs = Named(screen, "menuButtons");
    // The counter is kept between calls, so no tab is opened twice in a visit. When it has passed
    // the last one, the result is false and the visit ends.
    while (++tab < std::ssize(tabs)) {
        const Ref<UIInGameMenuButton> face = tabs[tab]->Object().GetAbove<UIInGameMenuButton>();
        if (!face || !face->uiRedDot || !face->uiRedDot->Object().IsShown()) continue;
        // The presses of the lesson belong to the tab it was made for; on the others the usual
        // ones take their place for the rest of the visit.
        lesson.presses = usual;
        tabs[tab]->Click();
        return true;
    }
    return false;
}

}  // namespace lamp
