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

struct BoxData : IAsset {  // a possible content of a box
    int16_t box = 0;       // 0: general, 1: premium
    int16_t share = 0;
    PackageList gives;
    static void Fields(auto& f) {
        IAsset::Fields(f), f("box", &BoxData::box), f("share", &BoxData::share), f("gives", &BoxData::gives);
    }
};
constexpr Sheet<BoxData> boxes{"collectboxdata"};

struct CollectPart {   // a player's progress in the event
    UnixMs start = 0;  // identifies the occurrence of the event
    int32_t items = 0;
    UnixMs lastOpen = 0;        // when the premium box was last opened
    int32_t opened = 0;         // how often, on the day of `lastOpen`
    UnixMs lastOpenBefore = 0;  // the same values for the previous day, in case the clock was wrong
    int32_t openedBefore = 0;
    static void Fields(auto& f) {
        using T = CollectPart;
        f("start", &T::start), f("items", &T::items), f("lastOpen", &T::lastOpen), f("opened", &T::opened);
        f("lastOpenBefore", &T::lastOpenBefore), f("openedBefore", &T::openedBefore);
    }
    int64_t Time() const { return start; }
};
constexpr Shelf<Rounds<CollectPart>> collectParts{"collect"};

const CollectEventData* CurrentCollect(const RequestContext& context) {
    const auto& rows = context.content.Rows(collectEvents);
    const auto found = std::ranges::find_if(rows, [&](auto& event) { return IsOn(event, context.now); });
    return found == rows.end() ? nullptr : &*found;
}

// Rejects the request if event `code` isn't running.
const CollectEventData& CurrentCollect(const RequestContext& context, int16_t code) {
    const CollectEventData* event = CurrentCollect(context);
    Require(event && int16_t(event->code64) == code, ResponseCode::COLLECT_EVENT_TIME_OVER);
    return *event;
}

CollectPart PartOf(RequestContext& context, const CollectEventData& event) {
    const int64_t start = event.timeStartAt.value_or(0);
    CollectPart part = context.GetRound(collectParts, event.code64, start).value_or(CollectPart{.start = start});
    const auto isToday = [&](UnixMs time) { return DayOf(time) == DayOf(context.now); };
    if (isToday(part.lastOpen)) return part;
    if (part.lastOpen || isToday(part.lastOpenBefore))
        std::swap(part.lastOpen, part.lastOpenBefore), std::swap(part.opened, part.openedBefore);
    if (!isToday(part.lastOpen)) part.lastOpen = 0, part.opened = 0;
    return part;
}

CollectEventInfo InfoOf(RequestContext& context, int16_t code) {
    const CollectPart part = PartOf(context, CurrentCollect(context, code));
    CollectEventInfo info{.itemHaveCount = part.items, .premiumBoxOpenCount = part.opened};
    if (part.lastOpen) info.premiumBoxLastOpenTime = part.lastOpen;
    return info;
}

const PackageList& DrawPackage(const RequestContext& context, int box) {
    std::vector<const BoxData*> all;
    int shares = 0;
    for (const BoxData& thing : context.content.Rows(boxes))
        if (thing.box == box) all.push_back(&thing), shares += thing.share;
    Require(shares > 0);
    int drawn = SystemExtension::RandomRangeSafe(0, shares);
    return (*std::ranges::find_if(all, [&](const BoxData* thing) { return (drawn -= thing->share) < 0; }))->gives;
}

PlayGotcha OpenBox(RequestContext& context, int16_t code, CollectEventBoxOpenType type) {
    using enum CollectEventBoxOpenType;
    const CollectEventData& event = CurrentCollect(context, code);
    CollectPart part = PartOf(context, event);
    const auto payItems = [&](int price) {
        Require(part.items >= price, ResponseCode::COLLECT_EVENT_NOT_ENOUGH_ITEM);
        part.items -= price;
    };
    if (type == GeneralBox) payItems(event.openItemValue1);
    else {
        const bool isFree = !part.lastOpen || context.now >= part.lastOpen + event.openItemCooltime2 * hour;
        Require(type == PremiumBoxFree || type == PremiumBoxUseItem || type == PremiumBoxUseDiamond);
        Require(part.opened < event.openItemMaxcount && (type != PremiumBoxFree || isFree),
                ResponseCode::COLLECT_EVEN_NOT_YET_OPEN_BOX);
        if (type == PremiumBoxUseItem && !isFree) payItems(event.openItemValue2);
        if (type == PremiumBoxUseDiamond && !isFree) Pay(context, Money::Diamond, event.openItemValue3);
        part.lastOpen = context.now, ++part.opened;
    }
    context.PutRound(collectParts, event.code64, part);
    PlayGotcha opened{.ticketCount = part.items};
    GivePackage(context, opened.receiveItem, DrawPackage(context, type == GeneralBox ? 0 : 1));
    return opened;
}

void ShowEvent(RequestContext& context) {
    if (const CollectEventData* event = CurrentCollect(context)) {
        CollectPart part = PartOf(context, *event);
        part.items = 1240;
        context.PutRound(collectParts, event->code64, part);
    }
}

}

int CollectItems(RequestContext& context, Difficult difficulty, int items, float percent) {
    const int64_t most = difficulty == Difficult::HARD     ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_HARD, 25)
                         : difficulty == Difficult::NORMAL ? Setting(context, GameConfig::SPECIAL_NOTE_COUNT_NORMAL, 20)
                                                           : Setting(context, GameConfig::SPECIAL_NOTE_COUNT_EASY, 15);
    Require(items >= 0 && items <= most);
    const CollectEventData* event = CurrentCollect(context);
    if (!items || !event || context.now >= event->timeGetItemEndAt.value_or(0)) return 0;  // the event has ended
    const int extra = int(float(items) * percent / 100);
    CollectPart part = PartOf(context, *event);
    part.items += items + extra;
    context.PutRound(collectParts, event->code64, part);
    return extra;
}

void AddCollect(Rules& rules) {
    rules.ForShowcase(ShowEvent);
    rules.On(PromotionCommand::getCollectEventInfo, InfoOf);
    rules.On(PromotionCommand::playGotcha, OpenBox);
}

}
