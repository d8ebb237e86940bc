#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

// Where a service outside the game would ask the player something, this panel does, in front of everything,
// and says that it is a stand-in. Each question gets exactly one answer, in a later frame.
class StandInPanel final : public Component {
 public:
    struct Question {
        std::string text, yes, no;  // keys of texts, or texts
    };
    static void Ask(const Question& question, std::function<void(bool yes)> answered);

    // The text of a key in the player's language, empty for an unknown one. The game says how.
    static std::string (*localized)(const std::string& key);

    // The one that is asking, if any: the back key says no to it.
    static Ref<StandInPanel> asking;

    // A test answers for the player: no panel opens then.
    static std::optional<bool> answerOfTest;

    Ref<Text> titleText, questionText, yesText, noText;
    Ref<Button> yesButton, noButton;

    void OnTouchYes() { Close(true); }
    void OnTouchNo() { Close(false); }

 private:
    void Close(bool yes);
    std::function<void(bool)> answered;
};

}  // namespace lamp
