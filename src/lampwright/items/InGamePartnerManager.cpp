/*
 * Keeps the player's partners at run time: one list of those owned, one of those not yet owned,
 * and the slots of each preset. Setup must run first, because it reads the limits and fills the
 * lists that equipping searches. Later changes go to the player's record, which may refuse some of
 * them, then to the lists here, and are announced through events. Equip buffs follow the current
 * preset only, so switching presets releases one set and applies the other.
 */
#include "lampwright/items/InGamePartnerManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Settings.h"
#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserPresetData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ItemEnhancing.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/social/CBackendChatManager.h"
#include "lampwright/stats/InGameBuffManager.h"

namespace lamp {

DESCRIBE(InGamePartnerManager, Component)

namespace {

using Partners = InGamePartnerManager::Partners;

constexpr const char* formerPresetKey = "CurPartnerPresetNum";

CUserPartnerData& Owned() {
    return *UserPartnerData();
}

void Save(const ColumnBag& columns) {
    Records().AddSaveUserData(Owned(), columns);
}

// Skips empty slots and matches no id below 1. As IdOf gives 0 for a null row, looking up a null
// partner finds nothing.
InGamePartnerDataPtr Find(const Partners& partners, int id) {
    const auto found = std::ranges::find_if(
        partners, [id](const InGamePartnerDataPtr& each) { return each && id > 0 && each->Id() == id; });
    return found == partners.end() ? nullptr : *found;
}

int IdOf(const CPartnerData* partner) {
    return partner ? partner->Data_Id : 0;
}

// Whoever holds the old list goes on seeing it.
void Sort(Partners& partners) {
    // Highest grade first and, within a grade, highest id first. Each element needs its chart row,
    // because the key reads it unchecked.
    std::ranges::stable_sort(partners, std::greater(), [](const InGamePartnerDataPtr& each) {
        return std::pair(each->PartnerData->Grade, each->Id());
    });
}

}  // namespace

int CInGamePartnerData::Id() const {
    return PartnerData ? PartnerData->Data_Id : 0;
}

void InGamePartnerManager::Setup() {
    CUserPresetData& presets = *UserPresetData();
    const auto& tunables = Tunables();
    maxPresetNum = tunables.Partner_Max_Preset;
    maxSlotCount = static_cast<int>(tunables.Partner_Slot_Open_Grade.size());
    // A number below 1 means the record holds no preset yet. The one in the local settings is then
    // taken over, or 1 if there is none, saved to the record and removed from the settings.
    if (presets.Partner < 1) {
        presets.Partner = std::clamp(settings.GetInt(formerPresetKey, 1), 1, maxPresetNum);
        Records().AddSaveUserData(presets, presets.GetPartnerPresetParam());
        settings.Remove(formerPresetKey);
    }
    // The record may name a preset beyond the present limit; only the number used here is clamped.
    CurPresetNum = std::clamp(presets.Partner, 1, maxPresetNum);

    for (const CPartnerData* row : PartnerDataList()) {
        // Each chart row lands in exactly one of the two lists, depending on whether the player
        // has an entry for it.
        const auto entry = Owned().GetUserPartnerDetailData(row);
        (entry ? HavePartnerDataList : NoneHavePartnerDataList)
            .push_back(std::make_shared<CInGamePartnerData>(row, entry));
    }
    SortHavePartnerDataList();
    SortNoneHavePartnerDataList();
    // Must follow the filling of the lists, since EquipPartner accepts owned partners only. The
    // ids are a copy, so equipping can change the record without disturbing the loop. Nothing
    // needs saving for the equipping itself, because it came from the record.
    for (int preset = 1; preset <= maxPresetNum; ++preset) {
        const std::vector<int> ids = Owned().GetEquipPartnerIDs(preset);
        for (int i = 0; i < std::min<int>(maxSlotCount, static_cast<int>(ids.size())); ++i)
            if (const auto partner = GetHaveInGamePartnerData(ids[i]))
                EquipPartner(preset, i + 1, partner->PartnerData, false);
    }
}

InGamePartnerDataPtr InGamePartnerManager::GetHaveInGamePartnerData(int partnerId) const {
    return Find(HavePartnerDataList, partnerId);
}
InGamePartnerDataPtr InGamePartnerManager::GetHaveInGamePartnerData(const CPartnerData* partner) const {
    return Find(HavePartnerDataList, IdOf(partner));
}
InGamePartnerDataPtr InGamePartnerManager::GetNoneHaveInGamePartnerData(const CPartnerData* partner) const {
    return Find(NoneHavePartnerDataList, IdOf(partner));
}

Partners& InGamePartnerManager::GetEquipInGamePartnerDatas(int presetNum) {
    // Creates the preset's row of empty slots on first use and leaves an existing one alone. The
    // row gets its length from maxSlotCount at that moment, which is why Setup sets that before
    // anything is equipped.
    return DicEquipPartnerSlot.try_emplace(presetNum, maxSlotCount).first->second;
}
InGamePartnerDataPtr InGamePartnerManager::GetEquipInGamePartnerData(int presetNum, int slotNum) {
    // Slot numbers start at 1, places in the list at 0.
    return slotNum >= 1 && slotNum <= maxSlotCount ? GetEquipInGamePartnerDatas(presetNum)[slotNum - 1]
                                                   : nullptr;
}
bool InGamePartnerManager::CheckAlreadyEquipPartnerInPreset(int presetNum, const CPartnerData* partner) {
    return Find(GetEquipInGamePartnerDatas(presetNum), IdOf(partner)) != nullptr;
}

void InGamePartnerManager::SetupBuff(const InGamePartnerDataPtr& partner, bool showsCombatPower) {
    if (const auto buffs = InGameBuffManager::Instance())
        buffs->SetupPartnerBuff(partner->PartnerData, partner->UserPartnerDetailData, showsCombatPower);
}

bool InGamePartnerManager::EquipPartner(int presetNum, int slotNum, const CPartnerData* row, bool savesData) {
    const InGamePartnerDataPtr partner = GetHaveInGamePartnerData(row);
    if (!partner) return false;
    // A slot number out of range goes to the nearest slot: with five slots, 0 becomes the first
    // and 9 the last.
    const int place = std::clamp(slotNum, 1, maxSlotCount) - 1;
    // A partner stands in a preset only once, so he first leaves his old slot, and then whoever
    // holds the target slot leaves too. Moving him from slot 1 to an occupied slot 3 empties both
    // before he is placed.
    if (CheckAlreadyEquipPartnerInPreset(presetNum, row) && !UnequipPartner(presetNum, row)) return false;
    if (GetEquipInGamePartnerDatas(presetNum)[place] && !UnequipPartner(presetNum, place + 1)) return false;
    // The record has to accept him before the slot here is set, so that the two agree.
    if (!Owned().EquipPartner(presetNum, place, row)) return false;
    if (savesData) Save(Owned().GetEquipPartnerParam(presetNum));
    GetEquipInGamePartnerDatas(presetNum)[place] = partner;
    // This list spans all presets and holds each partner once, however many presets use him.
    if (!Find(EquipPartnerDataList, partner->Id())) EquipPartnerDataList.push_back(partner);
    OnEquipPartner.Raise(place + 1, row);
    // A partner put into another preset gets his buff when ChangePresetNum switches to it.
    if (presetNum == CurPresetNum) SetupBuff(partner, true);
    return true;
}

bool InGamePartnerManager::UnequipPartner(int presetNum, int slotNum) {
    const int place = std::clamp(slotNum, 1, maxSlotCount) - 1;
    if (!Owned().UnequipPartner(presetNum, place)) return false;
    Save(Owned().GetEquipPartnerParam(presetNum));
    const auto old = std::exchange(GetEquipInGamePartnerDatas(presetNum)[place], nullptr);
    const auto holdsIt = [&](const auto& preset) { return Find(preset.second, old->Id()) != nullptr; };
    // The slot is already empty here, so the search sees only the remaining uses; he leaves the
    // list when no preset holds him any more. The test of old has to come first, because holdsIt
    // reads it.
    if (old && std::ranges::none_of(DicEquipPartnerSlot, holdsIt)) std::erase(EquipPartnerDataList, old);
    OnUnequipPartner.Raise(place + 1);
    if (old && presetNum == CurPresetNum)
        if (const auto buffs = InGameBuffManager::Instance())
            buffs->ReleasePartnerBuff(old->PartnerData, old->UserPartnerDetailData);
    return true;
}

bool InGamePartnerManager::UnequipPartner(int presetNum, const CPartnerData* partner) {
    const Partners& slots = GetEquipInGamePartnerDatas(presetNum);
    const auto slot = std::ranges::find(slots, Find(slots, IdOf(partner)));
    // If the partner isn't in the preset, Find gives null and the search may stop at an empty
    // slot. Testing the slot's content keeps that from counting as a match.
    return slot != slots.end() && *slot &&
           UnequipPartner(presetNum, static_cast<int>(slot - slots.begin()) + 1);
}

// Those of the new preset come anew, each with its skill at rest.
bool InGamePartnerManager::ChangePresetNum(int presetNum) {
    const auto buffs = InGameBuffManager::Instance();
    bool hasReleased = false, hasApplied = false;
    // The old preset's buffs are released while CurPresetNum still points to it; after the
    // exchange the loop would go over the new one.
    for (const auto& partner : GetEquipInGamePartnerDatas(CurPresetNum)) {
        if (!partner || !buffs) continue;
        buffs->ReleasePartnerBuff(partner->PartnerData, partner->UserPartnerDetailData);
        hasReleased = true;
    }
    PrevPresetNum = std::exchange(CurPresetNum, std::clamp(presetNum, 1, maxPresetNum));
    for (const auto& partner : GetEquipInGamePartnerDatas(CurPresetNum)) {
        if (!partner) continue;
        SetupBuff(partner, false);
        hasApplied = true;
    }
    OnChangePreset.Raise();
    // Reached when the new preset is empty: no buff was set up that could report the change, so it
    // is raised here. hasReleased is set only when there is a buff manager, so the pointer is
    // valid.
    if (hasReleased && !hasApplied) buffs->OnChangeStatus.Raise();
    return true;
}

void InGamePartnerManager::AddPartner(const CPartnerData* partner, double count, bool sorts, bool savesData) {
    if (!partner) return;
    // Fractions are dropped towards zero: 2.7 becomes 2. A negative count is allowed and takes
    // copies away, as MergePartners does.
    count = std::trunc(count);
    const auto entry = Owned().AddPartnerData(partner, count);
    if (!entry) return;
    const size_t before = HavePartnerDataList.size();
    Own(partner, entry);
    // The count is tested so that using up copies in a merge isn't announced as a gain.
    if (partner->Grade == GradeType::Grade_SS && count > 0)
        CBackendChatManager::Instance()->AnnounceGain(*partner);
    // The owned list grows only when the partner is new; more copies of a known one leave the
    // order as it is.
    if (sorts && HavePartnerDataList.size() != before) SortHavePartnerDataList();
    if (savesData) Save(Owned().GetPartnerDataParam(partner));
    OnAddPartner.Raise(partner, count);
}

void InGamePartnerManager::Own(const CPartnerData* row,
                               const std::shared_ptr<CUserPartnerDetailData>& entry) {
    // Does nothing for a partner who is already owned, so AddPartner can call it every time. The
    // same object moves from one list to the other, and whoever holds it sees the new entry.
    const InGamePartnerDataPtr partner = GetNoneHaveInGamePartnerData(row);
    if (!partner) return;
    partner->UserPartnerDetailData = entry;
    std::erase(NoneHavePartnerDataList, partner);
    HavePartnerDataList.push_back(partner);
    // The entry must be in place by now, as it is passed on with the row. This buff comes with
    // owning the partner, whether he is equipped or not.
    SetupBuff(partner, true);
    if (const auto skills = InGameSkillManager::Instance()) skills->SetPartnerSkillData(row);
}

void InGamePartnerManager::AddPartners(std::span<const CRewardDataBase> rewards) {
    const size_t before = HavePartnerDataList.size();
    // Sorting is put off until the whole batch is in, then done once if someone new came. Rewards
    // that aren't partners are passed over.
    for (const CRewardDataBase& reward : rewards)
        if (IdOf(reward.partnerData) > 0) AddPartner(reward.partnerData, reward.Count, false);
    if (HavePartnerDataList.size() != before) SortHavePartnerDataList();
}

void InGamePartnerManager::SortHavePartnerDataList() {
    Sort(HavePartnerDataList);
}
void InGamePartnerManager::SortNoneHavePartnerDataList() {
    Sort(NoneHavePartnerDataList);
}

bool InGamePartnerManager::EnhancePartner(const InGamePartnerDataPtr& partner, int addLevel) {
    if (!partner || !partner->PartnerData || !partner->UserPartnerDetailData) return false;
    const CPartnerData& row = *partner->PartnerData;
    CUserPartnerDetailData& entry = *partner->UserPartnerDetailData;
    const CItemDataBase* material = Items().GetItemData(row.LevelUp_Item_Id);
    if (!material) return false;
    const auto& levels = PartnerLevelDataList();
    // The level limit comes from the row for the partner's present awakening; without such a row
    // he can't be enhanced.
    const auto level =
        std::ranges::find(levels, entry.AwakenLevel, &CPartnerLevelData::Partner_Awakening_Level);
    if (level == levels.end()) return false;
    // The whole step must fit: at level 95 with a limit of 100, adding 10 is refused, not cut to
    // 5. The flag says whether a further awakening is still possible.
    if (entry.Level + addLevel > (*level)->Partner_Max_Level) {
        TellHighestLevel(entry.AwakenLevel < Tunables().Partner_Max_Awakening);
        return false;
    }
    // The price covers all the added levels together and is worked out from the level before the
    // raise. All refusals come before the payment, so a failed call costs nothing.
    const double cost = Charts().GetPartnerEnhanceCost(row, entry.Level, addLevel);
    if (cost > Items().GetItemCount(material)) {
        Game().ShowAlertMsg(Localized("Msg_NotEnoughMaterial"));
        return false;
    }
    Items().AddItem(material, -cost);
    entry.Level += addLevel;
    Quests().CheckAndAddQuest(ProgressType::GearUpgrade, 1, addLevel);
    Save(Owned().GetPartnerDataParam(&row));
    OnEnhancePartner.Raise(partner, addLevel);
    return true;
}

bool InGamePartnerManager::AwakenPartner(const InGamePartnerDataPtr& partner,
                                         const CPartnerLevelData* level) {
    if (!partner || !partner->UserPartnerDetailData || !level) return false;
    CUserPartnerDetailData& entry = *partner->UserPartnerDetailData;
    // The caller picks the level row, and only its Partner_Need_Value is used here. With 12 copies
    // and a need of 10, the awakening leaves 2.
    if (entry.AwakenLevel >= Tunables().Partner_Max_Awakening || entry.Count < level->Partner_Need_Value)
        return false;
    ++entry.AwakenLevel;
    entry.Count -= level->Partner_Need_Value;
    // Comes after the raise, so that the buff is set up from the new awakening level.
    SetupBuff(partner, true);
    Save(Owned().GetPartnerDataParam(partner->PartnerData));
    OnAwakenPartner.Raise(partner->PartnerData, 1);
    return true;
}

// Takes so many copies of a grade, one of each partner in turn.
static void Take(InGamePartnerManager::Selection& materials, GradeType grade, double count, Rewards& taken) {
    const auto isOfGrade = [=](const auto& each) {
        return each.first->PartnerData->Grade == grade && each.second >= 1;
    };
    // Taking 7 from counts of 10, 3 and 1: the first pass takes 1 of each, leaving 9, 2 and 0 with
    // 4 to go. The second takes 2 from each of the two still left, so 3, 3 and 1 are taken in all.
    while (count >= 1 && std::ranges::any_of(materials, isOfGrade)) {
        // Whole rounds at once: counts may be huge.
        double smallest = count, kinds = 0;
        for (const auto& each : materials)
            if (isOfGrade(each)) smallest = std::min(smallest, each.second), ++kinds;
        // A round takes one copy of each kind. If fewer copies are wanted than there are kinds, as
        // with 2 from 3, the quotient rounds down to 0; the minimum of 1 keeps the loop moving,
        // and the check of count below stops it after two.
        const double rounds = std::max(std::floor(std::min(smallest, count / kinds)), 1.0);
        for (auto& each : materials) {
            if (count < 1 || !isOfGrade(each)) continue;
            const double copies = std::min(rounds, count);
            each.second -= copies;
            AddTo(taken, {each.first->PartnerData, copies});
            count -= copies;
        }
    }
}

Rewards InGamePartnerManager::MergePartners(Selection& materials, std::span<const CDropItemData> boxes) {
    constexpr double group = 5;
    std::map<GradeType, double> grades;
    // Copies of different partners count together as long as they share a grade; grades don't mix,
    // so four of one and four of another make no group.
    for (const auto& [partner, count] : materials) grades[partner->PartnerData->Grade] += std::trunc(count);
    double fragments = 0;
    Rewards consumed;
    for (const auto& [grade, count] : grades) {
        // Thirteen copies make two groups: ten are used up and three stay in the caller's
        // selection, which Take reduces directly.
        const double groups = std::floor(count / group);
        fragments += groups * Tunables().GetPartnerCombineValue(grade);
        Take(materials, grade, groups * group, consumed);
    }
    // With no full group nothing is removed, and the boxes aren't granted either.
    if (consumed.empty()) return {};

    // The materials are paid before the gains are added. A merge only lowers counts, so no sorting
    // is asked for.
    for (const CRewardDataBase& each : consumed) AddPartner(each.partnerData, -each.Count, false);
    Rewards gains, gained;
    for (const CDropItemData& box : boxes) gains.emplace_back(box.ItemData, box.Count);
    gains.emplace_back(Items().GetItemData(DataId::PartnerFrag), fragments);
    // What was really granted comes back in gained, which is both logged and returned.
    Items().AddItems(gains, &gained);
    CBackendLogManager::Instance()->InsertLog_Partner_Combine(consumed, gained);
    return gained;
}

}  // namespace lamp
