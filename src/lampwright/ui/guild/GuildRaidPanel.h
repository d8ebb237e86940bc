#pragma once
#include "engine/motion/Tween.h"
#include "lampwright/social/GuildData.h"
#include "lampwright/ui/dungeon/StepTabs.h"
#include "lampwright/ui/guild/GuildFigures.h"

namespace lamp {

// Whose raid is the guild's best; empty: nobody's.
std::string BestRaiderOf(const CGuildGoodsData& score);

// The hero as he is now: others take him along into the raid, and meet him in the arena. What he has lent
// them with a better loadout stays.
void SendLikenessIfStronger();

// The guild's raid: a ladder climbed beside the likenesses of the other members, the player's own record, and
// the best of the guild. While the week is being counted it is closed. Who enters sees the guild dash ahead.
class CUIInGameGuildPopup_GuildBossRaidPanel : public LadderTab {
 public:
    Ref<Text> myStageRecordText, myTimeRecordText, myScoreRecordText;
    Ref<Text> bestScoreNicknameText, bestScoreRecordText;
    Ref<Button> statApplyButton;
    Ref<SceneObject> infoPanel;
    Ref<Rect> leftPanel, rightPanel, centerPanel;  // slide out of the way
    Ref<GuildFigures> figurePanel;
    Ref<SceneObject> lockPanel;  // until he is on his way

    void OnClickStatApplyButton();
    void OnClickEntranceButton() override;
    void OnClickSweepButton() override;

    void Created() override;
    void Setup() override;
    void Refresh() override;

 protected:
    std::string TaskOf(const CDungeonDataBase&) const override { return ""; }
    void ShowStep() override;
    void BeginSweepLog() const override;
    void SendSweepLog(double times, const Drops& gained) const override;

 private:
    void ShowRecords();
    void LoadMembers();
    void PutBack();
    void SlideAway();
    Routine EnterWithGuild();

    Sequence sequence;  // of the panels, once they have been needed
};

}  // namespace lamp
