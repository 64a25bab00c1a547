#include "state/events/league_weekly_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/time/nearest_date.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"
#include "shell/time_control.h"
#include "state/events/league_tables.h"
#include "state/events/npc_control.h"
#include "state/music/songs.h"
#include "state/platform/tracking_business_control.h"
#include "state/rewards/provide_control.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine {

static DateTime lastRequest = DateNone;

// Sorts the places and fills empty ones with computer-controlled players. Returns the player's index, or -1.
static int Arrange(std::vector<Ranking>& places, LeagueWeeklyClass league) {
    std::ranges::sort(places, [](const Ranking& l, const Ranking& r) { return Ranking::Compare(l, r) < 0; });
    places.resize(std::min<size_t>(places.size(), LeagueWeeklyControl::MaxCount));
    for (size_t i = 0; i < places.size(); ++i) places[i].Rank = int(i);
    // Compares ids, because the player may have changed their name on another device.
    const auto me = std::ranges::find(places, UserControl::ObjectId(), [](auto& of) { return of.User.ObjectId(); });
    const int place = me == places.end() ? -1 : me->Rank;
    NpcControl::SetupNpc(places, LeagueWeeklyControl::MaxCount, league);
    return place;
}

static std::shared_ptr<const LeagueWeeklyInfo> ToLeague(const LeagueWeekly& told) {
    auto league = std::make_shared<LeagueWeeklyInfo>();
    league->LeagueClass = told.leagueClass, league->IsEvent = told.isEvent;
    league->EndTime = NearestDate(told.endAt);
    if (const LeagueClass* rules = LeagueWeeklyInfoDataWrapper::GetData(told.leagueClass)) {
        league->Promote = rules->Promote(), league->Degrade = rules->Degrade();
        league->ClassName = rules->ClassName(), league->ClassColor = rules->ClassColor;
    }
    for (const LeagueWeeklyRanking& row : told.ranking) {
        Ranking& place = league->RankingList.emplace_back(row);
        place.Record.emplace(row), place.UpdatedAt.emplace(row);
        place.Score = place.Record->TotalScore();
    }
    league->me = Arrange(league->RankingList, told.leagueClass);
    if (league->me >= 0)
        if (const IUser* player = SignedInUser()) league->RankingList[size_t(league->me)].UpdateUser(*player);
    return league;
}

// Whether the player's place or class has changed, or a new week has begun. The lobby then shows a speech bubble.
static bool IsNews(const LeagueWeeklyInfo* before, const LeagueWeeklyInfo& now) {
    if (!before || before->EndTime != now.EndTime || before->LeagueClass != now.LeagueClass) return true;
    return before->me != now.me;
}

Answer<int> LeagueWeeklyControl::GetRank() {
    return Ask(LeagueWeeklyCommand::getRank(), [](LeagueWeekly& told) {
        lastRequest = TimeControl::CurrentTime();
        const auto before = std::exchange(League, ToLeague(told));
        if (IsNews(before.get(), *League)) IsSpeechBubble.Set(true);
        UpdateTunnel::Notify("com.corvanthel.update.leagueweekly");
    });
}

bool LeagueWeeklyControl::IsRequestGetRank() {
    return lastRequest == DateNone || lastRequest + std::chrono::seconds(RefreshTime) < TimeControl::CurrentTime();
}

void LeagueWeeklyControl::Close() {
    League = nullptr, lastRequest = DateNone;
    IsSpeechBubble = NewMark("League", "com.corvanthel.update.speech");  // reset without a notification
}

int LeagueWeeklyControl::GetMyLeagueRanking() {
    const Ranking* me = League ? League->MyRanking() : nullptr;
    return me ? me->Rank + 1 : 0;
}

bool LeagueWeeklyControl::IsEvent(int16_t music) {
    const Ranking* me = League ? League->MyRanking() : nullptr;
    return me && me->IsEvent(music);
}

RankState LeagueWeeklyControl::GetRankingChangeState(const Ranking& ranking) {
    const int promote = League ? League->Promote : 0, degrade = League ? League->Degrade : 0;
    if (ranking.Score != 0 && ranking.Rank < promote) return RankState::Up;
    if (ranking.Score != 0 && ranking.Rank < MaxCount - degrade) return RankState::Freeze;
    return degrade ? RankState::Down : RankState::Freeze;
}

// The end of the week

bool LeagueWeeklyControl::IsReward(DateTime now) { return League && League->EndTime <= now; }

static LeagueWeeklyResult ToResult(const LeagueWeeklyReward& told) {
    LeagueWeeklyResult result{{}, told.leagueClass, told.updateClass, told.isEvent, told.reward};
    for (const LeagueWeeklyReward::Ranking& row : told.ranking) {
        Ranking& place = result.RankingList.emplace_back(row);
        place.UpdatedAt.emplace(row), place.Score = row.totalScore;
    }
    result.me = Arrange(result.RankingList, told.leagueClass);
    return result;
}

static std::string NewsKey() { return "league_weekly_news_" + std::to_string(UserControl::ObjectId()); }

