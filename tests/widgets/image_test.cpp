/*
 * Checks how sprites, textures and batches are laid out and drawn, mostly by rendering a scene and
 * reading single pixels with ColorAt. Most images come from MakeFlag, whose red left and blue
 * right half show which part of an image has landed where after cropping, slicing or turning. In
 * the batch tests a frame runs from Begin, through the updates of the records, to End, which hands
 * the records of both batches to one sorter and renders.
 */
#include "engine_ext/remote/cache_file.h"
#include "foundation/folders.h"
#include "support/log_listener.h"
#include "support/patience.h"
#include "widgets/image/batch_sprite_sorter.h"
#include "widgets/image/dynamic_sprite.h"
#include "widgets/image/mesh_renderer.h"
#include "widgets/image/poly_sprite.h"
#include "widgets/image/texture.h"
#include "widgets/input/scroll_bar.h"
#include "widgets/math.h"
#include "widgets/widget_test.h"

namespace velmorine {

using host::Rect, host::Vec2;

using ImageTest = WidgetTest;

static host::Sprite MakeFlag() {  // 8 × 4 pixels: the left half is red, the right half blue
    host::Picture picture{8, 4, {}};
    // Alpha is in the top byte and red in the lowest, so 0xFF0000FF is opaque red.
    for (int i = 0; i < 32; ++i) picture.pixels.push_back(i % 8 < 4 ? 0xFF0000FF : 0xFFFF0000);
    auto texture = std::make_shared<host::Texture>(std::move(picture));
    texture->levels = 1;
    return texture;
}

TEST_F(ImageTest, SpriteShowsImagesOfItsAtlas) {
    UIAtlas& atlas = UIAtlas::FromFolder("flags");
    // Spaces and underscores count as equal in image names: "my flag 1" finds this image, and
    // later "my_flag_1" too.
    atlas.Add("my_flag 1", MakeFlag());
    LogListener log;
    Show(R"(<UIPanel><UISprite atlas="flags" spriteName="my flag 1" size="80,40"/></UIPanel>)");
    auto& sprite = *layoutRoot->children()[0]->Get<UISprite>();
    Render();
    EXPECT_EQ(ColorAt(-20, 0), red);
    EXPECT_EQ(ColorAt(20, 0), blue);
    EXPECT_EQ(log.lines, "");
    sprite.OuterOffset.min.x = 4;
    Render();
    EXPECT_EQ(ColorAt(-20, 0), blue);
    EXPECT_EQ(sprite.NativeSize(), (Vec2{4, 4}));
    sprite.OuterOffset = {};

    sprite.spriteName = "gone";  // missing: the atlas's first image is shown instead
    sprite.MakePixelPerfect();
    EXPECT_EQ(sprite.size(), (Vec2{8, 4}));
    EXPECT_EQ(log.lines, "atlas \"flags\": image \"gone\" not found\n");

    UIAtlas &secondAtlas = UIAtlas::FromFolder("second"), &thirdAtlas = UIAtlas::FromFolder("third");
    secondAtlas.Add("my_flag_1", host::Sprite(std::make_shared<host::Texture>(host::Picture{1, 1, {0xFF00FF00}})));
    // Lookups now go from "third" to "flags" to "second", so pointing "second" at "third" would
    // close a ring. The sprite's name "gone" isn't in "second" either, which is why its only
    // image, 1 × 1, sets the native size.
    EXPECT_TRUE(atlas.SetReplacement(&secondAtlas));
    EXPECT_TRUE(thirdAtlas.SetReplacement(&atlas));
    EXPECT_FALSE(secondAtlas.SetReplacement(&thirdAtlas));  // rejected, because the replacement would be circular
    EXPECT_EQ(sprite.NativeSize(), (Vec2{1, 1}));
    EXPECT_TRUE(UIAtlas::CheckIfRelated(secondAtlas, thirdAtlas));
    EXPECT_TRUE(secondAtlas.SetReplacement(&atlas));  // reverses the replacement
    EXPECT_EQ(sprite.NativeSize(), (Vec2{8, 4}));
    EXPECT_TRUE(secondAtlas.SetReplacement(&secondAtlas));  // ends the replacement
    EXPECT_FALSE(UIAtlas::CheckIfRelated(secondAtlas, thirdAtlas));
    thirdAtlas.SetReplacement(nullptr);

    // A sprite that is set directly takes precedence over the atlas lookup until
    // SetSprite(nullptr) brings the lookup back.
    sprite.SetSprite(secondAtlas.GetSprite("my flag 1"));
    thirdAtlas.Add("another", {});
    EXPECT_EQ(sprite.NativeSize(), (Vec2{1, 1})) << "must keep the chosen sprite";
    sprite.SetSprite(nullptr);
    EXPECT_EQ(sprite.NativeSize(), (Vec2{8, 4}));

    log.lines.clear();
    EXPECT_FALSE(atlas.GetSprite(""));
    EXPECT_EQ(log.lines, "Expected a valid name, found nothing\n");

    atlas.SetSpriteMaterial(std::make_shared<host::Material>("Grey"));
    sprite.spriteName = "my flag 1";
    Render();
    // Grey weights blue with 0.114, and 0.114 × 255 is about 29, or 1D in hex. MakePixelPerfect
    // has shrunk the sprite to 8 × 4, so x = 2 lies in its right half.
    EXPECT_EQ(ColorAt(2, 0), "#1D1D1DFF");
    sprite.material = std::make_shared<host::Material>();  // overrides the atlas's material
    Render();
    EXPECT_EQ(ColorAt(2, 0), blue);
    atlas.SetSpriteMaterial(nullptr);
}

TEST_F(ImageTest, SpriteWaitsForItsImage) {
    for (const char* atlas : {"", "later"}) {
        Show(fmt::format(R"(<UIPanel><UISprite atlas="{}" spriteName="late" size="80.2,40"/></UIPanel>)", atlas));
        auto& sprite = *layoutRoot->children()[0]->Get<UISprite>();
        // Without an image there is no size to snap to, so even the fraction of 80.2 stays. Adding
        // the image to the atlas is enough for the next render to find it.
        sprite.MakePixelPerfect();
        EXPECT_EQ(sprite.size(), (Vec2{80.2f, 40}));
        UIAtlas::FromFolder(atlas).Add("late", MakeFlag());
        Render();
        EXPECT_EQ(ColorAt(-20, 0), red) << atlas;
        layoutRoot->DestroyNow();
    }
}

TEST(UIAtlas, FindsSpritesByWords) {
    UIAtlas& atlas = UIAtlas::FromFolder("words");
    for (auto name : {"Note_Red", "note_red_big", "note_blue", "Red line"}) atlas.Add(name, {});
    // A name that equals the search text, ignoring case, is returned alone, so note_red_big is
    // missing from the first row. Otherwise each word has to occur in the name, in any order.
    // Results are sorted by character code, capitals first.
    const struct {
        const char* match;
        std::vector<std::string> names;
    } cases[] = {{"NOTE_RED", {"Note_Red"}},
                 {"red note", {"Note_Red", "note_red_big"}},
                 {"red", {"Note_Red", "Red line", "note_red_big"}},
                 {"green", {}},
                 {"", {"Note_Red", "Red line", "note_blue", "note_red_big"}}};
    for (auto& [match, names] : cases) EXPECT_EQ(atlas.GetListOfSprites(match), names) << match;
}

TEST(WidgetMath, ConvertsBetweenPixelsAndTextureCoordinates) {
    // Pixel rows count from the top but v from the bottom, so 32 rows of 256 end at v = 1 - 32 /
    // 256 = 0.875.
    const Rect pixels{{0, 0}, {64, 32}}, uv = WidgetMath::ConvertToTexCoords(pixels, 256, 256);
    EXPECT_EQ(uv.min, (Vec2{0, 0.875f}));
    EXPECT_EQ(uv.max, (Vec2{0.25f, 1}));
    EXPECT_EQ(WidgetMath::ConvertToTexCoords(Vec2{64, 32}, 256, 256), (Vec2{0.25f, 0.875f}));
    // The added 0.001 is about a quarter of a pixel, which the rounding asked for by the last
    // argument removes.
    const Rect roundTrip = WidgetMath::ConvertToPixels({uv.min + Vec2{0.001f, 0.001f}, uv.max}, 256, 256, true);
    EXPECT_EQ(roundTrip.min, pixels.min);
    EXPECT_EQ(roundTrip.max, pixels.max);
}

// The image is red within its left border, and blue elsewhere.
TEST_F(ImageTest, SlicedSpriteKeepsWidthOfItsBorders) {
    UIAtlas& atlas = UIAtlas::FromFolder("flags");
    UIAtlas::Sprite& flag = atlas.Add("framed", MakeFlag());
    // inner is the middle part in pixels, so the left border is 4, the right 8 - 8 = 0 and the top
    // 4 - 3 = 1. The pixel size multiplies them: at 2, the left one becomes 8.
    flag.inner = {{4, 0}, {8, 3}};
    Show(R"(<UIRoot><UIPanel scale="0.5,0.5"><Box name="above">
        <UISlicedSprite atlas="flags" spriteName="framed" size="81,43" pos="9.7,0.2"/></Box></UIPanel></UIRoot>)");
    host::SceneObject& parent = *layoutRoot->Find("above");
    auto& sprite = *parent.GetInChildren<UISlicedSprite>();
    sprite.MakePixelPerfect();
    EXPECT_EQ(sprite.size(), (Vec2{80, 44}));
    EXPECT_EQ(sprite.object().box.pos, (Vec2{10, 0}));
    sprite.object().box.pos = {};

    // A border keeps its width when the parent's scale is 4, unless ignoreParentScale lets it grow
    // to 4 × 4 = 16. The pixel size multiplies it, 3 × 4 = 12, but only up to a limit: 99 gives
    // 16, not 396. The panel's scale halves widths on screen, hence width / 2 and a left edge at
    // -20.
    const struct {
        float scale;
        bool ignoresParentScale;
        float pixelSize, width;
    } cases[] = {{1, false, 1, 4}, {4, false, 1, 4}, {4, true, 1, 16}, {1, false, 3, 12}, {4, false, 99, 16}};
    for (auto& [scale, ignoresParentScale, pixelSize, width] : cases) {
        parent.box.scale = {scale, scale}, sprite.ignoreParentScale = ignoresParentScale, atlas.SetPixelSize(pixelSize);
        Render();
        const float left = -20 * scale, pixels = width / 2;
        EXPECT_EQ(ColorAt(left + pixels * 0.75f, 0), red) << scale;
        EXPECT_NE(ColorAt(left + pixels + 1, 0), red) << scale;
    }
    atlas.SetPixelSize(2);
    EXPECT_EQ(sprite.border().min, (Vec2{8, 0}));
    EXPECT_EQ(sprite.border().max, (Vec2{0, 2}));
    atlas.SetPixelSize(1);
    EXPECT_EQ(WidgetExtension::LastWidgetScale(sprite), (Vec2{4, 4}));
    EXPECT_EQ(WidgetExtension::LastWidgetScale(parent), (Vec2{2, 2}));  // includes the scale of the panel
}

TEST_F(ImageTest, ScrollBarThumbStaysInsideBorder) {
    UIAtlas::FromFolder("flags").Add("framed", MakeFlag()).inner = {{4, 0}, {7, 4}};
    Show(R"(<UIPanel><UIScrollBar barSize="0.5">
        <UISlicedSprite bind="background" atlas="flags" spriteName="framed" size="105,20"/>
        <UISprite name="thumb" bind="foreground" spriteName="white" size="50,20"/></UIScrollBar></UIPanel>)");
    // The background spans -52.5 to 52.5, with borders of 4 on the left and 8 - 7 = 1 on the
    // right. Of the remaining 100 the thumb takes half, so its centre stays 25 away from either
    // border.
    EXPECT_EQ(layoutRoot->Find("thumb")->box.pos.x, -52.5f + 4 + 25);
    layoutRoot->children()[0]->Get<UIScrollBar>()->SetScrollValue(1);
    player.Run();
    EXPECT_EQ(layoutRoot->Find("thumb")->box.pos.x, 52.5f - 1 - 25);
}

TEST_F(ImageTest, TrimmedImagesKeepTheirPosition) {
    UIAtlas::Sprite& flag = UIAtlas::FromFolder("flags").Add("trimmed", MakeFlag());
    // Paddings are fractions of the 8 × 4 image: 2 pixels left, 6 right and 1 on top, so pivot and
    // snapping work with 16 × 5. With a centre pivot the odd height needs y = 9.5, and the visible
    // part begins at 10 - 8 + 2 = 4. The bounds leave the padding out.
    flag.paddingLeft = 0.25f, flag.paddingRight = 0.75f, flag.paddingTop = 0.25f;
    Show(R"(<UIPanel><UISprite atlas="flags" spriteName="trimmed" pos="10.2,10"/></UIPanel>)");
    auto& sprite = *layoutRoot->children()[0]->Get<UISprite>();
    const struct {
        Vec2 pivot, snappedPosition, boundsMin;
    } cases[] = {{{0, 0}, {10, 10}, {12, 10}}, {{0.5f, 0.5f}, {10, 9.5f}, {4, 7}}, {{1, 1}, {10, 10}, {-4, 5}}};
    for (auto& [pivot, snappedPosition, boundsMin] : cases) {
        sprite.object().box.pivot = pivot, sprite.object().box.pos = {10.2f, 10};
        sprite.MakePixelPerfect();
        EXPECT_EQ(sprite.object().box.pos, snappedPosition);
        const Rect bounds = WidgetMath::CalculateRelativeWidgetBounds(*layoutRoot, *layoutRoot);
        EXPECT_EQ(bounds.min, boundsMin);
        EXPECT_EQ(bounds.size(), (Vec2{8, 4}));
    }
    Render();
    EXPECT_EQ(ColorAt(-3, 7), red);
    EXPECT_EQ(ColorAt(3, 7), blue);
    EXPECT_EQ(ColorAt(5, 7), transparent);
}

TEST_F(ImageTest, NewSpritesAppearOnTop) {
    UIAtlas::FromFolder("flags").Add("flag", MakeFlag());
    UIAtlas::FromFolder("flags").Add("framed", MakeFlag()).inner = {{1, 1}, {7, 3}};
    Show(R"(<UIPanel><UISprite spriteName="white" depth="6"/><UISprite spriteName="white" depth="9" active="false"/>
        </UIPanel>)");
    UISprite& plainSprite = WidgetTools::AddSprite(*layoutRoot, "flags", "flag");
    // One above the highest active sprite, 6 + 1; the inactive one's 9 doesn't count.
    EXPECT_EQ(plainSprite.depth, 7);
    EXPECT_EQ(plainSprite.object().name, "Sprite");
    // An image with borders gets a sliced sprite instead of a plain one.
    EXPECT_EQ(WidgetTools::AddSprite(plainSprite.object(), "flags", "framed").object().name, "SlicedSprite");
    Render();
    EXPECT_EQ(ColorAt(-30, 30), red);
}

TEST_F(ImageTest, MeshRotatesItsImage) {
    Show(R"(<UIMeshRotationRenderer rotation="90"/>)");
    auto& mesh = *layoutRoot->Get<UIMeshRotationRenderer>();
    // The points start at a corner, but the mesh is drawn around its centre, from -40 to 40 and
    // -20 to 20. Turned counter-clockwise, the image has its red half at the bottom and is only 40
    // wide.
    mesh.points = {{0, 0, 0}, {80, 0, 0}, {80, 40, 0}, {0, 40, 0}}, mesh.uvs = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    mesh.triangles = {0, 1, 2, 0, 2, 3};
    mesh.material =
        std::make_shared<host::Material>("Rotation", std::const_pointer_cast<host::Texture>(MakeFlag().texture));
    Render();
    EXPECT_EQ(ColorAt(0, -15), red);
    EXPECT_EQ(ColorAt(0, 15), blue);
    EXPECT_EQ(ColorAt(30, 0), transparent);  // the turned image doesn't reach this part of the mesh
}

TEST_F(ImageTest, DynamicSpriteShowsPartOfItsImage) {
    UIAtlas::FromFolder("flags").Add("flag", MakeFlag());
    Show(R"(<UIPanel><UIDynamicSprite atlas="flags" spriteName="flag" size="80,40"/></UIPanel>)");
    auto& sprite = *layoutRoot->children()[0]->Get<UIDynamicSprite>();
    Render();
    EXPECT_EQ(ColorAt(20, 0), blue);
    sprite.IsAdvanced = true, sprite.OffsetRect.width = 3;
    Render();
    EXPECT_EQ(ColorAt(-30, 0), red);
    EXPECT_EQ(ColorAt(30, 0), red);

    // Padding moves the corners of the chosen part, here columns 0 to 3: 0 + 5 and 3 + 4 across, 0
    // and 4 - 1 up. Columns 5 to 7 are blue.
    sprite.Padding = {{5, 0}, {4, -1}};
    Render();
    EXPECT_EQ(ColorAt(-30, 0), blue);
    EXPECT_EQ(sprite.RenderingRect().max, (Vec2{7, 3}));
    EXPECT_EQ(sprite.RenderingUV().max, (Vec2{0.875f, 0.75f}));
    sprite.SetUV({{0.51f, 0}, {1, 0.5f}});
    EXPECT_EQ(sprite.OffsetRect, (UIDynamicSprite::Part{4, 0, 4, 2}));
    EXPECT_EQ(sprite.UV().min, (Vec2{0.5f, 0}));
    sprite.ResetUV_All();
    EXPECT_EQ(sprite.RenderingRect().max, (Vec2{8, 4}));

    auto& animation = sprite.object().Add<UIDynamicSpriteUVAnimation>();
    animation.ResetUV();
    // The animation writes its rectangle to the sprite only after that rectangle has changed, so
    // the second run leaves the 1 from other code alone.
    animation.OffsetRect.x = 3;
    player.Run();
    EXPECT_EQ(sprite.OffsetRect, (UIDynamicSprite::Part{3, 0, 8, 4}));
    sprite.OffsetRect.x = 1;  // changed by other code, while the animation stands still
    player.Run();
    EXPECT_EQ(sprite.OffsetRect.x, 1);

    // Five columns are shown, so a centred sprite has its edges on whole pixels only if its
    // position ends in .5.
    sprite.OffsetRect.width = 5;
    for (auto& [pivot, x] : {std::pair{0.5f, 10.5f}, {0.f, 10.f}}) {
        sprite.object().box.pivot.x = pivot, sprite.object().box.pos.x = 10.2f;
        sprite.MakePixelPerfect();
        EXPECT_EQ(sprite.object().box.pos.x, x);
    }
}

TEST_F(ImageTest, PolySpriteFillsAreaBetweenItsCorners) {
    Show(R"(<UIPanel><UIPolySprite spriteName="white" size="100,100" pivot="0,0" color="#0000FF"/></UIPanel>)");
    auto& sprite = *layoutRoot->children()[0]->Get<UIPolySprite>();
    sprite.SetRect();
    // Corners are measured from the sprite's centre despite the pivot at the bottom left, so the
    // tip is at x = 50. At y = 50 the left edge is at x = 25, which leaves (10, 50) outside.
    sprite.LT.x = sprite.RT.x = 0;  // turns the sprite into a triangle
    Render();
    EXPECT_EQ(ColorAt(50, 90), blue);
    EXPECT_EQ(ColorAt(10, 10), blue);
    EXPECT_EQ(ColorAt(10, 50), transparent);
}

TEST_F(ImageTest, PolySpriteMapsImageToItsCorners) {
    UIAtlas::FromFolder("flags").Add("flag", MakeFlag());
    Show(R"(<UIPanel><UIPolySprite atlas="flags" spriteName="flag" size="80,40" Padding.min="4,0" Padding.max="4,0"/>
        </UIPanel>)");
    auto& sprite = *layoutRoot->children()[0]->Get<UIPolySprite>();
    sprite.SetRect();
    Render();
    EXPECT_EQ(ColorAt(-20, 0), blue);  // both edges of the visible part have moved right
    // u now runs from the top corners to the bottom ones, so red comes out above blue.
    sprite.Padding = {}, sprite.LTUV = sprite.RTUV = {0, 0}, sprite.LBUV = sprite.RBUV = {1, 0};
    Render();
    EXPECT_EQ(ColorAt(0, 15), red);
    EXPECT_EQ(ColorAt(0, -15), blue);
    sprite.SetUV(), sprite.OuterOffset.max.x = -4;
    Render();
    EXPECT_EQ(ColorAt(20, 0), red);
}

TEST_F(ImageTest, TextureShowsLastRequestedFile) {
    const auto storeImage = [](const std::string& name, int width) {  // stores an image on the device
        const std::string path = Folders::persistent + name;
        const auto png = host::EncodePng({width, 2, std::vector<uint32_t>(2 * width, 0xFF0000FF)});
        // The game stores images with reversed bytes.
        EXPECT_EQ(WWWFile::WriteFile(path, std::string(png.rbegin(), png.rend()), "1"), 0);
        return WWWFile::DownloadPath(WWWFile::TYPE::Texture, "http://127.0.0.1:1/" + name, path, "1", false);
    };
    const auto firstPath = storeImage("first.png", 3), secondPath = storeImage("second.png", 5);
    Show(R"(<UIPanel><UITexture name="photo"/></UIPanel>)");
    auto& photo = Get<UITexture>("photo");
    std::string events;
    photo.SetTexture(firstPath, {.done = [&](bool) { events += "first "; }});
    const std::string earlierEvents = events;  // may already contain "first", which is decoded on another thread
    // Replaces the first request, whose callback must not run from here on. With isAutoVisible the
    // photo stays hidden until its image is there; the next check allows for an image that is
    // ready before SetTexture returns.
    photo.SetTexture(secondPath, {.isMakePixelPerfect = true, .isAutoVisible = true, .done = [&](bool isLoaded) {
                                      events += isLoaded ? "second" : "none";
                                  }});
    EXPECT_EQ(photo.enabled, events == earlierEvents + "second");
    host::Web::maxWait = timeoutSeconds;
    for (int i = 0; i < 10; ++i) player.Run(), WWWFile::Update();
    host::Web::maxWait = 0;
    EXPECT_EQ(events, earlierEvents + "second");
    EXPECT_TRUE(photo.enabled);
    EXPECT_EQ(photo.size(), (Vec2{5, 2}));

    // With nothing to load, the callback gets false at once, without an Update.
    EXPECT_FALSE(photo.SetTexture({}, {.done = [&](bool isLoaded) { events = isLoaded ? "some" : "none"; }}));
    EXPECT_EQ(events, "none");
    EXPECT_EQ(photo.mainTexture->size(), (Vec2{5, 2}));  // the photo keeps its old texture
    photo.enabled = false;
    photo.SetTexture(MakeFlag().texture, {.isMakePixelPerfect = true, .isAutoVisible = true});
    EXPECT_TRUE(photo.enabled);
    EXPECT_EQ(photo.size(), (Vec2{8, 4}));
    WWWFile::Terminate();
}

class BatchTest : public WidgetTest {
protected:
    BatchTest() {
        UIAtlas::FromFolder("flags").Add("flag", MakeFlag());
        Show(R"(<UIPanel>
            <UIBatchSprite name="notes" Atlas="flags" SpriteNamePrefix="fl" SpriteNames="ag" SpriteMaxCount="3"/>
            <UIBatchPolySprite name="lines" SpriteNames="white" SpriteMaxCount="2" QuadCapacity="3"/>
            <UIBatchSpriteSorter name="sorter" pos="100,0"/></UIPanel>)");
        notes = &Get<UIBatchSprite>("notes"), lines = &Get<UIBatchPolySprite>("lines");
        sorter = &Get<UIBatchSpriteSorter>("sorter");
        Begin();
    }
    void Begin() { sorter->BeginUpdate(), notes->BeginUpdate(), lines->BeginUpdate(); }
    // Both batches add their records to the sorter's list, so its own EndUpdate has to come last.
    // Fetching the list again must not empty it, or the notes would be lost.
    void End() {
        notes->EndUpdate(sorter->UpdateRenderingOrder()), lines->EndUpdate(sorter->UpdateRenderingOrder());
        sorter->EndUpdate();
        Render();
    }
    UIBatchSprite::Record& DrawLine(int order, Vec2 at, Vec2 size) {
        auto& line = lines->RenderSprite(order);
        line.UpdatePosition(at, size);
        line.UpdateUV(*lines, 0);
        return line;
    }
    UIBatchSprite* notes;
    UIBatchPolySprite* lines;
    UIBatchSpriteSorter* sorter;
};

TEST_F(BatchTest, DrawsSpritesOfSeveralBatchesInOrder) {
    // The sorter sits at x = 100, so x = 80 is 20 left of a record's centre. The line is only 20
    // high, which leaves the note visible at y = 15 in either order.
    for (const int order : {-5, 5}) {  // behind and in front of the line, which has order 0
        Begin();
        auto& note = notes->RenderSprite(order);
        note.UpdatePosition({0, 0}, {80, 40});
        note.UpdateUV(*notes, 0);
        DrawLine(0, {0, 0}, {80, 20});
        End();
        EXPECT_EQ(ColorAt(80, 15), red);
        EXPECT_EQ(ColorAt(120, 15), blue);
        EXPECT_EQ(ColorAt(80, 0), order < 0 ? "#FFFFFFFF" : red);
    }
    UIAtlas::FromFolder("flags").SetSpriteMaterial(std::make_shared<host::Material>("Grey"));
    sorter->Atlas = "flags";
    Render();
    // Red weighs 0.299 in grey, and 0.299 × 255 is about 76, or 4C in hex.
    EXPECT_EQ(ColorAt(80, 15), "#4C4C4CFF");
    UIAtlas::FromFolder("flags").SetSpriteMaterial(nullptr);
    Begin();
    End();
    EXPECT_EQ(ColorAt(80, 15), transparent);
}

TEST_F(BatchTest, PolygonsCanHaveSeveralQuads) {
    auto& line = DrawLine(0, {0, 0}, {40, 40});
    // A record holds four corners per quad. The copies appear at x = 150 and 200 on screen, and
    // start = 1 leaves out the original at 100.
    for (int quad : {1, 2})
        for (int i = 0; i < 4; ++i) line.pos[quad * 4 + i] = line.pos[i] + Vec2{quad * 50.f, 0};
    line.start = 1, line.count = 3;
    End();
    EXPECT_EQ(ColorAt(100, 0), transparent);
    EXPECT_EQ(ColorAt(150, 0), "#FFFFFFFF");
    EXPECT_EQ(ColorAt(200, 0), "#FFFFFFFF");
}

TEST_F(BatchTest, DrawsQuadsOfOtherClasses) {
    struct Fan : IBatchSpritable {  // a red quad that fades to black on the right
        // Corners go clockwise from the top right, so 0 and 1 are on the right. The fixed texture
        // coordinate picks a red column, 0.1 × 8 = 0.8, and the corner colours darken it.
        Vec2 GetPosition(int corner) const override {
            return {corner % 4 < 2 ? 40.f : -40.f, corner % 4 == 0 || corner % 4 == 3 ? 20.f : -20.f};
        }
        Vec2 GetUV(int) const override { return {0.1f, 0.5f}; }
        host::Color32 GetColor(int corner) const override {
            return corner % 4 < 2 ? host::Color32{0, 0, 0, 255} : host::Color32{};
        }
    } fan;
    fan.Order = 1, fan.texture = notes->TextureOf(0);
    // The list holds a plain pointer, so fan has to live until End has rendered.
    sorter->UpdateRenderingOrder().push_back(&fan);
    DrawLine(0, {0, 0}, {80, 80});
    End();
    EXPECT_EQ(ColorAt(100, 30), "#FFFFFFFF");
    EXPECT_GT(ColorAt(64, 0), "#E00000FF");  // nearly red on the left, nearly black on the right
    EXPECT_LT(ColorAt(136, 0), "#200000FF");
}

TEST_F(BatchTest, ReusesAndLimitsRecords) {
    for (int i = 0; i < 3; ++i) notes->RenderSprite(i).UpdateUV(*notes, 0);
    // The failed call isn't counted, and BeginUpdate makes the three records available again.
    EXPECT_THROW(notes->RenderSprite(3), std::overflow_error);
    EXPECT_EQ(notes->SpriteRenderCount(), 3);
    notes->BeginUpdate();
    EXPECT_EQ(notes->RenderSprite(9).sprIdx, 0);

    auto& note = notes->RenderSprite(0);
    // The pivot (0, 1) fixes the top left corner at (100, 50), and the others turn
    // counter-clockwise around it: the top right one, 10 to the right, ends up 10 above, at (100,
    // 60).
    note.UpdatePositionAndRotation({100, 50}, {10, 20}, 90, {0, 1});
    const Vec2 expectedCorners[] = {{100, 60}, {120, 60}, {120, 50}, {100, 50}};
    for (int i = 0; i < 4; ++i)
        EXPECT_LT(std::hypot(note.pos[i].x - expectedCorners[i].x, note.pos[i].y - expectedCorners[i].y), 0.001f) << i;
    // Columns 2 to 8 - 4 = 4 and rows 1 to 4 remain. uv[0] is the top right corner and uv[2] the
    // bottom left one.
    note.UpdateUV(*notes, 0, {{2, 1}, {-4, 0}});
    EXPECT_EQ(note.uv[0], (Vec2{0.5f, 1}));
    EXPECT_EQ(note.uv[2], (Vec2{0.25f, 0.25f}));
    EXPECT_TRUE(notes->CalcSpriteUV(7, {{0, 0}, {9, 9}}).IsEmpty());
    // An index without a sprite clears the texture that the call above had set, and doesn't throw.
    note.UpdateUV(*notes, 7);  // there is no sprite 7
    EXPECT_EQ(note.texture, nullptr);
}

}
