/*
 * Shows one awakening slot, whoever owns it: the hero, a skill, a piece of equipment or a partner.
 * Each Setup describes its owner in an Owner: the grade, the record if there is one, whether the
 * slot is open, the text for a closed one, and two calls that create a record and put its stat
 * into effect. Show then takes the same path for all of them: it gives a newly opened slot its
 * first stat, and Refresh draws the result.
 */
#include "lampwright/ui/growth/AwakenSlots.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserSkillData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameStatAwakenSlot, Component, content, iconImage, gradeImage, uiInGameStatInfoCard, lockButton,
         unlockIconImage, lockIconImage, lockPanel, lockPanelText)
DESCRIBE(UIInGameStatSuperAwakenSlot, UIInGameStatAwakenSlot)

void UIInGameStatAwakenSlot::Setup(int presetNum, const CStatPoint2LevelData* row) {
    // Without a row the slot keeps whatever it showed before; the other Setups do the same.
    if (!row) return;
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    const int needed = row->StatPoint2_Awakening_Level;
    // The calls in here capture locals of this function by reference. That works because Show uses
    // them before it returns and keeps no copy of the Owner; storing them for later would leave
    // them dangling.
    Show({.grade = row->Grade,
          .slot = record.GetStatAwakenDetailData(presetNum, row),
          .isOpen = record.StatPoint2Level >= needed,
          .lockReason = Localized("Name_AwakeningCondition", {ToText(needed)}),
          .open =
              [&](int grade, int stat, double value) {
                  return record.CreateStatAwakenDetailData(presetNum, row->Awakening_Slot, grade, stat, value,
                                                           false);
              },
          .apply =
              [](const Slot& slot) {
                  InGameBuffManager::Instance()->SetStatEnhanceAwakenBuff(StatusType::None, slot);
              }});
}

void UIInGameStatSuperAwakenSlot::Setup(int presetNum, const CSuperAwakenLevelData* row) {
    if (!row) return;
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    // Opens by the level in the profile, not by StatPoint2Level as the ordinary hero slots do.
    // Show is the inherited one, so the first stat comes from the same default row as in ordinary
    // awakening.
    Show({.grade = row->Grade,
          .slot = record.GetStatSuperAwakenDetailData(presetNum, row),
          .isOpen = UserProfileData()->Level >= row->Unlock_Level,
          .lockReason = Localized("Msg_NeedLevel", {ToText(row->Unlock_Level)}),
          .open =
              [&](int grade, int stat, double value) {
                  return record.CreateStatSuperAwakenDetailData(presetNum, row->SuperAwaken_Id, grade, stat,
                                                                value, false);
              },
          .apply =
              [](const Slot& slot) {
                  InGameBuffManager::Instance()->SetStatEnhanceSuperAwakenBuff(StatusType::None, slot);
              }});
}

void UIInGameStatAwakenSlot::Setup(int slotId, const CSkillData* row,
                                   const std::shared_ptr<CUserSkillDetailData>& skill) {
    if (!row) return;
    CUserSkillData& record = *UserSkillData();
    // The slot's number is also the awakening level it needs: slot 3 opens at AwakenLevel 3.
    // Without a skill entry isOpen is false, and Show then never calls open with a null entry.
    // Equipment and partners follow the same rule.
    Show({.grade = row->Skill_Grade,
          .slot = record.GetStatAwakenDetailData(slotId, row),
          .isOpen = skill && skill->AwakenLevel >= slotId,
          .lockReason = Localized("Name_AwakeningLevel", {ToText(slotId)}),
          .open =
              [&](int grade, int stat, double value) {
                  return record.CreateStatAwakenDetailData(slotId, grade, stat, value, false, skill);
              },
          .apply =
              [&](const Slot&) {
                  const Ref<InGameSkillManager> skills = InGameSkillManager::Instance();
                  // The buff is touched only if the skill is equipped in the current preset;
                  // otherwise the new stat is just recorded.
                  if (skills->IsEquipInGameActiveSkillData(skills->CurPresetNum, row))
                      InGameBuffManager::Instance()->SetActiveSkillEquipAwakenStatData(skill, false);
              }});
}