static void KeepNews(const LeagueWeeklyResult& week) {
    const Ranking* me = week.MyRanking();
    if (!me) return;
    LeagueWeeklyNews news{week.LeagueClass, me->Rank + 1, LeagueWeeklyControl::GetRankingChangeState(*me), week.IsEvent,
                          !week.ProvideList.empty()};
    Preferences::SetText(NewsKey(), WriteJson(ValueOf(news)).dump());
    Preferences::Save();
}

std::optional<LeagueWeeklyNews> LeagueWeeklyControl::News() {
    LeagueWeeklyNews news;
    std::string faults;
    const bool isKept = ParseJson(ValueOf(news), Preferences::GetText(NewsKey()), faults) && news.Place > 0;
    return isKept ? std::optional(news) : std::nullopt;
}
void LeagueWeeklyControl::SetHeard() { Preferences::Delete(NewsKey()); }

static host::Routine TakeReward(std::function<void(LeagueWeeklyControl::RewardAnswer)> take) {
    LeagueWeeklyControl::RewardAnswer answer;
    answer.code = co_await Ask(LeagueWeeklyCommand::getWeeklyReward(), [&answer](LeagueWeeklyReward& told) {
        UserControl::IsForcedGetMileage = true;
        answer.reward = ToResult(told);
        KeepNews(*answer.reward);
        NpcControl::SetBuilding(true);
    });
    if (answer.reward) {
        const LeagueWeeklyResult& week = *answer.reward;
        TrackingBusinessControl::SendProvideList(week.ProvideList, "Normal", "LeagueWeekly", "LeagueWeekly");
        if (week.LeagueClass != week.UpdateClass) TrackingBusinessControl::SendLeague(week.UpdateClass);
        co_await ProvideControl::Deliver({{"all", week.ProvideList}});
    }
    take(std::move(answer));
}

Answer<LeagueWeeklyControl::RewardAnswer> LeagueWeeklyControl::GetReward() {
    Answer<RewardAnswer> answer;
    CoroutineTaskManager::AddTask(TakeReward(answer.Taker()));
    return answer;
}

// The song of the week

static const RecordInfo* Appointed() {
    const Ranking* me = LeagueWeeklyControl::League ? LeagueWeeklyControl::League->MyRanking() : nullptr;
    const RecordInfo* song = me ? me->AppointRecord() : nullptr;
    return song && song->MusicID >= 0 ? song : nullptr;
}

int16_t LeagueWeeklyControl::AppointMusicID() { return Appointed() ? Appointed()->MusicID : int16_t{-1}; }
int16_t LeagueWeeklyControl::AppointThemeID() { return Appointed() ? Appointed()->Theme : int16_t{-1}; }

template <class Matches> static bool IsPlayed(Matches matches) {
    if (!LeagueWeeklyControl::League || !LeagueWeeklyControl::League->MyRanking()) return false;
    const auto counts = [&](const RecordInfo& song) { return song.MusicID != -1 && matches(song.MusicID); };
    return std::ranges::any_of(LeagueWeeklyControl::League->MyRanking()->RecordList(), counts) ||
           (Appointed() && Appointed()->Score > 0 && counts(*Appointed()));
}

bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsMusicCode(int16_t music) {
    return IsPlayed([=](int16_t played) { return played == music; });
}
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsAlbumCode(int16_t album) {
    return IsPlayed([=](int16_t played) {
        const Song* song = MusicDataWrapper::GetData(played);
        return song && song->Album() && song->Album()->Code() == album;
    });
}

static LeagueWeeklyClass FirstWithout(int (LeagueClass::*moves)() const) {
    for (const LeagueClass& league : LeagueWeeklyInfoDataWrapper::Map())
        if ((league.*moves)() == 0) return LeagueWeeklyClass(league.Code());
    return LeagueWeeklyClass::CLASS_GOLD_3;
}
LeagueWeeklyClass LeagueWeeklyControl::LowestLeagueClass() { return FirstWithout(&LeagueClass::Degrade); }
LeagueWeeklyClass LeagueWeeklyControl::HighestLeagueClass() { return FirstWithout(&LeagueClass::Promote); }

// Popups that open automatically

constexpr auto popupClosed = "league_weekly_close_time", appointOpened = "appoint_music_last_open_time";

static DateTime Noted(const char* key) { return TimeExtension::MsStringToDateTime(Preferences::GetText(key)); }
static void Note(const char* key, DateTime time) {
    Preferences::SetText(key, TimeExtension::DateTimeToUnixTimeMsString(time));
}

DateTime LeagueWeeklyControl::LeagueWeeklyPopupCloseTime() { return Noted(popupClosed); }
DateTime LeagueWeeklyControl::AppointMusicPopupLastOpenTime() { return Noted(appointOpened); }
void LeagueWeeklyControl::SetLeagueWeeklyPopupCloseTime(DateTime time) { Note(popupClosed, time); }
void LeagueWeeklyControl::SetAppointMusicPopupLastOpenTime(DateTime time) { Note(appointOpened, time); }

bool LeagueWeeklyControl::IsOpenLeagueWeeklyPopup() {
    return TimeControl::CurrentTime().Date() != LeagueWeeklyPopupCloseTime().Date();
}
bool LeagueWeeklyControl::IsOpenAppointMusicPopup() {
    return League && League->EndTime.Date() != AppointMusicPopupLastOpenTime().Date();
}

}
