#pragma once
#include "foundation/time/time_extension.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/lists.h"
#include "records/asset/missions.h"
#include "shell/answer.h"

namespace velmorine {

// A bonus of the offerwall, for coming each day.
class TapJoyLoginBonusControl {
public:
    static constexpr auto TapJoyLoginBonusName = "TapjoyLoginBonus";
    static Answer<bool> ShowPlacement();         // until it was taken; false: there is none
    static Answer<int> GetReward(int16_t code);  // of a day, delivered under "tapjoyReward"

    // Takes what there is today, one after the other, until all was shown. `errorCallback` hears of each failure that
    // has no words of its own.
    static Answer<bool> OnRewardRequest(std::function<void()> errorCallback = {});
    static inline host::Async<bool> (*tell)(int code) = nullptr;  // shows what came of one; false: it has no words
};

// What it is on a day.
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
