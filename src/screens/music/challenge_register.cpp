/*
 * Registers the popups for song goals, song rankings and the song of the week, with showcase
 * entries to open them. The callbacks take a song from the display list, and those that need
 * server data or have to wait run as coroutine tasks. They hand over what they load through shared
 * control classes, so each request must finish before its popup opens.
 */
#include "screens/music/challenge_register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "play/loading/game_control.h"
#include "screens/music/appoint_presenter.h"
#include "screens/music/goal_status_presenter.h"
#include "screens/music/ranking_presenter.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "state/music/music_ranking_control.h"
#include "state/music/songs.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

// For `./play --popup MusicGoalStatus`: shows the second song, because the demo account has already received some of
// this song's goal rewards.
void ShowGoals() {
    const int16_t songCode = MusicDataWrapper::DisplayList()[1]->Code();
    PresenterFactory::Open(Presenter::MusicGoalStatus, MusicGoalStatusParam{.music = songCode});
}
void ShowGoalRewards() {
    // The song code is a parameter and not a capture for a reason. A coroutine copies its
    // parameters into its own frame, but captures stay in the lambda object, which is destroyed at
    // the end of this statement while the task may still be waiting.
    CoroutineTaskManager::AddTask([](int16_t songCode) -> host::Routine {
        co_await MusicGoalStatusControl::getMusicGoalRewards(songCode);
        const auto& rewards = MusicGoalStatusControl::MusicGoalRewards;
        const bool isReward = rewards && !rewards->reward.empty();  // false if the rewards have already been claimed
        PresenterFactory::Open(Presenter::MusicGoalStatus,
                               MusicGoalStatusParam{.isReward = isReward, .music = songCode});
    }(MusicDataWrapper::DisplayList()[0]->Code()));
}

void ShowRanking() {
    CoroutineTaskManager::AddTask([](int16_t songCode) -> host::Routine {
        // The param below names no song, so the song is selected here before the popup opens.
        GameControl::SelectedMusicCode = songCode;
        co_await MusicRankingControl::GetRankTopHundred(songCode, Difficult::EASY);
        PresenterFactory::Open(Presenter::MusicRanking, MusicRankingParam{});
    }(MusicDataWrapper::DisplayList()[0]->Code()));
}

void ShowTopNameCard() {
    CoroutineTaskManager::AddTask([](int16_t songCode) -> host::Routine {
        co_await MusicRankingControl::GetRankTopHundred(songCode, Difficult::EASY);
        NameCardParam nameCard;
        // If the ranking is empty there is no first player, and the name card keeps its default
        // one.
        if (const RankingUserInfo* topPlayer = MusicRankingControl::GetMusicRankingData(0))
            nameCard.player = User(*topPlayer);
        co_await Show<NameCardPopup>(nameCard, NameCardPopup::textId);
    }(MusicDataWrapper::DisplayList()[0]->Code()));
}

// The type and theme are template arguments, so each variant is a plain function without
// parameters that can be passed to AddPopup(). They are also constants, which the lambda can use
// without capturing them.
template <AppointMusicPopup::PopupType type, int16_t themeCode> void ShowSongOfTheWeek() {
    const int16_t songCode = MusicDataWrapper::DisplayList()[0]->Code();
    CoroutineTaskManager::AddTask([](int16_t songCode) -> host::Routine {
        co_await AppointMusicPresenter::Show(type, songCode, themeCode);
    }(songCode));
}

}

void RegisterChallenges() {
    using host::Register;
    Register<MusicGoalStatusPopup>("MusicGoalStatusPopup");
    // These two names differ from the C++ class names. They are strings, so the compiler won't
    // notice if one of them no longer matches its use.
    Register<MusicGoalStatusPopup::ViewData>("MusicGoalTrack");
    Register<MusicGoalStatusPopup::StatusData>("MusicGoalLevel");
    Register<MusicRankingPopup>("MusicRankingPopup");
    Register<MusicRankingScrollView>("MusicRankingScrollView");
    PresenterFactory::Register<MusicRankingPresenter>(Presenter::MusicRanking);
    Showcase::AddPopup("MusicRanking", &ShowRanking), Showcase::AddPopup("NameCard", &ShowTopNameCard);

    using enum AppointMusicPopup::PopupType;
    Register<AppointMusicPopup>("AppointMusicPopup");
    PresenterFactory::Register<AppointMusicPresenter>(Presenter::AppointMusic);
    Showcase::AddPopup("AppointMusic", &ShowSongOfTheWeek<PlayPopup, 1>);
    // With -1 no theme is required, so this variant shows the text instead of the row of cards.
    Showcase::AddPopup("AppointMusicAlarm", &ShowSongOfTheWeek<AlarmPopup, -1>);
    Showcase::AddPopup("AppointMusicNotChange", &ShowSongOfTheWeek<NotChangePopup, 1>);

    PresenterFactory::Register<MusicGoalStatusPresenter>(Presenter::MusicGoalStatus);
    Showcase::AddPopup("MusicGoalStatus", &ShowGoals), Showcase::AddPopup("MusicGoalRewards", &ShowGoalRewards);
}

}
