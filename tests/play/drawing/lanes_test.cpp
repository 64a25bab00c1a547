/*
 * Checks what appears on the lanes, such as approaching notes, the light of a touched lane and hit
 * effects, and that images are released with the renderer. Where something appears or fades, the
 * tests look at times on both sides of the change.
 */
#include "host/draw/art.h"
#include "play/drawing/ingame_renderer_test.h"

namespace velmorine {

TEST_F(IngameRendererTest, DrawsLanesOfEachChartType) {
    for (auto [song, lanes] : {std::pair("neon_tide_4", 4), {"neon_tide_7", 7}, {"neon_tide_13", 13}}) {
        Start(song);
        EXPECT_EQ(CountActive("BottomCircleEff"), lanes);
        // `Start` adds another renderer each time. If the last one stayed, its lanes would be
        // counted too, giving 11 instead of 7 in the second round.
        player.scene.root.children().back()->DestroyNow();
    }
}

TEST_F(IngameRendererTest, ReleasesAndReloadsImages) {
    for (int play = 0; play < 2; ++play) {
        Start();
        // Weak pointers observe the textures without keeping them alive.
        std::vector<std::weak_ptr<const host::Texture>> textures;
        for (const char* name : {"notes_cyan_0", "face_0", "hud/skill_score"}) {
            textures.push_back(UIAtlas::FromFolder("play").GetSprite(name)->picture.texture);
            EXPECT_FALSE(textures.back().expired()) << name;
        }
        player.scene.root.children().back()->DestroyNow();
        // Must follow `DestroyNow`, since the renderer's images are unused only after that. The
        // second round shows that they load again.
        host::FreeUnusedArt();
        for (auto& texture : textures) EXPECT_TRUE(texture.expired());
    }
}

TEST_F(IngameRendererTest, TouchedLaneLightsUpAndFades) {
    Start();
    TouchDown(3), RunTo(0.5f);
    EXPECT_EQ(CountActive("TouchTrack"), 1);
    TouchUp(), RunTo(0.6f);
    EXPECT_EQ(CountActive("TouchTrack"), 1);
    RunTo(1);
    EXPECT_EQ(CountActive("TouchTrack"), 0);
}

TEST_F(IngameRendererTest, NotesAppearHalfway) {
    AddNote(6, 4);
    AddNote(6, 8, 11), AddNote(7, 8, 12);
    Start();
    auto& notes = Get<UIBatchSprite>("NoteBatchSprite");
    auto& lines = Get<UIBatchPolySprite>("LineBatchPolySprite");
    RunTo(3.4f);  // notes need 5 s to reach the judgement line, but are only drawn in the second half
    EXPECT_EQ(session->VisibleNotes().size(), 3);
    EXPECT_EQ(notes.SpriteRenderCount(), 0);
    // The notes due at 6 s have covered half of their 5 s at 3.5 s, the one due at 7 s only at 4.5
    // s. Until then, two notes are drawn.
    RunTo(3.6f);
    EXPECT_EQ(notes.SpriteRenderCount(), 2);
    EXPECT_EQ(lines.SpriteRenderCount(), 1);
    RunTo(4.6f);
    EXPECT_EQ(notes.SpriteRenderCount(), 3);
}

// Hit effects can overlap in time, so they come from pools.
TEST_F(IngameRendererTest, HeldNoteShowsTenEffectsPerSecond) {
    Start();
    auto& bombs = Get<Coolbomb>("LongNoteCoolbomb");
    const auto countBursts = [&] {
        int count = 0;
        for (auto& burst : bombs.object().children()) count += burst->isActive();
        return count;
    };
    player.Run(0.2);
    // Ten frames last about 0.17 s. With one burst per 0.1 s, just two of the ten calls have an
    // effect, at the start and after 0.1 s.
    for (int frame = 0; frame < 10; ++frame) bombs.FireRepeating(), player.Run();
    EXPECT_EQ(countBursts(), 2);
    player.Run(1);
    EXPECT_EQ(countBursts(), 0);
    renderer->RenderLongCoolbomb(3, 5);
    EXPECT_EQ(CountActive("sparks"), 2);
    // Six calls without a frame in between leave five active bursts, because the pool doesn't
    // grow.
    for (int i = 0; i < 6; ++i) bombs.Fire(JUDGEMENT::Perfect);
    EXPECT_EQ(countBursts(), 5);
}

}
