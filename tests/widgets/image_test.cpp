#include "engine_ext/remote/cache_file.h"
#include "foundation/folders.h"
#include "support/log_listener.h"
#include "widgets/image/batch_sprite_sorter.h"
#include "widgets/image/dynamic_sprite.h"
#include "widgets/image/poly_sprite.h"
#include "widgets/image/texture.h"
#include "widgets/look.h"

namespace velmorine {

using host::Vec2;
static host::Sprite Flag() {  // red on its left, blue on its right; 8 x 4
    host::Picture picture{8, 4, {}};
    for (int i = 0; i < 32; ++i) picture.pixels.push_back(i % 8 < 4 ? 0xFF0000FF : 0xFFFF0000);
    auto texture = std::make_shared<host::Texture>(std::move(picture));
    texture->levels = 1;
    return texture;
}

TEST_F(LookTest, SpriteShowsWhatItsAtlasHas) {
    UIAtlas& atlas = UIAtlas::Of("flags");
    atlas.Add("my_flag 1", Flag());
    LogListener log;
    Show(R"(<UIPanel><UISprite atlas="flags" spriteName="my flag 1" size="80,40"/></UIPanel>)");
    auto& sprite = *shown->children()[0]->Get<UISprite>();
    Look();
    EXPECT_EQ(At(-20, 0), red);
    EXPECT_EQ(At(20, 0), blue);
    EXPECT_EQ(log.lines, "");

    sprite.spriteName = "gone";  // the first one stands in
    sprite.MakePixelPerfect();
    EXPECT_EQ(sprite.size(), (Vec2{8, 4}));
    EXPECT_EQ(log.lines, "atlas \"flags\": no picture \"gone\"\n");

    UIAtlas &second = UIAtlas::Of("second"), &third = UIAtlas::Of("third");
    second.Add("my_flag_1", host::Sprite(std::make_shared<host::Texture>(host::Picture{1, 1, {0xFF00FF00}})));
    EXPECT_TRUE(atlas.SetReplacement(&second));
    EXPECT_TRUE(third.SetReplacement(&atlas));
    EXPECT_FALSE(second.SetReplacement(&third));  // a circle
    EXPECT_EQ(sprite.NativeSize(), (Vec2{1, 1}));
    atlas.SetReplacement(nullptr), third.SetReplacement(nullptr);
}

TEST_F(LookTest, DynamicSpriteShowsAPart) {
    UIAtlas::Of("flags").Add("flag", Flag());
    Show(R"(<UIPanel><UIDynamicSprite atlas="flags" spriteName="flag" size="80,40"/></UIPanel>)");
    auto& sprite = *shown->children()[0]->Get<UIDynamicSprite>();
    Look();
    EXPECT_EQ(At(20, 0), blue);
    sprite.IsAdvanced = true, sprite.OffsetRect.width = 3;
    Look();
    EXPECT_EQ(At(-30, 0), red);
    EXPECT_EQ(At(30, 0), red);
}

TEST_F(LookTest, PolySpriteFillsItsCorners) {
    Show(R"(<UIPanel><UIPolySprite spriteName="white" size="100,100" pivot="0,0" color="#0000FF"/></UIPanel>)");
    auto& sprite = *shown->children()[0]->Get<UIPolySprite>();
    sprite.SetRect();
    sprite.LT.x = sprite.RT.x = 0;  // a triangle
    Look();
    EXPECT_EQ(At(50, 90), blue);
    EXPECT_EQ(At(10, 10), blue);
    EXPECT_EQ(At(10, 50), none);
}

TEST_F(LookTest, TextureShowsTheLastFileAskedFor) {
    const auto file = [](const std::string& name, int width) {  // on the device already
        const std::string path = Folders::persistent + name;
        const auto png = host::EncodePng({width, 2, std::vector<uint32_t>(2 * width, 0xFF0000FF)});
        EXPECT_EQ(WWWFile::WriteFile(path, std::string(png.rbegin(), png.rend()), "1"), 0);  // back to front
        return WWWFile::DownloadPath(WWWFile::TYPE::Texture, "http://127.0.0.1:1/" + name, path, "1", false);
    };
    const auto first = file("first.png", 3), second = file("second.png", 5);
    Show(R"(<UIPanel><UITexture name="photo"/></UIPanel>)");
    auto& photo = Get<UITexture>("photo");
    std::string heard;
    photo.SetTexture(first, {.done = [&](bool) { heard += "first "; }});
    photo.SetTexture(second, {.isMakePixelPerfect = true, .isAutoVisible = true, .done = [&](bool isLoaded) {
                                  heard += isLoaded ? "second" : "none";
                              }});
    EXPECT_FALSE(photo.enabled);
    host::Web::patience = 10;  // it is decoded on another thread
    for (int i = 0; i < 10; ++i) player.Run(), WWWFile::Update();
    host::Web::patience = 0;
    EXPECT_EQ(heard, "second");
    EXPECT_TRUE(photo.enabled);
    EXPECT_EQ(photo.size(), (Vec2{5, 2}));

    photo.SetTexture({}, {.fallback = Flag().texture, .isMakePixelPerfect = true});
    EXPECT_EQ(photo.size(), (Vec2{8, 4}));
    WWWFile::Terminate();
}

class BatchTest : public LookTest {
protected:
    BatchTest() {
        UIAtlas::Of("flags").Add("flag", Flag());
        Show(R"(<UIPanel>
            <UIBatchSprite name="notes" Atlas="flags" SpriteNamePrefix="fl" SpriteNames="ag" SpriteMaxCount="3"/>
            <UIBatchPolySprite name="lines" SpriteNames="white" SpriteMaxCount="2" QuadCapacity="3"/>
            <UIBatchSpriteSorter name="sorter" pos="100,0"/></UIPanel>)");
        notes = &Get<UIBatchSprite>("notes"), lines = &Get<UIBatchPolySprite>("lines");
        sorter = &Get<UIBatchSpriteSorter>("sorter");
        Begin();
    }
    void Begin() { sorter->BeginUpdate(), notes->BeginUpdate(), lines->BeginUpdate(); }
    void End() {
        notes->EndUpdate(sorter->UpdateRenderingOrder()), lines->EndUpdate(sorter->UpdateRenderingOrder());
        sorter->EndUpdate();
        Look();
    }
    UIBatchSprite::Record& Line(int order, Vec2 at, Vec2 size) {
        auto& line = lines->RenderSprite(order);
        line.UpdatePosition(at, size);
        line.UpdateUV(*lines, 0);
        return line;
    }
    UIBatchSprite* notes;
    UIBatchPolySprite* lines;
    UIBatchSpriteSorter* sorter;
};

TEST_F(BatchTest, SpritesOfSeveralBatchesAreDrawnByOrder) {
    for (const int order : {-5, 5}) {  // the line's is 0
        Begin();
        auto& note = notes->RenderSprite(order);
        note.UpdatePosition({0, 0}, {80, 40});
        note.UpdateUV(*notes, 0);
        Line(0, {0, 0}, {80, 20});
        End();
        EXPECT_EQ(At(80, 15), red);
        EXPECT_EQ(At(120, 15), blue);
        EXPECT_EQ(At(80, 0), order < 0 ? "#FFFFFFFF" : red);
    }
    Begin();
    End();
    EXPECT_EQ(At(80, 15), none);
}

TEST_F(BatchTest, PolygonsHaveQuadsOfTheirOwn) {
    auto& line = Line(0, {0, 0}, {40, 40});
    for (int quad : {1, 2})
        for (int i = 0; i < 4; ++i) line.pos[quad * 4 + i] = line.pos[i] + Vec2{quad * 50.f, 0};
    line.start = 1, line.count = 3;
    End();
    EXPECT_EQ(At(100, 0), none);
    EXPECT_EQ(At(150, 0), "#FFFFFFFF");
    EXPECT_EQ(At(200, 0), "#FFFFFFFF");
}

TEST_F(BatchTest, RecordsAreReusedAndLimited) {
    for (int i = 0; i < 3; ++i) notes->RenderSprite(i).UpdateUV(*notes, 0);
    EXPECT_THROW(notes->RenderSprite(3), std::overflow_error);
    EXPECT_EQ(notes->SpriteRenderCount(), 3);
    notes->BeginUpdate();
    EXPECT_EQ(notes->RenderSprite(9).sprIdx, 0);

    auto& turned = notes->RenderSprite(0);
    turned.UpdatePositionAndRotation({100, 50}, {10, 20}, 90, {0, 1});
    const Vec2 expected[] = {{100, 60}, {120, 60}, {120, 50}, {100, 50}};
    for (int i = 0; i < 4; ++i)
        EXPECT_LT(std::hypot(turned.pos[i].x - expected[i].x, turned.pos[i].y - expected[i].y), 0.001f) << i;
    turned.UpdateUV(*notes, 7);  // there is none
    EXPECT_EQ(turned.texture, nullptr);
}

}
