/*
 * Plays the festival screen by real taps and handler calls while the test's clock moves on by
 * fixed steps. The screen exists in two kinds, with bingo or with the marble board, so each test
 * first brings the festival to the kind it needs and opens the matching tab. After that the
 * outcome is read from EventBingo, EventMarble and the popup's own fields, because gifts and
 * walking come with a delay after the tap.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "lampwright/data/charts/EventRows.h"
#include "lampwright/features/events/CSpecialEventManager.h"
#include "lampwright/features/events/EventBingo.h"
#include "lampwright/features/events/EventMarble.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/events/BingoPanel.h"
#include "lampwright/ui/events/CUIInGameSpecialEventPopup.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

struct SpecialEventScreenTest : BattleTest {
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.3);
    }
    static Ref<CUIInGameSpecialEventPopup> OpenIn(bool hasBingo, int tab) {
        CSpecialEventManager& festival = *CSpecialEventManager::Instance();
        // The festival itself decides which kind runs, so days are skipped until the wanted one
        // comes. The refresh is needed after every skip, as the condition reads the manager's
        // state and not the clock.
        while (festival.HasBingo() != hasBingo) {
            clock.SkipWallTime(24 * 3600);
            festival.CheckAndRefreshSpecialEvent();
        }
        Items().AddItem(DataId::EventMini, 20);
        const auto popup = Open<CUIInGameSpecialEventPopup>();
        popup->OnClickMenuButtons(tab);
        Pass(0.5);
        return popup;
    }
    static bool IsRewarded() { return Popups()->isOpened("UIRewardPopup"); }
};

TEST_F(SpecialEventScreenTest, AStampTurnsACellAndThenShowsItsGift) {
    const auto popup = OpenIn(true, 2);
    const auto panel = popup->CurOpenedPanel.As<CUIInGameSpecialEventPopup_BingoPanel>();
    Tap(*panel->stampButton);
    int stamped = 0;
    for (int cell = 1; cell <= EventBingo::CellCount(); ++cell) stamped += EventBingo::IsStamped(cell);
    EXPECT_EQ(stamped, 1);
    EXPECT_FALSE(IsRewarded());
    // Tap has let 0.3 seconds go by, in which the stamp counts but no gift shows; by 0.8 seconds
    // it must be there.
    Pass(0.5);
    EXPECT_TRUE(IsRewarded());
}

TEST_F(SpecialEventScreenTest, TheHeroWalksToWhereTheDiceSendHimAndNobodyLeavesMeanwhile) {
    const auto popup = OpenIn(false, 3);
    Tap(*popup->marblePanel->infoButton);
    ASSERT_TRUE(Popups()->isOpened("UIConfirmPopup")) << "the rules: there is no page about them";
    // The rules have to be closed before the dice are tapped beneath them.
    Popups()->GetOpenedPopupByName<CUIConfirmPopup>()->OnClickConfirmButton();
    Pass(0.5);
    popup->marblePanel->autoButton->Set(true);
    Tap(*popup->marblePanel->diceButton);
    ASSERT_TRUE(popup->marblePanel->IsMovingCharacter());
    // Both ways out are tried during the walk. Neither may close the popup or change the tab, but
    // the wish to leave ends the automatic throws, so the wait below can finish.
    popup->OnClickBackButton();
    popup->OnClickMenuButtons(0);
    EXPECT_TRUE(popup->isOpened());
    EXPECT_EQ(popup->menuIdx, 3);
    EXPECT_FALSE(popup->marblePanel->autoButton->IsOn()) << "he wants to leave";
    EXPECT_TRUE(Until([&] { return !popup->marblePanel->IsMovingCharacter(); }, 120));
    const bool isOnGoldenBoard = EventMarble::Tiles().front()->Marble_Type == MarbleType::GoldenBoard;
    EXPECT_TRUE(IsRewarded() || isOnGoldenBoard) << "only the way there brings no gift";
    const auto& tile = popup->marblePanel->tiles.at(EventMarble::Place());
    EXPECT_EQ(popup->marblePanel->sg->GetRect()->anchoredPosition, tile->Get<Rect>()->anchoredPosition);
}

}  // namespace lamp
