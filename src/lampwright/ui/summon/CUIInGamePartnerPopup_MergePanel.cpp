/*
 * Trades spare copies of companions for eggs, five of one grade for each egg. Setup reads the
 * counts into `copies`, Move shifts them between left and taken, and Show redraws cards, eggs and
 * button from that. All this is only a plan until the merge button hands the selection to
 * MergePartners. Two small popups help: one takes whole grades at once, the other shows the
 * chances in each egg.
 */
#include "lampwright/ui/summon/CUIInGamePartnerPopup_MergePanel.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIRewardPopup.h"
#include "lampwright/ui/framework/CardList.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

using PartnerMergePanel = CUIInGamePartnerPopup_MergePanel;

DESCRIBE(CUIInGamePartnerPopup_MergePanel, CUIPanelBase, partnerCardList, materialItemList, resultItemList,
         resetButton, mergeButton, registButton, infoButton, hintText)
DESCRIBE(CUIInGamePartnerRegistPopup, CBasicPopup, registButtons, confirmButton)
DESCRIBE(UIInGamePartnerMergeInfoCard, Component, targetGradeImage, gradeImages, percentTexts)
DESCRIBE(CUIInGamePartnerMergeInfoPopup, CBasicPopup, inGamePartnerMergeInfoCards)

constexpr int firstEgg = 30101, mergedGrades = 5, copiesForAnEgg = 5, allGrades = 6;

static std::string MergeRule() {
    return Localized("Msg_MergeRule", {ToText(copiesForAnEgg)});
}

void PartnerMergePanel::Created() {
    // Resetting is simply Setup again: it reads the counts anew and so drops everything taken.
    resetButton->onClick.Add(this, &PartnerMergePanel::Setup);
    mergeButton->onClick.Add(this, &PartnerMergePanel::OnClickMergeButton);
    registButton->onClick.Add(this, &PartnerMergePanel::OnClickRegisterButton);
    infoButton->onClick.Add(this, &PartnerMergePanel::OnClickInfoButton);
}

void PartnerMergePanel::Setup() {
    // The callbacks on the cards hold places in this list, so its order stays fixed until the next
    // Setup. A companion without a record is listed with 0 copies.
    copies.clear();
    const Ref<InGamePartnerManager> partners = InGamePartnerManager::Instance();
    for (const auto* list : {&partners->HavePartnerDataList, &partners->NoneHavePartnerDataList})
        for (const auto& partner : *list)
            if (partner->PartnerData->Grade <= GradeType::Grade_S)
                copies.push_back(
                    {partner, partner->UserPartnerDetailData ? partner->UserPartnerDetailData->Count : 0});
    Show();
}

void PartnerMergePanel::Move(int place, double count) {
    Copies& moved = copies[place];
    // A positive count takes, a negative one gives back, and left plus taken stays the same. With
    // 2.5 left, a wish for 5 moves 2, as only whole copies can be taken; with 1 taken, -3 gives
    // back just 1.
    const double possible =
        count > 0 ? std::min(count, std::floor(moved.left)) : std::max(count, -moved.taken);
    moved.left -= possible;
    moved.taken += possible;
}

void PartnerMergePanel::TakeBack(const UIInGamePartnerMergeCard& card, int place) {
    Move(place, -1);
    // The press ends before Show fills the cards again, or a finger still held down would go on
    // with whichever companion has come to this card.
    if (copies[place].taken < 1) card.uiButtonCtrl->StopPointerDown();  // the next companion moves up
    Show();
}

std::vector<CDropItemData> PartnerMergePanel::Results() const {
    // Grades serve as indices from 1, so place 0 stays unused. This relies on Setup having left
    // out the grades above Grade_S.
    double taken[mergedGrades + 1] = {};
    for (const Copies& each : copies) taken[static_cast<int>(each.partner->PartnerData->Grade)] += each.taken;
    std::vector<CDropItemData> eggs;
    // Grades are never added together: 7 copies of grade 1 and 4 of grade 2 give one egg, 30101.
    // Ten of grade 3 give two of 30103.
    for (int grade = 1; grade <= mergedGrades; ++grade)
        if (taken[grade] >= copiesForAnEgg)
            AddTo(eggs, Items().GetItemData(firstEgg + grade - 1), std::floor(taken[grade] / copiesForAnEgg));
    return eggs;
}

void PartnerMergePanel::Show() {
    std::vector<int> all, taken;
    for (int i = 0; i < static_cast<int>(copies.size()); ++i) {
        all.push_back(i);
        // The upper list shows every companion, even with none left; the materials show only those
        // with at least one copy taken. Both hold places in `copies`, so a card finds its
        // companion whatever its own position.
        if (copies[i].taken >= 1) taken.push_back(i);
    }
    FillCards(partnerCardList, all, [this](UIInGamePartnerMergeCard& card, int place) {
        card.Setup(*copies[place].partner, copies[place].left);
        card.uiButtonCtrl->OnPointerDownCallback = {this, [this, place] { Move(place, 1), Show(); }};
    });
    FillCards(materialItemList, taken, [this](UIInGamePartnerMergeCard& card, int place) {
        card.Setup(*copies[place].partner, copies[place].taken);
        card.uiButtonCtrl->OnPointerDownCallback = {this, [this, &card, place] { TakeBack(card, place); }};
    });
    const auto eggs = Results();
    FillCards(resultItemList, eggs, [](UIRewardCard& card, const CDropItemData& egg) { card.Setup(&egg); });
    SetGrey(mergeButton, eggs.empty());
    hintText->text = MergeRule();
    // The rule is shown only until something has been taken.
    hintText->Object().SetActive(taken.empty());
}

