/*
 * Drives simulated fingers, mouse buttons and keys through the frame loop and compares the events
 * that reach two neighbouring widgets with expected text. Listeners append "name:event " to one
 * shared string, and reading that string also empties it, so an expectation covers what happened
 * since the last read. The later tests use a plainer fixture to check which overlapping widget a
 * ray hits and how a button shows its state. The camera's switches are static, so a change to one
 * outlasts the test unless it is set back.
 */
#include "widgets/image/sprite.h"
#include "widgets/input/button.h"
#include "widgets/input/button_code.h"
#include "widgets/input/collider.h"
#include "widgets/input/event_listener.h"
#include "widgets/root.h"
#include "widgets/widget_touch_test.h"

namespace velmorine {

using host::Touch, host::Vec2;

// Shows two widgets, "a" on the left and "b" on the right, and records the events they receive.
class WidgetInputTest : public WidgetTouchTest {
protected:
    WidgetInputTest() {
        Show(R"(<UIPanel>
            <UITexture name="a" pos="-100,0" size="100,100" add="UICollider"/>
            <UITexture name="b" pos="100,0" size="100,100" add="UICollider"/></UIPanel>)");
        for (const char* name : {"a", "b"}) {
            auto& listener = UIEventListener::Get(*layoutRoot->Find(name));
            const auto addEvent = [this, name](const std::string& event) {
                events += fmt::format("{}:{} ", name, event);
            };
            listener.onPress.Add([=](bool isDown) { addEvent(isDown ? "down" : "up"); });
            listener.onSelect.Add([=](bool isOn) { addEvent(isOn ? "on" : "off"); });
            listener.onClick.Add([=] { addEvent("click"); });
            // Logs just the horizontal part of the movement, so a vertical drag reads as 0. The
            // click mode is set on the touch being dragged, so `notification` has no effect on a
            // touch whose movement is not reported.
            listener.onDrag.Add([=, this](const MouseOrTouch& touch) {
                addEvent(fmt::format("{}", std::round(touch.delta.x)));
                UICamera::currentTouch->clickNotification = notification;
            });
            listener.onDrop.Add([=](host::SceneObject& draggedObject) { addEvent("got " + draggedObject.name); });
            listener.onInput.Add([=](const std::string& text) { addEvent(text); });
            listener.onKey.Add([=](int key) { addEvent(fmt::format("key{}", key)); });
        }
    }
    ~WidgetInputTest() override {
        UICamera::EnableProcessTouch = UICamera::EnableProcessOthers = UICamera::useMouse = true;
        host::Input::now = {};
    }
    void TouchWithButton(Touch::Phase phase, Vec2 at, int64_t button = Touch::kRightButton) {
        player.engine.RunFrame({.otherButtonTouches = {{phase, button, player.canvas.ToPixels(at)}}}, 1 / 60.0, false);
    }
    void Press(host::Key key, bool isDown = true) {
        host::Input input;
        (isDown ? input.pressedKeys : input.releasedKeys)[size_t(key)] = true;
        player.engine.RunFrame(input, 0.1, false);
    }
    std::string TakeEvents() { return std::exchange(events, ""); }

