#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/Component.h"
#include "lampwright/data/records/CUserStarData.h"
#include "lampwright/types/CollectionTypes.h"

namespace lamp {

// A star of the constellation board, beside the player's entry for it.
struct InGameStarData {
    const CStarData* starData = nullptr;
    std::shared_ptr<CUserStarDetailData> userStarDetailData;  // none until it is first lit
    InGameStarData* prevNode = nullptr;  // must be lit first; none: begins a constellation
    std::vector<InGameStarData*> nextNodes;

    bool IsActive() const { return userStarDetailData && userStarDetailData->Active; }
};
using InGameStarDataPtr = std::shared_ptr<InGameStarData>;

// The constellations, in the battle scene. Its operations change the record and queue that. Whoever calls
// them pays before, grants what they give back, and puts the change into the hero's stats.
class InGameStarManager : public Component {
 public:
    using Stars = std::vector<InGameStarDataPtr>;
    static Ref<InGameStarManager> Instance() { return instance; }

    Stars StarDataList;

    void Setup();
    // The hero's level entitles to star points: what he has and what his stars have cost come to that.
    void CheckAndAddStarPoint();
    Stars GetInGameStarDatas(StarType constellation) const;

    bool ActiveStar(const InGameStarDataPtr& star);
    bool EnhanceStar(const InGameStarDataPtr& star);
    double ResetStarLevel(const InGameStarDataPtr& star);  // what its levels have cost
    // Put out stars, which keep their levels and give their points back. None: a later constellation of the
    // same element shines still.
    std::optional<Stars> ResetStarDatas(StarType constellation);
    Stars ResetAllStarDatas() { return PutOut(StarDataList); }

    void Created() override { instance = this; }

 private:
    Stars PutOut(const Stars& stars);

    inline static Ref<InGameStarManager> instance;
};

}  // namespace lamp
