/*
 * Turns a node of a picture's description into SVG text, either stars or a ridge with icons
 * growing on it. Draw() seeds the generator and then hands the node on; numbers come from
 * attributes, or from defaults where these are missing. A ridge first works out its heights, which
 * the icons then use to find their footing. All chance comes from one generator, so the order of
 * the Between() calls is part of the result: another call in the middle changes everything after
 * it.
 */
#include "engine/drawing/Scenery.h"

#include <fmt/format.h>

namespace lamp {

bool Scenery::Has(std::string_view kind) {
    return kind == "ridge" || kind == "stars";
}

std::string Scenery::Draw(pugi::xml_node node) {
    // Seeding for each node makes its shapes the same every time, whatever was drawn before.
    chance.seed(ToInt(Numbers(node, "seed", {1})[0]) * 7919 + 17);
    return std::string_view(node.name()) == "stars" ? Stars(node) : Ridge(node);
}

std::vector<float> Scenery::Numbers(pugi::xml_node node, const char* name,
                                    std::vector<float> otherwise) const {
    std::vector<float> numbers;
    // Defaults are taken whole or not at all: a size with one number where two are needed becomes
    // 60 and 90. That way callers can index as many numbers as their default has.
    if (!ParseFloats(scope.Fill(node.attribute(name).value()), numbers) || numbers.size() < otherwise.size())
        return otherwise;
    return numbers;
}

float Scenery::Between(float low, float high) {
    // Both ends can come up, so a caller that makes an index of it has to stay below the upper
    // one.
    const auto part = static_cast<float>(chance() - chance.min()) / (chance.max() - chance.min());
    return low + (high - low) * part;
}

static std::string Pair(float x, float y) {
    return fmt::format("{:.1f} {:.1f} ", x, y);
}

// From `y` down to the lower edge; `height` high, with so many `waves`; `rough` ones are mountains.
std::string Scenery::Ridge(pugi::xml_node node) {
    const float y = Numbers(node, "y", {view.y / 2})[0], height = Numbers(node, "height", {view.y / 8})[0];
    const float waves = Numbers(node, "waves", {3})[0], rough = Numbers(node, "rough", {0})[0];
    constexpr int steps = 96;
    std::vector<float> heights(steps + 1, y);
    float strength = height / 2;
    // Adds ever finer and weaker waves. With 3 waves, a height of 100 and no roughness these are
    // 3, 6, 12 and 24 waves with strengths of 50, 17.5, 6.1 and 2.1; 48 would be too fine for 96
    // steps.
    for (float count = waves; count < steps / 3.f && strength > 0.5f; count *= 2) {
        const float shift = Between(0, 6.2832f);
        for (int i = 0; i <= steps; ++i) {
            // A whole number of waves brings the last height back to the first, so the edges meet.
            const float angle = 6.2832f * std::round(count) * i / steps + shift;
            // Sharp where the sine crosses zero. It is subtracted below because y grows downwards,
            // so the points face up.
            const float peak = 1 - 2 * std::abs(std::sin(angle / 2 + shift));
            // Half angles close the ring only for even counts.
            const bool canPeak = static_cast<int>(std::round(count)) % 2 == 0;
            heights[i] +=
                strength * (canPeak ? std::sin(angle) * (1 - rough) - peak * rough : std::sin(angle));
        }
        strength *= 0.35f + 0.15f * rough;
    }
    // The outline starts at the lower left corner, follows the heights to the right and closes
    // through the lower right corner.
    std::string path = fmt::format("M{}L", Pair(0, view.y));
    for (int i = 0; i <= steps; ++i) path += Pair(view.x * i / steps, heights[i]);
    // These go before the ridge in the SVG, so the ridge covers their feet.
    std::string shapes;
    for (const pugi::xml_node child : node.children())
        if (std::string_view(child.name()) == "grow") shapes += Grown(child, heights);
    return fmt::format("{}<path fill=\"{}\" d=\"{}L{}Z\"/>", shapes,
                       scope.Fill(node.attribute("fill").value()), path, Pair(view.x, view.y));
}

std::string Scenery::IconAt(const std::string& shapes, Vector2 foot, float size, bool isMirrored) const {
    const float scale = size / 512;
    // Read from the right: the icon's point at 256, 496 moves to the origin, is scaled there and
    // then lands on the foot. Mirroring therefore leaves the foot in place.
    return fmt::format("<g transform=\"translate({}) scale({} {}) translate(-256 -496)\">{}</g>",
                       Pair(foot.x, foot.y), isMirrored ? -scale : scale, scale, shapes);
}

std::string Scenery::Grown(pugi::xml_node node, const std::vector<float>& heights) {
    std::vector<std::string> kinds;
    for (const std::string& name : Split(scope.Fill(node.attribute("icon").value()), " "))
        kinds.push_back(source.IconShapes(name));
    const int count = ToInt(Numbers(node, "count", {5})[0]);
    const auto size = Numbers(node, "size", {60, 90});
    const float sink = Numbers(node, "sink", {4})[0];
    std::string grown = fmt::format("<g fill=\"{}\">", scope.Fill(node.attribute("fill").value()));
    for (int i = 0; i < count; ++i) {
        // Each icon keeps to its own share of the width: with 5 on 1000, the third stands between
        // 420 and 580.
        const float x = view.x * (i + Between(0.1f, 0.9f)) / count, side = Between(size[0], size[1]);
        const size_t step = static_cast<size_t>(x / view.x * static_cast<float>(heights.size() - 1));
        // A positive sink sets the foot below the ridge line.
        const Vector2 foot{x, heights[step] + sink};
        // The factor stays under 1 so that the index never reaches the number of kinds.
        const std::string& shapes = kinds[static_cast<size_t>(Between(0, 0.999f) * kinds.size())];
        const bool isMirrored = Between(0, 1) < 0.5f;
        grown += IconAt(shapes, foot, side, isMirrored);
        // An icon that sticks out at one edge is drawn again a full width away, so its other half
        // shows at the opposite edge.
        if (x < side / 2) grown += IconAt(shapes, foot + Vector2{view.x, 0}, side, isMirrored);
        if (x > view.x - side / 2) grown += IconAt(shapes, foot - Vector2{view.x, 0}, side, isMirrored);
    }
    return grown + "</g>";
}

std::string Scenery::Stars(pugi::xml_node node) {
    const int count = ToInt(Numbers(node, "count", {60})[0]);
    const auto area = Numbers(node, "area", {0, 0, view.x, view.y / 2});  // left, top, right, bottom
    const auto size = Numbers(node, "size", {0.6f, 2.4f});
    std::string stars = fmt::format("<g fill=\"{}\">", scope.Fill(node.attribute("fill").value()));
    for (int i = 0; i < count; ++i) {
        const float x = Between(area[0], area[2]), y = Between(area[1], area[3]);
        // The cube makes large stars scarce: halfway, at 0.5, the radius is only 0.83 of a
        // possible 2.4.
        const float rare = Between(0, 1), r = size[0] + (size[1] - size[0]) * rare * rare * rare;
        if (rare < 0.93f) {
            stars += fmt::format("<circle cx=\"{:.1f}\" cy=\"{:.1f}\" r=\"{:.2f}\" opacity=\"{:.2f}\"/>", x,
                                 y, r, 0.35f + 0.65f * rare);
            continue;
        }
        // The largest few get four points: long arms alternate with a narrow waist around the
        // middle.
        const float arm = r * 3.2f, waist = r * 0.45f;
        stars += "<path d=\"M";
        for (const Vector2 point : {Vector2{0, -arm},
                                    {waist, -waist},
                                    {arm, 0},
                                    {waist, waist},
                                    {0, arm},
                                    {-waist, waist},
                                    {-arm, 0},
                                    {-waist, -waist}})
            stars += Pair(x + point.x, y + point.y);
        stars += "Z\"/>";
    }
    return stars + "</g>";
}

}  // namespace lamp
