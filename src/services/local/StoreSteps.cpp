#include "services/local/StoreSteps.h"

#include "services/local/Boards.h"
#include "services/local/SampleWorld.h"
#include "services/local/Secrets.h"

namespace lamp {

static constexpr const char* playerTables = R"sql(
CREATE TABLE accounts (
    inDate TEXT PRIMARY KEY, gamerId TEXT NOT NULL, loginId TEXT UNIQUE, password TEXT, nickname TEXT UNIQUE,
    country TEXT, email TEXT, kind TEXT NOT NULL, federation TEXT, pushToken TEXT, token TEXT UNIQUE,
    lastLogin TEXT, UNIQUE (kind, federation));
CREATE TABLE rows (
    tableName TEXT NOT NULL, inDate TEXT NOT NULL, owner TEXT NOT NULL, columns TEXT NOT NULL,
    PRIMARY KEY (tableName, inDate)) WITHOUT ROWID;
CREATE INDEX rowsByOwner ON rows (tableName, owner, inDate);
CREATE TABLE lastIds (tableName TEXT PRIMARY KEY, inDate TEXT NOT NULL) WITHOUT ROWID;
CREATE TABLE scores (
    board TEXT NOT NULL, account TEXT NOT NULL, score REAL NOT NULL, reached INTEGER NOT NULL,
    PRIMARY KEY (board, account)) WITHOUT ROWID;
CREATE INDEX scoresByRank ON scores (board, score DESC, reached);
CREATE TABLE logs (
    number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL, time TEXT NOT NULL, logKey TEXT NOT NULL,
    contents TEXT NOT NULL);
CREATE TABLE events (number INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL, contents TEXT NOT NULL);
CREATE TABLE counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID;
)sql";

// `leaving` is the session before, which may still save until the new one loads the account's rows.
static constexpr const char* sessionColumns = R"sql(
ALTER TABLE accounts ADD COLUMN session TEXT;
ALTER TABLE accounts ADD COLUMN leaving TEXT;
)sql";

// `gifts` are what an account is given once: coupons by their code, and the welcome.
static constexpr const char* mailTables = R"sql(
CREATE TABLE posts (
    account TEXT NOT NULL, kind INTEGER NOT NULL, inDate TEXT NOT NULL, expires TEXT NOT NULL,
    contents TEXT NOT NULL, PRIMARY KEY (account, kind, inDate)) WITHOUT ROWID;
CREATE INDEX postsByExpiry ON posts (expires);
CREATE TABLE gifts (account TEXT NOT NULL, gift TEXT NOT NULL, PRIMARY KEY (account, gift)) WITHOUT ROWID;
)sql";

// The sample players' lines are kept in all languages, as JSON.
static constexpr const char* chatTables = R"sql(
CREATE TABLE chatLines (
    number INTEGER PRIMARY KEY AUTOINCREMENT, room TEXT NOT NULL, account TEXT NOT NULL, time TEXT NOT NULL,
    text TEXT NOT NULL, isInLanguages INTEGER NOT NULL);
CREATE INDEX chatLinesByRoom ON chatLines (room, number);
CREATE TABLE chatListeners (
    room TEXT NOT NULL, account TEXT NOT NULL, PRIMARY KEY (room, account)) WITHOUT ROWID;
CREATE TABLE chatReports (
    account TEXT NOT NULL, time TEXT NOT NULL, line INTEGER NOT NULL, tag TEXT NOT NULL, text TEXT NOT NULL,
    reason TEXT NOT NULL);
CREATE TABLE blocks (
    number INTEGER PRIMARY KEY, account TEXT NOT NULL, nickname TEXT NOT NULL, UNIQUE (account, nickname));
)sql";

// Who could read the file could sign in with what it held.
static void HashKeys(Store& store) {
    auto accounts =
        store.Ask("SELECT inDate, loginId, token FROM accounts WHERE loginId NOT NULL OR token NOT NULL");
    std::vector<std::array<std::string, 3>> found;
    while (accounts.executeStep())
        found.push_back({accounts.getColumn(0), accounts.getColumn(1), accounts.getColumn(2)});
    for (const auto& [account, loginId, token] : found)
        store.Do("UPDATE accounts SET loginId = nullif(?, ''), token = nullif(?, '') WHERE inDate = ?",
                 Digest(loginId), Digest(token), account);
}

static void HashIdentities(Store& store) {
    auto accounts = store.Ask("SELECT inDate, federation FROM accounts WHERE federation NOT NULL");
    std::vector<std::pair<std::string, std::string>> found;
    while (accounts.executeStep()) found.push_back({accounts.getColumn(0), accounts.getColumn(1)});
    for (const auto& [account, identity] : found)
        store.Do("UPDATE accounts SET federation = ? WHERE inDate = ?", Digest(identity), account);
}

// Who stands on the arena's boards can be met there.
static constexpr const char* guildTables = R"sql(
CREATE TABLE guilds (
    inDate TEXT PRIMARY KEY, name TEXT NOT NULL UNIQUE, country TEXT NOT NULL, goodsCount INTEGER NOT NULL,
    joinsAtOnce INTEGER NOT NULL, meta TEXT NOT NULL) WITHOUT ROWID;
CREATE TABLE guildMembers (
    account TEXT PRIMARY KEY, guild TEXT NOT NULL, joined TEXT NOT NULL, position TEXT NOT NULL) WITHOUT ROWID;
