/*
 * Shows small scenes, takes pictures of the screen and checks single pixels, areas or whole
 * pictures. Most tests draw offscreen at a size equal to the canvas reference, so that one unit is
 * one pixel and edges can be worked out from the markup. The last ones open a window, where
 * drawings may become ready over several frames, and compare an early picture with a later or
 * complete one. At counts from the lower left, as the scenes do, while the pixels themselves are
 * stored from the top.
 */
#include <ranges>
#include <thread>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "support/InterfaceTest.h"

namespace lamp {

namespace {

// The colour of a pixel from the lower left, as #rrggbb.
std::string At(const Pixels& picture, int x, int y) {
    // The first row in memory is the top one, so the height is turned round: y = 0 reads the last
    // row.
    const uint8_t* p = picture.At(x, picture.Height() - 1 - y);
    std::string text = "#";
    for (int part = 0; part < 3; ++part) {
        constexpr const char* digits = "0123456789abcdef";
        // Each byte gives two digits, the upper four bits first: 127 becomes 7f. The fourth byte,
        // the opacity, is left out.
        text += digits[p[part] >> 4];
        text += digits[p[part] & 15];
    }
    return text;
}

}  // namespace

TEST_F(InterfaceTest, WhatIsFurtherInFrontIsSeen) {
    screen.Resize(200, 100);
    // All three sprites cover the middle of the screen, so the pixel there tells which one was
    // drawn last.
    const Ref<SceneObject> scene = Show(
        "<scene><camera Camera.size='5'/>"
        "<sprite name='a' picture='White' scale='30' colour='#ff0000' order='2'/>"
        "<sprite name='b' picture='White' scale='30' colour='#00ff00' order='1'/>"
        "<sprite name='c' picture='White' scale='30' colour='#0000ff' order='-9' layer='marks' "
        "visible='false'/>"
        "</scene>");
    EXPECT_EQ(At(screen.TakePicture(), 100, 50), "#ff0000");
    scene->Find("b")->Get<SpriteRenderer>()->order = 2;
    EXPECT_EQ(At(screen.TakePicture(), 100, 50), "#00ff00") << "the later one, at the same order";
    scene->Find("c")->Get<SpriteRenderer>()->visible = true;
    EXPECT_EQ(At(screen.TakePicture(), 100, 50), "#0000ff") << "layers count before orders";
}

TEST_F(InterfaceTest, WhateverPlayersWriteStaysInItsPlace) {
    std::string lines, endless;
    for (int i = 0; i < 100; ++i) lines += "a\n";
    // Two hundred thousand letters without a space, where a line can't be broken between words.
    for (int i = 0; i < 50000; ++i) endless += "かなカナ";
    screen.Resize(400, 300);
    for (const char* wrap : {"true", "false"}) {
        const Ref<SceneObject> canvas = Show(
            "<canvas reference='400 300'><image anchor='fill' colour='#000000'/><text name='words' "
            "style='shrinking' isRich='false' size='200 60' wrap='" +
            std::string(wrap) + "'/></canvas>");
        for (const std::string& words : {std::string("<size=200>BUY GOLD</size>"), lines, endless}) {
            canvas->Find("words")->Get<Text>()->text = words;
            const Pixels picture = screen.TakePicture();
            int inside = 0, outside = 0;
            for (int y = 0; y < 300; ++y)
                for (int x = 0; x < 400; ++x)
                    if (picture.At(x, y)[0] > 0)
                        ++(std::abs(x - 200) <= 102 && std::abs(y - 150) <= 32 ? inside : outside);
            EXPECT_GT(inside, 0) << words.substr(0, 20) << wrap;
            EXPECT_EQ(outside, 0) << words.substr(0, 20) << wrap;
        }
        // The next round shows a canvas of its own, and the words of this one would still be seen
        // with it.
        canvas->Destroy();
    }
}

TEST_F(InterfaceTest, ImagesAreFilledCutAndFadedAsTheySay) {
    screen.Resize(400, 300);
    const Ref<SceneObject> canvas = Show(
        "<canvas reference='400 300'><image anchor='fill' colour='#000000'/>"
        "<image anchor='bottom left' size='100 20' fill='0.3' colour='#ff0000'/>"
        "<image anchor='bottom left' place='0 40' size='100 20' fill='7' fromEnd='true' colour='#00ff00'/>"
        "<scroll name='list' anchor='top left' size='100 100'><image id='content' size='300 300' "
        "colour='#0000ff'/>"
        "</scroll>"
        "<object anchor='fill' with='GroupOpacity' opacity='0.5'><image anchor='right' size='50 "
        "50'/></object>"
        "</canvas>");
    const Pixels picture = screen.TakePicture();
    // A fill of 0.3 ends at x = 30 of 100: two pixels before it are red, two behind it show the
    // background.
    EXPECT_EQ(At(picture, 28, 10), "#ff0000");
    EXPECT_EQ(At(picture, 32, 10), "#000000");
    // The strip fills from its far end, so its first pixels are reached only when it is full. The
    // 7 has to be cut to 1.
    EXPECT_EQ(At(picture, 2, 50), "#00ff00") << "more than full is full";
    // The content is 300 wide, but the list shows 100 of it. A height of 250 from below is 50 from
    // the top, well inside the list.
    EXPECT_EQ(At(picture, 98, 250), "#0000ff");
    EXPECT_EQ(At(picture, 102, 250), "#000000");
    const std::string half = At(picture, 380, 150);
    // Half of 255 lies between two bytes, and either rounding is accepted.
    EXPECT_TRUE(half == "#7f7f7f" || half == "#808080") << half;
}

// The solid image is clear here, so that one sees what was left out behind it.
TEST_F(InterfaceTest, WhatASolidImageHidesIsNotDrawn) {
    screen.Resize(200, 100);
    const Ref<SceneObject> scene = Show(
        "<scene><camera Camera.size='5'/><sprite picture='White' scale='30' colour='#ff0000'/>"
        "<canvas reference='200 100'><image anchor='left' size='50 100' colour='#00ff00'/>"
        "<image name='solid' picture='Clear' anchor='fill' isSolid='true'/>"
        "<image anchor='right' size='50 100' colour='#0000ff'/></canvas></scene>");
    const Ref<SceneObject> solid = scene->Find("canvas/solid");
    const auto seen = [] {
        const Pixels picture = screen.TakePicture();
        return At(picture, 20, 50) + At(picture, 100, 50) + At(picture, 180, 50);
    };
    const std::string whole = "#00ff00#ff0000#0000ff", night = "#0d0a1f";
    // The sprite and the left image come before the solid one and are left out, so the background
    // colour shows in their places. The right image comes after it and is drawn as usual.
    EXPECT_EQ(seen(), night + night + "#0000ff");
    // At nine tenths of its size it no longer covers the screen, so what lies behind must be drawn
    // again.
    solid->SetLocalScale({0.9f, 0.9f, 1});
    EXPECT_EQ(seen(), whole) << "something shows beside it";
    // Back to full size first, so that the opacity is the one reason left for drawing what is
    // behind.
    solid->SetLocalScale({1, 1, 1});
    solid->Get<Image>()->colour.a = 0.9f;
    EXPECT_EQ(seen(), whole) << "it is fading";
}

TEST(PainterTest, TheTintIsWhatBlackBecomes) {
    Painter painter;
    painter.OpenInMemory(64, 64);
    painter.Begin({0, 0, 0, 1});
    const Picture* spark = pictures.Find("White");
    // The first colour is what white becomes, the second what black becomes. A white picture
    // therefore shows the green and nothing of the red.
    painter.DrawImage(spark, {}, {{0, 0}, {32, 64}}, {{0, 1, 0, 1}, {1, 0, 0, 1}});
    painter.DrawImage(pictures.Find("Dim"), {}, {{32, 0}, {64, 64}}, {{}, {1, 1, 1, 1}});
    const Pixels drawn = painter.Read();
    EXPECT_EQ(At(drawn, 10, 30), "#00ff00") << "white has nothing black";
    // Had the tint replaced the opacity, too, the result would be near 255; the range from 180 to
    // 210 leaves room for the picture's own.
    EXPECT_GT(drawn.At(50, 30)[0], 180) << "nearly black turns nearly white, as opaque as it was";
    EXPECT_LT(drawn.At(50, 30)[0], 210);
}

// Names, icons, looks and colours that do not exist are logged, and fail the test.
TEST_F(EngineTest, EveryPictureOfTheListsCanBeDrawn) {
    const auto names = pictures.Names();
    EXPECT_GT(names.size(), 300u);
    for (const std::string& name : names) {
        const Picture* picture = pictures.Find(name);
        // Errors are counted around each drawing, so that a failure names the picture that caused
        // it.
        const int before = log.Errors();
        // The longer side becomes 8 units, whatever size the picture has.
        picture->Draw(8 / std::max(picture->Size().x, picture->Size().y));
        EXPECT_EQ(log.Errors(), before) << name;
    }
}

TEST_F(InterfaceTest, ANewSceneIsShownWhenItsPicturesAreDrawn) {
    // SDL's dummy driver opens a window without a display. It is read when video starts, so it has
    // to be set before OpenWindow.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    ASSERT_TRUE(screen.HasWindow());
    // The hold comes before the scene is shown, and the loop below runs frames until the screen
    // lets go by itself.
    screen.Hold();
    Show("<canvas><image picture='Title_Logo' size='700 700'/><figure figure='hero' clip='idle'/></canvas>");
    while (screen.IsHeld()) Frame();
    const Pixels first = screen.TakePicture();
    // With the game's time standing still the figure does not move, so a pixel that differs later
    // can only come from a drawing that was late.
    clock.SetTimeScale(0);
    for (int i = 0; i < 30; ++i) {
        // Gives real time to whatever is still being prepared outside the frames.
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        mainLoop.RunFrame(0);
    }
    const Pixels last = screen.TakePicture();
    int different = 0;
    for (int y = 0; y < first.Height(); ++y)
        for (int x = 0; x < first.Width(); ++x) different += At(first, x, y) != At(last, x, y);
    EXPECT_EQ(different, 0) << "pixels that came later";
    screen.Close();
}

// Three hundred letters, each as large as letters are drawn, need more room than there is.
TEST_F(InterfaceTest, WhatIsOnTheScreenStaysHoweverMuchElseComesAndGoes) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    ASSERT_TRUE(screen.HasWindow());
    screen.Hold();
    const Ref<SceneObject> canvas = Show(
        "<canvas><text name='words' fontSize='900'/><image picture='Title_Logo' size='700 700'/></canvas>");
    while (screen.IsHeld()) Frame();
    const Pixels first = screen.TakePicture();
    // A reference to the component's own text, so that each change below is seen in the next
    // frame.
    std::string& words = canvas->Find("words")->Get<Text>()->text;
    for (int i = 0; i < 300; ++i) {
        // The three bytes are one letter in UTF-8, and i counts through the code points: 0 gives
        // U+4E00, 299 gives U+4F2B. No letter comes twice, so each has to be drawn anew.
        words += {'\xE4', static_cast<char>(0xB8 + i / 64), static_cast<char>(0x80 + i % 64)};
        // Ten letters gather before a frame shows them. Then the text is emptied, so the picture
        // taken next should equal the first, which had no letters either.
        if (i % 10 < 9) continue;
        Frame();
        words.clear();
        const Pixels now = screen.TakePicture();
        // The end pointer is the start of the last row, so the rows above it are compared.
        ASSERT_TRUE(std::equal(first.At(0, 0), first.At(0, first.Height() - 1), now.At(0, 0))) << i;
    }
    screen.Close();
}

TEST_F(InterfaceTest, ATextIsWholeHoweverMuchElseIsSeenForTheFirstTime) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    screen.OpenWindow("test");
    ASSERT_TRUE(screen.HasWindow());
    std::string many;
    // A hundred pictures that are needed in the same first frame compete with the letters.
    for (const std::string& name : pictures.Names() | std::views::take(100))
        many += "<image picture='" + name + "' size='90 90'/>";
    Show("<canvas>" + many +
         "<text anchor='bottom' size='1900 200'>The quick brown fox jumps over the lazy dog</text></canvas>");
    const Pixels first = screen.TakePicture();
    // The size stays the same, so that the two pictures can be compared pixel by pixel.
    screen.StayOffscreen(screen.Width(), screen.Height());
    const Pixels whole = screen.TakePicture();  // there nothing is ever left out
    int different = 0;
    // Only the lowest sixth, where the text stands, is compared: the pictures above may still be
    // missing in the first one.
    for (int y = 0; y < first.Height() / 6; ++y)
        for (int x = 0; x < first.Width(); ++x) different += At(first, x, y) != At(whole, x, y);
    EXPECT_EQ(different, 0) << "pixels of the text";
}

}  // namespace lamp
