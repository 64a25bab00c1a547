/*
 * Tests how panels draw, clip, cull and arrange the widgets below them, and how the root sets the
 * screen units. A test shows a small XML layout, runs the player or renders a frame, and then
 * checks pixel colours or object states. ColorAt() reads the pixels of the last Render(), so a
 * change to the layout needs another Render() before its colour is checked. Positions count from
 * the centre of the screen, and the expected edges lie half a size to either side of an object's
 * position. Tests that change static settings put them back at the end.
 */
#include "widgets/panel.h"

#include "host/device/device.h"
#include "support/log_listener.h"
#include "widgets/image/sprite.h"
#include "widgets/input/camera.h"
#include "widgets/math.h"
#include "widgets/rect_culling.h"
#include "widgets/root.h"
#include "widgets/widget_test.h"

namespace velmorine {

using PanelTest = WidgetTest;

// The first widget is red, the second is blue.
TEST_F(PanelTest, SortsWidgetsByDistanceThenDepthThenTreeOrder) {
    // A smaller z is nearer and beats depth: with z 1 and depth 5, the red widget still ends up
    // below the blue one. With equal z the higher depth wins, and with equal depth the later
    // widget in the tree.
    struct {
        const char *firstAttributes, *secondAttributes, *topColor;
    } cases[] = {
        {"", "", blue},
        {"depth='1'", "", red},
        {"depth='1'", "depth='2'", blue},
        {"z='1' depth='5'", "", blue},
        {"z='-1'", "depth='5'", red},
    };
    for (auto& [firstAttributes, secondAttributes, topColor] : cases) {
        Show(fmt::format(R"(<UIPanel>
            <UISprite spriteName="white" size="50,50" color="#FF0000" {}/>
            <Box><UISprite spriteName="white" size="50,50" color="#0000FF" {}/></Box></UIPanel>)",
                         firstAttributes, secondAttributes));
        Render();
        EXPECT_EQ(ColorAt(0, 0), topColor) << firstAttributes << " and " << secondAttributes;
        // Removes the layout, so that its pixels can't affect the next case.
        layoutRoot->DestroyNow();
    }
}

TEST_F(PanelTest, PanelsBelowRootOverlapAsAWhole) {
    struct {
        // z decides first, then sorting, then tree order. The red sprite's depth of 7 doesn't lift
        // it above the other panel, because depth counts only within a panel.
        const char *firstAttributes, *secondAttributes, *topColor;
    } cases[] = {
        {"", "", blue}, {"sorting='1'", "", red}, {"z='1' sorting='1'", "", blue}, {"z='-1'", "sorting='1'", red}};
    for (auto& [firstAttributes, secondAttributes, topColor] : cases) {
        Show(fmt::format(R"(<UIRoot>
            <UIPanel {}><UISprite spriteName="white" size="50,50" color="#FF0000" depth="7"/></UIPanel>
            <UIPanel {}><UISprite spriteName="white" size="50,50" color="#0000FF"/></UIPanel></UIRoot>)",
                         firstAttributes, secondAttributes));
        Render();
        EXPECT_EQ(ColorAt(0, 0), topColor) << firstAttributes << " and " << secondAttributes;
        layoutRoot->DestroyNow();
    }
}

namespace {
// Adds up the numbers it receives, so a message delivered twice would show in the sum.
struct Listener : host::Component {
    int sum = 0;
    void OnInput(int number) { sum += number; }
    static void VisitFields(auto& visit) { visit("OnInput", &Listener::OnInput); }
};
}

TEST_F(PanelTest, RootNotifiesAllObjectsBelowIt) {
    Show("<UIRoot><Box name='inner'/></UIRoot>");
    auto& listener = layoutRoot->Find("inner")->Add<Listener>();
    UIRoot::Broadcast("OnInput", {.number = 3});
    // The listener has no handler of this name, so its sum must stay at 3.
    UIRoot::Broadcast("OnOutput");
    EXPECT_EQ(listener.sum, 3);
}

