// The half of the skill manager that needs the field: resting and casting.
#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/skills/CSkillBase.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/core/CTimeManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/LocalRows.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/records/BuffRecords.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

namespace {

constexpr int lastStand = 20203;  // waits for its moment, and only then begins to rest

// Without a UI root the message is simply dropped.
void Tell(const std::string& message) {
    if (const Ref<UIInGameManager> root = UIInGameManager::Instance()) root->ShowAlertMsg(message);
}

// The pool key is the kind followed by the id, such as "Skill_20203". Callers take the work before
// they spend mana or rest, so an empty result costs the player nothing.
Ref<CSkillBase> Take(const std::string& kind, const InGameSkillData& skill) {
    return ObjectPool().GetObject<CSkillBase>(ResourceType::Skill, kind + ToText(skill.Id()));
}

bool HasBegun() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    return scene && scene->curController && scene->curController->IsStartInGame();
}

// The buff has to be in the list in either case. With AdSkip it counts even when its time is up,
// otherwise only while some is left.
bool IsDashBuffed() {
    const auto& buffs = InGameBuffManager::Instance()->InGameAdBuffDataList;
    const auto isOfDash = [](const auto& buff) {
        return buff->adBuffData->Stat_Id == static_cast<int>(StatusType::AdDash);
    };
    const auto buff = std::ranges::find_if(buffs, isOfDash);
    return buff != buffs.end() && (UserAdBuffData()->AdSkip || (*buff)->RemainBuffTime() > 0);
}

}  // namespace

void InGameDashData::ResetCooltime() {
    if (!SkillData) return;
    // The full rest is set first, so it stands when there is no player to shorten it. Both cuts
    // add up: 10 s with 3 from the buff and 2 from fever leave 5.
    CoolTime = SkillData->CoolTime;
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    if (!actors || !actors->Player) return;
    if (IsDashBuffed()) CoolTime -= static_cast<float>(actors->Player->CharacterStatus->AdDash);
    if (actors->Player->isFeverMode) CoolTime -= Tunables().Fever_Dash_Cooltime_Reduce;
}

// Tells how long the player still has to wait.
bool InGameSkillManager::LockPreset() {
    if (curPresetChangeTime > 0) {
        Tell(Localized("Msg_QuickSlot", {Number(curPresetChangeTime, "0.0")}));
        return false;
    }
    curPresetChangeTime = Tunables().SkillPreset_Cooltime;
    const Ref<InGameSkillManager> self = this;
    const auto keep = [self](float left) {
        if (self) self->curPresetChangeTime = left;
    };
    // One function serves both callbacks: while the timer runs it stores the seconds left, which
    // the message above shows, and at the end it stores 0, which lets the next change through. It
    // tests self because the timer may outlast this manager.
    ServerClock().addTimeEventListener(TIMER_TYPE::REMOVE, curPresetChangeTime, keep,
                                       "ChangeActiveSkillPresetNum", [keep] { keep(0); });
    return true;
}

void InGameSkillManager::FixedStep() {
    // Rest is counted before the check for a dead hero, so skills recover while he is down. It
    // follows the time scale: at double speed, a rest of 10 s is over in 5.
    CountRest(clock.FixedStepTime() * clock.TimeScale());
    if (!Player || Player->IsDead()) return;
    if (InGameDashData && InGameDashData->IsReady() && IsAutoDash()) UseDash();
    if (IsAutoSkill() && !InGameMapManager::Instance()->isChangingMap) CastByItself();
}

void InGameSkillManager::CountRest(float seconds) {
    for (const auto& skill : EquipActiveSkillList) skill->Rest(seconds);
    for (const auto& skill : InGamePassiveSkillDataList)
        if (skill->IsCast()) skill->Rest(seconds);
    for (const auto& skill : EquipPartnerSkillDataList)
        if (skill->IsCast()) skill->Rest(seconds);
    if (InGameDashData) InGameDashData->Rest(seconds);
}

