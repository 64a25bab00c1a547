/*
 * Checks how rows, columns and grids place and size their children, and how an image fades. Each
 * test shows a layout in a Player and compares the resulting boxes with values worked out by hand.
 * Sizes flow outwards: a text reports what it needs, and the row or column around it adds spacing
 * and padding.
 */
#include "host/canvas/arrangement.h"

#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "support/own_layouts.h"

#include <fmt/format.h>

namespace velmorine::host {

class ArrangementTest : public testing::Test {
protected:
    static Rect GetArea(SceneObject& object) {  // relative to its parent's upper left corner
        const Vec2 size = object.box.size, pivot = object.box.pivot;
        // pos is the place of the pivot, and y points up. With a pivot of 0.5,0.5 and a size of
        // 20,30, the corner is 10 to the left of pos and 15 above it.
        const Vec2 corner = object.box.pos + size * Vec2{-pivot.x, 1 - pivot.y};
        return {corner, corner + size};
    }
    Player player;
};

TEST_F(ArrangementTest, PlacesVisibleChildren) {
    // Three children count. In the second case they need 3 * 20 + 2 * 10 = 80 of 200 units, so
    // aligned to the right they start at 120. The first grid has room for two cells of 40 with a
    // gap of 4, so the third goes to the next line at -(30 + 9). Three fixed columns take 120 of
    // 100 units and, when centred, start at -10.
    const struct {
        const char *arrangement, *child;
        Vec2 firstCorner, lastCorner;  // the upper left corners of the first and last child
    } cases[] = {
        {R"(<Row size="200,100" spacing="10" padding="5,0,0,5">)", "20,30", {5, -5}, {65, -5}},
        {R"(<Row size="200,100" spacing="10" align="1,0">)", "20,30", {120, -70}, {180, -70}},
        {R"(<Column size="100,200" spacing="5" align="0.5,1">)", "20,30", {40, 0}, {40, -70}},
        {R"(<Column size="100,200" align="0,0">)", "20,30", {0, -110}, {0, -170}},
        {R"(<Grid size="100,200" cell="40,30" spacing="4" rowSpacing="9" align="0,1">)", "1,1", {0, 0}, {0, -39}},
        {R"(<Grid size="100,200" cell="40,30" columns="3" align="0.5,1">)", "1,1", {-10, 0}, {70, 0}},
    };
    for (auto& testCase : cases) {
        const std::string child = fmt::format(R"(<Box size="{}"/>)", testCase.child),
                          tagStart(testCase.arrangement + 1, 3);
        const std::string name = tagStart == "Row" ? "Row" : tagStart == "Col" ? "Column" : "Grid";
        // The hidden and the ignored box must take no space; otherwise the last child would move.
        auto& parent =
            Show(player, testCase.arrangement + child + R"(<Box size="50,50" visible="false"/>)" + child +
                             R"(<Box size="9,9" add="LayoutElement" ignored="true"/>)" + child + "</" + name + ">");
        EXPECT_EQ(GetArea(*parent.children().front()).min, testCase.firstCorner) << testCase.arrangement;
        EXPECT_EQ(GetArea(*parent.children().back()).min, testCase.lastCorner) << testCase.arrangement;
    }
}

TEST_F(ArrangementTest, GrowsWithItsContent) {
    auto& bubble = Show(player, R"(
        <Column size="300,0" fitHeight="true" padding="10" spacing="6" stretch="true" add="Image" art="panel">
            <Text name="speech" size="0,0" fitHeight="true" text="한 줄"/>
            <Row name="row" fitWidth="true" size="0,40" spacing="4">
                <Text name="price" size="0,40" fitWidth="true" text="300"/>
                <Box name="icon" size="32,32" add="LayoutElement" preferred="40,-1"/>
            </Row>
        </Column>)");
    auto& speech = *bubble.Find("speech")->Get<Text>();
    const float line = speech.object().box.size.y;
    EXPECT_GT(line, 20);
    EXPECT_FLOAT_EQ(bubble.box.size.y, 20 + line + 6 + 40);
    // The column stretches its children to its own width less the padding, 300 - 2 * 10.
    EXPECT_FLOAT_EQ(speech.object().box.size.x, 280);
    speech.text = "공연을 보러 와 주셔서 정말 고마워요.";
    EXPECT_FLOAT_EQ(PreferredSize(bubble).y, 20 + 2 * line + 6 + 40);  // correct even before the next frame
    EXPECT_EQ(speech.LineCount(), 2);
    // Applies the new height at once instead of waiting for a frame.
    bubble.Get<Column>()->ApplyPreferredSize();
    EXPECT_FLOAT_EQ(bubble.box.size.y, 20 + 2 * line + 6 + 40);

    auto& price = *bubble.Find("price")->Get<Text>();
    EXPECT_FLOAT_EQ(bubble.Find("row")->box.size.x, price.PreferredWidth() + 4 + 40);
    EXPECT_FLOAT_EQ(GetArea(*bubble.Find("icon")).min.x, price.PreferredWidth() + 4);
    // The preferred width of 40 replaces 32, while -1 leaves the height as it was.
    EXPECT_EQ(bubble.Find("icon")->box.size, (Vec2{40, 32}));
}

TEST_F(ArrangementTest, FadingDoesNotChangeColour) {
    auto& image = *Show(player, R"(<Image art="star" color="pink@50"/>)").Get<Image>();
    image.SetNativeSize();
    EXPECT_EQ(image.object().box.size, (Vec2{96, 96}));
    image.CrossFadeAlpha(0, 1);
    player.Run(0.5);
    EXPECT_NEAR(image.fadeTint().a, 0.5f, 0.02);
    image.CrossFade({1, 0, 0, 1}, 1);  // continues from the current fade
    EXPECT_NEAR(image.fadeTint().a, 0.5f, 0.02);
    // Slightly longer than the fade, so that it has surely ended.
    player.Run(1.1);
    EXPECT_EQ(image.fadeTint().g, 0);
    // The fade is a tint apart from the colour, which keeps its own opacity of 50%.
    EXPECT_NEAR(image.color.a, 0.5f, 0.01);
}

}
