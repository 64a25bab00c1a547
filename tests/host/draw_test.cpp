/*
 * Draws quads, meshes and text into a texture of 8 x 8 pixels and compares single pixels with
 * expected colours. A test begins a batch, adds shapes and reads pixels, and reading is what ends
 * the batch and renders it. One test draws to the window instead, to check that partial repainting
 * misses nothing. Others cover parsing colours, decoding images and the lifetime of glyph pages.
 */
#include "host/draw/batcher.h"
#include "host/draw/font.h"
#include "host/draw/text.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <random>
#include <thread>

namespace velmorine::host {

// The lowest byte is red and the highest is alpha, so 0xFFFF0000 is an opaque blue.
static constexpr uint32_t kWhite = 0xFFFFFFFF, kRed = 0xFF0000FF, kBlue = 0xFFFF0000, kClear = 0;
static constexpr Rect kAll{{0, 0}, {8, 8}};

// One row of eight pixels, stretched over the target, gives a left and a right half. Tests read
// pixels away from the seam, where filtering could mix both colours.
static std::shared_ptr<Texture> MakeTexture(uint32_t left, uint32_t right) {
    return std::make_shared<Texture>(Picture{8, 1, {left, left, left, left, right, right, right, right}});
}
static std::shared_ptr<Texture> MakeTexture(uint32_t color) { return MakeTexture(color, color); }

struct DrawingTest : testing::Test {
    // Must stay the first member: members are created in this order, and the batcher and the
    // target come after the window.
    Player player;  // creates the window, if there is none yet
    Batcher batcher;
    std::shared_ptr<Texture> target = Texture::CreateRenderTarget(8, 8);

