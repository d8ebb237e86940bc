/*
 * Fills the awakening popups and their cards. One popup lets the player pick the grade and stat at
 * which rolling stops, and hands the pair to its opener through OnApply; the other lists, for a
 * slot's grade, the chance of each grade and the range of its stats. The super versions replace
 * only the source of the rows, Stats() or Chances(), while the base classes fill and draw the
 * cards. Grades are numbered from 1, whereas buttons and arrays count from 0.
 */
#include "lampwright/ui/growth/AwakenPopups.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameAwakenGradeSelectCard, Component, button, gradeIconImage, gradeFrameImage, selectedPanel)
DESCRIBE(UIInGameAwakenStatSelectCard, Component, button, awakenStatText, selectedPanel)
DESCRIBE(UIInGameAwakenCard, Component, infoPanel, lockPanel, nameText, valueText, gradeText, lockText)
DESCRIBE(CUIInGameAwakenStatPopup, CBasicPopup, awakenGradeSelectCards, awakenStatSelectCards, applyButton)
DESCRIBE(CUIInGameSuperAwakenStatPopup, CUIInGameAwakenStatPopup)
DESCRIBE(UIInGameAwakenInfoCard, Component, iconImage, statProbabilityText, uiInGameStatInfoCard)
DESCRIBE(UIInGameAwakenInfoListPanel, Component, gradeImage, lineImage, percentText, inGameAwakenInfoCardList)
DESCRIBE(CUIInGameAwakenPercentInfoPopup, CBasicPopup, menuButtons, inGameAwakenInfoListPanelList)
DESCRIBE(CUIInGameSuperAwakenPercentInfoPopup, CUIInGameAwakenPercentInfoPopup)

constexpr GradeType grades[] = {GradeType::Grade_D, GradeType::Grade_C, GradeType::Grade_B,
                                GradeType::Grade_A, GradeType::Grade_S, GradeType::Grade_SS};

void UIInGameAwakenGradeSelectCard::Setup(int grade) {
    gradeType = grade;
    ShowPicture(gradeIconImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(grade));
    ShowPicture(gradeFrameImage, AtlasType::UIAtlas, CDataManager::GetGradeFrameName(grade));
}

void UIInGameAwakenStatSelectCard::Setup(int stat) {
    statusType = stat;
    const CStatData* row = Charts().GetStatData(stat);
    // A stat without a chart row is labelled as no choice.
    awakenStatText->text = Localized(row ? row->TextCode_Name : "Awaken_No_Choose");
}

void UIInGameAwakenCard::Setup(const CUserStatAwakenDetailData* slot, int openingLevel) {
    // Clears the texts first, so that a card that turns out locked keeps nothing from an earlier
    // slot. A slot whose stat has no chart row is shown as locked too.
    SetEmpty();
    const CStatData* stat = slot ? Charts().GetStatData(slot->StatId) : nullptr;
    infoPanel->Object().SetActive(stat != nullptr);
    lockPanel->Object().SetActive(!stat);
    lockText->text = Localized("Msg_NeedLevel", {ToText(openingLevel)});
    if (!stat) return;
    nameText->text = Localized(stat->TextCode_Name);
    valueText->text = StatText(*stat, slot->StatValue);
    gradeText->text = CDataManager::GetGradeTypeName(static_cast<GradeType>(slot->Grade));
    gradeText->colour = CDataManager::GetGradeTypeColor(static_cast<GradeType>(slot->Grade));
}

void UIInGameAwakenCard::SetEmpty() {
    infoPanel->Object().SetActive(true);
    lockPanel->Object().SetActive(false);
    for (const auto& text : {nameText, valueText, gradeText}) text->text.clear();
}

void CUIInGameAwakenStatPopup::Created() {
    ListenToEach(awakenGradeSelectCards, this,
                 &CUIInGameAwakenStatPopup::OnClickInGameAwakenGradeSelectCards);
    applyButton->onClick.Add(this, &CUIInGameAwakenStatPopup::OnClickApplyButton);
    CBasicPopup::Created();
}

