#pragma once
#include "lampwright/battle/modes/ResultScreen.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/ui/dungeon/WorldCards.h"
#include "lampwright/ui/framework/CTabbedPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"
#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

// The contents that cost a ticket, or those that are free, each as a card that leads to its door.
class CUIInGameDungeonSelectPopup_DungeonPanel : public CUIPanelBase {
 public:
    bool hasTickets = false;  // set in the template
    std::vector<Ref<WorldCard>> cards;

    bool Shows(const CWorldData& world) const { return (world.Entry_Goods_Id > 0) == hasTickets; }
    void OnClickUIInGameDungeonCards(int idx) { Enter(cards.at(idx)->WorldData()); }
    static void Enter(const CWorldData* world);  // or says what opens it

    void Setup() override;
};

// The hall from which all contents beside the road are entered.
class CUIInGameDungeonSelectPopup : public FollowingScreen<CTabbedPopup>,
                                    public EntryHall,
                                    public PopupWithDungeons {
 public:
    void Created() override;
    // As a tap on its card.
    void OnClickUIInGameDungeonCards(const CWorldData* world) override;
    void OnClickUIInGameDungeonCards(DungeonType dungeon) override;
    void ShowCard(DungeonType dungeon) override;  // its tab

 protected:
    bool HasRedDot(int tab) const override;  // the guide's next fight is there

 private:
    void HandleProgress() { Refresh(); }  // he may have opened another door
};

}  // namespace lamp
