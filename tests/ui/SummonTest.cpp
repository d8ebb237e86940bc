/*
 * Summons through the screen and follows the draws from payment to the result popup, the player's
 * records and the level progress. The fixture gives the player jewels and opens the popup; tests
 * that need a certain level write it straight into the progress record and set the popup up again.
 * Draws are taken from the probability card of the level they fall in, so some tests look at that
 * stock, at the backend's answer or at its tables. Waits are short on purpose, since the cards of
 * a result open one after another.
 */
#include "battle/BattleTest.h"
#include "engine/Input.h"
#include "engine/base/Settings.h"
#include "lampwright/backend/LogGains.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserPartnerData.h"
#include "lampwright/data/records/CUserSummonData.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/SummonDraws.h"
#include "lampwright/ui/framework/UIInGameAlertMessage.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/summon/CUIInGamePartnerPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonLevelInfoPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonPopup.h"
#include "lampwright/ui/summon/CUIInGameSummonResultPopup.h"
#include "lampwright/ui/summon/SummonLevels.h"
#include "services/Csv.h"

namespace lamp {

// A player in front of the summon screen, with jewels.
struct SummonTest : BattleTest {
    void SetUp() override {
        BattleTest::SetUp();
        Own(DataId::Jewel, 1e6);
        popup = Open<CUIInGameSummonPopup>();
        Pass(0.5);
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        // The word template is needed because the widget's type is a template parameter, and
        // without it the compiler would read the angle bracket as a comparison.
        input.Tap(widget->Object().template Get<Rect>()->InWorld().Centre());
        // Much shorter than the opening of the cards, so a test can still see a result that is
        // only partly shown.
        Pass(0.05);
    }
    // Sets the count instead of raising it: the difference is added and may be negative. Who has
    // 25 and shall have 10 gets -15.
    static void Own(int id, double count) { Items().AddItem(id, count - Count(id)); }
    static double Count(int id) { return Items().GetItemCount(Items().GetItemData(id)); }
    static Ref<CUIInGameSummonResultPopup> Result() {
        return Popups()->GetOpenedPopupByName<CUIInGameSummonResultPopup>();
    }
    // A card counts once its reward side is active too; one still face down does not. The result
    // popup has to be open.
    static int ShownCards() {
        return static_cast<int>(
            std::ranges::count_if(Result()->summonRewardItemCardList, [](const auto& card) {
                return card->Object().IsActive() && card->rewardCard->Object().IsActive();
            }));
    }
    // As if that many had been summoned before.
    void Reach(SummonType kind, int level, double exp) {
        // The tab comes first, because the panel's progress record is the one of the kind that is
        // chosen.
        popup->OnClickMenuButtons(static_cast<int>(kind) - 1);
        auto& progress = *popup->summonPanel->userSummonDetailData;
        // The total has to agree with level and rest: it is the count at which the level starts
        // plus what was gained in it. If a level starts at 20, a rest of 7 makes 27.
        progress = {kind, ToInt(SummonLevelRow(kind, level)->Start_Exp + exp), level, exp};
        popup->Setup();
    }
    static double OwnedPieces() {
        double pieces = 0;
        for (const CWeaponItemData* row : WeaponItemDataList()) pieces += Items().GetItemCount(row);
        return pieces;
    }

