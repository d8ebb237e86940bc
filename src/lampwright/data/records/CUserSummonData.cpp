/*
 * Counts the draws of each kind of summon, turns them into levels, and keeps account of which
 * level rewards were taken and which are on offer. Levels, Exp and offers are not stored: reading
 * rebuilds them from the draws by walking the chart, once the taken counts are in. In play
 * AddSummonCount raises the progress and offers rewards, and AddReceivedRewardCount books what was
 * taken and withdraws the offer. Offers share their entries with the lists of taken rewards, so a
 * changed count shows in both.
 */
#include "lampwright/data/records/CUserSummonData.h"

#include <algorithm>
#include <array>

#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

// Columns by kind of summon, from the first.
static const RecordColumns::Names countColumns = {
    "WeaponSummonCount", "ArmorSummonCount", "SkillSummonCount",    "PetSummonCount",
    "GogoSummonCount",   "DecoSummonCount",  "AuraPieceSummonCount"};
static const RecordColumns::Names rewardColumns = {"WeaponReceivedRewardCount",   "ArmorReceivedRewardCount",
                                                   "SkillReceivedRewardCount",    "PetReceivedRewardCount",
                                                   "GogoReceivedRewardCount",     "DecoReceivedRewardCount",
                                                   "AuraPieceReceivedRewardCount"};
// Must cover exactly the kinds that HasRewards lets through, because writing looks up a name here
// for each of them.
static const RecordColumns::Names repeatColumns = {"WeaponReceivedRepeatReward", "ArmorReceivedRepeatReward",
                                                   "SkillReceivedRepeatReward"};
static constexpr int storedRewardLists = 4;  // the others begin anew with each load

// Kinds count from 1 and positions from 0, so kind 3 finds the third name. The order of the tables
// is therefore tied to the values of the enum.
static std::string_view NameOf(const RecordColumns::Names& columns, SummonType kind) {
    return columns.at(static_cast<int>(kind) - 1);
}

// Rewards of the other kinds are never offered, and their repeats not stored.
static bool HasRewards(SummonType kind) {
    return kind <= SummonType::Skill;
}

template <class Entry>
static std::shared_ptr<Entry> FindKind(const SharedList<Entry>& list, SummonType kind) {
    const auto found = std::ranges::find(list, kind, [](const auto& entry) { return entry->SummonType; });
    return found == list.end() ? nullptr : *found;
}

CUserReceivedRewardData::Entry CUserReceivedRewardData::GetReceivedRewardDetailData(int level) const {
    const auto found =
        std::ranges::find(ReceivedRewardList, level, [](const Entry& each) { return each->Level; });
    return found == ReceivedRewardList.end() ? nullptr : *found;
}

// A `count` of 0 changes no number but makes sure that the entry exists; the progress code uses it
// to fetch an entry.
CUserReceivedRewardData::Entry CUserReceivedRewardData::AddReceivedRewardCount(int level, int count) {
    const Entry known = GetReceivedRewardDetailData(level);
    return SetReceivedRewardDetailData(level, known ? known->ReceivedCount + count : count);
}

// An existing entry is overwritten in place, not replaced, so an offer that points to it sees the
// new count and can still be found by its pointer. A new one goes to the end, so levels have to be
// added in ascending order.
CUserReceivedRewardData::Entry CUserReceivedRewardData::SetReceivedRewardDetailData(int level, int count) {
    Entry entry = GetReceivedRewardDetailData(level);
    if (!entry) entry = ReceivedRewardList.emplace_back(std::make_shared<CUserReceivedRewardDetailData>());
    *entry = {level, count};
    return entry;
}

