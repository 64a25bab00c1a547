/*
 * Loads the leaderboards of a ranking event and the player's own standing, and claims its rewards.
 * `LoadRanking` stores each response as a `RankingEventInfo`, in one map for the top lists and
 * another for the lists near the player, both keyed by difficulty. The getters only read this
 * static state through `Find` or `MyInfo`, so they return 0, null or an empty list until a load
 * has succeeded. The last selected difficulty and list are kept in the preferences instead.
 */
#include "state/events/ranking_event_control.h"

#include "foundation/preferences.h"
#include "foundation/time/clamped_date.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr auto lastDifficultKey = "ranking_event_last_difficult_index",
               rankingTopListKey = "ranking_event_last_top_or_near";

// The parameters are taken by value because the coroutine continues after its caller has returned.
// On failure, `onDone` gets just the response code.
host::Routine ClaimReward(Difficult difficult, std::function<void(RankingEventControl::RewardAnswer)> onDone) {
    auto response = co_await RankingEventCommand::getReward(difficult);
    if (!response.isSucceed) co_return onDone({.code = response.code});
    // The end time comes from `MyInfo`, so it is 0 if the player's standing hasn't been loaded.
    response.result.updatedAt = RankingEventControl::MyInfo ? RankingEventControl::MyInfo->endAt : 0;
    if (const UserEntity* player = SignedInUser()) response.result.user = *player;
    onDone({ResponseCode::OK, std::move(response.result)});
}

}

RankingEventInfo::RankingEventInfo(const RankingEvent& response) : EndTime(MsToClampedDate(response.endAt)) {
    for (const RankingEventRankingList& row : response.ranking) {
        // A row without an owner still gets an entry, but one without a user.
        Ranking& ranking = row.owner ? RankingList.emplace_back(*row.owner) : RankingList.emplace_back();
        ranking.Rank = row.rank, ranking.Score = row.totalScore;
        ranking.UpdatedAt.emplace(row);
    }
    // This must follow the loop, since it sorts the complete list and the index refers to the
    // sorted order.
    myIndex = SortAndGetMyIndex(RankingList);
}

void RankingEventControl::Close() {
    MyInfo.reset();
    topLeaderboards_.clear(), nearLeaderboards_.clear();
    IsSpeechBubble = NewMark("RankingEvent", "com.corvanthel.update.speech");
}

DateTime RankingEventControl::EndTime() { return MyInfo ? MsToClampedDate(MyInfo->endAt) : DateTime::MinValue; }

static host::Routine LoadMyInfo(std::function<void(int)> onDone) {
    const int code = co_await Ask(RankingEventCommand::getRankingInfo(), [](RankingEventRankingInfo& myInfo) {
        RankingEventControl::MyInfo = std::move(myInfo);
    });
    // `Close` resets `MyInfo`, so the placeholder with code -1 has to be assigned after it. The
    // leaderboards loaded so far are dropped as well.
    if (code != ResponseCode::OK) RankingEventControl::Close(), RankingEventControl::MyInfo = {.rankingEventCode = -1};
    onDone(code);
}

// The returned answer is completed by the callback, once `MyInfo` has been updated.
Answer<int> RankingEventControl::getRankingInfo() {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(LoadMyInfo(answer.MakeCallback()));
    return answer;
}

// Returns 0 if the standing isn't loaded or has no row for this difficulty.
int RankingEventControl::GetRank(Difficult difficult) {
    if (!MyInfo) return 0;
    const auto row = std::ranges::find(MyInfo->rankList, int(difficult), &RankingEventRankingInfoList::difficult);
    return row == MyInfo->rankList.end() ? 0 : row->rank;
}

// A reload replaces the stored leaderboard, so don't keep pointers from `GetRankingData` across
// it.
Answer<int> RankingEventControl::LoadRanking(Difficult difficult, bool rankTop) {
    const auto onSuccess = [=](const RankingEvent& response) {
        (rankTop ? topLeaderboards_ : nearLeaderboards_).insert_or_assign(difficult, RankingEventInfo(response));
        if (!IsOpened()) MyInfo = {.rankingEventCode = -1}, IsSpeechBubble.Set(true);
        // Sent last, so that listeners already find the new leaderboard.
        UpdateTunnel::Notify("com.corvanthel.update.rankingevent");
    };
    return rankTop ? Ask(RankingEventCommand::getTop100Rank(difficult), onSuccess)
                   : Ask(RankingEventCommand::getNearRank(difficult), onSuccess);
}

Answer<int> RankingEventControl::GetTop100Rank(Difficult difficult) { return LoadRanking(difficult, true); }
Answer<int> RankingEventControl::GetNearRank(Difficult difficult) { return LoadRanking(difficult, false); }

const RankingEventInfo* RankingEventControl::Find(Difficult difficult, bool rankTop) {
    const auto& leaderboards = rankTop ? topLeaderboards_ : nearLeaderboards_;
    const auto found = leaderboards.find(difficult);
    return found == leaderboards.end() ? nullptr : &found->second;
}

int RankingEventControl::GetCount(Difficult difficult, bool rankTop) {
    const RankingEventInfo* leaderboard = Find(difficult, rankTop);
    return leaderboard ? int(leaderboard->RankingList.size()) : 0;
}

const Ranking* RankingEventControl::GetRankingData(Difficult difficult, bool rankTop, int index) {
    const RankingEventInfo* leaderboard = Find(difficult, rankTop);
    return leaderboard ? leaderboard->At(index) : nullptr;
}

const std::vector<Ranking>& RankingEventControl::NearRanking(Difficult difficult) {
    // Static because the function returns a reference, which must stay valid when there is no
    // leaderboard.
    static const std::vector<Ranking> noRankings;
    const RankingEventInfo* leaderboard = Find(difficult, false);
    return leaderboard ? leaderboard->RankingList : noRankings;
}

Answer<RankingEventControl::RewardAnswer> RankingEventControl::GetReward(Difficult difficult) {
    Answer<RewardAnswer> answer;
    CoroutineTaskManager::AddTask(ClaimReward(difficult, answer.MakeCallback()));
    return answer;
}

Difficult RankingEventControl::LastDifficult() {
    // A stored value outside the range is moved to its nearest end, for example 5 to 2.
    return Difficult(std::clamp(Preferences::GetInt(lastDifficultKey, 0), 0, 2));
}
// Tells a stored choice of 0 from no choice at all, which `LastDifficult` can't do.
bool RankingEventControl::hasRankingEventLastDifficultIndex() { return Preferences::Has(lastDifficultKey); }
void RankingEventControl::SetLastDifficult(Difficult difficult) {
    Preferences::SetInt(lastDifficultKey, int(difficult));
}
bool RankingEventControl::IsTopListSelected() { return Preferences::GetInt(rankingTopListKey, 1) != 0; }
void RankingEventControl::ChangeRankingEventLastTopOrNear() {
    // With nothing stored, the top list counts as selected, so the first change selects the near
    // list.
    SetTopListSelected(Preferences::GetInt(rankingTopListKey, 1) != 1);
}
void RankingEventControl::SetTopListSelected(bool rankTop) { Preferences::SetInt(rankingTopListKey, rankTop); }

}
