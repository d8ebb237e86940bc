/*
 * Shows one level of a summon: its title and reward where the kind has them, and the chance of
 * each grade and of each thing in that grade. The popup stores the summon row on its panel before
 * showing it, and the panel redraws from that stored row after a step to a neighbouring level or a
 * taken reward. A grade's chance goes from the rate chart to one list panel per grade, which
 * multiplies it by each thing's share and hands the result to a card.
 */
#include "lampwright/ui/summon/CUIInGameSummonLevelInfoPopup.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/summon/SummonLevels.h"

namespace lamp {

DESCRIBE(UIInGameSummonRateCard, Component, iconCard, percentText)
DESCRIBE(UIInGameSummonRateListPanel, Component, showButton, showButtonArrowImage, gradeImage, percentText,
         listPanel, arrinGameSummonRateCards)
DESCRIBE(CUIInGameSummonLevelInfoPopup_PartnerPanel, CUIPanelBase, titlePanel, listPanel, titleText,
         leftButton, rightButton, rewardCards, uiInGameSummonRateListPanels)
DESCRIBE(CUIInGameSummonLevelInfoPopup, CBasicPopup, partnerPanel)

static std::string PercentText(float percent) {
    return ToText(RoundEven(percent, 5)) + "%";
}

// The rate is a fraction of one, so 0.025 is kept and shown as 2.5 percent.
void UIInGameSummonRateCard::Setup(const CRewardDataBase& reward, float rate) {
    thing = reward;
    percent = rate * 100;
    // The icon gets the address of the member copy, not of the parameter, which refers to an
    // element of a vector that ends with the list panel's Setup.
    iconCard->Setup(&thing);
    percentText->text = PercentText(percent);
}

// Keeps the order of the chart rows. That order matters, because shares are later matched to
// things by position.
template <class Rows, class IsMeant>
static std::vector<CRewardDataBase> Things(const Rows& rows, IsMeant isMeant) {
    std::vector<CRewardDataBase> things;
    for (const auto* row : rows)
        if (isMeant(*row)) things.emplace_back(row, 1);
    return things;
}

// Everything that a grade of this kind can give.
static std::vector<CRewardDataBase> ThingsOf(SummonType kind, GradeType grade) {
    const auto hasGrade = [=](const auto& row) { return row.Grade == grade; };
    const auto isPiece = [=](const CEquipItemData& row) {
        return row.Grade == grade && row.Concept_Type > 0;
    };
    // A skill has a row for each awakening level, so only the rows of level 1 are taken; otherwise
    // the same skill would be listed several times.
    const auto isSkill = [=](const CSkillData& row) {
        return row.Skill_Grade == grade && row.Awakening_Level == 1 && row.Skill_Type == SkillType::Active;
    };
    switch (kind) {
        case SummonType::Weapon:
            return Things(WeaponItemDataList(), isPiece);
        case SummonType::Armor:
            return Things(ArmorItemDataList(), isPiece);
        case SummonType::Skill:
            return Things(SkillDataList(), isSkill);
        case SummonType::Partner:
            return Things(PartnerDataList(), hasGrade);
        case SummonType::Gogo:
            return Things(GogoItemDataList(), hasGrade);
        default:
            return {};
    }
}

// How a grade's chance is split: by tiers where there is one thing of each, else evenly.
static std::vector<float> SharesOf(SummonType kind, size_t things) {
    const SystemScriptableData& tunables = Tunables();
    // The comparison leans on the order of SummonType: kinds up to Armor use one tier table, Skill
    // its own, and later kinds none.
    const std::vector<float> tiers = kind <= SummonType::Armor   ? tunables.Summon_Tier_Rate
                                     : kind == SummonType::Skill ? tunables.Summon_Skill_Tier_Rate
                                                                 : std::vector<float>();
    // Tiers count only when there are exactly as many as things. With four tiers and five things
    // the tiers are dropped and each thing gets 1 / 5 = 0.2.
    return tiers.size() == things ? tiers : std::vector<float>(things, 1 / static_cast<float>(things));
}

void UIInGameSummonRateListPanel::Created() {
    showButton->onClick.Add(this, &UIInGameSummonRateListPanel::OnClickShowButton);
}

void UIInGameSummonRateListPanel::Setup(const CSummonData& summonData, GradeType grade, float rate) {
    gradeImage->SetPictureByName(CDataManager::GetGradeIconName(grade));
    percentText->text = PercentText(rate * 100);
    const std::vector<CRewardDataBase> things = ThingsOf(summonData.Summon_Type, grade);
    const std::vector<float> shares = SharesOf(summonData.Summon_Type, things.size());
    size_t next = 0;
    FillCards(arrinGameSummonRateCards, things,
              [&](UIInGameSummonRateCard& card, const CRewardDataBase& thing) {
                  // A thing's chance is the grade's chance times its share: a rate of 0.1 and a
                  // share of 0.2 give 0.02, shown as 2 percent. The counter walks the shares in
                  // step with the cards.
                  card.Setup(thing, rate * shares[next++]);
              });
    // Each Setup unfolds the row again, so a grade that the player folded is open after a step to
    // another level.
    Unfold(true);
}

void UIInGameSummonRateListPanel::Unfold(bool isOpen) {
    isListPanelShown = isOpen;
    listPanel->Object().SetActive(isOpen);
    showButtonArrowImage->Object().SetRotation({0, 0, isOpen ? -180.0f : 0.0f});
    // The row's own height has to change along with the list's visibility, or a folded row would
    // still take up its open height.
    Get<Rect>()->SetHeight(isOpen ? openHeight : foldedHeight);
}

void CUIInGameSummonLevelInfoPopup::Setup(const CSummonData* summon) {
    if (!summon) return;
    partnerPanel->summonData = summon;
    partnerPanel->ShowPanel();
}

void CUIInGameSummonLevelInfoPopup_PartnerPanel::Created() {
    using Panel = CUIInGameSummonLevelInfoPopup_PartnerPanel;
    ListenToEach(rewardCards, this, &Panel::OnClickReceiveRewardButton);
    leftButton->onClick.Add(this, &Panel::OnClickLeftButton);
    rightButton->onClick.Add(this, &Panel::OnClickRightButton);
}

void CUIInGameSummonLevelInfoPopup_PartnerPanel::Setup(const CSummonData* summon) {
    // The row is stored first because the Setup without arguments, used after a reward is taken,
    // reads it back.
    summonData = summon;
    if (!summonData) return;
    SetupTitle();
    SetupRates();
}

// Only the kinds of the summon screen have levels to fill.
void CUIInGameSummonLevelInfoPopup_PartnerPanel::SetupTitle() {
    constexpr float belowTitle = 120, belowTop = 10;
    const bool hasLevels = summonData->Summon_Type <= SummonType::Skill;
    titlePanel->Object().SetActive(hasLevels);
    // Without the title panel the list moves up into its place, from 120 below the top to 10.
    listPanel->SetInsets({.top = hasLevels ? belowTitle : belowTop});
    if (!hasLevels) return;
    titleText->text = Localized("Name_SummonLevel", {ToText(summonData->Summon_Level)});
    // Each arrow is hidden at its end of the range, so level 1 offers no step down and the highest
    // level no step up.
    leftButton->Object().SetActive(summonData->Summon_Level > 1);
    rightButton->Object().SetActive(summonData->Summon_Level < HighestSummonLevel(summonData->Summon_Type));
    SummonLevelReward(*summonData).ShowIn(rewardCards);
}

// The best grade first.
void CUIInGameSummonLevelInfoPopup_PartnerPanel::SetupRates() {
    struct Rate {
        GradeType grade;
        float chance;
    };
    std::vector<Rate> rates;
    for (const CSummonRateData* row : SummonRateDataList()) {
        if (row->SummonRate_Id != summonData->Summon_Id) continue;
        // The last entry of SummonRate belongs to Grade_SS and each one before it to the next
        // lower grade. For chances ending in 0.05, 0, the SS entry is skipped and 0.05 goes to the
        // grade below. The grade is lowered in the loop header, so a skipped zero still moves it
        // on.
        int grade = static_cast<int>(GradeType::Grade_SS);
        for (auto chance = row->SummonRate.rbegin(); chance != row->SummonRate.rend(); ++chance, --grade)
            if (*chance > 0) rates.push_back({static_cast<GradeType>(grade), *chance});
        break;
    }
    FillCards(uiInGameSummonRateListPanels, rates,
              [this](UIInGameSummonRateListPanel& row, const Rate& rate) {
                  row.Setup(*summonData, rate.grade, rate.chance);
              });
}

void CUIInGameSummonLevelInfoPopup_PartnerPanel::Step(int by) {
    // Where the chart has no such level, the panel stays on the current one.
    if (const CSummonData* next = SummonLevelRow(summonData->Summon_Type, summonData->Summon_Level + by))
        Setup(next);
}

void CUIInGameSummonLevelInfoPopup_PartnerPanel::OnClickReceiveRewardButton(int) {
    // The card's index is ignored, as any card takes the whole level reward. The panel is redrawn
    // only if something was taken.
    if (SummonLevelReward(*summonData).Take()) Setup();
}

}  // namespace lamp