void UIInGameStatAwakenSlot::Setup(int slotId, const CEquipItemData* row,
                                   const std::shared_ptr<CUserEquipItemDetailData>& piece) {
    if (!row) return;
    // The record is found through the piece the player owns, not through the chart row as for
    // skills and partners.
    Show({.grade = row->Grade,
          .slot = AwakenedEquipRecord::GetStatAwakenDetailData(slotId, piece),
          .isOpen = piece && piece->AwakenLevel >= slotId,
          .lockReason = Localized("Name_AwakeningLevel", {ToText(slotId)}),
          .open =
              [&](int grade, int stat, double value) {
                  return AwakenedEquipRecord::CreateStatAwakenDetailData(slotId, grade, stat, value, false,
                                                                         piece);
              },
          .apply =
              [&](const Slot&) {
                  InGameBuffManager::Instance()->SetEquipItemAwakenBuff(Items().GetInGameEquipItemData(row));
              }});
}

void UIInGameStatAwakenSlot::Setup(int slotId, const CPartnerData* row,
                                   const std::shared_ptr<CUserPartnerDetailData>& partner) {
    if (!row) return;
    CUserPartnerData& record = *UserPartnerData();
    Show({.grade = row->Grade,
          .slot = record.GetStatAwakenDetailData(slotId, row),
          .isOpen = partner && partner->AwakenLevel >= slotId,
          .lockReason = Localized("Name_AwakeningLevel", {ToText(slotId)}),
          .open =
              [&](int grade, int stat, double value) {
                  return record.CreateStatAwakenDetailData(slotId, grade, stat, value, false, partner);
              },
          .apply =
              [&](const Slot&) { InGameBuffManager::Instance()->SetupPartnerBuff(row, partner, false); }});
}

void UIInGameStatAwakenSlot::Show(const Owner& owner) {
    limitedGrade = owner.grade;
    ShowPicture(content, AtlasType::UIAtlas, CDataManager::GetAwakenSlotSpriteNameToGrade(owner.grade));
    userStatAwakenDetailData = owner.slot;
    const CAwakeningStatData* first = Charts().GetAwakeningStatDefaultData(owner.grade);
    // Creates a record only for an open slot that has none and whose grade has a default row. The
    // first stat starts at its lowest value. With no default row the slot stays without a record
    // and looks locked.
    if (!owner.slot && owner.isOpen && first) {
        userStatAwakenDetailData =
            owner.open(static_cast<int>(first->Grade), first->Stat_Type, first->Min_Value);
        // Reached only for a stat created just now, so showing an existing slot again doesn't
        // apply its buff a second time.
        owner.apply(userStatAwakenDetailData);
    }
    // Set even for an open slot, as Refresh decides whether the panel is seen.
    lockPanelText->text = owner.lockReason;
    Refresh();
}

void UIInGameStatAwakenSlot::Refresh() {
    const Slot& slot = userStatAwakenDetailData;
    lockPanel->Object().SetActive(!slot);
    // Chart row and icon are fetched only when the stat differs from the one held, so a change of
    // lock or value skips the lookup. If the chart has no such stat, statData becomes null and the
    // next Refresh tries again.
    if (slot && slot->StatId > 0 && (!statData || static_cast<int>(statData->Status_Type) != slot->StatId)) {
        statData = Charts().GetStatData(slot->StatId);
        if (statData) ShowPicture(iconImage, AtlasType::IconAtlas, statData->Icon);
    }
    // A slot can have a record and still no stat to show; then both the lock panel and the parts
    // below are hidden.
    const bool hasStat = slot && slot->StatId > 0 && statData;
    for (const Ref<Component>& part : {Ref<Component>(iconImage), Ref<Component>(gradeImage),
                                       Ref<Component>(lockButton), Ref<Component>(uiInGameStatInfoCard)})
        part->Object().SetActive(hasStat);
    // Everything after this reads the record and the chart row, which hasStat has proved to be
    // there.
    if (!hasStat) return;
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(slot->Grade));
    uiInGameStatInfoCard->Setup(statData, slot->StatValue);
    unlockIconImage->Object().SetActive(!slot->IsLock);
    lockIconImage->Object().SetActive(slot->IsLock);
}

}  // namespace lamp
