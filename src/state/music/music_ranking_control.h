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

// What the best players have reached. What the server has told stays until it tells anew.
class MusicRankingControl {
public:
    static void Open();  // with the player
    static void Close();
    static inline bool IsOpened = false;

    static Answer<int> GetRankTopHundred(int16_t music, Difficult difficult);
    static inline std::map<int, RankingUserInfo> MusicRankingMap;   // by their ranks, from 0
    static const RankingUserInfo* GetMusicRankingData(int rank);    // null if there is none
    static Answer<int> GetHallOfFame(Difficult difficult);          // the best player of each song
    static inline std::map<int16_t, HallOfFameInfo> HallOfFameMap;  // by their songs
    static inline DateTime RankingEndTime = DateTime::MinValue;     // of both, as told last

    struct Statistics {
        int code = 0;
        std::vector<NameCardStatistics> result;
    };
    static Answer<Statistics> GetStatistics(int64_t user);  // for his name card

    // The record of the song that is played, to know a new one by.
    static inline std::optional<PlayMusicTopRank> TopRankInfo;  // none until somebody has signed in
    static void SetPlayMusicTopRank(int16_t music, int score, const std::string& nickname);
    static int GetPlayMusicTopScore(int16_t music);  // 0: none
};

struct MusicRankingParam {  // PresenterFactory::Type::MusicRanking, once GetRankTopHundred has been answered
    Difficult difficult{};
};

}
