/*
 * Builds small interfaces from XML and compares where things end up with sizes worked out by hand.
 * It covers rows, columns and grids, cards that grow when there are few, boxes that follow their
 * text, and canvases on screens of other shapes. Changed contents settle when a frame runs, or at
 * once through Rebuild, so one of the two comes before the sizes are read.
 */
#include "engine/ui/Layout.h"

#include "support/InterfaceTest.h"

namespace lamp {

namespace {

// "x y w h" of each shown child, from the lower left of the screen.
std::string Places(const Ref<SceneObject>& parent) {
    std::string all;
    for (const Ref<SceneObject>& child : parent->Children()) {
        if (!child->IsShown()) continue;
        const Bounds b = child->GetRect()->InWorld();
        // Rounded, so that fractions of a unit do not make the texts differ.
        for (const float n : {b.min.x, b.min.y, b.Size().x, b.Size().y}) all += ToText(std::round(n)) + " ";
        all.back() = ';';
    }
    return all;
}

}  // namespace

TEST_F(InterfaceTest, LayoutsPlaceWhatIsShown) {
    struct Case {
        const char *why, *xml, *expected;
    };
    // First: 50 + 10 of spacing puts the third image at 60, as the hidden one adds neither width
    // nor spacing. Second: the 100 on the left leaves 400, the contents take 50 + 60 - 10 = 100,
    // so they begin at 100 + 150 = 250; the 20 below lifts their middle to 60. Third: 400 - 50 =
    // 350 from the top, then 350 - 5 - 70 = 275. Fourth: two columns need 210 of the 250, three
    // would need 320.
    const Case cases[] = {
        {"a row from the left; hidden ones take no room, transparent ones do",
         "<row anchor='bottom left' size='500 100' spacing='10' align='left'><image size='50 50'/>"
         "<image size='80 20' hidden='true'/><image size='60 100' colour='#ffffff00'/></row>",
         "0 25 50 50;60 0 60 100;"},
        {"centred, overlapping and padded",
         "<row anchor='bottom left' size='500 100' spacing='-10' padding='100 0 0 20'><image size='50 50'/>"
         "<image size='60 60'/></row>",
         "250 35 50 50;290 30 60 60;"},
        {"a column downwards, stretched across",
         "<column anchor='bottom left' size='300 400' spacing='5' stretch='true'><image size='10 50'/>"
         "<image size='10 70'/></column>",
         "0 350 300 50;0 275 300 70;"},
        {"a grid of as many columns as fit",
         "<grid anchor='bottom left' size='250 400' cellSize='100 50' spacing='10 "
         "10'><image/><image/><image/></grid>",
         "0 350 100 50;110 350 100 50;0 290 100 50;"},
        {"a background between its anchors is left alone",
         "<row anchor='bottom left' size='500 100' align='bottom left'><image anchor='fill'/><image size='50 "
         "50'/></row>",
         "0 0 500 100;0 0 50 50;"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.why);
        const Ref<SceneObject> canvas = Show("<canvas>" + std::string(each.xml) + "</canvas>");
        EXPECT_EQ(Places(canvas->Child(0)), each.expected);
        canvas->Destroy();
    }
}

TEST_F(InterfaceTest, FewCardsAreLargerAndInTheMiddle) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><scroll anchor='bottom left' size='400 300' content='#cards'>"
        "<grid name='cards' with='SizeFitter Enlarger' largest='1.5' fitHeight='true' anchor='stretch top' "
        "cellSize='100 100' "
        "align='top'><image/><image/><image/><image/><image/><image/><image/><image/><image/>"
        "<image/><image/><image/><image/></grid></scroll></canvas>");
    const Ref<SceneObject> cards = canvas->Child(0)->Child(0);
    const auto show = [&](size_t count) {
        for (size_t i = 0; i < cards->Children().size(); ++i) cards->Child(i)->SetActive(i < count);
        Frame();
        return Places(cards);
    };
    const std::string many = show(13);
    EXPECT_EQ(many.substr(0, 14), "0 200 100 100;") << "the list begins at its top";
    // Two cards at 1.5 times their size are 300 by 150, which leaves (400 - 300) / 2 = 50 at the
    // side and (300 - 150) / 2 = 75 below. Thirteen need four rows, 400 in a view of 300, so they
    // keep their size.
    EXPECT_EQ(show(2), "50 75 150 150;200 75 150 150;");
    EXPECT_EQ(show(13), many);
}

TEST_F(InterfaceTest, SizesFollowTheTextAtOnce) {
    const Ref<SceneObject> canvas = Show(
        "<canvas><column name='card' size='300 0' stretch='true' with='SizeFitter' fitHeight='true' "
        "padding='10'>"
        "<text name='text' with='SizeFitter' fitHeight='true' fontSize='20'/><image size='10 "
        "40'/></column></canvas>");
    const Ref<SceneObject> card = canvas->Find("card");
    const Ref<Text> text = card->Find("text")->Get<Text>();
    const Ref<Rect> rect(card->GetRect());
    text->SetText("one line");
    Rebuild(rect);
    // One line of 24, the image of 40 and twice 10 of padding.
    EXPECT_FLOAT_EQ(rect->Height(), 24 + 40 + 20);
    text->SetText("a text that is rather too long to stand in one line of this card, and has three");
    // The card leaves 300 - 20 = 280 for a line, so more than 600 cannot fit into two.
    EXPECT_GT(text->PreferredWidth(), 600);
    Rebuild(rect);
    EXPECT_FLOAT_EQ(rect->Height(), 3 * 24 + 40 + 20);
    EXPECT_FLOAT_EQ(text->GetRect()->Height(), text->PreferredHeight());
    text->SetText("");
    Frame();
    // An empty text still takes the height of one line.
    EXPECT_FLOAT_EQ(rect->Height(), 24 + 40 + 20) << "without asking, it holds before it is drawn";
}

TEST_F(InterfaceTest, ACanvasFitsEveryScreen) {
    const Ref<SceneObject> all = Show(
        "<scene><canvas name='expand'/><canvas name='width' fit='match'/><canvas name='height' fit='match' "
        "match='1'/>"
        "</scene>");
    struct Case {
        int width, height;
        Vector2 expand, byWidth, byHeight;
    };
    // On 1280 by 960 the width gives a scale of 2/3 and so a height of 1440, while the height
    // gives 8/9 and a width of 1440. The expanding canvas takes the smaller scale, so neither of
    // its sides falls below 1920 by 1080.
    for (const Case& each : {Case{1920, 1080, {1920, 1080}, {1920, 1080}, {1920, 1080}},
                             Case{1280, 960, {1920, 1440}, {1920, 1440}, {1440, 1080}},
                             Case{2520, 1080, {2520, 1080}, {1920, 822.857f}, {2520, 1080}}}) {
        screen.Resize(each.width, each.height);
        const auto close = [&](const char* name, Vector2 size) {
            EXPECT_LT((all->Find(name)->GetRect()->Size() - size).Length(), 0.01f) << name << each.width;
        };
        close("expand", each.expand);
        close("width", each.byWidth);
        close("height", each.byHeight);
    }
}

}  // namespace lamp
