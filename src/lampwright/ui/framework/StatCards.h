#pragma once
#include <string>

#include "engine/ui/Controls.h"
#include "lampwright/types/StatTypes.h"

namespace lamp {

struct CStatData;

// How a stat reads on every screen: 0.25 of a percent stat is "25%". A multiplier that starts at 1 is shown
// without it when `removeDefaultValue` is set.
std::string StatText(const CStatData& statData, double value, bool removeDefaultValue = false);
std::string StatText(double value, StatusValueType statusValueType);

// A stat's name and value. Without a stat both are empty.
class UIInGameStatCard : public Component {
 public:
    Ref<Text> nameText, valueText;

    void Setup(const CStatData* statData, double value, bool removeDefaultValue = false);
    void Setup(const std::string& name, double value, StatusValueType statusValueType);
    void Setup(const CStatData* statData, const std::string& value);
    void SetValueColor(Colour color) { valueText->colour = color; }
};

// The same without a ground of its own, for cards that bring theirs.
class UIInGameStatInfoCard : public UIInGameStatCard {
 public:
    void SetNameColor(Colour color) { nameText->colour = color; }
};

// A stat before and after; or, without an arrow, one value.
class UIInGameStatChangeCard : public Component {
 public:
    Ref<Text> nameText, prevValueText, nextValueText;
    Ref<Image> nextImage;
    Ref<Text> valueText;

    void Setup(const CStatData* statData, double prevValue, double nextValue, bool removeDefaultValue);
    void Setup(const CStatData* statData, double value, bool removeDefaultValue);
    void SetEmpty() { Show("", "", "", ""); }

 private:
    void Show(const std::string& name, const std::string& before, const std::string& after,
              const std::string& only);
};

}  // namespace lamp
