#pragma once
#include "records/asset/events.h"
#include "records/enums.h"
#include "shell/device_time.h"
#include "state/events/rank_rewards.h"

namespace velmorine {

// The reward for a range of ranks at one difficulty of a ranking event.
struct RankingEventRankReward : RankRewards<RankingEventRewardData> {
    using RankRewards::RankRewards;
    bool IsEvent(DateTime now) const { return data.timeStartAt && DisplayTerm().Contains(now); }
    // Uses the device's clock and ignores the argument.
    bool IsDisplayed(DateTime) const { return IsEvent(DeviceTime()); }
};

class RankingEventRewardDataWrapper : public RewardTable<RankingEventRewardData, RankingEventRankReward> {
public:
    static std::vector<const Data*> GetDifficultList(Difficult difficult, int eventCode) {
        return FindDisplayed([=](const Data* row) {
            return row->data.difficult == int(difficult) && row->data.rankingEventCode == eventCode;
        });
    }
};

}
