/*
 * Keeps the running advertisement and walk buffs in two lists and passes them, like the guild and
 * hot hour buffs, on to the player's status through Change. SetAdBuffs and SetWalkBuffs rebuild
 * the lists from the charts and the player's records, then start one routine that looks about once
 * a second for buffs whose time is up and releases them. SetAdBuff and SetWalkBuff do not start
 * it, so one of the rebuilding calls has to come first. FollowBonus works the bonus out anew
 * whenever the advertisement list changes.
 */
#include "lampwright/stats/TimedBuffs.h"

#include <algorithm>

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SocialRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendGuildManager.h"

namespace lamp {

namespace {

// The Adbuff_Id of the bonus row. FollowBonus leaves it out of the count of running buffs, so the
// bonus cannot keep itself alive.
constexpr int bonusBuff = 4;
constexpr size_t buffsForBonus = 3;

int IdOf(const InGameAdBuffDataPtr& buff) {
    return buff->adBuffData->Adbuff_Id;
}
bool IsBonus(const InGameAdBuffDataPtr& buff) {
    return IdOf(buff) == bonusBuff;
}

}  // namespace

// Makes a new object with each call, so two buffs of one row are different pointers and have to be
// compared by id.
InGameAdBuffDataPtr AdBuffOf(const CAdBuffData* row) {
    const CStatData* stat = row ? Charts().GetStatData(row->Stat_Id) : nullptr;
    if (!stat) return nullptr;
    return std::make_shared<CInGameAdBuffData>(row, UserAdBuffData()->CreateAdBuffDetailData(row), stat);
}
InGameWalkBuffDataPtr WalkBuffOf(const CTakeWalkData* row) {
    const CStatData* stat = row ? Charts().GetStatData(row->Stat_Id) : nullptr;
    if (!stat) return nullptr;
    return std::make_shared<CInGameWalkBuffData>(row, UserWalkBuffData()->CreateWalkBuffDetailData(row),
                                                 stat);
}

// Advertisements

static void Stamp(const InGameAdBuffDataPtr& buff, int64_t end) {
    // exchange writes the new end and hands back the old one. When both are equal no save is
    // queued, so FollowBonus may come here again and again.
    if (std::exchange(buff->userAdBuffDetailData->EndTimestamp, end) == end) return;
    CUserAdBuffData& record = *UserAdBuffData();
    Records().AddSaveUserData(record, record.GetParam(), SaveDataType::Auto);
}

void TimedBuffs::SetAdBuffs() {
    CUserAdBuffData& record = *UserAdBuffData();
    const CItemManager& items = Items();
    const bool skipsAds = items.GetItemCount(items.GetItemData(DataId::AdSkip)) > 0;
    // The flag lives in the record, where ReleaseEnded reads it; it is queued for saving just when
    // it has turned.
    if (std::exchange(record.AdSkip, skipsAds) != skipsAds)
        Records().AddSaveUserData(record, record.GetParam());
    InGameAdBuffDataList.clear();
    Change(true, [&] {
        for (const CAdBuffData* row : AdBuffDataList()) {
            const InGameAdBuffDataPtr buff = row->Buff_Time > 0 ? AdBuffOf(row) : nullptr;
            if (!buff || IsBonus(buff)) continue;
            // With the skip item a buff counts as running whatever its time says, and its end is
            // left alone. Without it, a buff whose time is up gets the end 0.
            if (skipsAds || buff->RemainBuffTime() > 0)
                InGameAdBuffDataList.push_back(buff);
            else
                Stamp(buff, 0);
            CharacterStatus.SetAdBuffData(*buff);  // or takes back what has ended
        }
        // Comes after the loop because it counts what the loop has listed; the loop itself passes
        // over the bonus.
        FollowBonus();
    });
    WatchEnds();
}

InGameAdBuffDataPtr TimedBuffs::FindAdBuff(int id) const {
    const auto found = std::ranges::find(InGameAdBuffDataList, id, IdOf);
    return found == InGameAdBuffDataList.end() ? nullptr : *found;
}

// Keeps ids unique, on which the count in FollowBonus rests: a second object of one id is not
// added, and the first stays.
void TimedBuffs::List(const InGameAdBuffDataPtr& buff) {
    if (!FindAdBuff(IdOf(buff))) InGameAdBuffDataList.push_back(buff);
}

// It ends with the first of the others.
void TimedBuffs::FollowBonus() {
    const auto& rows = AdBuffDataList();
    const auto row = std::ranges::find(rows, bonusBuff, &CAdBuffData::Adbuff_Id);
    // Built from the chart, not looked up in the list: the bonus may not be listed yet, and its
    // stored end is set back to 0 even then.
    const InGameAdBuffDataPtr bonus = row == rows.end() ? nullptr : AdBuffOf(*row);
    if (!bonus) return;
    std::vector<int64_t> ends;
    for (const auto& buff : InGameAdBuffDataList)
        if (!IsBonus(buff)) ends.push_back(buff->userAdBuffDetailData->EndTimestamp);
    // Others ending at 100, 200 and 300 make the bonus end at 100; once the first is released two
    // are left, and the bonus goes too. With a fourth ending at 400 three would remain, and the
    // bonus would move on to 200. The count also ensures that min has something to look at.
    if (ends.size() >= buffsForBonus) {
        Stamp(bonus, std::ranges::min(ends));
        List(bonus);
        CharacterStatus.SetAdBuffData(*bonus);
    } else {
        Stamp(bonus, 0);
        std::erase_if(InGameAdBuffDataList, IsBonus);
        CharacterStatus.ReleaseAdBuffData(*bonus);
    }
}

void TimedBuffs::SetAdBuff(const InGameAdBuffDataPtr& buff) {
    if (!buff) return;
    Change(true, [&] {
        // Listed first, since FollowBonus counts the list and takes the earliest end from it.
        List(buff);
        CharacterStatus.SetAdBuffData(*buff);
        FollowBonus();
    });
}

void TimedBuffs::ReleaseAdBuff(const InGameAdBuffDataPtr& buff) {
    if (!buff) return;
    Change(true, [&] {
        // By id, because the caller may hold another object of the same row than the listed one.
        std::erase_if(InGameAdBuffDataList, [&](const auto& each) { return IdOf(each) == IdOf(buff); });
        CharacterStatus.ReleaseAdBuffData(*buff);
        FollowBonus();
    });
}

// Walks

void TimedBuffs::SetWalkBuffs() {
    // One value serves all walk rows. At 0 or less no row gets a buff, so the list stays empty and
    // the stored times are not touched.
    const double value = UserWalkBuffData()->TakeWalkStatValue;
    InGameWalkBuffDataList.clear();
    Change(true, [&] {
        for (const CTakeWalkData* row : TakeWalkDataList()) {
            const InGameWalkBuffDataPtr buff =
                row->Duration_Time > 0 && value > 0 ? WalkBuffOf(row) : nullptr;
            if (!buff) continue;
            if (buff->RemainBuffTime() > 0)
                InGameWalkBuffDataList.push_back(buff);
            else
                buff->RemoveWalkBuffTime();
            CharacterStatus.SetWalkBuffData(*buff, value);
        }
    });
    WatchEnds();
}

void TimedBuffs::SetWalkBuff(const InGameWalkBuffDataPtr& buff, double walkValue) {
    if (!buff) return;
    Change(true, [&] {
        if (!std::ranges::count(InGameWalkBuffDataList, buff)) InGameWalkBuffDataList.push_back(buff);
        CharacterStatus.SetWalkBuffData(*buff, walkValue);
    });
}

void TimedBuffs::ReleaseWalkBuff(const InGameWalkBuffDataPtr& buff) {
    if (!buff) return;
    Change(true, [&] {
        // Finds the buff by pointer, so the caller has to pass the listed object.
        std::erase(InGameWalkBuffDataList, buff);
        CharacterStatus.ReleaseWalkBuffData(*buff);
    });
    // Raised after the list and the status have changed, so that listeners find the buff gone.
    OnEndWalkBuff.Raise();
}

void TimedBuffs::ReleaseAllWalkBuff() {
    InGameWalkBuffDataList.clear();
    Change(true, [&] {
        // Goes through the chart instead of the list, so that the times of walks which are not
        // listed are removed too.
        for (const CTakeWalkData* row : TakeWalkDataList()) {
            const InGameWalkBuffDataPtr buff = WalkBuffOf(row);
            if (!buff) continue;
            buff->RemoveWalkBuffTime();
            CharacterStatus.ReleaseWalkBuffData(*buff);
        }
    });
}

// Ends

void TimedBuffs::WatchEnds() {
    // Both setups come here; one routine serves both lists, and a second would only repeat its
    // checks.
    if (!watch.IsRunning()) watch = Start(ReleaseEnded());
}

Routine TimedBuffs::ReleaseEnded() {
    for (const Seconds pause{1};;) {
        // Copies: every release changes the list. The bonus goes with the others.
        if (!UserAdBuffData()->AdSkip)
            for (const auto& buff : std::vector(InGameAdBuffDataList))
                if (!IsBonus(buff) && buff->RemainBuffTime() <= 0) ReleaseAdBuff(buff);
        for (const auto& buff : std::vector(InGameWalkBuffDataList))
            if (buff->RemainBuffTime() <= 0) ReleaseWalkBuff(buff);
        co_await pause;
    }
}

// Guild and hot hours

void TimedBuffs::SetupAllGuildBuff() {
    const auto& guild = CBackendGuildManager::Instance()->myGuildData;
    // Without a guild nothing changes here, not even a buff given before; ReleaseAllGuildBuff
    // takes that one back.
    if (!guild) return;
    const auto& rows = GuildBuffDataList();
    const auto row = std::ranges::find(rows, guild->grade, &CGuildBuffData::Guild_Grade_Id);
    SetupGuildBuff(row == rows.end() ? nullptr : *row);
}
// Two grades may raise different stats: the former one goes first.
void TimedBuffs::SetupGuildBuff(const CGuildBuffData* row) {
    ReleaseAllGuildBuff();
    // Set after the release, which leaves the field null.
    guildBuffData = row;
    Change(false, &PlayerStatus::SetAllGuildBuffStatData, row);
}
void TimedBuffs::ReleaseAllGuildBuff() {
    // Reads the row and clears the field in one step, so a second release passes null and not the
    // same row again.
    Change(false, &PlayerStatus::ReleaseGuildBuffStatData, std::exchange(guildBuffData, nullptr));
}

void TimedBuffs::SetupAllGuildDPSBuff(bool showsCombatPower) {
    const auto& guild = CBackendGuildManager::Instance()->myGuildData;
    if (!guild) return;
    // Another score may lead to another row, so the former one is taken back first. The release
    // passes false; the caller's flag goes with the new row alone.
    ReleaseAllGuildDPSBuff();
    guildDPSData = Charts().GetGuildDPSDataToScore(guild->dpsScore);
    Change(showsCombatPower, &PlayerStatus::SetAllGuildDPSBuffStatData, guildDPSData);
}
void TimedBuffs::ReleaseAllGuildDPSBuff() {
    Change(false, &PlayerStatus::ReleaseGuildDPSBuffStatData, std::exchange(guildDPSData, nullptr));
}

void TimedBuffs::SetAllHotTimeBuff() {
    Change(false, &PlayerStatus::SetAllHotTimeBuff);
}
void TimedBuffs::ReleaseAllHotTimeBuff() {
    Change(false, &PlayerStatus::ReleaseAllHotTimeBuff);
}

}  // namespace lamp
