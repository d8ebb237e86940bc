/*
 * Keeps chat rooms, their listeners and their latest lines in the database and passes events on to
 * the players who listen. A room is known by one string, its group and name with a slash between,
 * and a player is in it as long as chatListeners has a row for the two. A request is turned into a
 * room by AskedRoom; a spoken line then goes through SpokenText to Say, which stores it, drops the
 * oldest and tells each listener. Rooms with a password have its hash as their key, which a
 * preparing step puts into the arguments for Join or CreatePrivate to use.
 */
#include "services/local/ChatRooms.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/Chat.h"
#include "services/local/ChartShelf.h"
#include "services/local/Guilds.h"
#include "services/local/Mailbox.h"
#include "services/local/SampleWorld.h"
#include "services/local/Secrets.h"
#include "services/local/WordFilter.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

// Say trims a room to linesKept and Lines reads as many, so a newcomer gets all that is left of
// the talk. The other limit bounds the places a player may ask for in CreatePrivate.
constexpr int linesKept = 50, mostInRoom = 1000;
constexpr int reportsThatHide = 3;    // of different players
constexpr size_t longestLine = 1024;  // bytes
constexpr size_t typedField = 7;      // of a line as the game writes it: what the player has typed

// "server-kr/server-1". All rooms of guilds have one name.
struct Room {
    // The parameter has been moved from when the body runs, so the body has to read this->id.
    // "server-kr/server-1" gives the group "server-kr" and the name "server-1"; an id without a
    // slash is both its own group and its own name.
    explicit Room(std::string id) : id(std::move(id)) {
        const size_t slash = this->id.find('/');
        group = this->id.substr(0, slash);
        name = group == guildChat ? group : this->id.substr(slash + 1);
    }
    std::string id, group, name;
};

std::string RoomOf(const std::string& guild) {
    return guildChat + ("/" + guild);
}

// For guild chat the name in the request is ignored and the guild is looked up from the
// membership, so a player reaches no room but that of his own guild.
Room AskedRoom(const Context& context) {
    if (context.Text("group") != guildChat) return Room(context.Text("group") + "/" + context.Text("name"));
    const std::string guild = MembershipOf(context.store, context.account).guild;
    if (guild.empty()) Refuse("412", "the player is in no guild");
    return Room(RoomOf(guild));
}

// Expects a statement that stands on a row of linesOfRoom, and the column numbers follow its
// SELECT. A text in languages is stored as JSON and resolved for the reader, so the same line can
// differ between two listeners.
Json LineOf(Store& store, SQLite::Statement& found, const Room& room, const std::string& reader) {
    const std::string text = found.getColumn(4).getString();
    const bool isInLanguages = found.getColumn(5).getInt() != 0;
    return {{"group", room.group},
            {"name", room.name},
            {"index", found.getColumn(0).getInt64()},
            {"gamerName", found.getColumn(1).getString()},
            {"tag", found.getColumn(2).getString()},
            {"time", found.getColumn(3).getString()},
            {"type", 1},
            {"text", isInLanguages ? InLanguageOf(store, reader, Json::parse(text)) : text}};
}

// The left join keeps lines whose speaker has no row in accounts; their name is then empty.
constexpr const char* linesOfRoom = R"sql(
    SELECT number, coalesce(nickname, ''), account, time, text, isInLanguages FROM chatLines
    LEFT JOIN accounts ON accounts.inDate = account WHERE room = ? ORDER BY number DESC LIMIT ?)sql";

Json Lines(const Context& context, const Room& room) {
    auto found = context.store.Ask(linesOfRoom, room.id, linesKept);
    std::vector<Json> lines;
    while (found.executeStep()) lines.push_back(LineOf(context.store, found, room, context.account));
    // The query takes the newest lines first so that the limit cuts off the old ones; the answer
    // runs from old to new.
    std::ranges::reverse(lines);
    return lines;
}

