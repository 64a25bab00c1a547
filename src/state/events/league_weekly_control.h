#pragma once
#include "basic/tunables/league_weekly.h"
#include "host/draw/geometry.h"
#include "shell/answer.h"
#include "state/events/reversal.h"
#include "state/new_mark.h"

namespace velmorine {

// The player's league in one week. Computer-controlled players fill the empty places.
struct LeagueWeeklyInfo : Leaderboard {
    LeagueWeeklyClass LeagueClass{};
    DateTime EndTime;
    bool IsEvent = false;          // event weeks have different rewards and count one more song
    int Promote = 0, Degrade = 0;  // number of top places that are promoted and bottom places that are demoted
    std::string ClassName;
    host::Color32 ClassColor;
};

// The final result of a league week.
struct LeagueWeeklyResult : Leaderboard {
    LeagueWeeklyClass LeagueClass{}, UpdateClass{};  // the player's class in that week and in the next one
    bool IsEvent = false;
    // The rewards. GetReward() also adds them to ProvideControl under the tag "all".
    std::vector<RecentProvide> ProvideList;
};

// A summary of the week's result, stored until the player has seen it.
struct LeagueWeeklySummary {
    LeagueWeeklyClass LeagueClass{};
    int Place = 0;                        // the player's rank, counted from 1
    RankState State = RankState::Freeze;  // promoted, demoted or neither
    bool IsEvent = false, HasRewards = false;
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklySummary;
        visit("class", &Self::LeagueClass), visit("place", &Self::Place), visit("state", &Self::State);
        visit("isEvent", &Self::IsEvent), visit("hasRewards", &Self::HasRewards);
    }
};

// The player's weekly league.
class LeagueWeeklyControl : public LeagueWeeklyTunables {
public:
    static constexpr int MaxCount = 20;  // places in a league
    static Answer<int> GetRank();        // loads the league
    static bool IsRequestGetRank();      // true if the league was never loaded, or is older than RefreshTime
    // The player's league, or null while none is loaded. Each response replaces the object, so copy the pointer if you
    // need to keep the old one.
    static inline std::shared_ptr<const LeagueWeeklyInfo> League;
    static void ClearLeague() { League = nullptr; }
    static bool IsOpened() { return League != nullptr; }
    static void Close();

    static int GetMyLeagueRanking();                                 // the player's rank, starting at 1; 0 if unknown
    static bool IsEvent(int16_t musicCode);                          // whether this is one of the player's best songs
    static RankState GetRankingChangeState(const Ranking& ranking);  // whether this rank means promotion or demotion

    using Reward = LeagueWeeklyResult;
    struct RewardAnswer {
        int code = 0;
        std::optional<Reward> reward;  // empty if `code` isn't OK
    };
    static bool IsReward(DateTime now);       // whether the loaded week is over
    static Answer<RewardAnswer> GetReward();  // claims the week's reward

    // The result of the last week whose reward was claimed, until the player has seen it. It is stored on the device,
    // so it can still be shown after a restart.
    static std::optional<LeagueWeeklySummary> LoadUnseenResult();
    static void ClearUnseenResult();

    // The codes of the song of the week and of the theme that it requires: at least one card in the player's unit must
    // have that theme. -1 if there is none, or if no league is loaded.
    static int16_t AppointMusicID(), AppointThemeID();
    static bool IsAppointMusicOpen() { return AppointMusicID() >= 0; }
    static bool IsAppointMusicLimitTheme() { return AppointThemeID() >= 0; }
    static bool IsLeagueWeeklyPlayedAsMusicCode(int16_t musicCode);  // whether the player's score includes the song
    static bool IsLeagueWeeklyPlayedAsAlbumCode(int16_t albumCode);  // whether it includes one of the album's songs

    // Players can't be demoted from the lowest class, or promoted from the highest.
    static LeagueWeeklyClass LowestLeagueClass(), HighestLeagueClass();

    // Whether to show these popups: the league popup once a day, and the popup for the song of the week once a week. No
    // screen opens them automatically yet. After showing the league popup, store the current time. After showing the
    // other one, store the league's EndTime.
    static bool IsOpenLeagueWeeklyPopup(), IsOpenAppointMusicPopup();
    static DateTime LeagueWeeklyPopupCloseTime(), AppointMusicPopupLastOpenTime();
    static void SetLeagueWeeklyPopupCloseTime(DateTime time), SetAppointMusicPopupLastOpenTime(DateTime time);

    static inline NewMark IsSpeechBubble{"League",
                                         "com.corvanthel.update.speech"};  // whether the lobby shows a speech bubble
};

// Parameters of "Popup_League_Weekly_Reversal", which appears when the player has overtaken another player or been
// overtaken.
struct LeagueWeeklyReversalParam : ReversalParam {
    bool isEvent = false;
};

}
