/*
 * Runs the hero, who fights by himself until the stick is dragged and goes back to Idle when it is
 * let go. FixedStep gathers time into ticks that heal him and move the fever clock, which switches
 * the fever on and off in turn. Setup serves first use and revival alike, and his status sheet is
 * the one InGameBuffManager holds, if there is such a manager. While he is dead the ticks stop and
 * the stick does not change his state.
 */
#include "lampwright/battle/Player.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "lampwright/battle/BattleEffects.h"
#include "lampwright/battle/DamageTextManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/PlayerStates.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/EquipRecords.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/JoystickController.h"

namespace lamp {

DESCRIBE(Player, Ally)
OPTIONAL_FIELDS(Player, FeverSA, Auras, Follow)

constexpr float tickLength = 0.1f;

float Player::FeverCoolTime() const {
    const float whole = Tunables().Fever_Cooltime;
    // A reduction of 0.25 turns a cooldown of 60 into 45.
    return whole - static_cast<float>(CharacterStatus->FeverCooltimeReduce_Per * whole);
}

float Player::FeverDuration() const {
    return Tunables().Fever_Duration;
}

void Player::Init() {
    // Setup comes here again at each revival; without the guard the listeners below would be added
    // twice.
    if (isInitialized) return;
    Install<Player_Idle>(State::Idle, *this);
    Install<Player_Move>(State::Move, *this);
    Install<Player_Dash>(State::Dash, *this);
    Install<Fighter_Attack>(State::Attack, *this);
    Install<Fighter_Dead>(State::Dead, *this);
    if (FeverSA) {
        FeverSA->OnComplete.Add(this, &Player::HandleFeverAnimComplete);
        FeverSA->Object().SetActive(false);
    }
    CharacterType = lamp::CharacterType::Player;
    if (controller) {
        controller->onDrag.Add(this, &Player::OnDragJoystickController);
        controller->onDragEnd.Add(this, &Player::OnDragEndJoystickController);
    }
    cAttackRange->Setup(this);
    CCharacterBase::Init();
}

void Player::Setup() {
    Setup(true);
    // GoOut put out the auras and the fever figure, so a revival has to light them again.
    SetupAura();
    if (FeverSA) FeverSA->Object().SetActive(isFeverMode);  // a fever outlasts his fall
}

void Player::Setup(bool searchesTargets) {
    Init();
    isAutoSearchTarget = searchesTargets;
    Appear();
}

// The sheet is the one that all growth goes into, so every change counts at once.
void Player::SetupStatus(bool refills) {
    if (const Ref<InGameBuffManager> buffs = InGameBuffManager::Instance())
        CharacterStatus = buffs->CharacterStatus.Status;
    // Read after the sheet is exchanged, so a refill goes up to the new totals.
    SetCurHp(refills ? CharacterStatus->TotalHp() : curHP);
    SetCurMana(refills ? CharacterStatus->TotalMana() : curMana);
}

void Player::SetupCharacterSkeleton() {
    Dress(*UserProfileData());
}

// The worn aura's place in its chart; none while the player hides it.
static int ShownAura() {
    if (!UserAuraData()->IsEquipCostume) return -1;
    const auto& rows = AuraItemDataList();
    for (size_t i = 0; i < rows.size(); ++i)
        if (const auto owned = Items().GetInGameEquipItemData(rows[i]); owned && owned->IsEquip)
            return static_cast<int>(i);
    return -1;
}

void Player::SetupAura() {
    const int shown = ShownAura();
    // The place in the chart is the place in Auras; -1 matches none, so all go dark.
    for (size_t i = 0; i < Auras.size(); ++i) Auras[i]->SetActive(static_cast<int>(i) == shown);
}

void Player::GoOut() {
    Ally::GoOut();
    for (const Ref<SceneObject>& aura : Auras) aura->SetActive(false);
    if (FeverSA) FeverSA->Object().SetActive(false);
}

void Player::UpdateFigureSortingOrder() {
    Ally::UpdateFigureSortingOrder();
    if (isFeverMode && FeverSA) FeverSA->order = SA->order - 1;
}

void Player::SetFlip(int value) {
    CCharacterBase::SetFlip(value);
    cAttackRange->SetFlip(value);
}

void Player::DrainHP() {
    if (curHP < CharacterStatus->TotalHp()) AddCurHp(CharacterStatus->TotalHpDrain());
}

void Player::TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) {
    Critical critical;
    double damage = CalcDamageAmount(hit, eventInstigator, critical);
    OnTakeDamage.Raise(damage);
    // 30 becomes 0, while a negative amount, which heals, passes.
    if (isInvincible) damage = std::min(damage, 0.0);
    damageTexts.ShowDamageText(Position(), damage, true, critical);
    if (curHP <= 0 || IsDead()) return;
    AddCurHp(-damage);
    if (curHP >= 1) return;
    // A remainder of 0.4 becomes 1 for an invincible hero, who lives on, and otherwise 0, which is
    // death.
    curHP = isInvincible ? 1 : 0;
    if (!isInvincible) ChangeState(State::Dead);
}

