/*
 * Moves the sample players along a road of milestones and writes their profiles, rankings, stats
 * and board scores to match. How far somebody has come follows from the clock, his account's date
 * and his diligence, so a long pause needs no more steps than a short one. LetPeoplePlay hands
 * Progress the time of the last run; Play then works out a standing for everybody, but writes only
 * those that have changed since, or all of them in a new week. The rise boards come last, as they
 * need the standings of the whole group.
 */
#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "services/Cells.h"
#include "services/Csv.h"
#include "services/Operations.h"
#include "services/local/Boards.h"
#include "services/local/ChartShelf.h"
#include "services/local/SampleWorld.h"

namespace lamp {

namespace {

constexpr double hour = 3600, day = 24 * hour;
constexpr int riseBands = 10, fewestOnBoard = 10;

// A stage of the road: when a player of ordinary diligence gets there, and what he has by then.
struct Milestone {
    explicit Milestone(const Json& row)
        : hours(NumberIn(row, "Hours")), combatPower(NumberIn(row, "CombatPower")), row(row) {}
    int Whole(const char* column) const { return ToInt(NumberIn(row, column)); }

    double hours, combatPower;
    Json row;
};

struct Player {
    std::string account;
    DateTime created;
    // Diligence multiplies the hours played, so 2 goes along the road twice as fast as 1. Strength
    // multiplies the figures of the milestone reached.
    double diligence, strength;
    int server, weapon, armour;  // the latter two: which of the seven of a grade he likes

    // The first hour he plays through. Later the keenest get on every quarter of an hour, others once a day.
    DateTime PlayedUntil(const DateTime& now) const {
        // Time moves in whole sittings, so that a player changes now and then and not at every
        // run. Diligence 0.5 makes a sitting 3600 seconds: at an age of 10000 he has played until
        // 7200. With 0.2 a sitting is 22500 seconds, and at 5000 the rounding would take him back
        // to 0; the outer max holds him at the full first hour. A moment before his creation
        // counts as age 0.
        const double age = std::max(0.0, now.SecondsSince(created));
        const double sitting = std::min(hour / 4 / (diligence * diligence), day);
        return created.Plus(age < hour ? age : std::max(hour, std::floor(age / sitting) * sitting));
    }
};

// Bands of the rise rate go by the hero's level.
int BandOf(int level) {
    // Gives the index of the first limit that is not below the level: 1499 is band 0, 1500 and
    // 3000 are band 1, 3001 is band 2, and from 30001 on it is band 10. Band 0 has no board, since
    // EnterRiseBoards starts at 1.
    constexpr int lastLevels[] = {1499, 3000, 5000, 10000, 15000, 18000, 21000, 24000, 27000, 30000};
    return static_cast<int>(std::lower_bound(std::begin(lastLevels), std::end(lastLevels), level) -
                            std::begin(lastLevels));
}

class Progress {
 public:
    Progress(Store& store, const ChartShelf& charts, const DateTime& last)
        : store(store), now(clock.UtcNow()), last(last) {
        // The rows must come in rising order of Hours and there must be at least one: Reached
        // searches them by halves and falls back on the first.
        for (const Json& row : charts.Table("world/road.csv")) road.emplace_back(row);
        ReadHeroes(charts);
    }

    void Play(const std::vector<Player>& players) {
        // The rise is measured from the start of the week, so in a new week everybody's figure is
        // out of date, even if he has not played since.
        const bool isNewWeek = last < PeriodStart(7);
        std::vector<Standing> standings;
        for (const Player& player : players) {
            standings.push_back(StandingOf(player));
            // PlayedUntil gives the same moment for both times unless a sitting has ended in
            // between, so equal results mean that nothing about him has changed.
            standings.back().isNew = isNewWeek || player.PlayedUntil(last) < player.PlayedUntil(now);
        }
        for (const Standing& standing : standings)
            if (standing.isNew) {
                WriteRows(standing);
                EnterBoards(standing);
            }
        if (!IsEvening()) Leave("Newbie_*", now.Plus(-newcomerDays * day));
        if (IsSundayEvening()) return;
        // Clears last week's scores and so has to come before EnterRiseBoards. In a new week
        // everybody is marked as new, so whoever belongs on a board is entered again.
        if (isNewWeek) Leave("CPRise_*", now);
        EnterRiseBoards(standings);
    }

 private:
    struct Standing {
        // Both pointers lead outside the standing, to the caller's players and to the road,
        // neither of which may change or move while standings are in use.
        const Player* player;
        const Milestone* at;
        double rise;         // of his combat power in this week, in percent
        bool isNew = false;  // nobody knows of it yet

        double CombatPower() const { return Stronger("CombatPower"); }
        double Stronger(const char* column) const {
            // Whole numbers, never below 1: 251 at strength 1.5 is 376.5 and becomes 376.
            return std::max(1.0, std::floor(NumberIn(at->row, column) * player->strength));
        }
    };

