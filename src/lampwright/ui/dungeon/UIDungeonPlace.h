#pragma once
#include <vector>

#include "engine/figures/Figure.h"

namespace lamp {

struct CMonsterData;
struct CWorldData;

// A content's place: its sky, its ground, and what lies before it; as many as there are images.
void ShowPlace(const std::vector<Ref<Image>>& images, const CWorldData& world);

// Those who wait in a content.
//     <UIDungeonPlace id="place" anchor="fill"/>
class UIDungeonPlace : public Component {
 public:
    std::vector<Ref<UiFigure>> SGs;
    std::vector<Ref<Rect>> spots;  // the ground under each: its shadow

    void Setup(const std::vector<int>& monsterIds);  // as many as there is room for

 private:
    static void Show(UiFigure& figure, const CMonsterData& monster);
};

}  // namespace lamp
