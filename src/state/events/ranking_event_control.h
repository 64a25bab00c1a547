#pragma once
#include "shell/answer.h"
#include "state/events/reversal.h"

namespace velmorine {

// An event with a ranking of its own for each difficulty.
class RankingEventControl {
public:
    static Answer<int> getRankingInfo();                          // from the server
    static inline std::optional<RankingEventRankingInfo> MyInfo;  // none: it has not told yet
    static bool IsOpened() { return MyInfo.has_value(); }
    static bool IsEvent() { return MyInfo && MyInfo->isEvent; }  // it is on
    static int GetRank(Difficult difficult);                     // the player's; 0: none

    // Those around the player, in their order.
    static Answer<int> GetNearRank(Difficult difficult);  // from the server
    static const std::vector<Ranking>& NearRanking(Difficult difficult);
};

// "Popup_Ranking_Event_Reversal": the player has overtaken another one.
struct RankingEventReversalParam : ReversalParam {
    Difficult difficult{};
};

}
