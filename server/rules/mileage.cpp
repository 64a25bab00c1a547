#include "mileage.h"

#include "network/command/account.h"

// How far a player has come with his plays. A week ends on Monday, 0:00 in Seoul and Tokyo.
namespace velmorine::server {
namespace {

struct Week {
    int64_t end = 0;
    static void Fields(auto& f) { f("end", &Week::end); }
};
constexpr Shelf<Week> weeks{"mileageweek"};  // that the weekly mileage is of

void StartNewWeek(Visit& visit) {
    if (visit.player.weeklyMileage == 0 || visit.now < visit.Get(weeks).value_or(Week()).end) return;
    visit.player.weeklyMileage = 0;
}

}

void EarnMileage(Visit& visit, int amount) {
    StartNewWeek(visit);
    if (visit.player.weeklyMileage == 0) visit.Put(weeks, 0, Week{EndOfWeek(visit.now)});
    visit.player.weeklyMileage += amount, visit.player.totalMileage += amount;
}

static void ShowMileage(Visit& visit) {
    visit.player.totalMileage = 48'200;
    EarnMileage(visit, 1'250);
}

void AddMileage(Rules& rules) {
    rules.ForShowcase(ShowMileage);
    rules.On(AccountCommand::getMileage, [](Visit& visit) {
        StartNewWeek(visit);
        return Mileage{visit.player.weeklyMileage, visit.player.totalMileage};
    });
}

}
