/*
 * Describes the requests about leagues and events as compile-time constants, so that callers get
 * typed arguments and results without writing out server names. In each Method, the template
 * argument is the signature that C++ code sees, while the first two strings are the class and
 * method names on the server. A third string, where present, names the entry of the reply that
 * holds the result. The constants hold no state.
 */
#pragma once
#include "records/entity/events.h"
#include "records/entity/leagues.h"
#include "records/entity/marathon.h"
#include "wire/method.h"

namespace velmorine {

struct LeagueWeeklyCommand {
    static constexpr Method<LeagueWeekly()> getRank{"LeagueWeekly", "getRank"};
    // The server's name for this is "getReward". The constant can be renamed freely, but the
    // strings must stay as the server knows them.
    static constexpr Method<LeagueWeeklyReward()> getWeeklyReward{"LeagueWeekly", "getReward"};
};

struct MarathonEventCommand {
    static constexpr Method<MarathonEventInfoEntity()> getEventInfo{"MarathonEvent", "getEventInfo"};
    static constexpr Method<MarathonEventStatusEntity()> getStatus{"MarathonEvent", "getStatus"};
    static constexpr Method<MarathonEventRanking()> getTopRanking{"MarathonEvent", "getTopRanking"};
    static constexpr Method<MarathonEventRanking()> getNearRanking{"MarathonEvent", "getNearRanking"};
    // With void there is no typed result, so a caller has to read any data from the reply itself,
    // as the example at StoreCommand::isAvailablePopupStore does.
    static constexpr Method<void()> getRankingInfo{"MarathonEvent", "getRankingInfo"};
    // Rewards arrive as messages in the player's inbox.
    static constexpr Method<void()> getRankingReward{"MarathonEvent", "getRankingReward"};
    static constexpr Method<std::vector<MarathonPointRewardEntity>()> getPointReward{"MarathonEvent", "getPointReward"};
    static constexpr Method<std::vector<MarathonExchangeEntity>()> getExchangeableItems{"MarathonEvent",
                                                                                        "getExchangeableItems", "item"};
    static constexpr Method<std::vector<RecentProvide>(int64_t exchange, int32_t count)> exchangeReward{
        "MarathonEvent", "exchangeReward"};
    // Unlike exchangeReward, this takes no count, so one call covers one point reward.
    static constexpr Method<std::vector<RecentProvide>(int64_t pointReward)> exchangePointReward{"MarathonEvent",
                                                                                                 "exchangePointReward"};
    // Despite the name, the result is a number rather than a bool: the reply's
    // "availableRewardCount".
    static constexpr Method<int32_t()> anythingNew{"MarathonEvent", "anythingNew", "availableRewardCount"};
};

struct RankingEventCommand {
    static constexpr Method<RankingEventRankingInfo()> getRankingInfo{"RankingEvent", "getRankingInfo"};
    // This and the next two requests have the same signature, so the compiler can't catch a mix-up
    // between them.
    static constexpr Method<RankingEvent(Difficult difficult)> getTop100Rank{"RankingEvent", "getTop100Rank"};
    static constexpr Method<RankingEvent(Difficult difficult)> getNearRank{"RankingEvent", "getNearRank"};
    static constexpr Method<RankingEvent(Difficult difficult)> getUpdateRankInfo{"RankingEvent", "getUpdateRankInfo"};
    static constexpr Method<RankingEventReward(Difficult difficult)> getReward{"RankingEvent", "getReward"};
};

struct RaffleEventCommand {
    static constexpr Method<RaffleEventStatusEntity(int16_t event)> getRaffleEventStatus{"RaffleEvent",
                                                                                         "getRaffleEventStatus"};
    // Takes a prize where getRaffleEventStatus takes an event. Both are int16_t, so passing the
    // wrong one compiles. The replies have the same type, so the same code can handle either.
    static constexpr Method<RaffleEventStatusEntity(int16_t prize, int32_t quantity)> applyForPrize{"RaffleEvent",
                                                                                                    "applyForPrize"};
};

struct TitleJackEventCommand {
    static constexpr Method<TitleJackEventEntity()> getRank{"TitleJackEvent", "ranking"};
    static constexpr Method<std::vector<RecentProvide>(int16_t code)> receiveReward{"TitleJackEvent", "receiveReward",
                                                                                    "reward"};
    static constexpr Method<TitleJackEventStatus()> getStatus{"TitleJackEvent", "getStatus", "status"};
};

}
