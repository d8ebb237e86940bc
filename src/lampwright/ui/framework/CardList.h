#pragma once
#include <vector>

#include "engine/SceneObject.h"

namespace lamp {

// Shows one card for each row: those that are there are filled again, more are copied from the first, and
// the surplus is hidden. Returns how many there are.
//
//     FillCards(cards, rewards, [](UIRewardCard& card, const CDropItemData& reward) {
//         card.Setup(&reward);
//     });
//     ListenToEach(cards, this, &CUIFooPopup::OnClickCards);
template <class Card, class Rows, class Fill>
int FillCards(std::vector<Ref<Card>>& cards, const Rows& rows, Fill fill) {
    const Ref<SceneObject> holder = cards.at(0)->Object().Parent();
    size_t shown = 0;
    for (const auto& row : rows) {
        if (shown == cards.size()) cards.push_back(SceneObject::Copy(cards[0], holder));
        cards[shown]->Object().SetActive(true);
        fill(*cards[shown++], row);
    }
    for (size_t i = shown; i < cards.size(); ++i) cards[i]->Object().SetActive(false);
    return static_cast<int>(shown);
}

}  // namespace lamp
