#include "collect.h"
#include "league.h"
#include "marathon.h"
#include "mileage.h"
#include "missions.h"
#include "music.h"
#include "network/command/game.h"
#include "player.h"
#include "ranking_event.h"
#include "records/growth/song_records.h"
#include "special_effects.h"
#include "title_jack.h"

#include <algorithm>

// Playing a song: its price, rewards and records.
namespace velmorine::server {
namespace {

using network::Record;

struct Stage {  // the song in progress
    int64_t session = 0;
    int16_t music = 0;
    Difficult difficulty{};
    static void Fields(auto& f) {
        f("session", &Stage::session), f("music", &Stage::music), f("difficulty", &Stage::difficulty);
    }
};

constexpr Shelf<Stage> stages{"stage"};

struct StageReward {  // the last finished song, whose rewards can be given once more
    Difficult difficulty{};
    int16_t music = 0, stars = 0, unitNo = 0;
    static void Fields(auto& f) {
        f("difficulty", &StageReward::difficulty), f("music", &StageReward::music), f("stars", &StageReward::stars);
        f("unitNo", &StageReward::unitNo);
    }
};

constexpr Shelf<StageReward> lastRewards{"reward"};

// For three stars, by difficulty. Each missing star costs a quarter.
constexpr int stagePoints[] = {200, 350, 600}, experience[] = {24, 40, 64}, gems[] = {3, 5, 8};
constexpr ItemCategory gemOf[] = {ItemCategory::QX47_Sapphire, ItemCategory::QX47_Ruby, ItemCategory::QX47_Emerald};

struct OfDifficulty {
    MediaRef MusicData::* chart;
    int16_t MusicData::*headphones, MusicData::*notes;
};
const OfDifficulty& Of(Difficult difficulty) {
    static const OfDifficulty all[] = {
        {&MusicData::seqEasy, &MusicData::easyHeadphone, &MusicData::easyPatternCount},
        {&MusicData::seqNormal, &MusicData::normalHeadphone, &MusicData::normalPatternCount},
        {&MusicData::seqHard, &MusicData::hardHeadphone, &MusicData::hardPatternCount},
    };
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD);
    return all[size_t(difficulty)];
}

int64_t Start(RequestContext& context, int16_t music, Difficult difficulty, int16_t headphones) {
    const MusicData& song = context.Row(allSongs, music);
    Require(!(song.*Of(difficulty).chart).empty() && !IsLocked(context, music, difficulty));
    int price = song.*Of(difficulty).headphones;
    if (headphones != -1) {  // the game has applied a discount event
        const auto percent = ValueOfEvent(context, GameEventType::DISCOUNT_HEADPHONE);
        Require(percent.has_value(), ResponseCode::NOT_GAME_EVENT_TIME);
        price = EventPrice(price, *percent);
        Require(headphones == price, ResponseCode::NOT_MATCH_EVENT_PARAMETER);
    }
    if (context.player.tutorialStep >= TutorialStep::Reward) Pay(context, Money::Headphone, price);
    const int64_t session = context.store.NewId();
    context.Put(stages, 0, Stage{session, music, difficulty});
    context.isOnStage = true;
    return session;
}

Stage CurrentStage(RequestContext& context, int64_t session) {
    const auto stage = context.Get(stages);
    Require(stage && stage->session == session, ResponseCode::ALREADY_PROCEEDED_TRANSACTION);
    return *stage;
}

// A generous limit that no real score can reach, to reject forged ones.
int64_t HighestScore(int notes, const std::vector<CardEntity>& singing, float percent) {
    int64_t power = 0;
    for (const CardEntity& card : singing) power += card.score + card.totalExtScore;
    constexpr int albumBonus = 500'000;
    return albumBonus + int64_t(3 * double(power * notes) * (1 + percent / 100));
}

Rewards RewardsOf(RequestContext& context, const StageReward& play) {
    const MusicData& song = context.Row(allSongs, play.music);
    const auto share = [&](const int(&most)[3]) { return most[int(play.difficulty)] * (1 + play.stars) / 4; };
    Rewards rewards;
    const auto singing = SingingCards(context, play.unitNo);
    const auto give = [&](ItemCategory item, int quantity) {
        const float percent = SpecialEffectOf(context, singing, play.music, SpecialEffectType::ITEM, item);
        const int bonus = int(float(quantity) * percent / 100);
        Give(context, rewards, item, quantity + bonus);
        if (bonus > 0) rewards.back().includeBonusQuantity = bonus;
    };
    give(ItemCategory::FreeRhythmPoint, share(stagePoints));
    if (size_t(song.attribute) < std::size(gemOf) && !IsFirstDay(context))
        give(gemOf[song.attribute], share(gems));  // for the card book
    const int exp = share(experience);
    const int percent = ValueOfEvent(context, GameEventType::RESULT_REWARD_GET_EVENT).value_or(100);
    const size_t others = rewards.size();
    GiveExp(context, rewards, exp * percent / 100);
    for (size_t i = others; i < rewards.size(); ++i)
        rewards[i].includeEventBonusQuantity = std::max(0, rewards[i].quantity - exp);
    return rewards;
}

Rewards GiveAgain(RequestContext& context, Difficult difficulty, int16_t stars) {
    const auto play = context.Get(lastRewards);
    Require(play.has_value(), ResponseCode::AD_ALREADY_TAKE_REWARD);
    Require(play->difficulty == difficulty && play->stars == stars);
    context.Remove(lastRewards, 0);
    return RewardsOf(context, *play);
}

ProvideWithExtraExp CompleteStage(RequestContext& context, int64_t session, int score, int16_t miss, int16_t good,
                                  int16_t perfect, int16_t superPerfect, int16_t combo,
                                  const std::vector<int32_t>& specialNotes, int16_t eventItems, int16_t unitNo,
                                  const std::vector<int32_t>& playedNotes, const std::string&) {
    const Stage stage = CurrentStage(context, session);
    Require(playedNotes.size() <= 15 &&
            std::ranges::all_of(playedNotes, [](int count) { return count >= 0 && count <= INT16_MAX; }));
    const int judged = miss + good + perfect + superPerfect;
    Require(std::min({miss, good, perfect, superPerfect, combo}) >= 0 && judged > 0);
    Require(std::ranges::all_of(specialNotes, [&](int hits) { return hits >= 0 && hits <= judged; }));
    const auto singing = SingingCards(context, unitNo);
    const auto effect = [&](SpecialEffectType type) { return SpecialEffectOf(context, singing, stage.music, type); };
    Require(score >= 0 && score <= HighestScore(judged, singing, effect(SpecialEffectType::POWER)));

    // If a long note is released early, the rest of it isn't judged, but it does count as part of the chart.
    const MusicData& song = context.Row(allSongs, stage.music);
    const int stars = StarsOf(song, miss, std::max<int>(judged, song.*Of(stage.difficulty).notes));
    auto record = context.Get(songRecords, stage.music).value_or(Record{.musicID = stage.music});
    AddPlay(record, score, GradesOf(stage.difficulty, stars), context.now);
    context.Put(songRecords, stage.music, record);
    const int extraItems = CollectItems(context, stage.difficulty, eventItems, effect(SpecialEffectType::EVENT_POINT));
    const Played play{stage.music, stage.difficulty, score, stars, miss, superPerfect, combo};
    NotePlay(context, play);
    NoteLeague(context, play, unitNo);
    NoteRankingEvent(context, play);
    NoteTitleJack(context, play);
    Count(context, missions::OfPlay({.album = song.album,
                                     .music = stage.music,
                                     .difficulty = stage.difficulty,
                                     .stars = stars,
                                     .score = score,
                                     .judgements = {superPerfect, perfect, good, miss},
                                     .specialNotes = specialNotes}));
    context.Remove(stages, 0);
    constexpr int mileage[] = {10, 15, 25};  // by difficulty
    EarnMileage(context, mileage[int(stage.difficulty)]);
    const StageReward reward{stage.difficulty, stage.music, int16_t(stars), unitNo};
    context.Put(lastRewards, 0, reward);
    return {.reward = RewardsOf(context, reward),
            .extraCollectItem = extraItems,
            .marathonEvent = NoteMarathon(context, play)};
}

}

void AddStages(Rules& rules) {
    rules.On(GameCommand::stageStart, Start);
    rules.On(GameCommand::stageComplete, CompleteStage);
    rules.On(GameCommand::stageContinue, [](RequestContext& context, int64_t session) {
        CurrentStage(context, session);
        Pay(context, Money::Diamond, int(Setting(context, GameConfig::CONTINUE_DIAMOND_COST, 0)));
        context.isOnStage = true;
    });
    rules.On(GameCommand::provideRewardAgain, GiveAgain);
    rules.On(GameCommand::getStageStatus, [](RequestContext& context) { return context.All(songRecords); });
}

}