void CUserSummonData::Describe(RecordColumns& columns) {
    const std::array runes = {RuneSummonType::B, RuneSummonType::A, RuneSummonType::S};
    if (columns.IsReading()) {
        // Goes before the draws, because ReadProgress needs the taken counts to decide what is
        // still on offer.
        ReadRewards(columns);
        for (int i = 0; i < std::ssize(countColumns); ++i) {
            // A kind without a stored count gets no progress entry, not one with zero draws.
            if (!columns.Has(countColumns[i])) continue;
            int draws = 0;
            columns.Read(countColumns[i], draws);
            ReadProgress(static_cast<SummonType>(i + 1), draws);
        }
    } else {
        for (const Progress& progress : SummonDataList)
            columns.Write(NameOf(countColumns, progress->SummonType), progress->SummonCount);
        // The level is not written; it is the position in the list. Counts of 1, 1, 0 mean that
        // the rewards of levels 1 and 2 were taken and that of level 3 was not.
        for (const Received& rewards : ReceivedRewardDataList) {
            std::vector<int> counts;
            for (const Reward& reward : rewards->ReceivedRewardList) counts.push_back(reward->ReceivedCount);
            columns.Write(NameOf(rewardColumns, rewards->SummonType), counts);
        }
        for (const auto& [kind, count] : ReceivedRepeatRewardCountList)
            if (HasRewards(kind)) columns.Write(NameOf(repeatColumns, kind), count);
    }
    columns.Family("RuneSummonCount_", runes, RuneSummonDataList);
    columns.Family("DailyRuneSummonCount_", runes, DailyRuneSummonDataList);
}

void CUserSummonData::ReadRewards(RecordColumns& columns) {
    for (int i = 0; i < storedRewardLists; ++i) {
        if (!columns.Has(rewardColumns[i])) continue;
        const auto kind = static_cast<SummonType>(i + 1);
        std::vector<int> counts;
        columns.Read(rewardColumns[i], counts);
        // Fits the stored counts to the present highest level: with 5 levels, a stored 1, 1
        // becomes 1, 1, 0, 0, 0, and counts past the fifth are cut off.
        counts.resize(MaxLevel(kind));
        const Received rewards = MakeRewards(kind);
        for (const int count : counts)
            rewards->AddReceivedRewardCount(static_cast<int>(rewards->ReceivedRewardList.size()) + 1, count);
    }
    for (int i = 0; i < std::ssize(repeatColumns); ++i)
        columns.Read(repeatColumns[i], ReceivedRepeatRewardCountList[static_cast<SummonType>(i + 1)]);
}

// Only the number of draws is stored: the level follows from it. The last level keeps whatever is left.
void CUserSummonData::ReadProgress(SummonType kind, int draws) {
    // Rows are taken in chart order, which has to run from the lowest level up, since each takes
    // its Exp off the draws before the next is looked at. A kind without rows gets no progress
    // entry.
    std::vector<const CSummonData*> levels;
    for (const CSummonData* row : RecordColumns::Walked(lamp::SummonDataList()))
        if (row->Summon_Type == kind) levels.push_back(row);

    // With rows of 10, 20 and 30, 25 draws complete level 1 and leave 15, which is short of 20:
    // the player is at level 2 with an Exp of 15.
    int left = draws;
    for (const CSummonData* row : levels) {
        const auto reach = [&](double exp) {
            SummonDataList.push_back(std::make_shared<CUserSummonDetailData>(
                CUserSummonDetailData{kind, draws, row->Summon_Level, exp}));
        };
        if (left < row->Exp) return reach(left);

        // Has to be asked before the next line, where MakeRewards creates a missing list and would
        // make the answer true.
        const bool isKnown = FindKind(ReceivedRewardDataList, kind) != nullptr;
        const Reward reward = MakeRewards(kind)->AddReceivedRewardCount(row->Summon_Level, 0);
        if (isKnown && reward->ReceivedCount < 1) OfferReward(kind, reward);
        // The walk ends at the highest level allowed or at the chart's last row, whichever comes
        // first.
        if (row->Summon_Level >= MaxLevel(kind) || row == levels.back()) {
            // Each reward taken at the last level has used up one full Exp. With 100 draws left,
            // an Exp of 30 and 2 taken, 40 remain, enough for another.
            const int exp = left - row->Exp * reward->ReceivedCount;
            // The second test compares the stored repeats with the taken count less its first: 3
            // taken stand for 2 repeats, so a stored 1 also brings the offer.
            if (isKnown && (exp >= row->Exp || RepeatCount(kind) < reward->ReceivedCount - 1))
                OfferReward(kind, reward);
            return reach(exp);
        }
        left -= row->Exp;
    }
}

