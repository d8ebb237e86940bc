/*
 * Merges looks by part: a look for a part already listed replaces it in its place, while a new
 * part goes to the end.
 */
#include "engine/figures/FigureSkin.h"

#include <algorithm>

namespace lamp {

void FigureSkin::Add(const SkinRef& skin) {
    if (!skin || skin.get() == this) return;
    for (const Look& look : skin->looks) Add(look);
}

void FigureSkin::Add(Look look) {
    const auto worn = std::ranges::find(looks, look.part, &Look::part);
    if (worn == looks.end()) {
        looks.push_back(std::move(look));
    } else {
        *worn = std::move(look);
    }
}

}  // namespace lamp
