#pragma once
#include <string>

namespace lamp {

// Goes to one of the places beside the road, named as its kind ("Tower", "WorldBoss"), and lets the fight
// there get into full swing. False for what is no such place. The battle scene has to be open.
bool IsFight(const std::string& name);
void GoToFight(const std::string& name);

}  // namespace lamp
