#pragma once
#include <string>

namespace lamp {

class SceneObject;

// Plays like a new player who answers whatever he is asked, one thing at a time.
class Hand {
 public:
    void Act();
    std::string State() const;  // "scene=TitleScene stage=1 kills=0"

 private:
    bool AnswerIn(const SceneObject& canvas);
};

}  // namespace lamp
