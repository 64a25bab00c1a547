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

void GoToThisWeek(RequestContext& context) {
    const int64_t end = EndOfWeek(context.now);
    auto last = context.Get(mileageWeeks);
    if (last && last->end == end) return;
    if (last) last->mileage = context.player.weeklyMileage, context.PutRound<MileageWeek>(mileageWeeks, 0, *last);
    const MileageWeek week = context.GetRound(mileageWeeks, 0, end).value_or(MileageWeek{.end = end});
    context.player.weeklyMileage = week.mileage;
    context.PutRound(mileageWeeks, 0, week);
}

}

void EarnMileage(RequestContext& context, int amount) {
    GoToThisWeek(context);
    context.player.weeklyMileage += amount, context.player.totalMileage += amount;
}

static void ShowMileage(RequestContext& context) {
    context.player.totalMileage = 48'200;
    EarnMileage(context, 1'250);
}

void AddMileage(Rules& rules) {
    rules.ForShowcase(ShowMileage);
    rules.On(AccountCommand::getMileage, [](RequestContext& context) {
        GoToThisWeek(context);
        return Mileage{context.player.weeklyMileage, context.player.totalMileage};
    });
}

}
