#include "mileage.h"

#include "network/command/account.h"

// Players earn mileage by finishing songs. It is counted both in total and by week. Weeks end on Monday at 0:00 in
// Seoul and Tokyo.
namespace velmorine::server {
namespace {

struct MileageWeek {
    int64_t end = 0, mileage = 0;  // `mileage` is only saved when switching to another week
    static void VisitFields(auto& visit) { visit("end", &MileageWeek::end), visit("mileage", &MileageWeek::mileage); }
    int64_t OccurrenceId() const { return end; }
};
// The player's counter weeklyMileage belongs to the week of the most recently written record.
constexpr Shelf<EventRecords<MileageWeek>> mileageWeeks{"mileageweek"};

void SwitchToCurrentWeek(RequestContext& context) {
    const int64_t end = EndOfWeek(context.now);
    auto lastWeek = context.Get(mileageWeeks);
    if (lastWeek && lastWeek->end == end) return;
    if (lastWeek)
        lastWeek->mileage = context.player.weeklyMileage,
        context.SaveEventRecord<MileageWeek>(mileageWeeks, 0, *lastWeek);
    const MileageWeek currentWeek = context.FindEventRecord(mileageWeeks, 0, end).value_or(MileageWeek{.end = end});
    context.player.weeklyMileage = currentWeek.mileage;
    context.SaveEventRecord(mileageWeeks, 0, currentWeek);
}

}

void EarnMileage(RequestContext& context, int amount) {
    SwitchToCurrentWeek(context);
    context.player.weeklyMileage += amount, context.player.totalMileage += amount;
}

static void SetUpDemoMileage(RequestContext& context) {
    context.player.totalMileage = 48'200;
    EarnMileage(context, 1'250);
}

void AddMileageRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoMileage);
    rules.AddHandler(AccountCommand::getMileage, [](RequestContext& context) {
        SwitchToCurrentWeek(context);
        return Mileage{context.player.weeklyMileage, context.player.totalMileage};
    });
}

}
