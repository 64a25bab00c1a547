#pragma once
#include "basic/tunables/league_weekly.h"
#include "records/entity/leagues.h"
#include "shell/answer.h"
#include "shell/popup/message_popup.h"
#include "state/events/ranking.h"
#include "state/new_mark.h"

namespace velmorine {

// A week's league. All places are taken.
struct LeagueWeeklyInfo {
    LeagueWeeklyClass LeagueClass{};
    DateTime EndTime;
    bool IsEvent = false;
    int Promote = 0, Degrade = 0;      // so many places rise or fall at the end
    std::vector<Ranking> RankingList;  // by their places
    int me = -1;                       // among them
    const Ranking* MyRanking() const { return me < 0 ? nullptr : &RankingList[me]; }
};

// The player's league, a new one each week.
class LeagueWeeklyControl : public LeagueWeeklyTunables {
public:
    static constexpr int MaxCount = 20;                    // players in a league
    static Answer<int> GetRank();                          // from the server
    static bool IsRequestGetRank();                        // what it told is old
    static inline std::optional<LeagueWeeklyInfo> League;  // none: it has not told yet
    static bool IsOpened() { return League.has_value(); }
    static int GetMyLeagueRanking();     // from 1; 0: none
    static bool IsEvent(int16_t music);  // one of the songs that he was ranked with

    // The song that the league appoints, and the theme that its cards must have. -1: none
    static int16_t AppointMusicID(), AppointThemeID();
    static bool IsAppointMusicOpen() { return AppointMusicID() >= 0; }
    static bool IsAppointMusicLimitTheme() { return AppointThemeID() >= 0; }
    static bool IsLeagueWeeklyPlayedAsMusicCode(int16_t music);  // it counts for the player this week
    static bool IsLeagueWeeklyPlayedAsAlbumCode(int16_t album);  // one of its songs does

    static bool IsOpenLeagueWeeklyPopup(), IsOpenAppointMusicPopup();  // they are due, today
    static inline NewMark IsSpeechBubble{"League",
                                         "com.corvanthel.update.speech"};  // in the lobby: something has changed
};

// "Popup_League_Weekly_Reversal": the player and another one have changed their places.
struct LeagueWeeklyReversalParam : MessagePopup::Param {
    RankingRow topParam, bottomParam;  // as they were
    bool isEvent = false;
};

}
