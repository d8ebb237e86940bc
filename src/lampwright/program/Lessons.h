#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/SceneObject.h"
#include "engine/ui/Controls.h"
#include "lampwright/types/QuestTypes.h"

namespace lamp {

class CBasicPopup;
struct CQuestBaseData;

bool CanPress(const Ref<Button>& button);                     // neither grey nor too dear
bool IsNamed(const Button& button, std::string_view name);  // some cards have their button inside

// What a guide quest teaches: which buttons of its screen do the work. Once learned, it is done again whenever the
// player has something to spend.
struct Lesson {
    static constexpr int all = 100, ofCard = 101;
    struct Press {
        std::string_view name;
        int place = all;  // among those of the same name, -1 the last; all: each in turn while one can be paid
    };

    ProgressType type;
    int firstId, lastId;
    std::vector<Press> presses;
    enum class Choice { None, EachSkill, Piece } choice = Choice::None;  // what is chosen before

    static const Lesson* Of(const CQuestBaseData& quest);
};

// A stay on one screen for one lesson: a tap at a time, until nothing is left that can be pressed.
class Visit {
 public:
    Visit(const Lesson& lesson, int id) : lesson(lesson), presses(&lesson.presses), id(id) {}
    bool GoOn(const CBasicPopup& screen);  // false: done here

 private:
    void EnterContent(const SceneObject& screen) const;
    bool ChooseNextCard(const SceneObject& screen);
    bool PressNext(const SceneObject& screen);
    bool OpenNextTab(const SceneObject& screen);

    const Lesson& lesson;
    const std::vector<Lesson::Press>* presses;
    int id;
    size_t step = 0;
    int cards = 0;  // chosen so far
    bool hasPaid = false;
    int taps = 0, tab = -1;
};

}  // namespace lamp
