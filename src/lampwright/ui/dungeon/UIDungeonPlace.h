#pragma once
#include <vector>

#include "engine/figures/Figure.h"

namespace lamp {

struct CMonsterData;
struct CWorldData;

// The painted place of a content, with those who wait there.
//     <UIDungeonPlace id="place" anchor="fill"/>
class UIDungeonPlace : public Component {
 public:
    Ref<Image> placeImage;
    std::vector<Ref<UiFigure>> SGs;

    void Setup(const CWorldData& world, const std::vector<int>& monsterIds);  // as many as there is room for

 private:
    void CoverHeight();
    static void Show(UiFigure& figure, const CMonsterData& monster);
};

}  // namespace lamp
