/*
 * Checks how text is broken into lines, coloured, sized, placed and fitted. Most cases go through
 * Shown, which lays out a text in a box and writes the lines back as one string, so that a case is
 * just a text, a width and the expected string. StyleOf gives the style that those cases and the
 * alignment test share. The last two tests read pen positions and sizes straight from the layout
 * instead.
 */
#include "engine/drawing/TextLayout.h"

#include <gtest/gtest.h>

#include "engine/base/Strings.h"

namespace lamp {

namespace {

TextStyle StyleOf(float size, Align align) {
    TextStyle style;
    style.size = size;
    style.align = align;
    return style;
}

// Lines with "|" between them; a letter in another colour or size is followed by it.
std::string Shown(std::string_view text, float width = 1000, Align align = Align::TopLeft) {
    const TextLayout layout(text, StyleOf(10, align), {width, 100});
    std::string all;
    for (const auto& line : layout.Lines()) {
        // The bar goes in front of a line once something is written, so an empty last line still
        // shows: "a\nb\n" becomes "a|b|".
        if (!all.empty()) all += "|";
        for (size_t i = line.begin; i < line.end; ++i) {
            const auto& glyph = layout.Glyphs()[i];
            all += FromCodePoints(std::u32string(1, glyph.c));
            // Red alone is written, scaled from 0..1 to 0..15: ff gives #15 and 00 gives #0. Green
            // and blue don't show, so cases must differ in red.
            if (glyph.colour) all += "#" + ToText(std::round(glyph.colour->r * 15));
            if (glyph.size != 10) all += "@" + ToText(glyph.size);
        }
    }
    return all;
}

}  // namespace

TEST(TextLayoutTest, TagsChangeWhatTheyHold) {
    // Tags may close out of order: in the second case </size> ends the size at c while the colour
    // runs on to c and ends before d. An unknown tag, or one that lacks its value, stays as plain
    // text.
    const std::pair<const char*, const char*> cases[] = {
        {"a<color=#f00>b</color>c", "ab#15c"},
        {"<size=20>a<color=#ff0000>b</size>c</color>d", "a@20b#15@20c#15d"},
        {"<color=#ff0000>a<color=#000000ff>b</color>c", "a#15b#0c#15"},
        {"<size=#26>a</size><size=22 >b", "a@26b@22"},
        {"1 < 2 <b>x</b> <color=red>", "1 < 2 <b>x</b> <color=red>"},
        {"a\nb\n", "a|b|"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(Shown(text), expected) << text;
}

TEST(TextLayoutTest, LinesBreakWhereTheirScriptAllows) {
    // At size 10 a Han or Kana letter is 10 wide, so 51 holds five. The full stop may not begin a
    // line, so 人 goes down with it. At 60 a break after 多く would leave seven letters for the
    // second line, one too many, so the phrase is split.
    const std::tuple<const char*, float, const char*> cases[] = {
        {"one two three", 45, "one two |three"},
        {"가나다 라마바사", 60, "가나다 |라마바사"},                        // Hangul words stay whole
        {"灯を守る人。暗闇", 51, "灯を守る|人。暗闇"},                      // Han and Kana break anywhere ...
        {"照亮黑暗。", 40, "照亮黑|暗。"},                                  // ... but not before a full stop
        {"経験値が多く手に入ります。", 70, "経験値が多く|手に入ります。"},  // after a phrase ...
        {"灯火が多く手に入ります。", 60, "灯火が多く手|に入ります。"},      // ... unless that costs a line
        {"unbreakable", 30, "unbre|akabl|e"},
    };
    for (const auto& [text, width, expected] : cases) EXPECT_EQ(Shown(text, width), expected) << text;
}

TEST(TextLayoutTest, ACentredParagraphEndsInALineWorthReading) {
    // Filling the first line would put twelve of the thirteen letters into 120 and leave a lone
    // full stop; here they divide six and seven. A line feed starts a new paragraph, balanced by
    // itself.
    const std::tuple<const char*, float, const char*> cases[] = {
        {"灯を守る人。暗闇を照らせ。", 120, "灯を守る人。|暗闇を照らせ。"},
        {"暗い道に小さな灯をともす", 110, "暗い道に小さな|灯をともす"},
        {"one two six ten\none two six ten", 65, "one two |six ten|one two |six ten"},
        {"one two six. Ten of ten", 100, "one two six. |Ten of ten"},
        {"unbreakable", 30, "unbre|akabl|e"},
    };
    for (const auto& [text, width, expected] : cases)
        EXPECT_EQ(Shown(text, width, Align::Centre), expected) << text;
}

TEST(TextLayoutTest, TextStandsWhereItsAlignmentSays) {
    const TextStyle style = StyleOf(20, Align::BottomRight);
    const Vector2 natural = TextLayout::NaturalSize("灯灯\n灯", style);
    // Two letters of 20 are 40 wide; two lines of 1.2 times 20 are 48 high.
    EXPECT_NEAR(natural.x, 40, 0.1);
    EXPECT_NEAR(natural.y, 48, 0.1);
    const TextLayout layout("灯灯\n灯", style, {100, 100});
    // The right edge is at 100, so the lines begin at 100 - 40 = 60 and 100 - 20 = 80. The line
    // feed has a glyph too, which makes the letter of the second line number 3. Pen y grows
    // upwards.
    EXPECT_NEAR(layout.Glyphs()[0].pen.x, 60, 0.1);
    EXPECT_NEAR(layout.Glyphs()[3].pen.x, 80, 0.1);
    EXPECT_NEAR(layout.Glyphs()[0].pen.y - layout.Glyphs()[3].pen.y, 24, 0.1);
    EXPECT_GT(layout.Glyphs()[3].pen.y, 0);
}

TEST(TextLayoutTest, TheLargestSizeThatFitsIsFound) {
    TextStyle style;
    style.wrap = false;
    // Unwrapped, four letters share a width of 100, which makes 25 each.
    EXPECT_EQ(TextLayout::FittingSize("灯灯灯灯", style, {100, 100}, 10, 60), 25);
    EXPECT_EQ(TextLayout::FittingSize("灯灯灯灯", style, {10, 100}, 12, 60), 12)
        << "never below the smallest";
    style.wrap = true;
    // Wrapped at 50, two letters fill a line of 100 and two lines take 2 * 60 = 120, exactly the
    // box. Anything larger leaves one letter to a line and four lines.
    EXPECT_EQ(TextLayout::FittingSize("灯灯灯灯", style, {100, 120}, 10, 60), 50);
}

}  // namespace lamp
