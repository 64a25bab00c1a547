/*
 * Tests message buttons, checkboxes, scroll bars, draggable objects and switches by touching them
 * as a player would. Most tests build a small layout from XML, look up its widgets by name, send
 * touches in layout units and then compare positions, states and recorded messages. Tests that
 * loop over variants destroy the layout at the end of each round, so lookups by name can't find
 * widgets of the round before. The pure geometry helpers of UIDragAndDrop are tested without a
 * layout.
 */
#include "widgets/image/sprite.h"
#include "widgets/input/button_message.h"
#include "widgets/input/scroll_bar.h"
#include "widgets/input/switch.h"
#include "widgets/widget_touch_test.h"

#include <numbers>

namespace velmorine {

using host::Vec2;

using WidgetControlsTest = WidgetTouchTest;

namespace {
// Records the messages it receives in order. Each entry ends with a space, so counting the spaces
// counts the messages.
struct Receiver : host::Component {
    std::string events;
    void OnActivate(int flag) { events += fmt::format("{} ", flag); }
    void OnBuy(host::SceneObject& sender) { events += sender.name + " "; }
    // Makes both handlers known by name, which is how the layout refers to them, as in
    // functionName="OnBuy".
    static void VisitFields(auto& visit) {
        visit("OnActivate", &Receiver::OnActivate), visit("OnBuy", &Receiver::OnBuy);
    }
};
}

TEST_F(WidgetControlsTest, ButtonsSendMessages) {
    struct {
        // The counts add up over the whole touch. Trigger 1 gives "1 " on press and still "1 "
        // after release, so it sends on press alone. With includeChildren, the child receives the
        // message too, which makes 2.
        const char *trigger, *children, *countOnPress, *countOnRelease;
    } cases[] = {
        {"0", "false", "", "1 "}, {"1", "false", "1 ", "1 "}, {"2", "false", "", "1 "}, {"2", "true", "", "2 "}};
    for (auto& [trigger, children, countOnPress, countOnRelease] : cases) {
        Show(fmt::format(R"(<UIPanel><Box name="top"><Box name="below"/></Box>
            <UITexture name="buy" size="50,50" add="UICollider UIButtonMessage" functionName="OnBuy" trigger="{}"
                includeChildren="{}"/></UIPanel>)",
                         trigger, children));
        Get<UIButtonMessage>("buy").target = layoutRoot->Find("top");
        auto &parent = layoutRoot->Find("top")->Add<Receiver>(), &child = layoutRoot->Find("below")->Add<Receiver>();
        const auto countEvents = [&] {
            const auto count = std::ranges::count(parent.events + child.events, ' ');
            return count ? fmt::format("{} ", count) : "";
        };
        TouchDown({0, 0});
        EXPECT_EQ(countEvents(), countOnPress) << trigger;
        TouchUp({0, 0});
        EXPECT_EQ(countEvents(), countOnRelease) << trigger;
        // The handler is passed the button that was touched, not the target object, and the target
        // gets the message once.
        EXPECT_EQ(parent.events, "buy ");
        layoutRoot->DestroyNow();
    }
}