void TellRoom(Store& store, const std::string& room, const Json& event) {
    auto listeners = store.Ask("SELECT account FROM chatListeners WHERE room = ?", room);
    while (listeners.executeStep()) store.Tell(listeners.getColumn(0).getString(), event);
}

bool IsIn(const Context& context, const Room& room) {
    return std::ranges::count(RoomsOf(context.store, context.account), room.id) > 0;
}

// The hash of the password of a player's own room; others have none.
std::string KeyOf(Store& store, const std::string& room) {
    // A room that does not exist gives the same empty key as one without a password.
    auto found = store.Ask("SELECT key FROM chatRooms WHERE room = ?", room);
    return found.executeStep() ? found.getColumn(0).getString() : "";
}

BackendAnswer Join(const Context& context) {
    const Room room = AskedRoom(context);
    // For a room without a password both sides are empty. For a locked one the key must be the
    // stored hash, as PrepareEntry supplies it.
    if (KeyOf(context.store, room.id) != context.Text("key")) Refuse("403", "the room is locked");
    // The row must exist before the count below, which joins chatRooms to learn the number of
    // places.
    context.store.Do("INSERT OR IGNORE INTO chatRooms (room, inDate) VALUES (?, ?)", room.id,
                     DateText(clock.UtcNow()));
    TalkUntilNow(context.store, context.server.Charts(), room.id);
    // Joining again tells nobody and adds no second row, but still brings the lines. The others
    // are told before the player is added, so he does not hear of his own entry.
    if (!IsIn(context, room)) {
        TellRoom(context.store, room.id, {{"chat", "PlayerEntered"}});
        context.store.Do("INSERT INTO chatListeners VALUES (?, ?)", room.id, context.account);
    }
    // The player is already counted here, hence more than and not equal: with 2 places the second
    // player makes 2 > 2, which is false, and the third makes 3 > 2 and is refused.
    if (context.store.Number(
            "SELECT count(*) > mostPlayers FROM chatListeners JOIN chatRooms USING (room) WHERE room = ?",
            room.id))
        Refuse("429", "the room is full");
    return BackendAnswer::Done({{"lines", Lines(context, room)}});
}

void PrepareKey(Store&, Json& arguments) {
    // Replaces whatever key the request carried with the hash of its password, which CreatePrivate
    // stores with the room.
    arguments["key"] = PasswordHash(arguments.value("password", ""));
}

// Join compares keys for equality, so after the password has been checked the stored hash itself
// is handed on. A room without a password is answered like one that does not exist.
void PrepareEntry(Store& store, Json& arguments) {
    const std::string key = KeyOf(store, arguments.value("group", "") + "/" + arguments.value("name", ""));
    if (key.empty()) Refuse("404", "no such room");
    if (!IsPassword(arguments.value("password", ""), key)) Refuse("403", "wrong password");
    arguments["key"] = key;
}

// False if he was not in it.
bool LeaveRoom(Store& store, const std::string& account, const std::string& room) {
    // The row goes first, so the player who leaves is not among those told.
    if (!store.Do("DELETE FROM chatListeners WHERE account = ? AND room = ?", account, room)) return false;
    TellRoom(store, room, {{"chat", "PlayerLeft"}});
    // A room with a key goes when its last listener does, and its lines with it, so that its
    // number can be taken again and a new room does not show the old talk. Rooms without a key
    // stay, even when empty.
    if (store.Do("DELETE FROM chatRooms WHERE room = ? AND key <> '' AND room NOT IN "
                 "(SELECT room FROM chatListeners)",
                 room))
        store.Do("DELETE FROM chatLines WHERE room = ?", room);
    return true;
}

BackendAnswer LeaveRoom(const Context& context) {
    // The result is not looked at: leaving a room one is not in succeeds as well.
    LeaveRoom(context.store, context.account, AskedRoom(context).id);
    return BackendAnswer::Done();
}

