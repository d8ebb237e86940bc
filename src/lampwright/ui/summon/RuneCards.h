#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/data/records/CUserRuneData.h"
#include "lampwright/ui/framework/StatCards.h"

namespace lamp {

using RuneEntry = std::shared_ptr<CUserRuneDetailData>;

// Its level lies around that of the rune summon; higher ones hold more stats. None when the chances are no
// whole, or the chart lacks the rune.
std::optional<CUserRuneDetailData> DrawRune(int summonLevel);

Colour RuneColor(int color);
constexpr int anyColor = 0;
const CRuneData* FindRune(int slot, int color);
std::string RuneLevelText(int level);
// The image around the icon takes the rune's colour. Without a rune both are hidden.
void ShowRuneIcon(const Ref<Image>& icon, const CRuneData* rune);

// A line for each stat that a rune of that level holds.
void ShowRuneStats(const std::vector<Ref<UIInGameStatCard>>& cards, const CRuneData& row, int level,
                   const std::vector<int>& statIds);

// One of the five slots, with its rune if there is one.
class UIInGameRuneSlotCard : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> iconImage;
    Ref<Text> slotNumText, levelText;
    Ref<Rect> selectPanel;
    Ref<UiFigure> SG;
    int slotNum = 0;
    const CRuneData* runeData = nullptr;
    RuneEntry userRuneDetailData;

    int SlotNum() const { return slotNum; }
    const Ref<lamp::Button>& Button() const { return button; }
    void Setup(int slotNumber, const RuneEntry& entry);
    void PlayEffect();
    void SetActiveSelectPanel(bool isActive) { selectPanel->Object().SetActive(isActive); }

    void Created() override;

 private:
    void HandleAnimComplete(const FigureEntry&) { SG->Object().SetActive(false); }
};

// What several runes of one colour add.
class UIInGameRuneColorEffectCard : public Component {
 public:
    Ref<Image> colorImage;
    Ref<Text> setEffectText, statInfoText;
    int color = 1;

    void Setup(int runeColor, int activeCount);
    Colour GetColor() const { return RuneColor(color); }
};

}  // namespace lamp
