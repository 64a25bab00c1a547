#pragma once
#include "basic/tunables/league_weekly.h"
#include "shell/answer.h"

namespace velmorine {

// The player's league, a new one each week.
class LeagueWeeklyControl : public LeagueWeeklyTunables {
public:
    static inline bool IsOpened = false;  // the server has told of one
    static Answer<int> GetRank();         // from the server
    static bool IsRequestGetRank();       // what it told is old

    // The song that the league appoints, and the theme that its cards must have. -1: none
    static int16_t AppointMusicID(), AppointThemeID();
    static bool IsAppointMusicOpen() { return AppointMusicID() >= 0; }
    static bool IsAppointMusicLimitTheme() { return AppointThemeID() >= 0; }
    static bool IsLeagueWeeklyPlayedAsMusicCode(int16_t music);  // it counts for the player this week
    static bool IsLeagueWeeklyPlayedAsAlbumCode(int16_t album);  // one of its songs does

    static bool IsSpeechBubble();  // in the lobby: something has changed
    static void SetSpeechBubble(bool isShown);
};

}
