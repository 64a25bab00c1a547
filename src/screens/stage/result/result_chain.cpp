/*
 * Each step is a coroutine that ends only when its popup or presenter has finished, so awaiting
 * the steps one by one shows them in sequence. The league and the ranking event work alike: they
 * note the player's old rank, fetch the new ranking, and turn the difference into a Reversal. If
 * that holds a rival, its two rows are loaded and shown in a popup.
 */
#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/preload_control.h"
#include "screens/stage/result/new_record_popup.h"
#include "screens/stage/result/result_scene.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/time_control.h"
#include "shell/tracking_control.h"
#include "state/account/tutorial_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/events/ranking_event_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/music_ranking_control.h"
#include "state/platform/ad_control.h"
#include "wire/response_code.h"

// The steps that can follow the results, such as records and rewards. Steps with nothing to show are skipped.

namespace velmorine {

using Presenter = PresenterFactory::Type;

// Opens the popup with this layout. The answer arrives when the popup closes, or immediately if the layout can't be
// loaded.
static Answer<bool> OpenPopup(const char* layout, Record param) {
    Answer<bool> closed;
    Popup::Open(layout, std::move(param),
                [setClosed = closed.MakeCallback()](Popup*, const Popup::Result&) { setClosed(true); });
    return closed;
}

host::Routine ResultScene::ShowMarathonPoints() {
    constexpr int marathonPointsTextId = 7607;
    SetState(STATE::MarathonEventEarnedPoint);
    // Once the event has ended nothing is shown, even if the results contain points for it.
    if (MarathonEventControl::CurrentMarathonEventEndAt() < TimeControl::CurrentTime()) co_return;
    const MarathonEventParameters& earnedPoints = Results().MarathonEventParameters;
    if (!earnedPoints.eventCode) co_return;  // the server sent no points to show
    MarathonEventEarnedPointParam param;
    param.difficultyBonus = earnedPoints.difficultyBonus, param.scorePoint = earnedPoints.scorePoints;
    param.totalPoint = earnedPoints.totalPoints;
    param.SetTexts(marathonPointsTextId);
    co_await OpenPopup("Popup_Marathon_Event_Earned_Point", param);
}

host::Routine ResultScene::ShowNewRecord() {
    SetState(STATE::NewRecord);
    if (!Results().IsNewRecord || !song_) co_return;
    NewRecordPopup::Param param;
    // Reaching the top score is enough, so a tie counts: 500,000 against a top score of 500,000 is
    // a world record.
    param.isWorldRecord = Results().TotalScore >= MusicRankingControl::GetPlayMusicTopScore(song_->Code());
    param.title = LocaleControl::GetString(param.isWorldRecord ? NewRecordPopup::worldRecordTextId
                                                               : NewRecordPopup::personalBestTextId);
    param.albumTitle = song_->MusicName(), param.score = StringExtension::ToCommaSeparatedStringI(Results().TotalScore);
    param.useBtnClose = false;
    if (const AlbumInfo* album = song_->Album()) {
        // Stays visible until the cover has been preloaded and goes away at the end of this block,
        // before the popup opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        param.albumPath = album->ImageLargePath();
        co_await PreloadControl::PreloadTexture(param.albumPath);
    }
    co_await Show<NewRecordPopup>(param, NewRecordPopup::textId);
}

host::Routine ResultScene::ShowRewards() {
    SetState(STATE::ResultReward);
    {
        // Keeps the flag set for exactly as long as the rewards are shown. The destructor clears
        // it even if an exception leaves the block or the coroutine is destroyed while it waits,
        // and the goal status below runs with the flag cleared.
        struct RewardAgainGuard {
            RewardAgainGuard() { ADControl::isRewardAgain = true; }
            ~RewardAgainGuard() { ADControl::isRewardAgain = false; }
        } const rewardAgainGuard;
        co_await ProvidePresenter::ShowAll("stageClearReward");
    }
    const MusicGoalStatusParam goalStatusParam{
        .isReward = true, .music = GameControl::SelectedMusicCode, .difficult = difficulty_};
    co_await PresenterFactory::Run(Presenter::MusicGoalStatus, goalStatusParam);
}

// A change in a ranking: the player has overtaken a rival, or has been overtaken by one.
struct Reversal {
    // Both point into rankings held elsewhere, so use them before the next fetch can change those.
    const Ranking *myRanking = nullptr, *rivalRanking = nullptr;  // `rivalRanking` is null if there is nothing to show
    // Seen from the player's side: Up if the player has overtaken the rival.
    RankState state = RankState::Freeze;

