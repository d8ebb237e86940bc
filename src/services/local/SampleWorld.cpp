#include "services/local/SampleWorld.h"

#include <cmath>
#include <map>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "services/Cells.h"
#include "services/Csv.h"
#include "services/local/Boards.h"

namespace lamp {

namespace {

constexpr double secondsPerDay = 86400;
constexpr int newcomerDays = 14, riseBands = 10, fewestOnBoard = 10;

struct Player {
    Json row;
    std::string account;

    double Number(const char* column) const { return ParseNumber(row.value(column, "")).value_or(0); }
    int Whole(const char* column) const { return ToInt(Number(column)); }
    std::string Text(const char* column) const { return row.value(column, ""); }
};

// The part of board titles that stands for the players of a server; the newcomers' and the arena's boards
// join both Korean servers.
std::string BoardsOf(int server, bool joinsKorea = false) {
    if (server == 1 || (server == 2 && joinsKorea)) return "KR";
    return server == 2 ? "KR2" : "Global";
}

// Bands of the rise rate go by the hero's level.
int BandOf(int level) {
    constexpr int lastLevels[] = {1499, 3000, 5000, 10000, 15000, 18000, 21000, 24000, 27000, 30000};
    return static_cast<int>(std::lower_bound(std::begin(lastLevels), std::end(lastLevels), level) -
                            std::begin(lastLevels));
}

class WorldMaker {
 public:
    WorldMaker(Store& store, const std::filesystem::path& gameData)
        : store(store),
          now(clock.UtcNow()),
          insertRow(store.Ask("INSERT INTO rows (tableName, inDate, owner, columns) VALUES (?, ?, ?, ?)")),
          insertAccount(
              store.Ask("INSERT INTO accounts (inDate, gamerId, nickname, country, kind, lastLogin) "
                        "VALUES (?, ?, ?, ?, 'sample', ?)")) {
        ReadHeroes(gameData);
        for (Json& row : ReadTable(gameData / "world" / "players.csv"))
            players.push_back({std::move(row), ""});
    }

    void Make() {
        for (Player& player : players) {
            AddAccount(player);
            AddRow(player, "UserProfileData", WriteJson(Profile(player).Columns()));
            AddRow(player, "UserStatData", StatsAt(player.Whole("Stage")));
            AddRow(player, "UserGuildBossRaidData", WriteJson(Raid(player).Columns()));
            AddRow(player, "UserRankingData", WriteJson(Ranking(player).Columns()));
            AddToBoards(player);
        }
        FillRiseBoards();
    }

 private:
    static Json ReadTable(const std::filesystem::path& file) {
        Json rows = ReadCsv(file);
        if (!rows.is_null()) return rows;
        log.Error("the sample world has no " + file.string());
        return Json::array();
    }

    // A hero has every stat of the stat chart: its own starting value, or what the table has for his stage.
    void ReadHeroes(const std::filesystem::path& gameData) {
        ColumnBag start;
        for (const Json& row : ReadTable(gameData / "charts" / "StatChart.csv"))
            start.Add(row.value("Key", ""), ParseNumber(row.value("Stat_Default_Value", "")).value_or(0));
        for (const Json& row : ReadTable(gameData / "world" / "heroes.csv")) {
            ColumnBag stats = start;
            for (const auto& [name, value] : row.items())
                if (start.Has(name)) stats.Add(name, ParseNumber(value.get<std::string>()).value_or(0));
            heroes[ToInt(ParseNumber(row.value("Stage", "")).value_or(0))] = stats.Text();
        }
    }

    // Snapshots are taken now and then: the last one below the stage.
    const std::string& StatsAt(int stage) const {
        static const std::string none = "{}";
        const auto above = heroes.upper_bound(stage);
        return above == heroes.begin() ? none : std::prev(above)->second;
    }

    // An account's id is the moment of its creation; those of the same moment follow one another.
    void AddAccount(Player& player) {
        DateTime created = now.Plus(-secondsPerDay * player.Number("Days"));
        while (!accounts.insert(DateText(created)).second) created = created.Plus(0.001);
        player.account = DateText(created);
        const double hoursAway = std::fmod(player.Number("Days") * 7, 20);
        Insert(insertAccount, player.account, "sample" + ToText(accounts.size()), player.Text("Nickname"),
               player.Text("Country"), DateText(now.Plus(-3600 * hoursAway)));
    }