    // A hero has every stat of the stat chart: its own starting value, or what the table has for his stage.
    void ReadHeroes(const ChartShelf& charts) {
        ColumnBag start;
        for (const Json& row : charts.Table("charts/StatChart.csv"))
            start.Add(row.value("Key", ""), NumberIn(row, "Stat_Default_Value"));
        for (const Json& row : charts.Table("world/heroes.csv")) {
            ColumnBag stats = start;
            // Columns that are not in the stat chart, whatever they hold, are passed over.
            for (const auto& [name, value] : row.items())
                if (start.Has(name)) stats.Add(name, NumberIn(row, name.c_str()));
            // WriteRows takes the last entry not above a player's stage: with entries for 1, 100
            // and 200, stage 150 gets that of 100. There has to be one at or below the lowest
            // stage of the road, or it would step back before the beginning of the map.
            heroes[ToInt(NumberIn(row, "Stage"))] = stats.Text();
        }
    }

    const Milestone& Reached(const Player& player, const DateTime& when) const {
        // Hours on the road are hours played times diligence: 3 hours at 0.5 make 1.5, which is
        // still short of a milestone at 2. A milestone reached exactly counts, and before the
        // first one the first is used.
        const double hours = player.PlayedUntil(when).SecondsSince(player.created) / hour * player.diligence;
        const auto next = std::ranges::upper_bound(road, hours, {}, &Milestone::hours);
        return next == road.begin() ? *next : *std::prev(next);
    }

    Standing StandingOf(const Player& player) const {
        const Milestone& at = Reached(player, now);
        // Strength would cancel out, so the milestones are compared directly. From 1000 to 1234
        // the result is 23.4, rounded to one decimal. For an account younger than the week, the
        // comparison is with the first milestone, whose combat power must not be 0.
        const double before = Reached(player, PeriodStart(7)).combatPower;
        return {&player, &at, std::round((at.combatPower / before - 1) * 1000) / 10};
    }

    void Write(const Player& player, const char* table, const std::string& columns) {
        // Replaces the whole text of the row, and leaves the row alone if it would stay the same.
        store.Do("UPDATE rows SET columns = ?1 WHERE tableName = ?2 AND inDate = ?3 AND columns <> ?1",
                 columns, table, player.account);
    }

    void WriteRows(const Standing& standing) {
        const Player& player = *standing.player;
        // Must be a reference into the road, not a copy: the end of the road is recognised below
        // by its address. The empty Place written there also tells SampleTalk.cpp not to give this
        // player lines about where he is.
        const Milestone& at = *standing.at;
        const DateTime seen = player.PlayedUntil(now);
        store.Do("UPDATE accounts SET lastLogin = ? WHERE inDate = ?", DateText(seen), player.account);
        ColumnBag profile;
        profile.Add("Level", at.Whole("Level")).Add("CombatPower", standing.CombatPower());
        // Of which he talks. At the end of the road there is nothing new to tell.
        profile.Add("Place", &at == &road.back() ? "" : at.row.value("Place", ""));
        profile.Add("LastAccessTimestamp", seen.UnixSeconds()).Add("LastResetTimestamp", seen.UnixSeconds());
        // The milestone names the first item of a grade and the player's taste is added: weapon 14
        // with taste 3 becomes 17, both as Equip_1 and as View_1.
        for (const char* prefix : {"Equip_", "View_"})
            for (const auto& [slot, item] : {std::pair{1, at.Whole("Weapon") + player.weapon},
                                             {2, at.Whole("Armor") + player.armour},
                                             {6, at.Whole("Wing")},
                                             {7, at.Whole("SuitSet")}})
                profile.Add(prefix + ToText(slot), item);
        // Numbered from 1 without a gap, because Speaker::Title counts them until the first one
        // missing.
        for (int grade = 1; grade <= at.Whole("Grade"); ++grade) profile.Add("CharGrade_" + ToText(grade), 0);
        // Patched and not replaced through Write, since the profile also holds fields that are not
        // set here, such as GuildName and Server, which the chat and the guilds read.
        store.Do(
            "UPDATE rows SET columns = json_patch(columns, ?) WHERE tableName = 'UserProfileData' AND inDate "
            "= ?",
            profile.Text(), player.account);
        store.Do(  // he raids with his guild each week
            "UPDATE rows SET columns = json_set(columns, '$.LastResetTimestamp', ?) WHERE tableName = "
            "'UserGuildBossRaidData' AND inDate = ?",
            now.UnixSeconds(), player.account);
        Write(player, "UserRankingData",
              ColumnBag()
                  .Add("MaxStage", at.Whole("Stage"))
                  .Add("CombatPower", standing.CombatPower())
                  .Add("DPS", standing.Stronger("DPS"))
                  .Add("RiseRate", standing.rise)
                  .Add("PvPScore", standing.Stronger("PvPScore"))
                  .Text());
        // Snapshots are taken now and then: the last one below the stage.
        Write(player, "UserStatData", std::prev(heroes.upper_bound(at.Whole("Stage")))->second);
    }

    void Enter(const std::string& kind, const std::string& boards, const Player& player, double score) {
        // Each score is entered twice: kind "CP" goes to the server's own board and to "CP_Dev".
        for (const std::string& each : {boards, std::string("Dev")})
            EnterScore(store, BoardId(kind + "_" + each), player.account, score);
    }

