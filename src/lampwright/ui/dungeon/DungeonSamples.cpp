/*
 * Registers samples of the dungeon screens, each a name paired with a function that brings the
 * screen into a certain state. The functions write to the player's records and items first and
 * call Setup or ShowPanel last, since the screens read that state while they are set up. The world
 * ids and list positions used here must exist in the charts.
 */
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ContentRewards.h"
#include "lampwright/ui/dungeon/CUIInGameAccDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonResultPopup.h"
#include "lampwright/ui/dungeon/CUIInGameDungeonSelectPopup.h"
#include "lampwright/ui/dungeon/UIInGameSkillDungeonCard.h"
#include "lampwright/ui/dungeon/UIInGameStageInfoCard.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

SAMPLE(UIInGameDungeonSelectPopup, [](Ref<CUIInGameDungeonSelectPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameDungeonSelectPopup.Dungeons, [](Ref<CUIInGameDungeonSelectPopup> popup) {
    popup->Setup();
    // Tabs count from 0, so this is the second one.
    popup->OnClickMenuButtons(1);
})

template <int world>
static void ShowDoor(Ref<CUIInGameDungeonPopup> popup) {
    popup->ShowPanel(Charts().GetWorldData(world));
}

// The world's id is a template argument, so each door gets a plain function that takes nothing but
// the popup.
SAMPLE(UIInGameDungeonPopup, &ShowDoor<1005>)
SAMPLE(UIInGameDungeonPopup.Tower, &ShowDoor<1001>)
SAMPLE(UIInGameDungeonPopup.WorldBoss, &ShowDoor<1002>)
SAMPLE(UIInGameDungeonPopup.UnderWorld, &ShowDoor<1003>)
SAMPLE(UIInGameDungeonPopup.Creator, &ShowDoor<1004>)
SAMPLE(UIInGameDungeonPopup.Skill, &ShowDoor<1008>)
SAMPLE(UIInGameDungeonPopup.Universe, &ShowDoor<1011>)
SAMPLE(UIInGameDungeonPopup.Atlas, &ShowDoor<1014>)
SAMPLE(UIInGameDungeonPopup.Orc, &ShowDoor<1015>)
SAMPLE(UIInGameDungeonPopup.Penet, &ShowDoor<1016>)
SAMPLE(UIInGameDungeonPopup.Partner, &ShowDoor<1009>)
SAMPLE(UIInGameDungeonPopup.Acc, &ShowDoor<1010>)
SAMPLE(UIInGameDungeonPopup.Body, &ShowDoor<1012>)
SAMPLE(UIInGameDungeonPopup.Rune, &ShowDoor<1013>)
SAMPLE(UIInGameDungeonPopup.Suit, &ShowDoor<1006>)
SAMPLE(UIInGameDungeonPopup.Wing, &ShowDoor<1007>)

SAMPLE(UIInGameStageInfoCard, [](Ref<UIInGameStageInfoCard> card) {
    // The record is set before Setup, with the highest stage two above the one on the card.
    UserStageData()->MaxStage = 9;
    card->Setup(Charts().GetStageData(7));
})

SAMPLE(UIInGameSkillDungeonCard, [](Ref<UIInGameSkillDungeonCard> card) {
    // Set before the card reads it; the card itself gets the third row of the list, at index 2.
    UserDungeonData()->SkillClearLevels[1] = 5;
    card->Setup(Charts().GetWorldData(1008), DungeonSkillDataList()[2]);
})

SAMPLE(UIInGameDungeonResultPopup, [](Ref<CUIInGameDungeonResultPopup> popup) {
    const CDungeonWeaponData* step = DungeonWeaponDataList()[4];
    popup->Setup(Charts().GetWorldData(1005), step, true, RewardsOfStep(step), "");
})
SAMPLE(UIInGameDungeonResultPopup.Lost, [](Ref<CUIInGameDungeonResultPopup> popup) {
    // Added before Setup, because FindWays counts the tickets there and offers a retry only when
    // the price is at hand. The empty description brings up the defeat text.
    Items().AddItem(51, 3);
    popup->Setup(Charts().GetWorldData(1005), DungeonWeaponDataList()[4], false, "");
})
SAMPLE(UIInGameDungeonResultPopup.Arena, [](Ref<CUIInGameDungeonResultPopup> popup) {
    // The grade row and the two numbers select the arena overload, which shows a total of 1012 and
    // a gain of "+12".
    popup->Setup(Charts().GetWorldData(3001), PvPGradeDataList()[0], 1012, 12, true, "");
})

// A piece with some lines.
static const CDungeonAccData* BeginPiece(int lines) {
    // AccCraft holds the piece between calls, so Begin comes before the lines are added. The piece
    // is left unfinished: the caller either finishes it or shows it as it is.
    const CDungeonAccData* row = DungeonAccDataList()[20];
    AccCraft::Begin(AccItemType::Ring, row);
    for (const AccOption& option : DrawAccOptions(*row, lines))
        AccCraft::AddLine(option.statGrade, option.statData->Data_Id, option.statValue);
    return row;
}

SAMPLE(UIInGameDungeonResultPopup.Acc, [](Ref<CUIInGameDungeonResultPopup> popup) {
    Items().AddItem(109, 3);
    // Begun in a statement of its own, as arguments are evaluated in no fixed order and Finish
    // needs the eight lines in place.
    const CDungeonAccData* row = BeginPiece(8);
    popup->Setup(Charts().GetWorldData(1010), row, AccCraft::Finish(), false, true);
})
SAMPLE(UIInGameAccDungeonSelectPopup, [](Ref<CUIInGameAccDungeonSelectPopup> popup) {
    popup->Setup(BeginPiece(3), AccItemType::Ring, 2, 4);
})

}  // namespace lamp
