/*
 * Checks the helpers for numbers, texts, dates, random draws and settings against fixed examples,
 * mostly as tables of input and expected output. The cases gather at the edges: halves, signs of
 * zero, broken input, values too large for their type. Broken input is expected to give an empty
 * result, a fallback or unchanged text, and no exception. The settings tests work on a real file
 * in a temporary folder and open it with several Settings objects, as separate windows would.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/base/Strings.h"

namespace lamp {

// Whole numbers are written out without an exponent, and neither minus zero nor a value that is no
// number reaches the player. A float gets seven significant digits, so 16777216 turns into
// 16777220.
TEST(Numbers, TextsAreShortAndPlain) {
    EXPECT_EQ(ToText(0.1), "0.1");
    EXPECT_EQ(ToText(1e21), "1000000000000000000000");
    EXPECT_EQ(ToText(-0.0), "0");
    EXPECT_EQ(ToText(0.3f), "0.3");
    EXPECT_EQ(ToText(16777216.f), "16777220");
    EXPECT_EQ(ToText(std::nan("")), "0");
}

// Halves round away from zero, so 42.125 gives 42.13. A 0 in the pattern forces a digit, a # shows
// one only if it counts: 2 in \"0.##\" is \"2\", and 0 in \"#,###\" is empty. A # before a later 0
// is forced as well, hence 1.5000. The sign goes when all digits shown are zero, and it does not
// count towards the width of D3.
TEST(Numbers, Patterns) {
    const struct {
        double value;
        const char *pattern, *text;
    } rows[] = {
        {42.125, "0.00", "42.13"},
        {0.005, "0.00", "0.01"},
        {-0.0001, "0.00", "0.00"},
        {5, "00", "05"},
        {1.5, "0.##", "1.5"},
        {2, "0.##", "2"},
        {2, "0.0##", "2.0"},
        {1.5, "0.###0", "1.5000"},
        {0.25, ".000", ".250"},
        {1234567, "#,###", "1,234,567"},
        {0, "#,###", ""},
        {999.5, "#,###", "1,000"},
        {2.5, "F0", "3"},
        {7, "D3", "007"},
        {-7, "D3", "-007"},
        {12345, "E6", "1.234500E+004"},
        {0.456, "P0", "46%"},
        {0.456, "P", "45.60%"},
        {1e20, "0", "100000000000000000000"},
        {9.99, "0.0", "10.0"},
        {0.5, "0", "1"},
        {0.04, "0.0", "0.0"},
    };
    for (const auto& row : rows)
        EXPECT_EQ(Number(row.value, row.pattern), row.text) << row.value << " " << row.pattern;
}

TEST(Numbers, RoundingCuttingAndReading) {
    // Unlike Number, which makes 3 of 2.5, this rounds halves to the even neighbour.
    EXPECT_EQ(RoundEven(2.5), 2);
    EXPECT_EQ(RoundEven(-3.5), -4);
    // A value beyond the range stops at the largest int; the cast in plain C++ would be undefined.
    EXPECT_EQ(ToInt(1e12), 2147483647);
    EXPECT_EQ(ToInt(-2.9), -2);
    EXPECT_EQ(ToInt64(std::nan("")), 0);
    EXPECT_EQ(ParseInteger(" +12 "), 12);
    EXPECT_FALSE(ParseInteger("12.0"));
    EXPECT_FALSE(ParseInteger("+-1"));
    EXPECT_EQ(ParseNumber("1E+3"), 1000);
    EXPECT_FALSE(ParseNumber("1,5"));
}

TEST(Strings, FormatNeverFails) {
    // Text that was put in is not searched again: the argument \"{1}\" stays as it is and does not
    // become 7.
    EXPECT_EQ(Format("{0}-{1:D3}-{0}", "{1}", 7), "{1}-007-{1}");
    // A place without an argument, an unknown name and an unclosed brace are left as written.
    EXPECT_EQ(Format("{5} {x} { }} {0", "a"), "{5} {x} { }} {0");
    // The first two characters take one unit each and the emoji a surrogate pair, which makes
    // four.
    EXPECT_EQ(Utf16Length("가a😀"), 4);
    EXPECT_EQ(FromCodePoints(CodePoints("灯守り😀é")), "灯守り😀é");
    // A stray byte, a cut letter, half a surrogate pair and a '<' written too long.
    EXPECT_EQ(CodePoints("\xFF\xE7 \xED\xA0\x80\xE0\x80\xBC"), U"\uFFFD\uFFFD \uFFFD\uFFFD");
    EXPECT_TRUE(IsLetter(U'灯') && IsLetter(U'ㄱ') && IsLetter(U'é') && !IsLetter(U'★') && !IsLetter(U'1'));
    EXPECT_EQ(EscapeUrl("a b/가"), "a%20b%2F%EA%B0%80");
    // The short form repeats each digit, so f becomes ff, or 1.
    EXPECT_EQ(ParseColour("#f00"), (Colour{1, 0, 0, 1}));
    EXPECT_FALSE(ParseColour("#12345g"));
}

TEST(Dates, AreReadAndWritten) {
    // A date with a zone is turned into UTC: 01:02 at +09:00 is 16:02 on the day before. One
    // without a zone keeps its hours and is written without the Z. With slashes the month comes
    // first.
    const struct {
        const char *text, *iso;
    } rows[] = {
        {"2026-03-05T01:02:03.456Z", "2026-03-05T01:02:03.456Z"},
        {"2026-03-05T01:02:03+09:00", "2026-03-04T16:02:03.000Z"},
        {"2026-03-05 01:02", "2026-03-05T01:02:00.000"},
        {"03/05/2026 01:02:03 PM", "2026-03-05T13:02:03.000"},
        {"2026.3.5", "2026-03-05T00:00:00.000"},
    };
    for (const auto& row : rows) {
        const auto date = ParseDate(row.text);
        ASSERT_TRUE(date) << row.text;
        EXPECT_EQ(DateText(*date), row.iso);
    }
    // The day has to exist in its month, and anything left over after the date makes the whole
    // text wrong.
    for (const char* wrong : {"", "soon", "2026-13-01", "2026-02-30", "2026-03-05T25:00Z", "2026-03-05Tx"})
        EXPECT_FALSE(ParseDate(wrong)) << wrong;
    EXPECT_EQ(DateText(DateTime::Of(2026, 3, 5, 15, 5), "yyyy.MM.dd hh:mm tt"), "2026.03.05 03:05 PM");
    // Days count from Sunday as 0, so this is a Thursday.
    EXPECT_EQ(DateTime::FromUnixSeconds(1687424493).DayOfWeek(), 4);
    // One second before 1970 is 23:59:59 of the previous day; dividing towards zero would give
    // hour 0.
    EXPECT_EQ(DateTime::FromUnixSeconds(-1).Hour(), 23);
}

TEST(RandomSource, RepeatsFromItsSeedAndKeepsItsBounds) {
    Random one, two;
    one.Seed(5);
    two.Seed(5);
    for (int i = 0; i < 1000; ++i) {
        // The upper bound is excluded: 2 can be drawn, 3 cannot.
        const int drawn = one.Integer(-2, 3);
        EXPECT_EQ(drawn, two.Integer(-2, 3));
        EXPECT_TRUE(drawn >= -2 && drawn < 3);
    }
    // The small excess allows for the rounding of floats.
    EXPECT_LE(one.InsideSphere(2).Length(), 2.00001f);
}

TEST(SettingsStore, ReachesTheDiskWholeAndKeepsItsTypes) {
    // The process number keeps test runs at the same time apart. Both settings tests use this
    // name, so each removes the folder at its end.
    const auto folder =
        std::filesystem::temp_directory_path() / ("lampwright-settings-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    Settings first, second, damaged;
    first.Open(folder / "settings.json");
    first.SetInt("a", 5);
    first.SetFloat("b", 2);
    first.SetText("c", "등불");
    // Setting a value changes memory only; the file appears with Flush.
    EXPECT_FALSE(std::filesystem::exists(folder / "settings.json"));
    first.Flush();
    second.Open(folder / "settings.json");
    EXPECT_EQ(second.GetInt("a"), 5);
    EXPECT_EQ(second.GetFloat("b", 9), 2);
    EXPECT_EQ(second.GetText("c"), "등불");
    // A value of another type counts as missing, so the fallback is returned.
    EXPECT_EQ(second.GetText("a", "other type"), "other type");
    // A file that was cut off in the middle opens as an empty store.
    std::ofstream(folder / "settings.json") << "{\"a\": ";
    damaged.Open(folder / "settings.json");
    EXPECT_FALSE(damaged.Has("a"));
    std::filesystem::remove_all(folder);
}

TEST(SettingsStore, TwoWindowsShareOneFileAndAFolderInItsPlaceGivesWay) {
    const auto folder =
        std::filesystem::temp_directory_path() / ("lampwright-settings-" + std::to_string(getpid()));
    const auto file = folder / "settings.json";
    // A folder with something in it stands where the file belongs, and the first Flush has to
    // replace it.
    std::filesystem::create_directories(file / "something");
    Settings one, other, later;
    one.Open(file);
    other.Open(file);
    one.SetInt("a", 1);
    one.SetInt("b", 1);
    one.Flush();
    // This store was opened before a and b were written and knows neither. Its Flush must add b =
    // 2 to what the file holds now, and leave a alone.
    other.SetInt("b", 2);
    other.Flush();
    // The first store still remembers b = 1. Flush writes only what changed since the last one,
    // the removal of a and the new c, so the other's b = 2 survives.
    one.Remove("a");
    one.SetInt("c", 3);
    one.Flush();
    later.Open(file);
    EXPECT_FALSE(later.Has("a"));
    EXPECT_EQ(later.GetInt("b"), 2);
    EXPECT_EQ(later.GetInt("c"), 3);
    later.RemoveAll();
    later.Flush();
    other.Open(file);
    EXPECT_FALSE(other.Has("b"));
    std::filesystem::remove_all(folder);
}

}  // namespace lamp
