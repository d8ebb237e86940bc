/*
 * Gives the giant monsters their sorting, their reactions to damage and, for two of them, states
 * of their own. Init runs MonsterBase::Init first and then puts the boss's own states into
 * FSMMain, so that these are the ones that stand. Suffer takes the damage and chooses the
 * reaction, which for three of the bosses is a change to State::Hit. The hare instead circles
 * between Idle, which finds a target, and Attack, which plays one blow; curAttackCount carries its
 * place in the round from one blow to the next.
 */
#include "lampwright/battle/Bosses.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/MonsterStates.h"
#include "lampwright/core/CGameUtils.h"

namespace lamp {

DESCRIBE(Giant, MonsterBase)
OPTIONAL_FIELDS(Giant, HeadTr)
DESCRIBE(Monster_Atlas_Dungeon, Giant)
DESCRIBE(Monster_WorldBoss_Dungeon, Giant, HitEffectSAs, BodyTr)
DESCRIBE(Monster_GuildDPS_Dungeon, Giant, ArmSA, EarthSA, EarthScaleTR)
DESCRIBE(Monster_Rabbit_GuildRaid, Giant)

namespace {

struct Monster_GuildDPS_Dungeon_Idle : Monster_Idle {
    explicit Monster_GuildDPS_Dungeon_Idle(Monster_GuildDPS_Dungeon& boss) : Monster_Idle(boss), Boss(boss) {}
    void Enter() override {
        // Looping parts that already play their idle clip are left alone by PlayAll, so entering
        // Idle again causes no jump.
        Boss.PlayAll("idle", true);
        Update();
    }
    Monster_GuildDPS_Dungeon& Boss;
};

struct Monster_GuildDPS_Dungeon_Hit : Monster_Hit {
    explicit Monster_GuildDPS_Dungeon_Hit(Monster_GuildDPS_Dungeon& boss) : Monster_Hit(boss), Boss(boss) {}
    void Enter() override { Boss.PlayAll("hit", false); }
    // CCharacterBase::Created listens to SA, the body, and PlayAll makes "hit_body" out of "hit"
    // and "body": the end of the body's clip decides for all three parts. The state is tested
    // because the events reach every installed state, not just the present one.
    void OnAnimationComplete(const FigureEntry& entry) override {
        if (Boss.state == State::Hit && entry.name == "hit_body") Boss.ChangeState(State::Idle);
    }
    Monster_GuildDPS_Dungeon& Boss;
};

// One blow of the Moon Hare.
struct Blow {
    enum Side { Target, Everybody, Left, Right };
    const char* clip;
    // The clip is fitted to this time, whatever its own length: one of 2 seconds with 1 here runs
    // at a timeScale of 2.
    float seconds;
    Side side;
    double share;  // of its whole damage
    bool isShaking;
};

constexpr Blow pounding{"attack1", 1, Blow::Target, 0.25, false},
    leap{"attack_range1", 3, Blow::Everybody, 0.3, true}, left{"attack2_left", 1, Blow::Left, 0.5, false},
    right{"attack2_right", 1, Blow::Right, 0.5, false},
    starfall{"attack_range2", 5, Blow::Everybody, 0.8, true},
    whirl{"attack_range3", 3, Blow::Everybody, 1, true};
// The first row serves phase one, the second phase two. By their seconds a first round takes 1 + 1
// + 1 + 3 = 6 and a second 12. Somebody on the left is hit by two of the four sided blows and both
// wide ones in the second: 0.5 + 0.5 + 0.8 + 1 = 2.8 times the whole damage.
const std::vector<Blow> rounds[] = {{pounding, pounding, pounding, leap},
                                    {left, right, starfall, left, right, whirl}};

class Monster_Rabbit_GuildRaid_Idle : public MonsterState {
 public:
    using MonsterState::MonsterState;
    void Enter() override {
        StandIdle();
        Update();
    }
    void Update() override {
        // A target is kept until it dies. The call that chooses a new one does not strike yet; the
        // next Update measures the distance.
        if (!Monster.Target || Monster.Target->IsDead()) return ChooseTarget();
        if (Monster.MonsterData && Monster.TargetDistance() <= Monster.CharacterStatus->NormalAttackRange)
            Monster.ChangeState(State::Attack);
    }

