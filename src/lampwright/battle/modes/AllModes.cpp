#include "lampwright/battle/modes/AllModes.h"

#include "lampwright/battle/InGameMapManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/modes/InGameContentsAccManager.h"
#include "lampwright/battle/modes/InGameContentsArenaManager.h"
#include "lampwright/battle/modes/InGameContentsAtlasManager.h"
#include "lampwright/battle/modes/InGameContentsGuildDPSManager.h"
#include "lampwright/battle/modes/InGameContentsPartnerManager.h"
#include "lampwright/battle/modes/InGameContentsTowerManager.h"
#include "lampwright/battle/modes/InGameContentsUnderWorldManager.h"
#include "lampwright/battle/modes/InGameContentsUniverseManager.h"
#include "lampwright/battle/modes/InGameContentsWorldBossManager.h"
#include "lampwright/battle/modes/InGameDungeonOrcManager.h"
#include "lampwright/battle/modes/InGameDungeonPenetManager.h"
#include "lampwright/battle/modes/InGameDungeonSkillManager.h"
#include "lampwright/battle/modes/InGameDungeonSuitManager.h"
#include "lampwright/battle/modes/InGameDungeonWaveManager.h"
#include "lampwright/battle/modes/InGameDungeonWeaponManager.h"
#include "lampwright/battle/modes/InGameDungeonWingManager.h"
#include "lampwright/battle/modes/InGameRaidBossRabbitManager.h"
#include "lampwright/battle/modes/InGameStageBossManager.h"
#include "lampwright/battle/modes/InGameStageNormalManager.h"
#include "lampwright/battle/modes/StageGauge.h"
#include "lampwright/battle/modes/ThreeWaveDungeon.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

std::map<InGameType, std::shared_ptr<CGameController>> MakeControllers() {
    return {
        {InGameType::Stage_Normal, std::make_shared<InGameStageNormalManager>()},
        {InGameType::Stage_Boss, std::make_shared<InGameStageBossManager>()},
        {InGameType::Contents_Tower, std::make_shared<InGameContentsTowerManager>()},
        {InGameType::Contents_WorldBoss, std::make_shared<InGameContentsWorldBossManager>()},
        {InGameType::Contents_UnderWorld, std::make_shared<InGameContentsUnderWorldManager>()},
        {InGameType::Contents_Universe, std::make_shared<InGameContentsUniverseManager>()},
        {InGameType::Dungeon_Creator, std::make_shared<InGameDungeonWaveManager>()},
        {InGameType::Dungeon_Weapon, std::make_shared<InGameDungeonWeaponManager>()},
        {InGameType::Dungeon_Suit, std::make_shared<InGameDungeonSuitManager>()},
        {InGameType::Dungeon_Wing, std::make_shared<InGameDungeonWingManager>()},
        {InGameType::Dungeon_Skill, std::make_shared<InGameDungeonSkillManager>()},
        {InGameType::Dungeon_Partner, std::make_shared<InGameContentsPartnerManager>()},
        {InGameType::Dungeon_Acc, std::make_shared<InGameContentsAccManager>()},
        {InGameType::Dungeon_Body, std::make_shared<InGameDungeonBodyManager>()},
        {InGameType::Dungeon_Rune, std::make_shared<InGameDungeonRuneManager>()},
        {InGameType::Dungeon_Atlas, std::make_shared<InGameContentsAtlasManager>()},
        {InGameType::Dungeon_Orc, std::make_shared<InGameDungeonOrcManager>()},
        {InGameType::Dungeon_Penet, std::make_shared<InGameDungeonPenetManager>()},
        {InGameType::GuildBossRaid_Rabbit, std::make_shared<InGameRaidBossRabbitManager>()},
        {InGameType::GuildDPS, std::make_shared<InGameContentsGuildDPSManager>()},
        {InGameType::PvPContents_Arena, std::make_shared<InGameContentsArenaManager>()},
    };
}

