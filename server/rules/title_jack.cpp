/*
 * Keeps the scores of a race that runs until timeEndAt and then shows its result until closeAt. A
 * play of the race's song adds the same points to two records: the player's contribution, which
 * decides about rewards, and a total for the member that all accounts share. The standings are
 * computed from the shared totals and simulated points at each request. Both records carry the
 * race's openAt, which keeps successive races apart. Rewards are collected while the result is
 * shown, or sent by DeliverRaceRewards afterwards.
 */
#include "title_jack.h"

#include "messages.h"
#include "network/command/events.h"
#include "npcs.h"
#include "records/asset/artists.h"
#include "records/asset/events.h"
#include "sheets.h"

#include <algorithm>

// A race between the group's members. Completing the race's song gives points to the member on the player's profile
// picture.
namespace velmorine::server {
namespace {

struct Race : TitleJackEventData {
    UnixMs openAt = 0, closeAt = 0;  // points count from openAt to timeEndAt; the result is shown until closeAt
    static void VisitFields(auto& visit) {
        TitleJackEventData::VisitFields(visit), visit("openAt", &Race::openAt), visit("closeAt", &Race::closeAt);
    }
    // Reads timeEndAt without a check, so it needs a race that has one, such as those from
    // CurrentRace.
    bool IsRunning(int64_t now) const { return now < *timeEndAt; }
};
constexpr Sheet<Race> raceSheet{"titlejackeventdata"};
constexpr Sheet<ArtistData> memberSheet{"artistdata"};

struct MemberPoints {  // the points that all players have earned for a member
    int64_t openAt = 0, points = 0;
    static void VisitFields(auto& visit) {
        visit("openAt", &MemberPoints::openAt), visit("points", &MemberPoints::points);
    }
    int64_t OccurrenceId() const { return openAt; }
};
constexpr Shelf<EventRecords<MemberPoints>> memberPoints{"titlejack"};  // key: member code
struct RaceContribution {                                               // a player's contribution to the race
    int64_t openAt = 0, points = 0;
    bool isRewarded = false;
    static void VisitFields(auto& visit) {
        visit("openAt", &RaceContribution::openAt), visit("points", &RaceContribution::points),
            visit("isRewarded", &RaceContribution::isRewarded);
    }
    int64_t OccurrenceId() const { return openAt; }
};
constexpr Shelf<EventRecords<RaceContribution>> raceContributions{"titlejackpart"};

// Returns the first race that is running or showing its result, or null. Races without an end are
// skipped, so callers can read timeEndAt unchecked. The start is included and the close isn't, so
// a race that opens just when another closes doesn't overlap with it.
const Race* CurrentRace(const Content& content, int64_t now) {
    for (const Race& race : content.Rows(raceSheet))
        if (race.timeEndAt && race.openAt <= now && now < race.closeAt) return &race;
    return nullptr;
}
const Race* CurrentRace(const RequestContext& context) { return CurrentRace(context.content, context.now); }

RaceContribution GetContribution(RequestContext& context, const Race& race) {
    // A new contribution already carries the race's openAt, so that saving it later files it under
    // this race.
    return context.FindEventRecord(raceContributions, 0, race.openAt).value_or(RaceContribution{.openAt = race.openAt});
}

// Empty if the player has no picture or its code isn't in the sheet; such a player earns no points
// in the race.
std::optional<int16_t> FavoriteMember(const RequestContext& context) {
    const auto& pictureCode = context.player.profileCode;
    const ProfileData* picture =
        pictureCode ? context.content.Find(profilePictureSheet, int64_t{*pictureCode}) : nullptr;
    return picture ? std::optional(picture->artist) : std::nullopt;
}

MemberPoints GetMemberPoints(RequestContext& context, const Race& race, int16_t member) {
    return FindEventRecord(context.store, sharedAccountId, memberPoints, member, race.openAt)
        .value_or(MemberPoints{.openAt = race.openAt});
}

// Every play earns 10 points, plus one for each full 10,000 of the score: 987,654 gives 10 + 98 =
// 108.
constexpr int PointsForScore(int score) { return 10 + score / 10'000; }

// The result counts as already seen if the player joined after the end of the race. Otherwise, the game would request a
// reward.
TitleJackEventStatus GetRaceStatus(RequestContext& context) {
    using enum TitleJackEventStatus;
    const Race* race = CurrentRace(context);
    if (!race) return NOT_PERIOD;
    if (race->IsRunning(context.now)) return IS_PERIOD;
    const bool hasSeenResult =
        GetContribution(context, *race).isRewarded || context.player.createdAt >= *race->timeEndAt;
    return hasSeenResult ? RANKING_RESULT : RESULT_PERIOD;
}

// Adds simulated points to those earned by players. The simulated points vary from day to day, so that the same member
// doesn't always win.
std::map<int16_t, int64_t> CalculateRaceStandings(RequestContext& context, const Race& race) {
    std::map<int16_t, int64_t> standings;
    // The simulation stops at the end of the race, so the standings no longer grow while the
    // result is shown.
    const int64_t simulationEnd = std::min(context.now, *race.timeEndAt);
    for (const ArtistData& member : context.content.Rows(memberSheet)) {
        int64_t& points = standings[member.code];
        points = GetMemberPoints(context, race, member.code).points;
        // Each step covers one day counted from openAt, and the last may be shorter. The random
        // number depends only on the member and the date, not on the player or the time of the
        // request, so that all players can see the same standings.
        for (int64_t dayStart = race.openAt; dayStart < simulationEnd; dayStart += day) {
            const double dailyPoints = 80 + 360 * StableRandom(member.code, DayOf(dayStart));
            // An unfinished day counts in proportion: if dailyPoints is 260 and six hours have
            // passed, 65 points are added.
            points += int64_t(dailyPoints * double(std::min(day, simulationEnd - dayStart)) / day);
        }
    }
    return standings;
}

TitleJackEventEntity GetRaceRanking(RequestContext& context) {
    const Race* race = CurrentRace(context);
    Require(race, ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    TitleJackEventEntity response{.code = race->code, .status = GetRaceStatus(context), .ranking = {}};
    // Members without points are left out. The rank stays 0 until the list is sorted.
    for (auto& [member, points] : CalculateRaceStandings(context, *race))
        if (points) response.ranking.push_back({member, 0, points});
    // The negated score puts the highest first, and equal scores are ordered by the lower
    // ArtistID. They still get different ranks: two members with 500 points become first and
    // second.
    std::ranges::sort(response.ranking, {}, [](auto& member) { return std::pair(-member.score, member.ArtistID); });
    for (size_t i = 0; i < response.ranking.size(); ++i) response.ranking[i].rank = int16_t(i + 1);
    return response;
}

// Sends a small reward, and a second one if the player has earned points in the race.
void SendRaceReward(RequestContext& context, RaceContribution contribution) {
    // Neither this function nor SendMessage's arguments tell whether a reward was already sent, so
    // callers must check isRewarded first. The saved flag then stops the next request.
    contribution.isRewarded = true;
    context.SaveEventRecord(raceContributions, 0, contribution);
    SendMessage(context, MessageTemplate::TitleJack, ItemCategory::FreeRhythmPoint, 2000);
    if (contribution.points) SendMessage(context, MessageTemplate::TitleJack, ItemCategory::FreeDiamond, 30);
}

Rewards CollectRaceReward(RequestContext& context, int16_t code) {
    const Race* race = CurrentRace(context);
    // The code must be that of the current race, so a request for an earlier race can't collect
    // this one's reward.
    Require(race && race->code == code, ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    Require(!race->IsRunning(context.now), ResponseCode::TITLE_JACK_EVENT_NOT_RESULT_PERIOD);
    const RaceContribution contribution = GetContribution(context, *race);
    Require(!contribution.isRewarded, ResponseCode::TITLE_JACK_EVENT_ARLEADY_REWARD);
    SendRaceReward(context, contribution);
    // Nothing is given directly, because the rewards are sent as messages.
    return {};
}

}

bool IsTitleJackRunning(const Content& content, int64_t now) {
    const Race* race = CurrentRace(content, now);
    return race && race->IsRunning(now);
}

void AddTitleJackPoints(RequestContext& context, const PlayResult& play) {
    const Race* race = CurrentRace(context);
    const auto favorite = FavoriteMember(context);
    // Plays that don't count are ignored without an error. The null test must precede the uses of
    // race.
    if (!race || !race->IsRunning(context.now) || play.songCode != race->musicID || !favorite) return;
    RaceContribution contribution = GetContribution(context, *race);
    contribution.points += PointsForScore(play.score);
    context.SaveEventRecord(raceContributions, 0, contribution);
    // The points go to the member who is the favorite at the time of this play.
    // IsFavoriteMemberLocked then reports that the member must stay the same, so one player's
    // points in a race aren't spread over several members.
    MemberPoints memberTotal = GetMemberPoints(context, *race, *favorite);
    memberTotal.points += PointsForScore(play.score);
    SaveEventRecord(context.store, sharedAccountId, memberPoints, *favorite, memberTotal);
}

void DeliverRaceRewards(RequestContext& context) {
    const Race* race = CurrentRace(context);
    // Rewards of earlier races can no longer be collected in the game.
    const int64_t shownRaceStart = race ? race->openAt : context.now;
    // The race on display is left out because its own openAt isn't earlier than itself; without
    // one, all races opened before now are considered. Unlike CollectRaceReward, this skips
    // players without points.
    for (const RaceContribution& contribution :
         context.Get(raceContributions).value_or(EventRecords<RaceContribution>()).All())
        if (contribution.points && !contribution.isRewarded && contribution.openAt < shownRaceStart)
            SendRaceReward(context, contribution);
}

bool IsFavoriteMemberLocked(RequestContext& context) {
    const Race* race = CurrentRace(context);
    return race && race->IsRunning(context.now) && GetContribution(context, *race).points > 0;
}

void AddTitleJackRules(Rules& rules) {
    rules.AddHandler(TitleJackEventCommand::getStatus, GetRaceStatus);
    rules.AddHandler(TitleJackEventCommand::getRank, GetRaceRanking);
    rules.AddHandler(TitleJackEventCommand::receiveReward, CollectRaceReward);
}

}
