#pragma once

namespace lamp {

enum class DungeonType;
class CBasicPopup;
struct CQuestBaseData;

// The screen where a quest's work is done, and the tab of it. A quest that leads nowhere has no popup.
struct QuestShortcut {
    static constexpr int noTab = -1;

    const char* popup = nullptr;
    int tab = noTab;
    bool stopsAtCard = false;  // of a dungeon: the player opens its door himself

    static QuestShortcut Of(const CQuestBaseData& quest);
    static QuestShortcut OfMission(const CQuestBaseData& mission);  // to the very dungeon, whichever it is
    void Open() const;
    bool operator==(const QuestShortcut&) const = default;
};

// A popup that a quest opens at one of its dungeons has this beside its popup class.
class PopupWithDungeons {
 public:
    virtual ~PopupWithDungeons() = default;
    virtual void ShowCard(DungeonType dungeon) = 0;
    virtual void OnClickUIInGameDungeonCards(DungeonType dungeon) = 0;
};

}  // namespace lamp
