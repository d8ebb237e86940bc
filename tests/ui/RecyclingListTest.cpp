/*
 * Checks a list that shows a thousand entries with a handful of objects, moving those that scroll
 * out of view to the other end. ShowList builds it from markup, ScrollTo shifts the content and
 * runs a frame, and ExpectInOrder compares the objects with their entries. The moves are counted
 * over the whole test, so a later number includes the earlier ones.
 */
#include "lampwright/ui/framework/UIInfiniteScrollEventController.h"
#include "support/InterfaceTest.h"

namespace lamp {

struct RecyclingListTest : InterfaceTest {
    // 1,000 entries of 100 units in a view of 450.
    void ShowList(const std::string& attributes) {
        const auto canvas = Show(R"(<canvas><scroll size="450 450" content="#list">
            <object name="list" with="UIInfiniteScrollEventController" anchor="stretch top" size="0 0"
                MaxItemCount="1000" itemSize="100 100" )" +
                                 attributes + R"(><image name="entry"/></object>
            </scroll></canvas>)");
        list = canvas->GetBelow<UIInfiniteScrollEventController>();
        list->OnPositionChange = {list, [this](Ref<UIInfiniteScrollEventItem>) { ++moves; }};
    }
    void ScrollTo(Vector2 place) {
        list->content->anchoredPosition = place;
        Frame();
    }
    // Each object stands where its entry belongs.
    void ExpectInOrder() {
        for (size_t i = 0; i < list->ItemList().size(); ++i) {
            const Vector2 found = list->ItemList()[i]->Rect()->anchoredPosition;
            // Puts the object where its entry belongs, so the place it had must be read before. If
            // it stood right, nothing changes.
            list->SetAnchoredPosition(list->ItemList()[i], list->CurrentItemNum() + static_cast<int>(i));
            EXPECT_EQ(found, list->ItemList()[i]->Rect()->anchoredPosition);
        }
    }
    Ref<UIInfiniteScrollEventController> list;
    int moves = 0;
};

TEST_F(RecyclingListTest, AFewObjectsShowAThousandEntries) {
    ShowList("");
    // The view of 450 holds four and a half entries, which takes five objects.
    EXPECT_EQ(list->ItemList().size(), 5u);
    EXPECT_EQ(list->MaxContentSize(), 100000);
    ScrollTo({0, 250});
    // At 250 two entries of 100 have gone by, so two objects went to the end; the way back takes
    // two more and makes 4.
    EXPECT_EQ(moves, 2);
    EXPECT_EQ(list->CurrentItemNum(), 2);
    ExpectInOrder();
    ScrollTo({});
    EXPECT_EQ(moves, 4);
    EXPECT_EQ(list->CurrentItemNum(), 0);
    list->MoveContent(40);
    EXPECT_EQ(list->AnchoredPosition(), 4000);
    // At exactly 4000 entry 39 has just reached its end and still counts as the first; it does not
    // move on until the place lies beyond.
    EXPECT_EQ(list->CurrentItemNum(), 39);
    ExpectInOrder();

    // A longer list begins at its top again.
    list->MaxItemCount = 2000;
    list->InstantiateItems();
    EXPECT_EQ(list->CurrentItemNum(), 0);
    Frame();
    ExpectInOrder();
    EXPECT_EQ(list->content->Object().ChildCount(), 5);
}

TEST_F(RecyclingListTest, AHorizontalListGrowsFromTheLowerCorner) {
    ShowList(R"(direction="0" startCorner="2" spacing="10 0" padding="5 5 0 0")");
    // The entries, 5 of padding at either end and 999 gaps of 10 between them: 110000 in all.
    EXPECT_EQ(list->MaxContentSize(), 1000 * 100 + 10 + 999 * 10);
    ScrollTo({-250, 0});
    EXPECT_EQ(moves, 2);
    ExpectInOrder();
    ScrollTo({-1e6f, 0});
    // Far beyond the end the list must stop where five entries are left, 995 to 999.
    EXPECT_LE(list->CurrentItemNum(), 995);
}

}  // namespace lamp
