/*
 * Turns numbers into text and back without the locale. Patterned output goes through Decimal: the
 * value becomes 15 decimal digits, is rounded on those digits, and is then split into whole part
 * and fraction, which Shaped and Scientific put together with sign, grouping and exponent. Plain
 * output takes the shortest digits from to_chars, and parsing goes through from_chars after the
 * blanks are cut off. The integer parser also reads the digit count in patterns such as "F2".
 */
#include "engine/base/Numbers.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>

namespace lamp {

namespace {

std::string FixedText(double value) {
    if (!std::isfinite(value) || value == 0) return "0";
    // The largest double has 309 digits before the point and the smallest begins after more than
    // 320 zeros, so 400 characters are enough.
    std::array<char, 400> text;
    const auto end =
        std::to_chars(text.data(), text.data() + text.size(), value, std::chars_format::fixed).ptr;
    return {text.data(), end};
}

// A number as its significant decimal digits, so that rounding sees what a reader sees.
struct Decimal {
    std::string digits;  // the point stands behind the first `point` of them
    int point = 0;
    bool isNegative = false;

    // Prints in scientific form and takes that apart: 0.05 becomes the digit 5 with zeros behind
    // it and point -1, 12.5 becomes 125 with zeros and point 2.
    static Decimal Of(double value, int significant) {
        Decimal made;
        made.isNegative = value < 0;
        if (!std::isfinite(value) || value == 0) return {"0", 1, false};
        std::array<char, 64> text;
        const auto end = std::to_chars(text.data(), text.data() + text.size(), std::abs(value),
                                       std::chars_format::scientific, significant - 1)
                             .ptr;
        const std::string_view all(text.data(), end);
        const size_t exponent = all.find('e');
        for (char c : all.substr(0, exponent))
            if (c != '.') made.digits += c;
        std::string_view power = all.substr(exponent + 1);
        // from_chars does not accept a plus sign.
        if (power.starts_with('+')) power.remove_prefix(1);
        std::from_chars(power.data(), power.data() + power.size(), made.point);
        // The exponent counts from behind the first digit, while point counts from before it.
        ++made.point;
        return made;
    }

    // Halves go away from zero.
    void Round(int decimals) {
        // The number of digits that stay. For 0.05 at one decimal it is 0, yet the 5 still rounds
        // up to 0.1; below 0 the value is less than a tenth of the last place and becomes zero.
        const int keep = point + decimals;
        if (keep >= static_cast<int>(digits.size())) return;
        const bool up = keep >= 0 && digits[keep] >= '5';
        digits.resize(std::max(keep, 0));
        if (up) {
            // Carries through nines: 9.96 at one decimal keeps 99, which turns to 00, gets a 1 in
            // front and moves the point, giving 10.0.
            int at = keep - 1;
            while (at >= 0 && digits[at] == '9') digits[at--] = '0';
            if (at >= 0) {
                ++digits[at];
            } else {
                digits.insert(digits.begin(), '1');
                ++point;
            }
        }
        // A value rounded to nothing loses its sign as well, so -0.001 at two decimals is 0.00 and
        // not -0.00.
        if (digits.find_first_not_of('0') == std::string::npos) *this = {"0", 1, false};
    }

