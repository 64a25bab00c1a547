#include "widgets/look.h"
#include "widgets/motion/tween_color.h"
#include "widgets/position.h"
#include "widgets/ui_cache.h"
#include "widgets/widget_view.h"

namespace velmorine {

using host::Color, host::Vec2;

TEST_F(LookTest, ColourTweensGoTheirWay) {
    Show(R"(<UIPanel><UISprite name="face" spriteName="white" color="#00000000"/></UIPanel>)");
    host::SceneObject& face = *shown->Find("face");
    const float& red = face.Get<UISprite>()->color.r;
    auto& tween = TweenColor::Begin(face, 0, {1, 0, 0, 1});
    EXPECT_EQ(red, 1);
    EXPECT_FALSE(tween.enabled);

    int ends = 0;
    EXPECT_EQ(&TweenColor::Begin(face, 0.5f, {0, 0, 0, 1}), &tween);
    tween.onFinished = [&] { ++ends; };
    player.Run(0.25);
    EXPECT_NEAR(red, 0.5f, 0.05f);
    player.Run(0.5);
    EXPECT_EQ(red, 0);
    EXPECT_EQ(ends, 1);
    tween.Play(false);
    player.Run(1);
    EXPECT_EQ(red, 1);
    EXPECT_EQ(ends, 2);

    tween.style = UITweener::PingPong, tween.duration = 1;
    tween.Play(true);
    player.engine.Frame({}, 1.25, false);
    EXPECT_NEAR(red, 0.25f, 0.0001f);  // at 0.75, on its way back
    EXPECT_FALSE(tween.IsForward());
}

TEST(WidgetPosition, FitsTheReferenceAreaIntoTheScreen) {
    using namespace WidgetPosition;
    struct {
        Vec2 screen, touch, local;
    } cases[] = {{{1136, 640}, {568, 320}, {0, 0}},
                 {{1136, 852}, {0, 0}, {-568, -426}},
                 {{2340, 1080}, {1170, 540}, {0, 0}},
                 {{2340, 1080}, {0, 0}, {-693.333f, -320}}};
    for (auto& [screen, touch, local] : cases) {
        host::Device::screen = screen;
        const Vec2 found = TouchPosToWidgetLocalPos(touch);
        EXPECT_NEAR(found.x, local.x, 0.01f);
        EXPECT_NEAR(found.y, local.y, 0.01f);
    }
    host::Device::screen = host::kReferenceSize;
    EXPECT_EQ(PixelPosToWidgetLocalPos({0, 0}), (Vec2{-568, 320}));
    EXPECT_EQ(GamePosToWidgetLocalPos({0, 0}), (Vec2{-568, -320}));
    EXPECT_EQ(ConvertWidgetLocalPosToWorldPos({568, 320}), (Vec2{AspectRatio, 1}));
}

TEST_F(LookTest, CacheShowsAndHidesWithAnAnimation) {
    host::OwnLayouts layouts;
    layouts.Write("pop.clips", R"(<clips><in><track field="pos" keys="0:0,0 0.1:10,0"/></in></clips>)");
    layouts.Write("shown", R"(<UIPanel><UISprite name="pop" spriteName="white" add="Clips" file="pop"/></UIPanel>)");
    host::SceneObject& object = player.scene.root.Adopt(host::Load("shown"));
    UICache cache(object.Find("pop"));
    EXPECT_EQ(cache.widget, cache.sprite);
    cache.SetActive(false);
    EXPECT_FALSE(cache.IsActive());
    cache.AnimationPlayAndShow(true, true);
    player.Run(0.05);
    EXPECT_FALSE(cache.AnimationAutoHide());
    cache.AnimationPlayAndShow(true, false);  // it goes on
    EXPECT_GT(cache.gameObject->box.pos.x, 2);
    player.Run(0.1);
    EXPECT_TRUE(cache.AnimationAutoHide());
    EXPECT_FALSE(cache.IsActive());
    UICache::Destroy(cache, 0.1f);
    player.Run(0.05);
    EXPECT_TRUE(UICache::IsValid(&cache));
    player.Run(0.2);
    EXPECT_FALSE(UICache::IsValid(&cache));
}

TEST(WidgetView, KeepsActionsAndChildViews) {
    struct Pending : WidgetView {
        bool IsDone() const override { return false; }
    };
    WidgetView a, b, d, e;
    Pending c;
    a.AddView("x", &b), a.AddView("y", &d), b.AddView("x", &c), d.AddView("x", &e);
    using Views = std::vector<WidgetView*>;
    EXPECT_EQ(a.Views(false), (Views{&b, &d}));
    EXPECT_EQ(a.Views(true), (Views{&b, &c, &d, &e}));
    EXPECT_EQ(a.ViewsByTag("x", true), (Views{&b, &c, &e}));
    EXPECT_EQ(a.Views<Pending>(true), std::vector<Pending*>{&c});
    EXPECT_FALSE(a.IsDoneHierarchy());
    EXPECT_TRUE(b.RemoveView("x", &c));
    EXPECT_TRUE(a.IsDoneHierarchy());
    for (WidgetView* above : {&a, &b, &d}) above->AddView("gone", std::make_unique<WidgetView>().get());
    EXPECT_EQ(a.UpdateRemovedViews(false), 1);
    EXPECT_EQ(a.UpdateRemovedViews(true), 2);

    int calls = 0;
    a.DoEvent(1);
    a.AddEvent(1, [&](int key, host::SceneObject*) { calls += key, a.RemoveEvent(1); });
    EXPECT_THROW(a.AddEvent(1, {}), std::logic_error);
    a.DoEvent(1), a.DoEvent(1);
    EXPECT_EQ(calls, 1);
}

}
