/*
 * Builds a small popup with three tabs from a template written on the spot and checks what tabs,
 * buttons and card lists do in general, apart from any real screen. The panels write their set-ups
 * and closings into one shared string, and reading it also empties it, so each check sees just
 * what happened since the last reading. The later tests use only the canvas of that fixture, for a
 * price button and a growing list.
 */
#include <fstream>

#include "engine/Input.h"
#include "engine/Template.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "support/GameTest.h"

namespace lamp {

namespace {

std::string told;  // by all panels

class TellingPanel : public CUIPanelBase {
 public:
    void Setup() override { told += Object().Name() + " set up, "; }
    void ClosePanel() override {
        told += Object().Name() + " closed, ";
        // The base class still has to close the panel; the text is only added to that.
        CUIPanelBase::ClosePanel();
    }
};

// Fixed answers for the tabs: the second has a red dot, the third is locked. An empty reason means
// that a tab is open.
class LampsPopup : public CTabbedPopup {
 protected:
    bool HasRedDot(int tab) const override { return tab == 1; }
    std::string LockReason(int tab) const override { return tab == 2 ? "not yet" : ""; }
};

DESCRIBE(TellingPanel, CUIPanelBase)
DESCRIBE(LampsPopup, CTabbedPopup)

struct TabbedPopupTest : GameTest {
    void SetUp() override {
        GameTest::SetUp();
        const auto file = Folder() / "Lamps.xml";
        // Buttons and panels repeat their ids and so fill two lists in the order written: tab 0 is
        // oil, 1 is wick, 2 is glass.
        std::ofstream(file) << R"(<LampsPopup like="FullScreen">
            <UIInGameTitlePanel id="inGameTitlePanel" icon="Gear" localizeKey="Title_Setting"/>
            <row style="tabs"><UIInGameMenuButton id="menuButtons"/><UIInGameMenuButton id="menuButtons"/>
                <UIInGameMenuButton id="menuButtons"/></row>
            <TellingPanel id="panels" name="oil"/><TellingPanel id="panels" name="wick"/>
            <TellingPanel id="panels" name="glass"/></LampsPopup>)";
        const Ref<SceneObject> made = Template::Load(file)->Make(0, *SystemCanvas());
        made->SetActive(false);
        popup = made->Get<LampsPopup>();
        // Forgets what was told while the template was made, so the first text read belongs to
        // Open.
        told.clear();
        Open();
    }
    void Open() {
        // Shown first and set up after that. Called again after a closing, it opens the same
        // object, which still knows its tab.
        Popups()->ShowPopup(Ref<CBasicPopup>(popup));
        popup->Setup();
        Pass(0.5);
    }
    void Choose(int tab) {
        input.Tap(Ref<SceneObject>(&popup->menuButtons[tab]->Button()->Object())), Pass(0.1);
    }
    static std::string Told() { return std::exchange(told, {}); }

    Ref<LampsPopup> popup;
};

}  // namespace

TEST_F(TabbedPopupTest, ATabIsClosedWhenAnotherOneOrNoneIsShown) {
    EXPECT_EQ(Told(), "oil set up, ");
    Choose(0);
    EXPECT_EQ(Told(), "oil set up, ") << "refreshed, not opened again";
    Choose(1);
    EXPECT_EQ(Told(), "oil closed, wick set up, ");
    EXPECT_TRUE(popup->menuButtons[1]->uiRedDot->Object().IsShown());
    EXPECT_TRUE(popup->menuButtons[2]->lockPanel->Object().IsShown());
    EXPECT_FALSE(popup->menuButtons[1]->lockPanel->Object().IsShown());
    Choose(2);
    // A locked tab neither closes the panel in view nor sets up its own.
    EXPECT_EQ(Told(), "") << "locked";
    EXPECT_EQ(popup->menuIdx, 1);
}

TEST_F(TabbedPopupTest, TheXTheBackgroundAndTheBackKeyCloseAlike) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"X", [&] { input.Tap(Ref<SceneObject>(&popup->closeButton->Object())); }},
        {"background",
         [] {
             input.Tap(Vector2{10, 500});
         }},
        {"back key", [] { input.Back(); }},
    };
    // Not the first tab, so that a popup which fell back to the start on opening would be noticed.
    Choose(1);
    for (const auto& [name, close] : ways) {
        // Throws away what earlier steps told, so that only the closing is compared.
        Told();
        close();
        Pass(0.5);
        EXPECT_FALSE(popup->Object().IsActive()) << name;
        EXPECT_EQ(Told(), "wick closed, ") << name;
        Open();
        EXPECT_EQ(Told(), "wick set up, ") << "it opens where it was left";
    }
}

TEST_F(TabbedPopupTest, APriceIsRedForThePoorAndGoneAtTheTop) {
    // A row made up for the test. The player owns too little of it for a price of 10, while a
    // price of 0 can be met.
    CGoodsData oil;
    oil.Data_Id = 1;
    oil.ItemType = ItemType::GoodsItem;
    const auto button = SceneObject::Copy(assets.Template("UI/UIInGameItemButton"), SystemCanvas())
                            ->Get<UIInGameItemButton>();
    const Picture* usual = button->Button()->Image()->picture;
    button->ShowPrice(&oil, "Fill", 10);
    EXPECT_LT(button->countText->colour.g, 0.6f);
    button->ShowPrice(&oil, "Fill", 0);
    EXPECT_EQ(button->countText->colour.g, 1);
    button->ShowPrice(&oil, "Fill", 5.6);
    EXPECT_EQ(button->countText->text, "5") << "as it is paid";
    // In floating point this is 3.0000000000000004. Rounding up would ask for 4.
    button->ShowPrice(&oil, "Fill", 0.1 * 3 * 10);  // a little above 3
    EXPECT_EQ(button->countText->text, "3");
    button->ShowTopLevel("Fill");
    // The second call must not take the top-level picture for the usual one, or the next price
    // could not bring the right one back.
    button->ShowTopLevel("Fill");
    EXPECT_FALSE(button->iconImage->Object().IsShown());
    EXPECT_NE(button->Button()->Image()->picture, usual);
    button->ShowPrice(&oil, "Fill", 10);
    EXPECT_EQ(button->Button()->Image()->picture, usual) << "a reset brings it back";
}

TEST_F(TabbedPopupTest, AListTakesAsManyCardsAsItHasRows) {
    const auto holder = SceneObject::Create("list", SystemCanvas());
    // One row to begin with, from which the list has to grow.
    std::vector<Ref<UIListRow>> rows{
        SceneObject::Copy(assets.Template("UI/UIListRow"), holder)->Get<UIListRow>()};
    const auto fill = [&](const std::vector<std::string>& names) {
        FillCards(rows, names, [](UIListRow& row, const std::string& name) { row.Setup(name, ""); });
        std::string shown;
        // Hidden rows stay in the list, so only those in view are read.
        for (const auto& row : rows)
            if (row->Object().IsShown()) shown += row->nameText->text;
        return shown;
    };
    EXPECT_EQ(fill({"a", "b", "c"}), "abc");
    EXPECT_EQ(fill({"d"}), "d");
    EXPECT_EQ(fill({}), "");
    EXPECT_EQ(fill({"e", "f"}), "ef");
    // After three, one, none and two names there are still three rows: surplus ones are hidden and
    // used again, not removed.
    EXPECT_EQ(rows.size(), 3u);
}

}  // namespace lamp
