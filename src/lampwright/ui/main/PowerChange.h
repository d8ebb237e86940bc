#pragma once

namespace lamp {

// What a change of the hero's stats does to his combat power, shown to the player:
//
//     const PowerChange power;
//     ... enhance ...
//     power.Show();
class PowerChange {
 public:
    PowerChange();
    void Show() const;  // the fighting hero takes over his new stats first

 private:
    double before;
};

}  // namespace lamp
