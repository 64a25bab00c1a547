#pragma once
#include "shell/answer.h"
#include "state/events/ranking.h"
#include "state/new_mark.h"

namespace velmorine {

// One of the two rankings of a marathon event, sorted by points.
struct MarathonEventRankingInfo : Leaderboard {};

// The rankings of a marathon event: the leaders (top) and the players ranked close to the signed-in player (near).
class MarathonEventRankingControl {
public:
    static void Close();

    // Loads the leaders if `rankTop` is true, otherwise the players ranked close to the signed-in player.
    static Answer<int> GetRanking(bool rankTop);
    static const MarathonEventRankingInfo* Find(bool rankTop);  // null until this ranking has been loaded
    static int GetCount(bool rankTop);
    // Returns null if the ranking isn't loaded or has no such index.
    static const Ranking* GetRankingData(bool rankTop, int index);
    static bool IsRanked(bool rankTop);  // whether the player is ranked in this list
    static int GetMyRankingIndex(bool rankTop) { return velmorine::GetMyRankingIndex(Find(rankTop)); }
    static inline DateTime LastRequestTime;  // when a ranking was last loaded; DateNone if never
    // Whether there is news for a speech bubble, which no screen shows yet. Set by the first response after `Close`.
    static inline NewMark IsSpeechBubble{"MarathonEvent", "com.corvanthel.update.speech"};

    // Whether the player last viewed the leaders (top) or the ranks around their own (near). The first response after
    // `Close` resets this to the leaders.
    static bool IsTopListSelected();
    static void SetTopListSelected(bool rankTop);
    static void ChangeRankingLastTopOrNear();

private:
    static inline bool isOpened_ = false;
    static inline std::optional<MarathonEventRankingInfo> topLeaderboard_, nearLeaderboard_;
};

}
