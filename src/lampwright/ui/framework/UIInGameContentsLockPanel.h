#pragma once
#include <memory>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/ui/Controls.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/features/events/CQuestManager.h"

namespace lamp {

class CUserProfileData;

// Lies over a button or a card until the player may use it: until he has a level, a character grade or a
// guide quest. It also points at its host while the guide quest leads there. When it has nothing left to do
// it hides, and stops listening.
//
//     lockPanel->SetLevelLock(tunables.Star_Open_Level);
//     lockPanel->Setup();
class UIInGameContentsLockPanel : public Component {
 public:
    Ref<Rect> content;
    Ref<lamp::Button> button;
    Ref<Rect> lockPanel;
    Ref<Image> lockImage;
    Ref<Text> lockText;  // why
    // The host's picture and label, and the dark copies laid over them.
    Ref<Image> targetImage, lockTargetImage;
    Ref<Text> targetText, lockTargetText;

    Curve animCurve{{{0, 1}, {0.5f, 1.08f}, {1, 1}}};
    Ref<Rect> scaleObj;  // the highlight, and its picture
    Ref<Image> scaleImage;
    Vector2 startScale{1, 1};
    float timer = 0, endTime = 0.4f;

    // What unlocks; -1: nothing is needed.
    int lockQuestId = -1, lockLevel = -1, lockCharGradeId = -1;
    std::vector<int> targetQuestIdList;

    bool isLevelLocked = false, isCharGradeLocked = false, isQuestLocked = false;
    bool isTargetQuestReached = false;
    bool isPanelActive = false;
    bool isInitialized = false;

    const Ref<lamp::Button>& Button() const { return button; }
    void SetLevelLock(int level);
    void SetQuestLock(int questId) { lockQuestId = questId; }
    void SetCharGradeLock(int charGradeId) { lockCharGradeId = charGradeId; }
    void AddTargetQuest(int questId) { targetQuestIdList.push_back(questId); }
    void Setup();  // after these
    void Init();
    void SetContentActive(bool isActive) { content->Object().SetActive(isActive); }
    void SetActive(bool isActive) { Object().SetActive(isActive); }

    void Started() override { Setup(); }
    void LateFrame() override;

 private:
    bool IsLocked() const { return isLevelLocked || isCharGradeLocked || isQuestLocked; }
    void DarkenHost();
    void FitIntoTab();
    bool FollowQuests();
    void FollowProfile();
    void FollowBattle();
    void CheckQuest();
    void CheckLevel();
    void CheckCharGrade();
    void ShowReason();
    void Refresh(bool hasTargets);

    void OnClickButton();
    void HandleChangeQuest(const InGameQuestDataPtr& quest);
    void HandleClearedGuideQuest(const InGameQuestDataPtr& quest);
    void HandleAddLevel();
    void HandleChangeCharGradeId();
    void HandleChangeController(InGameType inGameType);

    // Only while they are followed; the profile is kept.
    InGameQuestDataPtr inGameQuestData;
    Ref<CQuestManager> questManager;
    std::shared_ptr<CUserProfileData> userProfileData;
    Ref<InGameSceneManager> inGameSceneManager;
};

}  // namespace lamp