// A cast may end the battle and change the lists.
void InGameSkillManager::CastByItself() {
    for (const auto& skill : std::vector(InGamePassiveSkillDataList))
        if (skill->IsReady()) UsePassiveSkill(skill);
    // Passives go first and all that are ready are cast in one step, while this casts at most one
    // active skill.
    CastReadyActiveSkill();
    for (const auto& skill : std::vector(EquipPartnerSkillDataList))
        if (skill->IsReady()) UsePartnerSkill(skill->TargetPartner, skill);
}

// One at a time, and never the last of the mana.
void InGameSkillManager::CastReadyActiveSkill() {
    if (!Player->HasTarget()) return;
    const float distance = Distance(Player->Position(), Player->TargetMonster->Position());
    const Slots& slots = DicEquipActiveSkillSlot[CurPresetNum];
    // The order of the slots is the order of preference: with slots 0 and 2 both ready, 0 is cast
    // and 2 waits for a later step. A slot that is too dear or out of reach is passed over for the
    // next.
    for (int i = 0; i < maxSlotCount; ++i) {
        if (!slots[i] || !slots[i]->IsReady()) continue;
        const CSkillData& row = *slots[i]->SkillData;
        // Stricter than a cast by hand: a cost of 50 needs more than 50 mana here, while
        // UseActiveSkill is content with exactly 50.
        if (row.Mana_Cost < Player->curMana && row.Skill_Range >= distance) return void(UseActiveSkill(i));
    }
}

bool InGameSkillManager::Begin(const Ref<CSkillBase>& work, CCharacterBase& caster,
                               const InGameSkillDataPtr& skill) {
    // The work is listed before it starts. If it ended within UseSkill, Release could still take
    // it out; listed afterwards, it would stay in the list although the pool has it back.
    ActiveSkillList.push_back(work);
    work->UseSkill(caster, skill);
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    work->SetActiveMeshRenderer(!scene->isPowerSaveMode && settings.GetInt("SkillEffect", 1) == 1);
    return true;
}

bool InGameSkillManager::UseActiveSkill(int slotIdx) {
    // Slots count from 0 here but from 1 in the getter, so slot 0 asks for number 1.
    const InGameActiveSkillDataPtr skill = GetEquipInGameActiveSkillData(CurPresetNum, slotIdx + 1);
    if (!Player || Player->IsDead() || !skill || !skill->IsWhole()) return false;
    if (InGameMapManager::Instance()->isChangingMap) return false;  // it would be lost with the old battle
    const bool isTired = !skill->IsReady();
    if (isTired || Player->curMana < skill->SkillData->Mana_Cost) {
        // When both reasons hold, the rest is the one that is told.
        Tell(Localized(isTired ? "Msg_SkillCooltime" : "Msg_NoMana"));
        return false;
    }
    const Ref<CSkillBase> work = Take("Skill_", *skill);
    if (!work) return false;
    Player->AddCurMana(-skill->SkillData->Mana_Cost);
    skill->ResetCooltime();
    Begin(work, *Player, skill);
    OnUseActiveSkill.Raise(skill);
    // No two in the same moment.
    for (const auto& other : EquipActiveSkillList)
        if (other != skill && other->CoolTime < 1) other->CoolTime += 0.1f;
    return true;
}

bool InGameSkillManager::IsAtWork(const InGameSkillData& skill) const {
    // Compares the id of the row and not the work itself, so any running work of the same skill
    // counts. Works without a row are passed over.
    return std::ranges::any_of(ActiveSkillList, [&](const Ref<CSkillBase>& work) {
        return work && work->SkillData() && work->SkillData()->Data_Id == skill.Id();
    });
}

