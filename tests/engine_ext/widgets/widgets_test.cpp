/*
 * Shows layouts with widgets for numbers, titles, lists, culling and scrolling, lets the player
 * run for a set time, and compares positions and active flags with values worked out by hand. Show
 * builds the widget, GetX and GetActiveFlags read parts of it by name, and the player's Run,
 * Press, Flick and Drag stand in for time and touches. Names are searched in the whole scene, so a
 * test that shows a second layout with the same names destroys the first one. Times are chosen to
 * fall between two changes rather than on one.
 */
#include "engine_ext/widgets/accordion.h"
#include "engine_ext/widgets/effect/scroll_rect_ext.h"
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/motion/animation_clips.h"
#include "engine_ext/widgets/motion/color_animation.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "engine_ext/widgets/number_box.h"
#include "engine_ext/widgets/rect_culling.h"
#include "engine_ext/widgets/register.h"
#include "engine_ext/widgets/sprite_animation.h"
#include "engine_ext/widgets/ui_extension.h"
#include "host/canvas/group.h"
#include "host/device/device.h"
#include "numbered_sprites.h"
#include "support/own_layouts.h"

#include <fmt/format.h>

namespace velmorine {

using host::Vec2;

class WidgetsTest : public testing::Test {
protected:
    template <class T> T& Show(const std::string& layout) { return *host::Show(player, layout).GetInChildren<T>(); }
    float GetX(const char* name) { return player.scene.root.Find(name)->box.pos.x; }
    // Returns one digit for each name in the given order, so "10" means that the first object is
    // active and the second isn't.
    std::string GetActiveFlags(std::initializer_list<const char*> names) {
        std::string flags;
        for (const char* name : names) flags += player.scene.root.Find(name)->isActive() ? '1' : '0';
        return flags;
    }

