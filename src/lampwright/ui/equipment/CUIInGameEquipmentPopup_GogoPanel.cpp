/*
 * Supplies a shared level-up panel with what is particular to these finds: their chart rows, the
 * cost and chance of the next step, the attempt itself, its log entry, its effect on the hero and
 * the saving. Each hook receives a general chart row, narrows it to the find's own type and looks
 * up the player's record for it. That record may be missing, which stands for a find at level 0.
 */
#include "lampwright/ui/equipment/CUIInGameEquipmentPopup_GogoPanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(UIInGameGogoCard, LevelUpCard)
DESCRIBE(CUIInGameEquipmentPopup_GogoPanel, LevelUpPanel)

static const CGogoItemData& Find(const CLevelUpItemData& row) {
    // The cast is unchecked, so the row has to come from GogoItemDataList. AllRows hands out no
    // others.
    return static_cast<const CGogoItemData&>(row);
}

static CUserGogoData::Entry GogoEntry(const CLevelUpItemData& row) {
    return UserGogoData()->GetUserGogoDetailData(&Find(row));
}

LevelUpPanel::Rows CUIInGameEquipmentPopup_GogoPanel::AllRows() const {
    return {GogoItemDataList().begin(), GogoItemDataList().end()};
}

std::string CUIInGameEquipmentPopup_GogoPanel::GradeName(GradeType grade) const {
    return CDataManager::GetGradeTypeName(grade);
}

std::string CUIInGameEquipmentPopup_GogoPanel::LockReason(const std::string& gradeBefore) const {
    return Localized("Msg_GogoCondition", {gradeBefore});
}

LevelUpStep CUIInGameEquipmentPopup_GogoPanel::StepOf(const CLevelUpItemData& row) const {
    const auto entry = GogoEntry(row);
    // Without a record the step is worked out from level 0 and no failures, so the card can show
    // the price and chance of a first attempt.
    const int level = entry ? entry->Level : 0;
    return {level, EnhanceCostOf(Find(row), level), EnhanceChanceOf(level, entry ? entry->FailedCount : 0)};
}

bool CUIInGameEquipmentPopup_GogoPanel::Raise(const CLevelUpItemData& row, bool& isRaised) {
    // The record is looked up again after AddItem, because the first lookup came back empty and
    // EnhanceGogoItem needs the one just made.
    if (!GogoEntry(row)) Items().AddItem(&row, 0);
    return EnhanceGogoItem(&Find(row), GogoEntry(row), isRaised, 1);
}

void CUIInGameEquipmentPopup_GogoPanel::Log(const CLevelUpItemData& row, int from, int to,
                                            double cost) const {
    CBackendLogManager::Instance()->AddLog_Gogo(&row, from, to, cost);
}

void CUIInGameEquipmentPopup_GogoPanel::Apply(const CLevelUpItemData& row) const {
    // With no InGameBuffManager there is no hero to update, and the call does nothing.
    if (const auto hero = InGameBuffManager::Instance())
        hero->SetupGogoBuff(&Find(row), GogoEntry(row), false);
}

void CUIInGameEquipmentPopup_GogoPanel::Save() {
    LevelUpPanel::Save();
    CBackendLogManager::Instance()->InsertLog_Gogo();
}

}  // namespace lamp
