/*
 * Shows small layouts in a simulated player and compares the resulting geometry, text, material
 * offsets and pixels with values worked out by hand. Each test builds its widget from markup with
 * Show, changes a property or the device's frame size, and then either calls the widget's update
 * method or lets the player run. The frame size is global, so tests that change it keep the old
 * value and put it back. The expected positions assume a canvas of 1136 by 640 units with its
 * origin in the centre.
 */
#include "engine_ext/widgets/effect/animate_tiled_texture.h"
#include "engine_ext/widgets/effect/bezel.h"
#include "engine_ext/widgets/effect/caret_stick.h"
#include "engine_ext/widgets/effect/dissolve_component.h"
#include "engine_ext/widgets/effect/text_ext.h"
#include "engine_ext/widgets/image_pool.h"
#include "engine_ext/widgets/motion/sprite_resizer.h"
#include "engine_ext/widgets/register.h"
#include "engine_ext/widgets/ui_extension.h"
#include "host/device/device.h"
#include "numbered_sprites.h"
#include "support/log_listener.h"
#include "support/own_layouts.h"

namespace velmorine {

using host::Vec2;

class EffectTest : public testing::Test {
protected:
    // The layout must contain a T, since the result of the search is dereferenced without a check.
    template <class T> T& Show(const std::string& layout) { return *host::Show(player, layout).GetInChildren<T>(); }
    // Members are initialised in the order of their declaration, so the widgets are registered
    // before the player exists and before a layout names them.
    const bool isRegistered = (RegisterEngineWidgets(), true);
    Player player;
};

TEST_F(EffectTest, ComponentsSurviveWithoutTheirParts) {
    const LogListener log;  // suppresses warnings about missing parts
    // Each registered component is shown alone, without the children that it would normally bind,
    // and must get through its start, some frames and its destruction.
    for (auto& [name, createComponent] : host::componentFactories) {
        host::SceneObject& object = host::Show(player, "<" + name + "/>");
        player.Run(0.2);
        if (auto* dissolve = object.Get<DissolveComponent>()) dissolve->SetTextures(nullptr, nullptr);
        object.DestroyNow();
    }
}

TEST_F(EffectTest, BezelFillsRestOfScreen) {
    auto& bezel = Show<Bezel>(R"(<Bezel anchor="0,0,1,1"><Image bind="left"/><Image bind="top"/><Image bind="right"/>
        <Image bind="bottom"/><Box name="shelf" bind="ratio4v3"/><Box name="wings" bind="ratio_horizontal_over"/></Bezel>)");
    // The checks up to the restoring line don't end the test when they fail, so the old size is
    // put back in either case.
    const Vec2 originalSize = std::exchange(host::Device::frameSize, {2340, 1080});
    bezel.CheckBezelImage(true);
    const host::SceneObject& leftImage = *player.scene.root.Find("left");
    // At 1080 / 640 = 1.6875 pixels per unit, 2340 pixels span about 1386.7 units. That leaves
    // about 125.3 units on each side of the canvas, and the image is roughly 4 units larger in
    // both directions.
    EXPECT_EQ(UIExtension::GetSize(&leftImage), (Vec2{129, 644}));
    // The right edge of the image touches the left edge of the canvas at -568, so its centre lies
    // half a width further out.
    EXPECT_FLOAT_EQ(leftImage.worldPosition().x, -568 - 129 / 2.f);
    EXPECT_EQ((Vec2{bezel.GetLeftWidth(), bezel.GetTopHeight()}), (Vec2{119, 0}));
    EXPECT_FALSE(player.scene.root.Find("shelf")->isActive());
    bezel.CheckBezelImage(false);
    EXPECT_TRUE(player.scene.root.Find("wings")->isActive() && !player.scene.root.Find("shelf")->isActive());

    // A frame of 4:3 is narrower than the canvas, so the free strips move from the sides to the
    // top and bottom: 1200 pixels are 852 units here, which leaves 106 at each end.
    host::Device::frameSize = {1600, 1200};
    bezel.CheckBezelImage(false);
    EXPECT_TRUE(player.scene.root.Find("shelf")->isActive() && !player.scene.root.Find("wings")->isActive());
    // Without a strip at the side the image component is switched off.
    EXPECT_FALSE(leftImage.Get<host::Image>()->enabled);
    EXPECT_NEAR(bezel.GetTopHeight(), 100, 1);
    EXPECT_FLOAT_EQ(bezel.GetLeftWidth(), 0);
    host::Device::frameSize = originalSize;

    // Removes the first bezel so that the search for "top" below can't find its image.
    bezel.object().DestroyNow();
    Show<Bezel>(R"(<Bezel screenSize.min="-100,-50" screenSize.max="300,150"><Image bind="right"/>
        <Image bind="top"/></Bezel>)");
    const host::SceneObject& topImage = *player.scene.root.Find("top");
    // The explicit screen rectangle is 400 by 200 units around (100, 50), so the image is 400 + 4
    // wide. It rests on the upper edge at 150, which puts the centre of its 16 units at 158.
    EXPECT_EQ(UIExtension::GetSize(&topImage), (Vec2{404, 16}));
    EXPECT_EQ(topImage.worldPosition(), (Vec2{100, 158}));
}

TEST_F(EffectTest, ImagesFillTheirRectangle) {
    auto& resizer = Show<SpriteResizer>(R"(<Image art="white" size="200,100" add="SpriteResizer">
        <Box bind="rectTransform" size="400,100"/></Image>)");
    // Both axes are scaled separately: 400 / 200 = 2 and 100 / 100 = 1.
    EXPECT_EQ(resizer.object().box.scale, (Vec2{2, 1}));
    resizer.type = SpriteResizer::TYPE::Expand;
    const Vec2 originalSize = std::exchange(host::Device::frameSize, {800, 800});
    resizer.UpdateResize();
    // The image now covers 400 by 400 units, as square as the frame: the target keeps its width
    // and its height grows from 100 to 400.
    EXPECT_EQ(resizer.object().box.scale, (Vec2{2, 4}));
    host::Device::frameSize = originalSize;
}

TEST_F(EffectTest, LongTextsEndWithTwoDots) {
    auto& title = Show<TextExt>(R"(<TextExt size="400,40" text="한 &lt;b> two three"/>)");
    EXPECT_EQ(title.text(), "한 <b> two three");
    std::string previousText = title.text();
    // `width` refers to the size of the box itself, so each step narrows the title. The last width
    // tried is 50.
    for (float& width = title.object().box.size.x; width > 40; width -= 10) {
        const std::string text = title.text();
        // The text is measured without markup, since "<b>" is meant literally here and takes up
        // room.
        EXPECT_LE(host::LayOut(text, {.rich = false}).size.x, width);
        // Dropping one byte and adding two dots makes the text one byte longer, which is the
        // largest growth allowed.
        EXPECT_TRUE(text.size() <= previousText.size() + 1 && (text == previousText || text.ends_with(".."))) << text;
        previousText = text;
    }
    // The first character takes several bytes in UTF-8 and must survive whole.
    EXPECT_EQ(previousText, "한..");
    title.SetText("x");
    EXPECT_EQ(title.text(), "x");
}

TEST_F(EffectTest, SpriteSheetPlaysFromItsUpperLeftCorner) {
    auto& sheet = Show<AnimateTiledTexture>(R"(<Image art="white" add="AnimateTiledTexture"/>)");
    const auto getOffset = [&] { return (*sheet.object().Get<host::Image>()->material)["_DissolveTex1"].offset; };
    std::vector<Vec2> offsets{getOffset()};
    // Records an offset only when it differs from the previous one, so tiles that last several
    // frames are counted once.
    for (int frame = 0; frame < 300; ++frame, player.Run())
        if (getOffset() != offsets.back()) offsets.push_back(getOffset());
    // A grid of 5 by 5 tiles has 25 offsets. More would mean that the sheet started again within
    // the 300 frames.
    ASSERT_EQ(offsets.size(), 25u);
    // Offsets grow upwards, so the top row of tiles that are 0.2 high starts at 0.8.
    EXPECT_EQ(offsets[0], (Vec2{0, 0.8f}));
    // Tile 6 is the second one in the second row: 1 * 0.2 across and 0.8 - 0.2 down.
    EXPECT_EQ(offsets[6], (Vec2{0.2f, 0.6f}));
    EXPECT_EQ(offsets[24], (Vec2{0.8f, 0}));
}

TEST_F(EffectTest, CaretCanBeShifted) {
    auto& caretStick = Show<CaretStick>(R"(<CaretStick padding="30,0">
        <InputField bind="input" size="200,40" caretColor="#FF0000">
            <Text bind="label" anchor="0,0,1,1" align="0,0.5"/></InputField></CaretStick>)");
    for (int touch = 0; touch < 2; ++touch) {  // selecting the field again doesn't move the caret further
        player.canvas.Select(&caretStick.input->object());
        player.Run();
        const auto screen = host::Texture::CreateRenderTarget(1136, 640);
        player.canvas.batcher.End(screen.get());
        const auto pixels = screen->Read().pixels;
        // Searches the middle row, number 320 of 640. If nothing is drawn there, the result is the
        // end of the row, 1136, and the comparison fails.
        const auto firstPixel = std::ranges::find_if(pixels.begin() + 320 * 1136, pixels.begin() + 321 * 1136,
                                                     [](uint32_t pixel) { return pixel != 0; });
        // The field is 200 wide and centred at 568, so its left edge is at 468, and the padding
        // moves the caret to 498.
        EXPECT_EQ(firstPixel - pixels.begin() - 320 * 1136, 568 - 100 + 30);
        player.canvas.Select(nullptr);
    }
}

TEST_F(EffectTest, PooledImagesShareTheirSprites) {
    auto& pool = Show<GraphicPool>(R"(<ImagePool add="SpritesComponent">
        <ImageCache add="Image"/><AnimatedImageCache add="Image"/></ImagePool>)");
    pool.object().Get<SpritesComponent>()->sprites = MakeNumberedSprites(2);
    // The pool has two entries, so index 2 is out of range and yields null.
    EXPECT_EQ(pool.ShowCache(2, {}), nullptr);
    EXPECT_EQ(pool.ShowCache(0), pool[0]);
    // Hides both entries, including the one that was never shown, which must do no harm.
    for (GraphicCache* entry : pool) pool.HideCache(entry->Index());
    auto* image = dynamic_cast<ImageCache*>(pool.ShowCache(1, {30, 40}));
    ASSERT_TRUE(image && image->object().isActive());
    // The entry has no sprites of its own; the index selects from the SpritesComponent on the
    // pool's object.
    image->SetSpriteIndex(1);
    EXPECT_EQ(image->object().box.pos, (Vec2{30, 40}));
    EXPECT_EQ(NumberOn(image->Graphic()), "1");
    pool.object().name = "pool";
    const std::string key = std::to_string(image->UniqueKey());
    // One of the two entries is in use, so one remains.
    EXPECT_EQ(pool.ToString(), "{{Type:ImagePool, Name:pool, Count:2, Remain:1}, Sprites:pool (SpritesComponent)}");
    EXPECT_EQ(image->ToString(), "{{{Type:AnimatedImageCache, Index:1, UniqueKey:" + key +
                                     ", Used:True}, SharedSprites:pool (SpritesComponent), SpriteIndex:1}, Anims:null, "
                                     "AnimationIndex:-1, Play:False}");
    EXPECT_EQ(image->SharedSprites()->sprites[1].ToString(),
              "{SPR:, TEXTURE:1x1, UV:(x:0.00, y:0.00, width:1.00, height:1.00)}");
    EXPECT_FALSE(pool[0]->object().isActive());
}

}
