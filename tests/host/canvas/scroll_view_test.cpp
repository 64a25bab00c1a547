/*
 * Tests scrolling by drag, scrollbar and code, a subclass that limits it, and the running of
 * tweens. The content is 600 units high in a view of 200, so its position goes from 0 at the top
 * to 400 at the bottom, while the normalized position goes from 1 down to 0.
 */
#include "host/canvas/scroll_view.h"

#include "host/canvas/button.h"
#include "host/canvas/tween.h"
#include "support/own_layouts.h"

namespace velmorine::host {

namespace {
// Movement passes through this override, so the limit holds however the scrolling was started.
struct LimitedScrollView : ScrollView {  // can't scroll further than 50 units
    void SetContentAnchoredPosition(Vec2 position) override {
        ++moveCount;
        ScrollView::SetContentAnchoredPosition({position.x, std::min(position.y, 50.f)});
    }
    int moveCount = 0;
};
}

static constexpr const char* kText = R"(
    <ScrollView name="view" size="200,200">
        <Box bind="content" anchor="0,1,1,1" size="0,600"><Button name="first" anchor="0.5,1" pivot="0.5,1" size="100,50"/></Box>
        <Scrollbar bind="scrollbar" anchor="1,0,1,1" pivot="1,0.5" size="20,0"><Box bind="handle" anchor="0,0,1,1"/></Scrollbar>
    </ScrollView>)";

TEST(ScrollView, ScrollsByDragScrollbarAndCode) {
    Player player;
    auto& view = *Show(player, kText).Get<ScrollView>();
    Vec2 reportedPosition;
    view.onScrolled.Add([&](Vec2 position) { reportedPosition = position; });
    EXPECT_EQ(view.normalizedPosition(), (Vec2{0, 1}));
    player.Drag({568, 300}, {568, 400});
    EXPECT_FLOAT_EQ(view.content->box.pos.y, 100);
    // 1 - 100 / 400.
    EXPECT_FLOAT_EQ(reportedPosition.y, 0.75);
    EXPECT_FALSE(player.Press("first"));  // this button has been scrolled out of view
    view.SetNormalizedPosition({0, 0});
    EXPECT_FLOAT_EQ(view.content->box.pos.y, 400);
    player.Run();
    // The handle covers the visible share of the content, 200 of 600 units.
    EXPECT_FLOAT_EQ(view.scrollbar->size, 1 / 3.f);
    EXPECT_FLOAT_EQ(view.scrollbar->value(), 0);
    player.Drag({658, 250}, {658, 320});  // drags the scrollbar's handle
    // The handle is 66.7 units long and can move by 133.3, which stands for 400 units of content.
    // Moving it by 70 therefore scrolls 210 back, to 190.
    EXPECT_NEAR(view.content->box.pos.y, 400 - 400 * 70 / 133.3f, 0.1);
    view.elastic = false;
    // Would end at 190 - 200 = -10, but without elasticity the content stops at 0.
    player.Drag({500, 300}, {500, 100});
    EXPECT_FLOAT_EQ(view.content->box.pos.y, 0);
}

TEST(ScrollView, SubclassCanLimitScrolling) {
    Player player;
    Register<LimitedScrollView>("LimitedScrollView");
    std::string text = kText;
    // The first replace changes text itself before rfind searches it, so rfind finds the closing
    // tag at its new position.
    auto& view = *Show(player, text.replace(text.find("<ScrollView"), 11, "<LimitedScrollView")
                                   .replace(text.rfind("ScrollView"), 10, "LimitedScrollView"))
                      .Get<LimitedScrollView>();
    player.Drag({568, 300}, {568, 400});
    EXPECT_FLOAT_EQ(view.content->box.pos.y, 50);
    player.TurnWheel({568, 300}, -3);
    // Asks for 400, which the override reduces to 50.
    view.SetNormalizedPosition({0, 0});
    EXPECT_FLOAT_EQ(view.position().y, 50);
    view.moveCount = 0;
    player.Run(0.5);
    EXPECT_EQ(view.moveCount, 0);  // no more calls once scrolling has stopped
}

TEST(Tween, RunsOneAnimationAtATime) {
    Player player;
    auto& image = *Show(player, "<Touchable/>").Get<Touchable>();
    Tween tween;
    float value = 0;
    int endCount = 0;
    auto apply = [&](float newValue) { value = newValue; };
    tween.Run(image, 10, 20, 1, apply, {}, [&] { ++endCount; });
    EXPECT_FLOAT_EQ(value, 10);
    player.Run(0.5);
    EXPECT_NEAR(value, 15, 0.2);
    // Replaces the running animation, whose end callback is then never called.
    tween.Run(image, value, 0, 1, apply, {}, [&] { ++endCount; });
    player.Run(1.1);
    EXPECT_FLOAT_EQ(value, 0);
    image.object().SetActive(false);
    // An inactive object cannot animate, so the end value and the end callback come at once.
    // Together with the second run this makes two ends.
    tween.Run(image, 0, 7, 1, apply, {}, [&] { ++endCount; });
    EXPECT_FLOAT_EQ(value, 7);
    EXPECT_EQ(endCount, 2);
}

}
