#include <algorithm>
#include <cmath>

#include "engine/drawing/Screen.h"
#include "engine/ui/Text.h"
#include "support/InterfaceTest.h"

namespace lamp {

namespace {

// Relative luminance as the guidelines for accessible pages define it.
double Luminance(double red, double green, double blue) {
    const auto linear = [](double part) {
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
}

double Contrast(double one, double other) {
    return (std::max(one, other) + 0.05) / (std::min(one, other) + 0.05);
}

}  // namespace

// What has an outline is readable anywhere; the other letters depend on the ground, here on its lightest spot
// below a window's head.
TEST_F(InterfaceTest, LettersWithoutAnOutlineStandOutFromTheGroundsOfScreens) {
    screen.Resize(600, 600);
    for (const std::string ground : {"Window", "Panel", "PanelDark", "Entry"}) {
        const Ref<SceneObject> canvas =
            Show("<canvas reference='600 600'><image anchor='fill' picture='" + ground +
                 "'/><text name='body' style='body'/><text name='note' style='note'/>"
                 "<text name='gold' style='gold'/><text name='good' style='good'/></canvas>");
        const Pixels picture = screen.TakePicture();
        double lightest = 0;
        for (int y = 110; y < 550; ++y) {
            const uint8_t* spot = picture.At(300, y);
            lightest = std::max(lightest, Luminance(spot[0] / 255.0, spot[1] / 255.0, spot[2] / 255.0));
        }
        for (const Ref<Text>& letters : canvas->AllBelow<Text>()) {
            const Colour colour = letters->colour;
            EXPECT_GE(Contrast(Luminance(colour.r, colour.g, colour.b), lightest), 4.5)
                << letters->Object().Name() << " on " << ground;
        }
        canvas->Destroy();
    }
}

}  // namespace lamp
