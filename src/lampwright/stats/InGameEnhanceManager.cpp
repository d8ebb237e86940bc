/*
 * Carries out the upgrades of the hero and keeps the flags that tell whether one is possible.
 * Setup has to run first: it fetches the stat record that the enhancements use, works out the
 * flags and subscribes to item and hero events. After that, HandleAddItem and CheckGrades
 * recompute the flag concerned, and Update reports it if it has changed. The actions test their
 * conditions before they touch a record; the stat enhancements then pass the new entry to
 * InGameBuffManager, while body training and power awakening draw their result by chance and queue
 * the record for saving.
 */
#include "lampwright/stats/InGameEnhanceManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserBodyData.h"
#include "lampwright/data/records/CUserComputerData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPowerAwakenData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(InGameEnhanceManager, Component)

static CUserProfileData& Hero() {
    return *UserProfileData();
}

static double Owned(int item) {
    return Items().GetItemCount(Items().GetItemData(item));
}

// What the player could raise

void InGameEnhanceManager::Setup() {
    Init();
    itemManager = &Items();
    itemManager->OnAddItem.Add(this, &InGameEnhanceManager::HandleAddItem);
    userStatEnhanceData = UserStatEnhanceData();
    CUserComputerData& relics = *UserComputerData();
    // Has to come before CanComputerEnhance is worked out, since HasFragmentsForRelic answers
    // false for an empty list. A list that already has relics is left as it is.
    if (relics.ComputerDataList.empty())
        for (const CComputerData* row : ComputerDataList()) relics.CreateComputerData(row);
    // These four are assigned directly and raise no event; CheckGrades at the end goes through
    // Update and raises one if a grade is already due.
    CanStatPointEnhance = HasStatPoints();
    CanVorqPointEnhance = HasPointsForStat();
    CanComputerEnhance = HasFragmentsForRelic();
    CanBodyEnhance = HasFragmentsForBody();
    Hero().OnAddLevel.Add(this, &InGameEnhanceManager::CheckGrades);
    Hero().OnChangeCharGradeId.Add(this, &InGameEnhanceManager::CheckGrades);
    CheckGrades();
}

void InGameEnhanceManager::Update(bool& flag, bool now) {
    // The new value is stored before the event is raised, so listeners that read the flag see the
    // current state. An unchanged flag stays silent.
    if (std::exchange(flag, now) != now) OnChangedCanEnhanceData.Raise();
}

void InGameEnhanceManager::HandleAddItem(const CItemDataBase* item, double) {
    // Setup subscribes before it fetches userStatEnhanceData, which HasPointsForStat dereferences.
    // An item that arrives in between can be skipped, as Setup works out the flags afterwards.
    if (!userStatEnhanceData || !item) return;
    if (item->Data_Id == DataId::StatPoint) Update(CanStatPointEnhance, HasStatPoints());
    if (item->Data_Id == DataId::VorqPoint) Update(CanVorqPointEnhance, HasPointsForStat());
    if (item->Data_Id == DataId::ComputerFrag) Update(CanComputerEnhance, HasFragmentsForRelic());
    if (item->Data_Id == DataId::BodyFrag) Update(CanBodyEnhance, HasFragmentsForBody());
}

bool InGameEnhanceManager::IsOwned(int itemId, int awakeningLevel) {
    // The cast gives none both for an item without a record and for one whose record is not that
    // of equipment; either counts as not owned.
    const auto entry = std::dynamic_pointer_cast<CUserEquipItemDetailData>(
        Items().GetUserItemDetailData(Items().GetItemData(itemId)));
    return entry && entry->AwakenLevel >= awakeningLevel;
}

// What names no item is no condition.
bool InGameEnhanceManager::MeetsConditions(const CCharGradeData& step) {
    const int highest = Tunables().MaxCharGradeLevel;
    const auto hasItem = [](int id, int awakening) {
        return !Items().GetItemData(id) || IsOwned(id, awakening);
    };
    // With a highest level of 5, a hero at 4 may take a step of type 5, but at 5 he is refused
    // whatever he owns.
    return Hero().GetCharGradeLevel(step.CharGrade_Id) < highest && step.CharGrade_Type <= highest &&
           Hero().Level >= step.Level && hasItem(step.Weapon_Id, step.Weapon_Awakening_Level) &&
           hasItem(step.Armor_Id, step.Armor_Awakening_Level);
}

// A weapon or armour that was missing counts from the next level on.
void InGameEnhanceManager::CheckGrades() {
    // Only the step right above the present level of its grade counts: at level 2 that is the one
    // of type 3. The grade that it builds on must have been reached as well.
    const auto isDue = [](const CCharGradeData* step) {
        return step->CharGrade_Type == Hero().GetCharGradeLevel(step->CharGrade_Id) + 1 &&
               Hero().HasCharGrade(step->NeedGrade_Id) && MeetsConditions(*step);
    };
    Update(CanCharGradeAdvance, std::ranges::any_of(CharGradeDataList(), isDue));
}