    void Begin() { batcher.Begin({8, 8}); }
    // Renders the current batch into the target on each call, so several pixels can be read after
    // a single Begin().
    std::string ReadPixel(int x, int y) {  // returns a colour as "RRGGBBAA"
        batcher.End(target.get());
        const uint32_t pixel = target->Read().pixels[y * 8 + x];
        // Reverses the bytes to get the usual notation: kBlue, 0xFFFF0000, becomes "0000FFFF".
        return fmt::format("{:08X}", __builtin_bswap32(pixel));
    }
};

TEST_F(DrawingTest, ShadersUseTheirProperties) {
    // Each shader draws a quad that is red on the left and blue on the right. Dissolve mixes 80%
    // red (CC) with 20% blue (33). Grey weighs the channels by brightness: red gives 0.299 * 255 =
    // 76 (4C), blue 0.114 * 255 = 29 (1D). For Tiled, an offset of 0.5 moves the left sample from
    // 0.19 to 0.69, and the right one from 0.81 past the edge to 0.31, so the halves swap.
    const struct {
        const char* shader;
        std::function<void(Material&)> fill;
        const char *left, *right;
    } cases[] = {
        {"Plain", [](Material&) {}, "FF0000FF", "0000FFFF"},
        {"Dissolve",
         [](Material& m) {
             m["_1stTex"].texture = MakeTexture(kRed), m["_2ndTex"].texture = MakeTexture(kBlue);
             m["_DissolvePow"].value = {0.2f};
         },
         "CC0033FF", "CC0033FF"},
        {"PanningMask",
         [](Material& m) {
             m["_MainTex"].offset = {-0.5f, 0}, m["_DispTex"].texture = MakeTexture(kWhite, kClear);
             m["_Color"].value = {1, 0, 0, 1};
         },
         "FF0000FF", "00000000"},
        {"Tiled", [](Material& m) { m["_DissolveTex1"].offset = {0.5f, 0}; }, "0000FFFF", "FF0000FF"},
        {"Sheen",
         [](Material& m) {
             m["_AlphaMaskA"].texture = MakeTexture(kWhite), m["_MinA"].value = {0, 0}, m["_MaxA"].value = {2, 1};
         },
         "FFFFFFFF", "0000FFFF"},
        {"Grey", [](Material&) {}, "4C4C4CFF", "1D1D1DFF"},
        {"AlphaMask", [](Material& m) { m["_MaskTex"].texture = MakeTexture(kWhite, kClear); }, "FF0000FF", "00000000"},
        {"Rotation", [](Material& m) { m["_RotationA"].value = {180}; }, "0000FFFF", "FF0000FF"},
    };
    for (auto& [shader, fill, left, right] : cases) {
        Material material(shader);
        fill(material);
        Begin();
        batcher.DrawQuad({}, kAll, MakeTexture(kRed, kBlue), {{0, 0}, {1, 1}}, {}, kAll, &material);
        EXPECT_EQ(ReadPixel(1, 4), left) << shader;
        EXPECT_EQ(ReadPixel(6, 4), right) << shader;
    }
}

TEST(Colors, AreParsedFromNumbersAndNames) {
    // A number after "@" is the opacity in percent. The hex form has it as a fourth byte: 0x33 is
    // 51, and 51 / 255 = 0.2. A default colour is opaque white.
    const struct {
        const char* text;
        Color color;
    } cases[] = {
        {"#FF0000", {1, 0, 0, 1}}, {"#0000FF33", {0, 0, 1, 0.2f}}, {"white", {}}, {"white@20", {1, 1, 1, 0.2f}}};
    for (auto& [text, expected] : cases) {
        Color color;
        EXPECT_TRUE(color.Parse(text)) << text;
        EXPECT_EQ(color, expected) << text;
    }
    // Parsing is strict: a wrong number of digits, letters beyond F, unknown names and a missing
    // or malformed opacity are all refused.
    for (auto text : {"", "#FF00", "#GG0000", "nocolor", "white@", "white@x"})
        EXPECT_FALSE(Color().Parse(text)) << text;
}

TEST_F(DrawingTest, ClipsWithSharpOrSoftEdges) {
    Paint softPaint;
    // Fades over 4 pixels at the left and right edges, while the top and bottom stay sharp.
    softPaint.softness = {4, 0};
    Begin();
    batcher.DrawQuad({}, kAll, MakeTexture(kWhite), {}, {}, {{0, 2}, {8, 8}}, softPaint);
    EXPECT_EQ(ReadPixel(4, 1), "00000000");
    // The centre of this pixel is at 4.5, which is 3.5 from the right edge: 3.5 / 4 * 255 = 223,
    // or DF. The pixel in the next check is 0.5 from the left edge: 0.5 / 4 * 255 = 32, or 20.
    EXPECT_EQ(ReadPixel(4, 2), "FFFFFFDF");
    EXPECT_EQ(ReadPixel(0, 2), "FFFFFF20");
}

TEST_F(DrawingTest, ClippingDoesNotMoveImage) {
    const Affine identity, mirroring{{-1, 0}, {0, 1}, {8, 0}}, rotation{{0, 1}, {-1, 0}, {8, 0}};
    // Clipping must cut the image without squeezing it into the remaining area. Pixel (2, 2) is
    // always cut off. With mirroring, the centre of pixel (5, 2) shows the image at 8 - 5.5 = 2.5,
    // in the red half. With rotation, the height on the screen selects the column, so (5, 2) is
    // red and (5, 5) is blue.
    const struct {
        const Affine& toScreen;
        Rect clip;
        const char *pixel22, *pixel52, *pixel55;
    } cases[] = {{identity, {{3, 0}, {8, 4}}, "00000000", "0000FFFF", "00000000"},
                 {mirroring, {{3, 0}, {8, 4}}, "00000000", "FF0000FF", "00000000"},
                 {rotation, {{3, 0}, {8, 6}}, "00000000", "FF0000FF", "0000FFFF"}};
    const auto texture = MakeTexture(kRed, kBlue);
    for (auto& [toScreen, clip, pixel22, pixel52, pixel55] : cases) {
        Begin();
        batcher.DrawQuad(toScreen, kAll, texture, {{0, 0}, {1, 1}}, {}, clip);
        EXPECT_EQ(ReadPixel(2, 2), pixel22);
        EXPECT_EQ(ReadPixel(5, 2), pixel52);
        EXPECT_EQ(ReadPixel(5, 5), pixel55);
    }
}

TEST_F(DrawingTest, DrawsIntoTextureBetweenFrames) {
    Begin();
    batcher.DrawQuad({}, kAll, MakeTexture(kRed), {}, {}, kAll);
    batcher.End();
    // Renders the same quads a second time, now into the texture, without a new Begin(). The batch
    // must therefore survive being drawn to the window.
    EXPECT_EQ(ReadPixel(4, 1), "FF0000FF");
}

TEST_F(DrawingTest, RepaintsEverythingThatHasChanged) {
    // The default seed gives the same sequence on every run, so a failure can be repeated.
    std::minstd_rand generator;
    const auto randomBetween = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(generator);
    };
    struct DrawnQuad {
        Affine toScreen;
        Sprite sprite;
        Color tint;
        Rect clip;
        Paint paint;
    };
    const auto changingTexture = Texture::CreateStreaming(8, 1);
    const auto twoColorTexture = MakeTexture(kRed, kBlue), opaqueTexture = MakeTexture(kWhite);
    std::vector<DrawnQuad> quads(40);
    Batcher& windowBatcher = player.canvas.batcher;
    for (int frame = 0; frame < 60; ++frame) {
        for (DrawnQuad& quad : quads) {
            // The first frame sets up every quad. After that about 2 of 40 change per frame, which
            // leaves large areas that needn't be painted again.
            if (frame > 0 && randomBetween(0, 1) > 0.05f) continue;
            // Most quads stay upright. The size is a scale for a quad of 8 x 8, which therefore
            // measures between 8 and 480 pixels.
            const float angle = randomBetween(0, 1) < 0.6f ? 0 : randomBetween(0, 6), size = randomBetween(1, 60);
            const Vec2 axis{std::cos(angle) * size, std::sin(angle) * size};
            // The second axis is the first one turned by 90 degrees, so the quad stays square. The
            // range of positions puts some quads partly or fully outside the window.
            quad.toScreen = {axis, {-axis.y, axis.x}, {randomBetween(-200, 1200), randomBetween(-200, 700)}};
            quad.sprite = randomBetween(0, 1) < 0.3f   ? changingTexture
                          : randomBetween(0, 1) < 0.5f ? twoColorTexture
                                                       : opaqueTexture;
            quad.tint = {randomBetween(0, 1), randomBetween(0, 1), randomBetween(0, 1),
                         randomBetween(0, 1) < 0.5f ? 1 : randomBetween(0, 1)};
            quad.clip = {{0, 0}, {std::round(randomBetween(300, 1136)), 640}};
            quad.paint = randomBetween(0, 1) < 0.2f;
            if (randomBetween(0, 1) < 0.2f) quad.paint.softness = {20, 20};
        }
        if (frame % 7 == 0) {
            // Frames 0, 14 and 28 fill the texture with white, frames 7, 21 and 35 with red. Quads
            // that show it must be repainted although they haven't changed themselves.
            const std::vector<uint32_t> pixels(8, frame % 2 ? kRed : kWhite);
            changingTexture->Fill(pixels.data());
        }
        windowBatcher.Begin({1136, 640});
        for (const DrawnQuad& quad : quads)
            windowBatcher.DrawQuad(quad.toScreen, {{0, 0}, {8, 8}}, quad.sprite, {{0, 0}, {1, 1}}, quad.tint, quad.clip,
                                   quad.paint);
        windowBatcher.End();
        ASSERT_TRUE(player.IsFullyRepainted()) << "frame " << frame;
    }
}

