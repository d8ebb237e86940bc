#pragma once
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"
#include "lampwright/ui/framework/UIEffectFigure.h"
#include "lampwright/ui/growth/GradeRateCard.h"

namespace lamp {

struct CDungeonUniverseData;
struct CPowerAwakeningData;
struct CUserPowerAwakenDetailData;

// A slot of a planet: its stat, and the grade that was drawn for it.
class UIInGamePowerAwakenSlotCard : public Component {
 public:
    using Record = std::shared_ptr<CUserPowerAwakenDetailData>;

    Ref<Image> statIconImage, gradeIconImage;
    Ref<Image> lineActiveImage;  // from the slot before
    Ref<Rect> selectPanel, lockPanel;
    Ref<Text> lockText;
    Ref<lamp::Button> lockButton;
    Ref<Image> lockUnactiveImage, lockActiveImage;
    Ref<Text> slotNumText;
    Ref<UIInGameStatInfoCard> statInfoCard;
    Ref<UIEffectFigure> SG;
    const CPowerAwakeningData* powerAwakeningData = nullptr;
    Record userPowerAwakenDetailData;  // none: not open yet

    const Ref<lamp::Button>& Button() const { return lockButton; }
    void Setup(const CPowerAwakeningData* row, const Record& record, bool isFocus);
    void SetLock(const CDungeonUniverseData* openingStage);  // none: open
    bool IsAwakened() const;
    bool IsLock() const;
    void ShowEffect(int gradeType);
};

// Power awakening: every planet has slots that its universe dungeon opens. They are awakened one after the
// other; what turned out well is locked, the rest can be emptied and drawn again, by itself as long as the
// button is held.
class CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameMenuButton_PowerAwaken>> menuButtons;
    Ref<Image> innerBgImage;
    std::vector<Ref<UIInGamePowerAwakenSlotCard>> inGamePowerAwakenSlotCards;
    Ref<Button> resetLockButton, autoResetButton;
    Ref<Image> resetLockGradeImage, autoResetCheckImage;
    Ref<Text> resetLockText;
    Ref<UIInGameItemButton> resetButton, awakenbutton;
    Ref<UIButtonCtrl> awakenbuttonCtrl;
    Ref<Image> curTotalPlanetAtkGaugeImage;
    Ref<Text> curTotalPlanetAtkGaugeText, statInfoText, ssGradeStatInfoText;
    Ref<Rect> ssGradeLockPanel;
    std::vector<Ref<UIInGameSummonGradeRateCard>> slotPerGradeRateCards, gradeRateCards;
    int menuIdx = 0;
    int slotId = 0;                             // the one that is awakened next; 0: the planet has none yet
    std::vector<int> resetLockGrades{4, 5, 6};  // what locks itself: this grade and better; -1: SS alone
    int resetLockIdx = 0;
    bool canPowerAwaken = false, isAutoReset = false;

    CUIInGameCharacterPopup_StatPoint2Awaken_TransAwakenPanel() : SavingPanel("SaveInGameData_PowerAwaken") {}
    void Created() override;
    void Setup() override;
    void ClosePanel() override;
    void OnClickMenuButtons(int idx);
    void OnClickSlotLockButton(int card);
    void OnClickResetLockButton();
    void OnClickResetButton();
    void OnClickAutoResetButton();
    void HandleAwakenButtonDown();

 protected:
    void Save() override;

 private:
    using Rows = std::vector<const CPowerAwakeningData*>;
    int Planet() const { return menuIdx + 1; }
    int ClearLevel(int planet) const;
    const CDungeonUniverseData* OpeningStage(int slot) const;
    const CDungeonUniverseData* StageToClear(int slot) const;  // none: the slot is open
    bool IsPlanetLocked(int planet) const;
    void ChooseFocus();
    void OpenSlot(const CPowerAwakeningData& row);
    void ShowPlanets();
    void ShowSlots();
    void ShowBonus();
    void ShowFocus();
    void ShowResetPrice();
    int LockGrade() const;
    int CountLocked() const;
    int CountAwakened() const;
    double ResetPrice() const;
    void TellLocked();
    void Change();
    void HandleResetAction();
    void HandleAwakenAction();

    Rows powerAwakeningDatas;
    const CPowerAwakeningData* powerAwakeningData = nullptr;  // of the focus
};

}  // namespace lamp
