/*
 * Covers a host while a quest, level or character grade lock holds, and highlights it while the
 * current guide quest leads there. Setup follows the quests, the profile and the battle scene and
 * runs one check for each kind of lock. A check sets its own flag and calls Refresh, which redraws
 * the panel from all the flags together. The quest, level and grade handlers run their check again
 * on a change, and a check with nothing left to wait for drops its handlers. LateFrame animates
 * the highlight.
 */
#include "lampwright/ui/framework/UIInGameContentsLockPanel.h"

#include "engine/base/Clock.h"
#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/CharGradeName.h"
#include "lampwright/data/charts/QuestRows.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

DESCRIBE(UIInGameContentsLockPanel, Component, content, button, lockPanel, lockText, scaleObj, scaleImage)
OPTIONAL_FIELDS(UIInGameContentsLockPanel, lockImage, targetImage, lockTargetImage, targetText,
                lockTargetText, animCurve, startScale, endTime, lockQuestId, lockLevel, lockCharGradeId,
                targetQuestIdList)

static std::string LevelText(int level) {
    return "Lv." + ToText(level);
}

void UIInGameContentsLockPanel::SetLevelLock(int level) {
    lockLevel = level;
    // A first text only: Init clears it, and ShowReason later writes the one that fits the flags.
    if (lockLevel >= 2) lockText->text = LevelText(lockLevel);
}

void UIInGameContentsLockPanel::Setup() {
    // Setup can run more than once: from the owner, from Started and when the quests are ready.
    // Init acts the first time only, and the Follow methods attach nothing while they still hold
    // their source.
    Init();
    // Until the quests are known nothing is: the whole of this runs again then.
    if (!FollowQuests()) return;
    CheckQuest();
    // Must come before the next two checks, which return without a profile and leave their flags
    // as they are.
    FollowProfile();
    CheckLevel();
    CheckCharGrade();
    FollowBattle();
}

void UIInGameContentsLockPanel::Init() {
    if (isInitialized) return;
    isInitialized = true;
    DarkenHost();
    FitIntoTab();
    timer = 0;
    // LateFrame divides by this, so it must be above zero.
    if (endTime <= 0) endTime = 0.4f;
    scaleImage->Object().SetLocalScale(startScale);
    scaleImage->colour = {};
    scaleObj->Object().SetActive(false);
    lockPanel->Object().SetActive(false);
    lockText->text.clear();
    button->onClick.Add(this, &UIInGameContentsLockPanel::OnClickButton);
    Texts().OnChangeLanguage.Add(this, &UIInGameContentsLockPanel::ShowReason);
}

static void LayOver(const Ref<Rect>& copy, const Ref<Rect>& original) {
    // These values are relative to the parent, so the copy covers the original when both parents
    // have the same area.
    copy->anchorMin = original->anchorMin;
    copy->anchorMax = original->anchorMax;
    copy->pivot = original->pivot;
    copy->anchoredPosition = original->anchoredPosition;
    copy->extraSize = original->extraSize;
}

void UIInGameContentsLockPanel::DarkenHost() {
    constexpr Colour shade{0, 0, 0, 0.7f};
    // Without a picture to darken, the label is left alone too.
    if (!targetImage) return;
    if (lockTargetImage) {
        lockTargetImage->picture = targetImage->picture;
        lockTargetImage->colour = shade;
        LayOver(lockTargetImage->GetRect(), targetImage->GetRect());
    }
    if (!lockTargetText || !targetText) return;
    Text& copy = *lockTargetText;
    const Text& label = *targetText;
    copy.text = label.text;
    // The key goes along with the text, as a copied text alone would stay in the old language.
    if (const auto localized = targetText->Get<UILocalizeText>())
        lockTargetText->GetOrAdd<UILocalizeText>()->SetStringToUseLocalizeKey(localized->LocalizeKey());
    copy.colour = shade;
    // All that shapes the letters and lines is copied, or the dark text would not lie exactly on
    // the label.
    copy.autoSize = label.autoSize;
    copy.smallest = label.smallest;
    copy.largest = label.largest;
    copy.gradient = label.gradient;
    copy.fontSize = label.fontSize;
    copy.bold = label.bold;
    copy.align = label.align;
    copy.letterSpacing = label.letterSpacing;
    copy.lineSpacing = label.lineSpacing;
    LayOver(copy.GetRect(), label.GetRect());
}

