#pragma once
#include <memory>
#include <string>

#include "engine/ui/Controls.h"

namespace lamp {

class InGameMapManager;
class CUserStageData;
struct CChartDataBase;
struct CStageData;
struct CWorldData;

// Tells where the battle stands: a title, a gauge in percent, the time left, and the button that challenges
// the stage's boss or retreats. It shows what the battle's controllers push into it; setting up puts the
// title back and leaves both gauges alone.
class UIInGameGaugeBarPanel : public Component {
 public:
    Ref<Text> infoText;
    Ref<Image> hpGaugeImage;
    Ref<Text> hpGaugeText;
    Ref<SceneObject> timePanel;
    Ref<Image> timeGaugeImage;
    Ref<Text> timeGaugeText;
    Ref<lamp::Button> button;
    Ref<Image> buttonIconImage, loopImage;
    Ref<SceneObject> bossCallPanel;  // draws the eye to the button while a boss can be challenged
    Ref<SceneObject> autoChallengePanel;
    Ref<lamp::Button> autoChallengeButton;
    Ref<Image> autoChallengeCheckImage;

    Ref<lamp::Button> Button() const { return button; }

    void Setup();
    void SetupStageInfo(const CWorldData* world, const CStageData* stage);
    void SetupStageBossInfo(const CWorldData* world, const CStageData* stage);
    void SetupDungeonInfo(const CWorldData* world, const CChartDataBase* content);
    void SetInfoText(const std::string& text);
    void SetHpBarPanel(double curValue, double maxValue);
    void SetTimePanel(double secondsLeft, double length);
    void SetupAutoChallengePanel();
    void SetupButtonIcon();
    void SetActiveBossChallenge(bool isActive);  // the automatic challenge, with its check mark
    void SetActiveAutoChallenge(bool isActive);  // without it

    void OnClickButton();
    void OnClickBossChallengeButton();
    void OnClickRetreatButton();
    void OnClickAutoChallengeButton();

    void Created() override;
    void Started() override { Setup(); }

 private:
    void FindSources();
    void ShowStageTitle(const CStageData& stage);
    void ShowWorldTitle();
    bool IsAtLastStage() const;
    bool IsBossDue() const;
    void AskToReturn(Action<> confirmed);  // to the farthest stage
    void ReturnToFrontier();
    Ref<InGameMapManager> inGameMapManager;
    std::shared_ptr<CUserStageData> userStageData;
    const CWorldData* worldData = nullptr;  // of the battle last set up
};

}  // namespace lamp
