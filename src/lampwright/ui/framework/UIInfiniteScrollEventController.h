#pragma once
#include <vector>

#include "engine/ui/Controls.h"
#include "engine/ui/Layout.h"

namespace lamp {

// One object of a recycling list.
class UIInfiniteScrollEventItem : public Component {
 public:
    Ref<lamp::Rect> rect;

    Ref<lamp::Rect> Rect();
};

// A list of any length that takes only as many objects as fit into view, and one more: what leaves at one end
// comes in at the other. It sits on a scroll view's content, whose first child is the pattern. The host draws
// the entries:
//
//     list->MaxItemCount = 1000;
//     list->OnPositionChange = {this, &Board::Draw};           // of each item that moves
//     list->Init();
//     for (size_t i = 0; i < list->ItemList().size(); ++i) ... // the first ones, from CurrentItemNum() on
//
// Entries run down from the upper left corner, or from the lower left one; a horizontal list needs the lower
// one. With fewer entries than objects the host hides the surplus.
class UIInfiniteScrollEventController : public Component {
 public:
    enum class Direction { Horizontal = 0, Vertical = 1 };
    using Item = Ref<UIInfiniteScrollEventItem>;

    Ref<ScrollView> scrollRect;
    Ref<Rect> scrollRectTransform, content;
    Direction direction = Direction::Vertical;
    Padding padding;
    Vector2 spacing;
    int startCorner = 0;  // upper left, upper right, lower left, lower right
    Item prefObj;
    int MaxItemCount = 1;
    Action<Item> OnPositionChange;
    Vector2 itemSize;

    int CurrentItemNum() const { return currentItemNum; }
    float MaxContentSize() const { return maxContentSize; }
    const std::vector<Item>& ItemList() const { return itemList; }
    float AnchoredPosition() const { return Along(content->anchoredPosition); }

    void Init();
    void InstantiateItems();
    void MoveContent(int itemNum);
    void SetAnchoredPosition(const Item& item, int itemNum);
    void OnValueChanged();

    void Started() override { Init(); }

 private:
    bool IsVertical() const { return direction == Direction::Vertical; }
    bool IsUpper() const { return startCorner < 2; }
    float Along(Vector2 v) const { return IsVertical() ? v.y : v.x; }
    float ViewLength() const { return Along(scrollRectTransform->Size()); }
    float Scrolled() const { return IsUpper() ? AnchoredPosition() : -AnchoredPosition(); }
    bool IsPastTheEnds(float step) const;
    Vector2 PlaceOf(int itemNum) const;
    Item MakeItem(int index);
    void FirstToEnd();
    void LastToFront();

    int currentItemNum = 0;
    float calcItemSize = -1;
    float previousFramePosition = 0;  // how far it was scrolled when an item moved last
    float maxContentSize = 0;
    std::vector<Item> itemList;  // in the order of their entries
    bool isInitialized = false;
};

}  // namespace lamp
