#pragma once
#include "lampwright/types/ContentTypes.h"

namespace lamp {

class CBasicPopup;
struct CQuestBaseData;

// The screen where a guide quest's work is done, and the tab of it. A quest that leads nowhere has no popup.
struct QuestShortcut {
    static constexpr int noTab = -1;

    const char* popup = nullptr;
    int tab = noTab;

    static QuestShortcut Of(const CQuestBaseData& quest);
    bool IsShop() const;  // which opens over other popups
    void OpenTab(CBasicPopup& opened) const;
};

// Popups that a quest opens at the right place have one of these beside their popup class.
class PopupWithTabs {
 public:
    virtual ~PopupWithTabs() = default;
    virtual void OnClickMenuButtons(int tab) = 0;
};
class PopupWithDungeons {
 public:
    virtual ~PopupWithDungeons() = default;
    virtual void OnClickUIInGameDungeonCards(DungeonType dungeon) = 0;
};

}  // namespace lamp
