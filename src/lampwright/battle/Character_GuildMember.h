#pragma once
#include "lampwright/battle/Ally.h"

namespace lamp {

class CUserStatData;

// Somebody of the player's guild, as strong and dressed as his records say, who fights beside the hero.
class Character_GuildMember : public Ally {
 public:
    std::shared_ptr<CUserProfileData> userProfileData;
    std::shared_ptr<CUserStatData> userStatData;

    void Setup(const std::shared_ptr<CUserProfileData>& profile, const std::shared_ptr<CUserStatData>& stats);
    void RestartRecoveryRoutine();

    void Init() override;
    void SetupStatus(bool refills) override;
    void SetupCharacterSkeleton() override { Dress(*userProfileData); }
    void Frame() override;

 protected:
    void Lose(double damage) override;

 private:
    Routine RecoverForEver();
};

}  // namespace lamp