CREATE INDEX guildMembersByGuild ON guildMembers (guild, joined);
CREATE TABLE guildApplications (
    guild TEXT NOT NULL, account TEXT NOT NULL, applied TEXT NOT NULL, PRIMARY KEY (guild, account)) WITHOUT ROWID;
CREATE TABLE guildGoods (
    guild TEXT NOT NULL, kind INTEGER NOT NULL, account TEXT NOT NULL, given INTEGER NOT NULL,
    used INTEGER NOT NULL, updatedAt TEXT NOT NULL, PRIMARY KEY (guild, kind, account));
CREATE TABLE randomValues (
    title TEXT NOT NULL, owner TEXT NOT NULL, value INTEGER NOT NULL, PRIMARY KEY (title, owner)) WITHOUT ROWID;
INSERT INTO randomValues SELECT 'PvP_KR', account, score FROM scores WHERE board IN ('board-PVP_KR', 'board-PVP_Global');
INSERT INTO randomValues SELECT 'PvP_Dev', account, score FROM scores WHERE board = 'board-PVP_Dev';
)sql";

// Ranking a player by counting all who are ahead takes too long on large boards. So a board is counted in
// stretches of some hundred neighbours; each begins at a place in its order.
static constexpr const char* stretchTables = R"sql(
ALTER TABLE scores ADD COLUMN behind REAL AS (-score);
DROP INDEX scoresByRank;
CREATE INDEX scoresByPlace ON scores (board, behind, reached);
CREATE TABLE stretches (
    board TEXT NOT NULL, behind REAL NOT NULL, reached INTEGER NOT NULL, players INTEGER NOT NULL,
    PRIMARY KEY (board, behind, reached)) WITHOUT ROWID;
CREATE TRIGGER scoreEnters AFTER INSERT ON scores BEGIN
    INSERT OR IGNORE INTO stretches VALUES (new.board, -9e999, 0, 0);
    UPDATE stretches SET players = players + 1 WHERE board = new.board AND (behind, reached) = (
        SELECT behind, reached FROM stretches
        WHERE board = new.board AND (behind, reached) <= (+new.behind, +new.reached)
        ORDER BY behind DESC, reached DESC LIMIT 1);
END;
CREATE TRIGGER scoreLeaves AFTER DELETE ON scores BEGIN
    UPDATE stretches SET players = players - 1 WHERE board = old.board AND (behind, reached) = (
        SELECT behind, reached FROM stretches
        WHERE board = old.board AND (behind, reached) <= (+old.behind, +old.reached)
        ORDER BY behind DESC, reached DESC LIMIT 1);
END;
CREATE TRIGGER stretchGrows AFTER UPDATE ON stretches WHEN new.players > 400 BEGIN
    INSERT INTO stretches SELECT board, behind, reached, new.players - 200 FROM scores
        WHERE board = new.board AND (behind, reached) >= (+new.behind, +new.reached)
        ORDER BY behind, reached LIMIT 1 OFFSET 200;
    UPDATE stretches SET players = 200
        WHERE board = new.board AND behind = new.behind AND reached = new.reached;
END;
INSERT OR REPLACE INTO scores SELECT board, account, score, reached FROM scores;
)sql";

// Rooms that were talked in before are as old as their oldest line.
static constexpr const char* chatRoomTables = R"sql(
CREATE TABLE chatRooms (room TEXT PRIMARY KEY, inDate TEXT NOT NULL) WITHOUT ROWID;
INSERT INTO chatRooms SELECT room, min(time) FROM chatLines GROUP BY room;
)sql";

// A row's columns as they were before their last change, for the day when the others cannot be read.
static constexpr const char* rowsBefore = "ALTER TABLE rows ADD COLUMN before TEXT";

// A room that a player has made has the hash of its password as its key.
static constexpr const char* ownChatRooms = R"sql(
ALTER TABLE chatRooms ADD COLUMN title TEXT NOT NULL DEFAULT '';
ALTER TABLE chatRooms ADD COLUMN mostPlayers INTEGER NOT NULL DEFAULT 1000;
ALTER TABLE chatRooms ADD COLUMN key TEXT NOT NULL DEFAULT '';
)sql";

const std::vector<StoreStep>& StoreSteps() {
    static const std::vector<StoreStep> steps{
        {.name = "players", .tables = playerTables, .populate = PopulatePlayers},
        {.name = "sessions", .tables = sessionColumns, .convert = HashKeys},
        {.name = "mail", .tables = mailTables},
        {.name = "chat", .tables = chatTables},
        {.name = "guilds", .tables = guildTables, .populate = PopulateGuilds},
        {.name = "stretches", .tables = stretchTables},
        {.name = "guild boards", .tables = "", .convert = EnterGuilds},
        {.name = "chat rooms", .tables = chatRoomTables},
        {.name = "digests",  // a window of the earlier build that is open has to sign in again
         .tables = "UPDATE accounts SET session = NULL, leaving = NULL",
         .convert = HashIdentities},
        {.name = "rows before", .tables = rowsBefore},
        {.name = "own chat rooms", .tables = ownChatRooms},
        {.name = "languages", .tables = "ALTER TABLE accounts ADD COLUMN language TEXT"},
        {.name = "renamed players",  // who is not found in the table of players no longer plays
         .tables = "UPDATE OR IGNORE accounts SET nickname = '잠만자네' WHERE kind = 'sample' AND nickname = "
                   "'잠만보네'"},
    };
    return steps;
}

}  // namespace lamp
