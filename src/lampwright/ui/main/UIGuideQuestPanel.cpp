/*
 * Shows the current guide quest and works out whether it is cleared. Setup is the one way to
 * refresh: it fetches the quest, hides the panel if there is nothing valid to show, and otherwise
 * fills in texts, reward and progress. Changes of language and of guide quests both lead back to
 * it.
 */
#include "lampwright/ui/main/UIGuideQuestPanel.h"

#include <algorithm>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRow.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

DESCRIBE(UIGuideQuestPanel, Component, canvas, button, clearedPanel, nameText, descText, progressValueText,
         rewardCard, uiRedDot)

void UIGuideQuestPanel::Created() {
    canvas->SetEnabled(false);
    rewardCard->Button()->GetOrAdd<Image>()->takesTouches = false;  // the panel is one button
    Follow(Texts(), &CStringManager::OnChangeLanguage, &UIGuideQuestPanel::Setup);
    Follow(Quests(), &CQuestManager::OnChangeQuest, &UIGuideQuestPanel::HandleChangeQuest);
}

// The methods behind Setup use both parts of the quest without checking them, so this test has to
// come first. A quest whose reward has been received counts as invalid, which hides the panel.
static bool IsValid(const InGameQuestDataPtr& quest) {
    return quest && quest->questBaseData && quest->userQuestDetailData &&
           quest->questBaseData->QuestType == QuestType::Guide && quest->questBaseData->Quest_Id >= 1 &&
           quest->userQuestDetailData->Id >= 1 && !quest->userQuestDetailData->IsReceivedReward;
}

void UIGuideQuestPanel::Setup() {
    inGameGuideQuestData = Quests().curGuideQuest;
    if (!IsValid(inGameGuideQuestData)) return SetActivePanel(false);
    SetActivePanel(true);
    const CQuestBaseData& quest = *inGameGuideQuestData->questBaseData;
    nameText->text = Localized("GuideQuest_Name", {ToText(quest.Quest_Id)});
    descText->text = Localized(quest.TextCode_Desc);
    ShowReward(quest);
    // Must run before the next two steps, which use the isCleared it sets.
    ShowProgress(quest);
    SetActiveClearedPanel(isCleared);
    canvas->SetEnabled(isCleared &&
                       InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal);
}

void UIGuideQuestPanel::ShowReward(const CQuestBaseData& quest) {
    // Only the first reward is shown. Ids and values are read in pairs, so both lists need an
    // entry; otherwise the card stays as it was.
    if (quest.Reward_Ids.empty() || quest.Reward_Values.empty()) return;
    const int id = quest.Reward_Ids[0];
    const double count = quest.Reward_Values[0];
    // An id is tried as a skill first, then as an item. If it is neither, the card is left alone.
    if (const CSkillData* skill = Charts().GetSkillData(id, 0))
        rewardCard->Setup(skill, count);
    else if (const CItemDataBase* item = Items().GetItemData(id))
        rewardCard->Setup(item, count);
}

void UIGuideQuestPanel::ShowProgress(const CQuestBaseData& quest) {
    double progress = inGameGuideQuestData->userQuestDetailData->ProgressValue, goal = quest.Progress_Value;
    std::string what;
    const bool isGain = quest.Progress_Type == ProgressType::GainItem;
    if (isGain || quest.Progress_Type == ProgressType::UseItem) {
        // The goal names a thing, or several; having or using one is enough.
        const CItemDataBase* item = Items().GetItemData(ToInt(goal));
        if (item) what = Localized(item->TextCode_Name) + " ";
        // What is owned now counts, not the saved progress; a UseItem quest keeps its saved value.
        if (isGain && item) progress = Items().GetItemCount(item);
        // When the goal names no item, the ids stand in Progress_Values. Their counts are added up
        // and unknown ids are skipped: owning 0 of one and 2 of another gives 2.
        if (isGain && !item) {
            progress = 0;
            for (const double id : quest.Progress_Values)
                if (const CItemDataBase* each = Items().GetItemData(ToInt(id)))
                    progress += Items().GetItemCount(each);
        }
        // Up to here goal was an item's id, so it can't serve as an amount. With three of the item
        // owned, progress 3 meets goal 1 and the text reads 1 / 1 after the item's name.
        goal = 1;
    }
    // Compared before the text caps the number: 12 of 10 is cleared and reads 10 / 10.
    isCleared = progress >= goal;
    // It may have been passed before the quest began.
    progressValueText->text = what + "( " + ToText(std::min(progress, goal)) + " / " + ToText(goal) + " )";
}

void UIGuideQuestPanel::SetActivePanel(bool isActive) {
    // Setup runs often; leaving early here means listeners hear only of real changes.
    if (Object().IsActive() == isActive) return;
    Object().SetActive(isActive);
    OnChangeContent.Raise();
}

void UIGuideQuestPanel::SetActiveClearedPanel(bool isActive) {
    clearedPanel->Object().SetActive(isActive);
    uiRedDot->SetActive(isActive);
}

// The argument only serves as a filter, since Setup fetches the current quest itself. Null is
// ignored, but a quest passed in must have its base data.
void UIGuideQuestPanel::HandleChangeQuest(InGameQuestDataPtr inGameQuestData) {
    if (inGameQuestData && inGameQuestData->questBaseData->QuestType == QuestType::Guide) Setup();
}

}  // namespace lamp
