/*
 * Declares the profile panel, which keeps the managers it reads as members so that it can
 * subscribe to them and let go of them again.
 */
#pragma once
#include <memory>

#include "lampwright/types/RankTypes.h"
#include "lampwright/ui/main/UIStatusPanel.h"

namespace lamp {

class CBackendRankingManager;
class CUserInfo;
class CUserManager;
class CUserProfileData;
class InGameBuffManager;

// Who the player is: name, level, combat power and its rank, with the hero's health and mana below.
class UIInGameProfilePanel : public Component {
 public:
    Ref<Text> NameText, LevelText, CombatPowerText, RankText;
    Ref<UIStatusPanel> uiStatusPanel;

    void Setup();
    void Refresh() { Setup(); }
    void SetupCombatPower();
    void SetupRank();
    void HandleAddCharLevel(int addLevel);
    void HandleChangeNickname();
    // Only the combat power is redrawn here; uiStatusPanel is set up in Setup.
    void HandleChangeStatus() { SetupCombatPower(); }
    void HandleGetMyRankItem(RankType rankType);

    void Enabled() override;
    void Disabled() override;

 private:
    void FindSources();
    void Follow();
    // Guards subscribing and unsubscribing. It says nothing about users or backendRankingManager.
    bool HasSources() const { return UserProfileData && buffManager; }
    void ShowLevel();
    Ref<CUserManager> users;
    std::shared_ptr<CUserProfileData> UserProfileData;
    Ref<InGameBuffManager> buffManager;
    // Set by FindSources, which has to run before SetupRank.
    Ref<CBackendRankingManager> backendRankingManager;
};

}  // namespace lamp
