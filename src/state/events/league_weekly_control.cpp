/*
 * Manages the weekly league: the current ranking, the results and rewards of past weeks, and the
 * times of its popups. GetRank() builds a new league from the server's answer, puts it in `League`
 * and compares it with the previous one. GetReward() converts a past week in a similar way, saves
 * a summary on the device and delivers the items. Both use AddNpcsAndGetMyIndex() to assign ranks
 * and find the player. While `League` is null, the queries that read it answer with 0, -1 or
 * false, or with Freeze for a rank change.
 */
#include "state/events/league_weekly_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/time/clamped_date.h"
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

// DateNone means that nothing has been loaded since the start or the last Close().
static DateTime lastRequestTime = DateNone;

// Sorts the players in the league and fills the remaining places with computer-controlled ones. Returns the signed-in
// player's index, or -1.
static int AddNpcsAndGetMyIndex(std::vector<Ranking>& rankings, LeagueWeeklyClass leagueClass) {
    std::ranges::sort(rankings,
                      [](const Ranking& left, const Ranking& right) { return Ranking::Compare(left, right) < 0; });
    // Cut after sorting, so that the lowest places are the ones dropped. A player among them is no
    // longer found below and gets -1.
    rankings.resize(std::min<size_t>(rankings.size(), LeagueWeeklyControl::MaxCount));
    for (size_t i = 0; i < rankings.size(); ++i) rankings[i].Rank = int(i);
    // Only compares ids. IsMe() also compares names, but the player may have changed theirs on another device.
    const auto myRanking =
        std::ranges::find(rankings, UserControl::ObjectId(), [](auto& ranking) { return ranking.User.ObjectId(); });
    // Ranks equal list positions at this point, so the rank can serve as the index. It is used
    // after SetupNpc() has run, and so depends on the real players keeping their positions.
    const int myIndex = myRanking == rankings.end() ? -1 : myRanking->Rank;
    NpcControl::SetupNpc(rankings, LeagueWeeklyControl::MaxCount, leagueClass);
    return myIndex;
}

static std::shared_ptr<const LeagueWeeklyInfo> ToLeague(const LeagueWeekly& response) {
    auto league = std::make_shared<LeagueWeeklyInfo>();
    league->LeagueClass = response.leagueClass, league->IsEvent = response.isEvent;
    league->EndTime = MsToClampedDate(response.endAt);
    // If the class isn't in the table, the counts, name and color keep their default values.
    if (const LeagueClass* classData = LeagueWeeklyInfoDataWrapper::GetData(response.leagueClass)) {
        league->Promote = classData->Promote(), league->Degrade = classData->Degrade();
        league->ClassName = classData->ClassName(), league->ClassColor = classData->ClassColor;
    }
    // Records, times and scores are filled in before the list is sorted, since the comparison
    // works on these objects.
    for (const LeagueWeeklyRanking& row : response.ranking) {
        Ranking& ranking = league->RankingList.emplace_back(row);
        ranking.Record.emplace(row), ranking.UpdatedAt.emplace(row);
        ranking.Score = ranking.Record->TotalScore();
    }
    league->myIndex = AddNpcsAndGetMyIndex(league->RankingList, response.leagueClass);
    if (league->myIndex >= 0)
        if (const IUser* player = SignedInUser()) league->RankingList[size_t(league->myIndex)].UpdateUser(*player);
    return league;
}

// The lobby shows a speech bubble if there is no previous league, or if the week, the class or the player's place has
// changed.
static bool NeedsSpeechBubble(const LeagueWeeklyInfo* previousLeague, const LeagueWeeklyInfo& currentLeague) {
    if (!previousLeague || previousLeague->EndTime != currentLeague.EndTime ||
        previousLeague->LeagueClass != currentLeague.LeagueClass)
        return true;
    // An index of -1 takes part as well, so entering or leaving the ranking counts as a change.
    return previousLeague->myIndex != currentLeague.myIndex;
}

Answer<int> LeagueWeeklyControl::GetRank() {
    return Ask(LeagueWeeklyCommand::getRank(), [](LeagueWeekly& response) {
        lastRequestTime = TimeControl::CurrentTime();
        // The old league is held until the comparison below is done. After Close() there is none,
        // so the next answer sets the speech bubble.
        const auto previousLeague = std::exchange(League, ToLeague(response));
        if (NeedsSpeechBubble(previousLeague.get(), *League)) IsSpeechBubble.Set(true);
        UpdateTunnel::Notify("com.corvanthel.update.leagueweekly");
    });
}

// With a RefreshTime of 60, an answer from 12:00:00 is due for renewal just after 12:01:00.
// DateNone is checked separately, so that the first request doesn't have to wait.
bool LeagueWeeklyControl::IsRequestGetRank() {
    return lastRequestTime == DateNone ||
           lastRequestTime + std::chrono::seconds(RefreshTime) < TimeControl::CurrentTime();
}

void LeagueWeeklyControl::Close() {
    League = nullptr, lastRequestTime = DateNone;
    // Replaces the badge instead of calling Set(), which would notify listeners.
    IsSpeechBubble = NewMark("League", "com.corvanthel.update.speech");
}

