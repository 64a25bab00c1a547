#include "foundation/json.h"
#include "music.h"
#include "neighbours.h"
#include "network/command/profile.h"
#include "player.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Statistics of a player, which others see on the player's name card.
namespace velmorine::server {
namespace {

using enum StatisticsType;

struct Statistic {
    int32_t count = 0;
    int64_t updatedAt = 0;
    std::optional<int16_t> music{};
    static void Fields(auto& f) {
        using T = Statistic;
        f("count", &T::count), f("updatedAt", &T::updatedAt), f("music", &T::music);
    }
};
constexpr Shelf<Statistic> statistics{"statistics"};  // key: StatisticsType

nlohmann::json Written(StatisticsType type, const Statistic& statistic, std::optional<CardEntity> card) {
    nlohmann::json target;
    if (type <= HighestComboCount && statistic.music) target = *statistic.music;
    if (type == HighestCardLevel && card) target = WriteJson(ValueOf(*card));
    return {{"type", type}, {"count", statistic.count}, {"updatedAt", statistic.updatedAt}, {"target", target}};
}

// Invents statistics that suit the skill of a computer-controlled player.
Statistic Imagined(const RequestContext& context, const Neighbour& who, StatisticsType type) {
    const auto& songs = context.content.Rows(allSongs);
    const MusicData& song = songs[size_t(Chance(who.user.objectId, 2 + int(type)) * double(songs.size()))];
    const auto difficulty = Difficult(std::min(int(who.skill * 3), 2));
    const int plays = 20 + int(who.skill * who.skill * 4000);
    const auto count = [&] {
        switch (type) {
            case BestScore: return ScoreOf(context, who, song, difficulty, EndOfWeek(context.now));
            case MostPlayedMusic: return plays / 4;
            case HighestComboCount: return 20 + int(who.skill * 280);
            case HighestCardLevel: return who.user.favoriteCard ? who.user.favoriteCard->level : 0;
            case AccruePlayCount: return plays;
            case AccureCardIntensify: return plays / 3;
            case AccrueFullCombo: return int(plays * who.skill / 3);
            case AccrueSuperPerfect: return int(plays * (50 + 100 * who.skill));
            case AccrueOneMiss: return plays / 20;
        }
        return 0;
    }();
    return {count, context.now - 3'600'000 * int64_t(1 + Chance(who.user.objectId, int(type)) * 100), song.code};
}

wire::Json StatisticsOf(RequestContext& context, int64_t user) {
    auto list = nlohmann::json::array();
    const std::vector<Neighbour> neighbours = Neighbours(context);
    const auto neighbour = std::ranges::find(neighbours, user, [](auto& who) { return who.user.objectId; });
    const std::vector<CardEntity> owned = context.store.All(user, cards);
    const auto player = context.store.Get(user, players);
    const auto best = std::ranges::max_element(owned, {}, [](const CardEntity& card) {  // by level, then strength
        return std::pair(card.level, card.score + card.totalExtScore + card.energy + card.totalExtEnergy);
    });
    for (const StatisticsType type : {BestScore, MostPlayedMusic, HighestComboCount, HighestCardLevel, AccruePlayCount,
                                      AccureCardIntensify, AccrueFullCombo, AccrueSuperPerfect, AccrueOneMiss}) {
        if (neighbour != neighbours.end()) {
            list.push_back(Written(type, Imagined(context, *neighbour, type), neighbour->user.favoriteCard));
            continue;
        }
        Statistic mine =
            context.store.Get(user, statistics, int(type)).value_or(Statistic{0, player ? player->createdAt : 0});
        if (type == HighestCardLevel && best != owned.end()) mine.count = best->level;
        list.push_back(Written(type, mine, best == owned.end() ? std::nullopt : std::optional(*best)));
    }
    return std::make_shared<nlohmann::json>(std::move(list));
}

}

void CountOne(RequestContext& context, StatisticsType type, int amount) {
    const auto before = context.Get(statistics, int(type)).value_or(Statistic());
    const int64_t sum = int64_t{before.count} + amount;
    if (amount > 0)
        context.Put(statistics, int(type), Statistic{int32_t(std::min<int64_t>(sum, INT32_MAX)), context.now});
}

void NoteBest(RequestContext& context, StatisticsType type, int value, int16_t music) {
    if (value > context.Get(statistics, int(type)).value_or(Statistic()).count)
        context.Put(statistics, int(type), Statistic{value, context.now, music});
}

void NoteStatistics(RequestContext& context, const Played& play) {
    const auto record = context.Get(songRecords, play.music);
    NoteBest(context, MostPlayedMusic, record ? record->count : 1, play.music);
    CountOne(context, AccruePlayCount);
    CountOne(context, AccrueSuperPerfect, play.superPerfects);
    if (!play.stars) return;
    NoteBest(context, BestScore, play.score, play.music);
    NoteBest(context, HighestComboCount, play.combo, play.music);
    if (play.misses == 0) CountOne(context, AccrueFullCombo);
    if (play.misses == 1) CountOne(context, AccrueOneMiss);
}

void AddStatistics(Rules& rules) { rules.On(MyRoomCommand::getStatistics, StatisticsOf); }

}
