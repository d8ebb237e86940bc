/*
 * Closes the ranking periods of one and seven days by posting rewards according to place. DoUntil
 * runs the work only when the period's start is not yet marked as done, and commits posts,
 * deletions and mark together, so a failure halfway leaves nobody paid twice. Boards of guilds pay
 * the guilds' members, the others pay the ranked players and then drop their scores.
 */
#include <optional>
#include <set>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "services/Csv.h"
#include "services/local/Boards.h"
#include "services/local/ChartShelf.h"
#include "services/local/Mailbox.h"

namespace lamp {

namespace {

int Whole(const Json& row, const char* column) {
    return ToInt(NumberIn(row, column));
}

// What the boards pay, as the game's design has it.
class Rewards {
 public:
    // Each chart with this prefix replaces the rows of the one before, so the last counts. Without
    // one the rows stay empty and nobody is paid.
    explicit Rewards(ChartShelf& charts)
        : texts(charts.Document("mail.json").value("leaderboards", Json::object())) {
        for (const ChartShelf::Entry& chart : charts.Charts())
            if (chart.name.starts_with("RankingRewardChart")) rows = ReadCsv(chart.file);
    }

    void Pay(Store& store, const Leaderboard& board, int place, const std::string& account) const {
        const Json* tier = TierOf(board, place);
        // A place beyond the last tier, or a kind of board without texts, gets no post at all.
        if (!tier || !texts.contains(board.kind)) return;
        // The two lists are paired by position, and what has no partner is dropped: ids "3,4,5"
        // with counts "10,20" give two items.
        const std::vector<std::string> ids = Split(tier->value("Reward_Ids", ""), ","),
                                       counts = Split(tier->value("Reward_Values", ""), ",");
        Json items = Json::array();
        for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i)
            items.push_back(
                {{"item", {{"chartFileName", "GoodsChart"}, {"Data_Id", ParseNumber(ids[i]).value_or(0)}}},
                 {"itemCount", ParseNumber(counts[i]).value_or(0)}});
        PutPost(store, account, PostKind::Rank,
                {{"title", Filled(board, "title", place)},
                 {"content", Filled(board, "content", place)},
                 {"rankType", board.title},
                 {"items", std::move(items)}});
    }

 private:
    // A tier is known by its last place.
    const Json* TierOf(const Leaderboard& board, int place) const {
        // Of the tiers that reach this place, the one with the smallest Rank wins, whatever the
        // order of rows. With tiers 1, 3 and 10, place 2 falls into 3, and place 11 into none.
        const Json* nearest = nullptr;
        for (const Json& row : rows)
            if (Whole(row, "Rank_Type") == board.rewards && Whole(row, "Rank_Sub") == board.band &&
                place <= Whole(row, "Rank") && (!nearest || Whole(row, "Rank") < Whole(*nearest, "Rank")))
                nearest = &row;
        return nearest;
    }

    // Pay has checked that the kind has texts; at() would throw otherwise. Each entry is a format
    // string that receives the place.
    Json Filled(const Leaderboard& board, const char* text, int place) const {
        Json filled = texts.at(board.kind).value(text, Json::object());
        for (auto& line : filled) line = Format(line.get<std::string>(), place);
        return filled;
    }

    Json rows = Json::array(), texts;
};

// Nobody reads what the sample players would get; they enter the new period with what they had.
void Settle(Store& store, const Leaderboard& board, const Rewards& rewards) {
    auto ranked = store.Ask(
        "SELECT account, kind = 'sample' FROM scores CROSS JOIN accounts ON accounts.inDate = account "
        "WHERE board = ? ORDER BY behind, reached",
        board.Id());
    std::vector<std::string> players;
    for (int place = 1; ranked.executeStep(); ++place) {
        // A sample player is skipped but keeps his place: if he leads, the best real player is
        // paid for place 2.
        if (ranked.getColumn(1).getInt()) continue;
        players.push_back(ranked.getColumn(0));
        rewards.Pay(store, board, place, players.back());
    }
    // Deleted only after the ranking has been read to its end, since changing the table during the
    // query could disturb the places still to come.
    for (const std::string& player : players)
        store.Do("DELETE FROM scores WHERE board = ? AND account = ?", board.Id(), player);
}

// Every member is paid for his guild's place, once.
void SettleGuilds(Store& store, const Leaderboard& board, const Rewards& rewards,
                  std::set<std::string>& paid) {
    auto ranked =
        store.Ask("SELECT account FROM scores WHERE board = ? ORDER BY behind, reached", board.Id());
    for (int place = 1; ranked.executeStep(); ++place) {
        // Sample members are left out here, yet a guild made up of them still takes up its place.
        auto members = store.Ask(
            "SELECT account FROM guildMembers JOIN accounts ON accounts.inDate = account "
            "WHERE guild = ? AND kind <> 'sample'",
            ranked.getColumn(0).getString());
        // The set is shared by the guild boards of one period, so whoever was paid for an earlier
        // board gets nothing from a later one.
        while (members.executeStep())
            if (const std::string member = members.getColumn(0); paid.insert(member).second)
                rewards.Pay(store, board, place, member);
    }
}

}  // namespace

void SettleBoards(Store& store, ChartShelf& charts) {
    // Each length has its own mark, settled1 or settled7, and its own transaction: if the second
    // fails, the first stays settled. DoUntil begins a transaction itself, so the caller must not
    // have one open.
    for (const int days : {1, 7})
        store.DoUntil("settled" + ToText(days), PeriodStart(days).UnixSeconds(), [&] {
            const Rewards rewards(charts);
            std::set<std::string> members;
            for (const Leaderboard& board : Leaderboards()) {
                if (board.days != days) continue;
                if (board.IsOfGuilds())
                    SettleGuilds(store, board, rewards, members);
                else
                    Settle(store, board, rewards);
            }
            // Comes after the payments but within their transaction, so it is taken back with them
            // if something fails.
            if (days == 7) EmptyRaid(store);
        });
}

}  // namespace lamp
