/*
 * Shows the stats that one guild grade gives and leafs to the grades beside it. Both buttons call
 * Setup with the grade next to the one kept, and Setup fills the whole popup anew.
 */
#include "lampwright/ui/guild/CUIInGameGuildGradeEffectPopup.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

DESCRIBE(CUIInGameGuildGradeEffectPopup, CBasicPopup, leftButton, rightButton, gradeBadge, uiInGameStatCards)

void CUIInGameGuildGradeEffectPopup::Created() {
    leftButton->onClick.Add(this, &CUIInGameGuildGradeEffectPopup::OnClickLeftButton);
    rightButton->onClick.Add(this, &CUIInGameGuildGradeEffectPopup::OnClickRightButton);
    CBasicPopup::Created();
}

void CUIInGameGuildGradeEffectPopup::Setup(int gradeType) {
    const auto& rows = GuildBuffDataList();
    const auto row = std::ranges::find(rows, gradeType, &CGuildBuffData::Guild_Grade_Id);
    // A grade without a row leaves the popup and the kept grade as they were.
    if (row == rows.end()) return;
    grade = gradeType;
    gradeBadge->Setup(grade);
    // Hiding the buttons at both ends keeps the leafing between the lowest and highest grade.
    leftButton->Object().SetActive(grade > static_cast<int>(GuildGradeType::Grade_D));
    rightButton->Object().SetActive(grade < static_cast<int>(GuildGradeType::Grade_SS_16));
    // Values are paired with stats by position, so a row needs a value for each stat shown; at
    // throws if one is short.
    size_t next = 0;
    FillCards(uiInGameStatCards, (*row)->HaveStat_Ids, [&](UIInGameStatCard& card, int stat) {
        card.Setup(Charts().GetStatData(stat), (*row)->HaveStat_Values.at(next++));
    });
}

}  // namespace lamp