 private:
    // The weakest of the allies first, the hero last.
    void ChooseTarget() {
        const InGameCharacterManager& actors = *InGameCharacterManager::Instance();
        // Weakest means the least TotalDamage, not the least health. On a tie the earlier one
        // stays: of 40, 25 and 25 the second is taken. With nobody alive the target remains empty
        // and the hare idles.
        Monster.Target = {};
        for (const Ref<CCharacterBase>& ally : actors.Characters)
            if (!ally->IsDead() && (!Monster.Target || ally->CharacterStatus->TotalDamage() <
                                                           Monster.Target->CharacterStatus->TotalDamage()))
                Monster.Target = ally;
        if (!Monster.Target && actors.Player && !actors.Player->IsDead()) Monster.Target = actors.Player;
    }
};

class Monster_Rabbit_GuildRaid_Attack : public MonsterState {
 public:
    explicit Monster_Rabbit_GuildRaid_Attack(Monster_Rabbit_GuildRaid& boss)
        : MonsterState(boss), Boss(boss) {}

    void Enter() override {
        const std::vector<Blow>& round = Round();
        // The count starts at 1, the index at 0. A count outside the round falls back to its first
        // blow, and a count of 0 does too, since -1 becomes a huge size_t.
        const size_t place = static_cast<size_t>(Boss.curAttackCount - 1);
        // Kept as a copy, so that the damage event and the end of the clip still belong to this
        // blow if ChangePhase switches the round meanwhile.
        blow = place < round.size() ? round[place] : round.front();
        PlayOnce(blow.clip);
        if (const FigureClip* clip = Boss.SA->Data().Clip(blow.clip))
            Boss.SA->timeScale = clip->length / blow.seconds;
        if (Boss.Target) Face(Boss.Target->Position());
    }

    // Strikes at the clip's "damage" event and not at its start, so the sides are judged by where
    // everybody stands at that moment. With a TotalDamage of 1000 the leap's hit has an amount of
    // 300 before defence.
    void OnAnimationEvent(const FigureEntry&, const std::string& name) override {
        if (Boss.state != State::Attack || name != "damage") return;
        const Hit hit{.amount = Boss.CharacterStatus->TotalDamage() * blow.share};
        for (const Ref<CCharacterBase>& struck : Struck())
            if (struck && !struck->IsDead()) struck->TakeDamage(hit, Boss);
        if (blow.isShaking) InGameSceneManager::Instance()->ShakeCamera(1, 0.05f, 2);
    }

    void OnAnimationComplete(const FigureEntry& entry) override {
        if (Boss.state != State::Attack || entry.name != blow.clip) return;
        // Must come before the change of state: Idle may enter Attack again within that very call,
        // and its Enter reads the count. After the fourth blow of phase one 5 > 4 brings it back
        // to 1.
        if (++Boss.curAttackCount > static_cast<int>(Round().size())) Boss.curAttackCount = 1;
        Boss.ChangeState(State::Idle);
    }

 private:
    const std::vector<Blow>& Round() const { return rounds[Boss.CurPhase() == 2 ? 1 : 0]; }

    bool IsWithin(const CCharacterBase& actor) const {
        // Negative means left of the boss: with the boss at x = 2 and an actor at -1 it is -3, and
        // only left and wide blows reach him. Somebody at exactly the same x is missed by both
        // sided blows.
        const float way = actor.Position().x - Boss.Position().x;
        return blow.side == Blow::Everybody || (blow.side == Blow::Left && way < 0) ||
               (blow.side == Blow::Right && way > 0);
    }

    // A list of its own: one that falls may change the field.
    std::vector<Ref<CCharacterBase>> Struck() const {
        // The target may be empty here; the loop that deals the damage passes over it.
        if (blow.side == Blow::Target) return {Boss.Target};
        const InGameCharacterManager& actors = *InGameCharacterManager::Instance();
        std::vector<Ref<CCharacterBase>> struck = actors.Characters;
        struck.push_back(actors.Player);
        std::erase_if(struck, [this](const auto& actor) { return !actor || !IsWithin(*actor); });
        return struck;
    }

