/*
 * Brings the running game into the fight that a name stands for and leaves it in mid-action. The
 * guild is filled with copies of the hero first, then the last step of the content is entered and
 * the main loop is advanced by hand until the fight has started. Player and the scene managers are
 * used unchecked, so a battle scene must already be open.
 */
#include "lampwright/program/FightPictures.h"

#include "engine/MainLoop.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/AllModes.h"
#include "lampwright/data/records/CUserProfileData.h"
#include "lampwright/data/records/CUserStatData.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/types/ContentTypes.h"
#include "lampwright/types/InGameType.h"

namespace lamp {

// The guild's members look and fight like the hero.
static void GatherGuild() {
    const auto profile = [](const std::string& account) {
        const auto copy = std::make_shared<CUserProfileData>();
        copy->EquipItemIds = copy->ViewItemIds = UserProfileData()->EquipItemIds;
        copy->nickName = "Lamp " + account;
        copy->owner_inDate = account;
        return copy;
    };
    const auto stats = [](const std::string& account) {
        const auto copy = std::make_shared<CUserStatData>();
        copy->SetupStatusData(InGameCharacterManager::Instance()->Player->CharacterStatus.get());
        copy->owner_inDate = account;
        return copy;
    };
    CBackendGuildManager& guild = *CBackendGuildManager::Instance();
    for (const char* account : {"1", "2", "3", "4", "5"}) {
        // Both lists get the same accounts in the same order. Nothing is cleared, so each call of
        // GoToFight adds five more members.
        guild.GuildMemberUserInfoDataList.push_back(profile(account));
        guild.GuildMemberStatDataList.push_back(stats(account));
    }
}

bool IsFight(const std::string& name) {
    return ContentNamed(name) != DungeonType::None;
}

void GoToFight(const std::string& name) {
    GatherGuild();
    // The last one is a match for anybody.
    const auto steps = StepsOf(ContentNamed(name));
    if (steps.empty() || !EnterContent(steps.back())) return;
    // The type is tested first, so the controller is asked only once the normal stage has been
    // left.
    const auto isLive = [] {
        const InGameSceneManager& scene = *InGameSceneManager::Instance();
        return scene.CurInGameType != InGameType::Stage_Normal && scene.curController->IsStartInGame();
    };
    // Waits at most 100 steps of 0.1, ten seconds of game time, and then goes on even if the fight
    // has not begun.
    for (int tenths = 0; tenths < 100 && !isLive(); ++tenths) mainLoop.Advance(0.1);
    // Keeps the hero from being beaten during the two seconds that follow.
    InGameCharacterManager::Instance()->Player->isInvincible = true;
    mainLoop.Advance(2);
}

}  // namespace lamp
