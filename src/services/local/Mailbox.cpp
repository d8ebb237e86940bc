/*
 * Keeps the posts, gifts and coupons of each account in the local store and answers the game's
 * requests about them. PutPost stores a post in all its languages together with an expiry date;
 * PostList shows it in the reader's own language, Receive confirms that it is still there and
 * Close deletes it. Receive and Redeem are registered as reads and change nothing, so what makes a
 * post or coupon spent is the closing call that follows. The gifts table holds what an account has
 * had, for coupons and the welcome post alike.
 */
#include "services/local/Mailbox.h"

#include "engine/base/Clock.h"
#include "services/local/ChartShelf.h"

namespace lamp {

namespace {

using Context = LocalBackend::Context;

constexpr double daysKept = 30;
constexpr const char *designFile = "mail.json", *welcomeGift = "welcome";

int Kind(const Context& context) {
    return context.arguments.value("kind", 0);
}

BackendAnswer PostList(const Context& context) {
    // Dates are compared and sorted as the text that DateText writes. Without a "limit" argument
    // the limit is 0 and the list comes back empty.
    auto found = context.store.Ask(
        "SELECT contents, inDate, expires FROM posts WHERE account = ? AND kind = ? AND expires > ? "
        "ORDER BY inDate DESC LIMIT ?",
        context.account, Kind(context), DateText(clock.UtcNow()), context.arguments.value("limit", 0));
    Json posts = Json::array();
    while (found.executeStep()) {
        Json post = Json::parse(found.getColumn(0).getString());
        // A post that lacks one of these gets an empty text: operator[] adds a null, in which no
        // language is found.
        for (const char* text : {"title", "content"})
            post[text] = InLanguageOf(context.store, context.account, post[text]);
        // One stored date serves for all three. It is also the key that Receive and Close ask for.
        post["inDate"] = post["sentDate"] = post["reservationDate"] = found.getColumn(1).getString();
        post["expirationDate"] = found.getColumn(2).getString();
        post["nickname"] = nullptr;
        posts.push_back(std::move(post));
    }
    return BackendAnswer::Done({{"postList", std::move(posts)}});
}

BackendAnswer Receive(const Context& context) {
    if (!context.store
             .Ask("SELECT 1 FROM posts WHERE account = ? AND kind = ? AND inDate = ? AND expires > ?",
                  context.account, Kind(context), context.Text("inDate"), DateText(clock.UtcNow()))
             .executeStep())
        Refuse("404", "no such post");
    return BackendAnswer::Done();
}

BackendAnswer Close(const Context& context) {
    context.store.Do("DELETE FROM posts WHERE account = ? AND kind = ? AND inDate = ?", context.account,
                     Kind(context), context.Text("inDate"));
    return BackendAnswer::Done();
}

bool GiveOnce(Store& store, const std::string& account, const std::string& gift) {
    // An ignored insert changes no row, so this is true just the first time, provided that account
    // and gift are unique together in the table.
    return store.Do("INSERT OR IGNORE INTO gifts VALUES (?, ?)", account, gift) > 0;
}

BackendAnswer Redeem(const Context& context) {
    const std::string code = context.Text("code");
    const Json design = context.server.Charts().Document(designFile);
    for (const Json& coupon : design.value("coupons", Json::array())) {
        if (coupon.at("code") != code) continue;
        // The prefix keeps codes apart from other gifts: the code "welcome" is stored as "coupon
        // welcome" and does not use up the welcome post. CloseCoupon has to build the same text.
        if (context.store
                .Ask("SELECT 1 FROM gifts WHERE account = ? AND gift = ?", context.account, "coupon " + code)
                .executeStep())
            Refuse("409", "the coupon has been used");
        return BackendAnswer::Done({{"uuid", code}, {"itemObject", coupon.at("items")}});
    }
    Refuse("404", "no such coupon");
}

BackendAnswer CloseCoupon(const Context& context) {
    GiveOnce(context.store, context.account, "coupon " + context.Text("code"));
    return BackendAnswer::Done();
}

}  // namespace

void PutPost(Store& store, const std::string& account, PostKind kind, const Json& post) {
    constexpr double year = 365 * 86400.0;  // for so long it stays: the clock may be ahead
    const DateTime now = clock.UtcNow();
    store.Do("DELETE FROM posts WHERE expires <= ?", DateText(now.Plus(-year)));
    // The number from NextId becomes the post's inDate, by which it is found later.
    store.Do("INSERT INTO posts VALUES (?, ?, ?, ?, ?)", account, static_cast<int>(kind),
             store.NextId("posts"), DateText(now.Plus(daysKept * 86400)), WriteJson(post));
    // The push carries texts already in one language, while the stored post keeps them all, so the
    // list follows a later change of language.
    store.Tell(account, {{"push", "NewPost"},
                         {"title", InLanguageOf(store, account, post.value("title", Json()))},
                         {"content", InLanguageOf(store, account, post.value("content", Json()))},
                         {"author", post.value("author", "")}});
}

void Welcome(const Context& context, const std::string& account) {
    const Json design = context.server.Charts().Document(designFile);
    // The design is looked at first. Were the gift noted without a post to give, the account could
    // not get one later.
    if (design.contains(welcomeGift) && GiveOnce(context.store, account, welcomeGift))
        PutPost(context.store, account, PostKind::Admin, design[welcomeGift]);
}

void AddMailOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["Posts"] = {PostList, Reads};
    table["ReceivePost"] = {Receive, Reads};
    table["ClosePost"] = {Close};
    table["UseCoupon"] = {Redeem, Reads};
    table["CloseCoupon"] = {CloseCoupon};
}

std::string InLanguageOf(Store& store, const std::string& account, const Json& texts) {
    auto found = store.Ask(
        "SELECT coalesce(language, CASE country WHEN 'KR' THEN 'ko' WHEN 'JP' THEN 'ja' WHEN 'TW' THEN 'zh' "
        "WHEN 'CN' THEN 'zh' ELSE 'en' END) FROM accounts WHERE inDate = ?",
        account);
    // The player's language comes first, then English: for a "ja" reader, {"ja": "", "en": "Hi"}
    // gives "Hi". An unknown account reads English.
    for (const std::string& language :
         {found.executeStep() ? found.getColumn(0).getString() : "en", std::string("en")})
        if (const auto text = texts.find(language); text != texts.end() && text->is_string() && *text != "")
            return *text;
    return "";
}

}  // namespace lamp
