#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "records/enums.h"
#include "state/events/rank_rewards.h"

namespace velmorine {

// What a range of places brings at one difficulty of a ranking event.
struct RankingEventPrize : RankRewards<RankingEventRewardData> {
    using RankRewards::RankRewards;
    bool IsEvent(DateTime now) const { return data.timeStartAt && DisplayTerm().Contains(now); }
};

class RankingEventRewardDataWrapper : public TableView<RankingEventRewardData, RankingEventPrize> {
public:
    static void Open();  // those that the device's own clock finds on show
    static std::vector<const Data*> GetDifficultList(Difficult difficult, int eventCode);
    static std::vector<WWWFile::DownloadPath> ProductPathList() { return AllRewardIcons(shown_); }

private:
    static inline std::vector<const Data*> shown_;
};

}