bool InGameEnhanceManager::HasStatPoints() const {
    return Owned(DataId::StatPoint) > 0;
}

bool InGameEnhanceManager::HasPointsForStat() const {
    const double points = Owned(DataId::VorqPoint);
    return std::ranges::any_of(StatPoint2DataList(), [&](const CStatPoint2Data* row) {
        // A stat that has not been raised yet has no entry and counts from the row's default
        // level. One open row whose next single level is affordable is enough.
        const Entry entry = userStatEnhanceData->GetUserStatEnhanceDetailData(row);
        const float level = entry ? entry->Level : static_cast<float>(row->Default_Level);
        return level < row->Max_Level && IsOpen(*row) &&
               Charts().GetCharacterEnhanceCost(row, nullptr, level, 1) <= points;
    });
}

// Relics rise one after another, so the last one tells.
bool InGameEnhanceManager::HasFragmentsForRelic() const {
    const double fragments = Owned(DataId::ComputerFrag);
    const auto& relics = UserComputerData()->ComputerDataList;
    // The test for an empty list also protects the call of back() below.
    if (fragments <= 0 || relics.empty()) return false;
    const CUserComputerDetailData& last = *relics.back();
    const auto& rows = ComputerDataList();
    const auto found = std::ranges::find(rows, last.Id, &CComputerData::Computer_Id);
    // Without a row there is no price to work out, so fixed limits stand in for it.
    if (found == rows.end()) return last.Level < 3000 && fragments > 1;
    const CComputerData& row = **found;
    // The price grows with the level: with a value of 10, an increase of 2 and level 5, the
    // fragments must exceed 10 + 2 * 5 = 20.
    return last.Level < row.Max_Level &&
           fragments > row.LevelUp_Item_Value + row.LevelUp_Item_Increase_Value * last.Level;
}

// Of the step that comes next; after the last one there is none.
bool InGameEnhanceManager::HasFragmentsForBody() const {
    const CUserBodyData& body = *UserBodyData();
    const BodySlot evolved = body.GetUserBodyDetailData(evolutionSlot);
    // An evolution slot at step 3 asks for the row of step 4; without a slot, it is step 1 of the
    // present body level.
    const CBodyData* next = Charts().GetBodyData(body.BodyLevel, evolved ? evolved->Step + 1 : 1);
    return next && Owned(next->Upgrade_Goods_Id) >= next->Upgrade_Goods_Value;
}

// Enhancements

bool InGameEnhanceManager::IsOpen(const CStatPoint2Data& row) {
    constexpr int last = 5;
    constexpr float complete = 40000;
    float sum = 0;
    // The sum takes in all entries of the list. It matters for the last row alone: 39,999 keeps
    // that closed and 40,000 opens it, while the other rows are open at any sum.
    for (const auto& entry : UserStatEnhanceData()->StatPoint2EnhanceDataList) sum += entry->Level;
    return row.Data_Id != last || sum >= complete;
}

void InGameEnhanceManager::SetLevel(const CCharacterEnhanceDataBase& row, float level) {
    // The record comes first, because the stats are set from the entry that it returns. The true
    // has the change queued for saving; EnhanceStatPoint2 passes false.
    const Entry entry = userStatEnhanceData->SetEnhanceData(&row, level, true);
    InGameBuffManager::Instance()->SetStatEnhanceBuff(&row, entry);
}

std::vector<const CCharacterEnhanceDataBase*> InGameEnhanceManager::RowsUpTo(
    float level, const CCharacterEnhanceDataBase* row, const CCharacterEnhanceDataBase* next) {
    const EnhanceType kind = row->EnhanceType;
    // The list starts with the row itself and so is never empty, which Enhance relies on when it
    // calls back().
    std::vector rows{row};
    if (kind != EnhanceType::Attack && kind != EnhanceType::Vorqritical &&
        kind != EnhanceType::VorqriticalDamage)
        return rows;
    // With rows that end at 100, 200 and 300, a level of 250 takes in all three: 100 and 200 are
    // still below it, 300 is not. It also stops when there is no next row.
    while (next && rows.back()->Max_Level < level) {
        rows.push_back(next);
        next = Charts().GetCharacterStatEnhanceData(kind, next->Data_Id + 1);
    }
    return rows;
}

