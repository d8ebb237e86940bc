#pragma once

namespace lamp {

// A part of a screen that unfolds without being a popup. While no popup is open, the back key folds it.
class Foldable {
 public:
    virtual ~Foldable() = default;
    virtual bool Fold() = 0;  // false: there is nothing to fold
};

}  // namespace lamp
