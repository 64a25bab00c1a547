/*
 * Builds the complete set of request handlers by passing one Rules object through the registration
 * function of each feature. It also defines the calendar that the rules share, in which days and
 * weeks change at midnight in UTC+9.
 */
#include "rules.h"

#include <nlohmann/json.hpp>

namespace velmorine::server {

// A new feature needs a declaration here and an entry in AllRules.
void AddAccountRules(Rules&);
void AddAttendanceRules(Rules&);
void AddCardBookRules(Rules&);
void AddCardGrowthRules(Rules&);
void AddCardRules(Rules&);
void AddCollectRules(Rules&);
void AddLeagueRules(Rules&);
void AddGameEventRules(Rules&);
void AddPartnerRules(Rules&);
void AddMarathonRules(Rules&);
void AddMembershipRules(Rules&);
void AddMessageRules(Rules&);
void AddMileageRules(Rules&);
void AddMissionRules(Rules&);
void AddSongRules(Rules&);
void AddNameRules(Rules&);
void AddPlatformRules(Rules&);
void AddNewsRules(Rules&);
void AddProfileRules(Rules&);
void AddRaffleRules(Rules&);
void AddRankingEventRules(Rules&);
void AddRankingRules(Rules&);
void AddStageRules(Rules&);
void AddStatisticsRules(Rules&);
void AddStoreRules(Rules&);
void AddStoreOfferRules(Rules&);
void AddTitleJackRules(Rules&);
void AddTransferRules(Rules&);
void AddTutorialRules(Rules&);
void AddUnitRules(Rules&);

// Adding 9 hours moves the day change to 15:00 UTC: (15 + 9) / 24 gives day 1.
int64_t DayOf(int64_t time) { return (time + 9 * hour) / day; }

int64_t EndOfWeek(int64_t now) {
    // January 1, 1970 was a Thursday, so the first Monday came 4 days later.
    constexpr int64_t firstMonday = 4 * day - 9 * hour;
    // At exactly Monday 0:00, the remainder is 0 and the result is the following Monday.
    return now + 7 * day - (now - firstMonday) % (7 * day);
}

wire::Json NoResult() { return std::make_shared<nlohmann::json>(nlohmann::json::object()); }

Rules AllRules() {
    Rules rules;
    // Demo setups are registered in this order.
    for (auto addRules :
         {AddAttendanceRules, AddPlatformRules, AddAccountRules,      AddTransferRules,   AddNameRules,
          AddTutorialRules,   AddCardRules,     AddCardBookRules,     AddCardGrowthRules, AddUnitRules,
          AddStageRules,      AddSongRules,     AddRankingRules,      AddStatisticsRules, AddStoreRules,
          AddPartnerRules,    AddNewsRules,     AddMarathonRules,     AddProfileRules,    AddMessageRules,
          AddMembershipRules, AddMileageRules,  AddCollectRules,      AddRaffleRules,     AddGameEventRules,
          AddStoreOfferRules, AddLeagueRules,   AddRankingEventRules, AddTitleJackRules,  AddMissionRules})
        addRules(rules);
    return rules;
}

}
