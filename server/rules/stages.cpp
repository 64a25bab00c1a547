/*
 * Runs a song from its start to its rewards. StartStage() takes the price and stores a session,
 * which CompleteStage() must present again. It then checks the reported result, updates the song
 * record, passes the play on to league, events and missions, closes the session and gives rewards.
 * It also leaves a RewardedPlay behind, which GiveRewardsAgain() uses up. Continuing a song
 * charges diamonds but keeps the same session open.
 */
#include "collect_event.h"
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

namespace velmorine::server {
namespace {

using network::Record;

struct CurrentStage {  // the last song started; removed once it is completed
    int64_t session = 0;
    int16_t songCode = 0;
    Difficult difficulty{};
    static void VisitFields(auto& visit) {
        visit("session", &CurrentStage::session), visit("music", &CurrentStage::songCode),
            visit("difficulty", &CurrentStage::difficulty);
    }
};

// Holds one entry per player, under key 0. Starting another song replaces it, which makes the
// earlier session invalid.
constexpr Shelf<CurrentStage> currentStages{"stage"};

struct RewardedPlay {  // the last finished song, until GiveRewardsAgain() has given its rewards a second time
    Difficult difficulty{};
    int16_t songCode = 0, stars = 0, unitNo = 0;
    static void VisitFields(auto& visit) {
        visit("difficulty", &RewardedPlay::difficulty), visit("music", &RewardedPlay::songCode),
            visit("stars", &RewardedPlay::stars);
        visit("unitNo", &RewardedPlay::unitNo);
    }
};

// Stores the play and not its rewards. The second time, they are calculated anew, so they follow
// the cards and events of that moment.
constexpr Shelf<RewardedPlay> lastRewardedPlays{"reward"};

// Rewards for three stars, by difficulty. Each missing star reduces them by a quarter.
constexpr int rhythmPointRewards[] = {200, 350, 600}, expRewards[] = {24, 40, 64}, gemRewards[] = {3, 5, 8};
// Indexed by the song's attribute, so the order must match its values. GiveStageRewards() gives no
// gems for attributes beyond this list.
constexpr ItemCategory gemsByAttribute[] = {ItemCategory::QX47_Sapphire, ItemCategory::QX47_Ruby,
                                            ItemCategory::QX47_Emerald};

// Pointers to the members of MusicData that belong to one difficulty. They let the other functions
// read the right column without a switch.
struct DifficultyFields {
    MediaRef MusicData::* chart;
    int16_t MusicData::*headphones, MusicData::*noteCount;
};
const DifficultyFields& FieldsOf(Difficult difficulty) {
    static const DifficultyFields fields[] = {
        {&MusicData::seqEasy, &MusicData::easyHeadphone, &MusicData::easyPatternCount},
        {&MusicData::seqNormal, &MusicData::normalHeadphone, &MusicData::normalPatternCount},
        {&MusicData::seqHard, &MusicData::hardHeadphone, &MusicData::hardPatternCount},
    };
    // Must come before the array access, because the difficulty can come straight from a request.
    // The fields above have to stay in the order of the enumerators.
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD);
    return fields[size_t(difficulty)];
}

int64_t StartStage(RequestContext& context, int16_t songCode, Difficult difficulty, int16_t discountedPrice) {
    const MusicData& song = context.RequireRow(songSheet, songCode);
    // A song without a chart for this difficulty can't be played in it.
    Require(!(song.*FieldsOf(difficulty).chart).empty() && !IsSongLocked(context, songCode, difficulty));
    int price = song.*FieldsOf(difficulty).headphones;
    if (discountedPrice != -1) {  // the game has applied a discount event
        const auto pricePercent = GameEventValue(context, GameEventType::DISCOUNT_HEADPHONE);
        Require(pricePercent.has_value(), ResponseCode::NOT_GAME_EVENT_TIME);
        price = EventPrice(price, *pricePercent);
        // The game's price is only compared, never used on its own. A mismatch means that the game
        // and the server disagree about the event.
        Require(discountedPrice == price, ResponseCode::NOT_MATCH_EVENT_PARAMETER);
    }
    // Songs are free until the tutorial reaches its Reward step.
    if (context.player.tutorialStep >= TutorialStep::Reward) Pay(context, Currency::Headphone, price);
    const int64_t session = context.store.NewId();
    context.Put(currentStages, 0, CurrentStage{session, songCode, difficulty});
    context.isOnStage = true;
    return session;
}

CurrentStage RequireCurrentStage(RequestContext& context, int64_t session) {
    const auto stage = context.Get(currentStages);
    // CompleteStage() removes the stage, so a repeated request ends here and can't give rewards
    // twice. So does a request for a song that was replaced by a newer one.
    Require(stage && stage->session == session, ResponseCode::ALREADY_PROCEEDED_TRANSACTION);
    return *stage;
}

// Returns a generous upper limit for scores. Higher ones are rejected.
int64_t ScoreLimit(int noteCount, const std::vector<CardEntity>& unitCards, float powerBonusPercent) {
    int64_t cardPower = 0;
    for (const CardEntity& card : unitCards) cardPower += card.score + card.totalExtScore;
    // Also the whole limit if the unit has no cards. Example for a card power of 10,000, 200 notes
    // and a bonus of 50 percent: 500,000 + 3 * 2,000,000 * 1.5 = 9,500,000.
    constexpr int albumBonus = 500'000;
    return albumBonus + int64_t(3 * double(cardPower * noteCount) * (1 + powerBonusPercent / 100));
}

// Shared by CompleteStage() and GiveRewardsAgain(). Everything it needs about the play must
// therefore be in RewardedPlay.
Rewards GiveStageRewards(RequestContext& context, const RewardedPlay& play) {
    const MusicData& song = context.RequireRow(songSheet, play.songCode);
    const auto getReward = [&](const int(&maxRewards)[3]) {
        // Multiplies before dividing to lose less to rounding. Two stars on HARD give 600 * 3 / 4
        // = 450 rhythm points, and no stars still give 150.
        return maxRewards[int(play.difficulty)] * (1 + play.stars) / 4;
    };
    Rewards rewards;
    const auto unitCards = GetUnitCards(context, play.unitNo);
    const auto giveWithBonus = [&](ItemCategory item, int quantity) {
        const float bonusPercent = SpecialEffectBonus(context, unitCards, play.songCode, SpecialEffectType::ITEM, item);
        // Rounds down: 15 percent of 450 is 67.5, so the player gets 67 extra and 517 in total.
        const int bonus = int(float(quantity) * bonusPercent / 100);
        AddToBalance(context, rewards, item, quantity + bonus);
        // Relies on AddToBalance() leaving this item's entry at the end of the list.
        if (bonus > 0) rewards.back().includeBonusQuantity = bonus;
    };
    giveWithBonus(ItemCategory::FreeRhythmPoint, getReward(rhythmPointRewards));
    // The cast turns a negative attribute into a huge number, so this one comparison covers both
    // ends of the array.
    if (size_t(song.attribute) < std::size(gemsByAttribute) && !IsPlayersFirstDay(context))
        // Gems are spent on benefits in the card book.
        giveWithBonus(gemsByAttribute[song.attribute], getReward(gemRewards));
    const int baseExp = getReward(expRewards);
    const int expPercent = GameEventValue(context, GameEventType::RESULT_REWARD_GET_EVENT).value_or(100);
    // Marks where the entries from GiveExp() begin, so that the loop below leaves the rhythm
    // points and gems alone.
    const size_t firstExpIndex = rewards.size();
    GiveExp(context, rewards, baseExp * expPercent / 100);
    // Shows the event's share separately: a base of 48 at 150 percent gives 72, of which 24 are
    // bonus. The lower bound of 0 keeps smaller entries from showing a negative bonus.
    for (size_t i = firstExpIndex; i < rewards.size(); ++i)
        rewards[i].includeEventBonusQuantity = std::max(0, rewards[i].quantity - baseExp);
    return rewards;
}

Rewards GiveRewardsAgain(RequestContext& context, Difficult difficulty, int16_t stars) {
    const auto play = context.Get(lastRewardedPlays);
    Require(play.has_value(), ResponseCode::AD_ALREADY_TAKE_REWARD);
    // The request has to describe the stored play. It can't claim more stars or a higher
    // difficulty for the second round.
    Require(play->difficulty == difficulty && play->stars == stars);
    // Without this, the same play could be rewarded any number of times.
    context.Remove(lastRewardedPlays, 0);
    return GiveStageRewards(context, *play);
}

ProvideWithExtraExp CompleteStage(RequestContext& context, int64_t session, int score, int16_t miss, int16_t good,
                                  int16_t perfect, int16_t superPerfect, int16_t combo,
                                  const std::vector<int32_t>& specialNotes, int16_t eventItems, int16_t unitNo,
                                  const std::vector<int32_t>& playedNotes, const std::string&) {
    const CurrentStage stage = RequireCurrentStage(context, session);
    Require(playedNotes.size() <= 15 &&
            std::ranges::all_of(playedNotes, [](int count) { return count >= 0 && count <= INT16_MAX; }));
    // Added up as int, since four int16_t counts together can exceed the range of int16_t.
    const int judgedNotes = miss + good + perfect + superPerfect;
    Require(std::min({miss, good, perfect, superPerfect, combo}) >= 0 && judgedNotes > 0);
    // No kind of special note can have been hit more often than there were judged notes.
    Require(std::ranges::all_of(specialNotes, [&](int hits) { return hits >= 0 && hits <= judgedNotes; }));
    const auto unitCards = GetUnitCards(context, unitNo);
    const auto effectBonus = [&](SpecialEffectType type) {
        return SpecialEffectBonus(context, unitCards, stage.songCode, type);
    };
    Require(score >= 0 && score <= ScoreLimit(judgedNotes, unitCards, effectBonus(SpecialEffectType::POWER)));

    // The game doesn't report notes that were judged Good only because their long note had ended. The chart's note
    // count includes them.
    const MusicData& song = context.RequireRow(songSheet, stage.songCode);
    // If 290 notes are reported for a chart of 300, the stars are based on 300.
    const int stars =
        CalculateStars(song, miss, std::max<int>(judgedNotes, song.*FieldsOf(stage.difficulty).noteCount));
    auto record = context.Get(songRecords, stage.songCode).value_or(Record{.musicID = stage.songCode});
    UpdateRecord(record, score, ToScoreGrades(stage.difficulty, stars), context.now);
    // Saved before the play is passed on, because UpdateStatistics() reads the song's play count
    // from this record.
    context.Put(songRecords, stage.songCode, record);
    const int bonusItems =
        AddCollectedItems(context, stage.difficulty, eventItems, effectBonus(SpecialEffectType::EVENT_POINT));
    const PlayResult play{stage.songCode, stage.difficulty, score, stars, miss, superPerfect, combo};
    RecordPlay(context, play);
    AddLeagueScore(context, play, unitNo);
    AddRankingEventScore(context, play);
    AddTitleJackPoints(context, play);
    AdvanceMissions(context, missions::MakeSongTriggers({.albumCode = song.album,
                                                         .songCode = stage.songCode,
                                                         .difficulty = stage.difficulty,
                                                         .stars = stars,
                                                         .score = score,
                                                         .judgementCounts = {superPerfect, perfect, good, miss},
                                                         .specialNoteCounts = specialNotes}));
    // Ends the session. From here on, RequireCurrentStage() rejects it.
    context.Remove(currentStages, 0);
    constexpr int mileageByDifficulty[] = {10, 15, 25};  // for EASY, NORMAL and HARD
    EarnMileage(context, mileageByDifficulty[int(stage.difficulty)]);
    const RewardedPlay rewardedPlay{stage.difficulty, stage.songCode, int16_t(stars), unitNo};
    // Replaces the previous play, whose second rewards are lost if they weren't collected by now.
    context.Put(lastRewardedPlays, 0, rewardedPlay);
    return {.reward = GiveStageRewards(context, rewardedPlay),
            .extraCollectItem = bonusItems,
            .marathonEvent = AddMarathonPoints(context, play)};
}

}

void AddStageRules(Rules& rules) {
    rules.AddHandler(GameCommand::stageStart, StartStage);
    rules.AddHandler(GameCommand::stageComplete, CompleteStage);
    rules.AddHandler(GameCommand::stageContinue, [](RequestContext& context, int64_t session) {
        // Makes sure that diamonds are only charged for a song that is still open. The stage stays
        // stored, so CompleteStage() later accepts the same session.
        RequireCurrentStage(context, session);
        Pay(context, Currency::Diamond, int(Setting(context, GameConfig::CONTINUE_DIAMOND_COST, 0)));
        context.isOnStage = true;
    });
    rules.AddHandler(GameCommand::provideRewardAgain, GiveRewardsAgain);
    rules.AddHandler(GameCommand::getStageStatus, [](RequestContext& context) { return context.All(songRecords); });
}

}
