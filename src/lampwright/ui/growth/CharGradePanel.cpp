/*
 * Shows the hero's grades, each as a card, and takes the next step of a grade when its button is
 * pressed. A card's Setup finds the chart rows of the reached and of the next step from the
 * profile, and the Show methods draw from these two, so they have to run after it has set them.
 * The panel gives a press to Take together with the card's next row and rewards. Take writes the
 * step to the profile, hands out the rewards, saves, renews buff and hero, and then sets up the
 * whole panel again.
 */
#include "lampwright/ui/growth/CharGradePanel.h"

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/stats/InGameEnhanceManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameCharGradeCard, Component, frameImage, heroFigure, SG, nameText, levelText, rewardTitleText,
         lockInfoText, haveStatCards, rewardListPanel, iconCardListPanel, awakenPanel, lockPanel, rewardCards,
         awakenImages, needItemLockPanel, iconCards, awakenButton, advanceButton)
DESCRIBE(CUIInGameCharacterPopup_CharGradePanel, CUIPanelBase, uiInGameCharGradeCard)

static const CCharGradeData* StepOf(int grade, int step) {
    // CharGrade_Type is the step within a grade: 0 is the grade itself, higher numbers are its
    // awakenings. Null means that the chart has no such step, which is also how the end of a grade
    // shows.
    for (const auto* row : CharGradeDataList())
        if (row->CharGrade_Id == grade && row->CharGrade_Type == step) return row;
    return nullptr;
}

static int HighestStep() {
    return Tunables().MaxCharGradeLevel;
}

void UIInGameCharGradeCard::Setup(const CCharGradeData& row) {
    // A grade that is not held must come back as -1, so that the next step is 0, the grade itself.
    // At level 2 the next is 3, and a level above the highest step is cut down to it.
    curGradeLevel = std::min(UserProfileData()->GetCharGradeLevel(row.CharGrade_Id), HighestStep());
    curCharGradeData = Charts().GetReachedCharGradeData(row.CharGrade_Id, curGradeLevel);
    nextCharGradeData = StepOf(row.CharGrade_Id, curGradeLevel + 1);
    // Without a step reached, the card shows the row it was given, which the panel takes from step
    // 0.
    const CCharGradeData& shown = curCharGradeData ? *curCharGradeData : row;
    ShowPicture(frameImage, AtlasType::UIAtlas, CDataManager::GetGradeFrameName(shown.Grade));
    DressHero(*heroFigure, *UserProfileData());
    SG->Play(shown.AnimationName == "level_8" ? "level_7" : shown.AnimationName, true);
    nameText->text = "[ " + Localized(shown.TextCode_Name) + " ]";
    awakenPanel->Object().SetActive(curCharGradeData && curCharGradeData->Weapon_Awakening_Level >= 1);
    // At step 3 the first three images are lit, at step 0 none.
    for (int i = 0; i < static_cast<int>(awakenImages.size()); ++i)
        awakenImages[i]->Object().SetActive(i < shown.CharGrade_Type);
    // Has to come before ShowButtons, which greys the buttons by the canAdvance that is set in
    // here.
    ShowConditions();
    ShowStats();
    ShowRewards();
    ShowButtons();
}

void UIInGameCharGradeCard::ShowConditions() {
    const CCharGradeData* next = curGradeLevel < HighestStep() ? nextCharGradeData : nullptr;
    iconCardListPanel->Object().SetActive(next != nullptr);
    levelText->text = next ? Format("Lv.{0}", next->Level) : std::string();
    // Set before the early return, so that a card at its top step does not keep a true from
    // earlier.
    canAdvance = next && InGameEnhanceManager::MeetsConditions(*next);
    if (!next) return;
    const bool isHighEnough = UserProfileData()->Level >= next->Level;
    levelText->colour = isHighEnough ? Colour{1, 1, 1} : Colour{0.5f, 0.5f, 0.5f};
    const std::pair<int, int> needed[] = {{next->Weapon_Id, next->Weapon_Awakening_Level},
                                          {next->Armor_Id, next->Armor_Awakening_Level}};
    // Weapon first, then armour, in the order of the cards. An id without an item hides both the
    // card and its lock; otherwise the lock shows while the item is not owned at the awakening
    // asked for.
    for (size_t i = 0; i < iconCards.size() && i < std::size(needed); ++i) {
        const auto [id, awakening] = needed[i];
        const CItemDataBase* item = Items().GetItemData(id);
        iconCards[i]->Object().SetActive(item != nullptr);
        needItemLockPanel.at(i)->Object().SetActive(item && !InGameEnhanceManager::IsOwned(id, awakening));
        if (!item) continue;
        iconCards[i]->Setup(item);
        iconCards[i]->SetAwakenPanel(awakening > 0, awakening);
    }
}

