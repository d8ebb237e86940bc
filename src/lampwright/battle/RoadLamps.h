#pragma once
#include <vector>

#include "engine/drawing/SpriteRenderer.h"
#include "engine/figures/Figure.h"

namespace lamp {

struct CStageData;

// The lamps of a world along its horizon, one a stage: lit behind the player, dark ahead of him. The one of
// the present stage stands where its boss does, and lights up when he falls.
class RoadLamps : public Component {
 public:
    static Ref<RoadLamps> Instance() { return instance; }

    Ref<SpriteRenderer> lamp;  // the first of the horizon, and the pattern of the others
    Ref<Figure> stageLamp;

    void Show(const CStageData* stage, const Bounds& floor);  // none: the place is not on the road
    void StandNear(float x);
    void LightUp();
    void Created() override { instance = this; }

 private:
    std::vector<Ref<SpriteRenderer>> lamps;
    Bounds ground;
    inline static Ref<RoadLamps> instance;
};

}  // namespace lamp
