/*
 * Drives the goals, ranking and league popups of a running game by pressing their buttons and
 * comparing the texts they show. The fixture starts the game, waits for the title and selects song
 * 1 on EASY before a test begins. A presenter opened by a test reports its end through a callback
 * that appends to a shared string, so an empty string means that no result has arrived yet.
 * Reading a text looks only at the popup on top, so the same object name can refer to another
 * popup after each press.
 */
#include "app/music/start_song.h"
#include "engine_ext/coroutine_task_manager.h"
#include "host/canvas/list.h"
#include "masterdata/player/user_control.h"
#include "screens/music/appoint_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "state/music/music_ranking_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_control.h"

namespace velmorine {

using Goals = MusicGoalStatusControl;
using Rankings = MusicRankingControl;
using Presenter = PresenterFactory::Type;

// Tests song goals, song rankings and the league's song of the week.
struct ChallengeTest : GameTest {
    ChallengeTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = Difficult::EASY;
        // Drops the lines logged during start-up, so the log printed by a failing Press begins
        // with the test itself.
        log.lines.clear();
    }
    void Press(const char* button, double seconds = 0.6) {
        EXPECT_TRUE(PressWhenUsable(*this, button)) << button << "\n" << log.lines;
        player.Run(seconds);
    }
    void Open(Presenter type, Record param) {
        // The callback appends, so a result left from an earlier call would end the wait below at
        // once.
        results.clear();
        PresenterFactory::Open(type, param, [sharedResults = sharedResults](auto& result) {
            *sharedResults += result.isOk ? "ok" : "not ok";
        });
        // A presenter may finish without showing a popup, as the goals do when no rewards are
        // left, so a result also ends the wait.
        EXPECT_TRUE(Until([&] { return Popup::Focused() || !results.empty(); }));
        player.Run(0.6);
    }
    static std::string Read(const char* name) {  // returns the text of an object in the top popup
        const Popup* popup = Popup::Focused();
        const auto* object = popup ? popup->object().Find(name) : nullptr;
        // A missing popup or object gives an empty string, so the comparison fails instead of
        // dereferencing null.
        return object ? object->Get<host::Text>()->text : "";
    }
    // Shared because the callback may outlive the test.
    std::shared_ptr<std::string> sharedResults = std::make_shared<std::string>();
    // Must stay below sharedResults, because members are initialised in the order of their
    // declaration.
    std::string& results = *sharedResults;
};

TEST_F(ChallengeTest, GoalRewardsAreGivenBeforePopupCloses) {
    for (int play = 0; play < 2; ++play) {  // twice, because a player's very first clear brings no goal rewards yet
        ValueOf(StageControl::StageStart(false));
        // Enters the result directly instead of playing the song. The popup later shows this score
        // as "20,000".
        GameControl::OpenResults() = {.SPerfectCount = 300, .MaxCombo = 50, .TotalScore = 20'000, .StarCount = 3};
        ASSERT_EQ(ValueOf(StageControl::StageComplete()), 1000);
    }
    ASSERT_EQ(ValueOf(Goals::getMusicGoalRewards(1)), 1000);
    const int diamonds = UserControl::Diamond();

    Open(Presenter::MusicGoalStatus, MusicGoalStatusParam{true, 1, Difficult::EASY});
    EXPECT_EQ(Read("Score"), "0");
    player.PressKey(host::Key::Escape);
    player.Press("btnHome");
    // The second press is tried only if the first was accepted, so this fails only if both are.
    EXPECT_FALSE(player.Press("btnClose") && player.Press("2"));
    ASSERT_TRUE(Until([] { return Popup::OpenCount() > 1; }));
    EXPECT_EQ(Goals::DifficultIndex, Difficult::EASY);
    EXPECT_EQ(results, "");
    while (Popup::OpenCount() > 1) Press("btnOk", 1);
    player.SaveScreenshot("goals_reached");
    EXPECT_EQ(Read("Score"), "20,000");
    // Only EASY has been played, so the other difficulty shows a score of 0.
    Press("2");
    EXPECT_EQ(Read("Score"), "0");
    Press("btnClose");
    EXPECT_EQ(results, "ok");
    EXPECT_GT(UserControl::Diamond(), diamonds);

    Open(Presenter::MusicGoalStatus, MusicGoalStatusParam{true, 1, Difficult::EASY});
    EXPECT_EQ(results, "ok") << "no rewards are left";
    EXPECT_EQ(Popup::OpenCount(), 0);

    Open(Presenter::MusicGoalStatus, MusicGoalStatusParam{.music = 1});
    // The reference is tested again below, where a destroyed popup counts as closed just like one
    // that is no longer open.
    const Ref<Popup> goals = Popup::Focused();
    EXPECT_TRUE(goals);
    Press("btnHome");
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_TRUE(Until([&] { return !goals || !goals->IsOpened(); }));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ChallengeTest, RankingOpensNameCardsAndReloadsEachWeek) {
    // Loads the ranking first, so that getNickname has data to compare the popup with.
    ASSERT_EQ(ValueOf(Rankings::GetRankTopHundred(1, Difficult::EASY)), 1000);
    const auto getNickname = [](int rank) { return Rankings::GetMusicRankingData(rank)->nickname; };
    Open(Presenter::MusicRanking, MusicRankingParam{});
    EXPECT_EQ(Read("nickname"), getNickname(0));
    // Opens a name card on top of the ranking, so the next Read takes the nickname from the card.
    Press("best", 1);
    player.SaveScreenshot("name_card");
    EXPECT_EQ(Read("nickname"), getNickname(0));
    Press("btnClose");

    const std::string easyScore = Read("score");
    Press("hard", 1);
    EXPECT_TRUE(Until([&] { return Read("score") != easyScore; })) << "HARD has other scores";
    auto* list = player.scene.root.Find("musicRankingScroll")->Find("scroller")->Get<host::List>();
    EXPECT_EQ(list->count(), 99);
    list->JumpTo(98);
    player.Run(0.5);
    player.SaveScreenshot("ranking_end");

    const DateTime endTime = Rankings::RankingEndTime;
    // Makes the ranking look expired while its popup is open. The old end time can only return if
    // the popup loads the ranking again.
    Rankings::RankingEndTime = DateTime::MinValue;
    EXPECT_TRUE(Until([&] { return Rankings::RankingEndTime == endTime; })) << "a new week has a new ranking";
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ChallengeTest, LeagueSongOpensSongSelection) {
    const int attribute = MusicDataWrapper::GetData(2)->data.attribute;
    // For attribute 1 the mask is 1 << 2, for attribute 2 it wraps to 1 << 0, so the song's own
    // bit is never set.
    SelectMusicControl::MusicList_Filtering_Attributes = 1 << (attribute + 1) % 3;  // excludes the song from the list
    // Stays empty until the popup has answered, which tells a missing answer from the answer
    // false.
    std::optional<bool> isPlayed;
    // The pointer is a parameter and not a capture, because the lambda object is gone after this
    // statement, while parameters are copied into the coroutine's frame.
    CoroutineTaskManager::AddTask([](std::optional<bool>* isPlayed) -> host::Routine {
        *isPlayed = co_await AppointMusicPresenter::Show(AppointMusicPopup::PopupType::PlayPopup, 2, 3);
    }(&isPlayed));
    Press("btnPlay");
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_TRUE(Until([&] { return isPlayed.has_value(); }));
    EXPECT_EQ(isPlayed, true);
    EXPECT_TRUE(Until([&] { return IsVisible("startButton"); }));
    EXPECT_EQ(GameControl::SelectedMusicCode, 2);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_EQ(LoggedErrors(), "");
}

}
