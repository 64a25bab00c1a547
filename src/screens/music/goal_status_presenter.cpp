/*
 * Loads a song's goal progress, opens the goal popup and answers its events. When `isReward` is
 * set, nothing is requested: the rewards already held by MusicGoalStatusControl decide whether the
 * popup opens at all. The popup's Reward event moves those rewards out of the shared state, and
 * the popup may be closed by the player only after they have been delivered and shown.
 */
#include "screens/music/goal_status_presenter.h"

#include "masterdata/preload_control.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/help_pages.h"
#include "state/music/songs.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Rewards = std::vector<RecentProvide>;

constexpr int goalTextId = 7072;

// Queues the album cover and the goal icons of three difficulties under one key, then waits once
// for the whole batch. A missing song, album or goal set simply adds no path.
host::Routine PreloadGoalImages(int16_t songCode) {
    constexpr auto preloadKey = "MusicGoalStatus";
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (const AlbumInfo* album = song ? song->Album() : nullptr)
        PreloadControl::AddDownloadPath(preloadKey, album->ImageLargePath());
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD})
        if (const MusicGoal* goals = song ? song->GetMusicGoalData(difficulty) : nullptr)
            for (const auto& iconPath : goals->IconImagePathList())
                if (iconPath) PreloadControl::AddDownloadPath(preloadKey, iconPath);
    co_await PreloadControl::PreloadTexture(preloadKey);
}

// Takes the list by value, because the routine goes on after OnReward has returned and its local
// list is gone.
host::Routine DeliverRewards(Ref<MusicGoalStatusPopup> popup, Rewards rewards) {
    co_await ProvideControl::Deliver({{"all", std::move(rewards)}});
    co_await ProvidePresenter::ShowAll("all");
    popup->CloseReward();
}

void OnReward(MusicGoalStatusPopup& popup) {
    Rewards rewards;
    // The exchange leaves the shared list empty, so a repeated Reward event finds nothing to
    // deliver and just closes the popup.
    if (auto& response = MusicGoalStatusControl::MusicGoalRewards) rewards = std::exchange(response->reward, {});
    if (rewards.empty()) popup.Close();
    else popup.Start(DeliverRewards(&popup, std::move(rewards)));
}

void OnHome(Ref<MusicGoalStatusPopup> popup) {
    PlaySound(PopupSoundType::Select);
    LoadingIndicator::Active();
    SceneControl::OpenScene(SCENE_TYPE::Lobby, [popup] {
        if (popup) popup->Close();
    });
}

void OnHelp() {
    constexpr int16_t goalsChapterCode = 12;
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{goalsChapterCode});
}

}

host::Routine MusicGoalStatusPresenter::Run() {
    const auto presenterParam = GetParam<MusicGoalStatusParam>();
    if (!presenterParam.isReward) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        if (co_await MusicGoalStatusControl::getMusicGoalStatus(presenterParam.music) != ResponseCode::OK) co_return;
    }
    // Must be set before the popup opens, because the RefreshInfo handler reads the difficulty
    // from here.
    MusicGoalStatusControl::DifficultIndex = presenterParam.difficult;
    const bool hasRewards =
        MusicGoalStatusControl::IsOpened() && !MusicGoalStatusControl::MusicGoalRewards->reward.empty();
    // Having no rewards after a song counts as success, unlike the failed request above, which
    // returns without closing as OK.
    if (presenterParam.isReward && !hasRewards) co_return Close(true);

    co_await PreloadGoalImages(presenterParam.music);
    MusicGoalStatusPopup::Param param;
    param.statusLabel = LocaleControl::GetString(goalTextId, LocaleType::Message, 0);
    param.musicGoalStatusPresenterParam = presenterParam;
    co_await velmorine::Show<MusicGoalStatusPopup>(param, goalTextId, [](MusicGoalStatusPopup& popup) {
        popup.BindEvent(MusicGoalStatusPopup::EVENT::Home, [&popup] { OnHome(&popup); }),
            popup.BindEvent(MusicGoalStatusPopup::EVENT::Help, &OnHelp);
        popup.BindEvent(MusicGoalStatusPopup::EVENT::RefreshInfo,
                        [&popup] { popup.SetDifficultStatus(MusicGoalStatusControl::DifficultIndex); });
        popup.BindEvent(MusicGoalStatusPopup::EVENT::Reward, [&popup] { OnReward(popup); });
    });
    Close(true);
}

}
