#include "raffle.h"

#include "foundation/math/random.h"
#include "messages.h"
#include "neighbours.h"
#include "network/command/events.h"
#include "records/asset/events.h"
#include "records/asset/lists.h"

#include <algorithm>
#include <cmath>

// Tickets buy entries for prizes. Every entry has the same chance, including those of computer-controlled players.
namespace velmorine::server {
namespace {

constexpr Sheet<RaffleEventData> raffleEvents{"raffleeventdata"};

struct PrizeData : RaffleEventItemData {
    PackageList gives;
    int32_t winners = 1;
    static void Fields(auto& f) {
        RaffleEventItemData::Fields(f), f("gives", &PrizeData::gives), f("winners", &PrizeData::winners);
    }
};
constexpr Sheet<PrizeData> prizes{"raffleeventitemdata"};

struct RaffleEntry {  // an account's entries for one prize
    int64_t account = 0;
    int16_t prize = 0;
    int32_t count = 0;
    UnixMs end = 0;  // of the raffle, which may recur
    int64_t copy = 0;
    static void Fields(auto& f) {
        using T = RaffleEntry;
        f("account", &T::account), f("prize", &T::prize), f("count", &T::count), f("end", &T::end);
        f("copy", &T::copy);
    }
    int64_t Time() const { return end; }
};
constexpr Shelf<Rounds<RaffleEntry>> own{"raffle"};        // key: prize code; `count` is 0 after the draw
constexpr Shelf<RaffleEntry> everybodys{"raffleentries"};  // the same entries of all players, in account 0

struct Winners {
    std::vector<int64_t> accounts;
    static void Fields(auto& f) { f("accounts", &Winners::accounts); }
};
constexpr Shelf<Winners> winners{"rafflewinners"};  // stored in account 0

int64_t DrawOf(const RaffleEntry& entry) { return entry.end + entry.prize; }  // unique: raffles end on full minutes

// Computer-controlled players spend more on prizes they like, but only have a limited number of tickets.
int EntriesOf(const Neighbour& neighbour, const PrizeData& prize, UnixMs end) {
    constexpr double mostTickets = 60;
    const double liking = std::pow(Chance(neighbour.user.objectId, end / 60'000 + prize.code), 3);
    return int(liking * mostTickets / std::max<int>(prize.cost, 1));
}

Winners DrawWinners(RequestContext& context, const RaffleEntry& drawn) {
    const auto known = context.store.Get(0, winners, DrawOf(drawn));
    if (known) return *known;
    Winners result;
    std::vector<std::pair<int64_t, int>> entries;
    for (const RaffleEntry& entry : context.store.All(0, everybodys))
        if (DrawOf(entry) == DrawOf(drawn)) {
            entries.emplace_back(entry.account, entry.count);
            context.store.Remove(0, everybodys, entry.copy);
        }
    const PrizeData* prize = context.content.Find(prizes, drawn.prize);
    if (prize)
        for (const Neighbour& neighbour : Neighbours(context))
            entries.emplace_back(neighbour.user.objectId, EntriesOf(neighbour, *prize, drawn.end));
    for (int left = prize ? prize->winners : 0; left > 0; --left) {
        int count = 0;
        for (auto& [who, each] : entries) count += each;
        if (!count) break;
        int ticket = SystemExtension::RandomRangeSafe(0, count);
        const auto winner = std::ranges::find_if(entries, [&](auto& entry) { return (ticket -= entry.second) < 0; });
        result.accounts.push_back(winner->first);
        entries.erase(winner);  // a player can't win the same prize twice
    }
    context.store.Put(0, winners, DrawOf(drawn), result);
    return result;
}

const RaffleEventData& Running(const RequestContext& context, int16_t code) {
    const RaffleEventData* event = context.content.Find(raffleEvents, code);
    Require(event && IsOn(*event, context.now), ResponseCode::NOT_RAFFLE_EVENT_PERIOD);
    return *event;
}

RaffleEntry EntryOf(RequestContext& context, const RaffleEventData& event, int16_t prize) {
    const UnixMs end = event.timeEndAt.value_or(0);
    return context.GetRound(own, prize, end).value_or(RaffleEntry{context.account.id, prize, 0, end, 0});
}

RaffleEventStatusEntity RaffleStatusOf(RequestContext& context, int16_t code) {
    DeliverPrizes(context);
    const RaffleEventData& event = Running(context, code);
    RaffleEventStatusEntity status{.ticketCount = context.player.raffleEventTicket};
    for (const PrizeData& prize : context.content.Rows(prizes))
        if (prize.raffleEventCode == event.code)
            status.raffleEventItems.push_back({prize.code, EntryOf(context, event, prize.code).count});
    return status;
}

RaffleEventStatusEntity Apply(RequestContext& context, int16_t code, int quantity) {
    DeliverPrizes(context);
    const PrizeData& prize = context.Row(prizes, code);
    const RaffleEventData& event = Running(context, prize.raffleEventCode);
    int32_t& tickets = context.player.raffleEventTicket;
    Require(quantity > 0);
    Require(int64_t{quantity} * prize.cost <= tickets, ResponseCode::NOT_ENOUGH_RAFFLE_TICKETS);
    tickets -= quantity * prize.cost;
    RaffleEntry entry = EntryOf(context, event, code);
    entry.count += quantity;
    if (!entry.copy) entry.copy = context.store.NewId();
    context.PutRound(own, code, entry);
    context.store.Remove(0, winners, DrawOf(entry));  // if this prize was already drawn, the clock was ahead
    context.store.Put(0, everybodys, entry.copy, entry);
    return RaffleStatusOf(context, event.code);
}

void ShowRaffle(RequestContext& context) { context.player.raffleEventTicket = 128; }

}

void DeliverPrizes(RequestContext& context) {
    bool isOver = false, hasWon = false;
    for (const Rounds<RaffleEntry>& rounds : context.All(own))
        for (const RaffleEntry& entry : rounds.All()) {
            if (context.now <= entry.end || !entry.count) continue;
            isOver = true;
            context.PutRound(own, entry.prize, RaffleEntry{entry.account, entry.prize, 0, entry.end, 0});
            if (!std::ranges::count(DrawWinners(context, entry).accounts, context.account.id)) continue;
            hasWon = true;
            if (const PrizeData* prize = context.content.Find(prizes, entry.prize))
                for (const PackageEntry& thing : ReadPackage(prize->gives))
                    Send(context, Letter::RafflePrize, ItemCategory(thing.item), thing.quantity);
        }
    if (isOver && !hasWon) Send(context, Letter::RaffleOver);
}

void AddRaffle(Rules& rules) {
    rules.ForShowcase(ShowRaffle);
    rules.On(RaffleEventCommand::getRaffleEventStatus, RaffleStatusOf);
    rules.On(RaffleEventCommand::applyForPrize, Apply);
}

}
