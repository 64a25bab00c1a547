/*
 * Answers with fixed, neutral results and keeps no state. Prices and scores are 0, lookups return
 * null, and the functions that return an Answer report OK at once, so callers can continue as
 * after a successful request.
 */
#include "state/music/music_goal_status_control.h"
#include "state/music/music_preview.h"
#include "state/music/music_ranking_control.h"
#include "state/music/select_music_control.h"
#include "wire/response_code.h"

// What of the music is still to be built. Until then there are no goals, records and discounts.

namespace velmorine {

int SelectMusicControl::GetPlayHeadphoneCount(int16_t, Difficult) { return 0; }
bool SelectMusicControl::IsHeadphoneDiscountEvent() { return false; }
std::shared_ptr<const Album> SelectMusicControl::GetAlbumData(int16_t) { return nullptr; }
const RankingUserInfo* SelectMusicControl::GetSelectMusicTopInfo() { return nullptr; }
const RankingUserInfo* SelectMusicControl::GetSelectMusicMyInfo() { return nullptr; }

bool MusicPreview::PlayAgain() { return false; }
void MusicPreview::Stop() {}

Answer<MusicRankingControl::Statistics> MusicRankingControl::GetStatistics(int64_t) {
    // The list of results stays empty, so callers must handle a successful answer without entries.
    return AtOnce(Statistics{.code = ResponseCode::OK});
}
void MusicRankingControl::SetPlayMusicTopRank(int16_t, int, const std::string&) {}
int MusicRankingControl::GetPlayMusicTopScore(int16_t) { return 0; }

// Reports success without delivering a reward.
Answer<int> MusicGoalStatusControl::getMusicGoalRewards(int16_t) { return AtOnce(int(ResponseCode::OK)); }

}
