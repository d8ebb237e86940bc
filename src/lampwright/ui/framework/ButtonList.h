#pragma once
#include "engine/ui/Controls.h"

namespace lamp {

// Tells its object's clicks with a number.
class NumberedButton : public Component {
 public:
    void Listen(int number, Action<int> action);

 private:
    void Tell() { onClick(number); }
    int number = 0;
    Action<int> onClick;
};

// Hears the clicks of a list of buttons, or of cards with a button, each with its place in the list:
//
//     ListenToEach(menuButtons, this, &CUIInGameSettingPopup::OnClickMenuButtons);
template <class Buttons, class Owner, class Class>
void ListenToEach(const Buttons& buttons, Owner* owner, void (Class::*method)(int)) {
    int number = 0;
    for (const auto& each : buttons) {
        Ref<Button> button;
        if constexpr (requires { each->Button(); })
            button = each->Button();
        else if constexpr (requires { each->GetButton(); })
            button = each->GetButton();
        else
            button = each;
        button->template GetOrAdd<NumberedButton>()->Listen(number++, {owner, method});
    }
}

}  // namespace lamp
