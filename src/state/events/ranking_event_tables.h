#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "records/asset/lists.h"
#include "records/enums.h"

#include <array>

namespace velmorine {

// What a range of places brings at one difficulty of a ranking event.
struct RankingEventPrize {
    explicit RankingEventPrize(const RankingEventRewardData& data);
    const RankingEventRewardData& data;
    const std::vector<RewardEntry> rewardItems;
    std::array<int, 6> RewardCounts{};
    std::array<WWWFile::DownloadPath, 6> IconDownloadPaths() const;  // of those with a count
    bool Holds(int rank) const { return data.gradeFrom < rank && (data.gradeTo < 0 || rank <= data.gradeTo + 1); }
    bool IsEvent(DateTime now) const {
        return data.timeStartAt && Term(data.timeStartAt, data.timeEndAt, 0, 0).Contains(now);
    }
};

class RankingEventRewardDataWrapper : public TableView<RankingEventRewardData, RankingEventPrize> {
public:
    static void Open();  // those that the device's own clock finds on show
    static std::vector<const Data*> GetDifficultList(Difficult difficult, int eventCode);
    static std::vector<WWWFile::DownloadPath> ProductPathList();  // all their icons, each once

private:
    static inline std::vector<const Data*> shown_;
};

}
