/*
 * Shows the constellations of the elements as a list and opens the board of the one chosen,
 * switching between the two panels. Constellations are numbered in runs of four, one element after
 * another, and both the list and the clicks depend on that numbering. Within an element, a
 * constellation opens once enough has been spent on the one before it. The list's reset puts out
 * all stars, drops their buffs, saves and redraws.
 */
#include "lampwright/ui/collections/CUIInGameObservatoryPopup.h"

#include <algorithm>

#include "lampwright/core/GameState.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

DESCRIBE(UIInGameObservaryCard, Component, button, iconImage, nameText, percentText, lockPanel)
DESCRIBE(UIInGameObservaryListCard, Component, lineImage, inGameObservaryCards)
DESCRIBE(CUIInGameObservatoryPopup_ObservatoryPanel, CUIPanelBase, inGameObservaryListCards, resetButton)
DESCRIBE(CUIInGameObservatoryPopup, CBasicPopup, observatoryPanel, constellationPanel)

constexpr int ofAnElement = 4;

// What has been spent on the constellation before it opens the next.
static bool IsOpen(StarType constellation) {
    // Numbers 1, 5, 9 and so on start an element and are open from the beginning. Number 6 instead
    // looks at the active stars of number 5, adding up only their opening prices; level costs
    // don't count.
    const int number = static_cast<int>(constellation);
    if (number % ofAnElement == 1) return true;
    double spent = 0;
    for (const auto& star :
         InGameStarManager::Instance()->GetInGameStarDatas(static_cast<StarType>(number - 1)))
        if (star->IsActive()) spent += star->starData->SlotOpen_Item_Value;
    return spent >= Tunables().NextStar_Open_Points;
}

// --- The list

bool UIInGameObservaryCard::Setup(StarType constellation) {
    starType = constellation;
    const auto stars = InGameStarManager::Instance()->GetInGameStarDatas(constellation);
    const auto active = std::ranges::count_if(stars, [](const auto& star) { return star->IsActive(); });
    ShowPicture(iconImage, AtlasType::UIAtlas, CDataManager::GetObservatoryBgSpriteName(constellation));
    nameText->text = Localized(CDataManager::GetObservatoryKeyName(constellation));
    // Whole percents, rounded down: 2 of 3 stars give 66. An empty constellation divides by 1 and
    // shows 0.
    percentText->text = ToText(active * 100 / std::max<int64_t>(std::ssize(stars), 1)) + "%";
    lockPanel->Object().SetActive(!IsOpen(constellation));
    return active > 0;
}

void UIInGameObservaryListCard::Setup(SkillLabType element) {
    // The second element starts at (2 - 1) * 4 + 1 = 5. A list must hold no more than four cards,
    // or it would run into the next element.
    const int first = (static_cast<int>(element) - 1) * ofAnElement + 1;
    int reached = 0;
    for (size_t i = 0; i < inGameObservaryCards.size(); ++i)
        reached += inGameObservaryCards[i]->Setup(static_cast<StarType>(first + i));
    // The line has a span between two neighbours, so three cards reached fill 0.66 and a single
    // one nothing.
    lineImage->fill = static_cast<float>(std::max(reached - 1, 0)) * 0.33f;
}

void CUIInGameObservatoryPopup_ObservatoryPanel::Created() {
    using Panel = CUIInGameObservatoryPopup_ObservatoryPanel;
    // All lists are joined into one so that the index runs on across the elements: with four cards
    // to a list, the second card of the second list reports 5, which the click turns into
    // constellation 6.
    std::vector<Ref<UIInGameObservaryCard>> cards;
    for (const auto& element : inGameObservaryListCards)
        cards.insert(cards.end(), element->inGameObservaryCards.begin(), element->inGameObservaryCards.end());
    ListenToEach(cards, this, &Panel::OnClickInGameObservaryCard);
    resetButton->onClick.Add(this, &Panel::OnClickResetButton);
}

void CUIInGameObservatoryPopup_ObservatoryPanel::Setup() {
    for (size_t i = 0; i < inGameObservaryListCards.size(); ++i)
        inGameObservaryListCards[i]->Setup(static_cast<SkillLabType>(i + 1));
}

void CUIInGameObservatoryPopup_ObservatoryPanel::OnClickInGameObservaryCard(int card) {
    GetAbove<CUIInGameObservatoryPopup>()->ShowConstellation(static_cast<StarType>(card + 1));
}

void CUIInGameObservatoryPopup_ObservatoryPanel::OnClickResetButton() {
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_StarReset")))
        popup
            ->SetConfirm(Localized("Name_Reset"),
                         {this, &CUIInGameObservatoryPopup_ObservatoryPanel::HandleReset})
            ->SetClose("", {});
}

// With no star put out, nothing is saved. Otherwise the buffs are released first, so that the save
// and the redraw follow a finished reset.
void CUIInGameObservatoryPopup_ObservatoryPanel::HandleReset() {
    const auto putOut = InGameStarManager::Instance()->ResetAllStarDatas();
    AlertText(putOut.empty() ? "Msg_ResetFail2" : "Msg_ResetComplete");
    if (putOut.empty()) return;
    InGameBuffManager::Instance()->ReleaseStarBuffs(putOut, true);
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    Setup();
}

// --- The popup

void CUIInGameObservatoryPopup::Created() {
    observatoryPanel->Object().SetActive(false);
    constellationPanel->Object().SetActive(false);
    CBasicPopup::Created();
}

void CUIInGameObservatoryPopup::Setup() {
    inGameTitlePanel->ShowGoods({DataId::StarPoint, DataId::StarUpgradePoint});
    constellationPanel->ClosePanel();
    observatoryPanel->ShowPanel();
}

void CUIInGameObservatoryPopup::ShowConstellation(StarType constellation) {
    if (!IsOpen(constellation))
        return Game().ShowAlertMsg(
            Localized("Msg_NeedOpenStarPoint", {Number(Tunables().NextStar_Open_Points, "0")}));
    observatoryPanel->ClosePanel();
    // The board draws itself from this, so it is set before the panel is shown.
    constellationPanel->starType = constellation;
    constellationPanel->ShowPanel();
}

// With the board showing, the press only leads back to the list; with the list showing, it closes
// the popup.
void CUIInGameObservatoryPopup::OnClickCloseButton() {
    if (!constellationPanel->Object().IsActive()) return CBasicPopup::OnClickCloseButton();
    constellationPanel->ClosePanel();
    observatoryPanel->ShowPanel();
}

void CUIInGameObservatoryPopup::ClosePopup() {
    CBasicPopup::ClosePopup();
    constellationPanel->ClosePanel();
    observatoryPanel->ClosePanel();
}

}  // namespace lamp
