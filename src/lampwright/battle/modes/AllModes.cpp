/*
 * Ties each kind of content to its game mode, its controller, its developer name and the door it
 * is entered by, all in one table. The lookups by content and by name search that table, and
 * MakeControllers builds the controllers from it, adding the two stage modes that have no row.
 * EnterContent is the way into a fight: it checks whether the player may go, stores the chosen
 * step in the map and then changes the controller. A new content thus needs a row here, or it
 * falls back to the normal stage.
 */
#include "lampwright/battle/modes/AllModes.h"

#include <algorithm>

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
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

namespace {

using Controller = std::shared_ptr<CGameController>;

// Gives each controller type the same signature, so that a plain function pointer in the table can
// stand for its constructor.
template <class Mode>
Controller Make() {
    return std::make_shared<Mode>();
}

constexpr const char* guild = "UIInGameGuildPopup";

// Every content: who runs it.
constexpr struct {
    // The key for Find, which takes the first match; a second row for the same content would never
    // be reached.
    DungeonType content;
    InGameType mode;
    // Called only by MakeControllers, so the constant table itself creates no controller.
    Controller (*make)();
    const char* name;  // by which a developer opens it
    // Rows that leave this out get the defaults of EntryDoor, the dungeon hall with no tab. The
    // arena names only its popup, so its tab stays -1, while the two guild rows open tabs 2 and 3
    // of one popup.
    EntryDoor door;
} modes[] = {
    {DungeonType::Tower, InGameType::Contents_Tower, Make<InGameContentsTowerManager>, "Tower"},
    {DungeonType::WorldBoss, InGameType::Contents_WorldBoss, Make<InGameContentsWorldBossManager>,
     "WorldBoss"},
    {DungeonType::Wave, InGameType::Dungeon_Creator, Make<InGameDungeonWaveManager>, "Wagon"},
    {DungeonType::Weapon, InGameType::Dungeon_Weapon, Make<InGameDungeonWeaponManager>, "WeaponDungeon"},
    {DungeonType::Suit, InGameType::Dungeon_Suit, Make<InGameDungeonSuitManager>, "SuitDungeon"},
    {DungeonType::Wing, InGameType::Dungeon_Wing, Make<InGameDungeonWingManager>, "WingDungeon"},
    {DungeonType::Skill, InGameType::Dungeon_Skill, Make<InGameDungeonSkillManager>, "SkillDungeon"},
    {DungeonType::UnderWorld, InGameType::Contents_UnderWorld, Make<InGameContentsUnderWorldManager>,
     "UnderWorld"},
    {DungeonType::Partner, InGameType::Dungeon_Partner, Make<InGameContentsPartnerManager>, "PartnerDungeon"},
    {DungeonType::Acc, InGameType::Dungeon_Acc, Make<InGameContentsAccManager>, "AccDungeon"},
    {DungeonType::Universe, InGameType::Contents_Universe, Make<InGameContentsUniverseManager>, "Universe"},
    {DungeonType::Body, InGameType::Dungeon_Body, Make<InGameDungeonBodyManager>, "BodyDungeon"},
    {DungeonType::Rune, InGameType::Dungeon_Rune, Make<InGameDungeonRuneManager>, "RuneDungeon"},
    {DungeonType::Atlas, InGameType::Dungeon_Atlas, Make<InGameContentsAtlasManager>, "Atlas"},
    {DungeonType::Orc, InGameType::Dungeon_Orc, Make<InGameDungeonOrcManager>, "OrcDungeon"},
    {DungeonType::Penet, InGameType::Dungeon_Penet, Make<InGameDungeonPenetManager>, "PenetDungeon"},
    {DungeonType::GuildRaid,
     InGameType::GuildBossRaid_Rabbit,
     Make<InGameRaidBossRabbitManager>,
     "GuildRaid",
     {guild, 2}},
    {DungeonType::GuildDPS,
     InGameType::GuildDPS,
     Make<InGameContentsGuildDPSManager>,
     "GuildContest",
     {guild, 3}},
    {DungeonType::PvP,
     InGameType::PvPContents_Arena,
     Make<InGameContentsArenaManager>,
     "Arena",
     {"UIInGameArenaPopup"}},
};

// Points into the static table, so the result stays valid for the whole run; null when the content
// has no row.
const auto* Find(DungeonType content) {
    const auto found = std::ranges::find(modes, content, [](const auto& each) { return each.content; });
    return found == std::end(modes) ? nullptr : found;
}

}  // namespace

