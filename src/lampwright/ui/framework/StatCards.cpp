/*
 * Turns stat values into text and fills the cards that show them. The Setup calls that take a
 * number go through StatText, which takes off the default before it scales a percentage. On the
 * change card, Setup chooses between a before and after pair and a single value, and Show then
 * writes all four texts at once, so a reused card keeps nothing of what it showed earlier.
 */
#include "lampwright/ui/framework/StatCards.h"

#include "lampwright/core/CGameUtils.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/EnhanceRows.h"

namespace lamp {

DESCRIBE(UIInGameStatCard, Component, nameText, valueText)
DESCRIBE(UIInGameStatInfoCard, UIInGameStatCard)
DESCRIBE(UIInGameStatChangeCard, Component, nameText, prevValueText, nextValueText, nextImage, valueText)

std::string StatText(double value, StatusValueType statusValueType) {
    const bool isPercent = statusValueType == StatusValueType::Percent;
    // The type goes along with the scaled number: 0.25 of a percent stat reaches ToCurrencyString
    // as 25.
    return CGameUtils::ToCurrencyString(isPercent ? value * 100 : value, statusValueType);
}

std::string StatText(const CStatData& statData, double value, bool removeDefaultValue) {
    // The default comes off before the scaling: with a default of 1, a percent value of 1.25
    // becomes 0.25 and then 25. Other value types keep theirs, even with the flag set.
    if (removeDefaultValue && statData.Value_Type == StatusValueType::Percent)
        value -= statData.Stat_Default_Value;
    return StatText(value, statData.Value_Type);
}

void UIInGameStatCard::Setup(const CStatData* statData, double value, bool removeDefaultValue) {
    Setup(statData, statData ? StatText(*statData, value, removeDefaultValue) : "");
}

void UIInGameStatCard::Setup(const std::string& name, double value, StatusValueType statusValueType) {
    nameText->text = name;
    valueText->text = StatText(value, statusValueType);
}

void UIInGameStatCard::Setup(const CStatData* statData, const std::string& value) {
    nameText->text = statData ? Localized(statData->TextCode_Name) : "";
    valueText->text = statData ? value : "";
}

void UIInGameStatChangeCard::Setup(const CStatData* statData, double prevValue, double nextValue,
                                   bool removeDefaultValue) {
    if (!statData) return SetEmpty();
    Show(Localized(statData->TextCode_Name), StatText(*statData, prevValue, removeDefaultValue),
         StatText(*statData, nextValue, removeDefaultValue), "");
}

void UIInGameStatChangeCard::Setup(const CStatData* statData, double value, bool removeDefaultValue) {
    if (!statData) return SetEmpty();
    Show(Localized(statData->TextCode_Name), "", "", StatText(*statData, value, removeDefaultValue));
}

void UIInGameStatChangeCard::Show(const std::string& name, const std::string& before,
                                  const std::string& after, const std::string& only) {
    nameText->text = name;
    prevValueText->text = before;
    nextValueText->text = after;
    valueText->text = only;
    // A single value passes an empty `after`, and that hides the arrow.
    nextImage->Object().SetActive(!after.empty());
}

}  // namespace lamp
