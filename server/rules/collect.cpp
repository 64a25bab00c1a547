/*
 * Keeps each player's item count and premium box counter for the running event. Requests load the
 * progress with GetCollectProgress(), change this copy and store it with PutOccurrence(). Loading
 * also adapts the counter to the current day, so code that reads the stored record directly could
 * see the count of another day. AddCollectedItems() adds what was earned in a song, and OpenBox()
 * spends it and hands out a random package.
 */
#include "collect.h"

#include "foundation/math/random.h"
#include "goods.h"
#include "network/command/messages.h"
#include "records/asset/events.h"

#include <algorithm>

// An event in which players earn items by playing, and use them to open boxes. The contents of the boxes are in
// content/tables/events/collectboxdata.csv.
namespace velmorine::server {
namespace {

constexpr Sheet<CollectEventData> collectEvents{"collecteventdata"};

struct BoxContent : IAsset {  // one of the possible contents of a box
    int16_t box = 0;          // 0: general, 1: premium
    // Relative to the other contents of the same box, so the weights don't have to add up to a
    // certain total.
    int16_t weight = 0;
    PackageList package;
    static void VisitFields(auto& visit) {
        IAsset::VisitFields(visit), visit("box", &BoxContent::box), visit("share", &BoxContent::weight),
            visit("gives", &BoxContent::package);
    }
};
constexpr Sheet<BoxContent> boxContents{"collectboxdata"};

struct CollectProgress {
    UnixMs start = 0;  // identifies the occurrence of the event
    int32_t items = 0;
    UnixMs lastOpen = 0;          // when the premium box was last opened
    int32_t opened = 0;           // number of premium boxes opened on that day
    UnixMs previousLastOpen = 0;  // the same values for another day, in case the clock was wrong
    int32_t previousOpened = 0;
    static void VisitFields(auto& visit) {
        using T = CollectProgress;
        visit("start", &T::start), visit("items", &T::items), visit("lastOpen", &T::lastOpen),
            visit("opened", &T::opened);
        visit("lastOpenBefore", &T::previousLastOpen), visit("openedBefore", &T::previousOpened);
    }
    int64_t Time() const { return start; }
};
constexpr Shelf<Occurrences<CollectProgress>> collectProgress{"collect"};

// Returns the first active event in table order, or null if there is none. The pointer refers to
// the table's row, not to a copy.
const CollectEventData* CurrentCollectEvent(const RequestContext& context) {
    const auto& rows = context.content.Rows(collectEvents);
    const auto found = std::ranges::find_if(rows, [&](auto& event) { return IsActive(event, context.now); });
    return found == rows.end() ? nullptr : &*found;
}

// Rejects the request if event `code` isn't running.
const CollectEventData& RequireCollectEvent(const RequestContext& context, int16_t code) {
    const CollectEventData* event = CurrentCollectEvent(context);
    // Also rejects the code of an earlier event if another one is running now.
    Require(event && int16_t(event->code64) == code, ResponseCode::COLLECT_EVENT_TIME_OVER);
    return *event;
}

// Returns a copy in which `lastOpen` and `opened` apply to today, or are 0 if no premium box was
// opened today. Players without a record start with no items. Callers must store the copy to keep
// any change.
CollectProgress GetCollectProgress(RequestContext& context, const CollectEventData& event) {
    const int64_t start = event.timeStartAt.value_or(0);
    CollectProgress progress =
        context.GetOccurrence(collectProgress, event.code64, start).value_or(CollectProgress{.start = start});
    const auto isToday = [&](UnixMs time) { return DayOf(time) == DayOf(context.now); };
    if (isToday(progress.lastOpen)) return progress;
    // Suppose two boxes were opened on day 5 and the clock jumps to day 9: the 2 moves to the
    // previous values. If the clock returns to day 5, the swap brings the 2 back, so the daily
    // limit still counts them. If `lastOpen` is 0, a swap is made only when the previous day is
    // today, because the next line would otherwise erase the remembered day.
    if (progress.lastOpen || isToday(progress.previousLastOpen))
        std::swap(progress.lastOpen, progress.previousLastOpen), std::swap(progress.opened, progress.previousOpened);
    if (!isToday(progress.lastOpen)) progress.lastOpen = 0, progress.opened = 0;
    return progress;
}

CollectEventInfo GetCollectInfo(RequestContext& context, int16_t code) {
    const CollectProgress progress = GetCollectProgress(context, RequireCollectEvent(context, code));
    CollectEventInfo info{.itemHaveCount = progress.items, .premiumBoxOpenCount = progress.opened};
    // Stays unset if no premium box was opened today.
    if (progress.lastOpen) info.premiumBoxLastOpenTime = progress.lastOpen;
    return info;
}

const PackageList& DrawBoxContent(const RequestContext& context, int box) {
    std::vector<const BoxContent*> candidates;
    int totalWeight = 0;
    for (const BoxContent& content : context.content.Rows(boxContents))
        if (content.box == box) candidates.push_back(&content), totalWeight += content.weight;
    // Without any weight there is nothing to draw, and the search below would find no entry.
    Require(totalWeight > 0);
    int remaining = SystemExtension::RandomRangeSafe(0, totalWeight);
    // Subtracts the weights in turn until the number falls below 0. With weights 5, 3 and 2, a
    // roll of 6 leaves 1 after the first and selects the second. The roll has to be less than the
    // total, or the search would reach the end.
    return (*std::ranges::find_if(candidates,
                                  [&](const BoxContent* content) { return (remaining -= content->weight) < 0; }))
        ->package;
}

PlayGotcha OpenBox(RequestContext& context, int16_t code, CollectEventBoxOpenType type) {
    using enum CollectEventBoxOpenType;
    const CollectEventData& event = RequireCollectEvent(context, code);
    CollectProgress progress = GetCollectProgress(context, event);
    const auto payItems = [&](int price) {
        Require(progress.items >= price, ResponseCode::COLLECT_EVENT_NOT_ENOUGH_ITEM);
        progress.items -= price;
    };
    // General boxes have no daily limit or waiting time, and leave the premium counters alone.
    if (type == GeneralBox) payItems(event.openItemValue1);
    else {
        // `lastOpen` is 0 on a new day, so the first premium box of a day is free even if the
        // waiting time isn't over.
        const bool isFree = !progress.lastOpen || context.now >= progress.lastOpen + event.openItemCooltime2 * hour;
        Require(type == PremiumBoxFree || type == PremiumBoxUseItem || type == PremiumBoxUseDiamond);
        // The daily limit covers free and paid premium boxes alike. A request for a free box is
        // also rejected during the waiting time.
        Require(progress.opened < event.openItemMaxcount && (type != PremiumBoxFree || isFree),
                ResponseCode::COLLECT_EVEN_NOT_YET_OPEN_BOX);
        // A box that is free at the moment costs nothing even if the player offered items or
        // diamonds. It still counts and restarts the waiting time.
        if (type == PremiumBoxUseItem && !isFree) payItems(event.openItemValue2);
        if (type == PremiumBoxUseDiamond && !isFree) Pay(context, Currency::Diamond, event.openItemValue3);
        progress.lastOpen = context.now, ++progress.opened;
    }
    context.PutOccurrence(collectProgress, event.code64, progress);
    PlayGotcha response{.ticketCount = progress.items};
    GivePackage(context, response.receiveItem, DrawBoxContent(context, type == GeneralBox ? 0 : 1));
    return response;
}

void SeedShowcaseCollectEvent(RequestContext& context) {
    if (const CollectEventData* event = CurrentCollectEvent(context)) {
        CollectProgress progress = GetCollectProgress(context, *event);
        progress.items = 1240;
        context.PutOccurrence(collectProgress, event->code64, progress);
    }
}

}

int AddCollectedItems(RequestContext& context, Difficult difficulty, int items, float percent) {
    const int64_t maxItems = difficulty == Difficult::HARD ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_HARD, 25)
                             : difficulty == Difficult::NORMAL
                                 ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_NORMAL, 20)
                                 : Setting(context, GameConfig::SPECIAL_NOTE_COUNT_EASY, 15);
    // Comes before the check for an event, so an impossible count is rejected even when no event
    // is running.
    Require(items >= 0 && items <= maxItems);
    const CollectEventData* event = CurrentCollectEvent(context);
    // Items can stop earlier than the event itself, which leaves time to spend them. Without an
    // end time for items, none are given.
    if (!items || !event || context.now >= event->timeGetItemEndAt.value_or(0)) return 0;
    // Fractions are dropped: 7 items with 15 percent give 1.05, so the bonus is 1.
    const int bonus = int(float(items) * percent / 100);
    CollectProgress progress = GetCollectProgress(context, *event);
    progress.items += items + bonus;
    context.PutOccurrence(collectProgress, event->code64, progress);
    return bonus;
}

void AddCollectRules(Rules& rules) {
    rules.ForShowcase(SeedShowcaseCollectEvent);
    rules.On(PromotionCommand::getCollectEventInfo, GetCollectInfo);
    rules.On(PromotionCommand::playGotcha, OpenBox);
}

}
