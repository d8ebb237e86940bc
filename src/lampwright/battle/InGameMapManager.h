#pragma once
#include <vector>

#include "engine/drawing/SpriteRenderer.h"
#include "lampwright/data/charts/Rewards.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

enum class InGameType;

// Where the battle stands: the rows of the present world, stage and boss or of the chosen content, and the
// pictures of the place. It moves the player along the road and keeps what he reaches.
class InGameMapManager : public Component {
 public:
    static Ref<InGameMapManager> Instance() { return instance; }

    Ref<SpriteRenderer> background, middleground, foreground;  // above, in the middle, below
    float scale = 1.6f;
    bool isStageAutoChallenge = false;  // the next boss as soon as it can be challenged
    bool isChangingMap = false;         // from the request for another battle until the screen has cleared
    // Chosen where a content is entered, for its controller.
    bool IsFreeEntrance = false, IsDungeonAutoChallenge = false, IsDungeonAutoRetry = false;
    AccItemType AccDungeonItemType = AccItemType::Ring;
    bool IsAccDungeonAutoSelect = false;
    bool canReceiveRetreatReward = false;
    std::vector<int> CanReceiveRetreatRewardList;  // worlds reached whose reward waits
    Event<const CStageData*> OnChangeStage, OnAddStage;
    Event<InGameType> OnMoveInGame;  // at the dark point
    Event<> OnChangedRetreatReward;

    const Ref<SpriteRenderer>& Background() const { return background; }
    const Ref<SpriteRenderer>& Middleground() const { return middleground; }
    const Ref<SpriteRenderer>& Foreground() const { return foreground; }
    const Bounds& Area() const { return area; }  // of all that can be seen
    const CWorldData* WorldData() const { return worldData; }
    const CStageData* StageData() const { return stageData; }
    const CStageBossData* StageBossData() const { return stageBossData; }
    const CDungeonDataBase* DungeonData() const { return dungeonData; }
    const CGuildRaidDataBase* GuildBossRaidData() const { return guildBossRaidData; }
    const CGuildDPSData* GuildDPSData() const { return guildDPSData; }

    void Setup();
    void SetupStageMap();
    void SetupBackground();

    void SetStageLevel(int stageLevel);
    void AddStageLevel();  // after the stage's boss
    void ChallengeBoss();
    void RetreatBoss();
    void MoveInGameStage(int stageLevel);
    // The fade around a change of battle. Each callback runs once, but the second not for a boss whom the
    // player has left meanwhile: he is not announced any more.
    void MoveInGameStage(InGameType inGameType, Action<> fadeOutCallback, Action<> fadeInCallback);

    void SetupDungeonData(const CWorldData* world, const CDungeonDataBase* step, bool isAutoChallenge,
                          bool isAutoRetry);
    void SetupGuildBossRaidData(const CGuildRaidDataBase* raid, bool isFreeEntrance, bool isAutoChallenge,
                                bool isAutoRetry);
    void SetupGuildDPSData(const CGuildDPSData* contest);
    void AddContentsLevel(const CDungeonDataBase* step);  // the tower only
    void SetDungeonClearLevel(const CDungeonDataBase* step);
    void SetGuildBossRaidClearLevel(const CGuildRaidDataBase* raid, float clearedTime);
    void SetGuildDPS(double dps);

    void CheckCanReceiveRetreatReward();
    // Adds the reward to the list, for the caller to grant. False when it does not wait.
    bool ReceiveRetreatReward(const CWorldData* world, std::vector<CDropItemData>& list);

    void Created() override { instance = this; }

 private:
    void Show(const Ref<SpriteRenderer>& renderer, const std::string& picture);
    void GiveWings(int reachedStage);
    void OpenEnhancements(const CTowerData& floor);

    Bounds area{{-20, -10}, {20, 10}};
    const CWorldData* worldData = nullptr;
    const CStageData* stageData = nullptr;
    const CStageBossData* stageBossData = nullptr;
    const CDungeonDataBase* dungeonData = nullptr;
    const CGuildRaidDataBase* guildBossRaidData = nullptr;
    const CGuildDPSData* guildDPSData = nullptr;
    bool hasToGoOn = false;  // to a stage that was chosen while the battle changed
    inline static Ref<InGameMapManager> instance;
};

}  // namespace lamp
