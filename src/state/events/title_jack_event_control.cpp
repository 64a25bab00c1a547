/*
 * Keeps the artists' ranking in memory and on the device and decides when to ask the server for a
 * new one. Each load first asks for the race's status, which can discard the ranking of an earlier
 * race, and then either keeps the loaded ranking or requests another. A new ranking is compared
 * with the previous one before it replaces it, and is then stored so that Open can restore it.
 * Claiming the reward goes through the same load to get the code of the race.
 */
#include "state/events/title_jack_event_control.h"

#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/time/clamped_date.h"
#include "masterdata/player/ask.h"
#include "masterdata/tables/profiles.h"
#include "network/command/events.h"
#include "state/cards/book_charts.h"
#include "state/rewards/provide_control.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {
namespace {

using enum TitleJackEventStatus;

constexpr auto lastStatusKey = "title_jack_event_is_period", lastEventCodeKey = "title_jack_event_code",
               lastRankingKey = "title_jack_event_ranking", lastUpdateKey = "title_jack_event_last_update_time";

// Builds the list from the artists in the profile table rather than from the response. An artist
// the server leaves out still appears, with rank 12 and 0 points, while a row for an unknown
// artist is ignored.
TitleJackEventInfo ToEventInfo(const TitleJackEventEntity& response) {
    TitleJackEventInfo eventInfo{.Code = response.code};
    for (const Profile* profile : ProfileDataWrapper::TutorialMap()) {
        TitleJackEventRanking ranking{.ArtistID = profile->data.artist, .Rank = TitleJackEventControl::MaxCount};
        for (const TitleJackEventRankingEntity& row : response.ranking)
            if (row.ArtistID == ranking.ArtistID) ranking.Rank = row.rank, ranking.Point = row.score;
        eventInfo.RankingList.push_back(ranking);
    }
    // Several artists can share a rank, above all MaxCount, so the artist's ID breaks the tie and
    // keeps the order the same from one update to the next.
    std::ranges::sort(eventInfo.RankingList, {},
                      [](auto& ranking) { return std::pair(ranking.Rank, ranking.ArtistID); });
    return eventInfo;
}

}

DateTime TitleJackRace::ResultTime() const { return MsToClampedDate(data.resultAt.value_or(0)); }

// Goes from the artist to its chart code and from there to the chart's photo. If either lookup
// fails, the path is empty.
WWWFile::DownloadPath TitleJackEventRanking::ArtistImage() const {
    const Artist* artist = ArtistDataWrapper::GetData(ArtistID);
    const BookChart* chart = artist ? CardBookChartDataWrapper::GetData(artist->ChartCode()) : nullptr;
    return chart ? chart->CardBookPhotoPath() : WWWFile::DownloadPath();
}

bool TitleJackEventInfo::IsSecretTime() const {
    return TitleJackEventControl::Status == IS_PERIOD && Data() && Data()->IsDisplayed(TimeControl::CurrentTime());
}
// Without a table row the start of the secret period is unknown, so it counts as not yet begun.
bool TitleJackEventInfo::ShowAutoUpdate() const {
    return !Data() || TimeControl::CurrentTime() < Data()->DisplayTerm().StartAt();
}

void TitleJackEventControl::Open() {
    IsOpened = true;
    if (Preferences::GetInt(lastStatusKey) != 0) RestoreRanking();
}

// Parses into a local object, so that EventInfo stays as it was if no event code is stored or the
// text can't be parsed.
void TitleJackEventControl::RestoreRanking() {
    const int eventCode = Preferences::GetInt(lastEventCodeKey, -1);
    TitleJackEventInfo eventInfo{.Code = int16_t(eventCode)};
    std::string parseErrors;
    if (eventCode < 0 || !ParseJson(ValueOf(eventInfo.RankingList), Preferences::GetText(lastRankingKey), parseErrors))
        return;
    // An empty list must not be restored: once EventInfo is set, LoadRank may answer OK without a
    // request, and there would be no artists to show.
    if (!eventInfo.RankingList.empty()) EventInfo = std::move(eventInfo);
}

// The fields stored are those named in VisitFields. They include `state`, so the up and down marks
// survive a restart.
void TitleJackEventControl::SaveRanking() {
    Preferences::SetText(lastRankingKey, EventInfo ? WriteJson(ValueOf(EventInfo->RankingList)).dump() : "");
    if (EventInfo) Preferences::SetInt(lastEventCodeKey, EventInfo->Code);
}

Answer<int> TitleJackEventControl::GetStatus() {
    return Ask(TitleJackEventCommand::getStatus(), [](TitleJackEventStatus status) {
        // Has to be read before the new status is stored below. A stored status beyond IS_PERIOD
        // followed by IS_PERIOD means that another race has begun, so the old ranking no longer
        // applies.
        const bool isNewPeriod = status == IS_PERIOD && Preferences::GetInt(lastStatusKey) > int(IS_PERIOD);
        Status = status;
        Preferences::SetInt(lastStatusKey, int(status));
        if ((status == NOT_PERIOD || isNewPeriod) && EventInfo) EventInfo.reset(), SaveRanking();
    });
}

