#include "rules.h"

#include <nlohmann/json.hpp>

namespace velmorine::server {

void AddAccount(Rules&);
void AddAttendance(Rules&);
void AddCardBook(Rules&);
void AddCardGrowth(Rules&);
void AddCards(Rules&);
void AddCollect(Rules&);
void AddLeague(Rules&);
void AddGameEvents(Rules&);
void AddPartners(Rules&);
void AddMarathon(Rules&);
void AddMemberships(Rules&);
void AddMessages(Rules&);
void AddMileage(Rules&);
void AddMissions(Rules&);
void AddMusic(Rules&);
void AddNames(Rules&);
void AddPlatform(Rules&);
void AddNews(Rules&);
void AddProfile(Rules&);
void AddRaffle(Rules&);
void AddRankingEvent(Rules&);
void AddRankings(Rules&);
void AddStages(Rules&);
void AddStatistics(Rules&);
void AddStore(Rules&);
void AddStoreOffers(Rules&);
void AddTitleJack(Rules&);
void AddTransfer(Rules&);
void AddTutorial(Rules&);
void AddUnits(Rules&);

int64_t DayOf(int64_t time) { return (time + 9 * hour) / day; }

int64_t EndOfWeek(int64_t now) {
    constexpr int64_t firstMonday = 4 * day - 9 * hour;
    return now + 7 * day - (now - firstMonday) % (7 * day);
}

wire::Json NoResult() { return std::make_shared<nlohmann::json>(nlohmann::json::object()); }

Rules AllRules() {
    Rules rules;
    for (auto add : {AddAttendance, AddPlatform,    AddAccount,     AddTransfer,     AddNames,     AddTutorial,
                     AddCards,      AddCardBook,    AddCardGrowth,  AddUnits,        AddStages,    AddMusic,
                     AddRankings,   AddStatistics,  AddStore,       AddPartners,     AddNews,      AddMarathon,
                     AddProfile,    AddMessages,    AddMemberships, AddMileage,      AddCollect,   AddRaffle,
                     AddGameEvents, AddStoreOffers, AddLeague,      AddRankingEvent, AddTitleJack, AddMissions})
        add(rules);
    return rules;
}

}