TEST_F(WidgetControlsTest, OneRadioButtonOfGroupIsChecked) {
    Show(R"(<UIPanel>
        <UITexture name="a" pos="-100,0" size="50,50" add="UICollider UICheckbox UICheckboxControlledObject" option="true">
            <UISprite name="mark" bind="checkSprite" spriteName="white" size="20,20"/>
            <Box name="on" bind="checkVisibles[0]"/><Box name="off" bind="uncheckVisibles[0]"/>
            <Box name="controlled" bind="target"/></UITexture>
        <UITexture name="b" pos="100,0" size="50,50" add="UICollider UICheckbox" option="true" startsChecked="false"/>
        </UIPanel>)");
    auto &a = Get<UICheckbox>("a"), &b = Get<UICheckbox>("b");
    auto& receiver = layoutRoot->Find("a")->Add<Receiver>();
    // The objects bound to checkVisibles and uncheckVisibles are shown in opposite states of the
    // checkbox.
    const auto isActive = [&](const char* name) { return layoutRoot->Find(name)->isActive(); };
    EXPECT_TRUE(a.isChecked() && isActive("on") && !isActive("off"));

    // Tapping a radio button that is already checked changes nothing and sends no message.
    Tap({-100, 0});
    a.SetChecked(false);
    EXPECT_TRUE(a.isChecked());  // SetChecked() can't uncheck a radio button unless optionCanBeNone is set
    Tap({100, 0});
    EXPECT_TRUE(b.isChecked() && !a.isChecked() && !isActive("on") && isActive("off"));
    // The check mark fades out rather than vanishing at once, so this gives it time to finish.
    player.Run(0.3);
    EXPECT_EQ(Get<UISprite>("mark").color.a, 0);
    Tap({-100, 0});
    EXPECT_TRUE(isActive("controlled"));
    b.SetChecked(true);
    EXPECT_FALSE(isActive("controlled"));
    a.optionCanBeNone = true;
    a.SetChecked(true), a.OnClick();
    // One flag for each change of "a": 1 is added if it became checked, and 2 if code or the other
    // button caused it instead of a touch on "a". So 2 is unchecking by "b", 1 the tap, 2 "b"
    // again, 3 SetChecked(true) and 0 the final click.
    EXPECT_EQ(receiver.events, "2 1 2 3 0 ");
    layoutRoot->Find("on")->SetActive(true);
    // Applies the unchecked state again, which hides the object that was shown by hand.
    a.UpdateState();
    EXPECT_FALSE(isActive("on"));
    a.optionCanBeNone = false;
    a.Set(true), a.Set(false);
    EXPECT_FALSE(a.isChecked());  // unlike a touch, Set() can always uncheck
}

TEST_F(WidgetControlsTest, ScrollBarFollowsFinger) {
    for (const bool isVertical : {false, true}) {
        // Maps a distance along the bar to a point. A vertical bar runs downwards, so its values
        // grow towards negative y.
        const auto pointAt = [&](float x) { return isVertical ? Vec2{0, -x} : Vec2{x, 0}; };
        Show(R"(<UIPanel><UIScrollBar name="bar" barSize="0.25" scrollValue="0.5">
            <UISprite name="back" bind="background" spriteName="white" size="400,20" add="UICollider"/>
            <UISprite name="thumb" bind="foreground" spriteName="white" size="100,20" add="UICollider"/>
            </UIScrollBar></UIPanel>)");
        auto& bar = Get<UIScrollBar>("bar");
        // A reference, so each check below reads the thumb's current position.
        const Vec2& thumb = layoutRoot->Find("thumb")->box.pos;
        int endCount = 0;
        bar.onEnd.Add([&](UIScrollBar&) { ++endCount; });
        bar.SetDirection(UIScrollBar::Direction(isVertical));
        if (isVertical) layoutRoot->Find("thumb")->box.size = {20, 100};
        player.Run();
        EXPECT_EQ(thumb, pointAt(0));
        TouchDown(pointAt(150));  // next to the thumb, which jumps there
        EXPECT_EQ(bar.scrollValue(), 1);
        Move(pointAt(75)), TouchUp(pointAt(75));
        // The bar is 400 long and the thumb 100, which leaves the centre 300 to travel, from -150
        // to 150. Position 75 is therefore a scroll value of 0.75.
        EXPECT_EQ(thumb, pointAt(75));
        TouchDown(pointAt(100)), Move(pointAt(25)), TouchUp(pointAt(25));  // drags the thumb by a point off its centre
        // The finger grabs the thumb 25 beyond its centre and keeps that distance, so ending at 25
        // puts the centre at 0, the middle of the bar.
        EXPECT_EQ(bar.scrollValue(), 0.5f);
        EXPECT_EQ(endCount, 2);

        bar.inverted = true, bar.SetScrollValue(0);
        bar.ForceUpdate();
        // Inverted, the value 0 lies at the far end.
        EXPECT_EQ(thumb, pointAt(150));
        bar.SetBarSize(1);
        bar.ForceUpdate();
        EXPECT_EQ(thumb, pointAt(-150));  // barSize 1 leaves no room to scroll
        // A nearly transparent bar is deactivated altogether; the limit lies between these two
        // alphas.
        bar.SetAlpha(0.0005f);
        EXPECT_FALSE(layoutRoot->Find("thumb")->isActive());
        bar.SetAlpha(0.002f);
        EXPECT_TRUE(layoutRoot->Find("thumb")->isActive());
        bar.inverted = false, layoutRoot->Find("thumb")->box.size = Get<UISprite>("back").size();
        bar.CenterOnPos({});  // the thumb fills the bar, so it can't move
        // With no distance to travel, the value falls back to 0 instead of resulting from a
        // division by zero.
        EXPECT_EQ(bar.scrollValue(), 0);
        layoutRoot->DestroyNow();
    }
}

