/*
 * Answers the guild requests of the embedded backend: founding, joining, ranks, leaving, and the
 * goods that members give and the leader uses. AddGuildOperations puts the handlers into the
 * operation table, and LocalBackend runs the chosen one inside a transaction. A handler first
 * settles who is asking and what his position allows, through helpers that throw a refusal, and
 * then works on the guild tables of the store. A thrown refusal skips the commit and so undoes
 * what the handler wrote, while a returned one is committed. Memberships end through
 * EndMembership, whoever asks for it. Outside the handlers, AttendToGuilds plays the daily part of
 * the sample players, and LeaveGuilds takes a departing account out.
 */
#include "services/local/Guilds.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "services/Csv.h"
#include "services/local/ChartShelf.h"
#include "services/local/ChatRooms.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

// CheckRoom refuses from this count on: the twentieth member still gets in, the twenty-first does
// not.
constexpr int mostMembers = 20;
// Kinds count from 1, so loops over them run from 1 up to and including this number. The keys of
// the answers are built from the same numbers.
constexpr int goodsKinds = 10;
// These words are stored in the position column, and several statements spell them out as
// literals. To change one here means changing those statements and the stored rows too.
constexpr const char *master = "master", *viceMaster = "viceMaster", *member = "member";

// The caller's membership, with a guild that is certain to be there: whoever is in none is refused
// before the handler goes on.
GuildMembership OwnGuild(const Context& context) {
    const GuildMembership own = MembershipOf(context.store, context.account);
    if (own.guild.empty()) RefuseWithoutGuild();
    return own;
}

// Checks the caller's position as well as his membership. Without the flag only the master passes;
// with it the vice masters do too, as for handling applicants and expelling.
GuildMembership GuildThatHeLeads(const Context& context, bool mayBeVice = false) {
    const GuildMembership own = OwnGuild(context);
    if (own.position != master && !(mayBeVice && own.position == viceMaster))
        Refuse("403", "the player's position does not allow it", "ForbiddenException");
    return own;
}

// Another member of the same guild, as named in the request.
std::string Fellow(const Context& context, const std::string& guild) {
    // A missing argument becomes an empty text, which has to pass the same comparison. Whoever is
    // in another guild, or in none, gets the same 404.
    const std::string account = context.Text("account");
    if (MembershipOf(context.store, account).guild != guild) Refuse("404", "no such member");
    return account;
}

// Counted afresh from the rows, so within a transaction it already shows members added or removed
// earlier in it.
int64_t MemberCount(Store& store, const std::string& guild) {
    return store.Number("SELECT count(*) FROM guildMembers WHERE guild = ?", guild);
}

// What players wrote into a guild never replaces what the backend knows of it.
Json GuildObject(Store& store, const std::string& inDate) {
    auto found =
        store.Ask("SELECT name, country, goodsCount, joinsAtOnce, meta FROM guilds WHERE inDate = ?", inDate);
    if (!found.executeStep()) Refuse("404", "no such guild");
    // The players' own JSON is the base and the backend's values are written over it. In the other
    // order, a meta with a key such as memberCount would hide the true count.
    Json guild = Json::parse(found.getColumn(4).getString());
    guild["inDate"] = inDate;
    guild["guildName"] = found.getColumn(0).getString();
    guild["_countryCode"] = found.getColumn(1).getString();
    guild["goodsCount"] = found.getColumn(2).getInt();
    guild["_immediateRegistration"] = found.getColumn(3).getInt() ? "true" : "false";
    guild["memberCount"] = MemberCount(store, inDate);
    guild["viceMasterList"] = Json::array();
    // Master and vice masters come from one query, in the order in which they joined; plain
    // members are left out.
    auto leaders = store.Ask(
        "SELECT account, nickname, position FROM guildMembers JOIN accounts ON accounts.inDate = account "
        "WHERE guild = ? AND position <> 'member' ORDER BY joined",
        inDate);
    while (leaders.executeStep()) {
        const std::string account = leaders.getColumn(0), nickname = leaders.getColumn(1);
        if (leaders.getColumn(2).getString() == master) {
            guild["masterInDate"] = account;
            guild["masterNickname"] = nickname;
        } else {
            guild["viceMasterList"].push_back({{"inDate", account}, {"nickname", nickname}});
        }
    }
    return guild;
}