// Whether the daily update at ForceUpdateHour is due.
bool TitleJackEventControl::IsAutoUpdateTime(DateTime lastUpdate, DateTime now) {
    constexpr Ticks oneDay = std::chrono::hours(24), updateTimeOfDay = std::chrono::hours(ForceUpdateHour);
    // If the clock was wrong at the last update, `lastUpdate` can be far in the future.
    if (lastUpdate == DateTime::MinValue || now >= lastUpdate + oneDay || lastUpdate > now + oneDay) return true;
    // Moving both times back by 17 hours makes the date change at 17:00. For updates at 16:30 and
    // 17:10 on the 5th, the shifted dates are the 4th and the 5th, so an update is due. From 17:10
    // on the 5th to 16:50 on the 6th both become the 5th, and it isn't.
    return (lastUpdate + -updateTimeOfDay).Date() < (now + -updateTimeOfDay).Date();
}

// Every path has to call `onDone`, since that is what completes the Answer that GetRank has
// already returned.
host::Routine TitleJackEventControl::LoadRank(bool isAuto, std::function<void(int)> onDone) {
    // The status comes first because GetStatus may reset EventInfo, in which case the checks below
    // are skipped and a ranking is requested.
    int code = co_await GetStatus();
    if (code != ResponseCode::OK) co_return onDone(code);
    if (Status == NOT_PERIOD) co_return onDone(ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    const DateTime now = TimeControl::CurrentTime();
    // Until the player has claimed the reward, the final result is reloaded every time.
    if (EventInfo && Status != RESULT_PERIOD) {
        const bool isUpdateDue =
            IsAutoUpdateTime(TimeExtension::MsStringToDateTime(Preferences::GetText(lastUpdateKey)), now);
        // A manual request gets past this check unless the race is in its secret period.
        // RefreshTime isn't checked here; callers use CanUpdateTime for that.
        if ((isAuto && !isUpdateDue) || EventInfo->IsSecretTime()) co_return onDone(ResponseCode::OK);
    }
    code = co_await Ask(TitleJackEventCommand::getRank(), [=](const TitleJackEventEntity& response) {
        // Automatic and manual updates are timed separately, so neither delays the other. The
        // automatic time is stored on the device, the manual one lasts only as long as the program
        // runs.
        if (isAuto) Preferences::SetText(lastUpdateKey, TimeExtension::DateTimeToUnixTimeMsString(now));
        else lastManualUpdate_ = now;
        SetEventInfo(ToEventInfo(response));
        Status = response.status.value_or(NOT_PERIOD);
        SaveRanking();
    });
    onDone(code);
}

Answer<int> TitleJackEventControl::GetRank(bool isAuto) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(LoadRank(isAuto, answer.MakeCallback()));
    return answer;
}

// Ranks are compared only within the same race. A smaller number is better: going from 5 to 3
// gives Up, from 3 to 5 Down. Artists without a previous entry keep the default, Freeze.
void TitleJackEventControl::SetEventInfo(TitleJackEventInfo newInfo) {
    if (EventInfo && EventInfo->Code == newInfo.Code)
        for (TitleJackEventRanking& ranking : newInfo.RankingList) {
            const auto previousRanking =
                std::ranges::find(EventInfo->RankingList, ranking.ArtistID, &TitleJackEventRanking::ArtistID);
            if (previousRanking == EventInfo->RankingList.end()) continue;
            ranking.state = ranking.Rank < previousRanking->Rank   ? RankState::Up
                            : ranking.Rank > previousRanking->Rank ? RankState::Down
                                                                   : RankState::Freeze;
        }
    EventInfo = std::move(newInfo);
}

host::Routine TitleJackEventControl::ClaimReward(std::function<void(int)> onDone) {
    // In the result period this reloads the ranking even if one is present, so the code sent below
    // is that of the race just reported.
    const int code = co_await GetRank(/*isAuto=*/true);
    if (code != ResponseCode::OK) co_return onDone(code);
    if (!EventInfo) co_return onDone(ResponseCode::EXCEPT);
    auto response = co_await TitleJackEventCommand::receiveReward(EventInfo->Code);
    // The rewards are delivered before `onDone` is called, so the caller can find them under the
    // tag "all".
    if (response.isSucceed) co_await ProvideControl::Deliver({{"all", std::move(response.result)}});
    onDone(response.isSucceed ? int(ResponseCode::OK) : response.code);
}

Answer<int> TitleJackEventControl::ReceiveReward() {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(ClaimReward(answer.MakeCallback()));
    return answer;
}

bool TitleJackEventControl::IsEventMusic(int musicCode) {
    const TitleJackRace* race = EventInfo ? EventInfo->Data() : nullptr;
    // The song is known only through EventInfo, so this is false until a ranking has been loaded
    // or restored, even during the race.
    return race && Status == IS_PERIOD && int16_t(musicCode) == race->data.musicID;
}

void TitleJackEventControl::OnSongPlayed(int musicCode) {
    // Without a stored time the next automatic load goes to the server and can pick up the points
    // just earned. During the secret period a loaded ranking is still kept.
    if (IsEventMusic(musicCode)) Preferences::Delete(lastUpdateKey);
}

// One minute after a manual update this gives 180 - 60 = 120 seconds. At exactly 180 seconds it is
// 0, and CanUpdateTime still says no because it requires a negative value.
Ticks TitleJackEventControl::GetUpDateTime() {
    return lastManualUpdate_ + std::chrono::seconds(RefreshTime) - TimeControl::CurrentTime();
}

}