CUserSummonData::Progress CUserSummonData::GetSummonDetailData(SummonType kind) const {
    return FindKind(SummonDataList, kind);
}

// Starts at the level of the row with no draws. It doesn't look for an entry of the same kind, so
// ask GetSummonDetailData first.
CUserSummonData::Progress CUserSummonData::CreateSummonDetailData(const CSummonData* summon) {
    if (!summon) return nullptr;
    return SummonDataList.emplace_back(std::make_shared<CUserSummonDetailData>(
        CUserSummonDetailData{summon->Summon_Type, 0, summon->Summon_Level, 0}));
}

// `summon` must be the row of the level that `progress` is at. With rows of 10, 20 and 30, an Exp
// of 8 at level 1 and 35 draws make 43: levels 1 and 2 are completed and offered, and level 3
// begins with 13.
void CUserSummonData::AddSummonCount(const CSummonData* summon, const Progress& progress, int draws) {
    if (!summon || !progress) return;
    const SummonType kind = summon->Summon_Type;
    progress->SummonCount += draws;
    progress->Exp += draws;
    while (summon && progress->Exp >= summon->Exp) {
        const Reward reward = MakeRewards(kind)->AddReceivedRewardCount(progress->Level, 0);
        if (progress->Level >= MaxLevel(kind)) {
            // Reckoned anew from the total, since at this level Exp falls only when a reward is
            // taken. With 100 draws, a Start_Exp of 30, an Exp of 30 and 1 taken, 40 remain and
            // the reward is offered.
            progress->Exp = progress->SummonCount - summon->Start_Exp - summon->Exp * reward->ReceivedCount;
            if (progress->Exp >= summon->Exp || RepeatCount(kind) < reward->ReceivedCount - 1)
                OfferReward(kind, reward);
            // The level can't rise further, and with an Exp still at or above that of the row the
            // loop would never end.
            return;
        }
        OfferReward(kind, reward);
        progress->Exp -= summon->Exp;
        ++progress->Level;
        const auto& rows = lamp::SummonDataList();
        const auto next = std::ranges::find_if(rows, [&](const CSummonData* row) {
            return row->Summon_Type == kind && row->Summon_Level == progress->Level;
        });
        // Exactly enough draws complete the next level only with the draw that follows.
        summon = next != rows.end() && progress->Exp > (*next)->Exp ? *next : nullptr;
    }
}

CUserSummonData::Received CUserSummonData::GetReceivedRewardData(const CSummonData* summon) const {
    return summon ? FindKind(ReceivedRewardDataList, summon->Summon_Type) : nullptr;
}

CUserSummonData::Received CUserSummonData::CreateReceivedRewardData(const CSummonData* summon) {
    return summon ? MakeRewards(summon->Summon_Type) : nullptr;
}

// Gives the list of the kind and makes an empty one if there is none, so a kind has one list
// however often this is called.
CUserSummonData::Received CUserSummonData::MakeRewards(SummonType kind) {
    if (const Received known = FindKind(ReceivedRewardDataList, kind)) return known;
    return ReceivedRewardDataList.emplace_back(
        std::make_shared<CUserReceivedRewardData>(CUserReceivedRewardData{{}, kind}));
}

