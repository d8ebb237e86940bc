/*
 * Draws the hero and the living monsters as marks on a small map, ten times a second at most.
 * LateFrame counts down to the next drawing, and Place turns a position in the field into anchors.
 */
#include "lampwright/ui/main/UIInGameMinimapPanel.h"

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameMinimapPanel, Component, heroImage, monsterImages)

static void Place(const Image& mark, const CCharacterBase& actor) {
    const Bounds& field = InGameMapManager::Instance()->Area();
    // Anchors are shares of the field, so the map may have any size. In a field from (-10, -5) to
    // (10, 5), an actor at (5, 0) gets (0.75, 0.5).
    const Vector2 way = Vector2(actor.Position()) - field.min, size = field.Size();
    Rect& place = *mark.Get<Rect>();
    place.anchorMin = place.anchorMax = {way.x / size.x, way.y / size.y};
}

void UIInGameMinimapPanel::LateFrame() {
    constexpr float step = 0.1f;
    untilDrawn -= clock.FrameTime();
    if (untilDrawn > 0) return;
    // Starts a full step again; time overrun by a long frame is dropped, not made up.
    untilDrawn = step;
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    if (actors->Player) Place(*heroImage, *actors->Player);
    FillCards(monsterImages, actors->GetCurAliveMonsters(), [](Image& mark, const Ref<MonsterBase>& monster) {
        const bool isBoss = monster->MonsterData->Monster_Type == MonsterType::BossMonster;
        ShowPicture(&mark, AtlasType::IconAtlas, isBoss ? "Icon_Etc_050" : "Icon_Etc_010");
        mark.Get<Rect>()->SetSize(isBoss ? Vector2{30, 30} : Vector2{18, 18});
        Place(mark, *monster);
    });
}

}  // namespace lamp
