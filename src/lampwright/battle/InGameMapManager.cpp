/*
 * Keeps the place of the battle: the stage, world or dungeon rows in use, the three background
 * pictures and the walkable area. It also moves the user along the road, carries each change of
 * battle through a fade of the screen, and records what was cleared. Most records follow one
 * pattern: the record says whether it changed, and only then is it saved. The guild's scores are
 * shared with others, so they are read from the server first, and the contribution is worked out
 * or sent when the answer comes.
 */
#include "lampwright/battle/InGameMapManager.h"

#include <algorithm>

#include "lampwright/backend/CBackendLogManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/RoadLamps.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/ContestRows.h"
#include "lampwright/data/charts/DungeonRows.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/ItemRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/data/records/CUserDungeonData.h"
#include "lampwright/data/records/CUserManager.h"
#include "lampwright/data/records/CUserStageData.h"
#include "lampwright/data/records/CUserStatEnhanceData.h"
#include "lampwright/data/records/GuildRecords.h"
#include "lampwright/features/events/CQuestManager.h"
#include "lampwright/items/CItemManager.h"
#include "lampwright/items/ShopOffers.h"
#include "lampwright/ranking/CBackendRankingManager.h"
#include "lampwright/social/CBackendGuildManager.h"
#include "lampwright/stats/InGameBuffManager.h"
#include "lampwright/store/CPassManager.h"
#include "lampwright/types/InGameType.h"
#include "lampwright/ui/framework/UIInGameManager.h"
#include "lampwright/ui/main/OpenScreen.h"

namespace lamp {

DESCRIBE(InGameMapManager, Component, background, middleground, foreground)

static CUserStageData& Road() {
    return *UserStageData();
}

void InGameMapManager::Setup() {
    CheckCanReceiveRetreatReward();
    OnChangedRetreatReward.Raise();
    SetupStageMap();
}

void InGameMapManager::SetupStageMap() {
    const int stage = Road().CurStage;
    stageData = Charts().GetStageData(stage);
    stageBossData = Charts().GetStageBossData(stage);
    // A stage without a row falls back to world 1.
    worldData = Charts().GetWorldData(stageData ? stageData->World_Id : 1);
}

void InGameMapManager::Show(const Ref<SpriteRenderer>& renderer, const std::string& picture) {
    renderer->picture = CAssetBundleManager::Instance()->GetSprite(AtlasType::BgAtlas, picture);
    renderer->Object().SetLocalScale({scale, scale, scale});
}

// The three pictures stand on one another. Whoever fights may go up to the top, and half-way into the lowest.
void InGameMapManager::SetupBackground() {
    if (!worldData) return;
    const Ref<InGameSceneManager> scene = InGameSceneManager::Instance();
    scale = scene->CurInGameType == InGameType::Stage_Normal ? 1.6f : 1.f;
    Show(middleground, worldData->World_Resource);
    Show(foreground, worldData->World_Resource + "_Down");
    Show(background, worldData->World_Resource + "_Up");
    // Read after Show, since the sizes depend on the pictures just set.
    const float half = middleground->Height() / 2, below = foreground->Height(), above = background->Height();
    // With a middle picture 10 high, a lower one 4 and an upper one 6, the lower centre lies at -7
    // and the upper at 8. The area below then reaches from -7 to 11.
    foreground->Object().SetPosition({0, -half - below / 2, 0});
    background->Object().SetPosition({0, half + above / 2, 0});
    Spawner::Instance()->SetupSpawnAreas();
    const float halfWidth = middleground->Width() / 2;
    area = {{-halfWidth, -half - below / 2}, {halfWidth, half + above}};
    // Away from the road the lamps are given no stage.
    if (const Ref<RoadLamps> lamps = RoadLamps::Instance())
        lamps->Show(IsOnTheRoad(scene->CurInGameType) ? stageData : nullptr, middleground->GetBounds());
    // Comes last, when the pictures stand and the area is known.
    scene->FitCamera();
}

void InGameMapManager::SetStageLevel(int stageLevel) {
    // With 20 as the farthest stage, 25 becomes 20 and 0 becomes 1. The lower bound is applied
    // last, so the result is at least 1 even if MaxStage is 0.
    const int stage = std::max(std::min(stageLevel, Road().MaxStage), 1);
    // The record changes only for another stage, but the rows are read and the event raised in
    // either case.
    if (stage != Road().CurStage) Road().ChangeCurStage(stage);
    SetupStageMap();
    if (stageData) OnChangeStage.Raise(stageData);
}

void InGameMapManager::AddStageLevel() {
    constexpr int firstStagePass = 9951, lastStagePass = 9960;
    // Both are noted before the step, because SetStageLevel replaces the rows and AddStageLevel
    // changes the record.
    const int leftWorld = stageData ? stageData->World_Id : worldData ? worldData->World_Id : 1;
    const int leftStage = Road().CurStage;
    const int stage = Road().AddStageLevel();
    // At the end of the road the stage may not rise; then neither the passes nor the log hear of
    // it.
    if (stage > leftStage) {
        for (int pass = firstStagePass; pass <= lastStagePass; ++pass)
            Passes().CheckAndAddPassProcess(pass, 1);
        CBackendLogManager::Instance()->AddLog_User_Stage(stage);
    }
    SetStageLevel(stage);
    if (!stageData) return;
    // The last value is the farthest stage less one: 11 when stage 12 has been reached.
    Quests().CheckAndAddQuest(ProgressType::StageClear, 1, Road().MaxStage - 1);
    GiveWings(stage);
    OnAddStage.Raise(stageData);
    // Rewards depend on the world reached, so they are counted again only on entering a later one,
    // as from world 2 to world 3.
    if (stageData->World_Id <= leftWorld) return;
    CheckCanReceiveRetreatReward();
    OnChangedRetreatReward.Raise();
}

void InGameMapManager::GiveWings(int reachedStage) {
    for (const CWingItemData* wing : WingItemDataList()) {
        // Wings with a stage below 1 are not given by the road. Reaching stage 50 also gives those
        // of 10 and 30 if he has none, so skipped ones are made up for.
        const bool isReached = wing->Gain_Stage_Id >= 1 && wing->Gain_Stage_Id <= reachedStage;
        if (isReached && Items().GetItemCount(wing) < 1) Items().AddItem(wing, 1);
    }
}

void InGameMapManager::ChallengeBoss() {
    // On the last stage, or beyond it, there is no boss to challenge.
    if (Road().CurStage < Tunables().Max_Stage)
        InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Boss);
}

