/*
 * Fits ornaments into the general level-up panel and adds their summoning and a bulk conversion.
 * LevelUpPanel drives the flow and asks this class for rows, names, costs and the raising itself,
 * handing over general rows that are cast back to ornaments here. Raising creates a missing entry
 * first, and log lines added along the way are inserted in Save. Big summons are served from a
 * small store of earlier draws, which holds only as long as the summon level stays the same.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_DecorationPanel.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserDecoData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/items/ItemMerging.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(UIInGameDecorationCard, LevelUpCard)
DESCRIBE(CUIInGameEquipmentPopup_DecorationPanel, LevelUpPanel, convertAllButton)

static const CDecoItemData& Ornament(const CLevelUpItemData& row) {
    // The cast is unchecked. It holds because AllRows hands the base class nothing but ornaments.
    return static_cast<const CDecoItemData&>(row);
}

static CUserDecoData::Entry OrnamentEntry(const CLevelUpItemData& row) {
    return UserDecoData()->GetUserDecoDetailData(&Ornament(row));
}

void UIInGameDecorationCard::ShowGrade(GradeType grade) {
    ShowPicture(bgImage, AtlasType::UIAtlas, CDataManager::GetDecoGradeBGName(grade));
    ShowPicture(frameImage, AtlasType::UIAtlas, CDataManager::GetDecoGradeFrameName(grade));
}

void CUIInGameEquipmentPopup_DecorationPanel::Created() {
    LevelUpPanel::Created();
    convertAllButton->onClick.Add(this, &CUIInGameEquipmentPopup_DecorationPanel::OnClickConvertAllButton);
}

void CUIInGameEquipmentPopup_DecorationPanel::Setup() {
    LevelUpPanel::Setup();
    convertAllButton->Object().SetActive(IsLastTabOpen());
}

LevelUpPanel::Rows CUIInGameEquipmentPopup_DecorationPanel::AllRows() const {
    return {DecoItemDataList().begin(), DecoItemDataList().end()};
}

std::string CUIInGameEquipmentPopup_DecorationPanel::GradeName(GradeType grade) const {
    return CDataManager::GetDecoGradeTypeName(grade);
}

std::string CUIInGameEquipmentPopup_DecorationPanel::LockReason(const std::string& gradeBefore) const {
    return Localized("Msg_DecoCondition", {gradeBefore});
}

LevelUpStep CUIInGameEquipmentPopup_DecorationPanel::StepOf(const CLevelUpItemData& row) const {
    const auto entry = OrnamentEntry(row);
    // An ornament without an entry counts as level 0, so its first step can be priced before it is
    // owned.
    const int level = entry ? entry->Level : 0;
    return {level, EnhanceCostOf(Ornament(row), level), {}};
}

bool CUIInGameEquipmentPopup_DecorationPanel::Raise(const CLevelUpItemData& row, bool& isRaised) {
    // Adding a count of zero is meant to create the entry without giving any pieces. The entry is
    // then looked up again, since the first lookup found none.
    if (!OrnamentEntry(row)) Items().AddItem(&row, 0);
    return EnhanceDecoItem(&Ornament(row), OrnamentEntry(row), isRaised, 1);
}

void CUIInGameEquipmentPopup_DecorationPanel::Log(const CLevelUpItemData& row, int from, int to,
                                                  double cost) const {
    CBackendLogManager::Instance()->AddLog_Decoration(&row, from, to, cost);
}

void CUIInGameEquipmentPopup_DecorationPanel::Apply(const CLevelUpItemData& row) const {
    // Without a buff manager there is no hero to update, and the step is left out.
    if (const auto hero = InGameBuffManager::Instance())
        hero->SetupDecoBuff(&Ornament(row), OrnamentEntry(row), false);
}

void CUIInGameEquipmentPopup_DecorationPanel::Save() {
    LevelUpPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Decoration();
}

// The backend gives a hundred at a time: of the big summons, the first ones are kept and serve again.
SummonDraws::Draws CUIInGameEquipmentPopup_DecorationPanel::Draw(int count) {
    constexpr int biggestFresh = 100, kept = 16;
    // A copy, so that the level set for this draw does not stay in the shared summon data. On the
    // last tab the level equals the number of tabs, so 5 tabs give level 5; on the others it is 1.
    CSummonData chances = *summonData;
    chances.Summon_Level = IsLastTabOpen() ? static_cast<int>(menuButtons.size()) : 1;
    // Kept draws were made with the chances of the former level, so a change of level throws them
    // away.
    if (std::exchange(previousSummonLevel, chances.Summon_Level) != chances.Summon_Level)
        decoItemLists.clear();
    if (count <= biggestFresh) return DrawFrom(chances, count);
    auto& known = decoItemLists[count];
    // Draws are kept separately for each count. For a count of 300, new draws are made until 16
    // are stored, and from then on one of those is picked at random.
    if (std::ssize(known) >= kept) return known[CGameUtils::GetRandomRange(0, kept - 1)];
    SummonDraws::Draws draws = DrawFrom(chances, count);
    // An empty result is not stored, or it could be handed out again later as a summon that gives
    // nothing.
    if (!draws.empty()) known.push_back(draws);
    return draws;
}

void CUIInGameEquipmentPopup_DecorationPanel::OnClickConvertAllButton() {
    // Measured in game time: if the next conversion is due at 130 and the clock stands at 127.5,
    // the message names 2.5 and nothing is converted.
    const double wait = convertsAgainAt - clock.GameTime();
    if (wait > 0) return Game().ShowAlertMsg(Localized("Msg_TryLater", {Number(wait, "0.0")}));
    const Rows from = RowsOf(0), to = RowsOf(1);
    // Ornaments are paired by their position in the two lists; where one list is longer, its
    // surplus rows are left alone.
    for (size_t i = 0; i < std::min(from.size(), to.size()); ++i)
        ConvertDecoItem(&Ornament(*from[i]), &Ornament(*to[i]));
    convertsAgainAt = clock.GameTime() + convertTimeLength;
    Game().ShowMsg(Localized("Msg_ConvertClear"));
    hasChangedData = true;
    SaveInGameData(2);
    Setup();
}

}  // namespace lamp