std::string SpokenText(const Context& context) {
    const std::string text = context.Text("text");
    if (text.size() > longestLine) Refuse("400", "the line is too long");
    const std::vector<std::string> fields = Split(text, "||");
    // A line of at least eight fields is checked by its eighth, so "a||b||c||d||e||f||g||hello" is
    // judged by "hello". One with fewer is checked whole. What is returned is the full text,
    // unchanged.
    const std::string word = UnkindWord(fields.size() > typedField ? fields[typedField] : text,
                                        context.server.Charts().Document("chat-words.json"));
    if (word.empty()) return text;
    // Built by hand because the answer also carries the word that was found.
    Refusal refusal{BackendAnswer::Refused("400", "the line has an unkind word", unkindWord)};
    refusal.answer.body["word"] = word;
    throw refusal;
}

BackendAnswer CreatePrivate(const Context& context) {
    const Room room = AskedRoom(context);
    const int places = context.arguments.value("mostPlayers", 0);
    // Guild rooms are left out, since AskedRoom derives them from the membership and not from a
    // chosen name.
    if (room.group == guildChat || places < 1 || places > mostInRoom || context.Text("key").empty())
        Refuse("400", "no room can be like that");
    // The values stand in the order of the table's columns: room, inDate, title, mostPlayers, key.
    // The title is the request's text and passes the same check as a spoken line. When the id
    // exists the insert changes no row, and that is how a taken number shows.
    if (!context.store.Do("INSERT OR IGNORE INTO chatRooms VALUES (?, ?, ?, ?, ?)", room.id,
                          DateText(clock.UtcNow()), SpokenText(context), places, context.Text("key")))
        Refuse("409", "the number is taken");
    // The key in the request is the one just stored, so the creator passes Join's check and
    // becomes the first listener.
    return Join(context);
}

BackendAnswer Send(const Context& context) {
    const Room room = AskedRoom(context);
    // A room without a key takes lines from players who are not listening in it; for a guild's
    // room AskedRoom has already checked the membership.
    if (!KeyOf(context.store, room.id).empty() && !IsIn(context, room))
        Refuse("403", "the player is not in the room");
    Say(context.store, room.id, context.account, clock.UtcNow(), SpokenText(context));
    return BackendAnswer::Done();
}

BackendAnswer SendWhisper(const Context& context) {
    const std::string text = SpokenText(context);
    // Only players who listen in some room can be reached. One who is in several gives several
    // rows with the same account, and the first is enough.
    auto listener = context.store.Ask(
        "SELECT inDate FROM accounts JOIN chatListeners ON account = inDate WHERE nickname = ?",
        context.Text("nickname"));
    if (!listener.executeStep()) Refuse("404", "nobody of that name is in the chat");
    auto speaker =
        context.store.Ask("SELECT coalesce(nickname, '') FROM accounts WHERE inDate = ?", context.account);
    speaker.executeStep();
    // A whisper is told to its receiver and not stored, so it has no index and does not appear
    // among the lines of a room.
    const Json line{{"gamerName", speaker.getColumn(0).getString()},
                    {"tag", context.account},
                    {"time", DateText(clock.UtcNow())},
                    {"text", text}};
    context.store.Tell(listener.getColumn(0).getString(), {{"chat", "Whisper"}, {"line", line}});
    return BackendAnswer::Done();
}

// The lines whose column has the value vanish from all screens.
template <class Value>
void TakeFromScreens(Store& store, const char* how, const std::string& column, const Value& value) {
    // Call this before the lines are deleted or moved, as it finds them and their rooms in
    // chatLines. The column becomes part of the SQL text and must be a fixed name from the code;
    // the value is bound. Each room gets one event with all its numbers, and no match means no
    // event.
    auto found = store.Ask(
        ("SELECT room, json_group_array(number) FROM chatLines WHERE " + column + " = ? GROUP BY room")
            .c_str(),
        value);
    while (found.executeStep())
        TellRoom(store, found.getColumn(0).getString(),
                 {{"chat", how}, {"lines", Json::parse(found.getColumn(1).getString())}});
}

