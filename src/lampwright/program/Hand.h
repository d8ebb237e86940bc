#pragma once
#include <string>

namespace lamp {

// Plays like a new player who answers whatever he is asked: it taps the button in front, now and then.
class Hand {
 public:
    void Act();
    std::string State() const;  // "scene=TitleScene stage=1 kills=0"
};

}  // namespace lamp
