#include "marathon.h"

#include "../ranked_list.h"
#include "goods.h"
#include "messages.h"
#include "neighbours.h"
#include "network/command/events.h"
#include "records/asset/events.h"

#include <algorithm>
#include <cmath>

// The marathon: playing earns points, which bring rewards and a rank. Some rewards are tickets, which can be exchanged
// for items. Only one marathon runs at a time. After its end, players have some time left to exchange tickets and to
// collect the reward for their rank.
namespace velmorine::server {
namespace {

constexpr Sheet<MarathonEventData> marathons{"marathoneventdata"};
constexpr Sheet<MarathonEventPointRewardData> pointRewards{"marathoneventpointrewarddata"};
constexpr Sheet<MarathonEventExchangeData> goods{"marathoneventexchangedata"};
constexpr Sheet<MarathonEventRankingRewardData> placeRewards{"marathoneventrankingrewarddata"};

struct Traded {
    int16_t code = 0;
    int32_t count = 0;
    static void Fields(auto& f) { f("code", &Traded::code), f("count", &Traded::count); }
};
struct Run {  // a player's progress in one marathon; recurring ones differ in `startAt`
    int16_t code = 0;
    int64_t startAt = 0;
    int32_t points = 0;
    int32_t tickets = 0;  // saved when another marathon begins
    bool hasPlaceReward = false;
    std::vector<int16_t> taken;  // codes of collected point rewards
    std::vector<Traded> traded;
    static void Fields(auto& f) {
        f("code", &Run::code), f("startAt", &Run::startAt), f("points", &Run::points);
        f("hasPlaceReward", &Run::hasPlaceReward), f("taken", &Run::taken), f("traded", &Run::traded);
        f("tickets", &Run::tickets);
    }
    int64_t Time() const { return startAt + code; }  // unique, because marathons start on full minutes
};
constexpr Shelf<Rounds<Run>> runs{"marathon"};  // the last one matches player.marathonEventTicket

int64_t LastMoment(const MarathonEventData& event) {
    return std::max({*event.timeEndAt, event.takeRewardLimitAt, event.exchangeLimitAt});
}

const MarathonEventData* CurrentMarathon(const RequestContext& context) {  // null if there is none
    const MarathonEventData* current = nullptr;
    for (const MarathonEventData& event : context.content.Rows(marathons)) {
        if (!event.timeStartAt || !event.timeEndAt || context.now < *event.timeStartAt) continue;
        if (context.now > LastMoment(event)) continue;
        if (!current || *current->timeStartAt < *event.timeStartAt) current = &event;
    }
    return current;
}

const MarathonEventData& Needed(const RequestContext& context) {
    const MarathonEventData* event = CurrentMarathon(context);
    Require(event, ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    return *event;
}

std::string BoardOf(int16_t code, int64_t startAt) {
    return "marathon/" + std::to_string(code) + "/" + std::to_string(startAt);
}

// The player's progress in `event`. Tickets are only valid for one marathon, so those of the previous one are set
// aside.
Run RunIn(RequestContext& context, const MarathonEventData& event) {
    const Run fresh{.code = event.code, .startAt = *event.timeStartAt};
    auto last = context.Get(runs);
    if (last && last->Time() == fresh.Time()) return *last;
    if (last) last->tickets = context.player.marathonEventTicket, context.PutRound<Run>(runs, 0, *last);
    const Run run = context.GetRound(runs, 0, fresh.Time()).value_or(fresh);
    context.player.marathonEventTicket = run.tickets;
    if (const auto gone = context.PutRound(runs, 0, run))
        RankedList(context.store, BoardOf(gone->code, gone->startAt)).Clear();
    return run;
}

// Simulated points: some play once a day, a few play all evening, and every day is a little different.
int64_t MarathonPoints(const Neighbour& who, int64_t startAt, int64_t now) {
    const double zeal = Chance(who.user.objectId, startAt), most = 1 + 20 * zeal * zeal;
    double points = 0;
    for (int64_t today = startAt; today < now; today += day) {
        const double luck = Chance(who.user.objectId, today + 1),
                     part = std::min(1., double(now - today) / double(day));
        const double plays = std::floor(most * (0.5 + luck) * part);
        points += plays * std::floor(50 + 200 * who.skill + 20 * luck);
    }
    return int64_t(points);
}

// On a tie, the game ranks the higher account number first, and so does a RankedList without times.
RankedList MarathonBoard(RequestContext& context, const MarathonEventData& event,
                         const std::vector<Neighbour>& neighbours) {
    std::vector<Ranked> others;
    for (const Neighbour& who : neighbours)
        if (const int64_t points = MarathonPoints(who, *event.timeStartAt, std::min(context.now, *event.timeEndAt)))
            others.push_back({who.user.objectId, points});
    return {context.store, BoardOf(event.code, *event.timeStartAt), std::move(others)};
}

int MarathonPlace(RequestContext& context, const MarathonEventData& event, const Run& run) {  // starts at 1; 0: no rank
    if (!run.points) return 0;
    RankedList board = MarathonBoard(context, event, Neighbours(context));
    auto place = board.Find(context.account.id);
    if (!place) {  // another player's old record was dropped, and the leaderboard with it
        board.Put(context.account.id, run.points, 0);
        place = board.Find(context.account.id);
    }
    return place->rank + 1;
}

MarathonEventRanking Ranking(RequestContext& context, bool isTop) {
    const MarathonEventData& event = Needed(context);
    const std::vector<Neighbour> neighbours = Neighbours(context);
    RankedList board = MarathonBoard(context, event, neighbours);
    const std::vector<Ranked> places = isTop ? board.Top(100) : board.Around(context.account.id, 10, 10);
    const auto seen = std::ranges::find(places, context.account.id, &Ranked::account);
    const auto me = seen != places.end() ? std::optional(*seen) : board.Find(context.account.id);
    MarathonEventRanking ranking{.eventCode = event.code, .rank = me ? me->rank + 1 : 0};
    for (const Ranked& place : places) {
        const auto user = UserOf(context, neighbours, place.account);
        if (!user) continue;
        MarathonEventRankingList& row = ranking.ranking.emplace_back();
        static_cast<UserEntity&>(row) = *user;
        row.points = int(place.points), row.rank = place.rank + 1;
    }
    return ranking;
}

bool CanTake(const Run& run, const MarathonEventPointRewardData& reward) {
    return reward.marathonEventCode == run.code && run.points >= reward.value &&
           std::ranges::count(run.taken, reward.code) == 0;
}

Rewards TakePointReward(RequestContext& context, int64_t code) {
    Run run = RunIn(context, Needed(context));
    const auto& reward = context.Row(pointRewards, code);
    Require(CanTake(run, reward), ResponseCode::REWARD_NOT_ELIGIBLE);
    run.taken.push_back(reward.code);
    context.PutRound(runs, 0, run);
    Rewards rewards;
    GiveItem(context, rewards, reward.item, reward.quantity);
    return rewards;
}

std::vector<MarathonExchangeEntity> Goods(RequestContext& context) {
    const Run run = RunIn(context, Needed(context));
    std::vector<MarathonExchangeEntity> all;
    for (const MarathonEventExchangeData& row : context.content.Rows(goods)) {
        if (row.marathonEventCode != run.code) continue;
        const auto traded = std::ranges::find(run.traded, row.code, &Traded::code);
        all.push_back({row.code, row.buyCount - (traded == run.traded.end() ? 0 : traded->count)});
    }
    return all;
}

Rewards Trade(RequestContext& context, int64_t code, int32_t count) {
    const MarathonEventData& event = Needed(context);
    Require(context.now <= event.exchangeLimitAt, ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    Run run = RunIn(context, event);
    const auto& product = context.Row(goods, code);
    Require(product.marathonEventCode == run.code && product.cost > 0 && count > 0, ResponseCode::NO_EXCHANGEABLE_ITEM);
    const int64_t price = int64_t{product.cost} * count;
    Require(price <= context.player.marathonEventTicket, ResponseCode::NOT_ENOUGH_MARATHON_ITEMS);
    auto traded = std::ranges::find(run.traded, product.code, &Traded::code);
    if (traded == run.traded.end()) traded = run.traded.insert(traded, {product.code, 0});
    Require(product.buyCount == 0 || count <= product.buyCount - traded->count, ResponseCode::NO_EXCHANGEABLE_ITEM);
    traded->count += count;
    context.player.marathonEventTicket -= int32_t(price);
    context.hasPaid = true;
    context.PutRound(runs, 0, run);
    Rewards rewards;
    GiveItem(context, rewards, product.item, product.quantity * count);
    return rewards;
}

// Players without a rank get nothing.
void SendPlaceReward(RequestContext& context, const MarathonEventData& event, const Run& run) {
    const int place = MarathonPlace(context, event, run) - 1;
    for (const MarathonEventRankingRewardData& reward : context.content.Rows(placeRewards))
        if (reward.marathonEventCode == event.code && place >= 0 && place >= reward.gradeFrom &&
            (reward.gradeTo < 0 || place <= reward.gradeTo))
            SendRewards(context, Letter::Marathon, reward.item);
}

void TakePlaceReward(RequestContext& context) {
    const MarathonEventData& event = Needed(context);
    Require(context.now > *event.timeEndAt && context.now <= event.takeRewardLimitAt,
            ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    Run run = RunIn(context, event);
    Require(!run.hasPlaceReward, ResponseCode::MARATHONEVENT_ALREADY_TAKEN_REWARD);
    run.hasPlaceReward = true;
    context.PutRound(runs, 0, run);
    SendPlaceReward(context, event, run);
}

// Sends the rewards that the player hasn't collected. Tickets are left out, because they can't be exchanged any more.
void PayOut(RequestContext& context, Run& run) {
    const MarathonEventData* row = context.content.Find(marathons, run.code);
    if (!row || !row->timeStartAt || !row->timeEndAt) return;
    MarathonEventData event = *row;  // with its times back then: the row has moved to a later occurrence
    const int64_t moved = *row->timeStartAt - run.startAt;
    for (int64_t* time : {&*event.timeStartAt, &*event.timeEndAt, &event.takeRewardLimitAt, &event.exchangeLimitAt})
        *time -= moved;
    if (context.now <= LastMoment(event)) return;
    for (const MarathonEventPointRewardData& reward : context.content.Rows(pointRewards)) {
        if (!CanTake(run, reward) || reward.item == event.eventItem) continue;
        run.taken.push_back(reward.code);
        SendItem(context, Letter::Marathon, reward.item, reward.quantity);
    }
    if (run.points && !std::exchange(run.hasPlaceReward, true)) SendPlaceReward(context, event, run);
}

MarathonEventInfoEntity MarathonInfo(RequestContext& context) {
    const MarathonEventData& event = Needed(context);
    const Run run = RunIn(context, event);
    MarathonEventInfoEntity info{.eventCode = event.code, .startAt = *event.timeStartAt, .endAt = *event.timeEndAt};
    if (const int place = MarathonPlace(context, event, run)) info.rank = place;
    info.takeRewardLimitAt = event.takeRewardLimitAt, info.rankingRewardTaken = run.hasPlaceReward;
    return info;
}

MarathonEventStatusEntity MarathonStatus(RequestContext& context) {
    const MarathonEventData& event = Needed(context);
    const Run run = RunIn(context, event);
    return {event.code, context.player.marathonEventTicket, MarathonPlace(context, event, run), run.points};
}

void Earn(RequestContext& context, const MarathonEventData& event, int points) {
    Run run = RunIn(context, event);
    run.points += points;
    context.PutRound(runs, 0, run);
    MarathonBoard(context, event, {}).Put(context.account.id, run.points, 0);
}

void ShowMarathon(RequestContext& context) {
    const MarathonEventData* event = CurrentMarathon(context);
    if (!event) return;
    Earn(context, *event, 9'240);
    context.player.marathonEventTicket = 64;
    Run run = RunIn(context, *event);
    for (const auto& reward : context.content.Rows(pointRewards))
        if (CanTake(run, reward) && run.taken.size() < 6) run.taken.push_back(reward.code);
    context.PutRound(runs, 0, run);
}

}

void TakeUpMarathon(RequestContext& context) {
    if (const MarathonEventData* event = CurrentMarathon(context)) RunIn(context, *event);
}

void DeliverMarathonPrizes(RequestContext& context) {
    auto all = context.Get(runs);
    if (!all) return;
    for (Run& run : all->before) PayOut(context, run);
    PayOut(context, *all);
    context.Put(runs, 0, *all);  // in the same order: the last one matches the player's tickets
}

std::optional<MarathonEventParameters> NoteMarathon(RequestContext& context, const Played& play) {
    const MarathonEventData* event = CurrentMarathon(context);
    if (!event || context.now > *event->timeEndAt) return {};
    constexpr int bonus[] = {20, 40, 60};  // by difficulty
    MarathonEventParameters earned{.eventCode = event->code, .difficultyBonus = bonus[int(play.difficulty)]};
    earned.scorePoints = int(std::sqrt(play.score) / 4);  // the best cards earn about three times as much as early ones
    Earn(context, *event, earned.difficultyBonus + earned.scorePoints);
    if (IsFirstDay(context)) return {};  // the points count, but the event isn't shown yet
    earned.totalPoints = RunIn(context, *event).points;
    return earned;
}

void AddMarathon(Rules& rules) {
    rules.ForShowcase(ShowMarathon);
    rules.On(MarathonEventCommand::getEventInfo, MarathonInfo);
    rules.On(MarathonEventCommand::getStatus, MarathonStatus);
    rules.On(MarathonEventCommand::getTopRanking, [](RequestContext& context) { return Ranking(context, true); });
    rules.On(MarathonEventCommand::getNearRanking, [](RequestContext& context) { return Ranking(context, false); });
    rules.Nothing(MarathonEventCommand::getRankingInfo);
    rules.On(MarathonEventCommand::getPointReward, [](RequestContext& context) {
        const Run run = RunIn(context, Needed(context));
        std::vector<MarathonPointRewardEntity> all;
        for (const auto& reward : context.content.Rows(pointRewards))
            if (reward.marathonEventCode == run.code)
                all.push_back({reward.code, false, std::ranges::count(run.taken, reward.code) > 0});
        if (!all.empty()) all.back().isLast = true;
        return all;
    });
    rules.On(MarathonEventCommand::exchangePointReward, TakePointReward);
    rules.On(MarathonEventCommand::getExchangeableItems, Goods);
    rules.On(MarathonEventCommand::exchangeReward, Trade);
    rules.On(MarathonEventCommand::getRankingReward, TakePlaceReward);
    rules.On(MarathonEventCommand::anythingNew, [](RequestContext& context) {
        const Run run = RunIn(context, Needed(context));
        return int32_t(std::ranges::count_if(context.content.Rows(pointRewards),
                                             [&](auto& reward) { return CanTake(run, reward); }));
    });
}

}
