#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/time_extension.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "state/events/rank_rewards.h"
#include "wire/envelope.h"

namespace velmorine {

// A marathon event. It has separate deadlines for playing, exchanging tickets and claiming the ranking reward.
struct MarathonEvent {
    explicit MarathonEvent(const MarathonEventData& data) : data(data) {}
    const MarathonEventData& data;
    int16_t Code() const { return data.code; }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }
    Term ExchangeTerm() const { return {data.timeStartAt, data.exchangeLimitAt, 0, 0}; }
    Term RankingResultTerm() const { return {data.timeEndAt, data.takeRewardLimitAt, 0, 0}; }
    bool IsValid(DateTime time) const { return DisplayTerm().Contains(time); }
    bool EnableExchange(DateTime time) const { return ExchangeTerm().Contains(time); }
    bool IsInRankingResultTerm(DateTime time) const { return RankingResultTerm().Contains(time); }
    WWWFile::DownloadPath EventItemImagePath() const;
    WWWFile::DownloadPath EventBgImagePath() const;  // the background image in the player's language
};
class MarathonEventDataWrapper : public TableView<MarathonEventData, MarathonEvent> {};

// The reward for reaching a certain number of points.
struct MarathonPointReward : Product {
    explicit MarathonPointReward(const MarathonEventPointRewardData& data) : Product(data), data(data) {}
    const MarathonEventPointRewardData& data;
    int16_t Code() const { return data.code; }
    int Value() const { return data.value; }
    std::string Title() const, Description() const;  // placeholders are replaced by the number of points
    WWWFile::DownloadPath IconPath() const, RewardIconPath() const;
};
class MarathonEventPointRewardDataWrapper : public TableView<MarathonEventPointRewardData, MarathonPointReward> {};

// An item that tickets can be exchanged for.
struct MarathonProduct : Product {
    explicit MarathonProduct(const MarathonEventExchangeData& data) : Product(data), data(data) {}
    const MarathonEventExchangeData& data;
    int16_t Code() const { return data.code; }
    int BuyCount() const { return data.buyCount; }  // purchase limit per player; 0 if unlimited
    int Cost() const { return data.cost; }
    WWWFile::DownloadPath ProductImagePath() const;  // the product's image in the player's language
};
class MarathonEventExchangeDataWrapper : public TableView<MarathonEventExchangeData, MarathonProduct> {};

// The reward for a range of ranks at the end of the event.
struct MarathonRankingReward : RankRewards<MarathonEventRankingRewardData> {
    using RankRewards::RankRewards;
    int Order() const { return data.code; }
    int16_t EventCode() const { return data.marathonEventCode; }
    const std::vector<RewardEntry>& RewardList() const { return rewardItems; }
    const std::string &Subject() const, &Description() const;
};
class MarathonEventRankingRewardDataWrapper
    : public RewardTable<MarathonEventRankingRewardData, MarathonRankingReward> {};

// A reference to a MarathonRankingReward, read from JSON such as {"code": 3}. If the table has no row with this code,
// numbers have their minimum value and texts are empty.
class MarathonEventRankingReward {
public:
    explicit MarathonEventRankingReward(const wire::Json& object);
    const MarathonRankingReward* Data() const;  // null if the table has no row with this code
    int16_t EventCode() const;
    int GradeFrom() const, GradeTo() const;
    std::string Subject() const, Description() const;

private:
    std::optional<int16_t> code_;
};

}