bool InGameEnhanceManager::Enhance(const CCharacterEnhanceDataBase* row,
                                   const CCharacterEnhanceDataBase* next, const Entry& entry,
                                   float addLevel) {
    // Attack is the one stat that may be raised without an entry; it then starts from the row's
    // default level.
    if (!row || (!entry && row->EnhanceType != EnhanceType::Attack)) return false;
    const float level = (entry ? entry->Level : static_cast<float>(row->Default_Level)) + addLevel;
    const auto rows = RowsUpTo(level, row, next);
    const bool isLast = !next || rows.size() > 1;
    // Refuses before the first record is changed. If the last row ends at 300, a target of 301
    // changes nothing at all.
    if (isLast && level > rows.back()->Max_Level) return false;
    // Rows passed through are filled to their maximum and the last one gets the target: with ends
    // of 100, 200 and 300, a target of 250 stores 100, 200 and 250.
    for (const auto* each : rows) SetLevel(*each, std::min(level, each->Max_Level));
    Quests().CheckAndAddQuest(ProgressType::UpgradeStat, row->Data_Id, addLevel);
    OnEnhance.Raise();
    return true;
}

bool InGameEnhanceManager::EnhanceStatPoint2(const CStatPoint2Data* row, const Entry& entry, int addLevel) {
    if (!row) return false;
    const float level = entry ? entry->Level : static_cast<float>(row->Default_Level);
    const float target = level + static_cast<float>(addLevel);
    if (target > row->Max_Level) return false;
    const double price = Charts().GetCharacterEnhanceCost(row, nullptr, level, static_cast<float>(addLevel));
    // A price below 1 is refused like one that the player cannot pay, so no level is given away
    // for nothing.
    if (price < 1 || Owned(row->Upgrade_Goods_Id) < price) return false;
    InGameBuffManager::Instance()->SetStatEnhanceBuff(
        row, userStatEnhanceData->SetEnhanceData(row, target, false));
    // Counts the points that the levels cost, whereas Enhance counts the levels.
    Quests().CheckAndAddQuest(ProgressType::UpgradeStat2, 2, price);
    OnEnhance.Raise();
    return true;
}

bool InGameEnhanceManager::ResetStatPoint(double& givenBack) {
    const double price = Tunables().StatPoint_Reset_Cost;
    const CItemDataBase* jewels = Items().GetItemData(DataId::Jewel);
    if (!jewels || price < 1 || Items().GetItemCount(jewels) < price) return false;
    Items().AddItem(jewels, -price);
    for (const Entry& entry : userStatEnhanceData->StatPointEnhanceDataList) {
        // The level and its mark go together; an entry at 0 that still counted as complete would
        // contradict itself. The buff is set after both, so that the stats follow the emptied
        // entry.
        entry->Level = 0;
        entry->IsMaxLevel = false;
        InGameBuffManager::Instance()->SetStatEnhanceBuff(
            Charts().GetCharacterStatEnhanceData(EnhanceType::StatPoint, entry->Id), entry);
    }
    // One save after the loop covers all entries.
    Records().AddSaveUserData(*userStatEnhanceData, userStatEnhanceData->GetStatPointParam());
    // Written on this path alone; after a false, `givenBack` still holds what the caller put in.
    givenBack = Items().CheckAndAddStatPoint();
    Quests().CheckAndAddQuest(ProgressType::Etc, 5, 1);
    return true;
}

// Body

bool InGameEnhanceManager::EnhanceBody(const CBodyData* row, bool& isSuccess, BodySlot& slot) {
    if (!row) return false;
    std::vector<int> open;
    for (int number = 1; number <= trainedSlots; ++number) {
        const BodySlot trained = UserBodyData()->GetUserBodyDetailData(number);
        // A slot without a record counts as untrained. For a row of step 3, slots at step 2 are
        // open and those at step 3 are done.
        if (!trained || trained->Step < row->Step) open.push_back(number);
    }
    if (open.empty()) return false;
    const int count = static_cast<int>(open.size());
    // Drawing from the open slots alone means that no attempt is lost on a finished one. The rest
    // are the done ones: with 5 slots and 2 of them open, the chance is lowered for 3.
    isSuccess = TrainBody(*row, open[CGameUtils::GetRandomRange(0, count)], trainedSlots - count, slot);
    CBackendLogManager::Instance()->AddLog_Body_BodySteps(slot);
    return true;
}

bool InGameEnhanceManager::EvolutionBody(const CBodyData* row, bool& isSuccess, BodySlot& slot) {
    if (!row) return false;
    // Passes the full number of trained slots as done, so an evolution bears the whole decrease of
    // the rate.
    isSuccess = TrainBody(*row, evolutionSlot, trainedSlots, slot);
    if (isSuccess && slot->Step >= CBodyData::lastStep) RaiseBodyLevel();
    return true;
}

// The more slots have taken the step, the harder it is for the next one; every failure makes it easier.
float InGameEnhanceManager::BodyChance(const CBodyData& row, int doneSlots) {
    // A rate of 0.5 with a decrease of 0.05 for 2 done slots and 0.02 more for each of 3 failures
    // gives 0.5 - 0.1 + 0.06 = 0.46, so 46 percent.
    const float chance = row.Rate - row.Rate_Decrease * static_cast<float>(doneSlots) +
                         row.Fail_Increase_Rate * static_cast<float>(UserBodyData()->FailedCount);
    return std::min(chance, 1.f) * 100;
}

