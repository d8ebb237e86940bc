/*
 * Builds an entry for each star of the chart, links the entries into chains and keeps the hero's
 * star points in step with them. Setup must run first, since the other methods work on
 * StarDataList or on entries taken from it. Lighting, raising and resetting change the player's
 * record and queue it. Points are not refunded star by star: CheckAndAddStarPoint works out the
 * balance from the level and the lit stars, and Setup and PutOut call it once these are up to
 * date.
 */
#include "lampwright/features/collections/InGameStarManager.h"

#include <algorithm>

#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(InGameStarManager, Component)

void InGameStarManager::Setup() {
    StarDataList.clear();
    const CUserStarData& record = *UserStarData();
    for (const auto& [element, rows] : DicStarDataList())
        for (const CStarData* row : rows)
            StarDataList.push_back(
                std::make_shared<InGameStarData>(InGameStarData{row, record.GetUserStarDetailData(row)}));
    // A second pass, because a needed star may stand later in the chart than the one that needs
    // it. The links are raw pointers to objects that StarDataList owns, so they hold only as long
    // as these do.
    for (const auto& star : StarDataList) {
        const auto needed = std::ranges::find(StarDataList, star->starData->Need_Star_Id,
                                              [](const auto& each) { return each->starData->Star_Id; });
        if (needed == StarDataList.end()) continue;
        star->prevNode = needed->get();
        star->prevNode->nextNodes.push_back(star.get());
    }
    CheckAndAddStarPoint();
}

// The slope grows with the level, and the pieces meet at their ends: level 4901 gives 1, 10000
// gives 5100, 10001 gives 5102, 15000 gives 15100 and 15001 gives 15103.
static double Entitlement(double level) {
    if (level <= 10000) return level - 4900;
    return level <= 15000 ? 2 * level - 14900 : 3 * level - 29900;
}

void InGameStarManager::CheckAndAddStarPoint() {
    const double entitled = Entitlement(UserProfileData()->Level);
    if (entitled < 1) return;
    double spent = 0;
    for (const auto& star : StarDataList)
        if (star->IsActive()) spent += std::max(star->starData->SlotOpen_Item_Value, 0.0);
    // Stars may have been opened with points of before, when others paid them, too.
    const double left = std::max(entitled - spent, 0.0);
    const double owned = Items().GetItemCount(Items().GetItemData(DataId::StarPoint));
    // The difference may be negative and then takes points away. With 5100 entitled, 5000 spent
    // and 40 owned, 60 are added.
    if (left != owned) Items().AddItem(DataId::StarPoint, left - owned);
}

InGameStarManager::Stars InGameStarManager::GetInGameStarDatas(StarType constellation) const {
    Stars stars;
    std::ranges::copy_if(StarDataList, std::back_inserter(stars),
                         [=](const auto& star) { return star->starData->Star_Type == constellation; });
    return stars;
}

static void Save(const CStarData* row) {
    CUserStarData& record = *UserStarData();
    Records().AddSaveUserData(record, record.GetParam(row));
}

bool InGameStarManager::ActiveStar(const InGameStarDataPtr& star) {
    if (!star || star->IsActive() || (star->prevNode && !star->prevNode->IsActive())) return false;
    auto& entry = star->userStarDetailData;
    // A star that was put out still has its entry, and so shines again at its old level.
    if (!entry) entry = UserStarData()->CreateUserStarDetailData(star->starData->Star_Id, 0, false);
    entry->Active = true;
    Save(star->starData);
    return true;
}

bool InGameStarManager::EnhanceStar(const InGameStarDataPtr& star) {
    if (!star || !star->IsActive() || star->userStarDetailData->Level >= star->starData->Max_Level)
        return false;
    ++star->userStarDetailData->Level;
    Save(star->starData);
    return true;
}

double InGameStarManager::ResetStarLevel(const InGameStarDataPtr& star) {
    if (!star || !star->userStarDetailData || star->userStarDetailData->Level <= 0) return 0;
    const double level = std::exchange(star->userStarDetailData->Level, 0);
    Save(star->starData);
    // The first level costs the base value, each further one the increase more. Base 10, increase
    // 2 and level 3 cost 10 + 12 + 14 = 36, reckoned here as 30 + 2 * 3.
    return star->starData->LevelUp_Item_Value * level +
           star->starData->LevelUp_Item_Increase_Value * (level * (level - 1) / 2);
}

std::optional<InGameStarManager::Stars> InGameStarManager::ResetStarDatas(StarType constellation) {
    constexpr int ofAnElement = 4;
    const int number = static_cast<int>(constellation);
    // Constellations are numbered in fours, so 4, 8 and so on have no later one to ask. Number 2
    // is refused while a star of 3 is lit. The refusal is an empty optional, unlike the empty list
    // that comes back when nothing was lit.
    if (number % ofAnElement != 0 &&
        std::ranges::any_of(GetInGameStarDatas(static_cast<StarType>(number + 1)),
                            [](const auto& star) { return star->IsActive(); }))
        return {};
    return PutOut(GetInGameStarDatas(constellation));
}

InGameStarManager::Stars InGameStarManager::PutOut(const Stars& stars) {
    Stars putOut;
    std::vector<const CStarData*> rows;
    for (const auto& star : stars) {
        if (!star->IsActive()) continue;
        star->userStarDetailData->Active = false;
        putOut.push_back(star);
        rows.push_back(star->starData);
    }
    if (putOut.empty()) return putOut;
    CUserStarData& record = *UserStarData();
    Records().AddSaveUserData(record, record.GetParam(rows));
    // Runs after the stars are marked as out, so that their cost no longer counts as spent and
    // comes back as points.
    CheckAndAddStarPoint();
    return putOut;
}

}  // namespace lamp
