#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// What the guild's screens have in common.

inline CBackendGuildManager& Guilds() {
    return *CBackendGuildManager::Instance();
}

// Shows the loading panel until the answer has come.
CBackendGuildManager::Result WhileLoading(Component* screen, std::function<void(const BackendAnswer&)> then);

// Tells the player why the backend refused. Codes without a text end silently.
void AlertRefusal(const BackendAnswer& answer, const std::vector<std::pair<const char*, const char*>>& texts);

// A guild's grade: those above SS are SS with a number.
class UIGuildGradeBadge : public Component {
 public:
    Ref<Image> gradeImage;
    Ref<Text> numberText;

    void Setup(int grade);
};

// A window in which one thing is typed and confirmed.
class GuildEntryPopup : public CBasicPopup {
 public:
    Ref<Text> descriptionText;
    Ref<TextEntry> inputField;
    Ref<Button> confirmButton;

    virtual void OnClickConfirmButton() = 0;
    void Created() override;
};

}  // namespace lamp
