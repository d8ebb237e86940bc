/*
 * Names samples of the ranking popups, each with a function that brings the opened popup into the
 * state to be looked at: some are set up directly, while the boards of the ranking popup are
 * reached as a player would, by a click on a menu button.
 */
#include "lampwright/ui/framework/Samples.h"
#include "lampwright/ui/ranking/CUIInGameArenaPopup.h"
#include "lampwright/ui/ranking/CUIInGameRankPopup.h"
#include "lampwright/ui/ranking/RankRewardPopups.h"

namespace lamp {

SAMPLE(UIInGameRankPopup, [](Ref<CUIInGameRankPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameRankPopup.Rise, [](Ref<CUIInGameRankPopup> popup) { popup->OnClickMenuButtons(2); })
SAMPLE(UIInGameRankPopup.WorldBoss, [](Ref<CUIInGameRankPopup> popup) { popup->OnClickMenuButtons(3); })
SAMPLE(UIInGameRankPopup.Newcomers, [](Ref<CUIInGameRankPopup> popup) { popup->OnClickMenuButtons(4); })
SAMPLE(UIInGameRankRewardInfoPopup, [](Ref<CUIInGameRankRewardInfoPopup> popup) {
    popup->Setup({RankType::CPRise, 3});
})
SAMPLE(UIInGameDailyRewardInfoPopup, [](Ref<CUIInGameDailyRewardInfoPopup> popup) { popup->Setup(); })
SAMPLE(UIInGameArenaPopup, [](Ref<CUIInGameArenaPopup> popup) { popup->Setup(); })

}  // namespace lamp
