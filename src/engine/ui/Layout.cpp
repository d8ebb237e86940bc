/*
 * Sizes and places the children of rows, columns and grids, fits rectangles to their text or
 * layout, and enlarges content while there is room. Rebuild does it at once for what lies below
 * one rectangle. RebuildShown goes through the list that Enabled and Disabled keep, and arranges
 * those whose inputs give another sum than after their last arranging. Both work in rounds,
 * because a size set by one arranger can be an input of another.
 */
#include "engine/ui/Layout.h"

#include <bit>

#include "engine/drawing/Fonts.h"

namespace lamp {

DESCRIBE(Arranger, Component)
DESCRIBE(LayoutGroup, Arranger, padding, align)
DESCRIBE(Row, LayoutGroup, spacing, stretch)
DESCRIBE(Column, LayoutGroup, spacing, stretch)
DESCRIBE(Grid, LayoutGroup, spacing, cellSize, columns)
DESCRIBE(SizeFitter, Arranger)
DESCRIBE_SETTERS(SizeFitter,
                 {MakeField("fitWidth", &SizeFitter::width), MakeField("fitHeight", &SizeFitter::height)})
DESCRIBE(Enlarger, Arranger, largest)
DESCRIBE(GroupOpacity, Component, opacity)

namespace {

struct Shown {
    Arranger* arranger;
    uint64_t arrangedFor;  // its inputs then
};
// Raw pointers, so Disabled has to take an arranger out before it goes away.
std::vector<Shown> shown;
// Set by Resize and read by ArrangeAll: a mere change of place asks for no further round.
bool hasChanged = false;

void Resize(Rect& rect, Vector2 size) {
    // Smaller differences are left, so that rounding does not keep the rounds going.
    constexpr float tolerance = 0.01f;
    if ((size - rect.Size()).Length() < tolerance) return;
    rect.SetSize(size);
    hasChanged = true;
}

std::vector<Rect*> Arranged(const SceneObject& parent) {
    std::vector<Rect*> children;
    parent.ForEachChild([&](SceneObject& child) {
        Rect* rect = child.GetRect();
        if (child.IsActive() && rect && rect->anchorMin == rect->anchorMax) children.push_back(rect);
    });
    return children;
}

// What its text or layout needs; where it has neither, the size that it has.
Vector2 NaturalSizeOf(const Rect& rect) {
    if (const auto group = rect.Get<LayoutGroup>()) return group->NaturalSize();
    if (const auto text = rect.Get<Text>()) return {text->PreferredWidth(), text->PreferredHeight()};
    return rect.Size();
}

// Works out the size without setting it, so a parent can count with a child's fitted size before
// the child's own fitter has run.
Vector2 Fitted(const Rect& rect) {
    Vector2 size = rect.Size();
    const auto fitter = rect.Get<SizeFitter>();
    if (!fitter || !fitter->IsEnabled() || (!fitter->width && !fitter->height)) return size;
    const Vector2 natural = NaturalSizeOf(rect);
    if (fitter->width) size.x = natural.x;
    if (fitter->height) size.y = natural.y;
    return size;
}

void Place(Rect& rect, Vector2 low) {  // from the parent's lower left
    const Ref<Rect> parent = rect.ParentRect();
    // Local positions run from pivot to pivot. In a parent 200 wide, a child 50 wide with low.x 10
    // and both pivots at 0.5 gets 10 - 100 + 25 = -65. The child's size has to be set before.
    const Vector2 place = low - parent->pivot * parent->Size() + rect.pivot * rect.Size();
    rect.Object().SetLocalPosition({place.x, place.y, rect.Object().LocalPosition().z});
}

struct Room {  // inside the padding, from the lower left
    Vector2 low, size;
};
Room Inside(const LayoutGroup& group) {
    const Vector2 whole = group.Object().GetRect()->Size();
    const Padding& p = group.padding;
    return {{float(p.left), float(p.bottom)},
            whole - Vector2{float(p.left + p.right), float(p.top + p.bottom)}};
}
Vector2 WithPadding(const LayoutGroup& group, Vector2 size) {
    const Padding& p = group.padding;
    return size + Vector2{float(p.left + p.right), float(p.top + p.bottom)};
}

// One after the other along x, or down along y.
void ArrangeLine(const LayoutGroup& group, float spacing, bool stretch, bool isRow) {
    const auto children = Arranged(group.Object());
    const Room room = Inside(group);
    // Starts one gap short, as the loop adds a gap with each child: three of 50 with spacing 10
    // make -10 + 3 * 60 = 170.
    float length = -spacing;
    for (Rect* child : children) {
        Vector2 size = Fitted(*child);
        if (stretch) (isRow ? size.y : size.x) = isRow ? room.size.y : room.size.x;
        Resize(*child, size);
        length += (isRow ? size.x : size.y) + spacing;
    }
    const Vector2 point = PointOf(group.align);
    const float slack = isRow ? room.size.x - length : room.size.y - length;
    // A column starts from its upper edge: with a room of 300, a length of 170 and point.y 0.5
    // that is 300 - 65 = 235, and the last child ends at 65.
    float at = isRow ? slack * point.x : room.size.y - slack * (1 - point.y);
    for (Rect* child : children) {
        const Vector2 size = child->Size();
        if (!isRow) at -= size.y;
        Place(*child, room.low + (isRow ? Vector2{at, (room.size.y - size.y) * point.y}
                                        : Vector2{(room.size.x - size.x) * point.x, at}));
        at += isRow ? size.x + spacing : -spacing;
    }
}

Vector2 LineSize(const LayoutGroup& group, float spacing, bool isRow) {
    Vector2 size;
    float length = -spacing;
    for (const Rect* child : Arranged(group.Object())) {
        const Vector2 own = Fitted(*child);
        length += (isRow ? own.x : own.y) + spacing;
        size = {std::max(size.x, own.x), std::max(size.y, own.y)};
    }
    (isRow ? size.x : size.y) = std::max(length, 0.f);
    return WithPadding(group, size);
}

// All that a layout depends on, in one number: comparing it is a fraction of the work of arranging.
class Inputs {
 public:
    void Add(uint64_t part) {
        sum = (sum ^ part) * 0x9E3779B97F4A7C15;
        // The product's low bits depend on low bits alone, so the upper half is folded down for
        // the next part to mix with.
        sum ^= sum >> 32;
    }
    void Add(float a, float b) { Add(std::bit_cast<uint64_t>(Vector2{a, b})); }
    void Add(Vector2 v) { Add(v.x, v.y); }
    void Add(const Padding& p) {
        Add(float(p.left), float(p.right));
        Add(float(p.top), float(p.bottom));
    }
    void Add(const Text& text) {
        Add(std::hash<std::string>()(text.text));
        Add(text.fontSize, text.letterSpacing);
        Add(text.lineSpacing, float(text.bold + 2 * text.wrap + 4 * text.isRich));
    }
    uint64_t Sum() const { return sum; }

