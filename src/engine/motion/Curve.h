#pragma once
#include <vector>

#include "engine/FieldText.h"

namespace lamp {

// A value over time, smooth from key to key; before the first and after the last one it stands still.
// In templates: animCurve="0 1 | 0.4 1.15 | 1 1".
struct Curve {
    std::vector<Vector2> keys;  // time and value, in the order of time

    float At(float time) const;
    int KeyCount() const { return static_cast<int>(keys.size()); }
};

template <>
struct FieldText<Curve> {
    static bool Parse(std::string_view text, Curve& value) {
        return FieldText<std::vector<Vector2>>::Parse(text, value.keys);
    }
};

}  // namespace lamp
