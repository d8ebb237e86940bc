/*
 * Fills small cards about summoning from chart rows: chances, grades, tier rates and level
 * rewards, plus a panel that steps through the levels of one summon kind. The cards hold no link
 * to the records, so Setup must be called again after a reward is taken or a level gained. The
 * reward card combines the player's taken count with the filled state from SummonLevels. The panel
 * keeps its current row, and its arrows look up the neighbouring one and run Setup with it.
 */
#include "lampwright/ui/summon/SummonInfoCards.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/summon/SummonLevels.h"

namespace lamp {

DESCRIBE(UIInGameSummonProbabiltyCard, Component, bgImage, frameImage, infoText)
DESCRIBE(UIInGameSummonInfoCard, Component, titleText)
DESCRIBE(UIInGameSummonTierRateCard, Component, tierText, percentText)
DESCRIBE(UIInGameSummonLevelRewardCard, Component, levelText, uiRewardItemCard)
DESCRIBE(CUIInGameSummonPopup_SummonInfoPanel, CUIPanelBase, titleText, leftButton, rightButton,
         uiInGameSummonInfoCardList)

void UIInGameSummonProbabiltyCard::Setup(const CEquipItemData& equipItemData,
                                         const CProbabilityItem& probabilityItem) {
    ShowPicture(bgImage, AtlasType::UIAtlas, CDataManager::GetGradeBGName(equipItemData.Grade));
    ShowPicture(frameImage, AtlasType::UIAtlas, CDataManager::GetGradeFrameName(equipItemData.Grade));
    // The percent is printed as it comes, without scaling, unlike the fractions in the tier rate
    // card.
    infoText->text = Format("티어{0}\n{1}%", equipItemData.Tier, probabilityItem.percent);
}

void UIInGameSummonInfoCard::Setup(GradeType gradeType) {
    titleText->text = Format("{0} ({1}%)", CDataManager::GetGradeTypeName(gradeType), 10);
}

void UIInGameSummonTierRateCard::Setup(const CSummonRateData& summonRateData, int idx) {
    const SystemScriptableData& tunables = Tunables();
    const bool isSkill = summonRateData.Summon_Type == SummonType::Skill;
    const auto& rates = isSkill ? tunables.Summon_Skill_Tier_Rate : tunables.Summon_Tier_Rate;
    // Relies on the order of SummonType: kinds after Skill have no rates here. For these, or an
    // index outside the list, the card keeps its earlier texts.
    if (summonRateData.Summon_Type > SummonType::Skill || idx < 0 || idx >= std::ssize(rates)) return;
    // idx counts from 0, while tiers and SkillLabType values are taken from 1 upward.
    tierText->text = isSkill ? CDataManager::GetSkillLabTypeName(static_cast<SkillLabType>(idx + 1))
                             : Format("Tier {0}", idx + 1);
    // Rates are fractions: 0.125 becomes 12.5%. Rounding to three decimals and narrowing to float
    // keep stray digits of the product out of the text.
    percentText->text = ToText(static_cast<float>(RoundEven(rates[idx] * 100, 3))) + "%";
}

void UIInGameSummonLevelRewardCard::Setup(const CSummonData& summonData) {
    // The highest level can be filled repeatedly. Once its first reward is taken, the card turns
    // to the repeat reward with a count of 1.
    const bool isHighest = summonData.Summon_Level >= HighestSummonLevel(summonData.Summon_Type);
    const bool isTaken = TakenSummonRewards(summonData) > 0;
    levelText->text = Format("Lv.{0}", summonData.Summon_Level);
    if (isHighest && isTaken)
        uiRewardItemCard->Setup(Items().GetItemData(Tunables().GetSummonRepeatRewardIds(summonData)), 1);
    else
        uiRewardItemCard->Setup(Items().GetItemData(summonData.Reward_Id), summonData.Reward_Value);
    // A taken lower level shows as received and loses its red dot. The highest one does not count
    // as received, so its dot returns whenever it is filled again.
    hasReceivedReward = isTaken && !isHighest;
    canReceiveReward = !hasReceivedReward && IsSummonLevelFilled(summonData);
    uiRewardItemCard->SetActiveReceivedPanel(hasReceivedReward);
    uiRewardItemCard->SetActiveRedDot(canReceiveReward);
}

void CUIInGameSummonPopup_SummonInfoPanel::Created() {
    leftButton->onClick.Add(this, &CUIInGameSummonPopup_SummonInfoPanel::OnClickLeftButton);
    rightButton->onClick.Add(this, &CUIInGameSummonPopup_SummonInfoPanel::OnClickRightButton);
}

void CUIInGameSummonPopup_SummonInfoPanel::Setup(const CSummonData* summon) {
    summonData = summon;
    // Null leaves the texts and arrows as they were.
    if (!summonData) return;
    titleText->text = Format("소환레벨{0}", summonData->Summon_Level);
    leftButton->Object().SetActive(summonData->Summon_Level > 1);
    rightButton->Object().SetActive(summonData->Summon_Level < HighestSummonLevel(summonData->Summon_Type));
    for (int i = 0; i < std::ssize(uiInGameSummonInfoCardList); ++i) {
        // Card 0 shows grade 1, and so on; cards past Grade_SS are hidden.
        const auto grade = static_cast<GradeType>(i + 1);
        uiInGameSummonInfoCardList[i]->Object().SetActive(grade <= GradeType::Grade_SS);
        if (grade <= GradeType::Grade_SS) uiInGameSummonInfoCardList[i]->Setup(grade);
    }
}

void CUIInGameSummonPopup_SummonInfoPanel::Step(int by) {
    // Setup must have stored a row before an arrow is pressed, since its kind and level are read
    // here. Where no neighbour exists the panel stays as it is; otherwise Setup also renews the
    // arrows.
    if (const CSummonData* next = SummonLevelRow(summonData->Summon_Type, summonData->Summon_Level + by))
        Setup(next);
}

}  // namespace lamp
