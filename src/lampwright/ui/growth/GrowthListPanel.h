#pragma once
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/SavingPanel.h"
#include "lampwright/ui/growth/GrowthCards.h"

namespace lamp {

// A tab with stats to raise: a card for each, and a choice of how many levels one press buys. A step pays,
// raises, queues what has changed and shows what it was worth; the held button repeats it.
class GrowthListPanel : public SavingPanel {
 public:
    std::vector<Ref<UIInGameMenuButton>> TabButtons;
    std::vector<Ref<GrowthCard>> cards;
    int curTabIdx = 0;
    Event<> OnEnhance;

    void Created() override;
    void Setup() override;
    void OnClickTabButton(int idx);
    float CurAddLevel() const;

 protected:
    using SavingPanel::SavingPanel;
    using Rows = std::vector<const CCharacterEnhanceDataBase*>;

    virtual Rows GetRows() const = 0;
    virtual bool Raise(GrowthCard& card) = 0;  // false: nothing has changed
    void Press(GrowthCard& card);
    void HandlePointerUpCallback();
    void HandleGoodsChange(const CItemDataBase* item, double count);

    template <class List>
    static Rows RowsOf(const List& list) {
        return Rows(list.begin(), list.end());
    }
};

}  // namespace lamp