    // Must stay above `player`: widgets have to be registered before a layout uses them.
    const bool isRegistered = (RegisterEngineWidgets(), true);
    Player player;
};

TEST_F(WidgetsTest, RectanglesArePlacedByTheirEdges) {
    // With its pivot at the left, the mask covers x from 0 to 300 and y from -100 to 100. The part
    // is anchored to the upper right corner, which the edge functions have to compensate for.
    auto& mask = Show<host::Mask>(
        R"(<Box size="300,200" pivot="0,0.5" add="Mask"><Box name="part" anchor="1,1" size="100,40"/></Box>)");
    host::SceneObject* part = mask.object().Find("part");
    UIExtension::SetLeftTopPosition(part, {10, 20});
    // A left edge at 10 plus half the width of 100 gives 60, and a top edge at 20 less half the
    // height of 40 gives 0.
    EXPECT_EQ(UIExtension::GetPositionOfPivot(*part), (Vec2{60, 0}));
    EXPECT_EQ(part->worldPosition(), (Vec2{60, 0}));
    // From here on the position refers to the upper right corner of the part.
    part->box.pivot = {1, 1};
    const Vec2 corner = part->worldPosition();
    UIExtension::SetSize(part, {120, 60});
    // Resizing keeps the pivot in place, so the part grows to the left and downwards.
    EXPECT_EQ(part->worldPosition(), corner);
    UIExtension::SetBottomPosition(part, -50);
    // The bottom edge lies at -50 and the height is 60, so the top edge, where the pivot is, lies
    // at 10.
    EXPECT_EQ(part->worldPosition(), (Vec2{corner.x, 10}));
}

TEST_F(WidgetsTest, NumberBoxShowsDigits) {
    std::string digits;
    for (int i = 0; i < 5; ++i) digits += fmt::format(R"(<Image bind="elements[{}]" size="20,30"/>)", i);
    auto& box = Show<NumberBox>(
        R"(<NumberBox size="200,30" value="99" spacing="2" commaSpacingBefore="1"
        commaSpacingAfter="1" signPadding="4" add="SpritesComponent"><Box bind="alignBase">)" +
        digits + R"(<Image bind="commas[0]" size="6,30"/></Box><Image bind="signs[0]" size="30,30"/></NumberBox>)");
    box.object().Get<SpritesComponent>()->sprites = MakeNumberedSprites(10);
    // Element 0 holds the last digit, so each further digit is put in front.
    const auto readDigits = [&] {
        std::string visibleDigits;
        for (auto& element : box.elements)
            if (element->object().isActive()) visibleDigits = NumberOn(element) + visibleDigits;
        return visibleDigits;
    };
    // There are five digit images. Filling with nine zeros therefore stops at five digits, and a
    // value that is too large shows as 99999. The comma appears as soon as more than three digits
    // are shown, even if they are filling zeros.
    const struct {
        uint32_t value;
        int fillZero;
        std::string expectedDigits;
        bool hasComma;
    } cases[] = {{7, 0, "7", false},     {0, 0, "0", false},      {5, 3, "005", false},
                 {12, 9, "00012", true}, {1234, 0, "1234", true}, {4'294'967'295, 0, "99999", true}};
    for (auto& [value, fillZero, expectedDigits, hasComma] : cases) {
        box.fillZero = fillZero;
        box.SetValue(value);
        EXPECT_EQ(readDigits(), expectedDigits);
        EXPECT_EQ(GetActiveFlags({"commas[0]"}), hasComma ? "1" : "0") << expectedDigits;
    }

    box.SetValue(1234);
    box.SetSelectedSign(0);
    // Four digits with three gaps take 86, the comma takes 6 plus 1 on either side, and the sign
    // takes 30 plus a padding of 4: 128 in total.
    EXPECT_FLOAT_EQ(box.ActualWidth(), 4 * 20 + 3 * 2 + 8 + 34);
    // Of the 200 units 72 stay free. The base is shifted by all of them for Left, by half for
    // Center and not at all for Right.
    for (auto [align, x] : {std::pair{NumberBox::AlignType::Left, -72},
                            {NumberBox::AlignType::Center, -36},
                            {NumberBox::AlignType::Right, 0}}) {
        box.SetAlign(align);
        EXPECT_FLOAT_EQ(GetX("alignBase"), x);
    }

    box.enabled = false, player.Run();
    // The value is set while the box is disabled. It must not make parts visible, but it must be
    // there once the box is enabled again.
    box.SetValue(4321);
    EXPECT_EQ(readDigits(), "");
    EXPECT_EQ(GetActiveFlags({"commas[0]", "signs[0]"}), "00");
    box.enabled = true, player.Run();
    EXPECT_EQ(readDigits(), "4321");
    EXPECT_EQ(GetActiveFlags({"commas[0]", "signs[0]"}), "11");
}

TEST_F(WidgetsTest, SpriteAnimationLoopsOrStops) {
    auto& animation =
        Show<SpriteAnimation>(R"(<SpriteAnimation add="SpritesComponent"><Image bind="target"/></SpriteAnimation>)");
    // The assignment yields a reference to the component's own list, so the sprite appended below
    // is seen by the animation.
    auto& sprites = animation.object().Get<SpritesComponent>()->sprites = MakeNumberedSprites(3);
    sprites.emplace_back();
    // Sets the index directly and runs a frame, in which the animation picks the sprite.
    const auto numberAt = [&](float index) {
        animation.currentIndex = index;
        player.Run();
        return NumberOn(animation.target);
    };
    // Fractions are cut off, and indexes outside the list are limited to its ends, so -5 becomes
    // 0.
    EXPECT_EQ(numberAt(2.9f), "2");
    EXPECT_EQ(numberAt(-5), "0");
    EXPECT_EQ(numberAt(7), "0");  // the last sprite is empty, so the image doesn't change
    animation.isCircular = true;
    // With four sprites, 5 wraps to 1 and -2 wraps to 2.
    EXPECT_EQ(numberAt(5), "1");
    EXPECT_EQ(numberAt(-2), "2");
}

TEST_F(WidgetsTest, OnlyLongTitlesScroll) {
    auto& title = Show<FlowTitle>(
        R"(<FlowTitle size="200,30" textDistance="50" waitTime="1" movespeed="100" isCenterText="true"><Text bind="firstText" anchor="0,0.5"/><Text bind="secondText" anchor="0,0.5"/></FlowTitle>)");
    title.SetText("Short");
    player.Run(2);
    // A title that fits needs no second copy, and its centre lies in the middle of the 200 units.
    EXPECT_EQ(GetActiveFlags({"firstText", "secondText"}), "10");
    EXPECT_FLOAT_EQ(GetX("firstText"), 100);

    title.SetText("A title that is a good deal longer than its place");
    // The second copy follows the first at the text's width plus textDistance. The width is read
    // after SetText, since it depends on the new text.
    const float loopLength = title.firstText->PreferredWidth() + 50;
    // Still within the waiting time of one second, so nothing has moved.
    player.Run(0.9);
    EXPECT_FLOAT_EQ(GetX("firstText"), 0);
    EXPECT_FLOAT_EQ(GetX("secondText"), loopLength);
    player.Run(60);
    // After a minute either copy may be in front, so the checks use the distance and the smaller
    // and larger position instead of naming one.
    EXPECT_NEAR(std::abs(GetX("secondText") - GetX("firstText")), loopLength, 0.1);
    EXPECT_GT(std::max(GetX("firstText"), GetX("secondText")), 0);
    // One copy is at or left of the start and the other right of it, so the title has no hole.
    EXPECT_LT(std::min(GetX("firstText"), GetX("secondText")), 0.1);

    title.userDirection = 1;  // reverses the direction while scrolling
    const float previousX = GetX("firstText");
    player.Run(0.1);
    EXPECT_GT(GetX("firstText"), previousX);
    player.Run(60);
    EXPECT_NEAR(std::abs(GetX("secondText") - GetX("firstText")), loopLength, 0.1);
    EXPECT_LT(std::min(GetX("firstText"), GetX("secondText")), 0.1);
    // When moving right, the copy on the left must not lag by more than one loop, or a gap would
    // open.
    EXPECT_GT(std::min(GetX("firstText"), GetX("secondText")), -loopLength - 0.1);
}

TEST_F(WidgetsTest, TitlesAdaptToTheirCurrentWidth) {
    const std::string texts = R"(<Text bind="firstText" anchor="0,0.5" text="A title of some length"/>
        <Text bind="secondText" anchor="0,0.5"/>)";
    const host::OwnLayouts layouts;
    layouts.Write("own", R"(<FlowTitle size="100,30">)" + texts + "</FlowTitle>");
    auto object = host::LoadLayout("own");
    // At a width of 100 this text needs two copies, as the end of the test shows. The 600 passed
    // here counts instead of the box.
    object->Get<FlowTitle>()->SetText("A title of some length", 600);  // sets the text before the title is first shown
    player.scene.root.AddChild(std::move(object)), player.Run();
    EXPECT_EQ(GetActiveFlags({"firstText", "secondText"}), "10");
    player.scene.root.Find("firstText")->parent()->DestroyNow();

    // The title has no width of its own and gets 600 from the stretching column, so the text must
    // be measured against the width after layout.
    auto& column = Show<host::Column>(R"(<Column size="600,100" stretch="true"><FlowTitle size="0,30">)" + texts +
                                      "</FlowTitle></Column>");
    EXPECT_EQ(GetActiveFlags({"firstText", "secondText"}), "10");
    // Narrowing the column changes the title's width without a new SetText, and the title must
    // still begin to scroll.
    column.object().box.size.x = 100, player.Run();
    EXPECT_EQ(GetActiveFlags({"firstText", "secondText"}), "11");
}

TEST_F(WidgetsTest, AccordionOpensOneSectionAtATime) {
    for (const char* transition : {"Instant", "Tween"}) {
        const std::string section =
            R"( add="Column LayoutElement" minHeight="40"><Image name="{0}" touch="true" size="100,40"/><Box bind="childrenObject" size="100,60"/></AccordionElement>)";
        auto& list = Show<Accordion>(fmt::format(
            R"(<Column size="100,400" add="Accordion ToggleGroup" mayBeNone="true" transition="{}"><AccordionElement name="a" on="true"{}<AccordionElement name="b"{}</Column>)",
            transition, section, section));
        // Waits 0.4 seconds first, so that the "Tween" variant has reached its final heights as
        // well.
        const auto getHeights = [&] {
            player.Run(0.4);
            return Vec2{UIExtension::GetHeight(list.object().Find("a")),
                        UIExtension::GetHeight(list.object().Find("b"))};
        };
        // A closed section has the minimum height of 40, and an open one adds 60 for its children.
        EXPECT_EQ(getHeights(), (Vec2{100, 40}));
        EXPECT_TRUE(player.Press("b"));
        // Opening "b" closes "a", since both belong to one ToggleGroup.
        EXPECT_EQ(getHeights(), (Vec2{40, 100}));
        // Pressing the open section again closes it, which mayBeNone permits.
        EXPECT_TRUE(player.Press("b"));
        EXPECT_EQ(getHeights(), (Vec2{40, 40}));
        list.object().DestroyNow();
    }
}

TEST_F(WidgetsTest, CullingDeactivatesObjectsOutsideArea) {
    // The area ends at x = 568. With half a width of 50, the first box starts at 567 and overlaps
    // it by one unit, while the second starts at 568 and merely touches it.
    auto& culling = Show<RectCulling>(
        R"(<RectCulling><Box bind="cullRectTrans" size="1136,640"/><Box bind="list[0].target" name="inside" size="100,50" pos="617,0"/>
        <Box bind="list[1].target" name="outside" size="100,50" pos="618,0"/><Box bind="list[2].target" name="off" active="false"/></RectCulling>)");
    EXPECT_EQ(GetActiveFlags({"inside", "outside", "off"}), "100");
    // Scaling makes half the width 55, so the left edge moves to 563 and into the area.
    player.scene.root.Find("outside")->box.scale = {1.1f, 1};
    // The lower edge is now at 400 - 25 = 375, above the area's top at 320.
    player.scene.root.Find("inside")->box.pos = {0, 400};
    player.Run();
    EXPECT_EQ(GetActiveFlags({"inside", "outside", "off"}), "010");
    culling.type = RectCulling::TYPE::Expand;
    const Vec2 originalSize = std::exchange(host::Device::frameSize, {800, 600});
    const host::Rect area = culling.UpdateCullRect();
    // At 800 / 1136 pixels per unit the frame is 852 units high. The additional 212 all go to the
    // bottom: -320 - 212 = -532.
    EXPECT_NEAR(area.min.y, -532, 1e-3);
    EXPECT_NEAR(area.max.y, 320, 1e-3);
    EXPECT_NEAR(area.max.x, 568, 1e-3);
    host::Device::frameSize = originalSize;
    culling.UpdateEnables();  // excludes objects that are currently inactive
    // The object is back in the centre but stays inactive, because it was inactive when the list
    // was rebuilt.
    player.scene.root.Find("inside")->box.pos = {};
    player.Run();
    EXPECT_EQ(GetActiveFlags({"inside", "outside", "off"}), "010");

    culling.cullRectTrans = nullptr;  // the area is now an empty rectangle in the centre
    // At -40 the box reaches from -90 to 10 and surrounds the centre. At -50 it ends exactly at 0,
    // and touching isn't enough.
    for (auto& [x, expectedFlags] : {std::pair{-40, "1"}, {-50, "0"}}) {
        // Assigning a whole box also resets the scale of 1.1 set above.
        player.scene.root.Find("outside")->box = {.pos = {float(x), 20}, .size = {100, 50}};
        player.Run();
        EXPECT_EQ(GetActiveFlags({"outside"}), expectedFlags);
    }
}

TEST_F(WidgetsTest, EnableComponentShowsObjectsInTurn) {
    auto& component =
        Show<EnableComponent>(R"(<EnableComponent><Box name="a"/><Box name="b"/><Box name="c"/></EnableComponent>)");
    component.EnableStart(1, 5);
    // Moves the samples to the middle of each one-second step, so small errors in the frame times
    // don't matter.
    player.Run(0.5);
    // After the last object the turn returns to the first.
    for (const char* expectedFlags : {"100", "010", "001", "100"}) {
        EXPECT_EQ(GetActiveFlags({"a", "b", "c"}), expectedFlags);
        player.Run(1);
    }
    component.EnableStop(2);
    player.Run(3);
    EXPECT_EQ(GetActiveFlags({"a", "b", "c"}), "001");
}

TEST_F(WidgetsTest, FollowersAdoptColourOneFrameAfterAnimationStops) {
    auto& colors = Show<ColorAnimation>(R"(<ColorAnimation alphaOnly="true"><Image bind="graphic"/>
        <Image bind="colorFollowers[0]" color="#FF0000"/><Clips bind="dependAnimation"/></ColorAnimation>)");
    colors.graphic->color = {0, 0, 1, 0.5f};
    player.Run();
    // The follower still has its old alpha in the first frame.
    EXPECT_EQ(colors.colorFollowers[0]->color, (host::Color{1, 0, 0, 1}));
    player.Run();
    // Because of alphaOnly just the 0.5 is taken over; the follower stays red and doesn't turn
    // blue.
    EXPECT_EQ(colors.colorFollowers[0]->color, (host::Color{1, 0, 0, 0.5f}));
}

TEST_F(WidgetsTest, ScrollingReportsDragsAndStaysWithinItsLimits) {
    auto& view = Show<ScrollRectExt>(
        R"(<ScrollRectExt size="300,300" useMaxClamped="true" maxClampedPosition="0,200"><Box bind="content" size="300,2000"/></ScrollRectExt>)");
    int beginCount = 0, endCount = 0;
    view.OnBeginDragHandler = [&] { ++beginCount; };
    view.OnEndVelocityHandler = [&](float) { ++endCount; };
    player.Flick({568, 250}, {568, 300});
    // The finger is up, but the content is still gliding, and the end is reported once the
    // velocity is used up.
    EXPECT_EQ(endCount, 0);
    player.Run(10);
    EXPECT_EQ(std::pair(beginCount, endCount), std::pair(1, 1));
    player.Drag({568, 200}, {568, 440});
    // The content could scroll by 2000 - 300 = 1700, but maxClampedPosition stops the drag of 240
    // at 200.
    EXPECT_FLOAT_EQ(view.position().y, 200);
}

}
