#pragma once
#include <functional>
#include <memory>

#include "engine/Component.h"

namespace lamp {

enum class InGameType;
class CCharacterBase;
class MonsterBase;

// Runs one mode of the battle. The scene calls `Release` and `Setup` while the screen is dark and
// `StartBattle` when it has cleared; from then until the next release is one visit. Only in it does the
// controller hear of the actors.
class CGameController : public std::enable_shared_from_this<CGameController> {
 public:
    bool checksInGameTime = false;
    float inGameTimeLength = 30, curInGameTime = 0;
    int curKillCount = 0, maxKillCount = 100;
    bool hasStartedInGame = false;
    bool isInitialized = false;
    Event<> OnInitialized;  // once

    virtual ~CGameController() = default;
    bool IsStartInGame() const { return hasStartedInGame; }
    bool Initialized() const { return isInitialized; }

    virtual void Init();
    virtual void StartBattle(InGameType inGameType);
    virtual void StopBattle();
    virtual void PauseBattle() { checksInGameTime = false; }
    virtual void Setup() { Init(); }
    virtual void Leave() {}  // the player goes elsewhere, whether or not the fight has ended
    virtual void Release();
    virtual void ChangeBattle(InGameType inGameType, Action<> fadeOutAction, Action<> fadeInAction);
    virtual void RetreatInGame(Action<> left) { left(); }
    virtual void UpdateController();  // every fixed step: the clock, while it runs
    virtual void HandleTimeOver();    // the hero falls
    virtual void AddKillCount();
    virtual void SetKillCount(int kills, int most);
    virtual void HandleInGameSuccess() {}
    virtual void HandleInGameFailed() {}
    virtual void HandleCharacterDeadEnter(Ref<CCharacterBase>) {}
    virtual void HandleCharacterDeadComplete(Ref<CCharacterBase>) {}
    virtual void HandleCharacterHPChange(Ref<CCharacterBase>, double /*changedHp*/) {}

    // For what comes later, such as the end of an effect: does nothing once the present visit has ended.
    Action<> InThisVisit(std::function<void()> later);

 protected:
    // Shared by the modes: an empty field, and the hero in his place as if newly come, his companions beside
    // him.
    void ClearField();
    void PlaceHero(Vector2 place);

 private:
    void Subscribe(bool on);
    int visit = 0;
};

}  // namespace lamp
