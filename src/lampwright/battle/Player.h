#pragma once
#include <vector>

#include "lampwright/battle/Ally.h"

namespace lamp {

class JoystickController;

// The hero. He fights by himself, or walks where the stick points; heals with time; and every now and then
// burns in a fever, in which he reaches further and strikes all around him.
class Player : public Ally {
 public:
    Ref<JoystickController> controller;
    Ref<Figure> FeverSA;
    std::vector<Ref<SceneObject>> Auras;  // one for each row of the aura chart
    Ref<SceneObject> Follow;              // what the camera looks at
    float FeverTime = 0;                  // towards the next fever, or in the running one
    bool isControlJoystick = false;
    bool isFeverMode = false;
    bool isInvincible = false;
    Event<> OnChangeFever;
    Event<double> OnTakeDamage;  // the whole damage, whatever he suffers of it
    Event<> OnDashComplete;

    bool FeverMode() const override { return isFeverMode; }
    void GoOut() override;
    float FeverCoolTime() const;
    float FeverDuration() const;

    void Setup();
    void Setup(bool searchesTargets);
    void RevivePlayer() { Setup(); }
    void SetupAura();
    void DrainHP();
    void UseDash();
    void SetActiveFeverMode(bool isActive);
    void OnDragJoystickController();
    void OnDragEndJoystickController();

    void Init() override;
    void SetupStatus(bool refills) override;
    void SetupCharacterSkeleton() override;
    void UpdateFigureSortingOrder() override;
    void SetFlip(int value) override;
    using CCharacterBase::TakeDamage;
    void TakeDamage(const Hit& hit, CCharacterBase& eventInstigator) override;
    void Release() override;
    void FixedStep() override;

 private:
    void HandleFeverAnimComplete(const FigureEntry& entry);
    void Burn(float seconds);
    float accumulateTime = 0;
};

}  // namespace lamp
