/*
 * Dresses a figure by layering item skins over a base skin; the profile overload first turns
 * equipment slots into item ids, then passes them to the other.
 */
#include "lampwright/items/HeroLook.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void DressHero(FigureBody& figure, std::span<const int> equipment) {
    auto look = std::make_shared<FigureSkin>("base-character");
    // Goes in first, so that whatever is worn comes on top.
    look->Add(figure.Data().Skin("Default_0"));
    for (const int id : equipment) {
        const auto* item = dynamic_cast<const CEquipItemData*>(Items().GetItemData(id));
        if (item && !item->SkinName.empty()) look->Add(figure.Data().Skin(item->SkinName));
    }
    figure.SetSkin(look);
    figure.ResetSlots();
}

void DressHero(FigureBody& figure, const CUserProfileData& profile) {
    std::vector<int> shown;
    for (const auto& [slot, equipped] : profile.EquipItemIds) {
        // A view item replaces the worn one only if its id is at least 1.
        shown.push_back(profile.GetViewItemId(slot) >= 1 ? profile.GetViewItemId(slot) : equipped);
        // The pieces of a suit lie below what is chosen for their places.
        if (const auto* suit = dynamic_cast<const CSuitSetData*>(Items().GetItemData(shown.back())))
            shown.insert(shown.begin(), suit->Item_Id.begin(), suit->Item_Id.end());
    }
    DressHero(figure, shown);
}

}  // namespace lamp
