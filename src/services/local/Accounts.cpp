#include <crypt.h>
#include <fmt/core.h>

#include <random>

#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/local/LocalBackend.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

std::string Secret() {
    std::random_device source;
    std::string secret;
    for (int i = 0; i < 4; ++i) secret += fmt::format("{:08x}", source());
    return secret;
}

// Salted and slow, so that the file gives no password away.
std::string Hashed(const std::string& password, const std::string& setting) {
    crypt_data data{};
    const char* made = crypt_r(password.c_str(), setting.c_str(), &data);
    return made && made[0] != '*' ? made : "";
}

std::string NewHash(const std::string& password) {
    char setting[CRYPT_GENSALT_OUTPUT_SIZE];
    return crypt_gensalt_rn("$y$", 0, nullptr, 0, setting, sizeof setting) ? Hashed(password, setting) : "";
}

std::string CreateAccount(const Context& context, const char* kind) {
    const std::string inDate = context.store.NextId("accounts");
    context.store.Do("INSERT INTO accounts (inDate, gamerId, kind) VALUES (?, ?, ?)", inDate,
                     Secret().substr(0, 16), kind);
    return inDate;
}

BackendAnswer SignUp(const Context& context) {
    const std::string id = context.Text("id"), password = context.Text("password");
    if (id.empty() || password.empty())
        Refuse("400", "an account needs an id and a password", "BadParameterException");
    if (context.store.Ask("SELECT 1 FROM accounts WHERE loginId = ?", id).executeStep())
        Refuse("409", "the id is taken", "DuplicatedParameterException");
    const std::string hash = NewHash(password);
    if (hash.empty()) Refuse("400", "the password cannot be kept");
    const std::string inDate = CreateAccount(context, "custom");
    context.store.Do("UPDATE accounts SET loginId = ?, password = ? WHERE inDate = ?", id, hash, inDate);
    return BackendAnswer::Done();
}

BackendAnswer OpenSession(const Context& context, const std::string& inDate) {
    auto account =
        context.store.Ask("SELECT gamerId, nickname, isBlocked FROM accounts WHERE inDate = ?", inDate);
    account.executeStep();
    if (account.getColumn(2).getInt()) Refuse("403", "the account is blocked", "ForbiddenError");
    const int most = context.server.Facts().mostPlayers;
    if (most > 0) {
        auto players = context.store.Ask(
            "SELECT count(*) FROM accounts WHERE session IS NOT NULL AND inDate <> ?", inDate);
        if (players.executeStep() && players.getColumn(0).getInt() >= most)
            Refuse("403", "too many players", "ForbiddenException");
    }
    const std::string token = Secret(), session = Secret();
    context.store.Do("UPDATE accounts SET token = ?, session = ?, lastLogin = ? WHERE inDate = ?", token,
                     session, DateText(clock.UtcNow()), inDate);
    context.server.SetSession(session);
    return BackendAnswer::Done({{"inDate", inDate},
                                {"gamerId", account.getColumn(0).getString()},
                                {"nickname", account.getColumn(1).getString()},
                                {"token", token}});
}

BackendAnswer LogIn(const Context& context) {
    auto account =
        context.store.Ask("SELECT inDate, password FROM accounts WHERE loginId = ?", context.Text("id"));
    if (!account.executeStep()) Refuse("401", "wrong id or password", "BadUnauthorizedException");
    const std::string kept = account.getColumn(1).getString();
    if (kept.empty() || Hashed(context.Text("password"), kept) != kept)
        Refuse("401", "wrong id or password", "BadUnauthorizedException");
    return OpenSession(context, account.getColumn(0).getString());
}

BackendAnswer LogInWithToken(const Context& context) {
    const std::string token = context.Text("token");
    auto account = context.store.Ask("SELECT inDate FROM accounts WHERE token = ?", token);
    if (token.empty() || !account.executeStep()) Refuse("401", "no token", "BadUnauthorizedException");
    return OpenSession(context, account.getColumn(0).getString());
}

std::string KindName(const Context& context) {
    return context.arguments.value("kind", 0) == 3 ? "apple" : "google";
}
std::string Identity(const Context& context) {
    return KindName(context) + ":" + context.Text("token");
}

std::string AccountOf(const Context& context) {
    auto account = context.store.Ask("SELECT inDate FROM accounts WHERE federation = ?", Identity(context));
    return account.executeStep() ? account.getColumn(0).getString() : "";
}

