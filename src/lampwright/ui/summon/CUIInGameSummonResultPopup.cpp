/*
 * Turns the cards of a summon one after another, fills the level gauge, then waits for the player
 * or asks for the same summon again. ShowResult can be called on the open popup: it stops the
 * running routine and starts Reveal anew. The pace lies in summonItemPerCount: 1 turns card by
 * card, and a larger number, set by a tap or the skip switch, opens all that is left at once.
 * Wishes for another summon go out through OnSummonButtonClick, and ClosePopup clears its
 * listeners, so they have to be bound for each opening.
 */
#include "lampwright/ui/summon/CUIInGameSummonResultPopup.h"

#include <cmath>

#include "engine/base/Settings.h"
#include "engine/ui/Layout.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/ShopRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/summon/SummonLevels.h"
#include "lampwright/ui/summon/SummoningPanel.h"

namespace lamp {

DESCRIBE(CUIInGameSummonResultPopup, CBasicPopup, contentRect, itemListPanelContentRect, prefObj, goodsPanel,
         confirmButton, arrUIInGameSummonButtons, skipButton, continuousButton, summonLevelPanel,
         summonLevelText, summonLevelGaugeText, summonLevelGaugeImage)

void CUIInGameSummonResultPopup::Created() {
    ListenToEach(arrUIInGameSummonButtons, this, &CUIInGameSummonResultPopup::OnClickUIGameSummonButton);
    confirmButton->onClick.Add(this, &CUIInGameSummonResultPopup::OnClickConfirmButton);
    skipButton->OnChange.Add(this, &CUIInGameSummonResultPopup::OnClickSkipButton);
    continuousButton->OnChange.Add(this, &CUIInGameSummonResultPopup::OnClickContinuousButton);
    Follow(Items(), &CItemManager::OnAddItem, &CUIInGameSummonResultPopup::HandleOnAddItem);
    // The model card is itself the first card; ShowResult adds copies when a summon brings more
    // than there are.
    summonRewardItemCardList = {prefObj};
    CBasicPopup::Created();
}

void CUIInGameSummonResultPopup::ShowPopup() {
    // A run that goes on by itself lasts over further results, but not over a new opening.
    isContinuousSummon = false;
    CBasicPopup::ShowPopup();
}

void CUIInGameSummonResultPopup::ShowResult(const CSummonData* summon, double exp, const CGoodsData* goods,
                                            const CSummonRewardData& reward, int totalSummonCount) {
    summonData = summon;
    startExp = exp;
    goodsData = goods;
    summonRewardData = reward;
    shownSummonCount = totalSummonCount;
    maxCardCount = static_cast<int>(summonRewardData.RewardDatas.size());
    // The list only grows. Cards beyond this summon's number stay closed, because Reveal closes
    // them all and TurnCards opens just the first maxCardCount.
    while (std::ssize(summonRewardItemCardList) < maxCardCount)
        summonRewardItemCardList.push_back(SceneObject::Copy(prefObj, &itemListPanelContentRect->Object()));
    LayOut();
    goodsPanel->Setup(goodsData);
    SetGaugePanel(summonData->Summon_Level, startExp, summonData->Exp);
    // Has to come before Reveal, which reads the bIsSkip loaded here.
    SetupButtons();
    StopAllRoutines();
    Start(Reveal());
}

// All cards are in view, however many there are, and each turns where it will lie.
void CUIInGameSummonResultPopup::LayOut() {
    constexpr float largest = 1.5f, shape = 2.6f;  // how much wider than high the block of cards is
    const auto& grid = *itemListPanelContentRect->Get<Grid>();
    // For 30 cards the root of 78 is 8.8, so a row takes at most 9; that makes 4 rows, and 30
    // spread over 4 rows gives 8 columns. There has to be at least one card.
    const float widest = std::ceil(std::sqrt(shape * static_cast<float>(maxCardCount)));
    const int rows = ToInt(std::ceil(static_cast<float>(maxCardCount) / widest));
    const int columns = (maxCardCount + rows - 1) / rows;
    const Vector2 size =
        (grid.cellSize + grid.spacing) * Vector2(static_cast<float>(columns), static_cast<float>(rows)) -
        grid.spacing;
    const Vector2 room = contentRect->Size();
    // The tightest limit wins: a block twice as wide as the room is halved, and a small one grows
    // to 1.5 at most.
    const float scale = std::min({largest, room.x / size.x, room.y / size.y});
    itemListPanelContentRect->SetSize(size);
    itemListPanelContentRect->Object().SetLocalScale({scale, scale, 1});
}

void CUIInGameSummonResultPopup::SetupButtons() {
    ShowSummonButtons(arrUIInGameSummonButtons, summonData->Summon_Type);
    bIsSkip = settings.GetInt(skipSetting) == 1;
    skipButton->SetSilently(bIsSkip);
    continuousButton->SetSilently(isContinuousSummon);
}

// Only these kinds have levels to fill.
static bool HasLevels(const CSummonData* summon) {
    // Relies on the order of SummonType: a kind that stands after Skill has no gauge.
    return summon && summon->Summon_Type <= SummonType::Skill;
}

void CUIInGameSummonResultPopup::SetGaugePanel(int level, double cur, double max) {
    summonLevelPanel->Object().SetActive(HasLevels(summonData));
    summonLevelText->text = Localized("Name_SummonLevel", {ToText(level)});
    summonLevelGaugeText->text = Format("({0}/{1})", Number(cur, "0"), Number(max, "0"));
    summonLevelGaugeImage->fill = static_cast<float>(cur / max);
}

Routine CUIInGameSummonResultPopup::Reveal() {
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Summon);
    CloseCards();
    summonItemPerCount = 1;
    isShowingResult = true;
    // Must follow the reset to 1 above, which would undo it.
    if (bIsSkip) CompleteShowing();
    co_await Start(TurnCards());
    OnResultComplete.Raise();
    if (HasLevels(summonData)) co_await Start(FillGauge());
    if (isContinuousSummon) {
        for (int i = 0; i < 5; ++i) co_await delay;
        SummonAgain();
    }
    // Also when the next ones are turning already: a tap then ends a run that goes on by itself.
    isShowingResult = false;
}

