/*
 * Supplies the shared life cycle of a battle mode: changing over behind a dark screen, listening
 * to the actors, running the clock and emptying the field. ChangeBattle hands two callbacks to the
 * map: the first releases and sets up, the second starts the battle and with it the subscriptions.
 * Release raises the visit number, which silences every callback made by InThisVisit before it.
 * Modes override the virtual steps and use ClearField and PlaceHero to build their own setup.
 */
#include "lampwright/battle/modes/CGameController.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

void CGameController::Init() {
    // exchange returns the old value, so only the first call raises the event, although Setup
    // calls Init on every visit.
    if (std::exchange(isInitialized, true)) return;
    OnInitialized.RaiseOnce();
}

void CGameController::Subscribe(bool on) {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    if (!actors) return;
    // Works only while a shared_ptr owns the controller, as those from MakeControllers are; it
    // throws otherwise, and so must not be reached from a constructor.
    const auto self = shared_from_this();
    if (on) {
        actors->OnCharacterDeadEnter.Add(self, &CGameController::HandleCharacterDeadEnter);
        actors->OnCharacterDeadComplete.Add(self, &CGameController::HandleCharacterDeadComplete);
        actors->OnCharacterHpChange.Add(self, &CGameController::HandleCharacterHPChange);
    } else {
        actors->OnCharacterDeadEnter.Remove(self, &CGameController::HandleCharacterDeadEnter);
        actors->OnCharacterDeadComplete.Remove(self, &CGameController::HandleCharacterDeadComplete);
        actors->OnCharacterHpChange.Remove(self, &CGameController::HandleCharacterHPChange);
    }
}

void CGameController::StartBattle(InGameType) {
    Subscribe(true);
}

void CGameController::StopBattle() {
    // Kill counts are not reset here; a mode sets them through SetKillCount.
    checksInGameTime = hasStartedInGame = false;
    curInGameTime = 0;
}

void CGameController::Release() {
    // Raised before anything else, so callbacks of the ending visit are already void while the
    // rest is torn down.
    ++visit;
    Subscribe(false);
    StopBattle();
}

Action<> CGameController::InThisVisit(std::function<void()> later) {
    // The number is copied when the action is made: one made in visit 3 does nothing after Release
    // has moved on to 4.
    return {shared_from_this(), [this, begun = visit, later = std::move(later)] {
                if (visit == begun) later();
            }};
}

static void PrepareSkills(InGameType inGameType) {
    InGameSkillManager::Instance()->ChangeInGameActiveSkillSlots(inGameType);
    if (const Ref<UIInGameManager> root = UIInGameManager::Instance())
        root->InGamePanel->UIInGameSkillPanel->SetActiveQuickSlots(IsOnTheRoad(inGameType));
}

// At the dark point the field is made anew; when the screen has cleared, the battle begins.
void CGameController::ChangeBattle(InGameType inGameType, Action<> fadeOutAction, Action<> fadeInAction) {
    const auto self = shared_from_this();
    // Read now, because the callback runs later, when the scene may already be in the new mode.
    const InGameType previous = InGameSceneManager::Instance()->CurInGameType;
    const auto makeAnew = [this, previous, inGameType, fadeOutAction] {
        // The old visit must end before Setup builds the new field, or its subscriptions and clock
        // would carry over. The presets follow before the hero's status is set up, so that it
        // counts the new loadout.
        Release();
        InGameSceneManager::Instance()->LookAtHero();  // only now, that nobody sees the view leap
        Setup();
        InGameSceneManager::Instance()->presets.Follow(previous, inGameType);
        // Whole also with the loadout that he has just taken up.
        if (const Ref<Player> hero = InGameCharacterManager::Instance()->Player) hero->SetupStatus(true);
        PrepareSkills(inGameType);
        fadeOutAction();
    };
    const auto begin = [this, inGameType, fadeInAction] {
        StartBattle(inGameType);
        fadeInAction();
    };
    // Both callbacks are passed together with the controller itself, as they use its raw pointer
    // after this method has returned.
    InGameMapManager::Instance()->MoveInGameStage(inGameType, {self, makeAnew}, {self, begin});
}

void CGameController::UpdateController() {
    if (!checksInGameTime) return;
    // The clock follows the time scale: a step of 0.02 at double speed takes off 0.04. It stops at
    // 0, so the panel never gets a negative time.
    curInGameTime = std::max(curInGameTime - clock.FixedStepTime() * clock.TimeScale(), 0.f);
    StageGauge()->SetTimePanel(curInGameTime, inGameTimeLength);
    if (curInGameTime <= 0) HandleTimeOver();
}

void CGameController::HandleTimeOver() {
    InGameCharacterManager::Instance()->Player->ChangeState(State::Dead);
}

void CGameController::AddKillCount() {
    // Kills beyond the maximum are not counted: at 100 of 100 it stays 100.
    curKillCount = std::min(curKillCount + 1, maxKillCount);
}

void CGameController::SetKillCount(int kills, int most) {
    curKillCount = kills;
    maxKillCount = most;
}

void CGameController::ClearField() {
    // The supply stops first, so that no routine refills the field while it is being emptied.
    Spawner::Instance()->StopAutoSpawn();
    if (const Ref<InGameSkillManager> skills = InGameSkillManager::Instance())
        skills->ReleaseAllActiveSkills();
    InGameCharacterManager::Instance()->ReleaseAllMonsters();
    damageTexts.Release();
    CEffectBase::ReturnAll();
}

void CGameController::PlaceHero(Vector2 place) {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    const Ref<Player> player = actors->Player;
    if (!player) return;
    player->Object().SetActive(true);
    // The old target belongs to the field he has left, so it is dropped before he is set up again.
    player->TargetMonster = {};
    player->Setup();
    player->SetPosition(Vector3(place));
    // The companions and then the camera come after SetPosition, since both go by where the hero
    // now stands.
    actors->RearrangePartner(true);
    if (const auto& camera = InGameSceneManager::Instance()->CameraManager) camera->JumpToTarget();
}

}  // namespace lamp
