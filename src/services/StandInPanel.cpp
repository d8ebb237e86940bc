#include "services/StandInPanel.h"

#include "engine/Assets.h"
#include "services/Later.h"

namespace lamp {

DESCRIBE(StandInPanel, Component, titleText, questionText, yesText, noText, yesButton, noButton)

Ref<StandInPanel> StandInPanel::asking;
std::optional<bool> StandInPanel::answerOfTest;
std::string (*StandInPanel::localized)(const std::string& key) = nullptr;

static std::string Said(const std::string& key) {
    const std::string text = StandInPanel::localized ? StandInPanel::localized(key) : "";
    return text.empty() ? key : text;
}

void StandInPanel::Ask(const Question& question, std::function<void(bool)> answered) {
    if (answerOfTest) return CallLater(0, [answered, yes = *answerOfTest] { answered(yes); });
    const Ref<SceneObject> made = SceneObject::Copy(assets.Template("Services/StandInPanel"));
    if (!made) return CallLater(0, [answered] { answered(false); });
    made->SurviveScenes();  // a question stays until it is answered
    const Ref<StandInPanel> panel = made->Get<StandInPanel>();
    panel->titleText->SetText(Said("Title_StandIn"));
    panel->questionText->SetText(Said(question.text));
    panel->yesText->SetText(Said(question.yes));
    panel->noText->SetText(Said(question.no));
    panel->yesButton->onClick.Add(panel.Get(), &StandInPanel::OnTouchYes);
    panel->noButton->onClick.Add(panel.Get(), &StandInPanel::OnTouchNo);
    panel->answered = std::move(answered);
    asking = panel;
}

void StandInPanel::Close(bool yes) {
    if (const auto taken = std::exchange(answered, {})) CallLater(0, [taken, yes] { taken(yes); });
    Object().Destroy();
}

}  // namespace lamp
