#include "lampwright/battle/modes/AllModes.h"

#include <algorithm>
#include <functional>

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
#include "lampwright/data/charts/DungeonRows.h"

namespace lamp {

namespace {

using Steps = std::vector<const CDungeonDataBase*>;

struct Content {
    DungeonType type;
    InGameType mode;
    std::shared_ptr<CGameController> (*make)();
    Steps (*steps)();
};

template <class Controller, auto chart>
constexpr Content At(DungeonType type, InGameType mode) {
    return {type, mode, []() -> std::shared_ptr<CGameController> { return std::make_shared<Controller>(); },
            [] {
                const auto& rows = std::invoke(chart, Charts());
                return Steps(rows.begin(), rows.end());
            }};
}

// Every content: who runs it, and the chart that its steps are in.
constexpr Content contents[] = {
    At<InGameContentsTowerManager, &ChartTables::TowerDataList>(DungeonType::Tower,
                                                                InGameType::Contents_Tower),
    At<InGameContentsWorldBossManager, &ChartTables::WorldBossDataList>(DungeonType::WorldBoss,
                                                                        InGameType::Contents_WorldBoss),
    At<InGameDungeonWaveManager, &ChartTables::DungeonWaveDataList>(DungeonType::Wave,
                                                                    InGameType::Dungeon_Creator),
    At<InGameDungeonWeaponManager, &ChartTables::DungeonWeaponDataList>(DungeonType::Weapon,
                                                                        InGameType::Dungeon_Weapon),
    At<InGameDungeonSuitManager, &ChartTables::DungeonSuitDataList>(DungeonType::Suit,
                                                                    InGameType::Dungeon_Suit),
    At<InGameDungeonWingManager, &ChartTables::DungeonWingDataList>(DungeonType::Wing,
                                                                    InGameType::Dungeon_Wing),
    At<InGameDungeonSkillManager, &ChartTables::DungeonSkillDataList>(DungeonType::Skill,
                                                                      InGameType::Dungeon_Skill),
    At<InGameContentsUnderWorldManager, &ChartTables::UnderWorldDataList>(DungeonType::UnderWorld,
                                                                          InGameType::Contents_UnderWorld),
    At<InGameContentsPartnerManager, &ChartTables::DungeonPartnerDataList>(DungeonType::Partner,
                                                                           InGameType::Dungeon_Partner),
    At<InGameContentsAccManager, &ChartTables::DungeonAccDataList>(DungeonType::Acc, InGameType::Dungeon_Acc),
    At<InGameContentsUniverseManager, &ChartTables::DungeonUniverseDataList>(DungeonType::Universe,
                                                                             InGameType::Contents_Universe),
    At<InGameDungeonBodyManager, &ChartTables::DungeonBodyDataList>(DungeonType::Body,
                                                                    InGameType::Dungeon_Body),
    At<InGameDungeonRuneManager, &ChartTables::DungeonRuneDataList>(DungeonType::Rune,
                                                                    InGameType::Dungeon_Rune),
    At<InGameContentsAtlasManager, &ChartTables::AtlasDataList>(DungeonType::Atlas,
                                                                InGameType::Dungeon_Atlas),
    At<InGameDungeonOrcManager, &ChartTables::DungeonOrcDataList>(DungeonType::Orc, InGameType::Dungeon_Orc),
    At<InGameDungeonPenetManager, &ChartTables::DungeonPenetDataList>(DungeonType::Penet,
                                                                      InGameType::Dungeon_Penet),
    At<InGameRaidBossRabbitManager, &ChartTables::GuildRaidDataList>(DungeonType::GuildRaid,
                                                                     InGameType::GuildBossRaid_Rabbit),
    At<InGameContentsGuildDPSManager, &ChartTables::GuildDPSDataList>(DungeonType::GuildDPS,
                                                                      InGameType::GuildDPS),
    At<InGameContentsArenaManager, &ChartTables::PvPGradeDataList>(DungeonType::PvP,
                                                                   InGameType::PvPContents_Arena),
};

const Content* Find(DungeonType type) {
    const auto found = std::ranges::find(contents, type, &Content::type);
    return found == std::end(contents) ? nullptr : found;
}

}  // namespace

std::map<InGameType, std::shared_ptr<CGameController>> MakeControllers() {
    std::map<InGameType, std::shared_ptr<CGameController>> controllers{
        {InGameType::Stage_Normal, std::make_shared<InGameStageNormalManager>()},
        {InGameType::Stage_Boss, std::make_shared<InGameStageBossManager>()}};
    for (const Content& content : contents) controllers.emplace(content.mode, content.make());
    return controllers;
}

InGameType ModeOf(DungeonType type) {
    const Content* content = Find(type);
    return content ? content->mode : InGameType::Stage_Normal;
}

std::vector<const CDungeonDataBase*> StepsOf(DungeonType type) {
    const Content* content = Find(type);
    return content ? content->steps() : Steps();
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
    if (!map->isChangingMap && !isBossThere) return true;
    const bool isAutoBoss = isBossThere && map->isStageAutoChallenge;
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
