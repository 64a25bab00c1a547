/*
 * Drives a scrolling list with simulated frames, touches and wheel turns, and checks which cells
 * exist and where they are. Source supplies the number, length and view of the cells, and the Line
 * component in each cell records refreshes and deactivations. Open() builds the list from a layout
 * with extra attributes, connects it to the source and runs the player, because changes to the
 * list show in its cells after a run. Positions grow towards the end of the list, and the expected
 * numbers follow from the cell lengths in Source.
 */
#include "host/canvas/list.h"

#include "host/canvas/text.h"
#include "support/own_layouts.h"

#include <fmt/format.h>

namespace velmorine::host {

namespace {
struct Line : Component, ListCell {
    // Stays null in cells that don't come from Source::GetCellView(), such as those made by
    // Show(), so OnDisabled() has to check it.
    std::vector<std::string>* events = nullptr;
    int refreshCount = 0;
    void RefreshCellView() override { ++refreshCount; }
    void OnDisabled() override {
        if (events) events->push_back("off " + std::to_string(dataIndex));
    }
};

// Cells are 100 units long, except every third one, which is 40.
struct Source : ListSource {
    // When the cell with the index reloadsAt is requested, the source shrinks to two cells and
    // reloads the list in the middle of filling it; -1 turns this off.
    int count = 0, reloadsAt = -1;
    std::vector<std::string> events;
    int GetNumberOfCells(List&) override { return count; }
    float GetCellViewSize(List&, int dataIndex) override { return dataIndex % 3 == 2 ? 40 : 100; }
    SceneObject* GetCellView(List& list, int dataIndex, int) override {
        // The trigger is cleared and the count lowered before Reload(), so that the nested reload
        // already sees the new state and can't set itself off again.
        if (dataIndex == reloadsAt) reloadsAt = -1, count = 2, list.Reload();
        SceneObject& cell = list.TakeCell(layout);
        cell.Get<Line>()->events = &events;
        return &cell;
    }
    std::string layout = "line";
};
}

class ListTest : public testing::Test {
protected:
    ListTest() {
        Register<Line>("Line");
        layouts.Write("line", R"(<Line size="0,40"><Text name="number"/></Line>)");
        layouts.Write("other", R"(<Line size="80,40"/>)");
    }
    List& Open(int count, const std::string& attributes = "") {
        layouts.Write("list", "<List size=\"300,400\" " + attributes + "/>");
        list = player.scene.root.AddChild(LoadLayout("list")).Get<List>();
        source.count = count;
        list->SetSource(&source);
        list->Reload();
        player.Run();
        return *list;
    }
    std::string VisibleCells() {  // returns the data indices of the visible cells
        std::string indices;
        list->ForEachCell<Line>([&](Line& line) { indices += std::to_string(line.dataIndex) + " "; });
        return indices;
    }
    // Returns the distance between the list's top and the cell's centre.
    float CentreOf(int dataIndex) { return 200 - list->FindCell(dataIndex)->worldPosition().y; }

