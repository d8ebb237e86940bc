/*
 * Turns dates into counts of 100 ns ticks and back, reads them from text and writes them by
 * pattern. A date's ticks count the clock face in its own zone, so the calendar methods need no
 * zone; only ToUtc and ToLocal ask the system for its offset. ParseDate moves a Reader along the
 * text: ReadDate, ReadTime and ReadZone take their pieces from its front in that order, and
 * anything left over at the end makes the text no date.
 */
#include "engine/base/DateTime.h"

#include <date/date.h>
#include <fmt/core.h>

#include <algorithm>
#include <ctime>

#include "engine/base/Clock.h"
#include "engine/base/Strings.h"

namespace lamp {

namespace {

constexpr int64_t ticksPerMinute = 60 * DateTime::ticksPerSecond;
constexpr int64_t ticksPerDay = 24 * 60 * ticksPerMinute;

// Rounds down, where plain division rounds towards zero: the tick before 1970 is -1, which has to
// fall on day -1, 1969-12-31, and not on day 0. TicksOfDay relies on this to stay between 0 and
// ticksPerDay - 1.
int64_t DaysOf(const DateTime& date) {
    const int64_t days = date.ticks / ticksPerDay;
    return date.ticks % ticksPerDay < 0 ? days - 1 : days;
}

date::year_month_day Calendar(const DateTime& date) {
    return date::year_month_day(date::sys_days(date::days(DaysOf(date))));
}

int64_t TicksOfDay(const DateTime& date) {
    return date.ticks - DaysOf(date) * ticksPerDay;
}

// The local zone's distance from UTC at that moment, summer time included.
int64_t LocalOffsetTicks(const DateTime& date) {
    const std::time_t seconds = static_cast<std::time_t>(date.ticks / DateTime::ticksPerSecond);
    std::tm local{};
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * DateTime::ticksPerSecond;
}

// Reads from the front of a text; what does not fit leaves it as it was.
class Reader {
 public:
    explicit Reader(std::string_view text) : left(text) {}

    // None means too few digits, which is not the same as a value of 0; with least = 0 a missing
    // number reads as 0. Callers ask for four digits at most, so the int cannot overflow.
    std::optional<int> Digits(size_t least, size_t most) {
        size_t count = 0;
        int value = 0;
        while (count < most && count < left.size() && IsDigit(left[count]))
            value = value * 10 + (left[count++] - '0');
        if (count < least) return {};
        left.remove_prefix(count);
        return value;
    }
    bool Take(char c) {
        if (!left.starts_with(c)) return false;
        left.remove_prefix(1);
        return true;
    }
    bool TakeAnyOf(std::string_view choices, char& taken) {
        if (left.empty() || choices.find(left[0]) == std::string_view::npos) return false;
        taken = left[0];
        left.remove_prefix(1);
        return true;
    }
    // The word has to be given in capitals: clearing bit 0x20 turns a small letter of the text
    // into its capital, so "pm" fits "PM".
    bool TakeWord(std::string_view word) {
        if (left.size() < word.size()) return false;
        for (size_t i = 0; i < word.size(); ++i)
            if ((left[i] & ~0x20) != word[i]) return false;
        left.remove_prefix(word.size());
        return true;
    }
    void SkipBlanks() {
        while (Take(' ')) {
        }
    }
    // Up to seven digits, as ticks.
    int64_t Fraction() {
        // The first digit is worth 1,000,000 ticks, so ".25" gives 2,500,000. After the seventh
        // digit worth is 0, and further digits are taken without effect.
        int64_t ticks = 0, worth = DateTime::ticksPerSecond / 10;
        while (!left.empty() && IsDigit(left[0])) {
            ticks += (left[0] - '0') * worth;
            worth /= 10;
            left.remove_prefix(1);
        }
        return ticks;
    }
    bool IsDone() const { return left.empty(); }

