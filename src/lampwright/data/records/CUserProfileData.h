#pragma once
#include <map>

#include "engine/Event.h"

namespace lamp {

// The hero's level and the character grades that he holds.
class CUserProfileData {
 public:
    int Level = 1;
    std::map<int, int> CharGradeLevels;   // by grade; -1: not yet held
    Event<int> OnAddLevel;                // the levels gained
    Event<int, int> OnChangeCharGradeId;  // grade, level

    int AddLevel(int addLevel);  // nothing at the highest level of the chart
    int GetCharGradeLevel(int charGradeId) const;
    int SetCharGradeLevel(int charGradeId, int level);  // only of a grade that has an entry, else -1
};

}  // namespace lamp
