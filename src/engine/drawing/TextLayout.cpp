/*
 * Turns a string into glyphs with pen positions inside a rectangle. The constructor runs its steps
 * in a fixed order, each building on what the one before left in `glyphs` and `lines`: Read
 * resolves tags and measures, Break cuts at the width, EvenOut rebalances centred paragraphs and
 * PlaceIn sets the pens. NaturalSize stops after Break, as a size needs no positions, and
 * FittingSize calls it repeatedly to search for a font size. Lines are index ranges into `glyphs`,
 * so nothing may be inserted there once Break has run.
 */
#include "engine/drawing/TextLayout.h"

#include <limits>

#include "engine/base/Strings.h"
#include "engine/drawing/Fonts.h"

namespace lamp {

// Relies on Align listing three rows of three from the top left. Right is 5: 5 % 3 = 2 gives x =
// 1, and 5 / 3 = 1 gives y = 0.5.
Vector2 PointOf(Align align) {
    const int at = static_cast<int>(align);
    return {static_cast<float>(at % 3) / 2, 1 - static_cast<float>(at / 3) / 2};
}

namespace {

constexpr float tolerance = 0.01f;

// Of "<name=value>"; empty when it is another tag.
std::string TagValue(std::string_view tag, std::string_view name) {
    // The 3 counts both brackets and the equals sign. The length is tested before the index is
    // used, so a short or empty tag is turned away first. In "<size=20>" the value begins at 6 and
    // is 9 - 4 - 3 = 2 long.
    if (!tag.substr(std::min<size_t>(1, tag.size())).starts_with(name) || tag.size() < name.size() + 3 ||
        tag[name.size() + 1] != '=')
        return {};
    return Trimmed(tag.substr(name.size() + 2, tag.size() - name.size() - 3));
}

bool IsBlank(char32_t c) {
    return c == ' ' || c == '\t' || c == 0x3000;
}
bool IsIdeograph(char32_t c) {  // Han and Kana; Hangul words are kept together
    return (c >= 0x2E80 && c <= 0xA4CF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFF00 && c <= 0xFFEF) ||
           c >= 0x20000;
}
bool StaysWithPrevious(char32_t c) {
    static constexpr std::u32string_view all =
        U"、。，．・：；？！ー）」』】〉》〕ぁぃぅぇぉっゃゅょァィゥェォッャュョ)]},.!?:;%";
    return all.find(c) != all.npos;
}
bool StaysWithNext(char32_t c) {
    static constexpr std::u32string_view all = U"（「『【〈《〔([{";
    return all.find(c) != all.npos;
}
bool CanBreakBetween(char32_t left, char32_t right) {
    // No break comes before a blank, so blanks hang at the end of a line, where LineOf leaves them
    // out of the width.
    if (IsBlank(right) || StaysWithPrevious(right) || StaysWithNext(left)) return false;
    return IsBlank(left) || IsIdeograph(left) || IsIdeograph(right);
}
bool IsPause(char32_t c) {
    static constexpr std::u32string_view all = U"、。，．：；？！,.!?:;";
    return all.find(c) != all.npos;
}

using Glyphs = std::vector<TextLayout::Glyph>;

TextLayout::Line LineOf(const Glyphs& glyphs, const TextStyle& style, size_t begin, size_t end) {
    TextLayout::Line line{begin, end, 0, 0};
    float x = 0, largest = 0;
    for (size_t i = begin; i < end; ++i) {
        x += glyphs[i].advance;
        // Taken before the spacing is added and only at visible glyphs, so neither trailing blanks
        // nor the last spacing count. Two glyphs of 10 and a blank of 5 with spacing 2 give 10 + 2
        // + 10 = 22.
        if (!IsBlank(glyphs[i].c)) line.width = x;
        x += style.letterSpacing;
        largest = std::max(largest, glyphs[i].size);
    }
    // An empty line has no glyph to measure and is as high as the style's own size makes it.
    line.height = Fonts::lineHeight * (largest > 0 ? largest : style.size);
    return line;
}

bool IsHiragana(char32_t c) {
    return c >= 0x3041 && c <= 0x309F;
}
// Japanese has no blanks, but most phrases end in Hiragana and the next begins with something else.
bool EndsPhrase(char32_t left, char32_t right) {
    const bool isPolitePrefix = left == U'お' || left == U'ご';
    return left == U'、' || left == U'。' || (IsHiragana(left) && !isPolitePrefix && !IsHiragana(right));
}
// The last one in the second half of a line; without one, the line's end.
size_t PhraseEnd(const Glyphs& glyphs, size_t begin, size_t end) {
    // Reads glyphs[end], so a glyph must stand there; Break asks only for wrapped lines, where one
    // does. With begin 0 and end 10 it tries 10 down to 6, so a line keeps more than half of its
    // glyphs.
    for (size_t i = end; i > begin + (end - begin) / 2; --i)
        if (CanBreakBetween(glyphs[i - 1].c, glyphs[i].c) && EndsPhrase(glyphs[i - 1].c, glyphs[i].c))
            return i;
    return end;
}

// How much a line that begins at the glyph disturbs a reader: not after a pause, most within a word.
float Roughness(const Glyphs& glyphs, size_t at) {
    // `at` must be above 0; EvenOut begins its search after the first glyph of the upper line.
    size_t last = at - 1;
    while (last > 0 && IsBlank(glyphs[last].c)) --last;
    if (IsPause(glyphs[last].c)) return 0;
    const bool isBetweenWords = last < at - 1 || EndsPhrase(glyphs[last].c, glyphs[at].c);
    return isBetweenWords ? 0.35f : 0.55f;
}

// A centred paragraph doesn't end in a line of one word: its last two lines share what they hold.
void EvenOut(std::vector<TextLayout::Line>& lines, const Glyphs& glyphs, const TextStyle& style,
             float width) {
    for (size_t i = 1; i < lines.size(); ++i) {
        const size_t begin = lines[i - 1].begin, end = lines[i].end;
        // A line break character belongs to no line, so it leaves a gap of one between two lines;
        // a wrapped line begins exactly where the last one ended.
        const bool isWrapped = lines[i].begin == lines[i - 1].end;
        const bool isLast = i + 1 == lines.size() || lines[i + 1].begin > end;
        if (!isWrapped || !isLast) continue;
        float least = std::numeric_limits<float>::max();
        for (size_t at = end - 1; at > begin; --at) {
            if (!CanBreakBetween(glyphs[at - 1].c, glyphs[at].c)) continue;
            const auto upper = LineOf(glyphs, style, begin, at), lower = LineOf(glyphs, style, at, end);
            if (std::max(upper.width, lower.width) > width + tolerance) continue;
            // Relative, so that it can be weighed against Roughness. Widths 70 and 50 between
            // words cost 20 / 120 + 0.35 = 0.52; 80 and 40 after a comma cost 40 / 120 + 0 = 0.33
            // and win. When no break fits, both lines stay as Break made them.
            const float difference = std::abs(upper.width - lower.width) / (upper.width + lower.width);
            const float cost = difference + Roughness(glyphs, at);
            if (cost >= least) continue;
            least = cost;
            lines[i - 1] = upper;
            lines[i] = lower;
        }
    }
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vector2 area) : style(style) {
    Read(text);
    Break(style.wrap ? area.x : -1);
    if (PointOf(style.align).x == 0.5f) EvenOut(lines, glyphs, style, area.x);
    PlaceIn(area);
}

Vector2 TextLayout::NaturalSize(std::string_view text, const TextStyle& style, float width) {
    TextLayout layout;
    layout.style = style;
    layout.Read(text);
    layout.Break(width);
    return layout.Size();
}

// Halves the range of whole sizes, which assumes that a text that fits at one size fits at any
// smaller one. `smallest` is never tried and comes back even if the text is too large for it.
// Glyphs inside a size tag keep their own size throughout.
float TextLayout::FittingSize(std::string_view text, TextStyle style, Vector2 area, float smallest,
                              float largest) {
    const auto fits = [&](float size) {
        style.size = size;
        const Vector2 needed = NaturalSize(text, style, style.wrap ? area.x : -1);
        return needed.x <= area.x + tolerance && needed.y <= area.y + tolerance;
    };
    int low = ToInt(smallest), high = ToInt(largest);
    while (low < high) {
        // Rounded up, or low 10 and high 11 would give 10 again and the loop would never end.
        const int middle = (low + high + 1) / 2;
        if (fits(static_cast<float>(middle)))
            low = middle;
        else
            high = middle - 1;
    }
    return static_cast<float>(low);
}

void TextLayout::Read(std::string_view text) {
    struct Tag {
        std::string_view name;
        std::optional<Colour> colour;
        float size = 0;
    };
    std::vector<Tag> open;
    const auto add = [&](std::string_view plain) {
        Glyph glyph{0, style.size, {}, 0, {}};
        // Outer tags come first, so the innermost colour and size win, each on its own.
        for (const Tag& tag : open) {
            if (tag.colour) glyph.colour = tag.colour;
            if (tag.size > 0) glyph.size = tag.size;
        }
        for (const char32_t c : CodePoints(plain)) {
            glyph.c = c;
            // Without letter spacing, which LineOf, LineEnd and PlaceIn each add themselves.
            glyph.advance = c == '\n' ? 0 : fonts.Advance(c, style.bold) * glyph.size;
            glyphs.push_back(glyph);
        }
    };
    if (!style.isRich) return add(text);
    while (!text.empty()) {
        const size_t plain = std::min(text.find('<'), text.size());
        add(text.substr(0, plain));
        text.remove_prefix(plain);
        if (text.empty()) return;
        // Without a closing bracket, npos + 1 wraps to 0 and the tag is empty.
        const size_t length = text.find('>') + 1;
        const std::string_view tag = text.substr(0, length);
        if (tag == "</color>" || tag == "</size>") {
            const std::string_view name = tag.substr(2, length - 3);
            // Searches from the innermost tag outwards, so tags may close in another order than
            // they opened. A closing tag without a partner is swallowed.
            const auto last =
                std::find_if(open.rbegin(), open.rend(), [&](const Tag& each) { return each.name == name; });
            if (last != open.rend()) open.erase(std::next(last).base());
        } else if (const auto colour = ParseColour(TagValue(tag, "color"))) {
            open.push_back({"color", colour});
        } else if (const auto size = ParseNumber(Replaced(TagValue(tag, "size"), "#", ""))) {
            open.push_back({"size", {}, static_cast<float>(*size)});
        } else {
            // Only the bracket is taken as plain text; reading goes on right behind it, so a real
            // tag further on still counts.
            add("<");
            text.remove_prefix(1);
            continue;
        }
        text.remove_prefix(length);
    }
}

void TextLayout::Break(float width) {
    const auto isWrapped = [&](size_t end) { return end < glyphs.size() && glyphs[end].c != '\n'; };
    // Counts the lines from here to the end of the paragraph when each is filled as far as it
    // goes.
    const auto linesFrom = [&](size_t begin) {
        int count = 1;
        while (isWrapped(begin = LineEnd(begin, width))) ++count;
        return count;
    };
    for (size_t begin = 0;;) {
        size_t end = LineEnd(begin, width);
        if (isWrapped(end)) {
            // The shorter line is taken only if the rest of the paragraph needs no more lines than
            // before; a nicer break never makes the text higher.
            const size_t phrase = PhraseEnd(glyphs, begin, end);
            if (phrase < end && linesFrom(phrase) == linesFrom(end)) end = phrase;
        }
        lines.push_back(LineOf(glyphs, style, begin, end));
        if (end == glyphs.size()) return;
        // Skips a line break but nothing at a wrap. An empty text still gets one line, and a text
        // that ends in a line break gets an empty last one.
        begin = end + (glyphs[end].c == '\n');
    }
}

// Returns the index after the line's last glyph. With advances of 10 and a width of 50, "go home"
// overflows at the m, 60 wide, and goes back to the break at 3. Every line takes at least one
// glyph, however narrow the width, or Break would not come to an end.
size_t TextLayout::LineEnd(size_t begin, float width) const {
    size_t lastBreak = begin;
    float x = 0;
    for (size_t i = begin; i < glyphs.size(); ++i) {
        const char32_t c = glyphs[i].c;
        if (c == '\n') return i;
        if (i > begin && CanBreakBetween(glyphs[i - 1].c, c)) lastBreak = i;
        x += glyphs[i].advance;
        const bool isTooLong = width >= 0 && x > width + tolerance && !IsBlank(c);
        if (isTooLong && i > begin)
            return lastBreak > begin ? lastBreak : i;  // a word longer than a line is cut
        x += style.letterSpacing;
    }
    return glyphs.size();
}

Vector2 TextLayout::Size() const {
    // Begins one spacing below zero, because the loop adds one for each line while only the gaps
    // between lines count.
    Vector2 size{0, -style.lineSpacing};
    for (const Line& line : lines) {
        size.x = std::max(size.x, line.width);
        size.y += line.height + style.lineSpacing;
    }
    return size;
}

void TextLayout::PlaceIn(Vector2 area) {
    const Vector2 point = PointOf(style.align);
    const float height = Size().y;
    // y grows upwards. Centred in 100, a text 40 high begins at 0.5 * 60 + 40 = 70 and ends at 30;
    // one that is too high sticks out equally at both ends.
    float top = point.y * (area.y - height) + height;
    for (const Line& line : lines) {
        Vector2 pen{point.x * (area.x - line.width), top - line.height * Fonts::ascent / Fonts::lineHeight};
        for (size_t i = line.begin; i < line.end; ++i) {
            glyphs[i].pen = pen;
            pen.x += glyphs[i].advance + style.letterSpacing;
        }
        top -= line.height + style.lineSpacing;
    }
}

}  // namespace lamp