// A tab has room for its name and a padlock beside it; a tap says what opens it.
void UIInGameContentsLockPanel::FitIntoTab() {
    constexpr float tabHeight = 90, padlock = 40;
    const Vector2 size = Get<Rect>()->Size();
    if (!lockImage || size.y >= tabHeight) return;
    lockImage->GetRect()->SetSize({padlock, padlock});
    // In a tab of 200 by 60 the padlock gets x = 200 - 40 - 8 = 152 and y = (40 - 60) / 2 = -10.
    lockImage->GetRect()->anchoredPosition = {size.x - padlock - 8, (padlock - size.y) / 2};
    lockText->Object().SetActive(false);
}

bool UIInGameContentsLockPanel::FollowQuests() {
    if (questManager) return true;
    if (!Quests().isInitialized) {
        Quests().OnInitialized.Add(this, &UIInGameContentsLockPanel::Setup);
        return false;
    }
    // Also the mark that the two handlers are attached: CheckQuest empties it when it removes
    // them.
    questManager = &Quests();
    questManager->OnChangeQuest.Add(this, &UIInGameContentsLockPanel::HandleChangeQuest);
    questManager->OnClearedGuideQuest.Add(this, &UIInGameContentsLockPanel::HandleClearedGuideQuest);
    return true;
}

void UIInGameContentsLockPanel::FollowProfile() {
    if (userProfileData) return;
    // If there is no profile yet, the member stays null and the next Setup tries again.
    userProfileData = UserProfileData();
    if (!userProfileData) return;
    userProfileData->OnAddLevel.Add(this, &UIInGameContentsLockPanel::HandleAddLevel);
    userProfileData->OnChangeCharGradeId.Add(this, &UIInGameContentsLockPanel::HandleChangeCharGradeId);
}

void UIInGameContentsLockPanel::FollowBattle() {
    if (inGameSceneManager || Game().gameType != GameType::InGame) return;
    inGameSceneManager = InGameSceneManager::Instance();
    if (inGameSceneManager)
        inGameSceneManager->OnChangeController.Add(this, &UIInGameContentsLockPanel::HandleChangeController);
}

static std::string ReasonOf(const UIInGameContentsLockPanel& lock) {
    // With several locks the label names the grade first, then the level, then the quest;
    // OnClickButton asks in the reverse order.
    if (lock.isCharGradeLocked) {
        const std::string name = CharGradeName(lock.lockCharGradeId);
        return name.empty() ? "" : Localized("PetSlot_OpenGrade", {name});
    }
    if (lock.isLevelLocked) return LevelText(lock.lockLevel);
    // The lock opens when lockQuestId becomes the current quest, so the one to finish is the one
    // before: a lock on 12 names 11.
    return lock.isQuestLocked ? Localized("GuideQuest_Name", {ToText(lock.lockQuestId - 1)}) : "";
}

// What is new behind a lock is none of the player's business yet: the host's red dot stands in its "news".
static Ref<SceneObject> NewsOf(const SceneObject& lock) {
    const Ref<SceneObject> host = lock.Parent();
    return host ? host->Find("news") : Ref<SceneObject>();
}

void UIInGameContentsLockPanel::ShowReason() {
    lockText->text = ReasonOf(*this);
}

void UIInGameContentsLockPanel::Refresh(bool hasTargets) {
    ShowReason();
    lockPanel->Object().SetActive(IsLocked());
    if (const Ref<SceneObject> news = NewsOf(Object())) news->SetActive(!IsLocked());
    scaleObj->Object().SetActive(isTargetQuestReached);
    // The content is needed for a lock or for the highlight. The object around it stays active for
    // waiting targets too, with the content hidden.
    SetContentActive(isTargetQuestReached || IsLocked());
    isPanelActive = IsLocked() || hasTargets;
    SetActive(isPanelActive);
}