    MouseOrTouch::ClickNotification notification = MouseOrTouch::Always;
    std::string events;
};

TEST_F(WidgetInputTest, ReportsEachStepOfTouch) {
    Tap({-100, 0});
    EXPECT_EQ(TakeEvents(), "a:down a:up a:on a:click ");
    // Pressing another widget deselects the old one before the new one gets its down; the new
    // selection follows the release and comes before the click.
    Tap({100, 0});
    EXPECT_EQ(TakeEvents(), "a:off b:down b:up b:on b:click ");
    Tap({0, 200});
    EXPECT_EQ(TakeEvents(), "b:off ");

    // `moves` holds distances from the start at x = -140, not steps. With 30, 41, 45 the first
    // goes unreported, 41 arrives as the whole distance since the press, and 45 as a step of 4.
    // The rows 60 and 70, 60 end at the same point but differ in the click, so BasedOnDelta does
    // not go by the final distance. A move of 200 ends at x = 60, inside b, which gets a drop.
    struct {
        MouseOrTouch::ClickNotification notification;
        std::vector<float> moves;
        const char* expectedEvents;
    } cases[] = {
        {MouseOrTouch::Always, {30}, "a:down a:up a:on a:click "},
        {MouseOrTouch::Always, {30, 41, 45}, "a:down a:41 a:4 a:up a:on a:click "},
        {MouseOrTouch::BasedOnDelta, {60}, "a:down a:60 a:up a:on a:click "},
        {MouseOrTouch::BasedOnDelta, {70, 60}, "a:down a:70 a:-10 a:up a:on "},
        {MouseOrTouch::None, {45}, "a:down a:45 a:up a:on "},
        {MouseOrTouch::Always, {200}, "a:down a:200 a:up b:got a "},
    };
    for (auto& [clickNotification, moves, expectedEvents] : cases) {
        notification = clickNotification;
        TouchDown({-140, 0});
        for (float x : moves) Move({-140 + x, 0});
        TouchUp({-140 + moves.back(), 0});
        EXPECT_EQ(TakeEvents(), expectedEvents);
        // Deselects the widget, so that the next row logs "a:on" again, and discards the "a:off"
        // this causes.
        Tap({0, 200});
        TakeEvents();
    }
    notification = MouseOrTouch::Always;
    TouchDown({-60, 0}), Move({10, 0}), Move({-35, 0}), TouchUp({-35, 0});  // released outside, but near the start
    EXPECT_EQ(TakeEvents(), "a:down a:70 a:-45 a:up a:on a:click ");
}

TEST_F(WidgetInputTest, TracksFingersSeparately) {
    Touch(Touch::Began, {-100, 0}, 1), Touch(Touch::Began, {100, 0}, 2);
    // Finger 2 moves 45 units vertically, far enough to count as a drag, yet logs 0 for x. Finger
    // 1 moves 49.5, which std::round turns into 50.
    Touch(Touch::Moved, {100, 45}, 2), Touch(Touch::Moved, {-50.5, 0}, 1);
    EXPECT_EQ(TakeEvents(), "a:down b:down b:0 a:50 ");
    // A cancelled touch and one cut off by locking the canvas both end with an up, without a
    // select or click.
    Touch(Touch::Cancelled, {100, 45}, 2);
    player.canvas.Lock(true);
    player.canvas.Lock(false);
    EXPECT_EQ(TakeEvents(), "b:up a:up ");
}

TEST_F(WidgetInputTest, KeysGoToSelectedObject) {
    player.PressKey(host::Key::Left);
    Tap({100, 0});
    TakeEvents();
    player.Type("é");
    player.PressKey(host::Key::Backspace);
    // W arrives as the Up key. Return acts as a press and click on the selected object, with no
    // second "on" because b is already selected.
    player.PressKey(host::Key::W);
    player.PressKey(host::Key::Return);
    host::Input input;
    input.releasedKeys[size_t(host::Key::Return)] = true;
    player.engine.RunFrame(input, 0.1, false);
    EXPECT_EQ(TakeEvents(), fmt::format("b:é b:\b b:key{} b:down b:up b:click ", int(host::Key::Up)));
    // With EnableProcessOthers off, Tab is not delivered, but Escape still deselects, without a
    // key event. With it on, Escape is reported first and deselects afterwards, so the Tab that
    // follows finds no receiver.
    UICamera::EnableProcessOthers = false;
    player.PressKey(host::Key::Tab);
    EXPECT_EQ(TakeEvents(), "");
    player.PressKey(host::Key::Escape);
    EXPECT_EQ(TakeEvents(), "b:off ");
    UICamera::EnableProcessOthers = true;
    UICamera::SetSelectedObject(layoutRoot->Find("a"));
    player.PressKey(host::Key::Escape);
    player.PressKey(host::Key::Tab);
    EXPECT_EQ(TakeEvents(), fmt::format("a:on a:key{} a:off ", int(host::Key::Escape)));
}

TEST_F(WidgetInputTest, ControllerPressesSelectedObject) {
    Tap({100, 0});
    TakeEvents();
    Press(host::Key::Button0), Press(host::Key::Button0, false);
    EXPECT_EQ(TakeEvents(), "b:down b:up b:click ");
    Press(host::Key::Button1);
    EXPECT_EQ(TakeEvents(), fmt::format("b:key{} b:off ", int(host::Key::Escape)));
}

TEST_F(WidgetInputTest, MouseButtonsAreSeparatePointers) {
    TouchWithButton(Touch::Began, {-100, 0}), TouchWithButton(Touch::Began, {100, 0}, Touch::kMiddleButton);
    TouchWithButton(Touch::Moved, {-60, 0}),
        TouchWithButton(Touch::Moved, {-59, 0});  // at the drag threshold, then beyond it
    EXPECT_EQ(TakeEvents(), "a:down b:down a:41 ");
    // a is selected by its own release, when b is already pressed, so here "a:off" comes with b's
    // release rather than with its press.
    TouchWithButton(Touch::Ended, {-59, 0}), TouchWithButton(Touch::Ended, {100, 0}, Touch::kMiddleButton);
    EXPECT_EQ(TakeEvents(), "a:up a:on a:click b:up a:off b:on b:click ");
    TouchWithButton(Touch::Began, {0, 300}), TouchWithButton(Touch::Ended, {0, 300});  // a click outside both widgets
    EXPECT_EQ(TakeEvents(), "b:off ");
    TouchWithButton(Touch::Began, {-100, 0});
    player.canvas.Lock(true);
    TouchWithButton(Touch::Ended, {-100, 0});
    player.canvas.Lock(false);
    EXPECT_EQ(TakeEvents(), "a:down a:up ");

    host::Input::now.mouse = player.canvas.ToPixels({100, 0});
    EXPECT_EQ(UICamera::hoveredObject(), layoutRoot->Find("b"));
    // With useMouse off, a button press and a touch with id 0 both go unreported although b lies
    // under them, and hovering finds nothing.
    UICamera::useMouse = false;
    TouchWithButton(Touch::Began, {100, 0}), Touch(Touch::Began, {100, 0}, 0);
    EXPECT_EQ(TakeEvents(), "");
    EXPECT_FALSE(UICamera::hoveredObject());
}

TEST_F(WidgetInputTest, CodeCanSimulateTouches) {
    // The number sets how long the touch lasts: 1 completes the press and click within the call,
    // while 3 presses at once and releases during the second Run after it.
    UICamera::SetCustomInput(*layoutRoot->Find("a"), 1);
    EXPECT_EQ(TakeEvents(), "a:down a:up a:on a:click ");
    UICamera::SetCustomInput(*layoutRoot->Find("b"), 3);
    EXPECT_EQ(TakeEvents(), "a:off b:down ");
    player.Run();
    EXPECT_EQ(TakeEvents(), "");
    player.Run();
    EXPECT_EQ(TakeEvents(), "b:up b:on b:click ");
}

// Where two widgets overlap, a touch reaches the topmost visible one.
TEST_F(WidgetTouchTest, ReachesTopmostVisibleWidget) {
    // The strings are pasted into the tags of the two panels and their textures. With nothing set,
    // the later panel wins. The clipping row leaves b open from x = 70 to 110 (90 ± 20), so at x =
    // 0 the ray passes on to a.
    struct {
        const char *panelA, *a, *panelB, *b, *topmostName;
    } cases[] = {
        {"", "", "", "", "b"},
        {"sorting='1'", "", "", "", "a"},
        {"", "z='-1'", "", "", "b"},  // the order of the panels counts first
        {"", "", "clipping='1' clipSize='40,40' clipCenter='90,0'", "", "a"},
        {"", "", "visible='false'", "", "a"},
        {"", "", "add='Group' touches='false'", "", "a"},
    };
    for (auto& [panelA, a, panelB, b, topmostName] : cases) {
        Show(fmt::format(R"(<UIRoot><UIPanel {}><UITexture name="a" size="50,50" add="UICollider" {}/></UIPanel>
            <UIPanel {}><UITexture name="b" size="50,50" add="UICollider" {}/></UIPanel></UIRoot>)",
                         panelA, a, panelB, b));
        auto* hitObject = UICamera::Raycast(player.canvas.ToPixels({0, 0}));
        EXPECT_EQ(hitObject ? hitObject->name : "", topmostName) << panelA << a << panelB;
        Get<UICollider>(topmostName).enabled = false;
        player.Run();
        EXPECT_NE(UICamera::Raycast(player.canvas.ToPixels({0, 0})), hitObject);
        layoutRoot->DestroyNow();
    }
    // The clip area reaches from -20 to 20, so x = 30 misses although the texture extends to 45.
    // The raycast also leaves its result in the panel's isHit.
    Show(R"(<UIPanel clipping="1" clipSize="40,40"><UITexture size="90,90" add="UICollider"/></UIPanel>)");
    EXPECT_FALSE(UICamera::Raycast(player.canvas.ToPixels({30, 0})));
    EXPECT_FALSE(layoutRoot->Get<UIPanel>()->isHit);
    EXPECT_TRUE(UICamera::Raycast(player.canvas.ToPixels({10, 0})));
    EXPECT_TRUE(layoutRoot->Get<UIPanel>()->isHit);
    UICamera::EnableProcessMouse = UICamera::EnableProcessTouch = false;
    player.Run();
    EXPECT_FALSE(UICamera::Raycast(player.canvas.ToPixels({10, 0})));
    UICamera::EnableProcessMouse = UICamera::EnableProcessTouch = true;
}

