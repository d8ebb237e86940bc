/*
 * Gives the small screen pieces their behaviour: scaling to cover a parent, greying buttons,
 * laying out list rows, offering a way out of an empty list and colouring text.
 */
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

namespace {

// What a grey button looks like otherwise.
class UsualPicture : public Component {
 public:
    const Picture* picture = nullptr;
    bool isGrey = false;
};

}  // namespace

// As large as it must be to leave nothing of its parent uncovered, in its own shape.
//     <image picture="Title_Background" size="1920 1080" with="FillsParent"/>
struct FillsParent : Component {
    // The larger ratio wins, so the other side may stick out. A picture of 1920 by 1080 in a
    // parent of 2400 by 1080 gets the scale 1.25 and becomes 2400 by 1350. Its own size must not
    // be zero.
    void LateFrame() override {
        const Vector2 own = Object().GetRect()->Size(), room = Object().Parent()->GetRect()->Size();
        const float scale = std::max(room.x / own.x, room.y / own.y);
        Object().SetLocalScale({scale, scale, 1});
    }
};
DESCRIBE(FillsParent, Component)

DESCRIBE(UIWindowHead, Component)
DESCRIBE(UILabelButton, Component, label)
DESCRIBE(UIListRow, Component, nameText, valueText)
DESCRIBE(UIEmptyPanel, Component, iconImage, infoText, wayButton, icon)
DESCRIBE(UISwitch, Component)

void SetGrey(const Ref<Button>& button, bool isGrey) {
    const Ref<UsualPicture> usual = button->GetOrAdd<UsualPicture>();
    // Without this, greying twice would store the grey picture as the usual one, and the real one
    // would be lost.
    if (usual->isGrey == isGrey) return;
    usual->isGrey = isGrey;
    const Ref<Image> image = button->Image();
    if (isGrey)
        usual->picture = std::exchange(image->picture, pictures.Find("ButtonOff"));
    else
        image->picture = usual->picture;
}

void UIListRow::Setup(const std::string& name, const std::string& value) {
    nameText->text = name;
    valueText->text = value;
}

void UIListRow::Created() {
    constexpr int texts = 2;
    if (Object().ChildCount() == texts)
        valueText->Get<Rect>()->anchoredPosition.x = -24;  // no button beside it
}

void UIListRow::Enabled() {
    // Rows 0, 2, 4 get the fainter fill. It is worked out only on enabling, so a row moved later
    // keeps its shade until it is enabled again.
    Get<Image>()->colour.a = Object().SiblingIndex() % 2 == 0 ? 0.04f : 0.1f;
}

void UIEmptyPanel::Created() {
    iconImage->SetPictureByName(icon);
    wayButton->Get<Button>()->onClick.Add(this, &UIEmptyPanel::TakeWay);
    // SetWay may have been called before this, so the button's state follows from whether there is
    // a way; TakeWay calls it without a test.
    wayButton->Object().SetActive(static_cast<bool>(way));
}

void UIEmptyPanel::SetWay(const std::string& text, Action<> onClick) {
    // Replaces the earlier way. The click itself is bound once, in Created, so repeated calls
    // don't add up.
    way = std::move(onClick);
    wayButton->SetText(text);
    wayButton->Object().SetActive(true);
}

std::string GoodText(const std::string& text) {
    return "<color=#8dffa0>" + text + "</color>";
}

std::string BadText(const std::string& text) {
    return "<color=#ff7a7a>" + text + "</color>";
}

std::string DimText(const std::string& text) {
    return "<color=#a6a6a6>" + text + "</color>";
}

std::string GrowthText(const std::string& before, const std::string& after) {
    return before + " → " + GoodText(after);
}

}  // namespace lamp
