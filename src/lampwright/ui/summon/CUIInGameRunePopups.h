#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/summon/RuneCards.h"

namespace lamp {

// Which stats the runes of each slot can hold.
class CUIInGameRuneInfoPopup : public CBasicPopup {
 public:
    std::vector<Ref<UIInGameRuneSlotCard>> rundSlotCards;
    std::vector<Ref<Text>> statNameTexts;
    Ref<UIInGameRuneSlotCard> curSelectCard;

    void OnClickRuneSlotCards(int card);

    void Created() override;
    void Setup() override;
};

// The rune that was found beside the player's own. It is asked for until one of its buttons has answered:
// whoever leaves it by them has left the new rune.
class CUIInGameRuneSummonResultPopup : public CBasicPopup {
 public:
    Ref<Text> slotNumText, curRuneLevelText, newRuneLevelText;
    Ref<Image> curRuneIconImage, newRuneIconImage;
    std::vector<Ref<UIInGameStatCard>> curStatInfoCards, newStatInfoCards;
    std::vector<Ref<Image>> newRuneArrowImage;  // up where the new rune has more of it
    Ref<UiFigure> SG;
    Ref<Button> cancelButton, equipButton;
    CUserRuneDetailData newRune;
    Action<CUserRuneDetailData> OnEquipAction;

    using CBasicPopup::Setup;
    void Setup(const CUserRuneDetailData& rune);
    void OnClickEquipButton();

    void Created() override;
    void OnClickCloseButton() override;
    void OnClickBackButton() override {}

 private:
    void HandleAnimComplete(const FigureEntry& entry);
    void SetupCurInfoPanel(const RuneEntry& rune);
    void SetupNextInfoPanel(const RuneEntry& rune);
};

}  // namespace lamp
