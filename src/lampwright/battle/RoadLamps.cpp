/*
 * Lays out one lamp per stage of a world along the top edge of the floor and handles a separate
 * animated lamp for the present stage. Show comes first, since it stores the ground that StandNear
 * clamps against and hides the stage lamp. StandNear then reveals that lamp dark, and LightUp
 * works only while it is shown.
 */
#include "lampwright/battle/RoadLamps.h"

#include <algorithm>
#include <cmath>

#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(RoadLamps, Component, lamp, stageLamp)

void RoadLamps::Show(const CStageData* stage, const Bounds& floor) {
    Object().SetActive(stage != nullptr);
    stageLamp->Object().SetActive(false);
    if (!stage) return;
    ground = floor;
    // The pattern itself is the first entry, so nine stages need eight copies. The list never
    // shrinks; surplus lamps are hidden in the loop below.
    if (lamps.empty()) lamps.push_back(lamp);
    const auto* stages = Charts().GetStageDataList(stage->World_Id);
    const size_t count = stages ? stages->size() : 0;
    while (lamps.size() < count)
        lamps.push_back(SceneObject::Copy(&lamp->Object(), &Object())->Get<SpriteRenderer>());
    // Dividing by count + 1 leaves a gap at both ends: a width of 40 with 9 stages gives steps of
    // 4, from 4 to 36.
    const float step = floor.Size().x / static_cast<float>(count + 1);
    for (size_t i = 0; i < lamps.size(); ++i) {
        const float place = static_cast<float>(i + 1), hill = step * (0.7f + 0.15f * std::sin(place * 0.9f));
        lamps[i]->Object().SetPosition({floor.min.x + place * step, floor.max.y + hill, 0});
        // At stage 4, indices 0 to 2 are lit and index 3, the present stage, is still dark.
        lamps[i]->SetPictureByName(static_cast<int>(i) + 1 < stage->Stage_Number ? "RoadLampLit"
                                                                                 : "RoadLampDark");
        lamps[i]->Object().SetActive(i < count);
    }
}

void RoadLamps::StandNear(float x) {
    constexpr float fromEdge = 3;
    stageLamp->Object().SetActive(true);
    stageLamp->Object().SetPosition(
        {std::clamp(x, ground.min.x + fromEdge, ground.max.x - fromEdge), ground.max.y - 0.4f, 0});
    stageLamp->Play("dark", true);
}

void RoadLamps::LightUp() {
    if (!stageLamp->Object().IsShown()) return;
    stageLamp->Play("light", false);
    stageLamp->Queue("lit", true);
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::LampLit);
}

}  // namespace lamp