BackendAnswer Reasons(const Context& context) {
    Json reasons = context.server.Charts().Document("chat-reasons.json");
    for (Json& reason : reasons) reason = InLanguageOf(context.store, context.account, reason);
    return BackendAnswer::Done({{"reasons", std::move(reasons)}});
}

// A line can be reported by those who hear it, and is kept as it was said, whatever they tell of it.
constexpr const char* keepReport = R"sql(
    INSERT INTO chatReports
    SELECT chatListeners.account, ?, number, chatLines.account, text, substr(?, 1, 200) FROM chatLines
    JOIN chatListeners USING (room) WHERE number = ? AND chatListeners.account = ?)sql";

// No operator sits here: when enough players have reported a line, it is hidden. It stays in the file.
BackendAnswer Report(const Context& context) {
    const auto line = context.arguments.at("index").get<int64_t>();
    // The insert selects its row through chatListeners, so it adds nothing when the line is gone
    // or the player is not in its room; both end in 404. The text is copied, so the report
    // outlasts the trimming in Say.
    if (!context.store.Do(keepReport, DateText(clock.UtcNow()), context.Text("reason"), line,
                          context.account))
        Refuse("404", "the player hears no such line");
    // Distinct accounts count: reports by A, A and B make 2 and leave the line, while A, B and C
    // make 3 and hide it.
    if (context.store.Number("SELECT count(DISTINCT account) FROM chatReports WHERE line = ?", line) <
        reportsThatHide)
        return BackendAnswer::Done();
    TakeFromScreens(context.store, "Hidden", "number", line);
    // Ids made by AskedRoom and RoomOf contain a slash, so no request leads to this one. Without
    // listeners there, the line cannot be reported again either.
    context.store.Do("UPDATE chatLines SET room = 'hidden' WHERE number = ?", line);
    return BackendAnswer::Done();
}

// --- What there is ---

Json NameOf(const Room& room) {
    return {{"groupName", room.group}, {"alias", room.name}};
}

BackendAnswer RoomStatus(const Context& context) {
    Json rows = Json::array();
    // For a guild's room both names are the common one, so its own id does not appear in the
    // answer.
    for (const std::string& room : RoomsOf(context.store, context.account))
        rows.push_back(NameOf(Room(room)));
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

BackendAnswer Rooms(const Context& context) {
    // Matching with instr at position 1 compares the beginning literally, where LIKE would treat %
    // and _ in a name as wildcards.
    auto found = context.store.Ask(
        "SELECT room, inDate, mostPlayers, title, "
        "(SELECT count(*) FROM chatListeners WHERE chatListeners.room = chatRooms.room) "
        "FROM chatRooms WHERE instr(room, ?) = 1 ORDER BY room",
        AskedRoom(context).id);  // without a name: what the ids of the group begin with
    Json rows = Json::array();
    while (found.executeStep()) {
        Json row = NameOf(Room(found.getColumn(0).getString()));
        row["inDate"] = found.getColumn(1).getString();
        row["maxUserCount"] = found.getColumn(2).getInt();
        // A title takes the place of the name on display; rooms without one keep the last part of
        // their id.
        if (const std::string title = found.getColumn(3); !title.empty()) row["alias"] = title;
        row["joinedUserCount"] = found.getColumn(4).getInt();
        rows.push_back(std::move(row));
    }
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

BackendAnswer Block(const Context& context) {
    // Blocks are held by nickname and not by account, so they stay with the name.
    context.store.Do("INSERT OR IGNORE INTO blocks (account, nickname) VALUES (?, ?)", context.account,
                     context.Text("nickname"));
    return BackendAnswer::Done();
}

BackendAnswer Unblock(const Context& context) {
    context.store.Do("DELETE FROM blocks WHERE account = ? AND nickname = ?", context.account,
                     context.Text("nickname"));
    return BackendAnswer::Done();
}

BackendAnswer Blocked(const Context& context) {
    auto found =
        context.store.Ask("SELECT nickname FROM blocks WHERE account = ? ORDER BY number", context.account);
    Json rows = Json::array();
    while (found.executeStep()) rows.push_back({{"nickname", found.getColumn(0).getString()}});
    return BackendAnswer::Done({{"rows", std::move(rows)}});
}

}  // namespace

void AddChatOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    using enum LocalBackend::Access;
    // JoinChat and JoinPrivateChat share Join and differ in the preparing step. CreatePrivateChat
    // hashes a new password there, while JoinPrivateChat checks one against the stored hash.
    table["JoinChat"] = {Join};
    table["LeaveChat"] = {LeaveRoom};
    table["CreatePrivateChat"] = {CreatePrivate, Writes, AfterLogIn, PrepareKey};
    table["JoinPrivateChat"] = {Join, Writes, AfterLogIn, PrepareEntry};
    table["SendChatLine"] = {Send};
    table["Whisper"] = {SendWhisper};
    table["ChatStatus"] = {RoomStatus, Reads};
    table["ChatRooms"] = {Rooms, Reads};
    table["ReportReasons"] = {Reasons, Reads};
    table["ReportChatLine"] = {Report};
    table["BlockPlayer"] = {Block};
    table["UnblockPlayer"] = {Unblock};
    table["BlockedPlayers"] = {Blocked, Reads};
}

