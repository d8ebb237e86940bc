/*
 * Plays the short effects of battle on pooled objects. A Show method places the effect and starts
 * a clip through Play; when that clip completes, HandleComplete gives the object back to the pool.
 * FeverAppearEffect also deals damage, at the moment its clip raises an event. LevelRing stands
 * apart: it is not pooled, but listens for new levels and hides its ring after each run.
 */
#include "lampwright/battle/BattleEffects.h"

#include "engine/MainLoop.h"
#include "engine/base/Random.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/Player.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

DESCRIBE(CEffectBase, Component, SA)
DESCRIBE(HitEffect, CEffectBase)
DESCRIBE(AttackTrailEffect, CEffectBase, FeverAttackSA)
DESCRIBE(FeverAppearEffect, CEffectBase)
DESCRIBE(DummyPlayerObj, CEffectBase)

// At the hero's feet, for each new level.
struct LevelRing : Component {
    Ref<Figure> ring;

    void Created() override {
        ring = GetBelow<Figure>(true);
        ring->OnComplete.Add(this, &LevelRing::Hide);
        UserProfileData()->OnAddLevel.Add(this, &LevelRing::Show);
    }
    void Show(int) {
        ring->Object().SetActive(true);
        ring->Play("animation", false);
    }
    void Hide(const FigureEntry&) { ring->Object().SetActive(false); }
};
DESCRIBE(LevelRing, Component)

void CEffectBase::Created() {
    Listen(SA);
}

// Every figure that Play may be given has to be registered here first, or its completion would go
// unheard and the effect would never return.
void CEffectBase::Listen(const Ref<Figure>& figure) {
    figure->OnComplete.Add(this, &CEffectBase::HandleComplete);
    figure->OnEvent.Add(this, &CEffectBase::HandleEvent);
}

void CEffectBase::Play(const Ref<Figure>& figure, const std::string& clip, float speed) {
    // Set before the clip starts, since HandleComplete compares against it.
    animName = clip;
    figure->timeScale = speed;
    // Without its clip an effect would stand there for ever.
    if (!figure->Play(clip, false)) Return();
}

void CEffectBase::Return() {
    ObjectPool().ReturnObject(PoolKey(), &Object());
}

// Looks at the direct children of the scene root and returns those that carry an effect, whether
// or not their clips have ended.
void CEffectBase::ReturnAll() {
    for (const Ref<SceneObject>& object : mainLoop.SceneRoot().Children())
        if (const auto effect = object->Get<CEffectBase>()) effect->Return();
}

void CEffectBase::HandleComplete(const FigureEntry& entry) {
    // The end of a clip other than the one last asked for does not send the effect back.
    if (entry.name == animName) Return();
}

void HitEffect::Show(Vector3 place, DamageType damageType, SkillLabType skillLabType) {
    constexpr const char* kinds[] = {"physical", "fire", "ice", "light", "dark"};
    const int element = static_cast<int>(skillLabType);
    // Only skill attacks show an element: a value of 2 gives "ice", while 0, anything above 4, or
    // another damage type falls back to "physical".
    const char* kind =
        damageType == DamageType::SkillAttack && element >= 1 && element <= 4 ? kinds[element] : kinds[0];
    const int which = random.Integer(1, 4);
    Object().SetPosition(place + Vector3(random.InsideCircle(0.25f)));
    SA->order = 10;
    // The first variant has no number in its clip name: fire with 1 plays "hit_fire", with 3
    // "hit_fire3".
    Play(SA, Format("hit_{0}{1}", kind, which == 1 ? "" : ToText(which)), 1.25f);
}

// The base listens to SA alone, but a fever blow plays on the second figure.
void AttackTrailEffect::Created() {
    CEffectBase::Created();
    Listen(FeverAttackSA);
}

void AttackTrailEffect::Show(CCharacterBase& attacker, bool isFeverAttack, int attackIdx) {
    // Both figures are switched each time, because a reused object may still show the one from its
    // last blow.
    FeverAttackSA->Object().SetActive(isFeverAttack);
    SA->Object().SetActive(!isFeverAttack);
    // In a crowd the hero's own blows stand out.
    SA->colour.a = attacker.CharacterType == CharacterType::Player ? 1 : 0.35f;
    SA->scaleX = FeverAttackSA->scaleX = attacker.SA->scaleX;
    Object().SetPosition(attacker.Position() + Vector3(random.InsideCircle(isFeverAttack ? 0.1f : 0.2f)));
    Play(isFeverAttack ? FeverAttackSA : SA, Format("attack_{0}", attackIdx));
}

void FeverAppearEffect::Show(CCharacterBase& actor) {
    // Kept for HandleEvent, which runs later, when the clip reaches its event.
    EventInstigator = &actor;
    Object().SetPosition(actor.Position());
    Play(SA, "start_attack");
}

// Deals the fever blow when the clip raises "damage", to living monsters around the middle of the
// hero's attack range. If the one who started the effect is gone or is not a Player, the effect is
// only for show.
void FeverAppearEffect::HandleEvent(const FigureEntry&, const std::string& name) {
    auto* hero = dynamic_cast<Player*>(EventInstigator.Get());
    if (name != "damage" || !hero) return;
    const Status& sheet = *hero->CharacterStatus;
    const Vector3 middle = hero->cAttackRange->Object().Position();
    // The sheet's value is a plain factor: a radius of 2 with 1.5 reaches to 3, and a monster at
    // exactly 3 is not hit.
    const float radius = static_cast<float>(hero->cAttackRange->calcRadius() * sheet.FeverAttackRange_Per);
    const Hit hit{.amount = sheet.TotalDamage() * sheet.FeverAttackDamage_Per,
                  .damageType = DamageType::FeverAttack,
                  .skillLevel = -1};
    // A death may spawn, release or end the battle: a copy is walked.
    const std::vector<Ref<MonsterBase>> monsters = InGameCharacterManager::Instance()->Monsters;
    // Life is checked again at each step, since an earlier hit in this loop may have changed the
    // monsters still to come.
    for (const Ref<MonsterBase>& monster : monsters)
        if (monster && monster->IsAlive() && Distance(middle, monster->Position()) < radius)
            monster->TakeDamage(hit, *hero);
}

// Copies the hero's place, sorting order, skin and facing once, at the start; the double does not
// follow him afterwards.
void DummyPlayerObj::Show(Player& player) {
    Object().SetPosition(player.Position());
    SA->order = player.SA->order;
    SA->SetSkin(player.SA->Skin());
    SA->ResetSlots();
    SA->scaleX = player.SA->scaleX;
    Play(SA, "dash_start");
}

}  // namespace lamp