TEST(UIDragAndDrop, ConvertsBetweenPivotAndCentre) {
    struct {
        // All cases place a 100 by 40 rectangle with its pivot at (10, 20). For the pivot (0, 1),
        // the top left corner, the minimum is (10, 20 - 40) = (10, -20) and the centre (10 + 50,
        // 20 - 20) = (60, 0).
        Vec2 pivot, min, center;
    } cases[] = {{{0, 1}, {10, -20}, {60, 0}}, {{0.5f, 0.5f}, {-40, 0}, {10, 20}}, {{1, 0}, {-90, 20}, {-40, 40}}};
    for (auto& [pivot, min, center] : cases) {
        EXPECT_EQ(UIDragAndDrop::MakeCenterRect(pivot, {10, 20}, {100, 40}).min, min);
        EXPECT_EQ(UIDragAndDrop::PivotPosToCenterPos(pivot, {10, 20}, {100, 40}), center);
        EXPECT_EQ(UIDragAndDrop::CenterPosToPivotPos(pivot, center, {100, 40}), (Vec2{10, 20}));
    }
}

TEST(UIDragAndDrop, RotatesClockwiseByAngleButAnticlockwiseByCosineAndSine) {
    EXPECT_NEAR(UIDragAndDrop::VectorRotation2D({1, 0}, 0.5f * std::numbers::pi_v<float>).y, -1, 1e-6);
    // The arguments 0 and 1 are the cosine and sine of a quarter turn. They are exact, unlike the
    // float angle above, so the result can be compared exactly.
    EXPECT_EQ(UIDragAndDrop::VectorRotation2D({1, 0}, 0, 1), (Vec2{0, 1}));
}

TEST_F(WidgetControlsTest, ObjectsAreDraggedWithinTheirBounds) {
    Show(R"(<UIPanel><Box name="bounds" pos="0,100" size="400,200"/>
        <UITexture name="thing" pos="-180,0" size="100,100" pivot="0,0" add="UICollider UIDragAndDrop"
            DragHoldDistance="10"/></UIPanel>)");
    auto& drag = Get<UIDragAndDrop>("thing");
    const Vec2& position = drag.object().box.pos;
    // The bounds span x from -200 to 200 and y from 0 to 200. The object is 100 wide and high with
    // its pivot at the bottom left, so its position can range from (-200, 0) to (100, 100).
    drag.Bounds = layoutRoot->Find("bounds");
    TouchDown({-150, 50});
    EXPECT_TRUE(drag.IsDragHold());
    // The finger moves by (40, 30), a length of 50. Taking off 10 leaves four fifths of it, (32,
    // 24).
    Move({-110, 80}), TouchUp({-110, 80});  // moves by 50 units, minus the DragHoldDistance of 10
    EXPECT_FALSE(drag.IsDragHold());
    EXPECT_NEAR(position.x, -180 + 32, 0.01f);
    EXPECT_NEAR(position.y, 24, 0.01f);
    TouchDown({-100, 50}), Touch(host::Touch::Began, {-90, 50}, 2);
    Touch(host::Touch::Moved, {90, 50}, 2);  // ignored: the first finger is dragging
    Move({500, -500}), TouchUp({500, -500});
    // Far outside the bounds, the object stops at its rightmost and lowest position.
    EXPECT_EQ(position, (Vec2{100, 0}));
    EXPECT_EQ(drag.NormalizedPos(), (Vec2{1, 0}));
    drag.UseY = false;
    drag.SetNormalizedPos({0.5f, 1});
    // Halfway between -200 and 100 is -50. The requested y is ignored because UseY is off.
    EXPECT_EQ(position, (Vec2{-50, 0}));
    drag.UseY = true, drag.Bounds = nullptr;
    drag.SetNormalizedPos({-1, 1.5f});
    // Without bounds, the 1136 by 640 screen is the limit. The values are clamped to 0 and 1,
    // giving x = -568 and y = 320 - 100 = 220.
    EXPECT_EQ(position, (Vec2{-568, 220}));
    drag.object().box.size.x = 2000;
    // An object wider than the screen has no room to move sideways, so its normalized x is 0.
    EXPECT_EQ(drag.NormalizedPos(), (Vec2{0, 1}));
    EXPECT_EQ(drag.CalcTargetRect({0, 0}).max, (Vec2{2000, 100}));
    drag.SetEnabled(false);
    player.Run();
    // The point lies within the object, but a disabled UIDragAndDrop no longer takes touches
    // there.
    EXPECT_FALSE(UICamera::Raycast(player.canvas.ToPixels({0, 270})));
}

