#include "lampwright/items/HeroLook.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void DressHero(FigureBody& figure, std::span<const int> equipment) {
    auto look = std::make_shared<FigureSkin>("base-character");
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
    for (const auto& [slot, equipped] : profile.EquipItemIds)
        shown.push_back(profile.GetViewItemId(slot) >= 1 ? profile.GetViewItemId(slot) : equipped);
    DressHero(figure, shown);
}

}  // namespace lamp
