#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameDungeonSelectPopup, [](Ref<CUIInGameDungeonSelectPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameDungeonSelectPopup.Dungeons, [](Ref<CUIInGameDungeonSelectPopup> popup) {
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

// With --player week or rich there is something to see.
template <int world>
static void ShowDoor(Ref<CUIInGameDungeonPopup> popup) {
    popup->ShowPanel(Charts().GetWorldData(world));
}

SAMPLE(UIInGameDungeonPopup, &ShowDoor<1005>)
SAMPLE(UIInGameDungeonPopup.Suit, &ShowDoor<1006>)
SAMPLE(UIInGameDungeonPopup.Wing, &ShowDoor<1007>)

}  // namespace lamp
