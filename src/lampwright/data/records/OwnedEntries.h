#pragma once
#include <string>
#include <vector>

#include "lampwright/items/ItemTypes.h"

namespace lamp {

// What the player's records hold of each thing that he owns.

// A bonus that awakening has opened.
struct CUserStatAwakenDetailData {
    int SlotId = 0;  // from 1
    int StatId = 0;  // 0: none yet
    int Grade = 0;
    double StatValue = 0;
    bool IsLock = false;
};

struct CUserStatDetailData {
    GradeType Grade{};
    int Id = 0;
    double Value = 0;
};

struct CUserItemDetailData {
    std::string Key;  // of the column that holds it, for goods
    int Id = 0;
    double Count = 0;

    CUserItemDetailData() = default;
    CUserItemDetailData(int id, double count) : Id(id), Count(count) {}
    CUserItemDetailData(std::string key, int id, double count) : Key(std::move(key)), Id(id), Count(count) {}
    virtual ~CUserItemDetailData() = default;
};

// Weapons, armour, wings, suits, auras and costumes.
struct CUserEquipItemDetailData : CUserItemDetailData {
    int Level = 0, AwakenLevel = 0;
    std::vector<CUserStatAwakenDetailData> AwakenDataList;

    CUserEquipItemDetailData() = default;
    CUserEquipItemDetailData(int id, double count, int level, int awakenLevel = 0)
        : CUserItemDetailData(id, count), Level(level), AwakenLevel(awakenLevel) {}
};

// One accessory; two of a kind may differ.
struct CUserAccDetailData : CUserItemDetailData {
    int SubId = 0, Level = 0;
    bool Lock = false;
    std::vector<CUserStatDetailData> StatDataList;
};

struct CUserSkillDetailData {
    int Id = 0;
    double Count = 0;
    int Level = 0, AwakenLevel = 0;
    std::vector<CUserStatAwakenDetailData> AwakenDataList;
};

struct CUserPartnerDetailData {
    int Id = 0;
    double Count = 0;
    int Level = 0, AwakenLevel = 0;
    std::vector<CUserStatAwakenDetailData> AwakenDataList;
};

struct CUserQuestDetailData {
    int Id = 0;
    double ProgressValue = 0;
    bool IsReceivedReward = false;

    virtual ~CUserQuestDetailData() = default;
};

}  // namespace lamp
