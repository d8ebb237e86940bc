#pragma once
#include <string>

#include "engine/figures/Figure.h"
#include "lampwright/battle/Damage.h"
#include "lampwright/types/SkillTypes.h"

namespace lamp {

class CCharacterBase;
class Player;

// A pooled picture of the battle: plays one clip and goes back to the pool.
class CEffectBase : public Component {
 public:
    Ref<Figure> SA;

    static void ReturnAll();  // when the battle leaves the place they are in
    void Created() override;

 protected:
    virtual const char* PoolKey() const = 0;
    virtual void HandleEvent(const FigureEntry&, const std::string&) {}
    void Play(const Ref<Figure>& figure, const std::string& clip, float speed = 1);
    void Listen(const Ref<Figure>& figure);

 private:
    void HandleComplete(const FigureEntry& entry);
    void Return();
    std::string animName;
};

// The spark on whom a blow hits.
class HitEffect : public CEffectBase {
 public:
    void Show(Vector3 place, DamageType damageType, SkillLabType skillLabType);

 protected:
    const char* PoolKey() const override { return "HitEffect"; }
};

// The way of a blade through the air.
class AttackTrailEffect : public CEffectBase {
 public:
    Ref<Figure> FeverAttackSA;

    void Show(CCharacterBase& attacker, bool isFeverAttack, int attackIdx);
    void Created() override;

 protected:
    const char* PoolKey() const override { return "AttackTrailEffect"; }
};

// The outbreak of the fever, which strikes whoever stands near.
class FeverAppearEffect : public CEffectBase {
 public:
    void Show(CCharacterBase& actor);

 protected:
    const char* PoolKey() const override { return "FeverAppearEffect"; }
    void HandleEvent(const FigureEntry& entry, const std::string& name) override;

 private:
    Ref<CCharacterBase> EventInstigator;
};

// What the hero leaves behind when he dashes.
class DummyPlayerObj : public CEffectBase {
 public:
    void Show(Player& player);

 protected:
    const char* PoolKey() const override { return "DummyPlayerObj"; }
};

}  // namespace lamp
