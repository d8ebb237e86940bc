/*
 * Finds the screen for a quest and opens it. Dungeon quests are settled first, since their id is
 * the dungeon itself; the rest run down the table of ways until a row fits. Open then shows the
 * popup and hands the tab to whichever interface the popup has, as a dungeon or as a menu index.
 */
#include "lampwright/ui/main/QuestShortcuts.h"

#include <limits>

#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

namespace {

struct Ids {
    int first, last;
};
// Its lowest value also tells Of that a row has no first id to count tabs from.
constexpr Ids anyId{std::numeric_limits<int>::min(), std::numeric_limits<int>::max()};
constexpr Ids Only(int id) {
    return {id, id};
}
constexpr double anyValue = -1;

// The first row that fits counts. Several ids lead to as many tabs in a row.
struct Way {
    ProgressType type;
    Ids ids;
    const char* popup;
    int firstTab = QuestShortcut::noTab;
    double value = anyValue;
};

// Open compares the popup with shop by address, not by text, and so does the defaulted ==. A shop
// row must use the constant, not a literal of its own.
constexpr const char* character = "UIInGameCharacterPopup";
constexpr const char* equipment = "UIInGameEquipmentPopup";
constexpr const char* skills = "UIInGameSkillPopup";
constexpr const char* summon = "UIInGameSummonPopup";
constexpr const char* dungeons = "UIInGameDungeonSelectPopup";
constexpr const char* shop = "UIInGameShopPopup";

// Rows for certain ids must stand above the anyId row of their type, or they would never be
// reached. UpgradeStat2 with id 4 fits none of its narrow rows and falls to the last, which opens
// the character popup without choosing a tab.
constexpr Way ways[] = {
    {ProgressType::Etc, Only(3), skills, 0},
    {ProgressType::Etc, Only(4), skills, 0},
    {ProgressType::Etc, Only(5), character, 1},
    {ProgressType::UpgradeStat, anyId, character, 0},
    {ProgressType::UpgradeStat2, {1, 2}, character, 1},
    {ProgressType::UpgradeStat2, Only(3), character, 4},
    {ProgressType::UpgradeStat2, Only(5), character, 5},
    {ProgressType::UpgradeStat2, anyId, character},
    {ProgressType::EquipItem, {1, 5}, equipment, 0},
    {ProgressType::EquipItem, anyId, equipment},
    {ProgressType::GearUpgrade, {1, 5}, equipment, 0},
    {ProgressType::GearUpgrade, anyId, equipment},
    {ProgressType::GearAwakening, {1, 5}, equipment, 0},
    {ProgressType::GearAwakening, anyId, equipment},
    {ProgressType::Merge, {1, 5}, equipment, 0},
    {ProgressType::Merge, anyId, equipment},
    {ProgressType::AdBuff, anyId, "UIInGameAdBuffPopup"},
    {ProgressType::Summon, {1, 3}, summon, 0},
    {ProgressType::Summon, Only(6), "UIInGamePartnerPopup", 0},
    {ProgressType::Summon, anyId, summon},
    {ProgressType::SkillUpgrade, anyId, skills, 0},
    {ProgressType::SkillAwakening, anyId, skills, 0},
    {ProgressType::EquipSkill, anyId, skills, 0},
    {ProgressType::GainItem, Only(8), equipment, 2},
    {ProgressType::GainItem, Only(9), equipment, 4},
    {ProgressType::GainItem, Only(10), shop},
    {ProgressType::UseItem, Only(1), character, 3, 7},
    {ProgressType::UseItem, Only(1), equipment, 4, 101},
};

// Both ends of the id range belong to it. UseItem with id 1 goes to the character popup for value
// 7 and to equipment for 101; with another value it fits no row.
bool Fits(const Way& way, const CQuestBaseData& quest) {
    return way.type == quest.Progress_Type && quest.Progress_Id >= way.ids.first &&
           quest.Progress_Id <= way.ids.last && (way.value == anyValue || way.value == quest.Progress_Value);
}

bool IsInDungeon(const CQuestBaseData& quest) {
    return quest.Progress_Type == ProgressType::ClearContents ||
           quest.Progress_Type == ProgressType::EnterContents;
}

}  // namespace

QuestShortcut QuestShortcut::Of(const CQuestBaseData& quest) {
    constexpr int tower = static_cast<int>(DungeonType::Tower);
    // Every dungeon but the tower stops at its card.
    if (IsInDungeon(quest)) return {dungeons, quest.Progress_Id, quest.Progress_Id != tower};
    for (const Way& way : ways) {
        if (!Fits(way, quest)) continue;
        // EquipItem with id 3 fits the row {1, 5} from tab 0 and gets tab 0 + 3 - 1 = 2. An anyId
        // row keeps its tab as it stands, because a distance from the lowest int means nothing.
        const bool countsUp = way.firstTab != noTab && way.ids.first != anyId.first;
        return {way.popup, countsUp ? way.firstTab + quest.Progress_Id - way.ids.first : way.firstTab};
    }
    // An empty shortcut, on which Open does nothing.
    return {};
}

// Leaves stopsAtCard false, so a mission goes through the dungeon's card where a quest would stop
// at it.
QuestShortcut QuestShortcut::OfMission(const CQuestBaseData& mission) {
    return IsInDungeon(mission) ? QuestShortcut{dungeons, mission.Progress_Id} : Of(mission);
}

// The shop opens over other popups.
void QuestShortcut::Open() const {
    if (!popup) return;
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    const Ref<CBasicPopup> opened =
        OpenScreen(popup == shop ? root->SubPopupPanel : root->MainPopupPanel, popup);
    // Without a tab the popup stays as its own Setup left it.
    if (!opened || tab == noTab) return;
    // Asked first, so a popup with both interfaces takes the number as a dungeon.
    if (auto* hall = dynamic_cast<PopupWithDungeons*>(opened.Get())) {
        const auto dungeon = static_cast<DungeonType>(tab);
        stopsAtCard ? hall->ShowCard(dungeon) : hall->OnClickUIInGameDungeonCards(dungeon);
    } else if (auto* tabs = dynamic_cast<PopupWithTabs*>(opened.Get())) {
        tabs->OnClickMenuButtons(tab);
    }
}

}  // namespace lamp
