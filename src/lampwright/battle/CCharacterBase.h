#pragma once
#include <array>
#include <memory>

#include "engine/drawing/SpriteRenderer.h"
#include "engine/figures/Figure.h"
#include "lampwright/battle/Damage.h"

namespace lamp {

class CCharacterBase;

enum class CharacterType { Player = 0, Monster = 1, Pet = 2, Etc = 3, GuildMember = 4 };
enum class State { Idle = 0, Move = 1, Dash = 2, Attack = 3, Hit = 4, Dead = 5 };

// One state of an actor. All states of an actor hear of its figure's events; each acts only while it is the
// present one.
class FSM {
 public:
    virtual ~FSM() = default;
    virtual void Enter() {}
    virtual void Update() {}
    virtual void Exit() {}
    virtual void OnAnimationEvent(const FigureEntry&, const std::string&) {}
    virtual void OnAnimationComplete(const FigureEntry&) {}
};

// Every figure that fights: its look, its stats and health, and the states that drive it. Who is interested
// hears of its death and of each change of its health.
class CCharacterBase : public Component {
 public:
    Ref<SceneObject> CharacterTransform;  // what is scaled; the object itself when none is set
    Ref<Figure> SA;
    Ref<SpriteRenderer> ShadowRenderer;
    std::array<std::unique_ptr<FSM>, 6> FSMMain;  // by State
    FSM* CurFSM = nullptr;
    State state = State::Idle;
    Event<Ref<CCharacterBase>> OnDeadEnter, OnDeadComplete;
    Event<Ref<CCharacterBase>, double> OnChangeHp, OnChangeMana;
    std::shared_ptr<Status> CharacterStatus = std::make_shared<Status>();
    lamp::CharacterType CharacterType = lamp::CharacterType::Player;
    double curHP = 0, curMana = 0;
    bool isInitialized = false;

    virtual void Init();
    virtual void StopCurState();
    virtual void ChangeState(State to);
    virtual void SetupStatus(bool) {}
    virtual void SetupCharacterSkeleton() {}
    virtual void SetPosition(Vector3 place);
    virtual void SetActiveMeshRenderer(bool on);
    virtual void UpdateFigureSortingOrder();  // who stands lower is in front
    // The attacker is an actor, or only the sheet with which a skill was cast.
    virtual void TakeDamage(const Hit& hit, CCharacterBase& eventInstigator);
    virtual void TakeDamage(const Hit& hit, const Status& status);
    virtual void FakeTakeDamage(const Hit& hit, CCharacterBase& eventInstigator);
    virtual void SetCurHp(double hp);
    virtual void AddCurHp(double change) { SetCurHp(curHP + change); }
    virtual void SetCurMana(double mana);
    virtual void AddCurMana(double change);
    virtual void SetFlip(int value);  // 1 faces right, -1 left
    virtual void SetScale(float scale);
    virtual void SetMaterialColor(Colour colour) { SA->colour = colour; }
    virtual void SetMaterialTintColor(Colour colour) { SA->tint = colour; }
    // An actor's blow is that of its sheet, softened: whoever is hurt in his own way overrides the second.
    double CalcDamageAmount(const Hit& hit, const CCharacterBase& eventInstigator, Critical& critical) const;
    virtual double CalcDamageAmount(const Hit& hit, const Status& status, Critical& critical) const;
    virtual void Release();

    Vector3 Position() const { return Object().Position(); }
    bool IsDead() const { return state == State::Dead; }

    void Created() override;
    void Frame() override;

 protected:
    template <class StateClass, class Owner>
    void Install(State at, Owner& owner) {
        FSMMain[static_cast<size_t>(at)] = std::make_unique<StateClass>(owner);
    }
    virtual void Lose(double damage);
    void Appear();  // with all his strength, in his looks and at rest

 private:
    void HandleAnimationEvent(const FigureEntry& entry, const std::string& name);
    void HandleAnimationComplete(const FigureEntry& entry);
};

// A direction in the plane; none for a way of no length.
Vector2 Direction(Vector3 from, Vector3 to);
float Distance(Vector3 from, Vector3 to);

}  // namespace lamp
