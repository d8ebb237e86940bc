/*
 * Checks UnkindWord against the game's own word list from two sides. Chosen lines show which word
 * is found, or an empty text if none is, and then the game's own texts must all pass. A change to
 * the list or to the matching has to satisfy both.
 */
#include "services/local/WordFilter.h"

#include "engine/Assets.h"
#include "services/Csv.h"
#include "services/local/ChartShelf.h"
#include "support/EngineTest.h"

namespace lamp {

struct WordFilterTest : EngineTest {
    const Json words = ChartShelf(assets.GameData()).Document("chat-words.json");
};

TEST_F(WordFilterTest, UnkindWordsAreFoundAndOrdinaryOnesThatContainThemAreNot) {
    // An ordinary word that contains an unkind one is let through, as "oxymoron" is. It must not
    // hide a real one later in the same line: the line with 間抜けさん is still caught. The word comes
    // back as the list has it, so "IDIOT" gives "idiot".
    const struct {
        const char *text, *word;
    } lines[] = {{"You IDIOT!", "idiot"},
                 {"what a loser", "loser"},
                 {"come closer, I am a sore loser", ""},
                 {"an oxymoron", ""},
                 {"이 멍청이야", "멍청이"},
                 {"또라이벌이 나타났다", ""},
                 {"このアホ！", "アホ"},
                 {"アホウドリを見た", ""},
                 {"この間抜け", "間抜け"},
                 {"2時間抜けます", ""},
                 {"2時間抜けます、間抜けさん", "間抜け"},
                 {"你這笨蛋", "笨蛋"},
                 {"我的電腦殘影很多", ""}};
    for (const auto& line : lines) EXPECT_EQ(UnkindWord(line.text, words), line.word) << line.text;
}

// Thousands of ordinary sentences in four languages.
TEST_F(WordFilterTest, NothingThatTheGameSaysIsRefused) {
    for (const char* file : {"charts/StringChart.csv", "chat.csv", "guild-chat.csv"}) {
        const Json rows = ReadCsv(assets.GameData() / file);
        // Without rows the loops below would check nothing and pass.
        ASSERT_FALSE(rows.empty()) << file;
        for (const Json& row : rows)
            for (const Json& text : row) EXPECT_EQ(UnkindWord(text, words), "") << text;
    }
}

}  // namespace lamp
