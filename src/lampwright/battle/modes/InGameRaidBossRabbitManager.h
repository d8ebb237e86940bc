#pragma once
#include <vector>

#include "engine/Routine.h"
#include "lampwright/battle/Bosses.h"
#include "lampwright/battle/modes/TimedContent.h"

namespace lamp {

class Ally;
class CUserStatData;

// What a member's likeness fights with; none: it stays at home.
std::shared_ptr<CUserStatData> LikenessOf(const std::string& gamerInDate);

// The guild's raid: the hero and likenesses of his guild's members stand around the Moon Hare. The fight goes
// on while one of them stands; the faster it falls, the higher the score.
class InGameRaidBossRabbitManager : public TimedContent {
 public:
    InGameRaidBossRabbitManager() : TimedContent({.music = BGMType::GuildRaid_Rabbit, .countsDuel = true}) {}

    void Setup() override;
    void Release() override;
    void StopBattle() override;
    void HandleCharacterDeadEnter(Ref<CCharacterBase> character) override;
    void HandleCharacterDeadComplete(Ref<CCharacterBase> character) override;
    void HandleCharacterHPChange(Ref<CCharacterBase> character, double changedHp) override;

 protected:
    const CDungeonDataBase* FindStep() override;
    double Level() const override { return 0; }
    std::string BannerText() const override;
    void BeginFight() override;
    void BringFoes() override;

    int EntryGoods() const override;
    void KeepProgress() override;
    void BeginLog() override;
    void SendLog(const Drops& drops) override;

 private:
    void BringMembers();
    void PlaceInRing();
    void HandleMonsterTakeDamage(Ref<CCharacterBase> attacker, double damage);
    Routine EnterOneByOne();
    float ClearTime() const { return inGameTimeLength - curInGameTime; }

    const CGuildRaidDataBase* guildBossRaidData = nullptr;
    Ref<Monster_Rabbit_GuildRaid> monster;
    std::vector<Ref<Ally>> members;
    RoutineHandle entering;
    int aliveCount = 1;
};

}  // namespace lamp
