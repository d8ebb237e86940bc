/*
 * Fills the podium behind the title with the leaders by combat power and scales its background to
 * the canvas.
 */
#include "lampwright/ui/title/UITitleRankingPanel.h"

#include <algorithm>

#include "engine/ui/Canvas.h"

namespace lamp {

DESCRIBE(UITitleRankingPanel, UIRankingPodium, bgImage)

constexpr float usualShape = 1.7777778f;

// Covers screens of every shape.
void UITitleRankingPanel::SetRatioSize() {
    const Ref<Rect> canvas = Object().GetAbove<Canvas>()->Get<Rect>();
    // A 4:3 canvas gives 1.333 / 1.778 = 0.75, which is turned over to 1.333, so the scale never
    // falls below 1.
    float shape = canvas->Width() / canvas->Height() / usualShape;
    if (shape < 1) shape = 1 / shape;
    bgImage->Object().SetLocalScale({shape, shape, shape});
}

void UITitleRankingPanel::ShowTitleRankingPanel(Action<> complete) {
    Object().SetActive(true);
    SetRatioSize();
    SetEmpty();
    const Ref<CBackendRankingManager> ranking = CBackendRankingManager::Instance();
    std::vector<CRankItem> first = ranking->Board(RankType::CombatPower).RankItemList;
    // Cut to the podium's characters; a shorter board stays short.
    first.resize(std::min(first.size(), rankingCharacters.size()));
    ranking->LoadUserProfiles(
        first, {this, [this, first, complete] { Show(first, RankType::CombatPower, complete); }});
}

}  // namespace lamp
