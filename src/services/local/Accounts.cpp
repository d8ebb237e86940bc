#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "services/Identity.h"
#include "services/local/ChartShelf.h"
#include "services/local/ChatRooms.h"
#include "services/local/Guilds.h"
#include "services/local/LocalBackend.h"
#include "services/local/Mailbox.h"
#include "services/local/Secrets.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

std::string CreateAccount(const Context& context, const char* kind) {
    const std::string inDate = context.store.NextId("accounts");
    context.store.Do("INSERT INTO accounts (inDate, gamerId, kind) VALUES (?, ?, ?)", inDate,
                     Secret().substr(0, 16), kind);
    return inDate;
}

void PrepareSignUp(Store&, Json& arguments) {
    const std::string id = arguments.value("id", ""), password = arguments.value("password", "");
    if (id.empty() || password.empty())
        Refuse("400", "an account needs an id and a password", "BadParameterException");
    arguments["id"] = Digest(id);
    arguments["password"] = PasswordHash(password);
}

BackendAnswer SignUp(const Context& context) {
    const std::string id = context.Text("id"), hash = context.Text("password");
    if (context.store.Ask("SELECT 1 FROM accounts WHERE loginId = ?", id).executeStep())
        Refuse("409", "the id is taken", "DuplicatedParameterException");
    if (hash.empty()) Refuse("400", "the password cannot be kept");
    const std::string inDate = CreateAccount(context, "custom");
    context.store.Do("UPDATE accounts SET loginId = ?, password = ? WHERE inDate = ?", id, hash, inDate);
    return BackendAnswer::Done();
}

BackendAnswer OpenSession(const Context& context, const std::string& inDate) {
    auto account =
        context.store.Ask("SELECT gamerId, nickname, token, session FROM accounts WHERE inDate = ?", inDate);
    account.executeStep();
    // The token stays while the player has it: an answer that never arrives leaves him with a valid one.
    std::string token = context.Text("keptToken");
    if (token.empty() || Digest(token) != account.getColumn(2).getString()) token = Secret();
    const std::string session = Secret(), replaced = account.getColumn(3);
    context.store.Do(
        "UPDATE accounts SET token = ?, lastLogin = ?, leaving = session, session = ? WHERE inDate = ?",
        Digest(token), DateText(clock.UtcNow()), Digest(session), inDate);
    LeaveAllChats(context.store, inDate);
    Welcome(context, inDate);
    if (!replaced.empty()) context.store.Tell(replaced, {{"error", "AnotherDevice"}});
    context.server.ForgetEvents();
    return BackendAnswer::Done({{"inDate", inDate},
                                {"gamerId", account.getColumn(0).getString()},
                                {"nickname", account.getColumn(1).getString()},
                                {"token", token},
                                {"session", session}});
}

void PrepareLogIn(Store& store, Json& arguments) {
    auto account = store.Ask("SELECT inDate, password FROM accounts WHERE loginId = ?",
                             Digest(arguments.value("id", "")));
    if (!account.executeStep()) Refuse("401", "nobody has that id", unknownId);
    if (!IsPassword(arguments.value("password", ""), account.getColumn(1).getString()))
        Refuse("401", "wrong password", "BadUnauthorizedException");
    arguments["account"] = account.getColumn(0).getString();
}

BackendAnswer LogIn(const Context& context) {
    const std::string account = context.Text("account");
    if (!context.store.Ask("SELECT 1 FROM accounts WHERE inDate = ?", account).executeStep())
        Refuse("401", "the account is gone", "BadUnauthorizedException");
    return OpenSession(context, account);
}

void PrepareTokenLogIn(Store&, Json& arguments) {
    const std::string key = arguments.value("newKey", "");
    if (key.empty()) return;
    arguments["newKey"] = Digest(key);
    arguments["newPassword"] = PasswordHash(key);
}

BackendAnswer LogInWithToken(const Context& context) {
    const std::string token = context.Text("token");
    auto account = context.store.Ask("SELECT inDate FROM accounts WHERE token = ?", Digest(token));
    if (token.empty() || !account.executeStep()) Refuse("401", "no token", "BadUnauthorizedException");
    const std::string inDate = account.getColumn(0).getString();
    if (const std::string password = context.Text("newPassword"); !password.empty())
        context.store.Do("UPDATE accounts SET loginId = ?, password = ? WHERE inDate = ? AND kind = 'custom'",
                         context.Text("newKey"), password, inDate);
    return OpenSession(context, inDate);
}

