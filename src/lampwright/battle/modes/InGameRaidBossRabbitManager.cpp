/*
 * Runs a fight of the hero and the likenesses of his guild fellows against one raid boss. Setup
 * creates, hides and places the fighters, and BeginFight starts a routine that shows them one by
 * one, wakes them, spawns the boss and goes live. From then on the boss's wounds feed the damage
 * panel and its change of phase, and aliveCount tells when the last fighter is gone. Setup has to
 * come first, as it fills the members and the count that the later steps use.
 */
#include "lampwright/battle/modes/InGameRaidBossRabbitManager.h"

#include <algorithm>
#include <cmath>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/InGamePanel.h"

namespace lamp {

constexpr float wideView = 10;

static Player& Hero() {
    return *InGameCharacterManager::Instance()->Player;
}

static Vector3 BossPlace() {
    const Spawner& field = *Spawner::Instance();
    return {field.CenterPos().x, field.MaxPos.y - 3, 0};
}

const CDungeonDataBase* InGameRaidBossRabbitManager::FindStep() {
    // Kept under its own type too, because the rest of the class needs fields that the returned
    // base pointer does not show.
    return guildBossRaidData = InGameMapManager::Instance()->GuildBossRaidData();
}

std::string InGameRaidBossRabbitManager::BannerText() const {
    return Localized("Name_Step", {ToText(guildBossRaidData ? guildBossRaidData->GuildRaid_Id : 0)});
}

// State and routines are stopped before the object is switched off, so that nothing of them goes
// on until Enter shows the fighter again.
static void Hide(Ally& fighter) {
    fighter.StopCurState();
    fighter.SA->Play("idle", true);
    fighter.StopAllRoutines();
    fighter.Object().SetActive(false);
}

// Everybody is there, but unseen until he enters.
void InGameRaidBossRabbitManager::Setup() {
    TimedContent::Setup();
    // Drops the boss of an earlier run; until a new one is spawned, HandleCharacterHPChange
    // ignores what it is told.
    monster = {};
    LookAt({}, wideView);
    const Ref<InGamePanel> panel = UIInGameManager::Instance()->InGamePanel;
    panel->SetActiveDPSPanel(true);
    panel->SetActiveMinimapPanel(false);
    Hero().Setup(false);
    Hide(Hero());
    BringMembers();
    // The hero counts as one, so three members give 4. PlaceInRing reads this as the size of the
    // ring and must come after it.
    aliveCount = 1 + static_cast<int>(members.size());
    PlaceInRing();
}

// Finds the stats by their owner's id. Null means that none are loaded for him, and BringMembers
// then leaves him out.
std::shared_ptr<CUserStatData> LikenessOf(const std::string& gamerInDate) {
    for (const auto& stats : CBackendGuildManager::Instance()->GuildMemberStatDataList)
        if (stats && stats->owner_inDate == gamerInDate) return stats;
    return nullptr;
}

// Either match is enough, name or id, so that the hero does not meet his own likeness in the ring.
static bool IsPlayer(const CUserProfileData& profile) {
    const CUserInfo& account = Records().UserInfo;
    return profile.nickName == account.nickname || profile.owner_inDate == account.inDate;
}

void InGameRaidBossRabbitManager::BringMembers() {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    members.clear();
    for (const auto& profile : CBackendGuildManager::Instance()->GuildMemberUserInfoDataList) {
        if (!profile || profile->owner_inDate.empty() || IsPlayer(*profile)) continue;
        const auto stats = LikenessOf(profile->owner_inDate);
        // Nothing is fetched from the pool for a member without stats, and the test below covers
        // both this case and a failed fetch.
        const auto member = stats ? ObjectPool().GetObject<Character_GuildMember>(ResourceType::Character,
                                                                                  "Character_GuildMember")
                                  : Ref<Character_GuildMember>();
        if (!member) continue;
        actors->SpawnGuildMembers(member, profile, stats);
        Hide(*member);
        members.push_back(member);
    }
}

// From the top round, the hero in front of the hare, also when he is alone: behind it nobody would see him.
void InGameRaidBossRabbitManager::PlaceInRing() {
    constexpr float radius = 5, degrees = 3.14159265f / 180;
    const int count = aliveCount, heroes = count / 2;
    const auto place = [](int angle) {
        const float turn = static_cast<float>(angle) * degrees;
        // Angle 0 is the top and 180 the bottom; the ring is a little wider than high, 6 against
        // 5.
        return BossPlace() + Vector3((radius + 1) * std::sin(turn), radius * std::cos(turn));
    };
    // With 4 fighters the step is 90 degrees and the hero stands at 180, while the members take 0,
    // 90 and 270: from his index on they move one place further. Alone, the formula would put him
    // at 0, behind the boss, hence the fixed 180. Whole-number division may leave a wider last
    // gap, as 7 fighters stand 51 degrees apart.
    Hero().SetPosition(place(count == 1 ? 180 : 360 / count * heroes));
    for (int i = 0; i < count - 1; ++i)
        members[static_cast<size_t>(i)]->SetPosition(place(360 / count * (i < heroes ? i : i + 1)));
}

void InGameRaidBossRabbitManager::BeginFight() {
    // The handle is kept so that Release can stop an entrance that is still running.
    entering = InGameSceneManager::Instance()->Start(EnterOneByOne());
}

// The ring is higher than the field.
static void Enter(Ally& fighter) {
    fighter.SetPosition(Spawner::Instance()->CalcMapMaxVector(fighter.Position()));
    fighter.Object().SetActive(true);
    fighter.SA->Play("dash_end", false);
    fighter.SA->Queue("idle", false, 0.1f);
}

Routine InGameRaidBossRabbitManager::EnterOneByOne() {
    constexpr float between = 0.05f, calm = 1;
    Enter(Hero());
    co_await Seconds(between);
    for (const Ref<Ally>& member : members) {
        Enter(*member);
        co_await Seconds(between);
    }
    co_await Seconds(calm);
    // All are woken together after the pause, so whoever entered first gains no lead.
    Hero().ChangeState(State::Idle);
    for (const Ref<Ally>& member : members) {
        member->ChangeState(State::Idle);
        member.As<Character_GuildMember>()->RestartRecoveryRoutine();
    }
    // The boss is spawned before the fight goes live, so that the fight does not open without it.
    BringFoes();
    GoLive();
}

void InGameRaidBossRabbitManager::BringFoes() {
    // The conditional yields a temporary list, which the reference keeps alive to the end of the
    // method. Without a row it is empty, and no boss comes.
    const auto& phases = guildBossRaidData ? guildBossRaidData->Monster_Ids : std::vector<int>();
    if (phases.empty()) return;
    monster = Spawner::Instance()
                  ->SpawnMonster(Charts().GetMonsterData(phases[0]), guildBossRaidData->Monster_Attack,
                                 guildBossRaidData->Monster_Hp)
                  .As<Monster_Rabbit_GuildRaid>();
    if (!monster) return;
    monster->SetPosition(BossPlace());
    // shared_from_this gives a pointer to a base class, so it is cast back to fit the handler,
    // which is a method of this class.
    monster->OnTakeDamage.Add(std::static_pointer_cast<InGameRaidBossRabbitManager>(shared_from_this()),
                              &InGameRaidBossRabbitManager::HandleMonsterTakeDamage);
    LookAt(monster->HeadTr, wideView);
    // The target is set before the search is turned on, so the hero starts with the boss.
    Hero().TargetMonster = monster;
    Hero().SetActiveSearchTarget(true);
}

// A guild member's damage is credited to his profile and the hero's to the player's own; damage
// from others is left off the meter.
void InGameRaidBossRabbitManager::HandleMonsterTakeDamage(Ref<CCharacterBase> attacker, double damage) {
    const Ref<UIInGameDPSPanel> meter = UIInGameManager::Instance()->InGamePanel->inGameDPSPanel;
    if (const auto* member = dynamic_cast<Character_GuildMember*>(attacker.Get()))
        return meter->AddDamage(member->userProfileData, damage);
    if (attacker != InGameCharacterManager::Instance()->Player) return;
    UserProfileData()->nickName = Records().UserInfo.nickname;
    meter->AddDamage(UserProfileData(), damage);
}

// The time left tells the score.
void InGameRaidBossRabbitManager::StopBattle() {
    // Once hasStartedInGame is false, HandleCharacterDeadComplete returns at once, so a fall that
    // ends later brings neither win nor loss.
    checksInGameTime = hasStartedInGame = false;
}

void InGameRaidBossRabbitManager::HandleCharacterDeadEnter(Ref<CCharacterBase> character) {
    if (!character) return;
    // Whoever is no monster counts as a fighter: with three members the count goes from 4 down to
    // 0, and only the last fall pauses the battle.
    if (auto* fallen = dynamic_cast<MonsterBase*>(character.Get())) {
        AddKillCount();
        StrikeHero(*fallen);
        PauseBattle();
    } else if (--aliveCount < 1) {
        PauseBattle();
    }
}

// Decides the fight once a fall has ended. aliveCount was already lowered when the fall began and
// must not be lowered again here.
void InGameRaidBossRabbitManager::HandleCharacterDeadComplete(Ref<CCharacterBase> character) {
    if (!character || !hasStartedInGame) return;
    if (dynamic_cast<MonsterBase*>(character.Get())) {
        ShowKillCount();
        Win();
    } else if (aliveCount < 1) {
        Lose();
    }
}

void InGameRaidBossRabbitManager::HandleCharacterHPChange(Ref<CCharacterBase> character, double) {
    // Without a boss, a null character would compare equal to it, so the boss is tested first.
    if (!monster || character != monster) return;
    // With 1000 health in total the second phase begins at 500 or below; the test for phase 1
    // keeps later blows from starting it anew.
    if (monster->CurPhase() == 1 && monster->curHP <= monster->CharacterStatus->TotalHp() / 2)
        monster->ChangePhase(2);
    ShowHealth(*monster);
}

int InGameRaidBossRabbitManager::EntryGoods() const {
    return InGameMapManager::Instance()->IsFreeEntrance ? DataId::GuildRaidDailyEntry
                                                        : DataId::GuildRaidTicket;
}

void InGameRaidBossRabbitManager::KeepProgress() {
    InGameMapManager::Instance()->SetGuildBossRaidClearLevel(guildBossRaidData, ClearTime());
}

// Resets the log and notes the goods held before the fight. It has to come before SendLog, which
// adds the result and the goods held afterwards.
void InGameRaidBossRabbitManager::BeginLog() {
    CBackendLogManager::Instance()->CreateAndReset_GuildRaidLog();
    CBackendLogManager::Instance()->AddLog_GuildRaid_BeforeGoods();
}

void InGameRaidBossRabbitManager::SendLog(const Drops& drops) {
    CBackendLogManager& log = *CBackendLogManager::Instance();
    const int level = guildBossRaidData->GuildRaid_Id;
    // The score is worked out from the same level and clear time that are logged beside it.
    log.AddLog_GuildRaid_Result(level, ClearTime(), CUserGuildBossRaidData::RaidScore(level, ClearTime()));
    log.AddLog_GuildRaid_AfterGoods();
    log.AddLog_GuildRaid_GainItems(drops);
    log.InsertLog_GuildRaid();
}

void InGameRaidBossRabbitManager::Release() {
    TimedContent::Release();
    // The entrance walks through the members and has to be stopped before they are cleared, or it
    // would wake up on an iterator that is no longer valid.
    if (const Ref<InGameSceneManager> scene = InGameSceneManager::Instance()) scene->Stop(entering);
    members.clear();
    monster = {};
    // Tested for null, so that Release also gets through when a manager is already gone.
    if (const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance())
        actors->ReleaseAllCharacters();
    if (const Ref<UIInGameManager> root = UIInGameManager::Instance(); root && root->InGamePanel) {
        // Puts back the two panels that Setup has switched.
        root->InGamePanel->SetActiveDPSPanel(false);
        root->InGamePanel->SetActiveMinimapPanel(true);
    }
}

}  // namespace lamp