void InGameMapManager::RetreatBoss() {
    InGameSceneManager::Instance()->RetreatInGame();
    isStageAutoChallenge = false;
}

// While the battle changes it may already have read its rows: then he goes there when the screen has cleared.
void InGameMapManager::MoveInGameStage(int stageLevel) {
    // A stage out of range is refused here, while SetStageLevel would bend it into range.
    if (stageLevel <= 0 || stageLevel > Road().MaxStage) return;
    SetStageLevel(stageLevel);
    hasToGoOn = isChangingMap;
    InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Normal);
}

void InGameMapManager::MoveInGameStage(InGameType inGameType, Action<> fadeOutCallback,
                                       Action<> fadeInCallback) {
    isChangingMap = true;
    Action<> darkened{this, [this, inGameType, fadeOutCallback] {
                          // Runs while the screen is dark. The type is set before the event, so
                          // that listeners already read the new one, and the caller's own work
                          // follows them.
                          if (inGameType == InGameType::Stage_Normal) hasToGoOn = false;  // it leads there
                          InGameSceneManager::Instance()->CurInGameType = inGameType;
                          OnMoveInGame.Raise(inGameType);
                          fadeOutCallback();
                      }};
    Action<> cleared{this, [this, inGameType, fadeInCallback] {
                         // Taken and reset in one step, so a wish to go on is acted on once.
                         const bool goesOn = std::exchange(hasToGoOn, false);
                         // A boss battle that is to be left at once is not started; other battles
                         // still get their callback.
                         if (!goesOn || inGameType != InGameType::Stage_Boss) fadeInCallback();
                         // Reset before ChangeController, which may begin the next change and set
                         // it again.
                         isChangingMap = false;
                         if (goesOn)
                             InGameSceneManager::Instance()->ChangeController(InGameType::Stage_Normal);
                     }};
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    if (IsOnTheRoad(inGameType))
        root->FadeInOut(std::move(darkened), std::move(cleared));
    else
        root->FadeInOutSubPanel(std::move(darkened), std::move(cleared));
}

