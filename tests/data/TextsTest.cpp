/*
 * Reads two string tables from the working folder and checks each row for a unique key, four
 * filled languages and equal placeholders. The Korean text sets the placeholders that the others
 * must have.
 */
#include <gtest/gtest.h>

#include <set>

#include "services/Csv.h"

// What players read, as translators leave it: the texts built into the game and those of the string chart.

namespace lamp {

static std::set<std::string> Placeholders(const std::string& text) {
    std::set<std::string> found;
    // The closing brace is left out, so "{0} of {1}" gives "{0" and "{1". A brace that is never
    // closed takes the rest of the text with it. As a set, the result ignores order and
    // repetition, which translations may change.
    for (size_t start = text.find('{'); start != std::string::npos; start = text.find('{', start + 1))
        found.insert(text.substr(start, text.find('}', start) - start));
    return found;
}

TEST(Texts, EveryKeyStandsOnceInFourLanguagesWithTheSamePlaceholders) {
    // Shared by both files, so a key that stands in each of them counts as a duplicate too.
    std::set<std::string> keys;
    for (const char* file : {"assets/LocalString/LocalStringChart.csv", "gamedata/charts/StringChart.csv"}) {
        const Json rows = ReadCsv(file);
        ASSERT_GT(rows.size(), 0u) << file;
        for (const Json& row : rows) {
            const auto key = row.at("String_Id").get<std::string>();
            EXPECT_TRUE(keys.insert(key).second) << key << " is written twice";
            const auto expected = Placeholders(row.at("Kr").get<std::string>());
            for (const char* language : {"Kr", "Eng", "JP", "CN"}) {
                const auto text = row.at(language).get<std::string>();
                EXPECT_FALSE(text.empty()) << key << " lacks " << language;
                EXPECT_EQ(Placeholders(text), expected) << key << ": " << text;
            }
        }
    }
}

}  // namespace lamp
