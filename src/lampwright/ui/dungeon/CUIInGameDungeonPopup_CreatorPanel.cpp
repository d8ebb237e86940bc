/*
 * Shows a dungeon that starts from the first wave row, with foes in mixed skins, the time limit,
 * the highest stage, the record and a sample of the rewards. The shown step also leads to the
 * ladder on which the sweep finds its own step by clear level. Rewards on show and sweep gains go
 * through the same Draw, which takes in the player's highest stage.
 */
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup_CreatorPanel.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

using DungeonCreatorPanel = CUIInGameDungeonPopup_CreatorPanel;

DESCRIBE(CUIInGameDungeonPopup_CreatorPanel, DungeonTab, place, timeInfoText, maxReachStageText,
         highRecordText, descText, rewardItemCardList)

static const CStageData* HighestStage() {
    return Charts().GetStageData(UserStageData()->MaxStage);
}

static std::vector<CDropItemData> Draw(const CDungeonDataBase& wave, double times, bool isByChance) {
    return GetDungeonWaveRewardItems(HighestStage(), &dynamic_cast<const CDungeonWaveData&>(wave), times,
                                     isByChance);
}

const CDungeonDataBase* DungeonCreatorPanel::StepToShow() const {
    const auto& waves = DungeonWaveDataList();
    return waves.empty() ? nullptr : waves.front();
}

// A band of gloom, each one armed differently.
void DungeonCreatorPanel::SetupFigurePanel() {
    const int foe = dynamic_cast<const CDungeonWaveData&>(*step).Monster_Id;
    // The same foe id is repeated for each figure, so only the skins set below tell them apart.
    place->Setup(std::vector(place->SGs.size(), foe));
    for (int i = 0; i < std::ssize(place->SGs); ++i) {
        UiFigure& figure = *place->SGs[i];
        const auto look = std::make_shared<FigureSkin>("base-character");
        // Bodies repeat after five figures, armour and weapons after three, all counted from 1.
        // Figure 3 gets Monster_4 with Armor_1 and Weapon_1, and the whole sequence starts over at
        // figure 15.
        look->Add(figure.Data().Skin("Monster_" + ToText(i % 5 + 1)));
        look->Add(figure.Data().Skin("Monster_Armor_" + ToText(i % 3 + 1)));
        look->Add(figure.Data().Skin("Monster_Weapon_" + ToText(i % 3 + 1)));
        figure.SetSkin(look);
    }
}

void DungeonCreatorPanel::ShowStep() {
    SetupFigurePanel();
    // substr(3) cuts the first three characters off the formatted time, and throws if there are
    // fewer.
    timeInfoText->text =
        CGameUtils::prettySecondsTimeFormat(ToInt(Tunables().DungeonCreator_Limit_Time)).substr(3);
    maxReachStageText->text = ChartLabels::ConvertStageToStringFormat(HighestStage());
    descText->text = Localized(worldData->TextCode_Desc);
    highRecordText->text = ToText(ClearLevelOf(*step));
    FillCards(rewardItemCardList, RewardsOf(*step),
              [](UIRewardItemCard& card, const CDropItemData& reward) { card.Setup(&reward); });
}

Drops DungeonCreatorPanel::RewardsOf(const CDungeonDataBase& cleared) const {
    return Draw(cleared, 1, false);
}

const CDungeonDataBase* DungeonCreatorPanel::StepToSweep() const {
    // The record may exceed the cap: with a clear level of 40 and a maximum of 30, step 30 is
    // looked up. Without a shown step there is no ladder to search.
    return step ? FindStep(LadderOf(*step), std::min(ClearLevelOf(*step), Tunables().DungeonCreator_Max_Step))
                : nullptr;
}

Drops DungeonCreatorPanel::SweepGains(double times, const Drops&) const {
    // Ignores the promised drops and draws anew for the number of sweeps. StepToSweep must not be
    // null here, since its result is dereferenced.
    return Draw(*StepToSweep(), times, true);
}

}  // namespace lamp
