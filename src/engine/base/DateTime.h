#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace lamp {

// A moment or a plain date and time, to 100 nanoseconds, as the game's dates have it.
struct DateTime {
    enum class Zone { None, Utc, Local };

    int64_t ticks = 0;  // 100 ns each, since 1970-01-01 00:00 in its own zone
    Zone zone = Zone::None;

    static constexpr int64_t ticksPerSecond = 10'000'000;

    static DateTime FromUnixSeconds(int64_t seconds);  // UTC
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       Zone zone = Zone::Utc);

    int64_t UnixSeconds() const;  // fractions dropped; a date without zone counts as it stands
    DateTime ToUtc() const;       // without zone counts as local
    DateTime ToLocal() const;
    DateTime Plus(double seconds) const;
    double SecondsSince(const DateTime& earlier) const;
    DateTime StartOfDay() const;
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int DayOfWeek() const;  // Sunday is 0

    // Compares the clock faces, as they stand.
    std::strong_ordering operator<=>(const DateTime& other) const { return ticks <=> other.ticks; }
    bool operator==(const DateTime& other) const { return ticks == other.ticks; }
};

// General and ISO 8601 forms, up to seven digits of fraction. With Z or an offset the result is converted
// and marked UTC, else marked as without zone. None when the text is no date.
std::optional<DateTime> ParseDate(std::string_view text);

// "yyyy.MM.dd", "hh:mm tt" and the like; without a pattern ISO 8601 with three digits of fraction, and Z for
// UTC.
std::string DateText(const DateTime& date, std::string_view pattern = {});

}  // namespace lamp
