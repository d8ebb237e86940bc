/*
 * Lets the sample players hold prepared talks in the chat rooms, as though they had gone on all
 * the time. When a talk begins, which one it is and who takes part are worked out from its number
 * with seeded generators; all that is stored about progress is one mark for each room, the time of
 * the last line dealt with. TalkUntilNow asks DueLines what has fallen due since that mark, finds
 * talk and cast again for each line and hands the text to Say. A change to a seed or to the order
 * of random calls therefore alters talks already under way.
 */
#include <algorithm>
#include <map>
#include <random>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "services/Cells.h"
#include "services/Chat.h"
#include "services/Operations.h"
#include "services/local/Boards.h"
#include "services/local/ChartShelf.h"
#include "services/local/ChatRooms.h"
#include "services/local/SampleWorld.h"

namespace lamp {

namespace {

constexpr double beginnerDays = 3;
constexpr int64_t mostCaughtUp = 7200;  // seconds; by then the room has forgotten what was before
constexpr int longestTalk = 5;          // lines

bool IsOfGuild(const std::string& room) {
    return room.starts_with(guildChat + std::string("/"));
}

struct Speaker {
    std::string account, nickname;
    Json profile;

    bool IsWithin(double days) const {
        // An account's id is the date of its creation and must be readable, as the result of
        // ParseDate is used without a check.
        return clock.UtcNow().SecondsSince(*ParseDate(account)) < days * 86400;
    }
    std::string Place() const { return profile.value("Place", ""); }  // none: at the end of the road
    std::string Worn(int slot) const { return ToText(profile.value("View_" + ToText(slot), 0)); }
    std::string Title() const {
        // Counts upwards until a grade is missing: CharGrade_1 to CharGrade_3 give "3-0".
        int grade = 0;
        while (profile.contains("CharGrade_" + ToText(grade + 1))) ++grade;
        return grade > 0 ? ToText(grade) + "-0" : "";
    }
    std::string Rank(Store& store) const {
        const bool isNewcomer = IsWithin(newcomerDays);
        const std::string boards = BoardsOf(profile.value("Server", 0), isNewcomer);
        // Newcomers are sought on the newcomers' board and everybody else on the one for combat
        // power, the same split by newcomerDays that SamplePlay.cpp uses when it enters them. No
        // rank becomes an empty field.
        const int rank = RankOf(store, BoardId((isNewcomer ? "Newbie_" : "CP_") + boards), account);
        return rank > 0 ? ToText(rank) : "";
    }
};

std::vector<Speaker> PeopleIn(Store& store, const std::string& room) {
    // A room that is not listed, such as a guild's, is looked up as server -1, so that only the
    // query's other conditions can match. The fixed order by owner matters too: CastOf picks
    // people by their position.
    static const std::map<std::string, int> servers{{"server-kr/server-1", 1},
                                                    {"server-kr2/server-1", 2},
                                                    {"server-jp/server-1", 3},
                                                    {"server-tw/server-1", 4},
                                                    {"server_global/server-1", 5}};
    // It looks at everybody's rows, also at damaged ones.
    auto found = store.Ask(
        "SELECT owner, nickname, columns FROM rows JOIN accounts ON accounts.inDate = owner "
        "WHERE tableName = 'UserProfileData' AND kind = 'sample' AND (?1 = 'server-dev/server-1' "
        "OR iif(json_valid(columns), json_extract(columns, '$.Server'), 0) = ?2 "
        "OR owner IN (SELECT account FROM guildMembers WHERE 'guild/' || guild = ?1)) ORDER BY owner",
        room, servers.contains(room) ? servers.at(room) : -1);
    std::vector<Speaker> people;
    while (found.executeStep())
        people.push_back(
            {found.getColumn(0), found.getColumn(1), Json::parse(found.getColumn(2).getString())});
    return people;
}

// Talks follow one another from the moment when the room's people came together. When a line of theirs is due
// depends on nothing else, so that nobody has to wait in the room for it.
struct Due {
    int64_t talk, time;
    int line;
};

std::vector<Due> DueLines(Store& store, const std::string& room) {
    const bool isOfGuild = IsOfGuild(room);
    auto oldest = store.Ask("SELECT coalesce(min(inDate), '') FROM accounts WHERE kind = 'sample'");
    oldest.executeStep();
    // A guild's room has the founding date in its name; the other rooms start with the oldest
    // sample account. Without a readable date there is no timetable.
    const auto together = ParseDate(isOfGuild ? room.substr(room.find('/') + 1) : oldest.getColumn(0));
    if (!together) return {};
    const int64_t between = isOfGuild ? 900 : 240, start = together->UnixSeconds();
    const int64_t now = clock.UtcNow().UnixSeconds();
    // The latest of three times: the room's mark, two hours ago, and the start. After a long
    // absence a guild's room thus catches up on about 8 talks, others on about 30.
    const int64_t heard = std::max({store.DoneUntil("talk " + room), now - mostCaughtUp, start});
    std::vector<Due> due;
    // Starts with the talk in whose span the last heard moment lies: 1000 seconds after the start,
    // at 240 apart, that is talk 4. Nothing earlier can be open, as a talk's fifth line comes at
    // most 99 + 4 * 25 = 199 seconds after its span begins. For the same reason the lines come out
    // in order of time.
    for (int64_t talk = (heard - start) / between; start + talk * between <= now; ++talk) {
        std::mt19937 chance(static_cast<uint32_t>(talk));
        int64_t time = start + talk * between + chance() % 100;
        // The generator is advanced for each line, due or not, so the times are the same whenever
        // the room is visited. Five lines are planned for every talk; TalkUntilNow drops those
        // that a shorter one does not have.
        for (int line = 0; line < longestTalk; ++line, time += 8 + chance() % 18)
            if (time > heard && time <= now) due.push_back({talk, time, line});
    }
    return due;
}

// Lines that belong together, of one or several people.
using Talk = std::vector<Json>;

std::vector<Talk> Talks(const Json& lines) {
    std::vector<Talk> talks;
    for (const Json& line : lines) {
        // Only neighbouring rows are joined, so the lines of one talk have to stand together in
        // the chart.
        if (talks.empty() || talks.back().back()["Talk"] != line["Talk"]) talks.emplace_back();
        talks.back().push_back(line);
    }
    return talks;
}

// Each time that all have been held, they come in another order.
const Talk& TalkNumber(int64_t number, const std::vector<Talk>& talks) {
    const auto count = static_cast<int64_t>(talks.size());
    std::vector<const Talk*> order;
    for (const Talk& talk : talks) order.push_back(&talk);
    // The seed is the number of the round. With 40 talks, numbers 80 to 119 all shuffle with seed
    // 2 and so go through one order, each talk once. The list must not be empty, which
    // TalkUntilNow checks before.
    std::ranges::shuffle(order, std::mt19937(static_cast<uint32_t>(number / count)));
    return *order[number % count];
}

// Who says what: "new" is somebody in his first days. Nobody, where one of them is missing.
using Cast = std::map<std::string, const Speaker*>;

bool TellsWhereHeIs(const Talk& talk, const std::string& who) {
    return std::ranges::any_of(talk, [&](const Json& line) {
        // Only the English text is searched, so a {0} in another language has to be in that one
        // too.
        return line.value("Who", "") == who && line.value("Eng", "").find("{0}") != std::string::npos;
    });
}

Cast CastOf(const Talk& talk, int64_t number, const std::vector<Speaker>& people) {
    std::mt19937 chance(static_cast<uint32_t>(number));
    Cast cast;
    for (const Json& line : talk) {
        const std::string who = line.value("Who", "");
        if (cast.contains(who)) continue;
        const bool isOfRoad = TellsWhereHeIs(talk, who);
        std::vector<const Speaker*> free;
        // "new" takes only beginners and every other role only those who are none. Nobody plays
        // two roles, and whoever has no place to name gets no role that names one.
        for (const Speaker& speaker : people)
            if (speaker.IsWithin(beginnerDays) == (who == "new") && !(isOfRoad && speaker.Place().empty()) &&
                std::ranges::none_of(cast, [&](const auto& part) { return part.second == &speaker; }))
                free.push_back(&speaker);
        if (free.empty()) return {};
        // The same number and the same people give the same cast, so a talk whose lines fall due
        // in different visits keeps its speakers as long as the people stay the same.
        cast[who] = free[chance() % free.size()];
    }
    return cast;
}

// In a line, {0} is how far its speaker is, and {1} who has spoken before him. What he has typed lies between
// the other fields that the game writes.
void SayLine(Store& store, const std::string& room, const Talk& talk, const Cast& cast, const Due& due) {
    const Json& line = talk[due.line];
    const auto speakerOf = [&](const Json& each) { return cast.at(each.value("Who", "")); };
    const Speaker& speaker = *speakerOf(line);
    const std::string place = speaker.Place(),
                      before = due.line > 0 ? speakerOf(talk[due.line - 1])->nickname : "",
                      guild = IsOfGuild(room) ? "" : speaker.profile.value("GuildName", "");
    // The fields have no names and are known by their place, so empty ones are written too:
    // account, rank, title, guild, three worn items, what is said, 0, the time, and 1 for a
    // newcomer or 0.
    std::string fields = speaker.account;
    for (const std::string& field :
         {speaker.Rank(store), speaker.Title(), guild, speaker.Worn(1), speaker.Worn(2), speaker.Worn(3)})
        fields += "||" + field;
    const std::string rest = "||0||" + ToText(due.time) + (speaker.IsWithin(newcomerDays) ? "||1" : "||0");
    Json texts;
    for (const auto& [column, language] : {std::pair{"Kr", "ko"}, {"Eng", "en"}, {"JP", "ja"}, {"CN", "zh"}})
        if (const std::string said = line.value(column, ""); !said.empty())
            texts[language] = fields + "||" + Format(said, place, before) + rest;
    Say(store, room, speaker.account, DateTime::FromUnixSeconds(due.time), WriteJson(texts), true);
}

}  // namespace

void TalkUntilNow(Store& store, const ChartShelf& charts, const std::string& room) {
    const std::vector<Due> lines = DueLines(store, room);
    if (lines.empty()) return;
    const std::vector<Speaker> people = PeopleIn(store, room);
    const std::vector<Talk> talks = Talks(charts.Table(IsOfGuild(room) ? "guild-chat.csv" : "chat.csv"));
    for (const Due& due : lines) {
        if (people.empty() || talks.empty()) break;
        const Talk& talk = TalkNumber(due.talk, talks);
        const Cast cast = CastOf(talk, due.talk, people);
        if (!cast.empty() && due.line < static_cast<int>(talk.size())) SayLine(store, room, talk, cast, due);
    }
    // Set even if nobody could speak, so that the same lines are not tried again. The last entry
    // is also the latest.
    store.SetDoneUntil("talk " + room, lines.back().time);
}

void LetPeopleTalk(Store& store, const ChartShelf& charts, const std::string& listener) {
    for (const std::string& room : RoomsOf(store, listener)) {
        // This first look spares rooms with nothing due a write lock. TalkUntilNow asks again
        // inside the transaction, because another connection may have filled the room in the
        // meantime. Each room is committed by itself, so an exception undoes only the one in hand.
        if (DueLines(store, room).empty()) continue;
        SQLite::Transaction transaction(store.Database(), SQLite::TransactionBehavior::IMMEDIATE);
        TalkUntilNow(store, charts, room);
        transaction.commit();
    }
}

}  // namespace lamp