    // In the evening the boards of the day rest, and on Sundays those of the week, as for everybody.
    static bool IsEvening() { return clock.UtcNow().Hour() >= 18; }
    static bool IsSundayEvening() { return IsEvening() && clock.UtcNow().DayOfWeek() == 0; }

    void EnterBoards(const Standing& standing) {
        const Player& player = *standing.player;
        const std::string own = BoardsOf(player.server), shared = BoardsOf(player.server, true);
        const double arena = standing.Stronger("PvPScore");
        Enter("S", own, player, standing.at->Whole("Stage"));
        Enter("CP", own, player, standing.CombatPower());
        Enter("PVP", shared, player, arena);
        // The same score makes him an opponent that DrawRandom can find in the two tables for
        // players.
        for (const char* opponents : {"PvP_KR", "PvP_Dev"})
            store.Do("INSERT OR REPLACE INTO randomValues VALUES (?, ?, ?)", opponents, player.account,
                     arena);
        if (!IsSundayEvening()) Enter("WB", own, player, standing.Stronger("DPS"));
        // The age limit is the one that Play uses for Leave, so whoever has been taken off for his
        // age is not entered again.
        if (!IsEvening() && now.SecondsSince(player.created) < newcomerDays * day)
            Enter("Newbie", shared, player, standing.CombatPower());
    }

    // Sample players; who is on those boards by right is entered again.
    void Leave(const std::string& boards, const DateTime& createdBefore) {
        // The star makes one call cover the boards of every server. Accounts are creation dates as
        // text, so the comparison picks those created before the given time; scores of accounts
        // that are not samples stay.
        store.Do(
            "DELETE FROM scores WHERE board GLOB ? AND account < ? AND account IN "
            "(SELECT inDate FROM accounts WHERE kind = 'sample')",
            BoardId(boards), DateText(createdBefore));
    }

    // Everybody is on the board of his band. Where few are, the strongest fill the board up.
    void EnterRiseBoards(const std::vector<Standing>& standings) {
        std::map<std::string, std::vector<const Standing*>> byBoards;
        for (const Standing& standing : standings)
            for (const std::string& boards : {BoardsOf(standing.player->server), std::string("Dev")})
                byBoards[boards].push_back(&standing);
        for (auto& [boards, group] : byBoards) {
            // Being stable, the sort keeps players at the same milestone in their given order, so
            // the first ten do not change from run to run without cause.
            std::ranges::stable_sort(group, std::ranges::greater(),
                                     [](const Standing* standing) { return standing->at->hours; });
            for (int band = 1; band <= riseBands; ++band) {
                const auto isIn = [&](const Standing* standing) {
                    return BandOf(standing->at->Whole("Level")) == band;
                };
                const bool hasFew = std::ranges::count_if(group, isIn) < fewestOnBoard;
                // A band with 4 players of its own also takes the first ten of the group, which
                // can make 14. A strong player may thus stand on several boards. Those who are not
                // new are passed over, as their scores were entered earlier.
                for (size_t i = 0; i < group.size(); ++i)
                    if (group[i]->isNew && (isIn(group[i]) || (hasFew && i < fewestOnBoard)))
                        EnterScore(store, BoardId("CPRise_" + boards + "_" + ToText(band)),
                                   group[i]->player->account, group[i]->rise);
            }
        }
    }

    Store& store;
    const DateTime now, last;
    std::vector<Milestone> road;
    std::map<int, std::string> heroes;  // stats as a row's text, by stage
};

std::vector<Player> Players(Store& store, const ChartShelf& charts) {
    std::map<std::string, std::string> accounts;
    auto found =
        store.Ask("SELECT nickname, inDate FROM accounts WHERE kind = 'sample' AND nickname NOT NULL");
    while (found.executeStep()) accounts[found.getColumn(0)] = found.getColumn(1).getString();
    std::vector<Player> players;
    // Without sample accounts the chart need not be read.
    if (accounts.empty()) return players;
    for (const Json& row : charts.Table("world/players.csv")) {
        const auto account = accounts.find(row.value("Nickname", ""));
        // Chart rows and accounts are matched by nickname. A row without an account, or with one
        // whose id is no readable date, is left out.
        const auto created = account == accounts.end() ? std::nullopt : ParseDate(account->second);
        if (created)
            players.push_back({account->second, *created, NumberIn(row, "Diligence"),
                               NumberIn(row, "Strength"), ToInt(NumberIn(row, "Server")),
                               ToInt(NumberIn(row, "Weapon")), ToInt(NumberIn(row, "Armor"))});
    }
    return players;
}

}  // namespace

void LetPeoplePlay(Store& store, const ChartShelf& charts) {
    const std::vector<Player> players = Players(store, charts);
    if (players.empty()) return;
    store.DoUntil("played", clock.UtcNow().UnixSeconds(), [&] {
        // Read inside the action, where the mark still has to be that of the run before; it
        // decides who counts as new.
        const DateTime last = DateTime::FromUnixSeconds(store.DoneUntil("played"));
        Progress(store, charts, last).Play(players);
    });
}

}  // namespace lamp
