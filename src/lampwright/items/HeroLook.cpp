#include "lampwright/items/HeroLook.h"

#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

void DressHero(FigureBody& figure, const CUserProfileData& profile) {
    auto look = std::make_shared<FigureSkin>("base-character");
    look->Add(figure.Data().Skin("Default_0"));
    for (const auto& [slot, equipped] : profile.EquipItemIds) {
        const int shown = profile.GetViewItemId(slot);
        const auto* item =
            dynamic_cast<const CEquipItemData*>(Items().GetItemData(shown >= 1 ? shown : equipped));
        if (item && !item->SkinName.empty()) look->Add(figure.Data().Skin(item->SkinName));
    }
    figure.SetSkin(look);
    figure.ResetSlots();
}

}  // namespace lamp
