/*
 * Loads and holds the marathon's two leaderboards, each in its own optional that stays empty until
 * its first response. GetRanking fills them, and the other getters read them through Find, so they
 * handle a missing list in one way. Which list the player viewed last is kept in Preferences
 * instead, and therefore outlives both Close and a restart.
 */
#include "state/events/marathon_ranking.h"

#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"
#include "shell/time_control.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr auto marathonTopListKey = "7a563e1b4f7a29ee8d1321b9bb2933c0";

MarathonEventRankingInfo ToLeaderboard(const std::vector<MarathonEventRankingList>& rows) {
    MarathonEventRankingInfo leaderboard;
    for (const MarathonEventRankingList& row : rows) {
        Ranking& ranking = leaderboard.RankingList.emplace_back(row);
        ranking.Rank = row.rank, ranking.Score = row.points;
    }
    // Runs after all rows are added, because sorting changes the positions that myIndex refers to.
    leaderboard.myIndex = SortAndGetMyIndex(leaderboard.RankingList);
    return leaderboard;
}

}

void MarathonEventRankingControl::Close() {
    isOpened_ = false, topLeaderboard_.reset(), nearLeaderboard_.reset(), LastRequestTime = DateNone;
    // Replaces the badge instead of calling Set(), which would notify listeners.
    IsSpeechBubble = NewMark("MarathonEvent", "com.corvanthel.update.speech");
}

Answer<int> MarathonEventRankingControl::GetRanking(bool rankTop) {
    const auto onSuccess = [rankTop](MarathonEventRanking& response) {
        LastRequestTime = TimeControl::CurrentTime();
        // Exchange returns the old flag, so this is true once after each Close, whichever of the
        // two lists arrives first.
        const bool isFirstResponse = !std::exchange(isOpened_, true);
        if (isFirstResponse) SetTopListSelected(true);
        (rankTop ? topLeaderboard_ : nearLeaderboard_) = ToLeaderboard(response.ranking);
        if (isFirstResponse) IsSpeechBubble.Set(true);
        // Sent last, so that listeners already find the new leaderboard.
        UpdateTunnel::Notify("com.corvanthel.update.rankingevent");
    };
    return rankTop ? Ask(MarathonEventCommand::getTopRanking(), onSuccess)
                   : Ask(MarathonEventCommand::getNearRanking(), onSuccess);
}

// The result points into static storage. Don't keep it, or pointers to its rows, across Close or
// another load of the same list.
const MarathonEventRankingInfo* MarathonEventRankingControl::Find(bool rankTop) {
    const auto& leaderboard = rankTop ? topLeaderboard_ : nearLeaderboard_;
    return leaderboard ? &*leaderboard : nullptr;
}

int MarathonEventRankingControl::GetCount(bool rankTop) {
    const MarathonEventRankingInfo* leaderboard = Find(rankTop);
    return leaderboard ? int(leaderboard->RankingList.size()) : 0;
}

const Ranking* MarathonEventRankingControl::GetRankingData(bool rankTop, int index) {
    const MarathonEventRankingInfo* leaderboard = Find(rankTop);
    return leaderboard ? leaderboard->At(index) : nullptr;
}

bool MarathonEventRankingControl::IsRanked(bool rankTop) {
    const MarathonEventRankingInfo* leaderboard = Find(rankTop);
    // A row for the player isn't enough: rank 0 counts as unranked.
    return leaderboard && leaderboard->MyRanking() && leaderboard->MyRanking()->Rank > 0;
}

bool MarathonEventRankingControl::IsTopListSelected() { return Preferences::GetInt(marathonTopListKey, 1) != 0; }
void MarathonEventRankingControl::ChangeRankingLastTopOrNear() {
    // Toggles the stored value: 1 becomes 0, and anything else becomes 1. With nothing stored, the
    // default of 1 makes the first toggle select the near list.
    SetTopListSelected(Preferences::GetInt(marathonTopListKey, 1) != 1);
}
void MarathonEventRankingControl::SetTopListSelected(bool rankTop) { Preferences::SetInt(marathonTopListKey, rankTop); }

}
