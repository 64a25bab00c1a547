#include "title_jack.h"

#include "messages.h"
#include "neighbours.h"
#include "network/command/events.h"
#include "records/asset/artists.h"
#include "records/asset/events.h"
#include "sheets.h"

#include <algorithm>

// A race between the members. Playing its song gives points to the member on the player's profile picture.
namespace velmorine::server {
namespace {

struct Race : TitleJackEventData {
    UnixMs openAt = 0, closeAt = 0;  // points count from openAt to timeEndAt; the result is shown until closeAt
    static void Fields(auto& f) {
        TitleJackEventData::Fields(f), f("openAt", &Race::openAt), f("closeAt", &Race::closeAt);
    }
    bool IsOn(int64_t now) const { return now < *timeEndAt; }
};
constexpr Sheet<Race> races{"titlejackeventdata"};
constexpr Sheet<ArtistData> members{"artistdata"};

struct Points {  // of a member, from all players
    int64_t openAt = 0, points = 0;
    static void Fields(auto& f) { f("openAt", &Points::openAt), f("points", &Points::points); }
    int64_t Time() const { return openAt; }
};
constexpr Shelf<Rounds<Points>> votes{"titlejack"};  // key: member code
struct RacePart {                                    // what a player has contributed
    int64_t openAt = 0, points = 0;
    bool isRewarded = false;
    static void Fields(auto& f) {
        f("openAt", &RacePart::openAt), f("points", &RacePart::points), f("isRewarded", &RacePart::isRewarded);
    }
    int64_t Time() const { return openAt; }
};
constexpr Shelf<Rounds<RacePart>> raceParts{"titlejackpart"};

const Race* CurrentRace(const Content& content, int64_t now) {
    for (const Race& race : content.Rows(races))
        if (race.timeEndAt && race.openAt <= now && now < race.closeAt) return &race;
    return nullptr;
}
const Race* CurrentRace(const RequestContext& context) { return CurrentRace(context.content, context.now); }

RacePart PartIn(RequestContext& context, const Race& race) {
    return context.GetRound(raceParts, 0, race.openAt).value_or(RacePart{.openAt = race.openAt});
}

std::optional<int16_t> RunnerOf(const RequestContext& context) {
    const auto& code = context.player.profileCode;
    const ProfileData* picture = code ? context.content.Find(profilePictures, int64_t{*code}) : nullptr;
    return picture ? std::optional(picture->artist) : std::nullopt;
}

Points PointsFor(RequestContext& context, const Race& race, int16_t member) {
    return GetRound(context.store, everybody, votes, member, race.openAt).value_or(Points{.openAt = race.openAt});
}

constexpr int RacePoints(int score) { return 10 + score / 10'000; }

// Players who joined after the end of the race see the result, but get no reward.
TitleJackEventStatus RaceStatus(RequestContext& context) {
    using enum TitleJackEventStatus;
    const Race* race = CurrentRace(context);
    if (!race) return NOT_PERIOD;
    if (race->IsOn(context.now)) return IS_PERIOD;
    const bool isTold = PartIn(context, *race).isRewarded || context.player.createdAt >= *race->timeEndAt;
    return isTold ? RANKING_RESULT : RESULT_PERIOD;
}

// Other players are simulated: their points for each member vary from day to day, so every member wins now and then.
std::map<int16_t, int64_t> RaceStandings(RequestContext& context, const Race& race) {
    std::map<int16_t, int64_t> standings;
    const int64_t until = std::min(context.now, *race.timeEndAt);
    for (const ArtistData& member : context.content.Rows(members)) {
        int64_t& points = standings[member.code];
        points = PointsFor(context, race, member.code).points;
        for (int64_t today = race.openAt; today < until; today += day) {
            const double theirs = 80 + 360 * Chance(member.code, DayOf(today));
            points += int64_t(theirs * double(std::min(day, until - today)) / day);
        }
    }
    return standings;
}

TitleJackEventEntity GetRace(RequestContext& context) {
    const Race* race = CurrentRace(context);
    Require(race, ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    TitleJackEventEntity told{.code = race->code, .status = RaceStatus(context), .ranking = {}};
    for (auto& [member, points] : RaceStandings(context, *race))
        if (points) told.ranking.push_back({member, 0, points});
    std::ranges::sort(told.ranking, {}, [](auto& member) { return std::pair(-member.score, member.ArtistID); });
    for (size_t i = 0; i < told.ranking.size(); ++i) told.ranking[i].rank = int16_t(i + 1);
    return told;
}

// Sends a small reward for seeing the result, and another one to players who took part.
void SendRacePrize(RequestContext& context, RacePart part) {
    part.isRewarded = true;
    context.PutRound(raceParts, 0, part);
    Send(context, Letter::TitleJack, ItemCategory::FreeRhythmPoint, 2000);
    if (part.points) Send(context, Letter::TitleJack, ItemCategory::FreeDiamond, 30);
}

Rewards ReceiveReward(RequestContext& context, int16_t code) {
    const Race* race = CurrentRace(context);
    Require(race && race->code == code, ResponseCode::TITLE_JACK_EVENT_NOT_PERIOD);
    Require(!race->IsOn(context.now), ResponseCode::TITLE_JACK_EVENT_NOT_RESULT_PERIOD);
    const RacePart part = PartIn(context, *race);
    Require(!part.isRewarded, ResponseCode::TITLE_JACK_EVENT_ARLEADY_REWARD);
    SendRacePrize(context, part);
    return {};
}

}

bool IsTitleJackOn(const Content& content, int64_t now) {
    const Race* race = CurrentRace(content, now);
    return race && race->IsOn(now);
}

void NoteTitleJack(RequestContext& context, const Played& play) {
    const Race* race = CurrentRace(context);
    const auto favorite = RunnerOf(context);
    if (!race || !race->IsOn(context.now) || play.music != race->musicID || !favorite) return;
    RacePart part = PartIn(context, *race);
    part.points += RacePoints(play.score);
    context.PutRound(raceParts, 0, part);
    Points vote = PointsFor(context, *race, *favorite);
    vote.points += RacePoints(play.score);
    PutRound(context.store, everybody, votes, *favorite, vote);
}

void DeliverRacePrizes(RequestContext& context) {
    const Race* race = CurrentRace(context);
    const int64_t next = race ? race->openAt : context.now;  // the results of earlier races aren't shown any more
    for (const RacePart& part : context.Get(raceParts).value_or(Rounds<RacePart>()).All())
        if (part.points && !part.isRewarded && part.openAt < next) SendRacePrize(context, part);
}

bool HasTakenSides(RequestContext& context) {
    const Race* race = CurrentRace(context);
    return race && race->IsOn(context.now) && PartIn(context, *race).points > 0;
}

void AddTitleJack(Rules& rules) {
    rules.On(TitleJackEventCommand::getStatus, RaceStatus);
    rules.On(TitleJackEventCommand::getRank, GetRace);
    rules.On(TitleJackEventCommand::receiveReward, ReceiveReward);
}

}