// A mask clips to its bounding box on the screen, so parts of the image next to the rotated mask are visible too.
TEST_F(PanelTest, RotatedMaskShowsItsContent) {
    // Half the diagonal of the mask is 50 * 1.414 = 70.7, so 68 is just inside its bounding box
    // and 74 just outside. Without the rotation the mask would already end at 50.
    Show(R"(<Box size="100,100" angle="45" add="Mask"><Image art="white" size="300,300" color="#FF0000"/></Box>)");
    Render();
    for (float x : {-68.f, 0.f, 68.f}) EXPECT_EQ(ColorAt(x, 0), red) << x;
    EXPECT_EQ(ColorAt(74, 0), transparent);
}

TEST_F(PanelTest, InheritsOpacityAndClipping) {
    // The mask ends at x = 100. The panel is at 90, so the blue sprite spans 60 to 120 and loses
    // its last 20 units, while the Image spans 80 to 100.
    Show(R"(<Box size="200,200" add="Group Mask" alpha="0.2">
        <UIPanel name="panel" pos="90,0">
            <Image art="white" size="20,20" color="#FF0000"/>
            <UISprite name="sprite" spriteName="white" size="60,60" color="#0000FF"/>
            <Box name="inner" add="Group"><UISprite spriteName="white" pos="0,50" size="20,20"/></Box>
        </UIPanel></Box>)");
    Render();
    EXPECT_EQ(ColorAt(70, 0), "#0000FF33");     // this part is faded by the group
    EXPECT_EQ(ColorAt(110, 0), transparent);    // this part is cut off by the mask
    EXPECT_NE(ColorAt(90, 0), ColorAt(70, 0));  // the Image isn't a widget, so it is drawn on top
    // This sprite is below a second Group that sets no alpha, so it has the outer opacity: 0.2 *
    // 255 = 51, which is 33 in hex.
    EXPECT_EQ(ColorAt(90, 50), "#FFFFFF33");
    layoutRoot->Find("inner")->visible = false;
    // Disabling the component is enough to hide the panel's sprite; its object isn't touched.
    Get<UIPanel>("panel").enabled = false;
    Render();
    EXPECT_EQ(ColorAt(70, 0), transparent);
}

TEST_F(PanelTest, GroupOnSameObjectFadesItOnce) {
    for (const char* openingTag : {"<Group add='UIPanel'", "<UIPanel add='Group'", "<UIRoot add='Group UIPanel'"}) {
        // The closing tag takes its name from the opening one: the text after the bracket, up to
        // the first space.
        Show(fmt::format("{} alpha='0.2' size='9,9'><UISprite spriteName='white' size='50,50'/></{}>", openingTag,
                         std::string(openingTag + 1, strchr(openingTag, ' '))));
        Render();
        // Fading twice would give 0.2 * 0.2 * 255, about 10, so the alpha would be 0A instead of
        // 33.
        EXPECT_EQ(ColorAt(0, 0), "#FFFFFF33") << openingTag;
        layoutRoot->DestroyNow();
    }
}

TEST_F(PanelTest, ClipAreaHasSharpOrSoftEdges) {
    // The clip area is centred at 10 + 20 = 30, so it spans -20 to 80 across and -30 to 30
    // vertically. The points below lie 2 units to either side of these edges.
    Show(R"(<UIPanel pos="10,0" clipping="1" clipCenter="20,0" clipSize="100,60">
        <UISprite spriteName="white" size="400,400" color="#0000FF"/></UIPanel>)");
    auto& panel = *layoutRoot->Get<UIPanel>();
    Render();
    EXPECT_EQ(ColorAt(-18, 0), blue);
    EXPECT_EQ(ColorAt(-22, 0), transparent);
    EXPECT_EQ(ColorAt(78, 28), blue);
    EXPECT_EQ(ColorAt(78, 32), transparent);
    EXPECT_TRUE(panel.IsVisibleAt({78, 28}));
    EXPECT_FALSE(panel.IsVisibleAt({78, 32}));

    // The softness reaches inwards from the edges: on the left, the sprite fades in between -20
    // and 0.
    panel.clipping = UIPanel::SoftClip, panel.clipSoftness = {20, 10};
    Render();
    EXPECT_EQ(ColorAt(30, 0), blue);
    const std::string edge = ColorAt(-10, 0);  // halfway through the soft edge
    // The colours have equal length and upper-case digits, so comparing them as text compares
    // their hex values, with alpha as the last two digits.
    EXPECT_GT(edge, "#00007070");
    EXPECT_LT(edge, "#0000FF90");

    // The left edge is now at 10 - 2 * 30 = -50 and the fade is 40 wide, so -30 is halfway. With
    // an unscaled fade of 20, the sprite would already be opaque there.
    layoutRoot->box.scale = {2, 2};  // the soft edge is scaled too
    Render();
    EXPECT_LT(ColorAt(-30, 0), "#0000FF90");

    layoutRoot->box.scale = {1, 1}, panel.clipSize = {};  // an empty size means the whole screen
    Render();
    EXPECT_EQ(ColorAt(78, 32), blue);
}

TEST_F(PanelTest, DeactivatesObjectsOutsideClipArea) {
    // Half the padding goes to each side, so the limit is 100 + 10 = 110. The left edge of the
    // near sprite is at 105 and that of the far one at 115.
    Show(R"(<UIPanel clipping="1" clipSize="200,100" add="UIRectCulling" Padding="20,0">
        <Box name="near" pos="155,0"><UISprite spriteName="white" size="100,20"/></Box>
        <Box name="far" pos="165,0"><UISprite spriteName="white" size="100,20"><Box name="label"/></UISprite></Box>
        </UIPanel>)");
    auto& culling = *layoutRoot->Get<UIRectCulling>();
    culling.IsDynamicLayout = true;
    for (auto& child : layoutRoot->children()) culling.Add(*child, true);
    player.Run();
    EXPECT_TRUE(layoutRoot->Find("near")->isActive());
    EXPECT_FALSE(layoutRoot->Find("far")->isActive());
    // A culled object must still be measured while it is inactive, or it could never come back.
    layoutRoot->Find("far")->box.pos.x = 0;
    player.Run();
    EXPECT_TRUE(layoutRoot->Find("far")->isActive());

    auto& panel = *layoutRoot->Get<UIPanel>();
    panel.ResetRectCulling();
    culling.AddParents(*layoutRoot->Find("label"), true);  // the label itself has no widget
    EXPECT_TRUE(layoutRoot->Find("label")->isActive());
    // The sprite around the label starts at 115 again, beyond the limit of 110, so the label must
    // go inactive with it.
    layoutRoot->Find("far")->box.pos.x = 165;
    player.Run();
    EXPECT_FALSE(layoutRoot->Find("label")->isActive());
}

TEST_F(PanelTest, ReactivatesCulledObjects) {
    Show(R"(<UIPanel clipSize="200,100" clipCenter="400,0"><Box name="empty"/>
        <UISprite name="own" spriteName="white" size="100,20"/></UIPanel>)");
    auto& panel = *layoutRoot->Get<UIPanel>();
    host::SceneObject &sprite = *layoutRoot->Find("own"), &emptyBox = *layoutRoot->Find("empty");
    panel.AddCullingObjects({sprite, emptyBox}, false);
    auto& culling = panel.OpenRectCulling();
    culling.IsDynamicLayout = true, culling.Padding = {500, 0};
    // The cases run in turn on the same objects, so an object culled in one case must return in a
    // later one. Without clipping, the screen ends at 568 and the padding doesn't count: at 620
    // the sprite starts at 570, at 610 it starts at 560. With clipping, the area of 300 to 500
    // grows by 250 on each side and starts at 50. The sprite then ends at 49 or 51, and the empty
    // box at 0 is outside.
    const struct {
        float x;
        UIPanel::Clipping clipping;
        bool isSpriteActive, isBoxActive;
    } cases[] = {{0, UIPanel::None, true, true},  // without clipping, the whole screen counts
                 {620, UIPanel::None, false, true},
                 {610, UIPanel::None, true, true},
                 {-1, UIPanel::HardClip, false, false},
                 {1, UIPanel::HardClip, true, false}};
    for (auto& [x, clipping, isSpriteActive, isBoxActive] : cases) {
        sprite.box.pos.x = x, panel.clipping = clipping;
        player.Run(0.05);
        EXPECT_EQ(sprite.isActive(), isSpriteActive) << x;
        EXPECT_EQ(emptyBox.isActive(), isBoxActive) << x;
    }
    // Once culling is closed, even an object far outside the clip area and the screen must stay
    // active.
    panel.CloseRectCulling();
    sprite.box.pos.x = 2000;
    player.Run();
    EXPECT_TRUE(sprite.isActive());
}

TEST_F(PanelTest, ListsItsWidgets) {
    Show(R"(<UIPanel clipping="1" clipSize="200,100">
        <UISprite name="near" spriteName="white" pos="140,0" size="100,20" depth="1"/>
        <Box z="1"><UISprite name="far" spriteName="white" pos="160,0" size="100,20" depth="5"/></Box>
        <UISprite name="off" spriteName="white" active="false"/>
        <UIPanel><UISprite name="other" spriteName="white"/></UIPanel></UIPanel>)");
    auto& panel = *layoutRoot->Get<UIPanel>();
    auto &nearSprite = Get<UISprite>("near"), &farSprite = Get<UISprite>("far"), &inactiveSprite = Get<UISprite>("off");
    // The inactive sprite isn't listed, nor is the one that belongs to the nested panel.
    EXPECT_EQ(panel.widgets().size(), 2u);
    // The list doesn't follow z: `far` comes after `near` here, although CompareFunc() below puts
    // it first.
    EXPECT_EQ(panel.FindWidgetIndex(farSprite), 1);
    EXPECT_EQ(panel.FindWidgetIndexByTrans(*layoutRoot->Find("near")), 0);
    EXPECT_EQ(panel.FindWidgetIndexByTrans(*layoutRoot->Find("other")), -1);
    // The clip area ends at 100. The near sprite starts at 90 and the far one at 110.
    EXPECT_TRUE(panel.IsVisible(nearSprite));
    EXPECT_FALSE(panel.CheckVisible(farSprite));
    // CheckVisible() accepts an inactive widget, while IsVisible() also needs the widget to be
    // shown.
    EXPECT_TRUE(panel.CheckVisible(inactiveSprite));
    EXPECT_FALSE(panel.IsVisible(inactiveSprite));
    layoutRoot->visible = false;
    EXPECT_FALSE(panel.IsVisible(nearSprite));

    EXPECT_EQ(UIWidget::CompareFunc(farSprite, nearSprite), -1);  // `farSprite` has a higher z
    // Both have the same z, so the depth of 1 puts `nearSprite` later.
    EXPECT_EQ(UIWidget::CompareFunc(nearSprite, inactiveSprite), 1);
    EXPECT_EQ(UIWidget::CompareFunc(inactiveSprite, inactiveSprite), 0);
}

TEST_F(PanelTest, WidgetsShareLayerOfTheirPanel) {
    Show(R"(<UIPanel name="all"><UISprite name="a" spriteName="white" size="9,9" add="UICollider"/>
        <UIPanel name="inner"><UISprite name="b" spriteName="white"/></UIPanel></UIPanel>)");
    const auto layerOf = [&](const char* name) { return layoutRoot->Find(name)->layer; };
    LogListener log;
    // A new layer on the panel passes to its own widgets without a warning. The sprite `b` keeps
    // layer 0, because the nested panel manages it.
    layoutRoot->layer = 3;
    player.Run();
    EXPECT_EQ(layerOf("a"), 3);
    EXPECT_EQ(layerOf("b"), 0);
    EXPECT_EQ(log.lines, "");
    // A layer set on the widget itself is undone in the next run, and the log names both objects
    // and both layers.
    layoutRoot->Find("a")->layer = 5;
    player.Run();
    EXPECT_EQ(layerOf("a"), 3);
    EXPECT_EQ(log.lines,
              "You can't place widgets on a layer different than the UIPanel that manages them.\n"
              "If you want to move widgets to a different layer, parent them to a new panel instead.\n"
              "a, panel:all, a.layer:5, panel.layer:3\n");

    const host::Vec2 middle = player.canvas.ToPixels({});
    EXPECT_EQ(UICamera::Raycast(middle), layoutRoot->Find("a"));
    // Clears the bit of layer 3, which the collider's object is on, so the same point no longer
    // hits anything.
    UICamera::eventReceiverMask = ~(1u << 3);
    player.Run();
    EXPECT_EQ(UICamera::Raycast(middle), nullptr);
    // The mask is static, so it would stay changed for later tests.
    UICamera::eventReceiverMask = ~0u;
}

TEST_F(PanelTest, RootDefinesScreenUnits) {
    // The screen is 640 pixels high, so with a manual height of 320 a unit is 2 pixels. The sprite
    // is 100 pixels wide and ends at 50.
    Show(R"(<UIRoot automatic="false" manualHeight="320"><UIPanel clipping="1">
        <UISprite name="sprite" spriteName="white" size="50,50" color="#0000FF"/></UIPanel></UIRoot>)");
    Render();
    EXPECT_EQ(ColorAt(48, 0), blue);
    EXPECT_EQ(ColorAt(52, 0), transparent);
    layoutRoot->Find("sprite")->box.size = {900, 900};
    Render();
    EXPECT_EQ(ColorAt(566, 318), blue);  // the panel's clip area is the whole screen

    auto& root = *layoutRoot->Get<UIRoot>();
    // In automatic mode the height follows the screen up to a limit, here 1080 for a screen of
    // 2160. Otherwise it is the manual height. The adjustment is the units per pixel: 320 / 640 =
    // 0.5 and 320 / 160 = 2.
    const struct {
        float screenHeight;
        bool isAutomatic;
        int height;
        float adjustment;
    } cases[] = {{640, true, 640, 1}, {640, false, 320, 0.5f}, {160, false, 320, 2}, {2160, true, 1080, 0.5f}};
    for (auto& [screenHeight, isAutomatic, height, adjustment] : cases) {
        host::Device::frameSize.y = screenHeight, root.automatic = isAutomatic;
        EXPECT_EQ(root.activeHeight(), height);
        EXPECT_EQ(root.pixelSizeAdjustment(), adjustment);
    }
    // The frame size is shared by the whole process, so later tests need the old value.
    host::Device::frameSize = host::kReferenceSize;
}

TEST_F(PanelTest, TwoWidgetsAreCentredTogether) {
    Show(
        R"(<UIPanel><UISprite name="a" spriteName="white" size="100,9"/><UISprite name="b" spriteName="white" size="50,9"/>
        </UIPanel>)");
    // Together they take 100 + 10 + 50 = 160, from -80 to 80. The centre of `a` is at -80 + 50 =
    // -30, that of `b` at 80 - 25 = 55.
    const auto positions = WidgetMath::CalculateCenterLeftRight(Get<UISprite>("a"), Get<UISprite>("b"), 10);
    EXPECT_EQ(positions.posA, -30);
    EXPECT_EQ(positions.posB, 55);
}

TEST_F(PanelTest, MovesTargetsIntoClipArea) {
    // The sprite spans 40 to 140 in the panel, so it must move left by 40 to end at 100. The
    // panel's offset of 7 reveals a mix-up of spaces: 50 taken as a world position would leave the
    // list at 43.
    Show(R"(<UIPanel pos="7,0" clipping="1" clipSize="200,100">
        <Box name="list" pos="90,0" add="SpringPosition" worldSpace="true" enabled="false">
            <UISprite spriteName="white" size="100,300"/></Box></UIPanel>)");
    auto& panel = *layoutRoot->Get<UIPanel>();
    host::SceneObject& list = *layoutRoot->Find("list");
    // With false the list glides to its target over several frames, with true it jumps there at
    // once. The result tells whether a move was needed.
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, false));
    player.Run(0.1);
    EXPECT_LT(list.box.pos.x, 89);
    EXPECT_GT(list.box.pos.x, 51);
    player.Run(2);
    EXPECT_EQ(list.box.pos, (host::Vec2{50, 0}));  // taller than the clip area, so it sticks out on both sides
    EXPECT_FALSE(panel.ConstrainTargetToBounds(list, true));
    // The sprite now spans -120 to -20, so it has to move right by 20.
    list.box.pos.x = -70;
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, true));
    EXPECT_EQ(list.box.pos, (host::Vec2{-50, 0}));

    // These bounds decide instead of the list's own sprite. They stick out by 20, so both the
    // bounds and the list move left by 20, from -50 to -70.
    host::Rect bounds{{80, -10}, {120, 10}};
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, bounds, true));
    EXPECT_EQ(bounds.max, (host::Vec2{100, 10}));
    EXPECT_EQ(list.box.pos, (host::Vec2{-70, 0}));
}

TEST_F(PanelTest, FindsOrCreatesPanelOfObject) {
    Show("<Box><Box><Box name='deep'/></Box></Box>");
    host::SceneObject& innerObject = *layoutRoot->Find("deep");
    // The order matters: both failing searches must come before the call that creates a panel,
    // because they would find that one.
    EXPECT_FALSE(UIPanel::Find(innerObject, false));
    EXPECT_FALSE(UIPanel::Find(*layoutRoot));  // has no parent that could get a panel
    UIPanel* panel = UIPanel::Find(innerObject);
    ASSERT_TRUE(panel);
    // The new panel goes on the topmost box, not on the nearest parent.
    EXPECT_EQ(&panel->object(), layoutRoot);
    EXPECT_EQ(UIPanel::Find(innerObject), panel);
}

}