void CUIInGameAwakenStatPopup::Setup(int grade, int stat) {
    // Drops the listener of an earlier opening. Whoever opens the popup must therefore set OnApply
    // after this Setup, as AwakeningPanel does once Open has returned.
    OnApply = {};
    gradeType = grade;
    statusType = stat;
    int next = 0;
    for (const auto& card : awakenGradeSelectCards) card->Setup(++next);
    // The leading 0 is the choice of any stat, so card 0 is "any" and the stats from the chart
    // start at card 1.
    std::vector<int> offered{0};
    for (const int each : Stats()) offered.push_back(each);
    FillCards(awakenStatSelectCards, offered,
              [](UIInGameAwakenStatSelectCard& card, int each) { card.Setup(each); });
    // Unlike the grade cards, which are wired once in Created, these are wired after FillCards has
    // matched them to the stats on offer.
    ListenToEach(awakenStatSelectCards, this, &CUIInGameAwakenStatPopup::OnClickInGameAwakenStatSelectCards);
    ShowChosen();
}

void CUIInGameAwakenStatPopup::ShowChosen() {
    for (const auto& card : awakenGradeSelectCards)
        card->SetActiveSelectedPanel(card->gradeType == gradeType);
    for (const auto& card : awakenStatSelectCards)
        card->SetActiveSelectedPanel(card->statusType == statusType);
}

// Takes the stats from the rows of the lowest grade alone. Only their ids matter here, since the
// choice is about which stat comes, not what it is worth.
std::vector<int> CUIInGameAwakenStatPopup::Stats() const {
    std::vector<int> stats;
    for (const auto* row : Charts().GetAwakeningStatListData(GradeType::Grade_D, GradeType::Grade_D))
        stats.push_back(row->Stat_Type);
    return stats;
}

std::vector<int> CUIInGameSuperAwakenStatPopup::Stats() const {
    std::vector<int> stats;
    for (const auto* row : Charts().GetSuperAwakeningStatListData(GradeType::Grade_D))
        stats.push_back(row->Stat_Id);
    return stats;
}

void CUIInGameAwakenStatPopup::OnClickInGameAwakenGradeSelectCards(int card) {
    // Reads the grade from the card itself, so the choice doesn't depend on how list positions map
    // to grades.
    gradeType = awakenGradeSelectCards[card]->gradeType;
    ShowChosen();
}

void CUIInGameAwakenStatPopup::OnClickInGameAwakenStatSelectCards(int card) {
    statusType = awakenStatSelectCards[card]->statusType;
    ShowChosen();
}

void CUIInGameAwakenStatPopup::OnClickApplyButton() {
    AlertText("Msg_Apply");
    // The opener gets the pair before the popup closes, so the panel behind it already has its new
    // stop condition by then.
    OnApply.Take()(gradeType, statusType);
    OnClickCloseButton();
}

void UIInGameAwakenInfoCard::Setup(const AwakenChance& chance) {
    if (chance.stat) ShowPicture(iconImage, AtlasType::IconAtlas, chance.stat->Icon);
    // Ordinary awakening leaves the chance at 0, which hides the text; super awakening fills it
    // in. It is a fraction: 0.0125 reads 1.2500%.
    statProbabilityText->Object().SetActive(chance.chance > 0);
    statProbabilityText->text = Number(chance.chance * 100, "0.0000") + "%";
    uiInGameStatInfoCard->Setup(chance.stat, chance.stat ? StatText(*chance.stat, chance.lowest) + " ~ " +
                                                               StatText(*chance.stat, chance.highest)
                                                         : "");
}

void UIInGameAwakenInfoListPanel::Setup(int grade, float rate, const std::vector<AwakenChance>& chances) {
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(grade));
    lineImage->colour = percentText->colour = CDataManager::GetGradeTypeColor(static_cast<GradeType>(grade));
    percentText->text = Number(rate * 100, "0.00") + "%";
    FillCards(inGameAwakenInfoCardList, chances,
              [](UIInGameAwakenInfoCard& card, const AwakenChance& chance) { card.Setup(chance); });
}

