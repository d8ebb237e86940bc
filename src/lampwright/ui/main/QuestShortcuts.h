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

// A popup that a quest opens at one of its dungeons has this beside its popup class.
class PopupWithDungeons {
 public:
    virtual ~PopupWithDungeons() = default;
    virtual void OnClickUIInGameDungeonCards(DungeonType dungeon) = 0;
};

}  // namespace lamp
