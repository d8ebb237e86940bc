/*
 * Turns UTF-8 text into code points and back, cuts, trims, replaces and escapes it, reads colours,
 * tells letters from other characters and fills in composite patterns. Searching and cutting go by
 * bytes, while counting in UTF-16 goes through CodePoints first. The functions share no state and
 * hand back new values.
 */
#include "engine/base/Strings.h"

#include <fmt/core.h>
#include <utf8.h>

#include <iterator>

namespace lamp {

std::u32string CodePoints(std::string_view text) {
    // Damaged bytes are replaced first, because utf8to32 throws on invalid input.
    return utf8::utf8to32(utf8::replace_invalid(text));
}

std::string FromCodePoints(std::u32string_view points) {
    std::string text;
    // The unchecked conversion does not test its input, so points must hold valid code points, as
    // CodePoints gives.
    utf8::unchecked::utf32to8(points.begin(), points.end(), std::back_inserter(text));
    return text;
}

int Utf16Length(std::string_view text) {
    int length = 0;
    // Code points from 0x10000 up take a surrogate pair: "a" followed by U+1F600 counts 1 + 2 = 3.
    for (char32_t c : CodePoints(text)) length += c >= 0x10000 ? 2 : 1;
    return length;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    while (true) {
        // An empty separator would be found at 0 without end; taken as not found, it gives the
        // whole text as one piece.
        const size_t found = separator.empty() ? std::string_view::npos : text.find(separator);
        pieces.emplace_back(text.substr(0, found));
        if (found == std::string_view::npos) return pieces;
        text.remove_prefix(found + separator.size());
    }
}

std::string Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(blanks) - first + 1));
}

std::string Replaced(std::string text, std::string_view what, std::string_view with) {
    if (what.empty()) return text;
    // The search goes on behind what was put in, so replacing "a" by "aa" in "aba" ends with
    // "aabaa".
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
    return text;
}

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    for (char c : text) {
        // Goes by bytes: a space becomes %20 and é, two bytes in UTF-8, %C3%A9. A slash is escaped
        // too, so this is for one part of an address, not a whole one.
        const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                             std::string_view("-_.~").find(c) != std::string_view::npos;
        if (isPlain)
            escaped += c;
        else
            escaped += fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return escaped;
}

std::optional<Colour> ParseColour(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 4 && text.size() != 7 && text.size() != 9)) return {};
    const int width = text.size() == 4 ? 1 : 2;
    float parts[4] = {0, 0, 0, 1};
    // "#F80" has one digit a part, giving 15/15, 8/15 and 0/15; "#FF800080" has two and a fourth
    // part, 128/255. With three parts the opacity stays 1.
    for (size_t i = 0; i * width + 1 < text.size(); ++i) {
        int value = 0;
        for (char c : text.substr(1 + i * width, width)) {
            const int digit = c >= '0' && c <= '9'   ? c - '0'
                              : c >= 'a' && c <= 'f' ? c - 'a' + 10
                              : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                                     : -1;
            if (digit < 0) return {};
            value = value * 16 + digit;
        }
        parts[i] = static_cast<float>(value) / (width == 1 ? 15 : 255);
    }
    return Colour{parts[0], parts[1], parts[2], parts[3]};
}

bool IsDigit(char32_t c) {
    return c >= '0' && c <= '9';
}

// Whole syllables alone; the single letters from 0x1100 and 0x3131 count in IsLetter but not here.
bool IsHangulSyllable(char32_t c) {
    return c >= 0xAC00 && c <= 0xD7A3;
}

// The letters of the scripts that names are written in: Latin, Greek, Cyrillic, Kana, Hangul, Han and the
// rest of the letter areas; punctuation, symbols and pictographs between them do not count.
bool IsLetter(char32_t c) {
    if (c < 0x80) return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
    constexpr std::pair<char32_t, char32_t> areas[] = {
        {0xAA, 0xAA},     {0xB5, 0xB5},      {0xBA, 0xBA},     {0xC0, 0xD6},     {0xD8, 0xF6},
        {0xF8, 0x2C1},    {0x370, 0x373},    {0x376, 0x377},   {0x37B, 0x37D},   {0x386, 0x386},
        {0x388, 0x481},   {0x48A, 0x556},    {0x561, 0x587},   {0x5D0, 0x5EA},   {0x620, 0x64A},
        {0x671, 0x6D3},   {0x904, 0x939},    {0xE01, 0xE30},   {0x10A0, 0x10FA}, {0x1100, 0x11FF},
        {0x1E00, 0x1FFC}, {0x3005, 0x3006},  {0x3041, 0x3096}, {0x309D, 0x309F}, {0x30A1, 0x30FA},
        {0x30FC, 0x30FF}, {0x3105, 0x312F},  {0x3131, 0x318E}, {0x31F0, 0x31FF}, {0x3400, 0x4DBF},
        {0x4E00, 0x9FFF}, {0xAC00, 0xD7A3},  {0xF900, 0xFAD9}, {0xFF21, 0xFF3A}, {0xFF41, 0xFF5A},
        {0xFF66, 0xFFDC}, {0x20000, 0x3134A}};
    // Both ends of an area belong to it. The gaps matter: 0xD7 and 0xF7, the multiplication and
    // division signs, lie between the Latin ones.
    for (const auto& [first, last] : areas)
        if (c >= first && c <= last) return true;
    return false;
}

std::string FormatList(std::string_view pattern, const std::vector<FormatValue>& values) {
    std::string text;
    for (size_t at = 0; at < pattern.size();) {
        const size_t open = pattern.find('{', at);
        text += pattern.substr(at, open - at);
        if (open == std::string_view::npos) break;
        const size_t close = pattern.find('}', open);
        const std::string_view inside =
            close == std::string_view::npos ? std::string_view() : pattern.substr(open + 1, close - open - 1);
        const size_t colon = inside.find(':');
        const std::string_view number = inside.substr(0, colon);
        const bool isNumber =
            !number.empty() && number.find_first_not_of("0123456789") == std::string_view::npos;
        const auto place = isNumber ? ParseInteger(number) : std::nullopt;
        // Anything that is not the number of a value leaves its brace as text, and reading goes on
        // right behind it: "{{0}}" with 7 gives "{7}", as the second brace opens a placeholder.
        if (!place || *place >= static_cast<int64_t>(values.size())) {
            text += '{';
            at = open + 1;
            continue;
        }
        const FormatValue& value = values[*place];
        // A shape after the colon counts for numbers; a text value ignores it.
        text += colon != std::string_view::npos && value.number
                    ? Number(*value.number, inside.substr(colon + 1))
                    : value.text;
        at = close + 1;
    }
    return text;
}

}  // namespace lamp