BackendAnswer Mine(const Context& context) {
    return BackendAnswer::Done({{"guild", GuildObject(context.store, OwnGuild(context).guild)}});
}
BackendAnswer Any(const Context& context) {
    return BackendAnswer::Done({{"guild", GuildObject(context.store, context.Text("guild"))}});
}
// The name must match as the database compares it, and the answer holds only the guild's inDate.
// The guild itself is a second request.
BackendAnswer ByName(const Context& context) {
    auto found = context.store.Ask("SELECT inDate FROM guilds WHERE name = ?", context.Text("name"));
    if (!found.executeStep()) Refuse("404", "no guild of that name");
    return BackendAnswer::Done({{"guildInDate", found.getColumn(0).getString()}});
}

// Pages by key rather than by offset: each page starts behind the inDate given as key, so guilds
// founded or dissolved between two requests do not shift the rest.
BackendAnswer Page(const Context& context) {
    const int limit = std::clamp(context.arguments.value("limit", 1), 1, 1000);
    // One row more than asked for tells whether another page follows. With a limit of 10, eleven
    // rows mean there is more: the eleventh is dropped and the tenth becomes firstKey, from which
    // the next request goes on.
    auto found = context.store.Ask("SELECT inDate FROM guilds WHERE inDate > ? ORDER BY inDate LIMIT ?",
                                   context.Text("key"), limit + 1);
    std::vector<std::string> guilds;
    while (found.executeStep()) guilds.push_back(found.getColumn(0));
    const bool isLast = static_cast<int>(guilds.size()) <= limit;
    if (!isLast) guilds.pop_back();
    Json rows = Json::array();
    for (const std::string& guild : guilds) rows.push_back(GuildObject(context.store, guild));
    // An empty firstKey marks the end. An empty result also counts as the last page, so back() is
    // not called on an empty list.
    return BackendAnswer::Done({{"rows", std::move(rows)}, {"firstKey", isLast ? "" : guilds.back()}});
}

// Checks nothing itself: callers make sure beforehand that the account is in no guild and that
// there is room. The new id goes into the joined column, by which members are sorted.
void Join(Store& store, const std::string& guild, const std::string& account, const char* position = member) {
    store.Do("INSERT INTO guildMembers VALUES (?, ?, ?, ?)", account, guild, store.NextId("guildMembers"),
             position);
}

// Some players without a guild are glad of every new one on their server.
void SendApplicants(Store& store, const std::string& guild, int server) {
    // The comparison with the server yields 0 for a match and 1 otherwise, so players of the same
    // server come first, and among equals those who signed in last. Their lastLogin serves as the
    // time of application.
    store.Do(
        "INSERT INTO guildApplications SELECT ?1, owner, lastLogin FROM rows JOIN accounts "
        "ON accounts.inDate = owner WHERE tableName = 'UserProfileData' AND kind = 'sample' "
        "AND owner NOT IN (SELECT account FROM guildMembers) "
        "ORDER BY json_extract(columns, '$.Server') <> ?2, lastLogin DESC LIMIT 3",
        guild, server);
}

BackendAnswer Create(const Context& context) {
    const std::string name = context.Text("name");
    // A request without meta throws here, and LocalBackend turns that into a 400 before anything
    // is written.
    const Json& meta = context.arguments.at("meta");
    if (!IsGoodName(name)) Refuse("400", "not a name for a guild", "BadParameterException");
    if (!MembershipOf(context.store, context.account).guild.empty())
        Refuse("412", "the player is in a guild");
    if (IsTaken(context.store.Ask("SELECT name FROM guilds"), name))
        Refuse("409", "the name is taken", "DuplicatedParameterException");
    const std::string guild = context.store.NextId("guilds");
    // The 0 is joinsAtOnce: a new guild asks its leader about applicants until SetJoining changes
    // that.
    context.store.Do("INSERT INTO guilds VALUES (?, ?, ?, ?, 0, ?)", guild, name, context.Text("country"),
                     context.arguments.value("goodsCount", goodsKinds), WriteJson(meta));
    // The founder joins in the same transaction, so no guild is left without a master if a later
    // step fails.
    Join(context.store, guild, context.account, master);
    SendApplicants(context.store, guild, meta.value("server", 0));
    return BackendAnswer::Done({{"guildInDate", guild}});
}

