/*
 * Dresses a menu button and locks it. Created takes picture and label from the one name in look;
 * Setup then finds the guide quest and the level that open the menu and passes them to the lock
 * panel. A menu may have both conditions, one or neither.
 */
#include "lampwright/ui/main/MenuOpener.h"

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"

namespace lamp {

DESCRIBE(MenuOpener, Component, iconImage, nameText, inGameContentsLockPanel)
OPTIONAL_FIELDS(MenuOpener, redDot, look)

void MenuOpener::Created() {
    iconImage->SetPictureByName(look);
    nameText->GetOrAdd<UILocalizeText>()->SetLocalizeKey(look);
}

// Searches in list order, so the first quest that names the menu counts.
const CGuideQuestData* QuestThatOpens(MenuId menu) {
    for (const CGuideQuestData* quest : GuideQuestDataList())
        if (quest->Menu_Open == static_cast<int>(menu)) return quest;
    return nullptr;
}

// 0 stands for no level condition. Setup tests for more than 0, so a tunable set to 0 also leaves
// the level lock out.
static int LevelThatOpens(MenuId menu) {
    const auto& tunables = Tunables();
    switch (menu) {
        case MenuId::Guild:
            return tunables.GuildJoinLockLevel;
        case MenuId::Craft:
            return tunables.CraftJoinLockLevel;
        case MenuId::Observatory:
            return tunables.Star_Open_Level;
        default:
            return 0;
    }
}

void MenuOpener::Setup(MenuId menu) {
    menuId = menu;
    const CGuideQuestData* quest = QuestThatOpens(menuId);
    const int level = LevelThatOpens(menuId);
    // Without a condition the panel is switched off and its Setup is skipped.
    inGameContentsLockPanel->SetActive(quest || level > 0);
    if (quest) inGameContentsLockPanel->SetQuestLock(quest->Quest_Id);
    if (level > 0) inGameContentsLockPanel->SetLevelLock(level);
    if (quest || level > 0) inGameContentsLockPanel->Setup();
}

void MenuOpener::SetActiveRedDot(bool isActive) {
    if (redDot) redDot->SetActive(isActive);
}

}  // namespace lamp
