/*
 * Shows the missions of one kind as cards and lets the player claim their rewards or go to where a
 * mission is done. Setup fills the cards and ties their buttons to handlers by position, so the
 * index a handler receives leads through the card to its mission. After that, changes arrive
 * through the quest manager's OnChangeQuest, which redraws the card that holds the changed mission
 * and the button that claims everything. The claim handlers redraw no card themselves, but leave
 * that to this event.
 */
#include "lampwright/ui/events/MissionList.h"

#include <cmath>

#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/records/OwnedEntries.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/ui/events/DailyNotice.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"
#include "lampwright/ui/main/QuestShortcuts.h"

namespace lamp {

DESCRIBE(MissionCard, Component, contentImage, gaugeImage, uiRedDot, shortCutButton, receiveButton, descText,
         gaugeText, completePanel)
DESCRIBE(UIInGameMissionCard, MissionCard, iconImage, uIRewardItemCard)
DESCRIBE(MissionList, CUIPanelBase, uiInGameMissionCardList, noticeText, receiveAllButton)

static bool HasShortcut(const CMissionQuestData& mission) {
    // Only tasks with a screen to lead to are named here; a type that isn't listed gets no
    // shortcut.
    switch (mission.Progress_Type) {
        case ProgressType::UpgradeStat:
        case ProgressType::EquipItem:
        case ProgressType::AdBuff:
        case ProgressType::Summon:
        case ProgressType::GearUpgrade:
        case ProgressType::GearAwakening:
        case ProgressType::EquipSkill:
            return true;
        case ProgressType::ClearContents:
        case ProgressType::EnterContents:  // the guild's fights are where its missions are
            return mission.Progress_Id != static_cast<int>(DungeonType::GuildRaid);
        default:
            return false;
    }
}

void MissionCard::ShowTask(const std::string& textKey, int timesDone, int mostTimes) {
    descText->text = Localized(textKey);
    // A task that can be done 5 times and was done twice gets "2/5" after its text, while one that
    // can be done once shows the text alone.
    if (mostTimes > 1)
        descText->text += Format("  ({0} {1}/{2})", Localized("Name_CompleteCount"), timesDone, mostTimes);
}

// The target divides the progress, so it must be above zero. The flags are worked out by the
// caller; this only turns them into what is visible.
void MissionCard::Show(double progress, double target, bool isDue, bool isReceived, bool leadsThere) {
    gaugeImage->fill = static_cast<float>(progress / target);
    gaugeText->text = Format("({0}/{1})", ToText(progress), ToText(target));
    shortCutButton->Object().SetActive(leadsThere);
    // The receive button gives way to the shortcut and to the completed panel. An unfinished
    // mission without a shortcut still shows it, but grey, because its reward isn't due.
    receiveButton->Object().SetActive(!leadsThere && !isReceived);
    SetGrey(receiveButton, !isDue);
    completePanel->Object().SetActive(isReceived);
    contentImage->SetPictureByName(isDue ? "Ui_Bg_025_Selected" : "Ui_Bg_031");
    uiRedDot->SetActive(isDue);
}

void UIInGameMissionCard::Setup(const InGameMissionQuestDataPtr& mission) {
    inGameMissionQuestData = mission;
    const CMissionQuestData& row = mission->MissionQuestData();
    const CUserMissionDetailData& entry = mission->UserMissionDetailData();
    // This compares the stored values, before they are turned into minutes for display.
    const bool isComplete = entry.ProgressValue >= row.Progress_Value;
    ShowTask(row.TextCode_Desc, entry.CompleteCount, row.Complete_Value);
    iconImage->SetPictureByName(row.Icon);
    const double unit = row.Progress_Type == ProgressType::PlayTime ? 60 : 1;  // players count minutes
    // With 150 stored against a target of 600, play time shows 2 of 10 and fills a fifth of the
    // gauge. Rounding down keeps 599 at 9 of 10, so the card doesn't look finished too early.
    Show(std::floor(entry.ProgressValue / unit), row.Progress_Value / unit, mission->CanReceiveReward(),
         entry.IsReceivedReward, !isComplete && !entry.IsReceivedReward && HasShortcut(row));
    // This has to follow Show, which writes the ordinary numbers into the same text.
    if (entry.IsReceivedReward && !isComplete) gaugeText->text = "MAX";  // it began anew until the last time

    // Only the first reward of the row is drawn. Without an item or a count the reward card stays
    // as it was.
    const CItemDataBase* reward = row.Reward_Ids.empty() ? nullptr : Items().GetItemData(row.Reward_Ids[0]);
    if (!reward || row.Reward_Values.empty()) return;
    uIRewardItemCard->Setup(reward, row.Reward_Values[0]);
    uIRewardItemCard->SetActiveReceivedPanel(entry.IsReceivedReward);
}

void MissionList::Created() {
    receiveAllButton->onClick.Add(this, &MissionList::OnClickReceiveAllButton);
    Follow(Quests(), &CQuestManager::OnChangeQuest, &MissionList::HandleChangeQuest);
}

void MissionList::Setup() {
    FillCards(
        uiInGameMissionCardList, Quests().GetInGameMissionQuestDataList(kind),
        [](UIInGameMissionCard& card, const InGameMissionQuestDataPtr& mission) { card.Setup(mission); });
    // The cards must be filled before their buttons are gathered. Both lists keep the order of the
    // cards, which makes a button's position valid as an index into uiInGameMissionCardList.
    std::vector<Ref<Button>> shortcuts, receives;
    for (const auto& card : uiInGameMissionCardList) {
        shortcuts.push_back(card->shortCutButton);
        receives.push_back(card->receiveButton);
    }
    ListenToEach(shortcuts, this, &MissionList::OnClickShortCutButton);
    ListenToEach(receives, this, &MissionList::OnClickReceiveButton);
    SetGrey(receiveAllButton, !Quests().CanReceiveReward(kind));
    noticeText->text = kind == MissionType::Daily   ? DailyNotice()
                       : kind == MissionType::Guild ? DailyNotice("Msg_GuildMissionReward")
                                                    : "";
}

// Cards are matched by the identity of the mission object. A quest that is not in this list
// redraws no card, yet the button for claiming everything is still brought up to date.
void MissionList::HandleChangeQuest(const InGameQuestDataPtr& quest) {
    for (const auto& card : uiInGameMissionCardList)
        if (card->inGameMissionQuestData == quest) card->Setup(card->inGameMissionQuestData);
    SetGrey(receiveAllButton, !Quests().CanReceiveReward(kind));
}

void MissionList::OnClickShortCutButton(int card) {
    if (!MayOpenMenus()) return;
    // The mission is read from its card and its shortcut opened before the popup around this tab
    // is closed.
    QuestShortcut::OfMission(uiInGameMissionCardList[card]->inGameMissionQuestData->MissionQuestData())
        .Open();
    GetAbove<CBasicPopup>()->OnClickCloseButton();
}

void MissionList::OnClickReceiveButton(int card) {
    Drops items;
    SkillDrops skills;
    Quests().ReceiveReward(uiInGameMissionCardList[card]->inGameMissionQuestData, items, skills);
    // A claim that brings no items opens no popup.
    if (!items.empty()) Open<CUIRewardPopup>()->ShowRewardItems(items);
}

void MissionList::OnClickReceiveAllButton() {
    Drops items;
    SkillDrops skills;
    Quests().ReceiveAllReward(Quests().GetInGameMissionQuestDataList(kind), items, skills);
    if (!items.empty()) Open<CUIRewardPopup>()->ShowRewardItems(items);
}

}  // namespace lamp