void UIInGameCharGradeCard::ShowStats() {
    const CCharGradeData* now = curCharGradeData;
    const CCharGradeData* next = nextCharGradeData;
    // One of the two rows must exist. For a grade that is not held this is the next one, step 0,
    // so the card tells what the grade would give.
    const CCharGradeData& row = now ? *now : *next;
    for (size_t i = 0; i < haveStatCards.size(); ++i) {
        const CStatData* stat =
            i < row.HaveStat_Ids.size() ? Charts().GetStatData(row.HaveStat_Ids[i]) : nullptr;
        haveStatCards[i]->Object().SetActive(stat != nullptr);
        if (!stat) continue;
        const double value = row.HaveStat_Values[i];
        // Only a grade that is held is compared with its next step. A missing value counts as 0
        // and fails the test below. So 10 now and 15 next shows both numbers, while 10 and 10
        // shows just the one.
        const double later = now && next && i < next->HaveStat_Values.size() ? next->HaveStat_Values[i] : 0;
        if (later > value)
            haveStatCards[i]->Setup(stat, value, later, false);
        else
            haveStatCards[i]->Setup(stat, value, false);
    }
}

// Both the card's display and the click handler ask here, so the rewards on show and those handed
// out come from the same rule.
std::vector<CDropItemData> UIInGameCharGradeCard::RewardItems() const {
    std::vector<CDropItemData> rewards;
    if (!nextCharGradeData || curGradeLevel >= HighestStep()) return rewards;
    const CCharGradeData& next = *nextCharGradeData;
    // Ids and amounts pair up by place, and the shorter list sets the end: 3 ids with 2 amounts
    // give two rewards at most. Ids without an item are passed over.
    for (size_t i = 0; i < std::min(next.Reward_Ids.size(), next.Reward_Values.size()); ++i)
        if (const CItemDataBase* item = Items().GetItemData(next.Reward_Ids[i]))
            rewards.push_back({item, next.Reward_Values[i]});
    return rewards;
}

void UIInGameCharGradeCard::ShowRewards() {
    const auto rewards = RewardItems();
    rewardListPanel->Object().SetActive(!rewards.empty());
    rewardTitleText->text =
        Localized(curCharGradeData ? "Name_GradeAwakeningUpReward" : "Name_GradeUpReward");
    for (size_t i = 0; i < rewardCards.size(); ++i) {
        rewardCards[i]->Object().SetActive(i < rewards.size());
        if (i < rewards.size()) rewardCards[i]->Setup(&rewards[i]);
    }
}

// The buttons can always be pressed: then they say what is missing.
void UIInGameCharGradeCard::ShowButtons() {
    // A grade can end in two ways: at the limit from the tunables, or where the chart has no
    // further row.
    const bool isAtTop = curGradeLevel >= HighestStep() || !nextCharGradeData;
    // At most one of the two buttons shows: awakening for a grade that is held, advancing for one
    // that is not.
    awakenButton->Object().SetActive(!isAtTop && curCharGradeData);
    advanceButton->Object().SetActive(!isAtTop && !curCharGradeData);
    SetGrey(awakenButton, !canAdvance);
    SetGrey(advanceButton, !canAdvance);
    // Looks up step 0 of the grade that has to be held first, for its name as well. If there is no
    // such row, nothing is asked for and the lock stays away.
    const CCharGradeData* needed = isAtTop ? nullptr : StepOf(nextCharGradeData->NeedGrade_Id, 0);
    const bool isLocked = needed && !UserProfileData()->HasCharGrade(needed->CharGrade_Id);
    lockPanel->Object().SetActive(isLocked);
    if (isLocked) lockInfoText->text = Localized("Msg_OpenGrade", {Localized(needed->TextCode_Name)});
}

