/*
 * Holds what the guild's windows share: a wrapper that keeps the loading panel up during a
 * request, alerts for refusals, the grade badge and the confirm button of entry windows.
 */
#include "lampwright/ui/guild/GuildPieces.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIGuildGradeBadge, Component, gradeImage, numberText)
DESCRIBE(GuildEntryPopup, CBasicPopup, inputField, confirmButton)
OPTIONAL_FIELDS(GuildEntryPopup, descriptionText)

CBackendGuildManager::Result WhileLoading(Component* screen, std::function<void(const BackendAnswer&)> then) {
    UIInGameManager::Instance()->ShowLoadingPanel();
    return {screen, [then](const BackendAnswer& answer) {
                // Closed before the caller's part runs, so that it is gone on success and refusal
                // alike, whatever the caller does next.
                UIInGameManager::Instance()->CloseLoadingPanel();
                then(answer);
            }};
}

void AlertRefusal(const BackendAnswer& answer,
                  const std::vector<std::pair<const char*, const char*>>& texts) {
    if (answer.errorCode == inNoGuild) return;  // he has read that
    // The first matching code wins.
    for (const auto& [code, key] : texts)
        if (answer.statusCode == code) return AlertText(key);
}

void UIGuildGradeBadge::Setup(int grade) {
    constexpr int highestLetter = static_cast<int>(GuildGradeType::Grade_SS);
    gradeImage->SetPictureByName(CDataManager::GetGradeIconName(grade));
    // Two grades above SS show SS with a 2; up to SS the number stays empty.
    numberText->text = grade > highestLetter ? ToText(grade - highestLetter) : "";
}

void GuildEntryPopup::Created() {
    // Bound to the virtual method, so each window's own override answers the click.
    confirmButton->onClick.Add(this, &GuildEntryPopup::OnClickConfirmButton);
    CBasicPopup::Created();
}

}  // namespace lamp