 private:
    std::string_view left;
};

// 2026-03-05, 2026/3/5, 2026.03.05 or 3/5/2026
std::optional<date::year_month_day> ReadDate(Reader& reader) {
    const auto first = reader.Digits(1, 4);
    char separator = 0;
    if (!first || !reader.TakeAnyOf("-/.", separator)) return {};
    const auto second = reader.Digits(1, 2);
    // The second separator must equal the first, so "2026-03/05" is refused.
    if (!second || !reader.Take(separator)) return {};
    const auto third = reader.Digits(1, 4);
    if (!third) return {};
    // No day or month is above 31, so a larger first number can only be a year. Otherwise the
    // month comes first: 3/5/2026 is the 5th of March.
    const bool isYearFirst = *first > 31;
    const date::year_month_day read =
        isYearFirst ? date::year(*first) / *second / *third : date::year(*third) / *first / *second;
    // Refuses days the calendar lacks, such as February 30, and the year 0.
    if (!read.ok() || static_cast<int>(read.year()) < 1) return {};
    return read;
}

std::optional<int64_t> ReadTime(Reader& reader) {
    const auto hour = reader.Digits(1, 2);
    if (!hour || !reader.Take(':')) return {};
    const auto minute = reader.Digits(1, 2);
    if (!minute) return {};
    int second = 0;
    int64_t fraction = 0;
    if (reader.Take(':')) {
        const auto read = reader.Digits(1, 2);
        if (!read) return {};
        second = *read;
        if (reader.Take('.')) fraction = reader.Fraction();
    }
    int hours = *hour;
    reader.SkipBlanks();
    // A failed TakeWord takes nothing, so "AM" is still there to be tried after "PM".
    if (const bool isAfternoon = reader.TakeWord("PM"); isAfternoon || reader.TakeWord("AM")) {
        if (hours < 1 || hours > 12) return {};
        // 12 AM becomes 0 and 12 PM stays 12, while 3 PM becomes 15.
        hours = hours % 12 + (isAfternoon ? 12 : 0);
    }
    if (hours > 23 || *minute > 59 || second > 59) return {};
    return ((hours * 60 + *minute) * 60 + second) * DateTime::ticksPerSecond + fraction;
}

// Z or +hh:mm; none when there is no zone.
std::optional<int64_t> ReadZone(Reader& reader) {
    if (reader.TakeWord("Z")) return 0;
    char sign = 0;
    if (!reader.TakeAnyOf("+-", sign)) return {};
    const int hours = reader.Digits(1, 2).value_or(0);
    reader.Take(':');
    // Colon and minutes may both be missing: "+0530", "+05:30" and "+5:30" all give 330 minutes,
    // and "+05" gives 300.
    const int minutes = reader.Digits(0, 2).value_or(0);
    return (sign == '-' ? -1 : 1) * (hours * 60 + minutes) * ticksPerMinute;
}

}  // namespace

// Seconds from anywhere: those beyond the calendar are its first or last.
DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    constexpr int64_t first = -62135596800, last = 253402300799;  // of the years 1 and 9999
    // Clamped before it is multiplied, so that no input can overflow the ticks.
    return {std::clamp(seconds, first, last) * ticksPerSecond, Zone::Utc};
}

// Takes the parts unchecked, unlike ParseDate: the caller has to name a day that exists.
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, Zone zone) {
    const date::sys_days days = date::year(year) / month / day;
    return {
        days.time_since_epoch().count() * ticksPerDay + ((hour * 60 + minute) * 60 + second) * ticksPerSecond,
        zone};
}

int64_t DateTime::UnixSeconds() const {
    const int64_t seconds = ticks / ticksPerSecond;
    return ticks % ticksPerSecond < 0 ? seconds - 1 : seconds;
}

DateTime DateTime::ToUtc() const {
    if (zone == Zone::Utc) return *this;
    // The offset belongs to a UTC moment, which is not known yet, so it is looked up twice. Take
    // Berlin on the night when +1 becomes +2 at 01:00 UTC: 01:30 local, read as if it were UTC,
    // gives +2 and the guess 23:30; at 23:30 UTC the offset is +1, and the result is 00:30, which
    // is right.
    const DateTime guess{ticks - LocalOffsetTicks(*this), Zone::Utc};
    return {ticks - LocalOffsetTicks(guess), Zone::Utc};
}

DateTime DateTime::ToLocal() const {
    // A date without zone already counts as local, so it is only marked and its ticks stay.
    if (zone != Zone::Utc) return {ticks, Zone::Local};
    return {ticks + LocalOffsetTicks(*this), Zone::Local};
}

