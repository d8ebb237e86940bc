#include "lampwright/program/Hand.h"

#include <fmt/core.h>

#include <array>
#include <string_view>

#include "engine/Input.h"
#include "engine/MainLoop.h"
#include "engine/base/Random.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Controls.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

// What a new player answers, the first that he can see.
constexpr std::array<std::string_view, 9> answers{"receiveButton",    "confirmButton", "createButton",
                                                  "skipButton",       "yesButton",     "closeButton",
                                                  "GuestLoginButton", "touchPanel",    "TouchPanel"};

static std::string MakeName() {
    std::string name;
    for (int i = 0; i < 8; ++i) name += static_cast<char>((i == 0 ? 'A' : 'a') + random.Integer(0, 26));
    return name;
}

// In the middle; of a background beside what stands on it.
static Vector2 FreePlace(const Rect& rect) {
    const Bounds place = rect.InWorld();
    const bool isBackground = place.Size().y > 0.8f * screen.Height();
    return isBackground ? place.min + place.Size() * Vector2{0.06f, 0.3f} : place.Centre();
}

bool Hand::AnswerIn(const SceneObject& canvas) {
    for (const Ref<TextEntry>& entry : canvas.AllBelow<TextEntry>())
        if (entry->GetText().empty()) {
            input.Tap(Ref<SceneObject>(&entry->Object()));
            input.Type(MakeName());
            return true;
        }
    const std::vector<Ref<Button>> buttons = canvas.AllBelow<Button>();
    for (const std::string_view answer : answers)
        for (const Ref<Button>& button : buttons)
            if (button->interactable && button->Object().Name() == answer) {
                input.Tap(FreePlace(*button->Object().GetRect()));
                return true;
            }
    return false;
}

Hand::~Hand() {
    if (const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance())
        actors->OnCharacterDeadEnter.Remove(this, &Hand::HandleDeath);
}

void Hand::WatchBattle() {
    if (const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance())
        actors->OnCharacterDeadEnter.Add(this, &Hand::HandleDeath);
}

void Hand::HandleDeath(Ref<CCharacterBase> actor) {
    if (actor->CharacterType == CharacterType::Monster) ++kills;
}

// A boss that waits is called.
static void CallBoss() {
    const Ref<UIInGameManager> interface = UIInGameManager::Instance();
    if (!interface) return;
    const Ref<UIInGameGaugeBarPanel> gauge = interface->InGamePanel->InGameGaugeBarPanel;
    if (gauge->bossCallPanel->IsShown()) input.Tap(Ref<SceneObject>(&gauge->Button()->Object()));
}

void Hand::Act() {
    WatchBattle();
    const std::vector<Canvas*>& canvases = Canvas::All();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas)
        if ((*canvas)->visible && !(*canvas)->isInWorld && AnswerIn((*canvas)->Object())) return;
    CallBoss();
}

std::string Hand::State() const {
    const Ref<InGameSceneManager> battle = InGameSceneManager::Instance();
    const int stage = battle ? Records().UserStageData->CurStage : 0;
    return fmt::format("scene={} stage={} kills={}", mainLoop.SceneName(), stage, kills);
}

}  // namespace lamp
