/*
 * Draws random runes and fills the cards that show runes: icon, colour, level, stats, and the
 * bonus for several of one colour. The chart row found by slot and colour joins the two halves,
 * since DrawRune picks stat ids from it and the cards read icons and values per level from it.
 * DrawRune just returns a record and stores nothing. TierOf serves both the number of stats and
 * the colour bonus, so both threshold lists in the tunables must ascend.
 */
#include "lampwright/ui/summon/RuneCards.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"
#include "lampwright/data/charts/GrowthRows.h"
#include "lampwright/data/charts/SystemScriptableData.h"
#include "lampwright/ui/framework/CardFace.h"
#include "lampwright/ui/framework/ScreenPieces.h"

namespace lamp {

DESCRIBE(UIInGameRuneSlotCard, Component, button, iconImage, slotNumText, levelText, selectPanel, SG)
DESCRIBE(UIInGameRuneColorEffectCard, Component, colorImage, setEffectText, statInfoText)

const CRuneData* FindRune(int slot, int color) {
    // The first match wins, so with anyColor the order of the chart decides which colour comes
    // back.
    for (const CRuneData* row : RuneDataList())
        if (row->Slot == slot && (color == anyColor || row->Color == color)) return row;
    return nullptr;
}

std::string RuneLevelText(int level) {
    return Format("Lv.{0}", level);
}

Colour RuneColor(int color) {
    // The parts run from 0 to 1, hence the division by 255. Colour 1 and unknown numbers share the
    // dark grey.
    switch (color) {
        case 2:
            return {22 / 255.f, 177 / 255.f, 241 / 255.f};
        case 3:
            return {40 / 255.f, 1, 70 / 255.f};
        case 4:
            return {1, 40 / 255.f, 40 / 255.f};
        case 5:
            return {1, 220 / 255.f, 220 / 255.f};
        default:
            return {77 / 255.f, 77 / 255.f, 77 / 255.f};
    }
}

// Nobody has to tell the colours apart: each has a shape.
static void ShowRuneColor(const Ref<Image>& ground, int color) {
    ground->SetPictureByName("RuneGround_" + ToText(color));
    ground->colour = RuneColor(color);
}

void ShowRuneIcon(const Ref<Image>& icon, const CRuneData* rune) {
    // The ground is the image on the icon's parent, so the icon must sit directly below it.
    const Ref<Image> ground = icon->Object().Parent()->Get<Image>();
    icon->Object().SetActive(rune != nullptr);
    // An empty socket borrows the shape of colour 1. Its tint is replaced further down, so this
    // call has to come first.
    ShowRuneColor(ground, rune ? rune->Color : 1);
    if (rune)
        ShowPicture(icon, AtlasType::IconAtlas, rune->Icon);
    else
        ground->colour = {1, 1, 1, 0.25f};  // an empty socket
}

// The place of the highest threshold that is reached; -1 below the first.
static int TierOf(const std::vector<int>& thresholds, int value) {
    // Searches from the top. With thresholds 10, 20 and 30, a value of 25 fails 30, passes 20 and
    // gives 1. An empty list gives -1.
    int tier = static_cast<int>(thresholds.size()) - 1;
    while (tier >= 0 && value < thresholds[tier]) --tier;
    return tier;
}

// Takes the pool by value, because drawn entries are erased from it so that no place is drawn
// twice; the chart row keeps its list. A pool smaller than count is simply used up.
static std::vector<int> DrawStats(std::vector<int> pool, size_t count) {
    std::vector<int> drawn;
    while (drawn.size() < count && !pool.empty()) {
        const auto place = pool.begin() + CGameUtils::GetRandomRange(0, static_cast<int>(pool.size()));
        drawn.push_back(*place);
        pool.erase(place);
    }
    return drawn;
}

std::optional<CUserRuneDetailData> DrawRune(int summonLevel) {
    constexpr int kinds = 5, mostStats = 5, offsets[] = {-2, -1, 0, 1, 2};
    const SystemScriptableData& tunables = Tunables();
    // The upper bound is exclusive, so this gives 1 to 5.
    const int slot = CGameUtils::GetRandomRange(1, kinds + 1);
    const int color = CGameUtils::GetRandomRange(1, kinds + 1);
    const CRuneData* row = FindRune(slot, color);
    if (!row) return {};

    std::vector<float> percents;
    for (const float rate : tunables.RuneLevelRate) percents.push_back(rate * 100);
    const int drawn = CGameUtils::GetRandomIdx(percents);
    // The chosen place is an index into offsets, so a failed draw or a rate list longer than the
    // offsets ends without a rune.
    if (drawn < 0 || drawn >= std::ssize(offsets)) return {};
    // Summon level 10 gives 8 to 12. At summon level 1 the offset -2 would give -1, which is
    // raised to 1.
    const int level = std::max(summonLevel + offsets[drawn], 1);
    // Below the first cap TierOf gives -1, hence one stat; each cap reached adds one more, up to
    // five.
    const int stats = std::min(TierOf(tunables.Rune_Slot_Level_Cap, level) + 2, mostStats);
    return CUserRuneDetailData{slot, color, level, DrawStats(row->HaveStat_Ids, stats)};
}

void ShowRuneStats(const std::vector<Ref<UIInGameStatCard>>& cards, const CRuneData& row, int level,
                   const std::vector<int>& statIds) {
    for (size_t i = 0; i < cards.size(); ++i) {
        const int id = i < statIds.size() ? statIds[i] : 0;
        const CStatData* stat = Charts().GetStatData(id);
        // Ids and values are parallel lists in the row, so the place of the id also finds its
        // value. An id that the row lacks gives the length of the id list, which the next check
        // turns away if there are no more values than ids.
        const size_t place = std::ranges::find(row.HaveStat_Ids, id) - row.HaveStat_Ids.begin();
        const bool isHeld = stat && place < row.HaveStat_Values.size();
        cards[i]->Object().SetActive(isHeld);
        // The chart holds the value for one level: 0.5 at level 20 shows 10.
        if (isHeld) cards[i]->Setup(stat, row.HaveStat_Values[place] * level);
    }
}

void UIInGameRuneSlotCard::Created() {
    // Hides the figure again once PlayEffect's animation has ended.
    SG->OnComplete.Add(this, &UIInGameRuneSlotCard::HandleAnimComplete);
}

void UIInGameRuneSlotCard::Setup(int slotNumber, const RuneEntry& entry) {
    slotNum = slotNumber;
    userRuneDetailData = entry;
    // Without an entry runeData keeps its earlier row, so the icon below asks the entry first.
    if (entry) runeData = FindRune(slotNum, entry->Color);
    slotNumText->text = Localized("Name_Slot_" + ToText(slotNum));
    ShowRuneIcon(iconImage, entry ? runeData : nullptr);
    levelText->text = RuneLevelText(entry ? entry->Level : 0);
    SG->Object().SetActive(false);
}

void UIInGameRuneSlotCard::PlayEffect() {
    SG->Object().SetActive(true);
    SG->Play("summon_" + ToText(slotNum), false);
}

void UIInGameRuneColorEffectCard::Setup(int runeColor, int activeCount) {
    color = runeColor;
    ShowRuneColor(colorImage, color);
    const SystemScriptableData& tunables = Tunables();
    const int tier = TierOf(tunables.Rune_Color_Count, activeCount);
    std::string counts;
    // Marks just the highest count reached. Were the counts 2, 3 and 5, four runes would mark the
    // 3.
    for (int i = 0; i < std::ssize(tunables.Rune_Color_Count); ++i) {
        if (i > 0) counts += " / ";
        const std::string count = ToText(tunables.Rune_Color_Count[i]);
        counts += i == tier ? GoodText(count) : count;
    }
    setEffectText->text = counts;

    const auto& values = tunables.Rune_Color_Stat_Values;
    // Below the first count, or where the values list is shorter than the counts, the bonus is 0
    // and appears dimmed.
    const double bonus = tier >= 0 && tier < std::ssize(values) ? values[tier] : 0;
    const CStatData* stat = Charts().GetStatData(tunables.Rune_Color_Stat_Id);
    const std::string gain = "+" + StatText(bonus, StatusValueType::Percent);
    statInfoText->text =
        (stat ? Localized(stat->TextCode_Name) : "") + " " + (bonus > 0 ? GoodText(gain) : DimText(gain));
}

}  // namespace lamp
