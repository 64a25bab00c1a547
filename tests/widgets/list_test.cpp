/*
 * Checks a scrolling list that shows many entries through a few reusable controls. A helper builds
 * the list from a layout, attaches listeners that log "+index" when a control is given an entry
 * and "-index" when it is released, and then sets the number of entries. The tests move the list
 * by calls, drags or a scroll bar and compare its position, the visible entries and the log.
 */
#include "widgets/input/circular_panel.h"
#include "widgets/widget_touch_test.h"

namespace velmorine {

using host::Vec2;

// Tests a list with five controls, each 100 units wide, in a view of 400 units.
class WidgetListTest : public WidgetTouchTest {
protected:
    using List = UIDraggableCircularPanel;
    ~WidgetListTest() override { layoutRoot->DestroyNow(); }  // must happen before `events` is destroyed
    // Destroys the previous list first, so a reference from an earlier call is no longer valid,
    // and the releases this causes end up in `events`.
    List& Build(const std::string& attributes, int count) {
        if (layoutRoot) layoutRoot->DestroyNow();
        std::string controls;
        for (int i = 0; i < 5; ++i)
            controls += fmt::format(
                "<UITexture name='{}' size='100,100' add='UICollider "
                "UIDraggableCircularPanelContents'/>",
                i * 10);
        // The view spans -200 to 200; a base at -150 puts the left edge of the first 100-unit
        // control on the view's left edge.
        Show(
            fmt::format("<UIPanel><Box name='list' add='UIDraggableCircularPanel' ViewSize='400' ItemSize='100' {}>"
                        "<Box bind='BasePositionTransfrom' pos='-150,0'>{}</Box></Box></UIPanel>",
                        attributes, controls));
        auto& list = Get<List>("list");
        list.OnEventUpdateData.Add([&](auto& data) { events += fmt::format("+{} ", data.offsetIndex); });
        list.OnEventReleaseData.Add([&](auto& data) { events += fmt::format("-{} ", data.offsetIndex); });
        list.SetItemCount(count, 0, true);
        return list;
    }
    static std::string VisibleItems(const List& list) {  // entries and their positions
        std::string items;
        for (auto& item : list.Items())
            if (item.go->isActive()) items += fmt::format("{}@{} ", item.offsetIndex, item.go->box.pos.x);
        return items;
    }
    std::string TakeEvents() { return std::exchange(events, ""); }
    std::string events;
};

TEST_F(WidgetListTest, ReusesControlsForEntriesThatComeIntoView) {
    List& list = Build("", 10);
    EXPECT_EQ(TakeEvents(), "+0 +1 +2 +3 +4 ");
    // An entry stands at index * 100 - scroll. Entry 0 would be at -150, out of view, so its
    // control takes entry 5 at 350, which is reported without a release of entry 0.
    list.SetScroll(150, false);
    EXPECT_EQ(VisibleItems(list), "1@-50 2@50 3@150 4@250 5@350 ");
    EXPECT_EQ(TakeEvents(), "+5 ");
    // Stops at the end, 10 * 100 - 400 = 600. Five controls would then cover entries 6 to 10;
    // there is no entry 10, so that control is released and hidden.
    list.SetScroll(9999, false);
    EXPECT_EQ(VisibleItems(list), "6@0 7@100 8@200 9@300 ");
    EXPECT_EQ(TakeEvents(), "+6 +7 +8 +9 -10 ");
    EXPECT_TRUE(list.SendEventUpdateData(7, true));
    EXPECT_FALSE(list.SendEventUpdateData(5, true));
    EXPECT_EQ(TakeEvents(), "+7 ");
    // Values outside 0 to 1 wrap: 1.25 becomes 0.25 of the range 600, and -0.25 becomes 0.75.
    list.SetNormalizedPos(1.25f);
    EXPECT_EQ(list.CurrentScrollPosition(), 150);
    list.SetNormalizedPos(-0.25f);
    EXPECT_EQ(list.CurrentScrollPosition(), 450);
    // The middle of entry 5 is at 550; less half the view, that gives 350.
    list.SetCenterIndex(5, false);
    EXPECT_EQ(list.CurrentScrollPosition(), 350);
    list.SetFirstIndex(1, true);
    player.Run(2);
    EXPECT_EQ(list.CurrentScrollPosition(), 100);

    TakeEvents();
    list.Items()[0].go->DestroyNow();
    list.Refresh();
    EXPECT_FALSE(list.SendEventUpdateData(1, true));
    EXPECT_EQ(TakeEvents(), "+2 +3 +4 +5 ");
    layoutRoot->DestroyNow();
    EXPECT_EQ(TakeEvents(), "-1 -2 -3 -4 -5 ");
    layoutRoot = nullptr;
    // One blank place comes before entry 0, so the five controls show just four entries.
    List& offsetList = Build("ItemOffsetCount='1'", 10);
    EXPECT_EQ(VisibleItems(offsetList), "0@100 1@200 2@300 3@400 ");
    // Without entries there is no scroll range to divide by, and the ItemSize of 0 further down
    // cannot be a divisor either; both cases must give 0.
    offsetList.SetItemCount(0, 0, true);
    offsetList.SetScroll(100, true);
    EXPECT_EQ(VisibleItems(offsetList), "");
    EXPECT_EQ(offsetList.NormalizedPos(), 0);

    List& zeroSizeList = Build("", 10);
    zeroSizeList.ItemSize = 0;
    zeroSizeList.SetItemCount(10, 0, true);
    zeroSizeList.SetScroll(50, true);
    EXPECT_EQ(zeroSizeList.CurrentFirstIndex(), 0);
}

namespace {
// Scales the positions after the base class has computed them, which is why the base call comes
// first.
struct WideList : UIDraggableCircularPanel {
    void UpdateItemPositions() override {
        UIDraggableCircularPanel::UpdateItemPositions();
        for (Item& item : Items_) item.position *= 1.5f;
    }
    float CalcNextPagePos(float moveCount) const override {  // scrolls one entry further than usual
        return UIDraggableCircularPanel::CalcNextPagePos(moveCount) + 100;
    }
    static void VisitFields(auto& visit) { UIDraggableCircularPanel::VisitFields(visit); }
};
}

TEST_F(WidgetListTest, SubclassesCanChangeLayout) {
    Build("", 10);
    List& wideList = layoutRoot->Add<WideList>();
    wideList.BasePositionTransfrom = Get<List>("list").BasePositionTransfrom;
    wideList.ViewSize = 400, wideList.ItemSize = 100;
    player.Run();
    wideList.SetItemCount(10, 0, true);
    wideList.SetScroll(150, false);
    EXPECT_EQ(VisibleItems(wideList), "1@-75 2@75 3@225 4@375 5@525 ");
    // The list is at 150. The usual target is 200, which is 50 away; the override adds 100.
    EXPECT_EQ(wideList.CalcDragPageMomentum(60), 150);
    EXPECT_EQ(wideList.CalcDragMomentumAccum(-3, 2), -9);
}

TEST_F(WidgetListTest, ContentsAddListToTheirPanel) {
    Show("<Box><UIPanel name='row'/></Box>");
    using Contents = UIDraggableCircularPanelContents;
    const auto fill = [&](Contents& contents) { contents.panel = &Get<UIPanel>("row"); };
    // The panel has no list at first, so the first component has to add one and the second must
    // find the same one.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(layoutRoot->Add<Contents>(fill).draggableCircularPanel, layoutRoot->Find("row")->Get<List>());
    EXPECT_TRUE(layoutRoot->Find("row")->Get<List>());
}

TEST_F(WidgetListTest, CanBeEndless) {
    List& list = Build("ListAlgorithm='2'", 10);
    // Ten entries of 100 repeat every 1000, so -30 becomes 970, and entry 0 follows entry 9 at
    // 1000 - 970 = 30.
    list.SetScroll(-30, false);
    EXPECT_EQ(list.CurrentScrollPosition(), 970);
    EXPECT_EQ(VisibleItems(list), "9@-70 0@30 1@130 2@230 3@330 ");
    EXPECT_TRUE(list.SendEventUpdateData(1, true));
    list.SetItemCount(5, 0, true);
    EXPECT_EQ(list.CalcIndex(-1), 4);
    EXPECT_EQ(list.CalcIndex(-5), 0);
    EXPECT_EQ(list.CalcIndex(7), 2);
    list.SetItemCount(2, 0, true);
    EXPECT_EQ(VisibleItems(list), "0@0 1@100 0@200 1@300 0@400 ");
}

TEST_F(WidgetListTest, CanBeDragged) {
    std::string dragEvents;
    const auto build = [&](const char* attributes) -> List& {
        List& list = Build(attributes, 10);
        list.OnEventDragEnd.Add([&] { dragEvents += "end "; });
        list.OnEventDragSucceed.Add([&] { dragEvents += "moved "; });
        return list;
    };
    List& list = build("");
    Tap({0, 0});
    EXPECT_EQ(dragEvents, "end ");
    TouchDown({100, 0}), Move({0, 0});
    EXPECT_EQ(list.CurrentScrollPosition(), 99);  // 100 units, minus the DragHoldDistance of 1
    Move({50, 0});
    EXPECT_EQ(list.CurrentScrollPosition(), 49);
    Move({-50, 0}), TouchUp({-50, 0});
    EXPECT_EQ(dragEvents, "end end moved ");
    player.Run(3);
    EXPECT_GT(list.CurrentScrollPosition(), 300);  // the list kept scrolling after the release
    EXPECT_FALSE(list.IsMoving());

    // This list can be pulled past its start and returns after the release. Its momentum is set to
    // 0, so the way back to 0 is not mixed with scrolling on.
    List& elasticList = build("ListAlgorithm='1' DragMomentumAmount='0'");
    TouchDown({0, 0}), Move({100, 0});
    EXPECT_EQ(elasticList.CurrentScrollPosition(), -99);
    TouchUp({100, 0});
    player.Run(2);
    EXPECT_EQ(elasticList.CurrentScrollPosition(), 0);

    for (const char* algorithm : {"0", "1", "2"}) {  // the list moves by at most one page, and stops at a page
        List& pagedList =
            build(fmt::format("DragAlgorithm='1' PageMoveLimit='0.5' ListAlgorithm='{}'", algorithm).c_str());
        // The drag covers 49 units, from 300 to 349, and paging carries the list on to 400. From
        // position 0 a backward drag returns to 0, except in the endless list, which goes to 900.
        pagedList.SetFirstIndex(3, false);
        TouchDown({100, 0}), Move({50, 0}), TouchUp({50, 0});
        player.Run(3);
        EXPECT_EQ(pagedList.CurrentScrollPosition(), 400) << algorithm;
        EXPECT_EQ(pagedList.PageIndex(), 4);
        pagedList.SetFirstIndex(0, false);
        TouchDown({0, 0}), Move({60, 0}), TouchUp({60, 0});
        player.Run(3);
        EXPECT_EQ(pagedList.CurrentScrollPosition(), *algorithm == '2' ? 900 : 0) << algorithm;
        if (*algorithm != '2') continue;
        TakeEvents();
        for (float expectedPosition : {1000, 100}) {  // position 1000 is the same as 0
            TouchDown({100, 0}), Move({40, 0}), TouchUp({40, 0});
            player.Run(3);
            EXPECT_EQ(pagedList.CurrentScrollPosition(), expectedPosition);
        }
        // At 900 the controls hold 9, 0, 1, 2 and 3. The first page swaps 9 for 4, the second 0
        // for 5.
        EXPECT_EQ(TakeEvents(), "+4 +5 ");  // only controls with a new entry are reported
    }
}

TEST_F(WidgetListTest, ScrollBarFollowsAndMovesList) {
    Show(R"(<UIPanel><Box name="list" add="UIDraggableCircularPanel" ViewSize="400" ItemSize="100" testItemCount="10">
        <Box bind="BasePositionTransfrom"/>
        <UIScrollBar bind="ScrollBar" pos="0,-200" barSize="0.25">
            <UITexture bind="background" size="400,20" add="UICollider"/>
            <UITexture name="thumb" bind="foreground" size="100,20"/></UIScrollBar></Box></UIPanel>)");
    List& list = Get<List>("list");
    list.SetScroll(300, false);
    EXPECT_EQ(list.ScrollBar->scrollValue(), 0.5f);
    // The centre of the 100-unit thumb can travel from -150 to 150, so x = 75 is 225 / 300 = 0.75
    // of the scroll range 600.
    Tap({75, -200});
    EXPECT_EQ(list.CurrentScrollPosition(), 450);
    list.SetItemCount(5, 0, true);  // too short for a scroll bar: less than twice the view
    player.Run(1);
    EXPECT_FALSE(layoutRoot->Find("thumb")->isActive());
}

}
