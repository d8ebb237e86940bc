#pragma once
#include <string_view>
#include <vector>

#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

struct CQuestBaseData;

// How something is done: the screen, and the buttons that are pressed there, one after the other.
struct Lesson {
    static constexpr int eachInTurn = 100;
    struct Press {
        std::string_view name;
        int place = eachInTurn;  // among those of that name, -1 the last; or each while it can be paid
        bool operator==(const Press&) const = default;
    };
    enum class Choice { None, EachSkill, Piece, Jewellery, Star };  // a card is chosen before

    std::vector<Press> presses;
    Choice choice = Choice::None;
    int content = 0;  // behind whose door the buttons are
    QuestShortcut place;
    bool operator==(const Lesson&) const = default;
};

// On any tab: many levels at once where there is enough for them, and all that waits to be taken.
extern const std::vector<Lesson::Press> usual;

// What the quest asks for; nothing when that is done on the road. Who enters a content also learns where its
// pay is spent.
std::vector<Lesson> LessonsOf(const CQuestBaseData& quest);

}  // namespace lamp
