#pragma once
#include "shell/answer.h"
#include "state/events/ranking.h"
#include "state/new_mark.h"

namespace velmorine {

// One of the two lists of a marathon, by points.
struct MarathonEventRankingInfo : RankingPlaces {};

// Who leads a marathon (top), and who runs beside the player (near).
class MarathonEventRankingControl {
public:
    static void Close();

    static Answer<int> GetRanking(bool rankTop);                // from the server
    static const MarathonEventRankingInfo* Find(bool rankTop);  // null until it has told
    static int GetCount(bool rankTop);
    static const Ranking* GetRankingData(bool rankTop, int position);  // null if there is none
    static bool IsRanked(bool rankTop);                                // the player has a place in this list
    static int GetMyRankingIndex(bool rankTop) { return velmorine::GetMyRankingIndex(Find(rankTop)); }
    static inline DateTime LastRequestTime;  // when the server has told one of them last; DateNone: never
    static inline NewMark IsSpeechBubble{"MarathonEvent", "com.corvanthel.update.speech"};  // it has begun to tell

    // Which list the player has looked at last. The first answer of each run of the game sets it back to the top.
    static bool IsTopChosen();
    static void Choose(bool rankTop);
    static void ChangeRankingLastTopOrNear();

private:
    static inline bool isOpened_ = false;
    static inline std::optional<MarathonEventRankingInfo> top_, near_;
};

}
