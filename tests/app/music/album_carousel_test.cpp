/*
 * Loads the album carousel into the title scene and moves it by calls and by a flick. A listener
 * collects the reported indices, a sink on the sound output tells whether a move was audible, and
 * the order of the cells shows which album lies on top. The title music has to be stopped first,
 * or it would be mistaken for the carousel's sound.
 */
#include "screens/music/select/album_carousel.h"

#include "app/game_test.h"
#include "host/layout/layout.h"
#include "native/sound/bgm_player.h"

namespace velmorine {

TEST_F(GameTest, AlbumCarouselCentresSelectedAlbum) {
    static bool isSoundAudible;  // static, because the sound callback outlives this function
    Output::testSink = [](std::span<const Frame> sound) {
        isSoundAudible |=
            std::ranges::any_of(sound, [](Frame frame) { return frame.left > 99; });  // ignores quieter sounds
    };
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    auto& albums = *player.scene.root.AddChild(host::LoadLayout("music/album_carousel")).Get<CarouselAlbumScrollView>();
    std::vector<int> selected;
    albums.onEventListener = [&](int index) { selected.push_back(index); };
    const auto& allAlbums = AlbumDataWrapper::DisplayList();
    albums.UpdateData({allAlbums.begin(), allAlbums.end()});
    const int lastIndex = int(allAlbums.size()) - 1;
    // With three or more albums, the last index differs from 0 and 1, which are used below.
    ASSERT_GE(lastIndex, 2);

    // Stops the title music: first its intro, then its main part.
    for (int part = 0; part < 2; ++part) BgmPlayer::StopAll(), player.Run(1);
    const auto playsSound = [&](double seconds) {
        isSoundAudible = false;
        player.Run(seconds);
        return isSoundAudible;
    };
    // The last child is drawn over its siblings, so the centred album must be at the end of its
    // parent's children.
    const auto isOnTop = [&](int index) {
        const host::SceneObject& cell = *albums.object().GetInChildren<host::List>()->FindCell(index);
        return cell.parent()->children().back().get() == &cell;
    };
    albums.PreviousAlbum();  // has no effect, since no album comes before the first
    albums.SelectAlbum(1);
    EXPECT_FALSE(playsSound(1));
    EXPECT_TRUE(isOnTop(1));
    player.SaveScreenshot("album_carousel");
    // Dragging to the right goes back from album 1 to album 0.
    player.Flick({400, 320}, {800, 320});
    player.Run(2);
    albums.SelectSpeed = 3;
    albums.NextAlbum();
    EXPECT_TRUE(playsSound(1));
    EXPECT_TRUE(albums.object().GetInChildren<host::List>()->isScrolling());
    player.Run(3);
    albums.InitAlbum(lastIndex);
    albums.NextAlbum();
    albums.SelectAlbum(lastIndex);
    // The first three entries come from `SelectAlbum(1)`, the flick and `NextAlbum`. The three
    // calls at the end add just two, since no album follows the last.
    EXPECT_EQ(selected, (std::vector{1, 0, 1, lastIndex, lastIndex}));
    EXPECT_FALSE(playsSound(0.5));
    EXPECT_TRUE(isOnTop(lastIndex));
    EXPECT_EQ(albums.GetSelectedIndex(), lastIndex);
    // Destroyed here because its listener refers to the local `selected`.
    albums.object().DestroyNow();
}

}