    Ref<CUIInGameSummonPopup> popup;
};

TEST_F(SummonTest, WhatIsPaidForIsOwnedShownAndSavedOnce) {
    ClearField();
    const auto& panel = *popup->summonPanel;
    const double jewels = Count(DataId::Jewel), owned = OwnedPieces();
    // Clears what waits to be saved, so that the pending save found below comes from the summon.
    Records().SaveUserDatasImmediately(SaveDataType::All);
    Tap(panel.arrUIInGameSummonButtons[1]);
    const int draws = panel.arrUIInGameSummonButtons[1]->SummonCount();
    EXPECT_EQ(Count(DataId::Jewel), jewels - panel.arrUIInGameSummonButtons[1]->Cost());
    EXPECT_EQ(OwnedPieces(), owned + draws);
    EXPECT_EQ(panel.userSummonDetailData->SummonCount, draws);
    double shown = 0;
    // One reward may stand for several equal pieces, so the counts are added up and not the
    // entries.
    for (const auto& reward : Result()->summonRewardData.RewardDatas) shown += reward.Count;
    EXPECT_EQ(shown, draws);
    EXPECT_TRUE(Records().HasPendingSaves(SaveDataType::Immediately));
    Pass(2.5);
    EXPECT_FALSE(Records().HasPendingSaves(SaveDataType::Immediately)) << "two seconds after the last one";
}

TEST_F(SummonTest, NewPowerIsToldAboveWhatTheSummonBrought) {
    Tap(popup->summonPanel->arrUIInGameSummonButtons[0]);
    Pass(0.3);
    const auto messages = UIInGameManager::Instance()->InGameAlertMessagePanel;
    // The message is called up by hand while the result is open, so its place does not depend on
    // what was drawn.
    messages->ShowCombatPowerMsg(1e6, 100);
    Pass(0.1);
    const Bounds told = messages->uiInGameCombatPowerAlertMessageList[0]->content->InWorld();
    // Upwards is the larger y here: the message must lie wholly between the upper edge of the
    // level panel and the top of the screen.
    EXPECT_GT(told.min.y, Result()->summonLevelPanel->InWorld().max.y);
    EXPECT_LT(told.max.y, screen.Height());
}

TEST_F(SummonTest, ASummonThatTheBackendDoesNotAnswerCostsNothing) {
    const double jewels = Count(DataId::Jewel);
    // The fault stays, so asking again does not help either. The summon must be given up as a
    // whole: no jewels taken, no progress, no result.
    backend.Faults().On("Draw", {.refuseWith = "500", .stays = true});
    Reach(SummonType::Weapon, 1, 15);  // its draws come from two cards
    Tap(popup->summonPanel->arrUIInGameSummonButtons[0]);
    EXPECT_EQ(Count(DataId::Jewel), jewels);
    EXPECT_EQ(popup->summonPanel->userSummonDetailData->Exp, 15);
    EXPECT_FALSE(Result());
}

TEST_F(SummonTest, ASummonThatFillsALevelIsDrawnFromBoth) {
    // How many fetched results of a level's card are still unused.
    const auto waiting = [](int level) {
        return Summons().GetProbabilityItems(*SummonLevelRow(SummonType::Weapon, level))->size();
    };
    Reach(SummonType::Weapon, 1, 17);
    Tap(popup->summonPanel->arrUIInGameSummonButtons[0]);
    // Ten draws at 17 of 20: three fill level 1 and are taken from its hundred, which leaves 97;
    // the other seven belong to level 2, which leaves 93 there and a progress of 7.
    EXPECT_EQ(waiting(1), 97u);
    EXPECT_EQ(waiting(2), 93u);
    EXPECT_EQ(popup->summonPanel->userSummonDetailData->Level, 2);
    EXPECT_EQ(popup->summonPanel->userSummonDetailData->Exp, 7);
}

// The highest level gives its own reward first, then another one each time it is filled again.
TEST_F(SummonTest, EachFilledLevelIsRewardedOnce) {
    auto& panel = *popup->summonPanel;
    const int highest = HighestSummonLevel(SummonType::Weapon);
    const CSummonData& last = *SummonLevelRow(SummonType::Weapon, highest);
    // Ten short of full, which is what one press of the first button brings.
    Reach(SummonType::Weapon, highest, last.Exp - 10);
    auto& rewards = *UserSummonData()->GetReceivedRewardData(&last);
    // Marks the lower levels as taken, otherwise the card would offer one of those first.
    for (int level = 1; level < highest; ++level) rewards.SetReceivedRewardDetailData(level, 1);
    popup->Setup();
    const auto shown = [&] { return panel.levelRewardCards[0]->ItemData()->Data_Id; };
    // Used where nothing may be given: it presses the button and returns by how much the shown
    // item grew.
    const auto claim = [&] {
        const double before = Count(shown());
        panel.OnClickLevelRewardButton(0);
        return Count(shown()) - before;
    };
    EXPECT_EQ(shown(), last.Reward_Id) << "not those of a level before";
    EXPECT_EQ(claim(), 0);
    // First round the level's own reward, second round the repeated one. In both the summon fills
    // the level, the red dot lights, one claim is taken and a second one brings nothing.
    for (const int reward : {last.Reward_Id, last.Repeat_Reward_Ids[0]}) {
        EXPECT_EQ(shown(), reward);
        panel.OnClickSummonButton(0);
        EXPECT_TRUE(panel.levelRewardCards[0]->redDot->Object().IsActive());
        panel.OnClickLevelRewardButton(0);
        EXPECT_EQ(shown(), last.Repeat_Reward_Ids[0]);
        EXPECT_FALSE(panel.levelRewardCards[0]->redDot->Object().IsActive());
        EXPECT_EQ(claim(), 0);
        // Goes back to ten short of full without drawing. The total moves along with the progress,
        // so the two still fit together for the next round.
        panel.userSummonDetailData->SummonCount += last.Exp - 10;
        panel.userSummonDetailData->Exp = last.Exp - 10;
    }
}

// What each card of the screen says is what the backend's own table says, and what ten thousand draws give.
TEST_F(SummonTest, ChancesShownAreThoseDrawnFrom) {
    const auto info = Open<CUIInGameSummonLevelInfoPopup>();
    const struct {
        SummonType kind;
        int level;
        const char* card;
    } cases[] = {{SummonType::Weapon, 1, "Weapon_1"}, {SummonType::Weapon, 20, "Weapon_20"},
                 {SummonType::Armor, 13, "Armor_13"}, {SummonType::Skill, 1, "Skill_1"},
                 {SummonType::Skill, 20, "Skill_20"}, {SummonType::Partner, 1, "Partner"}};
    for (const auto& each : cases) {
        info->Setup(SummonLevelRow(each.kind, each.level));
        // All three go from item id to percent: what the screen says, what the table says, and
        // what the draws gave.
        std::map<int, double> shown, drawn, came;
        for (const auto& grade : info->partnerPanel->uiInGameSummonRateListPanels) {
            // Panels and cards are used again for every case, so those left over from a longer
            // list are inactive and would bring in old values.
            if (!grade->Object().IsActive()) continue;
            for (const auto& card : grade->arrinGameSummonRateCards)
                if (card->Object().IsActive()) shown[IdOf(card->thing)] = card->percent;
        }
        const Json table = ReadCsv("gamedata/probability/Gotcha_" + std::string(each.card) + ".csv");
        for (const Json& row : table)
            drawn[ToInt(*ParseNumber(row.at("Data_Id").get<std::string>()))] =
                *ParseNumber(row.at("percent").get<std::string>());
        // Compared before the lookups below, since asking a map for a missing id would add it with
        // zero.
        ASSERT_EQ(shown.size(), drawn.size()) << each.card;
        constexpr int draws = 10000;
        const auto* card = Records().GetProbabilityCard(*SummonLevelRow(each.kind, each.level));
        // Each draw adds 0.01, a hundred percent shared among ten thousand.
        for (const auto& one :
             Summons().GetRandomProbabilityItems(ToText(card->selectedProbabilityFileId), draws))
            came[ToInt(*ParseNumber(one.Data_Id))] += 100.0 / draws;
        for (const auto& [id, percent] : drawn) {
            EXPECT_NEAR(shown[id], percent, 0.005) << each.card << " " << id;
            // The standard deviation of a share, in percent. At 4 percent it is the root of 4 * 96
            // / 10000, about 0.196; five of them plus 0.02 allow roughly 1.0 either way. The 0.02
            // leaves room for very rare items, where two hits already make that much.
            const double spread = std::sqrt(percent * (100 - percent) / draws);
            EXPECT_NEAR(came[id], percent, 5 * spread + 0.02) << each.card << " " << id;
        }
    }
}

TEST_F(SummonTest, ManyCardsAreOpenInThreeSecondsAndATapOpensThemAtOnce) {
    Reach(SummonType::Weapon, 20, 0);
    const auto& button = popup->summonPanel->arrUIInGameSummonButtons[2];
    Tap(button);
    EXPECT_LT(ShownCards(), Result()->maxCardCount);
    EXPECT_TRUE(Until([] { return !Result()->isShowingResult; }, 3));
    EXPECT_EQ(ShownCards(), Result()->maxCardCount);

    // Started from the result popup's own button, so the same popup has to begin anew with covered
    // cards.
    Tap(Result()->arrUIInGameSummonButtons[2]);
    EXPECT_LT(ShownCards(), Result()->maxCardCount);
    // This tap only opens the rest of the cards; the popup itself must stay.
    input.Tap({40, 400});
    Pass(0.1);
    EXPECT_EQ(ShownCards(), Result()->maxCardCount);
    EXPECT_TRUE(Result()->isOpened());

    settings.SetInt(CUIInGameSummonResultPopup::skipSetting, 1);
    // The cards must be finished before the next summon, or the tap would meet a result that is
    // still being shown.
    EXPECT_TRUE(Until([] { return !Result()->isShowingResult; }, 3));
    Tap(Result()->arrUIInGameSummonButtons[2]);
    EXPECT_EQ(ShownCards(), Result()->maxCardCount);
}

TEST_F(SummonTest, GoesOnByItselfUntilTheJewelsAreGone) {
    const auto& button = popup->summonPanel->arrUIInGameSummonButtons[0];
    // Enough for three summons and a half. The tap makes the first, the continuous mode two more,
    // and the half price left over has to stop it and switch its button off.
    Own(DataId::Jewel, 3.5 * button->Cost());
    Tap(button);
    Result()->continuousButton->Click();
    EXPECT_TRUE(Until([] { return !Result()->isContinuousSummon; }, 12));
    EXPECT_LT(Count(DataId::Jewel), button->Cost());
    EXPECT_EQ(popup->summonPanel->userSummonDetailData->SummonCount, 3 * button->SummonCount());
    EXPECT_FALSE(Result()->continuousButton->IsOn());
}

TEST_F(SummonTest, CompanionsComeWithFragments) {
    Popups()->CloseAllPopup();
    // As many as the second button spends, so none may be left afterwards.
    Own(DataId::PartnerSummon, 10);
    const auto partners = Open<CUIInGamePartnerPopup>();
    Pass(0.5);
    const auto panel = partners->CurOpenedPanel.As<CUIInGamePartnerPopup_SummonPanel>();
    Tap(panel->arrUIInGameSummonButtons[1]);
    EXPECT_EQ(Count(DataId::PartnerSummon), 0);
    // Fragments come on top of the companions, a fixed number for each of the ten.
    EXPECT_EQ(Count(DataId::PartnerFrag), 10 * Tunables().Partner_Summon_105_Value);
    EXPECT_FALSE(Result()->summonLevelPanel->Object().IsActive());
    double joined = 0;
    // The fragments are in the same list but carry no partner, so they are left out of the sum.
    for (const auto& reward : Result()->summonRewardData.RewardDatas)
        if (reward.partnerData) {
            joined += reward.Count;
            EXPECT_TRUE(UserPartnerData()->GetUserPartnerDetailData(reward.partnerData));
        }
    EXPECT_EQ(joined, 10);
}

}  // namespace lamp
