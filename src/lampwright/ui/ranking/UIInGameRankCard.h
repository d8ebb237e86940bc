#pragma once
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

// A stage, a rate or a sum, as the kind of leaderboard has it.
std::string RankScoreText(const CRankItem& rankItem, RankType rankType);

// In place of a list without anybody: why that is.
void ShowIfNobody(UIEmptyPanel& panel, const CRankBoard& board);

// One row of a leaderboard. Players whose profile is known have their level beside their name.
class UIInGameRankCard : public UIListRow {
 public:
    Ref<Image> iconImage;
    Ref<Text> rankText, levelText;

    void Setup(const CRankItem& rankItem, RankType rankType, const CUserProfileData* userProfileData);
};

}  // namespace lamp