std::string KindName(const Context& context) {
    return context.arguments.value("kind", 0) == 3 ? "apple" : "google";
}

// Tokens change with every sign-in; the identity that they speak for does not. Its id is kept as a digest.
Identity AskedIdentity(const Context& context) {
    const Identity identity = IdentityOf(context.Text("token"));
    if (identity.id.empty()) Refuse("401", "no identity", "BadUnauthorizedException");
    return {Digest(identity.id), identity.email};
}

std::string AccountOf(const Context& context) {
    auto account = context.store.Ask("SELECT inDate FROM accounts WHERE kind = ? AND federation = ?",
                                     KindName(context), AskedIdentity(context).id);
    return account.executeStep() ? account.getColumn(0).getString() : "";
}

BackendAnswer LogInFederated(const Context& context) {
    std::string inDate = AccountOf(context);
    if (inDate.empty()) {
        inDate = CreateAccount(context, KindName(context).c_str());
        context.store.Do("UPDATE accounts SET federation = ? WHERE inDate = ?", AskedIdentity(context).id,
                         inDate);
    }
    return OpenSession(context, inDate);
}

BackendAnswer ChangeToFederated(const Context& context) {
    auto account = context.store.Ask("SELECT kind FROM accounts WHERE inDate = ?", context.account);
    if (!account.executeStep())
        Refuse("400", "no custom account is signed in", "UndefinedParameterException");
    if (account.getColumn(0).getString() != "custom")
        Refuse("400", "changed before", "BadParameterException");
    if (!AccountOf(context).empty())
        Refuse("409", "the identity has another account", "DuplicatedParameterException");
    context.store.Do("UPDATE accounts SET kind = ?, federation = ? WHERE inDate = ?", KindName(context),
                     AskedIdentity(context).id, context.account);
    return BackendAnswer::Done();
}

BackendAnswer FindFederated(const Context& context) {
    return AccountOf(context).empty() ? BackendAnswer::Nothing() : BackendAnswer::Done();
}

BackendAnswer UpdateFederationEmail(const Context& context) {
    context.store.Do("UPDATE accounts SET email = ? WHERE inDate = ?", AskedIdentity(context).email,
                     context.account);
    return BackendAnswer::Done();
}

BackendAnswer AccountInfo(const Context& context) {
    auto account = context.store.Ask(
        "SELECT gamerId, country, nickname, inDate, email, kind, federation FROM accounts WHERE inDate = ?",
        context.account);
    account.executeStep();
    static constexpr const char* names[] = {"gamerId",     "countryCode",          "nickname",
                                            "inDate",      "emailForFindPassword", "subscriptionType",
                                            "federationId"};
    Json row;
    for (int i = 0; i < 7; ++i)
        row[names[i]] = account.getColumn(i).isNull() ? Json() : Json(account.getColumn(i).getString());
    return BackendAnswer::Done({{"row", std::move(row)}});
}

BackendAnswer MyCountry(const Context& context) {
    auto account = context.store.Ask("SELECT country FROM accounts WHERE inDate = ?", context.account);
    if (!account.executeStep() || account.getColumn(0).isNull()) Refuse("404", "no country is known");
    return BackendAnswer::Done({{"country", account.getColumn(0).getString()}});
}

BackendAnswer SetCountry(const Context& context) {
    context.store.Do("UPDATE accounts SET country = ? WHERE inDate = ?", context.Text("country"),
                     context.account);
    return BackendAnswer::Done();
}

BackendAnswer SetLanguage(const Context& context) {
    context.store.Do("UPDATE accounts SET language = ? WHERE inDate = ?", context.Text("language"),
                     context.account);
    return BackendAnswer::Done();
}

// Blanks, and characters that only shape their neighbours.
bool IsInvisible(char32_t c) {
    static constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0x20, 0x20},     {0xA0, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},    {0x61C, 0x61C},
        {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F},  {0x2000, 0x200F},
        {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000},  {0x3164, 0x3164},
        {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xE0000, 0xE0FFF}};
    return std::ranges::any_of(ranges,
                               [c](const auto& range) { return c >= range.first && c <= range.second; });
}

// What tells names apart. A blank does not: there are many kinds of it, and some look alike.
std::u32string Seen(const std::string& name) {
    std::u32string seen = CodePoints(name);
    std::erase_if(seen, IsInvisible);
    return seen;
}

