#pragma once
#include "foundation/time/time_extension.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/lists.h"
#include "records/asset/missions.h"
#include "shell/answer.h"

namespace velmorine {

// A daily login bonus from the offerwall service.
class TapJoyLoginBonusControl {
public:
    static constexpr auto TapJoyLoginBonusName = "TapjoyLoginBonus";
    static Answer<bool> ShowPlacement();         // completes when the bonus page is closed; false if there is none
    static Answer<int> GetReward(int16_t code);  // claims one bonus (ProvideControl tag "tapjoyReward")

    // Claims today's bonuses one by one, and shows each. Calls `errorCallback` for each failure that `showResult` has
    // no message for.
    static Answer<bool> OnRewardRequest(std::function<void()> errorCallback = {});
    // Shows the result to the player. Returns false if it has no message for `code`.
    static inline host::Async<bool> (*showResult)(int code) = nullptr;
};

// The items of a login bonus, which is available on one day.
struct LoginBonus : RewardItems {
    explicit LoginBonus(const TapjoyRewardData& data) : RewardItems(data.item), data(data) {}
    const TapjoyRewardData& data;
    int16_t Code() const { return data.code; }
    DateTime Date() const { return data.rewardDate ? TimeExtension::MsToDateTime(*data.rewardDate).Date() : DateNone; }
};

class TapjoyRewardDataWrapper : public TableView<TapjoyRewardData, LoginBonus> {
public:
    static std::vector<int16_t> GetTodayList();  // codes of today's bonuses
};

}
