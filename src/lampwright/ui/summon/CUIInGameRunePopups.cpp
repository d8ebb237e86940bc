/*
 * Fills two popups about runes: one lists the stats of a slot, the other sets a found rune beside
 * the one the player holds. The second keeps its own copy of the found rune, and both of its
 * buttons end in OnClickCloseButton, which clears the pending rune in the user's record.
 */
#include "lampwright/ui/summon/CUIInGameRunePopups.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

DESCRIBE(CUIInGameRuneInfoPopup, CBasicPopup, rundSlotCards, statNameTexts)
DESCRIBE(CUIInGameRuneSummonResultPopup, CBasicPopup, slotNumText, curRuneLevelText, newRuneLevelText,
         curRuneIconImage, newRuneIconImage, curStatInfoCards, newStatInfoCards, newRuneArrowImage, SG,
         cancelButton, equipButton)

void CUIInGameRuneInfoPopup::Created() {
    ListenToEach(rundSlotCards, this, &CUIInGameRuneInfoPopup::OnClickRuneSlotCards);
    CBasicPopup::Created();
}

void CUIInGameRuneInfoPopup::Setup() {
    // Card index and slot number differ by 1. The icon and the empty level text are set after the
    // card's Setup, so that they replace what it shows for a null rune.
    for (int i = 0; i < std::ssize(rundSlotCards); ++i) {
        rundSlotCards[i]->Setup(i + 1, nullptr);
        ShowRuneIcon(rundSlotCards[i]->iconImage, FindRune(i + 1, anyColor));
        rundSlotCards[i]->levelText->text.clear();
    }
    // A slot chosen earlier stays chosen: slot 3 selects card 2 again. The first time it is card
    // 0.
    OnClickRuneSlotCards(curSelectCard ? curSelectCard->SlotNum() - 1 : 0);
}

// All colours of a slot hold the same stats.
void CUIInGameRuneInfoPopup::OnClickRuneSlotCards(int card) {
    curSelectCard = rundSlotCards[card];
    for (const auto& each : rundSlotCards) each->SetActiveSelectPanel(each == curSelectCard);
    const CRuneData* rune = FindRune(curSelectCard->SlotNum(), anyColor);
    for (size_t i = 0; i < statNameTexts.size(); ++i) {
        // A text is hidden if the rune, its id or the stat's row is missing.
        const bool isThere = rune && i < rune->HaveStat_Ids.size();
        const CStatData* stat = isThere ? Charts().GetStatData(rune->HaveStat_Ids[i]) : nullptr;
        statNameTexts[i]->Object().SetActive(stat != nullptr);
        if (stat) statNameTexts[i]->text = Localized(stat->TextCode_Name);
    }
}

void CUIInGameRuneSummonResultPopup::Created() {
    cancelButton->onClick.Add(this, &CUIInGameRuneSummonResultPopup::OnClickCloseButton);
    equipButton->onClick.Add(this, &CUIInGameRuneSummonResultPopup::OnClickEquipButton);
    SG->OnComplete.Add(this, &CUIInGameRuneSummonResultPopup::HandleAnimComplete);
    CBasicPopup::Created();
}

void CUIInGameRuneSummonResultPopup::Setup(const CUserRuneDetailData& rune) {
    newRune = rune;
    const int slot = rune.SlotNum;
    slotNumText->text = Localized("Name_Slot_" + ToText(slot));
    const RuneEntry own = UserRuneData()->GetUserRuneDetailData(slot);
    SetupCurInfoPanel(own);
    SetupNextInfoPanel(own);
    // The figure was hidden when its last animation ended, so it is turned on before it plays.
    SG->Object().SetActive(true);
    SG->Play("summon_" + ToText(slot), false);
}

void CUIInGameRuneSummonResultPopup::HandleAnimComplete(const FigureEntry&) {
    SG->Object().SetActive(false);
}

void CUIInGameRuneSummonResultPopup::SetupCurInfoPanel(const RuneEntry& rune) {
    const CRuneData* row = rune ? FindRune(rune->SlotNum, rune->Color) : nullptr;
    ShowRuneIcon(curRuneIconImage, row);
    curRuneLevelText->Object().SetActive(row != nullptr);
    // Without a rune of the player's own, an empty row with level 0 clears the cards.
    ShowRuneStats(curStatInfoCards, row ? *row : CRuneData(), row ? rune->Level : 0,
                  row ? rune->StatIds : std::vector<int>());
    if (row) curRuneLevelText->text = RuneLevelText(rune->Level);
}

void CUIInGameRuneSummonResultPopup::SetupNextInfoPanel(const RuneEntry& rune) {
    // The slot and colour of the new rune must have a row, as the result is used directly.
    const CRuneData& row = *FindRune(newRune.SlotNum, newRune.Color);
    ShowRuneIcon(newRuneIconImage, &row);
    newRuneLevelText->text = RuneLevelText(newRune.Level);
    ShowRuneStats(newStatInfoCards, row, newRune.Level, newRune.StatIds);
    for (size_t i = 0; i < std::min(newRuneArrowImage.size(), newRune.StatIds.size()); ++i) {
        // Arrows compare levels, not values. New level 7 against 5 points up, 3 against 5 is
        // turned by 180 degrees, and equal levels show none. A stat the old rune lacks gets no
        // arrow; without an old rune the gain is the whole level.
        const bool isNew = rune && std::ranges::count(rune->StatIds, newRune.StatIds[i]) == 0;
        const int gain = newRune.Level - (rune ? rune->Level : 0);
        const Ref<Image>& arrow = newRuneArrowImage[i];
        arrow->Object().SetActive(!isNew && gain != 0);
        arrow->colour = gain > 0 ? goodTone : badTone;
        arrow->Object().SetRotation({0, 0, gain > 0 ? 0.0f : 180.0f});
    }
}

void CUIInGameRuneSummonResultPopup::OnClickEquipButton() {
    // The new rune is handed over before closing clears the record.
    OnEquipAction.Take()(newRune);
    OnClickCloseButton();
}

void CUIInGameRuneSummonResultPopup::OnClickCloseButton() {
    CUserRuneData& runes = *UserRuneData();
    runes.NewRune = {};
    Records().AddSaveUserData(runes, runes.GetNewRuneParam());
    CBasicPopup::OnClickCloseButton();
}

}  // namespace lamp
