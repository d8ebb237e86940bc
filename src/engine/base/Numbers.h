#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace lamp {

// Numbers and their texts, the same on every machine, whatever its locale.

// The shortest text that reads back the same (a float with at most seven digits); a whole number without
// fraction, never an exponent, never "-0". What is no number gives "0".
std::string ToText(double value);
std::string ToText(float value);
std::string ToText(int value);
std::string ToText(long value);
std::string ToText(long long value);
std::string ToText(unsigned long value);

// Patterns: "0", "0.00", "0.##", "0.0##", ".000", "#,###", "F0", "D3", "E6", "P0", "P". Ties go away from
// zero, judged on the 15-digit decimal text.
std::string Number(double value, std::string_view pattern);

double RoundEven(double value, int decimals = 0);

// Cut toward zero and clamped; what is no number gives 0.
int32_t ToInt(double value);
int64_t ToInt64(double value);

// The whole text must be the number (blanks around it do not count), else none.
std::optional<int64_t> ParseInteger(std::string_view text);
std::optional<double> ParseNumber(std::string_view text);

}  // namespace lamp
