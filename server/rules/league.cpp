#include "league.h"

#include "cards.h"
#include "goods.h"
#include "league_weeks.h"
#include "messages.h"
#include "network/command/events.h"
#include "records/asset/leagues.h"
#include "special_effects.h"

#include <algorithm>

// The weekly league. Players join automatically when the game loads the current league or when they finish a song. Each
// group contains a few real players. The server adds computer-controlled players, and the game itself adds the last
// two. Results are only calculated when they are needed.
namespace velmorine::server {
namespace {

constexpr Sheet<LeagueWeeklyInfoData> leagueClassSheet{"leagueweeklyinfodata"};
constexpr Sheet<LeagueWeeklyRewardData> weeklyRewardSheet{"leagueweeklyrewarddata"};
constexpr Sheet<EventLeagueWeeklyRewardData> eventRewardSheet{"eventleagueweeklyrewarddata"};

constexpr int groupSize = 20;                      // players in a group, including those that the game adds
constexpr size_t maxRankingRows = 18;              // players in a group, without those that the game adds
constexpr size_t maxPlayers = 8;                   // real players in a group
constexpr int64_t collectPeriod = 2 * weekLength;  // how long rewards can be collected before they are sent as messages
constexpr int leagueWeeksKept = 8;                 // number of weeks after which storage keys are reused

struct LeagueEntry {  // a player's participation in one week
    int64_t end = 0;
    int64_t sequenceNumber = 0;  // shows the order in which classes were determined, even if the clock was wrong
    LeagueWeeklyClass league{};
    int group = 0;
    bool isRewarded = false;      // the reward has been collected or sent
    bool wasCreatedLate = false;  // created after the entry for a later week, because the clock was wrong
    LeagueScores scores;
    static void VisitFields(auto& visit) {
        using Self = LeagueEntry;
        visit("end", &Self::end), visit("league", &Self::league), visit("group", &Self::group);
        visit("isTaken", &Self::isRewarded), visit("scores", &Self::scores), visit("number", &Self::sequenceNumber);
        visit("isLate", &Self::wasCreatedLate);
    }
    int64_t OccurrenceId() const { return end; }
};
constexpr Shelf<EventRecords<LeagueEntry>> leagueEntries{"league"};

struct Group {  // players who compete with each other
    int64_t end = 0;
    std::vector<int64_t> players;
    static void VisitFields(auto& visit) { visit("end", &Group::end), visit("players", &Group::players); }
};
constexpr Shelf<Group> groups{"leaguegroups"};
constexpr Shelf<int> openGroups{"leaguelastgroup"};  // key: class; value: number of the group that new players join

int64_t WeekSlot(int64_t weekEnd) { return DayOf(weekEnd) / 7 % leagueWeeksKept; }
int64_t GroupKey(int64_t weekEnd, LeagueWeeklyClass league, int group) {
    return (WeekSlot(weekEnd) * 100 + int(league)) * 1'000'000 + group;
}

struct LeagueStanding {
    UserEntity user;
    LeagueScores scores;
    int total = 0;
};

std::vector<LeagueStanding> CalculateStandings(RequestContext& context, const LeagueEntry& ownEntry,
                                               const LeagueWeek& week) {
    std::vector<LeagueStanding> standings;
    const auto addStanding = [&](const UserEntity& user, LeagueScores scores) {
        const int total = scores.Total(week);
        standings.push_back({user, std::move(scores), total});
    };
    addStanding(context.player, ownEntry.scores);
    const auto group =
        context.store.Get(sharedAccountId, groups, GroupKey(ownEntry.end, ownEntry.league, ownEntry.group));
    if (group && group->end == ownEntry.end)
        for (const int64_t id : group->players) {
            if (id == context.account.id) continue;
            const auto entry = FindEventRecord(context.store, id, leagueEntries, WeekSlot(ownEntry.end), ownEntry.end);
            const auto player = context.store.Get(id, players);
            if (player && entry) addStanding(*player, entry->scores);
        }
    for (const Npc& npc :
         ChooseRivals(context, week, ownEntry.league, ownEntry.group, maxRankingRows - standings.size()))
        addStanding(npc.user, SimulateLeagueScores(context, npc, week, std::min(context.now, week.end)));
    std::ranges::sort(standings, std::greater(), [](const LeagueStanding& standing) {
        return std::tuple(standing.total, standing.scores.updatedAt, standing.user.objectId);
    });
    return standings;
}

int FindRank(const std::vector<LeagueStanding>& standings, int64_t accountId) {
    const auto accountStanding =
        std::ranges::find(standings, accountId, [](const LeagueStanding& standing) { return standing.user.objectId; });
    return int(accountStanding - standings.begin());
}

LeagueWeeklyClass NextClass(const RequestContext& context, const LeagueEntry& entry,
                            const std::vector<LeagueStanding>& standings) {
    const int rank = FindRank(standings, context.account.id);
    const LeagueWeeklyInfoData* classRow = context.content.Find(leagueClassSheet, int16_t(entry.league));
    if (!classRow) return entry.league;
    const bool hasPlayed = standings[size_t(rank)].total > 0;
    const bool isInDemotionZone = hasPlayed ? rank >= groupSize - classRow->degrade : !entry.wasCreatedLate;
    const bool isPromoted = hasPlayed && rank < classRow->promote;
    const bool isDemoted = !isPromoted && classRow->degrade && isInDemotionZone;
    const auto newClass = LeagueWeeklyClass(int(entry.league) + isPromoted - isDemoted);
    return context.content.Find(leagueClassSheet, int16_t(newClass)) ? newClass : entry.league;
}

std::vector<LeagueEntry> ListAllEntries(RequestContext& context) {  // all stored entries of the player, oldest first
    std::vector<LeagueEntry> entries;
    for (const EventRecords<LeagueEntry>& weekRecords : context.All(leagueEntries))
        std::ranges::copy(weekRecords.All(), std::back_inserter(entries));
    std::ranges::sort(entries, {}, &LeagueEntry::end);
    return entries;
}

// Returns the player's entries, except those for future weeks, which were created while the clock was ahead.
std::vector<LeagueEntry> ListStartedEntries(RequestContext& context) {
    std::vector<LeagueEntry> entries = ListAllEntries(context);
    std::erase_if(entries, [&](const LeagueEntry& entry) { return entry.end - weekLength > context.now; });
    return entries;
}

int JoinGroup(RequestContext& context, int64_t weekEnd, LeagueWeeklyClass league) {
    int groupNumber = context.store.Get(sharedAccountId, openGroups, int(league)).value_or(0);
    const auto findGroup = [&] {
        return context.store.Get(sharedAccountId, groups, GroupKey(weekEnd, league, groupNumber));
    };
    auto group = findGroup();
    if (!group || group->end != weekEnd)
        groupNumber = 0, group = findGroup();  // a new week starts with its first group
    if (!group || group->end != weekEnd) group = Group{weekEnd, {}};
    if (group->players.size() >= maxPlayers) ++groupNumber, group = Group{weekEnd, {}};
    if (!std::ranges::count(group->players, context.account.id)) group->players.push_back(context.account.id);
    context.store.Put(sharedAccountId, groups, GroupKey(weekEnd, league, groupNumber), *group);
    context.store.Put(sharedAccountId, openGroups, int(league), groupNumber);
    return groupNumber;
}

LeagueEntry JoinCurrentWeek(RequestContext& context) {
    const int64_t weekEnd = EndOfWeek(context.now);
    std::vector<LeagueEntry> entries = ListStartedEntries(context);
    LeagueEntry entry{.end = weekEnd, .scores = {.updatedAt = context.now}};
    if (!entries.empty() && entries.back().end == weekEnd) {
        entry = entries.back(), entries.pop_back();
        // If the entry for an earlier week is newer than this one, the clock was ahead when this one was created. The
        // player's class may have changed since, so it must be determined again.
        if (entries.empty() || entries.back().sequenceNumber <= entry.sequenceNumber) return entry;
    } else entry.wasCreatedLate = ListAllEntries(context).size() > entries.size();
    const LeagueWeeklyClass oldClass = entry.league;
    if (!entries.empty())
        entry.league =
            NextClass(context, entries.back(),
                      CalculateStandings(context, entries.back(), GetLeagueWeek(context, entries.back().end)));
    if (!entry.sequenceNumber || entry.league != oldClass) entry.group = JoinGroup(context, entry.end, entry.league);
    entry.sequenceNumber = context.store.NewId();
    context.SaveEventRecord(leagueEntries, WeekSlot(entry.end), entry);
    return entry;
}

// Returns the entries for past weeks that are still in their collect period, oldest first. `isRewarded` selects the
// entries whose reward has been collected, or those whose reward hasn't.
std::vector<LeagueEntry> ListEntriesInCollectPeriod(RequestContext& context, bool isRewarded) {
    std::vector<LeagueEntry> endedEntries = ListStartedEntries(context);
    std::erase_if(endedEntries, [&](const LeagueEntry& entry) {
        return context.now < entry.end || entry.end + collectPeriod <= context.now || entry.isRewarded != isRewarded;
    });
    return endedEntries;
}

bool HasThemeCard(RequestContext& context, int unitNo, int16_t theme) {
    return std::ranges::any_of(GetUnitCards(context, unitNo), [&](const CardEntity& card) {
        return context.RequireRow(cardDesignSheet, card.card).theme == theme;
    });
}

LeagueWeeklyRanking ToRankingRow(const LeagueStanding& standing, int rank, const LeagueWeek& week) {
    using Row = LeagueWeeklyRanking;
    constexpr std::pair<int16_t Row::*, int32_t Row::*> songFields[] = {
        {&Row::music1Id, &Row::score1}, {&Row::music2Id, &Row::score2}, {&Row::music3Id, &Row::score3},
        {&Row::music4Id, &Row::score4}, {&Row::music5Id, &Row::score5}, {&Row::music6Id, &Row::score6}};
    Row row(rank);
    static_cast<UserEntity&>(row) = standing.user;
    row.updatedAt = standing.scores.updatedAt;
    for (size_t i = 0; i < std::size(songFields); ++i) {
        const auto& songs = standing.scores.songs;
        const auto song = i < std::min(songs.size(), week.SongCount()) ? songs[i] : LeagueScores::Song();
        row.*songFields[i].first = song.songCode, row.*songFields[i].second = song.score;
    }
    row.appointMusic = week.appointMusic, row.appointTheme = week.appointTheme;
    row.appointScore = standing.scores.appointScore;
    return row;
}

LeagueWeekly GetLeagueRanking(RequestContext& context) {
    const auto unrewardedEntries = ListEntriesInCollectPeriod(context, /*isRewarded=*/false);
    const LeagueEntry entry = unrewardedEntries.empty() ? JoinCurrentWeek(context) : unrewardedEntries.front();
    const LeagueWeek week = GetLeagueWeek(context, entry.end);
    LeagueWeekly league{entry.league, entry.end, week.isEvent, {}};
    for (const LeagueStanding& standing : CalculateStandings(context, entry, week))
        league.ranking.push_back(ToRankingRow(standing, int(league.ranking.size()), week));
    return league;
}

// Each reward applies from rank `grade` (0 for the winner) down to the rank where the next reward starts.
template <class RewardRow>
RewardList FindClassReward(const RequestContext& context, Sheet<RewardRow> rewardSheet, LeagueWeeklyClass league,
                           int rank) {
    const RewardRow* bestRow = nullptr;
    for (const RewardRow& row : context.content.Rows(rewardSheet))
        if (row.leagueClass == int(league) && row.grade <= rank && row.timeStartAt && IsActive(row, context.now) &&
            (!bestRow || row.grade > bestRow->grade))
            bestRow = &row;
    return bestRow ? bestRow->item : RewardList();
}
RewardList FindLeagueReward(const RequestContext& context, const LeagueEntry& entry, const LeagueWeek& week,
                            const std::vector<LeagueStanding>& standings) {
    const int rank = FindRank(standings, context.account.id);
    if (standings[size_t(rank)].total == 0) return {};  // no reward without any points
    return week.isEvent ? FindClassReward(context, eventRewardSheet, entry.league, rank)
                        : FindClassReward(context, weeklyRewardSheet, entry.league, rank);
}

void MarkRewarded(RequestContext& context, LeagueEntry entry) {
    entry.isRewarded = true;
    context.SaveEventRecord(leagueEntries, WeekSlot(entry.end), entry);
}

LeagueWeeklyReward CollectLeagueReward(RequestContext& context) {
    const auto unrewardedEntries = ListEntriesInCollectPeriod(context, /*isRewarded=*/false);
    if (unrewardedEntries.empty()) {
        Require(ListEntriesInCollectPeriod(context, /*isRewarded=*/true).empty(), ResponseCode::ALREADY_RECEIVE_REWARD);
        const std::vector<LeagueEntry> entries = ListStartedEntries(context);
        throw RequestError{!entries.empty() && context.now < entries.back().end ? ResponseCode::NOT_REWARD_TIMING
                                                                                : ResponseCode::REWARD_TIME_OVER};
    }
    const LeagueEntry& entry = unrewardedEntries.front();
    const LeagueWeek week = GetLeagueWeek(context, entry.end);
    const std::vector<LeagueStanding> standings = CalculateStandings(context, entry, week);
    LeagueWeeklyReward response{entry.league, NextClass(context, entry, standings), week.isEvent, {}, {}};
    GiveRewards(context, response.reward, FindLeagueReward(context, entry, week, standings));
    for (const LeagueStanding& standing : standings) {
        auto& row = response.ranking.emplace_back();
        static_cast<UserEntity&>(row) = standing.user;
        row.updatedAt = standing.scores.updatedAt, row.totalScore = standing.total;
    }
    MarkRewarded(context, entry);
    return response;
}

void SetUpDemoLeague(RequestContext& context) {
    for (const MusicData& song : context.content.Rows(songSheet))
        if (song.code % 3) AddLeagueScore(context, {.songCode = song.code, .score = 90'000 + song.code * 4130}, 0);
}

}

void AddLeagueScore(RequestContext& context, const PlayResult& play, int unitNo) {
    LeagueEntry entry = JoinCurrentWeek(context);
    const LeagueWeek week = GetLeagueWeek(context, entry.end);
    const bool isSongOfTheWeek = play.songCode == week.appointMusic &&
                                 (week.appointTheme < 0 || HasThemeCard(context, unitNo, week.appointTheme));
    entry.scores.Add(week, {play.songCode, play.score}, isSongOfTheWeek, context.now);
    context.SaveEventRecord(leagueEntries, WeekSlot(entry.end), entry);
}

void DeliverLeagueRewards(RequestContext& context) {
    for (const LeagueEntry& entry : ListStartedEntries(context)) {
        if (entry.isRewarded || context.now < entry.end + collectPeriod || entry.scores.songs.empty()) continue;
        const LeagueWeek week = GetLeagueWeek(context, entry.end);
        SendRewards(context, MessageTemplate::League,
                    FindLeagueReward(context, entry, week, CalculateStandings(context, entry, week)));
        MarkRewarded(context, entry);
    }
}

void AddLeagueRules(Rules& rules) {
    rules.AddHandler(LeagueWeeklyCommand::getRank, GetLeagueRanking);
    rules.AddHandler(LeagueWeeklyCommand::getWeeklyReward, CollectLeagueReward);
    rules.AddDemoSetup(SetUpDemoLeague);
}

}
