/*
 * Keeps a running sum of damage per fighter and draws it as ranked cards. AddDamage merely adds
 * up; LateFrame redraws on a fixed beat, so many hits in a short time cost one sort. ShowPanel
 * must start a fight, as it drops the former sums.
 */
#include "lampwright/ui/main/UIInGameDPSPanel.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(UIInGameDPSCard, Component, nickNameText, damageText, gaugeImage)
DESCRIBE(UIInGameDPSPanel, Component, inGameDPSCardList)

void UIInGameDPSCard::Setup(const CInGameDPSData& fighter, double totalDamage) {
    nickNameText->text = fighter.UserProfileData->nickName;
    damageText->text = CGameUtils::ToCurrencyString(fighter.DamageAmount);
    // A fighter with 300 of 1200 fills a quarter. Before the first hit the total is 0, and the
    // test avoids dividing by it.
    gaugeImage->fill = totalDamage > 0 ? static_cast<float>(fighter.DamageAmount / totalDamage) : 0;
}

void UIInGameDPSPanel::ShowPanel() {
    Object().SetActive(true);
    fighters.clear();
    totalDamage = 0;
    SortActiveDPSCardList();
}

void UIInGameDPSPanel::AddDamage(const std::shared_ptr<CUserProfileData>& fighter, double amount) {
    totalDamage += amount;
    // Fighters are matched by shared pointer, so two profile objects with the same name get
    // separate entries.
    const auto known = std::ranges::find(fighters, fighter, &CInGameDPSData::UserProfileData);
    if (known == fighters.end())
        fighters.push_back({fighter, amount});
    else
        known->DamageAmount += amount;
}

void UIInGameDPSPanel::LateFrame() {
    if (clock.FrameCount() % 30 == 0) SortActiveDPSCardList();
}

void UIInGameDPSPanel::SortActiveDPSCardList() {
    std::vector<CInGameDPSData> sorted = fighters;
    // Sorting a copy leaves the order of first hits intact, and the stable sort lets it decide
    // between equal sums.
    std::ranges::stable_sort(sorted, std::greater(), &CInGameDPSData::DamageAmount);
    FillCards(inGameDPSCardList, sorted, [this](UIInGameDPSCard& card, const CInGameDPSData& fighter) {
        card.Setup(fighter, totalDamage);
    });
}

}  // namespace lamp
