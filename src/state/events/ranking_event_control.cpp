#include "state/events/ranking_event_control.h"

#include "foundation/preferences.h"
#include "foundation/time/nearest_date.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr auto lastDifficult = "ranking_event_last_difficult_index", lastList = "ranking_event_last_top_or_near";

host::Routine TakeReward(Difficult difficult, std::function<void(RankingEventControl::RewardAnswer)> answer) {
    auto reply = co_await RankingEventCommand::getReward(difficult);
    if (!reply.isSucceed) co_return answer({.code = reply.code});
    reply.result.updatedAt = RankingEventControl::MyInfo ? RankingEventControl::MyInfo->endAt : 0;
    if (const UserEntity* me = SignedInUser()) reply.result.user = *me;
    answer({ResponseCode::OK, std::move(reply.result)});
}

}

RankingEventInfo::RankingEventInfo(const RankingEvent& page) : EndTime(NearestDate(page.endAt)) {
    for (const RankingEventRankingList& row : page.ranking) {
        Ranking& ranking = row.owner ? RankingList.emplace_back(*row.owner) : RankingList.emplace_back();
        ranking.Rank = row.rank, ranking.Score = row.totalScore;
        ranking.UpdatedAt.emplace(row);
    }
    me = SortRankingList(RankingList);
}

void RankingEventControl::Close() {
    MyInfo.reset();
    top_.clear(), near_.clear();
    IsSpeechBubble = NewMark("RankingEvent", "com.corvanthel.update.speech");
}

DateTime RankingEventControl::EndTime() { return MyInfo ? NearestDate(MyInfo->endAt) : DateTime::MinValue; }

static host::Routine ReadInfo(std::function<void(int)> answer) {
    const int code = co_await Ask(RankingEventCommand::getRankingInfo(),
                                  [](RankingEventRankingInfo& info) { RankingEventControl::MyInfo = std::move(info); });
    if (code != ResponseCode::OK) RankingEventControl::Close(), RankingEventControl::MyInfo = {.rankingEventCode = -1};
    answer(code);
}

Answer<int> RankingEventControl::getRankingInfo() {
    Answer<int> code;
    CoroutineTaskManager::AddTask(ReadInfo(code.Taker()));
    return code;
}

int RankingEventControl::GetRank(Difficult difficult) {
    if (!MyInfo) return 0;
    const auto row = std::ranges::find(MyInfo->rankList, int(difficult), &RankingEventRankingInfoList::difficult);
    return row == MyInfo->rankList.end() ? 0 : row->rank;
}

Answer<int> RankingEventControl::GetPage(Difficult difficult, bool rankTop) {
    const auto keep = [=](const RankingEvent& page) {
        (rankTop ? top_ : near_).insert_or_assign(difficult, RankingEventInfo(page));
        if (!IsOpened()) MyInfo = {.rankingEventCode = -1}, IsSpeechBubble.Set(true);
        UpdateTunnel::Notify("com.corvanthel.update.rankingevent");
    };
    return rankTop ? Ask(RankingEventCommand::getTop100Rank(difficult), keep)
                   : Ask(RankingEventCommand::getNearRank(difficult), keep);
}

Answer<int> RankingEventControl::GetTop100Rank(Difficult difficult) { return GetPage(difficult, true); }
Answer<int> RankingEventControl::GetNearRank(Difficult difficult) { return GetPage(difficult, false); }

const RankingEventInfo* RankingEventControl::Find(Difficult difficult, bool rankTop) {
    const auto& pages = rankTop ? top_ : near_;
    const auto page = pages.find(difficult);
    return page == pages.end() ? nullptr : &page->second;
}

int RankingEventControl::GetCount(Difficult difficult, bool rankTop) {
    const RankingEventInfo* page = Find(difficult, rankTop);
    return page ? int(page->RankingList.size()) : 0;
}

const Ranking* RankingEventControl::GetRankingData(Difficult difficult, bool rankTop, int position) {
    const RankingEventInfo* page = Find(difficult, rankTop);
    return page ? page->At(position) : nullptr;
}

const std::vector<Ranking>& RankingEventControl::NearRanking(Difficult difficult) {
    static const std::vector<Ranking> none;
    const RankingEventInfo* page = Find(difficult, false);
    return page ? page->RankingList : none;
}

Answer<RankingEventControl::RewardAnswer> RankingEventControl::GetReward(Difficult difficult) {
    Answer<RewardAnswer> answer;
    CoroutineTaskManager::AddTask(TakeReward(difficult, answer.Taker()));
    return answer;
}

Difficult RankingEventControl::LastDifficult() {
    return Difficult(std::clamp(Preferences::GetInt(lastDifficult, 0), 0, 2));
}
bool RankingEventControl::hasRankingEventLastDifficultIndex() { return Preferences::Has(lastDifficult); }
void RankingEventControl::SetLastDifficult(Difficult difficult) { Preferences::SetInt(lastDifficult, int(difficult)); }
bool RankingEventControl::IsTopChosen() { return Preferences::GetInt(lastList, 1) != 0; }
void RankingEventControl::ChangeRankingEventLastTopOrNear() { Choose(Preferences::GetInt(lastList, 1) != 1); }
void RankingEventControl::Choose(bool rankTop) { Preferences::SetInt(lastList, rankTop); }

}
