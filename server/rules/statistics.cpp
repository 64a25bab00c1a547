/*
 * Keeps a player's statistics up to date and lists them for any user ID. UpdateStatistics() feeds
 * each play into AddToStatistic() for running totals and RaiseStatisticTo() for records.
 * ListStatistics() reads the stored values of real players, but makes up those of
 * computer-controlled players from their skill, without storing them. The highest card level of
 * real players comes from the cards they own at that moment.
 */
#include "foundation/json.h"
#include "music.h"
#include "network/command/profile.h"
#include "npcs.h"
#include "player.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Player statistics, such as the best score and the number of songs played.
namespace velmorine::server {
namespace {

using enum StatisticsType;

struct Statistic {
    int32_t count = 0;
    int64_t updatedAt = 0;
    // Set for records that belong to a song, such as the best score. Running totals leave it
    // empty.
    std::optional<int16_t> songCode{};
    static void VisitFields(auto& visit) {
        using Self = Statistic;
        visit("count", &Self::count), visit("updatedAt", &Self::updatedAt), visit("music", &Self::songCode);
    }
};
constexpr Shelf<Statistic> statistics{"statistics"};  // key: StatisticsType

nlohmann::json ToJson(StatisticsType type, const Statistic& statistic, std::optional<CardEntity> card) {
    nlohmann::json target;
    // Relies on the song statistics having the lowest values in the enumeration. The check on the
    // type is needed because simulated statistics carry a song code for every type. Without a song
    // or card, the target is null.
    if (type <= HighestComboCount && statistic.songCode) target = *statistic.songCode;
    if (type == HighestCardLevel && card) target = WriteJson(ValueOf(*card));
    return {{"type", type}, {"count", statistic.count}, {"updatedAt", statistic.updatedAt}, {"target", target}};
}

// Simulates one of a computer-controlled player's statistics, based on their skill.
Statistic SimulateStatistic(const RequestContext& context, const Npc& npc, StatisticsType type) {
    const auto& songs = context.content.Rows(songSheet);
    const MusicData& song = songs[size_t(StableRandom(npc.user.objectId, 2 + int(type)) * double(songs.size()))];
    // A skill of 0.5 gives NORMAL. The upper bound of 2 keeps a skill of 1 from going past HARD.
    const auto difficulty = Difficult(std::min(int(npc.skill * 3), 2));
    // Grows with the square of the skill: 0.5 gives 1,020 plays. Most counts below derive from
    // this number, so they fit together: 255 plays of the favorite song, 170 full combos and
    // 102,000 Super Perfects.
    const int playCount = 20 + int(npc.skill * npc.skill * 4000);
    const auto count = [&] {
        switch (type) {
            case BestScore: return SimulateBestScore(context, npc, song, difficulty, EndOfWeek(context.now));
            case MostPlayedMusic: return playCount / 4;
            case HighestComboCount: return 20 + int(npc.skill * 280);
            case HighestCardLevel: return npc.user.favoriteCard ? npc.user.favoriteCard->level : 0;
            case AccruePlayCount: return playCount;
            case AccureCardIntensify: return playCount / 3;
            case AccrueFullCombo: return int(playCount * npc.skill / 3);
            case AccrueSuperPerfect: return int(playCount * (50 + 100 * npc.skill));
            case AccrueOneMiss: return playCount / 20;
        }
        return 0;
    }();
    // Places the last update a whole number of hours ago: a random value of 0.5 gives 51 hours.
    // The time moves along with the current time.
    return {count, context.now - 3'600'000 * int64_t(1 + StableRandom(npc.user.objectId, int(type)) * 100), song.code};
}

wire::Json ListStatistics(RequestContext& context, int64_t userId) {
    auto statisticsList = nlohmann::json::array();
    const std::vector<Npc> npcs = ListNpcs(context);
    const auto npc = std::ranges::find(npcs, userId, [](auto& candidate) { return candidate.user.objectId; });
    // Reads through the store with `userId`, since the statistics may belong to someone other than
    // the player who asks.
    const std::vector<CardEntity> ownedCards = context.store.All(userId, cards);
    const auto player = context.store.Get(userId, players);
    // The card with the highest level. On a tie, the strongest one.
    const auto bestCard = std::ranges::max_element(ownedCards, {}, [](const CardEntity& card) {
        // Pairs compare the level first. A card of level 10 with a sum of 500 beats one of level 9
        // with 900.
        return std::pair(card.level, card.score + card.totalExtScore + card.energy + card.totalExtEnergy);
    });
    for (const StatisticsType type : {BestScore, MostPlayedMusic, HighestComboCount, HighestCardLevel, AccruePlayCount,
                                      AccureCardIntensify, AccrueFullCombo, AccrueSuperPerfect, AccrueOneMiss}) {
        if (npc != npcs.end()) {
            statisticsList.push_back(ToJson(type, SimulateStatistic(context, *npc, type), npc->user.favoriteCard));
            continue;
        }
        // A statistic that was never recorded shows 0 and the time when the account was created.
        Statistic statistic =
            context.store.Get(userId, statistics, int(type)).value_or(Statistic{0, player ? player->createdAt : 0});
        if (type == HighestCardLevel && bestCard != ownedCards.end()) statistic.count = bestCard->level;
        statisticsList.push_back(
            ToJson(type, statistic, bestCard == ownedCards.end() ? std::nullopt : std::optional(*bestCard)));
    }
    return std::make_shared<nlohmann::json>(std::move(statisticsList));
}

}

void AddToStatistic(RequestContext& context, StatisticsType type, int amount) {
    const auto statistic = context.Get(statistics, int(type)).value_or(Statistic());
    // Adds in 64 bits so that the sum can be capped: 2,147,483,640 + 10 is stored as 2,147,483,647
    // and doesn't overflow.
    const int64_t sum = int64_t{statistic.count} + amount;
    // An amount of 0, as from a play without Super Perfects, leaves the time of the last update
    // alone.
    if (amount > 0)
        context.Put(statistics, int(type), Statistic{int32_t(std::min<int64_t>(sum, INT32_MAX)), context.now});
}

void RaiseStatisticTo(RequestContext& context, StatisticsType type, int value, int16_t songCode) {
    // A tie changes nothing, so the song and time of the first play to reach the value remain.
    if (value > context.Get(statistics, int(type)).value_or(Statistic()).count)
        context.Put(statistics, int(type), Statistic{value, context.now, songCode});
}

void UpdateStatistics(RequestContext& context, const PlayResult& play) {
    const auto record = context.Get(songRecords, play.songCode);
    // Compares this song's play count with the highest so far, which avoids a search through all
    // songs. The song's record must already include this play.
    RaiseStatisticTo(context, MostPlayedMusic, record ? record->count : 1, play.songCode);
    AddToStatistic(context, AccruePlayCount);
    AddToStatistic(context, AccrueSuperPerfect, play.superPerfects);
    // Plays without stars still count as played, but can't set records or count as a full combo.
    if (!play.stars) return;
    RaiseStatisticTo(context, BestScore, play.score, play.songCode);
    RaiseStatisticTo(context, HighestComboCount, play.combo, play.songCode);
    if (play.misses == 0) AddToStatistic(context, AccrueFullCombo);
    if (play.misses == 1) AddToStatistic(context, AccrueOneMiss);
}

void AddStatisticsRules(Rules& rules) { rules.AddHandler(MyRoomCommand::getStatistics, ListStatistics); }

}
