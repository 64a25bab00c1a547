/*
 * Shows small layouts through a simulated player and checks which buttons react to presses, holds,
 * drags and flicks. Where callbacks matter, a recorder component at the root of the layout turns
 * them into words in one string. Taking that string also empties it, so an expectation covers just
 * the input since the previous one. The double-press tests let the player run for a set time
 * between presses, because elapsed time decides whether the second press counts.
 */
#include "host/canvas/button.h"
#include "host/canvas/group.h"
#include "host/canvas/scroll_view.h"
#include "support/own_layouts.h"

namespace velmorine::host {

namespace {
struct EventRecorder : Component {
    std::string events;
    void Buy(SceneObject& sender) { events += "buy " + sender.name + " "; }
    void Hold() { events += "hold "; }
    void Press() { events += "press "; }
    void Release() { events += "release "; }
    // Layout attributes such as click="Buy" refer to handlers by these names, so a new handler
    // must be listed here before a layout can use it.
    static void VisitFields(auto& visit) {
        visit("Buy", &EventRecorder::Buy), visit("Hold", &EventRecorder::Hold), visit("Press", &EventRecorder::Press);
        visit("Release", &EventRecorder::Release);
    }
};
}

class TouchTest : public testing::Test {
protected:
    TouchTest() { Register<EventRecorder>("EventRecorder"); }
    // The given object must itself carry the recorder, because the component is used without a
    // null check.
    std::string TakeEvents(SceneObject& layoutRoot) {
        return std::exchange(layoutRoot.Get<EventRecorder>()->events, "");
    }
    Player player;
};

TEST_F(TouchTest, ButtonReportsPressClickAndHold) {
    auto& layoutRoot = Show(player, R"(<EventRecorder anchor="0,0,1,1">
        <Button name="book" click="Buy" press="Press" release="Release" hold="Hold" size="100,50"/></EventRecorder>)");
    ASSERT_TRUE(player.Press("book"));
    // The release is reported before the click. A listener for the click can therefore rely on the
    // button being up again.
    EXPECT_EQ(TakeEvents(layoutRoot), "press release buy book ");
    ASSERT_TRUE(player.Press("book", 1));  // a long press calls `hold` once and doesn't count as a click
    EXPECT_EQ(TakeEvents(layoutRoot), "press hold release ");
    // The button is 50 high and the finger moves 180 down from its middle, so it's lifted well
    // outside. The press still gets its release, but no click.
    player.Drag({568, 320}, {568, 500});  // the finger slides off the button
    EXPECT_EQ(TakeEvents(layoutRoot), "press release ");
    layoutRoot.Find("book")->Get<Button>()->SetUsable(false);
    // Press() still succeeds on an unusable button, so the empty event string is what proves that
    // the button ignored it.
    ASSERT_TRUE(player.Press("book"));
    EXPECT_EQ(TakeEvents(layoutRoot), "");
}

TEST_F(TouchTest, ListenersCanBeAddedAndRemoved) {
    auto& layoutRoot = Show(player, R"(<EventRecorder><Button click="Buy" size="100,50"/></EventRecorder>)");
    // The layout gives this button no name. It's found as "Buy", the name of its click handler,
    // which is also the sender name in the recorded events.
    auto& button = *layoutRoot.Find("Buy")->Get<Button>();
    std::string calls;
    int secondListener = 0;
    // Removes a listener while the event is being raised. The id is captured by reference because
    // it's only known after the next Add(). As the second listener is already gone when its turn
    // comes, it isn't called even on the first click.
    button.onClicked.Add([&] { calls += "first ", button.onClicked.Remove(secondListener); });
    secondListener = button.onClicked.Add([&] { calls += "second "; });
    {
        EventRecorder owner;
        // This listener is tied to an owner that is destroyed at the end of the block, before the
        // first click, so it must never run.
        button.onClicked.Add([&] { calls += "gone "; }, &owner);
    }
    button.onClicked.Add([&] { calls += "last "; });
    player.Press("Buy");
    player.Press("Buy");
    EXPECT_EQ(calls, "first last first last ");
    // Clear() drops the listeners added in code, but the handler from the layout stays. That's why
    // "buy Buy" is recorded three times: for two presses and one direct Click().
    button.onClicked.Clear();
    button.Click();
    EXPECT_EQ(calls, "first last first last ");
    EXPECT_EQ(TakeEvents(layoutRoot), "buy Buy buy Buy buy Buy ");
}

TEST_F(TouchTest, ReachesTopmostVisibleObject) {
    // Positions are relative to the middle of the screen. Objects overlap on purpose: "lifted" and
    // "high" win through their sorting order although "wide" and "low" come later in the layout.
    // "outside" lies at x = 300 + 200 = 500, beyond its mask, which ends at 350. "ghost" covers
    // much of the screen, but its group lets touches through.
    auto& layoutRoot = Show(player, R"(<Box anchor="0,0,1,1">
        <Sorting order="5"><Button name="lifted" size="50,50"/></Sorting>
        <Sorting order="9"><Button name="high" pos="0,60" size="50,50"/></Sorting>
        <Button name="wide" size="300,300"/>
        <Sorting order="7"><Button name="low" pos="0,60" size="50,50"/></Sorting>
        <Mask pos="300,0" size="100,100"><Button name="outside" pos="200,0" size="50,50"/></Mask>
        <Button name="far" pos="0,1100000" size="2000,2000"/>
        <Group touches="false" size="400,400"><Button name="ghost" size="400,400"/></Group>
        <Image name="curtain" pos="-300,0" size="50,50" touch="true"/>
    </Box>)");
    auto findNameAt = [&](float x, float y) {
        const Touchable* touchable = player.canvas.TouchableAt(player.canvas.ToPixels({x, y}));
        return touchable ? touchable->object().name : "";
    };
    EXPECT_EQ(findNameAt(0, 0), "lifted");
    EXPECT_EQ(findNameAt(0, 60), "high");
    EXPECT_EQ(findNameAt(100, 100), "wide");
    EXPECT_EQ(findNameAt(500, 0), "");
    layoutRoot.Find("wide")->SetActive(false);  // hiding an object takes effect immediately
    // With "wide" gone, only "ghost" is left at this point, and it can't be touched.
    EXPECT_EQ(findNameAt(100, 100), "");
    EXPECT_FALSE(player.Press("ghost"));
}

TEST_F(TouchTest, OuterGroupDisablesButtons) {
    auto& layoutRoot = Show(
        player, R"(<EventRecorder><Group><Group><Button click="Buy" size="50,50"/></Group></Group></EventRecorder>)");
    auto& button = *layoutRoot.Find("Buy")->Get<Button>();
    // Only the outer group is switched off. The button must look past the inner group, which is
    // still usable.
    layoutRoot.GetInChildren<Group>()->usable = false;
    player.Run();
    EXPECT_FALSE(button.IsUsable());
    EXPECT_EQ(button.state(), Selectable::State::Disabled);
    player.Press("Buy");
    EXPECT_EQ(TakeEvents(layoutRoot), "");
}

TEST_F(TouchTest, LockReleasesAllTouches) {
    auto& layoutRoot = Show(
        player, R"(<EventRecorder><Button click="Buy" press="Press" release="Release" size="50,50"/></EventRecorder>)");
    auto& button = *layoutRoot.Find("Buy")->Get<Button>();
    // Locks the canvas in the middle of a press. The button must still get its release, so that it
    // doesn't stay pressed, but no click may follow.
    button.onPressed.Add([&] { player.canvas.Lock(true); });
    player.Press("Buy");
    EXPECT_EQ(TakeEvents(layoutRoot), "press release ");
    player.Press("Buy");
    EXPECT_EQ(TakeEvents(layoutRoot), "");
    player.canvas.Lock(false);
    // Without this, the next press would lock the canvas again. The handlers from the layout are
    // kept.
    button.onPressed.Clear();
    player.Press("Buy");
    EXPECT_EQ(TakeEvents(layoutRoot), "press release buy Buy ");
}

TEST_F(TouchTest, DoubleClickDoesNotHitNewObjects) {
    auto& layoutRoot = Show(player, R"(<EventRecorder>
        <Button name="shop" size="100,50"/><Button name="order" click="Buy" size="100,50"/></EventRecorder>)");
    SceneObject& order = *layoutRoot.Find("order");
    // The first two rows show that the built-in delay lies between 0.1 and 0.4 seconds. A guard of
    // 0.5 extends it: a press after 0.4 seconds is dropped, one after 0.6 counts.
    const struct {
        double delay, guardSec;
        bool isNew;
        const char* events;
    } cases[] = {
        {0.1, 0, true, ""},
        {0.4, 0, true, "buy order "},
        {0.4, 0.5, true, ""},
        {0.6, 0.5, true, "buy order "},
        {0.1, 0, false, "buy order buy order "},  // repeated clicks on the same button all count
    };
    for (auto& [delay, guardSec, isNew, events] : cases) {
        SCOPED_TRACE(delay);
        // A second of rest keeps the last press of the previous case from affecting this one.
        // While "order" is active it covers "shop", so it must be hidden for the first press.
        order.SetActive(!isNew), player.Run(1);
        EXPECT_TRUE(player.Press(isNew ? "shop" : "order"));
        order.SetActive(true);
        if (guardSec > 0) player.canvas.IgnoreSecondPress(guardSec);
        player.Run(delay);
        EXPECT_TRUE(player.Press("order"));
        EXPECT_EQ(TakeEvents(layoutRoot), events);
    }
    player.Run(1);
    // No time passes between these presses. Unlike in the last row above, the second one is
    // dropped, because the guard was requested in between.
    player.Press("order"), player.canvas.IgnoreSecondPress(0), player.Press("order");
    EXPECT_EQ(TakeEvents(layoutRoot), "buy order ")
        << "IgnoreSecondPress() must also protect the button that was pressed";
}

TEST_F(TouchTest, DoubleTapDoesNotHitPopupsNearby) {
    auto& layoutRoot = Show(player, R"(<EventRecorder>
        <Button name="shop" size="400,400"/><Button name="order" click="Buy" size="400,400"/></EventRecorder>)");
    SceneObject& order = *layoutRoot.Find("order");
    const auto tap = [this](int64_t finger, float x) {
        for (const auto phase : {Touch::Began, Touch::Ended}) player.Touch({{phase, finger, {x, 320}}});
    };
    constexpr int mouse = 0, finger = 1;
    // With a guard, a second tap by a finger is dropped at a distance of 45 but counts at 70.
    // Without one, 14 is already far enough.
    const struct {
        int64_t pointer;
        double guardSec;
        float distance;
        const char* events;
    } cases[] = {
        {finger, 0.5, 10, ""},            // a double tap
        {finger, 0.5, 45, ""},            // a less precise double tap
        {finger, 0.5, 70, "buy order "},  // far enough away to be meant for another button
        {finger, 0, 14, "buy order "},    // a popup with a single button has no extra protection
        {mouse, 0.5, 14, "buy order "},   // mouse clicks are precise, so this distance is enough
    };
    for (auto& [pointer, guardSec, distance, events] : cases) {
        SCOPED_TRACE(distance);
        order.SetActive(false), player.Run(1);
        tap(pointer, 500);
        // 0.1 seconds is short enough for a double tap, and both buttons are wide enough for every
        // tap used here, so only distance, pointer and guard decide.
        order.SetActive(true), player.canvas.IgnoreSecondPress(guardSec), player.Run(0.1);
        tap(pointer, 500 + distance);
        EXPECT_EQ(TakeEvents(layoutRoot), events);
    }
}

TEST_F(TouchTest, RepeatedFlicksAreNotDoubleClicks) {
    std::string rows;
    // 40 rows of 40 make the content about 1600 high in a view of 200, which leaves room for three
    // flicks.
    for (int i = 0; i < 40; ++i) rows += R"(<Button size="100,40"/>)";
    auto& layoutRoot =
        Show(player, "<ScrollView size=\"200,200\"><Column bind=\"content\" size=\"100,0\" fitHeight=\"true\">" + rows +
                         "</Column></ScrollView>");
    auto& view = *layoutRoot.Get<ScrollView>();
    for (int flick = 1; flick <= 3; ++flick) {
        const float previousPosition = view.position().y;
        // Each flick starts at the same point right after the last one, just like a double click.
        // It covers 80, so the view must move by more than 60 each time.
        player.Flick({568, 300}, {568, 380});
        EXPECT_GT(view.position().y, previousPosition + 60) << flick;
    }
}

}
