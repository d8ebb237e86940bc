#pragma once
#include <vector>

#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/summon/RuneCards.h"

namespace lamp {

// The runes in their slots with all that they give, and the summon that finds others. A rune that was found
// is the player's only once he sets it in the place of his own.
class CUIInGameSummonPopup_RunePanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameRuneSlotCard>> rundSlotCards;
    std::vector<Ref<UIInGameRuneColorEffectCard>> runeColorEffectCards;
    Ref<Text> slotNumText, levelText;  // of the chosen rune
    Ref<Image> iconImage;
    std::vector<Ref<UIInGameStatCard>> statCards;
    Ref<UIEmptyPanel> emptyPanel;
    Ref<Text> totalLevelText, totalLevelStatText;
    Ref<Text> summonLevelText, summonGaugeText, summonRateInfoText;
    Ref<Image> summonGaugeImage;
    Ref<UIRewardCard> rewardCard;
    Ref<Button> infoButton;
    Ref<UIInGameItemButton> summonButton;
    Ref<UIInGameRuneSlotCard> curSelectCard;
    const CRuneSummonData* runeSummonData = nullptr;        // the level of the summon
    const CRuneSummonData* nextRewardSummonData = nullptr;  // none: all are taken

    CUIInGameSummonPopup_RunePanel() : SavingPanel("SaveInGameData_Rune") {}

    void OnClickRuneSlotCards(int card);
    void OnClickInfoButton();
    void OnClickSummonButton();
    void OnClickRewardCard();
    void HandleEquipRune(CUserRuneDetailData drawn);

    void Created() override;
    void Setup() override;
    void ShowPanel() override;

 protected:
    void Save() override;

 private:
    void SetupSlotPanel();
    void SetupColorEffectPanel();
    void SetupSlotInfoPanel();
    void SetupTotalLevelEffectPanel();
    void SetupSummonPanel();
    void SetupRewardCard();
    void Select(const Ref<UIInGameRuneSlotCard>& card);
    void AskForNewRune();
};

}  // namespace lamp
