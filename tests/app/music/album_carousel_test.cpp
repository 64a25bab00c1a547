#include "screens/music/select/album_carousel.h"

#include "app/game_test.h"
#include "host/layout/layout.h"

namespace velmorine {

TEST_F(GameTest, AlbumsComeToRestInTheMiddleOfTheirCarousel) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    auto& albums = *player.scene.root.Adopt(host::Load("music/album_carousel")).Get<CarouselAlbumScrollView>();
    std::vector<int> selected;
    albums.onEventListener = [&](int index) { selected.push_back(index); };
    const auto& all = AlbumDataWrapper::DisplayList();
    albums.UpdateData({all.begin(), all.end()});
    const int last = int(all.size()) - 1;
    ASSERT_GE(last, 2);

    albums.PreviousAlbum();  // there is none before the first
    albums.NextAlbum();
    player.Run(0.5);
    player.TakePicture("album_carousel");
    player.Flick({400, 320}, {800, 320});
    player.Run(2);
    albums.InitAlbum(last);
    albums.NextAlbum();
    EXPECT_EQ(selected, (std::vector{1, 0, last}));
    player.Run(0.5);
    EXPECT_EQ(albums.GetSelectedIndex(), last);
    albums.object().DestroyNow();
}

}
