/*
 * Holds the tables that say which buttons to press on which screen, and picks from them the
 * lessons that fit a quest. A quest is matched by its progress type and id, first against menus
 * and then against works. If the match means entering a content, the lessons for its tickets and
 * for spending its pay are added from pays. What belongs to no quest stands in habits as finished
 * lessons. The tables are copied into each other while the program starts, so their order in the
 * file matters.
 */
#include "lampwright/program/Lessons.h"

#include <algorithm>
#include <limits>

#include "lampwright/battle/RoadLamps.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup.h"
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"

namespace lamp {

// Goes through the last four tabs from the back, -1 to -4, and enhances on each. An entry without
// a number is pressed as long as it can be paid, while {"levelUpAllButton", 0} means the first
// button of that name.
const std::vector<Lesson::Press> usual{{"TabButtons", -1}, {"enhanceButton"},       {"TabButtons", -2},
                                       {"enhanceButton"},  {"TabButtons", -3},      {"enhanceButton"},
                                       {"TabButtons", -4}, {"enhanceButton"},       {"advanceButton"},
                                       {"awakenButton"},   {"levelUpAllButton", 0}, {"receiveAllButton", 0}};

namespace {

using enum ProgressType;
using Choice = Lesson::Choice;
using Presses = std::vector<Lesson::Press>;

const Presses summoning{{"arrUIInGameSummonButtons", 2},
                        {"arrUIInGameSummonButtons", 1},
                        {"arrUIInGameSummonButtons", 0},
                        {"arrUIInGameSummonButtons", 0}};
// The menu has to be chosen before the summon buttons are pressed, so this list begins with it.
const Presses summoningWeapons{{"menuButtons", 0},
                               {"arrUIInGameSummonButtons", 1},
                               {"arrUIInGameSummonButtons", 0},
                               {"arrUIInGameSummonButtons", 0}};
const Presses raising{{"enhanceButton"}};
const Presses rolling{{"menuButtons", 13}, {"randomAwakenButton"}};
// LessonsOf compares with this list by value to recognise quests that enter a content. Another row
// of works with exactly these presses would be treated as an entry too.
const Presses entering{{"entranceButton"}};
// Some of what there is, as much of it as he can pay.
const Presses buying = [] {
    // Six rounds of three presses, 18 in all: pick an offer, raise the amount to the most, buy.
    Presses presses;
    for (int offer = 0; offer < 6; ++offer)
        presses.insert(presses.end(),
                       {{"purchaseButton", Lesson::any}, {"maxButton", 0}, {"purchaseButton", 0}});
    return presses;
}();
// All tickets but one, which is for the next fight.
const Presses sweeping{{"sweepButton", 0}, {"maxButton", 0}, {"minusButtonCtrl", 0}, {"confirmButton", 0}};

constexpr int anyId = std::numeric_limits<int>::max();

// Both ends of the id range belong to it, and anyId leaves it open upwards.
struct Work {
    ProgressType type;
    int firstId, lastId;
    Presses presses;
    Choice choice = Choice::None;
};
// The first row that fits wins, so narrow ranges must stand before wide ones. Summon 4 finds
// summoningWeapons, while Summon 3 falls through to the row from 0 to anyId. An id in a gap, such
// as UpgradeStat2 with 3, has no lesson.
const Work works[] = {
    {UpgradeStat, 0, anyId, usual},
    {UpgradeStat2, 1, 2, usual},
    {UpgradeStat2, 5, 5, {{"advanceButton"}, {"awakenButton"}}},
    {EquipItem, 1, 2, {{"autoEquipButton", 0}}},
    {EquipItem, 3, 3, {{"acquireButton"}, {"autoEquipButton", 0}, {"enhanceButton"}}},
    {GearUpgrade, 1, 2, {{"awakenButton", 0}, {"enhanceButton"}}, Choice::Piece},
    {GearUpgrade, 3, 3, {{"acquireButton"}, {"enhanceButton"}}},
    {GearUpgrade, 4, anyId, raising},
    {Merge, 0, anyId, {{"mergeAllButton", 0}, {"autoEquipButton", 0}}},
    {Summon, 4, 5, summoningWeapons},
    {Summon, 0, anyId, summoning},
    {EquipSkill,
     0,
     anyId,
     {{"equipButton", 0}, {"arrUIInGameSkillSlotButtons", Lesson::poorest}},
     Choice::BetterSkill},
    {SkillUpgrade, 0, anyId, {{"enhanceButton", 0}}, Choice::EachSkill},
    {Etc, 3, 3, {{"awakenButton", 0}}, Choice::EachSkill},
    {AdBuff, 0, anyId, {{"lightButton"}}},
    {UseItem, 1, 1, rolling},
    {EnterContents, 0, anyId, entering},
    {ClearContents, 0, anyId, entering},
};

// Menus that hold something again and again.
const std::pair<int, const char*> menus[] = {
    {3, "UIInGameMissionPopup"}, {5, "UIInGamePassPopup"}, {11, "UIInGameCollectionPopup"}};

constexpr const char* character = "UIInGameCharacterPopup";
using Hero = CUIInGameCharacterPopup;

// One opens the other.
const Presses training = [] {
    // Twelve rounds of two presses. They alternate because enhancing can make the evolution
    // possible and the evolution can make further enhancing possible.
    Presses presses;
    for (int step = 0; step < 12; ++step)
        presses.insert(presses.end(), {{"enhanceButton"}, {"evolutionButton"}});
    return presses;
}();

// Ties a content to a screen where what it yields is spent. Without a place the popup is null, and
// LessonsOf then uses the quest's own place and content.
struct Pay {
    DungeonType content;
    QuestShortcut place;  // none: behind the content's own door
    Presses presses;
    Choice choice = Choice::None;
};
// A content may have several rows, and each one becomes a lesson of its own: WorldBoss has three.
// One without a row, such as Skill, adds none.
const Pay pays[] = {
    {DungeonType::Wave, {character, Hero::JewelStat}, raising},
    {DungeonType::WorldBoss, {character, Hero::Relic}, raising},
    {DungeonType::WorldBoss, {character, Hero::CloverStat}, raising},
    {DungeonType::WorldBoss, {character, Hero::SuperAwaken}, rolling},
    {DungeonType::Partner, {"UIInGamePartnerPopup", 1}, raising},
    {DungeonType::Acc,
     {"UIInGameEquipmentPopup", 6},
     {{"equipButton"}, {"enhanceButton"}},
     Choice::Jewellery},
    {DungeonType::UnderWorld, {character, Hero::Essence}, {{"EnhanceAllButtonCtrl", 0}}},
    {DungeonType::Body, {character, Hero::Body}, training},
    {DungeonType::Rune, {"UIInGameSummonPopup", 3}, {{"summonButton"}}},
    {DungeonType::Atlas, {character, Hero::Atlas}, raising},
    {DungeonType::Atlas, {"UIInGameObservatoryPopup"}, {{"activateButton"}, {"enhanceButton"}}, Choice::Star},
    {DungeonType::Orc, {character, Hero::Orc}, raising},
    {DungeonType::Penet, {}, {{"upgradeButton"}}},
};

// The finds or ornaments of each grade; then those of the next are open.
const Presses collecting{{"menuButtons", 9},      {"enhanceAllButton", 0}, {"menuButtons", 10},
                         {"enhanceAllButton", 0}, {"menuButtons", 11},     {"enhanceAllButton", 0},
                         {"menuButtons", 12},     {"enhanceAllButton", 0}, {"menuButtons", 13},
                         {"enhanceAllButton", 0}, {"menuButtons", 14},     {"enhanceAllButton", 0}};

constexpr const char* guild = "UIInGameGuildPopup";
constexpr int raid = 2, guildShop = 6;  // tabs
constexpr const char* festival = "UIInGameSpecialEventPopup";
constexpr int bingo = 2, boardGame = 3, exchange = 5;

constexpr const char* equipment = "UIInGameEquipmentPopup";
constexpr const char* companions = "UIInGamePartnerPopup";
using Things = CUIInGameEquipmentPopup;
// Serves in habits both as the content and as the number handed to the dungeon popup, so the two
// stay equal.
constexpr int soot = static_cast<int>(DungeonType::Orc);

// Which of the hearths, or what kind of jewellery.
void ChooseKind(int content, Presses& presses) {
    const bool isHearth = content == static_cast<int>(DungeonType::Skill);
    // Put at the front, because the kind must be chosen before the entrance or the sweep is
    // pressed. The two button names differ in their case and have to be kept as they are. Other
    // contents leave the list unchanged.
    if (isHearth || content == static_cast<int>(DungeonType::Acc))
        presses.insert(presses.begin(), {isHearth ? "menubuttons" : "menuButtons", Lesson::any});
}

bool AsksForTickets(int content) {
    // A content without a world row asks for no tickets, and so gets no lesson for sweeping.
    const CWorldData* world = WorldOf(static_cast<DungeonType>(content));
    return world && world->Entry_Goods_Id > 0;
}

}  // namespace

// Each row gives presses, choice, content and place, and patience only where 40 taps are not
// enough. The rows copy lists such as buying and collecting during start-up, and globals of one
// file are set up from top to bottom. Moved above those lists, this one would copy them while they
// are still empty.
const std::vector<Lesson> habits{
    {{{"equipButton", 0}, {"slotButtons", Lesson::poorest}}, Choice::BetterCompanion, 0, {companions, 1}},
    {{{"enhanceButton"}, {"awakenButton"}}, Choice::EachCompanion, 0, {companions, 1}},
    {buying, Choice::None, 0, {companions, 3}},
    {{{"advanceButton"}, {"awakenButton"}}, Choice::None, 0, {character, Hero::CharGrade}},
    {raising, Choice::EachSkill, 0, {"UIInGameSkillPopup", 0}},
    {raising, Choice::EachPiece, 0, {equipment, Things::Weapon}},
    {raising, Choice::EachPiece, 0, {equipment, Things::Armor}},
    {{{"purchaseButton"}, {"enhanceButton"}}, Choice::None, 0, {equipment, Things::Costume}},
    {{{"receiveButton", 0}}, Choice::None, 0, {"UIInGameArcheologyPopup"}},
    {{{"arrUIInGameSummonButtons"}}, Choice::None, 0, {equipment, Things::Gogo}},
    {collecting, Choice::None, 0, {equipment, Things::Gogo}},
    {{{"arrUIInGameSummonButtons", 1}}, Choice::None, 0, {equipment, Things::Decoration}},
    {collecting, Choice::None, 0, {equipment, Things::Decoration}},
    // The first halo, as long as he wears none of the three.
    {{{"arrUIInGameSummonButtons"}, {"enhanceButton"}, {"equipButton", -3}},
     Choice::None,
     0,
     {equipment, Things::Aura}},
    {{{"decompositionButton", 0}}, Choice::SpareJewellery, 0, {equipment, Things::Acc}},
    {{{"autoResetButton", 0}, {"awakenbutton"}}, Choice::Planet, 0, {character, Hero::Awaken}},
    {{{"tradeRewardCard", 0}}, Choice::None, soot, {"UIInGameDungeonSelectPopup", soot}},
    {entering, Choice::None, 0, {"UIInGameArenaPopup"}},
    {{{"guildJoinButton", 0}}, Choice::None, 0, {"UIInGameGuildSearchPopup"}},
    {{{"attendanceButton", 0}}, Choice::None, 0, {guild, 0}},
    {entering, Choice::None, 0, {guild, raid}},
    {sweeping, Choice::None, 0, {guild, raid}},
    {buying, Choice::None, 0, {guild, guildShop}},
    {{{"stampButton"}, {"receiveButton", 0}, {"nextButton", 0}}, Choice::None, 0, {festival, bingo}},
    {{{"diceButton"}}, Choice::None, 0, {festival, boardGame}, 160},  // each throw is a walk
    {buying, Choice::None, 0, {festival, exchange}},
    {{{"menuButtons", 13}, {"valueRandomAwakenButton"}}, Choice::None, 0, {character, Hero::SuperAwaken}},
    {{{"takeWalkButton", 0}, {"applyButton", 0}}, Choice::None, 0, {"UIInGameTakeWalkPopup"}},
    {{{"receiveAllButton", 0}}, Choice::None, 0, {"UIInGamePostPopup"}},
    {{{"receiveAllButton", 0}}, Choice::None, 0, {"UIInGameShopPopup", 0}},
};

// The first lesson is the quest's own task. Only entering a content brings more, in the order
// enter, sweep, spend. An empty result means that no table knows the quest.
std::vector<Lesson> LessonsOf(const CQuestBaseData& quest) {
    // works has no row for OpenMenu, so such a quest is either found here or gets no lesson at
    // all.
    for (const auto& [id, popup] : menus)
        if (quest.Progress_Type == OpenMenu && quest.Progress_Id == id)
            return {{usual, Choice::None, 0, {popup}}};
    const auto* work = std::ranges::find_if(works, [&](const Work& each) {
        return each.type == quest.Progress_Type && each.firstId <= quest.Progress_Id &&
               quest.Progress_Id <= each.lastId;
    });
    if (work == std::end(works)) return {};
    const QuestShortcut place = QuestShortcut::Of(quest);
    const bool isEntered = work->presses == entering;
    // The content is given only for an entry. Elsewhere 0 says that the buttons lie behind no
    // content's door.
    std::vector<Lesson> lessons{{work->presses, work->choice, isEntered ? quest.Progress_Id : 0, place}};
    if (!isEntered) return lessons;
    if (AsksForTickets(quest.Progress_Id))
        lessons.push_back({sweeping, Choice::None, quest.Progress_Id, place});
    // Has to run before the pay lessons are added, since those open other screens where no kind is
    // chosen this way. For Skill with tickets, both the entry and the sweep now begin with
    // "menubuttons".
    for (Lesson& lesson : lessons) ChooseKind(quest.Progress_Id, lesson.presses);
    // No break after a match, so all rows of the content are taken. A WorldBoss quest with tickets
    // ends up with five lessons: enter, sweep and three ways to spend.
    for (const Pay& pay : pays) {
        if (static_cast<int>(pay.content) != quest.Progress_Id) continue;
        const bool isHere = !pay.place.popup;
        lessons.push_back(
            {pay.presses, pay.choice, isHere ? quest.Progress_Id : 0, isHere ? place : pay.place});
    }
    return lessons;
}

}  // namespace lamp
