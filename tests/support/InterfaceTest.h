#pragma once
#include <fstream>

#include "engine/Input.h"
#include "engine/Template.h"
#include "engine/ui/Canvas.h"
#include "support/EngineTest.h"

namespace lamp {

// Builds a piece of interface from a template's text and lets the test be the player in front of it.
class InterfaceTest : public EngineTest {
 protected:
    Ref<SceneObject> Show(const std::string& xml) {
        const auto file = Folder() / "Shown.xml";
        std::ofstream(file) << xml;
        const Ref<SceneObject> made =
            SceneObject::Copy(Template::Load(file)->Make(0, mainLoop.TemplateRoot()));
        Frame();
        return made;
    }
    static void Frame() { mainLoop.RunFrame(1.0 / 60); }
    static void Press(Vector2 place) {
        Report([&] { input.Press(place); });
    }
    static void Move(Vector2 place) {
        Report([&] { input.Move(place); });
    }
    static void Release() {
        Report([] { input.Release(); });
    }
    static void Tap(Vector2 place) {
        Report([&] { input.Tap(place); });
    }

 private:
    static void Report(const auto& report) {
        report();
        Frame();
    }
};

}  // namespace lamp