BackendAnswer SetNickname(const Context& context) {
    const std::string name = context.Text("nickname");
    if (!IsGoodName(name)) Refuse("400", "not a nickname", "BadParameterException");
    if (IsTaken(context.store.Ask("SELECT nickname FROM accounts WHERE nickname NOT NULL AND inDate <> ?",
                                  context.account),
                name))
        Refuse("409", "the nickname is taken", "DuplicatedParameterException");
    context.store.Do("UPDATE accounts SET nickname = ? WHERE inDate = ?", name, context.account);
    return BackendAnswer::Done();
}

BackendAnswer LogOut(const Context& context) {
    context.store.Do("UPDATE accounts SET token = NULL, session = NULL WHERE inDate = ?", context.account);
    return BackendAnswer::Done();
}

BackendAnswer Withdraw(const Context& context) {
    LeaveGuilds(context.store, context.account);
    DeleteChatLines(context.store, context.account);
    LeaveAllChats(context.store, context.account);
    context.store.Do("DELETE FROM rows WHERE owner = ?", context.account);
    context.store.Do("DELETE FROM randomValues WHERE owner = ?", context.account);
    for (const char* owned : {"scores", "posts", "gifts", "blocks"})
        context.store.Do(("DELETE FROM " + std::string(owned) + " WHERE account = ?").c_str(),
                         context.account);
    context.store.Do("DELETE FROM accounts WHERE inDate = ?", context.account);
    return BackendAnswer::Done();
}

BackendAnswer SetPushToken(const Context& context) {
    context.store.Do("UPDATE accounts SET pushToken = ? WHERE inDate = ?", context.Text("token"),
                     context.account);
    return BackendAnswer::Done();
}

BackendAnswer Status(const Context&) {
    return BackendAnswer::Done({{"serverStatus", 0}});
}

BackendAnswer Version(const Context&) {
    return BackendAnswer::Done({{"version", application.Version()}, {"type", 0}});
}

BackendAnswer Notice(const Context& context) {
    return BackendAnswer::Done(context.server.Charts().Document("notice.json"));
}

BackendAnswer Time(const Context&) {
    return BackendAnswer::Done({{"utcTime", DateText(clock.UtcNow())}});
}

}  // namespace

bool IsGoodName(const std::string& name) {
    const std::u32string points = CodePoints(name), seen = Seen(name);
    const auto isRefused = [](char32_t c) {
        return c < 0x20 || (c >= 0x7F && c < 0xA0) || c == 0xFFFD || c == U'<' || c == U'>' || c == U'|';
    };
    if (Utf16Length(name) > 20 || std::ranges::any_of(points, isRefused)) return false;
    // Nobody may pass for the operator, however he spells it.
    return !seen.empty() && seen.find(U"운영자") == std::u32string::npos;
}

bool IsTaken(SQLite::Statement names, const std::string& name) {
    const std::u32string seen = Seen(name);
    while (names.executeStep())
        if (Seen(names.getColumn(0)) == seen) return true;
    return false;
}

void AddAccountOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    using enum LocalBackend::Access;
    table["SignUp"] = {SignUp, Writes, Always, PrepareSignUp};
    table["LogIn"] = {LogIn, Writes, Always, PrepareLogIn};
    table["LogInWithToken"] = {LogInWithToken, Writes, Always, PrepareTokenLogIn};
    table["LogInFederated"] = {LogInFederated, Writes, Always};
    table["ChangeToFederated"] = {ChangeToFederated, Writes, Own};
    table["FindFederated"] = {FindFederated, Reads, Always};
    table["UpdateFederationEmail"] = {UpdateFederationEmail};
    table["AccountInfo"] = {AccountInfo, Reads};
    table["MyCountry"] = {MyCountry, Reads};
    table["SetCountry"] = {SetCountry};
    table["SetLanguage"] = {SetLanguage};
    table["SetNickname"] = {SetNickname};
    table["LogOut"] = {LogOut};
    table["Withdraw"] = {Withdraw};
    table["RegisterPushToken"] = {SetPushToken};
    table["DeletePushToken"] = {SetPushToken};
    table["ServerStatus"] = {Status, Reads, Always};
    table["LatestVersion"] = {Version, Reads, Always};
    table["TempNotice"] = {Notice, Reads};
    table["ServerTime"] = {Time, Reads, Always};
}

}  // namespace lamp
