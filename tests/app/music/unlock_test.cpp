#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "shell/presenter/presenter_factory.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

TEST_F(GameTest, ALockedSongIsBoughtOrTheOneBeforeItIsPlayed) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    const Song* song = nullptr;
    for (const Song* each : MusicDataWrapper::DisplayList())
        if (!song && each->data.isLocked) song = each;
    ASSERT_TRUE(song && SelectMusicControl::isLock(*song, Difficult::EASY));

    std::string answers;
    const auto ask = [&] {
        PresenterFactory::Open(PresenterFactory::Type::MusicUnlock, MusicUnlockParam{song->Code()},
                               [&](auto& result) { answers += result.isOk ? "bought " : "before "; });
        player.Run(0.5);
    };
    const auto press = [&](const char* button) {
        EXPECT_TRUE(player.Press(button)) << button;
        player.Run(0.5);
    };
    ask(), press("btnCancel");
    ask(), player.Stroke(host::Key::Escape), player.Run(0.5);
    EXPECT_EQ(answers, "") << "who turns away has not chosen";
    ask(), press("btnNextMusic");
    EXPECT_EQ(answers, "before ");

    const int diamonds = UserControl::Diamond(), tickets = UserControl::PassTicket();
    ask(), press("btnUse"), player.TakePicture("popup_MusicUnlockTicket"), press("btnCancel");
    press("btnUse"), press("btnOk");
    ASSERT_TRUE(Until([&] { return answers == "before bought "; }));
    EXPECT_FALSE(SelectMusicControl::isLock(*song, Difficult::HARD));
    EXPECT_EQ(UserControl::PassTicket(), tickets - 1);
    EXPECT_EQ(UserControl::Diamond(), diamonds);

    ask(), press("btnUse"), player.TakePicture("popup_MusicUnlockDiamonds"), press("btnOk");
    EXPECT_TRUE(Until([&] { return player.Press("btnNextMusic"); })) << "a refusal leads back";
    player.Run(0.5);
    EXPECT_EQ(answers, "before bought before ");
    EXPECT_EQ(UserControl::Diamond(), diamonds) << "the server sells nothing twice";
}

}
