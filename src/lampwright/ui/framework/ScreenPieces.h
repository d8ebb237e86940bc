#pragma once
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

// Small pieces that screens are put together from; ./play --open CardGallery shows them all.

// The title of a window and its X. The popup may have the fields titleText and closeButton, and need not.
//     <UIWindowHead localizeKey="Title_Foo"/>
class UIWindowHead : public Component {};

// A button with its text, sound and press:
//     <UILabelButton id="confirmButton" style="accent" localizeKey="Name_Confirm"/>
class UILabelButton : public Component {
 public:
    Ref<Text> label;

    void SetText(const std::string& text) { label->text = text; }
};

// Grey: not now. The button still takes the tap, so that it can say why.
void SetGrey(const Ref<Button>& button, bool isGrey);

// A line of a list: a name, a value, and whatever the template puts into it, usually a button with the look
// `inRow`. Every other one is slightly lighter.
//     <UIListRow localizeKey="Name_Nickname"><UILabelButton style="inRow" .../></UIListRow>
class UIListRow : public Component {
 public:
    Ref<Text> nameText, valueText;

    void Setup(const std::string& name, const std::string& value);
    void Created() override;
    void Enabled() override;
};

// Stands where a list has nothing to show: why, and, once SetWay has said which, a way to where one gets
// some.
//     <UIEmptyPanel id="emptyPanel" localizeKey="Info_NoRune"/>
class UIEmptyPanel : public Component {
 public:
    Ref<Image> iconImage;
    Ref<Text> infoText;
    Ref<UILabelButton> wayButton;
    std::string icon;

    void Show(bool isEmpty) { Object().SetActive(isEmpty); }
    void SetWay(const std::string& text, Action<> onClick);
    void Created() override;

 private:
    void TakeWay() { way(); }
    Action<> way;
};

// On or off: <UISwitch id="autoToggle"/> for a field Ref<Toggle>.
class UISwitch : public Component {};

// On night: what is gained or well, what is lacking (the looks `good` and `bad`), what is yet to come.
constexpr Colour goodTone{0.553f, 1, 0.627f}, badTone{1, 0.478f, 0.478f}, dimTone{0.65f, 0.65f, 0.65f};

// The same within a line of text.
std::string GoodText(const std::string& text);
std::string BadText(const std::string& text);
std::string DimText(const std::string& text);

// "12 → 15", with what is gained in green.
std::string GrowthText(const std::string& before, const std::string& after);

}  // namespace lamp
