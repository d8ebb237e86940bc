/*
 * Draws the tabs of stepped contents around one shared value, the shown step. A card or an arrow
 * ends in Choose, which stores the new step and calls the virtual ShowStep; the subclasses run
 * StepTab's version first and then refresh their cards or arrows. Both find their steps through
 * Band, so neither leads from the normal half of a ladder into the hard one. A step must be set
 * before ShowStep, Band or CloseCleared runs.
 */
#include "lampwright/ui/dungeon/StepTabs.h"

#include <algorithm>

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(StepTab, DungeonTab, difficultText, place, uiRewardItemCards)
OPTIONAL_FIELDS(StepTab, difficultTypeText, titlePanel, timeInfoText, killCountText, descText, clearedText)
DESCRIBE(LadderTab, StepTab, difficultScrollRect, difficultCardList)
DESCRIBE(ArrowTab, StepTab, leftButton, rightButton)
DESCRIBE(WideArrowTab, ArrowTab)

std::string StepTab::KillText(int kills) {
    return Localized("Name_MonsterNumber", {ToText(kills)});
}

std::string StepTab::TaskOf(const CDungeonDataBase& shown) const {
    // A step with a number of kills shows that number. Otherwise it is a duel, named after the
    // last foe in the list, and without a known foe the text is empty.
    if (shown.Kills() > 0) return KillText(shown.Kills());
    const std::vector<int> foes = shown.Foes();
    const CMonsterData* foe = foes.empty() ? nullptr : Charts().GetMonsterData(foes.back());
    return foe ? Localized("Name_Duel", {Localized(foe->TextCode_Name)}) : "";
}

void StepTab::ShowReceived(bool areReceived) {
    for (const auto& card : uiRewardItemCards) card->SetActiveReceivedPanel(areReceived);
}

void StepTab::CloseCleared() {
    // Button and text take turns, so exactly one of them is on. The tab must have a clearedText,
    // which is optional elsewhere.
    entranceButton->Object().SetActive(IsAhead(*step));
    clearedText->Object().SetActive(!IsAhead(*step));
}

void StepTab::Centre(const ScrollView& list, int row, size_t rows) {
    // The layout has to be brought up to date first, as the content's height is read from it
    // below.
    Rebuild(list.content);
    // The half aims at the middle of the row. Row 4 of 10 in a list 1000 high with a view of 300
    // lies at 450, so the list moves to 450 - 150 = 300. There must be at least one row.
    const float place = (static_cast<float>(row) + 0.5f) / static_cast<float>(rows);
    const float height = list.content->Height(), view = list.Get<Rect>()->Height();
    // Row 0 of the same list would give 50 - 150 = -100 and is held at 0. The inner max keeps the
    // upper bound from falling below 0 when the list is shorter than its view, which std::clamp
    // does not allow.
    list.content->anchoredPosition.y =
        std::clamp(place * height - view / 2, 0.f, std::max(0.f, height - view));
}

void StepTab::Choose(const CDungeonDataBase* chosen) {
    if (!chosen) return;
    step = chosen;
    // Virtual, so the subclass redraws its own parts as well.
    ShowStep();
}

StepLadder StepTab::Band() const {
    StepLadder band = LadderOf(*step);
    // isHard is taken once, from the shown step; the steps of the other half are dropped.
    std::erase_if(band, [isHard = IsHard(*step)](const auto* other) { return IsHard(*other) != isHard; });
    return band;
}

void StepTab::ShowStep() {
    const bool isHard = IsHard(*step);
    difficultText->text = StepText(*step);
    if (difficultTypeText) {
        difficultTypeText->text = isHard ? "Hard" : "Normal";
        difficultTypeText->colour = isHard ? badTone : CGameUtils::ConvertHexcodeToColor("28F1FF");
    }
    if (titlePanel) titlePanel->colour = isHard ? badTone : Colour();
    if (timeInfoText)
        timeInfoText->text = CGameUtils::prettySecondsTimeFormat(ToInt(step->Limit_Time)).substr(3);
    if (killCountText) killCountText->text = TaskOf(*step);
    if (descText) descText->text = Localized(worldData->TextCode_Desc);
    place->Setup(FoesOf(*step));
    FillCards(uiRewardItemCards, RewardsOf(*step),
              [](UIRewardItemCard& card, const CDropItemData& reward) { card.Setup(&reward); });
}

void LadderTab::ShowStep() {
    StepTab::ShowStep();
    SetDifficultPanel();
}

void LadderTab::SetDifficultPanel() {
    StepLadder steps = Band();
    // The cards run from top to bottom, so the order is turned to put the first step lowest.
    std::ranges::reverse(steps);
    FillCards(difficultCardList, steps, [this](UIInGameDungeonDifficultCard& card, const auto* row) {
        // The row comes before the select image, because a card's Setup may set colours that the
        // selection then replaces.
        card.Setup(row);
        card.SetActiveSelectImage(row == step);
    });
    ListenToEach(difficultCardList, this, &LadderTab::OnClickDifficultCard);
}

void LadderTab::MoveToStep() {
    const StepLadder steps = Band();
    const auto place = std::ranges::find(steps, step) - steps.begin();
    // The list is drawn in reverse, so the place is counted from the other end: the first of 10
    // steps has place 0 and row 9.
    Centre(*difficultScrollRect, static_cast<int>(std::ssize(steps) - 1 - place), steps.size());
}

void LadderTab::OnClickDifficultCard(int idx) {
    // The row is read from the card, since idx counts the reversed cards and would not fit Band.
    const CDungeonDataBase* row = difficultCardList.at(idx)->DungeonDataBase();
    if (!row) return;
    // With 7 cleared, step 8 passes and step 9 is refused.
    if (ClearLevelOf(*row) + 1 < NumberOf(*row)) return AlertText("Msg_StepLocked");
    Choose(row);
}

void ArrowTab::Created() {
    StepTab::Created();
    leftButton->onClick.Add(this, &ArrowTab::OnClickLeftButton);
    rightButton->onClick.Add(this, &ArrowTab::OnClickRightButton);
}

const CDungeonDataBase* ArrowTab::Neighbour(int side) const {
    // Null before a step is chosen, beyond what the player has opened, and at the ends of the
    // band: at step 120 of a ladder with 120 easy steps there is no right neighbour, even if 121
    // is open.
    return step ? FindOpenStep(Band(), *step, side) : nullptr;
}

void ArrowTab::ShowStep() {
    StepTab::ShowStep();
    leftButton->Object().SetActive(Neighbour(-1) != nullptr);
    rightButton->Object().SetActive(Neighbour(1) != nullptr);
}

}  // namespace lamp
