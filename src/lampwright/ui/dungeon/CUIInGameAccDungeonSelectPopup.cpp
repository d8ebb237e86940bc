/*
 * Runs the choice between two waves of the maze: it shows the offered options, takes one by a tap
 * or by a countdown, and hands it back to the fight. Setup fills the screen; a pick sets
 * selectCard and plays an effect, and the end of that effect closes the popup and passes the
 * option on. From the pick onwards selectCard blocks the countdown, further taps, new offers and
 * leaving. Both curTime and the count of new offers start afresh with each Setup.
 */
#include "lampwright/ui/dungeon/CUIInGameAccDungeonSelectPopup.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/base/Clock.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/InGameContentsAccManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/items/Accessories.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/HeroLook.h"
#include "lampwright/store/CAdsManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/ButtonList.h"
#include "lampwright/ui/framework/CPopupManager.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardList.h"

namespace lamp {

using AccDungeonSelectPopup = CUIInGameAccDungeonSelectPopup;

DESCRIBE(UIInGameAccDungeonSelectCard, Component, button, monsterCard, nameText, descText, iconImage,
         statInfoCard)
DESCRIBE(CUIInGameAccDungeonSelectPopup, CBasicPopup, stepActiveImages, lineImage, SG, accSelectCards,
         nameText, noticeText, pieceCard, defaultStatInfoCards, statInfoCards, statInfoCardEffect,
         changeButton, exitButton, autoSelectToggle)

void UIInGameAccDungeonSelectCard::Setup(const AccOption& offered) {
    option = offered;
    if (!option.monsterData || !option.accStatData || !option.statData) return;
    monsterCard->Setup(*option.monsterData);
    nameText->text = Localized(option.monsterData->TextCode_Name);
    descText->text = Localized(option.accStatData->TextCode_Desc);
    ShowPicture(iconImage, AtlasType::IconAtlas, option.statData->Icon);
    statInfoCard->Setup(option.statGrade, option.statData, option.statValue);
}

void AccDungeonSelectPopup::Created() {
    ListenToEach(accSelectCards, this, &AccDungeonSelectPopup::OnClickSelectCards);
    changeButton->Get<Button>()->onClick.Add(this, &AccDungeonSelectPopup::OnClickChangeButton);
    exitButton->Get<Button>()->onClick.Add(this, &AccDungeonSelectPopup::OnClickExitButton);
    autoSelectToggle->OnChange.Add(this, &AccDungeonSelectPopup::HandleAutoSelect);
    statInfoCardEffect->OnComplete.Add(this, &AccDungeonSelectPopup::HandleEngraved);
    CBasicPopup::Created();
}

// Without a row nothing changes. The piece is begun before ShowPiece reads it, and only if none is
// under way, so later waves go on with the same one. The switch is set silently to keep
// HandleAutoSelect out of it, and selectCard is emptied first because ShowLines would otherwise
// add the last pick again.
void AccDungeonSelectPopup::Setup(const CDungeonAccData* row, AccItemType kind, int remain, int step) {
    if (!row) return;
    dungeonAccData = row;
    remainCount = remain;
    selectCard = {};
    curTime = 0;
    if (!AccCraft::IsUnderWay()) AccCraft::Begin(kind, row);
    autoSelectToggle->SetSilently(InGameMapManager::Instance()->IsAccDungeonAutoSelect);
    statInfoCardEffect->Object().SetActive(false);
    ShowWay(step);
    ShowOptions();
    ShowPiece();
    ShowNotice();
}

void AccDungeonSelectPopup::ShowWay(int step) {
    const int waves = static_cast<int>(stepActiveImages.size());
    for (int wave = 0; wave < waves; ++wave) stepActiveImages[wave]->Object().SetActive(wave < step);
    // The first wave is the start of the line and the last its end. With five lights, step 3
    // lights the first three and fills (3 - 1) / (5 - 1) = 0.5. The division needs at least two
    // lights.
    lineImage->fill = static_cast<float>(std::clamp(step, 1, waves) - 1) / static_cast<float>(waves - 1);
    DressHero(*SG, *UserProfileData());
    // Both anchors get the same x, so the hero stands exactly where the filled part of the line
    // ends.
    SG->GetRect()->anchorMin.x = SG->GetRect()->anchorMax.x = lineImage->fill;
}

// Fewer options than cards may come back; the cards left over are hidden. The scale is restored
// here since a pick shrinks its card to nothing.
void AccDungeonSelectPopup::ShowOptions() {
    const auto options = DrawAccOptions(*dungeonAccData, static_cast<int>(accSelectCards.size()));
    for (size_t i = 0; i < accSelectCards.size(); ++i) {
        accSelectCards[i]->Object().SetActive(i < options.size());
        accSelectCards[i]->Object().SetLocalScale({1, 1, 1});
        if (i < options.size()) accSelectCards[i]->Setup(options[i]);
    }
    changeButton->SetText(Localized("Name_FindAnotherOption", {ToText(remainCount), ToText(maxCount)}));
    SetGrey(changeButton->Get<Button>(), remainCount <= 0);
}

void AccDungeonSelectPopup::ShowPiece() {
    const CAccItemData* row = AccCraft::Row();
    if (!row) return;
    nameText->text = Localized(row->TextCode_Name);
    pieceCard->Setup(static_cast<const CItemDataBase*>(row));
    // EquipStats and EquipStat_Value are read with the same index, so an entry in one needs its
    // partner in the other. Cards without a known stat are hidden.
    for (size_t i = 0; i < defaultStatInfoCards.size(); ++i) {
        const CStatData* stat =
            i < row->EquipStats.size() ? Charts().GetStatData(row->EquipStats[i]) : nullptr;
        defaultStatInfoCards[i]->Object().SetActive(stat != nullptr);
        if (stat) defaultStatInfoCards[i]->Setup(stat, row->EquipStat_Value[i]);
    }
    ShowLines();
}

// With the one that is being engraved.
void AccDungeonSelectPopup::ShowLines() {
    // This is a copy of the list, so the pushed line is only a preview. The piece itself isn't
    // changed here; the pick reaches it, if at all, through whoever receives OnSelectOption.
    auto lines = AccessoryPiece(Items().inGameCraftAccItemData)->StatDataList;
    if (selectCard) {
        const AccOption& picked = selectCard->Option();
        lines.push_back(std::make_shared<CUserStatDetailData>(picked.statGrade, picked.statData->Data_Id,
                                                              picked.statValue));
    }
    FillCards(statInfoCards, lines, [](UIInGameGradeStatInfoCard& card, const auto& line) {
        card.Setup(line->Grade, Charts().GetStatData(line->Id), line->Value);
    });
}

void AccDungeonSelectPopup::ShowNotice() {
    noticeText->Object().SetActive(autoSelectToggle->IsOn());
    // Whole seconds are shown, rounded to the nearest: with 1.4 of 5 seconds gone, 3.6 becomes 4.
    noticeText->text = Localized("Msg_AccAuto", {ToText(static_cast<int>(std::round(timeLength - curTime)))});
}

// By a question above the options. Screens that come by themselves, such as the walk's, keep nobody waiting.
bool AccDungeonSelectPopup::IsAsked() const {
    if (CAdsManager::Instance()->IsShowing()) return true;
    // Goes from the end of the list backwards and stops at this popup, so only a question that was
    // opened later counts.
    for (const Ref<CBasicPopup>& popup : CPopupManager::Instance()->OpenedPopupList | std::views::reverse) {
        if (popup.Get() == this) return false;
        if (popup.As<CUIConfirmPopup>()) return true;
    }
    return true;  // it is closing
}

void AccDungeonSelectPopup::Frame() {
    if (!autoSelectToggle->IsOn() || selectCard || !dungeonAccData || IsAsked()) return;
    // Game time is used, so the countdown follows the time scale. The cap makes the notice end at
    // 0 and lets the test below be met exactly.
    curTime = std::min(curTime + clock.FrameTime() * clock.TimeScale(), timeLength);
    ShowNotice();
    if (curTime < timeLength) return;
    // Hidden cards count as the lowest value, since they may still hold an option from an earlier
    // offer. Among equals the first wins: grades 2, 4, 4 give the second card.
    const auto best = std::ranges::max_element(accSelectCards, {}, [](const auto& card) {
        return card->Object().IsActive() ? card->Option().statGrade : GradeType{};
    });
    OnClickSelectCards(static_cast<int>(best - accSelectCards.begin()));
}

// Taps and the countdown both end here, and the first to come wins. ShowLines runs after
// selectCard is set, so that the new line is already in the list while the effect plays over it.
void AccDungeonSelectPopup::OnClickSelectCards(int idx) {
    if (selectCard) return;
    selectCard = accSelectCards.at(idx);
    selectCard->Object().SetLocalScale({0, 0, 1});  // it keeps its place
    ShowLines();
    statInfoCardEffect->Object().SetActive(true);
    statInfoCardEffect->Play("enhance_stat", false);
}

// The fight goes on with the pick.
void AccDungeonSelectPopup::HandleEngraved(const FigureEntry&) {
    if (!selectCard) return;
    InGameMapManager::Instance()->IsAccDungeonAutoSelect = autoSelectToggle->IsOn();
    // Copied by value before the popup closes, so what the callback receives no longer depends on
    // the card. The switch is stored above for the next wave's Setup to read.
    const AccOption picked = selectCard->Option();
    CPopupManager::Instance()->ClosePopup(Ref<CBasicPopup>(this));
    OnSelectOption.Take()(picked);
}

// Turning the switch starts the countdown anew, so it never goes on from a half-spent one. The
// argument isn't needed, as ShowNotice asks the toggle itself.
void AccDungeonSelectPopup::HandleAutoSelect(bool) {
    curTime = 0;
    ShowNotice();
}

// Nothing is spent here: the count falls only once the reward is reported. The handler is set
// before the advertisement is shown.
void AccDungeonSelectPopup::OnClickChangeButton() {
    if (selectCard || remainCount <= 0) return;
    const Ref<CAdsManager> ads = CAdsManager::Instance();
    ads->OnUserEarnedRewardAction = {this, &AccDungeonSelectPopup::HandleRewarded};
    ads->ShowRewardedAd();
}

void AccDungeonSelectPopup::HandleRewarded() {
    // Asked again because the state may have changed since the button was pressed.
    if (selectCard || remainCount <= 0) return;
    --remainCount;
    const auto fight = InGameSceneManager::Instance()->GetGameController(InGameType::Dungeon_Acc);
    // The fight keeps a count of its own, which must fall together with the one shown here. If
    // another kind of controller is running, only the local one falls.
    if (auto* maze = dynamic_cast<InGameContentsAccManager*>(fight.get())) --maze->RefreshCount;
    curTime = 0;
    ShowOptions();
}

void AccDungeonSelectPopup::OnClickExitButton() {
    if (selectCard) return;
    const auto question = CUIConfirmPopup::Ask(Localized("Msg_QuitMaze"));
    if (!question) return;
    // The pick is tested again on confirming, because an effect may have begun after the question
    // was asked. Closing the question has an empty action and leaves the maze as it was.
    const Action<> leave{this, [this] {
                             if (selectCard) return;
                             InGameMapManager::Instance()->IsAccDungeonAutoSelect = false;
                             CPopupManager::Instance()->ClosePopup(Ref<CBasicPopup>(this));
                             InGameSceneManager::Instance()->RetreatInGame();
                         }};
    question->SetConfirm("", leave)->SetClose("", {});
}

}  // namespace lamp