int LeagueWeeklyControl::GetMyLeagueRanking() {
    const Ranking* myRanking = League ? League->MyRanking() : nullptr;
    // Ranks count from 0 and places from 1, which leaves 0 to mean that the player has no place.
    return myRanking ? myRanking->Rank + 1 : 0;
}

bool LeagueWeeklyControl::IsEvent(int16_t musicCode) {
    const Ranking* myRanking = League ? League->MyRanking() : nullptr;
    return myRanking && myRanking->IsEvent(musicCode);
}

// Demotion is counted from MaxCount, not from the number of real players. If MaxCount were 20 with
// 5 promoted and 5 demoted, ranks 0 to 4 would go up, 5 to 14 would stay and 15 to 19 would go
// down. A score of 0 skips the first two checks, so it means demotion even at rank 0, except in a
// class that demotes nobody.
RankState LeagueWeeklyControl::GetRankingChangeState(const Ranking& ranking) {
    const int promotedCount = League ? League->Promote : 0, demotedCount = League ? League->Degrade : 0;
    if (ranking.Score != 0 && ranking.Rank < promotedCount) return RankState::Up;
    if (ranking.Score != 0 && ranking.Rank < MaxCount - demotedCount) return RankState::Freeze;
    return demotedCount ? RankState::Down : RankState::Freeze;
}

// Functions for the results and rewards of past weeks.

bool LeagueWeeklyControl::IsReward(DateTime now) { return League && League->EndTime <= now; }

static LeagueWeeklyResult ToLeagueResult(const LeagueWeeklyReward& response) {
    // The values are assigned by position, so they must follow the order of the struct's fields.
    // The ranking starts empty and is filled below.
    LeagueWeeklyResult result{{}, response.leagueClass, response.updateClass, response.isEvent, response.reward};
    for (const LeagueWeeklyReward::Ranking& row : response.ranking) {
        Ranking& ranking = result.RankingList.emplace_back(row);
        // These rows bring their total score with them, so no record is needed to calculate it.
        ranking.UpdatedAt.emplace(row), ranking.Score = row.totalScore;
    }
    result.myIndex = AddNpcsAndGetMyIndex(result.RankingList, response.leagueClass);
    return result;
}

// The player's id is part of the key, which keeps the results of several accounts on one device
// apart.
static std::string GetUnseenResultKey() { return "league_weekly_news_" + std::to_string(UserControl::ObjectId()); }

static void SaveUnseenResult(const LeagueWeeklyResult& result) {
    const Ranking* myRanking = result.MyRanking();
    // Without a place there is nothing to show, and a summary saved earlier is left untouched.
    if (!myRanking) return;
    LeagueWeeklySummary summary{result.LeagueClass, myRanking->Rank + 1,
                                LeagueWeeklyControl::GetRankingChangeState(*myRanking), result.IsEvent,
                                !result.ProvideList.empty()};
    Preferences::SetText(GetUnseenResultKey(), WriteJson(ValueOf(summary)).dump());
    Preferences::Save();
}

std::optional<LeagueWeeklySummary> LeagueWeeklyControl::LoadUnseenResult() {
    LeagueWeeklySummary summary;
    std::string errors;
    // A saved place is at least 1, so a summary with place 0 is rejected just like text that can't
    // be parsed.
    const bool isStored =
        ParseJson(ValueOf(summary), Preferences::GetText(GetUnseenResultKey()), errors) && summary.Place > 0;
    return isStored ? std::optional(summary) : std::nullopt;
}
void LeagueWeeklyControl::ClearUnseenResult() { Preferences::Delete(GetUnseenResultKey()); }

static host::Routine ClaimReward(std::function<void(LeagueWeeklyControl::RewardAnswer)> onDone) {
    LeagueWeeklyControl::RewardAnswer answer;
    // The callback may refer to the local `answer`, because the coroutine keeps its variables
    // while it waits.
    answer.code = co_await Ask(LeagueWeeklyCommand::getWeeklyReward(), [&answer](LeagueWeeklyReward& response) {
        UserControl::IsForcedGetMileage = true;
        answer.reward = ToLeagueResult(response);
        // Saved before the items are delivered, so the summary is still there if the game is
        // closed during the delivery.
        SaveUnseenResult(*answer.reward);
        NpcControl::SetBuilding(true);
    });
    // Stays empty if the callback didn't run. In that case only the code is passed on.
    if (answer.reward) {
        const LeagueWeeklyResult& result = *answer.reward;
        TrackingBusinessControl::SendProvideList(result.ProvideList, "Normal", "LeagueWeekly", "LeagueWeekly");
        if (result.LeagueClass != result.UpdateClass) TrackingBusinessControl::SendLeague(result.UpdateClass);
        // The list is copied here, because the whole result is still handed to the caller
        // afterwards.
        co_await ProvideControl::Deliver({{"all", result.ProvideList}});
    }
    // Called with or without a reward, since the answer returned by GetReward() depends on it.
    onDone(std::move(answer));
}

