/*
 * Tests figures as components of scene objects: driven by the main loop, heard by other
 * components, hidden, destroyed, dressed in skins and built from a template. Fighter subscribes to
 * the events and the end of its figure's clips, writes them into a string and then calls whatever
 * the test has set for that moment. Spawn builds an object with both components and runs one frame
 * of no length, so tests start with time still at zero.
 */
#include "engine/figures/Figure.h"

#include <fstream>

#include "engine/Template.h"
#include "support/EngineTest.h"

namespace lamp {
namespace {

// A fighter as the game has them: acts on the events and the end of its clips.
struct Fighter : Component {
    Ref<Figure> figure;
    std::string heard;
    // Either may be left empty; the handlers test them before the call.
    std::function<void()> onDamage, onEnd;

    void Created() override {
        // Needs the Figure to be on the object already, which is why Spawn adds it before the
        // Fighter.
        figure = Get<Figure>();
        figure->OnEvent.Add(this, &Fighter::HearEvent);
        figure->OnComplete.Add(this, &Fighter::HearEnd);
    }
    void HearEvent(const FigureEntry& entry, const std::string& name) {
        // Written before onDamage runs, so a callback that copies the string finds its own event
        // in it.
        heard += entry.name + "." + name + " ";
        if (name == "damage" && onDamage) onDamage();
    }
    void HearEnd(const FigureEntry& entry) {
        heard += entry.name + ") ";
        if (onEnd) onEnd();
    }
};

class FigureTest : public EngineTest {
 protected:
    Ref<Fighter> Spawn(const char* kind = "monster") {
        const Ref<SceneObject> object = SceneObject::Create(kind);
        object->Add<Figure>()->SetFigure(kind);
        const Ref<Fighter> fighter = object->Add<Fighter>();
        mainLoop.RunFrame(0);
        return fighter;
    }
};

TEST_F(FigureTest, PlaysWithTheGamesTimeAndStandsStillWhileHidden) {
    const Ref<Fighter> fighter = Spawn();
    fighter->figure->Play("attack", false);
    clock.SetTimeScale(2);
    // At double time the clip moves 0.4 seconds.
    mainLoop.Advance(0.2);
    EXPECT_EQ(fighter->heard, "attack.damage ");
    const float time = fighter->figure->Current()->time;

    fighter->Object().SetActive(false);
    mainLoop.Advance(3);
    EXPECT_EQ(fighter->figure->Current()->time, time);
    // Unlike an inactive object, a figure that is merely invisible plays on and still reports its
    // end.
    fighter->figure->visible = false;  // only the picture
    fighter->Object().SetActive(true);
    mainLoop.Advance(0.3);
    EXPECT_EQ(fighter->heard, "attack.damage attack) ");
}

TEST_F(FigureTest, NobodyHearsMoreOfOneThatAHandlerHidOrDestroyed) {
    for (const bool destroys : {false, true}) {
        const Ref<Fighter> fighter = Spawn("skill_20001");
        fighter->figure->timeScale = 100;  // the whole clip in one frame
        std::string heard;
        // The callback holds its own reference to the object, which it destroys or hides from
        // within. The copy of heard is kept outside, so it can be compared without asking a
        // destroyed fighter.
        fighter->onDamage = [&, object = Ref<SceneObject>(&fighter->Object())] {
            heard = fighter->heard;
            destroys ? object->Destroy() : object->SetActive(false);
        };
        fighter->figure->Play("animation", false);
        mainLoop.Advance(1);
        EXPECT_EQ(heard, "animation.damage ");
        // After a destruction the first operand is true and the fighter's string isn't compared.
        EXPECT_TRUE(destroys || fighter->heard == heard) << fighter->heard;
    }
}

TEST_F(FigureTest, AClipBegunByAHandlerMovesFromTheNextFrameOn) {
    const Ref<Fighter> first = Spawn(), second = Spawn();
    first->figure->Play("attack", false);
    // The first figure is spawned earlier and so has its turn earlier; the second, started by it,
    // would otherwise still move in that same frame.
    first->onDamage = [&] { second->figure->Play("hit", false); };
    while (first->heard.empty()) mainLoop.RunFrame(0.1);
    EXPECT_EQ(second->figure->Current()->time, 0) << "although its turn came later in that frame";
    mainLoop.RunFrame(0.1);
    EXPECT_FLOAT_EQ(second->figure->Current()->time, 0.1f);
}

TEST_F(FigureTest, WearsCombinedSkinsThatOthersMayShare) {
    const Ref<Fighter> one = Spawn(), other = Spawn();
    const FigureData& data = one->figure->Data();
    const auto look = std::make_shared<FigureSkin>("base-character");
    EXPECT_FALSE(look->HasParts());
    look->Add(data.Skin("Monster_3"));
    // An unknown name gives no skin, and adding that must not spoil the look or stop later parts
    // from being added.
    look->Add(data.Skin("no such skin"));
    look->Add(data.Skin("Monster_Crown"));
    EXPECT_TRUE(look->HasParts());
    one->figure->SetSkin(look);
    // Both figures now wear the same skin. Clearing the copy below must leave it whole, so change
    // a copy, not a look that others wear.
    other->figure->SetSkin(one->figure->Skin());
    EXPECT_EQ(other->figure->Skin()->Name(), "base-character");

    const auto copy = look->Copy();
    copy->Clear();
    EXPECT_FALSE(copy->HasParts());
    EXPECT_TRUE(look->HasParts());
    // An unknown name takes the old skin off instead of keeping it.
    one->figure->SetSkin("no such skin");
    EXPECT_EQ(one->figure->Skin(), nullptr);
}

TEST_F(FigureTest, ATemplatePresetsKindClipAndSkinInAnyOrder) {
    const std::filesystem::path file = Folder() / "Thing.xml";
    // The stream is a temporary, closed at the end of this statement, so the file is complete
    // before it is loaded. Clip and skin stand before figure on purpose: neither can be looked up
    // until the kind is known.
    std::ofstream(file)
        << R"(<scene><actor name="beast" clip="idle" skin="Monster_4" figure="monster" order="3"/>
                              <figure name="flash" loops="false" clip="animation" figure="touch"/></scene>)";
    const auto made = SceneObject::Copy(Template::Load(file)->Make(0, mainLoop.TemplateRoot()));
    const Ref<Figure> beast = made->Find("beast")->Get<Figure>();
    EXPECT_EQ(beast->Current()->name, "idle");
    EXPECT_TRUE(beast->Current()->isLooping);
    EXPECT_EQ(beast->Skin()->Name(), "Monster_4");
    EXPECT_EQ(beast->order, 3);
    const Ref<UiFigure> flash = made->Find("flash")->Get<UiFigure>();
    mainLoop.Advance(1);
    EXPECT_TRUE(flash->Current()->isCompleted);
}

}  // namespace
}  // namespace lamp