TEST_F(WidgetTouchTest, ButtonsShowTheirStateAndUpdateTheirArea) {
    Show(R"(<UIPanel><Box pos="10,20" name="target"/>
        <UITexture name="other" pos="200,0" size="10,10" add="UICollider"/>
        <UISprite name="button" pos="10,20" size="100,40" spriteName="white" add="UICollider UIButton UIButtonCode"/>
        </UIPanel>)");
    auto& button = Get<UIButton>("button");
    const float& shade = Get<UISprite>("button").color.r;
    TouchDown({0, 0});
    player.Run(0.3);
    EXPECT_EQ(shade, 0.5f);
    TouchUp({0, 0});
    player.Run(0.3);
    EXPECT_EQ(shade, 1);
    button.SetEnabled(false, true);
    EXPECT_EQ(shade, 0.5f);
    button.SetEnabled(true, true);
    button.PressColor(true);
    player.Run(0.1);
    // Deactivating the object in mid-press restores the colour at once; disabling just the
    // component is checked after a frame.
    button.object().SetActive(false);
    EXPECT_EQ(shade, 1);
    button.object().SetActive(true);
    button.PressColor(true);
    player.Run(0.1);
    button.enabled = false;
    player.Run();
    EXPECT_EQ(shade, 1);

    auto& code = Get<UIButtonCode>("button");
    // A 100 by 40 button centred on (10, 20) spans 10 - 50 = -40 to 60 and 20 - 20 = 0 to 40.
    EXPECT_EQ(code.rect.min, (Vec2{-40, 0}));
    EXPECT_EQ(code.rect.max, (Vec2{60, 40}));
    for (const bool isDynamic : {false, true}) {  // whether activating the button updates its area
        code.isDynamic = isDynamic, code.rect = {{0, 0}, {5, 5}};
        code.object().SetActive(false), code.object().SetActive(true);
        EXPECT_EQ(code.rect.max, isDynamic ? (Vec2{60, 40}) : (Vec2{5, 5}));
    }
    code.SetButtonCollider(&Get<UICollider>("other"));
    EXPECT_EQ(code.rect.min, (Vec2{195, -5}));
}

}
