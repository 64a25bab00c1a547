#pragma once
#include "records/entity/rankings.h"
#include "shell/answer.h"
#include "state/events/reversal.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

// A page of the ranking at one difficulty. Each place has the server's rank, from 1.
struct RankingEventInfo : RankingPlaces {
    explicit RankingEventInfo(const RankingEvent& page);
    DateTime EndTime;
};

// An event with a ranking of its own for each difficulty. After its end there is time to take the rewards.
class RankingEventControl {
public:
    static Answer<int> getRankingInfo();                          // from the server
    static inline std::optional<RankingEventRankingInfo> MyInfo;  // none: it has not told yet
    static bool IsOpened() { return MyInfo.has_value(); }
    static void Close();
    static bool IsEvent() { return MyInfo && MyInfo->isEvent; }                // it is on
    static bool IsEventOpen() { return IsEvent() || EventCode() >= 0; }        // or its rewards wait
    static bool IsReward() { return !IsEvent() && EventCode() >= 0; }          // they do
    static int EventCode() { return MyInfo ? MyInfo->rankingEventCode : -1; }  // -1: none
    static DateTime EndTime();
    static int GetRank(Difficult difficult);  // the player's; 0: not known, -1: none

    // The first hundred (top), and those around the player (near).
    static Answer<int> GetTop100Rank(Difficult difficult), GetNearRank(Difficult difficult);  // from the server
    static const RankingEventInfo* Find(Difficult difficult, bool rankTop);                   // null until it has told
    static int GetCount(Difficult difficult, bool rankTop);
    static const Ranking* GetRankingData(Difficult difficult, bool rankTop, int position);  // null if there is none
    static const std::vector<Ranking>& NearRanking(Difficult difficult);
    static int GetMyRankingIndex(Difficult difficult, bool rankTop) {
        return velmorine::GetMyRankingIndex(Find(difficult, rankTop));
    }
    static void ClearRankingTop() { top_.clear(); }

    struct RewardAnswer {
        int code = 0;
        RankingEventReward reward;  // if the code is 1000. What it brings comes by letter
    };
    static Answer<RewardAnswer> GetReward(Difficult difficult);

    // What the player has looked at last.
    static Difficult LastDifficult();
    static bool hasRankingEventLastDifficultIndex();  // false: none yet
    static void SetLastDifficult(Difficult difficult);
    static bool IsTopChosen();
    static void Choose(bool rankTop);
    static void ChangeRankingEventLastTopOrNear();

    static inline NewMark IsSpeechBubble{"RankingEvent", "com.corvanthel.update.speech"};

private:
    static Answer<int> GetPage(Difficult difficult, bool rankTop);
    static inline std::map<Difficult, RankingEventInfo> top_, near_;
};

// "Popup_Ranking_Event_Reversal": the player has overtaken another one.
struct RankingEventReversalParam : ReversalParam {
    Difficult difficult{};
};

}
