#pragma once
#include <string_view>
#include <vector>

#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

struct CQuestBaseData;

// How something is done: the screen, and the buttons that are pressed there, one after the other.
struct Lesson {
    // Among the buttons of a name: each while it can be paid, the slot with the least in it, or any.
    static constexpr int eachInTurn = 100, poorest = 101, any = 102;
    struct Press {
        std::string_view name;
        int place = eachInTurn;  // or its number, -1 the last
        bool operator==(const Press&) const = default;
    };
    enum class Choice {  // a card is chosen before
        None,
        EachSkill,
        BetterSkill,  // than the least that is in use
        EachCompanion,
        BetterCompanion,
        Piece,
        EachPiece,
        Jewellery,
        SpareJewellery,
        Star,
        Planet
    };

    std::vector<Press> presses;
    Choice choice = Choice::None;
    int content = 0;  // behind whose door the buttons are
    QuestShortcut place;
    int patience = 40;  // in taps
    bool operator==(const Lesson&) const = default;
};

// On any tab: many levels at once where there is enough for them, and all that waits to be taken.
extern const std::vector<Lesson::Press> usual;

// What the quest asks for; nothing when that is done on the road. Who enters a content also learns where its
// pay is spent.
std::vector<Lesson> LessonsOf(const CQuestBaseData& quest);

// What no quest teaches: from this stage on he finds it by himself.
constexpr int knowsTheGameAt = 160;
extern const std::vector<Lesson> habits;

}  // namespace lamp
