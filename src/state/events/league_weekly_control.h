#pragma once
#include "basic/tunables/league_weekly.h"
#include "host/draw/geometry.h"
#include "shell/answer.h"
#include "state/events/reversal.h"
#include "state/new_mark.h"

namespace velmorine {

// A week's league. All places are taken.
struct LeagueWeeklyInfo : RankingPlaces {
    LeagueWeeklyClass LeagueClass{};
    DateTime EndTime;
    bool IsEvent = false;          // a week of the event league
    int Promote = 0, Degrade = 0;  // so many places rise or fall at the end
    std::string ClassName;
    host::Color32 ClassColor;
};

// How a week has ended.
struct LeagueWeeklyResult : RankingPlaces {
    LeagueWeeklyClass LeagueClass{}, UpdateClass{};  // of that week, and of the new one
    bool IsEvent = false;
    std::vector<RecentProvide> ProvideList;  // delivered under "all"
};

// What the player is told of it.
struct LeagueWeeklyNews {
    LeagueWeeklyClass LeagueClass{};
    int Place = 0;                        // from 1
    RankState State = RankState::Freeze;  // where it leads to
    bool IsEvent = false, HasRewards = false;
    static void Fields(auto& f) {
        using T = LeagueWeeklyNews;
        f("class", &T::LeagueClass), f("place", &T::Place), f("state", &T::State);
        f("isEvent", &T::IsEvent), f("hasRewards", &T::HasRewards);
    }
};

// The player's league, a new one each week.
class LeagueWeeklyControl : public LeagueWeeklyTunables {
public:
    static constexpr int MaxCount = 20;  // players in a league
    static Answer<int> GetRank();        // from the server
    static bool IsRequestGetRank();      // what it told is old
    // None: it has not told yet. Each answer brings a new one: who needs it for longer keeps a copy of the pointer.
    static inline std::shared_ptr<const LeagueWeeklyInfo> League;
    static void ClearLeague() { League = nullptr; }  // the next one is a new week's
    static bool IsOpened() { return League != nullptr; }
    static void Close();

    static int GetMyLeagueRanking();                                 // from 1; 0: none
    static bool IsEvent(int16_t music);                              // one of the songs that he was ranked with
    static RankState GetRankingChangeState(const Ranking& ranking);  // what its place means for the next week

    using Reward = LeagueWeeklyResult;
    struct RewardAnswer {
        int code = 0;
        std::optional<Reward> reward;  // none unless the code is 1000
    };
    static bool IsReward(DateTime now);       // the week is over
    static Answer<RewardAnswer> GetReward();  // from the server, once

    // How the last week has ended, until he has heard of it: he may close the game before that.
    static std::optional<LeagueWeeklyNews> News();
    static void SetHeard();

    // The song that the league appoints, and the theme that its cards must have. -1: none
    static int16_t AppointMusicID(), AppointThemeID();
    static bool IsAppointMusicOpen() { return AppointMusicID() >= 0; }
    static bool IsAppointMusicLimitTheme() { return AppointThemeID() >= 0; }
    static bool IsLeagueWeeklyPlayedAsMusicCode(int16_t music);  // it counts for the player this week
    static bool IsLeagueWeeklyPlayedAsAlbumCode(int16_t album);  // one of its songs does

    static LeagueWeeklyClass LowestLeagueClass(), HighestLeagueClass();  // nobody falls, or rises, from there

    // They are due, today. Whoever shows one notes the time.
    static bool IsOpenLeagueWeeklyPopup(), IsOpenAppointMusicPopup();
    static DateTime LeagueWeeklyPopupCloseTime(), AppointMusicPopupLastOpenTime();
    static void SetLeagueWeeklyPopupCloseTime(DateTime time), SetAppointMusicPopupLastOpenTime(DateTime time);

    static inline NewMark IsSpeechBubble{"League",
                                         "com.corvanthel.update.speech"};  // in the lobby: something has changed
};

// "Popup_League_Weekly_Reversal": the player and another one have changed their places.
struct LeagueWeeklyReversalParam : ReversalParam {
    bool isEvent = false;
};

}
