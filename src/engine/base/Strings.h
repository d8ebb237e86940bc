#pragma once
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Numbers.h"

namespace lamp {

int Utf16Length(std::string_view text);
std::u32string CodePoints(std::string_view text);  // damaged bytes read as U+FFFD
std::string FromCodePoints(std::u32string_view text);

std::vector<std::string> Split(std::string_view text, std::string_view separator);  // keeps empty pieces
std::string Trimmed(std::string_view text);
std::string Replaced(std::string text, std::string_view what, std::string_view with);
std::string EscapeUrl(std::string_view text);
std::optional<Colour> ParseColour(std::string_view text);  // #RGB, #RRGGBB, #RRGGBBAA

bool IsDigit(char32_t c);
bool IsLetter(char32_t c);  // of any script
bool IsHangulSyllable(char32_t c);

// One value of a composite text; a number keeps its value so that "{0:D3}" can shape it.
struct FormatValue {
    FormatValue(std::string_view text) : text(text) {}
    FormatValue(const std::string& text) : text(text) {}
    FormatValue(const char* text) : text(text) {}
    FormatValue(double value) : text(ToText(value)), number(value) {}
    FormatValue(float value) : text(ToText(value)), number(value) {}
    FormatValue(int value) : text(ToText(value)), number(value) {}
    FormatValue(long value) : text(ToText(value)), number(static_cast<double>(value)) {}
    FormatValue(long long value) : text(ToText(value)), number(static_cast<double>(value)) {}
    FormatValue(unsigned long value) : text(ToText(value)), number(static_cast<double>(value)) {}

    std::string text;
    std::optional<double> number;
};

// "{0} {1:D3}" in one pass: values are not looked into again; a placeholder without a value and stray braces
// stay as text. Never fails.
std::string FormatList(std::string_view pattern, const std::vector<FormatValue>& values);

template <class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
    return FormatList(pattern, {FormatValue(values)...});
}

}  // namespace lamp
