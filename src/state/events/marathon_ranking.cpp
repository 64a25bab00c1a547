#include "state/events/marathon_ranking.h"

#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"
#include "shell/time_control.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr auto marathonTopChosenKey = "7a563e1b4f7a29ee8d1321b9bb2933c0";

MarathonEventRankingInfo ToRankingInfo(const std::vector<MarathonEventRankingList>& rows) {
    MarathonEventRankingInfo info;
    for (const MarathonEventRankingList& row : rows) {
        Ranking& ranking = info.RankingList.emplace_back(row);
        ranking.Rank = row.rank, ranking.Score = row.points;
    }
    info.myIndex = SortRankingList(info.RankingList);
    return info;
}

}

void MarathonEventRankingControl::Close() {
    isOpened_ = false, top_.reset(), near_.reset(), LastRequestTime = DateNone;
    // Replaces the badge instead of calling Set(), which would notify listeners.
    IsSpeechBubble = NewMark("MarathonEvent", "com.corvanthel.update.speech");
}

Answer<int> MarathonEventRankingControl::GetRanking(bool rankTop) {
    const auto onSuccess = [rankTop](MarathonEventRanking& ranking) {
        LastRequestTime = TimeControl::CurrentTime();
        const bool isFirst = !std::exchange(isOpened_, true);
        if (isFirst) SetTopChosen(true);
        (rankTop ? top_ : near_) = ToRankingInfo(ranking.ranking);
        if (isFirst) IsSpeechBubble.Set(true);
        UpdateTunnel::Notify("com.corvanthel.update.rankingevent");
    };
    return rankTop ? Ask(MarathonEventCommand::getTopRanking(), onSuccess)
                   : Ask(MarathonEventCommand::getNearRanking(), onSuccess);
}

const MarathonEventRankingInfo* MarathonEventRankingControl::Find(bool rankTop) {
    const auto& ranking = rankTop ? top_ : near_;
    return ranking ? &*ranking : nullptr;
}

int MarathonEventRankingControl::GetCount(bool rankTop) {
    const MarathonEventRankingInfo* ranking = Find(rankTop);
    return ranking ? int(ranking->RankingList.size()) : 0;
}

const Ranking* MarathonEventRankingControl::GetRankingData(bool rankTop, int position) {
    const MarathonEventRankingInfo* ranking = Find(rankTop);
    return ranking ? ranking->At(position) : nullptr;
}

bool MarathonEventRankingControl::IsRanked(bool rankTop) {
    const MarathonEventRankingInfo* ranking = Find(rankTop);
    return ranking && ranking->MyRanking() && ranking->MyRanking()->Rank > 0;
}

bool MarathonEventRankingControl::IsTopChosen() { return Preferences::GetInt(marathonTopChosenKey, 1) != 0; }
void MarathonEventRankingControl::ChangeRankingLastTopOrNear() {
    SetTopChosen(Preferences::GetInt(marathonTopChosenKey, 1) != 1);
}
void MarathonEventRankingControl::SetTopChosen(bool rankTop) { Preferences::SetInt(marathonTopChosenKey, rankTop); }

}
