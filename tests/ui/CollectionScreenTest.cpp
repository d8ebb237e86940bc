/*
 * Drives three windows where a player gathers things: the collections, the observatory with its
 * stars, and the excavation. Most tests first put items or records in place, then open the window
 * and tap, and afterwards compare item counts and records with what the window shows. Records that
 * a window reads when it opens must be set before it does; whatever is changed behind an open
 * window needs a refresh.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/base/Clock.h"
#include "engine/ui/Controls.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserCollectionData.h"
#include "lampwright/data/records/CUserGogoData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/InGamePartnerManager.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/collections/CUIInGameArcheologyPopup.h"
#include "lampwright/ui/collections/CUIInGameCollectionPopup.h"
#include "lampwright/ui/collections/CUIInGameObservatoryPopup.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

struct CollectionScreenTest : BattleTest {
    static void Tap(const Component& widget) {
        input.Tap(widget.Get<Rect>()->InWorld().Centre());
        Pass(0.3);
    }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    // The reward window lies over the screen and would take the next tap, so it has to go first.
    // The assertion leaves just this helper, not the test that called it; the test carries on with
    // a failure noted.
    static void TakeRewards() {
        ASSERT_TRUE(Popups()->GetOpenedPopupByName<CUIRewardPopup>());
        Popups()->ClosePopup("UIRewardPopup");
        Pass(0.5);
    }
};

TEST_F(CollectionScreenTest, ACollectionIsEnteredOnceAllOfItIsOwnedAndPays) {
    const auto popup = Open<CUIInGameCollectionPopup>();
    popup->OnClickMenuButtons(1);
    Pass(0.5);
    const auto& cards = popup->collectPanel->uiInGameCollectionCards;
    const InGameCollectionDataPtr first = cards[0]->inGameCollectionData;
    const CCollectionData& row = *first->CollectionData;
    // Tapped too early on purpose: nothing of the collection is owned yet, so it must not be
    // entered.
    Tap(*cards[0]->activeButton);
    EXPECT_FALSE(cards[0]->IsActivated());

    // One of each needed item is enough to enter. They are added past the window, hence the
    // refresh that follows.
    for (const int id : row.Need_Item_Ids) Items().AddItem(id, 1);
    popup->Refresh();
    // Counted after the items were given, so the difference is the reward alone, even if one of
    // them were of the same kind.
    const double before = Count(row.Reward_Id);
    Tap(*cards[0]->activeButton);
    EXPECT_TRUE(cards[0]->IsActivated());
    EXPECT_EQ(Count(row.Reward_Id), before + row.Reward_Value);
    EXPECT_EQ(popup->collectPanel->collectionStats->uiInGameStatCards[0]->nameText->text,
              cards[0]->uiInGameStatCard->nameText->text);
    EXPECT_FALSE(cards[0]->activeButton->Object().IsActive());
    TakeRewards();
    // One of each item lets a collection be entered but not raised, so raising everything at once
    // has to leave the level at 0.
    Tap(*popup->collectPanel->levelUpAllButton);
    EXPECT_EQ(first->CollectionLevel(), 0) << "nothing has been raised";
}

TEST_F(CollectionScreenTest, WhoWentBeyondTheLastStepHasThemAll) {
    // Puts each tale at a high level and awakening before the window opens, to see that figures
    // stop at their end: 100% and not more.
    for (const auto& tale : InGameCollectionManager::Instance()->SpecialCollectionDataList) {
        tale->UserCollectionDetailData =
            UserCollectionData()->CreateUserCollectionDetailData(tale->CollectionData, 30);
        tale->UserCollectionDetailData->AwakenLevel = 4;
    }
    const auto popup = Open<CUIInGameCollectionPopup>();
    const auto& total = *popup->totalPanel->inGameTotalCollectCards[4];
    EXPECT_EQ(total.percentText->text, "100%");
    // The number stands between markup tags, so the search includes their brackets. A bare "120"
    // would also be found within "1200".
    EXPECT_NE(total.progressText->text.find(">120<"), std::string::npos) << total.progressText->text;
    popup->OnClickMenuButtons(5);
    const UIInGameCollectionCard& first = *popup->collectPanel->uiInGameCollectionCards[0];
    EXPECT_EQ(first.levelGaugeText->text, "0/1200");
    EXPECT_FALSE(first.rewardCard->Object().IsActive()) << "nothing more comes";
}

TEST_F(CollectionScreenTest, AnotherTabBeginsAtItsTop) {
    const auto popup = Open<CUIInGameCollectionPopup>();
    popup->OnClickMenuButtons(1);
    Pass(0.1);
    const Ref<ScrollView> list = popup->collectPanel->GetBelow<ScrollView>();
    list->Wheel(-5);
    EXPECT_GT(list->content->anchoredPosition.y, 0);
    popup->OnClickMenuButtons(2);
    EXPECT_EQ(list->content->anchoredPosition.y, 0);
    list->Wheel(-5);
    // Tab 0 shows a different panel, so the list is hidden and not refilled in between. It must
    // still begin at its top when tab 3 brings it back.
    popup->OnClickMenuButtons(0);
    popup->OnClickMenuButtons(3);
    EXPECT_EQ(list->content->anchoredPosition.y, 0) << "also after one with a panel of its own";
}

TEST_F(CollectionScreenTest, ASummonThatCompletesACollectionLightsTheRedDot) {
    const auto book = InGameCollectionManager::Instance();
    // Nothing is opened here: the summons alone must tell the book that a collection is complete,
    // since the red dot is there to call the player to the window.
    for (const int id : book->SkillCollectionDataList[0]->CollectionData->Need_Item_Ids)
        InGameSkillManager::Instance()->SummonSkill(Charts().GetSkillData(id, 0), 1, true);
    EXPECT_TRUE(book->CanReceiveReward(CollectionType::Skill));
    const auto companions = InGamePartnerManager::Instance();
    // Each partner is looked up among those the player does not have yet, so he must own none of
    // them beforehand or the search finds nothing to add.
    for (const int id : book->PartnerCollectionDataList[0]->CollectionData->Need_Item_Ids)
        companions->AddPartner(
            (*std::ranges::find(companions->NoneHavePartnerDataList, id, &CInGamePartnerData::Id))
                ->PartnerData,
            1);
    EXPECT_TRUE(book->CanReceiveReward(CollectionType::Partner));
}

TEST_F(CollectionScreenTest, AStarIsLitRaisedAndGivenBack) {
    Items().AddItem(DataId::StarPoint, 1e5);
    Items().AddItem(DataId::StarUpgradePoint, 1e5);
    const auto popup = Open<CUIInGameObservatoryPopup>();
    Pass(0.5);
    const auto& fire = popup->observatoryPanel->inGameObservaryListCards[0]->inGameObservaryCards;
    // Stars open in order. The second constellation must not open on a tap while the first has
    // nothing lit.
    Tap(*fire[1]);
    EXPECT_FALSE(popup->constellationPanel->Object().IsActive()) << "the second is still closed";
    Tap(*fire[0]);
    auto& board = *popup->constellationPanel;
    ASSERT_TRUE(board.Object().IsActive());
    Tap(*board.inGameConstellationSlots[0]);
    // Keeps hold of the star itself, so its state can be compared after each tap without going
    // back through the board's selection.
    const InGameStarDataPtr star = board.curSelectedSlot->inGameStarData;
    const double points = Count(DataId::StarPoint), dust = Count(DataId::StarUpgradePoint);
    Tap(*board.activateButton);
    EXPECT_TRUE(star->IsActive());
    EXPECT_EQ(Count(DataId::StarPoint), points - star->starData->SlotOpen_Item_Value);
    EXPECT_FALSE(board.inGameConstellationSlots[1]->IsLockSlot());
    Tap(*board.enhanceButton);
    EXPECT_EQ(star->userStarDetailData->Level, 1);
    // Giving back resets the level and returns all the dust spent on it, so the count must equal
    // the one taken before the star was raised.
    Tap(*board.levelResetButton);
    Tap(*Popups()->GetOpenedPopupByName<CUIConfirmPopup>()->confirmButton);
    EXPECT_EQ(star->userStarDetailData->Level, 0);
    EXPECT_EQ(Count(DataId::StarUpgradePoint), dust);

    popup->OnClickBackButton();
    EXPECT_TRUE(popup->observatoryPanel->Object().IsActive());
    // One star of thirteen is 7.69 percent, and the card shows 7: the figure is cut, not rounded.
    // It also shows that the reset took the level but left the star lit.
    EXPECT_EQ(fire[0]->percentText->text, "7%") << "one of thirteen";
}

TEST_F(CollectionScreenTest, TheExcavationFillsByTheMinute) {
    // Set before the window opens: 200 minutes, in seconds, since the last taking. That is about
    // 42 percent of 480, where the animation is still at its step for 30.
    UserGogoData()->ReceiveTimestamp = ServerClock().GetCurrentTimeStamp() - 200 * 60;
    const auto popup = Open<CUIInGameArcheologyPopup>();
    Pass(0.5);
    EXPECT_EQ(popup->countText->text, "200/480");
    EXPECT_EQ(popup->animName, "30per_state");
    // Nine hours add 540 minutes to the 200, which would be 740. The count stops at 480, and what
    // comes after that is lost to the player.
    clock.SkipWallTime(9 * 3600);
    Pass(0.5);
    EXPECT_EQ(popup->countText->text, "480/480");
    EXPECT_EQ(popup->gaugeImage->fill, 1);
    Tap(*popup->receiveButton);
    TakeRewards();
    EXPECT_EQ(popup->countText->text, "0/480");
    // Straight after taking, the count is 0, so a second tap must not open an empty reward window.
    Tap(*popup->receiveButton);
    EXPECT_FALSE(Popups()->GetOpenedPopupByName<CUIRewardPopup>()) << "nothing waits";
}

}  // namespace lamp
