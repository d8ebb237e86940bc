/*
 * Reveals rewards card by card, from a pool of cards that is kept between showings. ShowRewards
 * fills up the pool, measures the row and starts Reveal, which runs on over many frames. Two flags
 * steer the taps meanwhile: isShowingPopup during the fanfare and isShowingItems while cards still
 * appear. A tap closes the popup only once both are false.
 */
#include "lampwright/ui/framework/CUIRewardPopup.h"

#include "lampwright/core/CSoundManager.h"
#include "lampwright/ui/framework/CPopupManager.h"

namespace lamp {

DESCRIBE(CUIRewardPopup, CBasicPopup, titleText, sg, itemListPanel, itemListPanelScrollRect,
         itemListPanelViewportImage, itemListPanelContent, itemListPanelContentHLG, prefObj, noticePanel)

void CUIRewardPopup::Created() {
    sg->OnComplete.Add(this, &CUIRewardPopup::HandleComplete);
    // Cards that already stand in the template start the pool, so copies are made only when these
    // run out.
    for (const Ref<SceneObject>& child : itemListPanelContent->Object().Children())
        if (const auto card = child->Get<UIRewardCard>()) TakeCard(card);
    WireClosing();
}

// Taps go through the cards to the background.
void CUIRewardPopup::TakeCard(const Ref<UIRewardCard>& card) {
    card->Button()->Image()->takesTouches = false;
    card->Object().SetActive(false);
    uiRewardCardList.push_back(card);
}

void CUIRewardPopup::ShowRewardItems(const std::vector<CDropItemData>& dropItemDatas) {
    if (!dropItemDatas.empty()) ShowRewards(dropItemDatas, {});
}

void CUIRewardPopup::ShowRewardSkills(const std::vector<CDropSkillData>& dropSkillDatas) {
    if (!dropSkillDatas.empty()) ShowRewards({}, dropSkillDatas);
}

void CUIRewardPopup::ShowRewards(const std::vector<CDropItemData>& dropItemDatas,
                                 const std::vector<CDropSkillData>& dropSkillDatas) {
    // Items come before skills, each in the order given.
    std::vector<CRewardDataBase> rewards;
    for (const CDropItemData& drop : dropItemDatas) rewards.emplace_back(drop.ItemData, drop.Count);
    for (const CDropSkillData& drop : dropSkillDatas) rewards.emplace_back(drop.SkillData, drop.Count);
    ShowRewards(rewards);
}

void CUIRewardPopup::ShowRewards(const std::vector<CRewardDataBase>& rewardDatas) {
    CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::Gain);
    noticePanel->Object().SetActive(false);
    isShowingPopup = true;
    isShowingItems = false;
    sg->Play("start", false);

    // The pool only grows: with 7 cards and 10 rewards, 3 are copied. Reveal indexes it unchecked,
    // so it has to hold at least one card for each reward.
    while (uiRewardCardList.size() < rewardDatas.size())
        TakeCard(SceneObject::Copy(prefObj, &itemListPanelContent->Object()));
    HideCards();
    LayOut(static_cast<int>(rewardDatas.size()));
    // Two Reveals at once would both move curShowCardIdx and skip cards, so the former one ends
    // first.
    StopAllRoutines();
    Start(Reveal(rewardDatas));
}

void CUIRewardPopup::LayOut(int count) {
    const Padding& margins = itemListPanelContentHLG->padding;
    const float cards =
        prefObj->RectTransform()->Width() * prefObj->Object().LocalScale().x * static_cast<float>(count);
    const float gaps = itemListPanelContentHLG->spacing * static_cast<float>(count) - 1;
    const float total = cards + gaps + static_cast<float>(margins.left + margins.right);
    const float room = itemListPanel->Width();
    itemListPanelContentHLG->align = Align::Centre;
    // No scrolling while cards still appear; Reveal turns it on at the end if isScrollable says
    // the row is too long.
    itemListPanelScrollRect->horizontal = false;
    itemListPanelViewportImage->takesTouches = false;
    isScrollable = total >= room;
    // At least as wide as the panel, so that a short row can stand in its middle.
    itemListPanelContent->SetWidth(std::max(total, room));
    itemListPanelContent->anchoredPosition = {};
}

// Takes its own copy of the list, since it goes on after the caller has returned.
Routine CUIRewardPopup::Reveal(std::vector<CRewardDataBase> rewards) {
    isShowingItems = true;
    curShowCardIdx = 0;
    showCardPerCount = 1;
    const int count = static_cast<int>(rewards.size());
    while (curShowCardIdx < count) {
        // Both limits are read anew for each batch. If a tap raises showCardPerCount after 3 of 10
        // cards, the next batch shows the other 7 without a pause.
        for (int i = 0; i < showCardPerCount && curShowCardIdx < count; ++i, ++curShowCardIdx) {
            const Ref<UIRewardCard>& card = uiRewardCardList[curShowCardIdx];
            card->Setup(&rewards[curShowCardIdx]);
            card->Object().SetActive(true);
        }
        co_await delay;
    }
    co_await delay;
    isShowingItems = false;
    itemListPanelScrollRect->horizontal = isScrollable;
    itemListPanelViewportImage->takesTouches = isScrollable;
    noticePanel->Object().SetActive(true);
}

void CUIRewardPopup::EndFanfare() {
    isShowingPopup = false;
    sg->Play("idle", true);
}

void CUIRewardPopup::HandleComplete(const FigureEntry& entry) {
    // After a tap has ended the fanfare, a late completion must not start "idle" over again.
    if (isShowingPopup && entry.name == "start") EndFanfare();
}

void CUIRewardPopup::OnClickTouchPanel() {
    if (isShowingPopup)
        EndFanfare();
    else if (isShowingItems)
        showCardPerCount = static_cast<int>(uiRewardCardList.size());
    else
        CPopupManager::Instance()->ClosePopup(this);
}

void CUIRewardPopup::OnClickBackButton() {
    // The back key can't skip ahead as a tap can; it works only when the next tap would close.
    if (!isShowingPopup && !isShowingItems) OnClickTouchPanel();
}

void CUIRewardPopup::HideCards() {
    for (const auto& card : uiRewardCardList) card->Object().SetActive(false);
}

void CUIRewardPopup::ClosePopup() {
    // A Reveal still running would switch cards on again after HideCards. Once stopped it can't
    // reset isShowingItems either, so that is done here.
    StopAllRoutines();
    isShowingItems = false;
    HideCards();
    CBasicPopup::ClosePopup();
}

void CUIRewardPopup::Release() {
    StopAllRoutines();
    CBasicPopup::Release();
}

}  // namespace lamp