InGameType ModeOf(DungeonType content) {
    static const std::map<DungeonType, InGameType> modes{
        {DungeonType::Tower, InGameType::Contents_Tower},
        {DungeonType::WorldBoss, InGameType::Contents_WorldBoss},
        {DungeonType::Wave, InGameType::Dungeon_Creator},
        {DungeonType::Weapon, InGameType::Dungeon_Weapon},
        {DungeonType::Suit, InGameType::Dungeon_Suit},
        {DungeonType::Wing, InGameType::Dungeon_Wing},
        {DungeonType::Skill, InGameType::Dungeon_Skill},
        {DungeonType::UnderWorld, InGameType::Contents_UnderWorld},
        {DungeonType::Partner, InGameType::Dungeon_Partner},
        {DungeonType::Acc, InGameType::Dungeon_Acc},
        {DungeonType::Universe, InGameType::Contents_Universe},
        {DungeonType::Body, InGameType::Dungeon_Body},
        {DungeonType::Rune, InGameType::Dungeon_Rune},
        {DungeonType::Atlas, InGameType::Dungeon_Atlas},
        {DungeonType::Orc, InGameType::Dungeon_Orc},
        {DungeonType::Penet, InGameType::Dungeon_Penet},
        {DungeonType::GuildRaid, InGameType::GuildBossRaid_Rabbit},
        {DungeonType::GuildDPS, InGameType::GuildDPS},
        {DungeonType::PvP, InGameType::PvPContents_Arena},
    };
    const auto found = modes.find(content);
    return found == modes.end() ? InGameType::Stage_Normal : found->second;
}

std::vector<const CDungeonDataBase*> StepsOf(DungeonType content) {
    const auto steps = [](const auto& chart) {
        return std::vector<const CDungeonDataBase*>(chart.begin(), chart.end());
    };
    const CDataManager& charts = Charts();
    switch (content) {
        case DungeonType::Tower:
            return steps(charts.TowerDataList());
        case DungeonType::WorldBoss:
            return steps(charts.WorldBossDataList);
        case DungeonType::Wave:
            return steps(charts.DungeonWaveDataList);
        case DungeonType::Weapon:
            return steps(charts.DungeonWeaponDataList);
        case DungeonType::Suit:
            return steps(charts.DungeonSuitDataList);
        case DungeonType::Wing:
            return steps(charts.DungeonWingDataList);
        case DungeonType::Skill:
            return steps(charts.DungeonSkillDataList);
        case DungeonType::UnderWorld:
            return steps(charts.UnderWorldDataList);
        case DungeonType::Partner:
            return steps(charts.DungeonPartnerDataList);
        case DungeonType::Acc:
            return steps(charts.DungeonAccDataList);
        case DungeonType::Universe:
            return steps(charts.DungeonUniverseDataList);
        case DungeonType::Body:
            return steps(charts.DungeonBodyDataList);
        case DungeonType::Rune:
            return steps(charts.DungeonRuneDataList);
        case DungeonType::Atlas:
            return steps(charts.AtlasDataList);
        case DungeonType::Orc:
            return steps(charts.DungeonOrcDataList);
        case DungeonType::Penet:
            return steps(charts.DungeonPenetDataList);
        case DungeonType::GuildRaid:
            return steps(charts.GuildRaidDataList);
        case DungeonType::GuildDPS:
            return steps(charts.GuildDPSDataList);
        case DungeonType::PvP:
            return steps(charts.PvPGradeDataList);
        case DungeonType::None:
            break;
    }
    return {};
}

static void Choose(InGameMapManager& map, const CDungeonDataBase* step, const EntryChoice& choice) {
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(step))
        map.SetupGuildBossRaidData(raid, choice.isFreeEntrance, choice.isAutoChallenge, choice.isAutoRetry);
    else if (const auto* contest = dynamic_cast<const CGuildDPSData*>(step))
        map.SetupGuildDPSData(contest);
    else
        map.SetupDungeonData(Charts().GetWorldData(step->World_Id), step, choice.isAutoChallenge,
                             choice.isAutoRetry);
}

bool MayEnterContent() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    if (!scene) return false;
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    const bool isBossThere = scene->CurInGameType == InGameType::Stage_Boss;
    if (!map->IngChangeMap && !isBossThere) return true;
    const bool isAutoBoss = isBossThere && map->isAutoChanllenge;
    if (isAutoBoss) StageGauge()->SetActiveBossChallenge(false);  // else no door would ever open
    UIInGameManager::Instance()->ShowAlertMsg(Localized(isAutoBoss ? "Msg_AutoBossOff" : "Msg_DoNotEnter"));
    return false;
}

bool EnterContent(const CDungeonDataBase* step, EntryChoice choice) {
    if (!step || !MayEnterContent()) return false;
    Choose(*InGameMapManager::Instance(), step, choice);
    return InGameSceneManager::Instance()->ChangeController(ModeOf(step->DungeonType));
}

}  // namespace lamp
