/*
 * Groups the steps into one ladder per planet and shows the first planet whose last step is still
 * ahead; only when there is none does menuIdx choose. A click sets menuIdx and asks StepToShow,
 * and ShowStep then sets menuIdx to the planet really shown. The menu derives its locks from the
 * same ladders, and a further panel lists the stats won so far.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_UniversePanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using DungeonUniversePanel = CUIInGameDungeonPopup_UniversePanel;

DESCRIBE(CUIInGameDungeonPopup_UniversePanel, StepTab, menuButtons, inGameStatCardList, planetScroll,
         wonPanel)

static const CDungeonUniverseData& UniverseRow(const CDungeonDataBase& step) {
    return dynamic_cast<const CDungeonUniverseData&>(step);
}
static int PlanetOf(const CDungeonDataBase& step) {
    // Types count from 1 and planets from 0. A type of 0 would give -1, which SetupMenuPanel
    // skips.
    return static_cast<int>(UniverseRow(step).Universe_Type) - 1;
}

// By planet, in the order of the climb; those without steps are passed over.
static std::map<int, StepLadder> Ladders() {
    std::map<int, StepLadder> ladders;
    // The map sorts by planet, and each ladder keeps the order of StepsOf. A ladder exists only
    // once a step is added, so back() and [0] need no check for an empty one.
    for (const CDungeonDataBase* step : StepsOf(DungeonType::Universe))
        ladders[PlanetOf(*step)].push_back(step);
    return ladders;
}

void DungeonUniversePanel::Created() {
    StepTab::Created();
    ListenToEach(menuButtons, this, &DungeonUniversePanel::OnClickMenuButtons);
}

const CDungeonDataBase* DungeonUniversePanel::StepToShow() const {
    const auto ladders = Ladders();
    // A planet counts as cleared when its last step is, and an uncleared one takes precedence over
    // menuIdx.
    for (const auto& [planet, ladder] : ladders)
        if (IsAhead(*ladder.back())) return NextToClear(ladder);
    const auto chosen = ladders.find(menuIdx);
    return chosen == ladders.end() ? nullptr : NextToClear(chosen->second);
}

void DungeonUniversePanel::ShowStep() {
    StepTab::ShowStep();
    difficultTypeText->text = Localized(UniverseRow(*step).TextCode_Name);
    // Replaces a clicked index by the planet on show. It has to come before SetupMenuPanel, which
    // lights the button at menuIdx.
    menuIdx = PlanetOf(*step);
    SetupMenuPanel();
    SetupStatsInfoPanel();
    CloseCleared();
}

void DungeonUniversePanel::SetupMenuPanel() {
    // All are hidden first, so that buttons of planets without steps stay hidden.
    for (const auto& button : menuButtons) button->Object().SetActive(false);
    bool isOpen = true;
    for (const auto& [planet, ladder] : Ladders()) {
        const bool isCleared = !IsAhead(*ladder.back());
        if (planet < 0 || planet >= std::ssize(menuButtons)) continue;
        UIInGameMenuButton_Universe& button = *menuButtons[planet];
        button.Object().SetActive(true);
        button.SetText(Localized(UniverseRow(*ladder[0]).TextCode_Name));
        button.SetActiveOnImage(planet == menuIdx);
        button.SetActiveClearedPanel(isCleared);
        button.SetActiveLockPanel(!isOpen);
        // Hands this planet's state on to the next: with planet 0 cleared and planet 1 not, both
        // are open and planet 2 is locked.
        isOpen = isCleared;
    }
}

void DungeonUniversePanel::SetupStatsInfoPanel() {
    const CStatManagedData& won = InGameBuffManager::Instance()->CharacterStatus.UniverseDungeonStatData;
    std::vector<const CStatData*> stats;
    // Entries whose id has no stat row are left out, and with none left the whole panel is hidden.
    for (const auto& entry : won.DicStatListDatas)
        if (const CStatData* stat = Charts().GetStatData(entry.first)) stats.push_back(stat);
    wonPanel->SetActive(!stats.empty());
    FillCards(inGameStatCardList, stats, [&won](UIInGameStatCard& card, const CStatData* stat) {
        card.Setup(stat, won.GetValue(stat->Status_Type));
    });
}

std::string DungeonUniversePanel::TaskOf(const CDungeonDataBase& shown) const {
    const CDungeonUniverseData& row = UniverseRow(shown);
    // A stat goes before a slot, and numbers below 1 mean there is none. The value is a fraction:
    // 0.05 is passed on as 5 percent.
    if (row.Reward_Stat_Id >= 1) {
        const CStatData* stat = Charts().GetStatData(row.Reward_Stat_Id);
        return stat ? Localized(stat->TextCode_Name) + " " +
                          CGameUtils::ToCurrencyString(row.Reward_Stat_Value * 100, StatusValueType::Percent)
                    : "";
    }
    return row.Reward_Slot < 1 ? ""
                               : Localized("Msg_PowerAwakenSlotOpen",
                                           {Localized(row.TextCode_Name), ToText(row.Reward_Slot)});
}

void DungeonUniversePanel::OnClickMenuButtons(int idx) {
    menuIdx = idx;
    step = StepToShow();
    ShowAgain();
    // Compares the click with the planet that ShowStep settled on: clicking 3 while 1 is being
    // climbed brings the message, clicking 0 does not.
    if (idx > menuIdx) AlertText("Msg_StepLocked");
}

}  // namespace lamp
