/*
 * Shows the player's arena score, his tier and the bonus that comes with it, and leads into the
 * fight. Setup looks up the grade for the score once and keeps it in PvPData, which the score
 * panel, the bonus and the entrance all use. The entrance goes straight to Enter, or by way of a
 * question while AccCraft is under way.
 */
#include "lampwright/ui/ranking/CUIInGameArenaPopup.h"

#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/items/AccCraft.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/dungeon/StepEntry.h"
#include "lampwright/ui/framework/CUIConfirmPopup.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"
#include "lampwright/ui/guild/GuildRaidPanel.h"

namespace lamp {

DESCRIBE(UIPvPRankingScorePanel, Component, iconImage, tierText, curScoreText)
DESCRIBE(ArenaPopup_RankingPanel, RankingPanel)
DESCRIBE(CUIInGameArenaPopup, CBasicPopup, entranceButton, rankingScorePanel, rakinglistPanel, ArenaInfoText2,
         ArenaValueText)

void UIPvPRankingScorePanel::Setup(const CPvPGradeData* grade, int curScore) {
    curScoreText->text = ToText(curScore);
    // The icon and the tier's name then stay as they were.
    if (!grade) return;
    ShowPicture(iconImage, AtlasType::IconAtlas, grade->Icon);
    tierText->text = Localized(grade->Tier_Name_String);
}

void CUIInGameArenaPopup::Created() {
    entranceButton->Button()->onClick.Add(this, &CUIInGameArenaPopup::OnClickEntranceButton);
    CBasicPopup::Created();
}

void CUIInGameArenaPopup::Setup() {
    const int score = UserDungeonData()->PvPBattleScore;
    // Has to come before the score panel and ShowBonus, which read it. It can be null, and
    // ShowBonus then leaves both its texts empty.
    PvPData = Charts().GetPvPData(score);
    inGameTitlePanel->ShowGoods({DataId::PvPTicket});
    entranceButton->ShowPrice(Items().GetItemData(DataId::PvPTicket), Localized("Name_Challenge"), 1);
    rankingScorePanel->Setup(PvPData, score);
    ShowBonus();
    rakinglistPanel->Setup();
}

// How much more damage the hero does to others, thanks to the tiers he has reached.
void CUIInGameArenaPopup::ShowBonus() {
    const CStatData* stat = PvPData ? Charts().GetStatData(PvPData->Reward_Stat_Id) : nullptr;
    ArenaInfoText2->text = stat ? Localized(stat->TextCode_Name) : "";
    ArenaValueText->text.clear();
    if (!stat) return;
    const double value = InGameBuffManager::Instance()->CharacterStatus.GetStatusValue(stat->Status_Type);
    // Only what exceeds the stat's default is shown: a value of 1.25 over a default of 1 reads
    // "+25%".
    ArenaValueText->text = "+" + Number((value - stat->Stat_Default_Value) * 100, "0") + "%";
}

// It is open in other fights, too: the maze, which has taken its letter, is not left without a word.
void CUIInGameArenaPopup::OnClickEntranceButton() {
    if (!AccCraft::IsUnderWay()) return Enter();
    // Asked again on confirming, since the maze may have ended while the question stood open.
    const Action<> leave{this, [this] {
                             if (AccCraft::IsUnderWay()) Enter();  // else its result leads on
                         }};
    // Without a popup to ask in, nothing happens. Closing the question carries an empty action, so
    // the maze goes on.
    if (const auto question = CUIConfirmPopup::Ask(Localized("Msg_QuitMaze")))
        question->SetConfirm("", leave)->SetClose("", {});
}

void CUIInGameArenaPopup::Enter() {
    // If the step can't be entered, the popup stays open and no likeness is sent.
    if (!EnterStep(PvPData)) return;
    SendLikenessIfStronger();
    OnClickCloseButton();
}

}  // namespace lamp
