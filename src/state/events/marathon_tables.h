#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/time_extension.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "state/events/rank_rewards.h"
#include "wire/envelope.h"

namespace velmorine {

// A marathon: when one can run, when trade tickets, and when hear how it has ended.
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
    WWWFile::DownloadPath EventBgImagePath() const;  // in the player's language
};
class MarathonEventDataWrapper : public TableView<MarathonEventData, MarathonEvent> {};

// What so many points bring.
struct MarathonPointReward : Product {
    explicit MarathonPointReward(const MarathonEventPointRewardData& data) : Product(data), data(data) {}
    const MarathonEventPointRewardData& data;
    int16_t Code() const { return data.code; }
    int Value() const { return data.value; }
    std::string Title() const, Description() const;  // with the points
    WWWFile::DownloadPath IconPath() const, RewardIconPath() const;
};
class MarathonEventPointRewardDataWrapper : public TableView<MarathonEventPointRewardData, MarathonPointReward> {};

// What tickets can be traded for.
struct MarathonProduct : Product {
    explicit MarathonProduct(const MarathonEventExchangeData& data) : Product(data), data(data) {}
    const MarathonEventExchangeData& data;
    int16_t Code() const { return data.code; }
    int BuyCount() const { return data.buyCount; }  // 0: as often as one likes
    int Cost() const { return data.cost; }
    WWWFile::DownloadPath ProductImagePath() const;  // in the player's language
};
class MarathonEventExchangeDataWrapper : public TableView<MarathonEventExchangeData, MarathonProduct> {};

// What a range of places brings at the end.
struct MarathonRankingReward : RankRewards<MarathonEventRankingRewardData> {
    using RankRewards::RankRewards;
    int Order() const { return data.code; }
    int16_t EventCode() const { return data.marathonEventCode; }
    const std::vector<RewardEntry>& RewardList() const { return rewardItems; }
    const std::string &Subject() const, &Description() const;
};
class MarathonEventRankingRewardDataWrapper : public PrizeTable<MarathonEventRankingRewardData, MarathonRankingReward> {
};

// One of them, as JSON names it: {"code": 3}. If there is no such row, its numbers are the smallest and its texts
// empty.
class MarathonEventRankingReward {
public:
    explicit MarathonEventRankingReward(const wire::Json& object);
    const MarathonRankingReward* Data() const;  // null without a row
    int16_t EventCode() const;
    int GradeFrom() const, GradeTo() const;
    std::string Subject() const, Description() const;

private:
    std::optional<int16_t> code_;
};

}