// Has to run in the same transaction as the Join that follows. Writers take the file at once, so
// nobody else can fill the last place between the count and the insert.
void CheckRoom(Store& store, const std::string& guild) {
    if (MemberCount(store, guild) >= mostMembers) Refuse("429", "the guild is full");
}

// Sample players take everybody in: a guild that only they lead asks nobody.
constexpr const char* takesEverybody = R"sql(
    SELECT joinsAtOnce OR NOT EXISTS (
        SELECT 1 FROM guildMembers JOIN accounts ON accounts.inDate = account
        WHERE guild = guilds.inDate AND position <> 'member' AND kind <> 'sample')
    FROM guilds WHERE inDate = ?)sql";

// Either joins the player at once or leaves an application for the leaders. The checks for the
// guild, for another membership and for room come first and hold for both ways, so a full guild
// takes no applications either.
BackendAnswer Apply(const Context& context) {
    const std::string guild = context.Text("guild");
    auto found = context.store.Ask(takesEverybody, guild);
    if (!found.executeStep()) Refuse("404", "no such guild");
    if (!MembershipOf(context.store, context.account).guild.empty())
        Refuse("412", "the player is in a guild");
    CheckRoom(context.store, guild);
    if (found.getColumn(0).getInt()) {
        Join(context.store, guild, context.account);
        context.store.Tell(context.account, {{"push", "GuildJoinApproved"}});
        return BackendAnswer::Done();
    }
    // The insert is ignored when the same application is there already. No changed row then means
    // a second try, and the leaders are not told again.
    if (!context.store.Do("INSERT OR IGNORE INTO guildApplications VALUES (?, ?, ?)", guild, context.account,
                          DateText(clock.UtcNow())))
        Refuse("409", "he has applied already", "DuplicatedParameterException");
    auto leaders =
        context.store.Ask("SELECT account FROM guildMembers WHERE guild = ? AND position <> 'member'", guild);
    while (leaders.executeStep()) context.store.Tell(leaders.getColumn(0), {{"push", "GuildApplicant"}});
    return BackendAnswer::Done();
}

