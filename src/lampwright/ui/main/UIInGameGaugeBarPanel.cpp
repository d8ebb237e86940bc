#include "lampwright/ui/main/UIInGameGaugeBarPanel.h"

#include <algorithm>

#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/core/CStringManager.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

DESCRIBE(UIInGameGaugeBarPanel, Component, infoText, hpGaugeImage, hpGaugeText, timePanel, timeGaugeImage,
         timeGaugeText, button, buttonIconImage, loopImage, autoChallengePanel, autoChallengeButton,
         autoChallengeCheckImage)

// A maximum that is not above 0 reads as none left or as all done.
static float Share(double value, double whole) {
    if (!(whole > 0)) return value > 0 ? 1.f : 0.f;
    return static_cast<float>(value / whole);
}

void UIInGameGaugeBarPanel::Setup() {
    if (!bInitialized) {
        button->onClick.Add(this, &UIInGameGaugeBarPanel::OnClickButton);
        autoChallengeButton->onClick.Add(this, &UIInGameGaugeBarPanel::OnClickAutoChallengeButton);
        bInitialized = true;
    }
    SetupAutoChallengePanel();
}

void UIInGameGaugeBarPanel::SetupStageInfo(const CWorldData* world, const CStageData* stage) {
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
    SetupButtonIcon();
}

void UIInGameGaugeBarPanel::SetupDungeonInfo(const CWorldData* world, const CChartDataBase*) {
    worldData = world;
    ShowWorldTitle();
    timePanel->SetActive(true);
    SetupAutoChallengePanel();
    SetupButtonIcon();
}

void UIInGameGaugeBarPanel::SetupGuildBossInfo(const CWorldData* world, const CGuildRaidDataBase*) {
    SetupDungeonInfo(world, nullptr);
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

void UIInGameGaugeBarPanel::SetHpBarPanel(double curValue, double maxValue) {
    const float share = Share(std::max(curValue, 0.0), maxValue);
    hpGaugeImage->fill = share;
    hpGaugeText->text = Format("{0}%", Number(share * 100, "0"));
}

void UIInGameGaugeBarPanel::SetTimePanel(double secondsLeft, double length) {
    timeGaugeImage->fill = Share(secondsLeft, length);
    timeGaugeText->text = Format("{0}s", Number(secondsLeft, "0.0"));
}

void UIInGameGaugeBarPanel::SetupAutoChallengePanel() {}

void UIInGameGaugeBarPanel::SetupButtonIcon() {}

void UIInGameGaugeBarPanel::SetActiveBossChallenge(bool bActive) {
    SetActiveAutoChallenge(bActive);
    autoChallengeCheckImage->Object().SetActive(bActive);
}

void UIInGameGaugeBarPanel::SetActiveAutoChallenge(bool) {}

void UIInGameGaugeBarPanel::OnClickButton() {
    if (InGameSceneManager::Instance()->CurInGameType == InGameType::Stage_Normal)
        OnClickBossChallengeButton();
    else
        OnClickRetreatButton();
}

void UIInGameGaugeBarPanel::OnClickBossChallengeButton() {}

void UIInGameGaugeBarPanel::OnClickRetreatButton() {
    InGameSceneManager::Instance()->OnClickBackButton();
}

void UIInGameGaugeBarPanel::OnClickAutoChallengeButton() {}

}  // namespace lamp
