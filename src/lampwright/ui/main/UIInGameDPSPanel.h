#pragma once
#include <memory>
#include <vector>

#include "engine/ui/Controls.h"

namespace lamp {

class CUserProfileData;

// What one fighter has dealt in this raid.
struct CInGameDPSData {
    std::shared_ptr<CUserProfileData> UserProfileData;
    double DamageAmount = 0;
};

class UIInGameDPSCard : public Component {
 public:
    Ref<Text> nickNameText, damageText;
    Ref<Image> gaugeImage;

    void Setup(const CInGameDPSData& fighter, double totalDamage);
};

// The guild raid's damage meter: who has hit the boss, the strongest first, with his share of the whole.
class UIInGameDPSPanel : public Component {
 public:
    std::vector<Ref<UIInGameDPSCard>> inGameDPSCardList;

    void ShowPanel();  // empty
    void ClosePanel() { Object().SetActive(false); }
    void AddDamage(const std::shared_ptr<CUserProfileData>& fighter, double amount);

    void LateFrame() override;

 private:
    void SortActiveDPSCardList();
    std::vector<CInGameDPSData> fighters;  // by their first hit
    double totalDamage = 0;
};

}  // namespace lamp
