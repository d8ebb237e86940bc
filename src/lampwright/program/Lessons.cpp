#include "lampwright/program/Lessons.h"

#include <algorithm>
#include <limits>

#include "lampwright/data/charts/EventRows.h"
#include "lampwright/ui/growth/CUIInGameCharacterPopup.h"

namespace lamp {

const std::vector<Lesson::Press> growing{{"TabButtons", -1}, {"enhanceButton"},  {"TabButtons", -2},
                                         {"enhanceButton"},  {"TabButtons", -3}, {"enhanceButton"},
                                         {"TabButtons", -4}, {"enhanceButton"},  {"advanceButton", 0}};

namespace {

using enum ProgressType;
using Choice = Lesson::Choice;
using Presses = std::vector<Lesson::Press>;

const Presses summoning{{"arrUIInGameSummonButtons", 2},
                        {"arrUIInGameSummonButtons", 1},
                        {"arrUIInGameSummonButtons", 0},
                        {"arrUIInGameSummonButtons", 0}};
const Presses summoningWeapons{{"menuButtons", 0},
                               {"arrUIInGameSummonButtons", 1},
                               {"arrUIInGameSummonButtons", 0},
                               {"arrUIInGameSummonButtons", 0}};
const Presses raising{{"enhanceButton"}};

constexpr int anyId = std::numeric_limits<int>::max();

struct Work {
    ProgressType type;
    int firstId, lastId;
    Presses presses;
    Choice choice = Choice::None;
};
const Work works[] = {
    {UpgradeStat, 0, anyId, growing},
    {UpgradeStat2, 1, 2, growing},
    {UpgradeStat2, 5, 5, {{"advanceButton", 0}}},
    {EquipItem, 1, 2, {{"autoEquipButton", 0}}},
    {EquipItem, 3, 3, {{"acquireButton", 0}, {"equipButton"}}},
    {GearUpgrade, 1, 2, {{"awakenButton", 0}, {"enhanceButton"}}, Choice::Piece},
    {GearUpgrade, 3, anyId, raising},
    {Merge, 0, anyId, {{"mergeAllButton", 0}, {"autoEquipButton", 0}}},
    {Summon, 4, 5, summoningWeapons},
    {Summon, 0, anyId, summoning},
    {EquipSkill, 0, anyId, {{"equipButton", 0}, {"arrUIInGameSkillSlotButtons", 0}}, Choice::EachSkill},
    {SkillUpgrade, 0, anyId, {{"enhanceButton", 0}}, Choice::EachSkill},
    {Etc, 3, 3, {{"awakenButton", 0}}, Choice::EachSkill},
    {AdBuff, 0, anyId, {{"lightButton"}}},
    {UseItem, 1, 1, {{"randomAwakenButton", 0}, {"randomAwakenButton", 0}}},
    {EnterContents, 0, anyId, {}},
    {ClearContents, 0, anyId, {}},
};

constexpr const char* character = "UIInGameCharacterPopup";
using Hero = CUIInGameCharacterPopup;

struct Pay {
    DungeonType content;
    QuestShortcut place;
    Presses presses;
};
const Pay pays[] = {
    {DungeonType::WorldBoss, {character, Hero::Relic}, raising},
    {DungeonType::Partner, {"UIInGamePartnerPopup", 1}, raising},
    {DungeonType::Acc, {"UIInGameEquipmentPopup", 6}, {{"equipButton"}, {"enhanceButton"}}},
    {DungeonType::Body, {character, Hero::Body}, {{"enhanceButton"}, {"evolutionButton"}}},
    {DungeonType::Rune, {"UIInGameSummonPopup", 3}, {{"summonButton"}}},
    {DungeonType::Atlas, {character, Hero::Atlas}, raising},
    {DungeonType::Orc, {character, Hero::Orc}, raising},
};

}  // namespace

std::vector<Lesson> LessonsOf(const CQuestBaseData& quest) {
    const auto* work = std::ranges::find_if(works, [&](const Work& each) {
        return each.type == quest.Progress_Type && each.firstId <= quest.Progress_Id &&
               quest.Progress_Id <= each.lastId;
    });
    if (work == std::end(works)) return {};
    const bool isEntered = work->type == EnterContents || work->type == ClearContents;
    std::vector<Lesson> lessons{
        {work->presses, work->choice, isEntered ? quest.Progress_Id : 0, QuestShortcut::Of(quest)}};
    for (const Pay& pay : pays)
        if (isEntered && static_cast<int>(pay.content) == quest.Progress_Id)
            lessons.push_back({pay.presses, Choice::None, 0, pay.place});
    return lessons;
}

}  // namespace lamp