void InGameMapManager::SetupDungeonData(const CWorldData* world, const CDungeonDataBase* step,
                                        bool isAutoChallenge, bool isAutoRetry) {
    // The road uses worldData too. What is set here stays until SetupStageMap or another setup
    // replaces it.
    worldData = world;
    dungeonData = step;
    IsDungeonAutoChallenge = isAutoChallenge;
    IsDungeonAutoRetry = isAutoRetry;
}

void InGameMapManager::SetupGuildBossRaidData(const CGuildRaidDataBase* raid, bool isFreeEntrance,
                                              bool isAutoChallenge, bool isAutoRetry) {
    guildBossRaidData = raid;
    // The raid's row is read at once and must not be null; the same holds for the contest in
    // SetupGuildDPSData.
    worldData = Charts().GetWorldData(raid->World_Id);
    IsFreeEntrance = isFreeEntrance;
    IsDungeonAutoChallenge = isAutoChallenge;
    IsDungeonAutoRetry = isAutoRetry;
}

void InGameMapManager::SetupGuildDPSData(const CGuildDPSData* contest) {
    guildDPSData = contest;
    worldData = Charts().GetWorldData(contest->World_Id);
}

void InGameMapManager::AddContentsLevel(const CDungeonDataBase* step) {
    const auto* floor = dynamic_cast<const CTowerData*>(step);
    // Steps that are not floors of the tower, and null, are passed over.
    if (!floor) return;
    CUserDungeonData& record = *UserDungeonData();
    // Clearing a lower or the same floor again neither changes the record nor makes an offer.
    if (record.TowerClearLevel < floor->Tower_Id) {
        record.SetTowerLevel(floor->Tower_Id);
        Records().AddSaveUserData(record, record.GetTowerClearLevelParam());
        OfferPackage(Offers().CheckOpenNewSuddenShopItem(step));
    }
    // Checked after every cleared floor, so an enhancement still lacking from an earlier clearing
    // is opened now.
    OpenEnhancements(*floor);
}

void InGameMapManager::OpenEnhancements(const CTowerData& floor) {
    CUserStatEnhanceData& record = *UserStatEnhanceData();
    for (const int id : floor.Reward_Critical) {
        const CCharacterEnhanceDataBase* row = id > 0 ? Charts().GetCharacterStatEnhanceData(id) : nullptr;
        // One the user already has is left alone, or its level would fall back to the default.
        if (!row || record.GetUserStatEnhanceDetailData(row)) continue;
        record.CreateUserStatEnhanceDetailData(row, row->Default_Level);
        Records().AddSaveUserData(record, record.GetEnhanceDataParamToUseEnhanceData(row));
    }
}

void InGameMapManager::SetDungeonClearLevel(const CDungeonDataBase* step) {
    CUserDungeonData& record = *UserDungeonData();
    if (record.SetDungeonClearLevel(step)) Records().AddSaveUserData(record, record.GetClearLevelParam(step));
}

// The guild's score is that of its best member. Another may have lifted it since it was last read.
static void LiftGuildRaidScore(int own) {
    const Ref<CBackendGuildManager> guild = CBackendGuildManager::Instance();
    const auto readHolder = [guild](bool isSent) {
        // Once the contribution is sent the goods are read again, so that the local copy shows the
        // new score.
        if (isSent) guild->GetMyGuildGoodsV3({});
    };
    const auto lift = [guild, own, readHolder](const BackendAnswer& answer) {
        const auto raid = guild->dicMyGuildGoodsData.find(GuildGoods::RaidScore);
        if (!answer.success || raid == guild->dicMyGuildGoodsData.end()) return;
        // Only the difference is sent: with 120 of his own and 100 in the guild, 20 are added;
        // with 90 nothing is. A failed read or a missing score also ends it here.
        const int64_t missing = own - raid->second.totalGoodsAmount;
        if (missing > 0)
            CBackendRankingManager::Instance()->ContributeGuildGoods_GB(static_cast<int>(missing),
                                                                        {guild, readHolder});
    };
    guild->GetMyGuildGoodsV3({guild, lift});
}

