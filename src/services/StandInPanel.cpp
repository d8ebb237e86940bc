#include "services/StandInPanel.h"

#include "engine/Assets.h"
#include "services/Later.h"

namespace lamp {

DESCRIBE(StandInPanel, Component, questionText, yesText, noText, yesButton, noButton)

std::optional<bool> StandInPanel::answerOfTest;

void StandInPanel::Ask(const Question& question, std::function<void(bool)> answered) {
    if (answerOfTest) return CallLater(0, [answered, yes = *answerOfTest] { answered(yes); });
    const Ref<SceneObject> made = SceneObject::Copy(assets.Template("Services/StandInPanel"));
    if (!made) return CallLater(0, [answered] { answered(false); });
    made->SurviveScenes();  // a question stays until it is answered
    const Ref<StandInPanel> panel = made->Get<StandInPanel>();
    panel->questionText->SetText(question.text);
    panel->yesText->SetText(question.yes);
    panel->noText->SetText(question.no);
    panel->yesButton->onClick.Add(panel.Get(), &StandInPanel::OnTouchYes);
    panel->noButton->onClick.Add(panel.Get(), &StandInPanel::OnTouchNo);
    panel->answered = std::move(answered);
}

void StandInPanel::Close(bool yes) {
    if (const auto taken = std::exchange(answered, {})) CallLater(0, [taken, yes] { taken(yes); });
    Object().Destroy();
}

}  // namespace lamp
