#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/records/CUserStarData.h"

namespace lamp {

// A star of the constellation board, beside the player's entry for it.
struct InGameStarData {
    const CStarData* starData = nullptr;
    std::shared_ptr<CUserStarDetailData> userStarDetailData;  // none until it is first lit
};
using InGameStarDataPtr = std::shared_ptr<InGameStarData>;

// The constellations, in the battle scene. So far they are only read.
class InGameStarManager : public Component {
 public:
    static Ref<InGameStarManager> Instance() { return instance; }

    std::vector<InGameStarDataPtr> StarDataList;

    void Setup();

    void Created() override { instance = this; }

 private:
    inline static Ref<InGameStarManager> instance;
};

}  // namespace lamp
