#pragma once
#include "engine/figures/Figure.h"
#include "lampwright/battle/modes/AccOptions.h"
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/RewardCards.h"
#include "lampwright/ui/framework/ScreenPieces.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

// A wave of the maze to choose: who comes, and which line the piece then gets.
class UIInGameAccDungeonSelectCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<UIInGameMonsterCard> monsterCard;
    Ref<Text> nameText, descText;
    Ref<Image> iconImage;
    Ref<UIInGameGradeStatInfoCard> statInfoCard;

    const Ref<lamp::Button>& Button() const { return button; }
    const AccOption& Option() const { return option; }
    void Setup(const AccOption& offered);

 private:
    AccOption option;
};

// Before each wave of the maze: how far the piece is, and what may be engraved next. With the switch on, the
// best line is taken after five seconds, unless the player is asked something or watches an advertisement.
class CUIInGameAccDungeonSelectPopup : public CBasicPopup, public AccOptionScreen {
 public:
    std::vector<Ref<Image>> stepActiveImages;  // a light for each wave
    Ref<Image> lineImage;                      // the way between them,
    Ref<UiFigure> SG;                          // and the hero, who has come so far
    std::vector<Ref<UIInGameAccDungeonSelectCard>> accSelectCards;
    Ref<Text> nameText, noticeText;
    Ref<UIInGameItemCard> pieceCard;
    std::vector<Ref<UIInGameStatInfoCard>> defaultStatInfoCards;
    std::vector<Ref<UIInGameGradeStatInfoCard>> statInfoCards;
    Ref<UiFigure> statInfoCardEffect;
    Ref<UILabelButton> changeButton, exitButton;
    Ref<Toggle> autoSelectToggle;

    const CDungeonAccData* dungeonAccData = nullptr;
    int remainCount = 2, maxCount = 2;
    float timeLength = 5, curTime = 0;
    Ref<UIInGameAccDungeonSelectCard> selectCard;  // once picked, nothing else counts

    void Setup(const CDungeonAccData* row, AccItemType kind, int remain, int step) override;
    void OnClickSelectCards(int idx);
    void OnClickChangeButton();
    void OnClickExitButton();
    void OnClickBackButton() override {}

    void Created() override;
    void Frame() override;
    using CBasicPopup::Setup;

 private:
    void ShowWay(int step);
    void ShowOptions();
    void ShowPiece();
    void ShowLines();
    void ShowNotice();
    bool IsAsked() const;
    void HandleAutoSelect(bool isOn);
    void HandleRewarded();
    void HandleEngraved(const FigureEntry& entry);
};

}  // namespace lamp
