#pragma once
#include <span>
#include <vector>

namespace lamp {

enum class DungeonType;
class SystemScriptableData;
struct CDungeonDataBase;
struct CWorldData;

// What everybody may ask about a content beside the road. Each has one line, in `Contents.cpp`. The rest is
// asked of its rows, of its world's row, of the player's record and, in the battle, of its mode.
struct Content {
    // Whether its rows are climbed one after the other. Many ladders begin anew, and harder, after their
    // hundred and twentieth step; where nothing is climbed, several rows may make one tier.
    enum Climb { Tiers, Steps, StepsThenHardSteps };

    DungeonType type{};
    const char* logName = "";  // in the server log
    std::vector<const CDungeonDataBase*> (*rows)() = nullptr;
    Climb climb = Steps;
    int SystemScriptableData::*lastStep = nullptr;  // a tunable that may end the ladder before its chart does
    int SystemScriptableData::*openLevel = nullptr;  // of the hero, beside what its world asks for
    const char* stepName = "Name_Step";              // where its steps are chosen,
    const char* placeName = nullptr;                 // and elsewhere, when that differs
    bool questsCountAnew = false;                    // not what was cleared before the quest came

    static constexpr int easySteps = 120;
};

std::span<const Content> AllContents();
const Content* FindContent(DungeonType type);
const CWorldData* WorldOf(DungeonType content);

// All steps of a content, in the order of its chart.
std::vector<const CDungeonDataBase*> StepsOf(DungeonType content);

}  // namespace lamp
