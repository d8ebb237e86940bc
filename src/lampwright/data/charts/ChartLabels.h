#pragma once
#include "engine/base/Geometry.h"
#include "lampwright/data/charts/ChartLookups.h"

namespace lamp {

// What players read and see of game values: names of pictures, keys of texts, finished texts and colours.
class ChartLabels : public ChartLookups {
 public:
    // Pictures of a grade. Guilds have grades past the last one of items: as plain numbers they look like it.
    static std::string GetGradeBGName(GradeType grade);
    static std::string GetGradeBGInnerName(GradeType grade);
    static std::string GetGradeFrameName(GradeType grade);
    static std::string GetGradeIconName(GradeType grade);
    static std::string GetGradeBGName(int grade);
    static std::string GetGradeFrameName(int grade);
    static std::string GetGradeIconName(int grade);
    static std::string GetAwakenSlotSpriteNameToGrade(GradeType grade);
    static std::string GetGradeTypeName(GradeType grade);  // "SS"
    static std::string GetGradeTypeNameWithColorCode(GradeType grade);
    static Colour GetGradeTypeColor(GradeType grade);

    static std::string GetDecoGradeTypeName(GradeType grade);
    static std::string GetDecoGradeBGName(GradeType grade);
    static std::string GetDecoGradeFrameName(GradeType grade);

    static std::string GetEquipItemRepresentativeIconName(EquipItemType slot);
    static std::string GetGuildMarkIconName(int mark);
    static std::string GetObservatorySlotIconName(StarSlotType slot);
    static std::string GetObservatoryBgSpriteName(StarType star);
    static std::string GetObservatoryKeyName(StarType star);
    static std::string GetObservatorySlotTypeKeyName(StarSlotType slot);
    static std::string GetTransName(int level);
    static std::string GetSkillLabTypeName(SkillLabType element);
    static std::string ConvertStatusTypeToKeyname(StatusType kind);

    std::string ConvertStageToStringFormat(int stage) const;  // "3-12"
    static std::string ConvertStageToStringFormat(const CStageData* row);
    // The step of a dungeon as players count it: past 120 it starts again as hard.
    static std::string GetDungeonLocalizeText(const CDungeonDataBase* row, int stage);

    static std::string GetRankText(const std::string& rank);  // of a chat line
    static std::string ConvertRankToString(int rank, bool withColour);
    static std::string GetRankIcon(int rank);
    static int GetRankSub(int level);  // the band of levels that is ranked together
};

}  // namespace lamp
