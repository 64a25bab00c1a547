/*
 * Turns finished songs into points and keeps a progress record for each marathon occurrence a
 * player takes part in, plus a leaderboard per occurrence that mixes stored player entries with
 * simulated computer-controlled ones. Handlers that need the player's progress first find the
 * current marathon, then call SwitchToMarathon, which loads the matching record and ticket count.
 * They change the returned copy and must save it themselves. Rewards are marked as taken in that
 * record, either when the player collects them or when DeliverMarathonRewards sends them after the
 * last deadline. Ranks aren't stored in the record, but computed from the leaderboard when needed.
 */
#include "marathon.h"

#include "../leaderboard.h"
#include "goods.h"
#include "messages.h"
#include "network/command/events.h"
#include "npcs.h"
#include "records/asset/events.h"

#include <algorithm>
#include <cmath>

// The marathon, an event in which players earn points by playing songs. Points bring rewards and decide the player's
// rank. Some rewards are tickets, which can be exchanged for items. When a marathon is over, players still have some
// time to exchange tickets and collect the reward for their rank.
namespace velmorine::server {
namespace {

constexpr Sheet<MarathonEventData> marathonSheet{"marathoneventdata"};
constexpr Sheet<MarathonEventPointRewardData> pointRewardSheet{"marathoneventpointrewarddata"};
constexpr Sheet<MarathonEventExchangeData> exchangeItemSheet{"marathoneventexchangedata"};
constexpr Sheet<MarathonEventRankingRewardData> rankRewardSheet{"marathoneventrankingrewarddata"};

// How often the player has exchanged tickets for one product. `count` is compared with the
// product's `buyCount`, so it counts exchanges and not the items received, of which one exchange
// can bring several.
struct Exchange {
    int16_t code = 0;
    int32_t count = 0;
    static void VisitFields(auto& visit) { visit("code", &Exchange::code), visit("count", &Exchange::count); }
};
struct MarathonProgress {  // a player's progress in one marathon; recurring ones differ in `startAt`
    int16_t code = 0;
    int64_t startAt = 0;
    int32_t points = 0;
    // While this marathon is the player's current one, this value is out of date, and the counter
    // marathonEventTicket has to be read instead.
    int32_t tickets = 0;  // only saved when the player switches to another marathon
    bool isRankRewardTaken = false;
    std::vector<int16_t> collectedRewards;  // codes of the point rewards that were collected or sent
    std::vector<Exchange> exchanges;
    // Some strings differ from the member names, such as "taken" for collectedRewards. Members can
    // be renamed freely, but a changed string no longer matches the name used for records written
    // earlier.
    static void VisitFields(auto& visit) {
        visit("code", &MarathonProgress::code), visit("startAt", &MarathonProgress::startAt),
            visit("points", &MarathonProgress::points);
        visit("hasPlaceReward", &MarathonProgress::isRankRewardTaken),
            visit("taken", &MarathonProgress::collectedRewards), visit("traded", &MarathonProgress::exchanges);
        visit("tickets", &MarathonProgress::tickets);
    }
    // A full minute is a multiple of 60,000 ms, while a positive int16_t code is at most 32,767.
    // Two different pairs of start and code therefore can't have the same sum.
    int64_t OccurrenceId() const { return startAt + code; }  // unique, because marathons start on full minutes
};
// The player's counter marathonEventTicket belongs to the most recently written record.
constexpr Shelf<EventRecords<MarathonProgress>> marathonProgress{"marathon"};

// The exchange and reward limits can lie after the end of play, in any order, so the latest of the
// three times counts. `timeEndAt` must be set, which callers check first.
int64_t FinalDeadline(const MarathonEventData& event) {
    return std::max({*event.timeEndAt, event.takeRewardLimitAt, event.exchangeLimitAt});
}

// If the claiming period of one marathon overlaps with the start of the next, the one that started
// later wins. With equal start times, the earlier row of the sheet is kept.
const MarathonEventData* CurrentMarathon(const RequestContext& context) {  // null between marathons
    const MarathonEventData* current = nullptr;
    for (const MarathonEventData& event : context.content.Rows(marathonSheet)) {
        if (!event.timeStartAt || !event.timeEndAt || context.now < *event.timeStartAt) continue;
        // Compares with the final deadline and not with `timeEndAt`, so a marathon remains current
        // while its tickets and rewards can still be claimed. Code that needs the playing time has
        // to check `timeEndAt` itself.
        if (context.now > FinalDeadline(event)) continue;
        if (!current || *current->timeStartAt < *event.timeStartAt) current = &event;
    }
    return current;
}

// Rejects the request between marathons. Handlers call this before SwitchToMarathon, so nothing is
// written to the player's records if no marathon is current.
const MarathonEventData& RequireMarathon(const RequestContext& context) {
    const MarathonEventData* event = CurrentMarathon(context);
    Require(event, ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    return *event;
}

// The start time is part of the name, so each recurrence of a marathon gets its own leaderboard.
// Anyone looking up an old one needs the start time of that occurrence, not the one now in the
// sheet.
std::string LeaderboardName(int16_t code, int64_t startAt) {
    return "marathon/" + std::to_string(code) + "/" + std::to_string(startAt);
}

// Makes `event` the player's current marathon, and returns their progress in it. Tickets are only valid for one
// marathon, so the previous marathon's tickets are set aside.
MarathonProgress SwitchToMarathon(RequestContext& context, const MarathonEventData& event) {
    const MarathonProgress newProgress{.code = event.code, .startAt = *event.timeStartAt};
    auto lastProgress = context.Get(marathonProgress);
    // The usual case: the marathon is already current, so nothing is saved and the ticket counter
    // stays as it is. This makes repeated calls within a request harmless.
    if (lastProgress && lastProgress->OccurrenceId() == newProgress.OccurrenceId()) return *lastProgress;
    // The old ticket count must be saved before the counter is overwritten below, or it would be
    // lost.
    if (lastProgress)
        lastProgress->tickets = context.player.marathonEventTicket,
        context.SaveEventRecord<MarathonProgress>(marathonProgress, 0, *lastProgress);
    // The player may already have a record of this occurrence, for example if another marathon was
    // current in the meantime. It is picked up again with its points and tickets; otherwise
    // progress starts at zero.
    const MarathonProgress progress =
        context.FindEventRecord(marathonProgress, 0, newProgress.OccurrenceId()).value_or(newProgress);
    context.player.marathonEventTicket = progress.tickets;
    // Saving can push an old record out of the history. The leaderboard of that occurrence is then
    // cleared as well.
    if (const auto droppedProgress = context.SaveEventRecord(marathonProgress, 0, progress))
        Leaderboard(context.store, LeaderboardName(droppedProgress->code, droppedProgress->startAt)).Clear();
    return progress;
}

// Simulates the points of a computer-controlled player. Some players play much more than others, and each player's
// points vary from day to day.
int64_t SimulateMarathonPoints(const Npc& npc, int64_t startAt, int64_t now) {
    // Squaring keeps most players near the low end: an eagerness of 0.5 gives at most 6 plays as a
    // base, and 0.9 gives 17.2. The seeds depend only on the player and the start, so each request
    // gets the same result without storing anything.
    const double eagerness = StableRandom(npc.user.objectId, startAt), maxPlays = 1 + 20 * eagerness * eagerness;
    double points = 0;
    for (int64_t dayStart = startAt; dayStart < now; dayStart += day) {
        // The 1 added to the seed keeps the first day's luck from being the same number as the
        // eagerness, which is seeded with `startAt`. Days are counted from the start of the
        // marathon, not from midnight.
        const double luck = StableRandom(npc.user.objectId, dayStart + 1),
                     fractionOfDay = std::min(1., double(now - dayStart) / double(day));
        // Rounding down makes points grow in whole plays during the day. With 6 base plays and a
        // luck of 0.5, a quarter of a day gives floor(6 * 1.0 * 0.25) = 1 play and a full day
        // gives 6.
        const double plays = std::floor(maxPlays * (0.5 + luck) * fractionOfDay);
        // With a skill of 0.5 and a luck of 0.5, a play is worth 50 + 100 + 10 = 160 points, so 6
        // plays add 960.
        points += plays * std::floor(50 + 200 * npc.skill + 20 * luck);
    }
    return int64_t(points);
}

// These entries don't store any times, so on a tie, the higher account id ranks first, as in the game.
Leaderboard GetMarathonLeaderboard(RequestContext& context, const MarathonEventData& event,
                                   const std::vector<Npc>& npcs) {
    std::vector<LeaderboardEntry> npcEntries;
    // Simulated points stop growing at the end of the marathon, so that ranks stay fixed while
    // rewards are claimed. Players without any points yet are left out.
    for (const Npc& npc : npcs)
        if (const int64_t points =
                SimulateMarathonPoints(npc, *event.timeStartAt, std::min(context.now, *event.timeEndAt)))
            npcEntries.push_back({npc.user.objectId, points});
    return {context.store, LeaderboardName(event.code, *event.timeStartAt), std::move(npcEntries)};
}

// Returns the player's rank, starting at 1, or 0 if the player has no points.
int GetMarathonRank(RequestContext& context, const MarathonEventData& event, const MarathonProgress& progress) {
    // Returning early also avoids putting an entry with zero points on the leaderboard below.
    if (!progress.points) return 0;
    Leaderboard leaderboard = GetMarathonLeaderboard(context, event, ListNpcs(context));
    auto entry = leaderboard.Find(context.account.id);
    if (!entry) {  // the entry was lost, for example because the leaderboard was cleared
        leaderboard.Put(context.account.id, progress.points, 0);
        entry = leaderboard.Find(context.account.id);
    }
    // Entries count ranks from 0, but the game from 1, which leaves 0 free to mean "no rank".
    return entry->rank + 1;
}

// Lists either the best 100 players or those around the player, along with the player's own rank.
MarathonEventRanking ListMarathonRanking(RequestContext& context, bool isTop) {
    const MarathonEventData& event = RequireMarathon(context);
    const std::vector<Npc> npcs = ListNpcs(context);
    Leaderboard leaderboard = GetMarathonLeaderboard(context, event, npcs);
    const std::vector<LeaderboardEntry> entries =
        isTop ? leaderboard.TopEntries(100) : leaderboard.EntriesAround(context.account.id, 10, 10);
    // The player is often missing from the top 100. Only then is a separate lookup needed for
    // their own rank.
    const auto listedEntry = std::ranges::find(entries, context.account.id, &LeaderboardEntry::account);
    const auto ownEntry =
        listedEntry != entries.end() ? std::optional(*listedEntry) : leaderboard.Find(context.account.id);
    MarathonEventRanking response{.eventCode = event.code, .rank = ownEntry ? ownEntry->rank + 1 : 0};
    for (const LeaderboardEntry& entry : entries) {
        // Accounts that can't be found are skipped, but the other rows keep their ranks, so the
        // list can have gaps.
        const auto user = FindUser(context, npcs, entry.account);
        if (!user) continue;
        MarathonEventRankingList& row = response.ranking.emplace_back();
        // Fills only the UserEntity part of the row; the points and rank are set separately.
        static_cast<UserEntity&>(row) = *user;
        row.points = int(entry.points), row.rank = entry.rank + 1;
    }
    return response;
}

// A reward can be collected once, and only with enough points in the marathon it belongs to. The
// check of the marathon's code matters because the request can name any row of the sheet.
bool CanCollect(const MarathonProgress& progress, const MarathonEventPointRewardData& reward) {
    return reward.marathonEventCode == progress.code && progress.points >= reward.value &&
           std::ranges::count(progress.collectedRewards, reward.code) == 0;
}

Rewards CollectPointReward(RequestContext& context, int64_t rewardCode) {
    MarathonProgress progress = SwitchToMarathon(context, RequireMarathon(context));
    const auto& reward = context.RequireRow(pointRewardSheet, rewardCode);
    Require(CanCollect(progress, reward), ResponseCode::REWARD_NOT_ELIGIBLE);
    // The reward is marked and saved first, so a second request for the same code fails in
    // CanCollect.
    progress.collectedRewards.push_back(reward.code);
    context.SaveEventRecord(marathonProgress, 0, progress);
    Rewards rewards;
    GiveItem(context, rewards, reward.item, reward.quantity);
    return rewards;
}

std::vector<MarathonExchangeEntity> ListExchangeItems(RequestContext& context) {
    const MarathonProgress progress = SwitchToMarathon(context, RequireMarathon(context));
    std::vector<MarathonExchangeEntity> itemList;
    for (const MarathonEventExchangeData& row : context.content.Rows(exchangeItemSheet)) {
        if (row.marathonEventCode != progress.code) continue;
        const auto exchange = std::ranges::find(progress.exchanges, row.code, &Exchange::code);
        // Shows how many exchanges are left: with a `buyCount` of 10 and 3 earlier exchanges, the
        // game gets 7.
        itemList.push_back({row.code, row.buyCount - (exchange == progress.exchanges.end() ? 0 : exchange->count)});
    }
    return itemList;
}

Rewards ExchangeTickets(RequestContext& context, int64_t productCode, int32_t quantity) {
    const MarathonEventData& event = RequireMarathon(context);
    // The current marathon can outlast its exchange period, if rewards may be collected for longer
    // than tickets may be exchanged.
    Require(context.now <= event.exchangeLimitAt, ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    MarathonProgress progress = SwitchToMarathon(context, event);
    const auto& product = context.RequireRow(exchangeItemSheet, productCode);
    // A negative quantity would give a negative price and so add tickets, and a free product could
    // be taken without limit by price.
    Require(product.marathonEventCode == progress.code && product.cost > 0 && quantity > 0,
            ResponseCode::NO_EXCHANGEABLE_ITEM);
    // Multiplying in 64 bits keeps a large quantity from overflowing and passing the check as a
    // small price. After the check, the price fits into the 32-bit counter again.
    const int64_t price = int64_t{product.cost} * quantity;
    Require(price <= context.player.marathonEventTicket, ResponseCode::NOT_ENOUGH_MARATHON_ITEMS);
    auto exchange = std::ranges::find(progress.exchanges, product.code, &Exchange::code);
    // The new entry exists only in the local copy until the record is saved, so a rejected request
    // leaves no trace of it.
    if (exchange == progress.exchanges.end()) exchange = progress.exchanges.insert(exchange, {product.code, 0});
    // A `buyCount` of 0 means no limit. Otherwise, with a limit of 10 and a count of 7, a quantity
    // of 3 is accepted and 4 is rejected. Subtracting avoids an overflow that adding a large
    // quantity could cause.
    Require(product.buyCount == 0 || quantity <= product.buyCount - exchange->count,
            ResponseCode::NO_EXCHANGEABLE_ITEM);
    exchange->count += quantity;
    context.player.marathonEventTicket -= int32_t(price);
    context.hasPaid = true;
    context.SaveEventRecord(marathonProgress, 0, progress);
    Rewards rewards;
    GiveItem(context, rewards, product.item, product.quantity * quantity);
    return rewards;
}

// Sends the reward for the player's rank. Players without a rank get nothing.
void SendRankReward(RequestContext& context, const MarathonEventData& event, const MarathonProgress& progress) {
    // Goes back to ranks starting at 0, as used by gradeFrom and gradeTo. A player without points
    // gets -1 and matches no row.
    const int rank = GetMarathonRank(context, event, progress) - 1;
    // Both bounds are inclusive, and a negative `gradeTo` leaves the range open at the end. If
    // several ranges contain the rank, the rewards of all of them are sent.
    for (const MarathonEventRankingRewardData& reward : context.content.Rows(rankRewardSheet))
        if (reward.marathonEventCode == event.code && rank >= 0 && rank >= reward.gradeFrom &&
            (reward.gradeTo < 0 || rank <= reward.gradeTo))
            SendRewards(context, MessageTemplate::Marathon, reward.item);
}

// Works only after play has ended, when the ranks are final. The reward arrives as a message, so
// the response itself contains none.
void CollectRankReward(RequestContext& context) {
    const MarathonEventData& event = RequireMarathon(context);
    Require(context.now > *event.timeEndAt && context.now <= event.takeRewardLimitAt,
            ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    MarathonProgress progress = SwitchToMarathon(context, event);
    Require(!progress.isRankRewardTaken, ResponseCode::MARATHONEVENT_ALREADY_TAKEN_REWARD);
    // The flag is set even if the player has no rank, so this request succeeds at most once per
    // marathon.
    progress.isRankRewardTaken = true;
    context.SaveEventRecord(marathonProgress, 0, progress);
    SendRankReward(context, event, progress);
}

// Sends the rewards that the player hasn't collected, if the final deadline has passed. Tickets are left out, because
// they can no longer be exchanged.
void SendUncollectedRewards(RequestContext& context, MarathonProgress& progress) {
    const MarathonEventData* row = context.content.Find(marathonSheet, progress.code);
    if (!row || !row->timeStartAt || !row->timeEndAt) return;
    MarathonEventData event = *row;  // with the times of this occurrence, as the row may already have moved to the next
    // If the row has moved on by 14 days since the player's record began, all four times are moved
    // back by 14 days. The start time has to be shifted too, because it is part of the
    // leaderboard's name and seeds the simulated scores.
    const int64_t timeShift = *row->timeStartAt - progress.startAt;
    for (int64_t* time : {&*event.timeStartAt, &*event.timeEndAt, &event.takeRewardLimitAt, &event.exchangeLimitAt})
        *time -= timeShift;
    if (context.now <= FinalDeadline(event)) return;
    for (const MarathonEventPointRewardData& reward : context.content.Rows(pointRewardSheet)) {
        if (!CanCollect(progress, reward) || reward.item == event.eventItem) continue;
        // Marking each reward keeps it from being sent again, provided that the caller saves the
        // record.
        progress.collectedRewards.push_back(reward.code);
        SendItem(context, MessageTemplate::Marathon, reward.item, reward.quantity);
    }
    // The flag is set and its old value tested in one step, so the reward is sent only if it
    // wasn't taken before. Without points, the flag isn't touched.
    if (progress.points && !std::exchange(progress.isRankRewardTaken, true)) SendRankReward(context, event, progress);
}

MarathonEventInfoEntity GetMarathonInfo(RequestContext& context) {
    const MarathonEventData& event = RequireMarathon(context);
    const MarathonProgress progress = SwitchToMarathon(context, event);
    MarathonEventInfoEntity response{.eventCode = event.code, .startAt = *event.timeStartAt, .endAt = *event.timeEndAt};
    // Without a rank, the field keeps its default value instead of being set to 0.
    if (const int rank = GetMarathonRank(context, event, progress)) response.rank = rank;
    response.takeRewardLimitAt = event.takeRewardLimitAt, response.rankingRewardTaken = progress.isRankRewardTaken;
    return response;
}

// SwitchToMarathon has to run before the counter is read, or the tickets could still be those of
// the previous marathon.
MarathonEventStatusEntity GetMarathonStatus(RequestContext& context) {
    const MarathonEventData& event = RequireMarathon(context);
    const MarathonProgress progress = SwitchToMarathon(context, event);
    return {event.code, context.player.marathonEventTicket, GetMarathonRank(context, event, progress), progress.points};
}

void AddToMarathonTotal(RequestContext& context, const MarathonEventData& event, int addedPoints) {
    MarathonProgress progress = SwitchToMarathon(context, event);
    progress.points += addedPoints;
    context.SaveEventRecord(marathonProgress, 0, progress);
    // The leaderboard gets the new total, not the added points. Writing doesn't need the
    // computer-controlled players, so the list is left empty and their scores aren't simulated.
    GetMarathonLeaderboard(context, event, {}).Put(context.account.id, progress.points, 0);
}

void SetUpDemoMarathon(RequestContext& context) {
    const MarathonEventData* event = CurrentMarathon(context);
    if (!event) return;
    // This comes before setting the tickets, because switching to the marathon overwrites the
    // counter.
    AddToMarathonTotal(context, *event, 9'240);
    context.player.marathonEventTicket = 64;
    // Fetches the record again, because CanCollect needs the points just added. The first rewards
    // within reach, up to six, are marked as collected without being given.
    MarathonProgress progress = SwitchToMarathon(context, *event);
    for (const auto& reward : context.content.Rows(pointRewardSheet))
        if (CanCollect(progress, reward) && progress.collectedRewards.size() < 6)
            progress.collectedRewards.push_back(reward.code);
    context.SaveEventRecord(marathonProgress, 0, progress);
}

}

// Between marathons, the counter keeps its last value until the next marathon starts.
void RestoreMarathonTickets(RequestContext& context) {
    if (const MarathonEventData* event = CurrentMarathon(context)) SwitchToMarathon(context, *event);
}

void DeliverMarathonRewards(RequestContext& context) {
    auto progressRecords = context.Get(marathonProgress);
    if (!progressRecords) return;
    // Earlier records are handled as well as the latest, because a player may have switched to a
    // new marathon without collecting everything from an old one.
    for (MarathonProgress& progress : progressRecords->previous) SendUncollectedRewards(context, progress);
    SendUncollectedRewards(context, *progressRecords);
    // Keeps the order of the records, because the player's ticket counter belongs to the most recently written one.
    context.Put(marathonProgress, 0, *progressRecords);
}

// The marathon can still be current after play has ended, so the end is checked here and songs
// finished later bring nothing.
std::optional<MarathonEventParameters> AddMarathonPoints(RequestContext& context, const PlayResult& play) {
    const MarathonEventData* event = CurrentMarathon(context);
    if (!event || context.now > *event->timeEndAt) return {};
    // Indexed by the numeric value of the difficulty, so the order must match the enum.
    constexpr int difficultyBonuses[] = {20, 40, 60};  // for EASY, NORMAL and HARD
    MarathonEventParameters earnedPoints{.eventCode = event->code,
                                         .difficultyBonus = difficultyBonuses[int(play.difficulty)]};
    // A score of 1,000,000 brings 1000 / 4 = 250 points, and four times that score only 500. On
    // HARD, the first would add 310 points in total.
    earnedPoints.scorePoints = int(std::sqrt(play.score) / 4);  // the square root limits the advantage of strong cards
    AddToMarathonTotal(context, *event, earnedPoints.difficultyBonus + earnedPoints.scorePoints);
    if (IsPlayersFirstDay(context)) return {};  // the points count, but the result screen doesn't show them yet
    // Reads the total back from the record that was just saved, so it includes this song.
    earnedPoints.totalPoints = SwitchToMarathon(context, *event).points;
    return earnedPoints;
}

void AddMarathonRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoMarathon);
    rules.AddHandler(MarathonEventCommand::getEventInfo, GetMarathonInfo);
    rules.AddHandler(MarathonEventCommand::getStatus, GetMarathonStatus);
    rules.AddHandler(MarathonEventCommand::getTopRanking,
                     [](RequestContext& context) { return ListMarathonRanking(context, /*isTop=*/true); });
    rules.AddHandler(MarathonEventCommand::getNearRanking,
                     [](RequestContext& context) { return ListMarathonRanking(context, /*isTop=*/false); });
    rules.AddEmptyHandler(MarathonEventCommand::getRankingInfo);
    // Lists the rewards of the current marathon in the order of the sheet, with those already
    // collected marked.
    rules.AddHandler(MarathonEventCommand::getPointReward, [](RequestContext& context) {
        const MarathonProgress progress = SwitchToMarathon(context, RequireMarathon(context));
        std::vector<MarathonPointRewardEntity> rewardList;
        for (const auto& reward : context.content.Rows(pointRewardSheet))
            if (reward.marathonEventCode == progress.code)
                rewardList.push_back(
                    {reward.code, false, std::ranges::count(progress.collectedRewards, reward.code) > 0});
        // Which row is last is known only after filtering, so the mark is set afterwards. An empty
        // list has no last row.
        if (!rewardList.empty()) rewardList.back().isLast = true;
        return rewardList;
    });
    rules.AddHandler(MarathonEventCommand::exchangePointReward, CollectPointReward);
    rules.AddHandler(MarathonEventCommand::getExchangeableItems, ListExchangeItems);
    rules.AddHandler(MarathonEventCommand::exchangeReward, ExchangeTickets);
    rules.AddHandler(MarathonEventCommand::getRankingReward, CollectRankReward);
    // Answers with the number of rewards that could be collected right now, so 0 means that there
    // is nothing new.
    rules.AddHandler(MarathonEventCommand::anythingNew, [](RequestContext& context) {
        const MarathonProgress progress = SwitchToMarathon(context, RequireMarathon(context));
        return int32_t(std::ranges::count_if(context.content.Rows(pointRewardSheet),
                                             [&](auto& reward) { return CanCollect(progress, reward); }));
    });
}

}
