#pragma once
#include "foundation/time/time_extension.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/lists.h"
#include "records/asset/missions.h"

namespace velmorine {

// What the offerwall's bonus is on a day.
struct LoginBonus : RewardItems {
    explicit LoginBonus(const TapjoyRewardData& data) : RewardItems(data.item), data(data) {}
    const TapjoyRewardData& data;
    int16_t Code() const { return data.code; }
    DateTime Date() const { return data.rewardDate ? TimeExtension::MsToDateTime(*data.rewardDate).Date() : DateNone; }
};

class TapjoyRewardDataWrapper : public TableView<TapjoyRewardData, LoginBonus> {
public:
    static std::vector<int16_t> GetTodayList();  // codes
};

}
