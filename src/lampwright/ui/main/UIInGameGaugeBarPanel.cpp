/*
 * Drives the bar at the top of a fight: title, health, time, and a button whose meaning depends on
 * the mode. The Setup...Info calls come when a stage, boss or dungeon begins; SetHpBarPanel and
 * SetTimePanel then feed the gauges. In a normal stage the button calls the boss or leads back to
 * the furthest stage, elsewhere it retreats. The click handlers use inGameMapManager and
 * userStageData, which FindSources fills, so a setup call must come before the first click.
 */
#include "lampwright/ui/main/UIInGameGaugeBarPanel.h"

#include <algorithm>
#include <cmath>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/CGameController.h"
#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardFace.h"

namespace lamp {

DESCRIBE(UIInGameGaugeBarPanel, Component, infoText, hpGaugeImage, hpGaugeText, timePanel, timeGaugeImage,
         timeGaugeText, button, buttonIconImage, loopImage, bossCallPanel, autoChallengePanel,
         autoChallengeButton, autoChallengeCheckImage)

// A maximum that is not above 0 reads as none left or as all done. What a float cannot hold would read as 0%.
static float Share(double value, double whole) {
    // A float ends near 3.4e38, so a ratio of 1e300 is cut to 1e30 before the cast.
    constexpr double most = 1e30;
    // The negated test also catches a NaN maximum.
    if (!(whole > 0)) return value > 0 ? 1.f : 0.f;
    return static_cast<float>(std::min(value / whole, most));
}

void UIInGameGaugeBarPanel::Created() {
    button->onClick.Add(this, &UIInGameGaugeBarPanel::OnClickButton);
    autoChallengeButton->onClick.Add(this, &UIInGameGaugeBarPanel::OnClickAutoChallengeButton);
}

void UIInGameGaugeBarPanel::Setup() {
    SetupAutoChallengePanel();
}

void UIInGameGaugeBarPanel::FindSources() {
    // Looked up when first needed and then kept.
    if (!inGameMapManager) inGameMapManager = InGameMapManager::Instance();
    if (!userStageData) userStageData = UserStageData();
}

void UIInGameGaugeBarPanel::SetupStageInfo(const CWorldData* world, const CStageData* stage) {
    // worldData must be set before SetupAutoChallengePanel, which reads the world's type from it.
    worldData = world;
    ShowStageTitle(*stage);
    timePanel->SetActive(false);
    SetupAutoChallengePanel();
    SetupButtonIcon();
}

void UIInGameGaugeBarPanel::SetupStageBossInfo(const CWorldData* world, const CStageData* stage) {
    worldData = world;
    ShowStageTitle(*stage);
    timePanel->SetActive(true);
    // The auto-challenge panel is left as it stands during a boss fight.
    SetupButtonIcon();
}

// The second argument is unused: a dungeon is titled by its world alone.
void UIInGameGaugeBarPanel::SetupDungeonInfo(const CWorldData* world, const CChartDataBase*) {
    worldData = world;
    ShowWorldTitle();
    timePanel->SetActive(true);
    SetupAutoChallengePanel();
    SetupButtonIcon();
}

void UIInGameGaugeBarPanel::ShowStageTitle(const CStageData& stage) {
    SetInfoText(Format("STAGE {0}-{1}", stage.World_Id, stage.Stage_Number));
}

void UIInGameGaugeBarPanel::ShowWorldTitle() {
    SetInfoText(worldData ? Localized(worldData->TextCode_Name) : "");
}

void UIInGameGaugeBarPanel::SetInfoText(const std::string& text) {
    infoText->text = text;
}

// A lead of many digits is written as goods are.
void UIInGameGaugeBarPanel::SetHpBarPanel(double curValue, double maxValue) {
    // Overkill is shown as 0%, not as a negative share. 450 of 1200 gives 0.375, which rounds to
    // 38%. There is no upper limit at 1, so a value above the maximum reads as more than 100%.
    const float share = Share(std::max(curValue, 0.0), maxValue);
    hpGaugeImage->fill = share;
    hpGaugeText->text = CGameUtils::ToCurrencyString(std::round(share * 100)) + "%";
}

void UIInGameGaugeBarPanel::SetTimePanel(double secondsLeft, double length) {
    timeGaugeImage->fill = Share(secondsLeft, length);
    timeGaugeText->text = Format("{0}s", Number(secondsLeft, "0.0"));
}

bool UIInGameGaugeBarPanel::IsAtLastStage() const {
    return userStageData->CurStage >= Tunables().Max_Stage;
}

bool UIInGameGaugeBarPanel::IsBossDue() const {
    const auto& controller = InGameSceneManager::Instance()->curController;
    // Without a controller there are no kills to wait for, and the boss counts as due.
    return !controller || controller->curKillCount >= controller->maxKillCount;
}

void UIInGameGaugeBarPanel::SetupAutoChallengePanel() {
    FindSources();
    // The world is tested first, so a call before a world is known just hides the panel. At the
    // last stage there is no further one to challenge for.
    const bool isShown = worldData && worldData->World_Type == WorldType::StageWorld && !IsAtLastStage();
    autoChallengePanel->SetActive(isShown);
    if (isShown) autoChallengeCheckImage->Object().SetActive(inGameMapManager->isStageAutoChallenge);
}

void UIInGameGaugeBarPanel::SetupButtonIcon() {
    FindSources();
    const bool isInStage = InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal;
    // Frontier means the furthest stage reached. Standing at 12 with 15 reached, the player is
    // repeating an old stage.
    const bool isAtFrontier = userStageData->CurStage == userStageData->MaxStage;
    ShowPicture(buttonIconImage, AtlasType::IconAtlas, isInStage ? "Icon_Etc_003_on" : "Icon_Etc_028");
    // In a normal stage at most one of two signs shows: the boss call at the frontier once enough
    // kills are made, or the loop on an earlier stage. At the frontier with kills still lacking,
    // and at the last stage, neither does. Outside normal stages the icon stays on, as the retreat
    // button.
    const bool isBossCalling = isInStage && !IsAtLastStage() && isAtFrontier && IsBossDue();
    buttonIconImage->Object().SetActive(!isInStage || isBossCalling);
    bossCallPanel->SetActive(isBossCalling);
    loopImage->Object().SetActive(isInStage && !IsAtLastStage() && !isAtFrontier);
}

// Changes the setting and its tick together; SetActiveAutoChallenge changes the setting alone.
void UIInGameGaugeBarPanel::SetActiveBossChallenge(bool isActive) {
    SetActiveAutoChallenge(isActive);
    autoChallengeCheckImage->Object().SetActive(isActive);
}

void UIInGameGaugeBarPanel::SetActiveAutoChallenge(bool isActive) {
    inGameMapManager->isStageAutoChallenge = isActive;
}

void UIInGameGaugeBarPanel::OnClickButton() {
    if (InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal)
        OnClickBossChallengeButton();
    else
        OnClickRetreatButton();
}

void UIInGameGaugeBarPanel::OnClickBossChallengeButton() {
    if (InGameSceneManager::Instance()->CurInGameType != InGameType::Stage_Normal) return;
    // While the map is changing, a click would start a second move or challenge on top of the
    // first.
    if (inGameMapManager->isChangingMap) return;
    // On an earlier stage the click offers the way back, whatever the kill count; the boss can be
    // called just from the frontier.
    if (userStageData->CurStage < userStageData->MaxStage)
        AskToReturn({this, [this] { ReturnToFrontier(); }});
    else if (!IsAtLastStage() && IsBossDue())
        inGameMapManager->ChallengeBoss();
}

void UIInGameGaugeBarPanel::OnClickRetreatButton() {
    InGameSceneManager::Instance()->OnClickBackButton();
}

// It also counts while the next boss is on his way.
void UIInGameGaugeBarPanel::OnClickAutoChallengeButton() {
    // At the frontier the tick simply flips. From an earlier stage it needs a move first, so it is
    // set in the confirmation, and declining leaves it as it was.
    if (userStageData->CurStage == userStageData->MaxStage)
        SetActiveBossChallenge(!inGameMapManager->isStageAutoChallenge);
    else if (!inGameMapManager->isChangingMap &&
             InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal)
        AskToReturn({this, [this] {
                         ReturnToFrontier();
                         SetActiveBossChallenge(true);
                     }});
}

void UIInGameGaugeBarPanel::AskToReturn(Action<> confirmed) {
    // Ask may give no popup; then nothing is confirmed and the player stays where he is.
    if (const auto popup = CUIConfirmPopup::Ask(Localized("Msg_MaxStage")))
        popup->SetConfirm("", std::move(confirmed))->SetClose("", {});
}

void UIInGameGaugeBarPanel::ReturnToFrontier() {
    // MaxStage is read when the player confirms, not when he was asked.
    inGameMapManager->MoveInGameStage(userStageData->MaxStage);
}

}  // namespace lamp
