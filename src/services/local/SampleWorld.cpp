/*
 * Writes an account of kind 'sample' and four rows of columns for each line of the players' table.
 * The table is read once, on construction, when the present moment is also fixed, so the creation
 * dates and the raid timestamp all go by one now. For each player the account has to come first:
 * the id made there is the key and owner of the rows.
 */
#include "services/local/SampleWorld.h"

#include <cmath>
#include <map>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "services/Cells.h"
#include "services/Csv.h"

namespace lamp {

namespace {

// The account id stays empty until AddAccount sets it; AddRow relies on it.
struct Member {
    Json row;
    std::string account;

    double Number(const char* column) const { return NumberIn(row, column); }
    int Whole(const char* column) const { return ToInt(Number(column)); }
    std::string Text(const char* column) const { return row.value(column, ""); }
};

class WorldMaker {
 public:
    WorldMaker(Store& store, const std::filesystem::path& gameData) : store(store), now(clock.UtcNow()) {
        for (Json& row : ReadTable(gameData / "world" / "players.csv"))
            players.push_back({std::move(row), ""});
    }

    void Make() {
        for (Member& player : players) {
            AddAccount(player);
            AddRow(player, "UserProfileData", WriteJson(Profile(player).Columns()));
            AddRow(player, "UserGuildBossRaidData", WriteJson(Raid(player).Columns()));
            for (const char* table : {"UserStatData", "UserRankingData"}) AddRow(player, table, "{}");
        }
    }

 private:
    // When the table gives null, this is logged and an empty array returned, so Make finds nobody
    // to add instead of failing.
    static Json ReadTable(const std::filesystem::path& file) {
        Json rows = ReadCsv(file);
        if (!rows.is_null()) return rows;
        log.Error("the sample world has no " + file.string());
        return Json::array();
    }

    // An account's id is the moment of its creation; those of the same moment follow one another.
    void AddAccount(Member& player) {
        // Days may have a fraction: 0.5 lies 43200 seconds back. If two players have the same
        // Days, the second insertion fails and his date moves on by a millisecond until its text
        // is new.
        DateTime created = now.Plus(-secondsPerDay * player.Number("Days"));
        while (!accounts.insert(DateText(created)).second) created = created.Plus(0.001);
        player.account = DateText(created);
        // The set already holds this player's id, so its size numbers the players from 1: the
        // first is "sample1".
        store.Do(
            "INSERT INTO accounts (inDate, gamerId, nickname, country, kind, lastLogin) "
            "VALUES (?, ?, ?, ?, 'sample', ?)",
            player.account, "sample" + ToText(accounts.size()), player.Text("Nickname"),
            player.Text("Country"), player.account);
    }

    void AddRow(const Member& player, const char* table, const std::string& columns) {
        store.Do("INSERT INTO rows (tableName, inDate, owner, columns) VALUES (?, ?, ?, ?)", table,
                 player.account, player.account, columns);
    }

    ColumnBag Profile(const Member& player) const {
        ColumnBag bag;
        const std::map<int, const char*> worn{{1, "Weapon"}, {2, "Armor"}, {3, "Cap"},    {4, "Glove"},
                                              {5, "Shoes"},  {6, "Wing"},  {7, "SuitSet"}};
        // Both prefixes get the same items: Weapon goes into Equip_1 and View_1. Slot 8 has no
        // column in the map and is always 0.
        for (const char* prefix : {"Equip_", "View_"})
            for (int slot = 1; slot <= 8; ++slot)
                bag.Add(prefix + ToText(slot), worn.contains(slot) ? player.Whole(worn.at(slot)) : 0);
        // A Grade of 3 gives CharGrade_1 to CharGrade_3, and a Grade of 0 gives none.
        for (int grade = 1; grade <= player.Whole("Grade"); ++grade) bag.Add("CharGrade_" + ToText(grade), 0);
        return bag.Add("GuildName", player.Text("Guild"))
            .Add("Server", player.Whole("Server"))
            .Add("AtlasLevel", 0);
    }

    ColumnBag Raid(const Member& player) const {
        const double seconds = player.Number("RaidSeconds");
        const int level = player.Whole("RaidLevel");
        return ColumnBag()
            .Add("LastResetTimestamp", now.UnixSeconds())
            .Add("RabbitClearLevel", level)
            .Add("RabbitClearTime", seconds)
            .Add("RabbitBestScore", ToInt(std::nearbyint(std::log10(180 - seconds) * 1000 * level)))
            .Add("GuildDPS", player.Number("GuildDPS"))
            .Add("ReceivedGuildPersonalDPSIdx", 0);
    }

    Store& store;
    const DateTime now;
    std::vector<Member> players;
    // The ids given out so far, which keeps them unique among the accounts of this one run.
    std::set<std::string> accounts;
};

}  // namespace

void PopulatePlayers(Store& store, const std::filesystem::path& gameData) {
    WorldMaker(store, gameData).Make();
}

}  // namespace lamp
