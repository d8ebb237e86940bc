#pragma once
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"

namespace lamp {

struct Padding {
    int left = 0, right = 0, top = 0, bottom = 0;
};

template <>
struct FieldText<Padding> {  // left, right, top and bottom, or one for all
    static bool Parse(std::string_view text, Padding& value) {
        std::vector<float> n;
        if (!ParseFloats(text, n) || (n.size() != 1 && n.size() != 4)) return false;
        n.resize(4, n[0]);
        value = {ToInt(n[0]), ToInt(n[1]), ToInt(n[2]), ToInt(n[3])};
        return true;
    }
};

// Keeps a rectangle and what is in it in order. All that are shown are asked once a frame, outer ones first.
class Arranger : public Component {
 public:
    virtual void Arrange() = 0;
    void Enabled() override;
    void Disabled() override;
};

// Places the shown children of its rectangle; transparent ones take their room, hidden ones none. A child
// that is stretched between its anchors, such as a background, is left alone.
class LayoutGroup : public Arranger {
 public:
    Padding padding;
    Align align = Align::TopLeft;
    virtual Vector2 NaturalSize() const = 0;
};

class Row final : public LayoutGroup {
 public:
    float spacing = 0;
    bool stretch = false;  // children take the full height
    void Arrange() override;
    Vector2 NaturalSize() const override;
};

class Column final : public LayoutGroup {
 public:
    float spacing = 0;
    bool stretch = false;  // children take the full width
    void Arrange() override;
    Vector2 NaturalSize() const override;
};

class Grid final : public LayoutGroup {
 public:
    Vector2 spacing, cellSize{100, 100};
    int columns = 0;  // 0: as many as fit
    void Arrange() override;
    Vector2 NaturalSize() const override { return SizeWithin(Object().GetRect()->Width()); }
    Vector2 SizeWithin(float width) const;
};

// The rectangle takes the natural size of its text or layout; while off, the size stays.
class SizeFitter final : public Arranger {
 public:
    bool width = false, height = false;
    void Arrange() override;
};

// On what a scroll view moves: as long as it leaves room, it is shown larger and in the middle.
class Enlarger final : public Arranger {
 public:
    float largest = 1.4f;
    void Arrange() override;
};

// Lays out a rectangle with all below it, now: sizes and places hold on return. Without it, what changed is
// laid out before drawing.
void Rebuild(const Ref<Rect>& rect);

// Once a frame, by the main loop: everything that is shown.
void RebuildShown();

// One opacity for all below it, and whether any of it takes touches.
class GroupOpacity final : public Component {
 public:
    float opacity = 1;
    bool takesTouches = true;
};

}  // namespace lamp