    // Without a least count a value below 1 has no whole digits: 0.5 under ".000" reads ".500".
    // Large values get zeros behind the digits they have.
    std::string Whole(int least) const {
        std::string whole = digits.substr(0, std::clamp(point, 0, static_cast<int>(digits.size())));
        if (point > static_cast<int>(digits.size())) whole.append(point - digits.size(), '0');
        // If all are zeros the search gives npos, and min turns that into the whole length.
        whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
        if (static_cast<int>(whole.size()) < least) whole.insert(0, least - whole.size(), '0');
        return whole;
    }
    // Filled or cut to the most digits first, then shortened by trailing zeros down to the least:
    // 0.5 under "0.0##" goes from 500 to 5.
    std::string Fraction(int least, int most) const {
        std::string fraction;
        if (point < 0) fraction.append(-point, '0');
        if (point < static_cast<int>(digits.size())) fraction += digits.substr(std::max(point, 0));
        fraction.resize(most, '0');
        while (static_cast<int>(fraction.size()) > least && fraction.back() == '0') fraction.pop_back();
        return fraction;
    }
};

std::string Grouped(std::string whole) {
    // Works from the right, so a comma already set does not shift the places still to come:
    // 1234567, 1234,567, 1,234,567.
    for (int at = static_cast<int>(whole.size()) - 3; at > 0; at -= 3) whole.insert(at, ",");
    return whole;
}

struct Shape {
    int leastWhole = 0, leastFraction = 0, mostFraction = 0;
    bool isGrouped = false;
};

std::string Shaped(double value, const Shape& shape) {
    // 15 digits hide the binary remainder: 1.005 is stored slightly lower, yet gives 1.01 at two
    // decimals. Rounding comes before the split because a carry may reach the whole part.
    Decimal decimal = Decimal::Of(value, 15);
    decimal.Round(shape.mostFraction);
    std::string text = decimal.Whole(shape.leastWhole);
    if (shape.isGrouped) text = Grouped(text);
    const std::string fraction = decimal.Fraction(shape.leastFraction, shape.mostFraction);
    if (!fraction.empty()) text += "." + fraction;
    return decimal.isNegative ? "-" + text : text;
}

std::string Scientific(double value, int decimals) {
    Decimal decimal = Decimal::Of(value, 15);
    const bool isZero = decimal.digits == "0";
    int exponent = isZero ? 0 : decimal.point - 1;
    // Puts the point behind the first digit, so that Round counts decimals of the mantissa.
    decimal.point = 1;
    decimal.Round(decimals);
    // Rounding made the mantissa 10: 9.996 at two decimals becomes 1.00 with an exponent one
    // higher.
    if (decimal.point > 1) {
        decimal.point = 1;
        ++exponent;
    }
    std::string power = std::to_string(std::abs(exponent));
    if (power.size() < 3) power.insert(0, 3 - power.size(), '0');
    const std::string fraction = decimal.Fraction(decimals, decimals);
    return (decimal.isNegative ? "-" : "") + decimal.Whole(1) + (fraction.empty() ? "" : "." + fraction) +
           (exponent < 0 ? "E-" : "E+") + power;
}

std::string_view WithoutBlanks(std::string_view text) {
    const auto isBlank = [](char c) { return c == ' ' || c == '\t' || c == '\n' || c == '\r'; };
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    // from_chars takes a minus but no plus. "+-5" keeps its plus and therefore fails.
    if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T>
std::optional<T> ParseWhole(std::string_view text) {
    text = WithoutBlanks(text);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Text left over, as in "12a", and a value out of range both give none.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

template <class Integer>
Integer Cut(double value) {
    if (std::isnan(value)) return 0;
    // For 64 bits the greatest integer rounds up to 2^63 as a double, which no longer fits; hence
    // >= and not >.
    constexpr double limit = static_cast<double>(std::numeric_limits<Integer>::max());
    if (value >= limit) return std::numeric_limits<Integer>::max();
    if (value <= -limit) return std::numeric_limits<Integer>::min();
    return static_cast<Integer>(value);
}

}  // namespace

std::string ToText(double value) {
    return FixedText(value);
}

std::string ToText(float value) {
    if (!std::isfinite(value) || value == 0) return "0";
    std::array<char, 32> text;
    // One digit before the point and six behind it make seven. Read back as a double, 0.1f gives
    // 0.1 and not the long tail of its binary value.
    const auto end =
        std::to_chars(text.data(), text.data() + text.size(), value, std::chars_format::scientific, 6).ptr;
    double sevenDigits = 0;
    std::from_chars(text.data(), end, sevenDigits);
    return FixedText(sevenDigits);
}

std::string ToText(int value) {
    return std::to_string(value);
}
std::string ToText(long value) {
    return std::to_string(value);
}
std::string ToText(long long value) {
    return std::to_string(value);
}
std::string ToText(unsigned long value) {
    return std::to_string(value);
}

std::string Number(double value, std::string_view pattern) {
    const char kind = pattern.empty() ? '0' : pattern[0];
    if (kind >= 'A' && kind <= 'Z') {
        // A missing or unreadable count falls back to 6 for E, 1 for D and 2 for the others, so
        // "P" shows two decimals.
        const int digits = static_cast<int>(ParseInteger(pattern.substr(1))
                                                .value_or(kind == 'E'   ? 6
                                                          : kind == 'D' ? 1
                                                                        : 2));
        if (kind == 'F') return Shaped(value, {1, digits, digits});
        // Cut before shaping, so 7.9 under "D3" is 007 and not 008.
        if (kind == 'D') return Shaped(std::trunc(value), {std::max(digits, 1), 0, 0});
        if (kind == 'E') return Scientific(value, digits);
        if (kind == 'P') return Shaped(value * 100, {1, digits, digits, true}) + "%";
    }
    Shape shape;
    const size_t point = pattern.find('.');
    // Each 0 before the point demands a digit and # demands none, so zero under "#,###" gives an
    // empty text.
    for (char c : pattern.substr(0, point)) {
        shape.leastWhole += c == '0';
        shape.isGrouped |= c == ',';
    }
    if (point != std::string_view::npos) {
        const std::string_view fraction = pattern.substr(point + 1);
        shape.mostFraction = static_cast<int>(fraction.size());
        const size_t last = fraction.rfind('0');  // "0.###0" is four fixed digits
        shape.leastFraction = last == std::string_view::npos ? 0 : static_cast<int>(last) + 1;
    }
    return Shaped(value, shape);
}

double RoundEven(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    const double scaled = value * scale;
    const double below = std::floor(scaled), part = scaled - below;
    // Only an exact half needs the even neighbour: 2.5 gives 2, 3.5 gives 4 and -2.5 gives -2.
    if (part != 0.5) return std::round(scaled) / scale;
    return (std::fmod(below, 2) == 0 ? below : below + 1) / scale;
}

int32_t ToInt(double value) {
    return Cut<int32_t>(value);
}
int64_t ToInt64(double value) {
    return Cut<int64_t>(value);
}

std::optional<int64_t> ParseInteger(std::string_view text) {
    return ParseWhole<int64_t>(text);
}
std::optional<double> ParseNumber(std::string_view text) {
    return ParseWhole<double>(text);
}

}  // namespace lamp
