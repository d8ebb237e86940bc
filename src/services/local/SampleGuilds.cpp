/*
 * Founds the sample guilds of world/guilds.csv and fills them with sample players who are already
 * in the store. PopulateGuilds groups the players by the guild name in their profile, then makes
 * one GuildMaker for each row that has members, calling Found and then Fill. The guild's founding
 * date, worked out once in the constructor, is also the id under which its members, goods and
 * random values are stored. Accounts, profiles and raid rows therefore have to be written before
 * this runs.
 */
#include <cmath>
#include <map>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "services/Cells.h"
#include "services/Csv.h"
#include "services/local/Guilds.h"
#include "services/local/SampleWorld.h"

namespace lamp {

namespace {

// By guild, the oldest account first.
std::map<std::string, std::vector<std::string>> MembersByGuild(Store& store) {
    // Owners are account ids, which are creation dates as text, so ordering by them puts the
    // oldest first. Profiles without a guild name drop out, since NULL <> '' is not true in SQL.
    auto found = store.Ask(
        "SELECT json_extract(columns, '$.GuildName') AS guild, owner FROM rows JOIN accounts ON "
        "accounts.inDate = "
        "owner WHERE tableName = 'UserProfileData' AND kind = 'sample' AND guild <> '' ORDER BY owner");
    std::map<std::string, std::vector<std::string>> members;
    while (found.executeStep()) members[found.getColumn(0)].push_back(found.getColumn(1));
    return members;
}

class GuildMaker {
 public:
    GuildMaker(Store& store, const Json& row) : store(store), row(row) {
        founded = clock.UtcNow().Plus(-secondsPerDay * Number("Days"));
        inDate = DateText(founded);
    }

    void Found() {
        const int server = static_cast<int>(Number("Server"));
        const Json meta{{"grade", Number("Grade")},
                        {"mark", Number("Mark")},
                        {"createTimestamp", founded.UnixSeconds()},
                        {"intro", Text("Intro")},
                        {"notice", Text("Notice")},
                        {"isLive", true},
                        {"server", server},
                        {"dpsScore", Number("DpsScore")}};
        store.Do("INSERT INTO guilds VALUES (?, ?, ?, 10, 1, ?)", inDate, Text("Name"), Text("Country"),
                 WriteJson(meta));
        // Servers count from 1, so Server has to be 1 to 5: 1 gives Guild_KR and 5 gives
        // Guild_Global. The names must be those of the guild tables in RandomTables.cpp, or no
        // draw will find the guild.
        constexpr const char* titles[] = {"Guild_KR", "Guild_KR2", "Guild_JP", "Guild_TW", "Guild_Global"};
        for (const char* title : {titles[server - 1], "Guild_Dev"})
            store.Do("INSERT INTO randomValues VALUES (?, ?, 1)", title, inDate);
    }

    // The founder leads, the next two help him; the others have come one by one.
    void Fill(const std::vector<std::string>& members) {
        // Thirty days and three members put the joinings at days 0, 10 and 20. The share is a
        // whole number, so 1000 points among three give 333 each and the remainder is dropped.
        const double between = Number("Days") * secondsPerDay / static_cast<double>(members.size());
        const int share = static_cast<int>(Number("Experience")) / static_cast<int>(members.size());
        int place = 0;
        for (const std::string& member : members) {
            const std::string joined = DateText(founded.Plus(place * between));
            // An account id is the date of its creation, so taking the later of the two texts
            // keeps anybody from joining before his account existed.
            store.Do("INSERT INTO guildMembers VALUES (?, ?, ?, ?)", member, inDate, std::max(joined, member),
                     place == 0  ? "master"
                     : place < 3 ? "viceMaster"
                                 : "member");
            if (share > 0) GiveGoods(store, inDate, member, 1, share);
            ++place;
        }
        // Has to come after the loop, because the query finds the guild's people through the
        // guildMembers rows written there.
        GiveBestRaid();
    }

 private:
    // A guild's raid is worth what its best member has reached.
    void GiveBestRaid() {
        auto best = store.Ask(
            "SELECT owner, json_extract(columns, '$.RabbitBestScore') AS score FROM rows JOIN guildMembers "
            "ON account = "
            "owner WHERE tableName = 'UserGuildBossRaidData' AND guild = ? ORDER BY score DESC LIMIT 1",
            inDate);
        // With no raid row there is no result, and a missing score reads as 0; either way the
        // guild gets nothing.
        if (best.executeStep() && best.getColumn(1).getInt() > 0)
            GiveGoods(store, inDate, best.getColumn(0), 2, best.getColumn(1).getInt());
    }
    double Number(const char* column) const { return NumberIn(row, column); }
    std::string Text(const char* column) const { return row.value(column, ""); }

    Store& store;
    const Json& row;
    DateTime founded;
    std::string inDate;
};

}  // namespace

void PopulateGuilds(Store& store, const std::filesystem::path& gameData) {
    const auto members = MembersByGuild(store);
    for (const Json& row : ReadCsv(gameData / "world" / "guilds.csv")) {
        const auto found = members.find(row.value("Name", ""));
        // A guild without members is not founded at all. This also keeps Fill from dividing by
        // zero.
        if (found == members.end()) continue;
        GuildMaker guild(store, row);
        guild.Found();
        guild.Fill(found->second);
    }
}

}  // namespace lamp
