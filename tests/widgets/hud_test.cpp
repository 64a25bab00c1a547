/*
 * Builds HUD widgets from markup and reads back what they show: sprite names, positions, sizes and
 * colours. The HudTest fixture fills the "digits" atlas with images of different widths, so a
 * width tells which image is in use. Each HudTest test calls Show, fetches a component and changes
 * its fields, then either calls a method that applies the change at once or lets player.Run do it.
 * The easing test needs no scene and passes the time in as an argument.
 */
#include "support/log_listener.h"
#include "widgets/hud/frame_animation_gauge.h"
#include "widgets/hud/gauge_normalized_action.h"
#include "widgets/hud/number.h"
#include "widgets/hud/sprite_color.h"
#include "widgets/hud/sprite_color_group.h"
#include "widgets/hud/sprite_frame.h"
#include "widgets/hud/sprite_set.h"
#include "widgets/widget_test.h"

namespace velmorine {

class HudTest : public WidgetTest {
protected:
    HudTest() {  // images n0 to n9, each wider than the last
        for (int i = 0; i < 10; ++i)
            UIAtlas::FromFolder("digits").Add(
                fmt::format("n{}", i),
                std::make_shared<host::Texture>(host::Picture{10 + i, 4, std::vector<uint32_t>(40 + 4 * i)}));
    }
};

TEST_F(HudTest, NumberShowsItsDigits) {
    std::string digits;
    // Sprites are named after the power of ten they show: "0" holds the ones at x = 90, and "4"
    // stands at 90 - 96 = -6. Counting down puts the highest digit first, the order in which
    // readDigits walks the children.
    for (int i = 4; i >= 0; --i)
        digits += fmt::format(R"(<UISprite name="{}" atlas="digits" size="20,30" pos="{},0"/>)", i, 90 - 24 * i);
    Show(R"(<UINumber add="UIPanel" NumberSpriteNamePrefix="n" Pivot="3">)" + digits + R"(
        <Box bind="Commas[0]"/><Box bind="Commas[1]"/><UISprite bind="Signs[0]" pos="0,7"/></UINumber>)");
    auto& number = *layoutRoot->Get<UINumber>();
    const auto readDigits = [&] {  // visible digits and their positions
        std::string text;
        for (auto& child : layoutRoot->children())
            if (auto* sprite = child->Get<UISprite>(); sprite && child->isSelfActive() && child->name.size() == 1)
                text += fmt::format("{}@{} ", sprite->spriteName.substr(1), child->box.pos.x);
        return text;
    };
    EXPECT_EQ(readDigits(), "0@90 ");

    // Five digit sprites cap 123456 at 99999. Left keeps 42 in the slots at 66 and 90. Right moves
    // it over the three free slots, 3 × 24 = 72, to -6 and 18, and Center half as far, to 30 and
    // 54.
    struct {
        uint32_t value;
        int pivot, fill;
        const char* digits;
        int commas;
    } cases[] = {
        {7, UINumber::Fixed, 3, "0@42 0@66 7@90 ", 0},   {1000, UINumber::Fixed, 0, "1@18 0@42 0@66 0@90 ", 1},
        {999, UINumber::Fixed, 0, "9@42 9@66 9@90 ", 0}, {123456, UINumber::Fixed, 0, "9@-6 9@18 9@42 9@66 9@90 ", 1},
        {42, UINumber::Left, 0, "4@66 2@90 ", 1},        {42, UINumber::Center, 0, "4@30 2@54 ", 1},
        {42, UINumber::Right, 0, "4@-6 2@18 ", 1},
    };
    for (auto& [value, pivot, fill, expectedDigits, commas] : cases) {
        number.Pivot = UINumber::PivotType(pivot), number.FillZero = fill;
        number.ForceSetValue(value);
        EXPECT_EQ(readDigits(), expectedDigits);
        if (pivot == UINumber::Fixed)
            EXPECT_EQ(number.Commas[0].IsActive() + number.Commas[1].IsActive(), commas) << value;
    }
    number.SetValue(123456);
    EXPECT_EQ(number.Value(), 99999u);
    EXPECT_FALSE(number.Signs[0].IsActive());

    // Pivot is still Right, so the leading 4 is centred at -6. Half its width of 20 gives a left
    // edge at -16, and the padding puts the sign at -19.
    number.SelectedSign = 0, number.SignPadding = 3;
    number.SetValue(42);
    EXPECT_TRUE(number.Signs[0].IsActive());
    EXPECT_EQ(number.Signs[0].gameObject->box.pos, (host::Vec2{-6 - 10 - 3, 7}));

    number.enabled = false;
    player.Run();
    EXPECT_EQ(readDigits(), "");
    // A disabled number stays hidden even when a new value arrives. Once it is enabled, SetValue
    // shows the digits without a player.Run.
    number.SetValue(43);
    EXPECT_EQ(readDigits(), "");
    number.enabled = true, number.SetValue(42);
    EXPECT_EQ(readDigits(), "4@-6 2@18 ");

    number.CleanPivotPosition();
    EXPECT_EQ(readDigits(), "4@66 2@90 ");
    // JustFit moves the leading digit one slot further left if there is one: the 4 of 42 goes from
    // 66 to 42. The 5 of 54321 is already in the last slot and stays at -6.
    number.JustFit = UINumber::Left;
    for (const auto pivot : {UINumber::Left, UINumber::Fixed})
        for (const auto& [value, expectedDigits] :  // setting a value again doesn't move the digits
             {std::pair{42, "4@42 2@90 "},
              {42, "4@42 2@90 "},
              {142, "1@18 4@66 2@90 "},
              {54321, "5@-6 4@18 3@42 2@66 1@90 "}}) {
            number.Pivot = pivot;
            number.ForceSetValue(value);
            EXPECT_EQ(readDigits(), expectedDigits);
        }

    // The manual bounds are outer edges. With digits 20 wide, the ones are centred at 100 and the
    // fifth digit at -90, so neighbours are 190 / 4 = 47.5 apart and the tens land at 52.5.
    Show(
        R"(<UINumber add="UIPanel" NumberSpriteNamePrefix="n" InitValue="42" ManualPosLeft="-100" ManualPosRight="110">)" +
        digits + "</UINumber>");
    EXPECT_EQ(readDigits(), "4@52.5 2@100 ");
}

TEST_F(HudTest, NumberShowsAnyTextures) {
    Show(R"(<UINumberTexture add="UIPanel"><UITexture name="0"/><UITexture name="1"/><UISprite name="2"/>
        </UINumberTexture>)");
    std::vector<std::shared_ptr<const host::Texture>> textures;
    for (int i = 0; i < 10; ++i)
        textures.push_back(UIAtlas::FromFolder("digits").GetSprite(fmt::format("n{}", i))->picture.texture);
    auto& number = *layoutRoot->Get<UINumberTexture>();
    number.SetCache(textures);
    number.SetValue(142);  // the maximum is 99, because the UISprite doesn't count as a digit
    EXPECT_EQ(number.Value(), 99u);
    // The cache is indexed by digit, so a 9 shows textures[9].
    EXPECT_EQ(Get<UITexture>("1").mainTexture, textures[9]);
}

TEST_F(HudTest, GaugeIsCroppedOnRightSide) {
    LogListener log;
    Show(R"(<UIFrameAnimationGauge FramePrefex="n" FrameNames="0 5" DecorationPaddingStart="4" DecorationPaddingLast="6"
                FrameSec="0.04" add="UIPanel">
        <UIDynamicSprite bind="Sprite" atlas="digits" pos="7,0"/><Box bind="Tail"/>
        <UIDynamicSprite bind="Decoration" atlas="digits"/></UIFrameAnimationGauge>)");
    EXPECT_EQ(log.lines, "");
    auto& gauge = *layoutRoot->Get<UIFrameAnimationGauge>();
    // Image n0 is 10 wide, so 0.5 leaves a bar of 5. The decoration adds the start padding, and
    // the last padding only on a full bar: 4 + 5 = 9, but 4 + 10 + 6 = 20. Values above 1 count as
    // 1, negative ones and NAN as 0.
    struct {
        float value, barWidth;
        bool hasTail, hasDecoration;
        float decorationWidth;
    } cases[] = {
        {0.5f, 5, true, true, 9}, {1.7f, 10, false, true, 20}, {NAN, 0, false, false, 4}, {-1, 0, false, false, 4}};
    for (auto& [value, barWidth, hasTail, hasDecoration, decorationWidth] : cases) {
        gauge.SetValue(value);
        EXPECT_EQ(gauge.Sprite->size().x, barWidth);
        EXPECT_EQ(gauge.Sprite->OffsetRect.width, barWidth);
        EXPECT_EQ(gauge.Tail.IsActive(), hasTail);
        EXPECT_EQ(gauge.Decoration->object().isSelfActive(), hasDecoration);
        EXPECT_EQ(gauge.Decoration->size().x, decorationWidth);
    }
    gauge.SetValue(0.5f);
    EXPECT_EQ(gauge.Tail.gameObject->box.pos.x, 12);
    gauge.Play(0);
    std::string frames;
    for (int i = 0; i < 8; ++i) {
        player.Run();
        gauge.Animate();
        frames += gauge.Sprite->spriteName.back();
    }
    // The third run switches to n5, and three runs later the list starts over with n0.
    EXPECT_EQ(frames, "00555000");
    EXPECT_EQ(gauge.Sprite->OffsetRect.width, 5);

    UIAtlas::FromFolder("large").Add("n5",
                                     std::make_shared<host::Texture>(host::Picture{40, 4, std::vector<uint32_t>(160)}));
    gauge.Sprite->atlas = "large", gauge.IsNameChange = true;  // looks up the frame in the new atlas
    gauge.SetFrame(1);
    EXPECT_EQ(gauge.Sprite->sprite()->picture.size.x, 40);
}

TEST(GaugeNormalizedAction, RisesFasterThanItFalls) {
    UIGaugeNormalizedAction action;
    EXPECT_FALSE(action.Play(0, 1));
    EXPECT_TRUE(action.Play(0.5f, 10));
    // 0.1768 is 0.5 × 0.5 to the power of 1.5: halfway through the second, only about 35 % of the
    // rise is done, so it starts slowly.
    action.Update(10.5);
    EXPECT_NEAR(action.Value, 0.1768f, 0.0001f);
    action.Update(11);
    EXPECT_EQ(action.Value, 0.5f);
    EXPECT_FALSE(action.IsAction());

    EXPECT_TRUE(action.Play(0.8f, 20));
    EXPECT_TRUE(action.Play(0.3f, 20));  // falls by 0.2, which takes 0.8 s
    action.Update(20.79);
    EXPECT_TRUE(action.IsAction());
    EXPECT_TRUE(action.Play(0.3f, 21));  // restarts from the current value
    // Set also ends the running action, or the next Update would carry the value on to 0.3.
    action.Set(0.6f);
    action.Update(30);
    EXPECT_EQ(action.Value, 0.6f);
    // This field governs rising only: at 0 a rise jumps to its target and Play returns false,
    // while a fall is still animated.
    action.ActionAccelAdd = 0;
    EXPECT_FALSE(action.Play(0.9f, 31));
    EXPECT_EQ(action.Value, 0.9f);
    EXPECT_TRUE(action.Play(0.6f, 31));
}

TEST_F(HudTest, AdditionalWidgetsFollowColour) {
    Show(R"(<UIPanel><UISprite name="main" spriteName="white" add="UISpriteColor" ForceAlpha="0.5">
        <UISprite bind="AdditionalWidgets[0]" spriteName="white"/></UISprite></UIPanel>)");
    auto& color = Get<UISpriteColor>("main");
    auto& widget = Get<UISprite>("main");
    EXPECT_EQ(widget.color.a, 0.5f);
    EXPECT_EQ(color.AdditionalWidgets[0]->color.a, 0.5f);
    color.ForceAlpha = 1;
    player.Run();
    EXPECT_EQ(widget.color.a, 1);
    // Color takes over the widget's new colour and passes it on. The alpha of 0.25 survives
    // although ForceAlpha was set to 1 before.
    widget.color = {1, 0, 0, 0.25f};  // other code changes the colour
    player.Run();
    EXPECT_EQ(color.Color, (host::Color{1, 0, 0, 0.25f}));
    EXPECT_EQ(color.AdditionalWidgets[0]->color, color.Color);
    widget.color = {0, 0, 1, 1};
    color.ForceUpdateAlpha(0.5f);
    EXPECT_EQ(widget.color, (host::Color{0, 0, 1, 0.5f}));
}

TEST_F(HudTest, GroupFadesItsWidgets) {
    Show(R"(<UIPanel add="UISpriteColorGroup" AlphaHideAnim="true">
        <UISprite name="a" spriteName="white"/><UISprite name="b" spriteName="white" color="#FFFFFF33"/>
        <Box><UISprite name="c" bind="Ignores[0]" spriteName="white"/></Box></UIPanel>)");
    auto& group = *layoutRoot->Get<UISpriteColorGroup>();
    // With AlphaHideAnim the group's alpha is an upper limit, not a factor: a drops to 0.3, while
    // b, at 51 / 255 = 0.2, is already below it.
    group.Color.a = 0.3f;
    player.Run();
    EXPECT_EQ(Get<UISprite>("a").color.a, 0.3f);
    EXPECT_EQ(Get<UISprite>("b").color.a, 0.2f);
    EXPECT_EQ(Get<UISprite>("c").color.a, 1);
    group.AlphaHideAnim = false;
    group.ForceUpdate({0, 1, 0, 1});
    EXPECT_EQ(Get<UISprite>("b").color, (host::Color{0, 1, 0, 1}));
    group.Bases[0] = nullptr;  // defaults to the group's own object
    group.Refresh();
    group.Ignores.emplace_back(&Get<UISprite>("a"));
    group.ForceUpdate({});
    EXPECT_EQ(Get<UISprite>("a").color, (host::Color{0, 1, 0, 1}));
    EXPECT_EQ(Get<UISprite>("b").color, host::Color());
}

TEST_F(HudTest, NumberSelectsFrame) {
    Show(R"(<UIPanel><UISprite name="book" atlas="digits" spriteName="n9" add="UISpriteFrame" FramePrefix="n"
                Current="2.9" IsAutoResize="true"/></UIPanel>)");
    auto& frame = Get<UISpriteFrame>("book");
    auto& sprite = Get<UISprite>("book");
    // Current is cut to a whole number, not rounded, and the sprite takes over the width of n2, 10
    // + 2.
    EXPECT_EQ(sprite.spriteName, "n2");
    EXPECT_EQ(sprite.size().x, 12);
    frame.Current = -3;  // no such frame: keeps the image
    player.Run();
    EXPECT_EQ(sprite.spriteName, "n2");
    auto& otherSprite = WidgetTools::AddSprite(*layoutRoot, "digits", "n1");
    frame.sprite = &otherSprite, frame.Current = 4;
    frame.RebuildSpriteList();
    EXPECT_EQ(otherSprite.spriteName, "n4");
    EXPECT_EQ(sprite.spriteName, "n2");
}

TEST_F(HudTest, SpriteSetReusesItsSprites) {
    Show(R"(<UIPanel><UISpriteSet name="set" Atlas="digits" SpriteNamePrefix="n" SpriteNames="0 1 2"
                SpriteMaxCount="2"/><UISprite name="neighbour"/></UIPanel>)");
    auto& set = Get<UISpriteSet>("set");
    const auto drawFrame = [&](std::vector<int> keys) {
        set.BeginUpdate();
        std::vector<UISprite*> sprites;
        for (int key : keys) sprites.push_back(&set.RenderSprite(key, {float(key), 0}, {5, 5}, key, key));
        set.EndUpdate();
        return sprites;
    };
    const auto firstSprites = drawFrame({1, 2});
    EXPECT_EQ(firstSprites[1]->spriteName, "n2");
    EXPECT_EQ(firstSprites[1]->object().name,
              "set_s000");  // named after the number of sprites in use when it was created
    EXPECT_LT(UIWidget::CompareFunc(*firstSprites[1], Get<UISprite>("neighbour")), 0)
        << "must be behind, despite its depth";
    // A key that is drawn again keeps its sprite. EndUpdate hides the sprite of a key that wasn't
    // drawn, and a new key can take it over, as key 0 does with the one from key 1.
    EXPECT_EQ(drawFrame({2})[0], firstSprites[1]);
    EXPECT_FALSE(firstSprites[0]->object().isActive());
    EXPECT_EQ(drawFrame({2, 0})[1], firstSprites[0]);
    EXPECT_EQ(drawFrame({0, 1, 2}).size(), 3u);
    // The offsets move the lower and the upper corner in pixels. On the 10 × 4 image n0 this
    // leaves 5 to 10 across and 1 to 2 up.
    EXPECT_EQ(set.CalcSpriteUV(0, {{5, 1}, {0, -2}}).min, (host::Vec2{0.5f, 0.25f}));
    EXPECT_EQ(set.CalcSpriteUV(0, {{5, 1}, {0, -2}}).max, (host::Vec2{1, 0.5f}));

    set.BeginUpdate();
    host::Clock::delta = 0.25;
    for (const char* expectedSprite : {"n1", "n2", "n0"})  // at most one step per call, however long the frame
        EXPECT_EQ(set.RenderSpriteAutoAnim(0, {}, {}, 10, 0).spriteName, expectedSprite);
    EXPECT_EQ(set.GetSpriteCache(0).sprIdx, 0);
    EXPECT_EQ(set.GetSpriteCache(7).key, 7);
    EXPECT_EQ(set.SpriteRenderCount(), 4);
}

}
