#include "state/events/league_weekly_control.h"
#include "wire/response_code.h"

// What of the events is still to be built. Until then there are none.

namespace velmorine {

Answer<int> LeagueWeeklyControl::GetRank() { return AtOnce(int(ResponseCode::EXCEPT)); }
bool LeagueWeeklyControl::IsRequestGetRank() { return false; }
int16_t LeagueWeeklyControl::AppointMusicID() { return -1; }
int16_t LeagueWeeklyControl::AppointThemeID() { return -1; }
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsMusicCode(int16_t) { return false; }
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsAlbumCode(int16_t) { return false; }
bool LeagueWeeklyControl::IsSpeechBubble() { return false; }
void LeagueWeeklyControl::SetSpeechBubble(bool) {}

}
