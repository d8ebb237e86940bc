/*
 * Puts event popups into chosen states, each under a sample name. Where a sample needs progress,
 * it first writes the records or drives the managers, then lets the popup draw through Setup,
 * OnClickMenuButtons or both. The order matters: a popup drawn before its records are set would
 * show the old state. ComeBackOften and WorkADay prepare what several samples share.
 */
#include <algorithm>

#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/records/CUserAttendanceData.h"
#include "lampwright/data/records/CUserEventData.h"
#include "lampwright/data/records/CUserGiftData.h"
#include "lampwright/features/events/InGameAttendanceManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/CUIInGameAnniversaryEventPopup.h"
#include "lampwright/ui/events/CUIInGameAttendancePopup.h"
#include "lampwright/ui/events/CUIInGameEventPopup.h"
#include "lampwright/ui/events/CUIInGameGiftPopup.h"
#include "lampwright/ui/events/CUIInGameHotTimePopup.h"
#include "lampwright/ui/events/CUIInGameMissionPopup.h"
#include "lampwright/ui/framework/Samples.h"

namespace lamp {

// Puts the daily count three ahead of what was received, 12 against 9. The manager's Setup comes
// last, so that it can work from the changed record.
static void ComeBackOften() {
    CUserAttendanceData& record = *UserAttendanceData();
    record.DailyIdx = 12;
    record.ReceivedDailyIdx = 9;
    record.NewbieIdx = 3;
    InGameAttendanceManager::Instance()->Setup();
}

SAMPLE(UIInGameAttendancePopup, [](Ref<CUIInGameAttendancePopup> popup) {
    ComeBackOften();
    popup->Setup();
})

SAMPLE(UIInGameAttendancePopup.Newcomer, [](Ref<CUIInGameAttendancePopup> popup) {
    ComeBackOften();
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

static void WorkADay() {
    for (const int weapon : {1, 2}) Quests().CheckAndAddQuest(ProgressType::GearUpgrade, weapon, 20);
    Quests().CheckAndAddQuest(ProgressType::KillMonster, 1, 12345);
    Quests().CheckAndAddQuest(ProgressType::Summon, 5, 17);
    Drops items;
    SkillDrops skills;
    // Claimed last, after the progress it may depend on. The index needs at least four daily
    // missions; the drops are not used any further.
    Quests().ReceiveReward(Quests().inGameDailyMissionDataList[3], items, skills);
}

SAMPLE(UIInGameMissionPopup, [](Ref<CUIInGameMissionPopup> popup) {
    WorkADay();
    popup->Setup();
})

SAMPLE(UIInGameMissionPopup.Weekly, [](Ref<CUIInGameMissionPopup> popup) {
    WorkADay();
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGameMissionPopup.Repeat, [](Ref<CUIInGameMissionPopup> popup) {
    WorkADay();
    popup->Setup();
    popup->OnClickMenuButtons(2);
})

SAMPLE(UIInGameGiftPopup, [](Ref<CUIInGameGiftPopup> popup) {
    Drops rewards;
    // Claims the first commemorative gift before the popup draws, so that its card can show as
    // received. The list must hold at least one.
    InGameGiftManager::Instance()->ReceiveCommemorativeReward(
        *InGameGiftManager::GiftsOf(GiftType::Commemorative)[0], rewards);
    popup->Setup();
})

SAMPLE(UIInGameGiftPopup.Locked, [](Ref<CUIInGameGiftPopup> popup) {
    // Nothing is bought first, which sets this sample apart from Paid.
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGameGiftPopup.Paid, [](Ref<CUIInGameGiftPopup> popup) {
    const auto& shop = ShopItemDataList();
    // Books the first shop row that is priced in cash, to stand for a payment. The chart must hold
    // such a row, since the result of find is dereferenced at once.
    Items().AddItem(*std::ranges::find(shop, PriceType::Cash, &CShopItemData::Price_Type), 1);
    CUserGiftData& record = *UserGiftData();
    // Two against one leaves a single day between reached and received. The manager's Setup runs
    // after both are written.
    record.FirstPaymentIdx = 2;
    record.ReceiveFirstPaymentIdx = 1;
    InGameGiftManager::Instance()->Setup();
    popup->Setup();
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGameEventPopup, [](Ref<CUIInGameEventPopup> popup) { popup->Setup(); })

SAMPLE(UIInGameEventPopup.Stages, [](Ref<CUIInGameEventPopup> popup) { popup->OnClickMenuButtons(1); })

SAMPLE(UIInGameEventPopup.Grades, [](Ref<CUIInGameEventPopup> popup) { popup->OnClickMenuButtons(2); })

SAMPLE(UIInGameEventPopup.Power, [](Ref<CUIInGameEventPopup> popup) { popup->OnClickMenuButtons(3); })

SAMPLE(UIInGameAnniversaryEventPopup, [](Ref<CUIInGameAnniversaryEventPopup> popup) {
    // Written before Setup, so that the popup draws with these four already received.
    UserEventData()->SpringReceivedRewards = {2, 5, 12, 13};
    popup->Setup();
})

SAMPLE(UIInGameAnniversaryEventPopup.Chances, [](Ref<CUIInGameAnniversaryEventPopup> popup) {
    popup->Setup();
    popup->panels[0].As<CUIInGameAnniversaryEventPopup_EventPanel>()->OnClickInfoButton();
})

SAMPLE(UIInGameAnniversaryEventPopup.Days, [](Ref<CUIInGameAnniversaryEventPopup> popup) {
    // Five against three leaves two days in between. Setup isn't called here; the tap on the tab
    // brings up the content.
    UserAttendanceData()->SpringIdx = 5;
    UserAttendanceData()->ReceivedSpringIdx = 3;
    popup->OnClickMenuButtons(1);
})

SAMPLE(UIInGameAnniversaryEventPopup.Costume,
       [](Ref<CUIInGameAnniversaryEventPopup> popup) { popup->OnClickMenuButtons(4); })

SAMPLE(UIInGameAnniversaryEventPopup.Missions,
       [](Ref<CUIInGameAnniversaryEventPopup> popup) { popup->OnClickMenuButtons(2); })
SAMPLE(UIInGameAnniversaryEventPopup.Pass,
       [](Ref<CUIInGameAnniversaryEventPopup> popup) { popup->OnClickMenuButtons(3); })
SAMPLE(UIInGameAnniversaryEventPopup.Packages,
       [](Ref<CUIInGameAnniversaryEventPopup> popup) { popup->OnClickMenuButtons(5); })
SAMPLE(UIInGameHotTimePopup, [](Ref<CUIInGameHotTimePopup> popup) { popup->Setup(); })

}  // namespace lamp