// Few cards take their time, many come fast, and a rare one is seen from behind first. However many there
// are, all lie open within about two seconds.
Routine CUIInGameSummonResultPopup::TurnCards() {
    constexpr int allPauses = 60, longestPause = 8, allSuspense = 60, longestSuspense = 26;
    const auto isRare = [](const CRewardDataBase& reward) { return GradeOf(reward) >= GradeType::Grade_S; };
    const auto& rewards = summonRewardData.RewardDatas;
    const int rareOnes = static_cast<int>(std::ranges::count_if(rewards, isRare));
    // 10 cards wait 6 delays each and 100 cards 1, while a single card stops at 8. One rare card
    // is held for 26 delays, three for 20 each.
    const int pause = std::clamp(allPauses / std::max(maxCardCount, 1), 1, longestPause);
    const int suspense = std::min(allSuspense / std::max(rareOnes, 1), longestSuspense);

    for (int next = 0; next < maxCardCount;) {
        if (isRare(rewards[next]) && !IsHurried()) {
            summonRewardItemCardList[next]->ShowBack(rewards[next]);
            for (int i = 0; i < suspense && !IsHurried(); ++i) co_await delay;
        }
        // Once hurried, this takes all the rest in one go: after a tap at 7 of 30 cards the other
        // 23 open together.
        for (int i = 0; i < summonItemPerCount && next < maxCardCount; ++i, ++next)
            summonRewardItemCardList[next]->ShowCard(rewards[next]);
        co_await delay;
        for (int i = 1; i < pause && !IsHurried(); ++i) co_await delay;
    }
}

