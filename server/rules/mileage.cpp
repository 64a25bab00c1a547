#include "mileage.h"

#include "network/command/account.h"

// Mileage, which players earn by playing. A week ends on Monday, 0:00 in Seoul and Tokyo.
namespace velmorine::server {
namespace {

struct MileageWeek {
    int64_t end = 0, mileage = 0;  // `mileage` is saved when another week begins
    static void Fields(auto& f) { f("end", &MileageWeek::end), f("mileage", &MileageWeek::mileage); }
    int64_t Time() const { return end; }
};
constexpr Shelf<Rounds<MileageWeek>> mileageWeeks{"mileageweek"};  // the last one matches player.weeklyMileage

void GoToThisWeek(Visit& visit) {
    const int64_t end = EndOfWeek(visit.now);
    auto last = visit.Get(mileageWeeks);
    if (last && last->end == end) return;
    if (last) last->mileage = visit.player.weeklyMileage, visit.PutRound<MileageWeek>(mileageWeeks, 0, *last);
    const MileageWeek week = visit.GetRound(mileageWeeks, 0, end).value_or(MileageWeek{.end = end});
    visit.player.weeklyMileage = week.mileage;
    visit.PutRound(mileageWeeks, 0, week);
}

}

void EarnMileage(Visit& visit, int amount) {
    GoToThisWeek(visit);
    visit.player.weeklyMileage += amount, visit.player.totalMileage += amount;
}

static void ShowMileage(Visit& visit) {
    visit.player.totalMileage = 48'200;
    EarnMileage(visit, 1'250);
}

void AddMileage(Rules& rules) {
    rules.ForShowcase(ShowMileage);
    rules.On(AccountCommand::getMileage, [](Visit& visit) {
        GoToThisWeek(visit);
        return Mileage{visit.player.weeklyMileage, visit.player.totalMileage};
    });
}

}