void CUIInGameAwakenPercentInfoPopup::Created() {
    ListenToEach(menuButtons, this, &CUIInGameAwakenPercentInfoPopup::OnClickMenubuttons);
    // Buttons past the sixth reuse the last grade's name instead of reading beyond the array.
    for (size_t i = 0; i < menuButtons.size(); ++i)
        menuButtons[i]->SetText(CDataManager::GetGradeTypeName(grades[std::min(i, std::size(grades) - 1)]));
    CBasicPopup::Created();
}

void CUIInGameAwakenPercentInfoPopup::Setup(int leastGrade) {
    limitedGrade = leastGrade;
    // Tabs count from 0 and grades from 1: a click on tab 2 calls Setup(3), which marks button 2
    // again.
    ShowChoice(menuButtons, limitedGrade - 1);
    FillCards(inGameAwakenInfoListPanelList, Chances(),
              [](UIInGameAwakenInfoListPanel& panel, const GradeChance& chance) {
                  panel.Setup(chance.grade, chance.rate, chance.stats);
              });
}

// Pairs the slot's grade with each grade that can be rolled: the first decides what a stat is
// worth, the second has the rate. The single stats get no chance of their own.
std::vector<CUIInGameAwakenPercentInfoPopup::GradeChance> CUIInGameAwakenPercentInfoPopup::Chances() const {
    std::vector<GradeChance> chances;
    for (const CAwakeningGradeData* grade : AwakeningGradeDataList()) {
        GradeChance& each = chances.emplace_back(static_cast<int>(grade->Grade), grade->Rate);
        for (const auto* row :
             Charts().GetAwakeningStatListData(static_cast<GradeType>(limitedGrade), grade->Grade))
            each.stats.push_back({Charts().GetStatData(row->Stat_Type), row->Min_Value, row->Max_Value});
    }
    return chances;
}

static float RateOf(const CSuperAwakenStatData& row, int grade) {
    const float rates[] = {row.Stat_Grade_D, row.Stat_Grade_C, row.Stat_Grade_B,
                           row.Stat_Grade_A, row.Stat_Grade_S, row.Stat_Grade_SS};
    // Not checked: the grade must be 1 to 6, as in the loop of the super Chances().
    return rates[grade - 1];
}

const std::vector<float>& SuperAwakenRange(const CSuperAwakenStatData& row, int grade) {
    const std::vector<float>* ranges[] = {
        &row.Stat_Grade_D_Stat_Min_Max_Value, &row.Stat_Grade_C_Stat_Min_Max_Value,
        &row.Stat_Grade_B_Stat_Min_Max_Value, &row.Stat_Grade_A_Stat_Min_Max_Value,
        &row.Stat_Grade_S_Stat_Min_Max_Value, &row.Stat_Grade_SS_Stat_Min_Max_Value};
    // Static, so that the reference returned for a grade outside 1 to 6 stays valid. For the
    // others the reference points into the row and lasts only as long as the row does.
    static const std::vector<float> none;
    return grade >= 1 && grade <= 6 ? *ranges[grade - 1] : none;
}

std::vector<CUIInGameAwakenPercentInfoPopup::GradeChance> CUIInGameSuperAwakenPercentInfoPopup::Chances()
    const {
    const auto rows = Charts().GetSuperAwakeningStatListData(static_cast<GradeType>(limitedGrade));
    std::vector<GradeChance> chances;
    // The test for rows guards rows.front() below; without rows the list stays empty.
    for (int grade = 1; grade <= 6 && !rows.empty(); ++grade) {
        // The panel's rate is read from the first row alone, while the chance of a stat further
        // down uses the rate in its own row. The reference stays good because the list doesn't
        // grow again until the next grade.
        GradeChance& each = chances.emplace_back(grade, RateOf(*rows.front(), grade));
        for (const auto* row : rows) {
            const std::vector<float>& range = SuperAwakenRange(*row, grade);
            // A row without exactly a lowest and a highest value for this grade is left out. For
            // the rest, the stat's share is multiplied by the grade's rate: 0.1 of 0.05 is 0.005,
            // shown as 0.5000%.
            if (range.size() == 2)
                each.stats.push_back({Charts().GetStatData(row->Stat_Id), range[0], range[1],
                                      row->Stat_Ratio * RateOf(*row, grade)});
        }
    }
    return chances;
}

}  // namespace lamp
