#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

namespace lamp {

class FigureSkin;
using SkinRef = std::shared_ptr<const FigureSkin>;

// A look: what some parts of a figure show instead of their own picture. Looks add up to a combined one,
// which several figures of one kind may wear. A figure sees changes to the skin it wears after ResetSlots.
class FigureSkin {
 public:
    struct Look {
        std::string part;
        std::optional<std::string> picture;  // empty: nothing is shown; none: the part's own
        Colour colour;
        float size = 1;
    };

    explicit FigureSkin(std::string name) : name(std::move(name)) {}

    const std::string& Name() const { return name; }
    bool HasParts() const { return !looks.empty(); }
    const std::vector<Look>& Looks() const { return looks; }

    void Add(const SkinRef& skin);  // its parts win over those already here; none adds nothing
    void Add(Look look);
    std::shared_ptr<FigureSkin> Copy() const { return std::make_shared<FigureSkin>(*this); }
    void Clear() { looks.clear(); }

 private:
    std::string name;
    std::vector<Look> looks;
};

}  // namespace lamp
