#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/battle/modes/ResultScreen.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIInGameGoodsPanel.h"

namespace lamp {

// How a fight beside the road went, and where to go from there: on to the next step, into the same again, or
// back. After five seconds it chooses by itself; two switches, which the next fight brings back, say what.
class CUIInGameDungeonResultPopup : public CBasicPopup, public ResultScreen {
 public:
    Ref<UiFigure> SG;
    Ref<Text> titleText, descText, TotalScoreTxt, UpScoreTxt, noticeText;
    Ref<Rect> PvPScorePanel, accResultPanel, rewardPanel;
    Ref<UIInGameItemCard> accCard;
    std::vector<Ref<UIInGameStatInfoCard>> accDefaultStatInfoCards;
    std::vector<Ref<UIInGameGradeStatInfoCard>> accStatInfoCards;
    std::vector<Ref<UIRewardCard>> rewardCards;
    Ref<UIInGameGoodsPanel> inGameGoodsPanel;
    Ref<UILabelButton> returnButton, retryButton, nextButton;
    Ref<Rect> autoChallengePanel, autoRetryButtonPanel;
    Ref<Toggle> autoChallengeToggle, autoRetryToggle;

    const CWorldData* worldData = nullptr;
    const CDungeonDataBase* curDungeonData = nullptr;   // what was played
    const CDungeonDataBase* nextDungeonData = nullptr;  // none: it was lost, or the last one
    bool isGameCleared = false, canRetryCurStep = false, canChallengeNextStep = false;
    float timeLength = 5, curTime = 0;
    bool checksTime = false;  // it counts down

    using Accessory = std::shared_ptr<CUserAccDetailData>;
    void Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear,
               const std::string& desc) override;
    void Setup(const CWorldData* world, const CDungeonDataBase* step, bool isClear, const Drops& rewards,
               const std::string& desc) override;
    void Setup(const CWorldData* world, const CDungeonDataBase* step, const Accessory& accessory,
               bool isChanged, bool isClear) override;
    void Setup(const CWorldData* world, const CPvPGradeData* grade, int battleScore, int upScore,
               bool isClear, const std::string& desc) override;

    void OnClickNextButton() { GoOn(nextDungeonData); }
    void OnClickRetryButton() { GoOn(curDungeonData); }
    void OnClickCloseButton() override;
    void OnClickBackButton() override {}

    void Created() override;
    void Frame() override;
    using CBasicPopup::Setup;

 private:
    bool Begin(const CWorldData* world, const CDungeonDataBase* step, bool isClear, const std::string& desc);
    void FindWays();
    void ShowWays();
    void ShowAccessory(const CUserAccDetailData& accessory);
    void ShowNotice();
    void GoOn(const CDungeonDataBase* step);
    void GoOnByItself();
    void HandleFigure(const FigureEntry& entry);
    void HandleAutoChallenge(bool isOn);
    void HandleAutoRetry(bool isOn);
};

}  // namespace lamp