TEST_F(DrawingTest, BatchesMeshesAndAdditiveBlending) {
    const Vec3 points[] = {{0, 0}, {8, 0}, {8, 8}, {0, 8}};
    // The texture is white everywhere, so it doesn't matter which point of it is sampled.
    const Vec2 uvs[4] = {};
    const Color32 colors[4] = {{0, 255, 0}, {0, 255, 0}, {0, 255, 0}, {0, 255, 0}};
    const uint32_t indices[] = {0, 1, 2, 0, 2, 99};  // the second triangle has an invalid index
    const auto whiteTexture = MakeTexture(kWhite);
    Begin();
    batcher.DrawQuad({}, kAll, whiteTexture, {}, {1, 0, 0, 1}, kAll);
    batcher.DrawMesh({}, {points, uvs, colors, indices}, whiteTexture, {}, kAll, true);
    // The valid triangle covers the upper right half, where green is added to red and gives
    // yellow. The other half stays red because the triangle with index 99 is skipped. Both shapes
    // share one draw call despite their different blending.
    EXPECT_EQ(ReadPixel(6, 1), "FFFF00FF");
    EXPECT_EQ(ReadPixel(1, 6), "FF0000FF");
    EXPECT_EQ(batcher.drawCallCount(), 1);
}

TEST_F(DrawingTest, TransparentTextHasNoShadow) {
    // The square is much larger than the target, so the pixel in the middle is covered. If the
    // shadow ignored the alpha of the text, the second case would show black.
    for (auto& [text, pixel] :
         {std::pair("<color=#00FF00>■</color>", "00FF00FF"), {"<color=#00FF0000>■</color>", "00000000"}}) {
        Begin();
        DrawText(batcher, LayOut(text, {.size = 40}), {}, kAll, {0.5f, 0.5f}, 1, {.shadow = {0, 0, 0, 1}}, kAll);
        EXPECT_EQ(ReadPixel(4, 4), pixel);
    }
}