void Player::OnDragJoystickController() {
    if (!controller || state == State::Dash || IsDead() || controller->InputDirection.Length() == 0) return;
    // He walks by the stick now, so the monster he was after is forgotten.
    TargetMonster = {};
    isControlJoystick = true;
    if (state != State::Move) ChangeState(State::Move);
}

void Player::OnDragEndJoystickController() {
    // Letting go during a dash waits: the handler is hung on OnDashComplete and runs when that is
    // raised.
    if (state == State::Dash) return OnDashComplete.Add(this, &Player::OnDragEndJoystickController);
    isControlJoystick = false;
    if (!IsDead()) ChangeState(State::Idle);
}

void Player::UseDash() {
    if (!IsDead() && !isControlJoystick) ChangeState(State::Dash);
}

void Player::SetActiveFeverMode(bool isActive) {
    // Without a fever figure the mode stays off, though Burn goes on counting.
    if (!FeverSA || isActive == isFeverMode) return;
    isFeverMode = isActive;
    FeverSA->Object().SetActive(isActive);
    UpdateFigureSortingOrder();  // who stands and fights would burn where he last stood
    const Ref<UIInGameManager> interface = UIInGameManager::Instance();
    if (!isActive) {
        if (interface) interface->CloseTransformEffectPanel();
        return;
    }
    if (const auto burst =
            ObjectPool().GetObject<FeverAppearEffect>(ResourceType::Effect, "FeverAppearEffect"))
        burst->Show(*this);
    // Plays once; HandleFeverAnimComplete then starts the loop.
    FeverSA->Play("start", false);
    if (interface) interface->ShowTransformEffectPanel();
    if (const Ref<InGameSceneManager> scene = InGameSceneManager::Instance()) scene->ShakeCamera(1, 0.2f, 1);
}

void Player::HandleFeverAnimComplete(const FigureEntry& entry) {
    if (entry.name == "start") FeverSA->Play("animation", true);
    if (entry.name == "end") FeverSA->Object().SetActive(false);
}

// Health, mana and fever go by a clock of their own, of about a tenth of a second.
void Player::FixedStep() {
    if (IsDead()) return;
    accumulateTime += clock.FixedStepTime() * clock.TimeScale();
    if (accumulateTime < tickLength) return;
    // The whole sum is spent, not a fixed 0.1: steps of 0.04 reach 0.12 and pass on 0.12, so no
    // time is lost.
    const float passed = std::exchange(accumulateTime, 0.f);
    Recover(passed);
    Burn(passed);
    OnChangeFever.Raise();
}

void Player::Burn(float seconds) {
    FeverTime += seconds;
    // One counter serves both phases: it runs against the cooldown while he is plain and against
    // the duration while he burns, and restarts from 0 at each switch.
    if (FeverTime < (isFeverMode ? FeverDuration() : FeverCoolTime())) return;
    FeverTime = 0;
    SetActiveFeverMode(!isFeverMode);
}

void Player::Release() {
    Ally::Release();
    // Listeners of the fever have to add themselves again after a release.
    OnChangeFever.Clear();
}

}  // namespace lamp
