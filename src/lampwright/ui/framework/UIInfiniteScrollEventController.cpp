/*
 * Keeps a small set of objects in step with a long scrolled list. Init finds what the scene left
 * unset, pins the content to its starting corner and builds the objects; after that the scroll
 * view's onMove drives OnValueChanged, which carries objects from one end to the other and reports
 * them through OnPositionChange. currentItemNum, previousFramePosition and the order of itemList
 * describe the same state and have to change together.
 */
#include "lampwright/ui/framework/UIInfiniteScrollEventController.h"

#include <algorithm>

namespace lamp {

DESCRIBE(UIInfiniteScrollEventItem, Component)
DESCRIBE(UIInfiniteScrollEventController, Component)
OPTIONAL_FIELDS(UIInfiniteScrollEventController, scrollRect, scrollRectTransform, content, direction, padding,
                spacing, startCorner, prefObj, MaxItemCount, itemSize)

Ref<lamp::Rect> UIInfiniteScrollEventItem::Rect() {
    if (!rect) rect = Get<lamp::Rect>();
    return rect;
}

void UIInfiniteScrollEventController::Init() {
    // Both the host and Started may call this; the second call must not subscribe or build again.
    if (isInitialized) return;
    isInitialized = true;
    if (!scrollRect) scrollRect = GetAbove<ScrollView>();
    if (!scrollRectTransform) scrollRectTransform = scrollRect->Get<Rect>();
    if (!content) content = Get<Rect>();
    if (!prefObj) prefObj = content->Object().Child(0)->GetOrAdd<UIInfiniteScrollEventItem>();

    // Odd corners lie on the right, corners below 2 at the top. Corner 0 gives the pivot (0, 1)
    // and anchors from (0, 1) to (1, 1), so the content hangs from the upper edge.
    const float right = startCorner % 2 == 1 ? 1 : 0, top = IsUpper() ? 1 : 0;
    content->pivot = content->anchorMin = {right, top};
    content->anchorMax = {1, top};
    scrollRect->content = content;
    scrollRect->onMove.Add(this, &UIInfiniteScrollEventController::OnValueChanged);
    calcItemSize = Along(itemSize);
    InstantiateItems();
}

void UIInfiniteScrollEventController::InstantiateItems() {
    itemList.clear();
    currentItemNum = 0;
    previousFramePosition = 0;
    // A view of 600 with items of 120 gives 5 + 1 = 6 objects. A size of 0 gives none, and
    // OnValueChanged then returns at once.
    const int count = calcItemSize == 0 ? 0 : ToInt(ViewLength() / calcItemSize) + 1;
    for (int i = 0; i < count; ++i) {
        const Item item = itemList.emplace_back(MakeItem(i));
        if (calcItemSize < 0) calcItemSize = Along(item->Rect()->Size());
        SetAnchoredPosition(item, i);
    }
    const int margins = IsVertical() ? padding.top + padding.bottom : padding.left + padding.right;
    // There is one gap fewer than entries: 10 entries of 120 with gaps of 5 and margins of 20 make
    // 1200 + 20 + 45 = 1265.
    maxContentSize = calcItemSize * MaxItemCount + margins + Along(spacing) * (MaxItemCount - 1);
    if (IsVertical())
        content->SetHeight(maxContentSize);
    else
        content->SetWidth(maxContentSize);
    // Back to the start, to agree with the entry number and position reset above.
    content->anchoredPosition = {};
}

UIInfiniteScrollEventController::Item UIInfiniteScrollEventController::MakeItem(int index) {
    const Ref<SceneObject> list(&content->Object());
    // Takes the children already there, the pattern among them, before it makes copies, so
    // building again does not pile up objects.
    const Ref<SceneObject> object =
        index < list->ChildCount() ? list->Child(index) : SceneObject::Copy(&prefObj->Object(), list);
    const Item item = object->GetOrAdd<UIInfiniteScrollEventItem>();
    const Ref<Rect> rect = item->Rect();
    rect->pivot = rect->anchorMin = rect->anchorMax = content->pivot;
    rect->SetSize(itemSize);
    return item;
}

// In a vertical list from the upper left, with items of 120, gaps of 5 and a top padding of 10,
// entry 3 lies at y = -(10 + 360 + 15) = -385. From the lower left the sign is turned.
Vector2 UIInfiniteScrollEventController::PlaceOf(int itemNum) const {
    if (startCorner % 2 == 1) return {};
    const float along = calcItemSize * static_cast<float>(itemNum);
    const Vector2 gaps = spacing * static_cast<float>(std::max(itemNum, 0));
    const Vector2 way = gaps + (IsVertical() ? Vector2{0, along} : Vector2{along, 0});
    const float left = static_cast<float>(padding.left) + way.x;
    return IsUpper() ? Vector2{left, -static_cast<float>(padding.top) - way.y}
                     : Vector2{left, static_cast<float>(padding.bottom) + way.y};
}

void UIInfiniteScrollEventController::SetAnchoredPosition(const Item& item, int itemNum) {
    item->Rect()->anchoredPosition = PlaceOf(itemNum);
}

void UIInfiniteScrollEventController::MoveContent(int itemNum) {
    // Moving the content by the opposite of the entry's place brings that entry to the starting
    // edge.
    content->anchoredPosition = PlaceOf(itemNum) * -1;
    OnValueChanged();
}

// Stops recycling where there are no entries to bring in. Being pulled back before the start would
// ask for entry -1. At the far end, 10 entries of 120 with gaps of 5 and no padding make 1245;
// with 6 objects the upper limit is 1245 - 5 * 125 = 620, and below it entry 9 is the last one
// fetched.
bool UIInfiniteScrollEventController::IsPastTheEnds(float step) const {
    const float scrolled = Scrolled();
    if (scrolled < 0) return true;
    return IsUpper() ? scrolled >= maxContentSize - step * static_cast<float>(itemList.size() - 1)
                     : scrolled > maxContentSize - ViewLength();
}

void UIInfiniteScrollEventController::OnValueChanged() {
    const float step = calcItemSize + Along(spacing);
    // A step of 0 or less must not get through, as the loops below would not come to an end.
    if (itemList.empty() || !itemList.front() || step <= 0 || IsPastTheEnds(step)) return;
    const int count = static_cast<int>(itemList.size());
    // Loops because one scroll event may cross several entries: at 260 with a step of 125 two
    // objects move, and previousFramePosition ends at 250.
    while (Scrolled() - previousFramePosition > step) {
        if (!IsUpper() && currentItemNum >= MaxItemCount - count) return;
        previousFramePosition += step;
        FirstToEnd();
    }
    while (Scrolled() - previousFramePosition < 0) {
        previousFramePosition -= step;
        LastToFront();
    }
}

void UIInfiniteScrollEventController::FirstToEnd() {
    std::rotate(itemList.begin(), itemList.begin() + 1, itemList.end());
    const Item moved = itemList.back();
    // Uses the number from before the increment: with entries 0 to 5 in 6 objects, the moved one
    // becomes entry 6, and the list then covers 1 to 6.
    SetAnchoredPosition(moved, currentItemNum + static_cast<int>(itemList.size()));
    ++currentItemNum;
    // Called last, so the host finds the new state: this item is at the back of ItemList(), its
    // entry being CurrentItemNum() plus the list's size less 1.
    OnPositionChange(moved);
}

void UIInfiniteScrollEventController::LastToFront() {
    std::rotate(itemList.begin(), itemList.end() - 1, itemList.end());
    const Item moved = itemList.front();
    SetAnchoredPosition(moved, --currentItemNum);
    // Here the item is at the front and its entry is CurrentItemNum() itself.
    OnPositionChange(moved);
}

}  // namespace lamp
