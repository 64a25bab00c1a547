#include "state/events/collect_event_control.h"
#include "state/events/game_event_control.h"
#include "state/events/league_weekly_control.h"
#include "state/events/marathon_event_control.h"
#include "state/events/ranking_event_control.h"
#include "state/events/title_jack_event_control.h"
#include "wire/response_code.h"

// What of the events is still to be built. Until then there are none.

namespace velmorine {

Answer<int> LeagueWeeklyControl::GetRank() { return AtOnce(int(ResponseCode::OK)); }
bool LeagueWeeklyControl::IsRequestGetRank() { return false; }
int LeagueWeeklyControl::GetMyLeagueRanking() { return 0; }
bool LeagueWeeklyControl::IsEvent(int16_t) { return false; }
int16_t LeagueWeeklyControl::AppointMusicID() { return -1; }
int16_t LeagueWeeklyControl::AppointThemeID() { return -1; }
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsMusicCode(int16_t) { return false; }
bool LeagueWeeklyControl::IsLeagueWeeklyPlayedAsAlbumCode(int16_t) { return false; }
bool LeagueWeeklyControl::IsOpenLeagueWeeklyPopup() { return false; }
bool LeagueWeeklyControl::IsOpenAppointMusicPopup() { return false; }

Answer<int> RankingEventControl::getRankingInfo() { return AtOnce(int(ResponseCode::RANKING_EVENT_NO_OPEN)); }
int RankingEventControl::GetRank(Difficult) { return 0; }
Answer<int> RankingEventControl::GetNearRank(Difficult) { return AtOnce(int(ResponseCode::RANKING_EVENT_NO_OPEN)); }
const std::vector<Ranking>& RankingEventControl::NearRanking(Difficult) {
    static const std::vector<Ranking> none;
    return none;
}

Answer<int> MarathonEventControl::GetEventInfo() { return AtOnce(int(ResponseCode::NOT_MARATHON_EVENT_PERIOD)); }
Answer<int> MarathonEventControl::CheckStatus() { return AtOnce(int(ResponseCode::OK)); }
bool MarathonEventControl::Available() { return false; }
DateTime MarathonEventControl::CurrentMarathonEventEndAt() { return DateTime::MinValue; }

WWWFile::DownloadPath CollectEvent::EventItemImagePath() const { return {}; }
void CollectEventDataWrapper::UpdateEventList() {}
bool CollectEventControl::IsItemCollectTime() { return false; }
bool CollectEventControl::IsUpdateCheckCollectEventList() { return false; }
Answer<int> CollectEventControl::GetCollectEventInfo() { return AtOnce(int(ResponseCode::COLLECT_EVENT_TIME_OVER)); }
void CollectEventControl::ClearData() {}
void CollectEventControl::AddPremiumBoxItem(int) {}
bool CollectEventControl::GetPremiumBoxOpenAvailable() { return false; }
DateTime CollectEventControl::GetPremiumBoxNextOpenTime() { return {}; }
WWWFile::DownloadPath CollectEventControl::GetCollectEventItemIconPath() { return {}; }

Answer<int> GameEventControl::GetGameEventInfo() { return AtOnce(int(ResponseCode::OK)); }
bool GameEventControl::IsOpenGameEvent(GameEventType) { return false; }
int GameEventControl::GetGameEventValue(GameEventType) { return 0; }
DateTime GameEventControl::GetEventCloseTime(GameEventType) { return DateTime::MinValue; }

Answer<int> TitleJackEventControl::GetRank(bool) { return AtOnce(int(ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD)); }
Answer<int> TitleJackEventControl::GetStatus() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> TitleJackEventControl::ReceiveReward() { return AtOnce(int(ResponseCode::EXCEPT)); }
bool TitleJackEventControl::IsEventMusic(int) { return false; }

}
