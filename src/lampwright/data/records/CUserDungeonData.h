#pragma once
#include <map>
#include <optional>
#include <string>

#include "lampwright/data/records/CUserDataBase.h"

namespace lamp {

enum class DungeonType;
struct CDungeonDataBase;

// How far the player has come in every content beside the road. Levels never fall. Nothing here queues a
// save.
class CUserDungeonData : public UserRecord<CUserDungeonData> {
 public:
    int TowerClearLevel = 0, WorldBossClearLevel = 0, WaveClearLevel = 0, WeaponClearLevel = 0,
        SuitClearLevel = 0, WingClearLevel = 0;
    std::map<int, int> SkillClearLevels{{1, 0}, {2, 0}, {3, 0}, {4, 0}};  // by element
    int UnderWorldClearLevel = 0, PartnerClearLevel = 0, AccClearLevel = 0;
    std::map<int, int> UniverseClearLevels;  // by planet
    int BodyClearLevel = 0, RuneClearLevel = 0;
    double AtlasClearScore = 0;  // the highest damage
    int OrcClearLevel = 0, PenetClearLevel = 0;
    int PvPBattleScore = 0;

    // The step was cleared. False only without one: some contents keep their results elsewhere.
    bool SetDungeonClearLevel(const CDungeonDataBase* step);
    int GetClearLevel(const CDungeonDataBase* step);             // 0 for those
    std::optional<int> HighestLevel(DungeonType content) const;  // of all its ladders; none for scores
    int GetSkillDungeonClearLevel(int element) const { return Of(SkillClearLevels, element); }
    int GetUniverseDungeonClearLevel(int planet) const { return Of(UniverseClearLevels, planet); }
    void SetTowerLevel(int towerLevel) { TowerClearLevel = towerLevel; }
    void SetAtlasDungeonClearScore(double score) { AtlasClearScore = score; }
    void SetPvPBattleScore(int score) { PvPBattleScore = score; }

    using UserRecord::GetParam;
    ColumnBag GetClearLevelParam(const CDungeonDataBase* step);  // empty for the tower, the boss and guilds
    ColumnBag GetTowerClearLevelParam() { return GetParam({"TowerClearLevel"}); }
    ColumnBag GetDungeonClearScoreParam() { return GetParam({"AtlasClearScore"}); }
    ColumnBag GetPvPBattleScoreParam() { return GetParam({"PvPBattleScore"}); }

 protected:
    void Describe(RecordColumns& columns) override;

 private:
    // Where a step counts; no level for contents that keep theirs elsewhere.
    struct Place {
        std::string column;
        int* level = nullptr;
    };
    Place PlaceOf(const CDungeonDataBase* step);
    static int Of(const std::map<int, int>& levels, int key) {
        const auto found = levels.find(key);
        return found == levels.end() ? 0 : found->second;
    }
};
const std::shared_ptr<CUserDungeonData>& UserDungeonData();

}  // namespace lamp
