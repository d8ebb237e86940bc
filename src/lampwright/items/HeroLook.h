#pragma once
#include <algorithm>
#include <span>

#include "engine/base/Numbers.h"
#include "engine/figures/FigureBody.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

// Dresses a hero's figure as a player's profile says: in what he wears, or what he shows over it.
void DressHero(FigureBody& figure, const CUserProfileData& profile);
void DressHero(FigureBody& figure, std::span<const int> equipment);  // in these things and nothing else

// The glow on a weapon, in the world or on a screen: from the first grade on, stronger with each.
template <class AnyFigure>
void ShowWeaponAura(AnyFigure& glow, const CUserProfileData& profile) {
    const int grade = profile.GetCharMaxGradeLevel();
    glow.Object().SetActive(grade >= 1);
    if (grade >= 1) glow.Play(Format("level_{0}", std::min(grade, 7)), true);
}

}  // namespace lamp
