/*
 * Searches a text for listed words: the text is put in small letters, ordinary words are cut out,
 * and the rest is compared by code points, so that a hit's neighbours are whole letters.
 */
#include "services/local/WordFilter.h"

#include "engine/base/Strings.h"

namespace lamp {

static std::string InSmallLetters(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

static bool AreOfOneWord(char32_t left, char32_t right) {
    const auto isLatin = [](char32_t c) { return (c >= U'a' && c <= U'z') || (c >= 0xC0 && c < 0x250); };
    const auto isKatakana = [](char32_t c) { return c >= U'ァ' && c <= U'ー'; };
    return (isLatin(left) && isLatin(right)) || (isKatakana(left) && isKatakana(right));
}

static bool Holds(const std::u32string& text, const std::u32string& word) {
    // A hit inside a longer word does not end the search: in "losers, loser" the one at 0 is
    // passed over and the one at 8 counts.
    for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1)) {
        const size_t end = at + word.size();
        const bool goesOn = (at > 0 && AreOfOneWord(text[at - 1], text[at])) ||
                            (end < text.size() && AreOfOneWord(text[end - 1], text[end]));
        if (!goesOn) return true;
    }
    return false;
}

std::string UnkindWord(const std::string& text, const Json& words) {
    // Only the text is changed, so the list itself has to be in small letters.
    const std::string spoken = InSmallLetters(text);
    for (const auto& [word, ordinaryWords] : words.items()) {
        std::string rest = spoken;
        // The space keeps the letters on either side from joining into a new word.
        for (const std::string ordinary : ordinaryWords) rest = Replaced(rest, ordinary, " ");
        if (Holds(CodePoints(rest), CodePoints(word))) return word;
    }
    return "";
}

}  // namespace lamp
