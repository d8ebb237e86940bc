#pragma once
#include "engine/Component.h"
#include "lampwright/stats/PlayerStatus.h"

namespace lamp {

// The hero's stats in the battle scene, and who hears when they change. The defaults are in from the start.
class StatChanges : public Component {
 public:
    PlayerStatus CharacterStatus;
    Event<> OnChangeStatus;
    Event<double, double> OnChangeCombatPower;  // the new combat power, then the previous one

    void Created() override;

 protected:
    double CombatPower() const;

    // Changes the stats and tells of it; of the combat power only when the player is to see it.
    template <class Action>
    void Change(bool showsCombatPower, Action change) {
        const double before = showsCombatPower ? CombatPower() : 0;
        change();
        OnChangeStatus.Raise();
        if (showsCombatPower) OnChangeCombatPower.Raise(CombatPower(), before);
    }
    // By one operation of the stats. Any argument that points to nothing makes it do nothing.
    template <class Stats, class... Parameters, class... Arguments>
    void Change(bool showsCombatPower, void (Stats::*operation)(Parameters...),
                const Arguments&... arguments) {
        if ((IsMissing(arguments) || ...)) return;
        Change(showsCombatPower, [&] { (CharacterStatus.*operation)(Given(arguments)...); });
    }

 private:
    template <class T>
    static bool IsMissing(const T& argument) {
        if constexpr (requires { *argument; })
            return !argument;
        else
            return false;
    }
    template <class T>
    static const auto& Given(const T& argument) {
        if constexpr (requires { *argument; })
            return *argument;
        else
            return argument;
    }
};

}  // namespace lamp