void InGameMapManager::SetGuildBossRaidClearLevel(const CGuildRaidDataBase* raid, float clearedTime) {
    CUserGuildBossRaidData& record = *UserGuildBossRaidData();
    if (record.SetGuildBossRaidClearLevel(raid, clearedTime))
        Records().AddSaveUserData(record, record.GetClearLevelParam(raid));
    // Done even without a new record. Since the gap is measured afresh, a contribution that failed
    // earlier is made up for.
    LiftGuildRaidScore(record.GetBestScore(raid));
}

static int ContestScore(double damage) {
    const CPersonalDPSData* reached = Charts().GetPersonalDPSData(damage);
    // Damage that reaches no row scores nothing.
    return reached ? reached->Score : 0;
}

void InGameMapManager::SetGuildDPS(double dps) {
    CUserGuildBossRaidData& record = *UserGuildBossRaidData();
    // Has to be read before SetGuildDPS overwrites the old damage.
    const int before = ContestScore(record.GuildDPS);
    if (!record.SetGuildDPS(dps)) return;
    Records().AddSaveUserData(record, record.GetGuildDPSParam());
    Records().SaveUserDatasImmediately(SaveDataType::Immediately);
    CBackendLogManager::Instance()->InsertLog_GuildDPS(dps);
    const Ref<CBackendGuildManager> guild = CBackendGuildManager::Instance();
    guild->CheckCanReceiveReward();
    // The guild gets the gain in score, not the damage: from 30 to 50 it is 20. More damage within
    // the same row is saved above but gives nothing here.
    const int gained = ContestScore(dps) - before;
    if (gained <= 0) return;
    const auto take = [guild, dps](bool isSent) {
        if (!isSent) return;
        // Once the contribution is sent, the user's own entry is brought up to date in the local
        // list, and the buffs are set up after it.
        for (const auto& member : guild->GuildBossRaidDataList)
            if (member && member->gamerInDate == backend.Session().inDate) member->SetGuildDPS(dps);
        InGameBuffManager::Instance()->SetupAllGuildDPSBuff(true);
    };
    // It is added to what the others have reached by now.
    const auto give = [this, gained, take](const BackendAnswer& answer) {
        if (answer.success) CBackendRankingManager::Instance()->ContributeGuildGoods_GD(gained, {this, take});
    };
    guild->GetMyGuildInfoV3({this, give});
}

void InGameMapManager::CheckCanReceiveRetreatReward() {
    CanReceiveRetreatRewardList.clear();
    const CStageData* farthest = Charts().GetStageData(Road().MaxStage);
    // The world he has reached counts as well as those behind him. With world 3 reached and 1
    // received, the list holds 2 and 3. Without a row for the farthest stage it stays empty.
    for (int world = 1; farthest && world <= farthest->World_Id; ++world)
        if (std::ranges::count(Road().ReceivedWorldRewardList, world) == 0)
            CanReceiveRetreatRewardList.push_back(world);
    canReceiveRetreatReward = !CanReceiveRetreatRewardList.empty();
}

bool InGameMapManager::ReceiveRetreatReward(const CWorldData* world, std::vector<CDropItemData>& list) {
    if (!world) return false;
    const CItemDataBase* item = Items().GetItemData(world->World_Reward_Id);
    if (!item || std::ranges::count(CanReceiveRetreatRewardList, world->World_Id) == 0) return false;
    // The checks come first, so a refused reward leaves the record and the caller's list
    // untouched.
    if (!Road().ReceiveWorldReward(world)) return false;
    Records().AddSaveUserData(Road(), Road().GetParam());
    // The item is only handed to the caller through the list; it is not added to his items here.
    list.push_back({item, world->World_Reward});
    // Builds the list again without this world, so a second call for it returns false.
    CheckCanReceiveRetreatReward();
    OnChangedRetreatReward.Raise();
    return true;
}

}  // namespace lamp
