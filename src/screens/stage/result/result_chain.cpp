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

// Everything that can follow the results, step by step. Each step ends immediately if there is nothing to show.

namespace velmorine {

using Presenter = PresenterFactory::Type;

// Opens another feature's popup by name, and waits until it closes. Also returns if its layout can't be loaded.
static Answer<bool> OpenPopup(const char* popup, Record param) {
    Answer<bool> isClosed;
    Popup::Open(popup, std::move(param), [take = isClosed.Taker()](Popup*, const Popup::Result&) { take(true); });
    return isClosed;
}

host::Routine ResultScene::ShowMarathonPoints() {
    constexpr int points = 7607;
    SetState(STATE::MarathonEventEarnedPoint);
    if (MarathonEventControl::CurrentMarathonEventEndAt() < TimeControl::CurrentTime()) co_return;
    const MarathonEventParameters& earned = Play().MarathonEventParameters;
    if (!earned.eventCode) co_return;  // the session didn't count for the event
    MarathonEventEarnedPointParam param;
    param.difficultyBonus = earned.difficultyBonus, param.scorePoint = earned.scorePoints;
    param.totalPoint = earned.totalPoints;
    param.SetTexts(points);
    co_await OpenPopup("Popup_Marathon_Event_Earned_Point", param);
}

host::Routine ResultScene::ShowNewRecord() {
    constexpr int newRecord = 301, world = 20102009, own = 20102010;
    SetState(STATE::NewRecord);
    if (!Play().IsNewRecord || !song_) co_return;
    NewRecordPopup::Param param;
    param.isWorldRecord = Play().TotalScore >= MusicRankingControl::GetPlayMusicTopScore(song_->Code());
    param.title = LocaleControl::GetString(param.isWorldRecord ? world : own);
    param.albumTitle = song_->MusicName(), param.score = StringExtension::ToCommaSeparatedStringI(Play().TotalScore);
    param.useBtnClose = false;
    if (const AlbumInfo* album = song_->Album()) {
        const auto busy = LoadingIndicator::Hold();
        param.albumPath = album->ImageLargePath();
        co_await PreloadControl::PreloadTexture(param.albumPath);
    }
    co_await Show<NewRecordPopup>(param, newRecord);
}

host::Routine ResultScene::ShowRewards() {
    SetState(STATE::ResultReward);
    {
        struct Again {
            Again() { ADControl::isRewardAgain = true; }
            ~Again() { ADControl::isRewardAgain = false; }
        } const again;
        co_await ProvidePresenter::ShowAll("stageClearReward");
    }
    const MusicGoalStatusParam goals{
        .isReward = true, .music = GameControl::SelectedMusicCode, .difficult = difficulty_};
    co_await PresenterFactory::Run(Presenter::MusicGoalStatus, goals);
}

// The player has overtaken someone in a ranking, or was overtaken. Shows both in their previous order.
struct Reversal {
    const Ranking *me = nullptr, *other = nullptr;  // `other` is null if there is nothing to show
    RankState state = RankState::Freeze;

    template <class Param> host::Async<Param> Rows(std::string key, int firstRank) const {
        const auto row = [&](const Ranking& of, RankState how) { return RankingRow{of, of.Rank + firstRank, how}; };
        const bool isUp = state == RankState::Up;
        Param param;
        param.topParam = row(isUp ? *other : *me, RankState::Down);
        param.bottomParam = row(isUp ? *me : *other, RankState::Up);
        const auto busy = LoadingIndicator::Hold();
        me->User.Preload(key), other->User.Preload(key);
        co_await PreloadControl::PreloadTexture(key);
        co_return param;
    }
};

static Reversal InLeague(const std::optional<Ranking>& before) {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* me = league ? league->MyRanking() : nullptr;
    if (!me || !before || me->Rank == before->Rank || me->Score <= 0) return {};
    const RankState state = me->Rank < before->Rank ? RankState::Up : RankState::Down;
    const int place = me->Rank + (state == RankState::Up ? 1 : -1);
    const bool isThere = place >= 0 && place < std::ssize(league->RankingList);
    return {me, isThere ? &league->RankingList[size_t(place)] : nullptr, state};
}

static Reversal InRankingEvent(int before, Difficult difficulty) {
    const auto& near = RankingEventControl::NearRanking(difficulty);
    const auto me = std::ranges::find_if(near, &Ranking::IsMe);
    if (me == near.end() || me->Rank >= before || std::next(me) == near.end()) return {};
    return {&*me, &*std::next(me), RankState::Up};
}

host::Routine ResultScene::ShowLeague() {
    constexpr int reversal = 6063, inEvent = 7030;
    using League = LeagueWeeklyControl;
    SetState(STATE::LeagueWeeklyRank);
    const Ranking* entry = League::League ? League::League->MyRanking() : nullptr;
    const auto before = entry ? std::optional(*entry) : std::nullopt;
    bool isKnown = false;
    {
        const auto busy = LoadingIndicator::Hold();
        isKnown = co_await League::GetRank() == ResponseCode::OK;
    }
    SetState(STATE::LeagueWeeklyReversal);
    const Reversal changed = isKnown ? InLeague(before) : Reversal();
    if (changed.other && TutorialControl::IsCompleted()) {
        auto param = co_await changed.Rows<LeagueWeeklyReversalParam>("Ranking", 1);
        param.isEvent = League::League->IsEvent;
        param.title = LocaleControl::GetString(param.isEvent ? inEvent : reversal, LocaleType::Title, 0);
        param.message = LocaleControl::GetString(reversal, LocaleType::Message, changed.state == RankState::Up ? 0 : 1);
        TrackingControl::TrackEvent("06_league", "05_league_result", "", "", "Quantity", 1);
        param.SetTexts(reversal);
        co_await OpenPopup("Popup_League_Weekly_Reversal", param);
    }
    SetState(STATE::LeagueWeeklyReward);
    co_await PresenterFactory::Run(Presenter::LeagueWeeklyReward);
}

host::Routine ResultScene::ShowRankingEvent() {
    constexpr int reversal = 7061;
    using Event = RankingEventControl;
    if (!Event::IsEvent()) co_return;
    SetState(STATE::RankingEventRank);
    const int rank = Event::GetRank(difficulty_), before = rank < 0 ? std::numeric_limits<int>::max() : rank;
    {
        const auto busy = LoadingIndicator::Hold();
        if (co_await Event::GetNearRank(difficulty_) != ResponseCode::OK) co_return;
    }
    SetState(STATE::RankingEventReversal);
    const Reversal changed = InRankingEvent(before, difficulty_);
    if (!changed.other || !TutorialControl::IsCompleted()) co_return;
    auto param = co_await changed.Rows<RankingEventReversalParam>("RE_Ranking", 0);
    param.difficult = difficulty_;
    TrackingControl::TrackEvent("08_ranking_event", "15_ranking_reversal", "", "", "Quantity", 1);
    param.SetTexts(reversal);
    co_await OpenPopup("Popup_Ranking_Event_Reversal", param);
    const auto busy = LoadingIndicator::Hold();
    co_await Event::getRankingInfo();
}

}