    Monster_Rabbit_GuildRaid& Boss;
    Blow blow = pounding;
};

}  // namespace

void Giant::UpdateFigureSortingOrder() {
    constexpr int depth = 150;  // a unit and a half: who stands that far behind its feet is still in sight
    // The base assigns the order afresh from the position, so the subtraction has to follow it and
    // does not add up over calls. At y = -2 it gives 200, then 50; an actor at y = -1 has 100 and
    // is drawn in front.
    CCharacterBase::UpdateFigureSortingOrder();
    SA->order -= depth;
}

Vector3 Giant::HitPoint() const {
    return Position() + Vector3(0, 1.6f);
}

void Monster_Atlas_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    // Suffer changes to State::Hit. An empty slot there would leave CurFSM null, with no state to
    // lead back to Idle.
    Install<Monster_Hit>(State::Hit, *this);
}

void Monster_Atlas_Dungeon::Suffer(double damage, const Ref<CCharacterBase>&) {
    Endure(damage);
    ChangeState(State::Hit);
}

void Monster_WorldBoss_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Hit>(State::Hit, *this);
    for (const Ref<Figure>& flash : HitEffectSAs)
        flash->OnComplete.Add(this, &Monster_WorldBoss_Dungeon::HideEnded);
}

void Monster_WorldBoss_Dungeon::Setup(const CMonsterData* monster, double attack, double hp) {
    MonsterBase::Setup(monster, attack, hp);
    for (const Ref<Figure>& flash : HitEffectSAs) flash->Object().SetActive(false);
    lastHitEffectSortingOrder = 0;
}

void Monster_WorldBoss_Dungeon::Suffer(double damage, const Ref<CCharacterBase>&) {
    Endure(damage);
    CheckAndShowHitEffect();
}

void Monster_WorldBoss_Dungeon::CheckAndShowHitEffect() {
    // Only an idle boss starts, so a start under way is not begun again by the next hit. The start
    // happens even when no flash is free.
    if (state != State::Idle || !CGameUtils::getPercent(50)) return;
    ChangeState(State::Hit);
    const auto isFree = [](const Ref<Figure>& flash) { return !flash->Object().IsActive(); };
    const auto found = std::ranges::find_if(HitEffectSAs, isFree);
    if (found == HitEffectSAs.end()) return;
    Figure& flash = **found;
    flash.Object().SetActive(true);
    const int kind = random.Integer(1, 6);
    const float scale = kind == 4 ? 1.2f : 1.5f;
    flash.Object().SetLocalScale({scale, scale, scale});
    flash.Play(Format("hit_effect_{0}", kind), false);
    // The size is drawn first and its sign after, which keeps the middle empty: a flash lies at
    // least 3 to the side and 1.5 up or down from the body. Sizes 4 and 2 with signs -1 and 1 put
    // it 4 to the left and 2 above.
    const auto eitherWay = [](float from, float to) {
        return random.Real(from, to) * (random.Integer(0, 2) == 0 ? -1 : 1);
    };
    flash.Object().SetPosition(BodyTr->Position() + Vector3(eitherWay(3, 6), eitherWay(1.5f, 3)));
    flash.order = ++lastHitEffectSortingOrder;
}

// The entry does not tell whose clip ended, so all flashes are looked through. The order returns
// to 0 only when none is shown; until then a newer flash must stay above the older ones.
void Monster_WorldBoss_Dungeon::HideEnded(const FigureEntry&) {
    bool isAnyShown = false;
    for (const Ref<Figure>& flash : HitEffectSAs) {
        const EntryRef playing = flash->Current();
        if (playing && playing->isCompleted) flash->Object().SetActive(false);
        isAnyShown |= flash->Object().IsActive();
    }
    if (!isAnyShown) lastHitEffectSortingOrder = 0;
}

void Monster_GuildDPS_Dungeon::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_GuildDPS_Dungeon_Idle>(State::Idle, *this);
    Install<Monster_GuildDPS_Dungeon_Hit>(State::Hit, *this);
}