// Oldest applications first, for the master and the vice masters. Without a limit in the request
// the default of 0 gives an empty list.
BackendAnswer Applicants(const Context& context) {
    auto found = context.store.Ask(
        "SELECT account, nickname FROM guildApplications JOIN accounts ON accounts.inDate = account "
        "WHERE guild = ? ORDER BY applied LIMIT ? OFFSET ?",
        GuildThatHeLeads(context, true).guild, context.arguments.value("limit", 0),
        context.arguments.value("offset", 0));
    Json rows = Json::array();
    while (found.executeStep())
        rows.push_back(
            {{"inDate", found.getColumn(0).getString()}, {"nickname", found.getColumn(1).getString()}});
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

// The guild for which he decides; the application is dropped.
std::string TakeApplication(const Context& context) {
    const std::string guild = GuildThatHeLeads(context, true).guild;
    // The deletion is also the test: if it removes no row, there was no such application, and
    // neither Approve nor Reject goes on to its message.
    if (!context.store.Do("DELETE FROM guildApplications WHERE guild = ? AND account = ?", guild,
                          context.Text("account")))
        Refuse("404", "no such applicant");
    return guild;
}

// A player may have applied to several guilds, and joining one leaves his other applications in
// place. So his membership is looked up again here, at the moment of approval.
BackendAnswer Approve(const Context& context) {
    const std::string guild = TakeApplication(context), applicant = context.Text("account");
    // Returned rather than thrown, so that the transaction commits and the deletion lasts.
    if (!MembershipOf(context.store, applicant).guild.empty())  // no refusal: the application stays dropped
        return BackendAnswer::Refused("412", "he is in a guild by now");
    // Here the refusal is thrown, which brings the application back: it can be approved later,
    // once somebody has left.
    CheckRoom(context.store, guild);
    Join(context.store, guild, applicant);
    context.store.Tell(applicant, {{"push", "GuildJoinApproved"}});
    return BackendAnswer::Done();
}

BackendAnswer Reject(const Context& context) {
    TakeApplication(context);
    context.store.Tell(context.Text("account"), {{"push", "GuildJoinRejected"}});
    return BackendAnswer::Done();
}

// Removes the guild with its applications, goods, random values, scores and chat lines. Each
// statement takes the guild as its one parameter, and one added to the list must do the same.
// Members are not touched, as the caller has found none left.
void Dissolve(Store& store, const std::string& guild) {
    for (const char* trace :
         {"DELETE FROM guilds WHERE inDate = ?", "DELETE FROM guildApplications WHERE guild = ?",
          "DELETE FROM guildGoods WHERE guild = ?", "DELETE FROM randomValues WHERE owner = ?",
          "DELETE FROM scores WHERE account = ?", "DELETE FROM chatLines WHERE room = 'guild/' || ?"})
        store.Do(trace, guild);
}

// The one way out of a guild, shared by Leave, Expel and LeaveGuilds. The row must go before the
// count: otherwise the last member would still be counted and the empty guild would stay.
void EndMembership(Store& store, const std::string& account, const std::string& guild) {
    store.Do("DELETE FROM guildMembers WHERE account = ?", account);
    LeaveGuildChat(store, account, guild);
    if (MemberCount(store, guild) == 0) Dissolve(store, guild);
}

BackendAnswer Leave(const Context& context) {
    const GuildMembership own = OwnGuild(context);
    // A master who is alone may go, and his guild is dissolved with him. With others present he
    // has to hand over first.
    if (own.position == master && MemberCount(context.store, own.guild) > 1)
        Refuse("412", "a master cannot leave while others remain");
    EndMembership(context.store, context.account, own.guild);
    return BackendAnswer::Done();
}

// Finds the row by account alone, which is enough because a player is checked to be in no guild
// before he joins one.
void SetPosition(Store& store, const std::string& account, const char* position) {
    store.Do("UPDATE guildMembers SET position = ? WHERE account = ?", position, account);
}

// Of another member, by the master.
std::string Promoted(const Context& context) {
    const std::string fellow = Fellow(context, GuildThatHeLeads(context).guild);
    // Were he allowed to name himself, HandOver would make him master and then a plain member, and
    // leave the guild with no master.
    if (fellow == context.account) Refuse("403", "the master is the master", "ForbiddenException");
    return fellow;
}

// Promoted makes its checks before the first write. Both changes share one transaction, so nobody
// sees two masters or none. The former master becomes a plain member, not a vice master.
BackendAnswer HandOver(const Context& context) {
    SetPosition(context.store, Promoted(context), master);
    SetPosition(context.store, context.account, member);
    return BackendAnswer::Done();
}
BackendAnswer MakeVice(const Context& context) {
    SetPosition(context.store, Promoted(context), viceMaster);
    return BackendAnswer::Done();
}
BackendAnswer ReleaseVice(const Context& context) {
    SetPosition(context.store, Promoted(context), member);
    return BackendAnswer::Done();
}

// A vice master may expel plain members only; the master may expel anybody but himself. For
// oneself there is Leave, with its own rule for masters.
BackendAnswer Expel(const Context& context) {
    const GuildMembership own = GuildThatHeLeads(context, true);
    const std::string fellow = Fellow(context, own.guild);
    const bool isLeader = MembershipOf(context.store, fellow).position != member;
    if (fellow == context.account || (isLeader && own.position != master))
        Refuse("403", "he cannot expel this one", "ForbiddenException");
    EndMembership(context.store, fellow, own.guild);
    return BackendAnswer::Done();
}

BackendAnswer SetMeta(const Context& context) {
    const std::string guild = GuildThatHeLeads(context).guild;
    auto found = context.store.Ask("SELECT meta FROM guilds WHERE inDate = ?", guild);
    found.executeStep();
    Json meta = Json::parse(found.getColumn(0).getString());
    // Merges by top-level key: keys in the request replace the old values, others stay. With
    // {"a":1,"b":2} stored, a request of {"b":3} leaves {"a":1,"b":3}.
    meta.update(context.arguments.at("meta"));
    context.store.Do("UPDATE guilds SET meta = ? WHERE inDate = ?", WriteJson(meta), guild);
    return BackendAnswer::Done();
}

// Only the master may change this, and a request without isOn switches it off. Applications that
// are waiting are not let in by it.
BackendAnswer SetJoining(const Context& context) {
    context.store.Do("UPDATE guilds SET joinsAtOnce = ? WHERE inDate = ?",
                     context.arguments.value("isOn", false) ? 1 : 0, GuildThatHeLeads(context).guild);
    return BackendAnswer::Done();
}

// Kind 3 gives "totalGoods3Amount". In MemberList the value under it is what one member gave, in
// GoodsOf what the guild has left.
std::string AmountKey(int kind) {
    return "totalGoods" + std::to_string(kind) + "Amount";
}

BackendAnswer MemberList(const Context& context) {
    const std::string guild = context.Text("guild");
    // A guild is dissolved with its last member, so a count of none means there is no such guild.
    if (MemberCount(context.store, guild) == 0) Refuse("404", "no such guild");
    auto found = context.store.Ask(
        "SELECT account, joined, position, nickname, lastLogin FROM guildMembers JOIN accounts "
        "ON accounts.inDate = account WHERE guild = ? ORDER BY joined DESC",
        guild);
    Json rows = Json::array();
    while (found.executeStep()) {
        const auto text = [&found](int column) { return found.getColumn(column).getString(); };
        // Beware of the two keys: inDate is the id of the membership, gamerInDate is the account.
        // Other requests expect the latter when they name a member.
        Json row{{"nickname", text(3)},
                 {"inDate", text(1)},
                 {"gamerInDate", text(0)},
                 {"position", text(2)},
                 {"lastLogin", text(4)}};
        // Every kind gets a 0 first, since guildGoods has no row for what a member never gave. The
        // query below then overwrites those that have one.
        for (int kind = 1; kind <= goodsKinds; ++kind) row[AmountKey(kind)] = 0;
        auto given = context.store.Ask("SELECT kind, given FROM guildGoods WHERE guild = ? AND account = ?",
                                       guild, text(0));
        while (given.executeStep()) row[AmountKey(given.getColumn(0))] = given.getColumn(1).getInt64();
        rows.push_back(std::move(row));
    }
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

// A missing kind becomes 0 and is refused like any other outside 1 to 10. GiveGoods does not check
// the range itself.
int AskedKind(const Context& context) {
    const int kind = context.arguments.value("kind", 0);
    if (kind < 1 || kind > goodsKinds) Refuse("400", "no such goods", "BadParameterException");
    return kind;
}

BackendAnswer Contribute(const Context& context) {
    const int kind = AskedKind(context), amount = context.arguments.value("amount", 0);
    if (amount < 1) Refuse("400", "nothing to give", "BadParameterException");
    GiveGoods(context.store, OwnGuild(context).guild, context.account, kind, amount);
    return BackendAnswer::Done();
}

// What those who left have given stays the guild's.
int64_t Total(Store& store, const std::string& guild, int kind) {
    // Sums over the rows of goods, not over the members, and EndMembership leaves those rows
    // alone. Without any row the sum would be null, which coalesce makes 0.
    return store.Number("SELECT coalesce(sum(given - used), 0) FROM guildGoods WHERE guild = ? AND kind = ?",
                        guild, kind);
}

BackendAnswer Use(const Context& context) {
    const int kind = AskedKind(context);
    // The request names what is used as a negative amount: -5 becomes 5, while a positive one
    // turns negative and is refused below. It is widened before the sign changes, as the lowest
    // int has no positive counterpart.
    const int64_t amount = -int64_t{context.arguments.value("amount", 0)};
    if (amount < 1) Refuse("400", "nothing to use", "BadParameterException");
    const std::string guild = GuildThatHeLeads(context).guild;
    if (Total(context.store, guild, kind) < amount) Refuse("412", "the guild has not enough");
    // Giving 0 makes sure that the master has a row for this kind. Without it the update below
    // would change nothing if he had never given any, and the goods would not be counted as used.
    GiveGoods(context.store, guild, context.account, kind, 0);
    // The use is booked on the master's own row, where used may exceed given. Only the guild's sum
    // has been checked against the amount.
    context.store.Do("UPDATE guildGoods SET used = used + ? WHERE guild = ? AND kind = ? AND account = ?",
                     amount, guild, kind, context.account);
    return BackendAnswer::Done();
}

// A kind's list is there also when nobody gave: the game drops a kind without one.
BackendAnswer GoodsOf(Store& store, const std::string& guild) {
    Json goods;
    for (int kind = 1; kind <= goodsKinds; ++kind) {
        Json users = Json::array();
        // Both joined tables have a kind, hence the table's name before it. The order by rowid
        // keeps users in the order of their first entry, as later gifts update the same row.
        auto found = store.Ask(
            "SELECT account, nickname, given, used, updatedAt FROM guildGoods JOIN accounts "
            "ON accounts.inDate = account WHERE guild = ? AND guildGoods.kind = ? ORDER BY guildGoods.rowid",
            guild, kind);
        while (found.executeStep())
            users.push_back({{"inDate", found.getColumn(0).getString()},
                             {"nickname", found.getColumn(1).getString()},
                             {"totalAmount", found.getColumn(2).getInt64()},
                             {"usingTotalAmount", found.getColumn(3).getInt64()},
                             {"updatedAt", found.getColumn(4).getString()}});
        // The total is asked for separately and not added up from the users: those whose account
        // is gone drop out of the join but still count here.
        goods[AmountKey(kind)] = Total(store, guild, kind);
        goods["goods" + std::to_string(kind) + "UserList"] = std::move(users);
    }
    return BackendAnswer::Done({{"goods", std::move(goods)}});
}

BackendAnswer OwnGoods(const Context& context) {
    return GoodsOf(context.store, OwnGuild(context).guild);
}
BackendAnswer OthersGoods(const Context& context) {
    if (MemberCount(context.store, context.Text("guild")) == 0) Refuse("404", "no such guild");
    return GoodsOf(context.store, context.Text("guild"));
}

}  // namespace

// An account without a row is no error: both texts come back empty, and callers test guild for
// that.
GuildMembership MembershipOf(Store& store, const std::string& account) {
    auto found = store.Ask("SELECT guild, position FROM guildMembers WHERE account = ?", account);
    if (!found.executeStep()) return {};
    return {found.getColumn(0), found.getColumn(1)};
}

void RefuseWithoutGuild() {
    Refuse("412", "the player is in no guild", inNoGuild);
}

// One row for each guild, kind and account: the first gift inserts it, later ones add to given and
// leave used as it is. After 5, a gift of 3 makes 8. Membership, kind and a sensible amount are
// the caller's concern, and 0 is allowed.
void GiveGoods(Store& store, const std::string& guild, const std::string& account, int kind, int amount) {
    store.Do(
        "INSERT INTO guildGoods VALUES (?1, ?2, ?3, ?4, 0, ?5) ON CONFLICT (guild, kind, account) DO UPDATE "
        "SET given = given + ?4, updatedAt = ?5",
        guild, kind, account, amount, DateText(clock.UtcNow()));
}

// Lifts the grade in the meta of guilds whose master is a sample player, by the thresholds of the
// grade chart; without such a chart nothing happens. It counts all that was given of kind 1, used
// or not, so using goods does not hold a guild back.
static void RaiseGuilds(Store& store, ChartShelf& charts) {
    const auto grades = std::ranges::find_if(charts.Charts(), [](const ChartShelf::Entry& chart) {
        return chart.name.starts_with("GuildGradeChart");
    });
    if (grades == charts.Charts().end()) return;
    for (const Json& row : ReadCsv(grades->file))
        store.Do(
            "UPDATE guilds SET meta = json_set(meta, '$.grade', CAST(?1 AS INTEGER)) "
            "WHERE json_extract(meta, '$.grade') < CAST(?1 AS INTEGER) "
            "AND (SELECT sum(given) FROM guildGoods WHERE guild = guilds.inDate AND kind = 1) >= CAST(?2 AS "
            "INTEGER) "
            "AND EXISTS (SELECT 1 FROM guildMembers JOIN accounts ON accounts.inDate = account "
            "WHERE guild = guilds.inDate AND position = 'master' AND kind = 'sample')",
            row.value("Guild_Grade", "0"), row.value("Default_Gxp", "0"));
}

// Called by LocalBackend before an operation when the day has changed since it last looked, which
// it also finds after a restart. The store therefore keeps a mark of its own, with this midnight
// as its time.
void AttendToGuilds(Store& store, ChartShelf& charts) {
    const DateTime midnight = clock.UtcNow().StartOfDay();
    store.DoUntil("guilds attended", midnight.UnixSeconds(), [&] {
        // Each sample player who joined before today gives 1 of kind 1. The last condition
        // compares the first ten characters of the times, so a row already updated on this date
        // gets nothing more.
        store.Do(
            "INSERT INTO guildGoods SELECT guild, 1, account, 1, 0, ?1 FROM guildMembers JOIN accounts "
            "ON accounts.inDate = account WHERE kind = 'sample' AND joined < ?2 "
            "ON CONFLICT (guild, kind, account) DO UPDATE SET given = given + 1, updatedAt = ?1 "
            "WHERE substr(updatedAt, 1, 10) <> substr(?1, 1, 10)",
            DateText(clock.UtcNow()), DateText(midnight));
        // Comes after the gifts, so that today's already count towards the grade.
        RaiseGuilds(store, charts);
    });
}

// Unlike Leave this does not refuse a master, since the account goes in any case; a successor is
// chosen instead. Applications are dropped first, as an account without a guild may have some too.
void LeaveGuilds(Store& store, const std::string& account) {
    store.Do("DELETE FROM guildApplications WHERE account = ?", account);
    const GuildMembership own = MembershipOf(store, account);
    if (own.guild.empty()) return;
    // The membership was copied before this call deletes its row, so the guild and the former
    // position are still known below.
    EndMembership(store, account, own.guild);
    if (own.position == master)  // sample players lead only where nobody else is left
        store.Do(
            "UPDATE guildMembers SET position = 'master' WHERE account = (SELECT account FROM guildMembers "
            "JOIN accounts ON accounts.inDate = account WHERE guild = ? "
            "ORDER BY kind = 'sample', position = 'viceMaster' DESC, joined LIMIT 1)",
            own.guild);
}

void AddGuildOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    // Reads lets the operation start without taking the file for writing, so a handler that writes
    // must not carry it. Entries without it count as writers. All of these need a signed-in
    // caller, that being the default access, so the handlers do not test for an empty account.
    table["MyGuild"] = {Mine, Reads};
    table["GuildByName"] = {ByName, Reads};
    table["Guild"] = {Any, Reads};
    table["Guilds"] = {Page, Reads};
    table["CreateGuild"] = {Create};
    table["Apply"] = {Apply};
    table["Applicants"] = {Applicants, Reads};
    table["Approve"] = {Approve};
    table["Reject"] = {Reject};
    table["Leave"] = {Leave};
    table["HandOverMaster"] = {HandOver};
    table["MakeViceMaster"] = {MakeVice};
    table["ReleaseViceMaster"] = {ReleaseVice};
    table["Expel"] = {Expel};
    table["SetGuildMeta"] = {SetMeta};
    table["SetImmediateRegistration"] = {SetJoining};
    table["Members"] = {MemberList, Reads};
    table["ContributeGoods"] = {Contribute};
    table["UseGoods"] = {Use};
    table["MyGoods"] = {OwnGoods, Reads};
    table["Goods"] = {OthersGoods, Reads};
}

}  // namespace lamp