void UIInGameContentsLockPanel::CheckQuest() {
    // Without a current guide quest the flags and the picture stay as they were.
    if (!questManager || !questManager->curGuideQuest) return;
    inGameQuestData = questManager->curGuideQuest;
    const CQuestBaseData& quest = *inGameQuestData->questBaseData;
    // With a lock on 12, quest 11 still locks and quest 12 opens.
    isQuestLocked = quest.Quest_Id < lockQuestId;

    // Read before the erase, so this refresh still counts the targets that are dropped just below.
    const bool hadTargets = !targetQuestIdList.empty();
    // Targets below the current quest are past: at quest 12, a list of 10, 12 and 15 becomes 12
    // and 15, and 12 is the one reached.
    std::erase_if(targetQuestIdList, [&](int target) { return target < quest.Quest_Id; });
    const bool isTarget = std::find(targetQuestIdList.begin(), targetQuestIdList.end(), quest.Quest_Id) !=
                          targetQuestIdList.end();
    // The highlight ends once the progress is made: at 3 of 5 it shows, at 5 of 5 it does not.
    isTargetQuestReached =
        isTarget && inGameQuestData->userQuestDetailData->ProgressValue < quest.Progress_Value;
    Refresh(hadTargets);

    // During the first Setup the level and grade flags are not set yet, so the quest lock and the
    // targets alone decide here.
    if (IsLocked() || !targetQuestIdList.empty()) return;
    questManager->OnChangeQuest.Remove(this, &UIInGameContentsLockPanel::HandleChangeQuest);
    questManager->OnClearedGuideQuest.Remove(this, &UIInGameContentsLockPanel::HandleClearedGuideQuest);
    questManager = {};
}

void UIInGameContentsLockPanel::CheckLevel() {
    if (!userProfileData) return;
    isLevelLocked = userProfileData->Level < lockLevel;
    Refresh(!targetQuestIdList.empty());
    // Once the level is reached it is no longer watched, and the lock stays open unless Setup runs
    // again. With no level asked for, -1, this happens at the first check.
    if (!isLevelLocked) userProfileData->OnAddLevel.Remove(this, &UIInGameContentsLockPanel::HandleAddLevel);
}

void UIInGameContentsLockPanel::CheckCharGrade() {
    if (!userProfileData) return;
    isCharGradeLocked = !userProfileData->HasCharGrade(lockCharGradeId);
    Refresh(!targetQuestIdList.empty());
    if (!isCharGradeLocked)
        userProfileData->OnChangeCharGradeId.Remove(this,
                                                    &UIInGameContentsLockPanel::HandleChangeCharGradeId);
}

void UIInGameContentsLockPanel::OnClickButton() {
    const Ref<UIInGameManager> screen = UIInGameManager::Instance();
    if (!screen) return;
    if (isQuestLocked)
        screen->ShowAlertMsg(Localized("MenuLock_Alert", {ToText(lockQuestId - 1)}));
    else if (isLevelLocked)
        screen->ShowAlertMsg(Localized("MenuLock_LevelAlert", {ToText(lockLevel)}));
    else if (isCharGradeLocked)
        screen->ShowAlertMsg(Localized("Msg_OpenGrade", {CharGradeName(lockCharGradeId)}));
}

void UIInGameContentsLockPanel::HandleChangeQuest(const InGameQuestDataPtr& quest) {
    if (!quest || quest->questBaseData->QuestType != QuestType::Guide) return;
    // CheckQuest takes the manager's current guide quest, so this one lasts only if the manager
    // has none.
    inGameQuestData = quest;
    CheckQuest();
}

void UIInGameContentsLockPanel::HandleClearedGuideQuest(const InGameQuestDataPtr& quest) {
    if (quest) CheckQuest();
}

void UIInGameContentsLockPanel::HandleAddLevel() {
    CheckLevel();
}

void UIInGameContentsLockPanel::HandleChangeCharGradeId() {
    CheckCharGrade();
}

void UIInGameContentsLockPanel::HandleChangeController(InGameType inGameType) {
    // A change to another kind of battle hides the highlight; a return to the normal stage brings
    // it back if the target still stands.
    scaleObj->Object().SetActive(inGameType == InGameType::Stage_Normal && isTargetQuestReached);
    // The highlight needs a target, so with none left the battle need not be followed.
    if (isLevelLocked || isQuestLocked || !targetQuestIdList.empty()) return;
    inGameSceneManager->OnChangeController.Remove(this, &UIInGameContentsLockPanel::HandleChangeController);
    inGameSceneManager = {};
}

void UIInGameContentsLockPanel::LateFrame() {
    if (!content->Object().IsActive() || !scaleObj->Object().IsActive()) return;
    timer += clock.FrameTime() * clock.TimeScale();
    if (timer >= endTime) timer = 0;
    // The quotient stays from 0 to below 1. With the default curve and 0.4 seconds, the picture is
    // largest, 1.08 times its start scale, at 0.2 seconds.
    scaleImage->Object().SetLocalScale(startScale * animCurve.At(timer / endTime));
}

}  // namespace lamp