void Monster_GuildDPS_Dungeon::Setup(const CMonsterData* monster, double attack, double hp) {
    MonsterBase::Setup(monster, attack, hp);
    ChangeEarthScale(0);
}

void Monster_GuildDPS_Dungeon::ChangeEarthScale(int personalId) {
    // The number counts in hundredths: 0 gives the plain size, 25 gives 1.25. The cast keeps the
    // division from dropping the fraction.
    const float scale = 1 + static_cast<float>(personalId) / 100;
    EarthScaleTR->SetLocalScale({scale, scale, scale});
}

void Monster_GuildDPS_Dungeon::PlayAll(const std::string& clip, bool isLooping) {
    const std::pair<Ref<Figure>, const char*> parts[] = {{SA, "body"}, {ArmSA, "arm"}, {EarthSA, "earth"}};
    for (const auto& [figure, part] : parts) {
        const std::string name = Format("{0}_{1}", clip, part);
        const EntryRef playing = figure->Current();
        // Only a looping clip is spared; a "hit" starts from its beginning even while it is
        // playing.
        if (isLooping && playing && playing->name == name) continue;
        figure->Play(name, isLooping);
        figure->timeScale = 1;
    }
    UpdateFigureSortingOrder();
}

void Monster_GuildDPS_Dungeon::UpdateFigureSortingOrder() {
    Giant::UpdateFigureSortingOrder();
    // Both follow from the body's order, which must be set first: a body at 50 has the ground at
    // 49 and the arm at 48.
    ArmSA->order = SA->order - 2;
    EarthSA->order = SA->order - 1;
}

void Monster_GuildDPS_Dungeon::SetMaterialColor(Colour colour) {
    // The ground keeps its own colour; the tint below leaves it out as well.
    SA->colour = ArmSA->colour = colour;
}

void Monster_GuildDPS_Dungeon::SetMaterialTintColor(Colour colour) {
    SA->tint = ArmSA->tint = colour;
}

void Monster_GuildDPS_Dungeon::Suffer(double damage, const Ref<CCharacterBase>&) {
    Endure(damage);
    ChangeState(State::Hit);
}

void Monster_Rabbit_GuildRaid::Init() {
    if (isInitialized) return;
    MonsterBase::Init();
    Install<Monster_Rabbit_GuildRaid_Idle>(State::Idle, *this);
    Install<Monster_Rabbit_GuildRaid_Attack>(State::Attack, *this);
    // Move is emptied after MonsterBase::Init: the hare fights from its place, and a change to
    // Move would find no state to run.
    FSMMain[static_cast<size_t>(State::Move)] = nullptr;
}

void Monster_Rabbit_GuildRaid::Setup(const CMonsterData* monster, double attack, double hp) {
    curPhase = curAttackCount = 1;
    MonsterBase::Setup(monster, attack, hp);
    // Set after MonsterBase::Setup so that this value is the last word; Idle compares the target's
    // distance with it.
    CharacterStatus->NormalAttackRange = 100;  // the whole field
}

void Monster_Rabbit_GuildRaid::SetupCharacterSkeleton() {
    if (MonsterData) Wear({curPhase == 2 ? "Phase_2" : "Phase_1"});
}

void Monster_Rabbit_GuildRaid::ChangePhase(int phase) {
    // A blow already begun goes on with its own copy; the next Enter takes from the new round. Any
    // phase but 2 has the first round and the first look.
    curPhase = phase;
    curAttackCount = 1;
    SetupCharacterSkeleton();
}

void Monster_Rabbit_GuildRaid::ShowHitEffect(DamageType damageType, const CSkillData* skillData) {
    ShowSpark(damageType, skillData);
}

void Monster_Rabbit_GuildRaid::Suffer(double damage, const Ref<CCharacterBase>& attacker) {
    // Must be read before the damage, which may fell the hare; the blow that does so is not told.
    const bool hasStood = !IsDead();
    MonsterBase::Suffer(damage, attacker);
    if (!hasStood || !IsDead()) OnTakeDamage.Raise(attacker, damage);
}

void Monster_Rabbit_GuildRaid::Release() {
    MonsterBase::Release();
    OnTakeDamage.Clear();
}

}  // namespace lamp