// On a screen with twice the resolution, the dragged object must still stay under the finger.
TEST_F(WidgetControlsTest, DraggedObjectsFollowFingerAtAnyResolution) {
    Show(R"(<UIPanel><UITexture name="thing" size="100,100" add="UICollider UIDragAndDrop"/></UIPanel>)");
    host::Device::frameSize = {2272, 1280};
    // Draws at the new size first, so the touches below are converted with the new scale.
    player.canvas.Draw(player.scene.root, host::Device::frameSize);
    for (const auto& [phase, x] : {std::pair(host::Touch::Began, 0.f), {host::Touch::Moved, 70.f}})
        player.canvas.HandleTouch(host::Touch{phase, 1, player.canvas.ToPixels({x, 0})});
    // 70 units are 140 pixels here, so the object would be at 140 if pixels were taken for units.
    EXPECT_EQ(layoutRoot->Find("thing")->box.pos.x, 70);
    // The frame size is global, so later tests would otherwise run at the doubled resolution.
    host::Device::frameSize = host::kReferenceSize;
}

TEST_F(WidgetControlsTest, SwitchCanBeTappedOrDragged) {
    for (const bool isInverted : {false, true}) {
        Show(fmt::format(R"(<UIPanel><Box name="switch" add="UISwitch" Inverse="{}">
            <Box name="way" bind="Chk" size="300,100" add="UICheckbox" startsChecked="false">
                <UISprite name="mark" bind="checkSprite" spriteName="white" size="20,20" add="UICollider"/></Box>
            <UISprite name="knob" bind="Button" spriteName="white" size="100,100" add="UICollider UIDragAndDrop"
                UseY="false"/></Box></UIPanel>)",
                         isInverted));
        auto& control = Get<UISwitch>("switch");
        const auto& checkbox = Get<UICheckbox>("way");
        auto& knob = Get<UIDragAndDrop>("knob");
        const auto& mark = Get<UISprite>("mark");
        knob.Bounds = layoutRoot->Find("way");
        control.SetImmediate(false);
        player.Run();
        // Fraction 0 is the off end and 1 the on end. The knob is 100 wide in a track of 300, so
        // its centre moves between -100 and 100; Inverse swaps the ends.
        const auto pointAt = [&](float fraction) {
            return Vec2{isInverted ? 100 - 200 * fraction : 200 * fraction - 100, 0};
        };
        const float& x = knob.object().box.pos.x;
        EXPECT_EQ(x, pointAt(0).x);
        Tap(pointAt(0));
        EXPECT_TRUE(checkbox.isChecked());
        player.Run(0.08);
        // The knob glides after a tap: it is about halfway at first and reaches the end shortly
        // after.
        EXPECT_NEAR(x, pointAt(0.5f).x, 15);
        player.Run(0.15);
        EXPECT_EQ(x, pointAt(1).x);
        struct {
            // Releasing the knob past the middle decides the state. Each case must start at the
            // end where the previous one left the knob, since the touch has to hit it.
            float from, to;
            bool isOn;
        } cases[] = {{1, 0.6f, true}, {1, 0.4f, false}, {0, 0.4f, false}, {0, 0.6f, true}};
        for (auto& [from, to, isOn] : cases) {
            TouchDown(pointAt(from)), Move(pointAt(to));
            EXPECT_EQ(Get<UISprite>("knob").color.r, 0.8f);
            EXPECT_NEAR(x, pointAt(to).x, 0.01f);
            TouchUp(pointAt(to));
            EXPECT_EQ(checkbox.isChecked(), isOn) << from << " to " << to;
            // Lets the knob glide to its end and the check mark finish fading.
            player.Run(0.3);
            EXPECT_EQ(x, pointAt(isOn).x);
            EXPECT_EQ(mark.object().isActive() && mark.color.a == 1, isOn);
        }
        control.SetEnabled(false);
        EXPECT_EQ(Get<UISprite>("knob").color.r, 0.390625f);
        player.Run();
        Tap(pointAt(1));
        // The last case left the switch on, and a tap on the disabled switch doesn't turn it off.
        EXPECT_TRUE(checkbox.isChecked());
        layoutRoot->DestroyNow();
    }
}

}