// Each call builds a new, independent set of controllers.
std::map<InGameType, std::shared_ptr<CGameController>> MakeControllers() {
    std::map<InGameType, std::shared_ptr<CGameController>> controllers{
        {InGameType::Stage_Normal, std::make_shared<InGameStageNormalManager>()},
        {InGameType::Stage_Boss, std::make_shared<InGameStageBossManager>()}};
    // emplace keeps the entry that is already there, so two rows must not share a mode: the later
    // controller would be made and dropped.
    for (const auto& each : modes) controllers.emplace(each.mode, each.make());
    return controllers;
}

InGameType ModeOf(DungeonType content) {
    const auto* found = Find(content);
    // Content without a row is played as the normal stage, so a caller cannot tell a miss from the
    // road itself.
    return found ? found->mode : InGameType::Stage_Normal;
}

EntryDoor DoorOf(DungeonType content) {
    const auto* found = Find(content);
    return found ? found->door : EntryDoor{};
}

DungeonType ContentNamed(std::string_view name) {
    // Compares the text and not the pointer, and must match exactly, case included.
    const auto found = std::ranges::find(modes, name, [](const auto& each) { return each.name; });
    return found == std::end(modes) ? DungeonType::None : found->content;
}

static void Choose(InGameMapManager& map, const CDungeonDataBase* step, const EntryChoice& choice) {
    // The real type of the step decides, as DungeonType is not looked at here. Raid and contest
    // steps have their own setup, so they are tested before the general branch, which takes
    // whatever is left. isFreeEntrance reaches only the raid, and the contest uses none of the
    // choice. The step must not be null, since the last branch reads its World_Id.
    if (const auto* raid = dynamic_cast<const CGuildRaidDataBase*>(step))
        map.SetupGuildBossRaidData(raid, choice.isFreeEntrance, choice.isAutoChallenge, choice.isAutoRetry);
    else if (const auto* contest = dynamic_cast<const CGuildDPSData*>(step))
        map.SetupGuildDPSData(contest);
    else
        map.SetupDungeonData(Charts().GetWorldData(step->World_Id), step, choice.isAutoChallenge,
                             choice.isAutoRetry);
}

// More than a query: a refusal shows a message and may switch off the automatic boss challenge.
// Without a scene it refuses silently.
bool MayEnterContent() {
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    if (!scene) return false;
    const Ref<InGameMapManager> map = InGameMapManager::Instance();
    const bool isBossThere = scene->CurInGameType == InGameType::Stage_Boss;
    // Entry is open only when no map change is under way and the present mode is not a stage boss.
    if (!map->isChangingMap && !isBossThere) return true;
    // When bosses are challenged automatically, the player would hardly find a moment between
    // fights. The first attempt is still refused, but it turns the automatic challenge off, so a
    // later attempt can succeed once the boss fight is over. In a boss fight he started himself,
    // or during a map change, he only gets the plain refusal.
    const bool isAutoBoss = isBossThere && map->isStageAutoChallenge;
    if (isAutoBoss) StageGauge()->SetActiveBossChallenge(false);  // else no door would ever open
    AlertText(isAutoBoss ? "Msg_AutoBossOff" : "Msg_DoNotEnter");
    return false;
}

bool EnterContent(const CDungeonDataBase* step, EntryChoice choice) {
    // The null test comes first, so a missing step fails without a message and leaves the
    // automatic challenge alone. The permission is tested here even if the caller has already done
    // so, as the state may have changed since.
    if (!step || !MayEnterContent()) return false;
    // The map gets the step before the mode changes, so that whatever the change sets off can read
    // it from there.
    Choose(*InGameMapManager::Instance(), step, choice);
    // Setup and mode both derive from the same step, which keeps the map's data and the running
    // controller in agreement. The result is that of the controller change, so false can also mean
    // that the change itself was turned down.
    return InGameSceneManager::Instance()->ChangeController(ModeOf(step->DungeonType));
}

}  // namespace lamp