BackendAnswer LogInFederated(const Context& context) {
    if (context.Text("token").empty()) Refuse("401", "no identity", "BadUnauthorizedException");
    std::string inDate = AccountOf(context);
    if (inDate.empty()) {
        inDate = CreateAccount(context, KindName(context).c_str());
        context.store.Do("UPDATE accounts SET federation = ? WHERE inDate = ?", Identity(context), inDate);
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
                     Identity(context), context.account);
    return BackendAnswer::Done();
}

BackendAnswer FindFederated(const Context& context) {
    return AccountOf(context).empty() ? BackendAnswer::Nothing() : BackendAnswer::Done();
}

BackendAnswer UpdateFederationEmail(const Context& context) {
    context.store.Do("UPDATE accounts SET email = ? WHERE inDate = ?", context.Text("token"),
                     context.account);
    return BackendAnswer::Done();
}

BackendAnswer AccountInfo(const Context& context) {
    auto account = context.store.Ask(
        "SELECT gamerId, country, nickname, inDate, email, kind, federation FROM accounts WHERE inDate = ?",
        context.account);
    if (!account.executeStep()) Refuse("401", "the account is gone");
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

bool IsGoodNickname(const std::string& name) {
    if (Trimmed(name).empty() || Utf16Length(name) > 20) return false;
    for (char32_t c : CodePoints(name))
        if (c < 0x20 || c == 0x7F || c == 0xFFFD ||
            std::u32string_view(U"<>|").find(c) != std::u32string_view::npos)
            return false;
    return true;
}

BackendAnswer SetNickname(const Context& context) {
    const std::string name = context.Text("nickname");
    if (!IsGoodNickname(name)) Refuse("400", "not a nickname", "BadParameterException");
    if (context.store.Ask("SELECT 1 FROM accounts WHERE nickname = ? AND inDate <> ?", name, context.account)
            .executeStep())
        Refuse("409", "the nickname is taken", "DuplicatedParameterException");
    context.store.Do("UPDATE accounts SET nickname = ? WHERE inDate = ?", name, context.account);
    return BackendAnswer::Done();
}

BackendAnswer LogOut(const Context& context) {
    context.store.Do("UPDATE accounts SET token = NULL, session = NULL WHERE inDate = ?", context.account);
    return BackendAnswer::Done();
}

BackendAnswer Withdraw(const Context& context) {
    context.store.Do("DELETE FROM rows WHERE owner = ?", context.account);
    context.store.Do("DELETE FROM scores WHERE account = ?", context.account);
    context.store.Do("DELETE FROM accounts WHERE inDate = ?", context.account);
    return BackendAnswer::Done();
}

BackendAnswer SetPushToken(const Context& context) {
    context.store.Do("UPDATE accounts SET pushToken = ? WHERE inDate = ?", context.Text("token"),
                     context.account);
    return BackendAnswer::Done();
}

BackendAnswer Status(const Context& context) {
    return BackendAnswer::Done({{"serverStatus", context.server.Facts().status}});
}

BackendAnswer Version(const Context& context) {
    const ServerFacts& facts = context.server.Facts();
    return BackendAnswer::Done({{"version", facts.version.empty() ? application.Version() : facts.version},
                                {"type", facts.updateKind}});
}

BackendAnswer Time(const Context&) {
    return BackendAnswer::Done({{"utcTime", DateText(clock.UtcNow())}});
}

}  // namespace

void AddAccountOperations(OperationTable& table) {
    table["SignUp"] = {SignUp, true};
    table["LogIn"] = {LogIn, true};
    table["LogInWithToken"] = {LogInWithToken, true};
    table["LogInFederated"] = {LogInFederated, true};
    table["ChangeToFederated"] = {ChangeToFederated, true};
    table["FindFederated"] = {FindFederated, true};
    table["UpdateFederationEmail"] = {UpdateFederationEmail};
    table["AccountInfo"] = {AccountInfo};
    table["MyCountry"] = {MyCountry};
    table["SetCountry"] = {SetCountry};
    table["SetNickname"] = {SetNickname};
    table["LogOut"] = {LogOut};
    table["Withdraw"] = {Withdraw};
    table["RegisterPushToken"] = {SetPushToken};
    table["DeletePushToken"] = {SetPushToken};
    table["ServerStatus"] = {Status, true};
    table["LatestVersion"] = {Version, true};
    table["ServerTime"] = {Time, true};
}

}  // namespace lamp
