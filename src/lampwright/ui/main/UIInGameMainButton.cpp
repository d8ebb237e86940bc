#include "lampwright/ui/main/UIInGameMainButton.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/data/charts/ItemRows.h"

namespace lamp {

DESCRIBE(UIInGameMainButton, Component, Button, iconImage, nameText, inGameContentsLockPanel)
OPTIONAL_FIELDS(UIInGameMainButton, redDot, look)
DESCRIBE(UIInGamePartnerMainButton, UIInGameMainButton)

void UIInGameMainButton::Created() {
    iconImage->SetPictureByName(look);
    nameText->GetOrAdd<UILocalizeText>()->SetLocalizeKey(look);
}

static const CGuideQuestData* QuestThatOpens(MenuId menu) {
    for (const CGuideQuestData* quest : Charts().GuideQuestDataList)
        if (quest->Menu_Open == static_cast<int>(menu)) return quest;
    return nullptr;
}

void UIInGameMainButton::Setup(MenuId _menuId) {
    menuId = _menuId;
    const CGuideQuestData* quest = QuestThatOpens(menuId);
    inGameContentsLockPanel->SetActive(quest != nullptr);
    if (!quest) return;
    inGameContentsLockPanel->SetQuestLock(quest->Quest_Id);
    inGameContentsLockPanel->Setup();
}

void UIInGameMainButton::SetActiveRedDot(bool bActive) {
    if (redDot) redDot->SetActive(bActive);
}

void UIInGamePartnerMainButton::Setup(MenuId _menuId) {
    UIInGameMainButton::Setup(_menuId);
    inGameContentsLockPanel->SetActive(true);
    inGameContentsLockPanel->SetCharGradeLock(1);
    inGameContentsLockPanel->Setup();
}

}  // namespace lamp
