#pragma once
#include "records/entity/rankings.h"
#include "shell/answer.h"
#include "state/events/reversal.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

// A page of the ranking for one difficulty. Ranks come from the server and count from 1.
struct RankingEventInfo : RankingPlaces {
    explicit RankingEventInfo(const RankingEvent& page);
    DateTime EndTime;
};

// An event with a separate ranking for each difficulty. After it ends, players have some time to claim their rewards.
class RankingEventControl {
public:
    static Answer<int> getRankingInfo();  // loads `MyInfo`
    // Empty before the first request. If there is no event or loading has failed, `rankingEventCode` is -1.
    static inline std::optional<RankingEventRankingInfo> MyInfo;
    static bool IsOpened() { return MyInfo.has_value(); }
    static void Close();
    static bool IsEvent() { return MyInfo && MyInfo->isEvent; }                // active
    static bool IsEventOpen() { return IsEvent() || EventCode() >= 0; }        // active, or with rewards to claim
    static bool IsReward() { return !IsEvent() && EventCode() >= 0; }          // over, with rewards to claim
    static int EventCode() { return MyInfo ? MyInfo->rankingEventCode : -1; }  // -1 if there is no event
    static DateTime EndTime();
    static int GetRank(Difficult difficult);  // the player's rank; 0 if unknown, -1 if none

    // The hundred best players (top), and those ranked close to the signed-in player (near).
    static Answer<int> GetTop100Rank(Difficult difficult), GetNearRank(Difficult difficult);  // load a ranking
    // Null until this ranking has been loaded.
    static const RankingEventInfo* Find(Difficult difficult, bool rankTop);
    static int GetCount(Difficult difficult, bool rankTop);
    // Returns null if the ranking isn't loaded or has no such position.
    static const Ranking* GetRankingData(Difficult difficult, bool rankTop, int position);
    static const std::vector<Ranking>& NearRanking(Difficult difficult);
    static int GetMyRankingIndex(Difficult difficult, bool rankTop) {
        return velmorine::GetMyRankingIndex(Find(difficult, rankTop));
    }
    static void ClearRankingTop() { top_.clear(); }

    struct RewardAnswer {
        int code = 0;
        RankingEventReward reward;  // the reward, if `code` is OK; its items are sent to the player's inbox
    };
    static Answer<RewardAnswer> GetReward(Difficult difficult);

    // The difficulty whose ranking the player viewed last.
    static Difficult LastDifficult();
    static bool hasRankingEventLastDifficultIndex();  // false if nothing has been stored yet
    static void SetLastDifficult(Difficult difficult);
    static bool IsTopChosen();
    static void SetTopChosen(bool rankTop);
    static void ChangeRankingEventLastTopOrNear();

    static inline NewMark IsSpeechBubble{"RankingEvent", "com.corvanthel.update.speech"};

private:
    static Answer<int> LoadRanking(Difficult difficult, bool rankTop);
    static inline std::map<Difficult, RankingEventInfo> top_, near_;
};

// "Popup_Ranking_Event_Reversal": the player has overtaken another player.
struct RankingEventReversalParam : ReversalParam {
    Difficult difficult{};
};

}