// The ids are collected before they are returned, so LeaveAllChats can delete listeners while it
// walks through them.
std::vector<std::string> RoomsOf(Store& store, const std::string& account) {
    auto found = store.Ask("SELECT room FROM chatListeners WHERE account = ?", account);
    std::vector<std::string> rooms;
    while (found.executeStep()) rooms.push_back(found.getColumn(0).getString());
    return rooms;
}

void Say(Store& store, const std::string& room, const std::string& account, const DateTime& when,
         const std::string& text, bool isInLanguages) {
    store.Do("INSERT INTO chatLines (room, account, time, text, isInLanguages) VALUES (?, ?, ?, ?, ?)", room,
             account, DateText(when), text, isInLanguages ? 1 : 0);
    // The subquery finds the newest line that is one too many: with 51 lines, offset 50 gives the
    // oldest, and it goes. With 50 or fewer it gives NULL, the comparison is not true and nothing
    // is deleted.
    store.Do(
        "DELETE FROM chatLines WHERE room = ?1 AND number <= "
        "(SELECT number FROM chatLines WHERE room = ?1 ORDER BY number DESC LIMIT 1 OFFSET ?2)",
        room, linesKept);
    // The line is read back to get its number and the speaker's nickname. The statement stays on
    // that row while the loop below builds the line anew for each listener in his language.
    auto line = store.Ask(linesOfRoom, room, 1);
    line.executeStep();
    auto listeners = store.Ask("SELECT account FROM chatListeners WHERE room = ?", room);
    while (listeners.executeStep()) {
        const std::string listener = listeners.getColumn(0);
        store.Tell(listener, {{"chat", "Line"}, {"line", LineOf(store, line, Room(room), listener)}});
    }
}

void LeaveAllChats(Store& store, const std::string& account) {
    for (const std::string& room : RoomsOf(store, account)) LeaveRoom(store, account, room);
}

void DeleteChatLines(Store& store, const std::string& account) {
    // The screens come first: once the lines are deleted, their numbers and rooms can no longer be
    // found.
    TakeFromScreens(store, "Deleted", "account", account);
    store.Do("DELETE FROM chatLines WHERE account = ?", account);
}

// The guild is a parameter, so this does not depend on the membership that AskedRoom would look
// up. The player is off the list when PlayerLeft goes out, so he gets an event of his own, and
// none if he was not in the room.
void LeaveGuildChat(Store& store, const std::string& account, const std::string& guild) {
    if (LeaveRoom(store, account, RoomOf(guild))) store.Tell(account, {{"chat", "Left"}});
}

}  // namespace lamp