// As long for one summon as for a hundred.
Routine CUIInGameSummonResultPopup::FillGauge() {
    const int highest = HighestSummonLevel(summonData->Summon_Type);
    // Each step adds about 0.06 of the summons, so some 17 steps do for any number.
    const double step = static_cast<float>(shownSummonCount) * delay.seconds * 4;
    int level = summonData->Summon_Level;
    double cur = startExp, end = summonData->Exp;
    for (double added = 0; added < shownSummonCount;) {
        cur += step;
        added += step;
        // Takes back what the last step adds too much: with 10 summons the 17th step reaches 10.2,
        // and 0.2 goes off again.
        if (added > shownSummonCount) cur -= added - shownSummonCount;
        // What is over goes into the next level: 10.4 of 10 becomes 0.4 there. At the highest
        // level nothing is carried over and the count runs on.
        if (cur >= end && level < highest) {
            ++level;
            if (const CSummonData* row = SummonLevelRow(summonData->Summon_Type, level)) {
                cur -= end;
                end = row->Exp;
            }
        }
        SetGaugePanel(level, cur, end);
        co_await delay;
    }
}

void CUIInGameSummonResultPopup::SummonAgain() {
    // The button is found by its number of summons. With none in view or too few goods the run
    // ends; goods that just cover the cost are enough.
    const auto same = std::ranges::find_if(arrUIInGameSummonButtons, [this](const auto& button) {
        return button->Object().IsActive() && button->SummonCount() == shownSummonCount;
    });
    if (same == arrUIInGameSummonButtons.end()) return StopContinuous();
    if ((*same)->Cost() <= Items().GetItemCount(goodsData)) return OnSummonButtonClick.Raise(*same);
    StopContinuous();
    AlertText("Msg_NotEnoughMaterial");
}

void CUIInGameSummonResultPopup::StopContinuous() {
    // Cleared first, because SetupButtons sets the switch from it.
    isContinuousSummon = false;
    SetupButtons();
}

void CUIInGameSummonResultPopup::HandleOnAddItem(const CItemDataBase* item, double) {
    if (item && goodsData && summonData && item->Data_Id == goodsData->Data_Id) SetupButtons();
}

void CUIInGameSummonResultPopup::OnClickUIGameSummonButton(int position) {
    if (!isShowingResult) OnSummonButtonClick.Raise(arrUIInGameSummonButtons[position]);
}

void CUIInGameSummonResultPopup::OnClickSkipButton(bool isOn) {
    bIsSkip = isOn;
    settings.SetInt(skipSetting, isOn);
}

void CUIInGameSummonResultPopup::OnClickContinuousButton(bool isOn) {
    // Read once the gauge is full: switched on after that, it starts nothing until the next
    // result.
    isContinuousSummon = isOn;
    settings.SetInt(continuousSetting, isOn);
}

void CUIInGameSummonResultPopup::OnClickTouchPanel() {
    // The first tap opens all cards at once and a later one closes the popup; while the popup is
    // still moving, a tap does nothing.
    if (!IsAtRest()) return;
    if (isShowingResult)
        CompleteShowing();
    else
        CPopupManager::Instance()->ClosePopup(this);
}

void CUIInGameSummonResultPopup::OnClickBackButton() {
    if (!isShowingResult) OnClickTouchPanel();
}

void CUIInGameSummonResultPopup::OnClickConfirmButton() {
    OnClickBackButton();
}

void CUIInGameSummonResultPopup::CloseCards() {
    for (const auto& card : summonRewardItemCardList) card->CloseCard();
}

void CUIInGameSummonResultPopup::ClosePopup() {
    // Comes first, or Reveal would go on turning the cards that are closed below.
    StopAllRoutines();
    isShowingResult = false;
    CloseCards();
    CBasicPopup::ClosePopup();
    Release();
}

// Whoever opens it next binds his own.
void CUIInGameSummonResultPopup::Release() {
    OnResultComplete.Clear();
    OnSummonButtonClick.Clear();
    CBasicPopup::Release();
}

}  // namespace lamp
