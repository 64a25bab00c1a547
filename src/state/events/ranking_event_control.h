#pragma once
#include "records/entity/rankings.h"
#include "shell/answer.h"
#include "state/events/reversal.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

// The ranking for one difficulty: either the top players or those ranked close to the signed-in player. Ranks count
// from 1.
struct RankingEventInfo : Leaderboard {
    explicit RankingEventInfo(const RankingEvent& response);
    DateTime EndTime;
};

// An event with a separate ranking for each difficulty. After it ends, players have some time to claim their rewards.
class RankingEventControl {
public:
    static Answer<int> getRankingInfo();  // loads `MyInfo`
    // Empty before the first response. `rankingEventCode` is -1 while no event is known, for example because loading
    // has failed.
    static inline std::optional<RankingEventRankingInfo> MyInfo;
    static bool IsOpened() { return MyInfo.has_value(); }
    static void Close();
    static bool IsEvent() { return MyInfo && MyInfo->isEvent; }                // active when `MyInfo` was loaded
    static bool IsEventOpen() { return IsEvent() || EventCode() >= 0; }        // active, or with rewards to claim
    static bool IsReward() { return !IsEvent() && EventCode() >= 0; }          // over, with rewards to claim
    static int EventCode() { return MyInfo ? MyInfo->rankingEventCode : -1; }  // -1 if no event is known
    static DateTime EndTime();
    static int GetRank(Difficult difficult);  // the player's rank; 0 if unknown, -1 if unranked

    // The rankings: the hundred best players (top) and those ranked close to the signed-in player (near).
    static Answer<int> GetTop100Rank(Difficult difficult), GetNearRank(Difficult difficult);  // load a ranking
    // Null until this ranking has been loaded.
    static const RankingEventInfo* Find(Difficult difficult, bool rankTop);
    static int GetCount(Difficult difficult, bool rankTop);
    // Returns null if the ranking isn't loaded or has no such index.
    static const Ranking* GetRankingData(Difficult difficult, bool rankTop, int index);
    static const std::vector<Ranking>& NearRanking(Difficult difficult);
    static int GetMyRankingIndex(Difficult difficult, bool rankTop) {
        return velmorine::GetMyRankingIndex(Find(difficult, rankTop));
    }
    static void ClearRankingTop() { topLeaderboards_.clear(); }

    struct RewardAnswer {
        int code = 0;
        RankingEventReward reward;  // the player's result, if `code` is OK; the reward items are sent to the inbox
    };
    static Answer<RewardAnswer> GetReward(Difficult difficult);

    // The difficulty that the player last selected in the ranking.
    static Difficult LastDifficult();
    static bool hasRankingEventLastDifficultIndex();  // false if nothing has been stored yet
    static void SetLastDifficult(Difficult difficult);
    static bool IsTopListSelected();
    static void SetTopListSelected(bool rankTop);
    static void ChangeRankingEventLastTopOrNear();

    static inline NewMark IsSpeechBubble{"RankingEvent", "com.corvanthel.update.speech"};

private:
    static Answer<int> LoadRanking(Difficult difficult, bool rankTop);
    static inline std::map<Difficult, RankingEventInfo> topLeaderboards_, nearLeaderboards_;
};

// Parameters of "Popup_Ranking_Event_Reversal", which appears when the player has overtaken another player.
struct RankingEventReversalParam : ReversalParam {
    Difficult difficult{};
};

}
