#include "league.h"

#include "cards.h"
#include "goods.h"
#include "league_weeks.h"
#include "messages.h"
#include "network/command/events.h"
#include "records/asset/leagues.h"
#include "special_effects.h"

#include <algorithm>

// The weekly league. Everyone who signs in or plays takes part. A group consists of a few players, computer-controlled
// ones, and two that the game itself adds. Results are only calculated when they are requested.
namespace velmorine::server {
namespace {

constexpr Sheet<LeagueWeeklyInfoData> classes{"leagueweeklyinfodata"};
constexpr Sheet<LeagueWeeklyRewardData> weeklyRewards{"leagueweeklyrewarddata"};
constexpr Sheet<EventLeagueWeeklyRewardData> eventRewards{"eventleagueweeklyrewarddata"};

constexpr int places = 20;                        // in a group; the game fills the missing ones
constexpr size_t mostRows = 18, mostPlayers = 8;  // in a group: rows sent by the server, real players
constexpr int64_t rewardTime = 2 * weekLength;    // time to collect rewards before they are sent as messages
constexpr int leagueWeeksKept = 8;                // after that, their keys are reused

struct LeagueEntry {  // a player's week
    int64_t end = 0;
    int64_t number = 0;  // higher for entries created later, even if the clock was wrong
    LeagueWeeklyClass league{};
    int group = 0;
    bool isTaken = false;  // the reward was collected
    bool isLate = false;   // created after a later week, because the clock was wrong
    LeagueScores scores;
    static void Fields(auto& f) {
        using T = LeagueEntry;
        f("end", &T::end), f("league", &T::league), f("group", &T::group), f("isTaken", &T::isTaken);
        f("scores", &T::scores), f("number", &T::number), f("isLate", &T::isLate);
    }
    int64_t Time() const { return end; }
};
constexpr Shelf<Rounds<LeagueEntry>> leagueEntries{"league"};

struct Group {  // players who compete with each other
    int64_t end = 0;
    std::vector<int64_t> players;
    static void Fields(auto& f) { f("end", &Group::end), f("players", &Group::players); }
};
constexpr Shelf<Group> groups{"leaguegroups"};
constexpr Shelf<int> lastGroups{"leaguelastgroup"};  // key: class; the group that accepts new players

int64_t NumberOf(int64_t end) { return DayOf(end) / 7 % leagueWeeksKept; }
int64_t LeagueKey(int64_t end, LeagueWeeklyClass league, int group) {
    return (NumberOf(end) * 100 + int(league)) * 1'000'000 + group;
}

struct Place {
    UserEntity user;
    LeagueScores scores;
    int total = 0;
};

std::vector<Place> LeagueStandings(RequestContext& context, const LeagueEntry& mine, const LeagueWeek& week) {
    std::vector<Place> all;
    const auto add = [&](const UserEntity& user, LeagueScores scores) {
        const int total = scores.Total(week);
        all.push_back({user, std::move(scores), total});
    };
    add(context.player, mine.scores);
    const auto group = context.store.Get(everybody, groups, LeagueKey(mine.end, mine.league, mine.group));
    if (group && group->end == mine.end)
        for (const int64_t id : group->players) {
            if (id == context.account.id) continue;
            const auto entry = GetRound(context.store, id, leagueEntries, NumberOf(mine.end), mine.end);
            const auto player = context.store.Get(id, players);
            if (player && entry) add(*player, entry->scores);
        }
    for (const Neighbour& who : Rivals(context, week, mine.league, mine.group, mostRows - all.size()))
        add(who.user, ScoresOf(context, who, week, std::min(context.now, week.end)));
    std::ranges::sort(all, std::greater(), [](const Place& place) {
        return std::tuple(place.total, place.scores.updatedAt, place.user.objectId);
    });
    return all;
}

int LeaguePlace(const std::vector<Place>& standings, int64_t account) {
    const auto found = std::ranges::find(standings, account, [](const Place& place) { return place.user.objectId; });
    return int(found - standings.begin());
}

LeagueWeeklyClass ClassAfter(const RequestContext& context, const LeagueEntry& entry,
                             const std::vector<Place>& standings) {
    const int place = LeaguePlace(standings, context.account.id);
    const LeagueWeeklyInfoData* rules = context.content.Find(classes, int16_t(entry.league));
    if (!rules) return entry.league;
    const bool hasPlayed = standings[size_t(place)].total > 0;
    const bool isAmongLast = hasPlayed ? place >= places - rules->degrade : !entry.isLate;
    const int step = hasPlayed && place < rules->promote ? 1 : rules->degrade && isAmongLast ? -1 : 0;
    const auto next = LeagueWeeklyClass(int(entry.league) + step);
    return context.content.Find(classes, int16_t(next)) ? next : entry.league;
}

std::vector<LeagueEntry> AllWeeksOf(RequestContext& context) {  // oldest first
    std::vector<LeagueEntry> all;
    for (const Rounds<LeagueEntry>& rounds : context.All(leagueEntries))
        std::ranges::copy(rounds.All(), std::back_inserter(all));
    std::ranges::sort(all, {}, &LeagueEntry::end);
    return all;
}

// Without future weeks, which were created while the clock was ahead.
std::vector<LeagueEntry> WeeksOf(RequestContext& context) {
    std::vector<LeagueEntry> all = AllWeeksOf(context);
    std::erase_if(all, [&](const LeagueEntry& entry) { return entry.end - weekLength > context.now; });
    return all;
}

int JoinGroup(RequestContext& context, int64_t end, LeagueWeeklyClass league) {
    int number = context.store.Get(everybody, lastGroups, int(league)).value_or(0);
    const auto find = [&] { return context.store.Get(everybody, groups, LeagueKey(end, league, number)); };
    auto group = find();
    if (!group || group->end != end) number = 0, group = find();  // the first group of this week
    if (!group || group->end != end) group = Group{end, {}};
    if (group->players.size() >= mostPlayers) ++number, group = Group{end, {}};
    if (!std::ranges::count(group->players, context.account.id)) group->players.push_back(context.account.id);
    context.store.Put(everybody, groups, LeagueKey(end, league, number), *group);
    context.store.Put(everybody, lastGroups, int(league), number);
    return number;
}

LeagueEntry ThisLeagueWeek(RequestContext& context) {
    const int64_t end = EndOfWeek(context.now);
    std::vector<LeagueEntry> all = WeeksOf(context);
    LeagueEntry entry{.end = end, .scores = {.updatedAt = context.now}};
    if (!all.empty() && all.back().end == end) {
        entry = all.back(), all.pop_back();
        // If the previous week was created after this one, the clock was ahead then. The player may have been promoted
        // since.
        if (all.empty() || all.back().number <= entry.number) return entry;
    } else entry.isLate = AllWeeksOf(context).size() > all.size();
    const LeagueWeeklyClass before = entry.league;
    if (!all.empty())
        entry.league =
            ClassAfter(context, all.back(), LeagueStandings(context, all.back(), WeekOf(context, all.back().end)));
    if (!entry.number || entry.league != before) entry.group = JoinGroup(context, entry.end, entry.league);
    entry.number = context.store.NewId();
    context.PutRound(leagueEntries, NumberOf(entry.end), entry);
    return entry;
}

// Past weeks whose reward was collected or not, depending on `isTaken`, oldest first. Excludes those whose time for
// collecting is over.
std::vector<LeagueEntry> Rewarded(RequestContext& context, bool isTaken) {
    std::vector<LeagueEntry> over = WeeksOf(context);
    std::erase_if(over, [&](const LeagueEntry& entry) {
        return context.now < entry.end || entry.end + rewardTime <= context.now || entry.isTaken != isTaken;
    });
    return over;
}

// Whether a card in the unit has the theme.
bool HasTheme(RequestContext& context, int unitNo, int16_t theme) {
    return std::ranges::any_of(SingingCards(context, unitNo),
                               [&](const CardEntity& card) { return context.Row(allCards, card.card).theme == theme; });
}

LeagueWeeklyRanking ToRow(const Place& place, int rank, const LeagueWeek& week) {
    using Row = LeagueWeeklyRanking;
    constexpr std::pair<int16_t Row::*, int32_t Row::*> slots[] = {
        {&Row::music1Id, &Row::score1}, {&Row::music2Id, &Row::score2}, {&Row::music3Id, &Row::score3},
        {&Row::music4Id, &Row::score4}, {&Row::music5Id, &Row::score5}, {&Row::music6Id, &Row::score6}};
    Row row(rank);
    static_cast<UserEntity&>(row) = place.user;
    row.updatedAt = place.scores.updatedAt;
    for (size_t i = 0; i < std::size(slots); ++i) {
        const auto& songs = place.scores.songs;
        const auto song = i < std::min(songs.size(), week.SongCount()) ? songs[i] : LeagueScores::Song();
        row.*slots[i].first = song.music, row.*slots[i].second = song.score;
    }
    row.appointMusic = week.appointMusic, row.appointTheme = week.appointTheme;
    row.appointScore = place.scores.appointScore;
    return row;
}

LeagueWeekly GetLeague(RequestContext& context) {
    const auto over = Rewarded(context, false);
    const LeagueEntry entry = over.empty() ? ThisLeagueWeek(context) : over.front();
    const LeagueWeek week = WeekOf(context, entry.end);
    LeagueWeekly league{entry.league, entry.end, week.isEvent, {}};
    for (const Place& place : LeagueStandings(context, entry, week))
        league.ranking.push_back(ToRow(place, int(league.ranking.size()), week));
    return league;
}

// A reward applies to all places from its `grade` up to that of the next one.
template <class Row>
RewardList RewardFor(const RequestContext& context, Sheet<Row> table, LeagueWeeklyClass league, int place) {
    const Row* best = nullptr;
    for (const Row& row : context.content.Rows(table))
        if (row.leagueClass == int(league) && row.grade <= place && row.timeStartAt && IsOn(row, context.now) &&
            (!best || row.grade > best->grade))
            best = &row;
    return best ? best->item : RewardList();
}
RewardList RewardOf(const RequestContext& context, const LeagueEntry& entry, const LeagueWeek& week,
                    const std::vector<Place>& standings) {
    const int place = LeaguePlace(standings, context.account.id);
    if (standings[size_t(place)].total == 0) return {};  // no reward without playing
    return week.isEvent ? RewardFor(context, eventRewards, entry.league, place)
                        : RewardFor(context, weeklyRewards, entry.league, place);
}

void MarkTaken(RequestContext& context, LeagueEntry entry) {
    entry.isTaken = true;
    context.PutRound(leagueEntries, NumberOf(entry.end), entry);
}

LeagueWeeklyReward GetReward(RequestContext& context) {
    const auto over = Rewarded(context, false);
    if (over.empty()) {
        Require(Rewarded(context, true).empty(), ResponseCode::ALREADY_RECEIVE_REWARD);
        const std::vector<LeagueEntry> all = WeeksOf(context);
        throw RequestError{!all.empty() && context.now < all.back().end ? ResponseCode::NOT_REWARD_TIMING
                                                                        : ResponseCode::REWARD_TIME_OVER};
    }
    const LeagueEntry& entry = over.front();
    const LeagueWeek week = WeekOf(context, entry.end);
    const std::vector<Place> standings = LeagueStandings(context, entry, week);
    LeagueWeeklyReward result{entry.league, ClassAfter(context, entry, standings), week.isEvent, {}, {}};
    GiveRewards(context, result.reward, RewardOf(context, entry, week, standings));
    for (const Place& each : standings) {
        auto& row = result.ranking.emplace_back();
        static_cast<UserEntity&>(row) = each.user;
        row.updatedAt = each.scores.updatedAt, row.totalScore = each.total;
    }
    MarkTaken(context, entry);
    return result;
}

void ShowLeague(RequestContext& context) {
    for (const MusicData& song : context.content.Rows(allSongs))
        if (song.code % 3) NoteLeague(context, {.music = song.code, .score = 90'000 + song.code * 4130}, 0);
}

}

void NoteLeague(RequestContext& context, const Played& play, int unitNo) {
    LeagueEntry entry = ThisLeagueWeek(context);
    const LeagueWeek week = WeekOf(context, entry.end);
    const bool isAppointed =
        play.music == week.appointMusic && (week.appointTheme < 0 || HasTheme(context, unitNo, week.appointTheme));
    entry.scores.Add(week, {play.music, play.score}, isAppointed, context.now);
    context.PutRound(leagueEntries, NumberOf(entry.end), entry);
}

void DeliverLeaguePrizes(RequestContext& context) {
    for (const LeagueEntry& entry : WeeksOf(context)) {
        if (entry.isTaken || context.now < entry.end + rewardTime || entry.scores.songs.empty()) continue;
        const LeagueWeek week = WeekOf(context, entry.end);
        SendRewards(context, Letter::League, RewardOf(context, entry, week, LeagueStandings(context, entry, week)));
        MarkTaken(context, entry);
    }
}

void AddLeague(Rules& rules) {
    rules.On(LeagueWeeklyCommand::getRank, GetLeague);
    rules.On(LeagueWeeklyCommand::getWeeklyReward, GetReward);
    rules.ForShowcase(ShowLeague);
}

}
