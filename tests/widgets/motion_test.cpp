/*
 * Checks tweens and springs by running frames of chosen lengths and reading the animated value
 * through a live reference, so the expected numbers follow from durations and delays. Further
 * tests cover delayed destruction, conversion between screen and widget positions, a cache that
 * shows and hides an animated object, and a tree of views. The position test changes global screen
 * settings and sets them back at its end.
 */
#include "widgets/math.h"
#include "widgets/motion/spring_position.h"
#include "widgets/motion/tween_color.h"
#include "widgets/position.h"
#include "widgets/ui_cache.h"
#include "widgets/widget_test.h"
#include "widgets/widget_view.h"

namespace velmorine {

using host::Color, host::Vec2;

using MotionTest = WidgetTest;

TEST_F(MotionTest, ColourTweenPlaysForwardsAndBackwards) {
    Show(R"(<UIPanel><UISprite name="face" spriteName="white" color="#00000000"/></UIPanel>)");
    host::SceneObject& face = *layoutRoot->Find("face");
    const float& red = face.Get<UISprite>()->color.r;
    // A duration of 0 applies the end colour at once and leaves the tween disabled. The next Begin
    // reuses the same component and starts from the red reached here.
    auto& tween = TweenColor::Begin(face, 0, {1, 0, 0, 1});
    EXPECT_EQ(red, 1);
    EXPECT_FALSE(tween.enabled);

    int endCount = 0;
    EXPECT_EQ(&TweenColor::Begin(face, 0.5f, {0, 0, 0, 1}), &tween);
    tween.onFinished = [&] { ++endCount; };
    player.Run(0.25);
    EXPECT_NEAR(red, 0.5f, 0.05f);
    player.Run(0.5);
    EXPECT_EQ(red, 0);
    EXPECT_EQ(endCount, 1);
    tween.Play(false);
    player.Run(1);
    EXPECT_EQ(red, 1);
    EXPECT_EQ(endCount, 2);

    tween.style = UITweener::PingPong, tween.duration = 1;
    tween.Play(true);
    // One frame longer than the tween: 1.25 passes the end by 0.25 and comes back to 0.75. Red
    // falls from 1 to 0 on the way forward, so it is now 1 - 0.75.
    player.engine.RunFrame({}, 1.25, false);
    EXPECT_NEAR(red, 0.25f, 0.0001f);  // the tween is at 0.75, moving backwards
    EXPECT_FALSE(tween.IsForward());
}

TEST_F(MotionTest, DelayStartsWhenTweenIsEnabled) {
    Show(
        R"(<UIPanel><UISprite name="face" spriteName="white" add="TweenColor" delay="1" from="#000000FF"/></UIPanel>)");
    auto& tween = Get<TweenColor>("face");
    tween.enabled = false;
    const float& red = Get<UISprite>("face").color.r;
    player.Run(5);
    tween.enabled = true, tween.onFinished = [&] { tween.Play(false); };
    // A round takes one second of delay and one of tween, so after 0.9 + 0.6 the colour is half
    // way. Red is 1 in both delays: first because `from` is not applied until the delay is over,
    // then because the tween rests at its end.
    for (const bool isForward : {true, false}) {  // the delay also applies backwards
        player.Run(0.9);
        EXPECT_EQ(red, 1);
        player.Run(0.6);
        EXPECT_NEAR(red, 0.5f, 0.1f);
        EXPECT_EQ(tween.IsForward(), isForward);
        player.Run(0.5);
    }
}

namespace {
struct RecordingTweener : UITweener {
    std::string updates;
    void OnUpdate(float value, bool isFinished) override {
        updates += fmt::format("{}{} ", value, isFinished ? "!" : "");
    }
    static void VisitFields(auto& visit) { UITweener::VisitFields(visit); }
};
struct EndListener : host::Component {
    std::string events;
    void OnTween(UITweener& tween) { events += fmt::format("tween{} ", tween.tweenGroup); }
    void OnSpring(SpringPosition& spring) { events += spring.object().name + " "; }
    static void VisitFields(auto& visit) {
        visit("OnTween", &EndListener::OnTween), visit("OnSpring", &EndListener::OnSpring);
    }
};
}

TEST_F(MotionTest, NotifiesItsReceiverAtEnd) {
    Show("<Box><Box name='thing'/></Box>");
    host::SceneObject& object = *layoutRoot->Find("thing");
    auto& listener = layoutRoot->Add<EndListener>();
    auto& tweener = UITweener::Begin<RecordingTweener>(object, 1);
    tweener.tweenGroup = 7, tweener.eventReceiver = layoutRoot, tweener.callWhenFinished = "OnTween";
    auto& spring = SpringPosition::Begin(object, {100, 0}, 10);
    spring.eventReceiver = layoutRoot, spring.callWhenFinished = "OnSpring";
    // The tween reaches 1 in the second frame but reports its end in the third; the fourth adds
    // nothing.
    for (int i = 0; i < 4; ++i) player.engine.RunFrame({}, 0.5, false);
    EXPECT_EQ(tweener.updates, "0.5 1 1! ");
    EXPECT_EQ(listener.events, "thing tween7 ");
    // With no duration, Begin sends the finishing update within the call and clears the receiver
    // left from the earlier run.
    EXPECT_EQ(&UITweener::Begin<RecordingTweener>(object, 0), &tweener);
    EXPECT_EQ(tweener.updates, "0.5 1 1! 1! ");
    EXPECT_FALSE(tweener.enabled || tweener.eventReceiver);
}

TEST_F(MotionTest, RealTimeKeepsFractionsOfMillisecond) {
    auto& time = Show("<Box/>").Add<IgnoreTimeScale>();
    EXPECT_EQ(time.UpdateRealTimeDelta(), 0);
    // Deltas are rounded to milliseconds and the remainder is carried over: 10.4 gives 10, 0.4 +
    // 10.6 gives 11, 0.3 gives 0, and 0.3 + 0.3 rounds up to 1.
    for (const auto& [frameSec, expectedDelta] :
         {std::pair(0.0104, 0.010f), {0.0106, 0.011f}, {0.0003, 0}, {0.0003, 0.001f}}) {
        player.engine.RunFrame({}, frameSec, false);
        EXPECT_EQ(time.UpdateRealTimeDelta(), expectedDelta);
    }
    time.enabled = false, player.Run(5);
    time.enabled = true, player.engine.RunFrame({}, 0.02, false);
    EXPECT_NEAR(time.UpdateRealTimeDelta(), 0.02f, 0.001f);
}

TEST_F(MotionTest, TweenCanColourMesh) {
    Show(R"(<UIMeshRenderer color="#000000FF"/>)");
    EXPECT_EQ(TweenColor::Begin(*layoutRoot, 0, {1, 0, 0, 1}).from, (Color{0, 0, 0, 1}));
    EXPECT_EQ(layoutRoot->Get<UIMeshRenderer>()->color, (Color{1, 0, 0, 1}));
}

TEST_F(MotionTest, DestroyedObjectsLeaveTheirParentAtOnce) {
    Show(R"(<Box><Box name="seen"/><Box name="hidden" active="false" add="UIButtonColor"/></Box>)");
    const Ref<host::SceneObject> visibleObject = layoutRoot->Find("seen"), hiddenObject = layoutRoot->Find("hidden");
    // The last entry destroys the same object a second time, which must have no further effect.
    // The objects leave their parent at once, but the references stay valid until a frame has run.
    for (host::SceneObject* object : {&*visibleObject, &*hiddenObject, &*visibleObject}) WidgetTools::Destroy(object);
    WidgetTools::Destroy(nullptr);
    EXPECT_TRUE(layoutRoot->children().empty());
    EXPECT_TRUE(visibleObject->isActive() && !hiddenObject->Get<TweenColor>());  // `hiddenObject` was never activated
    player.Run();
    EXPECT_FALSE(visibleObject || hiddenObject);
}

TEST(WidgetMath, SpringsUseWholeMilliseconds) {
    EXPECT_EQ(WidgetMath::SpringLerp(100, 0.0004f), 0);
    // 1.6 ms rounds to 2 steps, each covering 100 * 0.001 = 0.1 of what is left: 1 - 0.9 * 0.9 =
    // 0.19.
    EXPECT_NEAR(WidgetMath::SpringLerp(100, 0.0016f), 0.19f, 0.0001f);
}

TEST(WidgetPosition, FitsReferenceAreaIntoScreen) {
    using namespace WidgetPosition;
    // The 1136 by 640 reference area is scaled to fit, and `bezel` is the screen left over, both
    // sides together. For 2340 by 1080 the scale is 1080 / 640 = 1.6875, the width 1917 and the
    // rest 423; a touch at x = 0 is 1170 / 1.6875 = 693.33 units left of the centre.
    struct {
        Vec2 screen, touch, local, bezel;
    } cases[] = {{{1136, 640}, {568, 320}, {0, 0}, {0, 0}},
                 {{1136, 852}, {0, 0}, {-568, -426}, {0, 212}},
                 {{2340, 1080}, {1170, 540}, {0, 0}, {423, 0}},
                 {{2340, 1080}, {0, 0}, {-693.333f, -320}, {423, 0}}};
    for (auto& [screen, touch, local, bezel] : cases) {
        host::Device::frameSize = screen;
        const Vec2 position = TouchPosToWidgetLocalPos(touch);
        EXPECT_NEAR(position.x, local.x, 0.01f);
        EXPECT_NEAR(position.y, local.y, 0.01f);
        EXPECT_NEAR(CurrentBezelOffsetX(), bezel.x, 0.01f);
        EXPECT_NEAR(CurrentBezelOffsetY(), bezel.y, 0.01f);
    }
    host::Device::frameSize = host::kReferenceSize;
    EXPECT_EQ(PixelPosToWidgetLocalPos({0, 0}), (Vec2{-568, 320}));
    EXPECT_EQ(GamePosToWidgetLocalPos({0, 0}), (Vec2{-568, -320}));
    EXPECT_EQ(ConvertWidgetLocalPosToWorldPos({568, 320}), (Vec2{AspectRatio(), 1}));

    WidgetPosition::Setup(568, 640);
    EXPECT_EQ(CurrentRateX(), 0.5f);
    EXPECT_EQ(CurrentRate(), 1);
    // A world unit is 320 widget units, so -0.5 lies 160 left of the middle at 284, which is 124.
    // Pixel y counts from the top and game y from the bottom.
    EXPECT_EQ(WidgetWorldPosToPixelPos({-0.5f, 1}), (Vec2{124, 0}));
    EXPECT_EQ(WidgetWorldPosToGamePos({-0.5f, 1}), (Vec2{124, 640}));
    WidgetPosition::Setup(host::kReferenceSize.x, host::kReferenceSize.y);
}

TEST_F(MotionTest, CacheShowsAndHidesWithAnimation) {
    host::OwnLayouts layouts;
    // The clips move through separate ranges, 0 to 10 and 50 to 60, so the position tells which
    // one is playing.
    layouts.Write("pop.clips", R"(<clips><in><track field="pos" keys="0:0,0 0.1:10,0"/></in>
        <out><track field="pos" keys="0:50,0 0.1:60,0"/></out></clips>)");
    layouts.Write("shown", R"(<UIPanel><UISprite name="pop" spriteName="white" add="Clips" file="pop"/></UIPanel>)");
    host::SceneObject& object = player.scene.root.AddChild(host::LoadLayout("shown"));
    UICache cache(object.Find("pop"));
    EXPECT_EQ(cache.widget, cache.sprite);
    cache.SetActive(false);
    EXPECT_FALSE(cache.IsActive());
    cache.AnimationPlayAndShow(true, true);
    player.Run(0.05);
    EXPECT_FALSE(cache.AnimationAutoHide());
    cache.AnimationPlayAndShow(true, false);  // continues the running clip
    EXPECT_GT(cache.gameObject->box.pos.x, 2);
    player.Run(0.1);
    // Hides the object once its clip is over and reports that; half way through the clip it
    // returned false.
    EXPECT_TRUE(cache.AnimationAutoHide());
    EXPECT_FALSE(cache.IsActive());

    cache.animation->startClipName = "in";
    // A second cache for the same object: it must play the clip that is chosen through the first
    // one.
    const UICache otherCache(cache.gameObject);
    cache.ChangeAnim("out");
    otherCache.AnimationPlayAndShow(true, false);
    player.Run(0.05);
    EXPECT_GT(cache.gameObject->box.pos.x, 50);  // the chosen clip, not the one named by `start`
    cache.animation->Play("in");
    EXPECT_EQ(UICache(cache.gameObject).defaultAnimState->clip.name, "out");

    UICache::Destroy(cache, 0.1f);
    player.Run(0.05);
    EXPECT_TRUE(UICache::IsValid(&cache));
    player.Run(0.2);
    EXPECT_FALSE(UICache::IsValid(&cache));
}

TEST(WidgetView, KeepsActionsAndChildViews) {
    struct PendingView : WidgetView {
        bool IsDone() const override { return false; }
    };
    WidgetView a, b, d, e;
    PendingView c;
    a.AddView("x", &b), a.AddView("y", &d), b.AddView("x", &c), d.AddView("x", &e);
    using Views = std::vector<WidgetView*>;
    // Children come depth first, in the order they were added. The search by tag also goes below
    // views whose own tag differs: e is found under d, which is tagged "y".
    EXPECT_EQ(a.Views(false), (Views{&b, &d}));
    EXPECT_EQ(a.Views(true), (Views{&b, &c, &d, &e}));
    EXPECT_EQ(a.ViewsByTag("x", true), (Views{&b, &c, &e}));
    EXPECT_EQ(a.Views<PendingView>(true), std::vector<PendingView*>{&c});
    EXPECT_FALSE(a.IsDoneHierarchy());
    EXPECT_TRUE(b.RemoveView("x", &c));
    EXPECT_TRUE(a.IsDoneHierarchy());
    // The new view dies at the end of the statement, which leaves an entry for a destroyed view in
    // each parent. The first update clears the one in a, the second those in b and d.
    for (WidgetView* parent : {&a, &b, &d}) parent->AddView("gone", std::make_unique<WidgetView>().get());
    EXPECT_EQ(a.UpdateRemovedViews(false), 1);
    EXPECT_EQ(a.UpdateRemovedViews(true), 2);

    int calls = 0;
    a.DoEvent(1);
    // The action removes itself while it is running, so the second DoEvent has nothing to call.
    // Until then its key is taken, and adding another action for it throws.
    a.AddEvent(1, [&](int key, host::SceneObject*) { calls += key, a.RemoveEvent(1); });
    EXPECT_THROW(a.AddEvent(1, {}), std::logic_error);
    a.DoEvent(1), a.DoEvent(1);
    EXPECT_EQ(calls, 1);
}

}
