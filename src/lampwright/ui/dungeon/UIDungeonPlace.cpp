/*
 * Puts a content's monsters on show as idle figures, each with its shadow, and paints the
 * background images. Setup walks over the figures it has room for, and Show loads each monster's
 * character, dresses it with the names from SkinsOf and sizes it. SGs and spots are used by the
 * same index, so spots needs at least as many entries as SGs.
 */
#include "lampwright/ui/dungeon/UIDungeonPlace.h"

#include <algorithm>
#include <array>

#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(UIDungeonPlace, Component, SGs, spots)

// What the monsters' classes put on for the fight.
static std::vector<std::string> SkinsOf(const CMonsterData& monster) {
    // The resource decides how the skin names are built. Number 3 of Monster_Body gives
    // Monster_Boss_3 for a boss and Monster_Normal_3 otherwise; number 4 of Monster_Universe with
    // armour 1 gives 4_Type_A.
    const bool isBoss = monster.Monster_Type == MonsterType::BossMonster;
    const int number = monster.Monster_Number;
    if (monster.Resource == "Monster_Body")
        return {Format(isBoss ? "Monster_Boss_{0}" : "Monster_Normal_{0}", number)};
    if (monster.Resource == "Monster_Rune")
        return {Format("Monster_{0}", number), isBoss ? "Monster_Crown" : ""};
    if (monster.Resource == "Monster_Universe")
        return {Format("{0}_Type_{1}", number, monster.Monster_Armor == 1 ? "A" : "B")};
    if (monster.Resource == "Monster_UnderWorld") return {};
    const auto& names = monster.SkinNames;
    // The last name is for bosses only: of a, b and c a normal monster wears a and b. It therefore
    // needs at least one name in the list.
    return {names.begin(), isBoss ? names.end() : names.end() - 1};
}

void ShowPlace(const std::vector<Ref<Image>>& images, const CWorldData& world) {
    // The images must come in this order, and no more than three of them: at() throws on a fourth.
    constexpr std::array parts{"_Up", "", "_Down"};
    for (size_t i = 0; i < images.size(); ++i)
        images[i]->SetPictureByName(world.World_Resource + parts.at(i));
}

void UIDungeonPlace::Setup(const std::vector<int>& monsterIds) {
    for (size_t i = 0; i < SGs.size(); ++i) {
        const CMonsterData* monster =
            i < monsterIds.size() ? Charts().GetMonsterData(monsterIds[i]) : nullptr;
        // Hides places without a monster, so nothing stays from an earlier Setup. Ids beyond the
        // last figure are ignored.
        SGs[i]->Object().SetActive(monster != nullptr);
        spots[i]->Object().SetActive(monster != nullptr);
        if (!monster) continue;
        Show(*SGs[i], *monster);
        // Only after Show, which sets the size that is copied here.
        spots[i]->SetSize(SGs[i]->GetRect()->Size());
        const bool looksBack = i % 2 == 1 && monster->Resource == "Monster_Rune";  // stones talk
        // The scale is written in both cases, so a figure that was mirrored before is turned back.
        SGs[i]->Object().SetLocalScale({looksBack ? -1.f : 1.f, 1, 1});
    }
}

void UIDungeonPlace::Show(UiFigure& figure, const CMonsterData& monster) {
    const Ref<SceneObject> fighter =
        CAssetBundleManager::Instance()->GetResource(ResourceType::Character, monster.Resource);
    const auto body = fighter ? fighter->GetBelow<Figure>(true) : Ref<Figure>();
    if (!body) return;
    figure.SetFigure(body->Data().name);
    figure.Play("idle", true);
    const auto skin = std::make_shared<FigureSkin>("base-character");
    // Skins are looked up in the figure's own data, so SetFigure has to come before this.
    for (const std::string& name : SkinsOf(monster)) skin->Add(figure.Data().Skin(name));
    figure.SetSkin(skin);
    // The clamp holds the square between 176 and 440: a scale of 0.5 counts as 0.8, and 3 counts
    // as 2.
    const float size = 220 * std::clamp(monster.Monster_Scale, 0.8f, 2.f);
    figure.GetRect()->SetSize({size, size});
}

}  // namespace lamp
