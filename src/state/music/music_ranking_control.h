#pragma once
#include "records/entity/rankings.h"
#include "shell/answer.h"
#include "state/profile/name_card.h"

#include <map>

namespace velmorine {

struct PlayMusicTopRank {
    int16_t musicCode = 0;
    int score = 0;
    std::string nickname;
};

// Rankings of the best players. Loading a ranking replaces the previous one of the same kind.
class MusicRankingControl {
public:
    static void Open();  // called on sign-in
    static void Close();
    static inline bool IsOpened = false;

    static Answer<int> GetRankTopHundred(int16_t songCode, Difficult difficulty);
    static inline std::map<int, RankingUserInfo> MusicRankingMap;   // keyed by rank, starting at 0
    static const RankingUserInfo* GetMusicRankingData(int rank);    // null if there is no such rank, or after sign-out
    static Answer<int> GetHallOfFame(Difficult difficulty);         // loads each song's best player at this difficulty
    static inline std::map<int16_t, HallOfFameInfo> HallOfFameMap;  // keyed by song
    static inline DateTime RankingEndTime = DateTime::MinValue;     // when the most recently loaded ranking ends

    struct Statistics {
        int code = 0;
        std::vector<NameCardStatistics> result;
    };
    static Answer<Statistics> GetStatistics(int64_t userId);  // loads the statistics shown on a player's name card

    // This week's top score for the selected song. The result screen compares new personal bests with it.
    static inline std::optional<PlayMusicTopRank> TopRankInfo;  // empty until the first sign-in
    static void SetPlayMusicTopRank(int16_t songCode, int score, const std::string& nickname);
    static int GetPlayMusicTopScore(int16_t songCode);  // 0 if the song's top score is unknown
};

struct MusicRankingParam {  // for PresenterFactory::Type::MusicRanking; call GetRankTopHundred() first
    Difficult difficult{};
};

}
