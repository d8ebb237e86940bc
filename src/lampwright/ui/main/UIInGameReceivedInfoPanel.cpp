/*
 * Keeps a tally of time, kills and rewards from the normal stage and shows it in a panel that
 * folds down to a button. Signals from the stage controller feed the kills and rewards, while a
 * routine counts the seconds. The tally goes on while the panel is folded, and Unfold draws all of
 * it when it opens. Kills toward the next ticket are counted apart, in the user's goods record.
 */
#include "lampwright/ui/main/UIInGameReceivedInfoPanel.h"

#include "lampwright/battle/CCharacterBase.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/InGameStageNormalManager.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserGoodsData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

DESCRIBE(UIInGameReceivedInfoPanel, Component, showButton, content, refreshButton, closeButton, timeText,
         killCountText, gaugeText, gaugeImage, rewardItemCardList)

static double& KillsTowardTicket() {
    // Returned by reference, so callers count directly in the record rather than in a copy.
    return UserGoodsData()->WaveTicketKillCount;
}

void UIInGameReceivedInfoPanel::Started() {
    using Panel = UIInGameReceivedInfoPanel;
    showButton->onClick.Add(this, &Panel::OnClickShowButton);
    refreshButton->onClick.Add(this, &Panel::OnClickRefreshButton);
    closeButton->onClick.Add(this, &Panel::OnClickCloseButton);
    const auto road = std::dynamic_pointer_cast<InGameStageNormalManager>(
        InGameSceneManager::Instance()->GetGameController(InGameType::Stage_Normal));
    Follow(road, &InGameStageNormalManager::OnCharacterDeadEnter, &Panel::HandleCharacterDeadEnter);
    Follow(road, &InGameStageNormalManager::OnDropStageRewards, &Panel::HandleDropStageRewards);
    // Other battles have more to show at its place.
    Follow(*InGameSceneManager::Instance(), &InGameSceneManager::OnChangeController,
           &Panel::OnClickCloseButton);
    Setup();
}

void UIInGameReceivedInfoPanel::Setup() {
    OnClickRefreshButton();
    Unfold(false);
    // A second Setup must not leave the old routine running, or curTime would gain two seconds
    // every second.
    StopAllRoutines();
    Start(UpdateRoutine());
}

Routine UIInGameReceivedInfoPanel::UpdateRoutine() {
    for (;;) {
        // The routine runs on in other battles, but only the normal stage adds time.
        if (InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal) ++curTime;
        if (content->Object().IsActive()) SetupInfoPanel();
        co_await RealSeconds(1);
    }
}

void UIInGameReceivedInfoPanel::Unfold(bool isOpen) {
    showButton->Object().SetActive(!isOpen);
    content->Object().SetActive(isOpen);
    SetupInfoPanel();
    SetupRewardCardPanel();
    SetupGaugePanel();
}

bool UIInGameReceivedInfoPanel::Fold() {
    // The state is read before folding, so the caller learns whether there was anything to close.
    const bool isOpen = content->Object().IsActive();
    if (isOpen) Unfold(false);
    return isOpen;
}

void UIInGameReceivedInfoPanel::SetupInfoPanel() {
    timeText->text = CGameUtils::ToClock(curTime);
    killCountText->text = ToText(monsterKillCount);
}

// As many as there is room for.
void UIInGameReceivedInfoPanel::SetupRewardCardPanel() {
    for (size_t i = 0; i < rewardItemCardList.size(); ++i) {
        // Cards without a reward are hidden. With 12 rewards and 10 cards the last two are not
        // drawn, but stay in the list.
        const bool isUsed = i < rewardItemDatas.size();
        rewardItemCardList[i]->Object().SetActive(isUsed);
        if (isUsed) rewardItemCardList[i]->Setup(&rewardItemDatas[i]);
    }
}

void UIInGameReceivedInfoPanel::SetupGaugePanel() {
    const double most = Tunables().StageTicket;
    // With a StageTicket of 100 and 30 kills, the gauge is filled to 0.3 and reads 30/100.
    gaugeImage->fill = static_cast<float>(KillsTowardTicket() / most);
    gaugeText->text = ToText(KillsTowardTicket()) + "/" + ToText(most);
}

// The way to the next ticket stays.
void UIInGameReceivedInfoPanel::OnClickRefreshButton() {
    curTime = 0;
    monsterKillCount = 0;
    rewardItemDatas.clear();
    SetupInfoPanel();
    SetupRewardCardPanel();
}

void UIInGameReceivedInfoPanel::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    // Other deaths, such as the hero's, don't count.
    if (!character || character->CharacterType != CharacterType::Monster) return;
    ++monsterKillCount;
    // With a StageTicket of 100, the 100th kill brings the ticket and sets the count back to 0, so
    // the gauge drawn below is empty again.
    if (++KillsTowardTicket() >= Tunables().StageTicket) {
        KillsTowardTicket() = 0;
        const CItemDataBase* ticket = Items().GetItemData(DataId::DungeonCreatorTicket);
        Items().AddItem(ticket, 1);
        Records().SaveUserDatasImmediately(SaveDataType::Immediately);
        // The ticket doesn't come through the stage's reward signal, so it is put on the list
        // here.
        Gain(ticket, 1);
    }
    SetupGaugePanel();
}

void UIInGameReceivedInfoPanel::HandleDropStageRewards(std::vector<CRewardDataBase> rewards) {
    for (const CRewardDataBase& reward : rewards) Gain(reward.itemData, reward.Count);
}

void UIInGameReceivedInfoPanel::Gain(const CItemDataBase* item, double count) {
    // Amounts below one, such as 0.5, are not listed.
    if (!item || count < 1) return;
    AddTo(rewardItemDatas, item, count);
    // While folded, adding to the list is enough, as Unfold draws the cards.
    if (content->Object().IsActive()) SetupRewardCardPanel();
}

}  // namespace lamp