void PartnerMergePanel::HandleOnClickBulkRegister(int gradeType) {
    // Adds to what was taken before, so grades chosen one after the other pile up. Taking all that
    // is left goes through Move, which keeps back any fraction.
    for (int i = 0; i < static_cast<int>(copies.size()); ++i)
        if (gradeType == allGrades || static_cast<int>(copies[i].partner->PartnerData->Grade) == gradeType)
            Move(i, copies[i].left);
    Show();
}

void PartnerMergePanel::OnClickMergeButton() {
    InGamePartnerManager::Selection materials;
    for (const Copies& each : copies)
        if (each.taken >= 1) materials.emplace_back(each.partner, each.taken);
    // Worked out from the same `copies` as the materials, so that both describe one selection.
    const auto eggs = Results();
    if (eggs.empty()) return UIInGameManager::Instance()->ShowAlertMsg(MergeRule());
    const auto gained = InGamePartnerManager::Instance()->MergePartners(materials, eggs);
    // Nothing gained counts as no merge: the selection stays as it was. After a merge Setup must
    // read the counts again, as those in `copies` are out of date.
    if (gained.empty()) return;
    if (const auto popup = Open<CUIRewardPopup>()) popup->ShowRewards(gained);
    Setup();
}

void PartnerMergePanel::OnClickRegisterButton() {
    if (const auto popup = Open<CUIInGamePartnerRegistPopup>())
        popup->OnRegister = {this, &PartnerMergePanel::HandleOnClickBulkRegister};
}

void PartnerMergePanel::OnClickInfoButton() {
    Open<CUIInGamePartnerMergeInfoPopup>();
}

void CUIInGamePartnerRegistPopup::Created() {
    ListenToEach(registButtons, this, &CUIInGamePartnerRegistPopup::OnClickRegisterButtons);
    registButtons.back()->SetText("ALL");
    confirmButton->onClick.Add(this, &CUIInGamePartnerRegistPopup::OnClickCloseButton);
    CBasicPopup::Created();
}

void CUIInGamePartnerRegistPopup::Setup() {
    OnRegister = {};
    // No button is marked until one is clicked.
    ShowChoice(registButtons, -1);
}

// It stays open: several grades can be chosen one after the other.
void CUIInGamePartnerRegistPopup::OnClickRegisterButtons(int idx) {
    ShowChoice(registButtons, idx);
    // The first button stands for grade 1. With six buttons the last one sends 6, which is
    // allGrades and matches its caption.
    OnRegister(idx + 1);
}

static int GradeOfPartner(int id) {
    // Each grade has a block of a hundred ids: 50203 gives 203 / 100 = 2 in whole numbers, plus 1,
    // so grade 3.
    return (id - 50000) / 100 + 1;
}

// Its companions stand in the order of their grades.
void UIInGamePartnerMergeInfoCard::Setup(const CGotchaItemData& egg, int gradeType) {
    ShowPicture(targetGradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(gradeType));
    // An id without a percentage, or the reverse, is left out.
    const size_t count = std::min(egg.Gotcha_Ids.size(), egg.Gotcha_Percent.size());
    size_t next = 0;
    for (size_t line = 0; line < percentTexts.size(); ++line) {
        // Each line adds up one run of equal grades. Ids 50001, 50002 and 50101 with 0.3, 0.2 and
        // 0.5 fill two lines, 50% for grade 1 and 50% for grade 2. If a grade were scattered, it
        // would take several lines. Past the end the grade is 0 and the sum stays 0, which hides
        // the lines left over.
        const int grade = next < count ? GradeOfPartner(egg.Gotcha_Ids[next]) : 0;
        float sum = 0;
        for (; next < count && GradeOfPartner(egg.Gotcha_Ids[next]) == grade; ++next)
            sum += egg.Gotcha_Percent[next];
        percentTexts[line]->Object().SetActive(sum > 0);
        gradeImages[line]->Object().SetActive(sum > 0);
        percentTexts[line]->text = ToText(RoundEven(static_cast<double>(sum * 100), 4)) + "%";
        if (sum > 0)
            ShowPicture(gradeImages[line], AtlasType::UIAtlas, CDataManager::GetGradeIconName(grade));
    }
}

void CUIInGamePartnerMergeInfoPopup::Setup() {
    // Counts from 0 to find the egg and is raised before the card gets it: the first card shows
    // egg 30101 as grade 1.
    int grade = 0;
    for (const auto& card : inGamePartnerMergeInfoCards)
        if (const auto* egg = dynamic_cast<const CGotchaItemData*>(Items().GetItemData(firstEgg + grade)))
            card->Setup(*egg, ++grade);
}

}  // namespace lamp
