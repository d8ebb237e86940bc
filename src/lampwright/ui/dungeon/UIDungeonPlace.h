#pragma once
#include <vector>

#include "engine/figures/Figure.h"

namespace lamp {

struct CMonsterData;

// Those who wait in a content.
//     <UIDungeonPlace id="place" anchor="fill"/>
class UIDungeonPlace : public Component {
 public:
    std::vector<Ref<UiFigure>> SGs;

    void Setup(const std::vector<int>& monsterIds);  // as many as there is room for

 private:
    static void Show(UiFigure& figure, const CMonsterData& monster);
};

}  // namespace lamp