void CUIInGameCharacterPopup_CharGradePanel::Setup() {
    std::vector<const CCharGradeData*> grades;
    for (const auto* row : CharGradeDataList())
        if (row->CharGrade_Type == 0) grades.push_back(row);
    FillCards(uiInGameCharGradeCard, grades,
              [](UIInGameCharGradeCard& card, const CCharGradeData* row) { card.Setup(*row); });
    std::vector<Ref<Button>> awaken, advance;
    // Gathered after the cards are filled and in their order, so that the place given to
    // OnClickButton is also the index of the card.
    for (const auto& card : uiInGameCharGradeCard) {
        awaken.push_back(card->awakenButton);
        advance.push_back(card->advanceButton);
    }
    ListenToEach(awaken, this, &CUIInGameCharacterPopup_CharGradePanel::OnClickButton);
    ListenToEach(advance, this, &CUIInGameCharacterPopup_CharGradePanel::OnClickButton);
}

void CUIInGameCharacterPopup_CharGradePanel::OnClickButton(int place) {
    const UIInGameCharGradeCard& card = *uiInGameCharGradeCard[place];
    if (!card.nextCharGradeData) return;
    // Asked afresh, because canAdvance dates from the last Setup and the profile or the items may
    // have changed since.
    if (!InGameEnhanceManager::MeetsConditions(*card.nextCharGradeData))
        return AlertText("Msg_NoGradeCondition");
    // The step is a row of the chart and the reward list lives until Take returns, so both outlast
    // the Setup inside Take, which moves this card on to its next step.
    Take(*card.nextCharGradeData, card.RewardItems());
}

// Saved at once. Rewards only come with a step that the record has taken.
void CUIInGameCharacterPopup_CharGradePanel::Take(const CCharGradeData& step,
                                                  const std::vector<CDropItemData>& rewards) {
    CUserProfileData& profile = *UserProfileData();
    const Ref<CBackendLogManager> serverLog = CBackendLogManager::Instance();
    // The goods are noted before anything changes and again after the rewards, so the log can show
    // the difference.
    serverLog->CreateAndReset_CharGradeLog();
    serverLog->AddLog_CharGrade_BeforeGoods();
    // A negative result means that the step was not taken: no rewards, no save, and no log sent.
    if (profile.SetCharGradeLevel(step.CharGrade_Id, step.CharGrade_Type) < 0) return;
    Records().AddSaveUserData(profile, profile.GetCharGradeLevelParam());
    constexpr int newRank = 5;
    // Only gaining the grade itself counts for the quest, not its awakenings.
    if (step.CharGrade_Type == 0) Quests().CheckAndAddQuest(ProgressType::UpgradeStat2, newRank, 1);
    if (!rewards.empty()) {
        Items().AddItems(rewards);
        serverLog->AddLog_CharGrade_GainItems(step.CharGrade_Id, step.CharGrade_Type, rewards, {});
        serverLog->AddLog_CharGrade_AfterGoods();
    }
    // Comes after both the step and the rewards, so that one save covers them together.
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    serverLog->InsertLog_CharGrade();
    InGameBuffManager::Instance()->SetCharAdvanceBuff(&step, true);
    // There may be no hero at this moment. The step counts all the same; only his figure and
    // status are left alone.
    if (const auto hero = InGameCharacterManager::Instance()->Player) {
        hero->SetupCharacterSkeleton();
        hero->SetupStatus(false);
    }
    // Before the reward popup opens, so that the cards behind it already show the new step.
    Setup();
    if (rewards.empty()) return;
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewardItems(rewards);
}

}  // namespace lamp
