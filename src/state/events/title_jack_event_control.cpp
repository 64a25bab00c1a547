#include "state/events/title_jack_event_control.h"

#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/time/nearest_date.h"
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

constexpr auto lastStatus = "title_jack_event_is_period", lastCode = "title_jack_event_code",
               lastRanking = "title_jack_event_ranking", lastUpdate = "title_jack_event_last_update_time";

TitleJackEventInfo Read(const TitleJackEventEntity& told) {
    TitleJackEventInfo info{.Code = told.code};
    for (const Profile* picture : ProfileDataWrapper::TutorialMap()) {
        TitleJackEventRanking member{.ArtistID = picture->data.artist, .Rank = TitleJackEventControl::MaxCount};
        for (const TitleJackEventRankingEntity& row : told.ranking)
            if (row.ArtistID == member.ArtistID) member.Rank = row.rank, member.Point = row.score;
        info.RankingList.push_back(member);
    }
    std::ranges::sort(info.RankingList, {}, [](auto& member) { return std::pair(member.Rank, member.ArtistID); });
    return info;
}

}

DateTime TitleJackRace::ResultTime() const { return NearestDate(data.resultAt.value_or(0)); }

WWWFile::DownloadPath TitleJackEventRanking::ArtistImage() const {
    const Artist* member = ArtistDataWrapper::GetData(ArtistID);
    const BookChart* chart = member ? CardBookChartDataWrapper::GetData(member->ChartCode()) : nullptr;
    return chart ? chart->CardBookPhotoPath() : WWWFile::DownloadPath();
}

bool TitleJackEventInfo::IsSecretTime() const {
    return TitleJackEventControl::Status == IS_PERIOD && Data() && Data()->IsDisplayed(TimeControl::CurrentTime());
}
bool TitleJackEventInfo::ShowAutoUpdate() const {
    return !Data() || TimeControl::CurrentTime() < Data()->DisplayTerm().StartAt();
}

void TitleJackEventControl::Open() {
    IsOpened = true;
    if (Preferences::GetInt(lastStatus) != 0) Load();
}

void TitleJackEventControl::Load() {
    const int code = Preferences::GetInt(lastCode, -1);
    TitleJackEventInfo info{.Code = int16_t(code)};
    std::string faults;
    if (code < 0 || !ParseJson(ValueOf(info.RankingList), Preferences::GetText(lastRanking), faults)) return;
    if (!info.RankingList.empty()) EventInfo = std::move(info);
}

void TitleJackEventControl::Save() {
    Preferences::SetText(lastRanking, EventInfo ? WriteJson(ValueOf(EventInfo->RankingList)).dump() : "");
    if (EventInfo) Preferences::SetInt(lastCode, EventInfo->Code);
}

Answer<int> TitleJackEventControl::GetStatus() {
    return Ask(TitleJackEventCommand::getStatus(), [](TitleJackEventStatus status) {
        const bool isNextRace = status == IS_PERIOD && Preferences::GetInt(lastStatus) > int(IS_PERIOD);
        Status = status;
        Preferences::SetInt(lastStatus, int(status));
        if ((status == NOT_PERIOD || isNextRace) && EventInfo) EventInfo.reset(), Save();
    });
}

// The ranking is updated once a day, at ForceUpdateHour.
bool TitleJackEventControl::IsAutoUpdateTime(DateTime last, DateTime now) {
    constexpr Ticks day = std::chrono::hours(24), hour = std::chrono::hours(ForceUpdateHour);
    // `last` can be in the future if the clock was wrong at the time.
    if (last == DateTime::MinValue || now >= last + day || last > now + day) return true;
    return (last + -hour).Date() < (now + -hour).Date();
}

host::Routine TitleJackEventControl::Rank(bool isAuto, std::function<void(int)> answer) {
    int code = co_await GetStatus();
    if (code != ResponseCode::OK) co_return answer(code);
    if (Status == NOT_PERIOD) co_return answer(ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    const DateTime now = TimeControl::CurrentTime();
    if (EventInfo && Status != RESULT_PERIOD) {  // the final result is always reloaded
        const bool isDue = IsAutoUpdateTime(TimeExtension::MsStringToDateTime(Preferences::GetText(lastUpdate)), now);
        if ((isAuto && !isDue) || EventInfo->IsSecretTime()) co_return answer(ResponseCode::OK);
    }
    code = co_await Ask(TitleJackEventCommand::getRank(), [=](const TitleJackEventEntity& told) {
        if (isAuto) Preferences::SetText(lastUpdate, TimeExtension::DateTimeToUnixTimeMsString(now));
        else lastUpDateTime_ = now;
        SetEventInfo(Read(told));
        Status = told.status.value_or(NOT_PERIOD);
        Save();
    });
    answer(code);
}

Answer<int> TitleJackEventControl::GetRank(bool isAuto) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(Rank(isAuto, code.Taker()));
    return code;
}

void TitleJackEventControl::SetEventInfo(TitleJackEventInfo info) {
    if (EventInfo && EventInfo->Code == info.Code)
        for (TitleJackEventRanking& member : info.RankingList) {
            const auto before =
                std::ranges::find(EventInfo->RankingList, member.ArtistID, &TitleJackEventRanking::ArtistID);
            if (before == EventInfo->RankingList.end()) continue;
            member.state = member.Rank < before->Rank   ? RankState::Up
                           : member.Rank > before->Rank ? RankState::Down
                                                        : RankState::Freeze;
        }
    EventInfo = std::move(info);
}

host::Routine TitleJackEventControl::Receive(std::function<void(int)> answer) {
    const int code = co_await GetRank(true);
    if (code != ResponseCode::OK) co_return answer(code);
    if (!EventInfo) co_return answer(ResponseCode::EXCEPT);
    auto reply = co_await TitleJackEventCommand::receiveReward(EventInfo->Code);
    if (reply.isSucceed) co_await ProvideControl::Deliver({{"all", std::move(reply.result)}});
    answer(reply.isSucceed ? int(ResponseCode::OK) : reply.code);
}

Answer<int> TitleJackEventControl::ReceiveReward() {
    Answer<int> code;
    CoroutineTaskManager::AddTask(Receive(code.Taker()));
    return code;
}

bool TitleJackEventControl::IsEventMusic(int music) {
    const TitleJackRace* race = EventInfo ? EventInfo->Data() : nullptr;
    return race && Status == IS_PERIOD && int16_t(music) == race->data.musicID;
}

void TitleJackEventControl::NotePlay(int music) {
    if (IsEventMusic(music)) Preferences::Delete(lastUpdate);
}

Ticks TitleJackEventControl::GetUpDateTime() {
    return lastUpDateTime_ + std::chrono::seconds(RefreshTime) - TimeControl::CurrentTime();
}

}
