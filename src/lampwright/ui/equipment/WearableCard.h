#pragma once
#include <vector>

#include "engine/figures/Figure.h"
#include "lampwright/items/InGameItems.h"
#include "lampwright/ui/framework/ItemCards.h"
#include "lampwright/ui/framework/StatCards.h"
#include "lampwright/ui/framework/UIButtonCtrl.h"

namespace lamp {

// A suit or an aura: how it looks, what it gives now and on the next level, and the buttons that put it on
// and raise it. It does so by itself, and tells its tab, which saves.
class WearableCard : public Component {
 public:
    Ref<Text> nameText, levelText;
    Ref<UiFigure> SG;
    std::vector<Ref<UIInGameStatChangeCard>> haveStatCards, equipStatCards;
    Ref<UIInGameItemButton> enhanceButton;
    Ref<UIButtonCtrl> enhanceButtonCtrl;
    Ref<Button> equipButton, progressButton;  // the second in place of the first while it is worn
    const CEquipItemData* row = nullptr;
    InGameEquipItemDataPtr inGameEquipItemData;  // none while it is not owned
    Action<> OnRaise;                            // its level has risen
    Action<> OnWear;                             // others have changed, too

    void OnClickEquipButton();
    void OnClickProgressButton();
    void HandleEnhanceButtonPointerDown();
    void HandleEnhanceButtonPointerUp();

    void Created() override;

 protected:
    // What a level adds, in lists that stand side by side.
    struct Stats {
        const std::vector<int>& ids;
        const std::vector<double>&values, &upgrades;
    };
    void Show(const CEquipItemData& itemRow, int highest, const Stats& owned, const Stats& worn);
    virtual void ShowAgain() = 0;
    virtual bool Raise() = 0;  // false: too poor, or at the highest level

 private:
    void ShowStats(const std::vector<Ref<UIInGameStatChangeCard>>& cards, const Stats& stats,
                   int highest) const;
    int Level() const;
};

}  // namespace lamp
