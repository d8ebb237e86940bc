/*
 * Exchanges a recipe's material for its product in one pass. CraftMaterial settles whether the
 * material id names an item or a skill, and the rest goes by whichever pointer is set. CraftItem
 * makes its checks before the first change, then spends, adds the product, and logs the material
 * on both sides of that.
 */
#include "lampwright/items/ItemCrafting.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

CraftMaterial::CraftMaterial(const CCraftData& recipe) : item(Items().GetItemData(recipe.Material_Ids)) {
    if (!item) skill = Charts().GetSkillData(recipe.Material_Ids, 0);
}

double CraftMaterial::OwnedCount() const {
    if (item) return Items().GetItemCount(item);
    const auto entry = UserSkillData()->GetUserSkillDetailData(skill);
    return entry ? entry->Count : 0;
}

bool CraftMaterial::IsNeededToAwaken() const {
    const auto entry = skill ? UserSkillData()->GetUserSkillDetailData(skill) : nullptr;
    return entry && entry->Count >= 1 && entry->AwakenLevel < Tunables().Skill_Max_Awakening;
}

std::vector<CRewardDataBase> CraftItem(const CCraftData* recipe, double craftCount) {
    if (!recipe) return {};
    const CraftMaterial material(*recipe);
    const CItemDataBase* result = Items().GetItemData(recipe->Result_Id);
    // With 10 of the material for 2 of the product, a count of 3 needs 30 and makes 6.
    const double need = recipe->Material_Value * craftCount, made = recipe->Result_Value * craftCount;
    if (need < 1 || material.OwnedCount() < need || !result || made < 1) return {};

    const auto logs = CBackendLogManager::Instance();
    material.With([&](const auto* row) { logs->AddLog_Craft_BeforeGoods(row); });
    if (material.item) {
        Items().AddItem(material.item, -need);
    } else {
        CUserSkillData& skills = *UserSkillData();
        // The entry exists here: OwnedCount gives 0 without one, and `need` is at least 1.
        skills.GetUserSkillDetailData(material.skill)->Count -= need;
        Records().AddSaveUserData(skills, skills.GetParam(material.skill));
    }
    std::vector<CRewardDataBase> gained;
    Items().AddItem(result, made, &gained);
    material.With([&](const auto* row) { logs->AddLog_Craft_AfterGoods(row); });
    logs->AddLog_Craft(recipe, gained);
    return gained;
}

}  // namespace lamp