bool InGameEnhanceManager::TrainBody(const CBodyData& row, int slotNum, int doneSlots, BodySlot& slot) {
    CUserBodyData& body = *UserBodyData();
    slot = body.GetUserBodyDetailData(slotNum);
    // The slot is created at step 0 even if the attempt then fails, so the callers can use `slot`
    // afterwards without a test.
    if (!slot) slot = body.CreateBodyDetailData(slotNum, 0);
    const bool hasRisen = CGameUtils::GetRandomResult(BodyChance(row, doneSlots));
    if (hasRisen) ++slot->Step;
    // One count serves all slots, trained or evolved, and any success clears it. It changes after
    // the draw, so a failure helps from the next attempt on.
    body.FailedCount = hasRisen ? 0 : body.FailedCount + 1;
    Records().AddSaveUserData(body, body.GetParam(slot));
    Records().AddSaveUserData(body, body.GetFailedCountParam());
    CBackendLogManager::Instance()->AddLog_Body_FailedCount(body.FailedCount);
    return hasRisen;
}

void InGameEnhanceManager::RaiseBodyLevel() {
    CUserBodyData& body = *UserBodyData();
    const auto& rows = BodyDataList();
    // Takes the last row for the highest body, so the chart must be sorted by Body_Id. At the
    // highest level the slots keep their steps.
    if (!rows.empty() && rows.back()->Body_Id > body.BodyLevel) {
        ++body.BodyLevel;
        // Back at 0, the slots are open again for step 1 of the new level.
        for (const BodySlot& slot : body.BodyDataList) slot->Step = 0;
        // The cast reaches the GetParam without arguments in the base class, which the one that
        // takes a slot hides. The whole record is saved, since the level and all steps have
        // changed.
        Records().AddSaveUserData(body, static_cast<CUserDataBase&>(body).GetParam());
    }
    CBackendLogManager::Instance()->AddLog_Body_BodyLevel(body.BodyLevel);
}

// Power awakening

bool InGameEnhanceManager::PowerAwakenSlot(const CPowerAwakeningData* row, int lockGrade) {
    if (!row) return false;
    CUserPowerAwakenData& record = *UserPowerAwakenData();
    auto slot = record.GetUserPowerAwakenDetailData(row);
    if (slot && slot->IsLock) return false;
    std::vector<float> percents;
    for (const float rate : row->Rates) percents.push_back(rate * 100);
    const int drawn = CGameUtils::GetRandomIdx(percents);
    // Tested before a slot is created or changed, so a draw without a matching value leaves the
    // record as it was.
    if (drawn < 0 || drawn >= std::ssize(row->Values)) return false;
    if (!slot)
        slot = record.CreatePowerAwakenData(row->PowerAwakening_Id, row->PowerAwakening_Type, row->Slot_Id);
    // Rates, values and grades run in parallel, with grades starting at 1: index 2 gives the third
    // value and grade 3.
    slot->Grade = static_cast<GradeType>(drawn + 1);
    slot->StatId = row->Stat_Id;
    slot->StatValue = row->Values[drawn];
    // With a lockGrade of 3, grade 3 and above lock the slot, and the next call for it is refused
    // until it has been unlocked.
    slot->IsLock = slot->Grade >= (lockGrade == -1 ? GradeType::Grade_SS : static_cast<GradeType>(lockGrade));
    Records().AddSaveUserData(record, record.GetParam(row));
    return true;
}

bool InGameEnhanceManager::ChangeActivePowerAwakenLock(const CPowerAwakeningData* row) {
    CUserPowerAwakenData& record = *UserPowerAwakenData();
    const auto slot = record.GetUserPowerAwakenDetailData(row);
    if (!slot) return false;
    slot->IsLock = !slot->IsLock;
    Records().AddSaveUserData(record, record.GetParam(row));
    return true;
}

std::optional<InGameEnhanceManager::PowerSlots> InGameEnhanceManager::ResetPowerAwaken(int type) {
    CUserPowerAwakenData& record = *UserPowerAwakenData();
    PowerSlots slots = record.GetUserPowerAwakenDetailDatas(type);
    if (slots.empty()) return {};
    // Removes locked slots from this copy of the list, not from the record. If all of them are
    // locked, the result is an empty list, which differs from none.
    std::erase_if(slots, [](const auto& slot) { return slot->IsLock; });
    for (const auto& slot : slots) {
        slot->Reset();
        // The type and slot number are read after Reset, so Reset must leave these two in place.
        Records().AddSaveUserData(record, record.GetParam(slot->PowerAwakenType, slot->SlotId));
    }
    return slots;
}

}  // namespace lamp
