/*
 * Maps grades, slots, stars, stages and ranks to sprite names, text keys, colours and finished
 * texts. Two helpers carry most of the look-ups: OfGrade indexes a list of six names, and OfBand
 * searches ascending upper limits; both take a fallback for values outside. Some methods return a
 * bare key or sprite name, while others pass through Localized or Texts, so that their result
 * depends on the language at the time of the call. Nothing is cached between calls.
 */
#include "lampwright/data/charts/ChartLabels.h"

#include <algorithm>
#include <array>

#include "engine/base/Strings.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/Contents.h"
#include "lampwright/data/charts/DungeonRow.h"
#include "lampwright/data/charts/WorldRows.h"

namespace lamp {

using Names = std::array<const char*, 6>;  // of grade D to SS

// Grade_D has the value 1, hence the - 1 for the index. The list must hold all six names: a
// shorter one still compiles but is filled up with null pointers, from which no string can be
// made.
static std::string OfGrade(GradeType grade, const Names& names, const char* otherwise) {
    const bool isGrade = GradeType::Grade_D <= grade && grade <= GradeType::Grade_SS;
    return isGrade ? names[static_cast<int>(grade) - 1] : otherwise;
}

// Caps only the upper end: a grade of 9 looks like SS, while 0 and below pass through and end in
// the fallback of OfGrade.
static GradeType LikeItems(int grade) {
    return static_cast<GradeType>(std::min(grade, static_cast<int>(GradeType::Grade_SS)));
}

std::string ChartLabels::GetGradeBGName(GradeType grade) {
    return OfGrade(
        grade,
        {"Ui_Grade_001", "Ui_Grade_002", "Ui_Grade_003", "Ui_Grade_004", "Ui_Grade_005", "Ui_Grade_006"},
        "Ui_Grade_001");
}
// Values outside D to SS get a seventh sprite of their own here, not that of grade D.
std::string ChartLabels::GetGradeBGInnerName(GradeType grade) {
    return OfGrade(grade,
                   {"Ui_Grade_In_001", "Ui_Grade_In_002", "Ui_Grade_In_003", "Ui_Grade_In_004",
                    "Ui_Grade_In_005", "Ui_Grade_In_006"},
                   "Ui_Grade_In_007");
}
std::string ChartLabels::GetGradeFrameName(GradeType grade) {
    return OfGrade(grade,
                   {"Ui_GradeUp_001", "Ui_GradeUp_002", "Ui_GradeUp_003", "Ui_GradeUp_004", "Ui_GradeUp_005",
                    "Ui_GradeUp_006"},
                   "Ui_GradeUp_001");
}
std::string ChartLabels::GetGradeIconName(GradeType grade) {
    return OfGrade(grade, {"Grade_1", "Grade_2", "Grade_3", "Grade_4", "Grade_5", "Grade_6"}, "GradeUp_1");
}
std::string ChartLabels::GetGradeBGName(int grade) {
    return GetGradeBGName(LikeItems(grade));
}
std::string ChartLabels::GetGradeFrameName(int grade) {
    return GetGradeFrameName(LikeItems(grade));
}
std::string ChartLabels::GetGradeIconName(int grade) {
    return GetGradeIconName(LikeItems(grade));
}

// The sprite numbers do not follow the grades: D has 122, while C to SS run from 117 to 121. They
// cannot be computed from the grade.
std::string ChartLabels::GetAwakenSlotSpriteNameToGrade(GradeType grade) {
    return OfGrade(grade, {"Ui_Bg_122", "Ui_Bg_117", "Ui_Bg_118", "Ui_Bg_119", "Ui_Bg_120", "Ui_Bg_121"},
                   "Ui_Bg_005");
}

std::string ChartLabels::GetGradeTypeName(GradeType grade) {
    return OfGrade(grade, {"D", "C", "B", "A", "S", "SS"}, "");
}

static std::string ColourCode(GradeType grade) {
    return OfGrade(grade, {"#d4d8e6", "#a0f08c", "#dda2ff", "#ffc04f", "#ff9088", "#70f0d4"}, "");
}

static std::string Coloured(const std::string& text, const std::string& code) {
    return "<color=" + code + ">" + text + "</color>";
}

std::string ChartLabels::GetGradeTypeNameWithColorCode(GradeType grade) {
    const std::string name = GetGradeTypeName(grade);
    // An empty name stays empty, so that callers can still test for it; wrapping it would give a
    // pair of tags around nothing.
    return name.empty() ? name : Coloured(name, ColourCode(grade));
}
Colour ChartLabels::GetGradeTypeColor(GradeType grade) {
    // White stands in when ParseColour finds no colour in the code.
    return ParseColour(ColourCode(grade)).value_or(Colour{1, 1, 1, 1});
}

// Decorations use only the two lowest grade values, with looks of their own: Grade_D borrows the
// sprites of grade A and Grade_C those of SS in the methods below.
static std::string OfDeco(GradeType grade, const char* golden, const char* ancient, const char* otherwise) {
    return grade == GradeType::Grade_D ? golden : grade == GradeType::Grade_C ? ancient : otherwise;
}

std::string ChartLabels::GetDecoGradeTypeName(GradeType grade) {
    return Localized(OfDeco(grade, "Name_DecoGrade_1", "Name_DecoGrade_2", ""));
}
std::string ChartLabels::GetDecoGradeBGName(GradeType grade) {
    return OfDeco(grade, "Ui_Grade_004", "Ui_Grade_006", "Ui_Grade_001");
}
std::string ChartLabels::GetDecoGradeFrameName(GradeType grade) {
    return OfDeco(grade, "Ui_GradeUp_004", "Ui_GradeUp_006", "Ui_GradeUp_001");
}

std::string ChartLabels::GetEquipItemRepresentativeIconName(EquipItemType slot) {
    switch (slot) {
        case EquipItemType::Weapon:
            return "Icon_Etc_016";
        case EquipItemType::Armor:
            return "Icon_Etc_017";
        case EquipItemType::Cap:
            return "Icon_Etc_018";
        case EquipItemType::Shoes:
            return "Icon_Etc_020";
        case EquipItemType::Wing:
            return "Icon_Etc_021";
        default:
            // Shared by all slots without a case above, so a new slot type shows this icon until
            // it gets its own.
            return "Icon_Etc_019";
    }
}

std::string ChartLabels::GetGuildMarkIconName(int mark) {
    return "guildicon_" + ToText(mark);
}

std::string ChartLabels::GetObservatorySlotIconName(StarSlotType slot) {
    switch (slot) {
        case StarSlotType::Medium:
            return "Ui_Observatory_Slot_1";
        case StarSlotType::Large:
            return "Ui_Observatory_Slot_2";
        case StarSlotType::Root:
            return "Ui_Observatory_Slot_3";
        default:
            return "";
    }
}

std::string ChartLabels::GetObservatoryBgSpriteName(StarType star) {
    static constexpr std::array elements{"Fire", "Water", "Holy", "Dark"};
    if (star < StarType::Fire_1 || star > StarType::Dark_4) return "";
    // Relies on StarType counting up from 1 without gaps, four stars per element in the order of
    // the array. Value 7 becomes place 6: 6 / 4 picks Water and 6 % 4 + 1 gives 3, hence
    // Observatory_Water_3.
    const int place = static_cast<int>(star) - 1;
    return std::string("Observatory_") + elements[place / 4] + "_" + ToText(place % 4 + 1);
}

std::string ChartLabels::GetObservatoryKeyName(StarType star) {
    // This is the key itself, not its text, unlike the result of GetTransName.
    return "Star_Name_" + ToText(static_cast<int>(star));
}
std::string ChartLabels::GetObservatorySlotTypeKeyName(StarSlotType slot) {
    return "SlotType_Name_" + ToText(static_cast<int>(slot));
}
std::string ChartLabels::GetTransName(int level) {
    return level < 1 ? "" : Localized("Trans_" + ToText(level));
}

std::string ChartLabels::GetSkillLabTypeName(SkillLabType element) {
    const bool isElement = SkillLabType::Fire <= element && element <= SkillLabType::Dark;
    return isElement ? Localized("Name_Element_" + ToText(static_cast<int>(element))) : "";
}

std::string ChartLabels::ConvertStatusTypeToKeyname(StatusType kind) {
    return kind == StatusType::None ? "" : NameOf(kind);
}

std::string ChartLabels::ConvertStageToStringFormat(int stage) const {
    // The row goes on unchecked because the overload turns a null row into an empty text.
    return ConvertStageToStringFormat(GetStageData(stage));
}
std::string ChartLabels::ConvertStageToStringFormat(const CStageData* row) {
    return row ? Format("{0}-{1}", row->World_Id, row->Stage_Number) : "";
}

std::string ChartLabels::GetDungeonLocalizeText(const CDungeonDataBase* row, int stage) {
    // A null row and a dungeon type without content both end in an empty text.
    const Content* content = row ? FindContent(row->DungeonType) : nullptr;
    if (!content) return "";
    const auto step = [content](int number) { return Localized(content->stepName, {ToText(number)}); };
    // The order of the cases matters: hard steps come first, then a place name that takes the
    // stage number, and only then the row's own name. Hard steps count from 1 again, so the stage
    // after easySteps is hard step 1.
    if (content->climb == Content::StepsThenHardSteps)
        return stage <= Content::easySteps ? step(stage)
                                           : Localized("Name_Hard") + " " + step(stage - Content::easySteps);
    if (content->placeName) return Localized(content->placeName, {ToText(stage)});
    return row->TextCode_Name.empty() ? "" : Localized(row->TextCode_Name) + " " + step(stage);
}

// A band of numbers up to `last`, and what stands for it.
struct Band {
    // Inclusive. A band starts right after the one before it, so the bands must be listed in
    // ascending order.
    int last;
    const char* value;
};

template <size_t count>
static std::string OfBand(int number, const Band (&bands)[count], const char* otherwise) {
    // Numbers below 1 would fall into the first band and look like first place, so they skip the
    // search and share the fallback with those beyond the last band.
    if (number >= 1)
        for (const Band& band : bands)
            if (number <= band.last) return band.value;
    return otherwise;
}

std::string ChartLabels::GetRankText(const std::string& rank) {
    static constexpr Band keys[]{
        {1, "Chat_Rank_1"},         {2, "Chat_Rank_2"},           {3, "Chat_Rank_3"},
        {10, "Chat_Rank_4_10"},     {50, "Chat_Rank_11_50"},      {100, "Chat_Rank_51_100"},
        {300, "Chat_Rank_101_300"}, {1000, "Chat_Rank_301_1000"}, {5000, "Chat_Rank_1001_5000"}};
    if (rank.empty()) return rank;
    const int number = TryParse<int>(rank);
    // The number goes along for texts that show it: "42" picks Chat_Rank_11_50 and passes 42.
    return Localized(OfBand(number, keys, "Chat_Rank_5001+"), {ToText(number)});
}

static std::string EnglishOrdinal(int number) {
    constexpr const char* endings[] = {"th", "st", "nd", "rd"};
    // Looks at the tens digit, so 11, 12, 13 and also 111 end in "th", while 21 ends in "st". The
    // last digit serves as an index, so the number must not be negative; Place passes only 1 to
    // 5000.
    const bool isTeen = number / 10 % 10 == 1;
    return ToText(number) + endings[isTeen || number % 10 > 3 ? 0 : number % 10];
}

static std::string Place(int rank) {
    // The same limit as the last band in GetRankText and ConvertRankToString; change them
    // together.
    const bool isRanked = 1 <= rank && rank <= 5000;
    switch (Texts().GetLanguageType()) {
        case CStringManager::Korean:
            return isRanked ? ToText(rank) + "위" : "순위 밖";
        case CStringManager::Japanese:
            return isRanked ? ToText(rank) + "位" : "-";
        case CStringManager::Chinese:
        case CStringManager::ChineseSimplified:
        case CStringManager::ChineseTraditional:
            return isRanked ? "第" + ToText(rank) + "名" : "-";
        default:
            return isRanked ? EnglishOrdinal(rank) : "-";
    }
}

// The colours are light enough to be read on the dark rows of the lists.
std::string ChartLabels::ConvertRankToString(int rank, bool withColour) {
    static constexpr Band colours[]{{1, "#04e5d8"},   {2, "#ff7d7d"},    {3, "#ff8400"},
                                    {10, "#ee7dff"},  {50, "#ab8cff"},   {100, "#6fa8ff"},
                                    {300, "#4bb3b9"}, {1000, "#94c55f"}, {5000, "#d1bd81"}};
    // Whatever Place shows as unranked, 0 and below or above 5000, gets the fallback colour.
    return withColour ? Coloured(Place(rank), OfBand(rank, colours, "#838383")) : Place(rank);
}

std::string ChartLabels::GetRankIcon(int rank) {
    // These bands differ from those of the colours: one ends at 500, and from 1001 on ranks share
    // the last icon with the unranked.
    static constexpr Band icons[]{{1, "Icon_Rank_001"},   {2, "Icon_Rank_002"},   {3, "Icon_Rank_003"},
                                  {10, "Icon_Rank_004"},  {50, "Icon_Rank_005"},  {100, "Icon_Rank_006"},
                                  {500, "Icon_Rank_007"}, {1000, "Icon_Rank_008"}};
    return OfBand(rank, icons, "Icon_Rank_009");
}

int ChartLabels::GetRankSub(int level) {
    static constexpr std::array lastLevels{1499, 3000, 5000, 10000, 15000, 18000, 21000, 24000, 27000, 30000};
    // Counts the limits below the level, so a limit still belongs to the lower step: 1499 gives 0,
    // 1500 and 3000 give 1, 3001 gives 2, and levels above 30000 give 10. The binary search needs
    // the limits sorted.
    return static_cast<int>(std::ranges::lower_bound(lastLevels, level) - lastLevels.begin());
}

}  // namespace lamp