 private:
    uint64_t sum = 0;
};

uint64_t InputsOf(const Arranger& arranger) {
    Inputs inputs;
    const SceneObject& object = arranger.Object();
    inputs.Add(object.GetRect()->Size());
    inputs.Add(object.GetRect()->pivot);
    // Text sizes hang on the fonts, so another version has to change the sum too.
    inputs.Add(static_cast<uint64_t>(fonts.Version()));
    object.ForEachComponent([&](const Component& component) {
        const std::type_info& type = typeid(component);
        const auto addLine = [&](const auto& line) {
            inputs.Add(line.padding);
            inputs.Add(line.spacing, float(static_cast<int>(line.align) * 2 + line.stretch));
        };
        if (type == typeid(Text)) inputs.Add(static_cast<const Text&>(component));
        if (type == typeid(Row)) addLine(static_cast<const Row&>(component));
        if (type == typeid(Column)) addLine(static_cast<const Column&>(component));
        if (type == typeid(SizeFitter)) {
            const auto& fitter = static_cast<const SizeFitter&>(component);
            inputs.Add(float(fitter.width), float(fitter.height));
        }
        if (type == typeid(Enlarger) && object.GetRect()->ParentRect())
            inputs.Add(object.GetRect()->ParentRect()->Size());
        if (type == typeid(Grid)) {
            const auto& grid = static_cast<const Grid&>(component);
            inputs.Add(grid.padding);
            inputs.Add(grid.spacing);
            inputs.Add(grid.cellSize);
            inputs.Add(float(grid.columns), float(static_cast<int>(grid.align)));
        }
    });
    // Children's own texts are not read here. Where a fitter resizes a child to a new text, the
    // child's extraSize changes and with it this sum, by the next round.
    object.ForEachChild([&](const SceneObject& child) {
        const Rect* rect = child.GetRect();
        if (!child.IsActive() || !rect) return;
        for (const Vector2& part :
             {rect->anchorMin, rect->anchorMax, rect->pivot, rect->anchoredPosition, rect->extraSize})
            inputs.Add(part);
    });
    return inputs.Sum();
}

int Depth(const SceneObject& object) {
    int depth = 0;
    for (Ref<SceneObject> at = object.Parent(); at; at = at->Parent()) ++depth;
    return depth;
}

// Outer ones give room to inner ones, and these sizes back: repeated until nothing changes.
void ArrangeAll(const std::vector<Ref<Arranger>>& arrangers) {
    constexpr int mostRounds = 5;
    // Lets the first round run; a later one runs only if Resize changed something in the round
    // before. The limit ends it where two arrangers keep undoing each other.
    hasChanged = true;
    for (int round = 0; round < mostRounds && std::exchange(hasChanged, false); ++round)
        for (const Ref<Arranger>& each : arrangers)
            if (each && each->IsEnabled() && each->Object().GetRect()) each->Arrange();
}

}  // namespace

void Arranger::Enabled() {
    // The sum 0 stands for not arranged yet, so the next RebuildShown takes it up.
    shown.push_back({this, 0});
}

void Arranger::Disabled() {
    std::erase_if(shown, [this](const Shown& each) { return each.arranger == this; });
}

void Row::Arrange() {
    ArrangeLine(*this, spacing, stretch, true);
}
Vector2 Row::NaturalSize() const {
    return LineSize(*this, spacing, true);
}

void Column::Arrange() {
    ArrangeLine(*this, spacing, stretch, false);
}
Vector2 Column::NaturalSize() const {
    return LineSize(*this, spacing, false);
}

static int ColumnsOf(const Grid& grid, float width) {
    if (grid.columns > 0) return grid.columns;
    // n cells need n - 1 gaps, hence one spacing more in the width: 320 with cells of 100 and
    // spacing 10 gives 330 / 110 = 3. The small extra keeps an exact fit from losing a column to
    // rounding.
    return std::max(1, ToInt((width + grid.spacing.x + 0.01f) / (grid.cellSize.x + grid.spacing.x)));
}

void Grid::Arrange() {
    const auto children = Arranged(Object());
    const Room room = Inside(*this);
    const int across = ColumnsOf(*this, room.size.x), count = static_cast<int>(children.size());
    const Vector2 step = cellSize + spacing, point = PointOf(align);
    // Five children in three columns take (5 + 2) / 3 = 2 rows; cells of 100 with spacing 10 then
    // need 320 by 210. With fewer children than columns their own number counts, so a short single
    // row is aligned by its real width.
    const Vector2 needed =
        step * Vector2{float(std::min(across, count)), float((count + across - 1) / across)} - spacing;
    const Vector2 slack = (room.size - needed) * point;
    for (int i = 0; i < count; ++i) {
        Resize(*children[i], cellSize);
        const float x = step.x * static_cast<float>(i % across);
        const float y = needed.y - cellSize.y - step.y * static_cast<float>(i / across);
        Place(*children[i], room.low + slack + Vector2{x, y});
    }
}

Vector2 Grid::SizeWithin(float width) const {
    const int count = static_cast<int>(Arranged(Object()).size());
    if (count == 0) return WithPadding(*this, {});
    const int across = ColumnsOf(*this, width - static_cast<float>(padding.left + padding.right));
    return WithPadding(*this, (cellSize + spacing) * Vector2{float(std::min(across, count)),
                                                             float((count + across - 1) / across)} -
                                  spacing);
}

void SizeFitter::Arrange() {
    Rect& rect = *Object().GetRect();
    if (width) Resize(rect, {Fitted(rect).x, rect.Height()});
    // Fitted again after the width is set, because the height of a wrapped text can follow from
    // its width.
    if (height) Resize(rect, {rect.Width(), Fitted(rect).y});
}

void Enlarger::Arrange() {
    constexpr float step = 0.05f;
    Rect& rect = *Object().GetRect();
    const Ref<Rect> view = rect.ParentRect();
    if (!view) return;
    const Vector2 room = view->Size();
    const auto heightAt = [&](float scale) {
        const auto grid = Get<Grid>();
        // Enlarged, the content has less width of its own: at 1.25 in a view 800 wide it is 640,
        // where a grid may need more rows.
        return scale * (grid ? grid->SizeWithin(room.x / scale) : NaturalSizeOf(rect)).y;
    };
    float scale = largest;
    while (scale > 1 && heightAt(scale) > room.y) scale -= step;
    scale = std::max(scale, 1.f);
    Object().SetLocalScale({scale, scale, 1});
    // Takes anchors that span the view's width: 800 / 1.25 - 800 = -160 leaves 640, which the
    // scale brings back to 800.
    rect.extraSize.x = room.x / scale - room.x;
    const float rest = heightAt(scale) > room.y ? 1 : 0.5f;  // at its upper edge, or in the middle
    // Without a change the position stays as it is; setting it to 0 at each arranging would undo
    // the player's scrolling.
    if (rest == rect.pivot.y) return;
    rect.anchorMin.y = rect.anchorMax.y = rect.pivot.y = rest;
    rect.anchoredPosition.y = 0;
}

void Rebuild(const Ref<Rect>& rect) {
    // The stored sums are not touched, so RebuildShown may go over the same arrangers once more.
    if (rect) ArrangeAll(rect->Object().AllBelow<Arranger>(true));
}

// Outer ones give room to inner ones, and these sizes back: repeated for those whose inputs have changed.
void RebuildShown() {
    constexpr int mostRounds = 8;
    // Points into `shown`, so no Arrange may enable or disable an arranger. Static, to keep its
    // memory between frames.
    static std::vector<std::pair<int, Shown*>> changed;
    for (int round = 0; round < mostRounds; ++round) {
        changed.clear();
        for (Shown& each : shown)
            if (each.arranger->Object().GetRect() && InputsOf(*each.arranger) != each.arrangedFor)
                changed.emplace_back(Depth(each.arranger->Object()), &each);
        if (changed.empty()) return;
        std::stable_sort(changed.begin(), changed.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        for (const auto& [depth, each] : changed) {
            each->arranger->Arrange();
            // Taken after arranging, so that the places and sizes it has just set do not count as
            // a change.
            each->arrangedFor = InputsOf(*each->arranger);
        }
    }
}

}  // namespace lamp