TEST_F(DrawingTest, DrawsHugeTextAtFullSize) {
    Begin();
    // This size is greater than the width of 1024 that the next test expects of a glyph page.
    DrawText(batcher, LayOut("<color=#00FF00>■</color>", {.size = 2000}), {}, kAll, {0.5f, 0.5f}, 1, {}, kAll);
    EXPECT_EQ(ReadPixel(4, 4), "00FF00FF");
}

TEST_F(DrawingTest, FreesUnusedGlyphs) {
    // Weak pointers, so that the test itself doesn't keep any page alive.
    std::vector<std::weak_ptr<const Texture>> pages;
    for (unsigned letter = 1000; letter < 1200; ++letter) {
        // Lets the glyphs requested so far grow old. The first page may then be freed, while the
        // page of the latest glyph must still exist.
        Clock::frame += 100;
        pages.push_back(GetGlyph(letter, true, 200).sprite.texture);
    }
    EXPECT_TRUE(pages.front().expired());
    EXPECT_EQ(pages.back().lock()->width(), 1024);
}

TEST_F(DrawingTest, ReadsAndWritesPixelsBeforeAndAfterUpload) {
    auto texture = std::make_shared<Texture>(Picture{2, 2, {1, 2, 3, 4}});
    // Starts one column in and one row above the texture. Of the four new pixels only kRed lands
    // inside, at (1, 0), and the rest must be cut off without touching other pixels.
    texture->Write(1, -1, {2, 2, {5, 6, kRed, 8}});
    EXPECT_EQ(texture->Read().pixels, (std::vector<uint32_t>{1, kRed, 3, 4}));
    // Uploads the texture. The next change must therefore reach the copy on the graphics card too,
    // as the drawn pixels show.
    texture->GpuId();
    texture->Write(0, 1, {1, 1, {kBlue}});
    Begin();
    batcher.DrawQuad({}, kAll, texture, {{0, 0}, {1, 1}}, {}, kAll);
    EXPECT_EQ(ReadPixel(7, 0), "FF0000FF");
    EXPECT_EQ(ReadPixel(0, 7), "0000FFFF");
}

TEST_F(DrawingTest, DecodesImagesOnAnyThread) {
    const std::vector<uint8_t> png = EncodePng({1, 2, {kRed, 0x8000FF00}});
    const std::string bytes(png.begin(), png.end());
    std::shared_ptr<Texture> texture;
    // This thread has no graphics context, so decoding mustn't upload anything yet.
    std::thread([&] { texture = Texture::Decode(bytes, "flag"); }).join();
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Read().pixels, (std::vector<uint32_t>{kRed, 0x8000FF00}));
    texture->GpuId();
    // Drops the last reference on another thread after the upload, which mustn't require a
    // graphics context there either.
    std::thread([&] { texture = nullptr; }).join();

    // Empty data, a bare GIF signature, half a PNG file and a JPEG signature followed by nonsense.
    // Each must return null and log the name of the image.
    for (const std::string& damagedImage :
         {std::string(), std::string("GIF89a"), bytes.substr(0, bytes.size() / 2), std::string("\xFF\xD8\xFF torn")}) {
        LogListener log;
        EXPECT_FALSE(Texture::Decode(damagedImage, "torn.png"));
        EXPECT_NE(log.lines.find("torn.png: "), std::string::npos) << damagedImage;
    }
}

}
