/*
 * Brings the leading players onto their stands, matching each place in the list with the figure at
 * the same index. The plain podium reveals them one by one in a routine, from the last place to
 * the first; the rising one sets them all up at once and gives each a routine that keeps it
 * moving. Both begin with SetEmpty, which stops the routines of an earlier call before the figures
 * are used again.
 */
#include "lampwright/ui/ranking/UIRankingPodium.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIRankingPodium, Component, rankingCharacters)
OPTIONAL_FIELDS(UIRankingPodium, podiumImage)
DESCRIBE(UIRisingPodium, UIRankingPodium)

void UIRankingPodium::SetEmpty() {
    // A reveal still under way would otherwise go on filling figures from the old list.
    StopAllRoutines();
    for (const auto& figure : rankingCharacters) figure->SetEmpty();
}

std::shared_ptr<CUserProfileData> UIRankingPodium::ProfileOf(const std::vector<CRankItem>& rankItems,
                                                             size_t place) {
    // A list shorter than the podium is common; such a place counts as one without a profile.
    if (place >= rankItems.size()) return nullptr;
    return CBackendRankingManager::Instance()->GetUserProfile(rankItems[place].gamerInDate);
}

void UIRankingPodium::Show(std::vector<CRankItem> rankItems, RankType rankType, Action<> complete) {
    SetEmpty();
    if (podiumImage)
        ShowPicture(podiumImage, AtlasType::UIAtlas,
                    rankType == RankType::Newbie ? "Ui_Bg_056" : "Ui_Bg_054");
    // The routine takes the list over, because it runs on after Show and its caller have returned.
    Start(ShowRankingCharacters(std::move(rankItems), rankType, std::move(complete)));
}

Routine UIRankingPodium::ShowRankingCharacters(std::vector<CRankItem> rankItems, RankType rankType,
                                               Action<> complete) {
    co_await NextFrame();
    // Counts down without an unsigned index falling below zero: three figures give 2, 1, 0, and
    // then the test fails.
    for (size_t place = rankingCharacters.size(); place-- > 0;) {
        const auto profile = ProfileOf(rankItems, place);
        if (!profile) continue;
        const Ref<UIRankingCharacter> figure = rankingCharacters[place];
        figure->Setup(rankItems[place], profile, rankType);
        // The first four get time for their entrance; the rest follow a frame apart. The rank is
        // the one in the item, not the index, so ties are judged by what the backend gave.
        if (figure->rank < 5)
            co_await Seconds(0.2f);
        else
            co_await NextFrame();
    }
    complete();
}

void UIRisingPodium::Show(std::vector<CRankItem> rankItems, RankType rankType, Action<> complete) {
    constexpr size_t floating = 3;
    SetEmpty();
    // Remembered once, before the first move. Later the objects stand wherever floating or walking
    // left them, and SetEmpty puts back only the figure within.
    if (defaultPositions.empty())
        for (const auto& figure : rankingCharacters)
            defaultPositions.push_back(figure->Object().LocalPosition());
    for (size_t place = 0; place < rankingCharacters.size(); ++place) {
        const auto profile = ProfileOf(rankItems, place);
        if (!profile) continue;
        const Ref<UIRankingCharacter>& figure = rankingCharacters[place];
        // Must come before the routine starts, since Float takes the position it finds as its
        // home.
        figure->Object().SetLocalPosition(defaultPositions[place]);
        figure->Setup(rankItems[place], profile, rankType);
        Start(place < floating ? Float(figure) : WalkAbout(figure));
    }
    complete();
}

Routine UIRisingPodium::Float(Ref<UIRankingCharacter> figure) {
    const Vector3 home = figure->Object().LocalPosition();
    const float seconds = 2 * random.Real(0.8f, 1);
    for (bool isUp = true;; isUp = !isUp) {
        // Heights are measured from home, not from the last position, so the random rises of 60 to
        // 100 never add up to a drift.
        const float height = isUp ? random.Real(60, 100) : 0;
        figure->DoLocalPosition(home + Vector3(0, height), seconds, Ease::InOutCubic, {});
        co_await Seconds(seconds);
    }
}

Routine UIRisingPodium::WalkAbout(Ref<UIRankingCharacter> figure) {
    constexpr float seconds = 2, widest = 380;
    // The wait stands in the loop's head, so that a turn skipped by continue waits too; in the
    // body it would be jumped over, and the loop would spin without giving way.
    for (;; co_await Seconds(seconds)) {
        if (random.Integer(0, 2) == 0) continue;
        const Vector3 from = figure->Object().LocalPosition();
        const float step = random.Real(150, 349) * (random.Integer(0, 2) == 0 ? 1 : -1);
        const float to = std::clamp(from.x + step, -widest, widest);
        // Near the edge a step can shrink to nothing: from 350, a step of 200 is cut to 380, and
        // for 30 units he stays where he is.
        if (std::abs(to - from.x) < 50) continue;
        figure->SetAnimation("move", true, 1);
        // A walk takes 1.3 to 1.8 seconds, less than the wait of 2, so he stands idle again before
        // the next turn.
        figure->DoLocalPosition({to, from.y, from.z}, seconds * random.Real(0.65f, 0.9f), Ease::Linear,
                                {figure, [figure] { figure->SetAnimation("idle", true, 1); }});
    }
}

}  // namespace lamp