DateTime DateTime::Plus(double seconds) const {
    // Goes through a double, which holds single ticks exactly up to 2^53, or about 28 years;
    // longer spans are rounded.
    return {ticks + ToInt64(seconds * static_cast<double>(ticksPerSecond)), zone};
}

// Both dates should be in the same zone, as the ticks are subtracted without converting either.
double DateTime::SecondsSince(const DateTime& earlier) const {
    return static_cast<double>(ticks - earlier.ticks) / static_cast<double>(ticksPerSecond);
}

DateTime DateTime::StartOfDay() const {
    return {DaysOf(*this) * ticksPerDay, zone};
}
int DateTime::Year() const {
    return static_cast<int>(Calendar(*this).year());
}
int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).month()));
}
int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(Calendar(*this).day()));
}
int DateTime::Hour() const {
    return static_cast<int>(TicksOfDay(*this) / ticksPerMinute / 60);
}
int DateTime::Minute() const {
    return static_cast<int>(TicksOfDay(*this) / ticksPerMinute % 60);
}
int DateTime::Second() const {
    return static_cast<int>(TicksOfDay(*this) / ticksPerSecond % 60);
}

int DateTime::DayOfWeek() const {
    return static_cast<int>(date::weekday(date::sys_days(date::days(DaysOf(*this)))).c_encoding());
}

std::optional<DateTime> ParseDate(std::string_view text) {
    // Has to outlive the reader, which only holds a view of it.
    const std::string trimmed = Trimmed(text);
    Reader reader(trimmed);
    const auto day = ReadDate(reader);
    if (!day) return {};
    DateTime date{date::sys_days(*day).time_since_epoch().count() * ticksPerDay, DateTime::Zone::None};
    char between = 0;
    if (!reader.IsDone() && reader.TakeAnyOf("Tt ", between)) {
        reader.SkipBlanks();
        const auto time = ReadTime(reader);
        if (!time) return {};
        date.ticks += *time;
    }
    reader.SkipBlanks();
    // Tests whether a zone was read, not its value, so "Z" with offset 0 marks the date as UTC
    // too. The offset is subtracted: 10:00+02:00 becomes 08:00 UTC.
    if (const auto offset = ReadZone(reader)) {
        date.ticks -= *offset;
        date.zone = DateTime::Zone::Utc;
    }
    if (!reader.IsDone()) return {};
    return date;
}

std::string DateText(const DateTime& date, std::string_view pattern) {
    if (pattern.empty())
        return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:03}{}", date.Year(), date.Month(),
                           date.Day(), date.Hour(), date.Minute(), date.Second(),
                           TicksOfDay(date) % DateTime::ticksPerSecond / 10000,
                           date.zone == DateTime::Zone::Utc ? "Z" : "");
    std::string text;
    for (size_t at = 0; at < pattern.size();) {
        const char letter = pattern[at];
        // A run of one letter is one field and its length the least number of digits: in March "M"
        // gives 3 and "MM" gives 03. There is no quoting, so these letters cannot stand for
        // themselves in a pattern.
        size_t count = 1;
        while (at + count < pattern.size() && pattern[at + count] == letter) ++count;
        const int width = static_cast<int>(count);
        switch (letter) {
            case 'y':
                text += fmt::format("{:0{}}", count > 2 ? date.Year() : date.Year() % 100, width);
                break;
            case 'M':
                text += fmt::format("{:0{}}", date.Month(), width);
                break;
            case 'd':
                text += fmt::format("{:0{}}", date.Day(), width);
                break;
            case 'H':
                text += fmt::format("{:0{}}", date.Hour(), width);
                break;
            case 'h':
                // Hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
                text += fmt::format("{:0{}}", (date.Hour() + 11) % 12 + 1, width);
                break;
            case 'm':
                text += fmt::format("{:0{}}", date.Minute(), width);
                break;
            case 's':
                text += fmt::format("{:0{}}", date.Second(), width);
                break;
            case 't':
                text += date.Hour() < 12 ? "AM" : "PM";
                break;
            default:
                text.append(count, letter);
        }
        at += count;
    }
    return text;
}

}  // namespace lamp
