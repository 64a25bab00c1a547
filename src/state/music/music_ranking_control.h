#pragma once
#include "shell/answer.h"
#include "state/profile/name_card.h"

namespace velmorine {

// What the best players have reached.
class MusicRankingControl {
public:
    struct Statistics {
        int code = 0;
        std::vector<NameCardStatistics> result;
    };
    static Answer<Statistics> GetStatistics(int64_t user);  // for his name card

    // The record of the song that is played, to know a new one by.
    static void SetPlayMusicTopRank(int16_t music, int score, const std::string& nickname);
    static int GetPlayMusicTopScore(int16_t music);  // 0: none
};

}
