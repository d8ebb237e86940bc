/*
 * Shows the chance of each digging reward for the page of a hundred stages that holds the player's
 * highest stage. Setup works out that page and the arrow buttons ask for its neighbours, but both
 * go through Show. Show keeps the page's last stage in keyStageLevel, which is also the key to its
 * rates in the chart.
 */
#include "lampwright/ui/equipment/CUIInGameGogoRateInfoPopup.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/CItemManager.h"

namespace lamp {

DESCRIBE(UIInGameGogoRateCard, Component, iconCard, percentText)
DESCRIBE(CUIInGameGogoRateInfoPopup, CBasicPopup, inGameGogoRateCards, stageText, leftButton, rightButton)

void UIInGameGogoRateCard::Setup(int itemId, float rate) {
    iconCard->Setup(Items().GetItemData(itemId));
    // The rate is a fraction, so 0.125 becomes 12.5 before the sign is added.
    percentText->text = ToText(RoundEven(rate * 100, 5)) + "%";
}

void CUIInGameGogoRateInfoPopup::Created() {
    leftButton->onClick.Add(this, &CUIInGameGogoRateInfoPopup::OnClickLeftButton);
    rightButton->onClick.Add(this, &CUIInGameGogoRateInfoPopup::OnClickRightButton);
    CBasicPopup::Created();
}

void CUIInGameGogoRateInfoPopup::Setup() {
    // Rounds up to the last stage of a page by integer division: 1 to 100 give 100, and 101 gives
    // 200. Without the minus one, stage 100 would open the second page.
    Show((UserStageData()->MaxStage - 1) / 100 * 100 + 100);
}

void CUIInGameGogoRateInfoPopup::Show(int lastStage) {
    const SystemScriptableData& tunables = Tunables();
    const auto ratesOf = [&](int stage) { return tunables.GogoReward_Rates.Find(stage); };
    const auto* rates = ratesOf(keyStageLevel = lastStage);
    for (size_t i = 0; i < inGameGogoRateCards.size(); ++i) {
        // Ids and rates are matched by position, so cards beyond the shorter list are hidden, as
        // they are when the page has no rates.
        const bool isThere = rates && i < std::min(rates->size(), tunables.GogoReward_Ids.size());
        inGameGogoRateCards[i]->Object().SetActive(isThere);
        if (isThere) inGameGogoRateCards[i]->Setup(tunables.GogoReward_Ids[i], (*rates)[i]);
    }
    stageText->text = rates ? Format("{0} ~ {1}", Charts().ConvertStageToStringFormat(lastStage - 99),
                                     Charts().ConvertStageToStringFormat(lastStage))
                            : "";
    // An arrow is there only if the chart has rates for the page it leads to.
    leftButton->Object().SetActive(ratesOf(lastStage - 100));
    rightButton->Object().SetActive(ratesOf(lastStage + 100));
}

}  // namespace lamp