    OwnLayouts layouts;
    // Must be declared before player, so that it is destroyed after it: the cells in the player's
    // scene hold pointers to source.events.
    Source source;
    Player player;
    List* list = nullptr;
};

TEST_F(ListTest, CreatesOnlyVisibleCells) {
    Open(10000, "spacing=\"10\" padding=\"5\"");
    EXPECT_EQ(VisibleCells(), "0 1 2 3 4 ");  // cell 4 starts at 5+100+10+100+10+40+10+100+10 = 385
    // Three cells with their spacing take 100+100+40+3*10 = 270. The 10000 cells make 3333 such
    // groups plus one cell of 100, and the padding adds 5 at each end.
    EXPECT_FLOAT_EQ(list->ContentLength(), 3333 * 270 + 100 + 10);
    EXPECT_FLOAT_EQ(CentreOf(2), 245);
    // The cell is stretched across the list's width of 300, less the padding of 5 on both sides.
    EXPECT_FLOAT_EQ(list->FindCell(2)->box.size.x, 290);
    list->SetPosition(115);
    player.Run();
    // The view now covers 115 to 515. Cell 0 ends at 105 and is switched off, while cell 5 starts
    // at 495 and comes in.
    EXPECT_EQ(VisibleCells(), "1 2 3 4 5 ");
    EXPECT_EQ(source.events, std::vector<std::string>{"off 0"});
    list->SetPosition(1e9);
    player.Run();
    // The position is limited to the content length minus the view, 900020-400 = 899620. Cell 9995
    // ends at 899635, so a strip of it still shows.
    EXPECT_EQ(VisibleCells(), "9995 9996 9997 9998 9999 ");
    // Cells that leave the view are reused instead of piling up, even after a jump across the
    // whole list.
    EXPECT_LE(list->object().Find("cells")->children().size(), 6u);
    list->Refresh();
    EXPECT_EQ(list->FindCell(9998)->Get<Line>()->refreshCount, 1);

    const float previousPosition = list->Position();
    source.count = 9999;
    list->ReloadInPlace();
    // With 9999 cells the content is 899910 long, so the old position of 899620 is pulled back to
    // 899510.
    EXPECT_FLOAT_EQ(list->Position(), std::min(previousPosition, list->MaxPosition()));
    source.count = 0;
    list->Reload();
    player.Run();
    EXPECT_EQ(VisibleCells(), "");
    EXPECT_EQ(list->FirstVisibleCellIndex(), -1);
    list->snaps = true;
    // Snapping looks for a cell to settle on, and here there is none; the flick must simply do no
    // harm.
    player.Flick({568, 200}, {568, 400});
}

TEST_F(ListTest, SupportsColumnsAndHorizontalScrolling) {
    Open(5, "horizontal=\"true\" columns=\"2\" crossSpacing=\"20\"");
    source.layout = "other";
    list->Reload();
    player.Run();
    // Two cells share each step along the scrolling direction. Cells 2 and 3 lie between 100 and
    // 140, as cell 2 is 40 long, which puts their centre at 120. Across, each cell gets (400-20)/2
    // = 190, so the second row is centred at 210+95 = 305.
    EXPECT_EQ(list->FindCell(3)->box.pos, (Vec2{120, -305}));
    EXPECT_EQ(list->FindCell(4)->worldPosition(), (Vec2{40, 105}));
    player.Drag({600, 320}, {500, 420});
    EXPECT_FLOAT_EQ(list->Position(), 0);  // everything fits, so the list can't scroll
}

TEST_F(ListTest, LoopsEndlessly) {
    Open(4, "loop=\"true\"");  // the cells are 340 units long in total
    EXPECT_EQ(VisibleCells(), "0 1 2 3 0 ");
    const int start = list->FirstVisibleCellIndex();
    EXPECT_EQ(start % 4, 0);
    for (int step = 0; step < 100; ++step) list->SetPosition(list->Position() - 100), player.Run();
    // 100 steps of -100 make -10000, which is 30 rounds of 340 back and 200 forward. Cell 2 starts
    // at 200 within a round. Cell indices keep counting across rounds, while the position wraps
    // into the range from 0 to 340.
    EXPECT_EQ(list->FirstVisibleCellIndex(), start - 4 * 30 + 2);
    EXPECT_GE(list->Position(), 0);
    EXPECT_LT(list->Position(), 340);
    list->JumpTo(3);
    EXPECT_EQ(list->DataIndex(list->FirstVisibleCellIndex()), 3);
    list->JumpTo(0, {.time = 0.5f});  // scrolls forward, because that is shorter
    float previousCentre = CentreOf(3);
    for (int frame = 0; frame < 29; ++frame) {
        player.Run();
        // The next round's copy of cell 3 comes in at the bottom, its centre falling from 390
        // towards 290 during the jump. The limit of 300 keeps most of these sightings out of the
        // comparison, which is about the copy leaving at the top.
        if (SceneObject* cell = list->FindCell(3); cell && CentreOf(3) < 300)
            EXPECT_LE(CentreOf(3), previousCentre), previousCentre = CentreOf(3);
    }
    player.Run(0.1);
    EXPECT_FLOAT_EQ(CentreOf(0), 50);
}

TEST_F(ListTest, SnapsToCell) {
    Open(20, "snaps=\"true\"");
    std::string events;
    list->onSnapped.Add([&](int cell, int data) { events += fmt::format("settled {} {} ", cell, data); });
    list->onScrollingChanged.Add([&](bool isScrolling) { events += isScrolling ? "moves " : "rests "; });
    list->onJumpEnded.Add([&](int data) { events += fmt::format("jumped {} ", data); });
    player.Drag({568, 200}, {568, 420});
    player.Run(1);
    const int middle = list->MiddleDataIndex();
    // The cell and data indices are equal here, since the list doesn't loop. The snap is announced
    // before the list reports that it rests.
    EXPECT_EQ(events, fmt::format("moves settled {0} {0} rests ", middle));
    EXPECT_NEAR(CentreOf(middle), 200, 0.1);

    events = "";
    list->JumpToItem(9, true, [&] { events += "done "; });
    player.Run(1);
    // A jump that reaches its target reports its own end and calls the callback, but no snap.
    EXPECT_EQ(events, "moves jumped 9 done rests ");
    EXPECT_NEAR(CentreOf(9), 200, 0.1);

    events = "";
    list->JumpToItem(12, true, [&] { events += "done "; });
    player.Run(0.1);
    player.Drag({568, 300}, {568, 300});  // a touch stops the jump, and the list snaps to the nearest cell
    player.Run(1);
    EXPECT_EQ(events.find("done"), events.npos) << events;
    EXPECT_NE(events.find("settled"), events.npos) << events;
}

TEST_F(ListTest, TurnsPages) {
    layouts.Write("page", "<Line size=\"300,400\"/>");
    Open(0, "horizontal=\"true\" snaps=\"true\" row=\"page\"");
    // Show() brings its own number of cells, which is why the list was opened with none.
    list->Show<Line>(5, [](Line&, int) {});
    int page = 0;
    list->onSnapped.Add([&](int, int data) { page = data; });
    const Vec2 centre{568, 320};
    // A quick flick turns the page although 60 is well below half of the page width of 300.
    player.Flick(centre, centre + Vec2{-60, 0});
    player.Run(1);
    EXPECT_EQ(page, 1);
    EXPECT_EQ(list->Position(), 300);
    // Five pages of 300 leave 1500-300 = 1200 to scroll, and 300/1200 = 0.25.
    EXPECT_EQ(list->normalizedPosition(), (Vec2{0.25, 0}));
    player.TurnWheel(centre, -1), player.TurnWheel(centre, -1);
    player.Run(1);
    EXPECT_EQ(page, 3);
    player.Drag(centre, centre + Vec2{-100, 0});  // not far enough to turn the page
    player.Run(1);
    EXPECT_EQ(page, 3);
    player.Flick(centre, centre + Vec2{60, 0});
    player.Run(1);
    EXPECT_EQ(page, 2);
}

TEST_F(ListTest, KeepsMovingAfterFlickAndSpringsBackAtItsEnds) {
    Open(200);
    player.Flick({568, 200}, {568, 400});
    const float positionAtRelease = list->Position();
    EXPECT_GT(list->velocity.y, 500);
    player.Run(4);
    EXPECT_GT(list->Position(), positionAtRelease + 200);
    EXPECT_EQ(list->velocity, Vec2{});
    list->SetPosition(0);
    player.Drag({568, 400}, {568, 200});
    player.Run();
    EXPECT_LT(list->Position(), -20);  // the list was dragged beyond its start
    player.Run(1);
    EXPECT_EQ(list->Position(), 0);
    // This blocks dragging but not the wheel, which moves the list by 60 per notch below.
    list->draggable = false;
    player.Flick({568, 200}, {568, 400});
    EXPECT_EQ(list->Position(), 0);
    player.TurnWheel({568, 320}, -2);
    EXPECT_EQ(list->Position(), 120);
}

TEST_F(ListTest, CanReloadWhileItFills) {
    Open(50);
    source.reloadsAt = 3;
    list->Reload();
    player.Run(0.1);
    // Cell 3 was requested by the interrupted filling and must not remain in the list, which now
    // has two cells.
    EXPECT_EQ(VisibleCells(), "0 1 ");
}

TEST_F(ListTest, ReusedCellsAdaptToCurrentWidth) {
    List& longList = Open(30);
    longList.SetPosition(1000);
    player.Run();
    // The width changes while cell 0 is out of view, so the view that is reused for it still has
    // the old width of 300.
    longList.object().box.size.x = 500;
    longList.SetPosition(0);
    player.Run();
    EXPECT_EQ(longList.FindCell(0)->box.size.x, 500);
}

}
