/*
 * Turns large numbers and spans of time into short texts, and reads such numbers back. Numbers of
 * 10000 and more go through WithUnit, which splits them into groups of four digits and takes the
 * name of the group from a list chosen by type and account. The position in a unit list is the
 * power of ten thousand, so writing and reading both depend on the order of the entries. The lists
 * are built once, on first use, and then shared.
 */
#include <fmt/format.h>

#include <cmath>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "lampwright/core/CGameManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/records/CUserManager.h"

namespace lamp {

namespace {

using Units = std::vector<std::string>;  // the one at i names ten thousand to the power of i

// "A" to "Z", "AA", "AB" and on.
std::string LetterUnit(int index) {
    // Index 25 gives "Z", 26 gives "AA" and 27 gives "AB". Two letters are the most it can form,
    // which is enough up to index 701.
    const std::string last(1, static_cast<char>('A' + index % 26));
    return index < 26 ? last : static_cast<char>('A' + index / 26 - 1) + last;
}

// After the named units the letters go on from "O". A finite double stays below ten to the power
// of 309 and so needs no position above 77, which both lists cover.
const Units& CurrencyUnits() {
    static const Units units = [] {
        Units made{"",   "만", "억", "조", "경", "해", "자", "양", "구", "간", "정",
                   "재", "극", "항", "아", "나", "불", "무", "겁", "찰", "업", "진",
                   "빛", "별", "달", "등", "길", "꿈", "밤", "샘", "숲", "늘", "참"};
        for (int letter = 'O' - 'A'; made.size() < 121; ++letter) made.push_back(LetterUnit(letter));
        return made;
    }();
    return units;
}

const Units& CurrencyUnits2() {
    static const Units units = [] {
        Units made{""};
        for (int letter = 0; made.size() < 103; ++letter) made.push_back(LetterUnit(letter));
        return made;
    }();
    return units;
}

bool IsKoreanAccount() {
    return CGameManager::Instance()->UserManager()->UserInfo.countryCode == "KR";
}

// SI gets an empty list, so WithUnit finds no name and leaves the unit out.
const Units& UnitsOf(CGameUtils::CurrencyType type) {
    static const Units none;
    if (type == CGameUtils::CurrencyType::SI) return none;
    return IsKoreanAccount() ? CurrencyUnits() : CurrencyUnits2();
}

std::string WithUnit(double number, CGameUtils::CurrencyType type) {
    if (std::isinf(number)) return "Infinity";
    if (std::isnan(number)) {
        log.Warning("Failed - ToCurrencyString(NaN)");
        return "0";
    }
    // Seven significant digits: the last ones of a long number would flicker.
    const std::string scientific = Number(number, "E6");
    const size_t mark = scientific.find('E');
    // Needs a number of at least 10000 in size, as ToCurrencyString ensures; a negative exponent
    // would turn into a huge unsigned value.
    const auto exponent = static_cast<size_t>(*ParseInteger(scientific.substr(mark + 1)));
    // Keeps one to four digits before the point. 1234567890 is written as 1.234568 with exponent
    // 9, so the leading part is 12.34568 and the unit is at 9 / 4 = 2; the text becomes "12B
    // 3457", or "12억 3457" for a Korean account.
    const double leading = *ParseNumber(scientific.substr(0, mark)) * std::pow(10, exponent % 4);
    // The four decimals are shown as the next lower group of digits, so they must all be written,
    // zeros included.
    const std::string digits = Number(leading, "0.###0");
    const size_t point = digits.find('.');
    const Units& units = UnitsOf(type);
    const std::string& unit = exponent / 4 < units.size() ? units[exponent / 4] : CurrencyUnits()[0];
    return fmt::format("{}{} {}", digits.substr(0, point), unit, digits.substr(point + 1));
}

}  // namespace

std::string CGameUtils::ToCurrencyString(double number, StatusValueType valueType,
                                         CurrencyType currencyType) {
    const double size = std::abs(number);
    // NaN fails every comparison and so reaches WithUnit, which handles it together with infinity.
    std::string text = size < 1       ? Number(number, "0.###")
                       : size < 100   ? Number(number, "0.##")
                       : size < 10000 ? Number(number, "0")
                                      : WithUnit(number, currencyType);
    if (valueType == StatusValueType::Percent && std::isfinite(number)) text += '%';
    return text;
}

// The unit is whatever follows the last digit, and its position gives the exponent: "12만" is read
// as 12E+4, which is 120000. "12만 3456" ends in a digit and throws, so the longer texts of
// ToCurrencyString cannot be read back. With SI, only plain numbers are accepted.
double CGameUtils::ToCurrencyDouble(std::string_view currencyString, CurrencyType stringType) {
    if (const auto plain = ParseNumber(currencyString)) return *plain;
    const size_t unitAt = currencyString.find_last_of("0123456789") + 1;  // 0 when there is no digit
    static const Units none;
    const Units& units = stringType == CurrencyType::SI ? none : CurrencyUnits();
    const auto unit = std::find(units.begin(), units.end(), currencyString.substr(unitAt));
    if (unitAt == 0 || unit == units.end()) throw std::invalid_argument("Failed currency string");
    const auto number =
        ParseNumber(fmt::format("{}E+{}", currencyString.substr(0, unitAt), 4 * (unit - units.begin())));
    if (!number) throw std::invalid_argument("Failed currency string");
    return *number;
}

std::string CGameUtils::setCommaNumber(float value, std::string_view str) {
    return Append(Number(value, "#,###"), str);
}

// Without hours the minutes run past 59: 3725 seconds give "62:05" with unit 2 and "01:02:05" with
// unit 3.
std::string CGameUtils::ConvertTimeToString(float fTotalSeconds, int _unit) {
    const double total = std::max(fTotalSeconds, 0.0f);  // a clock that has run out shows nothing but zeros
    const auto minutes = static_cast<int64_t>(total / 60);
    const double seconds = RoundEven(std::fmod(total, 60));
    if (_unit == 2) return fmt::format("{:02}:{:02.0f}", minutes, seconds);
    if (_unit == 3) return fmt::format("{:02}:{:02}:{:02.0f}", minutes / 60, minutes % 60, seconds);
    return fmt::format("{:02.0f}", seconds);
}

std::string CGameUtils::ConvertDetailTimeToString(float fTotalSeconds, int _unit) {
    // Rounded before it is taken apart: 59.9996 is a minute, not 59 seconds and a thousand thousandths.
    const auto total = static_cast<int64_t>(std::llround(std::max(fTotalSeconds, 0.0f) * 1000.0));
    const int64_t thousandths = total % 1000, seconds = total / 1000 % 60, minutes = total / 60000;
    if (_unit == 4)
        return fmt::format("{:02}:{:02}:{:02}.{:03}", minutes / 60, minutes % 60, seconds, thousandths);
    return fmt::format("{:02}:{:02}.{:03}", minutes, seconds, thousandths);
}

// From one day on only the count of whole days is returned, without a unit: 200000 gives "2",
// while 3661 gives "01:01:01". Widening before abs keeps the lowest int from overflowing.
std::string CGameUtils::prettySecondsTimeFormat(int seconds) {
    constexpr int64_t day = 86400;
    const int64_t size = std::abs(int64_t{seconds});
    const char* sign = seconds < 0 ? "-" : "";
    if (size >= day) return fmt::format("{}{}", sign, size / day);
    return fmt::format("{}{:02}:{:02}:{:02}", sign, size / 3600, size / 60 % 60, size % 60);
}

}  // namespace lamp