bool InGameSkillManager::UsePassiveSkill(const InGamePassiveSkillDataPtr& skill) {
    if (!skill || !skill->IsCast() || !skill->IsReady() || !Player || !HasBegun()) return false;
    // The last stand does not begin to rest here, so it stays ready while it waits. Without the
    // check for one at work, CastByItself would start another at every step.
    const bool isLastStand = skill->Id() == lastStand;
    if (isLastStand && IsAtWork(*skill)) return false;
    const Ref<CSkillBase> work = Take("Skill_", *skill);
    if (!work) return false;
    if (!isLastStand) skill->ResetCooltime();
    return Begin(work, *Player, skill);
}

bool InGameSkillManager::UsePartnerSkill(const Ref<CPartnerBase>& partner,
                                         const InGamePartnerSkillDataPtr& skill) {
    if (!skill || !skill->IsCast() || !skill->IsReady()) return false;
    // Range and target are the partner's own, not the hero's. HasTarget has to come before the
    // distance, which reads TargetMonster. A skill that is still at work is not started a second
    // time, even when it has rested.
    if (!partner || partner->IsDead() || !partner->HasTarget() || IsAtWork(*skill)) return false;
    if (Distance(partner->Position(), partner->TargetMonster->Position()) > skill->SkillData->Skill_Range)
        return false;
    const Ref<CSkillBase> work = Take("PartnerSkill_", *skill);
    if (!work) return false;
    skill->ResetCooltime();
    return Begin(work, *partner, skill);
}

// Dashes only to close a gap: not under the joystick, not during a dash or an attack, and not when
// the target is missing or already in reach. A refused dash keeps its readiness, as the rest
// starts after all checks.
void InGameSkillManager::UseDash() {
    if (!InGameDashData || !InGameDashData->IsReady() || !Player || Player->isControlJoystick) return;
    if (Player->state == State::Dash || Player->state == State::Attack) return;
    if (!Player->TargetMonster || Player->IsTargetMonsterInAttackRange()) return;
    InGameDashData->ResetCooltime();
    Player->UseDash();
}

// Asks only for readiness and the automatic setting. UseDash may still refuse, for instance when
// there is no target, so true does not promise a dash.
bool InGameSkillManager::IsDashComing() const {
    return InGameDashData && InGameDashData->IsReady() && IsAutoDash();
}

// On the road everything begins anew; elsewhere all is ready in a moment.
void InGameSkillManager::ChangeInGameActiveSkillSlots(InGameType inGameType) {
    // Passive and partner skills take part only if they are cast. The dash keeps whatever rest it
    // has.
    const auto prepare = [&](InGameSkillData& skill) {
        if (inGameType == InGameType::Stage_Normal)
            skill.ResetCooltime();
        else
            skill.CoolTime = 0.1f;
    };
    for (const auto& skill : EquipActiveSkillList) prepare(*skill);
    for (const auto& skill : InGamePassiveSkillDataList)
        if (skill->IsCast()) prepare(*skill);
    for (const auto& skill : EquipPartnerSkillDataList)
        if (skill->IsCast()) prepare(*skill);
}

void InGameSkillManager::Release(const Ref<CSkillBase>& skill) {
    if (!skill) return;
    // Taken off the list before it goes back to the pool, so that IsAtWork no longer sees it and a
    // later cast can list the same object again.
    std::erase(ActiveSkillList, skill);
    ObjectPool().ReturnObject(skill->GetKeyName(), &skill->Object());
}

void InGameSkillManager::ReleaseAllActiveSkills() {
    // Walks a copy, since a work that ends may leave ActiveSkillList, and erasing from a vector
    // would spoil a loop over it.
    for (const Ref<CSkillBase>& skill : std::vector(ActiveSkillList))
        if (skill) skill->Release();
}

// Reaches only the works that run now; those cast later get their setting in Begin.
void InGameSkillManager::SetActiveAllActiveSkillMeshRenderers(bool isActive) {
    for (const Ref<CSkillBase>& skill : ActiveSkillList)
        if (skill) skill->SetActiveMeshRenderer(isActive);
}

}  // namespace lamp
