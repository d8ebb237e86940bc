#pragma once
#include <string>
#include <vector>

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/MonsterBase.h"
#include "lampwright/battle/modes/CGameController.h"
#include "lampwright/battle/modes/ResultScreen.h"
#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/DungeonRow.h"

namespace lamp {

// What differs between contents without being a rule of the fight.
struct ContentTraits {
    BGMType music = BGMType::Dungeon_Tower;
    bool logsGoods = true;       // the server log tells the goods before and after,
    bool logsSkipCount = false;  // and that nothing was skipped
    bool countsDuel = false;     // the title tells the kills even where there is one foe
};

// The course of every fight beside the road: a banner, then foes and a clock; kills up to a goal; the first
// death that is complete decides. A clear pays, takes the price of the visit and opens the next step; either
// way a screen shows how it went and leads on.
//
// A mode says in the methods below what is its own, mostly `BringFoes` alone. What is built in: the goal is
// one kill, and the gauge then shows that foe's health; with a higher goal it shows the kills, and each
// monster wears its own bar. The time running out is the hero's death.
class TimedContent : public CGameController {
 public:
    explicit TimedContent(ContentTraits traits) : traits(traits) {}

    // The screen where such contents are entered, on the road. Newcomers are still led by the guide, which
    // knows better where to go next.
    static void ReopenHall(const CWorldData* world);

    void Setup() override;
    void StartBattle(InGameType inGameType) override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    using Drops = std::vector<CDropItemData>;

    const CWorldData* worldData = nullptr;
    const CDungeonDataBase* step = nullptr;  // what is being played; none when another mode's was chosen

    // --- Before the fight ---
    virtual const CDungeonDataBase* FindStep() = 0;  // see ContentOf
    virtual void Prepare() {}                        // its counters, `maxKillCount` among them
    virtual double Level() const;  // the step's number for players and quests; quests don't count 0
    virtual float TimeLimit() const;
    virtual Vector2 HeroPlace() const;  // the middle of the field
    virtual std::string BannerTitle() const;
    virtual std::string BannerText() const;
    void ShowGauge();          // the place, the time left and
    virtual void ShowScore();  // how it stands: in the title and the bar

    // --- The fight ---
    virtual void BeginFight();  // the banner has closed: foes, gauge, clock
    virtual void BringFoes() {}
    virtual void HandleKill(MonsterBase&) {}  // has been counted; it still falls
    void GoLive() { checksInGameTime = hasStartedInGame = true; }

    // --- The end. Each runs once in a visit, whatever comes together ---
    virtual void Lose();
    virtual void Win();
    virtual void BeginLog();
    virtual Drops GrantRewards();
    virtual int EntryGoods() const;  // of which a clear takes one; 0: it is free
    virtual void KeepProgress();     // the step counts as cleared
    virtual void SendLog(const Drops& drops);
    virtual void HandleBooked() {}  // all is saved; the screen follows
    virtual void ShowClear(const Drops& drops) { ShowResult(true, drops); }
    void PayEntry();
    // What a clear or a run is worth: grants, takes the entry goods, keeps the progress, saves, logs, and
    // tells the quests.
    Drops Book();
    bool EndOnce();  // stops the fight. False when it had ended before

    // --- Shared by some ---
    virtual void ShowKills();
    void ShowKillCount() const;                   // in place of the title
    void ShowHealth(const MonsterBase& monster);  // on the gauge
    static void ShowOwnBar(const MonsterBase& monster);
    // One foe to the right of the hero, at the end of its own reach.
    void BringDuellist(int monsterId, double attack, double hp, float height = 0);
    static void StrikeHero(MonsterBase& falling);                    // its last blow
    void StopPartners();                                             // where they are
    static void LookAt(const Ref<SceneObject>& target, float size);  // until the next battle
    void ShowResult(bool isClear) { OpenResult(step, isClear, std::string()); }
    void ShowResult(bool isClear, const Drops& rewards) { OpenResult(step, isClear, rewards, std::string()); }
    // For contents without a result screen: back to the road, where the rewards are shown, and then the hall.
    void ShowRewardsOnRoad(const Drops& rewards);
    template <class... Arguments>
    void OpenResult(const Arguments&... arguments) {
        if (ResultScreen* screen = worldData && step ? FindResultScreen() : nullptr)
            screen->Setup(worldData, arguments...);
        else
            ReturnToRoad();
    }
    static void ReturnToRoad();

 private:
    static ResultScreen* FindResultScreen();
    void TellQuests();

    ContentTraits traits;
    bool hasEnded = false;
};

// A mode whose steps are rows of one chart.
template <class Row>
class ContentOf : public TimedContent {
 public:
    using TimedContent::TimedContent;

 protected:
    const Row* row = nullptr;  // the step

    const CDungeonDataBase* FindStep() override {
        return row = dynamic_cast<const Row*>(InGameMapManager::Instance()->DungeonData());
    }
};

}  // namespace lamp
