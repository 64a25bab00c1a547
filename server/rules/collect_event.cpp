/*
 * Manages the items and boxes of the collect event for each player. A request finds the current
 * event, loads the player's record through GetCollectProgress(), modifies the copy and writes it
 * with SaveEventRecord(). Songs feed items in through AddCollectedItems(), while OpenBox() takes
 * the price, updates the premium counters and gives a random package. The counters are valid for
 * one day only and are reset during loading, so the stored record shouldn't be read any other way.
 */
#include "collect_event.h"

#include "foundation/math/random.h"
#include "goods.h"
#include "network/command/messages.h"
#include "records/asset/events.h"

#include <algorithm>

// The collect event: players earn items by playing songs and use them to open boxes. The possible contents of the boxes
// are listed in content/tables/events/collectboxdata.csv.
namespace velmorine::server {
namespace {

constexpr Sheet<CollectEventData> collectEventSheet{"collecteventdata"};

struct BoxContent : IAsset {  // one of the possible contents of a box
    int16_t boxType = 0;      // 0: general, 1: premium
    // Only the ratio to the other weights of the same box type matters: weights 1 and 3 mean 25
    // and 75 percent.
    int16_t weight = 0;
    PackageList package;
    static void VisitFields(auto& visit) {
        // The names in quotes differ from some members, such as "share" for `weight`, and must
        // match those in the table.
        IAsset::VisitFields(visit), visit("box", &BoxContent::boxType), visit("share", &BoxContent::weight),
            visit("gives", &BoxContent::package);
    }
};
constexpr Sheet<BoxContent> boxContentSheet{"collectboxdata"};

struct CollectProgress {
    UnixMs start = 0;  // start of the event, which identifies its occurrence
    int32_t itemCount = 0;
    UnixMs lastOpenedAt = 0;      // when the premium box was last opened; GetCollectProgress() resets it on a new day
    int32_t openedCount = 0;      // number of premium boxes opened on that day
    UnixMs previousOpenedAt = 0;  // the same for another day, because the clock may be wrong for a while
    int32_t previousOpenedCount = 0;
    static void VisitFields(auto& visit) {
        using Self = CollectProgress;
        visit("start", &Self::start), visit("items", &Self::itemCount), visit("lastOpen", &Self::lastOpenedAt);
        visit("opened", &Self::openedCount), visit("lastOpenBefore", &Self::previousOpenedAt);
        visit("openedBefore", &Self::previousOpenedCount);
    }
    int64_t OccurrenceId() const { return start; }
};
constexpr Shelf<EventRecords<CollectProgress>> collectProgress{"collect"};

// If several events are active, the first in the table wins. The result is null between events and
// otherwise points to the row in the table.
const CollectEventData* CurrentCollectEvent(const RequestContext& context) {
    const auto& rows = context.content.Rows(collectEventSheet);
    const auto found = std::ranges::find_if(rows, [&](auto& event) { return IsActive(event, context.now); });
    return found == rows.end() ? nullptr : &*found;
}

// Rejects the request unless `eventCode` is the current event.
const CollectEventData& RequireCollectEvent(const RequestContext& context, int16_t eventCode) {
    const CollectEventData* event = CurrentCollectEvent(context);
    Require(event && int16_t(event->code64) == eventCode, ResponseCode::COLLECT_EVENT_TIME_OVER);
    return *event;
}

// Makes the premium counters fit the current day before anyone uses them: they are either today's
// values or 0. The result is a copy that callers have to save, and a new player gets an empty
// record with the event's start.
CollectProgress GetCollectProgress(RequestContext& context, const CollectEventData& event) {
    const int64_t start = event.timeStartAt.value_or(0);
    CollectProgress progress =
        context.FindEventRecord(collectProgress, event.code64, start).value_or(CollectProgress{.start = start});
    const auto isToday = [&](UnixMs time) { return DayOf(time) == DayOf(context.now); };
    // The usual case after a box was opened today; the values for the other day stay untouched.
    if (isToday(progress.lastOpenedAt)) return progress;
    // Moves the last day's values aside and brings back the remembered ones. With 3 boxes on day
    // 10 and a clock that wrongly shows day 12, the 3 is set aside and returns once the clock
    // shows day 10 again, so nobody gets extra boxes. With `lastOpenedAt` at 0, swapping in a day
    // other than today would only lead to its loss in the next step.
    if (progress.lastOpenedAt || isToday(progress.previousOpenedAt))
        std::swap(progress.lastOpenedAt, progress.previousOpenedAt),
            std::swap(progress.openedCount, progress.previousOpenedCount);
    // After the swap, the current values may belong to some other day, so they are cleared.
    // OpenBox() relies on 0 meaning that no premium box was opened today.
    if (!isToday(progress.lastOpenedAt)) progress.lastOpenedAt = 0, progress.openedCount = 0;
    return progress;
}

CollectEventInfo GetCollectInfo(RequestContext& context, int16_t eventCode) {
    const CollectProgress progress = GetCollectProgress(context, RequireCollectEvent(context, eventCode));
    CollectEventInfo response{.itemHaveCount = progress.itemCount, .premiumBoxOpenCount = progress.openedCount};
    // The time is left out of the response if there was no opening today.
    if (progress.lastOpenedAt) response.premiumBoxLastOpenTime = progress.lastOpenedAt;
    return response;
}

const PackageList& DrawBoxContent(const RequestContext& context, int boxType) {
    std::vector<const BoxContent*> candidates;
    int totalWeight = 0;
    for (const BoxContent& content : context.content.Rows(boxContentSheet))
        if (content.boxType == boxType) candidates.push_back(&content), totalWeight += content.weight;
    // Guards the draw against a box type that has no contents or only weights of 0.
    Require(totalWeight > 0);
    int roll = SystemExtension::RandomRangeSafe(0, totalWeight);
    // The lambda changes `roll` as the search moves along the candidates. With weights 10, 30 and
    // 60, rolls 0 to 9 select the first, 10 to 39 the second and 40 to 99 the third. A roll equal
    // to the total would match nothing, so the upper bound must be excluded.
    return (*std::ranges::find_if(candidates, [&](const BoxContent* content) { return (roll -= content->weight) < 0; }))
        ->package;
}

PlayGotcha OpenBox(RequestContext& context, int16_t eventCode, CollectEventBoxOpenType openType) {
    using enum CollectEventBoxOpenType;
    const CollectEventData& event = RequireCollectEvent(context, eventCode);
    CollectProgress progress = GetCollectProgress(context, event);
    // Changes only the local copy; the payment takes effect when the record is saved below.
    const auto payItems = [&](int price) {
        Require(progress.itemCount >= price, ResponseCode::COLLECT_EVENT_NOT_ENOUGH_ITEM);
        progress.itemCount -= price;
    };
    if (openType == GeneralBox) payItems(event.openItemValue1);
    else {
        // With a waiting time of 4 hours, a box opened at 10:00 makes the next one free from
        // 14:00. A new day ends the wait early, because `lastOpenedAt` is then 0.
        const bool isFree =
            !progress.lastOpenedAt || context.now >= progress.lastOpenedAt + event.openItemCooltime2 * hour;
        // General boxes were handled above, so this rejects values that aren't one of the premium
        // types.
        Require(openType == PremiumBoxFree || openType == PremiumBoxUseItem || openType == PremiumBoxUseDiamond);
        // Paying gets around the waiting time but not the daily maximum.
        Require(progress.openedCount < event.openItemMaxcount && (openType != PremiumBoxFree || isFree),
                ResponseCode::COLLECT_EVEN_NOT_YET_OPEN_BOX);
        // The price is charged only during the waiting time. Choosing to pay when the box is free
        // costs nothing.
        if (openType == PremiumBoxUseItem && !isFree) payItems(event.openItemValue2);
        if (openType == PremiumBoxUseDiamond && !isFree) Pay(context, Currency::Diamond, event.openItemValue3);
        // Free and paid openings both count towards the maximum and start a new waiting time.
        progress.lastOpenedAt = context.now, ++progress.openedCount;
    }
    context.SaveEventRecord(collectProgress, event.code64, progress);
    PlayGotcha response{.ticketCount = progress.itemCount};
    // The numbers must match the `boxType` values in the table.
    GivePackage(context, response.receiveItem, DrawBoxContent(context, openType == GeneralBox ? 0 : 1));
    return response;
}

void SetUpDemoCollectEvent(RequestContext& context) {
    if (const CollectEventData* event = CurrentCollectEvent(context)) {
        CollectProgress progress = GetCollectProgress(context, *event);
        // Replaces only the item count, so the premium counters of the demo account are kept.
        progress.itemCount = 1240;
        context.SaveEventRecord(collectProgress, event->code64, progress);
    }
}

}

int AddCollectedItems(RequestContext& context, Difficult difficulty, int itemCount, float bonusPercent) {
    // Difficulties other than hard and normal use the limit for easy.
    const int64_t maxItems = difficulty == Difficult::HARD ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_HARD, 25)
                             : difficulty == Difficult::NORMAL
                                 ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_NORMAL, 20)
                                 : Setting(context, GameConfig::SPECIAL_NOTE_COUNT_EASY, 15);
    Require(itemCount >= 0 && itemCount <= maxItems);
    const CollectEventData* event = CurrentCollectEvent(context);
    // A song without items leaves the record unwritten. The period for earning items has its own
    // end, and a missing end time counts as already over.
    if (!itemCount || !event || context.now >= event->timeGetItemEndAt.value_or(0)) return 0;
    // The conversion cuts off fractions, so 15 items with 10 percent give a bonus of 1, not 2.
    const int bonus = int(float(itemCount) * bonusPercent / 100);
    CollectProgress progress = GetCollectProgress(context, *event);
    // The bonus is added after the limit was checked, so the total for a song may exceed
    // `maxItems`.
    progress.itemCount += itemCount + bonus;
    context.SaveEventRecord(collectProgress, event->code64, progress);
    return bonus;
}

void AddCollectRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoCollectEvent);
    rules.AddHandler(PromotionCommand::getCollectEventInfo, GetCollectInfo);
    rules.AddHandler(PromotionCommand::playGotcha, OpenBox);
}

}