// Below the highest level the offer goes as soon as the reward is taken. At the highest it stays
// while enough draws are left: 100 draws, a Start_Exp of 30 and an Exp of 30 leave 40 after one
// reward and 10 after two, and only then is it withdrawn.
CUserSummonData::Reward CUserSummonData::AddReceivedRewardCount(const CSummonData* summon, int count) {
    if (!summon) return nullptr;
    const SummonType kind = summon->Summon_Type;
    const Reward reward = MakeRewards(kind)->AddReceivedRewardCount(summon->Summon_Level, count);
    if (summon->Summon_Level < MaxLevel(kind)) {
        WithdrawReward(kind, reward);
        return reward;
    }
    if (const Progress progress = GetSummonDetailData(kind)) {
        progress->Exp = progress->SummonCount - summon->Start_Exp - summon->Exp * reward->ReceivedCount;
        if (progress->Exp < summon->Exp) WithdrawReward(kind, reward);
    }
    // The first reward of the highest level is not a repeat, so 3 taken are noted as 2.
    if (reward->ReceivedCount > 1) ReceivedRepeatRewardCountList[kind] = reward->ReceivedCount - 1;
    return reward;
}

CUserSummonData::Reward CUserSummonData::AddReceivedRewardCount(const CSummonData* summon,
                                                                const Progress& progress) {
    // An Exp below 1 is turned away because it is the divisor below.
    if (!summon || !progress || summon->Exp < 1) return nullptr;
    // An Exp of 65 in a row of 30 pays 2 rewards at once. With none due, the entry is handed back
    // with its count unchanged and no offer is withdrawn.
    const int due = ToInt(progress->Exp / summon->Exp);
    if (due > 0) return AddReceivedRewardCount(summon, due);
    return MakeRewards(summon->Summon_Type)->AddReceivedRewardCount(summon->Summon_Level, 0);
}

int CUserSummonData::GetReceivedRepeatRewardCount(const CSummonData* summon) const {
    return summon ? RepeatCount(summon->Summon_Type) : 0;
}

int CUserSummonData::RepeatCount(SummonType kind) const {
    const auto found = ReceivedRepeatRewardCountList.find(kind);
    return found == ReceivedRepeatRewardCountList.end() ? 0 : found->second;
}

bool CUserSummonData::CanReceiveReward(const CSummonData* summon) const {
    if (!summon || !CanReceiveReward(summon->Summon_Type)) return false;
    // at() can't fail here, since the check above has found the kind in the map.
    return std::ranges::any_of(CanReceiveRewardList.at(summon->Summon_Type),
                               [&](const Reward& reward) { return reward->Level == summon->Summon_Level; });
}

void CUserSummonData::OfferReward(SummonType kind, const Reward& reward) {
    if (!HasRewards(kind)) return;
    auto& offered = CanReceiveRewardList[kind];
    // Compares pointers, not levels, which works because a level keeps one and the same entry. The
    // event is raised even when the reward was already on offer.
    if (!std::ranges::count(offered, reward)) offered.push_back(reward);
    OnChangeReceiveReward.Raise();
}

void CUserSummonData::WithdrawReward(SummonType kind, const Reward& reward) {
    const auto offered = CanReceiveRewardList.find(kind);
    if (offered == CanReceiveRewardList.end()) return;
    std::erase(offered->second, reward);
    // An empty list must not stay behind: CanReceiveReward for a kind asks only whether the map
    // has the key.
    if (offered->second.empty()) CanReceiveRewardList.erase(offered);
    OnChangeReceiveReward.Raise();
}

double CUserSummonData::GetRuneSummonCount(RuneSummonType kind) const {
    const auto found = RuneSummonDataList.find(kind);
    return found == RuneSummonDataList.end() ? 0 : found->second;
}

double CUserSummonData::GetDailyRuneSummonCount(RuneSummonType kind) const {
    const auto found = DailyRuneSummonDataList.find(kind);
    return found == DailyRuneSummonDataList.end() ? 0 : found->second;
}

ColumnBag CUserSummonData::GetSummonCountParam() {
    return GetParam(countColumns);
}

ColumnBag CUserSummonData::GetReceivedRewardCountParam() {
    // A copy, because the repeat columns are appended and the shared table must keep its
    // positions.
    RecordColumns::Names names = rewardColumns;
    names.insert(names.end(), repeatColumns.begin(), repeatColumns.end());
    return GetParam(names);
}

int CUserSummonData::MaxLevel(SummonType kind) {
    return Tunables().GetMaxSummonLevel(kind);
}

}  // namespace lamp