    // Call this only if `rivalRanking` is set, because both rankings are dereferenced.
    // `rankOffset` turns a stored rank into the displayed one: league ranks count from 0, so an
    // offset of 1 shows rank 0 as 1, while event ranks are shown unchanged.
    template <class Param> host::Async<Param> LoadPopupParam(std::string preloadKey, int rankOffset) const {
        const auto makeRow = [&](const Ranking& ranking, RankState rowState) {
            return RankingRow{ranking, ranking.Rank + rankOffset, rowState};
        };
        const bool hasMovedUp = state == RankState::Up;
        Param param;
        // The rows stand in their former order, with the one who fell on top and the one who rose
        // below. If the player has moved up, the rival is on top, marked Down, and the player is
        // below, marked Up.
        param.topParam = makeRow(hasMovedUp ? *rivalRanking : *myRanking, RankState::Down);
        param.bottomParam = makeRow(hasMovedUp ? *myRanking : *rivalRanking, RankState::Up);
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // Both users' images are queued under the same key first, so that the one call below loads
        // them together.
        myRanking->User.Preload(preloadKey), rivalRanking->User.Preload(preloadKey);
        co_await PreloadControl::PreloadTexture(preloadKey);
        co_return param;
    }
};

// Compares the player's rank now with the one before the fetch; a smaller rank is better. The
// result is empty if either ranking is missing, the rank hasn't changed or the score isn't above
// 0.
static Reversal FindLeagueReversal(const std::optional<Ranking>& previousRanking) {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* myRanking = league ? league->MyRanking() : nullptr;
    if (!myRanking || !previousRanking || myRanking->Rank == previousRanking->Rank || myRanking->Score <= 0) return {};
    const RankState state = myRanking->Rank < previousRanking->Rank ? RankState::Up : RankState::Down;
    // The rank doubles as an index into the list. The rival is the neighbour the player has just
    // passed or been passed by: a rise from 5 to 3 gives index 4, and so does a fall from 3 to 5.
    const int rivalIndex = myRanking->Rank + (state == RankState::Up ? 1 : -1);
    // Beyond either end of the list there is no neighbour, so the rival stays null and no popup
    // follows.
    const bool hasRival = rivalIndex >= 0 && rivalIndex < std::ssize(league->RankingList);
    return {myRanking, hasRival ? &league->RankingList[size_t(rivalIndex)] : nullptr, state};
}

// Unlike in the league, only a rise counts here, and the rival is the entry that follows the
// player's own. If the player isn't in the list or is its last entry, the result is empty.
static Reversal FindRankingEventReversal(int previousRank, Difficult difficulty) {
    const auto& nearRanking = RankingEventControl::NearRanking(difficulty);
    const auto myRanking = std::ranges::find_if(nearRanking, &Ranking::IsMe);
    if (myRanking == nearRanking.end() || myRanking->Rank >= previousRank || std::next(myRanking) == nearRanking.end())
        return {};
    return {&*myRanking, &*std::next(myRanking), RankState::Up};
}

host::Routine ResultScene::ShowLeague() {
    constexpr int reversalTextId = 6063, eventLeagueTextId = 7030;
    using LeagueControl = LeagueWeeklyControl;
    SetState(STATE::LeagueWeeklyRank);
    const Ranking* myRanking = LeagueControl::League ? LeagueControl::League->MyRanking() : nullptr;
    // A copy, because the fetch below may replace the entry that `myRanking` points to. Don't use
    // that pointer after the fetch.
    const auto previousRanking = myRanking ? std::optional(*myRanking) : std::nullopt;
    bool hasNewRanking = false;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        hasNewRanking = co_await LeagueControl::GetRank() == ResponseCode::OK;
    }
    SetState(STATE::LeagueWeeklyReversal);
    // A failed fetch only skips the reversal; the reward step at the end still runs.
    const Reversal reversal = hasNewRanking ? FindLeagueReversal(previousRanking) : Reversal();
    if (reversal.rivalRanking && TutorialControl::IsCompleted()) {
        auto param = co_await reversal.LoadPopupParam<LeagueWeeklyReversalParam>("Ranking", 1);
        param.isEvent = LeagueControl::League->IsEvent;
        param.title =
            LocaleControl::GetString(param.isEvent ? eventLeagueTextId : reversalTextId, LocaleType::Title, 0);
        // The message has two variants: 0 for a rise and 1 for a fall.
        param.message =
            LocaleControl::GetString(reversalTextId, LocaleType::Message, reversal.state == RankState::Up ? 0 : 1);
        TrackingControl::TrackEvent("06_league", "05_league_result", "", "", "Quantity", 1);
        param.SetTexts(reversalTextId);
        co_await OpenPopup("Popup_League_Weekly_Reversal", param);
    }
    // Reached whether or not a reversal was shown, so the rewards don't depend on a change of
    // rank.
    SetState(STATE::LeagueWeeklyReward);
    co_await PresenterFactory::Run(Presenter::LeagueWeeklyReward);
}

host::Routine ResultScene::ShowRankingEvent() {
    constexpr int reversalTextId = 7061;
    if (!RankingEventControl::IsEvent()) co_return;
    SetState(STATE::RankingEventRank);
    // Read before the fetch, to have the old rank for the comparison.
    const int rank = RankingEventControl::GetRank(difficulty_);
    // A negative rank means there is no earlier one. The largest int stands in for it, so that a
    // first entry at rank 120, for example, counts as a rise.
    const int previousRank = rank < 0 ? std::numeric_limits<int>::max() : rank;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        if (co_await RankingEventControl::GetNearRank(difficulty_) != ResponseCode::OK) co_return;
    }
    SetState(STATE::RankingEventReversal);
    const Reversal reversal = FindRankingEventReversal(previousRank, difficulty_);
    if (!reversal.rivalRanking || !TutorialControl::IsCompleted()) co_return;
    auto param = co_await reversal.LoadPopupParam<RankingEventReversalParam>("RE_Ranking", 0);
    param.difficult = difficulty_;
    TrackingControl::TrackEvent("08_ranking_event", "15_ranking_reversal", "", "", "Quantity", 1);
    param.SetTexts(reversalTextId);
    co_await OpenPopup("Popup_Ranking_Event_Reversal", param);
    // Reached only after the popup has closed. The ranking info is fetched under the indicator,
    // and its outcome isn't checked because nothing here depends on it.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_await RankingEventControl::getRankingInfo();
}

}
