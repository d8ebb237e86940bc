/*
 * Fills the cards of the hall from a world row and decides whether the player may enter. WhyClosed
 * tries its conditions in turn and gives the first reason that holds; an empty optional means
 * open. WorldCard::Setup draws the lock from that answer, and both derived cards call it first,
 * before they add their tickets or their progress line.
 */
#include "lampwright/ui/dungeon/WorldCards.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/CharGradeName.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/dungeon/StepLadder.h"
#include "lampwright/ui/dungeon/UIDungeonPlace.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(WorldCard, Component, button, titleText, iconImage, placeImages, lockPanel, lockText,
         contentsLockPanel)
DESCRIBE(UIInGameDungeonCard, WorldCard, goodsPanel)
DESCRIBE(UIInGameContentsCard, WorldCard, descText)

static std::optional<std::string> WhyBelowGrade() {
    // Only the first entry counts here; an empty list falls back to grade 1.
    const auto& grades = Tunables().Partner_Slot_Open_Grade;
    const int needed = grades.empty() ? 1 : grades[0];
    if (UserProfileData()->HasCharGrade(needed)) return {};
    return Localized("Msg_OpenGrade", {CharGradeName(needed)});
}

static std::optional<std::string> WhyBelowLevel(int needed) {
    if (UserProfileData()->Level >= needed) return {};
    return Localized("Msg_NeedLevel", {ToText(needed)});
}

// The order decides which reason is shown: a world that isn't open says so whatever the stage. A
// Stage_Limit of 30 holds back a MaxStage of 29 and lets 30 pass; 0 or less asks for no stage.
std::optional<std::string> WhyClosed(const CWorldData& world) {
    if (world.Open != OpenType::Open) return "ComingSoon";
    if (world.Stage_Limit >= 1 && UserStageData()->MaxStage < world.Stage_Limit)
        return Localized("Msg_WingUnlock", {Charts().ConvertStageToStringFormat(world.Stage_Limit)});
    if (world.DungeonType == DungeonType::Partner) return WhyBelowGrade();
    // openLevel points to a member of the tunables. Without a row or a member there is no level to
    // reach.
    const Content* content = FindContent(world.DungeonType);
    return content && content->openLevel ? WhyBelowLevel(Tunables().*content->openLevel) : std::nullopt;
}

void WorldCard::Setup(const CWorldData* world) {
    worldData = world;
    const auto reason = WhyClosed(*world);
    titleText->text = world->Open == OpenType::Open ? Localized(world->TextCode_Name) : "";
    ShowPicture(iconImage, AtlasType::UIAtlas, world->Icon);
    ShowPlace(placeImages, *world);
    lockPanel->Object().SetActive(reason.has_value());
    lockText->text = reason.value_or("");
    SetupContentsLockPanel();
}

// Without a guide quest the flag stays false and the next Setup tries again. After that the
// targets are fixed, so a card must keep its DungeonType. With quest 12 running, a quest 12 or 15
// is added and 9 is left out.
void WorldCard::SetupContentsLockPanel() {
    const InGameQuestDataPtr& guide = Quests().curGuideQuest;
    if (!guide || std::exchange(isContentsLockSetUp, true)) return;
    for (const CGuideQuestData* quest : GuideQuestDataList())
        if ((quest->Progress_Type == ProgressType::EnterContents ||
             quest->Progress_Type == ProgressType::ClearContents) &&
            quest->Progress_Id == static_cast<int>(worldData->DungeonType) &&
            quest->Quest_Id >= guide->questBaseData->Quest_Id)
            contentsLockPanel->AddTargetQuest(quest->Quest_Id);
    contentsLockPanel->Setup();
}

void UIInGameDungeonCard::Setup(const CWorldData* world) {
    WorldCard::Setup(world);
    goodsPanel->Object().SetActive(!WhyClosed(*world));
    goodsPanel->Setup(world->Entry_Goods_Id);
}

// Of several ladders the last one that the player has begun.
static const CDungeonDataBase* StepReached(DungeonType content) {
    // The first step stands in until some step's number equals its cleared level; a later match
    // replaces an earlier one, and no steps give null.
    const CDungeonDataBase* reached = nullptr;
    for (const CDungeonDataBase* step : StepsOf(content)) {
        if (!reached) reached = step;
        if (NumberOf(*step) == ClearLevelOf(*step)) reached = step;
    }
    return reached;
}

void UIInGameContentsCard::Setup(const CWorldData* world) {
    WorldCard::Setup(world);
    const CDungeonDataBase* reached = StepReached(world->DungeonType);
    descText->text = reached ? Charts().GetDungeonLocalizeText(reached, NumberOf(*reached)) : "";
}

}  // namespace lamp
