/*
 * Puts the special event popup into fixed states, one for each sample. OpenTab writes the records
 * first, then calls the popup's Setup and picks the tab, so what a sample sets before OpenTab is
 * already shown by it. A sample that changes the records afterwards, as the bingo ones do, must
 * call Setup again.
 */
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserMarbleData.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/EventBingo.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/CUIInGameSpecialEventPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

// Half an hour into the eighth day, whatever today is.
static void OpenTab(const Ref<CUIInGameSpecialEventPopup>& popup, int tab, bool hasBingo = true) {
    CSpecialEventManager& festival = *CSpecialEventManager::Instance();
    // Bingo and marble belong to different rounds of the event, so the round moves on by one if
    // the present one lacks the board that the sample needs.
    if (festival.HasBingo() != hasBingo) ++festival.eventRepeatIdx;
    UserEventData()->PlayTime = 33 * 60;
    UserAttendanceData()->EventIdx = 8;
    UserAttendanceData()->ReceivedFreeEventIdx = 6;
    Items().AddItem(DataId::EventMini, 40);
    festival.CheckAndAddQuest(ProgressType::KillMonster, 1, 1e6);
    festival.CheckAndAddQuest(ProgressType::Summon, 5, 20);
    popup->Setup();
    popup->OnClickMenuButtons(tab);
}

SAMPLE(UIInGameSpecialEventPopup, [](Ref<CUIInGameSpecialEventPopup> popup) { OpenTab(popup, 0); })
SAMPLE(UIInGameSpecialEventPopup.Attendance, [](Ref<CUIInGameSpecialEventPopup> popup) { OpenTab(popup, 1); })
SAMPLE(UIInGameSpecialEventPopup.Bingo, [](Ref<CUIInGameSpecialEventPopup> popup) {
    OpenTab(popup, 2);
    // Three levels are finished in turn: stamp until a line is complete, take its reward, then
    // move on. Adding an item before each stamp keeps the loop from depending on the 40 that
    // OpenTab gave.
    for (int level = 1; level < 4; ++level) {
        while (!EventBingo::IsLineComplete()) {
            Items().AddItem(DataId::EventMini, 1);
            EventBingo::ReceiveEventBingoCardReward();
        }
        EventBingo::ReceiveEventBingoLineReward();
        EventBingo::MoveNextBingoLevel();
    }
    // Eleven stamps leave the board that follows partly filled.
    for (int stamps = 0; stamps < 11; ++stamps) EventBingo::ReceiveEventBingoCardReward();
    popup->Setup();
})
SAMPLE(UIInGameSpecialEventPopup.AllFound, [](Ref<CUIInGameSpecialEventPopup> popup) {
    OpenTab(popup, 2);
    // One stamp for each cell fills the whole board.
    for (int stamps = 0; stamps < EventBingo::CellCount(); ++stamps)
        EventBingo::ReceiveEventBingoCardReward();
    popup->Setup();
})
SAMPLE(UIInGameSpecialEventPopup.Marble, [](Ref<CUIInGameSpecialEventPopup> popup) {
    UserMarbleData()->MarbleId = 5;
    UserMarbleData()->CompletedCount = 4;
    OpenTab(popup, 3, false);
})
SAMPLE(UIInGameSpecialEventPopup.Golden, [](Ref<CUIInGameSpecialEventPopup> popup) {
    UserMarbleData()->MarbleId = 112;
    OpenTab(popup, 3, false);
})
SAMPLE(UIInGameSpecialEventPopup.Missions, [](Ref<CUIInGameSpecialEventPopup> popup) { OpenTab(popup, 4); })
SAMPLE(UIInGameSpecialEventPopup.Shop, [](Ref<CUIInGameSpecialEventPopup> popup) { OpenTab(popup, 5); })
SAMPLE(UIInGameSpecialEventPopup.Packages, [](Ref<CUIInGameSpecialEventPopup> popup) { OpenTab(popup, 6); })

}  // namespace lamp
