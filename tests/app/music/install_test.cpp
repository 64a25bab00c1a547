/*
 * Installs one song while the server is reachable, then checks that this song still opens without
 * the server, while a song that isn't installed leads to an error popup and a restart.
 */
#include "app/game_test.h"
#include "play/loading/game_control.h"
#include "screens/music/install_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "state/music/songs.h"

namespace velmorine {

TEST_F(GameTest, InstallsSongOrRestartsGame) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    // Static, so the callback needs no capture and stays valid even if it runs after the test has
    // ended.
    static std::string results;
    const auto install = [&](int16_t songCode) {
        GameControl::SelectedMusicCode = songCode;
        PresenterFactory::Open(PresenterFactory::Type::InstallMusic, {},
                               [](auto& result) { results += result.isOk ? "ready " : "failed "; });
    };
    install(1);
    ASSERT_TRUE(Until([] { return results == "ready "; }));
    const auto* presenter = PresenterFactory::GetPresenter(PresenterFactory::Type::InstallMusic);
    EXPECT_EQ(dynamic_cast<const InstallMusicPresenter&>(*presenter).downloadProgress, 1);
    EXPECT_TRUE(MusicDataWrapper::GetData(1)->IsInstalledAll());
    EXPECT_FALSE(MusicDataWrapper::GetData(2)->IsInstalledAll());

    LoseServer();
    install(1);
    ASSERT_TRUE(Until([] { return results == "ready ready "; })) << "the song is already installed";
    install(2);
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5);
    // The restart must wait until the player has closed the popup.
    EXPECT_FALSE(Restart::IsRestarting);
    EXPECT_TRUE(player.Press("btnCancel"));
    EXPECT_TRUE(Until([] { return Restart::IsRestarting; }));
}

}