    void AddRow(const Player& player, const char* table, const std::string& columns) {
        Insert(insertRow, table, player.account, player.account, columns);
    }

    ColumnBag Profile(const Player& player) const {
        ColumnBag bag;
        const int64_t lastSeen = now.UnixSeconds() - player.Whole("Stage") * 7;
        bag.Add("Level", player.Whole("Level")).Add("LastAccessTimestamp", lastSeen);
        bag.Add("LastResetTimestamp", lastSeen).Add("CombatPower", player.Number("CombatPower"));
        const std::map<int, const char*> worn{{1, "Weapon"}, {2, "Armor"}, {3, "Cap"},    {4, "Glove"},
                                              {5, "Shoes"},  {6, "Wing"},  {7, "SuitSet"}};
        for (const char* prefix : {"Equip_", "View_"})
            for (int slot = 1; slot <= 8; ++slot)
                bag.Add(prefix + ToText(slot), worn.contains(slot) ? player.Whole(worn.at(slot)) : 0);
        for (int grade = 1; grade <= player.Whole("Grade"); ++grade) bag.Add("CharGrade_" + ToText(grade), 0);
        return bag.Add("GuildName", player.Text("Guild"))
            .Add("Server", player.Whole("Server"))
            .Add("AtlasLevel", 0);
    }

    ColumnBag Raid(const Player& player) const {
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

    ColumnBag Ranking(const Player& player) const {
        return ColumnBag()
            .Add("MaxStage", player.Whole("Stage"))
            .Add("CombatPower", player.Number("CombatPower"))
            .Add("DPS", player.Number("DPS"))
            .Add("LastCPTimestamp", now.UnixSeconds())
            .Add("LastCP", player.Number("CombatPower") / (1 + player.Number("RiseRate") / 100))
            .Add("LastResetCP", 0)
            .Add("RiseRate", player.Number("RiseRate"))
            .Add("PvPScore", player.Whole("PvPScore"));
    }

    void Enter(const std::string& kind, const std::string& boards, const Player& player, const char* column) {
        for (const std::string& each : {boards, std::string("Dev")})
            EnterScore(store, BoardId(kind + "_" + each), player.account, player.Number(column));
    }

    void AddToBoards(const Player& player) {
        const int server = player.Whole("Server");
        Enter("S", BoardsOf(server), player, "Stage");
        Enter("CP", BoardsOf(server), player, "CombatPower");
        Enter("WB", BoardsOf(server), player, "DPS");
        Enter("PVP", BoardsOf(server, true), player, "PvPScore");
        if (player.Number("Days") < newcomerDays)
            Enter("Newbie", BoardsOf(server, true), player, "CombatPower");
    }

    // Everybody is on the board of his band. Where few are, the strongest fill the board up.
    void FillRiseBoards() {
        std::map<std::string, std::vector<const Player*>> byBoards;
        for (const Player& player : players)
            for (const std::string& boards : {BoardsOf(player.Whole("Server")), std::string("Dev")})
                byBoards[boards].push_back(&player);
        for (auto& [boards, group] : byBoards) {
            std::stable_sort(group.begin(), group.end(), [](const Player* a, const Player* b) {
                return a->Whole("Level") > b->Whole("Level");
            });
            for (int band = 1; band <= riseBands; ++band) {
                const auto isIn = [&](const Player* player) {
                    return BandOf(player->Whole("Level")) == band;
                };
                const bool hasFew = std::count_if(group.begin(), group.end(), isIn) < fewestOnBoard;
                for (size_t i = 0; i < group.size(); ++i)
                    if (isIn(group[i]) || (hasFew && i < fewestOnBoard))
                        EnterScore(store, BoardId("CPRise_" + boards + "_" + ToText(band)), group[i]->account,
                                   group[i]->Number("RiseRate"));
            }
        }
    }

    template <class... Values>
    static void Insert(SQLite::Statement& statement, const Values&... values) {
        int place = 0;
        (statement.bind(++place, values), ...);
        statement.exec();
        statement.reset();
    }

    Store& store;
    const DateTime now;
    SQLite::Statement insertRow, insertAccount;
    std::map<int, std::string> heroes;  // stats as a row's text, by stage
    std::vector<Player> players;
    std::set<std::string> accounts;
};

}  // namespace

void PopulatePlayers(Store& store, const std::filesystem::path& gameData) {
    WorldMaker(store, gameData).Make();
}

}  // namespace lamp