Answer<LeagueWeeklyControl::RewardAnswer> LeagueWeeklyControl::GetReward() {
    Answer<RewardAnswer> answer;
    // The request runs as a separate task, so the caller gets the answer object right away and
    // waits on that.
    CoroutineTaskManager::AddTask(ClaimReward(answer.MakeCallback()));
    return answer;
}

// Functions for the league's songs and classes.

static const RecordInfo* GetWeeklySongRecord() {
    const Ranking* myRanking = LeagueWeeklyControl::League ? LeagueWeeklyControl::League->MyRanking() : nullptr;
    const RecordInfo* record = myRanking ? myRanking->AppointRecord() : nullptr;
    // A negative song code means that no song is set. Returning null for it lets the callers test
    // the pointer alone.
    return record && record->MusicID >= 0 ? record : nullptr;
}

int16_t LeagueWeeklyControl::AppointMusicID() {
    return GetWeeklySongRecord() ? GetWeeklySongRecord()->MusicID : int16_t{-1};
}
int16_t LeagueWeeklyControl::AppointThemeID() {
    return GetWeeklySongRecord() ? GetWeeklySongRecord()->Theme : int16_t{-1};
}

template <class Matches> static bool HasPlayedMatchingSong(Matches matches) {
    if (!LeagueWeeklyControl::League || !LeagueWeeklyControl::League->MyRanking()) return false;
    const auto matchesRecord = [&](const RecordInfo& record) {
        return record.MusicID != -1 && matches(record.MusicID);
    };
    // Entries in the record list count as played, whatever their score. The record of the weekly
    // song also tells which song was chosen, so its presence proves nothing and a score above 0 is
    // required.
    return std::ranges::any_of(LeagueWeeklyControl::League->MyRanking()->RecordList(), matchesRecord) ||
           (GetWeeklySongRecord() && GetWeeklySongRecord()->Score > 0 && matchesRecord(*GetWeeklySongRecord()));
}

bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsMusicCode(int16_t musicCode) {
    return HasPlayedMatchingSong([=](int16_t playedCode) { return playedCode == musicCode; });
}
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsAlbumCode(int16_t albumCode) {
    return HasPlayedMatchingSong([=](int16_t songCode) {
        const Song* song = MusicDataWrapper::GetData(songCode);
        // Songs that aren't in the table or have no album don't match.
        return song && song->Album() && song->Album()->Code() == albumCode;
    });
}

// The lowest class is recognized by demoting nobody, and the highest by promoting nobody. The
// first such class in table order is returned, and CLASS_GOLD_3 if there is none.
static LeagueWeeklyClass FindClassWithZeroCount(int (LeagueClass::*getCount)() const) {
    for (const LeagueClass& leagueClass : LeagueWeeklyInfoDataWrapper::Map())
        if ((leagueClass.*getCount)() == 0) return LeagueWeeklyClass(leagueClass.Code());
    return LeagueWeeklyClass::CLASS_GOLD_3;
}
LeagueWeeklyClass LeagueWeeklyControl::LowestLeagueClass() { return FindClassWithZeroCount(&LeagueClass::Degrade); }
LeagueWeeklyClass LeagueWeeklyControl::HighestLeagueClass() { return FindClassWithZeroCount(&LeagueClass::Promote); }

// Functions that determine when the popups for the league and the song of the week are due.

constexpr auto popupCloseTimeKey = "league_weekly_close_time", appointOpenTimeKey = "appoint_music_last_open_time";

// Times are stored as text in Unix milliseconds, so LoadTime() and SaveTime() must keep using the
// same format.
static DateTime LoadTime(const char* key) { return TimeExtension::MsStringToDateTime(Preferences::GetText(key)); }
static void SaveTime(const char* key, DateTime time) {
    Preferences::SetText(key, TimeExtension::DateTimeToUnixTimeMsString(time));
}

DateTime LeagueWeeklyControl::LeagueWeeklyPopupCloseTime() { return LoadTime(popupCloseTimeKey); }
DateTime LeagueWeeklyControl::AppointMusicPopupLastOpenTime() { return LoadTime(appointOpenTimeKey); }
void LeagueWeeklyControl::SetLeagueWeeklyPopupCloseTime(DateTime time) { SaveTime(popupCloseTimeKey, time); }
void LeagueWeeklyControl::SetAppointMusicPopupLastOpenTime(DateTime time) { SaveTime(appointOpenTimeKey, time); }

bool LeagueWeeklyControl::IsOpenLeagueWeeklyPopup() {
    // Compares calendar days, not elapsed time: a popup closed at 23:50 is due again at 00:00.
    return TimeControl::CurrentTime().Date() != LeagueWeeklyPopupCloseTime().Date();
}
bool LeagueWeeklyControl::IsOpenAppointMusicPopup() {
    // Compares the saved time with the day the league ends, not with today. The popup therefore
    // stays due until a time on that end date is saved, and becomes due again when a league with
    // another end date is loaded.
    return League && League->EndTime.Date() != AppointMusicPopupLastOpenTime().Date();
}

}
