#pragma once
#include "foundation/time/time_extension.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/lists.h"
#include "records/asset/missions.h"
#include "shell/answer.h"

namespace velmorine {

// Login bonuses. The offerwall service shows a page for them, and the game server grants them.
class TapJoyLoginBonusControl {
public:
    static constexpr auto TapJoyLoginBonusName = "TapjoyLoginBonus";
    static Answer<bool> ShowPlacement();  // returns true once the page is closed, or false if it is unavailable
    // Claims one bonus and adds it to ProvideControl under the tag "tapjoyReward".
    static Answer<int> GetReward(int16_t code);

    // Claims today's bonuses one after another and shows each result with `showResult`. If there is no message for an
    // error, calls `errorCallback` instead.
    static Answer<bool> OnRewardRequest(std::function<void()> errorCallback = {});
    // Shows the result of claiming a bonus. Returns false if there is no message for this response code.
    static inline host::Async<bool> (*showResult)(int code) = nullptr;
};

// A login bonus and its items. It can only be claimed on one day.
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
