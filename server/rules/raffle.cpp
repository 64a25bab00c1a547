/*
 * Sells raffle entries, draws the winners and sends out prizes. BuyEntries() saves an entry twice:
 * among the player's own records, and in a list shared by all accounts, from which DrawWinners()
 * draws. The draw happens late: once a raffle is over, the first DeliverRafflePrizes() call for an
 * account with entries triggers it, and the stored result gives other accounts the same winners.
 * Players get their prizes when the function runs for their own account, which GetRaffleStatus()
 * and BuyEntries() do before anything else.
 */
#include "raffle.h"

#include "foundation/math/random.h"
#include "messages.h"
#include "network/command/events.h"
#include "npcs.h"
#include "records/asset/events.h"
#include "records/asset/lists.h"

#include <algorithm>
#include <cmath>

// A raffle: players exchange tickets for entries. The winners are drawn from all entries for a prize, including those
// of computer-controlled players.
namespace velmorine::server {
namespace {

constexpr Sheet<RaffleEventData> raffleEventSheet{"raffleeventdata"};

struct RafflePrizeData : RaffleEventItemData {
    PackageList package;
    int32_t winners = 1;
    static void VisitFields(auto& visit) {
        RaffleEventItemData::VisitFields(visit), visit("gives", &RafflePrizeData::package),
            visit("winners", &RafflePrizeData::winners);
    }
};
constexpr Sheet<RafflePrizeData> rafflePrizeSheet{"raffleeventitemdata"};

struct RaffleEntry {  // an account's entries for one prize
    int64_t account = 0;
    int16_t prize = 0;
    int32_t count = 0;
    UnixMs end = 0;  // end of the raffle, which identifies its occurrence
    // Key of this entry's copy in `allEntries`; 0 until the first purchase.
    int64_t sharedKey = 0;
    static void VisitFields(auto& visit) {
        using Self = RaffleEntry;
        visit("account", &Self::account), visit("prize", &Self::prize), visit("count", &Self::count);
        visit("end", &Self::end), visit("copy", &Self::sharedKey);
    }
    int64_t OccurrenceId() const { return end; }
};
// Key: prize code. Once a raffle is over, DeliverRafflePrizes() sets `count` to 0, so that prizes are only sent once.
constexpr Shelf<EventRecords<RaffleEntry>> ownEntries{"raffle"};
// The entries of all accounts, until the winners are drawn. Stored under `sharedAccountId`.
constexpr Shelf<RaffleEntry> allEntries{"raffleentries"};

struct Winners {
    std::vector<int64_t> accountIds;
    static void VisitFields(auto& visit) { visit("accounts", &Winners::accountIds); }
};
constexpr Shelf<Winners> drawnWinners{"rafflewinners"};  // key: DrawIdOf(); stored under `sharedAccountId`

// Different ends are at least 60,000 ms apart and a prize code is at most 32,767, so the ids of
// one raffle can't reach those of the next.
int64_t DrawIdOf(const RaffleEntry& entry) { return entry.end + entry.prize; }  // unique: raffles end on full minutes

// Returns how many entries a computer-controlled player has for a prize. The number is random, but usually small.
int SimulateEntryCount(const Npc& npc, const RafflePrizeData& prize, UnixMs raffleEnd) {
    constexpr double maxTickets = 60;
    // Cubing favours small numbers: 0.5 becomes 0.125, or 7.5 of 60 tickets, which buys 7 entries
    // at a cost of 1 and 2 at a cost of 3. The raffle's end is part of the seed, so that the
    // numbers vary between raffles.
    const double interest = std::pow(StableRandom(npc.user.objectId, raffleEnd / 60'000 + prize.code), 3);
    return int(interest * maxTickets / std::max<int>(prize.cost, 1));
}

Winners DrawWinners(RequestContext& context, const RaffleEntry& drawnEntry) {
    const auto earlierWinners = context.store.Get(sharedAccountId, drawnWinners, DrawIdOf(drawnEntry));
    if (earlierWinners) return *earlierWinners;
    Winners winners;
    std::vector<std::pair<int64_t, int>> entryCounts;
    for (const RaffleEntry& entry : context.store.All(sharedAccountId, allEntries))
        if (DrawIdOf(entry) == DrawIdOf(drawnEntry)) {
            entryCounts.emplace_back(entry.account, entry.count);
            context.store.Remove(sharedAccountId, allEntries, entry.sharedKey);
        }
    const RafflePrizeData* prize = context.content.Find(rafflePrizeSheet, drawnEntry.prize);
    if (prize)
        for (const Npc& npc : ListNpcs(context))
            entryCounts.emplace_back(npc.user.objectId, SimulateEntryCount(npc, *prize, drawnEntry.end));
    // A prize that is missing from the table gets no winners. The loop also stops early if there
    // are fewer players with entries than prizes.
    for (int remainingPrizeCount = prize ? prize->winners : 0; remainingPrizeCount > 0; --remainingPrizeCount) {
        int totalEntries = 0;
        for (auto& [account, entryCount] : entryCounts) totalEntries += entryCount;
        if (!totalEntries) break;
        int roll = SystemExtension::RandomRangeSafe(0, totalEntries);
        // Subtracts each player's entries until `roll` falls below 0: with counts of 3, 0 and 5, a
        // roll of 4 becomes 1, 1 and -4, so the third player wins. Chances are in proportion to
        // entries, and a count of 0 can't win. `roll` must start below totalEntries, or no winner
        // would be found.
        const auto winner = std::ranges::find_if(entryCounts, [&](auto& entry) { return (roll -= entry.second) < 0; });
        winners.accountIds.push_back(winner->first);
        entryCounts.erase(winner);  // a player can't win the same prize twice
    }
    // Saved even if nobody won, because an empty result also stops later calls from drawing again.
    context.store.Put(sharedAccountId, drawnWinners, DrawIdOf(drawnEntry), winners);
    return winners;
}

const RaffleEventData& RequireRunningRaffle(const RequestContext& context, int16_t raffleCode) {
    const RaffleEventData* event = context.content.Find(raffleEventSheet, raffleCode);
    Require(event && IsActive(*event, context.now), ResponseCode::NOT_RAFFLE_EVENT_PERIOD);
    return *event;
}

// Looks for a record with the same end, so entries from an earlier run of the raffle don't count.
// If there is none, returns an empty record, which isn't saved yet.
RaffleEntry GetRaffleEntry(RequestContext& context, const RaffleEventData& event, int16_t prizeCode) {
    const UnixMs end = event.timeEndAt.value_or(0);
    return context.FindEventRecord(ownEntries, prizeCode, end)
        .value_or(RaffleEntry{context.account.id, prizeCode, 0, end, 0});
}

RaffleEventStatusEntity GetRaffleStatus(RequestContext& context, int16_t raffleCode) {
    DeliverRafflePrizes(context);
    const RaffleEventData& event = RequireRunningRaffle(context, raffleCode);
    RaffleEventStatusEntity status{.ticketCount = context.player.raffleEventTicket};
    for (const RafflePrizeData& prize : context.content.Rows(rafflePrizeSheet))
        if (prize.raffleEventCode == event.code)
            status.raffleEventItems.push_back({prize.code, GetRaffleEntry(context, event, prize.code).count});
    return status;
}

RaffleEventStatusEntity BuyEntries(RequestContext& context, int16_t prizeCode, int quantity) {
    DeliverRafflePrizes(context);
    const RafflePrizeData& prize = context.RequireRow(rafflePrizeSheet, prizeCode);
    const RaffleEventData& event = RequireRunningRaffle(context, prize.raffleEventCode);
    int32_t& ticketCount = context.player.raffleEventTicket;
    // A negative quantity would pass the next check and add tickets.
    Require(quantity > 0);
    // Multiplied in 64 bits, since a huge quantity could overflow an int. Once this check has
    // passed, the product fits, so the subtraction can use int.
    Require(int64_t{quantity} * prize.cost <= ticketCount, ResponseCode::NOT_ENOUGH_RAFFLE_TICKETS);
    ticketCount -= quantity * prize.cost;
    RaffleEntry entry = GetRaffleEntry(context, event, prizeCode);
    entry.count += quantity;
    // A later purchase keeps the key and so replaces the shared copy: buying 2 and then 3 leaves
    // one entry with a count of 5. The key must be set before either copy is saved.
    if (!entry.sharedKey) entry.sharedKey = context.store.NewId();
    context.SaveEventRecord(ownEntries, prizeCode, entry);
    // If winners were already drawn, the clock was ahead at the time. Discards them, so that new ones are drawn later.
    context.store.Remove(sharedAccountId, drawnWinners, DrawIdOf(entry));
    context.store.Put(sharedAccountId, allEntries, entry.sharedKey, entry);
    return GetRaffleStatus(context, event.code);
}

void SetUpDemoRaffle(RequestContext& context) { context.player.raffleEventTicket = 128; }

}

void DeliverRafflePrizes(RequestContext& context) {
    bool hasEnded = false, hasWon = false;
    for (const EventRecords<RaffleEntry>& entryRecords : context.All(ownEntries))
        for (const RaffleEntry& entry : entryRecords.All()) {
            if (context.now <= entry.end || !entry.count) continue;
            hasEnded = true;
            // Marks the entry as settled before the draw. The check for a count of 0 above then
            // skips it on the next call.
            context.SaveEventRecord(ownEntries, entry.prize, RaffleEntry{entry.account, entry.prize, 0, entry.end, 0});
            if (!std::ranges::count(DrawWinners(context, entry).accountIds, context.account.id)) continue;
            hasWon = true;
            if (const RafflePrizeData* prize = context.content.Find(rafflePrizeSheet, entry.prize))
                for (const PackageEntry& item : ReadPackage(prize->package))
                    SendMessage(context, MessageTemplate::RafflePrize, ItemCategory(item.item), item.quantity);
        }
    // Sent once for all the raffles that were found to be over, and only if the player won none of
    // them.
    if (hasEnded && !hasWon) SendMessage(context, MessageTemplate::RaffleOver);
}

void AddRaffleRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoRaffle);
    rules.AddHandler(RaffleEventCommand::getRaffleEventStatus, GetRaffleStatus);
    rules.AddHandler(RaffleEventCommand::applyForPrize, BuyEntries);
}

}
